using System.Numerics;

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
    private readonly bool[] _repeated = new bool[KeyCount];
    private readonly List<char> _text = [];

    /// <summary>The pointer in pixels, counted from the window's bottom left corner.</summary>
    public Vector2 Pointer { get; set; }

    /// <summary>Turns of the wheel this frame; up and away from the player is positive.</summary>
    public float Wheel { get; set; }

    /// <summary>What touches the screen besides the mouse; ids from 1 on. The desktop's window knows none.</summary>
    public List<Finger> Fingers { get; } = [];

    /// <summary>Whether the window has the keyboard. Without it no key counts as held.</summary>
    public bool IsFocused { get; set; } = true;

    /// <summary>The characters typed this frame, input methods included, in UTF-16.</summary>
    public List<char> Text => _text;

    /// <summary>Whether a key went down this frame.</summary>
    public bool AnyKeyDown { get; private set; }

    public bool IsHeld(Key key) => _held[(int)key];

    public bool WentDown(Key key) => _held[(int)key] && !_before[(int)key];

    public bool WentUp(Key key) => !_held[(int)key] && _before[(int)key];

    /// <summary>Went down, or is held so long that the system repeats it: for moving and deleting in text.</summary>
    public bool Typed(Key key) => WentDown(key) || _repeated[(int)key];

    public bool IsHeld(MouseButton button) => _held[KeyCount + (int)button];

    public bool WentDown(MouseButton button) => _held[KeyCount + (int)button] && !_before[KeyCount + (int)button];

    public bool WentUp(MouseButton button) => !_held[KeyCount + (int)button] && _before[KeyCount + (int)button];

    /// <summary>Forgets what belonged to the last frame; what is held stays held.</summary>
    public void BeginFrame()
    {
        Array.Copy(_held, _before, _held.Length);
        Array.Clear(_repeated);
        _text.Clear();
        Wheel = 0;
        AnyKeyDown = false;
    }

    public void Set(Key key, bool held)
    {
        _held[(int)key] = held;
        AnyKeyDown |= WentDown(key);
    }

    public void Set(MouseButton button, bool held) => _held[KeyCount + (int)button] = held;

    public void Repeat(Key key) => _repeated[(int)key] = true;

    public void Type(string text) => _text.AddRange(text);

    /// <summary>Adds one typed character, which may take two places in <see cref="Text"/>.</summary>
    public void Type(System.Text.Rune rune)
    {
        Span<char> parts = stackalloc char[2];
        _text.AddRange(parts[..rune.EncodeToUtf16(parts)]);
    }

    /// <summary>Lets go of everything, as when the window loses the keyboard; the releases are seen this frame.</summary>
    public void ReleaseAll() => Array.Clear(_held);
}
