/*
 * Shows the suits of the current formation in two scroll views, the present state at the left and
 * the following one at the right. Both lists get the same count, so that Zip can pair them row by
 * row.
 */
namespace Client;

/// <summary>For each kind of suit, the one that the formation has and the next.</summary>
public sealed class PhalanxInfoWindow : LineupWindow
{
    private TarvoScollView? m_scrollViewL, m_scrollViewR;

    protected override void Opened(int state)
    {
        const int LastText = 102002;
        TarvoScollView On(string root) => new(GetTrans(root), GetTrans("item_root", "state")!, new(360, 100), ScrollViewDirection.SVD_Vertical);
        // Until the formation has been computed there is no list, and both sides stay empty.
        var m_stateList = Formation.m_curStateList ?? [];
        (m_scrollViewL, m_scrollViewR) = (m_scrollViewL ?? On("scroll_view_rootL"), m_scrollViewR ?? On("scroll_view_rootR"));
        foreach (var (suit, left, right) in m_stateList.Zip(m_scrollViewL.GetScrollView(m_stateList.Count, true),
            m_scrollViewR.GetScrollView(m_stateList.Count, true)))
        {
            ShowSuit(left, suit);
            // The last suit of a tab has no successor, so it is repeated at the right with the
            // text for the last one.
            ShowSuit(right, suit.m_nextStateInfo ?? suit, "[ffffff]" + (suit.m_nextStateInfo == null ? TextData.GetText(LastText) : ""));
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "closebtn" or "bg")
        {
            CloseSelf();
        }
    }
}
