namespace Engine;

/// <summary>A character as a font shows it.</summary>
/// <param name="Face">The font's own face, or one behind it that has the character.</param>
/// <param name="Glyph">Its number in that face.</param>
/// <param name="Advance">How far the next letter stands, for the size 1.</param>
internal readonly record struct Letter(FontFace? Face, ushort Glyph, float Advance);
