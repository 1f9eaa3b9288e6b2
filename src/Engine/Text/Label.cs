namespace Engine;

/// <summary>Shows a text. Its size is right at once, also on a hidden label that never woke.</summary>
public partial class Label : Widget
{
    [Stored] private string _text = "";
    [Stored] private Font? _font;
    [Stored] private BitmapFont? _bitmapFont;
    [Stored] private int _fontSize = 20;
    [Stored] private FontStyle _fontStyle;
    [Stored] private int _spacingX;
    [Stored] private int _spacingY;
    [Stored] private TextAlignment _alignment;
    [Stored] private TextOverflow _overflow = TextOverflow.Fits;
    [Stored] private int _maxLines;
    [Stored] private bool _markup = true;
    [Stored] private bool _gradient;
    [Stored] private Color _gradientTop = Color.White;
    [Stored] private Color _gradientBottom = new(0.7f, 0.7f, 0.7f);
    [Stored] private TextEffect _effect;
    [Stored] private Color _effectColor = Color.Black;
    [Stored] private Vector2 _effectDistance = Vector2.One;
    [Stored] private SymbolStyle _symbolStyle = SymbolStyle.Normal;
    [Stored] private bool _isReversed;
    [Stored] private bool _richText;
    [Stored] private float _tagTint = 0.2f;

    /// <summary>The id of its text in the tables; 0 for none. The text is filled in when the template is copied.</summary>
    public int TextId;

    /// <summary>What the effect's colour was before the label was greyed.</summary>
    public Color TemplateEffectColor = Color.Black;

    /// <summary>What the effect was before the label was greyed.</summary>
    public TextEffect TemplateEffect;

    /// <summary>Whether the letters were shaded before the label was greyed.</summary>
    public bool TemplateGradient;

    public string Text
    {
        get => _text;
        set
        {
            ShownLetters = int.MaxValue;
            Set(ref _text, value ?? "");
        }
    }

    /// <summary>The font of the label; none for the default one.</summary>
    public Font? Font
    {
        get => _font;
        set => Set(ref _font, value);
    }

    /// <summary>Shows sprites in place of letters.</summary>
    public BitmapFont? BitmapFont
    {
        get => _bitmapFont;
        set => Set(ref _bitmapFont, value);
    }

    public int FontSize
    {
        get => _fontSize;
        set => Set(ref _fontSize, Math.Max(value, 1));
    }

    public FontStyle FontStyle
    {
        get => _fontStyle;
        set => Set(ref _fontStyle, value);
    }

    /// <summary>Units between letters.</summary>
    public int SpacingX
    {
        get => _spacingX;
        set => Set(ref _spacingX, value);
    }

    /// <summary>Units between lines.</summary>
    public int SpacingY
    {
        get => _spacingY;
        set => Set(ref _spacingY, value);
    }

    public TextAlignment Alignment
    {
        get => _alignment;
        set => SetLook(ref _alignment, value);
    }

    public TextOverflow Overflow
    {
        get => _overflow;
        set => Set(ref _overflow, value);
    }

    /// <summary>0 for any number.</summary>
    public int MaxLines
    {
        get => _maxLines;
        set => Set(ref _maxLines, value);
    }

    /// <summary>Understands tags such as "[ff0000]", "[b]" and "[url=key]".</summary>
    public bool Markup
    {
        get => _markup;
        set => Set(ref _markup, value);
    }

    /// <summary>Shades the letters from top to bottom.</summary>
    public bool Gradient
    {
        get => _gradient;
        set => SetLook(ref _gradient, value);
    }

    public Color GradientTop
    {
        get => _gradientTop;
        set => SetLook(ref _gradientTop, value);
    }

    public Color GradientBottom
    {
        get => _gradientBottom;
        set => SetLook(ref _gradientBottom, value);
    }

    public TextEffect Effect
    {
        get => _effect;
        set => SetLook(ref _effect, value);
    }

    public Color EffectColor
    {
        get => _effectColor;
        set => SetLook(ref _effectColor, value);
    }

    /// <summary>How far the shadow falls, or how wide the outline is, in units.</summary>
    public Vector2 EffectDistance
    {
        get => _effectDistance;
        set => SetLook(ref _effectDistance, value);
    }

    public SymbolStyle SymbolStyle
    {
        get => _symbolStyle;
        set => Set(ref _symbolStyle, value);
    }

    /// <summary>The share of the label's own colour in those that tags ask for: so they can be read where the label can, and harsh ones fit in.</summary>
    public float TagTint
    {
        get => _tagTint;
        set => Set(ref _tagTint, value);
    }

    /// <summary>
    /// The text runs from right to left, so it starts at the right edge and its first line is what stands last in it. In a program that runs
    /// from right to left it is the other way round: a marked text runs from left to right.
    /// </summary>
    public bool IsReversed
    {
        get => _isReversed;
        set => Set(ref _isReversed, value);
    }

    /// <summary>Reads the tags of rich texts, "&lt;c=rrggbb&gt;", "&lt;color=#rrggbb&gt;" and "&lt;sprite=name&gt;", instead of those in brackets.</summary>
    public bool RichText
    {
        get => _richText;
        set => Set(ref _richText, value);
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _isUnset = true;
            Changed();
        }
    }

    private void SetLook<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Changed();
        }
    }
}
