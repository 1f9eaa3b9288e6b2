using static Client.EnumConstants;
using Effect = Client.BuffEffectIdType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>Raises or lowers one attribute, once.</summary>
public sealed class BuffModifyAttribute(ResBuff row) : BaseBuff(row)
{
    /// <summary>From the elements on, attributes follow each other as the ids of effects do.</summary>
    private const int LaterTypes = Type.fireAttack - (int)Effect.fire_atk;

    private CreatureData Target => m_targetCreature.attributeComponent.creatureData;

    private bool Grows => m_resBuff.growUpType != 0;

    public override void Execute()
    {
        if (m_buffState)
        {
            return;
        }
        switch ((Effect)m_effectId)
        {
            case Effect.BEIdT_MaxHp: ModifyHealth(); break;
            case > Effect.BEIdT_MaxHp and <= Effect.BEIdT_Critical: ModifyAttributeTotalValue(m_effectId); break;
            case >= Effect.fire_atk and <= Effect.resilience: ModifyAttributeTotalValue(m_effectId + LaterTypes); break;
            case Effect.critResister or Effect.critDamageReduce: ModifyAttributePercentValue(m_effectId + LaterTypes); break;
            case Effect.BEIdT_ChangeCritRate: ModifyAttributePercentValue(Type.CritRate); break;
            case Effect.BEIdT_AttackedBuffDamageAdd: ModifyAttributePercentValue(Type.BuffAttackedDamageAdd); break;
            case Effect.BEIdT_AttackerBuffDamageAdd: ModifyAttributePercentValue(Type.BuffDamageAdd); break;
            case Effect.BEIdT_DodgeRate: ModifyAttributePercentValue(Type.DodgeRate); break;
            case Effect.BEIdT_HitRate: ModifyAttributePercentValue(Type.BuffAddHitRate); break;
            case Effect.BEIDT_CritValueRate: ModifyAttributePercentValue(Type.CritValueRate); break;
            case Effect.BEidT_Tenacity: HoldBonus(Target, Type.BuffTenacity, Misc(1)); break;
            case Effect.BloodReturnCoef when !IsFixed:
                HoldBonus(Target, Type.BloodReturnCoef, Within(Type.BloodReturnCoef, Buff_MinBloodReturnCoef, Buff_MaxBloodReturnCoef, 0));
                break;
            case Effect.AttackSpeed when !IsFixed:
                HoldBonus(Target, Type.AttackSpeedAdd, Within(Type.AttackSpeedAdd, Buff_MinAttackSpeed, Buff_MaxAttackSpeed, 1));
                break;
            case Effect.MoveSpeed: HandleReduceMoveSpeed(); break;
        }
    }

    /// <summary>What shares are shares of.</summary>
    private double GetTotal(int type) =>
        Target is MonsterData && Subject.IsAuthorizedActor && ConstantsData.GetValue(BF_LocalMonsterUseOriginalAttribute) == 1 ? Target.GetDoubleOriginal(type)
        : !MapMgr.Instance.CurrentMapIsOnlion && m_id == ConstantsData.GetIntValue(EC_ViolentBuff) ? Target.GetDoubleTotal(type)
        : Target.GetDoubleSvrTotal(type);

    private double Within(int type, EnumConstants least, EnumConstants most, float whole) =>
        Math.Max(ConstantsData.GetValue(least) - whole, Math.Min(GetTotal(type) * Misc(1), ConstantsData.GetValue(most) - whole));

    private void ModifyAttributeTotalValue(int type) => HoldBonus(Target, type, Grows ? 0 : IsFixed ? Misc(1) : GetTotal(type) * Misc(1));

    private void ModifyAttributePercentValue(int type) => HoldBonus(Target, type, ((Grows ? Misc(0) * m_skillLevel : 0) + Misc(1)) / 1000);

    private void ModifyHealth()
    {
        var (data, whole) = (Data, (long)GetTotal(Type.MaxHP));
        ModifyAttributeTotalValue(Type.MaxHP);
        data.m_currentHP = Math.Min(whole > 0 ? whole : data.m_currentHP, data.m_maxHP);
        Hold(() => data.m_currentHP = Math.Min(data.m_currentHP, data.m_maxHP));
        m_component.HandleTriggerHPModifiedBuff();
    }

    private void HandleReduceMoveSpeed()
    {
        // All buffs together stop him at most.
        var least = -1 - Data.GetDoubleAttributeValue(Type.MoveSpeedAdd, CreatureAttributeValueType.BuffEffect);
        HoldBonus(Data, Type.MoveSpeedAdd, Math.Max(least, Within(Type.MoveSpeedAdd, Buff_MinMoveSpeedAdd, Buff_MaxMoveSpeedAdd, 1)));
        Hold(ShowSpeed);
        ShowSpeed();
    }

    private void ShowSpeed()
    {
        var animation = Subject.viewComponent.m_AnimationContext;
        animation.m_moveSpeed = Attributes.m_speedBonus = Data.m_moveSpeedAdd;
        if (animation.GetCurrentAnimatorStateInfo().Name is "run" or "idle_run" && Attributes.m_damageState != DamageStateType.CGS_Frozen)
        {
            animation.SetAnimatorSpeed(animation.m_moveSpeed);
        }
    }
}
