namespace Engine;

/// <summary>
/// Keys, wheel and pointer for everything but widgets. What is typed into a text field, or turned over a window, does not count here.
/// </summary>
public static class Input
{
    /// <summary>A text field has the keyboard.</summary>
    public static bool IsTyping => TextField.Focused is not null || TextField.LastTypedIn == Clock.Frame;

    public static bool AnyKeyDown => Raw.AnyKeyDown && !IsTyping;

    /// <summary>In pixels from the bottom left.</summary>
    public static Vector2 Pointer => Raw.Pointer;

    /// <summary>Turns of the wheel in this frame; away from the player is positive.</summary>
    public static float Wheel => Engine.Pointer.WheelTakenIn == Clock.Frame ? 0 : Raw.Wheel;

    /// <summary>Fingers on the screen; the held mouse button is one.</summary>
    public static int TouchCount => Raw.Fingers.Count + (Raw.IsHeld(MouseButton.Left) ? 1 : 0);

    public static bool IsHeld(Key key) => Counts(key) && Raw.IsHeld(key);

    public static bool WentDown(Key key) => Counts(key) && Raw.WentDown(key);

    public static bool WentUp(Key key) => Counts(key) && Raw.WentUp(key);

    public static bool IsHeld(MouseButton button) => Raw.IsHeld(button);

    public static bool WentDown(MouseButton button) => Raw.WentDown(button);

    public static bool WentUp(MouseButton button) => Raw.WentUp(button);

    private static RawInput Raw => RawInput.Current;

    /// <summary>Whoever keeps a whole link in a text field must see it being deleted.</summary>
    private static bool Counts(Key key) => key == Key.Backspace || !IsTyping;
}
