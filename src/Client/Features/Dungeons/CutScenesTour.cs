/*
 * Gives the tour its single cut-scene stop, where one number serves both as the window's state and
 * as the key of its scene trigger.
 */
namespace Client;

/// <summary>The windows of cut-scenes.</summary>
internal sealed class CutScenesTour : Tour
{
    private const int Opening = 418101;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.moive_ui_window)
        {
            States = [Opening],
            Prepare = () => HandleMoiveWindow.m_sceneTrigger = TableLoader.Instance.Find<ResSceneTrigger>(Opening),
            ClosesItself = true,
        },
    ];
}
