namespace Engine;

/// <summary>
/// A box of whole UI units on a node, drawn by the <see cref="Engine.Panel"/> above it. By itself it shows nothing but takes room;
/// <see cref="Label"/>, <see cref="Sprite"/> and <see cref="TextureView"/> fill it.
/// </summary>
public partial class Widget : Component
{
    [Stored] private Color _color = Color.White;
    [Stored] private int _width = 100;
    [Stored] private int _height = 100;
    [Stored] private int _depth;
    [Stored] private Pivot _pivot = Pivot.Center;
    [Stored] private AspectMode _aspectMode;
    [Stored] private float _aspectRatio = 1;
    [Stored] private bool _isGrayNow;

    /// <summary>The mark of whoever greys widgets. A marked picture whose colour is black shows in tones of grey.</summary>
    public bool IsGrayNow
    {
        get => _isGrayNow;
        set
        {
            if (_isGrayNow != value)
            {
                _isGrayNow = value;
                Changed();
            }
        }
    }

    public Color Color
    {
        get => _color;
        set
        {
            if (_color != value)
            {
                _color = value;
                Changed();
            }
        }
    }

    /// <summary>The alpha of the colour. It also fades the widgets below this one.</summary>
    public float Alpha
    {
        get => _color.A;
        set => Color = _color with { A = value };
    }

    public int Width
    {
        get
        {
            Settle();
            return _width;
        }
        set => SetSize(value, _aspectMode == AspectMode.HeightFollowsWidth ? (int)MathF.Round(value / _aspectRatio) : _height);
    }

    public int Height
    {
        get
        {
            Settle();
            return _height;
        }
        set => SetSize(_aspectMode == AspectMode.WidthFollowsHeight ? (int)MathF.Round(value * _aspectRatio) : _width, value);
    }

    /// <summary>Both sides at once, rounded; the aspect mode still holds.</summary>
    public Vector2 Size
    {
        get
        {
            Settle();
            return new(_width, _height);
        }
        set
        {
            int width = (int)MathF.Round(value.X), height = (int)MathF.Round(value.Y);
            SetSize(
                _aspectMode == AspectMode.WidthFollowsHeight ? (int)MathF.Round(height * _aspectRatio) : width,
                _aspectMode == AspectMode.HeightFollowsWidth ? (int)MathF.Round(width / _aspectRatio) : height);
        }
    }

    /// <summary>Higher ones lie over the others of the same panel; ties in the order of the hierarchy.</summary>
    public int Depth
    {
        get => _depth;
        set
        {
            if (_depth != value)
            {
                _depth = value;
                DrawnBy?.SortAgain();
            }
        }
    }

    public Pivot Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot != value)
            {
                _pivot = value;
                Changed();
            }
        }
    }

    public AspectMode AspectMode
    {
        get => _aspectMode;
        set
        {
            if (_aspectMode != value)
            {
                _aspectMode = value;
                _aspectRatio = _height > 0 && _width > 0 ? (float)_width / _height : 1;
            }
        }
    }

    /// <summary>Width by height, kept when <see cref="AspectMode"/> says so.</summary>
    public float AspectRatio
    {
        get => _aspectRatio;
        set => _aspectRatio = value > 0 ? value : 1;
    }

    /// <summary>Bottom left of the box in the node's own space.</summary>
    public Vector2 Min => -Size * PivotShare;

    /// <summary>Top right of the box in the node's own space.</summary>
    public Vector2 Max => Min + Size;

    /// <summary>Where the pivot lies in the box: 0,0 is the bottom left, 1,1 the top right.</summary>
    public Vector2 PivotShare => new((int)_pivot % 3 * 0.5f, 1 - (int)_pivot / 3 * 0.5f);

    /// <summary>Gives the widget the natural size of what it shows, if it has one.</summary>
    public virtual void MakePixelPerfect() { }

    /// <summary>Writes what the widget shows, in its node's own space. Runs only after it changed.</summary>
    protected virtual void Fill(UiGeometry into) { }

    /// <summary>What darkens the widget's own colour.</summary>
    private protected virtual Color Shade => Color.White;

    /// <summary>Brings the size up to date, for widgets that take it from what they show.</summary>
    private protected virtual void Settle() { }

    private protected virtual void SizeChanged() { }

    /// <summary>The colour of the vertices of a picture, and what they carry to make it grey.</summary>
    private protected uint Tint(out uint grey)
    {
        var isGrey = _isGrayNow && _color is { R: 0, G: 0, B: 0 };
        grey = isGrey ? 0xffu : 0;
        return (isGrey ? new Color(1, 1, 1, _color.A) : _color * Shade).Premultiplied();
    }

    /// <summary>The size as it was set, without asking what the widget shows.</summary>
    private protected int OwnWidth => _width;

    private protected int OwnHeight => _height;

    /// <summary>Sets the size of widgets that take it from what they show.</summary>
    private protected void TakeSize(int width, int height) => (_width, _height) = (width, height);

    private protected void SetSize(int width, int height)
    {
        width = Math.Max(width, 0);
        height = Math.Max(height, 0);
        if (width != _width || height != _height)
        {
            _width = width;
            _height = height;
            SizeChanged();
            Changed();
        }
    }
}
