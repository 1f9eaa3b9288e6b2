namespace Engine.Drawing;

/// <summary>The shadow that the sun throws round the middle of a camera's view: a picture of how far the light comes.</summary>
internal sealed class SunShadow
{
    /// <summary>The texture unit that belongs to it alone.</summary>
    public const int Unit = 13;

    /// <summary>Metres from the middle to the edge; beyond it nothing throws a shadow.</summary>
    private const float Reach = 32;

    private const float Height = 80;
    private const int Size = 2048;

    private DrawTarget? _target;
    private bool _isRefused;

    /// <summary>Leads from the space round the camera to the sun's picture, -1 to 1.</summary>
    public Matrix4x4 ToSun { get; private set; }

    /// <summary>Leads from the space round the camera to places on the shadow's texture, 0 to 1.</summary>
    public Matrix4x4 ToMap { get; private set; }

    /// <summary>Nothing lies in the shadow while this is false.</summary>
    public bool IsOn { get; private set; }

    public void TurnOff()
    {
        IsOn = false;
        ToMap = default;
    }

    /// <summary>Looks from the sun at what the camera looks at. False when this graphics card can't.</summary>
    public bool Aim(Double3 eye, Vector3 forward, Vector3 towardsSun)
    {
        if (_target is null && !_isRefused)
        {
            _target = DrawTarget.Create(Size, Size, null, PixelFormat.Depth24);
            _isRefused = _target is null;
            _target?.Depth!.CompareWhenRead();
        }
        if (_target is null)
        {
            return false;
        }
        var turn = Quaternion.Inverse(Geometry.Look(-towardsSun));
        var middle = Vector3.Transform(forward * (Reach * 0.7f), turn);
        // Whole pixels, counted from the world's origin: else edges crawl while the camera moves.
        var place = Vector3.Transform((Vector3)eye, turn);
        const float Pixel = 2 * Reach / Size;
        middle.X = MathF.Round((middle.X + place.X) / Pixel) * Pixel - place.X;
        middle.Y = MathF.Round((middle.Y + place.Y) / Pixel) * Pixel - place.Y;
        var view = Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(-middle);
        ToSun = view * Matrix4x4.CreateScale(1 / Reach, 1 / Reach, 1 / Height);
        ToMap = ToSun * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);
        IsOn = true;
        return true;
    }

    public unsafe void Begin()
    {
        _target!.Use(new(0, 0, 1, 1));
        _target.Clear(null, true);
        DrawState.UseFlippedFronts(false);
        DrawState.UseBlend(Blend.Off);
        DrawState.UseCull(0);
        Gl.Enable(Gl.PolygonOffsetFill);
        Gl.PolygonOffset(1.5f, 3);
    }

    public unsafe void End()
    {
        Gl.Disable(Gl.PolygonOffsetFill);
        DrawState.UseTexture(Unit, _target!.Depth!.Id);
    }
}
