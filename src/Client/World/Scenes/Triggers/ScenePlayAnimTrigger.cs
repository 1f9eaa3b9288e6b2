/*
 * Looks for an animator at the tagged root or a node in it, starts the named state and waits in
 * Update until it has nearly run out. The finish event comes from Execute if nothing can play,
 * otherwise from EndExecute.
 */
namespace Client;

/// <summary>Plays an animation of a thing in the scene. Where there is none, it is over at once, so that the level goes on.</summary>
public sealed class ScenePlayAnimTrigger : BaseSceneTrigger
{
    private Animator? m_aimator;

    public override bool Execute()
    {
        var root = Tagged;
        // An empty animNode means the root itself.
        var node = root == null || Row.animNode.Length == 0 ? root : NodeIn(root);
        if (node != null)
        {
            Shade(node);
        }
        else if (root != null)
        {
            Log.Error("m_resSceneTrigger.animNode :" + Row.animNode);
        }
        if ((m_aimator = node?.GetBelow<Animator>(true))?.HasState(Row.animName) != true)
        {
            Events.AddEvent(Event.SceneTrigger_ScenPlayAnim_Finish, Row.animName);
            return false;
        }
        (m_aimator!.Culling, m_aimator.Enabled) = (AnimatorCulling.Always, true);
        m_aimator.Play(Row.animName);
        Events.AddEventNow(Event.SceneTrigger_ScenPlayAnim_Start, Row.animName);
        return true;
    }

    public override void Update()
    {
        // A lost animator ends the trigger as well. The time counts only while the named state is
        // current, so the progress of another state does not end it early.
        if (m_aimator is not { IsDestroyed: false, Status: var status } || (status.Is(Row.animName) && status.Time > 0.98f))
        {
            EndExecute();
        }
    }

    public override void EndExecute()
    {
        base.EndExecute();
        if (m_aimator is { IsDestroyed: false })
        {
            // Switched off before the finish event, so that a listener that starts the animator
            // again is not undone.
            m_aimator.Enabled = false;
        }
        Events.AddEventNow(Event.SceneTrigger_ScenPlayAnim_Finish, Row.animName);
    }
}
