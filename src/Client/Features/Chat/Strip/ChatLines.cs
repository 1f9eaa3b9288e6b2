namespace Client;

/// <summary>A few lines in a low box, of which the newest stays in view. A new one takes the row of the oldest.</summary>
/// <param name="chatItemNum">How many rows there are at most.</param>
/// <param name="m_scrollViewMoveHeight">The height of the box.</param>
/// <param name="m_startPos">Where the first row stands.</param>
/// <param name="stepOf">The height of a line of so many rows of text.</param>
public sealed class ChatLines(int chatItemNum, int m_scrollViewMoveHeight, Vector3 m_startPos, Func<int, float> stepOf)
{
    public const string RowName = "chat_content_item_x";

    private readonly List<Node> m_transList = [];
    private TarvoScollView? m_scrollView;
    private float m_totalScrollViewHeight;
    private int _used;

    public void InitSmallChatWindowScrollView(Node? rootTrans)
    {
        m_scrollView ??= new(rootTrans, [], ScrollViewDirection.SVD_Vertical, panelDepth: 1);
        m_scrollView.ResetScrollView(true);
        m_scrollView.SetCanScroll(false);
        (m_totalScrollViewHeight, _used) = (0, 0);
        SetChatItemTransActive(false);
    }

    public void SetChatItemTransActive(bool state) => m_transList.ForEach(row => row.SetActive(state));

    /// <summary>A row below the last one.</summary>
    public Node GetChatItemTrans()
    {
        if (_used == chatItemNum)
        {
            DropOldest();
        }
        if (_used == m_transList.Count)
        {
            m_transList.Add(CChatSys.Copy(CChatSys.Template("show_chat_item1"), m_scrollView!.GetParentTrans()!));
            m_transList[^1].Name = RowName + _used;
        }
        var row = m_transList[_used++];
        (row.LocalPosition, row.OwnActive) = (m_startPos - new Vector3(0, m_totalScrollViewHeight, 0), true);
        return row;
    }

    public void UpdateScrollViewHeight(int curRowNum) => m_totalScrollViewHeight += stepOf(curRowNum);

    public void MoveScrollCamera()
    {
        const float Strength = 13;
        TarvoUITools.AnimToPos(m_scrollView!.GetScrollView()!.Node, new(0, Math.Max(m_totalScrollViewHeight - m_scrollViewMoveHeight, 0), 0), Strength);
    }

    /// <summary>The others move up, and the view with them, so that the numbers stay small however long the game runs.</summary>
    private void DropOldest()
    {
        Vector3 gap = new(0, m_startPos.Y - m_transList[1].LocalPosition.Y, 0);
        m_transList.Add(m_transList[0]);
        m_transList.RemoveAt(0);
        m_transList.ForEach(row => row.LocalPosition += gap);
        ScrollView.Shift(m_scrollView!.GetScrollView()!.Node, -gap);
        (m_totalScrollViewHeight, _used) = (m_totalScrollViewHeight - gap.Y, _used - 1);
    }
}
