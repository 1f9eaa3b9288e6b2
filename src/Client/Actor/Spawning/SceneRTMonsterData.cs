namespace Client;

/// <summary>Describes a monster of an open map, which the server has announced by its row.</summary>
public sealed class SceneRTMonsterData(ResRTMonsterID id, long seq, int zoneType = 0) : SceneObjectData
{
    public readonly ResRTMonsterID m_ResID = id;
    public readonly long m_svrSeq = seq;
    public readonly int m_svrZoneType = zoneType;
}
