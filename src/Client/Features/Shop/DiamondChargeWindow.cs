namespace Client;

/// <summary>Sells diamonds.</summary>
[Pending]
public sealed class DiamondChargeWindow : WindowRoot
{
    public static void OpenDiamondChargeWindow() => OpenWindow(TarvoWindowEnum.charge_ui_window);
}
