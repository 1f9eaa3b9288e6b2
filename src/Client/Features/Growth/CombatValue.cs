namespace Client;

/// <summary>
/// The client's own estimate of how strong the hero is: the sum of what each feature scores. The server's figure is in <see cref="CombatSys"/>.
/// </summary>
public static partial class CombatValue
{
    public const int MAX_PLAYER_LV = 100, MAX_SPA_LV = 10, MAX_SKILL_LV = 100;

    private static readonly Dictionary<CombatValueType, int> m_combatValueDic = [];
    private static bool m_hasInitAttack;
    private static bool m_needReCaculateAttack;

    public enum CombatValueType
    {
        AttackCombat = 0,
        DefCombat = 1,

        /// <summary>The change is told with the event, and nothing is summed up.</summary>
        TempCombat = 2,
    }

    public static int m_currentAttackCombat
    {
        get => m_combatValueDic.GetValueOrDefault(CombatValueType.AttackCombat);
        set => m_combatValueDic[CombatValueType.AttackCombat] = value;
    }

    public static void InitCombatValue() => InitAttackCombatValue();

    public static int GetCurrentTotalAttackCombat() => Stored(CombatValueType.AttackCombat);

    public static int GetCurrentTotalDefCombat() => Stored(CombatValueType.DefCombat);

    /// <summary>The power with the lineup for fights between players in place of the one in use.</summary>
    public static int GetCurrentTotalRTPvpCombat()
    {
        const int PvpLineup = 6;
        return GetCurrentTotalAttackCombat() - GetCurrentUseCardTeamCombat() + GetCurrentCardBrotherCombat()
            + (CCardSys.Instance.m_cardTeamList.GetValueOrDefault(PvpLineup)?.Sum(id => GetCardCombatByCard(CCardSys.Instance.GetEnableCardByID(id))) ?? 0);
    }

    /// <summary>The formation counts twice, as it is part of the lineup too. Mounts and skill points don't count.</summary>
    public static int CaculateCurrentTotalAttackCombat(CombatValueType type) =>
        GetCurrentLevelCombat() + GetTotalAttSkillCombatValue(type) + GetTotalWeaponCombat(type) + GetCurrentUseCardTeamCombat(type) + GetTotalPhalanxCombat()
        + GetSelfEquipStuiCombat() + GetTotalPetCombat() + GetTotalFuWenCombat() + TitlesAlone() + GetTotalArtifactCombat() + GetTotalTouxianCombat();

    public static void CaculateAllComabt()
    {
        m_currentAttackCombat = CaculateCurrentTotalAttackCombat(CombatValueType.AttackCombat);
        m_combatValueDic[CombatValueType.DefCombat] = CaculateCurrentTotalAttackCombat(CombatValueType.DefCombat);
    }

    /// <summary>Shows a rise.</summary>
    public static void HandleAttackCombatChange(int oldValue, int newValue)
    {
        if (oldValue < newValue)
        {
            GoogleMgr.UnlockPBAchievement(newValue);
        }
        CombatSys.Instance.ShowRise(oldValue, newValue);
    }

    private static void InitAttackCombatValue()
    {
        CaculateAllComabt();
        if (!m_hasInitAttack)
        {
            EventSys.Instance.AddHandler(Event.UI_Msg_AttackCombatValueChange, HandleChange);
            EventSys.Instance.AddHandler(Event.UI_Msg_LoginOut, () => m_needReCaculateAttack = isCombatValueChanged = true);
            m_hasInitAttack = true;
        }
    }

    private static int Stored(CombatValueType type)
    {
        if (m_needReCaculateAttack)
        {
            CaculateAllComabt();
            m_needReCaculateAttack = false;
        }
        return m_combatValueDic.GetValueOrDefault(type);
    }

    private static void HandleChange(CombatValueType type, Vector2 told)
    {
        isCombatValueChanged = true;
        var (old, now) = (m_combatValueDic.GetValueOrDefault(type), 0);
        switch (type)
        {
            case CombatValueType.AttackCombat:
                CaculateAllComabt();
                now = m_currentAttackCombat;
                EventSys.Instance.AddEventNow(Event.UI_Msg_CombatCardUpdate);
                EventSys.Instance.AddEventNow(Event.UI_Msg_UpdateAttackCombatValue);
                if (old < now)
                {
                    TaskSys.Instance.SetActivityNeedRefreshWindow(true);
                }
                break;
            case CombatValueType.DefCombat:
                now = m_combatValueDic[type] = CaculateCurrentTotalAttackCombat(type);
                break;
            case CombatValueType.TempCombat:
                (old, now) = ((int)told.X, (int)told.Y);
                break;
        }
        HandleAttackCombatChange(old, now);
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.combatval);
        CaculateAttackCombatValue();
    }
}
