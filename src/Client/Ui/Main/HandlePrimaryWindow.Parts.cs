/*
 * Runs the parts of the main screen that belong to no module, mostly as answers to events.
 * RegisterEvents ties the handlers to their events, and PrimaryInitJoyStick has to find the
 * stick's nodes before touches can move the knob. Picture mode is a flag on GameRoot plus a set of
 * hidden nodes, entered and left through ScreenShotEnable. The clock counts calls, the return
 * button hides by a delayed call, and the action bar fills in a routine that a newer action
 * replaces.
 */
using System.Globalization;

namespace Client;

/// <summary>What the main screen shows by itself: stick, experience, clock, the way that the hero walks, and its own buttons.</summary>
public partial class HandlePrimaryWindow
{
    private const float StickRadius = 85;

    /// <summary>Seconds between two looks at the clock.</summary>
    private const int ClockSeconds = 30;

    /// <summary>
    /// Calls of UpdateSecondInfo still to be skipped before the clock is written again.
    /// </summary>
    private int m_secondTime;
    private Node? m_joyFinger;
    private Widget? m_bgSprite;
    private Routine? m_scheduleUpdater;

    public override void HandleWidgetClick(Node obj)
    {
        if (!CheckBtnCanClick(obj))
        {
            return;
        }
        base.HandleWidgetClick(obj);
        switch (obj.Name)
        {
            case "allFunction":
                HandleFightSysSwitch();
                break;
            case "top2":
                ScreenShotEnable(true);
                break;
            case "btn_ret":
                ScreenShotEnable(false);
                break;
        }
    }

    /// <summary>Hides everything, so that nothing stands before a beautiful picture; a touch brings the way back.</summary>
    private void ScreenShotEnable(bool enable)
    {
        // Close reads this flag and leaves the mode when the window shuts, so it has to match what
        // is shown.
        GameRoot.m_screenShotMode = enable;
        SetActive("xitongwanfa", false);
        SetActive("allFunction", !enable);
        SetActive("FightUIRoot", !enable);
        if (!enable)
        {
            InitFightRoot(false);
        }
        // Hidden both on entering and on leaving: in picture mode only a touch brings it up,
        // through HUDRetIconVisible.
        SetActive("btn_ret", false);
    }

    private void RegisterEvents()
    {
        var events = EventSys.Instance;
        events.AddHandler(EEventType.UI_Msg_TouchAlpha, PrimaryHandleJoyStickAlpha);
        events.AddHandler(EEventType.UI_Msg_ShowNavTargetUI, HandleChangeNavState);
        // The arguments come as plain objects; null or anything but true hides the warning.
        events.AddHandler(EEventType.UI_Msg_ShowBossWarning, (_, show, _) => SetActive("boss_warning", show is true));
        events.AddHandler(EEventType.FullScreenIconVisible, HUDRetIconVisible);
        events.AddHandler(EEventType.UI_Msg_PlayerLvUp, (_, _, _) => InitFightRoot(false));
        events.AddHandler(EEventType.PlayerExpUp, (_, _, _) => UpdateExpProcess());
        events.AddHandler(EEventType.UI_Msg_DisplayActionSchedule, HandleDisplayActionSchedule);
        events.AddHandler(EEventType.OpenAllFunc, (_, _, _) => SwitchTo(MenuShown));
        events.AddHandler(EEventType.CloseAllFunc, (_, _, _) => SwitchTo(FightShown));
        events.AddHandler(EEventType.ClosePackAndMenuBtn, (_, _, _) => SetActive("allFunction", false));
    }

    /// <summary>
    /// HandleFightSysSwitch is not told which state is wanted, so the state is compared first.
    /// Asking twice for the menu therefore doesn't switch it away again.
    /// </summary>
    private void SwitchTo(int state)
    {
        if (m_selfOpenState != state)
        {
            HandleFightSysSwitch();
        }
    }

    private void PrimaryInitJoyStick()
    {
        if (GetTrans("joystickBtn") is not { } stick)
        {
            return;
        }
        stick.GetOrAdd<JoystickTouch>();
        // This camera is shared by the whole JoystickTouch class, not kept per stick.
        JoystickTouch.m_cam = m_cameraStruct?.m_camera;
        m_joyFinger = GetTrans(stick, "joyFingerPoint");
        m_bgSprite = GetTrans(stick, "btn_bg")?.Get<Widget>();
        // Puts the stick at rest: pad at 0.6 alpha, knob in the middle.
        ShowStick(false, default);
    }

    /// <summary>The knob follows the finger, and the pad steps forward while it is held.</summary>
    private void PrimaryHandleJoyStickAlpha(EEventType id, object? type, object? offset) => ShowStick(type is 1, offset is Vector3 way ? way : default);

