/*
 * Measures how the list view copes with a moving focus. Open builds a window, a list and a row
 * template by hand and sets the count to 10,000 rows; Scroll then shifts the focus by one and runs
 * one tick of 0.016.
 */
using BenchmarkDotNet.Attributes;
using Client;
using Engine;

namespace Bench;

/// <summary>A list of 10,000 rows that the player scrolls through.</summary>
[MemoryDiagnoser]
public class ListBench
{
    private TarvoLimitScrollView _list = null!;
    private int _row;

    [GlobalSetup]
    public void Open()
    {
        GameLoop.Reset();
        Node window = new("window");
        window.Add<UiRoot>();
        Node root = new("list", new Node("holder", window));
        root.Add<BoxCollider>().Size = new(600, 500, 1);
        var row = Node.NewTemplate("row");
        row.Add<BoxCollider>().Size = new(600, 50, 1);
        row.Add<Sprite>().Size = new(600, 50);
        var label = new Node("label", row).Add<Label>();
        (label.Size, label.FontSize) = (new(300, 30), 20);
        _list = TarvoLimitScrollView.GetOrAddLimitScr(window);
        _list.Init(root, row, (item, index) => item.Children[0].Get<Label>()!.Text = $"Row {index}", null, null, default, default,
            LimitScrollViewDirection.SVD_Vertical);
        _list.InitItemCount(10_000);
        GameLoop.Tick(0.016);
    }

    /// <summary>A new row in each frame. Aim: under 1 ms.</summary>
    [Benchmark]
    public void Scroll()
    {
        // The focus runs from 100 to 9,099 and so keeps away from both ends; after 8,999 comes 0,
        // a jump back to 100.
        _row = (_row + 1) % 9_000;
        _list.FocusIndex = _row + 100;
        GameLoop.Tick(0.016);
    }
}
