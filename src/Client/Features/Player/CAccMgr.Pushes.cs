namespace Client;

public sealed partial class CAccMgr
{
    /// <summary>Reaching it ends the days of a newcomer, which one publisher wants to know.</summary>
    private const int NewcomerEndLevel = 22;

    private static readonly string[] s_sweepWindows = ["fuben_level_ui_window", "guoguanzhanjiang_ui_window"];

    private HandleErrorWindow.CallBack? _leave;

    /// <summary>Level and experience have changed.</summary>
    private void UpdatePlayerExp(SCPackage package)
    {
        if (package.body?.roleLevelChange is not { } change)
        {
            return;
        }
        RvxSDKMgr.Instance?.SendEvent(RvxEventType.PlayerExpUp, change.exp - Exp);
        Exp = change.exp;
        if (change.level != Level)
        {
            ChangeLevel(change.level, change.reward);
        }
        EventSys.Instance.AddEvent(Event.PlayerExpUp);
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
    }

    private void ChangeLevel(int level, bool reward)
    {
        if (level > Level)
        {
            m_playerLvUp = true;
            RvxSDKMgr.Instance?.SendEvent(RvxEventType.PlayerLevelUp, level);
            EventSys.Instance.AddEventNow(Event.DT_RoleLevelUp, level);
            if (level == NewcomerEndLevel)
            {
                RvxSDKMgr.Instance?.SendEvent(RvxEventType.FinishNewPlayerTask, level);
            }
            HandleAttrChange(Level, level, reward);
        }
        UITempDataPool.InsetData(EnumUITempData.ETD_CPlayerPreLv, Level);
        (OldLevel, Level) = (Level, level);
        DataEyeSys.Instance?.ReportPlayerLevel(level);
        SendUpdateLevel();
        if (s_sweepWindows.Any(window => Scenes.Find(window) != null))
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_DelayShowLevelUpWhenSaoDang);
        }
        else
        {
            PopupWindowManager.getinstance().Unlock();
            PopupWindowManager.getinstance().PushWindow(new(TarvoWindowEnum.tip_lvlup_ui_window));
        }
        EventSys.Instance.AddEvent(Event.RoleEquipChange);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        EventSys.Instance.AddEvent(Event.UI_Msg_ConstellationCheckIfNeedRefreshTips);
        EventSys.Instance.AddEvent(Event.UI_Msg_PlayerLevelUpForGemsSys);
    }

    /// <summary>Shows what a new level brings, and opens the window of its reward or tells that the level was gained.</summary>
    public void HandleAttrChange(int oldLevel, int newLevel, bool isReward)
    {
        if (TableLoader.Instance.Find<Role>(oldLevel) is not { } old || TableLoader.Instance.Find<Role>(newLevel) is not { } now)
        {
            return;
        }
        (int Text, int Gain)[] gains =
        [
            (6031101, now.attack - old.attack), (6031102, now.maxHP - old.maxHP), (6031103, now.crit - old.crit), (6031104, now.defense - old.defense),
            (6031105, now.magicDefense - old.magicDefense), (6031106, now.hit - old.hit), (6031107, now.dodge - old.dodge),
        ];
        foreach (var (text, gain) in gains)
        {
            HandleTaskHintWindow.AddAttrLabelItem(new(text, gain));
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.hint_ui_window, true);
        if (isReward && TableLoader.Instance.Find<Reskeylevel>(newLevel) != null)
        {
            LevelGift gift = new(newLevel) { IsLevelTold = PopupWindowManager.IsFightOn };
            if (Gift == null)
            {
                Gift = gift;
            }
            else
            {
                Gift.Last.Next = gift;
            }
            PopupWindowManager.ShowGift();
            if (!gift.IsLevelTold)
            {
                return;
            }
        }
        EventSys.Instance.AddEvent(Event.PlayerLevelUp, oldLevel, newLevel);
    }

    /// <summary>The server has ended the connection for good: say why, and go back to the login.</summary>
    private void HandleKickedOff(SCPackage package)
    {
        if (package.body?.kickoff is not { } kickoff)
        {
            return;
        }
        m_isKickedOff = true;
        CNetSys.Instance.ResetToken(true);
        MapNetSys.Instance?.CloseConnect();
        HandleErrorWindow.m_contentStr = TextData.GetText(kickoff.why_id);
        HandleErrorWindow.m_okCallBack = _leave ??= (_, _) =>
        {
            CNetSys.Instance.NetStateConnect.m_isForceOut = true;
            EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
        };
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.error_ui_window, true);
    }

    private void OnCityShown()
    {
        const NewPlayerGuideConditionType Reached = NewPlayerGuideConditionType.PlayerLevelUp;
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(Reached) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(Reached, [Level.ToString()]);
        }
    }
}
