namespace Engine;

/// <summary>Wraps and measures texts, in the order in which they are read, with the settings that a label left here last.</summary>
public static class TextMeasurer
{
    private static readonly TextLayout s_layout = new();
    private static TextSettings s_settings = new() { Font = Font.Default, Size = 20, Width = float.PositiveInfinity, Brackets = true };

    /// <summary>Takes over font, size, spacing, width and tags of a label, which may be hidden.</summary>
    public static void Use(Label label) => s_settings = label.Settings with { IsReversed = false };

    /// <summary>The size of a text whose lines are already broken.</summary>
    public static Vector2 Measure(string text)
    {
        var settings = s_settings;
        (settings.Width, settings.MaxLines) = (float.PositiveInfinity, 0);
        s_layout.Set(text, settings);
        return s_layout.Size;
    }

    /// <summary>Breaks a text into lines that fit the label's width.</summary>
    /// <param name="text">May hold tags.</param>
    /// <param name="keepColors">Close the open colours before each break and open them again behind it, so that each line stands alone.</param>
    public static string Wrap(string text, bool keepColors = false)
    {
        s_layout.Set(text, s_settings);
        return s_layout.Wrapped(text, keepColors);
    }
}
