/*
 * Drives toggles, sliders, layouts, drop-downs and buttons through simulated frames and checks the
 * state that results. The pointer tests put boxes on a UiStage, run a Tick and then send Click,
 * Press, Move and Release; the layout tests work on bare nodes and call Reposition. Coordinates
 * are centred, so a box 200 wide at 0 spans -100 to 100. The game loop is static and is therefore
 * reset around each test.
 */
using static EngineTests.UiStage;

namespace EngineTests;

public sealed class ControlTests : IDisposable
{
    public ControlTests() => GameLoop.Reset();

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void A_toggle_has_its_new_value_when_the_click_arrives_and_is_silent_when_code_sets_it()
    {
        UiStage stage = new();
        List<string> heard = [];
        Toggle[] toggles = [.. Enumerable.Range(0, 3).Select(i =>
        {
            var node = stage.Box($"tab{i}", i * 100, 0, 90, 50);
            // The button stands before the toggle, and must still see the new value.
            node.Add<ButtonMessage>();
            var toggle = node.Add<Toggle>();
            toggle.Group = 4;
            toggle.CheckMark = new Node("mark", node).Add<Widget>();
            toggle.Changed = changed => heard.Add($"{changed.Node.Name} {changed.Value}");
            return toggle;
        })];
        stage.Proxy.m_ClickHandleCallBack = node => heard.Add($"click {node.Get<Toggle>()!.Value}");
        toggles[0].Value = true;
        Tick();
        Assert.Empty(heard);
        // Hits tab1, which spans 55 to 145. The toggle that goes off reports first, then the one
        // that goes on, and the click comes last, so its handler reads the new value.
        Click(100, 0);
        Assert.Equal(["tab0 False", "tab1 True", "click True"], heard);
        Assert.Equal([0, 1, 0], toggles.Select(toggle => toggle.CheckMark!.Alpha));
        heard.Clear();
        // A click on the toggle that is already on leaves it on: no change is reported, but the
        // click still arrives.
        Click(100, 0);
        Assert.Equal(["click True"], heard);
        toggles[2].Value = true;
        Assert.False(toggles[1].Value);
        Assert.Single(heard);
    }

    [Fact]
    public void Of_a_group_of_toggles_one_is_on_also_when_the_window_is_filled_before_it_shows()
    {
        UiStage stage = new();
        var page = stage.Box("page", 0, 0, 300, 100);
        page.SetActive(false);
        Toggle[] toggles = [.. Enumerable.Range(0, 2).Select(i => new Node($"tab{i}", page).Add<Toggle>())];
        Array.ForEach(toggles, toggle => toggle.Group = 1);
        // Both are switched on while the page is inactive, and the later one has to win.
        toggles[0].Value = true;
        toggles[1].Value = true;
        page.SetActive(true);
        Assert.Equal([false, true], toggles.Select(toggle => toggle.Value));
    }

    [Fact]
    public void Bars_clamp_what_callers_send_and_sliders_follow_the_pointer()
    {
        UiStage stage = new();
        var node = stage.Box("slider", 0, 0, 200, 20);
        var bar = new Node("fill", node).Add<Widget>();
        bar.Size = new(200, 10);
        var slider = node.Add<Slider>();
        List<float> heard = [];
        (slider.Foreground, slider.Steps, slider.Changed) = (bar, 5, heard.Add);
        // Values out of range end at 0 or 1, and NaN counts as 0.
        foreach ((var sent, var width) in ((float, int)[])[(1.6f, 200), (0.5f, 100), (float.NaN, 0), (-1, 0)])
        {
            slider.Value = sent;
            Assert.Equal(width, bar.Width);
        }
        Tick();
        Assert.Empty(heard);
        // Five steps allow 0, 0.25, 0.5, 0.75 and 1. The pointer at 90 of 200 gives 0.45, rounded
        // to 0.5; 155 gives 0.775, rounded to 0.75; 400 lies past the end and gives 1.
        Press(-100 + 90, 0);
        Move(-100 + 155, 0);
        Move(400, 0);
        Release();
        Assert.Equal([0.5f, 0.75f, 1], heard);
        Assert.Equal(-100, bar.Node.LocalPosition.X + bar.Min.X, 3);
    }

