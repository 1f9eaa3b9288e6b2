/*
 * Shows check boxes that switch one by one beside radio buttons that share a group; Add builds
 * both kinds, and the group number tells them apart.
 */
namespace Gallery.Controls;

public sealed class Toggles : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 700, 420, "Toggles");
        string[] options = ["Music", "Effects", "Shadows"], places = ["City", "Guild", "World"];
        for (var i = 0; i < 3; i++)
        {
            Add(stage, options[i], "check_box", "check_mark", -230, 80 - i * 70, 0).Value = i != 1;
            // All three share group 7, and City starts as the one that is on; the check boxes
            // above pass 0.
            Add(stage, places[i], "radio", "radio_mark", 60, 80 - i * 70, 7).Value = i == 0;
        }
        stage.Label("any of them", -150, -160, 18);
        stage.Label("one of the group", 140, -160, 18);
    }

    /// <summary>
    /// Hits "Guild", the second radio button at 80 - 70 = 10, so the picture shows whether "City"
    /// gives way.
    /// </summary>
    public override void Play(Hand hand) => hand.Click(60, 10);

    private static Toggle Add(Stage stage, string text, string box, string mark, float x, float y, int group)
    {
        var node = stage.Sprite(box, x, y).Node;
        node.Name = text;
        stage.Label(text, 34, 0, 24, node).Pivot = Pivot.Left;
        // Moved 80 to the right, the area reaches from -20 to 180 and takes in the label as well
        // as the box.
        stage.Touchable(node, 200, 50).Center = new(80, 0, 0);
        var toggle = node.Add<Toggle>();
        toggle.CheckMark = stage.Sprite(mark, 0, 0, parent: node, depth: 2);
        toggle.Group = group;
        toggle.Changed = changed => stage.Say($"{changed.Node.Name} is {(changed.Value ? "on" : "off")}");
        return toggle;
    }
}
