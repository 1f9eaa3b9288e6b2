/*
 * Draws plain white sprites with Skia and keeps them as serialized pictures in memory, so that UI
 * tests get an atlas without image files.
 */
using SkiaSharp;

namespace EngineTests;

internal static class TestSprites
{
    /// <summary>White boxes of some sizes.</summary>
    public static Atlas NewAtlas(params (string Name, int Width, int Height)[] sprites) =>
        new(new AtlasFile("test", sprites.Select(s => NewSprite(s.Name, s.Width, s.Height, default))));

    public static SpriteImage NewSprite(string name, int width, int height, SliceBorder border)
    {
        using SKPictureRecorder recorder = new();
        recorder.BeginRecording(new(0, 0, width, height)).Clear(SKColors.White);
        using var picture = recorder.EndRecording();
        using var data = picture.Serialize();
        // ToArray copies the bytes, because data is disposed when the method returns.
        return new(name, width, height, border, data.ToArray());
    }
}
