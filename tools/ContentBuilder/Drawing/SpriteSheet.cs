using SkiaSharp;

namespace ContentBuilder;

/// <summary>All sprites of some atlases with their names on one picture, for whoever wants to look at them or use them.</summary>
internal static class SpriteSheet
{
    /// <summary>One sprite as a picture of its own.</summary>
    public static void SaveOne(AtlasFile atlas, string name, float scale, Stream to)
    {
        var pixels = atlas.Sprites.Single(sprite => sprite.Name == name).Rasterise(scale, out var width, out var height);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
        using var png = image.Encode(SKEncodedImageFormat.Png, 90);
        png.SaveTo(to);
    }

    public static void Save(IEnumerable<AtlasFile> atlases, string path, float scale, string name)
    {
        const int Width = 1280, Gap = 14, TextHeight = 14;
        List<(SpriteImage Sprite, int X, int Y, int Cell)> places = [];
        int x = Gap, y = Gap, row = 0;
        foreach (var sprite in atlases.SelectMany(a => a.Sprites).Where(sprite => sprite.Name.Contains(name)))
        {
            var cell = Math.Max(sprite.Width, (sprite.Name.Length * 6) + 4);
            if (x + cell + Gap > Width)
            {
                (x, y, row) = (Gap, y + row + Gap, 0);
            }
            places.Add((sprite, x, y, cell));
            x += cell + Gap;
            row = Math.Max(row, sprite.Height + TextHeight);
        }
        using var bitmap = new SKBitmap((int)(Width * scale), (int)((y + row + Gap) * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Palette.Colour(0x8f9a92));
        using var font = new SKFont(SKTypeface.Default, 10 * scale);
        using var text = new SKPaint { IsAntialias = true, Color = SKColors.Black };
        foreach ((var sprite, var left, var top, var cell) in places)
        {
            var pixels = sprite.Rasterise(scale, out var width, out var height);
            using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), pixels);
            canvas.DrawImage(image, MathF.Round((left + ((cell - sprite.Width) / 2)) * scale), MathF.Round(top * scale), SKSamplingOptions.Default);
            canvas.DrawText(sprite.Name, (left + (cell / 2f)) * scale, (top + sprite.Height + 11) * scale, SKTextAlign.Center, font, text);
        }
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(path);
        png.SaveTo(file);
    }
}
