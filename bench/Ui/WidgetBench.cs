using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>Ten open windows with 2,000 widgets, half of them labels: what a frame costs before anything is drawn.</summary>
[MemoryDiagnoser]
public class WidgetBench
{
    private const int Windows = 10;
    private const int Rows = 100;

    private readonly List<Label> _labels = [];
    private readonly List<Node> _windows = [];
    private readonly string[] _texts = [.. Enumerable.Range(0, 1000).Select(i => $"Level {i} 等级")];
    private Node _template = null!;
    private int _round;

    [GlobalSetup]
    public void Open()
    {
        GameLoop.Reset();
        _template = NewWindow();
        Node root = new("root");
        root.Add<UiRoot>();
        for (var i = 0; i < Windows; i++)
        {
            var window = _template.Copy(root);
            window.Get<Panel>()!.Depth = i;
            _windows.Add(window);
            window.GetAllBelow(_labels);
        }
        GameLoop.Tick(0.016);
    }

    /// <summary>Aim: under 0.5 ms and nothing allocated.</summary>
    [Benchmark]
    public void Idle() => GameLoop.Tick(0.016);

    /// <summary>Aim: under 4 ms.</summary>
    [Benchmark]
    public void EveryLabelChanges()
    {
        _round++;
        for (var i = 0; i < _labels.Count; i++)
        {
            _labels[i].Text = _texts[(i + _round) % _texts.Length];
        }
        GameLoop.Tick(0.016);
    }

    [Benchmark]
    public void EveryWindowMoves()
    {
        _round++;
        foreach (var window in _windows)
        {
            window.LocalPosition = new(_round % 100, 0, 0);
        }
        GameLoop.Tick(0.016);
    }

    /// <summary>Aim: under 3 ms for a window of 200 nodes, shown at once.</summary>
    [Benchmark]
    public void OpenWindow()
    {
        var window = _template.Copy();
        window.DestroyNow();
    }

    private static Node NewWindow()
    {
        Atlas atlas = new(new AtlasFile("bench", [Box("row", 60, 40), Box("icon", 32, 32)]));
        var window = Node.NewTemplate("window");
        window.Add<Panel>();
        for (var i = 0; i < Rows; i++)
        {
            Node row = new("row", window) { LocalPosition = new(i % 5 * 200 - 400, i / 5 * 42 - 400, 0) };
            var sprite = row.Add<Sprite>();
            (sprite.Atlas, sprite.SpriteName, sprite.Size) = (atlas, i % 2 == 0 ? "row" : "icon", new(190, 40));
            var label = new Node("label", row).Add<Label>();
            label.Text = "Level 1 等级";
            label.Size = new(180, 30);
            label.Depth = 1;
            label.FontSize = 20;
        }
        return window;
    }

    private static SpriteImage Box(string name, int width, int height)
    {
        using SKPictureRecorder recorder = new();
        recorder.BeginRecording(new(0, 0, width, height)).Clear(SKColors.White);
        using var picture = recorder.EndRecording();
        using var data = picture.Serialize();
        return new(name, width, height, default, data.ToArray());
    }
}
