namespace Client;

/// <summary>
/// The red dots that lead the player to what he can do: graphs of named nodes, in which red rises from a leaf to all that is above it. Graph 1 is
/// the main screen's. A feature names its nodes in ResRedPointList, or as children of its row in ResPrimaryIconList, and binds a check to each:
/// what the hero can do changes by the server's word, and after it all checks are asked anew.
/// </summary>
[RegisterSystem(typeof(RedPointSys), isInitNeed: true)]
public sealed partial class RedPointSys : TCoreSystem<RedPointSys>, IInitializeable, IResetable, IUpdateable
{
    public const int MainGraph = 1;

    private readonly Dictionary<int, RPDigraph> m_graphs = [];

    /// <summary>The row at the root of each window's own nodes, while they exist.</summary>
    private readonly Dictionary<string, int> m_dynamicRoot = [];

    /// <summary>What was made in this build, so that one name in several graphs is one node.</summary>
    private readonly Dictionary<string, RPDigraphNode> creatgraph_tempdic = [];
    private readonly Dictionary<string, int> m_primaryNameTreeID = [];
    private readonly ServerNews _news = new();
    private bool _isBuilt;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.RedPoint_CheckEvent, RefreshRedPoint);
        EventSys.Instance.AddHandler(Event.HideRedPointSys_ChangeColor, () => _news.Renew());
    }

    public void Reset()
    {
        foreach (var graph in m_graphs.Values)
        {
            graph.ReSetDigraphColor();
        }
        creatgraph_tempdic.Clear();
    }

    public void Update()
    {
        if (_news.Take())
        {
            Build();
            foreach (var (id, graph) in m_graphs.ToArray())
            {
                graph.AskAnew(name => Announce(id, name));
            }
            RaiseWhatHasOpened();
        }
    }

    public void Release()
    {
        ClearAllGraph();
        m_graphs.Clear();
        m_dynamicRoot.Clear();
        creatgraph_tempdic.Clear();
        _isBuilt = false;
    }

    /// <summary>Without a parent of that name the node has none.</summary>
    public void RegisterRedPoint(int tree_id, string? rp_name, string? rp_parent_name, bool isInitialNode = false)
    {
        if (GraphOf(tree_id) is not { } graph)
        {
            m_graphs.Add(tree_id, graph = new(creatgraph_tempdic));
        }
        graph.Insert(rp_name, graph.Find(rp_parent_name), isInitialNode);
    }

    /// <summary>Takes away the node, all below it, and all above it that is left without children.</summary>
    public void UnRegisterRedPoint(int tree_id, string? rp_name) => NodeOf(tree_id, rp_name)?.Delete(withEmptyParents: true);

    public void DynamicCreateNodes(string? windowName)
    {
        if (string.IsNullOrEmpty(windowName))
        {
            return;
        }
        foreach (var row in TableLoader.Instance.All<ResRedPoint>().Where(row => row.DynamicCreate == 1 && row.WindowName == windowName))
        {
            var isRoot = row.NodeName.Contains("DynamicRoot", StringComparison.Ordinal);
            if (isRoot && !m_dynamicRoot.TryAdd(windowName, row.ID))
            {
                Log.Error($"The red points of {windowName} are there already.");
                return;
            }
            row.Parent.ForEach(parent => RegisterRedPoint(row.GraphID, row.NodeName, parent.Name, isRoot));
        }
        creatgraph_tempdic.Clear();
    }

    /// <summary>What the window's nodes hung on stays, for the next time that it opens.</summary>
    public void DynamicDeleteNodes(string? windowName)
    {
        if (m_dynamicRoot.Remove(windowName ?? "", out var id) && TableLoader.Instance.Find<ResRedPoint>(id) is { } row)
        {
            NodeOf(row.GraphID, row.NodeName)?.Delete(withEmptyParents: false);
            GraphOf(row.GraphID)?.RemoveInitialNode(row.NodeName);
        }
    }

    public void ClearAllGraph()
    {
        foreach (var graph in m_graphs.Values)
        {
            graph.Clear();
        }
    }

    public int GetPrimaryIconTreeIDByName(string name) => m_primaryNameTreeID.GetValueOrDefault(name, MainGraph);

    public bool CheckRedPoint(int tree_id, string? rp_name) => GetGraphNodeColor(tree_id, rp_name, null);

    public bool GetGraphNodeColor(int _graphID, string? _nodeName, string? _initialNodeName = null) =>
        ColouredNodeOf(_graphID, _nodeName, _initialNodeName)?.isRed == true;

    /// <summary>For a node without a check: any other is asked anew after the server's next word.</summary>
    public void RefreshRedPoint(int _tree_id, string? _rp_name, bool _isRed)
    {
        NodeOf(_tree_id, _rp_name)?.SetColor(_isRed);
        Announce(_tree_id, _rp_name);
    }

    /// <summary>Asks the node's check at once: what the player has just done shows without a wait.</summary>
    public void RefreshRedPoint(int _tree_id, string? _rp_name)
    {
        NodeOf(_tree_id, _rp_name)?.SetColor();
        Announce(_tree_id, _rp_name);
    }

    public void RefreshGrapNodeColor(int _graphID, string? _nodeName, bool _color, string? _initialNodeName = null)
    {
        ColouredNodeOf(_graphID, _nodeName, _initialNodeName)?.SetColor(_color);
        Announce(_graphID, _nodeName);
    }

    public void RefreshGrapNodeColor(int _graphID, string? _nodeName, string? _initialNodeName = null) =>
        ColouredNodeOf(_graphID, _nodeName, _initialNodeName)?.SetColor();

    /// <summary>A leaf's check is asked when its graph is first looked at.</summary>
    public void BindRPNodeFunc(int _tree_id, string? _rp_name, Func<bool>? _func) => SetGraphNodeFunc(_tree_id, _rp_name, _func, null);

    public void UnBindRPNodeFunc(int _tree_id, string? _rp_name) => BindRPNodeFunc(_tree_id, _rp_name, null);

    public void SetGraphNodeFunc(int _graphID, string? _nodeName, Func<bool>? _func, string? _initialNodeName = null)
    {
        if (NodeOf(_graphID, _nodeName, _initialNodeName) is { } node)
        {
            node.func = _func;
        }
        else if (_func != null && !string.IsNullOrEmpty(_nodeName))
        {
            Log.WarnOnce($"No table names the red point \"{_nodeName}\".");
        }
    }

    /// <summary>The dot follows the node's next changes; how it shows now is the caller's business.</summary>
    public void BindRPNodeTrans(int _tree_id, string? _rp_name, Node? trans) => NodeOf(_tree_id, _rp_name)?.BindTrans(trans);

    public void BindGraphNodeTrans(int _graphID, string? _nodeName, Node? _trans, bool _needSetStatus, string? _initialNodeName = null)
    {
        if (ColouredNodeOf(_graphID, _nodeName, _initialNodeName) is { } node && node.BindTrans(_trans) && _needSetStatus)
        {
            _trans!.SetActive(node.isRed);
        }
    }

    public void UnBindRPNodeTrans(int _tree_id, string? _rp_name, Node? trans) => UnBindGraphNodeTrans(_tree_id, _rp_name, trans, null);

    public void UnBindGraphNodeTrans(int _graphID, string? _nodeName, Node? _trans, string? _initialNodeName = null) =>
        NodeOf(_graphID, _nodeName, _initialNodeName)?.UnBindTrans(_trans, null);

    public void UnBindGraphNodeTrans(int _graphID, string? _nodeName, Node? _trans, bool _transStatus, string? _initialNodeName = null) =>
        NodeOf(_graphID, _nodeName, _initialNodeName)?.UnBindTrans(_trans, _transStatus);

    public void UnBindAllRPNodeTrans(int _tree_id, string? _rp_name) => UnBindAllGraphNodeTrans(_tree_id, _rp_name, null);

    public void UnBindAllGraphNodeTrans(int _graphID, string? _nodeName, string? _initialNodeName = null) =>
        NodeOf(_graphID, _nodeName, _initialNodeName)?.UnBindAllTrans(null);

    public void UnBindAllGraphNodeTrans(int _graphID, string? _nodeName, bool _transStatus, string? _initialNodeName = null) =>
        NodeOf(_graphID, _nodeName, _initialNodeName)?.UnBindAllTrans(_transStatus);

    public void UnBindChildrenRPNodesTrans(int _tree_id, string? _rp_name) => UnBindGraphNodeTransInChildren(_tree_id, _rp_name, null);

    public void UnBindGraphNodeTransInChildren(int _graphID, string? _nodeName, string? _initialNodeName = null) =>
        NodeOf(_graphID, _nodeName, _initialNodeName)?.WithAllBelow().ForEach(node => node.UnBindAllTrans(null));

    public void UnBindGraphNodeTransInChildren(int _graphID, string? _nodeName, bool _transStatus, string? _initialNodeName = null) =>
        NodeOf(_graphID, _nodeName, _initialNodeName)?.WithAllBelow().ForEach(node => node.UnBindAllTrans(_transStatus));

    /// <summary>This system starts before the tables are read, so the graphs are built when they are first asked for.</summary>
    private void Build()
    {
        if (_isBuilt)
        {
            return;
        }
        _isBuilt = true;
        foreach (var row in TableLoader.Instance.All<ResRedPoint>().Where(row => row.DynamicCreate != 1))
        {
            foreach (var parent in row.Parent.Select(parent => parent.Name).DefaultIfEmpty())
            {
                RegisterRedPoint(row.GraphID, row.NodeName, parent, row.IsInitialNode == 1);
            }
        }
        m_primaryNameTreeID.Clear();
        foreach (var icon in TableLoader.Instance.All<ResPrimaryIcon>())
        {
            RegisterRedPoint(MainGraph, icon.btnName, "primaryIconRoot", isInitialNode: true);
            if (icon.is_resident != 1)
            {
                RegisterRedPoint(MainGraph, icon.btnName, "menu");
            }
            m_primaryNameTreeID[icon.btnName] = MainGraph;
            m_graphs[MainGraph].Find(icon.btnName)?.IsOpen = () => icon.openLevel == 0 || OpenFunctionAdvanceSys.Instance.CheckConditionFitById(icon.openLevel);
            foreach (var child in icon.child)
            {
                RegisterRedPoint(MainGraph, child.RPName, icon.btnName);
                m_primaryNameTreeID[child.RPName] = MainGraph;
            }
        }
        creatgraph_tempdic.Clear();
    }

    /// <summary>A new level may have opened what is red already.</summary>
    private void RaiseWhatHasOpened()
    {
        foreach (var icon in TableLoader.Instance.All<ResPrimaryIcon>())
        {
            if (NodeOf(MainGraph, icon.btnName) is { isRed: true } node)
            {
                node.Rise();
            }
        }
    }

    private RPDigraph? GraphOf(int id)
    {
        Build();
        return m_graphs.GetValueOrDefault(id);
    }

    private RPDigraphNode? NodeOf(int graph, string? name, string? initialName = null) => GraphOf(graph)?.Find(name, initialName);

    private RPDigraphNode? ColouredNodeOf(int graph, string? name, string? initialName)
    {
        GraphOf(graph)?.InitDigraphColor();
        return NodeOf(graph, name, initialName);
    }

    private void Announce(int graph, string? name)
    {
        if (!string.IsNullOrEmpty(name) && m_graphs.ContainsKey(graph))
        {
            EventSys.Instance.AddEvent(Event.RedPoint_RefreshColor, graph, name);
        }
    }

    private void RefreshRedPoint(RedPointEventType kind)
    {
        switch (kind)
        {
            case RedPointEventType.shishi:
                EpicEquipSys.Instance.RefreshRedPoint();
                break;
            case RedPointEventType.touxian:
                CPlayerTitleSys.Instance.RefreshRedPoint();
                break;
            case RedPointEventType.yuxi:
                DailySys.Instance.RefreshRedPoint();
                break;
            case RedPointEventType.battle:
                LuaScriptMgr.Instance?.CallLuaFunction("BattleSys.RefreshRedPoint");
                break;
            case RedPointEventType.skill:
                RefreshRedPoint(MainGraph, "xiangqing");
                break;
            case RedPointEventType.combatval:
                EventSys.Instance.AddEventNow(Event.RefreshTopModule);
                break;
        }
    }
}
