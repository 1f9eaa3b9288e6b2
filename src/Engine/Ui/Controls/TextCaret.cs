/*
 * Draws the caret and marks of a label's text, and finds the index that belongs to a place. Show
 * and IndexAt first hand the label to TextMeasurer, because PlaceOf measures with whatever was set
 * there. Show turns indices into places in the label's space and keeps them in fields, from which
 * Fill builds the quads, so it has to run again when the text or the label changes. Blink only
 * switches the caret's quad on and off.
 */
namespace Engine;

/// <summary>The caret and the marked part in the text of a label, on a node of its own below the label's.</summary>
internal sealed class TextCaret : Widget
{
    private static readonly Color s_marked = new(0.35f, 0.6f, 0.95f, 0.4f);

    private readonly List<(Vector2 Min, Vector2 Max)> _marks = [];
    private Vector2 _top;
    private float _lineHeight;
    private double _movedAt;
    private bool _isLit;

    /// <summary>The character whose left edge is nearest to a place in the label's space.</summary>
    public static int IndexAt(Label label, string text, Vector2 place)
    {
        TextMeasurer.Use(label);
        var best = 0;
        var least = float.MaxValue;
        for (var i = 0; i <= text.Length; i++)
        {
            var top = PlaceOf(label, text, i, out var height);
            // The line counts first, then the place in it.
            var away = MathF.Abs(top.Y - height / 2 - place.Y) * 100 + MathF.Abs(top.X - place.X);
            // On a tie the earlier index stays. The loop includes text.Length, so a place behind
            // the last character gives the end of the text.
            if (away < least)
            {
                least = away;
                best = i;
            }
        }
        return best;
    }

    public void Show(Label label, string text, int anchor, int caret)
    {
        TextMeasurer.Use(label);
        Depth = label.Depth;
        Color = label.Color.WithAlpha(1);
        (var start, var end) = (Math.Clamp(Math.Min(anchor, caret), 0, text.Length), Math.Clamp(Math.Max(anchor, caret), 0, text.Length));
        _marks.Clear();
        for (var i = start; i < end; i++)
        {
            Vector2 left = PlaceOf(label, text, i, out var height), right = PlaceOf(label, text, i + 1, out _);
            // The edges of a line break lie on different lines, so it gets no mark.
            if (left.Y == right.Y)
            {
                _marks.Add((new(left.X, left.Y - height), right));
            }
        }
        _top = PlaceOf(label, text, Math.Clamp(caret, 0, text.Length), out _lineHeight);
        _movedAt = Clock.RealTime;
        _isLit = true;
        Enabled = true;
        Node.SetActive(true);
        Changed();
    }

    public void Hide() => Node.SetActive(false);

    public void Blink()
    {
        // Lit for the first 0.6 of each second since the last Show: 2.7 seconds after it, the rest
        // is 0.7 and the caret is dark. Show restarts this, so a caret that just moved is visible.
        var isLit = (Clock.RealTime - _movedAt) % 1 < 0.6;
        if (isLit != _isLit)
        {
            _isLit = isLit;
            Changed();
        }
    }

    protected override void Fill(UiGeometry into)
    {
        foreach ((var min, var max) in _marks)
        {
            UiGeometry.Quad(into.Add(1, null), new(min.X, max.Y), new(max.X, min.Y), default, default, s_marked.Premultiplied());
        }
        if (_isLit)
        {
            UiGeometry.Quad(into.Add(1, null), _top, new(_top.X + 2, _top.Y - _lineHeight), default, default, Color.Premultiplied());
        }
    }

    /// <summary>The top of the left edge of a character, in the label's space. The measurer must know the label.</summary>
    private static Vector2 PlaceOf(Label label, string text, int index, out float lineHeight)
    {
        var wrapped = label.Overflow == TextOverflow.Grow ? text : TextMeasurer.Wrap(text);
        var at = IndexIn(wrapped, text, index);
        // A break at the index itself ends the current line, so the search begins one before it.
        // In "ab\ncd", 2 belongs to "ab" and 3 starts "cd".
        var start = at > 0 ? wrapped.LastIndexOf('\n', at - 1) + 1 : 0;
        var end = wrapped.IndexOf('\n', at);
        var line = wrapped[start..(end < 0 ? wrapped.Length : end)];
        lineHeight = TextMeasurer.Measure("A").Y;
        var above = start > 0 ? TextMeasurer.Measure(wrapped[..(start - 1)]).Y : 0;
        float width = Wide(line), before = at > start ? Wide(wrapped[start..at]) : 0;
        // At least one line high, so that the caret in an empty text stands where a first line
        // would.
        var height = Math.Max(TextMeasurer.Measure(wrapped).Y, lineHeight);
        Vector2 pivot = label.PivotShare, spare = label.Size - new Vector2(width, height);
        var left = label.Alignment switch
        {
            TextAlignment.Automatic => spare.X * pivot.X,
            TextAlignment.Center => spare.X / 2,
            TextAlignment.Right => spare.X,
            _ => 0,
        };
        // From right to left, both offsets count from the right edge: with a width of 200, no
        // indent and 30 before the letter, x is 170 instead of 30.
        var x = label.RunsFromRight ? label.Size.X - left - before : left + before;
        return new(label.Min.X + x, label.Max.Y - spare.Y * (1 - pivot.Y) - above);

        // Letters that join are narrower.
        float Wide(string part) => TextMeasurer.Measure(label.RunsFromRight ? RightToLeft.Shape(part) : part).X;
    }

    /// <summary>The place of a letter in a text that has further line breaks.</summary>
    private static int IndexIn(string wrapped, string text, int index)
    {
        var at = 0;
        for (var i = 0; i < index; i++, at++)
        {
            // A break that only the wrapped text has is stepped over. For "abcd" wrapped as
            // "ab\ncd", index 3 becomes 4, while index 2 stays 2, the end of the first line.
            if (at < wrapped.Length && wrapped[at] == '\n' && text[i] != '\n')
            {
                at++;
            }
        }
        return Math.Min(at, wrapped.Length);
    }
}
