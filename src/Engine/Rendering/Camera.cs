namespace Engine;

/// <summary>Draws what its layers show, from its node along the node's forward direction.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> s_all = [];

    /// <summary>Vertical opening in degrees.</summary>
    public float FieldOfView = 60;

    public bool Orthographic;

    /// <summary>Half the height that an orthographic camera sees, in units of its node.</summary>
    public float HalfHeight = 5;

    public float Near = 0.3f;

    public float Far = 1000;

    /// <summary>The part of the target that it fills: x, y from the bottom left, width, height, each 0 to 1.</summary>
    public Vector4 Viewport = new(0, 0, 1, 1);

    /// <summary>The layers that it draws, a bit each.</summary>
    public int LayerMask = -1;

    /// <summary>Cull groups that it draws, a bit each.</summary>
    public int GroupMask = -1;

    /// <summary>For each cull group, how far away it still draws it, in metres; 0 has no limit.</summary>
    public float[] GroupDistances = new float[32];

    /// <summary>Cameras with a higher depth draw over the others, and get the pointer first.</summary>
    public float Depth;

    /// <summary>Draws here instead of on the screen, before all that draw on the screen.</summary>
    public RenderTexture? Target;

    public CameraClear Clear;

    public Color BackColor = Color.Black;

    public bool Hdr;

    /// <summary>It shows a model by itself: in an even light from above its left shoulder, whatever lights and fog the scene has.</summary>
    public bool Studio;

    /// <summary>Also offers its depth to materials, as "_CameraDepthTexture".</summary>
    public bool DepthTexture;

    /// <summary>Receives the picture as it stands before see-through things are drawn, for materials that bend or filter it.</summary>
    public RenderTexture? Grab;

    /// <summary>Draws everything with this shader instead of its own, as a camera that only looks for shadows does.</summary>
    public string ReplacementShader = "";

    [Stored] private float _aspect;

    /// <summary>Every camera that was ever active, switched-off ones included.</summary>
    public static IReadOnlyList<Camera> All => s_all;

    /// <summary>The running camera tagged "MainCamera"; may be missing. Looked up anew, since cut scenes swap it.</summary>
    public static Camera? Main => s_all.Find(camera => camera.IsRunning && camera.Node.Tag == "MainCamera");

    /// <summary>Width by height. Follows the target unless it was set; 0 lets it follow again.</summary>
    public float Aspect
    {
        get => _aspect > 0 ? _aspect : TargetSize.X * Viewport.Z / Math.Max(TargetSize.Y * Viewport.W, 1);
        set => _aspect = value;
    }

    /// <summary>Pixels of the screen or of the target texture.</summary>
    public Vector2 TargetSize => Target is { IsDestroyed: false } target ? new(target.Width, target.Height) : App.ScreenSize;

    /// <summary>Rotation only; subtract the camera's <see cref="Node.Origin"/> before. Left-handed: z grows away from the camera.</summary>
    public Matrix4x4 View => Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Node.Rotation));

    /// <summary>To the cube of OpenGL, -1 to 1 on every axis.</summary>
    public Matrix4x4 Projection => Orthographic
        ? Geometry.Orthographic(HalfHeight * Math.Abs(Node.WorldScale.Y), Aspect, Near, Far)
        : Geometry.Perspective(FieldOfView, Aspect, Near, Far);

    /// <summary>Leads from the camera's space into the world, with the camera looking along -z as callers of it expect.</summary>
    public Matrix4x4 CameraToWorld
    {
        get
        {
            var matrix = Matrix4x4.CreateScale(1, 1, -1) * Matrix4x4.CreateFromQuaternion(Node.Rotation);
            matrix.Translation = Node.Position;
            return matrix;
        }
    }

    /// <summary>x and y from 0 to 1 inside the picture, y up; z is the depth in front of the camera, negative behind it.</summary>
    public Vector3 WorldToViewport(Double3 point)
    {
        var seen = Vector3.Transform(point - Node.Origin, View);
        var clip = Vector4.Transform(seen, Projection);
        var w = Orthographic ? 1 : MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new(clip.X / w / 2 + 0.5f, clip.Y / w / 2 + 0.5f, seen.Z);
    }

    /// <summary>Where a point of the world is seen, in pixels from the bottom left of the target.</summary>
    public Vector3 WorldToScreen(Double3 point)
    {
        var place = WorldToViewport(point);
        return new((Viewport.X + place.X * Viewport.Z) * TargetSize.X, (Viewport.Y + place.Y * Viewport.W) * TargetSize.Y, place.Z);
    }

    public Vector3 WorldToViewport(Vector3 point) => WorldToViewport((Double3)point);

    public Vector3 WorldToScreen(Vector3 point) => WorldToScreen((Double3)point);

    public Vector3 ViewportToWorld(Vector3 place) => (Vector3)ViewportToWorldExact(place);

    public Vector3 ScreenToWorld(Vector3 pixel) => (Vector3)ViewportToWorldExact(ScreenToViewport(pixel));

    public Double3 ScreenToWorldExact(Vector3 pixel) => ViewportToWorldExact(ScreenToViewport(pixel));

    public Vector3 ScreenToViewport(Vector3 pixel) =>
        new((pixel.X / TargetSize.X - Viewport.X) / Viewport.Z, (pixel.Y / TargetSize.Y - Viewport.Y) / Viewport.W, pixel.Z);

    /// <summary>Where a pixel looks: a start on the near plane and a direction of length 1.</summary>
    public (Double3 Start, Vector3 Direction) ScreenRay(Vector2 pixel)
    {
        var start = ScreenToWorldExact(new(pixel, Near));
        return (start, Orthographic ? Node.Forward : Vector3.Normalize(start - Node.Origin));
    }

    protected override void OnWake() => s_all.Add(this);

    protected override void OnDestroyed() => s_all.Remove(this);

    private Double3 ViewportToWorldExact(Vector3 place)
    {
        var projection = Projection;
        var depth = Orthographic ? 1 : place.Z;
        Vector3 seen = new((place.X * 2 - 1) * depth / projection.M11, (place.Y * 2 - 1) * depth / projection.M22, place.Z);
        return Node.Origin + Vector3.Transform(seen, Node.Rotation);
    }
}
