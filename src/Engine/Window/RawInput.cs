namespace Engine;

/// <summary>
/// What keyboard, mouse and wheel did since the last frame. The window fills it once a frame;
/// tests and scripted players fill it by hand.
/// </summary>
public sealed class RawInput
{
    private const int KeyCount = 352;
    private const int ButtonCount = 5;

    /// <summary>What this frame reads.</summary>
    public static RawInput Current { get; set; } = new();

    private readonly bool[] _held = new bool[KeyCount + ButtonCount];
    private readonly bool[] _before = new bool[KeyCount + ButtonCount];
    private readonly List<Stroke> _strokes = [];

    /// <summary>The pointer in pixels, counted from the window's bottom left corner.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>Turns of the wheel this frame; up and away from the player is positive.</summary>
    public float Wheel { get; set; }

    /// <summary>What touches the screen besides the mouse; ids from 1 on. The desktop's window knows none.</summary>
    public List<Finger> Fingers { get; } = [];

    /// <summary>Whether the window has the keyboard. Without it no key counts as held.</summary>
    public bool IsFocused { get; set; } = true;

    /// <summary>What was typed this frame, in its order; input methods included.</summary>
    public List<Stroke> Strokes => _strokes;

    /// <summary>Whether a key went down this frame.</summary>
    public bool AnyKeyDown { get; private set; }

    public bool IsHeld(Key key) => _held[(int)key];

    public bool WentDown(Key key) => _held[(int)key] && !_before[(int)key];

    public bool WentUp(Key key) => !_held[(int)key] && _before[(int)key];

    public bool IsHeld(MouseButton button) => _held[KeyCount + (int)button];

    public bool WentDown(MouseButton button) => _held[KeyCount + (int)button] && !_before[KeyCount + (int)button];

    public bool WentUp(MouseButton button) => !_held[KeyCount + (int)button] && _before[KeyCount + (int)button];

    /// <summary>Forgets what belonged to the last frame; what is held stays held.</summary>
    public void BeginFrame()
    {
        Array.Copy(_held, _before, _held.Length);
        _strokes.Clear();
        Wheel = 0;
        AnyKeyDown = false;
    }

    /// <summary>A key that goes down is typed too.</summary>
    public void Set(Key key, bool held)
    {
        if (held && !IsHeld(key))
        {
            _strokes.Add(StrokeOf(key));
        }
        Hold(key, held);
    }

    internal void Hold(Key key, bool held)
    {
        _held[(int)key] = held;
        AnyKeyDown |= WentDown(key);
    }

    public void Set(MouseButton button, bool held) => _held[KeyCount + (int)button] = held;

    /// <summary>A key is held so long that the system repeats it.</summary>
    public void Repeat(Key key) => _strokes.Add(StrokeOf(key) with { IsRepeat = true });

    public void Type(string text) => _strokes.AddRange(text.EnumerateRunes().Select(letter => new Stroke(Key.None, letter)));

    /// <summary>Lets go of everything, as when the window loses the keyboard; the releases are seen this frame.</summary>
    public void ReleaseAll() => Array.Clear(_held);

    private Stroke StrokeOf(Key key) => new(
        key, default, IsHeld(Key.LeftShift) || IsHeld(Key.RightShift),
        IsHeld(Key.LeftControl) || IsHeld(Key.RightControl) || IsHeld(Key.LeftSuper) || IsHeld(Key.RightSuper));
}
