namespace Client;

/// <summary>The base of all windows.</summary>
[Pending]
public class WindowRoot
{
    /// <summary>A window's request is under way; until it is over, no window sends another.</summary>
    public static bool m_hasWaitCall;
}
