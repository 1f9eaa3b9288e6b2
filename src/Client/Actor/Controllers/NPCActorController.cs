namespace Client;

/// <summary>The controller on the models of all other creatures. Some of them mind who walks into them.</summary>
public sealed class NPCActorController : ActorController
{
    public override bool IsApplyRootMotion => sceneActor != null && IsNPCHasRootMotion(sceneActor.pointType) && base.IsApplyRootMotion;

    protected override string RootNodeName => "MeshRenderer";

    public static bool IsNPCHasRootMotion(PointType pointType) =>
        pointType is PointType.PT_Monster or PointType.PT_Player or PointType.PT_NPC or PointType.PT_CardCreature;

    public override void OnSkillTriggerStay(bool value, ActorController controller)
    {
        if (controller.sceneActor?.pointType != PointType.PT_CardCreature)
        {
            base.OnSkillTriggerStay(value, controller);
        }
    }

    /// <summary>Plays the monster's entrance. Animations may call it.</summary>
    public void Appear() => sceneActor?.SendStateEvent(AppearEvent.Default);

    protected override void OnContactBegin(Collider other)
    {
        if (sceneActor is not { } creature || other.Node.Get<PlayerActorController>()?.sceneActor is not { } player)
        {
            return;
        }
        if (player.m_IsHero && Node.Layer == LayerConstants.Item)
        {
            player.m_ActorCommandComponent.SendCommand(new SendMoveNow());
        }
        SceneCollCollider.TellEntry(Node, creature, player);
    }

    protected override void OnContactEnd(Collider other)
    {
        if (other.Node.Get<PlayerActorController>()?.sceneActor is { } player)
        {
            SceneCollCollider.TellExit(Node, sceneActor, player);
        }
    }
}
