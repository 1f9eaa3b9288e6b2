using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>100 figures of 30 bones with a weapon each, posed in the middle of a cross-fade; their world matrices are read as drawing does.</summary>
[MemoryDiagnoser]
public class AnimationBench
{
    private const int Bones = 30;
    private readonly List<Node> _bones = [];
    private readonly List<Animator> _figures = [];

    [GlobalSetup]
    public void Setup()
    {
        GameLoop.Reset();
        AnimationClip[] clips = [Clip("run"), Clip("attack")];
        var controller = new AnimationController("figure", [.. clips.Select(clip => new AnimationState(clip.Name, clip))]);
        for (var i = 0; i < 100; i++)
        {
            var figure = new Node("figure") { Position = new(i % 10, 0, i / 10) };
            var parent = figure;
            for (var bone = 0; bone < Bones; bone++)
            {
                var node = new Node("bone" + bone, parent) { LocalPosition = new(0, 0.1f, 0) };
                _bones.Add(node);
                parent = bone % 5 == 4 ? figure.Children[0] : node;
            }
            _bones.Add(new Node("weapon", parent));
            var animator = figure.Add<Animator>();
            animator.Controller = controller;
            _figures.Add(animator);
        }
    }

    [Benchmark]
    public float Figures100()
    {
        foreach (var figure in _figures)
        {
            if (figure.Status.Time > 0.5f)
            {
                figure.Fade(figure.Status.Is("run") ? "attack" : "run", 1);
            }
        }
        GameLoop.Tick(1 / 60.0);
        float sum = 0;
        foreach (var bone in _bones)
        {
            sum += bone.MatrixFrom(default).M41;
        }
        return sum;
    }

    private static AnimationClip Clip(string name)
    {
        var clip = new ClipBuilder(name, 1, loop: true);
        for (var i = 0; i < Bones; i++)
        {
            clip.Rotation("bone" + i, 0, 0, i, 0).Rotation("bone" + i, 0.5f, 30, i * 3, 10).Rotation("bone" + i, 1, 0, i, 0);
        }
        return clip.Position("bone0", 0, new(0, 1, 0)).Build();
    }
}
