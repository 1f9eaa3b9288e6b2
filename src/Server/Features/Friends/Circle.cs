namespace Server;

/// <summary>Whom a hero likes, and whom not.</summary>
[Stored("friends")]
internal sealed class Circle
{
    public List<long> Friends = [];

    /// <summary>Those who wait for an answer, the oldest first.</summary>
    public List<long> Invitors = [];

    public List<long> Black = [];

    /// <summary>Those on the black list who were friends before.</summary>
    public List<long> Former = [];

    public bool AcceptsAll;
}
