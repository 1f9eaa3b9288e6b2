using Line = Client.CChatSys.ChatMessageItem;

namespace Client;

/// <summary>One page of a channel, as bubbles: the player's own at the right, the others' at the left.</summary>
public sealed partial class ChatMainWindow
{
    private const int speed = 10, RowNumPixel = 28, contentLabelMaxWidth = 360, M_START_POS_Y = 350;
    private const int bubbleAddHetghtPerRow = 40, bubbleMinHeight = 70, bubbleMinWidth = 110, bubbleMaxWidth = 625;
    private const float BubbleScale = 0.7f, SideShift = 216.5f, PageDrag = 150;
    private const string defaultBubble = "morenqipao", RowMark = "_chat_content_item_";

    /// <summary>The rows that show, the oldest first, and the line of each.</summary>
    private readonly List<Node> m_transList = [];
    private readonly Dictionary<Node, Line> m_chatItemToChatInfoDic = [];
    private readonly Dictionary<ChatItemType, Stack<Node>> m_reuseTransDic = new() { [ChatItemType.content1] = [], [ChatItemType.content2] = [] };
    private readonly Dictionary<Node, ChatItemType> m_TypeDic = [];
    private List<Line> m_showMsgList = [];
    private TarvoScollView m_scrollView = null!;
    private ScrollView _scroll = null!;
    private Node _spareRows = null!;
    private Vector3 m_startPos = new(0, M_START_POS_Y, 0), m_lastItemPos;
    private int m_lastItemRowNum, unreadMsgNum, _tipTimer;
    private float m_totalScrollViewHeight;
    private bool _showsLastPage;
    private ChatChannelFactory? chatFactory;

    /// <summary>The kinds of rows: another's, and the player's own.</summary>
    private enum ChatItemType
    {
        content1,
        content2,
    }

    /// <summary>How far the list is scrolled when its newest line is at the foot.</summary>
    private float Bottom => Math.Max(m_totalScrollViewHeight - m_scrollViewMoveHeight + 12, 0);

    public static bool CheckIsRedPacketMsg(string? msg) => msg?.Contains(CChatSys.RedPacketKey, StringComparison.Ordinal) == true;

    public Line? GetChatItemInfo(Node? gb) => gb == null ? null : m_chatItemToChatInfoDic.GetValueOrDefault(gb);

    public void InitWindowChatItemByType(ChatMessageType type, bool isRefreshScrollview)
    {
        var page = Chat.GetChatDataList(type, chatItemNum, !isRefreshScrollview);
        AddLines(page, onlyNew: false, Math.Max(page.Count, speed), isRefreshScrollview);
    }

    public void ProcessNewMsg(ChatMessageType msgType, ChatMessageType itemType)
    {
        if (msgType == m_curType && _showsLastPage)
        {
            ShowProcessNewMsgByType(msgType);
        }
    }

    public void AddMsgItem(int index, Line chatItem, float speedNum, ChatMessageType type, bool IsRefreshScrollview)
    {
        const int ListenerText = 2626041, ListenerBackText = 62022, EverywhereText = 2626032;
        var isOwn = IsOwn(chatItem);
        var row = GetChatItemTrans(index, isOwn);
        SetTrans(row, m_lastItemRowNum);
        row.Find("txt_content")!.Get<Collider>()!.Enabled = chatItem.m_systemActionDic is { Count: > 0 };
        if (chatItem.m_type == CChatSys.VoiceLine)
        {
            chatItem.m_content = chatItem.m_content.TrimStart().Replace("\n", "") is { Length: > 0 } words ? "\n" + words : "";
        }
        var spaced = Chat.ReplaceEmotionBySpace(chatItem.m_content, RowNumPixel);
        m_lastItemRowNum = chatItem.isRedPacketMsg
            ? Math.Max(CChatSys.computeMsgRowNum(GetTrans("txt_test_content_redpacket"), spaced, RowNumPixel), 2)
            : CChatSys.computeMsgRowNum(GetTrans("txt_test_content"), spaced, RowNumPixel);
        SetChatItemBoxColliderAndPos(row, spaced, m_lastItemRowNum, isOwn, chatItem.isRedPacketMsg, chatItem.m_type != CChatSys.VoiceLine);
        SetChatItemTransBG(chatItem, row);
        chatFactory = Chat.GetChannelFactory(chatItem, row, GetTrans("txt_test_content"));
        var (tag, back) = type == ChatMessageType.Host && !RTVoiceChatSys.Instance.IsHost(chatItem.m_roleId)
            ? (TextData.GetText(ListenerText), TextData.GetText(ListenerBackText))
            : (type == ChatMessageType.VietnamAll ? TextData.GetText(EverywhereText) : chatFactory.GetWindowChannelStr(), chatFactory.GetWindowChannelBg());
        ChatChannelFactory.SetChannelTrans(row.Find("chat_channel"), tag, back);
        chatFactory.SetTransInfo(RowNumPixel, EmotionType.PIXEL_30, isOwn);
        SetActive(row.Find("bg"), !chatItem.isRedPacketMsg);
        row.LocalPosition += new Vector3(isOwn ? SideShift : -SideShift, 0, 0);
        m_totalScrollViewHeight += StepOf(m_lastItemRowNum);
        m_chatItemToChatInfoDic[row] = chatItem;
        if (Chat.canAutoDragScrollView)
        {
            MoveScrollCamera(speedNum);
            unreadMsgNum = 0;
            if (type != ChatMessageType.All)
            {
                Chat.SetChatMsgReaded(chatItem, false);
            }
        }
        else if (!isOwn)
        {
            unreadMsgNum++;
            ShowUnreadTips(IsRefreshScrollview);
        }
    }

