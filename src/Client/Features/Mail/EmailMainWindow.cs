namespace Client;

/// <summary>The letters. State 0 fetches them anew, -1 only sorts them, any other is the letter to show.</summary>
public sealed class EmailMainWindow : WindowRoot
{
    private const string Row = "EmailItem", milkWhiteColorCode = "[f8f4cc]", grayColorCode = "[a8a8a8]";
    private const int Hour = 3600, Day = 24 * Hour;

    private readonly Dictionary<int, int> m_itemDic = [];
    private readonly List<int> m_removeList = [];
    private List<int> m_emailIdList = [];
    private Node m_emailItem = null!, m_limitScrollviewTrans = null!;
    private Node? right_root, noEamilTrans;
    private TarvoLimitScrollView m_limitScrollView = null!;
    private long timeNow;
    private int m_emailCount, _wishes;
    private bool m_isDestory;

    protected override bool IsFullCoverage => true;

    private static CEmailSys Mailbox => CEmailSys.Instance;

    public static string StringForLeftTime(int leftTimeSec)
    {
        const int DaysText = 400063, HoursText = 400064, SoonText = 400065;
        return leftTimeSec >= Day ? TextData.GetText((leftTimeSec / Day) + TextData.GetText(DaysText), [])
            : leftTimeSec >= Hour ? TextData.GetText((leftTimeSec / Hour) + TextData.GetText(HoursText), [])
            : TextData.GetText(SoonText);
    }

    public static string StringForLeftTime2(int leftTimeSec)
    {
        const int DaysText = 1823, HoursText = 1824, SoonText = 1825;
        return leftTimeSec >= Day ? TextData.GetText(DaysText, $"{leftTimeSec / Day}")
            : leftTimeSec >= Hour ? TextData.GetText(HoursText, $"{leftTimeSec / Hour}")
            : TextData.GetText(SoonText, "1");
    }

    public static bool CheckHaveDropEmailItem() =>
        Mailbox.getEmailIdList().Exists(id => Mailbox.getSingleEmailById(id) is { m_isReaded: CEmailSys.Unread, m_dropItemList.Count: > 0 });

    public string GetDeletTimeStr(CEmailSys.CEmailItem? mail)
    {
        if (mail == null || CEmailSys.GetEmailLabelById(mail.m_textId) is not { } row)
        {
            return "";
        }
        var left = (int)(CEmailSys.EndOf(mail, row) - timeNow);
        return mail.m_isReaded == CEmailSys.Read ? StringForLeftTime(left) : StringForLeftTime2(left);
    }

    public override void InitWindow(bool open, int state)
    {
        // The letters may come when the player has already closed them again.
        var wish = ++_wishes;
        Mailbox.SyncEmailFromServer(open && state == 0, () => Act(() => Show(open, state)), () => Act(() => CloseSelf(false)));

        void Act(Action action)
        {
            if (wish == _wishes && !m_isDestory && !IsDestroyed)
            {
                action();
            }
        }
    }

    public override void Click(Node obj)
    {
        const int TookAll = 1803102, Chose = 1803103;
        if (obj.Name == "btn_getAll" && CheckHaveDropEmailItem())
        {
            GameAnalyzeSys.Instance.AddDataPacket(TookAll);
            HandleDrawAll();
        }
        else if (TarvoUITools.NumberAfter(obj, Row) is { } index)
        {
            GameAnalyzeSys.Instance.AddDataPacket(Chose);
            m_limitScrollView.SelectIndex = index;
        }
    }

    public override void HandleClickBtnClose()
    {
        const int Closed = 1803002;
        GameAnalyzeSys.Instance.AddDataPacket(Closed);
        base.HandleClickBtnClose();
    }

    public void HandleDrawEmail(List<int> ids, bool isdrawall)
    {
        const int NothingText = 400061;
        m_itemDic.Clear();
        m_removeList.Clear();
        foreach (var mail in ids.Select(Mailbox.getSingleEmailById).OfType<CEmailSys.CEmailItem>())
        {
            if (mail is { m_textId: CEmailSys.CEmailItem.ThaiReceipt, m_selectParaList: [_, var bought, ..] }
                && Version.Instance.CheckIsThailand() && int.TryParse(bought, out var product))
            {
                EventSys.Instance.AddEventNow(Event.DT_Pay, CIAPSys.Instance.GetDiamondByID(product));
            }
            if (mail.m_dropItemList.Count > 0)
            {
                m_removeList.Add(mail.m_mailId);
            }
            mail.m_dropItemList.ForEach(item => m_itemDic[item.id] = m_itemDic.GetValueOrDefault(item.id) + item.num);
        }
        if (m_itemDic.Count == 0)
        {
            HandleErrorWindow.Tell(TextData.GetText(NothingText));
            return;
        }
        SendDrawEmailReq(m_removeList, isdrawall);
    }

