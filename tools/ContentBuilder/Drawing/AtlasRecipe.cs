/*
 * Gathers sprites as recorded Skia drawing commands, not as pixels, and hands them over in the
 * order they were added.
 */
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Collects drawn sprites and saves them as one atlas.</summary>
internal sealed class AtlasRecipe(string name)
{
    private readonly List<SpriteImage> _sprites = [];

    public void Add(string sprite, int width, int height, Action<Brush> draw) => Add(sprite, width, height, default(SliceBorder), draw);

    /// <summary>Adds a sprite with the same border on all sides.</summary>
    public void Add(string sprite, int width, int height, int border, Action<Brush> draw) =>
        Add(sprite, width, height, new SliceBorder(border, border, border, border), draw);

    public void Add(string sprite, int width, int height, SliceBorder border, Action<Brush> draw)
    {
        // The callback runs once, right here, and its commands are serialized to bytes. The sprite
        // therefore outlives the recorder and the picture, which are released on return.
        using var recorder = new SKPictureRecorder();
        draw(new(recorder.BeginRecording(new(0, 0, width, height))));
        using var picture = recorder.EndRecording();
        using var data = picture.Serialize();
        _sprites.Add(new(sprite, width, height, border, data.ToArray()));
    }

    /// <summary>
    /// Passes on the list itself, so sprites are to be added before this call.
    /// </summary>
    public AtlasFile ToFile() => new(name, _sprites);
}
