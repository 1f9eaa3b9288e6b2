namespace Engine;

/// <summary>
/// A plain text of rich tags that stands in the 3D world, such as a name over a head. It takes the size of its text, and needs a
/// <see cref="Panel"/> above it like every widget. Copies of it, moved a little, make an outline.
/// </summary>
public sealed class TextMesh : Label
{
    [Stored] private float _characterSize = 1;

    public TextMesh()
    {
        RichText = true;
        Overflow = TextOverflow.Grow;
    }

    /// <summary>Enlarges the letters without changing the font size.</summary>
    public float CharacterSize
    {
        get => _characterSize;
        set => Set(ref _characterSize, value);
    }

    private protected override float LetterSize => FontSize * Math.Max(_characterSize, 0.01f);
}
