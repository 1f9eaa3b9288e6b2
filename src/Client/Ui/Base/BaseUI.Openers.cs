namespace Client;

public partial class BaseUI
{
    /// <summary>Shows a line that floats up and fades.</summary>
    public static void ShowTips(string tip) => ShowTips(tip, 0);

    /// <param name="textId">The text's id; the arguments fill its gaps.</param>
    public static void ShowTips(int textId, params string[]? args) => ShowTips(TextData.GetText(textId, args ?? []));

    /// <summary>The same at the foot of the screen.</summary>
    public static void ShowFootTips(string tip) => ShowTips(tip, 3);

    public static void ShowFootTips(int textId, params string[]? args) => ShowFootTips(TextData.GetText(textId, args ?? []));

    private static void ShowTips(string tip, int state)
    {
        if (tip.Length > 0)
        {
            HandleErrTipsWindow.m_contentStr = tip;
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.err_tips_ui_window, RessType.RT_CommonWindow, true, state);
        }
    }

    /// <summary>Tells the player where the hero walks; an empty title ends that.</summary>
    [Pending]
    public static void AddNavTarget(string title, Action? callback) { }
}