    /// <summary>Reading and taking are one request.</summary>
    public void SendDrawEmailReq(List<int> drawedEmailIDs, bool isdrawall)
    {
        CSMailReadedReq request = new() { mail_id = isdrawall ? 0 : Mailbox.getSelectEmailId() };
        request.mails.AddRange(drawedEmailIDs.Select(id => new mailNode { id = id, type = Mailbox.getSingleEmailById(id)?.m_type ?? 0 }));
        SendNetRequestSpecial(
            CS_CMD.CS_LOGIC_CMD_MAIL_READED, new() { MailReadedReq = request },
            answer => OnRead(answer.body?.MailReadSuccessRsp, request.mail_id),
            answer =>
            {
                if (answer?.head?.errno == (int)CS_ERRNO.ERRNO_MAIL_NO_THIS_MAIL)
                {
                    request.mails.ForEach(mail => Mailbox.removeReadEmailId(mail.id));
                    EventSys.Instance.AddEvent(Event.UI_Msg_Emaildrop);
                }
            });
    }

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
        RegisterModule(ModuleType.EmailModule, "right");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_emailItem = GetTrans("item")!;
        m_limitScrollviewTrans = GetTrans("scrollviewRoot")!;
        right_root = GetTrans("right");
        noEamilTrans = GetTrans("ico_noemail");
        EventSys.Instance.AddHandler(Event.UI_Msg_Emaildrop, handleEmailDrop);
        EventSys.Instance.AddHandler(Event.UI_Msg_EmailNewMsg, OnNewLetter);
        m_limitScrollView = TarvoLimitScrollView.GetOrAddLimitScr(m_limitScrollviewTrans);
        m_limitScrollView.Init(
            m_limitScrollviewTrans, m_emailItem, RefreshEmailItem, SelectEmailItem, UnSelectEmailItem, new(340, 92), new(1, 5),
            LimitScrollViewDirection.SVD_Vertical, 2, true);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventSys.Instance?.RemoveHandleByEventType(Event.UI_Msg_Emaildrop, handleEmailDrop);
        EventSys.Instance?.RemoveHandleByEventType(Event.UI_Msg_EmailNewMsg, OnNewLetter);
        m_isDestory = true;
    }

    private void Show(bool open, int state)
    {
        const int Shown = 1803001;
        base.InitWindow(open, state);
        GameAnalyzeSys.Instance.AddDataPacket(Shown);
        if (open)
        {
            if (state is 0 or -1)
            {
                Mailbox.SortEmailIdList();
            }
            InitWindowDetail(state);
        }
        Mailbox.RefreshRedPoint();
        if (!open)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_EmailNewMsg, Mailbox.getNotReadedMail());
        }
    }

    private void InitWindowDetail(int state)
    {
        const int NoLettersText = 1805;
        (timeNow, m_emailCount, m_emailIdList) = (TimerSys.Instance.GetCurrentDateTimeLong(), Mailbox.getEmailCount(), Mailbox.getEmailIdList());
        SetActive(right_root, m_emailCount > 0);
        SetActive(noEamilTrans, m_emailCount == 0);
        RefreshScrollview(m_emailCount, false, state);
        SetLabel(GetTrans("label1"), TextData.GetText(NoLettersText));
        SetGray(GetTrans("btn_getAll"), !CheckHaveDropEmailItem());
    }

    private void RefreshScrollview(int count, bool IsResetCameraPosition, int state)
    {
        m_limitScrollView.InitItemCount(count, state == 0, state == 0, IsResetCameraPosition);
        m_limitScrollView.SelectIndex = Mailbox.GetSortEmailListIndexByID(state);
    }

    private void handleEmailDrop()
    {
        if (m_open)
        {
            InitWindowDetail(1);
        }
    }

    /// <summary>It lies above the others, and the one that is being read stays open.</summary>
    private void OnNewLetter()
    {
        if (m_open)
        {
            InitWindowDetail(Mailbox.getSelectEmailId());
        }
    }

    private void RefreshEmailItem(Node row, int index)
    {
        if (Mailbox.getSingleEmailById(m_emailIdList.ElementAtOrDefault(index)) is not { } mail)
        {
            return;
        }
        var (isRead, left) = (mail.m_isReaded == CEmailSys.Read, GetDeletTimeStr(mail));
        row.Name = Row + index;
        SetLabel(GetTrans(row, "name"),
            (mail.m_isReaded == CEmailSys.Unread ? milkWhiteColorCode : grayColorCode)
                + CEmailSys.GetEmailTextTitle(mail.m_textId, mail.m_selectParaList).title);
        SetActive(GetTrans(row, "tips"), !isRead);
        SetActive(GetTrans(row, "bg2"), !isRead);
        SetActive(GetTrans(row, "select"), index == m_limitScrollView.SelectIndex);
        SetLabelActive(GetTrans(row, "delettime"), isRead ? left : null);
        SetLabelActive(GetTrans(row, "Retention_time"), isRead ? null : left);
        SetLabelActive(GetTrans(row, "time"), isRead ? null : CEmailSys.getDateBySecond(mail.m_time));
        var picture = isRead ? "ico2" : mail.m_dropItemList.Count > 0 ? "ico3" : "ico1";
        foreach (var icon in GetTrans(row, "ico")!.Children)
        {
            icon.SetActive(icon.Name == picture);
        }
    }

    private void SelectEmailItem(Node row, int index)
    {
        Mailbox.setSelectEmailId(m_emailIdList.ElementAtOrDefault(index));
        (GetModuleByType(ModuleType.EmailModule) as EmailSecWindow)?.InitModuleDetail();
        SetActive(GetTrans(row, "select"), true);
    }

    private void UnSelectEmailItem(Node row, int index) => SetActive(GetTrans(row, "select"), false);

    private void HandleDrawAll()
    {
        m_emailIdList = Mailbox.getEmailIdList();
        HandleDrawEmail(Mailbox.GetUnReadEmailIDList(), true);
    }

    private void OnRead(SCMailReadSuccessRsp? read, int shown)
    {
        if (read == null)
        {
            return;
        }
        foreach (var id in read.mails)
        {
            Mailbox.updateSingleEmailById(id, CEmailSys.Read);
            Mailbox.InsertUpdateListByID(id, true);
        }
        if (shown == 0)
        {
            Mailbox.SortEmailIdList();
        }
        if (m_open)
        {
            OpenWindow(TarvoWindowEnum.Email_ui_window, shown);
        }
        else
        {
            Mailbox.RefreshRedPoint();
            EventSys.Instance.AddEventNow(Event.UI_Msg_EmailNewMsg, Mailbox.getNotReadedMail());
        }
    }
}
