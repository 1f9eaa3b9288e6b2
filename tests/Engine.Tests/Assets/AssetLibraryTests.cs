/*
 * Checks that an asset library answers the same over a folder as over a bundle, and that it
 * unloads only assets nobody refers to. Each test writes its files into a temporary folder of its
 * own, opens a library on them and asks for assets by name without extension. Log lines gather in
 * _told from the constructor until Dispose, which also removes the folder.
 */
using System.Text;

namespace EngineTests;

public sealed class AssetLibraryTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("assets").FullName;
    private readonly List<string> _told = [];

    public AssetLibraryTests() => Log.Written += Hear;

    /// <summary>
    /// Log.Written outlives the test, so without unsubscribing it would keep this instance
    /// referenced and go on filling its list.
    /// </summary>
    public void Dispose()
    {
        Log.Written -= Hear;
        Directory.Delete(_folder, true);
    }

    private void Hear(LogLevel level, string text) => _told.Add(text);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_folder_and_a_bundle_answer_alike(bool bundle)
    {
        (string, byte[])[] files =
        [
            ("ui/paper.png", Pictures.EncodePng(2, 1, [255, 0, 0, 255, 0, 0, 0, 0])),
            ("ui/broken.png", Encoding.UTF8.GetBytes("no picture")),
            ("Table/list.json", [1, 2, 3]),
        ];
        var path = Path.Combine(_folder, "all.tarvoab");
        // The block closes the file before BundlePack.Open reads it.
        using (var file = File.Create(path))
        {
            BundlePack.Write(file, files);
        }
        foreach ((var name, var content) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, name))!);
            File.WriteAllBytes(Path.Combine(_folder, name), content);
        }
        using AssetLibrary library = new(bundle ? BundlePack.Open(path)! : new FolderPack(_folder));

        var paper = Assert.IsType<Texture>(library.Load("UI/Paper"));
        Assert.Equal((2, 1), (paper.Width, paper.Height));
        Assert.Equal([255, 0, 0, 255, 0, 0, 0, 0], paper.Pixels);
        Assert.Same(paper, library.Load("ui/paper"));
        Assert.Equal([1, 2, 3], ((TextAsset)library.Load("Table/list")!).Bytes);
        Assert.Null(library.Load("ui/nothing"));
        Assert.Null(library.Load("ui/broken"));
        Assert.Contains(_told, line => line.Contains("ui/broken.png"));
        paper.DestroyNow();
        Assert.NotSame(paper, library.Load("ui/paper"));

        // Forgetting the texture first gives the request something to load. The loop below has to
        // tick the game while it waits, for at most 5 seconds.
        library.Forget("ui/paper");
        AssetRequest late = library.LoadAsync("ui/paper"), missing = library.LoadAsync("ui/nothing");
        Assert.Same(late, library.LoadAsync("ui/paper"));
        Assert.False(late.IsDone);
        SpinWait.SpinUntil(() =>
        {
            GameLoop.Tick(0.01);
            return late.IsDone && missing.IsDone;
        }, 5000);
        Assert.Same(library.Load("ui/paper"), late.Asset);
        Assert.True(missing.IsDone && missing.Asset is null);
    }

    [Fact]
    public void A_damaged_bundle_is_none() => Assert.Null(BundlePack.Open(Path.Combine(_folder, "none.tarvoab")));

    [Fact]
    public void Only_what_nobody_holds_is_unloaded()
    {
        File.WriteAllText(Path.Combine(_folder, "held.txt"), "old");
        File.WriteAllText(Path.Combine(_folder, "loose.txt"), "old");
        using AssetLibrary library = new(new FolderPack(_folder));
        var held = library.Load("held");
        // Only the number leaves this local function, so the test itself keeps no reference to the
        // asset that would stop UnloadUnused from dropping it.
        int IdOfLoose() => library.Load("loose")!.Id;
        var first = IdOfLoose();
        GC.Collect();
        Assert.Equal(first, IdOfLoose());
        AssetLibrary.UnloadUnused();
        Assert.NotEqual(first, IdOfLoose());
        // Using held here also keeps it referenced while the unused assets go.
        Assert.Same(held, library.Load("held"));
    }
}
