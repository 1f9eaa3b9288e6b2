/*
 * Tests the pools that keep objects for reuse: by key, by prefab path, by class and by template.
 * The prefab tests share one instance pool and a loader that serves templates from a dictionary,
 * which the constructor puts into the global resource manager and Dispose takes out again. Each
 * test takes objects out, gives them back and then looks at which object comes next, how many lie
 * idle and what was reset or dropped.
 */
using System.Runtime.CompilerServices;
using GenericPool;

namespace Client.Tests;

public sealed class PoolTests : IDisposable
{
    private const string Path = "Assets/Dornik/Resources/Prefab/thing.prefab";
    private readonly Dictionary<string, Node> _templates = [];
    private readonly InstancePool<InstanceObject> _pool = new();

    private sealed class Templates(Dictionary<string, Node> nodes) : IResourceLoadProxy
    {
        public EngineObject? Load(string path, Type typ) => nodes.GetValueOrDefault(path);

        public AssetRequest? LoadAsync(string path, Type typ, int priority = 0) => null;
    }

    public PoolTests()
    {
        // The keys lack the root folder and the extension, because the manager cuts both from the
        // path before it asks the loader.
        _templates["Prefab/thing"] = Node.NewTemplate("thing");
        _templates["Prefab/other"] = Node.NewTemplate("other");
        // The manager is shared by the whole process, so Dispose has to put a default loader back,
        // or later tests would find only these two templates.
        ResourceManager.Instance.SetResourceLoadProxy(new Templates(_templates));
        // The 3 limits the idle instances of all paths together, as the test of preparing shows.
        _pool.Initialize("Recycled", 3, 30, 1, 30, false);
    }

    public void Dispose()
    {
        ResourceManager.Instance.SetResourceLoadProxy(new DefaultResourceLoadProxy());
    }

    [Fact]
    public void The_pool_of_keys_reuses_the_newest_and_drops_the_oldest()
    {
        List<string> told = [];
        KeyObjectPool<string, string> pool = new();
        pool.Initialize(3, (key, _) => "new " + key, told.Add, null, null);
        // The first letter is the key. B1 alone is given back with false, which lets it outlast
        // Clear below.
        foreach (var name in (string[])["A1", "B1", "A2", "B2"])
        {
            pool.UnloadObject(name[..1], name, null, name != "B1");
        }
        Assert.Equal(["A1"], told);
        // The first load gets A2, the newest left under A. The second finds nothing there, as A1
        // was dropped, and so the factory makes "new A".
        Assert.Equal(("A2", "new A"), (pool.LoadObject("A", null), pool.LoadObject("A", null)));
        Assert.Equal((1, 2), (pool.GetObjectCount(), pool.CaculateObjectCount("B")));
        pool.Clear();
        Assert.Equal(["A1", "B2"], told);
        Assert.Equal("B1", pool.LoadObject("B", null));
    }

    [Fact]
    public void An_instance_is_ready_in_the_next_line_and_comes_back_from_the_pool()
    {
        List<bool> reused = [];
        var first = _pool.CreateInstance(Path, (_, _, _, _, isReuse) => reused.Add(isReuse), null, true);
        var node = first.m_GameObject!;
        Assert.True(node.Active && first.m_eState == InstanceObject.State.Instantiated);
        node.LocalScale = new(4.5f);
        first.Destroy();
        // A second Destroy must not put the record into the pool twice; the count below stays 1.
        first.Destroy();
        Assert.False(node.Active);
        Assert.Equal(1, _pool.CaculateNoUseInstanceCount(Path));
        Assert.Same(first, _pool.CreateInstance(Path, (_, _, _, _, isReuse) => reused.Add(isReuse), null, true));
        Assert.Same(node, first.m_GameObject);
        // The scale of 4.5 set above is gone, so a reused node starts like a fresh one.
        Assert.Equal(Vector3.One, node.LocalScale);
        Assert.Equal([false, true], reused);

        // A node that someone else destroyed while it was idle is not handed out.
        first.Destroy();
        node.DestroyNow();
        Assert.True(_pool.CreateInstance(Path, null, null, true).m_GameObject!.Active);
    }