    public void ResetMsgScrollView(int ScrollViewHeight, bool needRepos, int centerY)
    {
        SetChatListTransToFalse();
        (unreadMsgNum, m_lastItemRowNum) = (0, 0);
        initScrollBarPara();
        m_scrollView.ResetScrollView(needRepos);
        RefrshScrollView(m_scrollViewMoveHeight, centerY);
        m_lastItemPos = m_startPos;
    }

    public void RefrshScrollView(int height, int centerY)
    {
        m_scrollView.SetClipPanelHight(height, systemScrollViewHeight + (2 * centerY));
        var (panel, ground) = (_scroll.Panel!, GetTrans("list_ground")!);
        ground.Get<BoxCollider>()!.Size = new(panel.ClipSize, 1);
        ground.LocalPosition = ground.LocalPosition with { Y = panel.ClipCenter.Y };
        m_startPos = new(0, centerY + M_START_POS_Y, 0);
    }

    /// <summary>Takes all rows out of the list; they wait for other lines.</summary>
    public void SetChatListTransToFalse()
    {
        while (m_transList.Count > 0)
        {
            Recycle(m_transList[^1]);
        }
    }

    /// <summary>A drag has ended: beyond the list's end it turns the page.</summary>
    public void HandleDrag()
    {
        FollowIfAtEnd();
        var dir = GetPageChangeDir();
        if (dir != PageChangeDir.none)
        {
            TurnPage(dir);
        }
    }

    public void ShowBottomChatMsg()
    {
        MoveScrollCamera(Math.Max(m_transList.Count, speed));
        TakeAsRead();
        Chat.SetCanMoveScrollView(true);
        SetActive("read_num_root", false);
    }

    private static bool IsOwn(Line line) => line.m_roleId == CAccMgr.Instance.RID;

    /// <summary>How far it is from the top of a row to the top of the next.</summary>
    private static float StepOf(int rows) => rows switch
    {
        1 => 87,
        2 => 109,
        3 => 145.5f,
        _ => 183.5f + ((rows - 4) * RowNumPixel),
    };

    private void CreateList()
    {
        m_scrollView = new(GetTrans("scroll_view_root"), [], ScrollViewDirection.SVD_Vertical, panelDepth: 1);
        _scroll = m_scrollView.GetScrollView()!;
        _scroll.DragFinished += HandleDrag;
        _scroll.StoppedMoving += FollowIfAtEnd;
        GetTrans("list_ground")!.GetOrAdd<DragScroll>().ScrollView = _scroll;
        _spareRows = new("ReuseTransDic", Node) { OwnActive = false };
    }

    private void ShowList(bool show)
    {
        SetActive(_scroll.Node, show);
        SetActive("list_ground", show);
        SetActive("no_lines", false);
    }

    private void initScrollBarPara()
    {
        m_totalScrollViewHeight = 0;
        SetActive("scroll_bar", false);
    }

    private void ShowProcessNewMsgByType(ChatMessageType msgType)
    {
        Chat.HandleChangePage(PageChangeDir.none, msgType, chatItemNum, true);
        AddLines(Chat.GetChatDataList(msgType, chatItemNum, false), onlyNew: true, speed, false);
    }

