/*
 * Builds a drop-down list by hand from a sprite, a touch area, an arrow and a label, then adds the
 * control to the sprite's node.
 */
namespace Gallery.Controls;

public sealed class DropDowns : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 600, 400, "A drop-down list");
        var button = stage.Sprite("input", 0, 80, 300, 50).Node;
        stage.Touchable(button, 300, 50);
        stage.Sprite("arrow_down", 125, 0, parent: button, depth: 2);
        var choice = stage.Label("", -135, 0, 22, button);
        // With the pivot at the left, the text starts at -135, 15 units inside the edge of the 300
        // wide button.
        choice.Pivot = Pivot.Left;
        var list = button.Add<DropDown>();
        (list.Background, list.Highlight) = ("panel_paper", "row_selected");
        list.Items = ["Peach Garden", "Red Cliffs", "Hulao Gate", "Changban"];
        list.Value = "Red Cliffs";
        list.Changed = server => stage.Say($"off to {server}");
    }

    /// <summary>
    /// One click and no second, so no entry is picked before the picture.
    /// </summary>
    public override void Play(Hand hand) => hand.Click(0, 80);
}
