/*
 * Shows a menu as three runs in one scroll view: the entries up to the open one, its items, and
 * the entries after it. InitCall and InitList come first; ClickIndex then picks the open entry,
 * gets the nodes of the runs and fills each through InitItems. Those nodes stay in m_trans, so
 * that setting ItemIndex moves the choice without a new layout. InitItem, SelectItem and
 * UnSelectItem instead take one running number over entries and items, which Tell translates.
 */
namespace Client;

/// <summary>A menu of entries of which one is open, with its items listed below it.</summary>
[ScriptVisible]
public sealed class MenuScrollView(Node root, Node menuItem, Vector2 menuScale, Node item, Vector2 itemScale, ScrollViewDirection direction)
{
    /// <summary>
    /// These are places in the constructs given to m_scrollView, so both must keep the same order.
    /// The entry template stands there twice because the items split the entries into two runs.
    /// </summary>
    private const int UpToOpen = 0, Items = 1, AfterOpen = 2;

    private Dictionary<int, List<Node>> m_trans = [];
    private List<int> m_list = [];
    private int m_Index;
    private InitItemCall? m_menuItemCall, m_selectMenuCall, m_unselectMenuCall;
    private InitMenuItemCall? m_itemCall, m_selectitemCall, m_unselectitemCall;

    public TarvoScollView m_scrollView { get; } = new(root, [new(menuItem, menuScale, 1), new(item, itemScale, 1), new(menuItem, menuScale, 1)], direction);

    /// <summary>The open entry.</summary>
    public int MenuIndex { get; private set; } = -1;

    /// <summary>The chosen item of the open entry; -1 when that has none.</summary>
    public int ItemIndex
    {
        get => m_Index;
        set
        {
            // Ignores the present index, one outside the listed items, and any set before the
            // first ClickIndex. With no items m_Index is -1, but then no value passes, so
            // items[-1] is never read.
            if (value != m_Index && m_trans.TryGetValue(Items, out var items) && value >= 0 && value < items.Count)
            {
                // The old item is told before m_Index changes and the new one after, so a callback
                // that reads ItemIndex sees its own index.
                m_unselectitemCall?.Invoke(items[m_Index], MenuIndex, m_Index);
                m_Index = value;
                m_selectitemCall?.Invoke(items[value], MenuIndex, value);
            }
        }
    }

    public void InitCall(
        InitItemCall? menuItemCall, InitItemCall? selectMenuCall, InitItemCall? unselectMenuCall, InitMenuItemCall? itemCall, InitMenuItemCall? selectItemCall,
        InitMenuItemCall? unselectItemCall)
    {
        m_menuItemCall = menuItemCall;
        m_selectMenuCall = selectMenuCall;
        m_unselectMenuCall = unselectMenuCall;
        m_itemCall = itemCall;
        m_selectitemCall = selectItemCall;
        m_unselectitemCall = unselectItemCall;
    }

    /// <param name="counts">How many items each entry has.</param>
    public void InitList(List<int> counts) => m_list = counts;

    /// <summary>Opens an entry and chooses its first item. The list stays where it is.</summary>
    /// <param name="isOneItem">List an only item, too.</param>
    public void ClickIndex(int index, bool isResetCameraPos = false, bool isOneItem = false)
    {
        // An index outside the list opens entry 0.
        MenuIndex = index >= 0 && index < m_list.Count ? index : 0;
        var count = m_list.ElementAtOrDefault(MenuIndex);
        // An only item counts as chosen even when it isn't listed, so ItemIndex is then 0 without
        // a node behind it.
        m_Index = count >= 1 ? 0 : -1;
        // With 5 entries, entry 1 open and 3 items in it, the runs hold 2, 3 and 3 nodes.
        m_trans = m_scrollView.GetScrollView(
            [new CScrollGet(UpToOpen, Math.Min(MenuIndex + 1, m_list.Count)), new(Items, count == 1 && !isOneItem ? 0 : count),
                new(AfterOpen, m_list.Count - MenuIndex - 1)]);
        foreach (var (kind, nodes) in m_trans)
        {
            for (var i = 0; i < nodes.Count; i++)
            {
                // Nodes count from 0 in each run, so the last run is shifted: with entry 1 open,
                // its first node is entry 2.
                InitItems(nodes[i], kind, kind == AfterOpen ? i + MenuIndex + 1 : i);
            }
        }
    }

    public void InitItems(Node node, int kind, int index)
    {
        if (kind == Items)
        {
            // Filling comes before the choice is marked, so the select or unselect callback has
            // the last word on how the item looks.
            m_itemCall?.Invoke(node, MenuIndex, index);
            (index == m_Index ? m_selectitemCall : m_unselectitemCall)?.Invoke(node, MenuIndex, index);
            return;
        }
        // Closed entries get only this call, not m_unselectMenuCall, so it has to set their closed
        // look too.
        m_menuItemCall?.Invoke(node, index);
        if (index == MenuIndex)
        {
            m_selectMenuCall?.Invoke(node, index);
        }
    }

    /// <summary>By the place among entries and items together; items count from 1 here.</summary>
    public void InitItem(Node trans, int index) => Tell(trans, index, m_menuItemCall, m_itemCall);

    public void SelectItem(Node trans, int index) => Tell(trans, index, m_selectMenuCall, m_selectitemCall);

    public void UnSelectItem(Node trans, int index) => Tell(trans, index, m_unselectMenuCall, m_unselectitemCall);

    /// <summary>
    /// With entry 1 open and 3 items, places 2 to 4 are its items 1 to 3, and place 5 is entry 2,
    /// as 5 - 3 = 2.
    /// </summary>
    private void Tell(Node trans, int index, InitItemCall? ofEntry, InitMenuItemCall? ofItem)
    {
        var count = m_list.ElementAtOrDefault(MenuIndex);
        if (index > MenuIndex && index <= MenuIndex + count)
        {
            ofItem?.Invoke(trans, MenuIndex, index - MenuIndex);
            return;
        }
        ofEntry?.Invoke(trans, index > MenuIndex ? index - count : index);
    }
}
