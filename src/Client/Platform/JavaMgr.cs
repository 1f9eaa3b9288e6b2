namespace Client;

/// <summary>The activity that hosts the game on a phone. A desktop has none.</summary>
public static class JavaMgr
{
    public static string m_methodsStr = "";

    /// <summary>There is none on a desktop: its methods do nothing.</summary>
    public static void CallStatic(string method, params object[] arguments) => Log.Info($"No activity to call {method} on.");

    public static void SetBindStatus(bool isBinding) { }

    public static void ShowBindDialog() { }
}
