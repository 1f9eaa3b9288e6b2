using System.Numerics;

namespace Engine;

/// <summary>Wraps and measures texts with the settings that a label left here last.</summary>
public static class TextMeasurer
{
    /// <summary>Takes over font, size, spacing, width and tags of a label.</summary>
    public static void Use(Label label) { }

    /// <summary>The size of a text whose lines are already broken.</summary>
    public static Vector2 Measure(string text) => default;

    /// <summary>Breaks a text into lines that fit the label's width.</summary>
    /// <param name="text">May hold tags.</param>
    /// <param name="keepColors">Open the colours of a line again in the next one.</param>
    public static string Wrap(string text, bool keepColors = false) => text;
}
