namespace Client;

/// <summary>Offers to make up missing bound diamonds with real ones.</summary>
[Pending]
public sealed class HandleBangzuanBuqiWindow : WindowRoot
{
    public static float BangzuanNum;
    public static HandleErrorWindow.CallBack? m_okCallBack;
    public static HandleErrorWindow.CallBack? m_canncelCallBack;
}
