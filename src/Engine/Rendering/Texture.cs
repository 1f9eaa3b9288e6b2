namespace Engine;

/// <summary>
/// A picture. Its pixels live here, rows from the top; whoever draws takes over what changed since it last looked.
/// So pictures can be made, read and changed without a display. Once a graphics card has them, they go, unless they are to be changed again.
/// </summary>
public class Texture : EngineObject
{
    public Texture(string name, int width, int height, TextureFormat format = TextureFormat.Rgba8, byte[]? pixels = null)
    {
        Name = name;
        Width = width;
        Height = height;
        Format = format;
        Pixels = pixels ?? (this is RenderTexture ? [] : new byte[width * height * BytesPerPixel]);
        Changed = new(0, 0, width, height);
    }

    /// <summary>A destroyed texture leaves its copy on the graphics card to be freed.</summary>
    public static event Action<Texture>? Freed;

    public string Name { get; set; }

    public int Width { get; private protected set; }

    public int Height { get; private protected set; }

    public TextureFormat Format { get; }

    /// <summary>Blend between pixels when drawn larger or smaller.</summary>
    public bool Smooth { get; set; } = true;

    public bool Repeat { get; set; }

    public byte[] Pixels { get; private set; }

    /// <summary>Keeps the pixels, for whoever writes into them now and then.</summary>
    public bool KeepsPixels { get; init; }

    public int BytesPerPixel => Format switch { TextureFormat.Rgba8 => 4, TextureFormat.Coverage => 2, TextureFormat.R8 => 1, _ => 8 };

    /// <summary>What changed since <see cref="TakeChanges"/>.</summary>
    public PixelArea Changed { get; private set; }

    /// <summary>The handle of the copy on the graphics card; only drawing writes it.</summary>
    public uint DeviceHandle { get; set; }

    public void MarkChanged(PixelArea area) => Changed = Changed.Union(area);

    public PixelArea TakeChanges()
    {
        var changed = Changed;
        Changed = default;
        return changed;
    }

    /// <summary>The graphics card has them all.</summary>
    internal void LetGoOfPixels() => Pixels = KeepsPixels ? Pixels : [];

    /// <summary>The graphics card's copy is about to go.</summary>
    internal void TakeBack(byte[] pixels) => Pixels = pixels;

    public void DestroyNow()
    {
        if (!IsDestroyed)
        {
            IsDestroyed = true;
            Freed?.Invoke(this);
            Pixels = [];
        }
    }
}
