/*
 * Lists the artifact window in states 1 and 2, then two windows whose own Open call passes an
 * extra argument.
 */
namespace Client;

internal sealed class ArtifactsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.artifact_ui_window) { States = [1, 2] },
        new(TarvoWindowEnum.fabaoskill_jihuo_ui_window) { Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.fabaoskill_jihuo_ui_window, 0, 1) },
        new(TarvoWindowEnum.fabaoskill_jinjie_ui_window) { Open = _ => BaseUI.OpenWindow(TarvoWindowEnum.fabaoskill_jinjie_ui_window, 0, 1002) },
    ];
}
