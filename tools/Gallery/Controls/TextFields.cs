/*
 * Shows four text fields: a name with a limit, a password, a text wider than its field and a
 * notice of several lines. Add builds each from a sprite and a label, and Show sets what is
 * special about it.
 */
namespace Gallery.Controls;

public sealed class TextFields : Case
{
    public override float Seconds => 0.1f;

    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 760, 480, "Text fields");
        var name = Add(stage, 110, "Name of your hero", 14);
        // Refuses spaces, so a name stays one word.
        name.Accepts = letter => letter != ' ';
        name.Submitted = () => stage.Say($"Welcome, {name.Value}");
        Add(stage, 40, "Password", 0).IsPassword = true;
        var longer = Add(stage, -30, "A longer text than fits", 0);
        longer.Value = "The one who stands on tiptoe does not stand firm";
        var notice = Add(stage, -140, "Notice to the guild, of several lines", 200, 110);
        notice.IsMultiline = true;
        notice.Value = "Tonight at eight we ride.\n今晚八点出发。";
    }

    public override void Play(Hand hand)
    {
        hand.Click(0, 110);
        // Chinese and Latin letters together, 8 in all, within the limit of 14.
        hand.Type("关羽GuanYu");
        hand.Click(0, 40);
        hand.Type("secret");
        // Lands in the notice, which reaches from -195 to -85, and so ends on another field than
        // the password.
        hand.Click(100, -120);
    }

    private static TextField Add(Stage stage, float y, string placeholder, int limit, int height = 50)
    {
        var node = stage.Sprite("input", 0, y, 520, height).Node;
        stage.Touchable(node, 520, height);
        // The text starts 15 units from the left edge and 12 below the top, whatever the height;
        // 490 leaves the same 15 at the right.
        var label = stage.Label(placeholder, -245, height / 2f - 12, 22, node, 490);
        label.Pivot = Pivot.TopLeft;
        // A field higher than 50 is meant for several lines, so its label may grow downwards.
        label.Overflow = height > 50 ? TextOverflow.GrowHeight : TextOverflow.Clamp;
        var field = node.Add<TextField>();
        field.Limit = limit;
        return field;
    }
}
