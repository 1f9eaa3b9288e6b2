/*
 * Turns the data of an open-map monster into an actor and registers it under its row's ID in the
 * inherited registry. The data must already hold its table row and monster data, which
 * RTMonsterBaseData.Init fills in; otherwise nothing is created.
 */
namespace Client;

/// <summary>Makes the monsters of open maps and of stories.</summary>
public sealed class RTMonsterMgr : RTBaseObjectMgr
{
    public override SceneActor? CreateRTObject(RTMonsterBaseData data)
    {
        if (data is not { m_tableData: not null, m_monsterData: { } monster })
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
            IsServers = !data.m_IsSinglePlot,
        });
        // Where creation yields null, the registry stays as it was, and an earlier actor of the
        // same row keeps its place.
        if (actor != null)
        {
            AddObject(data.m_ID, actor);
        }
        return actor;
    }
}
