/*
 * Runs preloading as a queue of jobs, one at a time. Init sets up the cache and the providers and
 * queues the start-up job; PreLoadMap queues one for a map. Enqueue lets the chosen providers fill
 * the shared collector and copies the result into a job. Update starts the job at the head, and
 * Load works through its list. When a map's job ends, PreWarm prepares the instances and empties
 * the collector, so what start-up gathered stays there until then and is listed again in the first
 * map's job.
 */
using tools.MapData;
using static Client.PreloadCollector;

namespace Client;

/// <summary>
/// Loads ahead of use what the first screens and each scene will need, a few things a frame, and prepares instances of what shows often.
/// Ask the job that <see cref="PreLoadMap"/> returns how far it is.
/// </summary>
[RegisterSystem(typeof(PreLoadSys), isInitNeed: true)]
public sealed class PreLoadSys : TCoreSystem<PreLoadSys>, IInitializeable, IUpdateable
{
    private readonly Queue<PreLoadJob> m_playerLoadQueue = [];
    private readonly PreloadResourceCollector m_collector = new();
    private readonly List<PreloadProvider> m_providerList = [];
    private readonly MapMonsterPreloadProvider m_monsterProvider = new();
    private readonly PreloadContext m_preloadCtx = new();
    private IPreLoadPolicy? m_policy;
    private IResourceCache? m_resCache;

    /// <summary>One thing to load.</summary>
    public sealed record LoadItem(string filePath, CacheType cacheType = CacheType.Normal)
    {
        /// <summary>
        /// Equality goes by path alone: the same path with Normal and with Permanent counts as one
        /// item.
        /// </summary>
        public bool Equals(LoadItem? other) => filePath == other?.filePath;

        public override int GetHashCode() => filePath.GetHashCode();

        /// <summary>True when nothing is pending for it.</summary>
        public bool LoadAction(Dn2ResourceCache? c, bool isSync)
        {
            if (c == null)
            {
                return false;
            }
            if (c.Contains(filePath))
            {
                return true;
            }
            // A failed load arrives here with no asset and leaves the cache untouched.
            void Keep(EngineObject? asset, string? error, string path, object? param)
            {
                if (asset != null)
                {
                    c.Add(path, asset, cacheType);
                }
            }

            if (isSync)
            {
                ResourceManager.Instance.LoadResource(filePath, typeof(EngineObject), Keep);
            }
            else
            {
                ResourceManager.Instance.LoadResourceAsync(filePath, typeof(EngineObject), Keep);
            }
            // A synchronous load counts as done even if it brought no asset; an asynchronous one
            // counts as pending.
            return isSync;
        }
    }

    /// <summary>One preload in the queue.</summary>
    public sealed class PreLoadJob
    {
        private const int m_batchNumPerFrame = 5;

        public readonly List<LoadItem> m_res = [];
        public Action? finishAction;
        public bool m_loadSync = true;

        /// <summary>-1 waiting, 0 loading, 1 finished.</summary>
        public int m_state { get; private set; } = -1;

        public bool IsFinish => m_state == 1;

        /// <summary>How many things have been loaded or asked for.</summary>
        public int Index { get; private set; }

        public int Count => m_res.Count;

        public void StartLoad()
        {
            (Index, m_state) = (0, 0);
            Routine.Start(null, Load(), "preload");
        }

        private IEnumerator Load()
        {
            var cache = ResourceManager.Instance.GetResourceCache() as Dn2ResourceCache;
            for (var batch = 0; Index < Count;)
            {
                var isPending = m_res[Index].filePath.Length > 0 && !m_res[Index].LoadAction(cache, m_loadSync);
                Index++;
                // A pause needs both five items and a pending one. Twelve uncached items loaded
                // asynchronously pause after the 5th and the 10th; if the 5th is cached and the
                // 6th is not, the pause comes after the 6th. Synchronous loads into the cache are
                // not pending, so they do not pause.
                if (++batch >= m_batchNumPerFrame && isPending)
                {
                    batch = 0;
                    yield return null;
                }
            }
            // For an asynchronous job this means that everything has been asked for, not that it
            // has arrived. The state is set first, so that finishAction sees a finished job.
            m_state = 1;
            finishAction?.Invoke();
        }
    }

