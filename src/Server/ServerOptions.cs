namespace Server;

/// <summary>What a server takes from outside, so that tests can drive it.</summary>
public sealed record ServerOptions
{
    /// <summary>Where the database lies; null keeps everything in memory.</summary>
    public string? Folder { get; init; }

    /// <summary>The rules of the world.</summary>
    public TableSource? Tables { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>The seed of the dice: with the same one they fall alike.</summary>
    public int? Seed { get; init; }

    /// <summary>Dice of the caller's own, in place of a seed.</summary>
    public Random? Chance { get; init; }

    /// <summary>No thread and no sockets: see <see cref="GameServer.Step"/> and <see cref="GameServer.Connect"/>.</summary>
    public bool IsStepped { get; init; }

    /// <summary>Commands for developers are obeyed.</summary>
    public bool IsDeveloper { get; init; }

    /// <summary>An account that is named like a <see cref="StagedHero"/> finds that hero in the newest zone.</summary>
    public bool StagesHeroes { get; init; }

    /// <summary>Residents move into each zone by themselves. Otherwise they wait for the command "residents".</summary>
    public bool HasResidents { get; init; }

    /// <summary>Features that are no part of the server, with their states as nested classes.</summary>
    public Type[] MoreFeatures { get; init; } = [];

    /// <summary>The loopback ports of directory, router, logic and area service; 0 for any that is free.</summary>
    public int[] Ports { get; init; } = [0, 0, 0, 0];

    /// <summary>The port by which clients reach one of the server's ports, when something stands between them.</summary>
    public Func<int, int> Announce { get; init; } = static port => port;

    public Action<string> Log { get; init; } = static _ => { };

    /// <summary>Gets what should never happen; without it, that goes to the log.</summary>
    public Action<string>? Fault { get; init; }

    /// <summary>Gets what the player must be told about the saved world.</summary>
    public Action<string> Notice { get; init; } = static _ => { };
}
