/*
 * Switches the cut-scene window on or off by param1 and tells the rest of the game by events. Some
 * row ids also stand for milestones of the prologue, which Report sends on to the statistics.
 * Those reports depend on the row id alone, not on whether the cut-scene begins or ends.
 */
namespace Client;

/// <summary>Begins or ends a cut-scene between black bars.</summary>
public sealed class MovieModeTrigger : InstantTrigger
{
    protected override void Act()
    {
        var isOn = Row.param1 == 1;
        Events.AddEventNow(Event.UI_Msg_MovieMode, isOn, Row);
        // Set before the window is switched, so that the row is in place when the window opens.
        HandleMoiveWindow.m_sceneTrigger = Row;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.moive_ui_window, RessType.RT_CommonWindow, isOn, Row.param2);
        Events.AddEventNow(isOn ? Event.MovieStart : Event.MovieEnd);
        switch (Row.ID)
        {
            // This row reaches two milestones at once, hence the list that Report takes.
            case 5001:
                Events.AddEventNow(Event.DT_EnterNewPlayScene);
                Report(("首次登录加载结束", 9), ("首次进入新手开场CG", 10));
                break;
            case 5111:
                Report(("首次移动至黄色光圈", 22));
                break;
            case 5231:
                Report(("首次过场CG结束", 23));
                break;
            case 5382:
                Report(("首次与新手首领对话", 32));
                break;
            case 5524:
                Events.AddEventNow(Event.DT_NewPlayKillBoss);
                Report(("首次击败新手首领", 36));
                break;
            default:
                break;
        }
    }

    /// <summary>How far newcomers get in the prologue.</summary>
    private static void Report(params (string Text, int Step)[] milestones)
    {
        // The first two receivers get the text of a milestone, the last one its step number; text
        // and number must therefore stay paired as they are.
        Array.ForEach(milestones, reached => DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(reached.Text));
        Array.ForEach(milestones, reached => DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, reached.Text));
        Array.ForEach(milestones, reached => VellinEventData.SendOnlyOneTimeEventStepToServer(reached.Step));
    }
}
