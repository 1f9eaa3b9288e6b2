/*
 * Checks the measuring, wrapping and markup of labels, the finding of links, bitmap fonts and the
 * shaping of Arabic letters. NewLabel makes a label on a node of its own. TextMeasurer is static
 * and works with the settings of the label last given to Use, so a test calls Use after changing
 * the label and before Measure or Wrap. Widths are mostly compared with other measured widths
 * instead of fixed numbers.
 */
namespace EngineTests;

public sealed class LabelTests : IDisposable
{
    public LabelTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    private static Label NewLabel(string text, TextOverflow overflow = TextOverflow.Grow, int width = 200, int height = 100)
    {
        var label = new Node().Add<Label>();
        (label.Size, label.Overflow, label.Text) = (new(width, height), overflow, text);
        return label;
    }

    [Fact]
    public void Its_size_is_right_at_once_even_if_it_never_woke()
    {
        // Nothing in a template wakes, so the size must be worked out when it is read, not in a
        // hook.
        var template = Node.NewTemplate("row");
        var label = template.Add<Label>();
        label.Overflow = TextOverflow.GrowHeight;
        label.Text = "one";
        var line = label.Height;
        label.Text = "one\ntwo\nthree";
        // GrowHeight leaves the width at its 100 and adds one line's height for each line.
        Assert.Equal((100, line * 3), (label.Width, label.Height));
        label.Overflow = TextOverflow.Grow;
        Assert.InRange(label.Width, 10, 90);
        label.Text = "";
        // An empty text has no width but keeps the height of one line.
        Assert.Equal((0, line), (label.Width, label.Height));
    }

    /// <summary>
    /// A null means that the text stays as it is. A colour needs six or eight hex digits, so [ff00]
    /// is plain text, as are empty brackets, unknown words and tags that are never closed.
    /// </summary>
    [Theory]
    [InlineData("[ff0000]a[-]b[ff000080]c", "abc")]
    [InlineData("[FF00ff]a[url=player 12]b[/url][u]c[/u]", "abc")]
    [InlineData("[]a[World]b[ff00]", null)]
    [InlineData("a[u", null)]
    [InlineData("[url=x", null)]
    public void Only_real_tags_take_no_room(string text, string? shown)
    {
        Assert.Equal(shown ?? text, TextMarkup.Strip(text));
        Label plain = NewLabel(shown ?? text), tagged = NewLabel(text);
        // Without markup the brackets would be printed, so equal sizes show that the tags of the
        // other label take no room.
        plain.Markup = false;
        Assert.Equal(plain.PrintedSize, tagged.PrintedSize);
    }

    [Fact]
    public void Lines_break_between_words_and_chinese_signs_but_not_before_a_full_stop()
    {
        // The width holds five signs of 20, but then the full stop would begin the next line. So
        // the fifth sign moves down with it.
        var label = NewLabel("桃园三结义。", TextOverflow.GrowHeight, 5 * 20 + 5);
        Assert.Equal("桃园三结\n义。", label.WrappedText);
        label.Text = "swear the great oath";
        TextMeasurer.Use(label);
        label.Width = (int)TextMeasurer.Measure("great oath").X + 2;
        // The blank at the break stays at the end of its line, so no letter of the text is lost.
        Assert.Equal("swear the \ngreat oath", label.WrappedText);
        // Wrapping a text that is already wrapped must not add further breaks.
        var again = label.WrappedText;
        label.Text = again;
        Assert.Equal(again, label.WrappedText);
        // A single word without any blank is broken inside when it is too long.
        label.Text = "incomprehensibilities";
        Assert.True(label.LineCount > 1);
    }

    [Fact]
    public void Blanks_under_emotions_keep_their_width_and_go_on_in_the_next_line()
    {
        var label = NewLabel("", TextOverflow.GrowHeight, 200);
        TextMeasurer.Use(label);
        var blank = TextMeasurer.Measure("a  b").X - TextMeasurer.Measure("a b").X;
        var word = "word";
        // Room for the word and three and a half blanks: three stay in the line, and the other
        // four go on in the next.
        label.Width = (int)(TextMeasurer.Measure(word).X + blank * 3.5f);
        TextMeasurer.Use(label);
        var wrapped = TextMeasurer.Wrap(word + new string(' ', 7));
        Assert.Equal("word   \n    ", wrapped);
        label.Width = (int)TextMeasurer.Measure(word).X + 1;
        TextMeasurer.Use(label);
        // Were all seven blanks moved down together, the last seven characters would hold no
        // break. So it has to fall among the blanks.
        Assert.Contains('\n', TextMeasurer.Wrap(word + new string(' ', 7))[^7..]);
        Assert.Equal(7 * blank, TextMeasurer.Measure(new string(' ', 7)).X, 0.01);
    }

    [Fact]
    public void Letters_that_leave_a_gap_between_them_move_closer()
    {
        float Width(string text) => NewLabel(text).PrintedSize.X;
        // In AVAVAV each letter moves closer to its neighbour, which makes it more than 3 narrower
        // than its letters apart. Between two n there is no such gap, so their widths simply add
        // up.
        Assert.True(Width("AVAVAV") < Width("AAA") + Width("VVV") - 3);
        Assert.Equal(Width("nnnnnn"), Width("nnn") * 2, 0.5);
    }

