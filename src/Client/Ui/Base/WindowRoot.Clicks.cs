namespace Client;

public partial class WindowRoot
{
    /// <summary>Least seconds between two clicks, whatever the window.</summary>
    public const float BTN_CLICK_DELTA_TIME = 0.2f;

    /// <summary>The path of the button that the running guide wants clicked, and its window.</summary>
    public static string? m_needClickBtnName;
    public static TarvoWindowEnum m_needClickWindow;

    public static double m_lastClickTime = double.MinValue;

    /// <summary>Clicks here need not wait for the last one.</summary>
    public bool ignoreDeltaTime;

    /// <summary>The guide waits for one button and locks all others.</summary>
    public static bool CheckNeedClickBtn() => m_needClickBtnName is not (null or "" or "0") && NewPlayerGuideSys.m_needLockBtn;

    /// <summary>True, after a tip, when the player is in a place where this can't be done.</summary>
    public static bool CheckCanClickBtn()
    {
        if (GameStateMgr.Instance?.GetCurStateType() is not (EGameStateType.MainCityState or EGameStateType.GuildTerritoryState))
        {
            return true;
        }
        ShowTips(1100020);
        return false;
    }

    public static bool CheckHasOpenNoTip(EnumFunctionID id)
    {
        if (OpenFunctionAdvanceSys.Instance is not { } functions || CAccMgr.Instance.Level >= functions.GetConditionLevelByFunction(id))
        {
            return true;
        }
        UITempDataPool.InsetData(EnumUITempData.ETD_OpenNewFunction, functions.GetFunctionByID(id));
        return false;
    }

    public static bool CheckHasOpenID(int id) => CheckHasOpen((EnumFunctionID)id);

    /// <summary>The pointer is on a collider on a node of that name, also between its presses and releases.</summary>
    public static bool ClickPointInCollider(string colliderName) =>
        (EventCamera.CurrentTouch?.HitNode ?? EventCamera.NodeAt(Input.Pointer))?.Name == colliderName;

    /// <summary>Somebody waits for the answer, or it lies above everything else: whatever holds back clicks lets these through.</summary>
    public bool MustAnswer => m_currentWindowEnum is TarvoWindowEnum.wait_ui_window or TarvoWindowEnum.error_ui_window or TarvoWindowEnum.hint_ui_window
        or TarvoWindowEnum.ToolTips_ui_window or TarvoWindowEnum.guide_ui_window or TarvoWindowEnum.cover_ui_window
        or TarvoWindowEnum.reconnect_ui_window or TarvoWindowEnum.combatVauleTips_ui_window
        || QuestionSys.Instance?.Shown(m_currentWindowEnum) != null;

    /// <summary>Whether the guide and the window's own state let this widget be clicked.</summary>
    public bool CheckBtnCanClickSrc(Node go, bool resetTime)
    {
        if (m_isClosing || !NewPlayerGuideSys.m_canClickBtn || QuestionSys.Instance?.Shown(m_currentWindowEnum) is { IsFresh: true }
            || (m_currentWindowEnum == TarvoWindowEnum.primary_ui_window && LateClick.IsHere && !PlaySkillModule.IsBlow(go)))
        {
            return false;
        }
        if (MustAnswer || go.Name is "maskBG" or "skipbtn"
            || (m_currentWindowEnum == TarvoWindowEnum.plot_ui_window && m_needClickWindow != TarvoWindowEnum.plot_ui_window))
        {
            return true;
        }
        if (m_needClickWindow != TarvoWindowEnum.None && m_needClickWindow != m_currentWindowEnum && NewPlayerGuideSys.m_needLockBtn)
        {
            return false;
        }
        return !CheckNeedClickBtn() || IsAtPath(go, m_needClickBtnName!) || IsPauseOfPrologue(go);
    }

    public virtual bool CheckBtnCanClickForLua(Node go, bool resetTime) => CheckBtnCanClickSrc(go, resetTime);

    public bool CheckBtnClickDiff()
    {
        if (Clock.RealTime - m_lastClickTime < BTN_CLICK_DELTA_TIME && !ignoreDeltaTime)
        {
            return false;
        }
        m_lastClickTime = Clock.RealTime;
        return true;
    }

    public override void HandleWidgetClick(Node obj)
    {
        if (obj.Name == "helpBtn")
        {
            ShowHelpInfoWindow();
        }
        base.HandleWidgetClick(obj);
    }

    /// <summary>The player asks for help, which is counted for some windows.</summary>
    public virtual void ShowHelpInfoWindow()
    {
        const int GuildHelp = 1200003, RuneHelp = 1300003;
        if (m_currentWindowEnum is TarvoWindowEnum.rune_main_ui_window or TarvoWindowEnum.guild_main_ui_window or TarvoWindowEnum.guild_menu_ui_window)
        {
            GameAnalyzeSys.Instance.AddDataPacket(m_currentWindowEnum == TarvoWindowEnum.rune_main_ui_window ? RuneHelp : GuildHelp);
        }
    }

    /// <summary>Tells the guide that the window is ready later than its opening.</summary>
    public void TriggerNewPlayerGuideUIWindow()
    {
        m_open = true;
        Trigger("1");
    }

    /// <summary>Tells the guide that the window has opened or closed.</summary>
    public void TriggerNewPlayerGuide()
    {
        switch (m_currentWindowEnum)
        {
            case TarvoWindowEnum.cover_ui_window:
                return;

            // These open before their content does, and tell of it themselves.
            case TarvoWindowEnum.LevelEnd_ui_window or TarvoWindowEnum.hint_ui_window or TarvoWindowEnum.play_ui_window
                or TarvoWindowEnum.FriendAdd_ui_window or TarvoWindowEnum.CardSys_ui_window or TarvoWindowEnum.cardInfo_ui_window
                or TarvoWindowEnum.cardGet_ui_window or TarvoWindowEnum.task_ui_window or TarvoWindowEnum.Friend_ui_window when m_open:
                return;
        }
        Trigger(m_open ? "1" : "2");
    }

    private static bool IsPauseOfPrologue(Node go) => go.Name == "guide_zone_pause_btn" && !CAccMgr.Instance.isRealUserInfo
        && (Version.Instance.CheckIsEuropeAndAmerica() || Version.Instance.CheckIsArabic() || Version.Instance.CheckIsVietnam()
            || Version.Instance.CheckIsThailand());

    private static bool IsAtPath(Node go, string path)
    {
        var node = go;
        foreach (var name in path.Split('/').Reverse())
        {
            if (node?.Name != name)
            {
                return false;
            }
            node = node.Parent;
        }
        return true;
    }

    private void Trigger(string opened)
    {
        const NewPlayerGuideConditionType UIWindow = NewPlayerGuideConditionType.UIWindow;
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(UIWindow) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(UIWindow, [opened, TarvoWindowMgr.GetNamesByStr(m_currentWindowEnum), m_windowName]);
        }
    }
}
