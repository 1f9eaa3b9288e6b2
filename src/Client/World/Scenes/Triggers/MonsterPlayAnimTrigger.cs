/*
 * With param1 at 0 the animation goes to the monsters of a kind and the trigger is over for its
 * caller; otherwise one figure plays it and Update watches the animator. In both cases the finish
 * event is raised even if nothing could play, so that whoever waits for it can go on.
 */
namespace Client;

/// <summary>Plays an animation on a figure, or on all monsters of a kind. Where there is none, it is over at once.</summary>
public sealed class MonsterPlayAnimTrigger : BaseSceneTrigger
{
    private Animator? m_animator;
    private Node? m_gameObj;
    private double m_endTime = -1;

    public override bool Execute()
    {
        if (Row.param1 == 0)
        {
            PlayOnMonsters();
            return false;
        }
        (m_gameObj = Creature)?.SetActive(true);
        m_animator = m_gameObj?.GetBelow<Animator>();
        if (m_animator?.Play(Row.animName) != true)
        {
            m_gameObj?.SetActive(false);
            m_gameObj = null;
            TellFinish(Row.param1);
            return false;
        }
        m_animator.Culling = AnimatorCulling.Always;
        return true;
    }

    public override void Update()
    {
        // A destroyed animator counts as finished; waiting for its time would hold the trigger for
        // good.
        if (m_animator is { IsDestroyed: false, Status.Time: <= 0.99f })
        {
            return;
        }
        // Keeps the moment the end was first seen. Seen at 10 with Seconds(param2) of 2, the
        // figure stays until the first update at 12 or later.
        m_endTime = m_endTime < 0 ? Clock.Time : m_endTime;
        if (Clock.Time - m_endTime >= Seconds(Row.param2))
        {
            EndExecute();
        }
    }

    public override void EndExecute()
    {
        // Clearing the field keeps a second call from telling the finish again.
        if (m_gameObj != null)
        {
            m_gameObj.SetActive(false);
            m_gameObj = null;
            TellFinish(Row.param1);
        }
        base.EndExecute();
    }

    private void PlayOnMonsters()
    {
        var isAwaited = false;
        foreach (var monster in Row.monsterID == 0 ? [] : Targets)
        {
            // Once one monster has accepted the animation, the rest get no callback, so a single
            // one reports for the kind. The |= still calls PlayAnimator for the others, which ||
            // would not.
            isAwaited |= monster.viewComponent.m_AnimationContext.PlayAnimator(Row.animName, 1, 0, true, isAwaited ? null : () => TellFinish(Row.monsterID));
        }
        if (isAwaited)
        {
            Events.AddEvent(Event.SceneTrigger_MonsterPlayAnim_Start, Row.animName, Row.monsterID);
        }
        else
        {
            TellFinish(Row.monsterID);
        }
    }

    private void TellFinish(int who) => Events.AddEvent(Event.SceneTrigger_MonsterPlayAnim_Finish, Row.animName, who);
}
