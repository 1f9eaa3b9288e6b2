namespace Engine;

public enum LightKind
{
    Sun,
    Point,
    Spot,
}

/// <summary>A light at its node, shining along the node's forward direction.</summary>
public sealed class Light : Component
{
    private static readonly List<Light> s_running = [];

    public LightKind Kind;
    public Color Color = Color.White;
    public float Intensity = 1;

    /// <summary>How far a point or spot light reaches, in metres.</summary>
    public float Range = 10;

    /// <summary>Opening of a spot light in degrees.</summary>
    public float SpotAngle = 60;

    /// <summary>The layers that it lights, a bit each.</summary>
    public int LayerMask = -1;

    public bool CastsShadows;

    public static IReadOnlyList<Light> Running => s_running;

    protected override void OnEnabled() => s_running.Add(this);

    protected override void OnDisabled() => s_running.Remove(this);
}