    public void Init()
    {
        m_policy = new DefaultPreloadPolicy();
        m_resCache = new Dn2ResourceCache();
        ResourceManager.Instance.SetResourceCache(m_resCache);
        m_providerList.AddRange(
        [
            new ShaderPreloadProvider(), m_monsterProvider, new CommonResourcePreloadProvider(), new PlayerPreloadProvider(),
            new ConfiguredPreloadProvider(),
        ]);
        MemoryWarnReporter.Register(OnReceiveMemoryWarning);
        // Load fetches the cache from ResourceManager, and Enqueue goes through the provider list,
        // so both must be set up before this call.
        PreLoadWhenGameStart();
    }

    public void Release() => MemoryWarnReporter.UnRegister(OnReceiveMemoryWarning);

    public void Update()
    {
        if (m_playerLoadQueue.Count > 0)
        {
            CheckQueue();
        }
    }

    /// <summary>Queues what a map needs.</summary>
    /// <param name="reqMap">The map's file; none where the server brings the monsters.</param>
    public PreLoadJob PreLoadMap(ReqMap? reqMap)
    {
        // Must precede Enqueue, which has the monster provider read the map at once.
        m_monsterProvider.SetReqMap(reqMap);
        var job = Enqueue(provider => provider.IsEnable(m_preloadCtx), loadSync: true);
        job.finishAction += PreWarm;
        return job;
    }

    public void OnReceiveMemoryWarning() => ResourceManager.Instance.GetResourceCache()?.Clear();

    private void PreLoadWhenGameStart() => Enqueue(provider => provider.CheckNeedLoadWhenGameStart(), loadSync: false);

    private PreLoadJob Enqueue(Predicate<PreloadProvider> takesPart, bool loadSync)
    {
        // The context is refilled for each job before the providers are asked, because IsEnable
        // decides by the map type in it.
        m_preloadCtx.memory = Constants.SYSTEM_MEMORY;
        m_preloadCtx.mapType = MapMgr.Instance.CurrentMapType;
        m_preloadCtx.mapId = MapMgr.Instance.CurrentMapID;
        m_preloadCtx.mapLevelId = MapMgr.Instance.CurrentLevelID;
        m_preloadCtx.qualityLevel = QualitySys.Instance.GetQualityLevelByType(QualityType.ParticleQuality);
        foreach (var provider in m_providerList)
        {
            if (takesPart(provider))
            {
                provider.Collect(m_collector, m_preloadCtx);
            }
        }
        PreLoadJob job = new() { m_loadSync = loadSync };
        // Copies are needed: Clear hands the collector's items back to the pool while jobs may
        // still be waiting.
        job.m_res.AddRange(m_collector.GetPreloadItemList().Select(item => new LoadItem(item.resPath, item.cacheType)));
        m_playerLoadQueue.Enqueue(job);
        return job;
    }

    private void CheckQueue()
    {
        // Finished jobs leave the queue here and the next one starts in the same pass; a job under
        // way holds up those behind it.
        while (m_playerLoadQueue.TryPeek(out var job))
        {
            if (!job.IsFinish)
            {
                if (job.m_state < 0)
                {
                    job.StartLoad();
                }
                return;
            }
            m_playerLoadQueue.Dequeue();
        }
    }

    private void PreWarm()
    {
        foreach (var item in m_collector.GetPreWarmItemList())
        {
            if (item.type == PreWarmType.ActorModel)
            {
                ActorManager.Instance.ActorInstancePool.PreWarmInstance(item.resPath, item.num, item.needClear);
            }
            else
            {
                GameActorManager.ThisInstance.OtherInstancePool.PreWarmInstance(item.resPath, item.num, item.needClear);
            }
        }
        m_collector.Clear();
    }
}
