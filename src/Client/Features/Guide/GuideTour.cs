/*
 * Gives the tour one stop, the guide window, in two states: 1 has the teacher talk behind a veil,
 * 3 is a finger guide without one. SetGuider turns the "@" into a line break.
 */
namespace Client;

internal sealed class GuideTour : Tour
{
    private const int Talk = 1, Finger = 3;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.guide_ui_window)
        {
            States = [Talk, Finger],
            Open = state =>
            {
                if (TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.guide_ui_window, RessType.RT_GuideWindow, true) is HandleGuideWindow window)
                {
                    window.SetGuider(state, "There is a time to fight, and a time to be taught.@This is the second.", false, false);
                    window.SetMask(state == Talk ? 1 : 0);
                }
            },
            ClosesItself = true,
        },
    ];
}
