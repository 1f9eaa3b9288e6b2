using SkiaSharp;
using Xunit;

namespace EngineTests;

/// <summary>The files that the content builder writes and the game reads.</summary>
public class ArtFilesTests
{
    [Fact]
    public void Models_come_back_with_bones_materials_and_components()
    {
        var node = ModelFile.Read(new MemoryStream(Model())).ToTemplate("guard");

        Assert.Equal("guard", node.Name);
        var arm = node.Find("hip/arm")!;
        Assert.Equal(new Vector3(0, 2, 0), arm.LocalPosition);
        var skin = node.Find("skin")!.Get<SkinnedRenderer>()!;
        Assert.Same(arm, skin.Bones[0]);
        Assert.Equal(0x0000ff80u, skin.Mesh!.Vertices[1].Color);
        Assert.Equal(new Vector4(1, 0.5f, 0, 1), skin.SharedMaterials[0].GetVector("_Color"));
        var picture = skin.SharedMaterials[0].MainTexture!;
        Assert.Equal([10, 20, 30, 255], picture.Pixels);
        Assert.True(picture.Repeat);
        Assert.Equal(1.5f, node.Get<CapsuleCollider>()!.Height);
    }

    [Fact]
    public void Models_share_a_picture_of_the_package()
    {
        (var package, var data) = (Folders.Package, Folders.Data);
        var folder = Directory.CreateTempSubdirectory("shared").FullName;
        Folders.Set(folder, folder);
        try
        {
            File.WriteAllBytes(Path.Combine(folder, "cloth.png"), Pictures.EncodePng(1, 1, [10, 20, 30, 255]));
            Texture?[] worn = [.. Enumerable.Range(0, 2).Select(_ =>
            {
                var model = new ModelFile();
                model.Materials.Add(new("Tarvo/Solid", SharedPictures.Named("cloth")));
                model.Nodes.Add(new());
                return ModelFile.Read(new MemoryStream(Bytes(model.Write))).Materials[0].MainTexture;
            })];

            Assert.Equal([10, 20, 30, 255], worn[0]!.Pixels);
            Assert.True(worn[0]!.Repeat);
            Assert.Same(worn[0], worn[1]);
        }
        finally
        {
            Folders.Set(package, data);
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void Clips_come_back()
    {
        var state = ClipFile.Read(new MemoryStream(Clips()), "guard").State("wave")!;

        Assert.Equal(0.5f, state.Length);
        BonePose[] pose = [BonePose.Identity];
        state.Clip!.Sample(1, [0], pose);
        Assert.True(Vector3.Distance(Vector3.Transform(Vector3.UnitZ, pose[0].Rotation), Vector3.UnitX) < 0.001f);
        Assert.Equal("Hit", state.Clip.Events[0].Method);
        Assert.Equal(3, state.Clip.SampleRoot(1).Position.Z);
    }

    [Fact]
    public void Sprites_are_drawn_at_the_asked_scale()
    {
        var atlas = AtlasFile.Read(new MemoryStream(Atlas()), "a");

        Assert.True(atlas.TryFind("dot", out var dot));
        var pixels = dot.Rasterise(1.5f, out var width, out var height);
        Assert.Equal((6, 3), (width, height));
        Assert.Equal([255, 0, 0, 255], pixels[^4..]);
        Assert.Equal(new SliceBorder(1, 0, 1, 0), dot.Border);
    }

    [Fact]
    public void Files_that_are_cut_off_give_one_kind_of_error()
    {
        (byte[] File, Action<Stream> Read)[] kinds =
        [
            (Model(), stream => ModelFile.Read(stream)), (Clips(), stream => ClipFile.Read(stream, "")), (Atlas(), stream => AtlasFile.Read(stream, "")),
        ];
        foreach ((var file, var read) in kinds)
        {
            for (var length = 0; length < file.Length; length++)
            {
                Assert.Throws<InvalidDataException>(() => read(new MemoryStream(file, 0, length)));
            }
        }
    }

    private static byte[] Model()
    {
        var model = new ModelFile();
        model.Materials.Add(new("Tarvo/Solid", new("dot", 1, 1, pixels: [10, 20, 30, 255]) { Repeat = true }) { Color = new(1, 0.5f, 0) });
        MeshVertex[] corners = [new() { Position = Vector3.UnitX }, new() { Color = 0x0000ff80 }, new() { Position = Vector3.UnitY }];
        var bind = Matrix4x4.CreateTranslation(0, -2, 0);
        model.Nodes.Add(new() { Components = [("CapsuleCollider", [("height", "1.5"), ("center", "0 0.75 0")])] });
        model.Nodes.Add(new() { Name = "hip", Parent = 0 });
        model.Nodes.Add(new() { Name = "arm", Parent = 1, Position = new(0, 2, 0) });
        model.Nodes.Add(new()
        {
            Name = "skin",
            Parent = 0,
            Mesh = model.Add(new("m", corners, [0, 1, 2]) { BindPoses = [bind], BoneNames = ["arm"] }),
            Materials = [0]
        });
        return Bytes(model.Write);
    }

    private static byte[] Clips()
    {
        var clip = new ClipBuilder("wave", 0.5f).Rotation("arm", 0, 0, 0, 0).Rotation("arm", 0.5f, 0, 90, 0)
            .Root(0, Vector3.Zero).Root(0.5f, new(0, 0, 3)).Event(0.2f, "Hit").Build();
        return Bytes(stream => ClipFile.Write(stream, [new AnimationState("wave", clip)]));
    }

    private static byte[] Atlas()
    {
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(new(0, 0, 4, 2)).Clear(SKColors.Red);
        using var picture = recorder.EndRecording();
        using var data = picture.Serialize();
        return Bytes(new AtlasFile("a", [new("dot", 4, 2, new(1, 0, 1, 0), data.ToArray())]).Write);
    }

    private static byte[] Bytes(Action<Stream> write)
    {
        var stream = new MemoryStream();
        write(stream);
        return stream.ToArray();
    }
}
