using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Pictures that many models wear. Models only name them: "Paint/figures" is that file of the package, read when the first of them comes.
/// </summary>
public static class SharedPictures
{
    private static readonly ConcurrentDictionary<string, Lazy<Texture?>> s_known = [];

    /// <summary>Where models look for the picture of a name.</summary>
    public static Texture? Find(string name)
    {
        var file = Path.Combine(Folders.Package, name + ".png");
        return s_known.GetOrAdd(file, _ => new(() => Read(name, file))).Value;
    }

    /// <summary>What a model holds in the place of a picture that it shares.</summary>
    public static Texture Named(string name) => new(name, 0, 0) { Repeat = true };

    private static Texture? Read(string name, string file)
    {
        try
        {
            var picture = Pictures.Decode(name, File.ReadAllBytes(file));
            picture.Repeat = true;
            return picture;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"{file} can't be used: {fault.Message}");
            return null;
        }
    }
}
