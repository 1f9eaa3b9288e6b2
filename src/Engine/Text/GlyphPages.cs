namespace Engine;

/// <summary>The textures that hold drawn letters: how far the letter covers a pixel, and how far its outline does.</summary>
internal static class GlyphPages
{
    private const int Size = 2048;
    private const int MostPages = 6;

    private static readonly List<PagePacker> s_pages = [];
    private static bool s_isFull;

    /// <summary>Letters drawn for another generation are gone.</summary>
    public static int Generation { get; private set; }

    /// <summary>A spot on the first page that is covered all over, for lines.</summary>
    public static (Texture Texture, Vector2 Uv) Solid
    {
        get
        {
            if (s_pages.Count == 0)
            {
                AddPage();
            }
            return (s_pages[0].Texture, new Vector2(1.5f) / Size);
        }
    }

    public static GlyphImage Add(byte[] fill, byte[] outline, int left, int top, int width, int height)
    {
        PagePacker? page = null;
        int x = 0, y = 0;
        for (var i = s_pages.Count - 1; i >= 0; i--)
        {
            if (s_pages[i].TryPlace(width, height, out x, out y))
            {
                page = s_pages[i];
                break;
            }
        }
        if (page is null)
        {
            page = AddPage();
            s_isFull |= s_pages.Count > MostPages;
            if (!page.TryPlace(width, height, out x, out y))
            {
                return new(null, 0, 0, 0, 0, default, default);
            }
        }
        var pixels = page.Texture.Pixels;
        for (var row = 0; row < height; row++)
        {
            int to = ((y + row) * Size + x) * 2, from = row * width;
            for (var i = 0; i < width; i++)
            {
                pixels[to + i * 2] = fill[from + i];
                pixels[to + i * 2 + 1] = outline[from + i];
            }
        }
        page.Texture.MarkChanged(new(x, y, width, height));
        return new(page.Texture, left, top, width, height, new Vector2(x, y) / Size, new Vector2(x + width, y + height) / Size);
    }

    /// <summary>Starts again when the pages are full. Tells whether everything must be drawn anew.</summary>
    public static bool ClearIfFull()
    {
        if (!s_isFull)
        {
            return false;
        }
        Clear();
        return true;
    }

    public static void Clear()
    {
        foreach (var page in s_pages)
        {
            page.Texture.DestroyNow();
        }
        s_pages.Clear();
        s_isFull = false;
        Generation++;
    }

    private static PagePacker AddPage()
    {
        PagePacker page = new(new("letters", Size, Size, TextureFormat.Coverage) { KeepsPixels = true });
        page.TryPlace(3, 3, out _, out _);
        for (var i = 0; i < 3; i++)
        {
            page.Texture.Pixels.AsSpan(i * Size * 2, 6).Fill(255);
        }
        s_pages.Add(page);
        return page;
    }
}
