/*
 * Draws the messages under the mini hero chosen in the other part of this class, and lets the
 * player send one of the ready phrases. InitMessageArea runs with each drawing of the window and
 * decides whether there is a book to open. Opening it fills the message list; a tap on the input
 * swaps that list for the phrases, and a choice swaps it back. Sending and closing go to the
 * server through MiniHeroSys, and their callbacks refresh the view if the window still exists.
 * Both scroll views are built at first use and kept.
 */
namespace Client;

/// <summary>The guest book, in which the parents leave each other phrases.</summary>
public sealed partial class MiniHeroMainWindow
{
    /// <summary>
    /// Lies outside the list, so ElementAtOrDefault finds nothing for it and nothing is sent.
    /// </summary>
    private const int NoPhrase = -1;

    private readonly List<ResTextRandom> m_chatChoiceList = [];
    private int m_curMessageIndex = NoPhrase;
    /// <summary>
    /// Heights of one message and of the panel, read once from their colliders when the scroll view
    /// is built; they decide how far to scroll.
    /// </summary>
    private float m_messageModelheight;

    /// <summary>Whose book is at hand.</summary>
    private MiniHeroSys.MiniHeroData? _bookOf;
    private Node? m_ChatSelectionTrans, m_MiniHeroMessageRoot, m_messageModel, m_m_QuickChatSRoot, m_m_QuickChatModel;
    private TarvoLimitScrollView? m_MiniHeroMessageScrollView, m_QuickChatScrollView;
    private float _messagesHeight;

    private void InitMessageArea()
    {
        var isShared = m_curMiniHero != null && MarriageSys.Instance.GetCurMarriage() != null;
        // A redraw for the same hero leaves an open book open. Another hero, or no marriage,
        // closes it, so that messages of one child never stand under another. Closed clears
        // _bookOf, and therefore the book is shut at the next opening of the window.
        if (!isShared || m_curMiniHero != _bookOf)
        {
            SetActive(m_messageAreaTrans, false);
            _bookOf = m_curMiniHero;
        }
        SetActive(BookButton, isShared);
        if (isShared)
        {
            RefreshMessageNum();
        }
    }

    private void RefreshMessageNum()
    {
        var unread = m_curMiniHero?.GetUnreadMessageNum() ?? 0;
        SetActive(GetTrans(BookButton, RedPoint), unread > 0);
        // Shows no number at zero, rather than "0".
        SetLabel(GetTrans(BookButton, "num"), unread > 0 ? $"{unread}" : "");
    }

    private void HandleOpenMessageArea()
    {
        RefreshMessageNum();
        SetActive(m_messageAreaTrans, true);
        // The phrases may still be open from the last time, so they are put away before the
        // messages are filled in.
        SetActive(m_m_QuickChatModel, false);
        SetActive(m_m_QuickChatSRoot, false);
        ResetMessage();
        InitMessageScrollView();
    }

    private void HandleCloseMessageArea()
    {
        SetActive(m_messageAreaTrans, false);
        if (m_curMiniHero?.miniHeroID is { } id)
        {
            // Sent on closing, in spite of its name. The callback then counts the unread messages
            // again.
            Minis.SendOpenMessageWindowReq(id.guid, RefreshIfThere(RefreshMessageNum));
        }
    }

    /// <summary>
    /// Wraps a refresh for a callback that can come after the window is destroyed. The check is
    /// made when the callback runs, not when it is created.
    /// </summary>
    private Action RefreshIfThere(Action refresh) => () =>
    {
        if (!IsDestroyed)
        {
            refresh();
        }
    };

    /// <summary>The newest message is at the end, and in sight.</summary>
    private void InitMessageScrollView()
    {
        if (m_MiniHeroMessageRoot == null || m_messageModel == null)
        {
            return;
        }
        // The colliders are measured and the model is hidden only in this first pass.
        if (m_MiniHeroMessageScrollView == null)
        {
            m_messageModelheight = m_messageModel.Get<BoxCollider>()?.Size.Y ?? 0;
            _messagesHeight = m_MiniHeroMessageRoot.Get<BoxCollider>()?.Size.Y ?? 0;
            m_MiniHeroMessageScrollView = TarvoLimitScrollView.GetOrAddLimitScr(m_MiniHeroMessageRoot);
            m_MiniHeroMessageScrollView.Init(
                m_MiniHeroMessageRoot, m_messageModel, initMessageItem, null, null, new(180, 30), new(1, 8), LimitScrollViewDirection.SVD_Vertical);
            SetActive(m_messageModel, false);
        }
        var count = m_curMiniHero?.messageList.Count ?? 0;
        // With no messages the list gives way to the "empty" node.
        SetActive(m_MiniHeroMessageRoot, count > 0);
        SetActive(GetTrans(m_messageAreaTrans, "empty"), count == 0);
        if (count > 0)
        {
            m_MiniHeroMessageScrollView.InitItemCount(count);
            // Scrolls only when the messages are taller than the panel. With a height of 40, 20
            // messages and a panel of 600, it scrolls by 800 - 600 = 200.
            if (m_messageModelheight * count > _messagesHeight)
            {
                m_MiniHeroMessageScrollView.ScrollTo((m_messageModelheight * count) - _messagesHeight);
            }
        }
    }

