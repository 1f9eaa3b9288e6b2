namespace Client;

/// <summary>The hero's stamina.</summary>
[Pending]
public sealed class PhysicalPower
{
    public static PhysicalPower Instance { get; } = new();

    public int getPhysical() => PackSys.Instance.GetSPItemCountByID(ItemIds.Stamina);

    public int Add(int num) => getPhysical() + num;
}
