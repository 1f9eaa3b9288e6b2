namespace Client;

/// <summary>Sums up what buffs give.</summary>
public static class CBuffAttrCalculate
{
    public static CBuffAttrTable GetSelfBuffAttrTable() => GetBuffAttrTable(
    [
        EquipSys.Instance.GetSelfEquipSuitBuffItem(null) is { ID: not 0 } suit ? suit.addbuff : 0, .. PhalanxSys.Instance.GetBuffs(),
        .. GetCardBufList(CCardSys.Instance.GetCombatUseCardLs()), .. CPlayerTitleSys.Instance.GetCurEquipTitleBufList(),
    ]);

    public static CBuffAttrTable GetOtherPlayerBuffAttrTable(DetailInfo detailInfo, int level) => GetBuffAttrTable(
    [
        EquipSys.Instance.GetElsePlayerEquipSuitBuffItem(detailInfo).addbuff, .. GetCardBufList(CCardSys.GetTotalCombatValueTeamList(detailInfo.cards, level)),
        .. PhalanxSys.Instance.GetBuffs(detailInfo), .. CPlayerTitleSys.Instance.GetTitleBufListOther(detailInfo),
    ]);

    /// <summary>The buffs of the skills that generals have by their stars and their awakening.</summary>
    public static List<int> GetCardBufList(List<CCardSys.CCard>? cardList) =>
    [
        .. (cardList ?? []).SelectMany(card => card.m_skillList.Where(skill => card.m_starLevel >= skill.m_openStarLv).Select(skill => skill.m_skill)
            .Concat(CCardSys.Instance.BaseGetCardWakeUpSkillList(card.m_id, card.m_wakeUpSort).Select(CCardSys.Instance.GetResCardSkill)))
                .SelectMany(row => row?.buff ?? []),
    ];

    /// <summary>Only attribute buffs that always hold count.</summary>
    public static CBuffAttrTable GetBuffAttrTable(List<int> buffList)
    {
        CBuffAttrTable sum = new();
        foreach (var buff in buffList.Select(id => new CBuff(id)))
        {
            if (buff is not { Kind: BuffEffectType.BET_Attribute, m_duration: float.PositiveInfinity, m_effectRate: 1 })
            {
                continue;
            }
            var (flat, rate) = buff.IsFixed ? (buff.Misc(1), 0f) : (0f, buff.Misc(1));
            switch ((BuffEffectIdType)buff.m_effectId)
            {
                case BuffEffectIdType.BEIdT_MaxHp: (sum.m_maxHP, sum.m_maxHPRate) = (sum.m_maxHP + flat, sum.m_maxHPRate + rate); break;
                case BuffEffectIdType.BEIdT_PhysicalAttack:
                    (sum.m_attack, sum.m_physicAttackerAddRate) = (sum.m_attack + flat, sum.m_physicAttackerAddRate + rate);
                    break;
                case BuffEffectIdType.BEIdT_PhysicalDefense: (sum.m_defense, sum.m_defenseRate) = (sum.m_defense + flat, sum.m_defenseRate + rate); break;
                case BuffEffectIdType.BEIdT_MagicDefense:
                    (sum.m_magicDefense, sum.m_magicDefenseRate) = (sum.m_magicDefense + flat, sum.m_magicDefenseRate + rate);
                    break;
                case BuffEffectIdType.BEIdT_Critical: (sum.m_crit, sum.m_critRate) = (sum.m_crit + flat, sum.m_critRate + rate); break;
                case BuffEffectIdType.BEIdT_Hit: (sum.m_hit, sum.m_hitRate) = (sum.m_hit + flat, sum.m_hitRate + rate); break;
                case BuffEffectIdType.BEIdT_Dodge: (sum.m_dodge, sum.m_dodgeRate) = (sum.m_dodge + flat, sum.m_dodgeRate + rate); break;
                case BuffEffectIdType.BEIdT_AttackedBuffDamageAdd: sum.m_attackedDamagedAddRate += rate; break;
                case BuffEffectIdType.BEIdT_AttackerBuffDamageAdd when buff.m_resBuff.damagetype == 0: sum.m_attackerDamagedAddRate += rate; break;
                case BuffEffectIdType.BEIdT_AttackerBuffDamageAdd when buff.m_resBuff.damagetype == 1: sum.m_physicAttackerAddRate += rate; break;
                case BuffEffectIdType.BEIdT_AttackerBuffDamageAdd: sum.m_magicAttackerAddRate += rate; break;
                case BuffEffectIdType.BEIdT_DodgeRate: sum.m_dodgeRate += rate; break;
                case BuffEffectIdType.BEIdT_HitRate: sum.m_hitRate += rate; break;
                case BuffEffectIdType.BEIdT_ChangeCritRate: sum.m_critRate += rate; break;
                case BuffEffectIdType.MoveSpeed: sum.m_moveSpeedRate += rate; break;
            }
        }
        return sum;
    }

    /// <summary>Rates are shares: 0.05 is five in a hundred.</summary>
    public sealed class CBuffAttrTable
    {
        public double m_maxHP;
        public float m_attack, m_defense, m_magicDefense, m_crit, m_hit, m_dodge;
        public float m_attackerDamagedAddRate, m_attackedDamagedAddRate, m_physicAttackerAddRate, m_magicAttackerAddRate, m_defenseRate, m_magicDefenseRate;
        public float m_dodgeRate, m_hitRate, m_critRate, m_maxHPRate, m_moveSpeedRate, m_hurtSuperArmorRate;
    }
}