    private void AddLines(List<Line> lines, bool onlyNew, float strength, bool isRefresh)
    {
        m_showMsgList = lines;
        for (var i = 0; i < lines.Count; i++)
        {
            var isNew = !lines[i].hasShown_MainWindow;
            lines[i].hasShown_MainWindow = true;
            if ((isNew || !onlyNew) && !lines[i].IsShunned)
            {
                AddMsgItem(i, lines[i], strength, m_curType, isRefresh);
            }
        }
        for (var i = 0; onlyNew && m_showMsgList.Count >= chatItemNum && i < m_transList.Count; i++)
        {
            m_transList[i].Name = $"{i}{RowMark}{m_curType}";
        }
        _showsLastPage = lines.Count == 0 || Chat.IsLastPage(m_curType, chatItemNum, false);
        SetActive("no_lines", m_transList.Count == 0);
    }

    private void Recycle(Node row)
    {
        m_transList.Remove(row);
        m_chatItemToChatInfoDic.Remove(row);
        row.SetParent(_spareRows, false);
        m_reuseTransDic[m_TypeDic[row]].Push(row);
    }

    private Node GetChatItemTrans(int index, bool isOwn)
    {
        if (m_transList.Count >= chatItemNum)
        {
            Recycle(m_transList[0]);
            CloseUp();
        }
        var (kind, root) = (isOwn ? ChatItemType.content2 : ChatItemType.content1, m_scrollView.GetParentTrans()!);
        if (m_reuseTransDic[kind].TryPop(out var row))
        {
            row.SetParent(root, false);
            row.SetLayer(root.Layer, true);
        }
        else
        {
            row = CChatSys.Copy(CChatSys.Template(isOwn ? "chat_content2_item" : "chat_content1_item"), root);
            m_TypeDic[row] = kind;
            m_scrollView.SetDragCamera(row);
        }
        row.Name = $"{index}{RowMark}{m_curType}";
        m_transList.Add(row);
        return row;
    }

    /// <summary>Moves the rows up into the place of the one that went, and the view with them, so that the list's top stays its top.</summary>
    private void CloseUp()
    {
        Vector3 gap = new(0, m_transList.Count == 0 ? 0 : m_startPos.Y - m_transList[0].LocalPosition.Y, 0);
        m_transList.ForEach(row => row.LocalPosition += gap);
        (m_lastItemPos, m_totalScrollViewHeight) = (m_lastItemPos + gap, m_totalScrollViewHeight - gap.Y);
        ScrollView.Shift(_scroll.Node, -gap);
    }

    private void SetTrans(Node trans, int lastRowNum) =>
        trans.LocalPosition = m_lastItemPos = lastRowNum == 0 ? m_startPos : m_lastItemPos - new Vector3(0, StepOf(lastRowNum), 0);

    private void SetChatItemBoxColliderAndPos(Node trans, string content, int contentRowNum, bool isOwn, bool isRedPacketMsg, bool isTxt)
    {
        var (label, bubble) = (trans.Find("txt_content")!.Get<Label>()!, trans.Find("bg")!.Get<Widget>()!);
        var (labelWidth, width, height) = (contentLabelMaxWidth, bubbleMaxWidth, (contentRowNum * bubbleAddHetghtPerRow) + 30);
        if (isTxt && content.Length > 0 && contentRowNum == 1)
        {
            labelWidth = Math.Min(CChatSys.computeMsgColumnNum(GetTrans("txt_width_content"), content, RowNumPixel) + 1, contentLabelMaxWidth);
            (width, height) = (Math.Min((int)Math.Round(labelWidth / BubbleScale) + bubbleMinWidth, bubbleMaxWidth), bubbleMinHeight);
        }
        else if (isTxt && contentRowNum > 1 && Version.Instance.CheckIsArab())
        {
            height -= bubbleAddHetghtPerRow;
        }
        label.Width = isRedPacketMsg ? 300 : labelWidth;
        bubble.Size = new(width, height);
        trans.Find("bg_hongbao")!.Get<Widget>()!.Height = Math.Max((int)(height * BubbleScale), 70);
        label.Node.LocalPosition = new(isOwn ? -25 : isRedPacketMsg ? 65 : 25, -50, 0);
        trans.Find("emotion_root")!.LocalPosition = label.Node.LocalPosition + new Vector3(isOwn ? 4 - label.Width : 4, -12, 0);
        trans.Get<Widget>()!.Height = (int)StepOf(contentRowNum);
        var box = label.Node.Get<BoxCollider>()!;
        var (space, corner) = isRedPacketMsg && trans.Find("bg_hongbao")!.Get<Widget>() is { } card
            ? (card.Size, card.Node.LocalPosition - label.Node.LocalPosition) : (new(label.Width, contentRowNum * RowNumPixel), default);
        (box.Size, box.Center) = (new(space, 1), corner + new Vector3(space.X / (isOwn ? -2 : 2), space.Y / -2, 0));
    }

