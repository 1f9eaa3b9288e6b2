namespace Client;

/// <summary>Binding the account to another way of signing in, as two editions offer it. It has no effect in any of them.</summary>
public static class BindMgr
{
    public static void ShowBindDialog() { }

    public static void SetBindStatus(bool isBinding) { }
}
