namespace Client;

/// <summary>Signing in.</summary>
public static partial class WrapSys
{
    /// <summary>The page that the window for web pages shows next.</summary>
    private static string popupWindow_Visit_Url = "";

    public static string PopupWindowSys_GetVisitUrl() => popupWindow_Visit_Url;

    public static void PopupWindowSys_SetVisitUrl(string url) => popupWindow_Visit_Url = url;

    /// <summary>The build of the debug channel.</summary>
    public static bool CheckIsHOSKARDebug() => Version.Instance.AndroidChannelname == "debug" && Version.Instance.GetChannel() == 900000;
}
