namespace Client;

public enum LimitScrollViewDirection
{
    SVD_Horizontal,
    SVD_Vertical,
}

/// <summary>
/// A list of any length with equal cells: only those in sight, and a line before and behind them, have items. Add it with
/// <see cref="GetOrAddLimitScr"/>, <c>Init</c> it once, then give it the number of cells whenever the data changes; it asks for each cell's
/// content when that comes into sight. One cell is selected.
/// </summary>
[ScriptVisible]
public sealed partial class TarvoLimitScrollView : Component
{
    /// <summary>Lines that have items beyond the first and last one in sight.</summary>
    private const int Margin = 1;

    private readonly Dictionary<int, Node> m_usedTrans = [];
    private readonly List<int> _leaving = [];
    private ListFrame? _frame;
    private ItemPool? _pool;
    private Widget? _extent;
    private InitItemCall? m_initItemCall;
    private SelectItemCall? m_selectCall;
    private UnSelectItemCall? m_unSelectCall;
    private Vector2 m_itemBox = Vector2.One;
    private int _side = 1;
    private int m_maxCount;
    private int m_selectIndex = -1;
    private bool m_alwaysCallSelectOrUnSelect;
    private string m_luaFuncPath = "";
    private string m_luaSelectFuncPath = "";
    private int m_funcId;
    private int m_selectFuncId;
    private Vector3 m_lastVec = new(float.NaN);

    /// <summary>The next data show from their start.</summary>
    private bool _beginsAnew = true;

    /// <summary>What the cells belong to.</summary>
    private object? _shown;

    public LimitScrollViewDirection Direction { get; private set; }

    /// <summary>Gets the cell that has come to the middle.</summary>
    public ItemShowCallBack? m_springToCallBack { get; set; }

    /// <summary>The first and last cell that have items.</summary>
    public int curStartIndex { get; private set; }

    public int curEndIndex { get; private set; } = -1;

    public CenterOnChild? m_centerOnChild { get; private set; }

    /// <summary>Set it to go back to the start once the list has come to rest.</summary>
    public bool m_isResetCameraPosition;

    /// <summary>Setting it tells the cells that win and lose the selection, if they are in sight.</summary>
    public int SelectIndex
    {
        get => m_selectIndex;
        set
        {
            if (value == m_selectIndex && !m_alwaysCallSelectOrUnSelect)
            {
                return;
            }
            TellSelected(m_selectIndex, false);
            m_selectIndex = value;
            TellSelected(value, true);
        }
    }

    private bool IsVertical => Direction == LimitScrollViewDirection.SVD_Vertical;

    private float Step => IsVertical ? m_itemBox.Y : m_itemBox.X;

    private float Seen => _frame == null ? 0 : IsVertical ? _frame.Size.Y : _frame.Size.X;

    /// <summary>How far the list has gone from its start.</summary>
    private float Scrolled => IsVertical ? _frame!.Root.LocalPosition.Y : -_frame!.Root.LocalPosition.X;

    private int Lines => (m_maxCount + _side - 1) / _side;

    private float Length => (Lines * Step) + Spacing.For(Node).Top;

    public static TarvoLimitScrollView GetOrAddLimitScr(Node trans) => trans.GetOrAdd<TarvoLimitScrollView>();

    /// <summary>A list from top to bottom, as most are.</summary>
    /// <param name="root">Its collider is the part that is seen; as many cells as fit stand side by side.</param>
    /// <param name="cell">What copies are made of. Its collider is the size of a cell.</param>
    /// <param name="fill">Fills a cell that comes into sight.</param>
    /// <param name="across">Cells side by side, where the root has no collider.</param>
    public static TarvoLimitScrollView Column(Node root, Node cell, InitItemCall fill, int across = 1)
    {
        var list = GetOrAddLimitScr(root);
        list.Init(root, cell, fill, null, null, default, new(across, 0), LimitScrollViewDirection.SVD_Vertical);
        return list;
    }

