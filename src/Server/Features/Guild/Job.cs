namespace Server;

/// <summary>The titles in a guild, which are the rows of its rights.</summary>
public static class Job
{
    public const int Leader = 1, ViceLeader = 2, Elder = 3, Member = 4, StandardBearer = 5;
}
