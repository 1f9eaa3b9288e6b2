namespace Client;

/// <summary>The packages that the player owns. Each copy has its own time, and some run out.</summary>
[RegisterSystem(typeof(AwardItemSys), isInitNeed: false)]
public sealed class AwardItemSys : TCoreSystem<AwardItemSys>, IInitializeable
{
    private const int ForEver = -1;
    private const int Gained = 1, Removed = 2;

    private List<getPackInfo> m_ownPackList = [];
    private bool m_isStartGame;

    private static SvrPackageData Definitions => SvrPackageData.Instance;

    private static int Now => TimerSys.Instance.GetCurrentDateTime();

    public void Init()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_PACKAGE_PUSH, OnAwardItemChange);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_PACKAGE_INFO_PUSH, OnDefinition);
        EventSys.Instance.AddHandler(Event.EnterStateFinish, CheckPopupWindowAtStart);
        EventSys.Instance.AddHandler(Event.ClearBagItemNew, ClearNewMarks);
        EventSys.Instance.AddHandler(Event.NetReconnectSuccess, AskAnew);
    }

    public void InitSys(SCPackage package)
    {
        if (package.body?.packInfoRsp is not { } answer)
        {
            return;
        }
        answer.packs.ForEach(Definitions.AddPackInfoToDic);
        m_ownPackList = answer.mypacks;
        m_ownPackList.RemoveAll(copy => Definitions.GetPackInfoFromDic(copy.id) is not { } info || !(info.timeout == ForEver || WatchTime(copy, info)));
    }

    /// <summary>Pushes may have been lost with the connection.</summary>
    private void AskAnew() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PACKAGE_DATA, null, InitSys);

    /// <summary>When the oldest copy came; 0 without one.</summary>
    public int GetAwardItemGetTime(int id) => m_ownPackList.Where(copy => copy.id == id && copy.gettime != 0).Min(copy => (int?)copy.gettime) ?? 0;

    /// <summary>The seconds that the oldest copy still lasts; -1 for ever.</summary>
    public int GetAwardItemLeftTime(int id) => Definitions.GetPackInfoFromDic(id) switch
    {
        { timeout: ForEver } => ForEver,
        { } info when GetOwnAwardItemNum(id) > 0 => (int)Math.Clamp((long)GetAwardItemGetTime(id) + info.timeout - Now, 0, int.MaxValue),
        _ => 0,
    };

    public int GetAwardItemCDTime(int id) => m_ownPackList.Find(copy => copy.id == id)?.opentime ?? 0;

    public int GetOwnAwardItemNum(int id) => m_ownPackList.Count(copy => copy.id == id);

    public AwardItem? GetAwradItemByID(int id) => TableLoader.Instance.Find<AwardItem>(id) ?? Definitions.GetAwardItem(id);

    public WeaponBagItem GetWeaponBagItemByID(int id) => WeaponBagItem.Take(Definitions.GetResItem(id), 1);

    public WeaponBagItem? ModifyWeaponBagItemDescrible(WeaponBagItem? entry, string text)
    {
        entry?.m_item?.describe = text;
        return entry;
    }

    /// <summary>Adds the packages of a tab to a list, all copies of one as one entry.</summary>
    public void GetPackItems(List<WeaponBagItem> list, int tabIndex, EquipSys.CheckPackItemType? filter)
    {
        foreach (var copy in m_ownPackList)
        {
            if (filter == null || copy.gettime <= 0 || Definitions.GetPackInfoFromDic(copy.id) is not { } info
                || (info.timeout != ForEver && Now >= EndOf(copy, info)) || !filter(Definitions.GetResItem(copy.id)!.type, tabIndex))
            {
                continue;
            }
            if (list.Find(listed => listed.m_item?.ID == copy.id) is { } entry)
            {
                entry.m_gettime = Math.Min(entry.m_gettime, copy.gettime);
                entry.m_num++;
            }
            else
            {
                list.Add(entry = GetWeaponBagItemByID(copy.id));
                entry.m_gettime = copy.gettime;
            }
            entry.m_openTime = copy.opentime;
            entry.m_isNewGet = copy.m_isNew;
        }
    }

    public void SendOpenPackage(int id) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_PACKAGE_OPEN, new() { packOpenReq = new() { pack = new() { id = id, gettime = GetAwardItemGetTime(id) } } }, null,
        is_special_cbk: true, refusal => BaseUI.ShowTips(refusal.head?.errno ?? (int)CS_ERRNO.COMMON_ERROR), needPopErrWindow: false);

    public void ClearNewMark(int id) => m_ownPackList.FindAll(copy => copy.id == id).ForEach(copy => copy.m_isNew = false);

    public void RemoveOwnPack(int id, int gettime)
    {
        if (m_ownPackList.FindIndex(copy => copy.id == id && copy.gettime == gettime) is >= 0 and var index)
        {
            m_ownPackList.RemoveAt(index);
        }
    }

    private static long EndOf(getPackInfo copy, packInfo info) => (long)copy.gettime + info.timeout;

    /// <summary>Has a copy run out at its time; false when it has none left.</summary>
    private bool WatchTime(getPackInfo copy, packInfo info)
    {
        var lasts = info.timeout > 0 && EndOf(copy, info) > Now;
        if (lasts)
        {
            TimerSys.Instance.AddTimerEventByDestTime(() => AwardItemTimeOut(copy.id, copy.gettime), EndOf(copy, info));
        }
        return lasts;
    }

    private void AwardItemTimeOut(int id, int gettime)
    {
        RemoveOwnPack(id, gettime);
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshWeaponWindow, null, null);
        EventSys.Instance.AddEventNow(Event.UI_Msg_TimeLimitedItemTimeOut, id, gettime);
    }

    private void AddOwnPack(int id, int gettime, int opentime, bool isNew, int num)
    {
        const int MostCopies = 9999;
        for (var i = 0; i < Math.Min(num, MostCopies) && Definitions.GetPackInfoFromDic(id) is { } info; i++)
        {
            var copy = new getPackInfo { id = id, gettime = gettime, opentime = opentime, m_isNew = isNew };
            WatchTime(copy, info);
            m_ownPackList.Add(copy);
        }
    }

    private static void CheckPopupWindow(int id, int gettime, int num)
    {
        HandleTaskHintWindow.AddTipsItem(new(id, num, 0, isDropItem: true));
        HandleTaskHintWindow.Show(id);
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                EquipSys.Instance.AddNeedRemindItem(new() { id = id, gettime = gettime, num = num });
                EquipSys.Instance.CheckHasCanUseItem();
            },
            1);
    }

    private void CheckPopupWindowAtStart(EGameStateType state)
    {
        if (!m_isStartGame && state is EGameStateType.MainCityState)
        {
            m_isStartGame = true;
            if (m_ownPackList is [var first, ..])
            {
                CheckPopupWindow(first.id, first.gettime, 1);
            }
        }
    }

    private void ClearNewMarks() => m_ownPackList.ForEach(copy => copy.m_isNew = false);

    private void OnDefinition(SCPackage package)
    {
        if (package.body?.packInfoPush?.info is { } info)
        {
            Definitions.AddPackInfoToDic(info);
        }
    }

    internal void OnAwardItemChange(SCPackage package)
    {
        if (package.body?.packPush is not { pack: { } pack } push)
        {
            return;
        }
        if (push.cmd == Gained)
        {
            AddOwnPack(pack.id, pack.gettime, pack.opentime, isNew: true, pack.num);
            CheckPopupWindow(pack.id, pack.gettime, pack.num);
            EventSys.Instance.AddEvent(Event.UI_Msg_Act20014ShowRedPoint, pack.id, pack.gettime);
        }
        else if (push.cmd == Removed)
        {
            RemoveOwnPack(pack.id, pack.gettime);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        TaskSys.Instance.SetActivityNeedRequest(true);
    }
}
