namespace Client;

/// <summary>Notices who comes near an NPC or something to gather.</summary>
public sealed class SceneCollCollider : Component
{
    private const int SizeEntry = 2;

    private ActorController? m_ActorController;
    private SceneActor? m_SceneActor;

    private SceneTableData? Data => m_SceneActor?.attributeComponent.sceneTableData;

    /// <summary>Belongs to an actor from now on, and is as large as its row says.</summary>
    public void SetInfo(ActorController actorController)
    {
        (m_ActorController, m_SceneActor) = (actorController, actorController.sceneActor);
        if (Data?.m_sceneColliection is not { } item)
        {
            return;
        }
        var box = Node.GetOrAdd<BoxCollider>();
        box.Size = Data.GetVec(SizeEntry);
        box.IsTrigger = true;
        if (item.scale > 0)
        {
            Node.LocalScale = new(item.scale);
        }
    }

    /// <summary>A part of somebody has come into the volume of a creature, which concerns it if that is a player.</summary>
    internal static void TellEntry(Node volume, SceneActor? creature, Collider part)
    {
        if (PlayerOf(part) is not { } visitor || creature?.attributeComponent.sceneTableData is not { } data)
        {
            return;
        }
        var events = EventSys.Instance;
        if (volume.Layer == LayerConstants.SafeArea)
        {
            events.AddEventNow(Event.PVP_EnterSafeArea, visitor, true);
        }
        if (!visitor.m_IsHero)
        {
            return;
        }
        if (data.m_sceneColliection != null)
        {
            events.AddEventNow(Event.OnTriggerCollection, SceneObjectType.Collection, creature);
        }
        if (data.m_sceneNPC is { triggerOnEnter: 1 })
        {
            TaskNPCSys.Instance.EnterGate(data.Id, part);
        }
        if (data.m_saimaBuff is { } prop)
        {
            events.AddEventNow(Event.RideMatch_Prop_Collider, prop.ID, creature);
        }
    }

    internal static void TellExit(Node volume, SceneActor? creature, Collider part)
    {
        if (PlayerOf(part) is not { } visitor)
        {
            return;
        }
        if (volume.Layer == LayerConstants.SafeArea)
        {
            EventSys.Instance.AddEventNow(Event.PVP_EnterSafeArea, visitor, false);
        }
        if (!visitor.m_IsHero || creature?.attributeComponent.sceneTableData is not { } data)
        {
            return;
        }
        if (data.m_sceneColliection != null)
        {
            EventSys.Instance.AddEventNow(Event.OnTriggerCollection, SceneObjectType.None, null);
        }
        if (data.m_sceneNPC is { triggerOnEnter: 1 })
        {
            TaskNPCSys.Instance.LeaveGate(data.Id, part);
        }
    }

    internal static SceneActor? PlayerOf(Collider part) => part.Node.Get<PlayerActorController>()?.sceneActor;

    protected override void OnContactBegin(Collider other) => TellEntry(Node, m_SceneActor, other);

    protected override void OnContactEnd(Collider other) => TellExit(Node, m_SceneActor, other);
}
