using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// Animation states written down as poses and times. A file is what one controller can play:
/// <code>
/// use common                          all poses and states of another file; what follows replaces those of the same name
/// always larm +0 -3 0                 a habit: added to every pose of this file, also to those that it uses
/// pose guard: lleg 25 6 0; lknee 20   a named pose: joints with their angles
/// state attack01 0.7                  a state and its seconds; "loop" behind it runs it round, "step" adds the mirrored other half
/// 0    guard                          time, named poses, then joints that differ: plain numbers replace, "+5" adds
/// 0.2  guard; chest 0 40 0
/// 0.35 same; go 0 0 0.6               "same" is the pose before; "go" moves the figure itself
/// event 0.3 Method text               calls a method of the figure's components
/// also run walk: rarm 0 20 0          joints that some states, defined before, keep all the time: a hand that holds a weapon
/// name ride_idle_0 ride_idle_1: ride_idle    the same state under further names
/// only idle run die                   leaves out all other states
/// </code>
/// </summary>
internal sealed class StateSheet
{
    private sealed class State(string name, float length, string[] kinds)
    {
        public readonly string Name = name;
        public readonly float Length = length;
        public readonly bool Loop = kinds.Contains("loop") || kinds.Contains("step"), Step = kinds.Contains("step");
        public readonly List<(float Time, string Pose)> Keys = [];
        public string Kept = "";

        public State Named(string other)
        {
            var twin = new State(other, Length, kinds) { Kept = Kept };
            twin.Keys.AddRange(Keys);
            twin.Events.AddRange(Events);
            return twin;
        }
        public readonly List<ClipEvent> Events = [];
    }

    private readonly Dictionary<string, string> _poses = [];
    private readonly Dictionary<string, State> _states = [];
    private readonly List<string> _habits = [];
    private string[] _only = [];

    public static IReadOnlyList<AnimationState> Read(IEnumerable<string> files)
    {
        var sheet = new StateSheet();
        foreach (var file in files)
        {
            sheet.Load(file);
        }
        return [.. sheet._states.Values.Where(state => sheet._only.Length == 0 || sheet._only.Contains(state.Name)).AsParallel().AsOrdered()
            .Select(state => new AnimationState(state.Name, sheet.Build(state)))];
    }

    private static string Beside(string file, string name) => Path.Combine(Path.GetDirectoryName(file)!, name.Split('#')[0].Trim() + ".txt");

