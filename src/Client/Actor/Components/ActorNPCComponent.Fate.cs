using tools.MapData;

namespace Client;

/// <summary>Wounds and death.</summary>
public partial class ActorNPCComponent
{
    public override void UpdateHurt()
    {
        var owner = GetOwner();
        if (owner.pointType == PointType.PT_NPC)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_UpdateNPCHP, owner);
        }
        if (owner.attributeComponent.creatureData is MonsterData monster && monster.m_quality <= Constants.BOSS_MIN_QUALITY)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateCreatureHP, owner, monster.m_currentHP > 0);
        }
    }

    public override void HandleDeath()
    {
        const int EliteQuality = 3;
        var (owner, attributes) = (GetOwner(), GetOwner().attributeComponent);
        if (attributes.creatureData is not MonsterData monster)
        {
            return;
        }
        var isBoss = monster.m_quality >= Constants.BOSS_MIN_QUALITY;
        if (!isBoss)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateCreatureHP, owner, false);
        }
        EventSys.Instance.AddEventNow(Event.SceneMonsterDeath, owner);
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuoGuanZhanJiang && attributes.camp == CampType.RedCamp)
        {
            EventSys.Instance.AddEvent(Event.AddGuoGuanScore,
                isBoss ? 0 : ConstantsData.GetIntValue(
                    monster.m_quality < EliteQuality ? EnumConstants.GuoGuan_WeakEnemyScore : EnumConstants.GuoGuan_EliteEnemyScore));
        }
        if (attributes.LeftDeadBody)
        {
            SendActorComponentEvent(new ChangeLayerEvent(false, LayerConstants.Enemy));
            attributes.camp = CampType.WhiteCamp;
        }
        DeathCall(monster);
    }

    /// <summary>Leaves the monster's traps where it fell.</summary>
    public void DeathCall(MonsterData callerData)
    {
        var (place, turn) = (GetOwner().viewComponent.position, GetOwner().viewComponent.EulerAngle);
        foreach (var id in callerData.m_dropTrapIdList.Where(id => id != 0))
        {
            ReqMapItem item = new()
            {
                m_id = id,
                m_pointType = (int)PointType.PT_Trap,
                m_position = new() { x = place.X, y = place.Y, z = place.Z },
                m_rotation = new() { x = turn.X, y = turn.Y, z = turn.Z },
            };
            GameStateTool.InitNewMonsterCommom(new(id, callerData.m_level), item, false, 0, GetOwner().attributeComponent.camp, null, false, false);
        }
    }
}
