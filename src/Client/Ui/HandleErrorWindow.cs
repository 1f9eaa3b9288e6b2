namespace Client;

/// <summary>The box that asks yes or no. Fill its settings, then open <see cref="TarvoWindowEnum.error_ui_window"/>.</summary>
[Pending]
public sealed class HandleErrorWindow : WindowRoot
{
    public static string m_titleStr = "";
    public static string m_contentStr = "";
    public static int m_contentID;
    public static int m_yesTextID;
    public static CallBack? m_okCallBack;
    public static CallBack? m_noCallBack;
    public static CallBack? m_cancelCallBack;

    public delegate void CallBack(object? param1, object? param2);
}