    [Fact]
    public void A_reversed_text_begins_at_its_end_with_lines_and_tags()
    {
        var label = NewLabel("three [-]two[ff0000] one", TextOverflow.GrowHeight, 200);
        label.IsReversed = true;
        // Lines are filled from the end of the text: "two one" just fits into the last one, and
        // "three" is left for the first.
        label.Width = (int)NewLabel("two one").PrintedSize.X + 1;
        Assert.Equal("three\n [-]two[ff0000] one", label.WrappedText);
        // Reversed, the last line of the text is shown at the top, and the tag after "first" opens
        // its link. So "a" is found just inside the top right corner.
        label.Text = "[url=b]last[/url]\n[/url]first[url=a]";
        label.Alignment = TextAlignment.Left;
        var topRight = label.WorldCorners[2];
        Assert.Equal("a", label.LinkAt(topRight + new Vector3(-3, -3, 0)));
        // The line that is kept is the one at the end of the text.
        label.MaxLines = 1;
        Assert.Equal(NewLabel("first").PrintedSize.X, label.PrintedSize.X, 0.1);
    }

    [Fact]
    public void Wrapped_lines_can_carry_their_colours()
    {
        var label = NewLabel("", TextOverflow.GrowHeight, 45);
        TextMeasurer.Use(label);
        // The width of 45 holds two signs. The break before the last sign is taken out, so only
        // the one inside the colour is compared.
        Assert.Equal("[ff0000]桃园\n三结[-]义", TextMeasurer.Wrap("[ff0000]桃园三结[-]义").Replace("\n义", "义"));
        // With true, the colour is closed at the end of a line and opened again in the next, so
        // each line can stand alone.
        Assert.StartsWith("[ff0000]桃园[-]\n[ff0000]三结[-]", TextMeasurer.Wrap("[ff0000]桃园三结[-]义", true));
    }

    [Fact]
    public void A_text_that_does_not_fit_shrinks_or_is_cut()
    {
        var label = NewLabel("a long text that cannot fit in here at this size", TextOverflow.Shrink, 160, 30);
        var printed = label.PrintedSize;
        // Shrinking must not lose a letter: without its breaks the wrapped text is the whole text
        // again. The height may exceed the 30 by a little.
        Assert.True(printed.X <= 160 && printed.Y <= 36 && label.WrappedText.Replace("\n", "") == label.Text, $"{printed} {label.WrappedText}");
        label.Overflow = TextOverflow.Clamp;
        // Clamp keeps the font size, so only one line fits into the height and the rest is cut
        // off.
        Assert.Equal(1, label.LineCount);
        Assert.StartsWith(label.WrappedText, label.Text);
        (label.Overflow, label.MaxLines, label.Text) = (TextOverflow.GrowHeight, 2, "a\nb\nc");
        Assert.Equal(2, label.LineCount);
    }

    [Fact]
    public void A_link_answers_where_its_letters_stand()
    {
        var label = NewLabel("[url=a]first[/url]\nnone [url=b]second[/url]");
        // Away from the origin, so that LinkAt has to work with places in the world.
        label.Node.LocalPosition = new(50, 20, 0);
        label.Alignment = TextAlignment.Left;
        var corners = label.WorldCorners;
        // The corners run from the bottom left over the top left and top right to the bottom
        // right. The points lie 3 inside them, except the last one, which lies left of the label.
        Assert.Equal("a", label.LinkAt(corners[1] + new Vector3(3, -3, 0)));
        Assert.Equal("b", label.LinkAt(corners[3] + new Vector3(-3, 3, 0)));
        Assert.Null(label.LinkAt(corners[0] + new Vector3(3, 3, 0)));
        Assert.Null(label.LinkAt(corners[1] + new Vector3(-3, -3, 0)));
    }

    [Fact]
    public void A_text_mesh_reads_rich_tags_and_grows_with_its_characters()
    {
        var mesh = new Node().Add<TextMesh>();
        mesh.Text = "<color=#ff0000>Guan Yu</color>";
        var width = mesh.Width;
        Assert.Equal(NewLabel("Guan Yu").Width, width);
        mesh.CharacterSize = 2;
        // Twice the character size doubles the width, give or take 2 for rounding.
        Assert.InRange(mesh.Width, width * 2 - 2, width * 2 + 2);
    }

    [Fact]
    public void Bitmap_fonts_take_the_longest_group_of_letters()
    {
        var atlas = TestSprites.NewAtlas(("star", 10, 20), ("gold", 30, 20));
        BitmapFont font = new("stars", 20, atlas);
        font.Add("s", "star");
        font.Add("fs", "gold");
        var label = NewLabel("sfs");
        label.BitmapFont = font;
        // "s" takes 10, and then "fs" is matched as one sign of 30, making 40. Half the font's
        // size of 20 halves that.
        Assert.Equal(40, label.Width);
        label.FontSize = 10;
        Assert.Equal(20, label.Width);
    }

    /// <summary>
    /// The result is in the order of display, from left to right. Lam and alef merge into one sign,
    /// a vowel mark is dropped without parting the letters beside it, and digits keep their order
    /// while the words change places.
    /// </summary>
    [Theory]
    [InlineData("\u0633\u0644\u0627\u0645", "\ufee1\ufefc\ufeb3")]
    [InlineData("\u0628\u0650\u0628 \u0628", "\ufe8f \ufe90\ufe91")]
    [InlineData("\u067e\u06cc \u0661\u0662", "\u0661\u0662 \ufbfd\ufb58")]
    public void Arabic_letters_take_the_forms_that_their_neighbours_ask_for(string typed, string shown) => Assert.Equal(shown, RightToLeft.Shape(typed));
}
