/*
 * Gathers requests to load and to prepare in two lists, whose items are borrowed from PoolManager.
 * Providers fill them through Collect2PreLoad and Collect2PreWarm, the preload system reads them,
 * and Clear gives the items back, after which a reader must not hold on to them.
 */
using GenericPool;

namespace Client;

/// <summary>Holds the kinds of things that providers ask for.</summary>
public static class PreloadCollector
{
    /// <summary>Which pool keeps prepared instances.</summary>
    public enum PreWarmType
    {
        ActorModel,
        Other,
    }

    public sealed class PreLoadItem
    {
        public string resPath = "";
        public CacheType cacheType;
        public bool asyncLoad;
    }

    public sealed class PreWarmItem
    {
        public string resPath = "";
        public int num;
        public PreWarmType type;
        public bool needClear;
    }

    /// <summary>What one or more preloads shall load and prepare, in the order asked for, repetitions included.</summary>
    public sealed class PreloadResourceCollector
    {
        private readonly List<PreWarmItem> m_prewarmItemList = [];
        private readonly List<PreLoadItem> m_preloadItemList = [];

        /// <summary>
        /// Hands out the live list, not a copy: later requests show up in it and Clear empties it.
        /// </summary>
        public List<PreLoadItem> GetPreloadItemList() => m_preloadItemList;

        public List<PreWarmItem> GetPreWarmItemList() => m_prewarmItemList;

        public void Collect2PreLoad(string resPath, CacheType t, bool asyncLoad)
        {
            // A pooled item may still carry the values of its last use, so every field has to be
            // set.
            var item = PoolManager.Instance.GetObject<PreLoadItem>()!;
            (item.resPath, item.cacheType, item.asyncLoad) = (resPath, t, asyncLoad);
            m_preloadItemList.Add(item);
        }

        public void Collect2PreWarm(string resPath, int num, PreWarmType t, bool needClearedWhenLoad)
        {
            var item = PoolManager.Instance.GetObject<PreWarmItem>()!;
            item.resPath = resPath;
            item.num = num;
            item.type = t;
            item.needClear = needClearedWhenLoad;
            m_prewarmItemList.Add(item);
        }

        public void Clear()
        {
            // Items go back before the lists are emptied, since the lists hold the references by
            // which they are returned.
            m_preloadItemList.ForEach(item => PoolManager.Instance.ReturnObject(item));
            m_prewarmItemList.ForEach(item => PoolManager.Instance.ReturnObject(item));
            m_preloadItemList.Clear();
            m_prewarmItemList.Clear();
        }
    }
}
