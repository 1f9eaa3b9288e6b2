namespace Client;

/// <summary>Has one order of skills for near and one for far, and hardly rests.</summary>
public sealed class BossAIAgent : MonsterAIAgent
{
    public static readonly AITree<BossAIAgent> Tree = new(9)
    {
        { 9, Stand, null, (HasTarget, 1) },
        { 1, null, null, (BeyondMax, 7), (BelowInit, 12), (FromMinOn, 13), (Always, 6) },
        { 7, null, Approach, (WellWithinMax, 13) },
        { 6, null, Approach, (WellWithinInit, 12) },
        { 12, Near, null, (Always, 18) },
        { 13, Far, null, (Always, 18) },
        { 18, Attack, null, (NotCasting, 17) },
        { 17, a => a.Wait(0.1f), null, (TimeIsUp, 9) },
    };

    public override void HandleMoveToPos() => MoveInLegs();
}
