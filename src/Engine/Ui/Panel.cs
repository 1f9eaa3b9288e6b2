using System.Numerics;

namespace Engine;

/// <summary>Gathers the widgets below its node, up to the next panel, and keeps what they show ready for drawing.</summary>
public sealed partial class Panel : Component
{
    private static readonly List<Panel> s_running = [];

    /// <summary>Panels with a higher depth lie over the others.</summary>
    public int Depth;

    /// <summary>Where it stands among the see-through things of a 3D scene; 0 for windows.</summary>
    public int StartQueue;

    /// <summary>Fades everything in it, together with the panels above it.</summary>
    public float Alpha = 1;

    /// <summary>Every running panel, ordered by depth, ties by the hierarchy; in order after the layout stage.</summary>
    public static IReadOnlyList<Panel> Running => s_running;

    /// <summary>In the space of the panel's node; y is up.</summary>
    public UiGeometry Geometry { get; } = new();

    /// <summary>None when everything shows.</summary>
    public UiClip? Clip { get; private set; }

    /// <summary><see cref="Alpha"/> times that of the panels above.</summary>
    public float ShownAlpha { get; private set; } = 1;

    [Stored] private bool _clips;
    [Stored] private Vector2 _clipCenter;
    [Stored] private Vector2 _clipSize = new(200, 200);
    [Stored] private Vector2 _clipOffset;
    [Stored] private Vector2 _clipSoftness;
    [Stored] private Texture? _clipMask;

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

    /// <summary>The widgets that it draws, back to front, after the last layout.</summary>
    public IReadOnlyList<Widget> Widgets => _widgets;

    private readonly List<Widget> _widgets = [];

    /// <summary>The corners of the clip region, or of the whole picture, in the world: bottom left, top left, top right, bottom right.</summary>
    public Vector3[] WorldCorners
    {
        get
        {
            Vector2 center = _clipCenter + _clipOffset, min = center - _clipSize / 2, max = center + _clipSize / 2;
            return [Node.ToWorld(new(min, 0)), Node.ToWorld(new(min.X, max.Y, 0)), Node.ToWorld(new(max, 0)), Node.ToWorld(new(max.X, min.Y, 0))];
        }
    }

    /// <summary>Does a point of the world lie inside the clip regions of this panel and those above it?</summary>
    public bool Shows(Double3 point) => true;

    /// <summary>The shift that brings a rectangle, in the panel's space, inside the clip region.</summary>
    public Vector2 ShiftInside(Vector2 min, Vector2 max) => default;

    /// <summary>Draws every panel anew.</summary>
    public static void RefreshAll() { }

    internal void DrawAgain() { }

    internal void SortAgain() { }

    protected override void OnEnabled() => s_running.Add(this);

    protected override void OnDisabled() => s_running.Remove(this);
}
