namespace Engine;

/// <summary>A named state of a controller: which clip it plays and how fast.</summary>
public sealed class AnimationState(string name, AnimationClip? clip, float speed = 1)
{
    public string Name { get; } = name;

    /// <summary>The number under which callers may look the state up instead of by name.</summary>
    public int Hash { get; } = HashOf(name);

    /// <summary>What it plays; without a clip the state stands still and has no length.</summary>
    public AnimationClip? Clip { get; } = clip;

    public float Speed { get; } = speed;

    /// <summary>In seconds, at the state's own speed.</summary>
    public float Length => Clip is null || Speed == 0 ? 0 : Clip.Length / MathF.Abs(Speed);

    public bool Loop => Clip?.Loop ?? false;

    public static int HashOf(string name)
    {
        var hash = 2166136261;
        foreach (var c in name)
        {
            hash = (hash ^ c) * 16777619;
        }
        return (int)hash;
    }
}