    [Fact]
    public void Preparing_fills_up_to_the_number_and_the_limit_drops_the_longest_idle()
    {
        _pool.PreWarmInstance(Path, 1, false);
        // Fills up to 3 and doesn't add 3: one is idle already, so two are made.
        _pool.PreWarmInstance(Path, 3, false);
        Assert.Equal(3, _pool.CaculateNoUseInstanceCount(Path));
        // This makes four idle instances where three are allowed, and one of the first path has to
        // go.
        _pool.PreWarmInstance(Path.Replace("thing", "other"), 1, true);
        Assert.Equal(2, _pool.CaculateNoUseInstanceCount(Path));
        _pool.Clear(false);
        Assert.Equal((2, 1), (_pool.CaculateNoUseInstanceCount(Path), _pool.GetResourceCount()));
    }

    [Fact]
    public void A_missing_template_is_reported_once()
    {
        string? error = null;
        // The caller gets a record even so, but without a node, and the error has arrived by the
        // next line.
        var record = _pool.CreateInstance("Assets/Dornik/Resources/none.prefab", null, null, true, (text, _, _) => error = text);
        Assert.Null(record.m_GameObject);
        Assert.Contains("none.prefab", error);
    }

    /// <summary>
    /// Counts its resets, so that the tests can see whether and how often a pool cleaned it.
    /// </summary>
    private sealed class Record : PooledObject
    {
        public int Resets;

        protected override void OnResetState() => Resets++;
    }

    [Fact]
    public void Pooled_objects_return_when_disposed_of_and_when_they_are_lost()
    {
        AutoReturnObjectPool<Record> pool = new();
        pool.Get().Dispose();
        var first = Assert.Single(pool.PooledObjects);
        // Neither disposing twice nor disposing after Return may store the object again, or two
        // callers would later get the same one.
        first.Dispose();
        Assert.Single(pool.PooledObjects);
        Assert.Same(first, pool.Get());
        pool.Return(first);
        first.Dispose();
        Assert.Single(pool.PooledObjects);
        Assert.Same(first, pool.Get());

        // The second round takes out the object that came back in the first, and so proves that it
        // can be lost and found more than once.
        for (var time = 0; time < 2; time++)
        {
            Lose(pool);
            Assert.Empty(pool.PooledObjects);
            // Collection has no fixed moment, so this tries up to 20 times. The tick gives the
            // game loop its turn after the finalizers.
            for (var tries = 0; tries < 20 && !pool.PooledObjects.Any(); tries++)
            {
                GC.Collect();
                GC.WaitForPendingFinalizers();
                GameLoop.Tick(0.01);
            }
            // Assert.Single would hand out the object, which would then be held here.
            Assert.NotEmpty(pool.PooledObjects);
        }
        // Without this the collector could take the first object during the loop, and its return
        // would pass for that of the lost one.
        GC.KeepAlive(first);

        // Inlined, the call might leave a reference in the test's own frame, and the object would
        // never count as lost.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static void Lose(AutoReturnObjectPool<Record> pool) => pool.Get();
    }

    [Fact]
    public void Counted_pools_hold_no_more_than_their_limit()
    {
        Dn2Utils.Pool.AutoReturnObjectPool<Record> pool = new(static () => new(), 2);
        var returns = 0;
        pool.onTryReturnObjectToPool += _ => returns++;
        Record[] taken = [pool.Get(), pool.Get(), pool.Get()];
        Array.ForEach(taken, record => record.Dispose());
        // Three objects come back to a pool for two: the event is raised for all three, but only
        // two are kept.
        Assert.Equal((2, 3), (pool.Count(), returns));
        Assert.All(pool.PooledObjects, record => Assert.Equal(1, record.Resets));
    }

    [Fact]
    public void Pools_of_a_class_reset_and_pools_of_a_template_hide_what_returns()
    {
        PoolManager pools = new();
        var record = pools.GetObject<Record>()!;
        Assert.True(pools.ReturnObject(record));
        // The count is read before the object is taken out again, so the reset belongs to the
        // return.
        Assert.Equal((1, record), (record.Resets, pools.GetObject<Record>()));

        PrefabPoolHelper.RegisterPrefabPool(pools, "things", "TarvoUI/Window/UIWindow/hint_ui_window");
        var thing = PrefabPoolHelper.GetPrefabObject(pools, "things")!;
        Assert.Equal(("hint_ui_window(Clone)", true), (thing.Name, thing.Active));
        var pool = Scenes.Find("PrefabPool-things")!.Get<TemplateObjectPool>()!;
        pool.Return(thing);
        Assert.False(thing.Active);
        Assert.Same(thing, pool.Get());
        pool.Return(thing);
        // An object lying in the pool goes down with the pool's node, at once or on its way out.
        pool.Node.DestroyNow();
        Assert.True(thing.IsDestroyed || thing.IsLeaving);
    }
}
