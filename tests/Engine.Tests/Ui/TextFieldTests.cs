/*
 * Drives a TextField through simulated keys, letters and clicks and compares its value, label,
 * focus and clipboard. Field builds the input on a UiStage, whose static helpers are imported here
 * and run frames of the game loop. A test ticks once after building so that the field is running
 * before input reaches it, except where a field filled before its first frame is the point. The
 * game loop is static and is reset before and after a test.
 */
using static EngineTests.UiStage;

namespace EngineTests;

public sealed class TextFieldTests : IDisposable
{
    private readonly List<string> _changes = [];

    public TextFieldTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    /// <summary>
    /// The box is 200 wide and centred on x, so its edges lie at x - 100 and x + 100. The text that
    /// the label already has becomes the placeholder.
    /// </summary>
    private TextField Field(UiStage stage, float x = 0)
    {
        var node = stage.Box("input", x, 0, 200, 40);
        var label = new Node("label", node).Add<Label>();
        label.Text = "Your name";
        var field = node.Add<TextField>();
        field.Changed += () => _changes.Add(field.Value);
        return field;
    }

    [Fact]
    public void Typing_selecting_and_the_clipboard_work_as_everywhere()
    {
        UiStage stage = new();
        var field = Field(stage);
        Tick();
        Assert.Equal("Your name", field.Label!.Text);
        Click(0, 0);
        Type("Zhao 云😀");
        Assert.Equal("Zhao 云😀", field.Value);
        // The first Backspace takes the whole emoji, though it is two chars in the string, and the
        // second takes the Chinese letter, which leaves "Zhao ".
        Type(Key.Backspace);
        Type(Key.Backspace);
        Type(Key.A, Key.LeftControl);
        Type(Key.C, Key.LeftControl);
        Type(Key.End);
        Type(Key.V, Key.LeftControl);
        Assert.Equal("Zhao Zhao ", field.Value);
        Type(Key.Home);
        Type(Key.Right, Key.LeftShift);
        Type("L");
        // After L has replaced the selected Z the text is "Lhao Zhao " with the caret behind L.
        // Control and Delete remove "hao" and leave the blank after it.
        Type(Key.Delete, Key.LeftControl);
        Assert.Equal("L Zhao ", field.Value);
        Type(Key.A, Key.LeftControl);
        Type(Key.X, Key.LeftControl);
        Assert.Equal(("", "Your name", "L Zhao "), (field.Value, field.Label.Text, Clipboard.Text));
    }

    [Fact]
    public void Text_from_the_right_goes_on_at_its_left()
    {
        RightToLeft.IsOn = true;
        try
        {
            UiStage stage = new();
            var field = Field(stage);
            field.Value = "\u0633\u0644\u0627\u0645";
            Tick();
            // Near the left edge the caret lands at the end of the text, so "!" is appended; near
            // the right edge it lands at the start.
            Click(-90, 0);
            Type("!");
            Click(90, 0);
            Type("?");
            Assert.Equal("?\u0633\u0644\u0627\u0645!", field.Value);
        }
        finally
        {
            RightToLeft.IsOn = false;
        }
    }

    [Fact]
    public void Limit_and_filter_hold_for_keys_clipboard_and_code_and_code_runs_the_callbacks()
    {
        UiStage stage = new();
        var field = Field(stage);
        (field.Limit, field.Accepts) = (5, letter => letter != ' ');
        field.Value = "a b c d e f";
        field.Value = "";
        Assert.Equal(["abcde", ""], _changes);
        Tick();
        field.Focus();
        Clipboard.Text = "1 2\n3";
        Type(Key.V, Key.LeftControl);
        // The paste gave "123", without the blank and the line break. After the 4 one place is
        // left, and the emoji needs two chars, so it is dropped whole instead of being cut in
        // half.
        Type("4😀");
        Assert.Equal("1234", field.Value);
        Type("5");
        Assert.Equal("12345", field.Value);
    }

    [Fact]
    public void A_field_filled_before_it_ever_showed_keeps_text_and_placeholder()
    {
        var template = Node.NewTemplate("input");
        template.Add<Label>().Text = "Search";
        template.Add<TextField>();
        var field = template.Copy().Get<TextField>()!;
        // No tick has run yet, so setting the value must itself save the label's text as
        // placeholder before overwriting it.
        field.Value = "Lü Bu";
        Assert.Equal(("Lü Bu", "Search"), (field.Label!.Text, field.Placeholder));
        field.Value = "";
        Assert.Equal("Search", field.Label.Text);
    }

    [Fact]
    public void The_hero_stands_still_while_someone_types_but_backspace_is_seen()
    {
        UiStage stage = new();
        var field = Field(stage);
        var walker = new Node().Add<Walker>();
        Tick();
        Type(Key.W);
        Click(0, 0);
        Type(Key.W);
        Type(Key.Backspace);
        Type(Key.Escape);
        Assert.False(field.IsFocused);
        Type(Key.W);
        Click(0, 0);
        Click(0, 200);
        Type(Key.Escape);
        // The focused field hides the second W and the first Escape, which only ends the typing,
        // but lets Backspace through. The click at 200 lies outside the box and takes the focus
        // away, so the last Escape is seen.
        Assert.Equal([Key.W, Key.Backspace, Key.W, Key.Escape], walker.Seen);
    }

    [Fact]
    public void Enter_hands_the_text_in_and_tab_goes_on()
    {
        UiStage stage = new();
        TextField first = Field(stage), second = Field(stage, 300);
        var handedIn = 0;
        second.Submitted = () => handedIn++;
        Tick();
        first.Focus();
        Type(Key.Tab);
        Assert.True(second.IsFocused);
        Type(Key.Enter);
        Assert.Equal(1, handedIn);
        stage.Window.SetActive(false);
        Assert.Null(TextField.Focused);
    }

    private sealed class Walker : Component
    {
        public readonly List<Key> Seen = [];

        protected override void OnFrame() => Seen.AddRange(((Key[])[Key.W, Key.Backspace, Key.Escape]).Where(Input.WentDown));
    }

    /// <summary>The keys and the letters as the window library lists them, each apart.</summary>
    [Theory]
    [InlineData("Backspace Backspace LeftShift Z H A O Space LeftShift Y U N", "Zhao Yun", "LiZhao Yun")]
    [InlineData("A B Backspace C Left Left D", "abcd", "Liu dac")]
    [InlineData("LeftControl A C A O", "cao", "cao")]
    [InlineData("Backspace Space", "刘备", "Liu刘备")]
    public void All_that_is_typed_in_one_slow_frame_keeps_its_order(string keys, string letters, string expected)
    {
        var field = Field(new());
        field.Value = "Liu ";
        Tick();
        field.Focus();
        Type(Key.End);
        // Merge must work out which keys made which letters. In "LeftControl A C A O" with "cao"
        // the first A has no letter and selects everything, and the other three replace it. In
        // "Backspace Space" with two Chinese letters, Space adds no blank of its own.
        Stroke.Merge([.. keys.Split(' ').Select(Enum.Parse<Key>)], [.. letters.EnumerateRunes()], _ => false, _ => false, Raw.Strokes);
        Tick();
        Assert.Equal(expected, field.Value);
    }
}
