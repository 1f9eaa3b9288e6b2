using tools.MapData;

namespace Client;

/// <summary>Makes the creatures that only this client knows.</summary>
public static partial class GameStateTool
{
    /// <summary>The type of monsters that nothing hurts.</summary>
    private const int Untouchable = 3;

    /// <summary>Creates one at the place of an item, at once.</summary>
    public static NPCActor? InitNewMonsterCommom(
        MonsterData monsterData, ReqMapItem reqMapItem, bool isHide, int index, CampType camp, SceneActor? parent, bool isIgnoreDamage,
        bool isCardQuaLeap)
    {
        var (place, turn) = (reqMapItem.m_position, reqMapItem.m_rotation);
        return GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_monsterData = monsterData,
            m_Position = new(place.x, place.y, place.z),
            m_Rotation = turn == null ? default : new(turn.x, turn.y, turn.z),
            m_Scale = new(monsterData.m_modelScale),
            m_PrefabID = (uint)reqMapItem.m_id,
            m_campType = camp,
            m_pointType = (PointType)reqMapItem.m_pointType,
            m_SerialID = SceneSys.Instance.GetSerailID(reqMapItem.m_id),
            m_parent = parent,
            m_willChat = reqMapItem.m_willChat == 1,
            m_chatTriggerTypes = reqMapItem.m_chatTriggerTypes,
            m_visionField = reqMapItem.m_visionField,
            m_chaseField = reqMapItem.m_chaseField,
            m_collectTypeId = reqMapItem.m_collectTypeId,
            m_collectBreakTimes = reqMapItem.m_collectBreakTimes,
            m_petData = monsterData.m_petData,
            m_isIgnoreDamage = isIgnoreDamage || monsterData.m_type == Untouchable,
        });
    }
}
