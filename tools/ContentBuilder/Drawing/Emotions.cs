/*
 * Builds the "chat" atlas: one numbered face for each row of a table, then a short run of hearts
 * and stars. Draw walks the table and hands the atlas recipe a name, a size and a drawing callback
 * for each picture. The callback of a face goes to Face, which paints head, eyes and mouth in that
 * order and ends by calling More for the extra sign. The words in the table are plain strings
 * matched in the switches and tests of Face and More, so a word added to a row needs a matching
 * case there.
 */
using static ContentBuilder.Brush;
using static ContentBuilder.Palette;

namespace ContentBuilder;

/// <summary>The faces of the chat: "emotion_01" and so on, each put together from eyes, a mouth and something more.</summary>
internal static class Emotions
{
    /// <summary>
    /// The place of a row is its number: the first row becomes "emotion_01", so a row put in the
    /// middle renames the rows after it, while one added at the end leaves the names before it
    /// alone. A misspelt word raises no error: unknown eyes become plain pupils, and an unknown
    /// mouth or extra draws nothing.
    /// </summary>
    private static readonly (string Eyes, string Mouth, string More)[] s_faces =
    [
        ("open", "smile", ""), ("happy", "grin", "blush"), ("happy", "open", "tear"), ("wink", "smile", ""), ("heart", "open", "blush"), ("star", "grin", ""),
        ("closed", "smile", "blush"), ("open", "flat", "sweat"), ("sad", "sad", "tear"), ("closed", "sad", "flood"), ("angry", "sad", ""),
        ("angry", "open", "anger"),
        ("wide", "round", ""), ("wide", "open", "sweat"), ("dizzy", "wave", ""), ("closed", "flat", "sleep"), ("wink", "tongue", ""),
        ("open", "round", "question"),
        ("happy", "flat", "sweat"), ("sad", "wave", "sweat"), ("open", "grin", "thumb"), ("closed", "smile", "tea"), ("angry", "grin", "sword"),
        ("happy", "smile", "flower"),
        ("open", "open", ""), ("happy", "smile", ""), ("closed", "grin", ""), ("wink", "grin", "thumb"), ("heart", "smile", "flower"),
        ("star", "open", ""), ("star", "round", "blush"), ("heart", "tongue", ""), ("wide", "flat", ""), ("wide", "wave", "sweat"),
        ("wide", "sad", "tear"), ("wide", "grin", "sword"), ("sad", "flat", ""), ("sad", "open", "flood"), ("sad", "smile", "tear"),
        ("sad", "round", "question"), ("angry", "flat", ""), ("angry", "wave", "anger"), ("angry", "tongue", ""), ("angry", "open", "sword"),
        ("dizzy", "open", "sweat"), ("dizzy", "tongue", ""), ("dizzy", "smile", "tea"), ("dizzy", "round", "question"), ("closed", "round", "sleep"),
        ("closed", "wave", "sweat"), ("closed", "tongue", "blush"), ("closed", "open", "flood"), ("happy", "tongue", ""), ("happy", "round", "tea"),
        ("happy", "grin", "thumb"), ("happy", "open", "flower"), ("open", "sad", ""), ("open", "wave", "question"), ("open", "smile", "sword"),
        ("open", "tongue", "blush"), ("wink", "open", "flower"), ("wink", "flat", "tea"), ("star", "smile", "sword"), ("heart", "grin", "thumb"),
    ];

    public static AtlasFile Draw()
    {
        var atlas = new AtlasRecipe("chat");
        for (var i = 0; i < s_faces.Length; i++)
        {
            (var eyes, var mouth, var more) = s_faces[i];
            // The face is laid out on a square of 64 units, and 64 * 0.75 gives the 48 of the
            // picture. The three words are declared inside the loop, so each callback keeps its
            // own row whenever it runs.
            atlas.Add($"emotion_{i + 1:00}", 48, 48, b => b.Placed(0, 0, 0.75f, () => Face(b, eyes, mouth, more)));
        }
        uint[] colours = [0xe8503c, Gold, 0xf2879a, JadeLight, 0x8fa8f0, GoldLight];
        for (var i = 0; i < colours.Length; i++)
        {
            (var colour, var isHeart) = (colours[i], i % 2 == 0);
            // An even index gives a heart and an odd one a star, so "emotion_cheer_1" is a heart
            // and "emotion_cheer_2" a star. Colour and shape are copied out of the loop first,
            // because a callback reading i itself would share the one changing counter. These
            // paths are already in 48 units and need no scaling.
            atlas.Add($"emotion_cheer_{i + 1}", 48, 48,
                b => b.Piece(isHeart ? Path("M24 42 C-6 22 8 -2 24 14 C40 -2 54 22 24 42 Z") : Star(24, 25, 21, 9), colour, 2));
        }
        return atlas.ToFile();
    }

