namespace Client;

/// <summary>What the device tells of itself.</summary>
public static class TarvoIAPLib
{
    private const string Supplies = "/sys/class/power_supply";

    /// <summary>The file in which the system tells the charge; null on the mains.</summary>
    private static readonly string? s_charge = Directory.Exists(Supplies)
        ? Directory.GetDirectories(Supplies, "BAT*").Select(battery => Path.Combine(battery, "capacity")).FirstOrDefault(File.Exists)
        : null;

    public static bool HasBattery => s_charge != null;

    /// <summary>Full where there is no battery, or it doesn't answer.</summary>
    public static int GetBatteryLevelPercent()
    {
        try
        {
            return s_charge != null && int.TryParse(File.ReadAllText(s_charge), out var percent) ? percent : 100;
        }
        catch (IOException)
        {
            return 100;
        }
    }
}
