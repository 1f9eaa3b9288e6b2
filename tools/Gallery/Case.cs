using System.Text.RegularExpressions;

namespace Gallery;

/// <summary>
/// One thing to look at and to play with. Each class that derives from this shows up by itself; the last part of its namespace is its
/// group, and its name, in small letters, is what the command line calls it.
/// </summary>
public abstract partial class Case
{
    public string Name => Capital().Replace(GetType().Name, "-$0").TrimStart('-').ToLowerInvariant();

    public string Group => GetType().Namespace!.Split('.')[^1];

    /// <summary>Seconds to let pass before the picture is taken.</summary>
    public virtual float Seconds => 0.6f;

    /// <summary>Builds it all. Places count from the middle of a room of 1000 x 680 units.</summary>
    public abstract void Show(Stage stage);

    /// <summary>What the mouse and the keyboard do before the picture is taken.</summary>
    public virtual void Play(Hand hand) { }

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capital();
}
