namespace Client;

/// <summary>The hero's stamina.</summary>
[Pending]
public sealed class PhysicalPower
{
    public static PhysicalPower Instance { get; } = new();

    public int getPhysical() => PackSys.Instance.GetSPItemCountByID(ItemIds.Stamina);

    public int Add(int num) => getPhysical() + num;

    public int getMaxPhysicalNum() => 120;

    /// <summary>How often stamina was bought today, and how often it may be.</summary>
    public int getbyTime() => 0;

    public int getMaxByTime() => 0;
}
