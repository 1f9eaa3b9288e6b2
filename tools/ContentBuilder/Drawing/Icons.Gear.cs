using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>What heroes and generals wear and wield: three shapes of each thing, in the colours of its maker ("ico_helmet_tiger").</summary>
internal static partial class Icons
{
    private enum Craft
    {
        Homely,
        Soldiers,
        Splendid,
    }

    private sealed record Make(string Name, Craft Craft, uint Cloth, uint Metal, uint Trim, Action<Brush>? Crest = null, bool IsForGenerals = false);

    /// <summary>The common signs ("ico_helmet") look like what a captain has.</summary>
    private static readonly Make s_captain = new("captain", Craft.Soldiers, Lacquer, Steel, Gold);

    private static readonly Make[] s_makes =
    [
        new("village", Craft.Homely, 0xd2b98c, WoodLight, 0xa5603a),
        new("militia", Craft.Homely, 0x6688a2, SteelDark, 0xe6d8b4),
        new("ranger", Craft.Soldiers, 0x4d8a4a, Bronze, 0xd9c48a),
        s_captain,
        new("tiger", Craft.Splendid, 0xe58a2c, 0x4d4540, GoldLight, b =>
        {
            b.Piece(Circle(13, 15, 8), 0xe58a2c, 2.4f);
            b.Fill(Circle(13, 15, 4), Ink);
        }),
        new("phoenix", Craft.Splendid, 0xd0304e, 0xf0b440, 0xffe9b0, b => b.Piece("M32 16 C24 12 12 12 6 2 C19 0 27 4 32 10 Z", 0xf0703a, 2.2f)),
        new("dragon", Craft.Splendid, 0x167f86, 0xa9e0cc, Gold, b => b.Rod("M20 18 C12 15 9 9 10 2 M12 11 L4 8", GoldLight, 3.4f, 2)),

        new("sergeant", Craft.Soldiers, 0x47609a, 0x8d97a2, Steel, IsForGenerals: true),
        new("crane", Craft.Splendid, 0xf4f1ea, 0x4a5262, LacquerLight, b => b.Piece("M12 30 C2 24 0 10 4 1 C8 8 16 10 20 18 Z", PaperLight, 2.2f), true),
        new("bear", Craft.Splendid, 0x7c4a2a, 0xb98a5c, PaperLight, b => b.Piece(Circle(12, 15, 9), 0x7c4a2a, 2.4f), true),
    ];

    private static readonly (string Name, Action<Brush, Make> Draw, bool IsForGenerals)[] s_gear =
    [
        ("helmet", Helmet, true), ("armour", Armour, true), ("belt", Belt, true), ("cloak", Cloak, true), ("boots", Boots, true), ("knife", Blade, true),
        ("pads", Pads, false), ("gloves", Gloves, false), ("greave", Greaves, false),
        ("staff", Staff, false), ("twin_blades", Twins, false), ("bow", Bow, false), ("pike", Pike, false),
    ];

    private static readonly (string Name, Action<Brush> Draw)[] Gear =
    [
        .. s_gear.Select(thing => (thing.Name, (Action<Brush>)(b => thing.Draw(b, s_captain)))),
        .. s_gear.SelectMany(thing => s_makes.Where(make => !make.IsForGenerals || thing.IsForGenerals)
            .Select(make => ($"{thing.Name}_{make.Name}", (Action<Brush>)(b => thing.Draw(b, make))))),
        .. "knife staff twin_blades bow pike".Split(' ').Select<string, (string, Action<Brush>)>(weapon => ("token_" + weapon, b => Token(b, weapon))),
        ("old_boot", b =>
        {
            b.Piece("M16 4 L36 7 L34 34 C46 36 57 42 58 52 L57 57 L12 57 C15 40 13 22 16 4 Z", 0x7d6a4c);
            b.Piece("M57 49 L63 42 L61 58 L50 57 Z", 0x7d6a4c, 2);
            b.Line("M22 14 L30 18 M22 18 L30 14 M21 24 L30 28 M21 28 L30 24", PaperLight, 2);
            b.Piece("M8 55 L59 55 L58 61 L8 61 Z", Ink, 1);
            b.Line("M14 6 C4 14 10 26 4 36 M38 8 C46 12 42 20 48 26", 0x4f9a50, 4.4f);
            b.Piece("M40 42 L48 44 L44 51 L37 48 Z", 0xb98a5c, 1.6f);
        }),
        ("sandals", b => Both(b, () =>
        {
            b.Turned(8, 16, 32, () =>
            {
                b.Piece("M16 4 C28 4 29 18 27 32 C26 44 28 60 16 60 C4 60 6 44 5 32 C3 18 4 4 16 4 Z", 0xe0b866);
                b.Line("M8 40 L24 40 M9 47 L23 47 M10 54 L22 54 M7 33 L25 33", 0xa87c34, 1.6f);
                b.Rod("M16 12 C8 18 7 24 6 30 M16 12 C24 18 25 24 26 30", Lacquer, 3.2f, 1.6f);
            });
        })),
    ];

