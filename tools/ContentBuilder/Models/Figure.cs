using System.Globalization;

namespace ContentBuilder;

/// <summary>
/// A person in one line: a name, the build, then hair and clothes by the names of <see cref="Wardrobe"/>, each with its colours behind ":":
/// <code>monster/guard man topknot armour:steel/red skirt:8a3324 boots right=sword_01_01 moves=soldier</code>
/// "face=" names one of the <see cref="Faces"/> and "skin=" a colour, also for what clothes leave bare; without them the name chooses a face that fits
/// the build. "fine" turns cloth into silk. <see cref="Costumes"/> have no build.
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

    /// <summary>What tells builds apart as black shapes. Breadths are those of a slender man, 1; legs and trunk also have a length.</summary>
    private static readonly Dictionary<string, Build> s_builds = new()
    {
        ["man"] = new(1, 1.17f, ["plain", "keen", "stern", "gentle", "rough", "tired"])
        {
            Neck = 1.15f,
            Shoulders = 1.24f,
            Chest = 1.14f,
            Waist = 1.04f,
            Arms = 1.2f,
            Legs = 1.1f
        },
        ["slim"] = new(1.01f, 1.15f, ["gentle", "keen", "sly", "plain"]) { Shoulders = 1.04f },
        ["stout"] = new(0.96f, 1.18f, ["round", "merry"])
        {
            Neck = 1.3f,
            Shoulders = 1.16f,
            Chest = 1.26f,
            Waist = 1.5f,
            Hips = 1.34f,
            Arms = 1.25f,
            Legs = 1.22f,
            Leg = 0.94f
        },
        ["woman"] = new(0.95f, 1.2f, ["fair", "proud", "soft", "bright"])
        {
            Neck = 0.86f,
            Shoulders = 0.9f,
            Chest = 0.94f,
            Waist = 0.84f,
            Hips = 1.06f,
            Arms = 0.86f,
            Legs = 0.96f
        },
        ["girl"] = new(0.87f, 1.26f, ["bright", "lass"])
        {
            Neck = 0.84f,
            Shoulders = 0.84f,
            Chest = 0.9f,
            Waist = 0.88f,
            Arms = 0.86f,
            Legs = 0.92f,
            Leg = 0.95f
        },
        ["child"] = new(0.74f, 1.72f, ["boy", "lass", "imp"])
        {
            Neck = 0.9f,
            Shoulders = 0.92f,
            Chest = 1.02f,
            Waist = 1.14f,
            Hips = 1.08f,
            Arms = 1.12f,
            Legs = 1.16f,
            Leg = 0.72f,
            Trunk = 0.84f
        },
        ["old"] = new(0.93f, 1.2f, ["wise", "frail"]) { Neck = 0.94f, Shoulders = 0.98f, Chest = 0.98f, Waist = 1.1f, Arms = 0.94f, Leg = 0.95f },
        ["granny"] = new(0.86f, 1.16f, ["granny"]) { Neck = 0.9f, Shoulders = 0.94f, Chest = 1.04f, Waist = 1.26f, Hips = 1.2f, Arms = 0.95f, Leg = 0.93f },
        ["big"] = new(1.18f, 1.07f, ["fierce", "lordly", "stern"])
        {
            Neck = 1.55f,
            Shoulders = 1.5f,
            Chest = 1.44f,
            Waist = 1.34f,
            Hips = 1.22f,
            Arms = 1.55f,
            Legs = 1.36f,
            Leg = 0.94f
        },
    };

    /// <summary>Its bones, which have grown with the build.</summary>
    public Skeleton Bones => Shape.Bones;

    /// <summary>How far the whole body has to move for its feet to stand on the ground, at its size 1.</summary>
    public float Lift => Humans.Ankle - Bones.Bones[Humans.Skeleton.IndexOf(Humans.Of(1, "Foot"))].At.Y;

    public static Figure Read(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length < 2 || !s_builds.TryGetValue(words[1], out var build))
        {
            throw new InvalidDataException($"'{line}' names no build");
        }
        var skin = Colour(Option("skin") is { Length: > 0 } tone ? tone : "bare");
        var hairdo = words.FirstOrDefault(Wardrobe.IsHairdo) ?? "topknot";
        var hasHat = words.Any(Wardrobe.IsHat);
        var shape = new Shape(Humans.Skeleton) { IsPainted = true, IsFine = words.Contains("fine"), Hair = Piece(hairdo).A };
        Faces.Make(shape, Option("face") is { Length: > 0 } face ? face : build.Faces[words[0].Sum(letter => letter) % build.Faces.Length], skin, build.Neck);
        // Arms are bare where no sleeve covers them.
        string[] bare = words.Any(Wardrobe.IsSleeve) ? ["hands:skin"] : ["hands:skin", "arms:skin"];
        foreach (var word in bare.Concat(words.Skip(2).Where(w => !w.Contains('=') && w != "fine" && !(hasHat && Wardrobe.IsHairdo(w)))))
        {
            (var a, var b, var c, var make) = Piece(word);
            make(shape, a, b, c);
        }
        if (hasHat)
        {
            Wardrobe.UnderHat(shape, hairdo);
        }
        shape.Grow(build.GrowthOf);
        return new(words[0], shape, build.Size, Option("right"), Option("left"), Option("moves"));

        (uint A, uint B, uint C, Wardrobe.Piece Make) Piece(string word)
        {
            var parts = word.Split(':');
            if (!Wardrobe.Pieces.TryGetValue(parts[0], out var piece))
            {
                throw new InvalidDataException($"there is no piece of clothing '{parts[0]}'");
            }
            uint[] colours = parts.Length < 2 ? [] : [.. parts[1].Split('/').Select(name => name == "skin" ? skin : Colour(name))];
            return (colours.Length > 0 ? colours[0] : piece.A, colours.Length > 1 ? colours[1] : piece.B, colours.Length > 2 ? colours[2] : piece.C,
                piece.Make);
        }

        string Option(string name) => words.FirstOrDefault(w => w.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..] ?? "";
    }

    public static uint Colour(string name) =>
        s_colours.TryGetValue(name, out var colour) || uint.TryParse(name, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out colour)
            ? colour
            : throw new InvalidDataException($"'{name}' is no colour");

    /// <summary>How the parts of a body differ from a slender man's.</summary>
    private sealed record Build(float Size, float Head, string[] Faces)
    {
        /// <summary>Hands that hold something read better from afar.</summary>
        private const float Hand = 1.25f;

        public float Neck { get; init; } = 1;

        public float Shoulders { get; init; } = 1;

        public float Chest { get; init; } = 1;

        public float Waist { get; init; } = 1;

        public float Hips { get; init; } = 1;

        public float Arms { get; init; } = 1;

        public float Legs { get; init; } = 1;

        /// <summary>How long legs are.</summary>
        public float Leg { get; init; } = 1;

        /// <summary>How long trunk and arms are.</summary>
        public float Trunk { get; init; } = 1;

        public Vector3 GrowthOf(string bone) => bone.Split(' ')[^1] switch
        {
            _ when bone is Humans.Head or Humans.Hair => new(Head),
            _ when bone is Humans.Neck => Vector3.One,
            _ when bone is Humans.Chest => new(Chest, Trunk, 1 + ((Chest - 1) * 0.7f)),
            _ when bone is Humans.Waist => new(Waist, Trunk, Waist),
            _ when bone is Humans.Hips => new(Hips, Trunk, Hips),
            "Clavicle" => new(Shoulders, 1, 1 + ((Shoulders - 1) * 0.6f)),
            "UpperArm" or "Forearm" => new(Arms, Trunk, Arms),
            "Hand" => new(Hand),
            "Thigh" or "Calf" => new(Legs, Leg, Legs),
            "Foot" or "Toe0" => new(Legs, 1, 1 + ((Legs - 1) * 0.5f)),
            _ when Humans.Skirt.Contains(bone) => new(Hips, Leg, Hips),
            _ when bone is Humans.Cape or Humans.CapeEnd => new(1, (Leg + Trunk) / 2, 1 + ((Chest - 1) * 0.7f)),
            _ => new(1, (Leg + Trunk) / 2, 1),
        };
    }
}
