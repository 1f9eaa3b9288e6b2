namespace Client;

/// <summary>Keeps the models of the three generals that were asked for last.</summary>
public static class CCardModelCache
{
    private const int Capacity = 3, PlainAttack = 101;

    private static readonly Dictionary<int, CCardCache> s_cache = [];

    public static CCardCache GetCardModelByID(int id)
    {
        if (s_cache.TryGetValue(id, out var entry))
        {
            entry.m_lastUseTime = (float)Clock.RealTime;
            return entry;
        }
        var general = TableLoader.Instance.Find<CardState>(id)!;
        var monster = TableLoader.Instance.Find<ResMonster>(general.monsterID)!;
        s_cache[id] = entry = new()
        {
            m_name = monster.modelPath,
            m_lastUseTime = (float)Clock.RealTime,
            m_modelGB = ResourceMgr.InitAsset(RessType.RT_MonsterPrefab, monster.modelPath, RessStorgeType.RST_Never) as Node,
        };
        int[] skills = [PlainAttack, monster.skill.FirstOrDefault(), general.skillID];
        foreach (var skill in skills.Where(known => TableLoader.Instance.Find<ResSkill>(known) != null).Select(known => new CSkill(known, 0, 1)))
        {
            entry.m_soundDic.TryAdd(skill.m_animName, skill.m_sound);
        }
        if (s_cache.Count > Capacity)
        {
            var (oldest, evicted) = s_cache.Where(other => other.Key != id).MinBy(other => other.Value.m_lastUseTime);
            s_cache.Remove(oldest);
            AssetLibrary.UnloadUnused();
            ClearCardCache(evicted);
        }
        return entry;
    }

    /// <summary>Lets go of its model, unless a general who is kept has the same.</summary>
    public static void ClearCardCache(CCardCache cardCache)
    {
        if (s_cache.Values.All(other => other.m_name != cardCache.m_name))
        {
            ResourceMgr.Remove(RessType.RT_MonsterPrefab, cardCache.m_name);
        }
    }

    public static void ClearAll()
    {
        List<CCardCache> all = [.. s_cache.Values.DistinctBy(entry => entry.m_name)];
        s_cache.Clear();
        all.ForEach(ClearCardCache);
    }

    public sealed class CCardCache
    {
        /// <summary>The sounds of each animation.</summary>
        public readonly Dictionary<string, List<CSound>> m_soundDic = [];
        public string m_name = "";
        public float m_lastUseTime;
        public Node? m_modelGB;
    }
}
