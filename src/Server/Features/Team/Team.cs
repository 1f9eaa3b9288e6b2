namespace Server;

/// <summary>Up to five heroes who go together.</summary>
[Stored("team")]
public sealed class Team
{
    public const int Size = 5;

    public int Id;
    public long Leader;

    /// <summary>The members, in the order of their joining.</summary>
    public List<long> Members = [];

    /// <summary>The members who run after the leader, the nearest first.</summary>
    public List<long> Followers = [];

    /// <summary>Who is asked may come in even if the team is private.</summary>
    public Invitations Invitations = new();

    /// <summary>Type times 10000 plus index of a row of the targets.</summary>
    public int Target;

    public int MinLevel;
    public int MaxLevel;
    public bool IsPrivate;

    public bool IsFull => Members.Count >= Size;
}
