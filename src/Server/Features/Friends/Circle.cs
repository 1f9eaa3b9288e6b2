namespace Server;

/// <summary>Whom a hero likes, and whom not.</summary>
[Stored("friends")]
internal sealed class Circle
{
    public List<long> Friends = [];

    /// <summary>Who wants to be a friend and waits for an answer, the oldest first.</summary>
    public List<long> Invitors = [];

    public List<long> Black = [];

    /// <summary>Who is on the black list and was a friend before.</summary>
    public List<long> Former = [];

    public bool AcceptsAll;
}
