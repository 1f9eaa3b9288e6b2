/*
 * Collects keys per bone and samples them into a table of evenly spaced poses, from which the clip
 * is made. The keying methods find or add a bone through Of and hand the key to Insert, which
 * keeps each list in order of time; Root does so for one bone kept apart. Build then asks At for
 * every bone in every frame, and At asks Between for the two keys around that time. Rate and
 * Smooth count as they stand when Build runs, for the whole clip.
 */
namespace Engine;

/// <summary>
/// Makes a clip from key poses: bones are keyed one by one at any time, values between two keys are eased, and before the
/// first and after the last key they stand still. A looping clip should end as it begins.
/// </summary>
public sealed class ClipBuilder(string name, float length, bool loop = false)
{
    private readonly record struct Key<T>(float Time, T Value);

    private sealed class Bone(string name)
    {
        public readonly string Name = name;
        public readonly List<Key<Vector3>> Positions = [];
        public readonly List<Key<Quaternion>> Rotations = [];
        public readonly List<Key<Vector3>> Scales = [];
    }

    private readonly List<Bone> _bones = [];
    private readonly List<ClipEvent> _events = [];
    private Bone? _root;

    /// <summary>Poses a second.</summary>
    public float Rate { get; set; } = AnimationClip.DefaultRate;

    /// <summary>Ease in and out between two keys; otherwise values change steadily.</summary>
    public bool Smooth { get; set; } = true;

    public ClipBuilder Position(string bone, float time, Vector3 value)
    {
        Insert(Of(bone).Positions, time, value);
        return this;
    }

    public ClipBuilder Rotation(string bone, float time, Quaternion value)
    {
        Insert(Of(bone).Rotations, time, value);
        return this;
    }

    /// <summary>A rotation by pitch, yaw and roll in degrees.</summary>
    public ClipBuilder Rotation(string bone, float time, float pitch, float yaw, float roll) =>
        Rotation(bone, time, Turn(pitch, yaw, roll));

    public ClipBuilder Scale(string bone, float time, Vector3 value)
    {
        Insert(Of(bone).Scales, time, value);
        return this;
    }

    public ClipBuilder Event(float time, string method, string text = "", float number = 0)
    {
        _events.Add(new ClipEvent(time, method, text, number));
        return this;
    }

    /// <summary>The figure's own way: where it stands at a time, seen from where the clip began.</summary>
    public ClipBuilder Root(float time, Vector3 position, float yaw = 0)
    {
        // The root stays out of _bones, so it gets no track, and a bone keyed with an empty name
        // remains a separate one.
        _root ??= new Bone("");
        Insert(_root.Positions, time, position);
        Insert(_root.Rotations, time, Turn(0, yaw, 0));
        return this;
    }

    public AnimationClip Build()
    {
        // At least one step, or the division by last below would be by zero. A length of 0.5 at a
        // rate of 30 gives 15 steps and 16 poses, since both ends are sampled.
        var last = Math.Max(1, (int)MathF.Round(length * Rate));
        var poses = new BonePose[(last + 1) * _bones.Count];
        var root = _root is null ? null : new BonePose[last + 1];
        for (var frame = 0; frame <= last; frame++)
        {
            var time = length * frame / last;
            for (var i = 0; i < _bones.Count; i++)
            {
                // Poses lie frame by frame, within a frame in the order of _bones: with 3 bones,
                // bone 1 of frame 2 is at 7. The tracks below must keep that order.
                poses[(frame * _bones.Count) + i] = At(_bones[i], time, Smooth);
            }
            if (root is not null)
            {
                // The way is sampled without easing, whatever Smooth says.
                root[frame] = At(_root!, time, smooth: false);
            }
        }
        BoneTrack[] tracks = [.. _bones.Select(b => new BoneTrack(b.Name,
            (b.Positions.Count > 0 ? BoneChannels.Position : 0) |
            (b.Rotations.Count > 0 ? BoneChannels.Rotation : 0) |
            (b.Scales.Count > 0 ? BoneChannels.Scale : 0)))];
        return new AnimationClip(name, length, loop, tracks, poses, [.. _events], root);
    }

    private static Quaternion Turn(float pitch, float yaw, float roll) =>
        Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(yaw), float.DegreesToRadians(pitch), float.DegreesToRadians(roll));

    private static void Insert<T>(List<Key<T>> keys, float time, T value)
    {
        var at = keys.Count;
        // Only later keys are passed, so a key at a time already taken goes behind the older one,
        // and from that time on the newer one counts.
        while (at > 0 && keys[at - 1].Time > time)
        {
            at--;
        }
        keys.Insert(at, new Key<T>(time, value));
    }

    private static BonePose At(Bone bone, float time, bool smooth)
    {
        var pose = BonePose.Identity;
        if (Between(bone.Positions, time, smooth, out var a, out var b, out var t))
        {
            pose.Position = Vector3.Lerp(a, b, t);
        }
        if (Between(bone.Rotations, time, smooth, out var p, out var q, out t))
        {
            pose.Rotation = Quaternion.Slerp(p, q, t);
        }
        if (Between(bone.Scales, time, smooth, out a, out b, out t))
        {
            pose.Scale = Vector3.Lerp(a, b, t);
        }
        return pose;
    }

    private static bool Between<T>(List<Key<T>> keys, float time, bool smooth, out T a, out T b, out float t)
    {
        t = 0;
        if (keys.Count == 0)
        {
            a = b = default!;
            return false;
        }
        var next = 0;
        while (next < keys.Count && keys[next].Time <= time)
        {
            next++;
        }
        a = keys[Math.Max(next - 1, 0)].Value;
        b = keys[Math.Min(next, keys.Count - 1)].Value;
        // Outside the keys a and b are the same key and t stays 0. Inside, keys[next] is later
        // than the time and the key before it is not, so the divisor is above zero. Keys at 0 and
        // 1 asked at 0.25 give 0.25, or 0.15625 when smooth.
        if (next > 0 && next < keys.Count)
        {
            t = (time - keys[next - 1].Time) / (keys[next].Time - keys[next - 1].Time);
            t = smooth ? t * t * (3 - (2 * t)) : t;
        }
        return true;
    }

    private Bone Of(string bone)
    {
        foreach (var known in _bones)
        {
            if (known.Name == bone)
            {
                return known;
            }
        }
        var added = new Bone(bone);
        _bones.Add(added);
        return added;
    }
}
