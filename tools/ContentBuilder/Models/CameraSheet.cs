/*
 * Turns a text sheet of camera moves into one model for each rig line, with a camera node whose
 * flights are animation states. Read takes the lines in order and gathers moves and their keys
 * until the next rig line or the end, when Finish hands them to the latest rig. Order therefore
 * matters: a move belongs to the rig above it, and a key to the move above it.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// Cameras that move by themselves, written down as text:
/// <code>
/// rig Player/Hero/name 34                       a camera below Prefab/, with its vertical opening in degrees
/// move idle 8 loop                              a move and its seconds; it may have several names: "move a b 2.6"
/// 0    0 1.2 5   0 1 0                          time, where the camera stands, and what it looks at
/// </code>
/// </summary>
internal static class CameraSheet
{
    private const string Eye = "camera";

    public static IEnumerable<(string Name, ModelFile Model)> Read(string file)
    {
        List<(string, ModelFile)> rigs = [];
        List<(string[] Names, float Length, bool Loop, List<(float Time, Vector3 Place, Vector3 Goal)> Keys)> moves = [];
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            var words = text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                switch (words)
                {
                    case []:
                        break;
                    case ["rig", string name, string opening]:
                        Finish();
                        rigs.Add((name, NewRig(opening)));
                        break;
                    // Has to stand before the next case, which would take "loop" for the length.
                    case ["move", .. string[] names, string length, "loop"]:
                        moves.Add((names, Number(length), true, []));
                        break;
                    case ["move", .. string[] names, string length]:
                        moves.Add((names, Number(length), false, []));
                        break;
                    default:
                        // Anything else must be numbers: a misspelt word fails in Number, a line
                        // of fewer than seven on the index, and a key with no move since the last
                        // rig on moves[^1]. The catch below adds file and line to each.
                        float[] numbers = [.. words.Select(Number)];
                        moves[^1].Keys.Add((numbers[0], new(numbers[1], numbers[2], numbers[3]), new(numbers[4], numbers[5], numbers[6])));
                        break;
                }
            }
            catch (Exception e) when (e is FormatException or ArgumentOutOfRangeException or IndexOutOfRangeException)
            {
                throw new InvalidDataException($"{Path.GetFileName(file)}({number}): {e.Message}", e);
            }
        }
        Finish();
        return rigs;

        void Finish()
        {
            if (moves.Count > 0)
            {
                rigs[^1].Item2.States =
                    [.. moves.SelectMany(move => move.Names.Select(name => new AnimationState(name, Build(name, move.Length, move.Loop, move.Keys))))];
                moves.Clear();
            }
        }
    }

    private static ModelFile NewRig(string opening)
    {
        ModelFile model = new();
        int root = Assembly.Add(model, "rig", -1), eye = Assembly.Add(model, Eye, root);
        model.Nodes[eye].Components.Add(("Camera", [("FieldOfView", opening), ("Near", "0.1"), ("Far", "400")]));
        // Off until a move in the world asks for it.
        model.Nodes[eye].Components.Add(("PostprocessChainBehavior", [("Chain", "main"), ("Enabled", "no")]));
        return model;
    }

    private static AnimationClip Build(string name, float length, bool loop, List<(float Time, Vector3 Place, Vector3 Goal)> keys)
    {
        var clip = new ClipBuilder(name, length, loop);
        // A loop gets its first key again at its end, so that it closes without a jump: in a loop
        // of 8 seconds the key of time 0 returns at 8.
        foreach ((var time, var place, var goal) in loop ? [.. keys, keys[0] with { Time = length }] : keys)
        {
            var way = goal - place;
            // Turns +Z towards the goal. Pitch is negated because a positive turn about X tips +Z
            // down: from 0 1.2 5 to 0 1 0, yaw is 180 degrees and pitch about 2.3, downwards.
            float yaw = MathF.Atan2(way.X, way.Z), pitch = -MathF.Atan2(way.Y, MathF.Sqrt((way.X * way.X) + (way.Z * way.Z)));
            clip.Position(Eye, time, place).Rotation(Eye, time, Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0));
        }
        return clip.Build();
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
