namespace Client;

/// <summary>A general who was called into the fight.</summary>
public class ActorCardComponent : ActorNPCComponent
{
    private CCardSys.CCard? m_curCard;

    public override void Initialize() => GetOwner().RegisterComponentEvent<ActorFollowerEvent>(HandleFollower);

    public override void UnInitialize() => GetOwner().UnRegisterComponentEvent<ActorFollowerEvent>(HandleFollower);

    public override void InitData(object data1)
    {
        if (data1 is CreateMonsterParam)
        {
            EventSys.Instance.AddEvent(Event.OnCreateMonster, GetOwner());
        }
    }

    public float GetCardWakeRatio() => m_curCard?.m_attackWakePropertyRatio ?? 0;

    public float GetStartAttack() => m_curCard?.m_attackAddRit ?? 1;

    private void HandleFollower(ActorFollowerEvent evt)
    {
        if (evt.m_type == 0)
        {
            m_curCard = evt.m_currentCard;
            SendActorComponentEvent(new AddFxEvent { fxName = "fx_zhaohuan", lifeTime = 3, isFollow = true });
        }
    }
}
