/*
 * Shows a running fight's kills and rage; a derived window supplies the ids in Kind and the
 * storage behind Kills. OnKill and OnRage only take in server messages, while UpdateShow turns
 * them into labels and the bar frame by frame. Rage is not switched on by its message: OnRage
 * stores an end time, and UpdateShow compares it with the clock, flips m_IsRage and raises the
 * start or end event.
 */
namespace Client;

/// <summary>Over a fight in which kills count: their number, the rage that they bring, the wave and the time.</summary>
public abstract class KillCountWindow : WindowRoot
{
    private const int WaveText = 2612001, StartSeconds = 5, SparkSeconds = 3, BarWidth = 292;

    /// <summary>
    /// Both in milliseconds; an end time of 0 lies in the past and so means no rage.
    /// </summary>
    private long m_EndRageTime, m_DurationTime;
    private bool m_IsRage;
    private float _bar;
    private int _shownTime;

    protected override int SpecialDepth => 1;

    protected abstract Mode Kind { get; }

    protected abstract int Kills { get; set; }

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        // Removed before it is added again, so opening twice without a close doesn't run the
        // update twice a frame.
        UnRegisterUpdate(UpdateShow);
        if (open)
        {
            Kills = 0;
            m_EndRageTime = 0;
            _bar = 0;
            _shownTime = 0;
            SetActive("lianzhanLabel", false);
            SetLabel(GetTrans("title"), TextData.GetText(Kind.Title));
            ShowRage(false);
            OnChangeBatch();
            RegisterUpdate(UpdateShow);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_leave")
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_OnClickPause);
        }
    }

    public override void OnWillDestroy()
    {
        // Takes back the push registered in CreateWindow; without this, messages would still reach
        // a destroyed window.
        MapNetSys.Instance?.RemoveByTarget(this);
        base.OnWillDestroy();
    }

    internal void OnKill(SCPackage msg)
    {
        if (msg.body?.killNumChangePush is { } push)
        {
            SetActive("lianzhanLabel", true);
            SetLabel(GetTrans("number"), Kills = push.num);
            PlayTweenAnim(GetTrans("number"));
            EventSys.Instance.AddEvent(Kind.KillEvent);
            // During rage the bar shows time and not kills, so no spark flies into it.
            if (m_EndRageTime - TimerSys.Instance.GetCurrentDateMTimes() < 1)
            {
                FlyLight();
            }
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        MapNetSys.Instance.RegPvpPush(Kind.RagePush, OnRage);
        EventSys.Instance.AddHandler(Event.SceneMoveToNextState, OnChangeBatch);
    }

    /// <summary>
    /// Without a controller or state the wave shows as 1.
    /// </summary>
    private void OnChangeBatch() =>
        SetLabel(GetTrans("batch"), TextData.GetText(WaveText, (SceneSys.Instance.curSceneController?.getCurrentState()?.m_batch ?? 1).ToString()));

    /// <summary>A spark flies from the count into the bar.</summary>
    private void FlyLight()
    {
        if (GetTrans("flyLightFX")?.Copy(GetTrans("rageSlider")) is { } spark)
        {
            spark.Name = "spark";
            spark.SetActive(true);
            // The copy is removed after three seconds; otherwise kills would pile up sparks under
            // the slider.
            TimerSys.Instance.AddTimerEventByLeftTime(() => spark.Destroy(), SparkSeconds);
        }
    }

    private void OnRage(SCPackage msg)
    {
        if (msg.body?.qrzChangePush is { } push)
        {
            AudioSys.Instance.PlayEffect("UI/UI_xingjitao");
            // Seconds become milliseconds, and the long factor keeps the product from overflowing
            // an int. The duration is what remains on arrival, so the bar starts full.
            m_EndRageTime = push.endtime * 1000L;
            m_DurationTime = m_EndRageTime - TimerSys.Instance.GetCurrentDateMTimes();
        }
    }

    private void UpdateShow()
    {
        var (battle, now, rage) = (OnlineFubenMap.Instance, TimerSys.Instance.GetCurrentDateTime(), m_EndRageTime - TimerSys.Instance.GetCurrentDateMTimes());
        // The update runs each frame, but the two time labels change once a second at most.
        if (now != _shownTime)
        {
            _shownTime = now;
            // Counts down the five seconds after m_FubenStartime. With a start at 100, second 100
            // shows 5, 103 shows 2, 105 shows 0, and before or after that the label is empty.
            var toStart = battle.m_FubenStartime - now + StartSeconds;
            SetLabel(GetTrans("start"), toStart is >= 0 and <= StartSeconds ? toStart.ToString() : "");
            SetLabel(GetTrans("timeCount"), TarvoTools.GetSecToStr((int)Math.Max(battle.m_FubenEndTime - now, 0), false));
        }
        if (rage >= 1 != m_IsRage)
        {
            // The argument is worked out before ShowRage changes m_IsRage, so the next line
            // already reads the new value and picks the right event.
            ShowRage(battle.isLianzhanRage = !m_IsRage);
            EventSys.Instance.AddEventNow(m_IsRage ? Event.StartRage : Event.EndRage);
        }
        // At least 1, because the kills are divided by it below.
        var step = Math.Max(ConstantsData.GetIntValue(Kind.KillsForRage), 1);
        // In rage the bar drains with time: 2500 of 10000 ms left gives 0.25. Otherwise it glides
        // to the kills since the last full step: 120 kills with a step of 50 give 20 / 50 = 0.4,
        // and a frame of 0.1 s covers 30% of the gap. The cap at 1 stops a long frame from
        // overshooting.
        _bar = m_IsRage ? (float)rage / m_DurationTime : float.Lerp(_bar, (float)(Kills % step) / step, Math.Min(Clock.Delta * 3, 1));
        SetFillSprite(GetTrans("rageSlider", "fill"), _bar);
        if (m_IsRage)
        {
            // Keeps the light at the end of the fill, measured from the middle of the bar: 0.75
            // lies 292 * 0.25 = 73 to the right, 0 lies 146 to the left.
            GetTrans("lightPointFX")?.LocalPosition = new(BarWidth * (Math.Clamp(_bar, 0, 1) - 0.5f), 0, 0);
        }
    }

    private void ShowRage(bool isRaging)
    {
        SetActive("rageLabel", m_IsRage = isRaging);
        SetActive("fxPanel", isRaging);
        SetActive("lightPointFX", isRaging);
        SetActive("unrageLabel", !isRaging);
    }

    /// <param name="KillsForRage">The id of a constant.</param>
    protected sealed record Mode(int Title, CS_CMD RagePush, int KillsForRage, Event KillEvent);
}
