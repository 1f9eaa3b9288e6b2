namespace Client;

/// <summary>Names a row of the open maps' creatures, and which one of it.</summary>
public readonly record struct RTObjectID(int type, int id, int m_svrSeq = 0)
{
    public RTObjectID(ResRTMonsterID key)
        : this(key.type, key.id) { }

    public ResRTMonsterID m_resID => new() { type = type, id = id };
}
