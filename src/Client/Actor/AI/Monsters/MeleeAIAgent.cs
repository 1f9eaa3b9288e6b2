namespace Client;

/// <summary>Closes in: straight at first, later from any side.</summary>
public sealed class MeleeAIAgent : RTMonsterAIAgent
{
    public static readonly AITree<MeleeAIAgent> Tree = new(2)
    {
        { 1, a => a.Rest(0.5f), null, (TimeIsUp, 2) },
        { 2, Stand, null, (HasTarget, 28) },
        { 28, null, null, (WithinInit, 4), (a => a.IsFirstAttack(), 3), (Always, 11) },
        { 3, a => a.Aim(0), Approach, (a => a.IsThere(0.1f), 4), (a => !a.IsFirstAttack(), 1), (Bumps, 1) },
        { 11, a => a.Aim(360), Approach, (a => a.IsThere(0.2f), 4), (Bumps, 1) },
        { 4, FaceAndAttack, null, (NotCasting, 1) },
    };

    public static readonly AITree<MeleeAIAgent> FieldTree = new(32)
    {
        { 1, a => a.Rest(0.5f), null, (TimeIsUp, 2) },
        { 2, Stand, null, (GivesUp, 32), (WithinInit, 4), (a => a.IsFirstAttack(), 3), (Always, 11) },
        { 3, a => a.ChooseMoveStyle(0, 0), Approach, (a => a.IsThere(0.1f), 4), (a => !a.IsFirstAttack(), 1), (Bumps, 1), (GivesUp, 30) },
        { 11, a => a.Aim(360), Approach, (a => a.IsThere(0.2f), 4), (Bumps, 1), (GivesUp, 32) },
        { 4, FaceAndAttack, null, (NotCasting, 1) },
        { 32, Linger, null, (WasStruck, 48), (TimeIsUp, 30) },
        { 30, SetOut, Stroll, (HasArrived, 32), (WasStruck, 48), (TimeIsUp, 32) },
        { 48, a => a.RefreshTarget(), null, (Always, 2) },
    };

    public override void Update(bool enable) => MakeRoomForHero();

    private void Aim(float degrees) => ChooseMoveStyle(GetSafeAttackInitAttackDistance(), degrees);

    private bool IsThere(float within) => GetDistanceToTargetWitOffset() <= within;
}
