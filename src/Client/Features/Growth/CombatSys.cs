namespace Client;

/// <summary>The hero's power as the server states it.</summary>
[RegisterSystem(typeof(CombatSys), isInitNeed: false)]
public sealed class CombatSys : TCoreSystem<CombatSys>, IInitializeable, IResetable
{
    /// <summary>They show what the hero has gained just where the new power would stand.</summary>
    private static readonly TarvoWindowEnum[] s_cards =
    [
        TarvoWindowEnum.chibangupinfo_ui_window, TarvoWindowEnum.skill_jinjie_ui_window, TarvoWindowEnum.touxian_upgrade_ui_window,
        TarvoWindowEnum.Upgrade_tip_ui_window, TarvoWindowEnum.PassingWeapon_jinjie_ui_window, TarvoWindowEnum.passingWeapon_unlock_ui_window,
        TarvoWindowEnum.fabaoskill_jihuo_ui_window, TarvoWindowEnum.fabaoskill_jinjie_ui_window, TarvoWindowEnum.WingSoulSuccess_ui_window,
        TarvoWindowEnum.cardupinfo_ui_window, TarvoWindowEnum.starUp_tip_ui_window, TarvoWindowEnum.epicUp_tip_ui_window,
        TarvoWindowEnum.shizhuang_show_ui_window, TarvoWindowEnum.marriage_book_ui_window, TarvoWindowEnum.MiniHeroRewardWindow,
    ];

    private uint m_netCombatValue;

    /// <summary>The wait of a rise to be shown, and from where it began.</summary>
    private int _showing;
    private int? _unshownFrom;

    /// <summary>The server has told of a change since a map described the hero.</summary>
    private bool _hasChanged;

    private uint? _riseFrom;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.UI_Msg_EnterStatusInfo, EnterChangeFight);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, NetBattleChange);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_PROPERTY_CHANGED_PUSH, NetBattleChange);
    }

    public void Release()
    {
        EventSys.Instance?.RemoveHander(this);
        CNetSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
    }

    public void Reset() => (m_netCombatValue, _riseFrom, _unshownFrom) = (0, null, null);

    /// <summary>Shows that the power has risen, once the hero doesn't fight and nobody explains anything. All that changes meanwhile is shown as one.</summary>
    internal void ShowRise(int from, int to)
    {
        // The card of an advance comes a moment after the power.
        const float Moment = 0.3f;
        if (!CAccMgr.Instance.HasPlayer)
        {
            // He has signed out since he was told.
            return;
        }
        var told = Clock.RealTime;
        _unshownFrom ??= from;
        TimerSys.Instance.RemoveWaitUntilEvent(_showing);
        _showing = TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                if (_unshownFrom < to)
                {
                    (HandleCombatValueTipsWindow.m_oldCombatValue, HandleCombatValueTipsWindow.m_newCombatValue) = (_unshownFrom.Value, to);
                    TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.combatVauleTips_ui_window, true);
                }
                _unshownFrom = null;
            },
            () => Clock.RealTime - told >= Moment && !PopupWindowManager.IsFightOn && !PopupWindowManager.getinstance().IsAttentionTaken
                && !QuestionSys.Instance.IsCalling && !Array.Exists(s_cards, static card => TarvoWindowMgr.Instance?.CheckWindowOpen(card) == true));
    }

    /// <summary>A map describes the hero who enters. It is heard in the next frame: what comes until then is newer, and what came before is older.</summary>
    internal void TellEntry(UnitDetailInfo hero)
    {
        _hasChanged = false;
        EventSys.Instance.AddEvent(Event.UI_Msg_EnterStatusInfo, hero);
    }

    public int GetNetCombatValue() => (int)m_netCombatValue;

    /// <summary>The client's estimate.</summary>
    public int GetCombatValue() => CombatValue.GetCurrentTotalAttackCombat();

    /// <summary>For changes of several steps, in which the hero is weaker for a moment: what he gains is told as one figure.</summary>
    public void CountNextRiseFrom(int value) => _riseFrom = (uint)value;

    private void EnterChangeFight(UnitDetailInfo unit)
    {
        if (unit is { areaInfo.m_property: { } hero } && !_hasChanged)
        {
            (m_netCombatValue, _riseFrom) = (hero.fight, null);
            EventSys.Instance.AddEvent(Event.CombatVauleChange);
        }
    }

    private void NetBattleChange(SCPackage pack)
    {
        if (pack.body?.changeInfo?.items.Find(item => item.seq == CAccMgr.Instance.RID)?.changes.Find(change => change.key == "fight") is not { } fight)
        {
            return;
        }
        var old = m_netCombatValue;
        (m_netCombatValue, _hasChanged) = ((uint)fight.value, true);
        if (old < m_netCombatValue)
        {
            (old, _riseFrom) = (_riseFrom ?? old, null);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_AttackCombatValueChange, CombatValue.CombatValueType.TempCombat, new Vector2(old, m_netCombatValue));
        EventSys.Instance.AddEvent(Event.CombatVauleChange);
    }
}
