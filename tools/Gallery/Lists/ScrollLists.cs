/*
 * Builds two scroll views with the shared List helper, one upright with a scroll bar and one
 * sideways, and fills them with rows and framed icons. Each item carries a DragScroll, so a drag
 * that begins on it moves the list. Clicked names go straight to the stage's Say.
 */
namespace Gallery.Lists;

public sealed class ScrollLists : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 860, 560, "Scroll views: drag, turn the wheel, take the bar");
        var down = List(stage, "down", -210, ScrollMovement.Vertical, 360, 400);
        for (var i = 0; i < 30; i++)
        {
            // The top edge is at 200, and 27 is half of the 54 that each row takes, so the first
            // row fits just below the edge.
            var row = stage.Button($"Recruit {i + 1}", 0, 200 - 27 - i * 54, 350, 50, "row", down.Node);
            row.Add<DragScroll>();
            stage.Sprite(i % 3 == 0 ? "ico_sword" : i % 3 == 1 ? "ico_bow" : "ico_fan", -145, 0, 36, 36, row, 4);
        }
        var track = stage.Sprite("scroll_track", -15, -20, 8, 400);
        // Wider than the thin track of 8, to make the bar easier to catch.
        stage.Touchable(track.Node, 24, 400);
        var bar = track.Node.Add<ScrollBar>();
        bar.Foreground = stage.Sprite("scroll_thumb", 0, 0, 12, 80, track.Node, 3);
        down.VerticalBar = bar;

        var across = List(stage, "across", 210, ScrollMovement.Horizontal, 360, 120);
        for (var i = 0; i < 12; i++)
        {
            var frame = stage.Sprite($"frame_common_level{i % 7}", -180 + 50 + i * 104, 0, 96, 96, across.Node);
            stage.Sprite(i % 2 == 0 ? "ico_helmet" : "ico_potion_red", 0, 0, 64, 64, frame.Node, 2);
            stage.Touchable(frame.Node, 96, 96);
            frame.Node.Add<DragScroll>();
        }
        stage.OnClick(stage.Say);
    }

    /// <summary>
    /// Rests over the upright list before turning the wheel, then drags the sideways one 120 to the
    /// left.
    /// </summary>
    public override void Play(Hand hand)
    {
        hand.Move(-200, 0);
        hand.Scroll(-4);
        hand.Press(250, -20);
        hand.Move(200, -20);
        hand.Move(130, -20);
    }

    private static ScrollView List(Stage stage, string name, float x, ScrollMovement movement, int width, int height)
    {
        var node = stage.Node(name, x, -20);
        var panel = node.Add<Panel>();
        (panel.Depth, panel.Clips, panel.ClipSize) = (5, true, new(width, height));
        // Softens only the two edges across which the content moves.
        panel.ClipSoftness = movement == ScrollMovement.Vertical ? new(0, 8) : new(8, 0);
        var view = node.Add<ScrollView>();
        view.Movement = movement;
        return view;
    }
}
