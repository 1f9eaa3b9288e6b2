/*
 * Turns command words into named nodes and hands them to Viewer.Save for one picture. Words with
 * "=" and no space are options; the others become models in the order given. Still models come
 * from Read and Dress, while a word with "@" also fetches a controller through States and adds one
 * posed copy per moment. The framing is settled after the loop, because its defaults depend on
 * whether such a word was met.
 */
using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// Draws built models into one picture. Names are paths in the output folder and may end in "*"; a figure can hold weapons and show an
/// animation state as eight moments:
/// <code>look build/content out.png yaw=150 "Prefab/monster/npc_*"
/// look build/content out.png Prefab/Player/Hero/male_buyi+dadao_01_05@male_dadao/attack01
/// look build/content out.png "guard man topknot tunic:red boots"</code>
/// The last one is a <see cref="Figure"/> that nobody has built yet. "@content/states/elder.txt/idle" shows it with states of that kind.
/// </summary>
internal static class Look
{
    private const int Moments = 8;

    public static void Save(string folder, string picture, string[] words)
    {
        // The first match wins, and a missing option gives the usual value. Text that is no number
        // throws.
        float Option(string name, float usual) =>
            words.FirstOrDefault(w => w.StartsWith(name + "=", StringComparison.Ordinal)) is { } word
                ? float.Parse(word[(name.Length + 1)..], CultureInfo.InvariantCulture) : usual;
        Folders.Set(folder, folder);
        List<(string, Node)> models = [];
        var moves = false;
        // A figure's description may hold a "=" of its own, as in "moves=elder", so a space in the
        // word outweighs it.
        foreach (var word in words.Where(w => !w.Contains('=') || w.Contains(' ')))
        {
            string[] parts = word.Split('@'), names = parts[0].Contains(' ') ? [parts[0]] : parts[0].Split('+');
            if (parts.Length == 1 && !word.Contains(' '))
            {
                var pattern = names[0] + ModelFile.Extension;
                var below = Path.Combine(folder, Path.GetDirectoryName(pattern)!);
                models.AddRange(Directory.GetFiles(below, Path.GetFileName(pattern)).Order(StringComparer.Ordinal).Select(file =>
                    (Path.GetFileNameWithoutExtension(file), Dress(Read(file), folder, names))));
                continue;
            }
            var shown = parts[0].Contains(' ') ? Assembly.Person(Figure.Read(parts[0])).ToTemplate(parts[0].Split(' ')[0].Split('/')[^1])
                : Dress(Read(Path.Combine(folder, names[0] + ModelFile.Extension)), folder, names);
            if (parts.Length == 1)
            {
                models.Add((shown.Name, shown));
                continue;
            }
            moves = true;
            // "content/states/elder.txt/idle" splits into the controller
            // "content/states/elder.txt" and the state "idle". The last part may also be "*" or a
            // list such as "idle,walk".
            var wanted = parts[1].Split('/');
            var controller = States(folder, string.Join('/', wanted[..^1]));
            foreach (var state in controller.States.Where(state => wanted[^1] == "*" || wanted[^1].Split(',').Contains(state.Name)))
            {
                for (var i = 0; i < Moments; i++)
                {
                    // A loop ends where it began, so it is cut into eighths, 0 to 0.875. Other
                    // states are cut into sevenths, so that the eighth moment reaches 1, which
                    // Play gets as 0.999, just short of the end.
                    var time = i / (Moments - (state.Loop ? 0f : 1f));
                    // Posing changes the nodes, so moments that shared one figure would all show
                    // the last pose.
                    var copy = shown.Copy();
                    var animator = copy.Get<Animator>()!;
                    animator.RootMotion = false;
                    animator.Controller = controller;
                    animator.Play(state.Name, time * 0.999f);
                    animator.Evaluate();
                    models.Add(($"{state.Name} {time * state.Length:0.00}", copy));
                }
            }
        }
        // Moving figures get one fixed box, whatever "frame=" says. Otherwise "frame=3 foot=1"
        // gives x and z from -1.5 to 1.5 and y from 1 to 4.
        Bounds? frame = moves ? new Bounds(new(-0.85f, 0, -0.85f), new(0.85f, 2.1f, 0.85f)) : Option("frame", 0) is > 0 and float size
            ? new Bounds(new(-size / 2, Option("foot", 0), -size / 2), new(size / 2, Option("foot", 0) + size, size / 2)) : null;
        Viewer.Save(models, picture, (int)Option("cell", moves ? 190 : 256), (int)Option("columns", moves ? Moments : 6), Option("yaw", 150),
            Option("pitch", 8), frame);
    }

    private static AnimationController States(string folder, string name)
    {
        if (name.EndsWith(".txt", StringComparison.Ordinal))
        {
            return new(name, StateSheet.Read([name]));
        }
        using var clips = File.OpenRead(Path.Combine(folder, "Prefab/AnimatorController", name + ClipFile.Extension));
        return ClipFile.Read(clips, "");
    }

    private static Node Read(string file)
    {
        using var stream = File.OpenRead(file);
        return ModelFile.Read(stream).ToTemplate(Path.GetFileNameWithoutExtension(file));
    }

    /// <summary>Puts the first weapon into the right hand and the second into the left.</summary>
    private static Node Dress(Node figure, string folder, string[] names)
    {
        // Zip stops at the shorter side, so a third weapon is left out. An empty name keeps a hand
        // free: "male_buyi++dadao_01_05" arms the left alone.
        foreach ((var name, var hand) in names.Skip(1).Zip((string[])["weaponNodeRight", "weaponNodeLeft"]))
        {
            if (name.Length > 0 && figure.FindDeep(hand) is { } node)
            {
                Read(Path.Combine(folder, "Prefab/Weapon", name + ModelFile.Extension)).Copy(node);
            }
        }
        return figure;
    }
}
