namespace Client;

/// <summary>The player's guild.</summary>
[Pending]
[RegisterSystem(typeof(GuildSys), isInitNeed: false)]
public sealed class GuildSys : TCoreSystem<GuildSys>
{
    /// <summary>The player is in the paired drill, or waits for a partner.</summary>
    public bool IsInXiwu() => false;

    public bool IsXiwuWaiting => false;

    /// <summary>The hero's guild; empty without one.</summary>
    public string GuildName => "";
}
