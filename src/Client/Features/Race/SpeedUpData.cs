namespace Client;

/// <summary>What helps a robot that is so many places behind the hero, or ahead of him.</summary>
public sealed class SpeedUpData(ResSaimaRobotSpeedUp? row)
{
    public readonly ResSaimaRobotSpeedUp? info = row;

    public bool isInRange(int index) => info != null && info.passNummin <= index && index <= info.passNummax;

    public int GetBuffID() => info?.buffID ?? 0;
}
