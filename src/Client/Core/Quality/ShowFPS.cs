namespace Client;

/// <summary>Shows the frame rate and watches for a low one.</summary>
[Pending]
public sealed class ShowFPS : Component
{
    public static bool m_openLowFPSCheck;
}
