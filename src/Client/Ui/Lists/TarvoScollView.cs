namespace Client;

/// <summary>
/// A list whose items all exist: rows, grids, items of several kinds one after another, items of different height. Make it once with the
/// root node of the layout and the templates, then show your data by one of the <c>GetScrollView</c> forms whenever it changes.
/// For hundreds of rows take <see cref="TarvoLimitScrollView"/>.
/// </summary>
[ScriptVisible]
public sealed partial class TarvoScollView
{
    private const int UsualDepth = 100;

    private readonly List<CScrollConstruct> _kinds = [];
    private readonly List<ItemPool> _pools = [];
    private readonly ScrollViewDirection m_direction;
    private readonly ListFrame? _frame;
    private readonly Node? m_barTrans;
    private readonly int m_specialScrollType;
    private readonly bool m_isSelfAdapt;
    private Vector2 m_lastItemPos;
    private string m_luaShowFunCB = "";
    private LuaFunction? m_luaFunction;

    /// <summary>Idle items lose the names that their users gave them.</summary>
    public bool m_needClearName = true;

    /// <summary>Buttons in items do not shrink when pressed, as each drag begins with a press.</summary>
    public bool m_noClickWhileDrag = true;

    /// <summary>Belongs to the window: whether it has shown the list.</summary>
    public bool m_hasShowd;

    /// <summary>The items of the last batches, by the place of each batch.</summary>
    public Dictionary<int, List<Node>> dicTransList { get; private set; } = [];

    /// <param name="rootTrans">The node whose box is the part that is seen.</param>
    /// <param name="constructs">The kinds of items.</param>
    /// <param name="direction">The way to scroll.</param>
    /// <param name="barTrans">A scroll bar; it shows when there is more than fits.</param>
    /// <param name="isSelfAdapt">Measure each item, and let lines wrap, instead of using cells.</param>
    /// <param name="specialScrollType">0 plain; 1 a chosen item in the middle; 2, 6, 12 a page in the middle; 3 items in pages.</param>
    /// <param name="panelDepth">Above what else the window shows.</param>
    public TarvoScollView(
        Node? rootTrans, List<CScrollConstruct> constructs, ScrollViewDirection direction, Node? barTrans = null, bool isSelfAdapt = false,
        int specialScrollType = 0, int panelDepth = UsualDepth)
    {
        m_direction = direction;
        m_barTrans = barTrans;
        m_isSelfAdapt = isSelfAdapt;
        m_specialScrollType = specialScrollType;
        if (rootTrans == null || rootTrans.IsDestroyed)
        {
            return;
        }
        _frame = new(rootTrans, IsVertical, panelDepth);
        constructs.ForEach(Add);
        TarvoUITools.FindWindowTrans(rootTrans)?.Get<WindowRoot>()?.AddScrollView(this);
        SetUpCentring();
        if (barTrans?.Get<ScrollBar>() is { } bar)
        {
            _frame.SetBar(bar, IsVertical);
        }
        ResetBounds();
    }

    public TarvoScollView(
        Node? rootTrans, Node item, Vector2 scale, ScrollViewDirection direction, int sideNumbers = 1, ItemShowCallBack? itemShowFunc = null,
        Node? barTrans = null, bool isSelfAdapt = false, int specialScrollType = 0, int panelDepth = UsualDepth)
        : this(rootTrans, [new(item, CellOf(item, scale), sideNumbers, itemShowFunc)], direction, barTrans, isSelfAdapt, specialScrollType, panelDepth)
    {
    }

    /// <summary>Without templates yet; <see cref="AddCScrollConstruct"/> brings them.</summary>
    public TarvoScollView(Node? rootTrans, ScrollViewDirection direction, bool isSelfAdapt)
        : this(rootTrans, [], direction, null, isSelfAdapt)
    {
    }

    public CenterOnChild? m_centerOnChild { get; private set; }

    private bool IsVertical => m_direction == ScrollViewDirection.SVD_Vertical;

    public static TarvoScollView CreateFourceFirstAdaptSCR(
        Node? rootTrans, List<CScrollConstruct> constructs, ScrollViewDirection direction, Node? barTrans, bool isSelfAdapt) =>
        new(rootTrans, constructs, direction, barTrans, isSelfAdapt);

    public void AddCScrollConstruct(Node gb, Vector2 scale, int sideNumbers) => Add(new(gb, scale, sideNumbers));

