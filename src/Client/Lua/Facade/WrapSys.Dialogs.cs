/*
 * Gives Lua scripts a flat set of static members for message boxes, tips and a few windows. The
 * setters only store values in static fields of HandleErrorWindow and HandleErrTipsWindow, so a
 * script fills in what it wants first and the window is opened afterwards. ShowErrWindow does both
 * steps in one call: it writes the text, the button and its callback, then has the window opened.
 * The tip methods need no such preparation and hand their text straight to BaseUI.
 */
namespace Client;

/// <summary>What the confirm box and the tip line show when they open next.</summary>
public static partial class WrapSys
{
    public static int HandleErrorWindow_YesId { set => HandleErrorWindow.m_yesTextID = value; }

    public static int HandleErrorWindow_NoId { set => HandleErrorWindow.m_noTextID = value; }

    /// <summary>
    /// Goes to m_okStr, a different field from the m_yesTextID that HandleErrorWindow_YesId sets,
    /// so writing one leaves the other as it was.
    /// </summary>
    public static string? HandleErrorWindow_YesStr { set => HandleErrorWindow.m_okStr = value; }

    public static string? HandleErrorWindow_ItemIcon { set => HandleErrorWindow.m_itemIcon = value; }

    public static string? HandleErrorWindow_NoStr { set => HandleErrorWindow.m_cancelStr = value; }

    public static string? HandleErrorWindow_TitleStr { set => HandleErrorWindow.m_titleStr = value; }

    public static string? HandleErrorWindow_ContentSt { set => HandleErrorWindow.m_contentStr = value; }

    public static string? HandleErrorWindow_FootStr { set => HandleErrorWindow.m_footStr = value; }

    public static bool HandleErrorWindow_CanCloseByClickBG { set => HandleErrorWindow.m_canClickCollider = value; }

    public static bool HandleErrorWindow_HasCloseBtn { set => HandleErrorWindow.m_hasCloseBtn = value; }

    public static int HandleErrorWindow_OKTimeLeft { set => HandleErrorWindow.m_iOKTimeLeft = value; }

    public static int HandleErrorWindow_CancelTimeLeft { set => HandleErrorWindow.m_iCancelTimeLeft = value; }

    public static string? HandleErrorWindow_SkipStr { set => HandleErrorWindow.m_skipStr = value; }

    public static string HandleErrTipsWindow_ContentStr { set => HandleErrTipsWindow.m_contentStr = value; }

    public static Type HandleErrorWindow_GetClassType() => typeof(HandleErrorWindow);

    /// <summary>
    /// Assigning replaces the earlier callback instead of adding to it. The lambda keeps hold of
    /// the Lua function and passes on both arguments that the window supplies.
    /// </summary>
    public static void HandleErrorWindow_SetOkCallBack(LuaFunction func) => HandleErrorWindow.m_okCallBack = (a, b) => func.Call2Args(a, b);

    public static void HandleErrorWindow_SetNoCallBack(LuaFunction func) => HandleErrorWindow.m_noCallBack = (a, b) => func.Call2Args(a, b);

    /// <summary>
    /// Has a field of its own: m_noCallBack stays as it is, although HandleErrorWindow_NoStr writes
    /// its text to m_cancelStr.
    /// </summary>
    public static void HandleErrorWindow_SetCancelCallBack(LuaFunction func) => HandleErrorWindow.m_cancelCallBack = (a, b) => func.Call2Args(a, b);

    public static void HandleErrorWindow_SetSkipCallBack(LuaFunction func) => HandleErrorWindow.m_skipCallBack = (a, b) => func.Call2Args(a, b);

    /// <summary>Tells the player something; the button bears the text with this id.</summary>
    public static void ShowErrWindow(string content, Action? cb, int okId)
    {
        (HandleErrorWindow.m_contentStr, HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_iOKTimeLeft) = (content, okId, -1);
        // The window's two arguments are dropped because the action takes none. With a null action
        // the callback does nothing.
        HandleErrorWindow.m_okCallBack = (_, _) => cb?.Invoke();
        // Comes last because the fields must be filled before the window opens. This method
        // doesn't touch the title, the icon or the other callbacks.
        HandleErrorWindow.OpenInTurn(1);
    }

    /// <summary>Shows the text, or that of the id if there is none.</summary>
    public static void BaseUI_ShowTips(int id, string? str) => BaseUI.ShowTips(str ?? TextData.GetText(id));

    public static void CardBattleSys_ShowTips(string str) => BaseUI.ShowTips(str);

    public static void AdventureBattleSys_ShowTips(string str) => BaseUI.ShowTips(str);

    public static ResUICommonBack? GetHelpWindowInfo() => BaseUI.m_helpWindowInfo;

    public static void OpenWeaponElementWindow() => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.shuxingxiangke_ui_window, true);
}
