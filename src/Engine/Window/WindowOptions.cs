namespace Engine;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>Wanted size in pixels of an ordinary display; grows with the display's density and shrinks to fit the screen.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>The size for a screen of so many pixels; 0 where they are not known.</summary>
    internal Vector2 SizeOn(Vector2 screen, float density)
    {
        // The window's frame and the desktop's own bars want the rest. A screen of just this size is there for the game alone.
        const float Room = 5 / 6f;
        Vector2 size = new(Width, Height);
        var most = screen == size ? 1 : screen is { X: > 0, Y: > 0 } ? Math.Min(screen.X / size.X, screen.Y / size.Y * Room) : density;
        return Vector2.Round(size * Math.Min(density, most));
    }

    /// <summary>Waits for the display between frames, so that no torn picture shows.</summary>
    public bool VerticalSync { get; init; } = true;
}
