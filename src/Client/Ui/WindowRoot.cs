namespace Client;

/// <summary>The base of all windows.</summary>
[Pending]
public class WindowRoot
{
    /// <summary>A window's request is under way; until it is over, no window sends another.</summary>
    public static bool m_hasWaitCall;

    /// <summary>A number for the window that is about to open.</summary>
    public static int s_argc1;
}
