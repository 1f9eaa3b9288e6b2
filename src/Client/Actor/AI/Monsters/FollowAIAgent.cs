namespace Client;

/// <summary>Belongs to another actor and stays near him.</summary>
public abstract class FollowAIAgent : MonsterAIAgent
{
    /// <summary>From how far it follows, how near it stops, and from how far it is fetched.</summary>
    protected float m_followDistance, m_minfollowDistance, m_outfollowDistance;

    private readonly float m_SpeedUpDistance = ConstantsData.GetValue(911742);
    private readonly float m_SpeedUpMultiplier = ConstantsData.GetValue(911743) / 100;
    private readonly float m_PetMinSpeed = ConstantsData.GetValue(911744);

    protected SceneActor? Parent => m_actor.attributeComponent.parent;

    public override void AgentInit()
    {
        (m_followDistance, m_minfollowDistance) = (ConstantsData.GetValue(911714), ConstantsData.GetValue(911713));
        m_outfollowDistance = ConstantsData.GetValue(911719);
        base.AgentInit();
    }

    public override bool MustGotATarget() => false;

    public virtual bool CheckCanMove() => true;

    public float DistanceToParent() => Parent is { } parent && CheckCanMove() ? m_viewComponent.GetDistanceToView(parent.viewComponent, 0) : 0;

    /// <summary>The pace of the one who is followed, on foot or on horseback, and more when he is far ahead.</summary>
    public float FollowSpeed() => MathF.Max(
        m_PetMinSpeed,
        (Parent?.attributeComponent.creatureData is { } leader ? leader.m_moveSpeed * leader.m_moveSpeedAdd : 0) * (DistanceToParent() > m_SpeedUpDistance
            ? m_SpeedUpMultiplier : 1));

    public override void HandleFollowing()
    {
        if (Parent is { } parent)
        {
            SetMoveState(Flat(parent.viewComponent.position - Place), FollowSpeed());
        }
    }

    public override void HandleMoveToPos() => MoveInLegs();

    protected static void Follow(FollowAIAgent agent) => agent.HandleFollowing();

    protected static bool Lags(FollowAIAgent agent) => agent.DistanceToParent() > agent.m_followDistance;

    protected static bool HasCaughtUp(FollowAIAgent agent) => agent.DistanceToParent() <= agent.m_minfollowDistance;

    protected static bool IsLost(FollowAIAgent agent) => agent.DistanceToParent() > agent.m_outfollowDistance;

    protected static void LookAround(FollowAIAgent agent)
    {
        agent.SetIdleState();
        agent.RefreshTarget();
    }

    protected void PutBehindParent()
    {
        if (Parent?.viewComponent is { } parent && CheckCanMove())
        {
            m_viewComponent.position = parent.position - (2 * parent.forward);
            m_viewComponent.LookAt(parent.position);
        }
    }
}
