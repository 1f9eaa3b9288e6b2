/*
 * Counts leftTime down from the seconds in conditionParam and calls NextState at zero. If the
 * level changes state before that, the countdown ends without moving it on. With param2 at 1 the
 * whole seconds are also sent to the UI.
 */
namespace Client;

/// <summary>Counts down to the next state of the level, unless that comes sooner.</summary>
public sealed class SceneNextStateTimerTrigger : BaseSceneTrigger
{
    private float leftTime;
    private int countDown;
    private CBaseGameType.state? m_curState;

    private static CBaseGameType.state? State => SceneSys.Instance.curSceneController?.getCurrentState();

    public override bool Execute()
    {
        if (!float.TryParse(Row.conditionParam, CultureInfo.InvariantCulture, out leftTime) || leftTime <= 0)
        {
            return false;
        }
        // A copy, so that a state object changed in place would still differ from it.
        m_curState = State?.Copy();
        Announce();
        return true;
    }

    public override void Update()
    {
        // Checked before the time, or a level that has just moved on could be moved a second time.
        if (State != m_curState)
        {
            CountDownReached(false);
            return;
        }
        leftTime -= Clock.Delta;
        Announce();
        if (leftTime <= 0)
        {
            CountDownReached(true);
        }
    }

    public void CountDownReached(bool reached)
    {
        Events.AddEvent(Event.UI_Msg_NextWaveCountDown, 0, null);
        if (reached)
        {
            SceneSys.Instance.NextState();
        }
        EndExecute();
    }

    private void Announce()
    {
        // Rounded up and sent only on change: 2.4 shows 3, and nothing more goes out until
        // leftTime is down to 2.0.
        if (Row.param2 == 1 && (int)MathF.Ceiling(leftTime) is var seconds && seconds != countDown)
        {
            Events.AddEvent(Event.UI_Msg_NextWaveCountDown, countDown = seconds, Row.param3);
        }
    }
}
