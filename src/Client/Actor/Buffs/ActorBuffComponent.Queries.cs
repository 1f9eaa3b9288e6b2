namespace Client;

/// <summary>What others may ask of buffs before they add one.</summary>
public partial class ActorBuffComponent
{
    /// <summary>It takes control away.</summary>
    public static bool CheckIsHardEffect(BaseBuff buff) => buff.Kind is BuffEffectType.BET_Dizziness or BuffEffectType.BET_Frozen;

    /// <summary>Whether the buff is meant for bodies of another shape than its carrier's.</summary>
    public static bool CheckBuffShapeType(BaseBuff buff) => !buff.FitsShape();

    public static bool IsInCondition(CBuff buff, int type) => buff.mConditions.Exists(condition => condition.type == type);

    /// <summary>Whether the hero's weapon does damage of this type; <paramref name="add"/> for a type that no weapon has alone.</summary>
    public static bool IsPlayerBuffDamgeType(int damageType, bool add) =>
        ((BuffDamageType)damageType is BuffDamageType.Physical or BuffDamageType.Magic && damageType == EquipSys.Instance.GetCurrentDamageType()) || add;

    public static bool IsEnemyBuffDamgeType(int damageType, int enemyType, bool add) => (damageType == enemyType && damageType is 0 or 1) || add;

    /// <summary>Every weapon suits every buff.</summary>
    public static bool CheckBuffSuitCurUseWeaponType() => true;

    /// <summary>Lets the buff's time run, unless one of its kind is there.</summary>
    public void AddToBuffList(BaseBuff buff)
    {
        if (buff.m_carrierCreature != null && !m_BuffList.Exists(known => known.m_id == buff.m_id))
        {
            m_BuffList.Add(buff);
        }
    }

    /// <summary>Tells the icons that a buff which takes effect has begun anew.</summary>
    public void HandleBuffIconEffect(BaseBuff buff)
    {
        if (m_BuffList.Exists(known => known.m_id == buff.m_id
            && BuffUtil.IsInCondition(known.mConditions, (int)BuffConditionType.BCT_BuffEffect, GetOwner(), m_BuffList)))
        {
            EventSys.Instance.AddEventNow(Event.BuffIconTimeRefresh, buff.m_id);
        }
    }
}
