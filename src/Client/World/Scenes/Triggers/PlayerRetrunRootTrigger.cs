/*
 * Undoes PlayerParentTrigger: the actor goes back under the root for players or for NPCs and gets
 * its shadow again.
 */
namespace Client;

/// <summary>Takes an actor off the node that has carried it.</summary>
public sealed class PlayerRetrunRootTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (Target is not { } actor)
        {
            return;
        }
        // SetCarried was applied to the hero alone, which monsterID 0 stands for, so he alone is
        // given body and controls back.
        if (Row.monsterID == 0)
        {
            PlayerParentTrigger.SetCarried(actor, false);
        }
        actor.viewComponent.parent = ActorManager.Instance.GetActorRoot(actor is PlayerActor ? ActorManager.PlayerType : ActorManager.NPCType);
        Events.AddEventNow(Event.CameraReset);
        if (Row.param1 == 1)
        {
            actor.SendStateEvent(IdleEvent.Default);
        }
        actor.viewComponent.ShowShadow();
    }
}
