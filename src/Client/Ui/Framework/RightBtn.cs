namespace Client;

/// <summary>
/// Answers the back key as a finger would: it presses the way out of the window on top, or closes that window, or pauses the fight, or
/// skips the lesson, and with nothing left to close it asks whether to leave the game.
/// </summary>
[RegisterSystem(typeof(RightBtn), isInitNeed: true)]
public sealed class RightBtn : TCoreSystem<RightBtn>, IInitializeable, IResetable
{
    private const int WaitText = 7910272;
    private const int DuelText = 7910271;
    private const int LastMainWindow = 165;

    /// <summary>Lie over everything and are no place to leave.</summary>
    private static readonly HashSet<int> s_overlays = [178, 195, 198, 215, 233, 248, 262, 320, 234, 239, 259, 313];
    private static readonly HashSet<int> s_moreMainWindows = [201, 203, 204, 294, 356, 367];
    private static readonly HashSet<int> s_smallWindows = [251, 293, 385];
    private static readonly HashSet<enPworldMapType> s_fights =
    [
        enPworldMapType.enPworldMapType_OnlienFuben, enPworldMapType.enPworldMapType_SingleFuben, enPworldMapType.enPworldMapType_SingleArena,
        enPworldMapType.enPworldMapType_WeaponKingWaiting, enPworldMapType.enPworldMapType_WeaponKingTangle,
        enPworldMapType.enPworldMapType_WeaponKingArena, enPworldMapType.enPworldMapType_JingzhouWaiting, enPworldMapType.enPworldMapType_Jingzhou,
        enPworldMapType.enPworldMapType_SingleJingZhou, enPworldMapType.enPworldMapType_GuildCityBattle, enPworldMapType.enPworldMapType_AcrossBoss,
    ];

    private readonly List<WindowRoot> WindowCanSee = [];
    private WindowRoot? highmainWindow;
    private int mainWindowNum;
    private Action? m_ExitCallBack;

    private enum BackKind
    {
        Ignore = 1,
        JustClose = 2,
        Press = 3,
        SmallWindow = 4,
    }

    public void Init() => EventSys.Instance.AddHandler(Event.RightBtnClick, HandleRightBtn);

    public void Reset() => Clear();

    /// <param name="exit">Leaves the game when there is nothing else to leave; none for the last one.</param>
    public void HandleRightBtn(Action? exit = null)
    {
        m_ExitCallBack = exit ?? m_ExitCallBack;
        if (!HandleTop(FindTop()))
        {
            CloseGame();
        }
        Clear();
    }

    /// <summary>Lets the edition ask whether to leave.</summary>
    public void CloseGame() => m_ExitCallBack?.Invoke();

    /// <summary>The node at the end of some names, each below the one before.</summary>
    public static Node? FindTrans(Node? transroot, string btnName) =>
        btnName.Split(',').Aggregate(transroot, (node, name) => node == null ? null : TarvoUITools.GetTrans(node, name));

    private static bool CanClick(Node? node) => node is { Active: true } && node.Get<BoxCollider>() is { Enabled: true };

    private static Node? In(WindowRoot window, string path) => FindTrans(window.GetCurrentTrans(), path);

    internal static bool Press(WindowRoot window, Node? button)
    {
        if (button is not { Active: true })
        {
            return false;
        }
        (button.GetAbove<UIEventHandleProxy>() ?? window.Node.Get<UIEventHandleProxy>())?.HandleClickEvent(button);
        return true;
    }

    private void Clear()
    {
        WindowCanSee.Clear();
        (highmainWindow, mainWindowNum) = (null, 0);
    }

    private static ResBackbtn? Row(WindowRoot window, BackKind kind) =>
        Array.Find(TableLoader.Instance.All<ResBackbtn>(), row => row.type == (int)kind && row.name == window.m_windowName);

    private static bool Is(WindowRoot window, BackKind kind) => Row(window, kind) != null;

