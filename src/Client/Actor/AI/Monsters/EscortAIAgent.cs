namespace Client;

/// <summary>Walks behind its escort and never fights.</summary>
public sealed class EscortAIAgent : FollowAIAgent
{
    public static readonly AITree<EscortAIAgent> Tree = new(1)
    {
        { 1, Stand, null, (Lags, 2) },
        { 2, null, Follow, (HasCaughtUp, 1), (IsLost, 31) },
        { 31, a => a.ResetNPCPos(), null, (Always, 1) },
    };

    public void ResetNPCPos() => PutBehindParent();
}
