namespace Client;

/// <summary>The hero's double: fights him while he is near, else goes home.</summary>
public sealed class BreakImageAIAgent : PlayerAIAgent
{
    public static readonly AITree<BreakImageAIAgent> Tree = new(1)
    {
        { 1, null, null, (a => a.CheckChaseRange(), 8), (Always, 5) },
        { 5, a => a.HandleMoveTobornDes(), a => a.HandleMoveTobornDes(), (NotMoving, 4), (a => a.CheckChaseRange(), 8) },
        { 4, CountFrames, null, (SecondFrame, 1) },
        { 8, ChooseSkill, null, (NoTarget, 1), (InRange, 6), (Always, 10) },
        { 6, Attack, null, (Always, 9) },
        { 9, Pause, null, (ClockMoved, 11) },
        { 10, null, Approach, (NoTarget, 1), (InRange, 8) },
        { 11, null, ChooseSkill, (HasRecovered, 8) },
    };

    private const int AnyImage = 1001;

    private ResBreakStateImage m_resImage = null!;

    public override void AgentInit() => m_resImage =
        TableLoader.Instance.Find<ResBreakStateImage>(LimitBreakSys.Instance.ImageResid) ?? TableLoader.Instance.Find<ResBreakStateImage>(AnyImage)!;

    public override SceneActor? GetTarget() => m_target =
        ActorManager.Instance.GetHeroActor() is { } hero && GetDistance(Place, hero.viewComponent.position) < m_resImage.chaseRange / 1000f ? hero : null;

    public bool CheckChaseRange() => TargetExist();

    public void HandleMoveTobornDes()
    {
        Vector3 home = new(m_resImage.bornPosx, m_resImage.bornPosy, m_resImage.bornPosz);
        if (m_actor.gameObject != null)
        {
            MoveToDesPos(home);
        }
        else
        {
            m_viewComponent.position = home;
        }
    }
}
