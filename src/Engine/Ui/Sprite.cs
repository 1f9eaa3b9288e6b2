namespace Engine;

/// <summary>Shows a picture of an atlas.</summary>
public partial class Sprite : Widget
{
    [Stored] private Atlas? _atlas;
    [Stored] private string _spriteName = "";
    [Stored] private SpriteKind _kind;
    [Stored] private Flip _flip;
    [Stored] private FillDirection _fillDirection = FillDirection.Radial360;
    [Stored] private float _fillAmount = 1;
    [Stored] private bool _fillInverted;
    [Stored] private bool _fillCenter = true;

    public Atlas? Atlas
    {
        get => _atlas;
        set => Set(ref _atlas, value);
    }

    public string SpriteName
    {
        get => _spriteName;
        set => Set(ref _spriteName, value ?? "");
    }

    public SpriteKind Kind
    {
        get => _kind;
        set => Set(ref _kind, value);
    }

    public Flip Flip
    {
        get => _flip;
        set => Set(ref _flip, value);
    }

    public FillDirection FillDirection
    {
        get => _fillDirection;
        set => Set(ref _fillDirection, value);
    }

    /// <summary>How much of a filled sprite shows, 0 to 1.</summary>
    public float FillAmount
    {
        get => _fillAmount;
        set => Set(ref _fillAmount, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1));
    }

    /// <summary>Fills from the other end or the other way round.</summary>
    public bool FillInverted
    {
        get => _fillInverted;
        set => Set(ref _fillInverted, value);
    }

    /// <summary>Draw the middle of a sliced sprite, too?</summary>
    public bool FillCenter
    {
        get => _fillCenter;
        set => Set(ref _fillCenter, value);
    }

    /// <summary>What the atlas knows of the sprite; none when it lacks it.</summary>
    public SpriteImage? Image => _atlas?.Find(_spriteName);

    private protected override Color Shade => _atlas?.Tint ?? Color.White;

    /// <summary>The unstretched edges (left, bottom, right, top) in UI units.</summary>
    public Vector4 Border => Image?.Border is { } border ? new(border.Left, border.Bottom, border.Right, border.Top) : default;

    public override void MakePixelPerfect()
    {
        if (Image is { } image)
        {
            Size = new(image.Width, image.Height);
        }
    }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Changed();
        }
    }
}
