/*
 * Shows what labels can do on one gallery sheet: rows for alignment, overflow and font size, then
 * lines with tags, sprites and right-to-left text. Show builds it all in one pass and keeps no
 * state. The local Box draws a panel sprite at the place of a label, so that its edges can be
 * compared with the text.
 */
namespace Gallery.Widgets;

/// <summary>How labels set their lines, and what they do with a text that doesn't fit.</summary>
public sealed class Texts : Case
{
    private const string Sentence = "Three sworn brothers left the peach garden at dawn. 桃园三结义，不求同年同月同日生。";

    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 960, 640, "Texts");
        TextAlignment[] alignments = [TextAlignment.Left, TextAlignment.Center, TextAlignment.Right, TextAlignment.Justified];
        for (var i = 0; i < alignments.Length; i++)
        {
            // Four columns 220 apart, centred on the sheet: -330, -110, 110 and 330.
            float x = -330 + i * 220;
            stage.Label(alignments[i].ToString(), x, 215, 16);
            Box(x, 130, 200, 140);
            stage.Label(Sentence, x, 130, 18, width: 190).Alignment = alignments[i];
        }
        (TextOverflow Overflow, string Does)[] overflows =
            [(TextOverflow.Shrink, "Shrinks"), (TextOverflow.Clamp, "Is cut"), (TextOverflow.Grow, "Label grows"), (TextOverflow.GrowHeight, "Height grows")];
        for (var i = 0; i < overflows.Length; i++)
        {
            float x = -330 + i * 220;
            stage.Label(overflows[i].Does, x, 35, 16);
            var label = stage.Label("", x, 20, 22, width: 190);
            // Hung by its top edge, a label that gets taller grows downwards and keeps clear of
            // its caption.
            label.Pivot = Pivot.Top;
            (label.Overflow, label.Size, label.Text) = (overflows[i].Overflow, new(190, 50), i == 2 ? "Grows" : "A text that is longer than its box");
            // Read after the text is set, so the box has the size that the overflow left. Ten more
            // in size and five higher leave a margin of 5.
            Box(x, 25, label.Width + 10, label.Height + 10).Pivot = Pivot.Top;
        }
        for (var size = 12; size <= 32; size += 4)
        {
            // Larger sizes get further right: 12 stands at -390, 16 at -242 and 32 at 350.
            stage.Label($"{size} 字", -390 + (size - 12) * 37, -105, size);
        }
        stage.Label("Tags: [b]bold[-][/b], [u]underlined[/u], [b23a2a]red[-], [3f9470]jade [b]and bold[/b][-], [World], []", 0, -155, 22);
        var rich = stage.Label("", 0, -200, 22);
        (rich.RichText, rich.Text) = (true, "Rich text: <c=b23a2a>red</c>, a <sprite=star> and a <sprite=close> among letters");

        var arabic = stage.Label("", 0, -258, 22, width: 440);
        (arabic.IsReversed, arabic.Alignment) = (true, TextAlignment.Left);
        arabic.Text = RightToLeft.Shape("أقسم ثلاثة إخوة في حديقة الخوخ أن يعيشوا معا ويموتوا في يوم واحد سنة 184");
        Box(0, -258, 460, arabic.Height + 10);

        Sprite Box(float x, float y, int width, int height) => stage.Sprite("panel_inset", x, y, width, height);
    }
}
