namespace Client;

/// <summary>The player's letters: which are unread, in which order they are listed, and when each runs out.</summary>
[RegisterSystem(typeof(CEmailSys), isInitNeed: false)]
public sealed partial class CEmailSys : TCoreSystem<CEmailSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>A letter with a parcel is read once that is taken.</summary>
    public const int Unread = 0, Read = 1;

    private const int SecondsADay = 86400;
    private const string Dot = "youjian";

    private readonly OrderedDictionary<int, CEmailItem> m_emailList = [];
    private readonly List<int> m_sortEmailIdList = [], removeList = [], tmp = [];

    /// <summary>When each letter runs out.</summary>
    private readonly Dictionary<int, long> updateEmailIDList = [];

    private int m_selectEmailId, mNotReaded;
    private float passTime;

    private static long Now => TimerSys.Instance.GetCurrentDateTimeLong();

    /// <summary>When a letter runs out, going by its state now.</summary>
    public static long EndOf(CEmailItem mail, ResEmailItem row) => mail.m_isReaded == Read
        ? mail.m_readTime + ((long)row.day * SecondsADay)
        : mail.m_time + ((long)(row.UnreadDay != 0 ? row.UnreadDay : ConstantsData.GetIntValue(EnumConstants.EC_UnreadDays)) * SecondsADay);

    public void Init()
    {
        RegistNewEmail();
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, checkRedPoint);
    }

    public void Reset()
    {
        m_emailList.Clear();
        m_sortEmailIdList.Clear();
        updateEmailIDList.Clear();
        removeList.Clear();
        (m_selectEmailId, mNotReaded) = (0, 0);
    }

    public void Update()
    {
        passTime += Clock.Delta;
        if (passTime >= 1)
        {
            passTime = 0;
            UpdateEmailLeftTime();
        }
    }

    public CEmailItem? getSingleEmailById(int emailId) => m_emailList.GetValueOrDefault(emailId);

    public int getEmailCount() => m_emailList.Count;

    /// <summary>The order in which they are shown; the list itself.</summary>
    public List<int> getEmailIdList() => m_sortEmailIdList;

    /// <summary>Good until the next call.</summary>
    public List<int> GetUnReadEmailIDList()
    {
        tmp.Clear();
        tmp.AddRange(m_emailList.Values.Where(mail => mail.m_isReaded == Unread).Select(mail => mail.m_mailId));
        return tmp;
    }

    public int GetSortEmailListIndexByID(int emailID) => Math.Max(m_sortEmailIdList.IndexOf(emailID), 0);

    public void setSelectEmailId(int emailId) => m_selectEmailId = emailId;

    public int getSelectEmailId() => m_selectEmailId;

    public CEmailItem? getSelectEmailItem() => getSingleEmailById(m_selectEmailId);

    /// <summary>Counts the unread ones.</summary>
    public bool checkRedPoint() => (mNotReaded = m_emailList.Values.Count(mail => mail.m_isReaded == Unread)) > 0;

    public int getNotReadedMail() => mNotReaded;

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);

    public void updateSingleEmailById(int emailId, int isRead)
    {
        if (getSingleEmailById(emailId) is { } mail)
        {
            (mail.m_isReaded, mail.m_readTime) = (isRead, Now);
        }
    }

    public void insertNewEmailId(int newEmailId) => m_sortEmailIdList.Insert(0, newEmailId);

    public void removeReadEmailId(int readEmailId)
    {
        m_sortEmailIdList.Remove(readEmailId);
        m_emailList.Remove(readEmailId);
    }

    /// <summary>The unread ones first, the newest on top.</summary>
    public void SortEmailIdList()
    {
        m_sortEmailIdList.Clear();
        m_sortEmailIdList.AddRange(m_emailList.Values.Where(mail => mail.m_isReaded == Unread).OrderByDescending(mail => mail.m_time)
            .Concat(m_emailList.Values.Where(mail => mail.m_isReaded != Unread)).Select(mail => mail.m_mailId));
    }

    /// <summary>Notes when a letter runs out, once.</summary>
    /// <param name="needDelet">One that has no time of its own goes now.</param>
    public void InsertUpdateListByID(int emailID, bool needDelet)
    {
        if (updateEmailIDList.ContainsKey(emailID))
        {
            return;
        }
        if (getSingleEmailById(emailID) is not { m_isReaded: Unread or Read } mail)
        {
            if (needDelet)
            {
                m_sortEmailIdList.Remove(emailID);
            }
            return;
        }
        var end = GetEmailLabelById(mail.m_textId) is { } row && (mail.m_isReaded == Unread || row.day > 0) ? EndOf(mail, row) : (long?)null;
        if (Now < end)
        {
            updateEmailIDList[emailID] = end.Value;
        }
        else if (end != null || needDelet)
        {
            removeReadEmailId(emailID);
        }
    }

    public void SyncEmailFromServer(bool needSync, Action? succFunc, Action? failFunc)
    {
        if (!needSync)
        {
            succFunc?.Invoke();
            return;
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_MAIL_INFOS, new(),
            answer =>
            {
                if (answer.body?.MailInfoRsp is { } list)
                {
                    saveNetData(list);
                    succFunc?.Invoke();
                }
            },
            () => failFunc?.Invoke());
    }

    public void saveNetData(SCPackage msg) => saveNetData(msg.body?.MailInfoRsp);

    public void saveNetData(SCMailInfoRsp? msg)
    {
        if (msg == null)
        {
            return;
        }
        m_emailList.Clear();
        foreach (var info in msg.mails.Where(info => info.mail_id != 0))
        {
            m_emailList[info.mail_id] = new(info);
            InsertUpdateListByID(info.mail_id, false);
        }
        SortEmailIdList();
        RefreshRedPoint();
        TellOfUnread();
    }

    public void AddNewEmailItem(SCPackage msg)
    {
        if (msg.body?.MailNewMailRsp?.new_mailinfo is not { } info)
        {
            return;
        }
        removeReadEmailId(info.mail_id);
        m_emailList[info.mail_id] = new(info);
        insertNewEmailId(info.mail_id);
        InsertUpdateListByID(info.mail_id, false);
        RefreshRedPoint();
        TellOfUnread();
    }

    private void RegistNewEmail() => CNetSys.Instance.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MAIL_NEW, AddNewEmailItem);

    private void TellOfUnread()
    {
        if (checkRedPoint())
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_EmailNewMsg, mNotReaded);
        }
    }

    private void UpdateEmailLeftTime()
    {
        removeList.Clear();
        foreach (var (id, end) in updateEmailIDList)
        {
            if (!m_emailList.ContainsKey(id) || Now >= end)
            {
                removeList.Add(id);
            }
        }
        foreach (var id in removeList)
        {
            updateEmailIDList.Remove(id);
            removeReadEmailId(id);
        }
        if (removeList.Count > 0)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_Emaildrop);
        }
    }
}
