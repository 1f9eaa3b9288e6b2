namespace Client;

/// <summary>Whether a buff's conditions are met, and who stands in its area.</summary>
public static class BuffUtil
{
    /// <summary>The conditions name the occasion that is asked for, and all others of them are met. Of one type, the last counts.</summary>
    public static bool IsInCondition(List<ResBuffCondition> conditions, int type, SceneActor target, List<BaseBuff> targetBuff)
    {
        var (isAsked, seen) = (false, 0L);
        for (var i = conditions.Count - 1; i >= 0; i--)
        {
            var (kind, value) = (conditions[i].type, conditions[i].value);
            var isMet = (seen & (1L << kind)) != 0 || (BuffConditionType)kind switch
            {
                BuffConditionType.BCT_BuffEffect => true,
                BuffConditionType.BuffId => HasTargetBuffId(targetBuff, value),
                BuffConditionType.BuffType => HasTargetBuffType(targetBuff, value),
                BuffConditionType.HPLess => CheckCreatureCurrentHP(target, value / 1000f, true),
                BuffConditionType.HPGreater => CheckCreatureCurrentHP(target, value / 1000f, false),
                BuffConditionType.WeaponType => CheckHeroWeaponType(target, value),
                _ => kind == type,
            };
            if (!isMet)
            {
                return false;
            }
            (isAsked, seen) = (isAsked || kind == type, seen | (1L << kind));
        }
        return isAsked;
    }

    public static bool HasTargetBuffId(List<BaseBuff> datas, int id) => datas.Exists(buff => buff.m_id == id);

    public static bool HasTargetBuffType(List<BaseBuff>? datas, int type) => datas?.Exists(buff => buff.m_type == type) == true;

    public static bool CheckCreatureCurrentHP(SceneActor target, float value, bool isLess)
    {
        var data = target.attributeComponent.creatureData;
        return isLess ? data.m_currentHP < data.m_maxHP * value : data.m_currentHP > data.m_maxHP * value;
    }

    public static bool CheckHeroWeaponType(SceneActor target, int type)
    {
        if (target is not PlayerActor)
        {
            Log.Error("weapon mogryfi buff Can only on player");
            return false;
        }
        return type == (target.m_IsHero ? EquipSys.Instance.GetCurMainWeaponSet()
            : target.GetActorComponent<ActorWeaponControllerComponent>()?.CurWeapon?.m_tableData?.set);
    }

    public static float GetConditionValue(BaseBuff buff, int type) => buff.mConditions.FindLast(condition => condition.type == type)?.value ?? 1;

    public static bool CheckIsInCircle(SceneActor srcActor, SceneActor targetActor, BaseBuff buffObject)
    {
        var centre = buffObject.m_centerType != EnumCenterType.ECT_EffectCenter ? srcActor.viewComponent.position
            : buffObject.m_currentTrans is { IsDestroyed: false } node ? node.Position : buffObject.m_pos;
        return targetActor.viewComponent.GetDistanceToView(centre, 0) < buffObject.m_buffArea.m_areaattr.X;
    }

    /// <summary>It lies before the buff's carrier.</summary>
    public static bool CheckIsRectangleArea(SceneActor srcActor, SceneActor targetActor, BaseBuff baseBuff)
    {
        var (view, size) = (baseBuff.m_carrierCreature.viewComponent, baseBuff.m_buffArea.m_areaattr);
        var (left, right) = (view.position - (view.right * size.X / 2), view.position + (view.right * size.X / 2));
        var reach = view.forward * (size.Y + targetActor.viewComponent.radius);
        return AttackInfoHandle.IsInRect(targetActor.viewComponent.position, left + reach, right + reach, right, left);
    }

    public static bool CheckIsInAngle(SceneActor srcActor, SceneActor targetActor, BaseBuff baseBuff)
    {
        var (way, size) = (targetActor.viewComponent.position - srcActor.viewComponent.position, baseBuff.m_buffArea.m_areaattr);
        return way.Length() < size.X && Geometry.AngleBetween(way, srcActor.viewComponent.forward) < size.Y;
    }
}