    private void initMessageItem(Node node, int index)
    {
        if (m_curMiniHero?.messageList.ElementAtOrDefault(index) is not { } message)
        {
            return;
        }
        var (isMine, marriage) = (message.rid == CAccMgr.Instance.RID, MarriageSys.Instance.GetCurMarriage());
        // Each node carries both layouts, and both are switched every time, since a node may have
        // shown the other side before.
        SetActive(GetTrans(node, "message_my"), isMine);
        SetActive(GetTrans(node, "message_partner"), !isMine);
        // A message not by this player bears the bride's name if the number is hers, otherwise the
        // groom's. Without a marriage the name is empty.
        var writer = isMine ? CAccMgr.Instance.Name : marriage?.bride.rid == message.rid ? marriage.bride.name : marriage?.groom.name ?? "";
        InitMessageDetail(writer, GetTrans(node, isMine ? "message_my" : "message_partner"), message);
    }

    private void InitMessageDetail(string operatorName, Node? node, SCTravelMsg message)
    {
        const int Margin = 10, LeastHeight = 35;
        SetLabel(GetTrans(node, "rank_name"), operatorName);
        SetLabel(GetTrans(node, "rank_time"), WrapSys.MiniHeroSys_GetTimeStr(message.time));
        var (words, bubble) = (GetTrans(node, "rank_score"), GetTrans(node, "bg4"));
        // The text must be set before the label's size is read below, because the bubble is fitted
        // to it.
        SetLabel(words, WrapSys.MiniHeroGetMessageContent(operatorName, message));
        if (words?.Get<Label>() is { } label && bubble?.Get<Widget>() is { } ground)
        {
            // A label 50 high gives a bubble of 60, one 20 high gives the least, 35. The words are
            // then placed half that height below the bubble's own position, so they move as it
            // grows.
            var height = Math.Max((int)label.Size.Y + Margin, LeastHeight);
            ground.Size = new(ground.Size.X, height);
            words.LocalPosition = words.LocalPosition with { Y = bubble.LocalPosition.Y - (height / 2) };
        }
        // Takes the head from the hero's two parents: the master if the number matches, otherwise
        // the partner, and avatar 0 if there is none.
        var writer = m_curMiniHero?.master?.rid == message.rid ? m_curMiniHero.master : m_curMiniHero?.partner;
        SetSprite(GetTrans(node, "icon"), GetHeadByAvatar_Static(writer?.avatar ?? 0, false));
    }

    private void ShowQuickChatList()
    {
        // Both lists have panels of their own, and would lie over each other.
        SetActive(m_MiniHeroMessageRoot, false);
        SetActive(m_m_QuickChatSRoot, true);
        InitQuickChatScrollView();
    }

    private void HideQuickChatList()
    {
        SetActive(m_m_QuickChatSRoot, false);
        // An empty list stays hidden; the "empty" node stands in its place.
        SetActive(m_MiniHeroMessageRoot, m_curMiniHero?.messageList.Count > 0);
    }

    private void InitQuickChatScrollView()
    {
        if (m_m_QuickChatSRoot == null || m_m_QuickChatModel == null)
        {
            return;
        }
        if (m_QuickChatScrollView == null)
        {
            // The phrases are read once, together with the building of the view. Their order must
            // not change afterwards, as an index is all that a click hands back.
            InitQuickChatData();
            var list = GetTrans(m_m_QuickChatSRoot, "phrases")!;
            m_QuickChatScrollView = TarvoLimitScrollView.GetOrAddLimitScr(list);
            m_QuickChatScrollView.Init(list, m_m_QuickChatModel, initChatItem, null, null, new(265, 50), new(1, 8), LimitScrollViewDirection.SVD_Vertical);
            SetActive(m_m_QuickChatModel, false);
        }
        // Starts at the top each time the phrases are opened.
        m_QuickChatScrollView.InitItemCount(m_chatChoiceList.Count, isResetCameraPosition: true);
    }

    private void InitQuickChatData()
    {
        const int ToChoose = 6;
        m_chatChoiceList.Clear();
        m_chatChoiceList.AddRange(TableLoader.Instance.All<ResTextRandom>().Where(row => row.type == ToChoose));
    }

    private void initChatItem(Node node, int index)
    {
        // Click takes the index from this name and passes it to SelectQuickChatItem.
        node.Name = $"quickChat_{index}";
        SetLabel(GetTrans(node, "rank_score"), m_chatChoiceList.ElementAtOrDefault(index)?.text);
    }

    private void SelectQuickChatItem(int index)
    {
        // Only remembers the choice and shows it in the input; SendChatMessage sends it.
        m_curMessageIndex = index;
        SetLabel(m_ChatSelectionTrans, m_chatChoiceList.ElementAtOrDefault(index)?.text);
        HideQuickChatList();
    }

    private void ResetMessage()
    {
        SetLabel(m_ChatSelectionTrans, "");
        m_curMessageIndex = NoPhrase;
    }

    private void SendChatMessage()
    {
        // Without a chosen phrase or a hero the button does nothing. What goes out is the phrase's
        // ID in the table, not its index here.
        if (m_chatChoiceList.ElementAtOrDefault(m_curMessageIndex) is { } phrase && m_curMiniHero?.miniHeroID is { } id)
        {
            Minis.SendMessageReq(id.guid, phrase.ID, RefreshIfThere(() =>
            {
                // The input is emptied only when the callback comes, so until then the choice
                // stays visible.
                ResetMessage();
                InitMessageScrollView();
            }));
        }
    }

    private void OnNewMessage()
    {
        RefreshMessageNum();
        // A book that is shut needs only the new count, since opening it fills the list anyway.
        if (m_MiniHeroMessageScrollView != null && m_messageAreaTrans?.Active == true)
        {
            InitMessageScrollView();
        }
    }
}
