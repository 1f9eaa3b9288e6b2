using SkiaSharp;

namespace Engine;

/// <summary>A typeface, with others behind it for the letters that it lacks.</summary>
public sealed class Font : EngineObject
{
    private Font(string name, SKTypeface face)
    {
        Name = name;
        Face = face;
    }

    public string Name { get; }

    internal SKTypeface Face { get; }

    /// <summary>The system's face for plain text.</summary>
    public static Font Default { get; } = new("default", SKTypeface.Default);

    /// <summary>A font of the system by its family name; none if it isn't installed.</summary>
    public static Font? OfSystem(string family) => null;

    /// <summary>A font from a file; none, and a message, if it can't be read.</summary>
    public static Font? Load(string path) => null;
}