    /// <param name="trans">The root, whose box is the part that is seen.</param>
    /// <param name="itemObj">The template of a cell.</param>
    /// <param name="initItemCall">Fills a cell that comes into sight.</param>
    /// <param name="selectItemCall">A cell won the selection.</param>
    /// <param name="unSelectCall">It lost it.</param>
    /// <param name="itemBox">The size of a cell, unless the template has a box.</param>
    /// <param name="camCanSeeNums">Cells side by side and lines in sight; needed only where the boxes do not tell.</param>
    /// <param name="direction">The way to scroll.</param>
    /// <param name="type">0 plain, 1 a chosen cell in the middle, 2 a page in the middle.</param>
    /// <param name="AlwaysCallSelectOrUnSelect">Selecting the selected cell tells it again.</param>
    public void Init(
        Node trans, Node itemObj, InitItemCall? initItemCall, SelectItemCall? selectItemCall, UnSelectItemCall? unSelectCall, Vector2 itemBox,
        Vector2 camCanSeeNums, LimitScrollViewDirection direction, int type = 0, bool AlwaysCallSelectOrUnSelect = false)
    {
        (m_initItemCall, m_selectCall, m_unSelectCall) = (initItemCall, selectItemCall, unSelectCall);
        (Direction, m_alwaysCallSelectOrUnSelect) = (direction, AlwaysCallSelectOrUnSelect);
        m_itemBox = itemObj.Get<BoxCollider>() is { } box ? new(box.Size.X, box.Size.Y) : itemBox;
        if (Step <= 0)
        {
            Log.WarnOnce($"The cells of the list {trans} have no size: \"{itemObj.Name}\" needs a collider.");
        }
        var hasBox = trans.Get<BoxCollider>() != null;
        _frame = new(trans, IsVertical, 100);
        _pool = new(itemObj, _frame.Items, item =>
        {
            item.SetLayer(trans.Layer, true);
            _frame.LetDrag(item, false);
            if (type != 0)
            {
                item.GetOrAdd<CenterOnClick>();
            }
        });
        _side = Math.Max(1, hasBox
            ? (int)(IsVertical ? _frame.Size.X / m_itemBox.X : _frame.Size.Y / m_itemBox.Y)
            : (int)(IsVertical ? camCanSeeNums.X : camCanSeeNums.Y));
        // Tells the scrolling how long the list really is.
        _extent = new Node("extent", _frame.Items).Add<Widget>();
        _extent.Pivot = Pivot.TopLeft;
        m_centerOnChild = type switch
        {
            1 => _frame.Items.GetOrAdd<TarvoCenterOnChild>(),
            2 => _frame.Items.GetOrAdd<TarvoCenterOnPage>(),
            _ => _frame.Items.Get<CenterOnChild>()
        };
        if (m_centerOnChild != null)
        {
            m_centerOnChild.Enabled = type != 0;
            m_centerOnChild.onFinished = () =>
            {
                if (m_centerOnChild.centeredObject is { } item)
                {
                    m_springToCallBack?.Invoke(item, 0, 0);
                }
            };
        }
        TarvoUITools.FindWindowTrans(trans)?.Get<WindowRoot>()?.AddLimitScrollView(this);
    }

    /// <summary>For scripts, which fill cells by functions of their own.</summary>
    public void InitForLua(Node trans, Node itemObj, Vector2 itemBox, Vector2 camCanSeeNums, LimitScrollViewDirection direction, bool isShowShadow = false) =>
        InitForLua(trans, itemObj, itemBox, camCanSeeNums, direction, 0, isShowShadow);

    public void InitForLua(Node trans, Node itemObj, Vector2 itemBox, Vector2 camCanSeeNums, LimitScrollViewDirection direction, int type, bool isShowShadow)
    {
        m_isShowShadow = isShowShadow;
        Init(trans, itemObj, null, null, null, itemBox, camCanSeeNums, direction, type);
    }

    /// <summary>For its owner; the list itself draws no shadows.</summary>
    public bool m_isShowShadow { get; private set; }

    public void SetInitItemCall(InitItemCall? initItemCall) => m_initItemCall = initItemCall;

    public void SetInitItemCallLua(string funcPath) => m_luaFuncPath = funcPath;

    /// <summary>By the number under which the scripts keep the function.</summary>
    public void SetInitItemCallLua(int funcID) => m_funcId = funcID;

    public void SetSelectOrUnSelectFunc(string funcPath) => m_luaSelectFuncPath = funcPath;

    public void SetSelectOrUnSelectFunc(int funcId) => m_selectFuncId = funcId;

    /// <summary>
    /// The data has changed, and the list may show something else now: then it begins anew. As long as it shows the same it keeps its place,
    /// since somebody may be reading.
    /// </summary>
    /// <param name="count">How many cells there are.</param>
    /// <param name="of">What they belong to: a tab, a filter, a chosen slot.</param>
    public void ShowCells(int count, object? of)
    {
        var isSame = Equals(of, _shown);
        _shown = of;
        InitItemCount(count, !isSame);
    }

    /// <summary>The data has changed: there are so many cells now. The first one is selected.</summary>
    public void InitItemCount(int count, bool isResetCameraPosition = false) => InitItemCount(count, true, true, isResetCameraPosition);

