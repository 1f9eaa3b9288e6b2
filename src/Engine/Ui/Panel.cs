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

    protected override void OnEnabled() => s_running.Add(this);

    protected override void OnDisabled() => s_running.Remove(this);
}
