using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;
using Raylib_cs;

namespace Bench;

/// <summary>The ten windows with 2,000 widgets of <see cref="WidgetBench"/>, drawn, beside the same quads through the bare library.</summary>
[MemoryDiagnoser]
public class WidgetDrawingBench
{
    private const int Quads = 2000;

    private readonly WidgetBench _widgets = new();
    private Texture2D _texture;

    [GlobalSetup]
    public void Open()
    {
        BenchWindow.Open();
        _widgets.Open();
        var camera = new Node("camera").Add<Camera>();
        camera.Orthographic = true;
        camera.HalfHeight = 1;
        camera.Near = -5;
        camera.Far = 5;
        camera.Clear = CameraClear.Color;
        var image = Raylib.GenImageColor(64, 64, Raylib_cs.Color.White);
        _texture = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
    }

    [GlobalCleanup]
    public void Leave() => BenchWindow.Leave();

    /// <summary>Aim: under 0.5 ms and nothing allocated.</summary>
    [Benchmark]
    public void Idle() => _widgets.Idle();

    /// <summary>Aim: under 4 ms.</summary>
    [Benchmark]
    public void EveryLabelChanges() => _widgets.EveryLabelChanges();

    /// <summary>
    /// One quad for each widget, sent anew each frame; no text is set, sorted or clipped. The picture is swapped as well, since the empty
    /// driver ends the program otherwise.
    /// </summary>
    [Benchmark(Baseline = true)]
    public void BareLibrary()
    {
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        for (var i = 0; i < Quads; i++)
        {
            Raylib.DrawTexturePro(
                _texture, new(0, 0, 64, 64), new(i % 50 * 25, i / 50 * 17, 60, 30), Vector2.Zero, 0, Raylib_cs.Color.White);
        }
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
    }
}
