namespace Engine;

/// <summary>The textures that hold sprites as drawn for the present pixel scale. Only what is shown gets there.</summary>
internal static class SpritePages
{
    private const int Size = 2048;
    private const int MostPages = 4;

    /// <summary>Larger ones have a texture of their own.</summary>
    private const int LargestShared = 1024;

    /// <summary>A sprite whose widget keeps changing its size is not drawn for each of them.</summary>
    private const int MostSizes = 8;

    private static readonly List<PagePacker> s_pages = [];
    private static readonly List<Texture> s_single = [];
    private static readonly Dictionary<SpriteImage, List<(int Width, int Height, SpriteSlot Slot)>> s_slots = [];

    /// <summary>The sprite drawn for a size in pixels, or for one near it.</summary>
    public static SpriteSlot Get(SpriteImage image, int width, int height)
    {
        if (!s_slots.TryGetValue(image, out var sizes))
        {
            sizes = [];
            s_slots.Add(image, sizes);
        }
        foreach (var known in sizes)
        {
            if (known.Width == width && known.Height == height)
            {
                return known.Slot;
            }
        }
        if (sizes.Count >= MostSizes)
        {
            return Nearest(sizes, width, height);
        }
        var slot = Draw(image, width, height);
        sizes.Add((width, height, slot));
        return slot;
    }

    /// <summary>On its own, so that only who needs it pays for the closure.</summary>
    private static SpriteSlot Nearest(List<(int Width, int Height, SpriteSlot Slot)> sizes, int width, int height) =>
        sizes.MinBy(known => Math.Abs(known.Width - width) + Math.Abs(known.Height - height)).Slot;

    public static bool ClearIfFull()
    {
        if (s_pages.Count <= MostPages)
        {
            return false;
        }
        Clear();
        return true;
    }

    public static void Clear()
    {
        s_pages.ForEach(page => page.Texture.DestroyNow());
        s_single.ForEach(texture => texture.DestroyNow());
        s_pages.Clear();
        s_single.Clear();
        s_slots.Clear();
    }

    private static SpriteSlot Draw(SpriteImage image, int width, int height)
    {
        if (width > LargestShared || height > LargestShared)
        {
            Texture single = new(image.Name, width, height);
            image.Rasterise(single.Pixels, width * 4, width, height);
            s_single.Add(single);
            return new(single, Vector2.Zero, Vector2.One);
        }
        // The edge pixels stand twice, so that a stretched sprite doesn't blend with its neighbours.
        var page = s_pages.Count > 0 ? s_pages[^1] : null;
        if (page is null || !page.TryPlace(width + 2, height + 2, out var x, out var y))
        {
            page = new(new("sprites", Size, Size) { KeepsPixels = true });
            s_pages.Add(page);
            page.TryPlace(width + 2, height + 2, out x, out y);
        }
        var pixels = page.Texture.Pixels;
        int row = Size * 4, first = (y + 1) * row + (x + 1) * 4;
        image.Rasterise(pixels.AsSpan(first), row, width, height);
        for (var at = first; at < first + height * row; at += row)
        {
            pixels.AsSpan(at, 4).CopyTo(pixels.AsSpan(at - 4));
            pixels.AsSpan(at + (width - 1) * 4, 4).CopyTo(pixels.AsSpan(at + width * 4));
        }
        pixels.AsSpan(first - 4, (width + 2) * 4).CopyTo(pixels.AsSpan(first - 4 - row));
        pixels.AsSpan(first - 4 + (height - 1) * row, (width + 2) * 4).CopyTo(pixels.AsSpan(first - 4 + height * row));
        page.Texture.MarkChanged(new(x, y, width + 2, height + 2));
        return new(page.Texture, new Vector2(x + 1, y + 1) / Size, new Vector2(x + 1 + width, y + 1 + height) / Size);
    }
}
