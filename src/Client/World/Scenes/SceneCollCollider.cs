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

    /// <summary>A player has come into the volume of a creature.</summary>
    internal static void TellEntry(Node volume, SceneActor? creature, SceneActor visitor)
    {
        if (creature?.attributeComponent.sceneTableData is not { } data)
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
            TaskNPCSys.Instance.EnterGate(data.Id);
        }
        if (data.m_saimaBuff is { } prop)
        {
            events.AddEventNow(Event.RideMatch_Prop_Collider, prop.ID, creature);
        }
    }

    internal static void TellExit(Node volume, SceneActor? creature, SceneActor visitor)
    {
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
            TaskNPCSys.Instance.LeaveGate(data.Id);
        }
    }

    protected override void OnContactBegin(Collider other)
    {
        if (other.Node.Get<PlayerActorController>()?.sceneActor is { } visitor)
        {
            TellEntry(Node, m_SceneActor, visitor);
        }
    }

    protected override void OnContactEnd(Collider other)
    {
        if (other.Node.Get<PlayerActorController>()?.sceneActor is { } visitor)
        {
            TellExit(Node, m_SceneActor, visitor);
        }
    }
}
