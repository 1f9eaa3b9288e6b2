namespace Engine;

/// <summary>
/// A text that the player types: on the keyboard, with the system's input method, or from the clipboard. The node needs a collider and,
/// on it or below, a label. A label that grows with its text is never scrolled; in any other one the part round the caret shows.
/// </summary>
public sealed partial class TextField : Component, IPointerTarget
{
    private const float PlaceholderAlpha = 0.55f;

    /// <summary>The label that shows the text; none for the first one on the node or below it.</summary>
    public Label? Label;

    /// <summary>The most that the text may hold, in units of 16 bits; 0 for any length.</summary>
    public int Limit;

    /// <summary>Enter makes a new line instead of handing the text in.</summary>
    public bool IsMultiline;

    /// <summary>Tags in the text colour and underline it, instead of showing as they are typed.</summary>
    public bool DrawsTags;

    /// <summary>Shows dots.</summary>
    public bool IsPassword;

    /// <summary>Refuses single characters, pasted ones too.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Called after every change, by the player or by code.</summary>
    public Action? Changed { get; set; }

    /// <summary>The player pressed Enter.</summary>
    public Action? Submitted { get; set; }

    /// <summary>Tells of what can be pressed while the player goes on typing here.</summary>
    public Func<Node, bool>? KeepsKeyboard { get; set; }

    [Stored] private string _value = "";
    [Stored] private string? _placeholder;
    private TextCaret? _caretView;
    private int _firstShown;
    private string _shown = "";

    static TextField()
    {
        GameLoop.At(FrameStage.Input, TakeKeys, 20);
        GameLoop.Resetting += static () => Focused = null;
    }

    /// <summary>The field that has the keyboard.</summary>
    public static TextField? Focused { get; private set; }

    /// <summary>The last frame in which a field took the keys, also if it gave the keyboard up then.</summary>
    internal static int LastTypedIn { get; private set; }

    public bool IsFocused => ReferenceEquals(Focused, this);

    /// <summary>What was typed; never null. Set by code, it passes the same filter and limit.</summary>
    public string Value
    {
        get => _value;
        set
        {
            var text = Filtered(value ?? "", Limit > 0 ? Limit : int.MaxValue);
            if (text != _value)
            {
                Replace(text, text.Length);
            }
            else
            {
                ShowText();
            }
        }
    }

    /// <summary>Shows faintly while nothing is typed. At first it is the label's own text.</summary>
    public string Placeholder
    {
        get => _placeholder ??= TextLabel?.Text ?? "";
        set
        {
            _placeholder = value ?? "";
            ShowText();
        }
    }

    private Label? TextLabel => Label is { IsDestroyed: false } ? Label : Label = Node.GetBelow<Label>(true);

    /// <summary>Takes the keyboard, with the whole text marked, or else with the caret behind it.</summary>
    public void Focus(bool marks = true)
    {
        if (IsFocused || !IsRunning)
        {
            return;
        }
        Focused?.Leave();
        Focused = this;
        (_anchor, _caret) = (marks ? 0 : _value.Length, _value.Length);
        ShowText();
    }

    /// <summary>Gives the keyboard back to the game.</summary>
    public void Leave()
    {
        if (IsFocused)
        {
            Focused = null;
            _firstShown = 0;
            ShowText();
        }
    }

    public void OnPress(bool down)
    {
        if (!down || EventCamera.CurrentTouch is not { } touch)
        {
            return;
        }
        var wasFocused = IsFocused;
        Focus();
        var place = PlaceUnder(touch);
        var isDouble = wasFocused && Clock.RealTime - _pressedAt < 0.35 && place == _caret;
        _pressedAt = Clock.RealTime;
        if (isDouble)
        {
            (_anchor, _caret) = (WordStart(_caret), WordEnd(_caret));
        }
        else
        {
            _caret = place;
            _anchor = RawInput.Current.IsHeld(Key.LeftShift) ? _anchor : place;
        }
        ShowText();
    }

    public void OnDrag(Vector2 delta)
    {
        if (IsFocused && EventCamera.CurrentTouch is { } touch)
        {
            _caret = PlaceUnder(touch);
            ShowText();
        }
    }

    /// <summary>The player pressed something else, or nothing.</summary>
    internal void PressedElsewhere(Node? node)
    {
        if (node is null || (!ReferenceEquals(node, Node) && KeepsKeyboard?.Invoke(node) != true))
        {
            Leave();
        }
    }

    protected override void OnWake() => ShowText();

    protected override void OnDisabled() => Leave();

    protected override void OnFrame()
    {
        if (IsFocused)
        {
            _caretView?.Blink();
        }
    }

    /// <summary>Puts the value, or the placeholder, on the label, and the caret into it.</summary>
    private void ShowText()
    {
        if (TextLabel is not { } label)
        {
            return;
        }
        var placeholder = Placeholder;
        label.Markup = DrawsTags;
        label.MaxLines = IsMultiline ? 0 : 1;
        var isEmpty = _value.Length == 0;
        var text = IsPassword ? new string('•', _value.Length) : _value;
        _firstShown = !IsFocused || IsMultiline || label.Overflow == TextOverflow.Grow ? 0 : FirstToShow(label, text);
        label.Alpha = isEmpty ? PlaceholderAlpha : 1;
        _shown = text[_firstShown..];
        label.Text = isEmpty ? placeholder : _shown;
        ShowCaret();
    }

    /// <summary>Puts the caret into the text, once more for whoever has changed how the label draws it.</summary>
    public void ShowCaret()
    {
        if (!IsFocused)
        {
            _caretView?.Hide();
        }
        else if (TextLabel is { } label)
        {
            if (_caretView == null)
            {
                _caretView = new Node("caret", label.Node) { Layer = label.Node.Layer }.Add<TextCaret>();
            }
            _caretView.Show(label, _shown, _anchor - _firstShown, _caret - _firstShown);
        }
    }

    /// <summary>The first character of the part that shows, so that the caret is in it.</summary>
    private int FirstToShow(Label label, string text)
    {
        TextMeasurer.Use(label);
        var first = Math.Min(_firstShown, _caret);
        while (first < _caret && TextMeasurer.Measure(text[first.._caret]).X > label.Width)
        {
            first++;
        }
        // Deleting at the end brings the start back.
        while (first > 0 && TextMeasurer.Measure(text[(first - 1)..]).X <= label.Width)
        {
            first--;
        }
        return first;
    }

    private int PlaceUnder(Touch touch)
    {
        if (TextLabel is not { } label || _value.Length == 0)
        {
            return 0;
        }
        var place = touch.PlaceOn(label.Node);
        return WholeCharacter(_firstShown + TextCaret.IndexAt(label, _shown, new(place.X, place.Y)));
    }
}
