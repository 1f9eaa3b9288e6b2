using tools.MapData;

namespace Client;

/// <summary>A place with rules of its own between players: for duels, for peace, or for the tournament.</summary>
public sealed class SceneArea(ReqMapItem item) : SceneProp(item)
{
    private readonly PointType _type = (PointType)item.m_pointType;

    public override string resPath => "Assets/Dornik/Resources/Prefab/MapElement/scenetrigger.prefab";

    public override bool isUpdate => false;

    public override void HandleColliderEnter(Collider collider, Node sourceObject) => Tell(collider, true);

    public override void HandleColliderExit(Collider collider, Node sourceObject) => Tell(collider, false);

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

    private void Tell(Collider collider, bool isInside)
    {
        if (collider.Node.Tag != "Player" || collider.Node.Get<PlayerActorController>()?.sceneActor is not { } actor)
        {
            return;
        }
        var events = EventSys.Instance;
        switch (_type)
        {
            case PointType.PT_RTQiecuoBattleArea:
                events.AddEventNow(isInside ? EEventType.PlayerEnterQiecuoArea : EEventType.PlayerExitQeicuoArea, reqItem, actor);
                break;
            case PointType.PT_RTPVPSafeArea:
                events.AddEventNow(EEventType.PVP_EnterSafeArea, actor, isInside);
                break;
            default:
                events.AddEventNow(EEventType.PVP_EnterWeaponKingPVPArea, actor, isInside);
                break;
        }
    }
}
