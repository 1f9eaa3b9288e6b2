/*
 * Opens with a camera that has no scroll view and does not cover the full screen. For
 * guild_xuzhang_ui_window it also hides its children for 0.6 seconds through a routine, which
 * needs an active node.
 */
namespace Client;

/// <summary>A sheet laid over the picture; the guild's shows after a moment.</summary>
public sealed class HandleXuzhangWindow : WindowRoot
{
    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: false, fullCoverage: false, sysWindow: false, -1);
        base.InitWindow(open, state);
        if (m_currentWindowEnum == TarvoWindowEnum.guild_xuzhang_ui_window && Node.Active)
        {
            StartRoutine(Reveal());
        }
    }

    private IEnumerator Reveal()
    {
        ShowChildren(false);
        yield return Wait.Seconds(0.6f);
        // Turns on every direct child, including any that was inactive before.
        ShowChildren(true);
    }

    private void ShowChildren(bool areShown)
    {
        foreach (var child in Node.Children)
        {
            child.SetActive(areShown);
        }
    }
}
