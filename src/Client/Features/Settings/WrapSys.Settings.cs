namespace Client;

/// <summary>The settings.</summary>
public static partial class WrapSys
{
    /// <summary>Despite its name it opens the settings.</summary>
    public static void PortraitSys_ShowPortraitInfoWindow(bool isShow) => PortraitSys.Instance.ShowPortraitSettingWindow(isShow);
}
