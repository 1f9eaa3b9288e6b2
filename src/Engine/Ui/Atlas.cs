namespace Engine;

/// <summary>Named sprites. All widgets that use it show those of its <see cref="Replacement"/>, if it has one.</summary>
public sealed class Atlas(AtlasFile file) : EngineObject
{
    private Atlas? _replacement;

    public string Name { get; set; } = file.Name;

    public IReadOnlyList<SpriteImage> Sprites => _replacement is { } other ? other.Sprites : file.Sprites;

    /// <summary>The atlas that is drawn instead of this one, for all users at once.</summary>
    public Atlas? Replacement
    {
        get => _replacement;
        set
        {
            for (var at = value; at is not null; at = at._replacement)
            {
                if (ReferenceEquals(at, this))
                {
                    return;
                }
            }
            _replacement = value;
            Panel.RefreshAll();
        }
    }

    /// <summary>All its pictures are drawn in this colour.</summary>
    public Color Tint
    {
        get;
        set
        {
            field = value;
            Panel.RefreshAll();
        }
    } = Color.White;

    /// <summary>Reads an atlas from its file; none, and a message, if it is missing or damaged.</summary>
    public static Atlas? Load(string path)
    {
        try
        {
            return new(AtlasFile.Read(path));
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} can't be used as an atlas: {fault.Message}");
            return null;
        }
    }

    public bool Has(string sprite) => Find(sprite) is not null;

    public SpriteImage? Find(string sprite) =>
        _replacement is { } other ? other.Find(sprite) : file.TryFind(sprite, out var image) ? image : null;
}
