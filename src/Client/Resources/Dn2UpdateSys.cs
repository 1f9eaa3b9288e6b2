namespace Client;

/// <summary>Looks for updates before the game begins. There is no update service, so nothing is ever out of date.</summary>
public static class Dn2UpdateSys
{
    public static readonly string[] UpdateFileSuffix = ["bytes", "assetbundle", "tarvo", "lua", "mapFile"];

    public static bool m_isUpdating;

    /// <summary>A new package of the game itself is being put in place.</summary>
    public static bool m_ProcessingPackageUpdate;

    /// <param name="end">Called once when the check is over; true when the program should start anew.</param>
    public static void StartUpdate(Action<bool> end)
    {
        m_isUpdating = false;
        end(false);
    }
}
