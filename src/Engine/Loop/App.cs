namespace Engine;

/// <summary>The program and its window, as the rest of the engine and the client see them; also true without a window.</summary>
public static class App
{
    /// <summary>Frames a second that the window aims at; may change at any time.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Size of the picture in pixels.</summary>
    public static Vector2 ScreenSize { get; private set; } = new(1280, 720);

    /// <summary>Someone asked the program to end; the window loop does so after this frame.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>Fills the whole screen with a picture of so many pixels; none without a window.</summary>
    public static Action<int, int>? FillScreen { get; set; }

    public static event Action? Resized;

    public static void Quit() => IsQuitting = true;

    public static void Resize(int width, int height)
    {
        if (width > 0 && height > 0 && ScreenSize != new Vector2(width, height))
        {
            ScreenSize = new Vector2(width, height);
            foreach (var handler in Delegate.EnumerateInvocationList(Resized))
            {
                GameLoop.Guarded(handler, "after the window changed its size");
            }
        }
    }
}
