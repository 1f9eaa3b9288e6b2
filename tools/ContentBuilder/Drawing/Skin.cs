/*
 * Builds the atlas named "skin", the common stock of sprites for the interface. Draw looks through
 * the class by reflection, calls the private methods whose one parameter is the recipe, and turns
 * the filled recipe into a file. Those methods register sprites by name, size, optional slice
 * border and a lambda that paints with a Brush. Helpers such as Corners, Button and Knob take the
 * Brush itself, so that related sprites share one drawing. Within a picture the calls run from
 * back to front, and many edges are just what a later, smaller shape leaves uncovered.
 */
using System.Reflection;
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The pieces that windows are made of. Sizes and borders are multiples of 4, so that they stay whole at every usual scale.</summary>
internal static partial class Skin
{
    /// <summary>
    /// Makes a new recipe, lets the methods of the class fill it, and returns the finished file.
    /// Reflection promises no order of methods, so they are sorted by name, with ordinal comparison
    /// to be free of the machine's culture. BagPieces thus runs before Bars, and Bars before
    /// Boards. Renaming a method can move its sprites to another place in the sequence.
    /// </summary>
    public static AtlasFile Draw()
    {
        var atlas = new AtlasRecipe("skin");
        // Every private method that takes just the atlas adds its sprites, whichever file it stands in.
        foreach (var add in typeof(Skin).GetMethods(BindingFlags.NonPublic | BindingFlags.Static).OrderBy(method => method.Name, StringComparer.Ordinal))
        {
            // The signature is the whole test: exactly one parameter, of type AtlasRecipe. Giving
            // such a method a second parameter silently drops its sprites, and a new method with
            // this signature needs no registration. Lambdas and local functions show up in
            // reflection as methods too, with '<' in their names, and are kept out by the last
            // condition.
            if (add.GetParameters() is [{ ParameterType: var type }] && type == typeof(AtlasRecipe) && !add.Name.Contains('<'))
            {
                // A delegate lets an exception from the method come through as it is, where Invoke
                // would wrap it. It also demands a method that returns nothing; one with a result
                // would fail here.
                add.CreateDelegate<Action<AtlasRecipe>>()(atlas);
            }
        }
        return atlas.ToFile();
    }

