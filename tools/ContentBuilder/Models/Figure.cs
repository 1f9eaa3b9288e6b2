using System.Globalization;
using System.Numerics;
using Engine;

namespace ContentBuilder;

/// <summary>
/// A person in one line: a name, the build, then hair and clothes by the names of <see cref="Wardrobe"/>, each with its colours behind ":":
/// <code>monster/guard man topknot armour:steel/red skirt:8a3324 boots right=sword_01_01 moves=soldier</code>
/// "face=" names one of the <see cref="Faces"/> and "skin=" a colour; without them the name chooses a face that fits the build.
/// </summary>
/// <param name="Name">Where the model goes below Prefab/.</param>
/// <param name="Shape">Body and clothes.</param>
/// <param name="Size">1 is a grown man.</param>
/// <param name="Right">The weapon in the right hand; empty for none.</param>
/// <param name="Left">The weapon in the left hand.</param>
/// <param name="Moves">The sheet of its animation states; empty when others provide them.</param>
internal sealed record Figure(string Name, Shape Shape, float Size, string Right, string Left, string Moves)
{
    private static readonly Dictionary<string, uint> s_colours = new()
    {
        ["red"] = 0xb23a2a,
        ["darkred"] = 0x7a2018,
        ["gold"] = 0xdba63f,
        ["steel"] = 0x98a4ac,
        ["iron"] = 0x66707a,
        ["jade"] = 0x3f9470,
        ["blue"] = 0x3a6a94,
        ["navy"] = 0x2b3f5c,
        ["sky"] = 0x7fb0cc,
        ["green"] = 0x5d8a4e,
        ["olive"] = 0x77794a,
        ["brown"] = 0x6d4c33,
        ["leather"] = 0x8a5a36,
        ["black"] = 0x2b2422,
        ["white"] = 0xf3ead6,
        ["cream"] = 0xe8d8b4,
        ["grey"] = 0x9a9285,
        ["purple"] = 0x74538f,
        ["pink"] = 0xdf9a9a,
        ["orange"] = 0xd98238,
        ["yellow"] = 0xe6bf55,
        ["silver"] = 0xc9d0d4,
        ["hair"] = 0x2e2320,
        ["bare"] = 0xe6b490,
        ["tan"] = 0xcc9668,
    };

    /// <summary>Head size, height, breadth and usual faces of each build.</summary>
    private static readonly Dictionary<string, (float Head, float Size, float Breadth, string[] Faces)> s_builds = new()
    {
        ["man"] = (1.12f, 1, 1.06f, ["plain", "keen", "stern", "merry", "bold"]),
        ["woman"] = (1.14f, 0.95f, 0.97f, ["fair", "proud", "bright"]),
        ["girl"] = (1.24f, 0.84f, 0.97f, ["bright"]),
        ["child"] = (1.4f, 0.66f, 1, ["bright", "merry"]),
        ["old"] = (1.14f, 0.94f, 1, ["wise"]),
        ["big"] = (1.04f, 1.18f, 1.24f, ["fierce", "stern"]),
    };

    public static Figure Read(string line)
    {
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2 || !s_builds.TryGetValue(words[1], out (float Head, float Size, float Breadth, string[] Faces) build))
        {
            throw new InvalidDataException($"'{line}' names no build");
        }
        var shape = new Shape(Humans.Skeleton);
        string skin = Option("skin") is { Length: > 0 } tone ? tone : "bare";
        Faces.Make(shape, Option("face") is { Length: > 0 } face ? face : build.Faces[words[0].Sum(letter => letter) % build.Faces.Length], Colour(skin));
        foreach (string word in words.Skip(2).Where(w => !w.Contains('=')).Prepend("hands:" + skin))
        {
            string[] parts = word.Split(':');
            if (!Wardrobe.Pieces.TryGetValue(parts[0], out (uint A, uint B, uint C, Wardrobe.Piece Make) piece))
            {
                throw new InvalidDataException($"there is no piece of clothing '{parts[0]}'");
            }
            uint[] colours = parts.Length < 2 ? [] : [.. parts[1].Split('/').Select(Colour)];
            piece.Make(shape, colours.Length > 0 ? colours[0] : piece.A, colours.Length > 1 ? colours[1] : piece.B, colours.Length > 2 ? colours[2] : piece.C);
        }
        // Large heads and hands read better from afar.
        shape.Swell(Humans.Head, build.Head).Swell(Humans.Of(1, "Hand"), 1.25f).Swell(Humans.Of(-1, "Hand"), 1.25f);
        shape.Broaden(build.Breadth);
        return new(words[0], shape, build.Size, Option("right"), Option("left"), Option("moves"));

        string Option(string name) => words.FirstOrDefault(w => w.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..] ?? "";
    }

    public static uint Colour(string name) =>
        s_colours.TryGetValue(name, out uint colour) || uint.TryParse(name, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out colour)
            ? colour
            : throw new InvalidDataException($"'{name}' is no colour");
}
