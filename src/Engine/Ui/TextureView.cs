namespace Engine;

/// <summary>Shows a loose picture, also a live one that a camera draws into.</summary>
public class TextureView : Widget
{
    [Stored] private Texture? _texture;
    [Stored] private Material? _material;
    [Stored] private string _shader = "";
    [Stored] private Vector4 _uvRect = new(0, 0, 1, 1);
    [Stored] private Flip _flip;

    public Texture? Texture
    {
        get => _texture is { IsDestroyed: false } texture ? texture : null;
        set
        {
            if (!ReferenceEquals(_texture, value))
            {
                _texture = value;
                Changed();
            }
        }
    }

    /// <summary>How the picture is drawn; none for the usual drawing of widgets.</summary>
    public Material? Material
    {
        get => _material;
        set
        {
            if (!ReferenceEquals(_material, value))
            {
                _material = value;
                Changed();
            }
        }
    }

    /// <summary>The shader by name, for a view without a material of its own; "" for the usual one.</summary>
    public string Shader
    {
        get => _material?.Shader ?? _shader;
        set
        {
            _shader = value ?? "";
            Material = _shader.Length == 0 ? null : new Material(_shader);
        }
    }

    /// <summary>The part of the picture that shows: x, y from the bottom left, width, height, as shares of the whole. Beyond 0..1 it repeats.</summary>
    public Vector4 UvRect
    {
        get => _uvRect;
        set
        {
            if (_uvRect != value)
            {
                _uvRect = value;
                Changed();
            }
        }
    }

    public Flip Flip
    {
        get => _flip;
        set
        {
            if (_flip != value)
            {
                _flip = value;
                Changed();
            }
        }
    }

    public override void MakePixelPerfect()
    {
        if (Texture is { } texture)
        {
            Size = new(texture.Width * Math.Abs(_uvRect.Z), texture.Height * Math.Abs(_uvRect.W));
        }
    }

    protected override void Fill(UiGeometry into)
    {
        if (Texture is not { } texture)
        {
            return;
        }
        // The rectangle counts from the bottom left, vertices from the top left.
        Vector2 topLeft = new(_uvRect.X, 1 - _uvRect.Y - _uvRect.W), bottomRight = new(_uvRect.X + _uvRect.Z, 1 - _uvRect.Y);
        if ((_flip & Flip.Horizontally) != 0)
        {
            (topLeft.X, bottomRight.X) = (bottomRight.X, topLeft.X);
        }
        if ((_flip & Flip.Vertically) != 0)
        {
            (topLeft.Y, bottomRight.Y) = (bottomRight.Y, topLeft.Y);
        }
        Vector2 min = Min, max = Max;
        UiGeometry.Quad(into.Add(1, texture, _material), new(min.X, max.Y), new(max.X, min.Y), topLeft, bottomRight, Tint(out var grey), grey);
    }
}
