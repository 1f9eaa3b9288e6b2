/*
 * Turns a text and its settings into lines of placed letters and pictures. Set walks through tags
 * and characters, from the end if the text is reversed, and hands each letter or picture to Place,
 * which adds it to the current line or first has BreakLine wrap that line. EndLine closes lines
 * for wraps and line feeds alike and raises IsCut, which stops the walk. The results and Wrapped
 * answer for the text that Set took last, so Set must run first.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Sets a text: finds its tags, breaks its lines and places its letters, in UI units that hold for every window size. Its lists are
/// kept and filled again, so that a label that changes each frame allocates nothing.
/// </summary>
internal sealed class TextLayout
{
    private const string NeverFirst = "、。，．・：；？！）］｝〉》」』】’”…—,.:;?!)]}%";
    private const string NeverLast = "（［｛〈《「『【‘“([{";

    private readonly List<TextSpot> _spots = [];
    private readonly List<TextLine> _lines = [];
    private readonly List<Color> _colors = [];
    private readonly List<short> _openColors = [];
    private readonly List<string> _links = [];
    private float _x;
    /// <summary>
    /// Index in _spots where the line being filled begins. _source and _isBroken tell where that
    /// line starts in the text and how it began, until EndLine records them.
    /// </summary>
    private int _first;
    private int _source;
    private bool _isBroken;
    private bool _isReversed;

    /// <summary>
    /// A view into the list's own array, so it holds only until the next Set.
    /// </summary>
    public ReadOnlySpan<TextSpot> Spots => CollectionsMarshal.AsSpan(_spots);

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    public IReadOnlyList<Color> Colors => _colors;

    public IReadOnlyList<string> Links => _links;

    public Vector2 Size { get; private set; }

    /// <summary>Lines beyond the allowed number were left out.</summary>
    public bool IsCut { get; private set; }

    /// <summary>A single word was wider than a line and had to be broken.</summary>
    public bool HasBrokenWord { get; private set; }

    public void Set(string text, in TextSettings settings)
    {
        _spots.Clear();
        _lines.Clear();
        _colors.Clear();
        _openColors.Clear();
        _links.Clear();
        _x = 0;
        _first = 0;
        _source = 0;
        _isBroken = false;
        IsCut = false;
        HasBrokenWord = false;
        _isReversed = settings.IsReversed;
        var style = settings.Style;
        short link = 0;
        var underline = false;
        // Each pass must leave in length what it consumed, also when it continues, since the
        // header takes that off left.
        for (int left = text.Length, length; left > 0 && !IsCut; left -= length)
        {
            (var i, var end) = settings.IsReversed ? (StartOfLast(text, left, settings), left) : (text.Length - left, text.Length);
            var c = text[i];
            // When reading from the end, a tag must not reach into what is already set.
            if (c is '[' or '<' && TextMarkup.TryRead(text, i, settings.Brackets, settings.Angles, out length, out var kind, out var color, out var value)
                && i + length <= end)
            {
                switch (kind)
                {
                    case TagKind.Color:
                        _colors.Add(color);
                        _openColors.Add((short)_colors.Count);
                        break;
                    case TagKind.EndColor when _openColors.Count > 0: _openColors.RemoveAt(_openColors.Count - 1); break;
                    case TagKind.Bold: style |= FontStyle.Bold; break;
                    case TagKind.EndBold: style = settings.Style; break;
                    case TagKind.Underline: underline = true; break;
                    case TagKind.EndUnderline: underline = false; break;
                    case TagKind.Link:
                        _links.Add(text[value]);
                        link = (short)_links.Count;
                        break;
                    case TagKind.EndLink: link = 0; break;
                    case TagKind.Picture when UiResources.PictureByName?.Invoke(text[value]) is { Image: { } own } inline:
                        Place(new() { Image = own, Inline = inline, ImageScale = inline.Width * settings.Size / own.Width, Source = i, Link = link }, settings);
                        break;
                    case TagKind.Picture when UiResources.AtlasOf(text[value])?.Find(text[value]) is { } picture:
                        Place(new() { Image = picture, ImageScale = settings.Size / picture.Height, Source = i, Link = link }, settings);
                        break;
                }
                continue;
            }
            length = 1;
            if (c == '\n')
            {
                EndLine(_spots.Count, settings.IsReversed ? i : i + 1, false, settings);
                continue;
            }
            // Read backwards, a wrap in front of this spot falls behind its character in the text,
            // hence left and not i.
            TextSpot spot = new() { Source = settings.IsReversed ? left : i, Link = link, IsUnderlined = underline };
            if (settings.BitmapFont?.Find(text, i, out length) is { } image && i + length <= end)
            {
                spot.Image = image;
                spot.ImageScale = settings.Size / settings.BitmapFont.Size;
            }
            else
            {
                int codepoint = c;
                length = 1;
                if (char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                {
                    codepoint = char.ConvertToUtf32(c, text[i + 1]);
                    length = 2;
                }
                else if (c < ' ' && c != '\t')
                {
                    // Other control characters take no room; a carriage return before a line feed
                    // vanishes here.
                    continue;
                }
                spot.Letter = settings.Font.Letter(c == '\t' ? ' ' : codepoint, style);
                spot.Character = c;
            }
            Place(spot, settings);
        }
        if (!IsCut)
        {
            // The end of the text closes the last line, so an empty text still has one. Reaching
            // MaxLines just here leaves nothing out, so IsCut is taken back.
            EndLine(_spots.Count, settings.IsReversed ? 0 : text.Length, false, settings);
            IsCut = false;
        }
        if (settings.IsReversed)
        {
            TurnLines(settings.SpacingX);
        }
        float width = 0;
        foreach (var line in _lines)
        {
            width = Math.Max(width, line.Width);
        }
        Size = new(width, _lines.Count * settings.LineHeight);
    }

    /// <summary>The text with a line feed wherever a line was broken.</summary>
    /// <param name="text">The text that was set.</param>
    /// <param name="keepColors">Close the open colours before each break and open them again behind it.</param>
    public string Wrapped(string text, bool keepColors)
    {
        if (!IsCut && _lines.TrueForAll(static line => !line.IsBroken))
        {
            return text;
        }
        System.Text.StringBuilder wrapped = new(text.Length + 16);
        List<string> open = [];
        // After a cut, _source is where the kept part meets the one left out: a reversed text
        // loses its start, any other its end.
        var from = _isReversed && IsCut ? _source : 0;
        for (var i = 0; i < _lines.Count; i++)
        {
            // In a reversed text the line set last holds the text's start, so the lines are taken
            // backwards.
            var line = _lines[_isReversed ? _lines.Count - 1 - i : i];
            if (line.IsBroken)
            {
                Append(line.Source);
                if (keepColors)
                {
                    // With "[ff0000]ab cd" wrapped before "cd", the result is "[ff0000]ab [-]", a
                    // line feed, and "[ff0000]cd".
                    open.ForEach(_ => wrapped.Append("[-]"));
                }
                wrapped.Append('\n');
                if (keepColors)
                {
                    open.ForEach(tag => wrapped.Append(tag));
                }
            }
        }
        Append(IsCut && !_isReversed ? _source : text.Length);
        return wrapped.ToString();

        void Append(int to)
        {
            wrapped.Append(text, from, to - from);
            // Keeps open in step with the copied part, so that a break knows which colours are in
            // force. Only tags in brackets count here.
            for (var i = from; keepColors && i < to; i++)
            {
                if (text[i] == '[' && TextMarkup.TryRead(text, i, true, false, out var length, out var kind, out _, out _))
                {
                    if (kind == TagKind.Color)
                    {
                        open.Add(text.Substring(i, length));
                    }
                    else if (kind == TagKind.EndColor && open.Count > 0)
                    {
                        open.RemoveAt(open.Count - 1);
                    }
                }
            }
            from = to;
        }
    }

    /// <summary>Where the last tag or character of the first part of a text begins.</summary>
    private static int StartOfLast(string text, int end, in TextSettings settings)
    {
        var last = text[end - 1];
        if (last is ']' or '>')
        {
            var open = text.LastIndexOf(last == ']' ? '[' : '<', end - 1);
            if (open >= 0 && TextMarkup.TryRead(text, open, settings.Brackets, settings.Angles, out var length, out _, out _, out _) && open + length == end)
            {
                return open;
            }
        }
        // Tries symbols of four, three and two characters, the longest first: for end 10 they
        // start at 6, 7 and 8. A single character is left to the return below.
        for (var start = Math.Max(end - 4, 0); settings.BitmapFont is { } font && start < end - 1; start++)
        {
            if (font.Find(text, start, out var length) is not null && start + length == end)
            {
                return start;
            }
        }
        return end > 1 && char.IsLowSurrogate(last) && char.IsHighSurrogate(text[end - 2]) ? end - 2 : end - 1;
    }

    /// <summary>Lines were filled from their right ends: counts from the left again.</summary>
    private void TurnLines(float spacing)
    {
        var spots = CollectionsMarshal.AsSpan(_spots);
        foreach (var line in _lines)
        {
            var own = spots[line.First..line.End];
            own.Reverse();
            foreach (ref var spot in own)
            {
                // Advance includes the spacing, but the line's width lacks the last one, so it is
                // added back: two spots of advance 12 with spacing 2 give the width 22, and their
                // X of 0 and 12 become 12 and 0. A blank left out of the width ends up left of 0.
                spot.X = line.Width - spot.X - spot.Advance + spacing;
            }
        }
    }

    private void Place(TextSpot spot, in TextSettings settings)
    {
        spot.Advance = (spot.Image is { } image ? image.Width * spot.ImageScale : spot.Letter.Advance * settings.Size) + settings.SpacingX;
        spot.Color = _openColors.Count > 0 ? _openColors[^1] : (short)0;
        var closer = Kerning(spot, settings);
        // The spacing behind the spot may hang over, and 0.01 forgives rounding. A line takes its
        // first spot however wide it is, since BreakLine needs one to look back at.
        if (_x + closer + spot.Advance - settings.SpacingX > settings.Width + 0.01f && _spots.Count > _first)
        {
            // The first blank behind a word may hang over the end, so that no line begins with it.
            if (!spot.IsBlank || _spots[^1].IsBlank)
            {
                BreakLine(spot, settings);
                closer = Kerning(spot, settings);
            }
        }
        // The wrap may have used up the last allowed line. Spots it carried over then stay in
        // _spots but belong to no line.
        if (IsCut)
        {
            return;
        }
        spot.X = _x + closer;
        _x = spot.X + spot.Advance;
        _spots.Add(spot);
    }

    /// <summary>Between a letter and the one before it in its line. Blanks keep their width.</summary>
    private float Kerning(in TextSpot spot, in TextSettings settings)
    {
        if (_spots.Count == _first || spot.IsBlank || spot.Letter.Face is not { } face)
        {
            return 0;
        }
        ref readonly var before = ref Spots[^1];
        if (before.IsBlank || !ReferenceEquals(before.Letter.Face, face))
        {
            return 0;
        }
        (var left, var right) = _isReversed ? (spot.Letter.Glyph, before.Letter.Glyph) : (before.Letter.Glyph, spot.Letter.Glyph);
        // In a reversed text the letter set earlier stands on the right, so the pair is swapped.
        return face.Kerning(left, right) * settings.Size;
    }

    private void BreakLine(in TextSpot next, in TextSettings settings)
    {
        var at = _spots.Count;
        if (!CanBreak(_spots[^1], next))
        {
            // Goes back to the last place in the line that allows a break; if there is none, the
            // word is split in front of next.
            for (at--; at > _first && !CanBreak(_spots[at - 1], _spots[at]); at--) { }
            if (at <= _first)
            {
                at = _spots.Count;
                HasBrokenWord = true;
            }
        }
        EndLine(at, at < _spots.Count ? _spots[at].Source : next.Source, true, settings);
        // EndLine leaves _x alone after a wrap, as spots may be carried over. With spots 10 wide
        // and a width of 40, "ab cd" wraps at d: the line ends behind the blank with width 20, c
        // moves from 30 to 0 and _x from 40 to 10, where d is placed.
        var shift = at < _spots.Count ? _spots[at].X : _x;
        _x -= shift;
        foreach (ref var spot in CollectionsMarshal.AsSpan(_spots)[at..])
        {
            spot.X -= shift;
        }
    }

    private void EndLine(int end, int nextSource, bool isBroken, in TextSettings settings)
    {
        var last = end - 1;
        // One blank hanging behind a word doesn't count in a wrapped line; before a line feed it
        // does.
        if (isBroken && last > _first && _spots[last].IsBlank && !_spots[last - 1].IsBlank)
        {
            last--;
        }
        var width = last < _first ? 0 : _spots[last].X + _spots[last].Advance - settings.SpacingX;
        _lines.Add(new(_first, end, width, _source, _isBroken));
        (_first, _source, _isBroken) = (end, nextSource, isBroken);
        if (!isBroken)
        {
            _x = 0;
        }
        IsCut = settings.MaxLines > 0 && _lines.Count >= settings.MaxLines;
    }

    private static bool CanBreak(in TextSpot before, in TextSpot after)
    {
        // Of the blanks behind a word the first stays with it; only a further one may begin a
        // line.
        if (after.IsBlank)
        {
            return before.IsBlank;
        }
        return before.IsBlank || before.Character == '-' ||
            (before.IsSquare || after.IsSquare) && !NeverLast.Contains(before.Character) && !NeverFirst.Contains(after.Character);
    }
}