    [Fact]
    public void Layouts_leave_out_hidden_and_destroyed_children_at_once()
    {
        Node root = new();
        var grid = root.Add<GridLayout>();
        (grid.CellWidth, grid.CellHeight, grid.PerLine) = (100, 50, 2);
        Node[] cells = [.. Enumerable.Range(0, 5).Select(i => new Node($"{i}", root))];
        cells[1].SetActive(false);
        // No tick runs before Reposition, so the child has to drop out right after Destroy. Cells
        // 0, 3 and 4 then take the first three slots.
        cells[2].Destroy();
        grid.Reposition();
        Assert.Equal([new(0, 0, 0), new(100, 0, 0), new(0, -50, 0)], new[] { cells[0], cells[3], cells[4] }.Select(cell => cell.LocalPosition));
        cells[1].SetActive(true);
        grid.RepositionLater = true;
        GameLoop.Tick(0.02);
        Assert.Equal(new(100, 0, 0), cells[1].LocalPosition);
        // Four cells form two columns and two lines. Centring shifts them by half of the 100 by 50
        // between the first and the last, so cell 0 goes to (-50, 25).
        grid.Pivot = Pivot.Center;
        grid.Reposition();
        Assert.Equal(new(-50, 25, 0), cells[0].LocalPosition);
    }

    [Fact]
    public void Rows_of_a_table_are_as_high_as_what_they_hold()
    {
        Node root = new();
        var table = root.Add<TableLayout>();
        table.Padding = new(0, 5);
        foreach (var height in (int[])[40, 100, 20])
        {
            var widget = new Node("row", root).Add<Widget>();
            (widget.Pivot, widget.Size) = (Pivot.TopLeft, new(200, height));
        }
        table.Reposition();
        // The padding of 5 goes above and below a row: the second starts at -5 - 40 - 5 - 5 = -55,
        // the third at -55 - 100 - 10 = -165, and the height is 165 + 20 + 5 = 190.
        Assert.Equal([-5, -55, -165], root.Children.Select(row => row.LocalPosition.Y));
        Assert.Equal(new Vector2(200, 190), table.Size);
    }

    [Fact]
    public void A_drop_down_lists_its_items_over_everything_and_closes_with_the_choice()
    {
        UiStage stage = new();
        var node = stage.Box("server", 0, 0, 200, 40);
        var drop = node.Add<DropDown>();
        drop.Items = ["one", "two", "three"];
        List<string> heard = [];
        drop.Changed = heard.Add;
        // Covers y from -25 to -175 at depth 50, so the open list gets the click at -80 only if it
        // lies above this box.
        stage.Box("cover", 0, -100, 400, 150, 50);
        Tick();
        Click(0, 0);
        Assert.True(drop.IsOpen);
        Tick();
        Click(0, -20 - 60);
        Assert.Equal(["two"], heard);
        Assert.Equal("two", drop.Value);
        Assert.False(drop.IsOpen);
        Click(0, 0);
        Click(0, -150);
        Assert.False(drop.IsOpen);
    }

    [Fact]
    public void Pressed_buttons_give_way_and_come_back_also_when_hidden_meanwhile()
    {
        UiStage stage = new();
        var clicks = 0;
        stage.Proxy.m_ClickHandleCallBack = _ => clicks++;
        var button = stage.Box("button", 0, 0, 100, 50);
        button.LocalScale = new(2);
        var message = button.Add<ButtonMessage>();
        Tick();
        // At scale 2 the button reaches to 100. Below a scale of 1.95 its edge is under 97.5, so
        // the pointer at 99 is outside the shrunk box, yet the release must still count as a
        // click.
        Press(99, 0);
        Tick(0.02f, 10);
        Assert.True(button.LocalScale.X < 1.95f);
        Release();
        Assert.Equal(1, clicks);
        Tick(0.02f, 10);
        Assert.Equal(new Vector3(2), button.LocalScale);
        Press(0, 0);
        Tick(0.02f, 10);
        // Hiding in mid press restores the scale at once, with no frame to animate it back.
        stage.Window.SetActive(false);
        Assert.Equal(new Vector3(2), button.LocalScale);
        Release();
        stage.Window.SetActive(true);
        message.ScalesWhenPressed = false;
        Press(0, 0);
        Tick(0.02f, 10);
        Assert.Equal(new Vector3(2), button.LocalScale);
        Release();
    }
}
