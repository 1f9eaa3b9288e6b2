/*
 * Lets animations move only certain kinds of creatures, and keeps a VisitorNotice on the model
 * that serves the actor from AttachActor until DetachActor.
 */
namespace Client;

/// <summary>The controller on the models of all other creatures.</summary>
public sealed class NPCActorController : ActorController
{
    /// <summary>
    /// The base rule still applies: a blocking skill that touches an enemy stops the model.
    /// </summary>
    public override bool IsApplyRootMotion => sceneActor != null && IsNPCHasRootMotion(sceneActor.pointType) && base.IsApplyRootMotion;

    protected override string RootNodeName => "MeshRenderer";

    public static bool IsNPCHasRootMotion(PointType pointType) =>
        pointType is PointType.PT_Monster or PointType.PT_Player or PointType.PT_NPC or PointType.PT_CardCreature;

    public override void AttachActor(SceneActor actor)
    {
        base.AttachActor(actor);
        // A model used again already has the component, so it is only pointed at the new actor.
        Node.GetOrAdd<VisitorNotice>().Serve(actor);
    }

    public override void DetachActor()
    {
        base.DetachActor();
        Node.Get<VisitorNotice>()?.Leave();
    }

    public override void OnSkillTriggerStay(bool value, ActorController controller)
    {
        // Card creatures leave the touching flag alone, so bumping into one doesn't stop a
        // blocking skill's movement.
        if (controller.sceneActor?.pointType != PointType.PT_CardCreature)
        {
            base.OnSkillTriggerStay(value, controller);
        }
    }

    /// <summary>Plays the monster's entrance. Animations may call it.</summary>
    public void Appear() => sceneActor?.SendStateEvent(AppearEvent.Default);
}
