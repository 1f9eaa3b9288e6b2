namespace Client;

/// <summary>Makes and finds what rows put on open maps. Only monsters become actors.</summary>
public sealed class RTObjectMainMgr
{
    private readonly Dictionary<RTObjectID, SceneActor> m_objects = [];

    public enum RTObjectType
    {
        None = 0,
        Player = 1,
        Monster = 2,
        Mineral = 3,
        CountryWarCreature = 4,
        RTHeadLabelObject = 5,
        Max = 6,
    }

    /// <summary>A second one of a row takes the place of the first.</summary>
    public SceneActor? CreatureObject(RTMonsterBaseData data)
    {
        if (data is not { m_ID.type: (int)RTObjectType.Monster, m_monsterData: { } monster })
        {
            return null;
        }
        var actor = GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_AsyncLoading = true,
            m_monsterData = monster,
            m_RTObjectData = data,
            m_Position = data.m_bornPos,
            m_Scale = data.m_scale,
            m_Rotation = data.m_Rotation,
            m_pointType = PointType.PT_Monster,
            m_campType = CampType.BlueCamp,
            m_PrefabID = (uint)monster.m_ID,
            m_SerialID = data.m_svrSeq,
        });
        return actor == null ? null : m_objects[data.m_ID] = actor;
    }

    /// <summary>Forgets it; the actor goes by itself.</summary>
    public void DestroyObject(RTObjectID id) => m_objects.Remove(id);

    public SceneActor? GetRTCretureByID(int type, RTObjectID id) => type == id.type ? m_objects.GetValueOrDefault(id) : null;
}
