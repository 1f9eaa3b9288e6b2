namespace Client;

/// <summary>The prizes on the wheel that is about to be spun.</summary>
[ScriptVisible]
public sealed class wheelReward(int itemNum, RateDrop reward)
{
    public int itemNum = itemNum;
    public RateDrop reward = reward;
}
