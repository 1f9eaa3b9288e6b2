/*
 * Execute opens the window named in param3 and works out when it is to close; Update waits for
 * that moment on Clock.RealTime, and EndExecute closes the window. A name that is no
 * TarvoWindowEnum value ends the trigger at once.
 */
namespace Client;

/// <summary>Opens a window for a time; mostly the black one.</summary>
public sealed class OpenWindowTrigger : BaseSceneTrigger
{
    private const float UsualFade = 0.3f;

    private double m_startTime;

    public override bool Execute()
    {
        if (!Enum.TryParse(Row.param3, true, out TarvoWindowEnum window))
        {
            return false;
        }
        if (window == TarvoWindowEnum.black_ui_window)
        {
            (HandleBlackWindow.m_animationLength, HandleBlackWindow.m_textID) = (Row.param2 == 0 ? UsualFade : Seconds(Row.param2), Row.monsterID);
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(window, RessType.RT_CommonWindow, true, Row.param4);
        // The field holds the closing time: opened at 100 with Seconds(param1) of 3, it is 103,
        // and the first update from then on ends the trigger.
        m_startTime = Clock.RealTime + Seconds(Row.param1);
        return true;
    }

    public override void Update()
    {
        if (m_startTime <= Clock.RealTime)
        {
            EndExecute();
        }
    }

    public override void EndExecute()
    {
        if (Enum.TryParse(Row.param3, out TarvoWindowEnum window))
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(window, RessType.RT_CommonWindow, false);
            Events.AddEvent(Event.Black_UI_Window_OnOff, false, Row);
        }
        base.EndExecute();
    }
}
