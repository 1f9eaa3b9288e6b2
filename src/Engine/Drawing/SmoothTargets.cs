namespace Engine.Drawing;

/// <summary>Stand-ins with several samples for each pixel. What is drawn there has smooth edges, and is then copied to where it belongs.</summary>
internal static class SmoothTargets
{
    private const int Samples = 4;
    private const int FramesKept = 120;

    private static readonly List<(DrawTarget Target, int LastUsed)> s_kept = [];

    /// <summary>A stand-in of the same size and direction; the target itself where smoothing is off.</summary>
    public static DrawTarget For(DrawTarget target, bool isBright = false)
    {
        if (!Graphics.Smoothing)
        {
            return target;
        }
        for (var i = 0; i < s_kept.Count; i++)
        {
            var kept = s_kept[i].Target;
            if (kept.Width == target.Width && kept.Height == target.Height && kept.IsTopFirst == target.IsTopFirst && kept.IsBright == isBright)
            {
                s_kept[i] = (kept, Clock.Frame);
                return kept;
            }
        }
        if (DrawTarget.CreateSmoothed(target.Width, target.Height, Samples, target.IsTopFirst, isBright) is not { } made)
        {
            Graphics.Smoothing = false;
            return target;
        }
        s_kept.Add((made, Clock.Frame));
        return made;
    }

    public static void Clear()
    {
        s_kept.ForEach(static kept => kept.Target.Delete());
        s_kept.Clear();
    }

    /// <summary>Frees the sizes that no camera needs any more.</summary>
    public static void Sweep()
    {
        for (var i = s_kept.Count - 1; i >= 0; i--)
        {
            if (Clock.Frame - s_kept[i].LastUsed > FramesKept)
            {
                s_kept[i].Target.Delete();
                s_kept.RemoveAt(i);
            }
        }
    }
}