    private void ShowStick(bool isHeld, Vector3 offset)
    {
        if (m_bgSprite != null)
        {
            m_bgSprite.Alpha = isHeld ? 1 : 0.6f;
        }
        if (m_joyFinger != null)
        {
            var length = offset.Length();
            // Shortens the offset but keeps its direction: a length of 170 is halved to 85. A zero
            // offset takes the other branch, so nothing is divided by zero.
            m_joyFinger.LocalPosition = length > StickRadius ? offset * (StickRadius / length) : offset;
        }
    }

    /// <summary>Five segments, a fifth of the level each.</summary>
    private void UpdateExpProcess()
    {
        const int Segment = 200;
        // Held as long, because the product with 1000 below can pass the range of int, as it does
        // from about 2.1 million experience.
        long exp = CAccMgr.Instance.Exp, need = CAccMgr.Instance.GetNeedEXPByLv(-1);
        var permille = need == 0 ? 0 : exp * 1000 / need;
        for (var k = 1; k <= 5; k++)
        {
            var segment = GetTrans("progressexp" + k);
            // With 450 of 1000, permille is 450 and 450 / 200 + 1 gives three segments, filled 1,
            // 1 and 0.25. At 0 the first segment still shows, but empty.
            SetActive(segment, k <= (permille / Segment) + 1);
            SetFillSprite(segment, Math.Clamp((permille - ((k - 1) * Segment)) / (float)Segment, 0, 1));
        }
        // Worked out anew because permille has lost its fraction: 1234 of 10000 is 123 there, but
        // 12.34% here.
        var percent = need == 0 ? 0 : (float)exp / need * 100;
        SetLabel(GetTrans("exp_speed"), string.Create(CultureInfo.InvariantCulture, $"{exp}/{need} ({percent:F2}%)"));
    }

    private void UpdateSecondInfo()
    {
        // Compares before it lowers: after a reset to 30, thirty calls pass and the next one
        // writes the time. From 0 it writes at once.
        if (m_secondTime-- > 0)
        {
            return;
        }
        m_secondTime = ClockSeconds;
        SetLabel(GetTrans("timer_num"), DateTime.Now.ToString("HH:mm", CultureInfo.InvariantCulture));
    }

    /// <summary>Says where the hero walks to by himself.</summary>
    private void HandleChangeNavState(EEventType id, object? isNav, object? kind)
    {
        const int OnTheWay = 2201001;
        var target = UITempDataPool.GetData(EnumUITempData.ETD_Nav_Target) as string;
        var tip = GetTrans("zidongxunlu");
        // The event says only whether the hero is walking; the target comes from the data pool,
        // and without one the tip stays hidden.
        SetActive(tip, isNav is true && !string.IsNullOrEmpty(target));
        if (isNav is true)
        {
            SetLabel(GetTrans(tip, "label"), target);
            var title = UITempDataPool.GetData(EnumUITempData.ETD_Nav_Title) as string;
            SetLabel(GetTrans(tip, "title"), string.IsNullOrEmpty(title) ? TextData.GetText(OnTheWay) : title);
        }
    }

    /// <summary>The way back out of the picture mode shows for some seconds after each touch.</summary>
    private void HUDRetIconVisible(EEventType id, object? visible, object? unused)
    {
        const float Seconds = 3;
        if (visible is not true)
        {
            ScreenShotEnable(true);
            return;
        }
        // Drops the hiding left from an earlier touch. With touches at 0 and 2 seconds the button
        // goes at 5, not at 3.
        CancelCalls(nameof(SetIconVisible));
        SetActive("btn_ret", true);
        CallLater(nameof(SetIconVisible), Seconds);
    }

    private void SetIconVisible() => SetActive("btn_ret", false);

    /// <summary>How far the hero is with something that takes its time.</summary>
    private void HandleDisplayActionSchedule(EEventType id, object? show, object? duration)
    {
        // The old routine must end first, or two would write to the same bar.
        m_scheduleUpdater?.Stop();
        var bar = GetTrans("actionSchedule");
        SetActive(bar, show is true);
        // The duration must be a float above zero, since Progress divides by it. Otherwise the bar
        // may show but doesn't move.
        if (show is true && duration is float and > 0 && Node.Active)
        {
            m_scheduleUpdater = StartRoutine(Progress(bar, (float)duration));
        }
    }

    private static System.Collections.IEnumerator Progress(Node? bar, float duration)
    {
        var start = GameRoot.m_gameTime;
        for (var share = 0f; share < 1;)
        {
            // The cap makes the last value exactly 1, which also ends the loop. The bar then stays
            // full until another event hides or restarts it.
            share = Math.Min((GameRoot.m_gameTime - start) / duration, 1);
            SetSlider(bar, share);
            yield return null;
        }
    }
}
