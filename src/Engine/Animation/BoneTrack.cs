namespace Engine;

/// <summary>Which values of a bone a clip sets. The others keep the figure's own, so that one clip fits figures of any build.</summary>
[Flags]
public enum BoneChannels
{
    None = 0,
    Position = 1,
    Rotation = 2,
    Scale = 4,
    All = 7,
}

/// <summary>
/// Names the node that a clip moves: found by name anywhere below the animator, or by a path with "/"; an empty name is
/// the animator's own node.
/// </summary>
public readonly record struct BoneTrack(string Name, BoneChannels Channels = BoneChannels.All);
