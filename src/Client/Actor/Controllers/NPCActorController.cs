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
        if (creature.attributeComponent.sceneTableData is not { } described)
        {
            return;
        }
        if (Node.Layer == LayerConstants.SafeArea)
        {
            EventSys.Instance.AddEventNow(EEventType.PVP_EnterSafeArea, player, true);
        }
        if (!player.m_IsHero)
        {
            return;
        }
        if (described.m_sceneColliection != null)
        {
            EventSys.Instance.AddEventNow(EEventType.OnTriggerCollection, SceneObjectType.Collection, creature);
        }
        if (described.m_sceneNPC is { triggerOnEnter: 1 })
        {
            // Leaving the map within a contact would pull the scene from under it.
            TimerSys.Instance.AddFrameEvtByLeftFrame(() => TaskNPCSys.Instance.HandleNPCNavSuccess(described.Id, 0), 1);
        }
        if (described.m_saimaBuff is { } buff)
        {
            EventSys.Instance.AddEventNow(EEventType.RideMatch_Prop_Collider, buff.ID, creature);
        }
    }

    protected override void OnContactEnd(Collider other)
    {
        if (other.Node.Get<PlayerActorController>()?.sceneActor is not { } player)
        {
            return;
        }
        if (Node.Layer == LayerConstants.SafeArea)
        {
            EventSys.Instance.AddEventNow(EEventType.PVP_EnterSafeArea, player, false);
        }
        if (player.m_IsHero && sceneActor?.attributeComponent.sceneTableData is { m_sceneColliection: not null })
        {
            EventSys.Instance.AddEventNow(EEventType.OnTriggerCollection, SceneObjectType.None);
        }
    }
}
