/*
 * Writes animation states to a stream and reads them back as a controller. Each state is a name, a
 * speed and a block of bytes with its length in front, which holds the whole clip. Reading passes
 * each block to FindOrRead, which returns a clip still alive from an equal block or has ReadClip
 * make one. The private Write methods and their Read counterparts must agree field by field,
 * because nothing in the stream marks where a field begins.
 */
using System.Collections.Concurrent;
using System.Text;

namespace Engine;

/// <summary>A file (".clips") with all animation states of a controller: 30 poses a second, rotations in eight bytes each.</summary>
public static class ClipFile
{
    public const string Extension = ".clips";

    private const uint Magic = 0x50494c54; // "TLIP"
    /// <summary>
    /// Has to change with the layout, or Read would take older files for current ones.
    /// </summary>
    private const int Version = 2;

    /// <summary>The clips in use, by the sum of their bytes: the controllers of a figure have most of them in common.</summary>
    private static readonly ConcurrentDictionary<string, WeakReference<AnimationClip>> s_known = new();

    public static void Write(Stream stream, IReadOnlyList<AnimationState> states)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Magic);
        writer.Write(Version);
        writer.Write(states.Count);
        foreach (var state in states)
        {
            var clip = state.Clip ?? throw new ArgumentException($"state '{state.Name}' has no clip", nameof(states));
            writer.Write(state.Name);
            writer.Write(state.Speed);
            // The clip goes to memory first, because its length must stand before it. State name
            // and speed stay outside the block, so states that differ only in these still share
            // one clip.
            using var bytes = new MemoryStream();
            Write(new BinaryWriter(bytes), clip);
            writer.Write((int)bytes.Length);
            writer.Write(bytes.ToArray());
        }
    }

    /// <summary>Reads the states; a damaged file throws <see cref="InvalidDataException"/>.</summary>
    public static AnimationController Read(Stream stream, string name)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        try
        {
            if (reader.ReadUInt32() != Magic || reader.ReadInt32() != Version)
            {
                throw new InvalidDataException("these are no clips of this version");
            }
            var states = new AnimationState[Count(reader)];
            for (var i = 0; i < states.Length; i++)
            {
                var state = reader.ReadString();
                var speed = reader.ReadSingle();
                states[i] = new(state, FindOrRead(reader.ReadBytes(Count(reader))), speed);
            }
            return new(name, states);
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException or ArgumentException)
        {
            // ReadString throws FormatException when a string's length is malformed; callers get
            // one kind of exception for this and for a stream that ends early.
            throw new InvalidDataException("the clips are cut off", e);
        }
    }

    private static void Write(BinaryWriter writer, AnimationClip clip)
    {
        writer.Write(clip.Name);
        writer.Write(clip.Length);
        writer.Write(clip.Loop);
        writer.Write(clip.Bones.Length);
        foreach (var bone in clip.Bones)
        {
            writer.Write(bone.Name);
            writer.Write((byte)bone.Channels);
        }
        writer.Write(clip.FrameCount);
        for (var i = 0; i < clip.Poses.Length; i++)
        {
            // Poses lie frame by frame, so the remainder gives the bone: with 3 bones, pose 7 is
            // bone 1 of frame 2. FrameCount times the number of bones must equal the number of
            // poses, since ReadClip works out its array from these two.
            Write(writer, clip.Poses[i], clip.Bones[i % clip.Bones.Length].Channels);
        }
        writer.Write(clip.Events.Length);
        foreach (var call in clip.Events)
        {
            writer.Write(call.Time);
            writer.Write(call.Method);
            writer.Write(call.Text);
            writer.Write(call.Number);
        }
        // A clip without root motion writes 0 and is read back with an empty array.
        writer.Write(clip.RootMotion?.Length ?? 0);
        foreach (var step in clip.RootMotion ?? [])
        {
            Write(writer, step, BoneChannels.Position | BoneChannels.Rotation);
        }
    }

    /// <summary>
    /// Equal bytes give the same clip object, so a change to it would show in every controller that
    /// plays it. The table holds clips weakly; once one is collected, the block is read again and
    /// the entry replaced. A clip is entered only after it was read to the end, so a damaged block
    /// leaves no entry.
    /// </summary>
    private static AnimationClip FindOrRead(byte[] bytes)
    {
        var sum = Hash.Md5(bytes);
        if (!s_known.TryGetValue(sum, out var known) || !known.TryGetTarget(out var clip))
        {
            clip = ReadClip(new(new MemoryStream(bytes)));
            s_known[sum] = new(clip);
        }
        return clip;
    }

    private static AnimationClip ReadClip(BinaryReader reader)
    {
        var name = reader.ReadString();
        var length = reader.ReadSingle();
        var loop = reader.ReadBoolean();
        var bones = new BoneTrack[Count(reader)];
        for (var i = 0; i < bones.Length; i++)
        {
            bones[i] = new(reader.ReadString(), (BoneChannels)reader.ReadByte());
        }
        // Two counts that each pass the check can still overflow when multiplied; checked throws
        // then instead of wrapping round to a wrong size.
        var poses = new BonePose[checked(bones.Length * Count(reader))];
        for (var i = 0; i < poses.Length; i++)
        {
            poses[i] = ReadPose(reader, bones[i % bones.Length].Channels);
        }
        var events = new ClipEvent[Count(reader)];
        for (var i = 0; i < events.Length; i++)
        {
            events[i] = new(reader.ReadSingle(), reader.ReadString(), reader.ReadString(), reader.ReadSingle());
        }
        var way = new BonePose[Count(reader)];
        for (var i = 0; i < way.Length; i++)
        {
            way[i] = ReadPose(reader, BoneChannels.Position | BoneChannels.Rotation);
        }
        return new(name, length, loop, bones, poses, events, way);
    }

    private static void Write(BinaryWriter writer, in BonePose pose, BoneChannels channels)
    {
        if ((channels & BoneChannels.Position) != 0)
        {
            Write(writer, pose.Position);
        }
        if ((channels & BoneChannels.Rotation) != 0)
        {
            // Components must lie between -1 and 1 to fit in 16 bits. A quarter turn round Y has Y
            // and W at 0.7071, and both are stored as 23169, the fraction being cut off.
            writer.Write((short)(pose.Rotation.X * short.MaxValue));
            writer.Write((short)(pose.Rotation.Y * short.MaxValue));
            writer.Write((short)(pose.Rotation.Z * short.MaxValue));
            writer.Write((short)(pose.Rotation.W * short.MaxValue));
        }
        if ((channels & BoneChannels.Scale) != 0)
        {
            Write(writer, pose.Scale);
        }
    }

    /// <summary>
    /// Channels that the track lacks take no bytes and keep the identity's value. The channels must
    /// therefore be those used in writing, or everything after this pose is read from the wrong
    /// place.
    /// </summary>
    private static BonePose ReadPose(BinaryReader reader, BoneChannels channels)
    {
        var pose = BonePose.Identity;
        if ((channels & BoneChannels.Position) != 0)
        {
            pose.Position = ReadVector(reader);
        }
        if ((channels & BoneChannels.Rotation) != 0)
        {
            // Normalizing removes the factor of 32767 as well as the rounding error: 23169 for
            // both Y and W becomes 0.7071 again.
            pose.Rotation = Quaternion.Normalize(new(reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16(), reader.ReadInt16()));
        }
        if ((channels & BoneChannels.Scale) != 0)
        {
            pose.Scale = ReadVector(reader);
        }
        return pose;
    }

    private static void Write(BinaryWriter writer, Vector3 value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
        writer.Write(value.Z);
    }

    private static Vector3 ReadVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    /// <summary>
    /// Refuses negative counts and those above the stream's length, before an array is made. Inside
    /// a clip the limit is the length of its own block, not of the file.
    /// </summary>
    private static int Count(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        return count >= 0 && count <= reader.BaseStream.Length ? count : throw new InvalidDataException("a number in it is damaged");
    }
}
