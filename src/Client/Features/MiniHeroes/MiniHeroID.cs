namespace Client;

/// <summary>Names an owned mini hero. Two of them are never compared: look one up by its number.</summary>
[ScriptVisible]
public sealed class MiniHeroID(int id, long guid)
{
    /// <summary>Its kind, the key of <see cref="ResTravelMonster"/>.</summary>
    public int id = id;

    /// <summary>The number that the server gave this one.</summary>
    public long guid = guid;

    public MiniHeroID() : this(0, 0) { }
}
