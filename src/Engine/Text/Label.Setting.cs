namespace Engine;

public partial class Label
{
    static Label() => CopyHooks.Install();

    private readonly TextLayout _layout = new();
    private bool _isUnset = true;
    private float _shownSize;

    /// <summary>The size of the text itself, which may be smaller than the label.</summary>
    public Vector2 PrintedSize
    {
        get
        {
            Settle();
            return _layout.Size;
        }
    }

    /// <summary>The text doesn't fit: some of it is left out, or it is set smaller than it should be.
    /// One that may shrink keeps two thirds of its size.</summary>
    public bool IsTooLong => ShownSize < (_overflow == TextOverflow.Shrink ? LetterSize * 2 / 3 : LetterSize) || _layout.IsCut;

    /// <summary>The size of the letters, which may have shrunk.</summary>
    public float ShownSize
    {
        get
        {
            Settle();
            return _shownSize;
        }
    }

    /// <summary>How many lines show.</summary>
    public int LineCount
    {
        get
        {
            Settle();
            return _layout.Lines.Length;
        }
    }

    /// <summary>The text with the line feeds that wrapping added.</summary>
    public string WrappedText
    {
        get
        {
            Settle();
            return _layout.Wrapped(_text, false);
        }
    }

    /// <summary>The key of the link at a point of the world; none where there is no link.</summary>
    public string? LinkAt(Double3 point)
    {
        Settle();
        if (_layout.Links.Count == 0)
        {
            return null;
        }
        var local = Node.ToLocal(point);
        var lines = _layout.Lines;
        var number = (int)MathF.Floor((Top - local.Y) / LineHeight);
        if (number < 0 || number >= lines.Length)
        {
            return null;
        }
        var x = local.X - LeftOf(lines[number], out var stretch);
        for (var i = lines[number].First; i < lines[number].End; i++)
        {
            var spot = _layout.Spots[i];
            var width = spot.Advance + (spot.IsBlank ? stretch : 0);
            if (x >= spot.X && x < spot.X + width)
            {
                return spot.Link == 0 ? null : _layout.Links[spot.Link - 1];
            }
            x -= width - spot.Advance;
        }
        return null;
    }

    /// <summary>Sets another text as this label would.</summary>
    internal TextSettings Settings => new()
    {
        Font = _font is { IsDestroyed: false } ? _font : Font.Default,
        BitmapFont = _symbolStyle == SymbolStyle.None ? null : _bitmapFont,
        Style = _fontStyle,
        Size = LetterSize,
        SpacingX = _spacingX,
        SpacingY = _spacingY,
        Width = _overflow == TextOverflow.Grow ? float.PositiveInfinity : OwnWidth,
        MaxLines = _maxLines,
        IsReversed = RunsFromRight,
        Brackets = _markup && !_richText,
        Angles = _richText,
    };

    internal bool RunsFromRight => _isReversed != RightToLeft.IsOn;

    private protected virtual float LetterSize => _fontSize;

    private float LineHeight => TextSettings.LineOf(_shownSize) + _spacingY;

    /// <summary>Where the first line begins, in the node's space.</summary>
    private float Top
    {
        get
        {
            Vector2 min = Min, max = Max;
            return max.Y - (max.Y - min.Y - (_layout.Size.Y - _spacingY)) * (1 - PivotShare.Y);
        }
    }

    private protected override void SizeChanged() => _isUnset = true;

    private protected override void Settle()
    {
        if (!_isUnset)
        {
            return;
        }
        _isUnset = false;
        var settings = Settings;
        switch (_overflow)
        {
            case TextOverflow.Clamp:
                var fitting = Math.Max((int)((OwnHeight + _spacingY) / settings.LineHeight), 1);
                settings.MaxLines = _maxLines > 0 ? Math.Min(_maxLines, fitting) : fitting;
                _layout.Set(_text, settings);
                break;
            case TextOverflow.Fits or TextOverflow.Shrink:
                Shrink(ref settings);
                break;
            default:
                _layout.Set(_text, settings);
                var size = _layout.Size;
                TakeSize(_overflow == TextOverflow.Grow ? (int)MathF.Ceiling(size.X - 0.01f) : OwnWidth, (int)MathF.Ceiling(size.Y - _spacingY));
                break;
        }
        _shownSize = settings.Size;
    }

    /// <summary>Finds the largest size at which the whole text fits.</summary>
    private void Shrink(ref TextSettings settings)
    {
        if (Fits(settings) || _fontSize == 1)
        {
            return;
        }
        int fitting = 1, tooLarge = _fontSize;
        while (tooLarge - fitting > 1)
        {
            var size = (fitting + tooLarge) / 2;
            settings.Size = size;
            if (Fits(settings))
            {
                fitting = size;
            }
            else
            {
                tooLarge = size;
            }
        }
        settings.Size = fitting;
        Fits(settings);
    }

    private bool Fits(in TextSettings settings)
    {
        _layout.Set(_text, settings);
        return !_layout.IsCut && !_layout.HasBrokenWord && _layout.Size.Y - settings.SpacingY - settings.Size * 0.2f <= OwnHeight
            && _layout.Size.X <= OwnWidth + 0.5f;
    }

    /// <param name="line">One of this label's.</param>
    /// <param name="stretch">What each blank of a justified line takes more.</param>
    private float LeftOf(in TextLine line, out float stretch)
    {
        var free = Size.X - line.Width;
        stretch = 0;
        var share = _alignment switch
        {
            TextAlignment.Left => 0,
            TextAlignment.Center => 0.5f,
            TextAlignment.Right => 1,
            TextAlignment.Justified => 0,
            _ => PivotShare.X,
        };
        if (_alignment == TextAlignment.Justified && free > 0 && line.End < _layout.Lines[^1].End)
        {
            var blanks = 0;
            for (var i = line.First; i < line.End - 1; i++)
            {
                blanks += _layout.Spots[i].IsBlank ? 1 : 0;
            }
            stretch = blanks > 0 ? free / blanks : 0;
        }
        return Min.X + free * (RunsFromRight ? 1 - share : share);
    }
}
