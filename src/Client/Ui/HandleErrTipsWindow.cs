namespace Client;

/// <summary>The line that floats up and fades.</summary>
[Pending]
public sealed class HandleErrTipsWindow : WindowRoot
{
    public static string m_tips = "";
}