    /// <summary>A script function that fills each item, by its path.</summary>
    public void SetLuaShowCallBack(string luaFunPath) => m_luaShowFunCB = luaFunPath;

    /// <summary>The function itself; one that is set by its path goes first.</summary>
    public void SetLuaShowCallBack(LuaFunction luaFuncction) => m_luaFunction = luaFuncction;

    /// <summary>Shows several batches one after another. The answer holds the items of each batch by its place in the list.</summary>
    public Dictionary<int, List<Node>> GetScrollView(List<CScrollGet> getList, bool needRepositon = false)
    {
        dicTransList = [];
        Begin(needRepositon);
        var last = -1;
        for (var i = 0; _frame != null && i < getList.Count; i++)
        {
            if (getList[i] is { m_count: > 0 } batch)
            {
                BeginLine(batch.m_index, last);
                dicTransList[i] = Build(batch.m_index, batch.m_count, batch.m_callBack);
                last = batch.m_index;
            }
        }
        ShowBar(getList);
        KeepInside();
        return dicTransList;
    }

    /// <summary>Asks a script function for the batches: a table of tables with "m_index" and "m_count". Lower kinds come first.</summary>
    public void GetScrollView(string getDataFuncPath, bool needReposition)
    {
        if (WindowBaseLua.m_luaMgr?.CallLuaFunction(getDataFuncPath) is [LuaTable batches, ..])
        {
            GetScrollView(
                [.. batches.ToList().Select(pair => pair.Value).OfType<LuaTable>()
                    .Select(batch => new CScrollGet(Convert.ToInt32(batch["m_index"]), Convert.ToInt32(batch["m_count"]))).OrderBy(batch => batch.m_index)],
                needReposition);
        }
    }

    /// <summary>Shows so many items of the first kind.</summary>
    /// <param name="count">How many.</param>
    /// <param name="needRePosition">Go back to the start.</param>
    /// <param name="backup_count">Some more that do not count for the scroll bar.</param>
    public List<Node> GetScrollView(int count, bool needRePosition = false, int backup_count = 0)
    {
        Begin(needRePosition);
        if (_frame == null || _kinds.Count == 0)
        {
            return [];
        }
        BeginLine(0, -1);
        Build(0, count + backup_count, null);
        ShowBar([new(0, count)]);
        KeepInside();
        if (m_specialScrollType is 1 or 2 && _frame.Root.Get<SnappingCamera>() != null)
        {
            LetJump(_frame.Root);
        }
        return _pools[0].Used;
    }

    public ScrollView? GetScrollView() => _frame?.Scroll;

    /// <summary>Switches all items off; they wait for the next data.</summary>
    public void Clear()
    {
        ResetBounds();
        _pools.ForEach(pool => pool.FreeAll(m_needClearName));
    }

    /// <summary>Forgets its items without touching them.</summary>
    public void Destory()
    {
        _kinds.Clear();
        _pools.Clear();
    }

    public void SetLookPosition(Vector3 pos) => _frame?.LookAt(pos);

    public void ResetCameraPos() => SetLookPosition(default);

    public void ResetScrollView(bool resetCamera)
    {
        if (resetCamera && _frame != null)
        {
            _frame.Scroll.Stop();
            ResetCameraPos();
        }
    }

    /// <summary>Looks again at what is seen, once the window has stopped moving.</summary>
    public void ResetCameraRect() => _frame?.Scroll.MoveRelative(default);

    public void JumpPage(float offset)
    {
        if (_frame is { } frame)
        {
            frame.Scroll.MoveRelative(IsVertical ? new(0, frame.Size.Y * offset, 0) : new(frame.Size.X * offset, 0, 0));
        }
    }

    public void SetClipPanelHight(float hight, float max)
    {
        if (_frame?.Panel is { } panel)
        {
            (panel.ClipCenter, panel.ClipSize) = (panel.ClipCenter with { Y = (max - hight) / 2 }, panel.ClipSize with { Y = hight });
        }
    }

    public void SetCanDrag(bool canDrag)
    {
        foreach (var drag in _pools.SelectMany(pool => pool.Used).SelectMany(item => item.GetAllBelow<DragScroll>(withInactive: true)))
        {
            drag.Enabled = canDrag;
        }
    }

    /// <summary>Switches clicks on items; with a name, that one item gets the opposite of all others.</summary>
    public void SetCanClickItem(bool canClick, string? name = null)
    {
        foreach (var item in _pools.SelectMany(pool => pool.Used))
        {
            if (item.Get<Collider>() is { } collider)
            {
                collider.Enabled = (string.IsNullOrEmpty(name) || item.Name == name) == canClick;
            }
        }
    }

