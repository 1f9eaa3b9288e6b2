/*
 * Switches just the fight window when param2 is 1. Otherwise it announces the change and moves the
 * other open windows far off, or brings them back. The old places are kept in a static list, so
 * one trigger can hide and another show, and SceneTriggerComponent can restore the windows on
 * leaving.
 */
namespace Client;

/// <summary>Takes the fight screen, or all other windows, out of sight; or brings them back.</summary>
public sealed class HideOrShowPlayUITrigger : InstantTrigger
{
    private const int HiddenLayer = 28;

    private static readonly List<(Node Window, Vector3 Position, int Layer)> fadeWindows = [];

    internal static void ShowWindows()
    {
        // Windows destroyed while hidden are passed over, then the whole list is dropped.
        foreach (var (window, position, layer) in fadeWindows.Where(hidden => !hidden.Window.IsDestroyed))
        {
            (window.Position, window.Layer) = (position, layer);
        }
        fadeWindows.Clear();
    }

    protected override void Act()
    {
        if (Row.param2 == 1)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, Row.param4 == 1);
            return;
        }
        Events.AddEventNow(Event.UI_Msg_HideOrShowPlayUI, Row.param1 == 0);
        if (Row.param1 != 0)
        {
            ShowWindows();
            return;
        }
        foreach (var window in TarvoWindowMgr.Instance?.GetOpenedWindowLs() ?? [])
        {
            // A window already in the list is skipped: stored twice, it would have 9000, 9000 as
            // its old position and never come back into view.
            if (window.m_currentWindowEnum is not (TarvoWindowEnum.loading_ui_window or TarvoWindowEnum.hint_ui_window or TarvoWindowEnum.play_ui_window
                or TarvoWindowEnum.msgeverywhere_ui_window or TarvoWindowEnum.moive_ui_window) && !fadeWindows.Exists(hidden => hidden.Window == window.Node))
            {
                fadeWindows.Add((window.Node, window.Node.Position, window.Node.Layer));
                (window.Node.Position, window.Node.Layer) = (new(9000, 9000, 0), HiddenLayer);
            }
        }
    }
}
