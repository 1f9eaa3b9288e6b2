namespace Server;

/// <summary>An answer that is kept for the case that its request comes again.</summary>
internal sealed record KeptAnswer(int Number, int Command, int Error, byte[]? Body)
{
    /// <summary>So many of the latest are kept for each player and service.</summary>
    public const int Most = 200;
}
