/*
 * Tests how the resource manager finds an asset and loads it, at once or over several frames, and
 * how the cache keeps it. Each test gets a temporary folder with a package and a data part, to
 * which the static folder paths are turned for as long as it runs. The helpers write loose files,
 * bundles and asset maps there. Asynchronous loads move on only while the game loop ticks, so
 * those tests tick until the callback has come.
 */
using System.Text;
using Core.CAssetBundleData;
using static Client.ResourceManager;

namespace Client.Tests;

public sealed class ResourceManagerTests : IDisposable
{
    private const string Root = "Assets/Dornik/Resources/";
    private readonly string _folder = Directory.CreateTempSubdirectory("resources").FullName;
    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the paths from
    /// before the change.
    /// </summary>
    private readonly (string Package, string Data) _before = (Folders.Package, Folders.Data);
    private readonly ResourceManager _resources = new();

    public ResourceManagerTests()
    {
        Folders.Set(_folder + "/package", _folder + "/data");
        m_readFileCallback = Files.Read;
        Write("package/Resources.json", """["Assets/Dornik/Resources/Prefab/Wolf.prefab"]""");
        Write("package/Prefab/note.txt", "from the package");
    }

    public void Dispose()
    {
        // The paths are static, and later tests would otherwise look into the deleted folder.
        Folders.Set(_before.Package, _before.Data);
        Directory.Delete(_folder, true);
    }

    private void Write(string file, string text) => Files.Write(Path.Combine(_folder, file), Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Describes one asset in one bundle. The name inside the bundle is "note", which fits the
    /// note.txt that WriteBundle packs.
    /// </summary>
    private static ABDesc Map(string asset, string bundle, int version, string? dependency = null) => new()
    {
        m_files = [new() { m_gbName = asset, m_gbBundleName = "note", m_bundleName = bundle, m_ressVersion = version }],
        m_abDepends = [new() { m_abName = bundle, m_ressVersion = version, m_dependenciesAb = dependency == null ? [] : [dependency] }],
    };

    private void WriteBundle(string path, string content)
    {
        using MemoryStream file = new();
        BundlePack.Write(file, [("note.txt", Encoding.UTF8.GetBytes(content))]);
        Files.Write(Path.Combine(_folder, path), file.ToArray());
    }

    private static void Tick(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            GameLoop.Tick(0.02);
        }
    }

    /// <summary>
    /// Gives up after five seconds of real time without failing itself; the assertions after the
    /// call then show what is missing.
    /// </summary>
    private static void TickUntil(Func<bool> done) => SpinWait.SpinUntil(() =>
    {
        GameLoop.Tick(0.02);
        return done();
    }, 5000);

    [Fact]
    public void The_highest_version_wins_and_the_earlier_of_equal_ones()
    {
        const string Asset = "assets/dornik/resources/prefab/note.prefab";
        // Of the versions 7, 5 and 7 the first stays: 5 is lower, and an equal one doesn't replace
        // what is there, even from the hotfix.
        _resources.AddAbDesToDic(Map(Asset, "first", 7), AssetLocationType.InPackage, false);
        _resources.AddAbDesToDic(Map(Asset, "older", 5), AssetLocationType.InPackage, false);
        _resources.AddAbDesToDic(Map(Asset, "equal", 7), AssetLocationType.InHotfix, false);
        Assert.Equal("first", _resources.GetAssetBundleName(Asset));
        Assert.True(_resources.ContaintsResources(Root + "Prefab/NOTE.prefab"));

        // A newer bundle whose file never came leaves the old one in force.
        _resources.AddAbDesToDic(Map(Asset, "first", 9), AssetLocationType.InHotfix, false);
        // The root is matched whatever its case and cut off with the extension. A path without the
        // root gives an empty string.
        Assert.Equal("Prefab/note", _resources.GetResourcePath("ASSETS/Dornik/resources/Prefab/note.prefab"));
        Assert.Equal("", _resources.GetResourcePath("Prefab/note.prefab"));
        Assert.EndsWith("/AssetBundles/first.tarvoab", _resources._GetAssetBundlePath("first", null));
    }