    /// <summary>Collects what is open from back to front.</summary>
    private WindowRoot? FindTop()
    {
        foreach (var camera in TarvoWindowMgr.Instance!.getUsedCameraList().OrderBy(camera => camera.m_camera.Depth))
        {
            var window = TarvoWindowMgr.Instance.GetWindowRoot(camera.m_curWindow, camera.m_luaWindowName);
            if (window is not { m_open: true } || s_overlays.Contains((int)window.m_currentWindowEnum) || Is(window, BackKind.Ignore)
                || QuestionSys.Instance.Shown(window.m_currentWindowEnum) is { IsSmall: true })
            {
                continue;
            }
            var id = (int)window.m_currentWindowEnum;
            if (id <= LastMainWindow || s_moreMainWindows.Contains(id))
            {
                if (window.m_windowName is "Kaohuo_ui_window" or "arena_fight_ui_window")
                {
                    continue;
                }
                highmainWindow = window;
                mainWindowNum += window.m_currentWindowEnum is TarvoWindowEnum.primary_ui_window or TarvoWindowEnum.play_ui_window ? 0 : 1;
            }
            else if (Is(window, BackKind.SmallWindow))
            {
                highmainWindow = window;
            }
            WindowCanSee.Add(window);
        }
        return WindowCanSee.LastOrDefault();
    }

    /// <returns>Whether there was something to do short of leaving the game.</returns>
    private bool HandleTop(WindowRoot? top) => top?.m_currentWindowEnum switch
    {
        null => false,
        TarvoWindowEnum.primary_ui_window when HandleGuideWindow.Leave() => true,
        TarvoWindowEnum.primary_ui_window or TarvoWindowEnum.play_ui_window when top is HandlePrimaryWindow screen && screen.ShutMenu() => true,
        TarvoWindowEnum.lose_ui_window => Lose(top),
        TarvoWindowEnum.win_fuben_ui_window => Press(top, In(top, "btn_fuben_OK")) || true,
        TarvoWindowEnum.pause_ui_window => Press(top, In(top, "ContinueButton")) || true,
        TarvoWindowEnum.error_ui_window =>
            (In(top, "OKBtn") is { Active: true } && Press(top, In(top, "NoBtn"))) || PressFirst(top, "btn_close", "NoBtn", "OKBtn", "YesBtn") || true,
        // Nobody gives up a lost connection by a slip.
        TarvoWindowEnum.reconnect_ui_window => PressFirst(top, "confirmBtn") || true,
        TarvoWindowEnum.notice_ui_window => Press(top, In(top, "background,btn_close")) || true,
        TarvoWindowEnum.task_reward_ui_window => Press(top, In(top, "nomalBtn")) || true,
        TarvoWindowEnum.prepare_ui_window => PressIfClickable(top, "animation_ui_root,cancelBtn"),
        TarvoWindowEnum.create_role_ui_window => false,
        TarvoWindowEnum.saima_ui_window => PressIfClickable(top, "right,btn_close"),
        _ => top.LeavePage() || HandleAny(top),
    };

    private static bool PressFirst(WindowRoot window, params string[] names) => Array.Exists(names, name => Press(window, In(window, name)));

    private static bool PressIfClickable(WindowRoot window, string path) => In(window, path) is var button && CanClick(button) && Press(window, button);

