namespace Client;

public static partial class WrapSys
{
    /// <summary>Lets the player choose the level of the picture.</summary>
    public static void QualitySys_OpenChoice() =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.set_image_ui_window, true, HandleQualtiyIntroduceWindow.FromSettings);
}
