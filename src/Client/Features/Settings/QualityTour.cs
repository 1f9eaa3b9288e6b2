namespace Client;

internal sealed class QualityTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.set_image_ui_window) { States = [HandleQualtiyIntroduceWindow.FromSettings] },
        new(TarvoWindowEnum.image_ui_window)
        {
            Prepare = () => (HandleQualityTipsWindow.m_contentStr, HandleQualityTipsWindow.m_time) = (TextData.GetText(EnumText.ET_DeviceStruggles), 10),
        },
    ];
}
