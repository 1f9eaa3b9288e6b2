/*
 * Lays picture files out in a grid of three columns and up to four rows, each under its name, and
 * writes one numbered PNG for each dozen.
 */
using SkiaSharp;

namespace Game;

/// <summary>Puts pictures together by the dozen, with their names, for looking through.</summary>
internal static class Sheets
{
    private const int Columns = 3, Rows = 4, Width = 640, Height = 360, Caption = 24;

    public static void Write(IEnumerable<string> pictures, string folder)
    {
        using SKFont font = new(SKTypeface.Default, 17);
        using SKPaint ink = new() { Color = SKColors.White, IsAntialias = true };
        // The last sheet is only as high as it needs: 5 pictures give (5 + 2) / 3 = 2 rows, so 768
        // pixels.
        foreach (var (number, dozen) in pictures.Chunk(Columns * Rows).Index())
        {
            using SKBitmap sheet = new(Columns * Width, (dozen.Length + Columns - 1) / Columns * (Height + Caption));
            using SKCanvas canvas = new(sheet);
            canvas.Clear(SKColors.Black);
            foreach (var (place, file) in dozen.Index())
            {
                // Filled row by row: place 7 is column 1 of row 2, at x 640 and y 768.
                var (x, y) = (place % Columns * Width, place / Columns * (Height + Caption));
                using var picture = SKImage.FromEncodedData(file);
                canvas.DrawText(Path.GetFileNameWithoutExtension(file), x + 6, y + Caption - 6, SKTextAlign.Left, font, ink);
                // Stretched to fill the cell, whatever the picture's own proportions.
                canvas.DrawImage(picture, SKRect.Create(x, y + Caption, Width, Height), new SKSamplingOptions(SKFilterMode.Linear));
            }
            using var png = sheet.Encode(SKEncodedImageFormat.Png, 100);
            Files.Write(Path.Combine(folder, $"sheet-{number + 1:00}.png"), png.ToArray());
        }
    }
}
