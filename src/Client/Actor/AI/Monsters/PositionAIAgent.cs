namespace Client;

/// <summary>Stays where it is and shoots at what comes within reach.</summary>
public sealed class PositionAIAgent : RTMonsterAIAgent
{
    public static readonly AITree<PositionAIAgent> Tree = new(2)
    {
        { 2, Stand, null, (HasTarget, 1), (Always, 8) },
        { 1, a => a.SetLookAtTarget(), Attack, (NotCasting, 2) },
        { 8, a => a.Rest(0.5f), null, (TimeIsUp, 2) },
    };

    public override SceneActor? GetTarget() => Choose(Enemies(), null, true) is { } nearest && IsInReach(nearest) ? nearest : null;

    public override bool TargetExist() => base.TargetExist() && IsInReach(m_target!);

    private bool IsInReach(SceneActor enemy) => m_viewComponent.GetDistanceToView(enemy.viewComponent, 0) <= GetAttackMaxAttackDistance();
}
