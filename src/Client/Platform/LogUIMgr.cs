namespace Client;

/// <summary>Shows the log over the picture.</summary>
[Pending]
public static class LogUIMgr
{
    public static void Init() { }
}
