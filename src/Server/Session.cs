namespace Server;

/// <summary>An account on one game server. It outlives lost connections, so that nothing is carried out twice.</summary>
public sealed class Session
{
    internal Session(ulong account, int zone) => (Account, Zone) = (account, zone);

    public ulong Account { get; }

    /// <summary>The game server that the player chose.</summary>
    public int Zone { get; }

    /// <summary>The account's role on this server; null until it is created.</summary>
    public Role? Role { get; internal set; }

    /// <summary>Gets the pushes of a role that the server plays.</summary>
    internal Action<CS_CMD, SCPackageBody?>? Hear { get; init; }

    internal Predicate<CS_CMD>? Cares { get; init; }

    /// <summary>The player goes on after a lost line, and has not signed in anew.</summary>
    internal bool IsBack { get; set; }

    /// <summary>The device from which the player has signed in last; null if nobody has since the server's start.</summary>
    internal string? Device { get; set; }

    /// <summary>The player's requests, and pushes to the player.</summary>
    internal Link? Logic { get; set; }

    /// <summary>The connection to the place where the role is.</summary>
    internal Link? Area { get; set; }
}