    public void InitItemCount(int count, bool isNeedSelectCallBack, bool isNeedUnSelectCallBack, bool isResetCameraPosition)
    {
        if (_frame == null)
        {
            return;
        }
        var isShorter = count < m_maxCount;
        (m_selectIndex, m_maxCount) = (0, Math.Max(count, 0));
        _extent!.Node.LocalPosition = new(_frame.Corner, 0);
        _extent.Size = IsVertical ? new(1, (int)Length) : new((int)Length, 1);
        if (isResetCameraPosition || _beginsAnew)
        {
            LookAt(0);
        }
        else if (isShorter)
        {
            LookAt(Scrolled);
        }
        Bind(true, isNeedSelectCallBack, isNeedUnSelectCallBack);
    }

    /// <summary>The node of a cell in sight.</summary>
    public Node? GetItem(int index) => m_usedTrans.GetValueOrDefault(index);

    public void ResetCameraRect() => _frame?.Scroll.MoveRelative(default);

    protected override void OnLateFrame()
    {
        if (m_isResetCameraPosition && _frame?.Root.Get<SpringPanel>() is not { Enabled: true })
        {
            m_isResetCameraPosition = false;
            if (_frame != null && Scrolled >= Step / 2)
            {
                ScrollTo(0);
            }
        }
        if (_frame != null && !float.IsNaN(m_lastVec.X) && Vector3.Distance(_frame.Root.LocalPosition, m_lastVec) >= Step / 2)
        {
            Bind(false, true, true);
        }
    }

    protected override void OnDisabled() => _beginsAnew = true;

    /// <summary>Gives items to the cells that came into sight, and takes them from those that left.</summary>
    /// <param name="all">Fill those again that stayed.</param>
    /// <param name="select">Tell the selected cell.</param>
    /// <param name="unselect">Tell the others.</param>
    private void Bind(bool all, bool select, bool unselect)
    {
        // From now on somebody reads in it.
        _beginsAnew = false;
        m_lastVec = _frame!.Root.LocalPosition;
        var first = Math.Max((int)(Scrolled / Step) - Margin, 0) * _side;
        var last = Math.Min(((int)((Scrolled + Seen) / Step) + 1 + Margin) * _side, m_maxCount) - 1;
        foreach (var index in m_usedTrans.Keys)
        {
            if (index < first || index > last)
            {
                _leaving.Add(index);
            }
        }
        foreach (var index in _leaving)
        {
            m_usedTrans.Remove(index, out var item);
            _pool!.Free(item!);
        }
        _leaving.Clear();
        (curStartIndex, curEndIndex) = (first, last);
        for (var index = first; index <= last; index++)
        {
            var isNew = !m_usedTrans.TryGetValue(index, out var item) || item.IsDestroyed;
            if (isNew)
            {
                m_usedTrans[index] = item = _pool!.Take();
            }
            if (isNew || all)
            {
                Fill(item!, index, select, unselect);
            }
        }
    }

    private void Fill(Node item, int index, bool select, bool unselect)
    {
        var (line, column) = (index / _side, index % _side);
        var space = Spacing.For(Node);
        var cell = IsVertical ? new Vector2(column, line) : new Vector2(line, column);
        item.LocalPosition = new(
            _frame!.Corner.X + (m_itemBox.X * (cell.X + 0.5f)) + space.Right, _frame.Corner.Y - (m_itemBox.Y * (cell.Y + 0.5f)) - space.Top, 0);
        try
        {
            m_initItemCall?.Invoke(item, index);
            CallKept(m_funcId, item, index);
            if (m_luaFuncPath.Length > 0)
            {
                WindowBaseLua.m_luaMgr?.CallLuaFunction(m_luaFuncPath, item, index);
            }
            var isSelected = index == m_selectIndex;
            if (isSelected ? select : unselect)
            {
                TellSelected(index, isSelected);
            }
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"filling the cell {index} of {Node}");
        }
        Apply(item);
    }

    /// <summary>Calls a function that the scripts keep under a number; 0 is none.</summary>
    private static void CallKept(int id, params object?[] args)
    {
        if (id != 0)
        {
            LuaScriptMgr.Instance?.CallLuaFunction("LuaClientFuncSys.CallFunc", [id, .. args]);
        }
    }

    private void TellSelected(int index, bool isSelected)
    {
        if (!m_usedTrans.TryGetValue(index, out var item) || item.IsDestroyed)
        {
            return;
        }
        CallKept(m_selectFuncId, item, index, isSelected);
        if (m_luaSelectFuncPath.Length > 0)
        {
            WindowBaseLua.m_luaMgr?.CallLuaFunction(m_luaSelectFuncPath, item, index, isSelected);
        }
        if (isSelected)
        {
            m_selectCall?.Invoke(item, index);
        }
        else
        {
            m_unSelectCall?.Invoke(item, index);
        }
    }
}
