namespace Client;

/// <summary>The dialog that binds an account.</summary>
[Pending]
public static class BindMgr
{
    public static void SetBindStatus(bool isBinding) { }
}
