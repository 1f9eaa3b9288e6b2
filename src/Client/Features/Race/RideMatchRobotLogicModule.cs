namespace Client;

/// <summary>Knows for the robots how many gates make a lap.</summary>
public sealed class RideMatchRobotLogicModule : ISystemModule
{
    private RideMatchSys m_parentInstance = null!;
    private int m_robotDoorCount;

    public int robotDoorCount => m_robotDoorCount;

    public override void SetParent(object? instance) => m_parentInstance = (RideMatchSys)instance!;

    public override void Reset() => ClearAll();

    public override void Release() => ClearAll();

    public void ClearAll() => m_robotDoorCount = 0;

    public void SetRobotDoorCount() => m_robotDoorCount = m_parentInstance.LogicModuleInstance?.CurDoorCount ?? 0;
}
