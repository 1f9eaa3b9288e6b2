namespace Client;

/// <summary>The activity that hosts the game on a phone.</summary>
[Pending]
public static class JavaMgr
{
    public static string m_methodsStr = "";

    public static void SetBindStatus(bool isBinding) { }
}
