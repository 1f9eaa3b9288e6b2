namespace Engine;

/// <summary>One letter or picture in a line.</summary>
internal struct TextSpot
{
    public Letter Letter;

    /// <summary>Shown in place of a letter.</summary>
    public SpriteImage? Image;

    /// <summary>Places the picture itself.</summary>
    public IInlineSprite? Inline;

    /// <summary>Units from the start of the line.</summary>
    public float X;

    public float Advance;

    /// <summary>Size of the picture relative to its own.</summary>
    public float ImageScale;

    /// <summary>Its place in the text.</summary>
    public int Source;

    /// <summary>One above its place in the list of colours; 0 for the label's own.</summary>
    public short Color;

    /// <summary>One above its place in the list of links.</summary>
    public short Link;

    /// <summary>0 for a picture.</summary>
    public char Character;

    public bool IsUnderlined;

    public readonly bool IsBlank => Character is ' ' or '\t' or '\u3000';

    /// <summary>A picture, or a letter of a language that sets each letter in a square of its own.</summary>
    public readonly bool IsSquare =>
        Character is '\0' or >= '\u2e80' and < '\ud800' or >= '\uf900' and < '\ufb00' or >= '\ufe30' and < '\ufe50' or >= '\uff00';
}
