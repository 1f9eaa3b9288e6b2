namespace Engine;

/// <summary>What decides how a text is set.</summary>
internal struct TextSettings
{
    public Font Font;
    public BitmapFont? BitmapFont;
    public FontStyle Style;
    public float Size;
    public float SpacingX;
    public float SpacingY;

    /// <summary>Lines are broken here; infinity for no limit.</summary>
    public float Width;

    /// <summary>0 for any number.</summary>
    public int MaxLines;

    /// <summary>The text runs from right to left: it begins at its end, also with its tags, and is laid out for that.</summary>
    public bool IsReversed;

    public bool Brackets;
    public bool Angles;

    /// <summary>How far it is from one line to the next, without further spacing.</summary>
    public static float LineOf(float size) => MathF.Round(size * 1.2f);

    public readonly float LineHeight => LineOf(Size) + SpacingY;
}
