/*
 * Builds a column of rows from Entries, lights the chosen one and opens an entry's window on a
 * click. InitModule starts it, InitModuleDetail lays out the rows, and InitMenuItem, which a
 * subclass can extend, fills one. Rows are named step1, step2 and so on, and Click and Choose get
 * from name to entry by that number, so names must follow the order of Entries.
 */
namespace Client;

/// <summary>A menu of offers at a window's side. An entry opens its window; where that is another one, this one makes way.</summary>
public abstract class OfferMenuModule : ModuleRoot
{
    private const string Row = "step";
    /// <summary>
    /// Passed as the state to keep the present choice instead of looking one up.
    /// </summary>
    private const int SameEntry = -1;

    /// <summary>
    /// The red points now bound, with the node name of each, since unbinding needs the same pair
    /// again.
    /// </summary>
    private readonly List<(string Name, Node? Dot)> m_UnBindTransList = [];
    private TarvoScollView? btnScrollView;
    private OfferEntry? _chosen;
    private double showTween;

    protected abstract IReadOnlyList<OfferEntry> Entries { get; }

    public override void Click(Node obj)
    {
        const float DeafSeconds = 0.2f;
        if (TarvoUITools.NumberAfter(obj, Row) is not { } number)
        {
            return;
        }
        // Names count from 1, so step3 is Entries[2]; a number beyond the list finds nothing. A
        // click 0.1 seconds after opening is ignored, one after 0.2 counts.
        if (Entries.ElementAtOrDefault(number - 1) is { } entry && Clock.RealTime - showTween >= DeafSeconds)
        {
            HandleClick(entry);
        }
    }

    protected override void InitModule(bool isOpen, int state)
    {
        // Taken off on opening too, so that a second opening without a close does not leave two
        // handlers.
        EventSys.Instance.RemoveHandleByEventType(Event.ChargeDataChange, OnChanged);
        UnbindDots();
        if (isOpen && CSvrConfigSys.Instance.m_canPay)
        {
            showTween = Clock.RealTime;
            InitModuleDetail(state);
            EventSys.Instance.AddHandler(Event.ChargeDataChange, OnChanged);
        }
    }

    protected virtual void InitMenuItem(Node row, OfferEntry entry)
    {
        SetLabel(GetTrans(row, "btn_title"), entry.name);
        SetLabel(GetTrans(row, "un_btn_title"), entry.name);
        ShowChosen(row, entry == _chosen);
        SetActive(GetTrans(row, "corner1"), entry is { headCorner: 1, isBought: false });
        SetActive(GetTrans(row, "corner2"), entry is { headCorner: 2, isBought: false });
        SetActive(GetTrans(row, "corner3"), entry.isBought);
        // Off by default, because an entry without a tree node gets no binding that could set it
        // later.
        SetActive(GetTrans(row, "redPoint"), false);
        if (entry.treeNodeName != "")
        {
            m_UnBindTransList.Add((entry.treeNodeName, GetTrans(row, "redPoint")));
            RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, entry.treeNodeName, m_UnBindTransList[^1].Dot, true);
        }
    }

    /// <summary>Lights another entry: the window has turned a page by itself.</summary>
    protected void Choose(OfferEntry? entry)
    {
        // Changes the light on the existing rows without laying them out anew; null lights none.
        _chosen = entry;
        foreach (var (i, each) in Entries.Index())
        {
            ShowChosen(GetTrans(Row + (i + 1)), each == entry);
        }
    }

    private void OnChanged() => InitModuleDetail(SameEntry);

    private void InitModuleDetail(int state)
    {
        _chosen = state == SameEntry ? _chosen : Entries.ElementAtOrDefault(FindCurIndex(state));
        // The rows are about to be filled and bound again, so the earlier bindings have to go
        // first.
        UnbindDots();
        btnScrollView ??= new(GetTrans("tab_scrollview"), GetTrans("tab_item")!, new Vector2(196, 58), ScrollViewDirection.SVD_Vertical);
        btnScrollView.m_hasShowd = false;
        foreach (var (i, row) in btnScrollView.GetScrollView(Entries.Count, true).Index())
        {
            row.Name = Row + (i + 1);
            InitMenuItem(row, Entries[i]);
        }
    }

    private int FindCurIndex(int state)
    {
        var index = Entries.ToList().FindIndex(entry => entry.windowEnum == windowRoot?.m_currentWindowEnum && entry.windowState == state);
        if (index < 0)
        {
            Log.Info($"{GetType().Name}.FindCurIndex fail!!");
        }
        // Without a match the first entry is chosen; in an empty menu the caller's lookup then
        // gives null.
        return Math.Max(index, 0);
    }

    private void UnbindDots()
    {
        m_UnBindTransList.ForEach(bound => RedPointSys.Instance.UnBindGraphNodeTrans(RedPointSys.MainGraph, bound.Name, bound.Dot));
        m_UnBindTransList.Clear();
    }

    private void HandleClick(OfferEntry entry)
    {
        if (windowRoot is not { } host || !ResourceAccessLimitSys.Instance.CheckWindowAccessableAndTipIfNot(entry.windowEnum, entry.windowState))
        {
            return;
        }
        Log.Info($"windowType:{entry.windowEnum},m_currentWindowEnum:{host.m_currentWindowEnum}");
        // Plans can share a window and differ in state, as invest_ui_window does with 1 and 2. The
        // window then stays open and just receives the new state.
        if (entry.windowEnum != host.m_currentWindowEnum)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(host.m_currentWindowEnum, false, animated: false);
        }
        OpenWindow(entry.windowEnum, entry.windowState, animated: false);
    }
}