    private void Load(string file)
    {
        State? state = null;
        var lines = File.ReadAllLines(file);
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i].Split('#')[0].Trim();
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var colon = line.IndexOf(':');
            try
            {
                switch (words)
                {
                    case []:
                        break;
                    case ["use", string other]:
                        Load(Beside(file, other));
                        break;
                    case ["always", ..]:
                        _habits.Add(line[7..]);
                        break;
                    case ["pose", ..]:
                        _poses[line[5..colon].Trim()] = line[(colon + 1)..];
                        break;
                    case ["also", ..]:
                        foreach (var name in line[5..colon].Split(' ', StringSplitOptions.RemoveEmptyEntries))
                        {
                            _states[name].Kept += ";" + line[(colon + 1)..];
                        }
                        break;
                    case ["name", ..]:
                        foreach (var name in line[5..colon].Split(' ', StringSplitOptions.RemoveEmptyEntries))
                        {
                            _states[name] = _states[line[(colon + 1)..].Trim()].Named(name);
                        }
                        break;
                    case ["only", .. string[] names]:
                        _only = names;
                        break;
                    case ["state", string name, string length, .. string[] kinds]:
                        _states[name] = state = new(name, Number(length), kinds);
                        break;
                    case ["event", string time, string method, .. string[] text]:
                        state!.Events.Add(new(Number(time), method, string.Join(' ', text)));
                        break;
                    case [string time, ..] when state != null:
                        state.Keys.Add((Number(time), line[time.Length..]));
                        Read(new Pose(), line[time.Length..], new Pose());
                        break;
                    default:
                        throw new InvalidDataException("a pose stands before the first state");
                }
            }
            catch (Exception e) when (e is FormatException or InvalidDataException or ArgumentException or KeyNotFoundException)
            {
                throw new InvalidDataException($"{Path.GetFileName(file)}({i + 1}): {e.Message}", e);
            }
        }
    }

    private AnimationClip Build(State state)
    {
        List<(float Time, Pose Pose)> keys = [];
        Pose last = new();
        foreach ((var time, var text) in state.Keys)
        {
            var pose = new Pose();
            Read(pose, text, last);
            last = new(pose);
            foreach (var habit in _habits)
            {
                Read(pose, habit, last, adds: true);
            }
            keys.Add((time, pose));
        }
        if (state.Step)
        {
            keys.AddRange([.. keys.Select(key => (key.Time + (state.Length / 2), key.Pose.Mirrored()))]);
        }
        foreach ((_, var pose) in keys)
        {
            Read(pose, state.Kept, pose);
        }
        if (state.Loop)
        {
            keys.Add((state.Length, keys[0].Pose));
        }
        int frames = Math.Max(1, (int)MathF.Round(state.Length * AnimationClip.DefaultRate)), bones = Humans.Skeleton.Bones.Count;
        var poses = new BonePose[(frames + 1) * bones];
        var way = new BonePose[frames + 1];
        var goes = false;
        var now = new Pose();
        for (var frame = 0; frame <= frames; frame++)
        {
            Blend(keys, state.Length * frame / frames, state, now);
            now.Solve(poses.AsSpan(frame * bones, bones));
            way[frame] = new(now[Joint.Go], Quaternion.Identity, Vector3.One);
            goes |= now[Joint.Go] != Vector3.Zero;
        }
        BoneTrack[] tracks = [.. Humans.Skeleton.Bones.Select((bone,
            i) => new BoneTrack(bone.Name, i == 0 ? BoneChannels.Position | BoneChannels.Rotation : BoneChannels.Rotation))];
        // Nodes for weapons keep the turn that models give them.
        int[] moved = [.. Enumerable.Range(0, bones).Where(i => !tracks[i].Name.StartsWith("weaponNode", StringComparison.Ordinal))];
        BonePose[] kept = [.. Enumerable.Range(0, frames + 1).SelectMany(frame => moved.Select(bone => poses[(frame * bones) + bone]))];
        return new(state.Name, state.Length, state.Loop, [.. moved.Select(i => tracks[i])], kept, [.. state.Events], goes ? way : null);
    }

    /// <summary>Curves through the key poses without swinging beyond them.</summary>
    private static void Blend(List<(float Time, Pose Pose)> keys, float time, State state, Pose result)
    {
        var next = keys.FindIndex(key => key.Time > time);
        int b = next < 0 ? keys.Count - 1 : next, a = next < 0 ? b : Math.Max(0, b - 1);
        float span = keys[b].Time - keys[a].Time, t = span > 0 ? Math.Clamp((time - keys[a].Time) / span, 0, 1) : 0;
        int before = a > 0 ? a - 1 : state.Loop ? keys.Count - 2 : a, after = b + 1 < keys.Count ? b + 1 : state.Loop ? 1 : b;
        var spanBefore = a > 0 ? keys[a].Time - keys[before].Time : keys[^1].Time - keys[before].Time;
        var spanAfter = b + 1 < keys.Count ? keys[after].Time - keys[b].Time : keys[Math.Min(1, keys.Count - 1)].Time;
        for (var joint = 0; joint < Pose.JointCount; joint++)
        {
            Vector3 p0 = keys[before].Pose[(Joint)joint], p1 = keys[a].Pose[(Joint)joint], p2 = keys[b].Pose[(Joint)joint], p3 = keys[after].Pose[(Joint)joint];
            Vector3 value = default;
            for (var axis = 0; axis < 3; axis++)
            {
                var slope = p2[axis] - p1[axis];
                float start = Slope((p1[axis] - p0[axis]) * span / MathF.Max(spanBefore, 0.001f), slope),
                    end = Slope((p3[axis] - p2[axis]) * span / MathF.Max(spanAfter, 0.001f), slope);
                float t2 = t * t, t3 = t2 * t;
                value[axis] = (p1[axis] * ((2 * t3) - (3 * t2) + 1)) + (start * (t3 - (2 * t2) + t)) + (p2[axis] * ((3 * t2) - (2 * t3))) + (end * (t3 - t2));
            }
            result[(Joint)joint] = value;
        }

        static float Slope(float other, float own) =>
            other * own <= 0 ? 0 : MathF.CopySign(MathF.Min(MathF.Abs(other + own) / 2, 2.5f * MathF.Min(MathF.Abs(other), MathF.Abs(own))), own);
    }

    /// <param name="adds">Numbers add without a sign too.</param>
    private void Read(Pose pose, string text, Pose last, bool adds = false)
    {
        foreach (var part in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is [])
            {
                continue;
            }
            if (words is ["same"])
            {
                for (var joint = 0; joint < Pose.JointCount; joint++)
                {
                    pose[(Joint)joint] = last[(Joint)joint];
                }
            }
            else if (words is ["mirror"])
            {
                var mirrored = pose.Mirrored();
                for (var joint = 0; joint < Pose.JointCount; joint++)
                {
                    pose[(Joint)joint] = mirrored[(Joint)joint];
                }
            }
            else if (words.Length == 1)
            {
                Read(pose, _poses.GetValueOrDefault(words[0]) ?? throw new InvalidDataException($"there is no pose '{words[0]}'"), last);
            }
            else
            {
                var joint = Enum.TryParse(words[0], ignoreCase: true, out Joint known) ? known
                    : throw new InvalidDataException($"there is no joint '{words[0]}'");
                var value = pose[joint];
                for (var axis = 0; axis + 1 < words.Length && axis < 3; axis++)
                {
                    value[axis] = Number(words[axis + 1]) + (adds || words[axis + 1][0] == '+' ? value[axis] : 0);
                }
                pose[joint] = value;
            }
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
