namespace Engine;

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>Wanted size in pixels of an ordinary display; grows with the display's density and shrinks to fit the screen.</summary>
    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>Waits for the display between frames, so that no torn picture shows.</summary>
    public bool VerticalSync { get; init; } = true;
}
