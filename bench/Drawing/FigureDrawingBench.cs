/*
 * Gives the figures that AnimationBench sets up something to draw, then times its Figures100. The
 * window is opened before anything else, since OpenGL calls need a context that is current on the
 * calling thread. Open then hangs a skinned body, a blade and a name plate on every root called
 * "figure" and adds a camera; Leave lets go of the context.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Engine;

namespace Bench;

/// <summary>100 figures of 30 bones with a weapon and a name plate each: posed, gathered and handed to the driver.</summary>
[MemoryDiagnoser]
public class FigureDrawingBench
{
    private readonly AnimationBench _figures = new();

    [GlobalSetup]
    public void Open()
    {
        BenchWindow.Open();
        _figures.Setup();
        Material cloth = new(Shaders.Solid);
        Mesh body = Body(), weapon = Mesh.NewQuad("weapon");
        foreach (var figure in Scenes.Active.Roots.Where(node => node.Name == "figure").ToArray())
        {
            var skin = new Node("body", figure).Add<SkinnedRenderer>();
            skin.Mesh = body;
            skin.SharedMaterials = [cloth];
            skin.BindTo(figure);
            var blade = figure.FindDeep("weapon")!.Add<MeshRenderer>();
            blade.Mesh = weapon;
            blade.SharedMaterials = [cloth];
            Node plate = new("plate", figure) { LocalPosition = new(0, 2.2f, 0), LocalScale = new(0.01f) };
            plate.Add<Panel>();
            var name = new Node("name", plate).Add<Label>();
            (name.Text, name.FontSize, name.Size) = ($"Zhao Yun {plate.Id % 100}", 20, new(160, 24));
        }
        var camera = new Node("camera") { Position = new(5, 6, -8) }.Add<Camera>();
        camera.Node.LookAt(new Vector3(5, 0, 5));
    }

    [GlobalCleanup]
    public void Leave() => BenchWindow.Leave();

    /// <summary>Aim: under 3 ms and nothing allocated.</summary>
    [Benchmark]
    public void Figures100() => _figures.Figures100();

    /// <summary>
    /// Makes the one mesh that all figures share: 30 bones with 20 vertices each, 600 in total,
    /// rising to about 1.8 in height.
    /// </summary>
    private static Mesh Body()
    {
        const int Bones = 30, Rings = 20;
        List<MeshVertex> vertices = [];
        List<int> indices = [];
        for (var i = 0; i < Bones * Rings; i++)
        {
            // Whole division ties vertices 0 to 19 to bone 0 and 580 to 599 to bone 29, each with
            // a single weight of 255.
            vertices.Add(new()
            {
                Position = new(i % 7 * 0.05f, i * 0.003f, i % 5 * 0.05f),
                Normal = Vector3.UnitY,
                Color = ~0u,
                Bones = (uint)(i / Rings),
                Weights = 255
            });
            // From the third vertex on, each closes a triangle with the two before it, which makes
            // 598 triangles.
            if (i > 1)
            {
                indices.AddRange([i - 2, i - 1, i]);
            }
        }
        return new("body", [.. vertices], [.. indices])
        {
            BindPoses = [.. Enumerable.Repeat(Matrix4x4.Identity, Bones)],
            BoneNames = [.. Enumerable.Range(0, Bones).Select(i => "bone" + i)],
        };
    }
}
