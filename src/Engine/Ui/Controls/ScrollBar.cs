using System.Numerics;

namespace Engine;

/// <summary>Shows which part of a long content is in view, and moves it. 0 is the start: the top, or the left.</summary>
public sealed class ScrollBar : Slider
{
    [Stored] private float _barSize = 1;

    /// <summary>The share of the content that is in view, 0 to 1.</summary>
    public float BarSize
    {
        get => _barSize;
        set
        {
            _barSize = float.IsNaN(value) ? 1 : Math.Clamp(value, 0, 1);
            Show();
        }
    }
}