    [Fact]
    public void Assets_come_from_the_package_or_a_bundle_at_once_and_over_frames()
    {
        // These parts of messages belong to the failing loads at the end of the test.
        Logged.Expect("gone_ab", "lost.prefab", "noextension");
        WriteBundle("package/AssetBundles/ui_ab.tarvoab", "from the bundle");
        // The map puts lost.prefab into gone_ab, a bundle that is never written, so that its load
        // has to fail.
        Write("package/AssetBundles/ABDatabase.abMap", """
            {"m_files":[{"m_gbName":"assets/dornik/resources/prefab/packed.prefab","m_gbBundleName":"note","m_bundleName":"ui_ab","m_ressVersion":1},
                        {"m_gbName":"assets/dornik/resources/prefab/lost.prefab","m_bundleName":"gone_ab","m_ressVersion":1}],
             "m_abDepends":[{"m_abName":"ui_ab","m_ressVersion":1,"m_dependenciesAb":[]}]}
            """);
        _resources.Init();
        _resources.SetResourceCache(new Dn2ResourceCache());
        // The request says .prefab, yet note.txt is found, since the extension is dropped from the
        // path.
        Assert.Equal("from the package", _resources.LoadResource<TextAsset>(Root + "Prefab/note.prefab")!.Text);
        Assert.Equal("from the bundle", _resources.LoadResource<TextAsset>(Root + "Prefab/packed.prefab")!.Text);

        List<(EngineObject? Asset, string? Error, object? Param)> told = [];
        void Tell(EngineObject? asset, string? error, string path, object? param) => told.Add((asset, error, param));
        // The load above left the packed asset in the cache. It must go, or the next request would
        // be answered at once instead of over frames.
        _resources.GetResourceCache()!.Clear();
        var first = _resources.LoadResourceAsync(Root + "Prefab/packed.prefab", typeof(EngineObject), Tell, 1);
        // A second request for an asset still on its way joins the first. Both callbacks are told,
        // in order and each with its own parameter.
        Assert.Same(first, _resources.LoadResourceAsync(Root + "Prefab/packed.prefab", typeof(EngineObject), Tell, 2));
        Assert.Empty(told);
        TickUntil(() => told.Count == 2);
        Assert.Equal([1, 2], told.Select(t => (int)t.Param!));
        // Now the asset is cached: there is no request to return, and the callback has run before
        // the call ends.
        Assert.Null(_resources.LoadResourceAsync(Root + "Prefab/packed.prefab", typeof(EngineObject), Tell, 3));
        Assert.Equal(3, told[^1].Param);

        // An asset that no map lists, one whose bundle is absent and a path without extension all
        // fail through the callback, with no asset and an error that names the cause.
        foreach (var (path, named) in ((string, string)[])[("Prefab/nothing.prefab", "nothing"), ("Prefab/lost.prefab", "gone_ab"),
            ("noextension", "extension")])
        {
            told.Clear();
            _resources.LoadResourceAsync(path == "noextension" ? path : Root + path, typeof(EngineObject), Tell);
            TickUntil(() => told.Count == 1);
            Assert.Null(told[0].Asset);
            Assert.Contains(named, told[0].Error);
        }
    }

    [Fact]
    public void A_scene_that_cannot_be_loaded_reports_its_error()
    {
        Logged.Expect("Nowhere");
        _resources.Init();
        string? error = null;
        // The callback also comes before the end, so only the text of the final call is taken.
        _resources.LoadSceneAsync("Nowhere", (_, text, _, isDone) => error = isDone ? text : null);
        Tick(3);
        Assert.Contains("Nowhere", error);
    }

    [Fact]
    public void The_cache_replaces_dead_assets_and_keeps_permanent_ones()
    {
        Dn2ResourceCache cache = new();
        Texture first = new("a", 1, 1), second = new("b", 1, 1);
        cache.Add("x", first, CacheType.Permanent);
        // The first texture is alive, so this one is not taken in.
        cache.Add("x", second);
        Assert.Same(first, cache.Get("x"));
        // A destroyed asset counts as absent, which frees its key for the next Add.
        first.DestroyNow();
        Assert.False(cache.Contains("x"));
        cache.Add("x", second);
        cache.Add("y", new Texture("c", 1, 1));
        cache.Clear();
        // The second texture was added without a cache type, yet it outlasts Clear: the key stays
        // permanent from its first Add.
        Assert.Same(second, cache.Get("x"));
        Assert.False(cache.Contains("y"));
    }
}
