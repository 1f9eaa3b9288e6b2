using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>Hurts at every interval.</summary>
public sealed class BuffDamage(ResBuff row) : BaseBuff(row)
{
    public override void Execute()
    {
        if (Attributes.m_isInvincible || Subject.StateType == ActorStateType.Dead || !IsCanDamage(Subject))
        {
            return;
        }
        OnDamageHitType();
        var health = Data.m_currentHP - CaculateDamageValue();
        // Where a server decides, so it does about death.
        Data.m_currentHP = Math.Max(health, Attributes.isSupportNetWork ? 1 : Attributes.MinHP);
        m_component.HandleTriggerHPModifiedBuff();
        UpdateUIHp();
        if (Data.m_currentHP <= 0)
        {
            Kill(m_fromCreature);
            ActorAttackedComponent.NoteKill(m_fromCreature, Subject);
        }
    }

    public static bool IsCanDamage(SceneActor target) =>
        target is not PlayerActor || target.m_IsHero || target.attributeComponent.level >= PVPSys.PVP_NOVICEPLAYER_PROTECT_LEVEL;

    private void OnDamageHitType()
    {
        if (m_resBuff.hitType != 0 && Attributes.m_damageState is not (DamageStateType.CGS_Dizziness or DamageStateType.CGS_Frozen))
        {
            Subject.SendActorComponentEvent(new ActorBuffDamageEvent(true, m_resBuff.hitType, m_resBuff.hitValue, default));
            Subject.SendActorComponentEvent(new ActorUpdateHardEvent(true));
            if (!m_buffState)
            {
                Hold(() => Subject.SendActorComponentEvent(default(ActorResetBuffDamageEvent)));
            }
        }
    }

    private int CaculateDamageValue()
    {
        var damage = (SourceData.m_physicalAttack * ((m_skillLevel * Misc(0)) + Misc(1))) + (m_skillLevel * Misc(2));
        var isCrit = false;
        if (IsFixed)
        {
            damage *= (1 + SourceData.GetFloatTotal(Type.BuffDamageAdd) - Data.GetFloatTotal(Type.BuffAttackedDamageAdd)) / 1000;
            damage *= m_fromCreature is PlayerActor && Subject is PlayerActor ? DamageCalculate.StrengthFactor(SourceData, Data) : 1;
            damage *= DamageCalculate.MysteryFactor(m_fromCreature, SourceData, Subject);
        }
        else
        {
            var byLevel = (TableLoader.Instance.Find<ResLevelCorrect>(SourceData.m_level - Data.m_level)?.coef ?? 0) / 100f;
            isCrit = DamageCalculate.IsCrit(SourceData.GetFloatTotal(Type.Crit), SourceData.m_level, byLevel);
            damage *= (1 - DamageCalculate.GetOffDamageCoef(SourceData, Data, m_resBuff.damagetype)) * (isCrit ? 2 : 1) * DamageCalculate.GetRandomValue();
            damage = (((1 + byLevel) * damage) - Data.GetFloatTotal(Type.Parry)) * (Attributes.isInCollapse ? 2 : 1);
        }
        if (Subject.pointType != PointType.PT_Trap && ActorAttackedComponent.CheckNeedDamagedPopUp(Subject, m_fromCreature))
        {
            var popup = DamageCalculate.Popup((int)damage);
            (popup.mIsCrit, popup.mIsCardCreature, popup.mIsMonster) = (isCrit, !IsFixed, Data is MonsterData);
            (popup.mIsCollapse, popup.m_isBuffDamage) = (Attributes.isInCollapse, true);
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateDamagePopup, Subject, popup);
        }
        return DamageCalculate.Limit(damage, Attributes);
    }
}
