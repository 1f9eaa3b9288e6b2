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
        var box = Node.Get<BoxCollider>() ?? Node.Add<BoxCollider>();
        box.Size = Data.GetVec(SizeEntry);
        box.IsTrigger = true;
        if (item.scale > 0)
        {
            Node.LocalScale = new(item.scale);
        }
    }

    protected override void OnContactBegin(Collider other)
    {
        if (Data is not { } data || other.Node.Get<PlayerActorController>()?.sceneActor is not { } visitor)
        {
            return;
        }
        var events = EventSys.Instance;
        if (Node.Layer == LayerConstants.SafeArea)
        {
            events.AddEventNow(EEventType.PVP_EnterSafeArea, visitor, true);
        }
        if (!visitor.m_IsHero)
        {
            return;
        }
        if (data.m_sceneColliection != null)
        {
            events.AddEventNow(EEventType.OnTriggerCollection, SceneObjectType.Collection, m_SceneActor);
        }
        if (data.m_sceneNPC is { triggerOnEnter: 1 })
        {
            TimerSys.Instance.AddFrameEvtByLeftFrame(() => TaskNPCSys.Instance.HandleNPCNavSuccess(data.Id, 0), 1);
        }
        if (data.m_saimaBuff is { } prop)
        {
            events.AddEventNow(EEventType.RideMatch_Prop_Collider, prop.ID, m_SceneActor);
        }
    }

    protected override void OnContactEnd(Collider other)
    {
        if (other.Node.Get<PlayerActorController>()?.sceneActor is not { } visitor)
        {
            return;
        }
        if (Node.Layer == LayerConstants.SafeArea)
        {
            EventSys.Instance.AddEventNow(EEventType.PVP_EnterSafeArea, visitor, false);
        }
        if (visitor.m_IsHero && Data?.m_sceneColliection != null)
        {
            EventSys.Instance.AddEventNow(EEventType.OnTriggerCollection, SceneObjectType.None);
        }
    }
}
