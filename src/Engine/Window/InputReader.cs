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

    private readonly PressMemory[] _keys = new PressMemory[(int)s_keys.Max() + 1];
    private readonly PressMemory[] _buttons = new PressMemory[(int)MouseButton.Extra + 1];
    private readonly int[] _heardKeys = new int[(int)s_keys.Max() + 1];
    private readonly int[] _heardButtons = new int[(int)MouseButton.Extra + 1];
    private readonly HashSet<Key> _repeated = [];
    private readonly List<Key> _pressed = [];
    private readonly List<Rune> _typed = [];
    private readonly List<Stroke> _strokes = [];
    private readonly FastClicks _fastClicks = new();
    private float _wheel;

    public void Poll()
    {
        Raylib.PollInputEvents();
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            if (key < _heardKeys.Length)
            {
                _heardKeys[key]++;
                _pressed.Add((Key)key);
            }
        }
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.TryCreate(letter, out var rune))
            {
                _typed.Add(rune);
            }
        }
        if (_pressed.Count + _typed.Count > 0)
        {
            Stroke.Merge(_pressed, _typed, key => _keys[(int)key].IsDown, static key => Raylib.IsKeyDown((KeyboardKey)key), _strokes);
            _pressed.Clear();
            _typed.Clear();
        }
        foreach (var key in s_keys)
        {
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                _repeated.Add(key);
            }
            _keys[(int)key].Note(Raylib.IsKeyDown((KeyboardKey)key), _heardKeys[(int)key]);
        }
        Array.Clear(_heardKeys);
        _fastClicks.Read(_heardButtons);
        var isOverWindow = Raylib.IsCursorOnScreen() && Raylib.IsWindowFocused();
        for (var button = 0; button < _buttons.Length; button++)
        {
            _buttons[button].Note(Raylib.IsMouseButtonDown((Raylib_cs.MouseButton)button), isOverWindow ? _heardButtons[button] : 0);
        }
        Array.Clear(_heardButtons);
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
            foreach (var key in s_keys)
            {
                if (key != Key.None)
                {
                    input.Hold(key, _keys[(int)key].Next());
                }
            }
            foreach (var key in _repeated)
            {
                input.Repeat(key);
            }
            input.Strokes.AddRange(_strokes);
        }
        else
        {
            // The release of a key goes to the window that has the keyboard then.
            input.ReleaseAll();
            Array.Clear(_keys);
        }
        for (var button = 0; button < _buttons.Length; button++)
        {
            input.Set((MouseButton)button, _buttons[button].Next());
        }
        var pointer = Raylib.GetMousePosition();
        input.Pointer = new Vector2(pointer.X, height - 1 - pointer.Y) - corner;
        input.Wheel = _wheel;
        _wheel = 0;
        _repeated.Clear();
        _strokes.Clear();
    }
}
