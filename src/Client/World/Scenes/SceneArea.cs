using tools.MapData;

namespace Client;

/// <summary>A place with rules of its own between players: for duels, for peace, or for the tournament.</summary>
public sealed class SceneArea(ReqMapItem item) : SceneProp(item)
{
    private readonly PointType _type = (PointType)item.m_pointType;

    private readonly Dictionary<Collider, SceneActor> _inside = [];

    public override string resPath => "Assets/Dornik/Resources/Prefab/MapElement/scenetrigger.prefab";

    public override bool isUpdate => false;

    public override void HandleColliderEnter(Collider collider, Node sourceObject)
    {
        if (collider.Node.Tag == "Player" && collider.Node.Get<PlayerActorController>()?.sceneActor is { } actor)
        {
            _inside[collider] = actor;
            Tell(actor, true);
        }
    }

    /// <summary>Who gets on a mount is a moment later inside with that.</summary>
    public override void HandleColliderExit(Collider collider, Node sourceObject)
    {
        if (_inside.Remove(collider, out var actor))
        {
            TimerSys.Instance.AddFrameEvtByLeftFrame(() =>
            {
                if (Model != null && !_inside.Any(place => place.Value == actor && place.Key.IsRunning))
                {
                    Tell(actor, false);
                }
            }, 1);
        }
    }

    protected override void OnLoadRes()
    {
        if (_type == PointType.PT_RTPVPSafeArea && Model is { } model)
        {
            model.Layer = LayerConstants.SafeArea;
        }
    }

    protected override void OnEnable()
    {
        Place();
        if (_type == PointType.PT_RTPVPSafeArea)
        {
            EventSys.Instance.AddEvent(Event.RTPVP_SafeAreaActived);
        }
    }

    private void Tell(SceneActor actor, bool isInside)
    {
        var events = EventSys.Instance;
        switch (_type)
        {
            case PointType.PT_RTQiecuoBattleArea:
                events.AddEventNow(isInside ? Event.PlayerEnterQiecuoArea : Event.PlayerExitQeicuoArea, reqItem, actor);
                break;
            case PointType.PT_RTPVPSafeArea:
                events.AddEventNow(Event.PVP_EnterSafeArea, actor, isInside);
                break;
            default:
                events.AddEventNow(Event.PVP_EnterWeaponKingPVPArea, actor, isInside);
                break;
        }
    }
}
