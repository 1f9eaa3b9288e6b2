namespace Server;

/// <summary>What a server takes from outside, so that tests can drive it.</summary>
public sealed record ServerOptions
{
    /// <summary>Where the database lies; null keeps everything in memory.</summary>
    public string? Folder { get; init; }

    /// <summary>The rules of the world.</summary>
    public TableSource? Tables { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    public Random Chance { get; init; } = new();

    /// <summary>The loopback ports of directory, router, logic and area service; 0 for any that is free.</summary>
    public int[] Ports { get; init; } = [0, 0, 0, 0];

    /// <summary>The port by which clients reach one of the server's ports, when something stands between them.</summary>
    public Func<int, int> Announce { get; init; } = static port => port;

    public Action<string> Log { get; init; } = static _ => { };
}