    private void SetChatItemTransBG(Line chatItem, Node trans)
    {
        var (bubble, font, text) = (Chat.GetResByBubbleId(chatItem.BubbleId), Chat.GetResByFontId(chatItem.FontId), trans.Find("txt_content")!);
        SetActive(trans.Find("bg_hongbao"), chatItem.isRedPacketMsg);
        LoadUISprite(trans.Find("bg"), bubble?.icon ?? defaultBubble);
        text.Get<TarvoTweenColor>()?.Enabled = false;
        if (chatItem.m_chatType == ChatMessageType.ChatSystem)
        {
            SetLabelColor(text, Color.White);
        }
        else if (chatItem.isRedPacketMsg)
        {
            SetLabelColor(text, new(61 / 255f, 31 / 255f, 1 / 255f));
        }
        else if (font is { colorCode.Length: > 0 })
        {
            text.Get<TarvoTweenColor>()?.Enabled = true;
            AddColorChangeBySplit(text, font.interval, font.colorCode);
        }
        else
        {
            SetLabelColor(text, bubble is { usedcolor.Length: > 0 } ? HexToColor(bubble.usedcolor) : new(227 / 255f, 236 / 255f, 1));
        }
    }

    private void MoveScrollCamera(float speedNum)
    {
        if (Bottom > 0)
        {
            TarvoUITools.AnimToPos(_scroll.Node, _scroll.Node.LocalPosition with { Y = Bottom }, speedNum);
        }
    }

    private void ShowUnreadTips(bool isDontShow)
    {
        const int NewLinesText = 62020, Seconds = 3;
        if (isDontShow)
        {
            return;
        }
        var tip = GetTrans("read_num_root")!;
        tip.SetActive(true);
        SetLabel(tip.Find("read_num"), TextData.GetText(NewLinesText, $"{unreadMsgNum}"));
        TimerSys.Instance.RemoveTimerEvt(_tipTimer);
        _tipTimer = TimerSys.Instance.AddTimerEventByLeftTime(() => TarvoUITools.SetActive(tip, false), Seconds);
    }

    private void TakeAsRead()
    {
        if (unreadMsgNum > 0 && m_curType != ChatMessageType.All)
        {
            m_showMsgList.ForEach(line => Chat.SetChatMsgReaded(line, false));
        }
        unreadMsgNum = 0;
    }

    private void FollowIfAtEnd()
    {
        var seesNewest = _scroll.Node.LocalPosition.Y >= Bottom - StepOf(Math.Max(m_lastItemRowNum, 1));
        Chat.SetCanMoveScrollView(seesNewest);
        if (seesNewest)
        {
            TakeAsRead();
        }
    }

    private PageChangeDir GetPageChangeDir() =>
        m_curType == ChatMessageType.Private || m_showMsgList.Count == 0 ? PageChangeDir.none : _scroll.Node.LocalPosition.Y switch
        {
            <= -PageDrag when !Chat.IsFirstPage(m_curType) => PageChangeDir.up,
            var y when y >= Bottom + PageDrag && !Chat.IsLastPage(m_curType, chatItemNum, false) => PageChangeDir.down,
            _ => PageChangeDir.none,
        };

    private void TurnPage(PageChangeDir dir)
    {
        Chat.HandleChangePage(dir, m_curType, chatItemNum, false);
        HandleRefreshScrollview(dir);
        MoveCameraWhenPageChange(dir);
    }

    private void HandleRefreshScrollview(PageChangeDir dir)
    {
        ShowWindowByType(m_curType, true);
        Chat.SetCanMoveScrollView(false);
    }

    /// <summary>Reading goes on at the top of a newer page, and at the foot of an older one.</summary>
    private void MoveCameraWhenPageChange(PageChangeDir dir)
    {
        _scroll.Stop();
        m_scrollView.SetLookPosition(new(0, dir == PageChangeDir.down ? 0 : Bottom, 0));
    }
}