    /// <summary>
    /// Later shapes cover earlier ones, so the order matters: the knot of hair, the head over its
    /// lower edge, the hair over the forehead, then the features. Only "anger" changes the colour
    /// of the skin.
    /// </summary>
    private static void Face(Brush b, string eyes, string mouth, string more)
    {
        b.Piece(Circle(32, 8, 6), 0x3a2a22, 2);
        b.Piece(Circle(32, 35, 25), more == "anger" ? 0xf08a6cu : 0xffd9a0u, 2.6f);
        b.Fill("M8 30 C8 12 22 9 32 9 C42 9 56 12 56 30 C48 20 40 22 32 19 C24 22 16 20 8 30 Z", 0x3a2a22);
        foreach (var side in (int[])[-1, 1])
        {
            // The eyes stand evenly about the middle at 32: side -1 gives 21.5 and side 1 gives
            // 42.5.
            var x = 32 + (side * 10.5f);
            // A wink is two different eyes: the right one takes the "happy" arch and the left one
            // stays open.
            var eye = eyes == "wink" ? (side > 0 ? "happy" : "open") : eyes;
            switch (eye)
            {
                case "happy":
                    // Invariant formatting keeps the point in numbers such as 21.5; a comma from
                    // the local culture would split one coordinate into two. The middle control
                    // point lies above the ends here, which arches the eye, and below them in
                    // "closed".
                    b.Line(FormattableString.Invariant($"M{x - 4.5f} 36 Q{x} 29 {x + 4.5f} 36"), Ink, 3);
                    break;
                case "closed":
                    b.Line(FormattableString.Invariant($"M{x - 4.5f} 33 Q{x} 38 {x + 4.5f} 33"), Ink, 2.8f);
                    break;
                case "dizzy":
                    b.Line(FormattableString.Invariant($"M{x - 4} 30 L{x + 4} 38 M{x + 4} 30 L{x - 4} 38"), Ink, 2.6f);
                    break;
                case "heart":
                    b.Fill(FormattableString.Invariant($"M{x} 40 C{x - 11} 32 {x - 6} 26 {x} 31 C{x + 6} 26 {x + 11} 32 {x} 40 Z"), 0xdf3f35);
                    break;
                case "star":
                    b.Fill(Star(x, 34, 6.5f, 2.8f), 0xe8942a);
                    break;
                // "open", "angry" and "sad" all come here with the size 3.8, and "wide" with 5.6.
                // The last two get their look from the brows drawn after the switch.
                default:
                    var size = eye == "wide" ? 5.6f : 3.8f;
                    b.Fill(Ellipse(x, 34, size * 0.85f, size), Ink);
                    b.Fill(Circle(x - 1.2f, 32.2f, size * 0.32f), White);
                    break;
            }
            if (eyes is "angry")
            {
                // Multiplying by side mirrors the brow. On the right it runs from (36.5, 29) near
                // the nose to (47.5, 25), so the inner end is the lower one; the sad brow below
                // slopes the other way.
                b.Line(FormattableString.Invariant($"M{x - (side * 6)} 29 L{x + (side * 5)} 25"), Ink, 3);
            }
            if (eyes is "sad")
            {
                b.Line(FormattableString.Invariant($"M{x - (side * 5)} 25 L{x + (side * 5)} 28"), Ink, 2.6f);
            }
        }
        // Only mouths made of a single line have a path here. The empty result for the others
        // skips the line, and the filled shapes below take over.
        var lips = mouth switch
        {
            "smile" => "M24 44 Q32 52 40 44",
            "sad" => "M25 50 Q32 43 39 50",
            "flat" => "M26 47 L38 47",
            "wave" => "M23 47 Q27 43 31 47 T39 47",
            _ => "",
        };
        if (lips.Length > 0)
        {
            b.Line(lips, Ink, 2.8f);
        }
        // These three share one dark opening. The grin lays a white band of teeth along its top,
        // the other two a tongue at its bottom, and "tongue" then adds a second piece hanging over
        // the lip.
        if (mouth is "grin" or "open" or "tongue")
        {
            b.Fill("M22 43 L42 43 C42 56 22 56 22 43 Z", 0x7a2018);
            b.Fill(mouth == "grin" ? "M23 43 L41 43 L40 47 L24 47 Z" : "M27 52 C28 47 36 47 37 52 C34 55 30 55 27 52 Z", mouth == "grin" ? White : 0xf08a80);
        }
        if (mouth == "tongue")
        {
            b.Piece("M32 46 L42 46 L42 53 Q37 59 32 53 Z", 0xf08a80, 1.4f);
        }
        if (mouth == "round")
        {
            b.Fill(Ellipse(32, 48, 3.6f, 4.6f), 0x7a2018);
        }
        // Called last so that tears, a cup or a sword lie over the finished face.
        More(b, more);
    }

