namespace Client;

/// <summary>Return and the space bar do what a click does that only goes on: in a talk, on a title card, on the way into the game.</summary>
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
        var isPressed = Input.WentDown(Key.Enter) || Input.WentDown(Key.PadEnter) || Input.WentDown(Key.Space);
        if (!isPressed || TextField.Focused != null || TarvoWindowMgr.Instance is not { } windows)
        {
            return;
        }
        if (windows.GetWindowRoot(TarvoWindowEnum.guide_ui_window) is { m_open: true } guide && guide.GetTrans("newplayerguidemaskbtn") is { Active: true } veil)
        {
            RightBtn.Press(guide, veil);
            s_usedAt = Clock.RealTime;
        }
        else if (windows.GetCurWindowRoot() is { } top && s_buttons.TryGetValue(top.m_currentWindowEnum, out var names)
            && Array.Exists(names, name => RightBtn.Press(top, top.Node.FindDeep(name))))
        {
            s_usedAt = Clock.RealTime;
        }
    }
}
