namespace Client;

/// <summary>A wild boss whose kill belongs to one player or his team.</summary>
public sealed class ActorFengYaoBossComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public override void Initialize() => EventSys.Instance.AddHandler(Event.Team_UI_MSG, OnTeamChanged);

    public override void UnInitialize() => EventSys.Instance?.RemoveHandleByEventType(Event.Team_UI_MSG, OnTeamChanged);

    public override void OnActorInSight(BaseSceneActor actor)
    {
        if (GetOwner().pointType == PointType.PT_Table_NPC)
        {
            OnlineMonsterSys.AddStar(GetOwner());
        }
    }

    public override void OnActorOutSight(BaseSceneActor actor) => actor.SendActorComponentEvent(new RemoveFxEvent("fx_liumangxing"));

    private void OnTeamChanged(TeamEvent what)
    {
        if (what is TeamEvent.SelfQuitTeam or TeamEvent.SelfJoinTeam)
        {
            EventSys.Instance.AddEventNow(Event.FengYaoCheck, GetOwner().m_SerialID, GetOwner().attributeComponent.m_createMonsterData?.m_OwnerInfo);
        }
    }
}
