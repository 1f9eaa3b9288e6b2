namespace Client;

/// <summary>What the device tells of itself.</summary>
public static class TarvoIAPLib
{
    /// <summary>A desktop computer is on the mains.</summary>
    public static int GetBatteryLevelPercent() => 100;
}
