namespace Client;

/// <summary>Return and the space bar do what a click does that only goes on: in a talk, on a title card, before something new,
/// on the way into the game.</summary>
internal static class GoOnKey
{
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
        // A question lies over the lesson.
        if (windows.GetWindowRoot(TarvoWindowEnum.guide_ui_window) is { m_open: true } guide && !PopupWindowManager.IsAsking
            && guide.GetTrans("newplayerguidemaskbtn") is { Active: true } veil)
        {
            RightBtn.Press(guide, veil);
            s_usedAt = Clock.RealTime;
        }
        else if (windows.GetCurWindowRoot() is { } top && Array.Exists(top.GoOnButtons, name => RightBtn.Press(top, top.Node.FindDeep(name))))
        {
            s_usedAt = Clock.RealTime;
        }
    }
}
