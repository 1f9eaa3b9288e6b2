using tools.MapData;

namespace Client;

/// <summary>A place with rules of its own between players: for duels, for peace, or for the tournament.</summary>
public sealed class SceneArea(ReqMapItem item) : SceneProp(item)
{
    /// <summary>Who is inside is told of in every step of the physics, so these are boxed once.</summary>
    private static readonly object s_inside = true, s_outside = false;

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
            EventSys.Instance.AddEvent(EEventType.RTPVP_SafeAreaActived);
        }
    }

    private void Tell(SceneActor actor, bool isInside)
    {
        var (events, state) = (EventSys.Instance, isInside ? s_inside : s_outside);
        switch (_type)
        {
            case PointType.PT_RTQiecuoBattleArea:
                events.AddEventNow(isInside ? EEventType.PlayerEnterQiecuoArea : EEventType.PlayerExitQeicuoArea, reqItem, actor);
                break;
            case PointType.PT_RTPVPSafeArea:
                events.AddEventNow(EEventType.PVP_EnterSafeArea, actor, state);
                break;
            default:
                events.AddEventNow(EEventType.PVP_EnterWeaponKingPVPArea, actor, state);
                break;
        }
    }
}