    /// <summary>A wooden tablet with the sign of a weapon.</summary>
    private static void Token(Brush b, string weapon)
    {
        b.Line("M32 0 L32 8", Lacquer, 4);
        b.Piece("M14 6 L50 6 L60 16 L60 50 L50 61 L14 61 L4 50 L4 16 Z", 0xd9b070);
        b.Line("M16 11 L48 11 L55 18 L55 48 L48 56 L16 56 L9 48 L9 18 Z", Lacquer, 2);
        b.Placed(11, 12, 0.66f, () => DrawOne(weapon, b));
    }

    private static void Helmet(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            Both(b, () => b.Piece("M8 36 L5 54 Q13 62 21 52 L22 36 Z", Darker(make.Cloth, 0.25f), 2.6f));
            b.Piece("M8 42 C4 22 16 10 32 10 C48 10 60 22 56 42 Q32 32 8 42 Z", make.Cloth);
            b.Line("M32 12 L32 32 M20 15 C14 22 13 29 14 36 M44 15 C50 22 51 29 50 36", Darker(make.Cloth, 0.4f), 1.8f);
            b.Piece("M6 38 Q32 26 58 38 L57 47 Q32 36 7 47 Z", make.Trim, 2.2f);
            b.Piece(Circle(32, 9, 5), make.Trim, 2.2f);
            return;
        }
        if (make.Crest is { } crest)
        {
            Both(b, () => crest(b));
        }
        else
        {
            b.Piece("M30 14 C26 4 38 -1 44 6 C38 4 35 8 35 14 Z", make.Cloth, 2.5f);
        }
        b.Piece("M8 40 C4 50 8 58 14 60 L20 46 L44 46 L50 60 C56 58 60 50 56 40 Z", Darker(make.Cloth, 0.35f), 2.8f);
        b.Piece("M10 42 C8 22 18 12 32 12 C46 12 56 22 54 42 Z", make.Metal);
        b.Line("M20 38 C19 26 22 18 27 14 M44 38 C45 26 42 18 37 14", Darker(make.Metal, 0.4f), 1.6f);
        b.Piece("M7 38 Q32 28 57 38 L56 46 Q32 36 8 46 Z", make.Trim, 2.2f);
        if (make.Craft == Craft.Splendid)
        {
            b.Piece("M32 16 L41 30 L32 45 L23 30 Z", make.Cloth, 2);
            b.Fill(Circle(32, 30, 3.4f), make.Trim);
        }
        else
        {
            b.Piece(Circle(32, 36, 4.6f), make.Cloth, 1.6f);
        }
    }

    private static void Pads(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            Both(b, () =>
            {
                b.Piece("M30 18 C18 6 2 16 3 38 C4 54 28 54 31 42 Z", make.Cloth);
                b.Line("M6 28 C14 33 22 32 30 27 M5 39 C14 44 22 43 30 38 M17 15 C14 26 14 38 16 49", Darker(make.Cloth, 0.35f), 1.8f);
            });
            b.Rod("M23 20 Q32 30 41 20", make.Trim, 3.6f, 1.8f);
            return;
        }
        Both(b, () =>
        {
            if (make.Craft == Craft.Splendid)
            {
                b.Piece("M4 28 C-2 16 0 6 6 0 C8 8 16 10 24 12 Z", make.Trim, 2.4f);
            }
            b.Piece("M30 12 C14 2 2 14 3 34 L7 56 Q18 62 29 54 L31 28 Z", make.Craft == Craft.Splendid ? make.Metal : make.Cloth);
            b.Line("M5 32 Q17 38 30 31 M6 43 Q18 49 29 42", make.Trim, 2.2f);
            b.Line("M7 24 C9 14 18 9 28 14", Darker(make.Cloth, 0.35f), 2);
            if (make.Craft == Craft.Splendid)
            {
                b.Piece("M17 18 L25 30 L17 42 L9 30 Z", make.Cloth, 1.8f);
            }
        });
        b.Piece(Circle(32, 20, 6.5f), make.Trim, 2);
    }

    private static void Cloak(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            b.Piece("M21 10 Q32 17 43 10 L47 16 C48 30 51 40 56 52 L46 50 L39 56 L32 50 L24 56 L18 50 L8 52 C13 40 16 30 17 16 Z", make.Cloth);
            b.Line("M25 20 C25 32 22 40 18 48 M32 18 L32 48 M40 20 C40 26 41 30 42 33", Darker(make.Cloth, 0.35f), 2);
            b.Turned(12, 42, 38, () =>
            {
                b.Piece(Box(36, 33, 12, 11, 1), make.Trim, 1.6f);
                b.Line("M38 36 L38 41 M46 36 L46 41", PaperLight, 1.4f);
            });
            b.Rod("M22 11 Q32 19 42 11 M33 16 L37 25 M31 16 L27 25", make.Trim, 3, 1.8f);
            return;
        }
        const string Shape = "M22 8 Q32 14 42 8 L46 14 C48 32 54 46 60 56 Q50 62 44 56 Q38 63 32 57 Q26 63 20 56 Q14 62 4 56 C10 46 16 32 18 14 Z";
        b.Piece(Shape, make.Cloth);
        b.Line("M26 18 C26 34 24 44 20 54 M38 18 C38 34 40 44 44 54 M32 18 L32 55", Darker(make.Cloth, 0.35f), 2);
        if (make.Craft == Craft.Splendid)
        {
            b.Inside(Path(Shape), () => b.Line("M2 53 Q14 57 20 50 Q26 58 32 51 Q38 58 44 50 Q50 57 62 53", make.Metal, 6));
            b.Piece("M20 4 Q32 13 44 4 L52 14 L48 18 L50 24 L42 21 L38 26 L32 22 L26 26 L22 21 L14 24 L16 18 L12 14 Z", Lighter(make.Trim, 0.35f), 2);
            b.Piece(Circle(32, 14, 4.6f), make.Cloth, 1.8f);
            return;
        }
        b.Piece(Box(20, 7, 24, 7, 3), make.Trim, 2);
        b.Piece(Circle(32, 13, 4.2f), Darker(make.Cloth, 0.35f), 1.6f);
    }

    private static void Armour(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            const string Coat = "M18 9 L26 7 L38 7 L46 9 L60 25 L51 34 L47 30 L50 59 L14 59 L17 30 L13 34 L4 25 Z";
            b.Piece(Coat, make.Cloth);
            b.Inside(Path(Coat),
                () => b.Line("M4 20 L44 60 M14 12 L60 58 M26 6 L60 40 M60 20 L20 60 M50 12 L4 58 M38 6 L4 40", Darker(make.Cloth, 0.28f), 1.4f));
            b.Line("M26 8 L38 28 L38 58 M38 8 L32 18", make.Trim, 4.2f);
            b.Piece(Box(15, 37, 34, 7, 2), make.Trim, 2);
            return;
        }
        var isSplendid = make.Craft == Craft.Splendid;
        if (isSplendid)
        {
            Both(b, () => b.Piece("M20 8 C10 2 2 8 0 20 L8 33 L18 24 Z", make.Trim, 2.4f));
        }
        b.Piece("M16 10 L24 6 Q32 13 40 6 L48 10 L60 22 L52 32 L48 28 L50 58 Q32 64 14 58 L16 28 L12 32 L4 22 Z", make.Cloth);
        for (var row = 0; row < 4; row++)
        {
            float y = 27 + (row * 8);
            b.Line(FormattableString.Invariant($"M17 {y} Q21 {y + 5} 25 {y} Q28.5 {y + 5} 32 {y} Q35.5 {y + 5} 39 {y} Q43 {y + 5} 47 {y}"),
                isSplendid ? make.Metal : make.Trim, 2);
        }
        if (isSplendid)
        {
            b.Piece(Circle(32, 26, 11), make.Metal, 2.2f);
            b.Piece(Star(32, 26, 8, 4, 6), make.Trim, 1.2f);
            b.Piece(Box(14, 43, 36, 6, 2), make.Trim, 2);
            return;
        }
        b.Piece(Circle(32, 20, 6), make.Trim, 1.6f);
        b.Line("M8 21 L14 27 M56 21 L50 27", make.Trim, 2.4f);
    }

    private static void Gloves(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            b.Piece("M20 58 L17 42 C8 36 4 27 9 24 C14 22 17 28 20 30 C17 10 24 4 33 4 C44 4 49 12 47 40 L45 58 Z", make.Cloth);
            b.Line("M27 12 C25 20 26 26 27 32 M37 11 L37 24", Darker(make.Cloth, 0.35f), 1.8f);
            b.Piece(Box(16, 44, 32, 9, 3), make.Trim, 2.2f);
            return;
        }
        const string Hand =
            "M20 60 L16 40 C8 34 6 26 10 24 C14 23 17 28 20 30 L19 10 Q22 5 26 10 L27 7 Q31 2 34 7 L35 8 Q39 5 42 10 L43 14 Q47 13 48 18 L47 38 L44 60 Z";
        var isSplendid = make.Craft == Craft.Splendid;
        b.Piece(Hand, isSplendid ? make.Metal : WoodLight);
        b.Line("M26 12 L27 26 M34 10 L34 26 M42 14 L41 27", isSplendid ? Darker(make.Metal, 0.5f) : WoodDark, 1.8f);
        b.Piece(isSplendid ? "M10 42 L54 42 L46 60 L19 60 Z" : "M15 44 L48 44 L46 60 L19 60 Z", make.Cloth, 2.2f);
        b.Line("M18 50 L46 50", Lighter(make.Trim), 2.6f);
        if (isSplendid)
        {
            b.Piece("M33 24 L42 34 L33 44 L24 34 Z", make.Trim, 2);
            b.Fill(Circle(33, 34, 3.4f), make.Cloth);
        }
    }

    private static void Belt(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            b.Rod("M30 38 C24 46 26 54 20 62 M35 38 C40 46 36 54 42 62", make.Cloth, 5.5f, 2.4f);
            b.Line("M5 24 C14 42 50 42 59 24", Ink, 16);
            b.Line("M5 24 C14 42 50 42 59 24", make.Cloth, 10);
            b.Line("M8 24 L12 34 M15 29 L20 38 M42 39 L46 29 M50 34 L54 25", Darker(make.Cloth, 0.4f), 2.2f);
            b.Piece(Box(23, 28, 18, 16, 6), make.Trim, 2.4f);
            return;
        }
        var isSplendid = make.Craft == Craft.Splendid;
        if (isSplendid)
        {
            Both(b, () => b.Piece("M10 34 L20 40 L17 60 L11 54 L5 58 Z", make.Metal, 2.2f));
        }
        b.Line("M6 26 C14 44 50 44 58 26", Ink, 19);
        b.Line("M6 26 C14 44 50 44 58 26", make.Cloth, 13);
        b.Line("M7 21 C16 36 48 36 57 21 M5 31 C14 49 50 49 59 31", make.Trim, 1.6f);
        if (isSplendid)
        {
            b.Piece(Star(32, 39, 18, 12, 8), make.Trim, 2.4f);
            b.Piece(Circle(32, 39, 7.5f), make.Cloth, 1.8f);
            b.Fill(Circle(30, 37, 2.4f), White, 0.8f);
            return;
        }
        b.Piece(Box(20, 28, 24, 21, 5), make.Trim, 2.6f);
        b.Piece(Box(26, 33, 12, 11, 3), make.Cloth == Lacquer ? Jade : make.Cloth, 1.6f);
    }

    private static void Greaves(Brush b, Make make) => Both(b, () =>
    {
        if (make.Craft == Craft.Homely)
        {
            b.Piece("M6 8 Q17 3 28 8 L25 56 Q17 61 10 56 Z", make.Cloth);
            b.Line("M8 18 L27 11 M8 28 L27 21 M9 38 L26 31 M10 48 L26 41", Darker(make.Cloth, 0.35f), 2);
            b.Rod("M8 15 Q17 19 27 14 M11 51 Q17 54 24 50", make.Trim, 3, 1.6f);
            return;
        }
        var isSplendid = make.Craft == Craft.Splendid;
        b.Piece("M6 17 L28 17 L25 57 Q17 63 10 57 Z", make.Metal);
        b.Line("M17 26 L17 56", Darker(make.Metal, 0.4f), 2);
        b.Line("M8 32 L27 32 M10 46 L26 46", isSplendid ? make.Cloth : make.Cloth == Lacquer ? Wood : make.Cloth, isSplendid ? 5 : 3.4f);
        b.Piece(isSplendid ? Star(17, 15, 15, 9, 6) : Circle(17, 14, 10), make.Trim, 2.4f);
        if (isSplendid)
        {
            b.Piece(Circle(17, 15, 5), make.Cloth, 1.6f);
        }
    });

    private static void Boots(Brush b, Make make)
    {
        if (make.Craft == Craft.Homely)
        {
            void Shoe()
            {
                b.Piece("M12 24 L32 24 C34 34 54 34 57 48 L57 52 L8 52 C8 42 12 34 12 24 Z", make.Cloth);
                b.Piece("M7 51 L58 51 L58 57 L7 57 Z", PaperLight, 1.8f);
                b.Rod("M12 26 L32 26", make.Trim, 4, 1.8f);
                b.Line("M38 38 L34 46 M45 41 L42 47", Darker(make.Cloth, 0.4f), 2);
            }
            b.Placed(6, -13, 0.86f, Shoe);
            b.Placed(0, 7, 0.92f, Shoe);
            return;
        }
        var leather = make == s_captain ? Wood : make.Cloth;
        b.Mirrored(64, () => b.Placed(6, -2, 0.9f, () => Boot(b, make, Darker(leather, 0.3f))));
        b.Placed(2, 6, 0.92f, () => Boot(b, make, leather));
    }

    private static void Boot(Brush b, Make make, uint leather)
    {
        var isSplendid = make.Craft == Craft.Splendid;
        b.Piece(isSplendid ? "M12 4 L34 4 L34 34 C44 38 52 38 58 28 C62 36 60 48 54 54 L10 54 C12 38 12 20 12 4 Z"
            : "M12 4 L34 4 L34 34 C44 38 54 40 56 50 L56 54 L10 54 C12 38 12 20 12 4 Z", leather);
        b.Piece("M9 53 L57 53 L57 59 L9 59 Z", Ink, 1);
        b.Piece("M10 3 L36 3 L36 13 L10 13 Z", make.Trim, 2.2f);
        if (isSplendid)
        {
            b.Piece("M17 18 L29 18 L29 36 L23 42 L17 36 Z", make.Metal, 1.8f);
            return;
        }
        b.Line("M34 34 C30 38 24 38 20 36", Darker(leather, 0.45f), 2);
    }

    private static void Blade(Brush b, Make make) => b.Turned(40, 32, 32, () =>
    {
        if (make.Craft == Craft.Homely)
        {
            b.Rod("M31 42 L31 62", make.Metal, 5, 2.5f);
            b.Piece("M25 44 L24 4 L42 -2 C44 12 43 30 38 44 Z", Steel, 2.5f);
            b.Line("M39 4 C40 18 39 30 36 40", SteelDark, 1.6f);
            b.Line("M28 48 L34 50 M28 54 L34 56", make.Trim, 2.6f);
            return;
        }
        var isSplendid = make.Craft == Craft.Splendid;
        b.Rod("M30 46 L30 60", isSplendid ? make.Cloth : WoodDark, 4.5f, 2.5f);
        if (isSplendid)
        {
            b.Piece("M24 44 L24 31 L18 27 L24 23 L24 16 L19 11 L26 9 C29 3 35 0 42 -3 C43 14 41 28 38 44 Z", make.Metal, 2.5f);
            b.Line("M32 40 L32 20 C33 13 35 8 38 4", make.Cloth, 3.4f);
            b.Piece("M16 41 Q31 49 46 41 L47 48 Q31 55 15 48 Z", make.Trim, 2.5f);
            b.Piece(Circle(30, 63, 5), make.Trim, 2.2f);
            return;
        }
        b.Piece("M26 44 L26 18 C26 8 32 2 42 -2 C41 12 38 22 36 44 Z", make.Metal, 2.5f);
        b.Line("M30 41 L30 19 C30 12 33 8 37 4", Darker(make.Metal, 0.4f), 1.5f);
        b.Piece(Box(21, 42, 20, 6, 2.5f), make.Trim, 2.5f);
        b.Line("M30 60 C34 64 40 60 42 64", make.Cloth, 3.5f);
    });

    private static void Staff(Brush b, Make make) => b.Turned(45, 32, 32, () =>
    {
        if (make.Craft == Craft.Homely)
        {
            b.Rod("M32 70 C30 50 35 38 32 24 C30 14 40 10 40 4 M32 26 C28 20 24 18 22 13", make.Name == "village" ? Wood : make.Cloth, 5, 2.5f);
            b.Piece("M40 6 C46 0 52 4 52 12 C46 14 41 12 40 6 Z", JadeLight, 2);
            b.Piece(Star(21, 11, 8, 5), make.Name == "village" ? 0xf2a0b0u : make.Trim, 2);
            b.Line("M29 46 L36 44 M29 50 L36 48", make.Trim, 2.6f);
            return;
        }
        var isSplendid = make.Craft == Craft.Splendid;
        b.Rod(isSplendid ? "M32 20 L32 72" : "M32 -8 L32 72", make.Cloth, 6, 2.5f);
        foreach (var y in isSplendid ? (float[])[28, 36, 58, 66] : [-8, 2, 56, 66])
        {
            b.Piece(Box(27, y, 10, 6, 2), make.Trim, 1.8f);
        }
        if (isSplendid)
        {
            b.Piece("M32 27 C14 26 11 6 25 -4 C20 6 24 15 32 16 C40 15 44 6 39 -4 C53 6 50 26 32 27 Z", make.Metal, 2.4f);
            b.Piece(Circle(32, 5, 8), make.Cloth == PaperLight ? make.Trim : Lighter(make.Cloth, 0.25f), 2.2f);
            b.Fill(Circle(29, 2, 2.6f), White, 0.85f);
        }
    });

    private static void Twins(Brush b, Make make)
    {
        void One() => b.Turned(38, 32, 32, () =>
        {
            switch (make.Craft)
            {
                case Craft.Homely:
                    b.Piece("M25 42 L25 8 Q26 3 32 2 L41 2 L41 42 Z", Steel, 2.4f);
                    b.Fill(Circle(36, 9, 2.2f), Ink);
                    b.Rod("M33 45 L33 61", make.Metal == WoodLight ? Wood : make.Cloth, 5.5f, 2.3f);
                    break;
                case Craft.Soldiers:
                    b.Piece("M28 44 L28 16 C28 6 32 0 38 -4 C39 10 37 28 35 44 Z", make.Metal, 2.4f);
                    b.Piece(Box(23, 42, 17, 5, 2), make.Trim, 2.2f);
                    b.Rod("M31 49 L31 60", make == s_captain ? Jade : make.Cloth, 4.5f, 2.3f);
                    break;
                default:
                    b.Piece("M27 44 C20 28 22 8 44 -6 C42 4 46 10 38 20 C35 28 36 36 36 44 Z", make.Metal, 2.4f);
                    b.Line("M31 38 C27 26 29 14 37 6", make.Cloth, 3);
                    b.Piece("M20 40 Q31 47 43 40 L43 47 Q31 53 20 47 Z", make.Trim, 2.2f);
                    b.Rod("M31 51 L31 61", make.Cloth, 4.5f, 2.3f);
                    break;
            }
        });
        One();
        b.Mirrored(64, One);
    }

    private static void Bow(Brush b, Make make)
    {
        var isSplendid = make.Craft == Craft.Splendid;
        var limbs = make.Craft == Craft.Homely ? "M44 4 C22 10 20 24 20 32 C20 40 22 54 44 60"
            : isSplendid ? "M54 8 C48 0 40 4 38 10 C22 12 26 24 20 32 C26 40 22 52 38 54 C40 60 48 64 54 56" : "M50 8 C40 8 20 12 20 32 C20 52 40 56 50 56";
        b.Line(make.Craft == Craft.Homely ? "M44 4 L44 60" : isSplendid ? "M52 8 L52 56" : "M50 8 L50 56", 0xe8dfcf, 1.8f);
        b.Line(limbs, Ink, isSplendid ? 12 : 10);
        b.Line(limbs, make.Craft == Craft.Homely ? make.Metal : make.Cloth, isSplendid ? 7 : 5);
        if (isSplendid)
        {
            b.Line("M39 10 C30 12 28 18 27 22 M39 54 C30 52 28 46 27 42", make.Metal, 3);
            b.Piece("M20 24 L27 32 L20 40 L13 32 Z", make.Trim, 2);
        }
        else
        {
            b.Line("M21 25 C19.5 30 19.5 34 21 39", make.Trim, 6);
        }
        b.Rod("M10 32 L52 32", WoodLight, 2, 1.8f);
        b.Piece("M2 32 L13 26 L11 32 L13 38 Z", isSplendid ? make.Metal : Steel, 2);
        b.Piece("M46 32 L51 27 L58 27 L54 32 L58 37 L51 37 Z", isSplendid ? Lighter(make.Cloth, 0.4f) : 0xf0ece2, 1.8f);
    }

    /// <summary>A spear behind its shield.</summary>
    private static void Pike(Brush b, Make make)
    {
        var isSplendid = make.Craft == Craft.Splendid;
        b.Turned(42, 32, 32, () =>
        {
            b.Rod("M32 8 L32 76", make.Craft == Craft.Homely ? WoodLight : WoodDark, 4, 2.4f);
            b.Piece("M25 10 C22 16 25 20 23 25 L32 21 L41 25 C39 20 42 16 39 10 Z", make.Craft == Craft.Homely ? make.Trim : make.Cloth, 2.2f);
            b.Piece(isSplendid ? "M32 -11 C39 -5 43 2 37 11 L27 11 C21 2 25 -5 32 -11 Z" : "M32 -14 C37 -6 39 2 36 10 L28 10 C25 2 27 -6 32 -14 Z",
                make.Craft == Craft.Homely ? Steel : make.Metal, 2.4f);
        });
        b.Placed(-1, 14, 0.78f, () =>
        {
            if (make.Craft == Craft.Homely)
            {
                b.Piece(Circle(30, 32, 27), make.Metal == WoodLight ? Wood : make.Cloth);
                b.Line("M21 8 L21 56 M30 6 L30 58 M39 8 L39 56", Ink, 1.8f, 0.6f);
                b.Piece(Circle(30, 32, 8), make.Trim, 2.2f);
                return;
            }
            b.Piece(isSplendid ? "M32 0 C40 10 52 4 60 8 C58 22 62 44 32 64 C2 44 6 22 4 8 C12 4 24 10 32 0 Z"
                : "M32 4 C42 9 50 10 56 10 C58 34 50 52 32 61 C14 52 6 34 8 10 C14 10 22 9 32 4 Z", make.Trim);
            b.Piece("M32 11 C40 15 45 16 50 16 C51 34 45 47 32 54 C19 47 13 34 14 16 C19 16 24 15 32 11 Z", make.Cloth, 1.5f);
            b.Piece(isSplendid ? Star(32, 32, 13, 7, 6) : Star(32, 32, 11, 5, 8), isSplendid ? make.Metal : make.Trim, 1.5f);
        });
    }
}
