namespace Engine;

/// <summary>
/// Gathers the widgets below its node, up to the next panel, and keeps what they show ready for drawing. Moving or fading the whole
/// panel costs nothing; only what changed inside it is filled again.
/// </summary>
public sealed partial class Panel : Component
{
    [Stored] private bool _clips;
    [Stored] private Vector2 _clipCenter;
    [Stored] private Vector2 _clipSize = new(200, 200);
    [Stored] private Vector2 _clipOffset;
    [Stored] private Vector2 _clipSoftness;
    [Stored] private Texture? _clipMask;

    /// <summary>Panels with a higher depth lie over the others.</summary>
    public int Depth;

    /// <summary>Where it stands among the see-through things of a 3D scene; 0 for windows.</summary>
    public int StartQueue;

    /// <summary>Nothing that stands before it in a 3D scene hides it.</summary>
    public bool ShowsThrough;

    /// <summary>Fades everything in it, together with the panels above it.</summary>
    public float Alpha = 1;

    /// <summary>Shows only what lies inside the clip region.</summary>
    public bool Clips
    {
        get => _clips;
        set => _clips = value;
    }

    public Vector2 ClipCenter
    {
        get => _clipCenter;
        set => _clipCenter = value;
    }

    public Vector2 ClipSize
    {
        get => _clipSize;
        set => _clipSize = value;
    }

    /// <summary>Moves the region; scroll views change it against the node's place.</summary>
    public Vector2 ClipOffset
    {
        get => _clipOffset;
        set => _clipOffset = value;
    }

    /// <summary>Units over which the edges fade.</summary>
    public Vector2 ClipSoftness
    {
        get => _clipSoftness;
        set => _clipSoftness = value;
    }

    /// <summary>A picture over the region whose alpha lets the panel through.</summary>
    public Texture? ClipMask
    {
        get => _clipMask;
        set => _clipMask = value;
    }

    /// <summary>The region that shows, in the panel's space; the whole picture for a panel that doesn't clip.</summary>
    public (Vector2 Min, Vector2 Max) Region
    {
        get
        {
            var size = _clips ? _clipSize : App.ScreenSize / UiRoot.PixelScale;
            var center = _clips ? _clipCenter + _clipOffset : Vector2.Zero;
            return (center - size / 2, center + size / 2);
        }
    }

    /// <summary>The corners of the region in the world: bottom left, top left, top right, bottom right.</summary>
    public Vector3[] WorldCorners
    {
        get
        {
            (var min, var max) = Region;
            return [Node.ToWorld(new(min, 0)), Node.ToWorld(new(min.X, max.Y, 0)), Node.ToWorld(new(max, 0)), Node.ToWorld(new(max.X, min.Y, 0))];
        }
    }

    /// <summary>The nearest panel above this one.</summary>
    public Panel? Above => Node.Parent?.GetAbove<Panel>();

    /// <summary>Does a point of the world lie inside the clip regions of this panel and of those above it?</summary>
    public bool Shows(Double3 point)
    {
        if (_clips)
        {
            var local = Node.ToLocal(point);
            (var min, var max) = Region;
            if (local.X < min.X || local.X > max.X || local.Y < min.Y || local.Y > max.Y)
            {
                return false;
            }
        }
        return Above?.Shows(point) ?? true;
    }

    /// <summary>
    /// The shift that brings a rectangle, given in the panel's space, inside the region. One that is larger than the region is shifted
    /// so that it leaves no gap.
    /// </summary>
    public Vector2 ShiftInside(Vector2 min, Vector2 max)
    {
        (var regionMin, var regionMax) = Region;
        return new(Shift(min.X, max.X, regionMin.X, regionMax.X), Shift(min.Y, max.Y, regionMin.Y, regionMax.Y));
    }

    private static float Shift(float min, float max, float regionMin, float regionMax)
    {
        float toMin = regionMin - min, toMax = regionMax - max;
        return max - min <= regionMax - regionMin ? Math.Clamp(0, toMin, Math.Max(toMin, toMax)) : Math.Clamp(0, toMax, Math.Max(toMin, toMax));
    }
}
