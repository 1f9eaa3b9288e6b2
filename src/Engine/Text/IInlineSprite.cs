namespace Engine;

/// <summary>A picture in a text that says itself how it is drawn. Lengths count in font sizes, from the foot of its line.</summary>
public interface IInlineSprite
{
    /// <summary>The most corners that a sprite may have: as many as nine quads.</summary>
    const int MostCorners = 36;

    SpriteImage? Image { get; }

    /// <summary>The room that it takes in its line.</summary>
    float Width { get; }

    /// <summary>Writes four corners for each quad, and their places in the picture from its bottom left; tells how many.</summary>
    int Fill(Span<Vector3> corners, Span<Vector2> places);
}