    /// <summary>
    /// Paints at most one extra in the 64-unit square of the face; the empty word matches no case
    /// and leaves the face as it is.
    /// </summary>
    private static void More(Brush b, string more)
    {
        switch (more)
        {
            case "blush":
                b.Fill(Ellipse(15, 42, 5, 3), 0xf07a6a, 0.6f);
                b.Fill(Ellipse(49, 42, 5, 3), 0xf07a6a, 0.6f);
                break;
            case "tear":
                b.Piece("M50 38 C54 44 54 49 50 49 C46 49 46 44 50 38 Z", 0x6fb8e8, 1.4f);
                break;
            case "flood":
                b.Fill("M18 38 L25 38 L24 58 L18 56 Z M39 38 L46 38 L46 56 L40 58 Z", 0x6fb8e8, 0.9f);
                break;
            case "sweat":
                b.Piece("M53 16 C58 23 58 29 53 29 C48 29 48 23 53 16 Z", 0x8fd0f4, 1.4f);
                break;
            case "anger":
                b.Line("M48 12 Q52 15 50 20 M58 10 Q55 14 60 18 M48 24 Q53 22 56 26", 0xc8281c, 2.6f);
                break;
            case "sleep":
                b.Line("M44 4 L52 4 L44 12 L52 12 M54 12 L60 12 L54 18 L60 18", 0x3c7fb5, 2.4f);
                break;
            case "question":
                // The final stroke is only a tenth of a unit long and serves as the dot of the
                // question mark.
                b.Line("M48 8 C48 1 58 2 57 8 C56 12 53 12 53 16 M53 21 L53.1 21", 0x3c7fb5, 3);
                break;
            case "thumb":
                b.Piece("M44 60 L44 48 L49 46 L51 38 Q56 38 55 46 L61 46 L60 60 Z", 0xffcf90, 1.8f);
                break;
            case "tea":
                b.Piece("M42 48 L60 48 Q60 60 51 60 Q42 60 42 48 Z", 0xf3ead6, 1.8f);
                b.Line("M48 44 Q46 41 49 38 M54 44 Q52 41 55 38", 0x9a9184, 1.6f);
                break;
            case "sword":
                b.Piece("M58 4 L62 8 L46 34 L42 31 Z", Steel, 1.6f);
                b.Line("M38 29 L48 36 M42 36 L38 42", Gold, 3);
                break;
            case "flower":
                for (var petal = 0; petal < 5; petal++)
                {
                    // Five petals at steps of 72 degrees fill the circle. Each is the same disc,
                    // six units above the centre (50, 14), and the disc drawn after the loop
                    // covers their inner edges.
                    b.Turned(petal * 72, 50, 14, () => b.Fill(Circle(50, 8, 4.4f), 0xf2879a));
                }
                b.Fill(Circle(50, 14, 3.2f), GoldLight);
                break;
        }
    }
}
