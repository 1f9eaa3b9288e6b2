namespace Client;

/// <summary>
/// Return and the space bar do what a click does that only goes on: in a talk, on a title card, before something new, on the way into the game.
/// After a fight it is Return alone: who still dodges with the space bar wants to see what he has won.
/// </summary>
internal static class GoOnKey
{
    /// <summary>What goes on in a window: the first of these that shows.</summary>
    private static readonly Dictionary<TarvoWindowEnum, string[]> s_buttons = new()
    {
        [TarvoWindowEnum.login_ui_window] = ["btn_enter"],
        [TarvoWindowEnum.gonggao_ui_window] = ["btn_ok"],
        [TarvoWindowEnum.plot_ui_window] = ["dialog_bg"],
        [TarvoWindowEnum.npc_showing_ui_window] = ["bg_blk"],
        [TarvoWindowEnum.chapter_ui_window] = ["bg_blk"],
        [TarvoWindowEnum.task_npc_ui_window] = ["btn_commit", "btn_main"],
        [TarvoWindowEnum.tip_unlock_ui_window] = ["btn_ok"],
        [TarvoWindowEnum.cardGet_ui_window] = ["btn_certain"],
    };

    private static readonly Dictionary<TarvoWindowEnum, string[]> s_buttonsAfterFights = new()
    {
        [TarvoWindowEnum.win_fuben_ui_window] = ["btn_fuben_OK"],
        [TarvoWindowEnum.climbetowerjiesuan_ui_window] = ["btn_next", "btn_leave"],
    };

    private const double SecondsToStop = 1;

    private static double s_usedAt = double.NegativeInfinity;

    /// <summary>
    /// The player may press more often than there are lines: that is no order to the hero. If he walks on by himself, all those presses count as one,
    /// or the last of them would stop him.
    /// </summary>
    public static bool IsStillMeant()
    {
        var isMeant = Clock.RealTime - s_usedAt is >= 0 and < SecondsToStop;
        if (isMeant && ActorManager.Instance.GetHeroActor()?.attributeComponent.IsNav == true)
        {
            s_usedAt = Clock.RealTime;
        }
        return isMeant;
    }

    public static void Check()
    {
        var isReturn = Input.WentDown(Key.Enter) || Input.WentDown(Key.PadEnter);
        if (!(isReturn || Input.WentDown(Key.Space)) || TextField.Focused != null || TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        if (windows.GetWindowRoot(TarvoWindowEnum.guide_ui_window) is { m_open: true } guide && guide.GetTrans("newplayerguidemaskbtn") is { Active: true } veil)
        {
            RightBtn.Press(guide, veil);
            s_usedAt = Clock.RealTime;
        }
        else if (windows.GetCurWindowRoot() is { } top && Array.Exists(ButtonsOf(top, isReturn), name => RightBtn.Press(top, top.Node.FindDeep(name))))
        {
            s_usedAt = Clock.RealTime;
        }
    }

    private static string[] ButtonsOf(WindowRoot window, bool isReturn) => window is HandleTaskResultWindow ? ["bgBtn"]
        : (isReturn ? s_buttonsAfterFights.GetValueOrDefault(window.m_currentWindowEnum) : null) ?? s_buttons.GetValueOrDefault(window.m_currentWindowEnum, []);
}
