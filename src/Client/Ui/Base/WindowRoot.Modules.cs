namespace Client;

public partial class WindowRoot
{
    /// <summary>The window's modules, in the order of registration.</summary>
    private readonly Dictionary<ModuleType, ModuleInfo> m_modules = [];

    private readonly List<TarvoScollView> m_scrollViewList = [];
    private readonly List<TarvoLimitScrollView> m_limitScrollViewList = [];

    /// <summary>Makes a part of the window a module. Call it in <see cref="PreCreateWindow"/>.</summary>
    /// <param name="moduleType">Its kind.</param>
    /// <param name="nodeName">The node that carries it; empty for the window's own.</param>
    /// <param name="isNeedLoadRes">Put an instance of the module's own template below that node.</param>
    public void RegisterModule(ModuleType moduleType, string nodeName = "", bool isNeedLoadRes = false)
    {
        if (!m_modules.TryGetValue(moduleType, out var info))
        {
            m_modules.Add(moduleType, info = ModuleTable.NewInfo(moduleType));
        }
        (info.m_nodeName, info.m_isNeedLoadRes) = (nodeName, isNeedLoadRes);
    }

    public ModuleRoot? GetModuleByType(ModuleType moduleType) => m_modules.GetValueOrDefault(moduleType)?.m_moduleRoot;

    public virtual void InitModules(bool isOpen, int state)
    {
        foreach (var info in m_modules.Values)
        {
            info.m_moduleRoot?.BaseInitModule(isOpen, state);
        }
    }

    public virtual void SetScrollViewCanDrag(bool canDrag)
    {
        foreach (var info in m_modules.Values)
        {
            info.m_moduleRoot?.SetScrollViewCanDrag(canDrag);
        }
    }

    public void AddScrollView(TarvoScollView scrollView)
    {
        if (!m_scrollViewList.Contains(scrollView))
        {
            m_scrollViewList.Add(scrollView);
        }
    }

    public void AddLimitScrollView(TarvoLimitScrollView limitScr)
    {
        if (!m_limitScrollViewList.Contains(limitScr))
        {
            m_limitScrollViewList.Add(limitScr);
        }
    }

    private void HandleLoadOrCreateModule()
    {
        foreach (var info in m_modules.Values)
        {
            var node = info.m_nodeName.Length == 0 ? Node : GetTrans(info.m_nodeName);
            if (info.m_isNeedLoadRes && node != null)
            {
                node = (ResourceMgr.InitAsset(RessType.RT_UIItem, $"{info.m_moduleType}") as Node)?.Copy(node);
                if (node != null)
                {
                    (node.LocalPosition, node.LocalScale) = (default, Vector3.One);
                }
            }
            if (node == null)
            {
                continue;
            }
            node.OwnActive = true;
            var module = info.IsScript ? node.GetOrAdd<LuaModule>() : (node.Get(info.RunsAs) ?? node.Add(info.RunsAs)) as ModuleRoot;
            if (module != null)
            {
                info.m_moduleRoot = module;
                module.BaseCreateModule(this, info);
            }
        }
    }
}
