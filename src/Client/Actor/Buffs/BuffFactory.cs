namespace Client;

/// <summary>Makes the buff of a row's kind.</summary>
public static class BuffFactory
{
    private static int seq;

    /// <summary>Null for an unknown id.</summary>
    public static BaseBuff? GetBuffByType(int buffId)
    {
        if (TableLoader.Instance.Find<ResBuff>(buffId) is not { } row)
        {
            return null;
        }
        BaseBuff? buff = (BuffEffectType)row.effecttype switch
        {
            BuffEffectType.BET_Attribute => new BuffModifyAttribute(row),
            BuffEffectType.BET_BloodReturn => new BuffBloodReturn(row),
            BuffEffectType.BET_Damage => new BuffDamage(row),
            BuffEffectType.BET_TriggerBuff => new BuffHandleTrigger(row),
            BuffEffectType.BET_ModifyModel => new BuffModifyModel(row),
            BuffEffectType.BET_Absorb => new BuffAbsorb(row),
            BuffEffectType.BET_SuperArmor => new BuffSuperArmor(row),
            BuffEffectType.BET_Invincible => new BuffInvincible(row),
            BuffEffectType.BET_Dizziness => new BuffDizziness(row),
            BuffEffectType.BET_ChangeRageValue => new BuffHandleRage(row),
            BuffEffectType.BET_Coin => new BuffGoldCoef(row),
            BuffEffectType.BET_Frozen => new BuffFrozen(row),
            BuffEffectType.BET_Suicide => new BuffSuicide(row),
            BuffEffectType.BET_CardBuffDamage => new BuffCardAIDamage(row),
            BuffEffectType.BET_ChangeWeaponAttribute => new BuffCardAIAttributeDamge(row),
            BuffEffectType.BET_Resurrect => new BuffResurrect(row),
            BuffEffectType.BET_SuperArmorDamage => new BuffSuperArmor(row),
            BuffEffectType.BET_Clensing => new BuffClensing(row),
            BuffEffectType.BET_ChangeShield => new BuffChangeShield(row),
            BuffEffectType.BET_LargeSuperArmor => new BuffLargeSuperArmor(row),
            BuffEffectType.BET_MaxDamageLimit => new BuffMaxDamgeLimit(row),
            BuffEffectType.BET_Stealth => new BuffStealth(row),
            BuffEffectType.BET_Silence => new BuffSilence(row),
            BuffEffectType.BET_EffectSkill => new BuffEffectSkill(row),
            BuffEffectType.BET_Exp => new BuffExp(row),
            BuffEffectType.BET_Violent => new BuffViolent(row),
            BuffEffectType.BET_WeaponTransmogrify => new BuffWeaponTransmogrify(row),
            BuffEffectType.BET_ChangeShader => new BuffChangeShader(row),
            _ => null,
        };
        if (buff == null)
        {
            Log.Error($"No This Kind Buff,buff id:{buffId} effect type:{row.effecttype}");
            return null;
        }
        buff.m_seq = ++seq;
        return buff;
    }
}