    public void SetCanScroll(bool canScroll)
    {
        if (_frame != null)
        {
            _frame.Scroll.Enabled = canScroll;
        }
    }

    public void SetIOSDragEmulation(bool ISIOSDragEmulation)
    {
        if (_frame != null)
        {
            _frame.Scroll.IosDragEmulation = ISIOSDragEmulation;
        }
    }

    public void SetScrollBar(ScrollBar scrollbar)
    {
        if (_frame != null)
        {
            _frame.Scroll.VerticalBar = scrollbar;
        }
    }

    public void SetDragCamera(Node trans) => _frame?.LetDrag(trans, m_noClickWhileDrag);

    public CenterOnChild? GetCenterOnChild() => m_centerOnChild;

    public Node? GetParentTrans() => _frame?.Items;

    public Vector2 GetRootBoxSize() => _frame?.Size ?? default;

    /// <summary>A click on an item brings it to the middle of the camera that is dragged over them.</summary>
    private void LetJump(Node camera)
    {
        foreach (var item in _pools[0].Used)
        {
            if (item.Get<ButtonMessage>() is { } button)
            {
                (button.Target, button.Message) = (camera, "JumpTo");
            }
        }
    }

    private static Vector2 CellOf(Node item, Vector2 scale) => item.Get<BoxCollider>() is { } box ? new(box.Size.X, box.Size.Y) : scale;

    private void Add(CScrollConstruct kind)
    {
        if (_frame != null)
        {
            _kinds.Add(kind);
            _pools.Add(new(kind.m_gb, _frame.Items));
        }
    }

    /// <summary>Lists that centre an item, or turn pages, know where to stand.</summary>
    private void KeepInside()
    {
        if (m_specialScrollType == 0)
        {
            _frame?.KeepInside();
        }
    }

    private void Begin(bool reposition)
    {
        _isPlaced = false;
        Clear();
        if (reposition)
        {
            ResetScrollView(true);
        }
    }

    private List<Node> Build(int kind, int count, InitBatchCallBack? fill)
    {
        List<Node> built = new(Math.Max(count, 0));
        for (var i = 0; i < count; i++)
        {
            var item = _pools[kind].Take();
            // Filling comes first, as it may change the item's size.
            if (m_specialScrollType == 0)
            {
                _kinds[kind].m_itemShowFunc?.Invoke(item, kind, i);
            }
            if (m_luaShowFunCB.Length > 0)
            {
                WindowBaseLua.m_luaMgr?.CallLuaFunction(m_luaShowFunCB, item, kind, i);
            }
            else
            {
                m_luaFunction?.Call(item, kind, i);
            }
            fill?.Invoke(item, i);
            Place(item, kind, i);
            SetDragCamera(item);
            built.Add(item);
        }
        return built;
    }

    private void SetUpCentring()
    {
        var items = _frame!.Items;
        m_centerOnChild = m_specialScrollType switch
        {
            1 => items.GetOrAdd<TarvoCenterOnChild>(),
            2 or 6 or 12 => items.GetOrAdd<TarvoCenterOnPage>(),
            _ => items.Get<CenterOnChild>(),
        };
        if (m_centerOnChild == null || m_specialScrollType is not (0 or 1 or 2 or 6 or 12))
        {
            return;
        }
        m_centerOnChild.Enabled = m_specialScrollType != 0;
        m_centerOnChild.onFinished = () =>
        {
            if (m_centerOnChild.centeredObject is { } item && _kinds.Count > 0)
            {
                _kinds[0].m_itemShowFunc?.Invoke(item, 0, 0);
            }
        };
    }

    private void ShowBar(List<CScrollGet> batches)
    {
        if (m_isSelfAdapt || m_barTrans == null || _frame == null || batches.Count == 0)
        {
            return;
        }
        var length = 0f;
        foreach (var batch in batches)
        {
            if (batch.m_count > 0)
            {
                var kind = _kinds[batch.m_index];
                var lines = kind.m_sideNumbers > 0 ? (batch.m_count + kind.m_sideNumbers - 1) / kind.m_sideNumbers : 1;
                length += lines * (IsVertical ? kind.m_scale.Y : kind.m_scale.X);
            }
        }
        m_barTrans.OwnActive = length > (IsVertical ? _frame.Size.Y : _frame.Size.X);
    }
}
