/*
 * Shows two layouts side by side: a grid with fixed cells, four to a line, and a table whose rows
 * take the height of their content.
 */
namespace Gallery.Lists;

public sealed class Layouts : Case
{
    public override void Show(Stage stage)
    {
        stage.Sheet(0, 0, 900, 540, "A grid of cells, a table of rows");
        var cells = stage.Node("grid", -370, 150);
        for (var i = 0; i < 14; i++)
        {
            var slot = stage.Sprite("slot", 0, 0, 84, 84, cells);
            stage.Sprite(i % 2 == 0 ? "ico_gem_red" : "ico_scroll", 0, 0, 56, 56, slot.Node, 2);
        }
        var grid = cells.Add<GridLayout>();
        (grid.CellWidth, grid.CellHeight, grid.PerLine) = (92, 92, 4);
        // Hidden before Reposition, so that the grid is laid out with this cell already off.
        cells.Children[2].SetActive(false);
        grid.Reposition();

        var rows = stage.Node("table", 15, 195);
        string[] texts =
        [
            "Short.",
            "A row is as high as what it holds, so a long text takes the room that it needs and pushes the others down.",
            "桃园三结义",
            "Hidden ones take no room.",
        ];
        foreach (var text in texts)
        {
            var label = stage.Label(text, 0, 0, 22, rows, 380);
            label.Pivot = Pivot.TopLeft;
            // Made after its label, whose height depends on how the text wraps at 380. It reaches
            // 10 beyond the text at the sides and 8 above and below.
            var back = stage.Sprite("panel_inset", -10, 8, 400, label.Height + 16, label.Node);
            back.Pivot = Pivot.TopLeft;
        }
        rows.Add<TableLayout>().Padding = new(0, 6);
    }
}
