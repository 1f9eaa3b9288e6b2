namespace Client;

/// <summary>What the platform's SDK learns of the role. This edition's has no use for it.</summary>
public sealed partial class CAccMgr
{
    [Pending]
    public void SendCreateRole() { }

    [Pending]
    public void SendEnterGame() { }

    [Pending]
    public void SendUpdateLevel() { }
}