    private static void Frames(AtlasRecipe atlas)
    {
        // Four boxes, inset by 0, 1.5, 5 and 6.5, leave rims of 1.5, 3.5 and 1.5 around the paper.
        // The order matters, as each box covers the middle of the one before. The corner lines end
        // at 27, well inside the border of 36, and just the middle 24 pixels stretch.
        atlas.Add("frame_paper", 96, 96, 36, b =>
        {
            b.Shade(Box(0, 0, 96, 96, 10), 0x5e2018, 0x46150f);
            b.Shade(Box(1.5f, 1.5f, 93, 93, 8.5f), LacquerLight, LacquerDark);
            b.Shade(Box(5, 5, 86, 86, 6), GoldLight, GoldDark);
            b.Shade(Box(6.5f, 6.5f, 83, 83, 5), PaperLight, Paper);
            b.Line(Plaque(11, 11, 74, 74, 7), PaperEdge, 1, 0.75f);
            Corners(b, 96, 96, () => b.Line("M15 24 L15 15 L24 15 M19 27 L19 19 L27 19", Lacquer, 1.6f, 0.7f));
        });
        // The back and the inner face are slightly transparent, so a little of what lies behind
        // the window shows through. The gold bracket ends at 22, inside the border of 32.
        atlas.Add("frame_dark", 96, 96, 32, b =>
        {
            b.Fill(Box(0, 0, 96, 96, 8), 0x140e0c, 0.96f);
            b.Line(Box(1.5f, 1.5f, 93, 93, 7), GoldDark, 1.5f);
            b.Shade(Box(4, 4, 88, 88, 5), NightLight, Night, 0.98f, 0.98f);
            b.Line(Box(5, 5, 86, 86, 4), Gold, 1, 0.45f);
            Corners(b, 96, 96, () =>
            {
                b.Fill("M2 2 L22 2 L18 6 L6 6 L6 18 L2 22 Z", Gold);
                b.Line("M10 22 L10 10 L22 10", Gold, 1.4f, 0.8f);
            });
        });
        atlas.Add("frame_gold", 96, 96, 32, b =>
        {
            b.Fill(Box(0, 0, 96, 96, 10), Ink);
            b.Shade(Box(1.5f, 1.5f, 93, 93, 9), GoldLight, GoldDark);
            b.Shade(Box(4, 4, 88, 88, 7), GoldDark, Gold);
            b.Shade(Box(6, 6, 84, 84, 6), PaperLight, PaperDark);
            b.Line(Box(9.5f, 9.5f, 77, 77, 4), GoldDark, 1, 0.6f);
            Corners(b, 96, 96, () =>
            {
                b.Fill("M3 3 L26 3 C22 9 14 8 12 12 C8 14 9 22 3 26 Z", Gold);
                b.Fill(Circle(10, 10, 3.4f), Lacquer);
                b.Line(Circle(10, 10, 3.4f), GoldDark, 1);
            });
        });
        atlas.Add("panel_paper", 48, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 48, 48, 6), PaperEdge, 0.8f);
            b.Shade(Box(1, 1, 46, 46, 5), 0xfffaec, 0xf6ecd4);
        });
        atlas.Add("panel_inset", 48, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 48, 48, 6), 0xa5865a, 0.75f);
            b.Shade(Box(1, 1, 46, 46, 5), 0xd3bc90, 0xe2cfa8);
            b.Line("M6 2 L42 2", 0x8f6f45, 1.5f, 0.35f);
        });
        atlas.Add("panel_dark", 48, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 48, 48, 8), 0x1d1511, 0.9f);
            b.Line(Box(0.5f, 0.5f, 47, 47, 7.5f), Gold, 1, 0.22f);
        });
        atlas.Add("row", 48, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 48, 48, 5), PaperEdge, 0.55f);
            b.Shade(Box(1, 1, 46, 46, 4), 0xfdf6e4, 0xf0e2c2);
        });
        // Keeps the size and border of the plain row, so one can replace the other without moving
        // anything. The inset of 2 instead of 1 makes the coloured edge twice as thick.
        atlas.Add("row_selected", 48, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 48, 48, 5), Lacquer);
            b.Shade(Box(2, 2, 44, 44, 4), 0xffeebc, 0xf7d893);
        });
        atlas.Add("row_dark", 48, 48, 16, b => b.Shade(Box(0, 0, 48, 48, 5), 0x3d302a, 0x291f1b, 0.96f, 0.96f));
        atlas.Add("tip", 64, 64, 20, b =>
        {
            b.Fill(Box(0, 0, 64, 64, 7), 0x1c1412, 0.95f);
            b.Line(Box(1, 1, 62, 62, 6), Gold, 1.4f, 0.85f);
            Corners(b, 64, 64, () => b.Line("M5 13 L5 5 L13 5", GoldLight, 1.4f, 0.9f));
        });
        // The left border is wider than the right one because of the tail, which leaves the box
        // between 17 and 27. With 28 pixels held fixed the tail keeps its shape and its distance
        // from the left side, however wide the bubble grows.
        atlas.Add("bubble", 64, 64, new SliceBorder(28, 24, 24, 16), b =>
        {
            var shape = Path("M10 2 L54 2 Q62 2 62 10 L62 42 Q62 50 54 50 L27 50 L17 61 L17 50 L10 50 Q2 50 2 42 L2 10 Q2 2 10 2 Z");
            // The stroke lies half inside the shape, and the filling painted next hides that half.
            // About 1.5 of the 3 stay visible, around the tail as well.
            b.Line(shape, Ink, 3);
            b.Shade(shape, 0xfffaec, 0xf4e6c8);
        });
        // The box stops 20 short of the picture's sides to leave room for the soft edge. The
        // border of 40 covers that margin and the corners, so just the even middle 16 pixels
        // stretch.
        atlas.Add("shadow", 96, 96, 40, b => b.Shadow(Box(20, 20, 56, 56, 8), 9, 0.55f));
        atlas.Add("shadow_round", 96, 96, b => b.Glow(Circle(48, 48, 48), 48, 48, 48, Black, Black, 0.6f, 0));
        atlas.Add("banner_brush", 384, 72, new SliceBorder(96, 0, 96, 0), b =>
        {
            // A broad stroke of ink that thins out towards its ends.
            b.Fill("M8 40 C30 18 70 10 96 10 L288 10 C330 10 350 16 378 30 C356 32 352 38 370 44 C350 48 330 62 288 62 L96 62 C70 62 40 60 14 52 C30 48 26 44 8 40 Z", Ink, 0.86f);
            b.Line("M40 26 C60 18 80 16 96 16 M300 56 C324 54 336 50 346 46", Ink, 2, 0.5f);
        });
    }

    private static void Titles(AtlasRecipe atlas)
    {
        // Three names share one picture; a change here shows under all of them.
        foreach (var name in (string[])["title_bar", "jinjiechenggong", "juexingchenggong"])
        {
            atlas.Add(name, 256, 56, new SliceBorder(64, 0, 64, 0), b =>
            {
                // The tails of the ribbon are painted first, so that the plaque covers their inner
                // ends at 40 and 216.
                b.Fill("M0 18 L40 18 L40 52 L0 52 L12 35 Z M256 18 L216 18 L216 52 L256 52 L244 35 Z", 0x5b1712);
                b.Shade(Plaque(24, 2, 208, 48, 9), 0x4a120d, 0x32090a);
                b.Shade(Plaque(26, 4, 204, 44, 8), LacquerLight, LacquerDark);
                b.Line(Plaque(30.5f, 8.5f, 195, 35, 7), GoldLight, 1.4f, 0.9f);
                Knot(b, 44, 26);
                // The mirror turns x into 256 - x, so the second knot is centred on 212. A knot
                // reaches about 7 to either side of its centre, which keeps both within the
                // borders of 64.
                b.Mirrored(256, () => Knot(b, 44, 26));
            });
        }
        atlas.Add("title_dark", 256, 48, new SliceBorder(96, 0, 96, 0), b =>
        {
            // The two points are where the shading starts and ends; without them it would run
            // downwards. The left half goes from clear to 0.85 and the right half back again. Both
            // must have the same value at 128, or a step would show in the middle.
            b.Shade(Box(0, 6, 128, 36), new(0, 0), new(128, 0), Night, Night, 0, 0.85f);
            b.Shade(Box(128, 6, 128, 36), new(128, 0), new(256, 0), Night, Night, 0.85f, 0);
            // The thin gold lines follow the upper and lower edge of the band, which runs from 6
            // to 42. Taking off 0.75 centres a line of 1.5 on that edge.
            foreach (var y in (float[])[6, 42])
            {
                b.Shade(Box(0, y - 0.75f, 128, 1.5f), new(0, 0), new(128, 0), Gold, Gold, 0, 1);
                b.Shade(Box(128, y - 0.75f, 128, 1.5f), new(128, 0), new(256, 0), Gold, Gold, 1, 0);
            }
        });
        // Its borders are above and below, as the bar stretches in height. The gold edge from 58
        // to 61 and the shadow from 61 to 64 fall within the last 16 pixels and so keep their
        // thickness.
        atlas.Add("top_bar", 64, 64, new SliceBorder(0, 16, 0, 16), b =>
        {
            b.Shade(Box(0, 0, 64, 58), 0x3a2a24, 0x211714);
            b.Shade(Box(0, 58, 64, 3), GoldLight, GoldDark);
            b.Shade(Box(0, 61, 64, 3), Black, Black, 0.45f, 0);
        });
        atlas.Add("divider", 256, 8, new SliceBorder(96, 0, 96, 0), b => Divider(b, PaperEdge));
        atlas.Add("divider_gold", 256, 8, new SliceBorder(96, 0, 96, 0), b => Divider(b, Gold));
        atlas.Add("divider_vertical", 8, 128, new SliceBorder(0, 48, 0, 48), b =>
        {
            b.Shade(Box(3.25f, 0, 1.5f, 64), PaperEdge, PaperEdge, 0, 1);
            b.Shade(Box(3.25f, 64, 1.5f, 64), PaperEdge, PaperEdge, 1, 0);
        });
    }

    private static void Buttons(AtlasRecipe atlas)
    {
        (string Name, uint Light, uint Dark, uint Rim)[] kinds =
        [
            ("red", LacquerLight, 0x8f2a1e, Gold), ("jade", 0x5fb58a, 0x2c7355, GoldLight), ("paper", 0xfff4da, 0xe0c898, 0xa57f48),
            ("gold", 0xffe39a, 0xc98c2e, 0xfff0c0), ("grey", 0xb9b0a2, 0x857c70, 0xd0c8ba), ("dark", 0x5a4a43, 0x332825, Gold),
        ];
        // Six kinds, two states and two sizes make 24 sprites. The small button isn't a scaled
        // copy: it has its own rounding and borders, while the rims that Button draws stay as
        // thick as on the large one.
        foreach ((var name, var light, var dark, var rim) in kinds)
        {
            foreach (var pressed in (bool[])[false, true])
            {
                var suffix = pressed ? "_pressed" : "";
                atlas.Add($"button_{name}{suffix}", 80, 56, new SliceBorder(24, 24, 24, 24), b => Button(b, 80, 56, 9, light, dark, rim, pressed));
                atlas.Add($"button_{name}_small{suffix}", 56, 40, new SliceBorder(16, 16, 16, 16), b => Button(b, 56, 40, 6, light, dark, rim, pressed));
            }
        }
        foreach (var pressed in (bool[])[false, true])
        {
            var suffix = pressed ? "_pressed" : "";
            // The amount by which the faces below are darkened; 0 for a button at rest, so one
            // drawing serves both states.
            var shade = pressed ? 0.25f : 0;
            atlas.Add("button_round" + suffix, 72, 72, b =>
            {
                b.Fill(Circle(36, 36, 35), Ink, 0.9f);
                b.Shade(Circle(36, 36, 33), GoldLight, GoldDark);
                b.Fill(Circle(36, 36, 29.5f), Ink);
                b.Shade(Circle(36, 36, 28), Darker(0x6b5a50, shade), Darker(0x2f2521, shade));
                // A crescent between two arcs, white above and fading to nothing, which makes the
                // face look domed. Pressed, it nearly disappears, with 0.05 in place of 0.22.
                b.Shade(Path("M12 32 A24 24 0 0 1 60 32 A34 22 0 0 0 12 32 Z"), White, White, pressed ? 0.05f : 0.22f, 0);
            });
            atlas.Add("close" + suffix, 48, 48, b =>
            {
                b.Fill(Circle(24, 24, 22), Ink);
                b.Shade(Circle(24, 24, 20.5f), GoldLight, GoldDark);
                b.Shade(Circle(24, 24, 17.5f), Darker(LacquerLight, shade), Darker(LacquerDark, shade));
                // The same cross twice: the dark stroke of 6.5 shows about 1.45 on either side of
                // the pale one of 3.6, which keeps the sign readable on red.
                b.Line("M18 18 L30 30 M30 18 L18 30", 0x3d0d0a, 6.5f);
                b.Line("M18 18 L30 30 M30 18 L18 30", PaperLight, 3.6f);
            });
            atlas.Add("back" + suffix, 64, 48, b =>
            {
                var shape = Path("M24 6 L60 6 L60 42 L24 42 L4 24 Z");
                // The widest stroke goes first, then the narrower, then the face, which hides the
                // inner halves of both. What stays is about 1.2 of gold and 1.3 of ink outside it.
                // Any other order would bury the gold or let the strokes eat into the face.
                b.Line(shape, Ink, 5);
                b.Line(shape, Gold, 2.4f);
                b.Shade(shape, Darker(LacquerLight, shade), Darker(LacquerDark, shade));
                b.Line("M32 15 L23 24 L32 33 M24 24 L47 24", PaperLight, 4);
            });
        }
        (string Name, float Turn)[] arrows = [("arrow_left", 0), ("arrow_up", 90), ("arrow_right", 180), ("arrow_down", 270)];
        foreach ((var name, var turn) in arrows)
        {
            // The arrow is drawn once, pointing left, and turned clockwise around the centre of
            // the picture: 90 degrees points it up, 180 right and 270 down.
            atlas.Add(name, 32, 32, b => b.Turned(turn, 16, 16, () =>
            {
                var shape = Path("M21 5 L8 16 L21 27 L18 16 Z");
                b.Line(shape, Ink, 5);
                b.Line(shape, Gold, 1.5f);
                b.Fill(shape, GoldLight);
            }));
        }
        atlas.Add("plus", 40, 40, b => Sign(b, "M20 12 L20 28 M12 20 L28 20"));
        atlas.Add("minus", 40, 40, b => Sign(b, "M12 20 L28 20"));
    }

    private static void Tabs(AtlasRecipe atlas)
    {
        atlas.Add("tab", 80, 48, new SliceBorder(24, 16, 24, 16), b =>
        {
            // The shape runs to the lower edge of the picture, so the tab has no rim at its foot
            // and joins on to what lies beneath.
            var shape = Path("M4 48 L4 12 Q4 4 12 4 L68 4 Q76 4 76 12 L76 48 Z");
            b.Fill(shape, 0x5d4430);
            b.Shade(Path("M6 48 L6 13 Q6 6 13 6 L67 6 Q74 6 74 13 L74 48 Z"), 0xd2b98a, 0xb99a68);
        });
        // Same size and borders as the other tab, but the shape is larger within them: it starts
        // at 2 and 0 where that one starts at 4 and 4. Swapping the sprites makes the chosen tab
        // seem to step forward without a change of layout.
        atlas.Add("tab_selected", 80, 48, new SliceBorder(24, 16, 24, 16), b =>
        {
            b.Fill("M2 48 L2 10 Q2 0 12 0 L68 0 Q78 0 78 10 L78 48 Z", 0x4f140f);
            b.Shade(Path("M4 48 L4 11 Q4 2 13 2 L67 2 Q76 2 76 11 L76 48 Z"), LacquerLight, 0x97301f);
            // This path isn't closed, so no gold line crosses the open foot.
            b.Line("M9 48 L9 13 Q9 7 15 7 L65 7 Q71 7 71 13 L71 48", GoldLight, 1.4f, 0.9f);
        });
    }

    private static void Bars(AtlasRecipe atlas)
    {
        atlas.Add("bar_back", 64, 20, new SliceBorder(12, 8, 12, 8), b =>
        {
            b.Shade(Box(0, 0, 64, 20, 6), GoldDark, 0x5d3c14);
            b.Shade(Box(1.5f, 1.5f, 61, 17, 5), 0x140d0a, 0x352722);
        });
        atlas.Add("bar_thin_back", 32, 12, new SliceBorder(8, 4, 8, 4), b =>
        {
            b.Fill(Box(0, 0, 32, 12, 4), 0x120c0a, 0.85f);
            b.Line(Box(0.5f, 0.5f, 31, 11, 3.5f), Gold, 1, 0.5f);
        });
        (string Name, uint Colour)[] fills =
            [("red", 0xd2402e), ("green", 0x5aa845), ("blue", 0x3f8ecb), ("gold", 0xe5a730), ("purple", 0x9a5bc9), ("jade", Jade), ("white", 0xe9e4da)];
        foreach ((var name, var colour) in fills)
        {
            // Fixed ends of 8 leave 16 pixels to stretch. The height has no border, so the gloss
            // in the next lines grows along with the bar.
            atlas.Add($"bar_{name}", 32, 16, new SliceBorder(8, 0, 8, 0), b =>
            {
                b.Shade(Box(0, 0, 32, 16, 3.5f), Lighter(colour, 0.35f), Darker(colour, 0.3f));
                b.Shade(Box(2, 1.5f, 28, 5, 2), White, White, 0.55f, 0.08f);
            });
        }
    }

    private static void Marks(AtlasRecipe atlas)
    {
        atlas.Add("check_box", 36, 36, b =>
        {
            b.Fill(Box(2, 2, 32, 32, 6), 0x6d5236);
            b.Shade(Box(4, 4, 28, 28, 4.5f), 0xe0cba2, 0xfbf1d8);
        });
        // Has the same 36 by 36 as the box, so the two line up when laid over each other; radio
        // and radio_mark are paired in the same way. The tick passes the edge of the box on
        // purpose of its size, from 7 above to 26 below.
        atlas.Add("check_mark", 36, 36, b =>
        {
            b.Line("M8 18 L15 26 L30 7", Ink, 8);
            b.Line("M8 18 L15 26 L30 7", 0xd43b2a, 4.6f);
        });
        atlas.Add("radio", 36, 36, b =>
        {
            b.Fill(Circle(18, 18, 16), 0x6d5236);
            b.Shade(Circle(18, 18, 14), 0xe0cba2, 0xfbf1d8);
        });
        atlas.Add("radio_mark", 36, 36, b =>
        {
            b.Fill(Circle(18, 18, 9), 0x5e1710);
            // The centre of the glow lies up and to the left of the bead's own centre at 18, which
            // gives the highlight of a ball lit from that side.
            b.Glow(Circle(18, 18, 7.6f), 15.5f, 14.5f, 10, 0xf17a5c, Lacquer);
        });
        // The two tracks differ in colour alone, and the knob is a sprite of its own. As the knob
        // is 36 wide and the track 72, it fills exactly one half of the track at either end.
        atlas.Add("switch_off", 72, 36, b => Switch(b, 0x8d8172, 0x6c6156));
        atlas.Add("switch_on", 72, 36, b => Switch(b, JadeDark, Jade));
        atlas.Add("switch_knob", 36, 36, b => Knob(b, 18, 18, 15));
        atlas.Add("lock", 40, 40, b =>
        {
            // The shackle ends at 19 and the body begins at 18, so the body has to follow in order
            // to cover the open ends.
            b.Line("M13 19 L13 13 A7 7 0 0 1 27 13 L27 19", Ink, 8);
            b.Line("M13 19 L13 13 A7 7 0 0 1 27 13 L27 19", Steel, 3.5f);
            b.Piece(Box(8, 18, 24, 18, 4), Gold, 2);
            b.Fill("M20 23 A3 3 0 0 1 21.6 28 L22.4 32 L17.6 32 L18.4 28 A3 3 0 0 1 20 23 Z", Ink);
        });
        atlas.Add("hexagon", 96, 110, b =>
        {
            const string Outline = "M48 2 L94 28.5 L94 81.5 L48 108 L2 81.5 L2 28.5 Z";
            b.Fill(Outline, PaperLight);
            b.Line(Outline, GoldDark, 3);
        });
        atlas.Add("red_dot", 20, 20, b =>
        {
            b.Fill(Circle(10, 10, 9.5f), 0xfff3dc);
            b.Glow(Circle(10, 10, 7.6f), 7.5f, 6.5f, 10, 0xff7c60, 0xcf1f16);
        });
        (string Name, uint Top, uint Bottom)[] stars =
            [("star", 0xfff0a8, 0xeb9a24), ("star_red", 0xffa385, 0xd92c1c), ("star_bronze", 0xf0c9a0, 0xa8622c), ("star_silver", 0xffffff, 0x9fb0ba),
                ("star_jade", 0xc9f7b8, 0x3fa94f), ("star_purple", 0xe8c8ff, 0x8a48c8)];
        foreach ((var name, var top, var bottom) in stars)
        {
            atlas.Add(name, 32, 32, b =>
            {
                var shape = Star(16, 17, 13, 6);
                b.Line(shape, Ink, 5);
                b.Shade(shape, top, bottom);
                // Two pale wedges from the centre to the tips make the star look faceted. They
                // come last because they must lighten the shading beneath them.
                b.Fill("M16 4 L16 17 L12.4 12.2 Z M16 17 L28.4 13 L19.5 19 Z", White, 0.35f);
            });
        }
        // Uses the same star shape and picture size as the filled stars, so that one can take the
        // place of another without a jump.
        atlas.Add("star_empty", 32, 32, b =>
        {
            var shape = Star(16, 17, 13, 6);
            b.Line(shape, Ink, 4, 0.6f);
            b.Fill(shape, 0x6a5d52, 0.8f);
        });
        atlas.Add("new", 52, 28, b =>
        {
            var shape = Path("M3 3 L49 3 L44 14 L49 25 L3 25 Z");
            b.Line(shape, Ink, 3);
            b.Shade(shape, 0xff7a55, 0xbd2317);
            // The letters are strokes in a path, so the sprite needs no font. Changing the word
            // means drawing new strokes.
            b.Line("M9 19 L9 9 L15 19 L15 9 M26 9 L20 9 L20 19 L26 19 M20 14 L25 14 M30 9 L32 19 L35 12 L38 19 L40 9", PaperLight, 2.2f);
        });
    }

    private static void Inputs(AtlasRecipe atlas)
    {
        atlas.Add("input", 64, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 64, 48, 6), 0x7b5b38);
            b.Shade(Box(1.5f, 1.5f, 61, 45, 5), 0xe9d9b6, 0xfffaea);
            b.Line("M6 3 L58 3", 0x7b5b38, 2, 0.25f);
        });
        atlas.Add("input_dark", 64, 48, 16, b =>
        {
            b.Fill(Box(0, 0, 64, 48, 6), 0x100a08, 0.8f);
            b.Line(Box(1, 1, 62, 46, 5), Gold, 1.2f, 0.55f);
        });
        atlas.Add("slider_back", 48, 16, new SliceBorder(12, 4, 12, 4), b =>
        {
            b.Fill(Box(0, 0, 48, 16, 8), 0x5d4430);
            b.Shade(Box(1.5f, 1.5f, 45, 13, 6.5f), 0x8c7149, 0xc5a875);
        });
        // The filling has the same inner box as slider_back, inset by 1.5, and the same borders.
        // Laid over the back at equal size, it leaves the back's dark rim visible.
        atlas.Add("slider_fill", 48, 16, new SliceBorder(12, 4, 12, 4), b =>
        {
            b.Shade(Box(1.5f, 1.5f, 45, 13, 6.5f), LacquerLight, 0x8f2a1e);
            b.Shade(Box(5, 3, 38, 4, 2), White, White, 0.45f, 0.1f);
        });
        atlas.Add("slider_knob", 40, 40, b => Knob(b, 20, 20, 16));
        atlas.Add("scroll_track", 12, 48, new SliceBorder(4, 12, 4, 12), b => b.Fill(Box(2, 0, 8, 48, 4), 0x5d4430, 0.3f));
        atlas.Add("scroll_thumb", 12, 48, new SliceBorder(4, 12, 4, 12), b =>
        {
            b.Fill(Box(0, 0, 12, 48, 6), 0x5d1a12);
            // The two points run from left to right, so the thumb is shaded across its narrow
            // side. Its look therefore doesn't depend on how long it is stretched.
            b.Shade(Box(1.5f, 1.5f, 9, 45, 4.5f), new(0, 0), new(12, 0), LacquerLight, 0x8f2a1e);
        });
    }

    private static void ItemFrames(AtlasRecipe atlas)
    {
        // Makes the frames for levels 0 to 6, so Qualities needs at least seven entries. A level
        // takes the entry of the same number here, while the grades of Cards start from 1 and take
        // the entry before.
        for (var level = 0; level <= 6; level++)
        {
            (var light, var dark) = Qualities[level];
            var fine = level >= 4;
            atlas.Add($"frame_common_level{level}", 88, 88, 20, Frame);
            if (level > 0)
            {
                // The gear of generals has a mark at its foot.
                atlas.Add($"ico_common_fjzb{level - 1}", 88, 88, 20, b =>
                {
                    Frame(b);
                    b.Piece("M3 85 L3 68 L20 85 Z", GoldLight, 1.2f);
                });
            }

            // Shared by the plain frame and the one with a mark, so the two match except for the
            // mark. It paints the rim in the level's colours, a dark bed, a glow whose centre lies
            // a little above the middle, and then a thin line of light along the top.
            void Frame(Brush b)
            {
                b.Fill(Box(0, 0, 88, 88, 9), Ink);
                b.Shade(Box(1.5f, 1.5f, 85, 85, 8), light, dark);
                b.Fill(Box(5, 5, 78, 78, 5), Ink, 0.85f);
                b.Glow(Box(6, 6, 76, 76, 4.5f), 44, 40, 56, Mix(light, 0xfff6e0, level == 0 ? 0.5f : 0.35f), Mix(dark, Ink, 0.25f));
                b.Line("M8 7.5 L80 7.5", White, 1.5f, 0.4f);
                if (fine)
                {
                    // From level 4 upwards the corners get an ornament, tinted from the level's
                    // light colour towards gold.
                    Corners(b, 88, 88, () => b.Fill("M1.5 9 Q1.5 1.5 9 1.5 L22 1.5 L16 6 L6 6 L6 16 L1.5 22 Z", Mix(light, GoldLight, 0.65f)));
                }
            }

            atlas.Add($"frame_small_level{level}", 44, 44, 10, b =>
            {
                b.Fill(Box(0, 0, 44, 44, 6), Ink);
                b.Shade(Box(1, 1, 42, 42, 5), light, dark);
                b.Glow(Box(3.5f, 3.5f, 37, 37, 3), 22, 20, 28, Mix(light, 0xfff6e0, 0.35f), Mix(dark, Ink, 0.25f));
            });
            atlas.Add($"portrait_round_{level}", 88, 88, b =>
            {
                // A ring around an empty middle, so a portrait beneath stays visible. The ink
                // reaches from 34.5 to 43.5, just inside the picture's half width of 44, and the
                // coloured stroke lies within it.
                b.Line(Circle(44, 44, 39), Ink, 9);
                b.Line(Circle(44, 44, 39), level == 0 ? Gold : light, 5.5f);
                b.Line(Circle(44, 44, 40.6f), White, 1, 0.45f);
                b.Line(Circle(44, 44, 35.6f), dark, 1.2f);
            });
        }
        atlas.Add("frame_common_plus", 88, 88, 20, b =>
        {
            b.Fill(Box(0, 0, 88, 88, 9), 0x6d5236, 0.8f);
            b.Shade(Box(2, 2, 84, 84, 7.5f), 0xcdb384, 0xe4d0a6);
            b.Line("M44 30 L44 58 M30 44 L58 44", 0x8d6c42, 7, 0.75f);
        });
        foreach (var steps in (int[])[1, 2, 3])
        {
            // Laid over a general's frame: a bead for each step within his colour.
            atlas.Add($"frame_common_plus{steps}", 88, 88, b =>
            {
                for (var i = 0; i < steps; i++)
                {
                    // Centres the row of beads on 44, 15 apart: one bead stands at 44, two at 36.5
                    // and 51.5, three at 29, 44 and 59. The 2f matters, since whole division would
                    // put a pair at 44 and 59.
                    var bead = Circle(44 + ((i - ((steps - 1) / 2f)) * 15), 81, 5);
                    b.Line(bead, Ink, 3);
                    b.Shade(bead, GoldLight, Gold);
                }
            });
        }
        atlas.Add("frame_common_suipian", 88, 88, b =>
        {
            // The mark of a fragment, laid over an item's frame.
            var shape = Path("M4 62 L14 58 L18 66 L26 64 L26 74 L34 78 L30 84 L10 84 Q4 84 4 78 Z");
            b.Line(shape, Ink, 3);
            b.Shade(shape, 0xfff0bb, 0xd39a35);
        });
        atlas.Add("slot", 88, 88, 20, b =>
        {
            b.Fill(Box(0, 0, 88, 88, 9), 0x8a6b45, 0.7f);
            b.Shade(Box(2, 2, 84, 84, 7.5f), 0xbfa578, 0xd9c398);
            b.Line("M8 3.5 L80 3.5", 0x5d4430, 2, 0.3f);
        });
        atlas.Add("slot_dark", 88, 88, 20, b =>
        {
            b.Fill(Box(0, 0, 88, 88, 9), 0x0f0a08, 0.65f);
            b.Line(Box(1, 1, 86, 86, 8), Gold, 1.4f, 0.45f);
        });
        // The box is 88 wide like a slot, and the 4 pixels around it make room for the thick
        // stroke. Centred over a slot, the line follows the slot's edge.
        atlas.Add("slot_selected", 96, 96, 24, b =>
        {
            b.Line(Box(4, 4, 88, 88, 10), GoldDark, 6);
            b.Line(Box(4, 4, 88, 88, 10), 0xfff1b4, 3);
            Corners(b, 96, 96, () => b.Line("M4 22 L4 14 Q4 4 14 4 L22 4", GoldLight, 6));
        });
        // The disc's radius of 38 falls within the ink of the round portrait frames, so a frame
        // laid over it hides its edge.
        atlas.Add("portrait_back", 88, 88, b => b.Glow(Circle(44, 44, 38), 44, 36, 42, 0xe9d6ac, 0x8d7350));
    }

    private static void Hud(AtlasRecipe atlas)
    {
        atlas.Add("stick", 192, 192, b =>
        {
            b.Fill(Circle(96, 96, 92), Black, 0.28f);
            b.Line(Circle(96, 96, 92), PaperLight, 2.5f, 0.6f);
            b.Line(Circle(96, 96, 60), PaperLight, 1.2f, 0.3f);
            for (var side = 0; side < 4; side++)
            {
                // One arrowhead, drawn at the top, is turned by 0, 90, 180 and 270 degrees, which
                // gives the four directions the same shape and distance from the centre.
                b.Turned(side * 90, 96, 96, () => b.Fill("M96 13 L106 25 L96 21 L86 25 Z", PaperLight, 0.8f));
            }
        });
        atlas.Add("stick_knob", 88, 88, b =>
        {
            b.Fill(Circle(44, 44, 42), Ink, 0.7f);
            b.Shade(Circle(44, 44, 40), GoldLight, GoldDark, 0.95f, 0.95f);
            b.Shade(Circle(44, 44, 35), 0x6d5a50, 0x2f2521);
            // A square turned by 45 degrees becomes a diamond; its tips reach about 18 from the
            // centre, well inside the dark disc of 35.
            b.Turned(45, 44, 44, () => b.Line(Box(31, 31, 26, 26, 3), Gold, 2, 0.8f));
            b.Fill(Circle(44, 44, 6), Gold);
        });
        atlas.Add("skill", 96, 96, b =>
        {
            b.Fill(Circle(48, 48, 47), Ink, 0.75f);
            b.Shade(Circle(48, 48, 45), GoldLight, GoldDark);
            b.Fill(Circle(48, 48, 40.5f), Ink);
            b.Glow(Circle(48, 48, 39), 48, 36, 44, 0x7d685c, 0x2d2320);
        });
        // Has the same centre and radius of 39 as the button's inner face, so it darkens the face
        // and leaves the gold rim bright.
        atlas.Add("skill_cover", 96, 96, b => b.Fill(Circle(48, 48, 39), 0x0d0806, 0.68f));
        atlas.Add("skill_ready", 96, 96, b =>
        {
            // A wide faint stroke under a narrow bright one looks like a glow. The bright one runs
            // from 41.3 to 43.7, on the gold rim, which lies between 40.5 and 45.
            b.Line(Circle(48, 48, 42.5f), 0xffd25a, 5, 0.35f);
            b.Line(Circle(48, 48, 42.5f), 0xfff4c2, 2.4f);
        });
        (string Name, uint Colour)[] points = [("map_blue", 0x4aa6ea), ("map_green", 0x6ccb52), ("map_red", 0xe2452f), ("map_yellow", 0xf5c33b),
            ("map_white", 0xf7f2e4)];
        foreach ((var name, var colour) in points)
        {
            atlas.Add(name, 16, 16, b =>
            {
                b.Fill(Circle(8, 8, 7), Ink);
                b.Glow(Circle(8, 8, 5.4f), 6.5f, 6, 7, Lighter(colour, 0.6f), colour);
            });
        }
        atlas.Add("map_player", 28, 28, b =>
        {
            var shape = Path("M14 3 L23 24 L14 19 L5 24 Z");
            b.Line(shape, Ink, 4);
            b.Shade(shape, 0xfff3b0, 0xf0a322);
        });
        // The seven bands of a boss's life, the last one first; two names for the two kinds of map.
        uint[] bands = [0xd2402e, 0xe07a2a, 0xe5b230, 0x6cab45, 0x3fa08a, 0x3f7ecb, 0x9a5bc9];
        for (var band = 0; band < bands.Length; band++)
        {
            var colour = bands[band];
            foreach (var stem in (string[])["progress bar_fight_", "bosshp"])
            {
                // The sum needs its brackets: without them the digits would be joined as text, and
                // the first band would be called "bosshp01" instead of "bosshp1".
                atlas.Add(stem + (band + 1), 32, 16, new SliceBorder(8, 0, 8, 0), b =>
                {
                    b.Shade(Box(0, 0, 32, 16, 2.5f), Lighter(colour, 0.35f), Darker(colour, 0.3f));
                    b.Shade(Box(2, 1.5f, 28, 5, 2), White, White, 0.5f, 0.06f);
                });
            }
        }
        atlas.Add("fuwen_kuang", 88, 88, b =>
        {
            b.Piece("M44 4 L80 24 L80 64 L44 84 L8 64 L8 24 Z", 0x6d7396, 2);
            b.Glow(Path("M44 11 L74 28 L74 60 L44 77 L14 60 L14 28 Z"), 44, 44, 40, 0x4a5070, 0x242840);
        });
        foreach (var name in (string[])["ico_head_weizhi", "ico_head_unkown"])
        {
            atlas.Add(name, 80, 80, b =>
            {
                b.Fill("M14 80 C14 58 26 52 40 52 C54 52 66 58 66 80 Z", 0x5d5048);
                b.Fill(Circle(40, 32, 19), 0x5d5048);
                // The last stroke is a tenth of a unit long, so what shows is its rounded ends:
                // the dot of the question mark. The dot among the digits is made in the same way.
                b.Line("M34 27 C34 18 47 19 46 27 C45 33 40 33 40 38 M40 44.5 L40.1 44.5", PaperDark, 5);
            });
        }
    }

    /// <summary>Digits drawn with a broad brush, for damage, levels and combos: "num_gold_7".</summary>
    private static void Digits(AtlasRecipe atlas)
    {
        (string Name, string Strokes, int Width)[] glyphs =
        [
            ("0", "M14 6 C6 6 5 14 5 20 C5 27 7 34 14 34 C21 34 23 27 23 20 C23 13 21 6 14 6 Z", 28),
            ("1", "M7 12 L14 6 L14 34", 20), ("2", "M6 13 C7 4 22 4 22 13 C22 20 8 26 6 34 L23 34", 28),
            ("3", "M6 8 C12 4 21 5 21 12 C21 18 15 19 12 19 C17 19 22 21 22 27 C22 35 10 36 5 31", 28),
            ("4", "M17 34 L17 6 L5 25 L24 25", 28), ("5", "M21 6 L8 6 L7 18 C13 14 22 16 22 25 C22 35 10 36 5 31", 28),
            ("6", "M20 6 C11 8 6 16 6 25 C6 36 22 36 22 26 C22 17 9 16 6 25", 28), ("7", "M5 7 L22 7 C16 15 12 24 11 34", 26),
            ("8", "M14 19 C5 16 5 6 14 6 C23 6 23 16 14 19 C3 22 4 34 14 34 C24 34 25 22 14 19 Z", 28),
            ("9", "M22 15 C22 4 6 4 6 14 C6 23 19 24 22 15 C22 25 17 32 9 34", 28),
            ("plus", "M14 12 L14 30 M5 21 L23 21", 28), ("minus", "M6 21 L20 21", 26), ("x", "M6 14 L20 31 M20 14 L6 31", 26),
            ("percent", "M8 8 A3.5 3.5 0 1 0 8.1 8 Z M22 7 L8 33 M22 25 A3.5 3.5 0 1 0 22.1 25 Z", 30),
            ("dot", "M7 33 L7.1 33", 14), ("slash", "M16 6 L6 36", 22),
        ];
        (string Name, uint Top, uint Bottom)[] tones =
            [("white", 0xffffff, 0xe6dcc8), ("gold", 0xfff2a8, 0xf09a1e), ("red", 0xffa385, 0xd92c1c), ("jade", 0xc9f7b8, 0x3fa94f),
                ("blue", 0xc8ecff, 0x3b8fd6)];
        // Each of the five tones gets all sixteen signs, which makes 80 sprites. They share a
        // height of 40 but have their own widths, so a narrow 1 takes 20 pixels and a 0 takes 28.
        foreach ((var tone, var top, var bottom) in tones)
        {
            foreach ((var glyph, var strokes, var width) in glyphs)
            {
                atlas.Add($"num_{tone}_{glyph}", width, 40, b =>
                {
                    b.Line(strokes, Ink, 8.5f);
                    // The tone runs between the fixed heights 4 and 36, not over the extent of the
                    // sign. Low signs such as the dot therefore have the same colour as the foot
                    // of the digits beside them. The ink beneath, wider by 3.9, leaves an edge of
                    // nearly 2.
                    b.ShadeLine(Path(strokes), 4.6f, 4, 36, top, bottom);
                });
            }
        }
        // Large, for counting down.
        foreach ((var glyph, var strokes, var width) in glyphs[1..10])
        {
            // At four times the size a height of 40 fills the 160, and half of the new width is
            // width * 2, which centres the digit on 64. A width of 28 spans 8 to 120, and the 1
            // spans 24 to 104.
            atlas.Add($"bg_{glyph}", 128, 160, b => b.Placed(64 - (width * 2), 0, 4, () =>
            {
                b.Line(strokes, Ink, 7.5f);
                // Picks the gold tone by its place in the table, so the order of the tones matters
                // too.
                b.ShadeLine(Path(strokes), 5.4f, 4, 36, tones[1].Top, tones[1].Bottom);
            }));
        }
    }

    private static void Plain(AtlasRecipe atlas)
    {
        atlas.Add("white", 8, 8, 0, b => b.Fill(Box(0, 0, 8, 8), White));
        atlas.Add("white_round", 32, 32, 12, b => b.Fill(Box(0, 0, 32, 32, 8), White));
        atlas.Add("white_circle", 64, 64, b => b.Fill(Circle(32, 32, 32), White));
        atlas.Add("white_disc", 256, 256, b => b.Fill(Circle(128, 128, 128), White));
        atlas.Add("white_ring", 64, 64, b => b.Line(Circle(32, 32, 29), White, 5));
        // The colour is white at both ends and just the opacity falls, from 1 in the centre to 0
        // at the rim, so the edge doesn't turn grey.
        atlas.Add("white_glow", 64, 64, b => b.Glow(Circle(32, 32, 32), 32, 32, 32, White, White, 1, 0));
        // They grow denser in the direction of their name.
        atlas.Add("fade_down", 8, 64, b => b.Shade(Box(0, 0, 8, 64), White, White, 0, 1));
        // Shading runs downwards unless two points say otherwise; these make it run from left to
        // right. The next sprite keeps the points and swaps the opacities.
        atlas.Add("fade_right", 64, 8, b => b.Shade(Box(0, 0, 64, 8), new(0, 0), new(64, 0), White, White, 0, 1));
        atlas.Add("fade_left", 64, 8, b => b.Shade(Box(0, 0, 64, 8), new(0, 0), new(64, 0), White, White, 1, 0));
    }

    /// <summary>Draws a corner's ornament, made for the top left, at all four corners.</summary>
    private static void Corners(Brush b, float width, float height, Action draw)
    {
        // Runs the drawing four times: as it is, mirrored for the top right, then both again under
        // a half turn for the lower corners. In a 96 by 96 picture the point (10, 10) also lands
        // at (86, 10), (86, 86) and (10, 86). The width and height must be those of the picture,
        // or the copies miss its corners.
        draw();
        b.Mirrored(width, draw);
        b.Turned(180, width / 2, height / 2, () =>
        {
            draw();
            b.Mirrored(width, draw);
        });
    }

    /// <summary>
    /// Paints a button at whatever size is asked for, from ink to rim to face. The insets are fixed
    /// numbers, so rims are equally thick on large and small buttons. The rounding shrinks with
    /// each layer, down to round - 3 for the innermost line, so round should be more than 3; the
    /// callers pass 9 and 6.
    /// </summary>
    private static void Button(Brush b, float width, float height, float round, uint light, uint dark, uint rim, bool pressed)
    {
        b.Fill(Box(0, 0, width, height, round + 1), Ink, 0.95f);
        // Takes 3 from the width but 4.5 from the height, which leaves 1.5 of ink above and 3
        // below, like a shadow at the foot. At a height of 56 the rim ends at 53 and the face at
        // 51.
        b.Shade(Box(1.5f, 1.5f, width - 3, height - 4.5f, round), Lighter(rim, 0.25f), Darker(rim, 0.35f));
        var face = Box(3.5f, 3.5f, width - 7, height - 8.5f, round - 1.5f);
        if (pressed)
        {
            // Swaps the shading, with the dark colour above, and leaves out the gloss, so the face
            // looks pushed in.
            b.Shade(face, Darker(dark, 0.2f), Darker(light, 0.12f));
        }
        else
        {
            b.Shade(face, light, dark);
            // The gloss covers 0.42 of the height less 8, so at a height of 56 it is about 20 tall
            // and ends near 25.
            b.Shade(Box(5.5f, 4.5f, width - 11, (height - 8) * 0.42f, round - 2), White, White, 0.32f, 0.04f);
        }
        b.Line(Box(6.5f, 6.5f, width - 13, height - 14.5f, round - 3), rim, 1, 0.4f);
    }

    /// <summary>
    /// Makes the small square plate for plus and minus, with the sign given as a path in the
    /// picture's 40 units. It shares its name with the helper for marks over heads, and the
    /// arguments decide which one is called.
    /// </summary>
    private static void Sign(Brush b, string sign)
    {
        b.Fill(Box(1, 1, 38, 38, 8), Ink);
        b.Shade(Box(3, 3, 34, 33, 6), GoldLight, GoldDark);
        b.Shade(Box(5, 5, 30, 29, 5), LacquerLight, 0x8f2a1e);
        b.Line(sign, PaperLight, 4.5f);
    }

    private static void Knot(Brush b, float x, float y)
    {
        // Turns the squares around their own centre, so they become diamonds without leaving (x,
        // y). Another pivot would move the knot as well.
        b.Turned(45, x, y, () =>
        {
            b.Fill(Box(x - 5, y - 5, 10, 10, 1.5f), GoldLight);
            b.Fill(Box(x - 2.5f, y - 2.5f, 5, 5, 1), Lacquer);
        });
    }

    private static void Divider(Brush b, uint colour)
    {
        // The line reaches full strength at 100 and stays so up to its end at 118. Its partner
        // starts at 138 and begins to fade at 156, the mirror image in a width of 256. The gap
        // between them is for the diamonds, which are painted last, over the ends of the lines.
        b.Shade(Box(0, 3.25f, 118, 1.5f), new(0, 0), new(100, 0), colour, colour, 0, 1);
        b.Shade(Box(138, 3.25f, 118, 1.5f), new(156, 0), new(256, 0), colour, colour, 1, 0);
        b.Fill("M128 0 L132 4 L128 8 L124 4 Z M119 2 L121 4 L119 6 L117 4 Z M137 2 L139 4 L137 6 L135 4 Z", colour);
    }

    private static void Switch(Brush b, uint top, uint bottom)
    {
        b.Fill(Box(0, 2, 72, 32, 16), Ink, 0.9f);
        b.Shade(Box(2, 4, 68, 28, 14), top, bottom);
    }

    /// <summary>
    /// Draws a round knob with an ink edge 1.5 wider than the given radius, so the picture needs
    /// that much room around it. The inner disc is 3.5 smaller, so the radius must be larger than
    /// that. Its shading runs from dark to light, against that of the outer disc, and makes the
    /// middle look hollowed.
    /// </summary>
    private static void Knob(Brush b, float x, float y, float radius)
    {
        b.Fill(Circle(x, y, radius + 1.5f), Ink);
        b.Shade(Circle(x, y, radius), 0xfff1c0, GoldDark);
        b.Shade(Circle(x, y, radius - 3.5f), Gold, GoldLight);
    }
}
