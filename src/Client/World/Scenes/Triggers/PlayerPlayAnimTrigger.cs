/*
 * Takes the hero out of control and plays an animation on him, with his weapons marked for the
 * cut-scene. Finish gives him back to the idle state and raises the finish event. It is reached
 * from the animation's callback, from a skip, or from Execute when nothing plays.
 */
namespace Client;

/// <summary>The hero acts in a cut-scene.</summary>
public sealed class PlayerPlayAnimTrigger : BaseSceneTrigger
{
    private SceneActor? actor;
    /// <summary>
    /// Set by the first Finish that goes through, skipped or not. An animation callback that comes
    /// after a skip then does nothing.
    /// </summary>
    private bool m_isSKip;

    public override bool Execute()
    {
        if ((actor = Hero) == null)
        {
            return false;
        }
        actor.GetActorComponent<ActorWeaponControllerComponent>()?.MarkCurWeaponToCutScene();
        actor.SendActorComponentEvent(new ActorHideWeaponEvent(Row.param2 == 0));
        actor.SendStateEvent(UnControlEvent.Default);
        var view = actor.viewComponent;
        var plays = view.m_AnimationContext.PlayAnimator(Row.animName, 1, 0, true, () => Finish(false));
        view.m_currentTrans?.LocalRotation = Quaternion.Identity;
        Events.AddEvent(Event.SceneTrigger_PlayerPlayAnim_Start, Row.animName);
        view.HideShadow(true);
        // Without a playing animation no callback is to be expected, so the hero is freed here.
        if (!plays)
        {
            Finish(false);
        }
        return plays;
    }

    public override void SkipTrigger() => Finish(true);

    public void Finish(bool isSkip)
    {
        if (m_isSKip || Hero == null)
        {
            return;
        }
        m_isSKip = true;
        if (actor != null)
        {
            // The weapons go back only while this animation is still the current one. At a natural
            // end param1 must also be 0; a skip does not ask for that.
            if (actor.viewComponent.m_AnimationContext.GetCurrentAnimatorStateInfo().Is(Row.animName) && (Row.param1 == 0 || isSkip))
            {
                actor.GetActorComponent<ActorWeaponControllerComponent>()?.ReturToWeapon();
            }
            actor.SendStateEvent(IdleEvent.Default);
            actor.viewComponent.ShowShadow();
            Action<Event<string>, string> raise = isSkip ? Events.AddEventNow : Events.AddEvent;
            raise(Event.SceneTrigger_PlayerPlayAnim_Finish, Row.animName);
        }
        EndExecute();
    }
}
