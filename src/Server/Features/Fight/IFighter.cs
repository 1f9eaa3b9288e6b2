namespace Server;

/// <summary>Whoever can carry buffs in a room: a player, or a monster that the server runs.</summary>
internal interface IFighter
{
    /// <summary>What clients know him by.</summary>
    long Id { get; }

    Room Room { get; }

    int Level { get; }

    /// <summary>0 when he has fallen.</summary>
    long Health { get; }

    /// <summary>Nothing stuns, freezes or silences him now.</summary>
    bool IsUnruly { get; }

    /// <summary>Of the attributes, health, attack and the two defences are known of everybody.</summary>
    long this[Stat stat] { get; }

    T Part<T>() where T : class, new();

    void PushToAll(CS_CMD command, SCPackageBody body);

    void SetHealth(World world, long health, long cause);
}
