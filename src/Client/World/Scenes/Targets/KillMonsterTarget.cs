/*
 * Counts deaths of the monster whose id is param1 until param2 is reached, and limits how often
 * the target window is redrawn meanwhile.
 */
namespace Client;

/// <summary>Kill so many of a monster. It is drawn anew at most once a second.</summary>
public sealed class KillMonsterTarget(ResSceneTarget row) : BaseSceneTarget(row, EEventType.SceneMonsterDeath)
{
    private const int eventSendInterval = 1;

    private int nextEventTime;

    public int mKillMonsterTargets { get; private set; }

    protected override bool Count(object? what)
    {
        if (what is not NPCActor { attributeComponent.creatureData: MonsterData dead } || dead.m_ID != m_resSceneTarget.param1)
        {
            return false;
        }
        var now = TimerSys.Instance.GetCurrentDateTime();
        // The comparison is strict: after a redraw at 100 the next time is 101, a kill at 101
        // draws nothing, and one at 102 draws again.
        if (nextEventTime < now)
        {
            Redraw();
            nextEventTime = now + eventSendInterval;
        }
        if (++mKillMonsterTargets < m_resSceneTarget.param2)
        {
            return false;
        }
        // The last kill may fall inside the interval and so go undrawn; this timer makes sure the
        // final count is shown.
        TimerSys.Instance.AddTimerEventByDestTime(Redraw, nextEventTime);
        return true;
    }
}
