namespace Engine;

/// <summary>Throws the picture "_ShadowTex" of its material onto everything in front of it: shadows, signs on the ground.</summary>
public sealed class Projector : Component
{
    private static readonly List<Projector> s_running = [];

    public Material? Material;
    public float Near = 0.1f;
    public float Far = 100;

    /// <summary>Opening in degrees, unless it throws straight ahead.</summary>
    public float FieldOfView = 60;

    public bool Orthographic;

    /// <summary>Half the height of what it throws straight ahead, in metres.</summary>
    public float HalfHeight = 10;

    /// <summary>Width by height.</summary>
    public float Aspect = 1;

    /// <summary>Layers that it passes through without a trace, a bit each.</summary>
    public int IgnoredLayers;

    public static IReadOnlyList<Projector> Running => s_running;

    /// <summary>Leads from a space whose origin stands at the eye to the picture, -1 to 1.</summary>
    public Matrix4x4 MatrixFrom(Double3 eye)
    {
        var view = Matrix4x4.CreateTranslation(eye - Node.Origin) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Node.Rotation));
        return view * (Orthographic ? Geometry.Orthographic(HalfHeight, Aspect, Near, Far) : Geometry.Perspective(FieldOfView, Aspect, Near, Far));
    }

    protected override void OnEnabled() => s_running.Add(this);

    protected override void OnDisabled() => s_running.Remove(this);
}