    /// <summary>Whoever lost a fight leaves by the first way that is open. Korean stores want a question before.</summary>
    private static bool Lose(WindowRoot window)
    {
        if (MapMgr.Instance?.CurrentMapType == enPworldMapType.enPworldMapType_OnlienFuben)
        {
            return PressIfClickable(window, "btn_lose_2") || PressIfClickable(window, "btn_lose_1") || !CanClick(In(window, "btn_lose_3"));
        }
        if (Version.Instance.CheckIsKoreaGoogle() || Version.Instance.CheckIsKoreaOneStore())
        {
            HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_LeaveFight), () => LeaveLater(window), null, TextData.GetText(EnumText.ET_LeaveGame));
            return true;
        }
        return PressIfClickable(window, "btn_lose_1") || PressIfClickable(window, "btn_lose_2") || !CanClick(In(window, "btn_lose_3"));
    }

    private static void LeaveLater(WindowRoot window) => TimerSys.Instance.AddTimerEventByLeftTime(
        () =>
        {
            if (window.IsDestroyed || !PressIfClickable(window, "btn_lose_1"))
            {
                BaseUI.ShowTips(WaitText);
            }
        },
        0.2f);

    private bool HandleAny(WindowRoot top)
    {
        // Others wait for an answer here: what lies below stays. Who has said that he is ready can only wait, too.
        var isAsked = QuestionSys.Instance.Shown(top.m_currentWindowEnum) != null;
        var movie = WindowCanSee.Find(window => window.m_currentWindowEnum == TarvoWindowEnum.moive_ui_window);
        if (movie != null && !isAsked)
        {
            return PressIfClickable(movie, "MovieBlank,topanchor,topBlank,btn_pause1");
        }
        if (s_smallWindows.Contains((int)top.m_currentWindowEnum) || Is(top, BackKind.JustClose) || Is(top, BackKind.SmallWindow))
        {
            top.HandleClickBtnClose();
            return true;
        }
        if (Row(top, BackKind.Press) is { } special)
        {
            // What can't be left without going on, like a gift, is gone on with.
            return Press(top, In(top, special.btn)) || PressFirst(top, top.GoOnButtons) || isAsked;
        }
        // The newer windows are in none of the lists; their own way out says that they can be left.
        if (top != highmainWindow && Array.Exists(["back_btn", "btn_close", "closebtn", "closeBtn"], name => Press(top, top.Node.FindDeep(name))))
        {
            return true;
        }
        if (isAsked)
        {
            return true;
        }
        if (mainWindowNum > 0)
        {
            highmainWindow!.HandleClickBtnClose();
            return true;
        }
        var map = MapMgr.Instance?.CurrentMapType ?? enPworldMapType.enPworldMapType_UnKnow;
        return highmainWindow != null && s_fights.Contains(map) ? PauseFight(top) : LeaveTower();
    }

    private bool PauseFight(WindowRoot top)
    {
        // The board of a waiting yard lies above the main screen, and a list of that may have come up.
        if (top != highmainWindow && highmainWindow is HandlePrimaryWindow screen && screen.ShutMenu())
        {
            return true;
        }
        if (top.m_currentWindowEnum == TarvoWindowEnum.weaponking_waiting_ui_window)
        {
            return Press(top, In(top, "animation_ui_root,right,closebtn")) || true;
        }
        if (top.m_currentWindowEnum == TarvoWindowEnum.weaponking_duel_ui_window)
        {
            if (!PressIfClickable(top, "animation_ui_root,duelbtn,closebtn"))
            {
                BaseUI.ShowTips(DuelText);
            }
            return true;
        }
        return Pause();
    }

    private bool LeaveTower() =>
        (WindowCanSee.Find(window => (int)window.m_currentWindowEnum == 325) is { } tower
            && Press(tower, In(tower, "animation_ui_root,topRight,btn_left"))) || Pause();

    /// <summary>What can't be paused is left by its own button, or not at all. The game is nothing to leave in the middle of a fight.</summary>
    private bool Pause()
    {
        const int StayText = 5900003;
        if (highmainWindow is not { m_currentWindowEnum: TarvoWindowEnum.play_ui_window } play)
        {
            return false;
        }
        if (PressFirst(play,
                "FightUIRoot,topRight,animationRoot,stop,common_pause", "FightUIRoot,topRight,animationRoot,stop,guide_zone_pause_btn",
                "FightUIRoot,topRight,animationRoot,stop,single_plot_pause,btn_pause", "FightUIRoot,topRight,animationRoot,btn_climbtower_left")
            || WindowCanSee.Exists(window => window != play && PressFirst(window, "btn_leave")))
        {
            return true;
        }
        if (MapMgr.Instance.IsInWaitArea())
        {
            return false;
        }
        BaseUI.ShowTips(StayText);
        return true;
    }
}
