using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Gathers what the system reports, several times a frame, and hands it over as one snapshot. The window library
/// knows only what is held at the moment it is asked: a click that begins and ends between two slow frames would be lost.
/// </summary>
internal sealed class InputReader : IDisposable
{
    private static readonly Key[] s_keys = Enum.GetValues<Key>();

    private readonly HashSet<Key> _pressed = [];
    private readonly HashSet<Key> _repeated = [];
    private readonly List<Rune> _typed = [];
    private readonly bool[] _clicked = new bool[(int)MouseButton.Extra + 1];
    private readonly bool[] _pressedAnywhere = new bool[(int)MouseButton.Extra + 1];
    private readonly FastClicks _fastClicks = new();
    private float _wheel;

    public void Poll()
    {
        Raylib.PollInputEvents();
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            _pressed.Add((Key)key);
        }
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.TryCreate(letter, out Rune rune))
            {
                _typed.Add(rune);
            }
        }
        foreach (Key key in s_keys)
        {
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                _repeated.Add(key);
            }
        }
        _fastClicks.Read(_pressedAnywhere);
        bool isOverWindow = Raylib.IsCursorOnScreen() && Raylib.IsWindowFocused();
        for (int button = 0; button < _clicked.Length; button++)
        {
            _clicked[button] |= Raylib.IsMouseButtonDown((Raylib_cs.MouseButton)button) || _pressedAnywhere[button] && isOverWindow;
            _pressedAnywhere[button] = false;
        }
        _wheel += Raylib.GetMouseWheelMove();
    }

    public void Dispose() => _fastClicks.Dispose();

    /// <param name="input">Takes the snapshot.</param>
    /// <param name="corner">Where the picture's bottom left corner lies in the window.</param>
    /// <param name="height">The window's height.</param>
    /// <param name="isFocused">Whether keys belong to the window.</param>
    public void Deliver(RawInput input, Vector2 corner, int height, bool isFocused)
    {
        input.BeginFrame();
        input.IsFocused = isFocused;
        if (isFocused)
        {
            foreach (Key key in s_keys)
            {
                if (key != Key.None)
                {
                    input.Set(key, Raylib.IsKeyDown((KeyboardKey)key) || _pressed.Contains(key));
                }
            }
            foreach (Key key in _repeated)
            {
                input.Repeat(key);
            }
            foreach (Rune rune in _typed)
            {
                input.Type(rune);
            }
        }
        else
        {
            // The release of a key goes to the window that has the keyboard then.
            input.ReleaseAll();
        }
        for (int button = 0; button < _clicked.Length; button++)
        {
            input.Set((MouseButton)button, _clicked[button]);
            _clicked[button] = false;
        }
        Vector2 pointer = Raylib.GetMousePosition();
        input.Pointer = new Vector2(pointer.X, height - 1 - pointer.Y) - corner;
        input.Wheel = _wheel;
        _wheel = 0;
        _pressed.Clear();
        _repeated.Clear();
        _typed.Clear();
    }
}
