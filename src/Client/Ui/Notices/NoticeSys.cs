namespace Client;

/// <summary>Invitations and announcements that wait for the player, by type. It knows nothing of what they mean.</summary>
[RegisterSystem(typeof(NoticeSys), isInitNeed: false)]
public sealed class NoticeSys : TCoreSystem<NoticeSys>, IResetable
{
    private readonly OrderedDictionary<NoticeType, Notice> m_data = [];

    /// <summary>What the owners have registered stays.</summary>
    public void Reset() => GetAllNotice().ForEach(group => group.itemList.Clear());

    /// <summary>Empty groups too, in the order in which they were first used.</summary>
    public List<Notice> GetAllNotice() => [.. m_data.Values];

    public int GetNoticeNum() => m_data.Values.Sum(group => group.Count);

    public int GetNoticeNumByType(NoticeType type) => Find(type)?.Count ?? 0;

    public void RegisterCBByType(
        NoticeType type, Action<int>? acceptCB, Action<int>? rejectCB, Action? clearCB, bool isRemove = true, string? acceptStr = null,
        string? rejectStr = null)
    {
        const int AcceptText = 8020570, RejectText = 8020571;
        var group = GroupOf(type);
        group.acceptCB = acceptCB;
        group.rejectCB = rejectCB;
        group.clearCB = clearCB;
        group.isRemove = isRemove;
        group.acceptBtnStr = string.IsNullOrEmpty(acceptStr) ? TextData.GetText(AcceptText) : acceptStr;
        group.rejectBtnStr = string.IsNullOrEmpty(rejectStr) ? TextData.GetText(RejectText) : rejectStr;
    }

    /// <returns>The number by which it can be taken back.</returns>
    public long AddNoticeItemByType(NoticeType type, string title, string time, string msg)
    {
        NoticeItem item = new(title, time, msg);
        GroupOf(type).itemList.Add(item);
        TellCount();
        return item.seq;
    }

    public void RemoveNoticeItemByType(NoticeType type, int position)
    {
        if (position >= 0 && position < GetNoticeNumByType(type))
        {
            m_data[type].itemList.RemoveAt(position);
            TellCount();
        }
    }

    public void RemoveNoticeItemByType(NoticeType type, long seq) =>
        RemoveNoticeItemByType(type, Find(type)?.itemList.FindLastIndex(item => item.seq == seq) ?? -1);

    public void ClearNoticeByType(NoticeType type)
    {
        if (GetNoticeNumByType(type) > 0)
        {
            m_data[type].itemList.Clear();
            TellCount();
        }
    }

    /// <summary>The notice is still in its place while its owner is told.</summary>
    public void CallAcceptCBByType(NoticeType type, int position)
    {
        Find(type)?.acceptCB?.Invoke(position);
        if (Find(type)?.isRemove == true)
        {
            RemoveNoticeItemByType(type, position);
        }
    }

    public void CallRejectCBByType(NoticeType type, int position)
    {
        Find(type)?.rejectCB?.Invoke(position);
        RemoveNoticeItemByType(type, position);
    }

    public void CallClearCBByType(NoticeType type)
    {
        Find(type)?.clearCB?.Invoke();
        ClearNoticeByType(type);
    }

    private Notice? Find(NoticeType type) => m_data.GetValueOrDefault(type);

    private Notice GroupOf(NoticeType type) => Find(type) ?? (m_data[type] = new((int)type));

    private void TellCount()
    {
        EventSys.Instance.AddEvent(Event.UI_Msg_refreshNoticeBtn, GetNoticeNum());
        EventSys.Instance.AddEvent(Event.UI_Msg_refreshWindow);
    }
}
