namespace Client;

/// <summary>A general: fights like a boss, and follows between fights.</summary>
public sealed class CardAIAgent : FollowAIAgent
{
    public static readonly AITree<CardAIAgent> Tree = new(1)
    {
        { 1, LookAround, null, (HasTarget, 6), (Lags, 2) },
        { 2, null, Follow, (HasCaughtUp, 1) },
        { 6, null, null, (BeyondMax, 26), (BelowInit, 8), (FromMinOn, 21), (Always, 3) },
        { 26, null, Approach, (WellWithinMax, 21) },
        { 3, null, Approach, (WellWithinInit, 8) },
        { 8, Near, null, (Always, 4) },
        { 21, Far, null, (Always, 4) },
        { 4, Attack, null, (NotCasting, 17) },
        { 17, a => a.Wait(0.1f), null, (TimeIsUp, 1) },
    };

    public override void AgentInit()
    {
        base.AgentInit();
        m_followDistance = ConstantsData.GetValue(EnumConstants.EC_CardCreatureFollowDis);
        m_minfollowDistance = 0.8f * m_followDistance;
    }

    public override void Update(bool enable) => MakeRoomForHero();
}
