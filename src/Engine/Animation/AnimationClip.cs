namespace Engine;

/// <summary>
/// A movement of many bones, stored as whole poses at a steady rate. Clips are shared: nothing changes one after it was made.
/// <see cref="ClipBuilder"/> makes one from key poses.
/// </summary>
public sealed class AnimationClip : EngineObject
{
    /// <summary>The usual number of poses a second.</summary>
    public const float DefaultRate = 30;

    private readonly BonePose[] _poses;
    private readonly int _last;

    /// <param name="name">The clip's name; override controllers replace clips by it.</param>
    /// <param name="length">Length in seconds; less than a thousandth counts as none.</param>
    /// <param name="loop">Whether the clip starts again at its end.</param>
    /// <param name="bones">The bones that it moves.</param>
    /// <param name="poses">All bones of the first frame, then all of the next; the last frame stands at the clip's end.</param>
    /// <param name="events">Calls made while it plays, in any order.</param>
    /// <param name="rootMotion">The figure's way since the clip began, one entry a frame; none for a clip on the spot.</param>
    public AnimationClip(
        string name, float length, bool loop, BoneTrack[] bones, BonePose[] poses, ClipEvent[]? events = null, BonePose[]? rootMotion = null)
    {
        if (bones.Length > 0 && (poses.Length == 0 || poses.Length % bones.Length != 0))
        {
            throw new ArgumentException($"clip \"{name}\" has {poses.Length} poses for {bones.Length} bones", nameof(poses));
        }
        Name = name;
        Length = length is >= 0.001f and < 1e6f ? length : 0;
        Loop = loop;
        Bones = bones;
        _poses = poses;
        _last = bones.Length == 0 ? 0 : (poses.Length / bones.Length) - 1;
        Events = events is null ? [] : [.. events.OrderBy(e => e.Time)];
        RootMotion = rootMotion is { Length: > 0 } ? rootMotion : null;
    }

    public string Name { get; }

    public float Length { get; }

    public bool Loop { get; }

    public BoneTrack[] Bones { get; }

    public ClipEvent[] Events { get; }

    public BonePose[]? RootMotion { get; }

    public int FrameCount => _last + 1;

    public ReadOnlySpan<BonePose> Poses => _poses;

    /// <summary>Writes the bones as they stand at a time of 0..1.</summary>
    /// <param name="at">The time.</param>
    /// <param name="places">Where in the pose each of the clip's bones belongs.</param>
    /// <param name="pose">Keeps what the clip says nothing about.</param>
    public void Sample(float at, ReadOnlySpan<int> places, Span<BonePose> pose)
    {
        var count = Bones.Length;
        Place(at, _last, out var frame, out var part);
        ReadOnlySpan<BonePose> a = _poses.AsSpan(frame * count, count);
        var b = part > 0 ? _poses.AsSpan((frame + 1) * count, count) : a;
        for (var i = 0; i < a.Length; i++)
        {
            ref var bone = ref pose[places[i]];
            var channels = Bones[i].Channels;
            if ((channels & BoneChannels.Rotation) != 0)
            {
                bone.Rotation = Quaternion.Lerp(a[i].Rotation, b[i].Rotation, part);
            }
            if ((channels & BoneChannels.Position) != 0)
            {
                bone.Position = a[i].Position + (b[i].Position - a[i].Position) * part;
            }
            if ((channels & BoneChannels.Scale) != 0)
            {
                bone.Scale = a[i].Scale + (b[i].Scale - a[i].Scale) * part;
            }
        }
    }

    /// <summary>The figure's way from the clip's beginning to a time of 0..1.</summary>
    public BonePose SampleRoot(float at)
    {
        if (RootMotion is null)
        {
            return BonePose.Identity;
        }
        Place(at, RootMotion.Length - 1, out var frame, out var part);
        if (part <= 0)
        {
            return RootMotion[frame];
        }
        BonePose.Blend(RootMotion[frame], RootMotion[frame + 1], part, out var result);
        return result;
    }

    private static void Place(float at, int last, out int frame, out float part)
    {
        var place = (at > 0 ? Math.Min(at, 1) : 0) * last;
        frame = (int)place;
        part = place - frame;
    }
}
