/*
 * Fills a scrolling panel with ten rows that WrapContent uses again and again, giving each a new
 * text when it moves to another slot. Play turns the wheel over the list.
 */
namespace Gallery.Lists;

public sealed class EndlessLists : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 460, 560, "Ten rows, no end");
        var list = stage.Node("list", 0, -20);
        var panel = list.Add<Panel>();
        panel.Depth = 5;
        panel.Clips = true;
        panel.ClipSize = new(360, 420);
        panel.ClipSoftness = new(0, 40);
        list.Add<ScrollView>();
        var rows = stage.Node("rows", 0, 180, list);
        for (var i = 0; i < 10; i++)
        {
            stage.Button("", 0, 0, 340, 56, "row", rows).Add<DragScroll>();
        }
        var wrap = rows.Add<WrapContent>();
        wrap.ItemSize = 60;
        // Slots downward count negative, so slot -12 reads "Floor 12". Each row must have a child
        // named "label".
        wrap.ItemMoved = (row, slot) => row.Find("label")!.Get<Label>()!.Text = $"Floor {-slot}";
    }

    public override void Play(Hand hand)
    {
        hand.Move(0, 0);
        for (var i = 0; i < 12; i++)
        {
            hand.Scroll(-2);
        }
    }
}
