namespace Engine;

/// <summary>Shows a mesh at its node. Materials are shared until someone asks for copies of their own.</summary>
public abstract class Renderer : Component
{
    private static readonly List<Renderer> s_running = [];
    private static int[] s_layers = new int[256];
    private static int s_drawnFrame = -1;

    [Stored] private Mesh? _mesh;
    [Stored] private Material[] _materials = [];
    private bool _ownMaterials;
    private Bounds _worldBounds;
    private int _boundsFor = -1;
    private int _drawnFrame = -1;

    /// <summary>Every renderer that is switched on, in no order.</summary>
    public static IReadOnlyList<Renderer> Running => s_running;

    /// <summary>The bit of each one's layer, side by side: a camera looks at no others.</summary>
    internal static ReadOnlySpan<int> RunningLayers => s_layers.AsSpan(0, s_running.Count);

    /// <summary>Whether frames are drawn at all; without a window they are not.</summary>
    public static bool IsDrawing => s_drawnFrame >= Clock.Frame - 1;

    /// <summary>Whether a camera drew it in this frame or the last one.</summary>
    public bool IsSeen => _drawnFrame >= Clock.Frame - 1;

    public Mesh? Mesh
    {
        get => _mesh is { IsDestroyed: false } ? _mesh : null;
        set
        {
            _mesh = value;
            _boundsFor = -1;
        }
    }

    /// <summary>The materials as they are, perhaps shared with many others: changes show on all of them.</summary>
    public Material[] SharedMaterials
    {
        get => _materials;
        set
        {
            _materials = value;
            _ownMaterials = false;
        }
    }

    /// <summary>Copies that belong to this renderer alone, made on the first call.</summary>
    public Material[] Materials
    {
        get
        {
            if (!_ownMaterials)
            {
                _materials = [.. _materials.Select(material => material.Copy())];
                _ownMaterials = true;
            }
            return _materials;
        }
    }

    public Material? Material => Materials.FirstOrDefault();

    /// <summary>0 to 31: cameras can switch each group off, or hide it beyond a distance. Says nothing of the node's layer.</summary>
    [field: Stored]
    public int CullGroup { get; set; }

    /// <summary>Which picture of baked light belongs to it; -1 for none. It is only kept: our scenes bake their shadows into the ground.</summary>
    [field: Stored]
    public int LightmapIndex { get; set; } = -1;

    /// <summary>Its place in that picture: the scale, then the offset.</summary>
    [field: Stored]
    public Vector4 LightmapScaleOffset { get; set; } = new(1, 1, 0, 0);

    internal SceneryDetail.Part? Detail { get; set; }

    [field: Stored]
    public bool CastsShadow { get; set; } = true;

    /// <summary>Its place in the list of running ones; only this class writes it.</summary>
    private int _place = -1;

    /// <summary>The box round it in the world.</summary>
    public virtual Bounds WorldBounds
    {
        get
        {
            if (_boundsFor != Node.MoveVersion)
            {
                _boundsFor = Node.MoveVersion;
                _worldBounds = LocalBounds.Transformed(Node.MatrixFrom(default));
            }
            return _worldBounds;
        }
    }

    /// <summary>Its node is on another layer now.</summary>
    internal void FollowLayer()
    {
        if (_place >= 0)
        {
            s_layers[_place] = 1 << Node.Layer;
        }
    }

    /// <summary>Called by whoever draws, for each renderer that a camera sees.</summary>
    internal void MarkSeen() => _drawnFrame = s_drawnFrame = Clock.Frame;

    /// <summary>Called before drawing, for each renderer that a camera sees: the time to bring the mesh up to date.</summary>
    internal virtual void Prepare() { }

    /// <summary>Leads from the mesh's space into one whose origin stands at the eye.</summary>
    internal virtual Matrix4x4 PlaceFrom(Double3 eye) => Node.MatrixFrom(eye);

    /// <summary>Among see-through things of the same queue, higher ones lie on top.</summary>
    internal virtual int Order => 0;

    internal virtual Drawing.Surface DrawnAs => Drawing.Surface.Mesh;

    protected virtual Bounds LocalBounds => Mesh?.Bounds ?? default;

    protected override void OnEnabled()
    {
        _place = s_running.Count;
        s_running.Add(this);
        if (_place == s_layers.Length)
        {
            Array.Resize(ref s_layers, _place * 2);
        }
        s_layers[_place] = 1 << Node.Layer;
    }

    protected override void OnDisabled()
    {
        var last = s_running[^1];
        s_running[_place] = last;
        s_layers[_place] = s_layers[last._place];
        last._place = _place;
        s_running.RemoveAt(s_running.Count - 1);
        _place = -1;
    }
}
