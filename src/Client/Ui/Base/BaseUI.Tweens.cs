namespace Client;

public partial class BaseUI
{
    /// <summary>Plays the tweens on a node, or jumps to their end.</summary>
    /// <param name="node">The node that carries them.</param>
    /// <param name="cb">Runs once when the first one finishes; at once when there is none.</param>
    /// <param name="forward">Towards their ends, or back to their beginnings.</param>
    /// <param name="isPlay">Play them, or show the last picture at once.</param>
    /// <param name="includeChildren">Also those on the nodes below.</param>
    public static void PlayTweenCallBack(Node? node, Action? cb, bool forward, bool isPlay, bool includeChildren)
    {
        List<Tween> tweens = node == null ? [] : includeChildren ? node.GetAllBelow<Tween>(withInactive: true) : [.. node.Components.OfType<Tween>()];
        if (tweens.Count == 0)
        {
            cb?.Invoke();
            return;
        }
        if (cb != null)
        {
            tweens[0].AddFinished(cb, once: true);
        }
        foreach (var tween in tweens)
        {
            if (isPlay)
            {
                tween.Restart(forward);
                continue;
            }
            tween.Enabled = false;
            tween.Progress = forward ? 1 : 0;
            tween.Show(tween.Progress);
        }
    }

    /// <summary>Leads a label's colour round through these, so many seconds from one to the next.</summary>
    public static void AddColorChange(Node? node, float duration, string[] colors)
    {
        if (node != null && colors.Length > 0)
        {
            var change = node.GetOrAdd<TarvoTweenColor>();
            change.Duration = duration;
            change.SetColorList(colors);
            change.StartChange();
        }
    }
}
