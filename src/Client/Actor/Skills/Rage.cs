namespace Client;

/// <summary>The anger that fights fill and the peerless skill spends. Nobody gains any before that skill's level.</summary>
public sealed class Rage
{
    public float m_CoeficientOfCrit;

    private float m_RageValue;
    private bool m_isBuffRange;

    /// <summary>The share that a buff adds to all gains.</summary>
    private float m_buffRange;

    private static float Full => ConstantsData.GetValue(EnumConstants.EC_MaxRageValue);

    public bool CheckCanAddRage() => CAccMgr.Instance.Level >= PSkillSys.Instance.skill_unlock_level[PSkillSys.PEERLESS_INDEX];

    public float GetValue() => m_RageValue;

    public void SetValue(float value) => m_RageValue = CheckCanAddRage() ? value : 0;

    public bool IsRageFull() => CheckCanAddRage() && m_RageValue >= Full;

    public void AddRageValue(float value)
    {
        if (CheckCanAddRage())
        {
            m_RageValue += m_isBuffRange ? value * (m_buffRange + 1) : value;
        }
    }

    /// <param name="value">A share of the full rage.</param>
    public void AddRagePersent(float value)
    {
        if (CheckCanAddRage())
        {
            m_RageValue += value * Full;
            EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerRage);
        }
    }

    /// <summary>A buff gives rage at once, or adds a share to all gains until <see cref="RestBuffVale"/>.</summary>
    public void SetBuffConstantValue(float value, bool isDirectAdd)
    {
        if (isDirectAdd)
        {
            m_RageValue += value;
        }
        else
        {
            (m_buffRange, m_isBuffRange) = (value, true);
        }
    }

    public void RestBuffVale() => (m_buffRange, m_isBuffRange) = (0, false);

    public void InitData() => (m_RageValue, m_buffRange, m_isBuffRange) = (0, 0, false);

    /// <summary>Cuts off what is more than full, and tells the skill bar.</summary>
    public void CheckRageValueAndUpdate()
    {
        const NewPlayerGuideConditionType RageFull = NewPlayerGuideConditionType.RageFull;
        if (!CheckCanAddRage())
        {
            return;
        }
        if (m_RageValue > Full)
        {
            m_RageValue = Full;
            if (NewPlayerGuideSys.Instance.IsNeedTrigger(RageFull))
            {
                NewPlayerGuideSys.Instance.Trigger(RageFull, []);
            }
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_UpdatePlayerRage);
    }

    /// <param name="creatureData">Who was hit.</param>
    /// <param name="damage">What he lost.</param>
    /// <param name="critValue">Above 1 for a critical hit.</param>
    public void DealRage(CreatureData? creatureData, float damage, float critValue)
    {
        if (!CheckCanAddRage())
        {
            return;
        }
        var share = damage / Math.Max(creatureData?.m_maxHP ?? 1, 1);
        var crit = critValue > 1 ? m_CoeficientOfCrit + 1 : 1;
        switch (creatureData)
        {
            case MonsterData monster:
                AddRageValue(Limited(monster.m_angerFix * monster.m_angerC * share * crit));
                break;
            case PlayerMonsterData robot:
                var gain = Limited(robot.m_angerC * share * crit);
                Log.Info($"[RAGE_INCREACE] {gain}");
                AddRageValue(gain);
                break;
            case PlayerData:
                AddRageValue(Full * share * 0.5f);
                break;
        }
        CheckRageValueAndUpdate();
    }

    public void DealRageWhenQTE()
    {
        AddRageValue(ConstantsData.GetValue(EnumConstants.EC_QteExtraRageValue));
        CheckRageValueAndUpdate();
    }

    public void DeductRage()
    {
        m_RageValue = 0;
        CheckRageValueAndUpdate();
    }

    private static float Limited(float gain) => Math.Max(
        Math.Min(gain, ConstantsData.GetValue(EnumConstants.EC_MAXSingleAttRageValue)),
        ConstantsData.GetValue(EnumConstants.EC_MinSingleAttRageValue));
}
