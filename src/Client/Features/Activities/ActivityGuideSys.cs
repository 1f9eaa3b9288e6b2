/*
 * Collects the adverts that fit the player's state and hands them to a window and an icon. Init
 * reads the table and ties game events to the Refresh methods, so it has to run before them. Those
 * pick a row through AddFirst or AimAtNext, and AddToDic stores it and fetches its picture, whose
 * arrival may open the window through RefreshActivityGuidedWindow. That method tries again by
 * timer while the moment is bad. Meanwhile Update moves showIndex through m_dic and sends the
 * icon's name as an event. RemoveFromDic and Reset take adverts out again.
 */
using static Client.ActivityGuideType;

namespace Client;

/// <summary>Adverts: at most one of each kind is live. Their icons take turns on the main screen,
/// and a new one shows itself when the player is at ease.</summary>
[RegisterSystem(typeof(ActivityGuideSys), isInitNeed: false)]
public sealed class ActivityGuideSys : TCoreSystem<ActivityGuideSys>, IInitializeable, IResetable, IUpdateable
{
    public const string Folder = "/ActivityGuide/";

    private const TarvoWindowEnum Window = TarvoWindowEnum.activity_new_ui_window;
    /// <summary>
    /// Stands for no icon in showIndex and no timer in _waiting. As showIndex + 1 is then 0, the
    /// next turn starts with the first advert.
    /// </summary>
    private const int None = -1;

    private const string Dot = "ico_jingcai";

    /// <summary>In the order in which they became live.</summary>
    private readonly OrderedDictionary<ActivityGuideType, ResAdvertising> m_dic = [];

    /// <summary>
    /// Filled by Init. A lookup gives an empty sequence for a kind without rows, so readers need no
    /// check for a missing key.
    /// </summary>
    private ILookup<ActivityGuideType, ResAdvertising> m_data = null!;
    /// <summary>
    /// timeStamp is the game time of the last turn. Setting it to 0 makes the next turn due at
    /// once, provided the game has run for a cyclePeriod.
    /// </summary>
    private float timeStamp, cyclePeriod;
    private int showIndex = None, limit_Accumulative, limit_VIP, _waiting = None;
    private bool m_isUpdate = true, _hasNews;

    private static int Level => CAccMgr.Instance.Level;

    /// <summary>The adverts would lie over a window that he reads, or over a fight.</summary>
    private static bool IsAtEase => TarvoWindowMgr.Instance?.IsWindowInUse() == false
        && ActorManager.Instance.GetHeroActor() is { StateType: ActorStateType.Idle, attributeComponent.IsNav: false } hero
        && hero.GetActorComponent<ActorAIComponent>()?.CheckIsInFight() != true;

    private static bool IsAtHome =>
        GameStateMgr.Instance?.GetCurStateType() == EGameStateType.GuildTerritoryState
            || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine;

    /// <summary>
    /// The condition that a kind has to meet before its rows are looked at. A value outside the
    /// enum, such as default, gives false, and so does a vip investment that isn't found.
    /// </summary>
    public static bool GetIsShowByType(ActivityGuideType type)
    {
        const int Charging = 32;
        return type switch
        {
            MountModule => InvestSys.Instance.GetOpenInvestByType((int)InvestType.vip) is { is_invest: false },
            Accumulative => AccumulativeChargeSys.Instance.IsInTime(),
            ActivityGuideType.VIP => OpenFunctionAdvanceSys.Instance.CheckConditionFitById(Charging),
            MountTryout => !MountSys.Instance.CheckOwnsMountByID(ConstantsData.GetIntValue(EnumConstants.EC_LentMount)),
            Freepurchase => InvestSys.Instance.GetFreepurchaseState(),
            _ => false,
        };
    }

    public void Init()
    {
        m_data = TableLoader.Instance.All<ResAdvertising>().ToLookup(row => (ActivityGuideType)row.ID.type);
        // The dot asks for _hasNews when it is refreshed, so RefreshRedPoint sets the field first.
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, Dot, () => _hasNews);
        (cyclePeriod, limit_Accumulative, limit_VIP) = (ConstantsData.GetValue(1030001), ConstantsData.GetIntValue(1030002),
            ConstantsData.GetIntValue(1030003));
        var events = EventSys.Instance;
        events.AddHandler(Event.EnterMainCityAfterLogin, () =>
        {
            // Passing true keeps windows shut at login. MountTryout isn't among these; it comes in
            // with Event.Mount_timeout.
            Array.ForEach([MountModule, Accumulative, ActivityGuideType.VIP, Freepurchase], type => RefreshData(type, true));
            EventSys.Instance.AddEvent(Event.RefreshTopModule);
            RefreshRedPoint(true);
            RefreshActivityGuideIco();
        });
        events.AddHandler(Event.OnDiamondChargeAccumulate, () => RefreshChargeData(false));
        events.AddHandler(Event.UI_Msg_VipLvUp, () => RefreshVIPData(false));
        events.AddHandler(Event.Mount_timeout, RefreshTryoutMountData);
        events.AddHandler(Event.PetUpRefresh, ShowPetOneKeyUp);
        // A type other than 1 becomes 0, which is no kind of advert, so RefreshData then does
        // nothing.
        events.AddHandler(Event.InvestActivityOpen, type => RefreshData(type == 1 ? MountModule : default, false));
        events.AddHandler(Event.PlayerLevelUp, () =>
        {
            RefreshMountInvestData(false);
            RefreshFreepurchaseData(false);
        });
        events.AddHandler(Event.BuyFreepurcahse, () => RefreshFreepurchaseData(false));
        events.AddHandler(Event.BuySucVipInvest, () => RemoveFromDic(MountModule));
        events.AddHandler(Event.BuyMount, () =>
        {
            // Removing may open the window again with the adverts that are left, so the closing
            // has to come second.
            RemoveFromDic(MountTryout);
            TarvoWindowMgr.Instance?.SetWindowStatus(Window, false);
        });
    }

    public void Reset()
    {
        m_dic.Clear();
        // A timer left running would call RefreshActivityGuidedWindow after the reset.
        StopWaiting();
        (timeStamp, showIndex, _hasNews) = (0, None, false);
    }

    public void Update()
    {
        if (m_isUpdate && GameRoot.m_gameTime - timeStamp >= cyclePeriod)
        {
            timeStamp = GameRoot.m_gameTime;
            RefreshActivityGuideIco();
        }
    }

    public void RefreshRedPoint(bool isRed)
    {
        _hasNews = isRed;
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, Dot);
    }

    public int GetDicCount() => m_dic.Count;

    public int GetCurShowIndex() => showIndex;

    public List<ResAdvertising> DicToList() => [.. m_dic.Values];

    public ResAdvertising? GetResAdvertising(ActivityGuideType type, int index) => m_data[type].FirstOrDefault(row => row.ID.index == index);

    /// <param name="isLogin">Then no window opens.</param>
    public void RefreshData(ActivityGuideType type, bool isLogin)
    {
        // A kind whose condition fails gets no refresh at all, so an advert of it that is already
        // live stays.
        Action<bool>? refresh = !GetIsShowByType(type) ? null : type switch
        {
            MountModule => RefreshMountInvestData,
            Accumulative => RefreshChargeData,
            ActivityGuideType.VIP => RefreshVIPData,
            MountTryout => RefreshTryoutMountData,
            _ => RefreshFreepurchaseData,
        };
        refresh?.Invoke(isLogin);
    }

    /// <summary>
    /// For this kind param0 is the lowest level that sees the advert; in AimAtNext it is the goal
    /// to reach.
    /// </summary>
    public void RefreshMountInvestData(bool isLogin) => AddFirst(MountModule, isLogin, row => Level >= row.param0);

    public void RefreshTryoutMountData(bool isLogin) => AddFirst(MountTryout, isLogin, _ => true);

    public void RefreshFreepurchaseData(bool isLogin)
    {
        const int FromLevel = 501543;
        AddFirst(Freepurchase, isLogin, _ => Level >= ConstantsData.GetValue(FromLevel));
        // AddFirst doesn't take anything out, so an offer that has ended or been bought is removed
        // here.
        if (!GetIsShowByType(Freepurchase))
        {
            RemoveFromDic(Freepurchase);
        }
    }

    public void RefreshChargeData(bool isLogin) =>
        AimAtNext(Accumulative, AccumulativeChargeSys.Instance.m_totalChargeDiamondNum, limit_Accumulative, 0, isLogin);

    /// <summary>
    /// With 1 ahead, a player at VIP 3 is shown a goal of 4 or more. RefreshChargeData passes 0, so
    /// a goal equal to the sum charged still counts.
    /// </summary>
    public void RefreshVIPData(bool isLogin) => AimAtNext(ActivityGuideType.VIP, VipSys.Instance.GetVipLv(), limit_VIP, 1, isLogin);

    /// <param name="callback">Runs once its picture is there.</param>
    public void AddToDic(ActivityGuideType type, ResAdvertising row, Action? callback)
    {
        if (Version.Instance.CheckIsPrePublish())
        {
            return;
        }
        // Read before Drop: replacing the sole advert finds a count of 1 and so doesn't announce a
        // first one.
        var isFirst = m_dic.Count == 0;
        // Add throws on a key that is present, so the old row goes first. The new one thereby
        // moves to the end of the order.
        Drop(type);
        m_dic.Add(type, row);

        // Those that come with the game name their file in it.
        var address = row.bg_name.Contains("://", StringComparison.Ordinal) ? row.bg_name : new Uri(Path.Combine(Folders.Package, row.bg_name)).AbsoluteUri;
        DownloadTextureSys.Instance.DownloadTexture2DByUrl(address, row.bg_id, Folder, callback);
        if (isFirst)
        {
            EventSys.Instance.AddEvent(Event.RefreshTopModule);
            timeStamp = 0;
        }
    }

    public void RemoveFromDic(ActivityGuideType type)
    {
        if (!m_dic.TryGetValue(type, out var row))
        {
            return;
        }
        // The picture is filed under the row's bg_id and Folder, so the row is fetched before Drop
        // loses it.
        DownloadTextureSys.Instance.RemoveTexture2DByID(row.bg_id, Folder);
        Drop(type);
        if (m_dic.Count == 0)
        {
            EventSys.Instance.AddEvent(Event.RefreshTopModule);
        }
        // An open window gets the shorter list, or is closed by the call when nothing is left.
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(Window) == true)
        {
            RefreshActivityGuidedWindow(0);
        }
    }

    /// <summary>Shows the live adverts: at once when he asks for them, in a state above 0, or else as soon as he is at ease.</summary>
    public void RefreshActivityGuidedWindow(int state)
    {
        // Cancels the earlier try, so that at most one timer runs and the latest state wins.
        StopWaiting();
        if (m_dic.Count == 0)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(Window, false);
            return;
        }
        RefreshRedPoint(false);
        // Even a state above 0 has to wait until the player is at home. A window that is already
        // open may be refreshed although he isn't at ease.
        if (IsAtHome && (state > 0 || IsAtEase || TarvoWindowMgr.Instance?.CheckWindowOpen(Window) == true))
        {
            BaseUI.OpenWindow(Window, state, DicToList());
        }
        else
        {
            // Each failed try sets up the next with the same state, until the window opens, no
            // advert is left or StopWaiting is called.
            _waiting = TimerSys.Instance.AddTimerEventByLeftTime(() => RefreshActivityGuidedWindow(state), 1);
        }
    }

    public void RefreshActivityGuideIco()
    {
        // The count is checked first because % 0 would throw. With three adverts the index runs
        // -1, 0, 1, 2, 0; with one it stays 0, and no event is sent.
        if (m_dic.Count > 0 && (showIndex + 1) % m_dic.Count is var next && next != showIndex)
        {
            EventSys.Instance.AddEvent(Event.RefreshActivityGuideIco, m_dic.GetAt(showIndex = next).Value.icon_name, None);
        }
    }

    /// <summary>Lends the icon to the pets' offer, or takes it back.</summary>
    public void ShowPetOneKeyUp(int leftTime, bool isShow)
    {
        // An offer without time left counts as over: (30, true) stops the turns, while (0, true)
        // and (30, false) let them go on.
        m_isUpdate = !(isShow && leftTime >= 1);
        if (!m_isUpdate)
        {
            EventSys.Instance.AddEvent(Event.RefreshActivityGuideIco, "bg_chongwu", leftTime);
            return;
        }
        (timeStamp, showIndex) = (0, None);
        // Starts again at the first advert right away, as the icon would otherwise keep the pets'
        // picture until the next turn.
        RefreshActivityGuideIco();
    }

    private void StopWaiting()
    {
        TimerSys.Instance?.RemoveTimerEvt(_waiting);
        _waiting = None;
    }

    private void Drop(ActivityGuideType type)
    {
        // The position has to be compared before Remove, while the key still has one. If the
        // advert on show goes, the turns begin anew.
        if (m_dic.ContainsKey(type) && m_dic.IndexOf(type) == showIndex)
        {
            (showIndex, timeStamp) = (None, 0);
        }
        m_dic.Remove(type);
    }

    private void AddFirst(ActivityGuideType type, bool isLogin, Func<ResAdvertising, bool> isDue)
    {
        // An advert that is live is left as it is, so repeated events such as level-ups don't open
        // the window again. The row with index 1 is the one used.
        if (!m_dic.ContainsKey(type) && GetIsShowByType(type) && GetResAdvertising(type, 1) is { } row && isDue(row))
        {
            AddToDic(type, row, isLogin ? null : () => RefreshActivityGuidedWindow(0));
        }
    }

    /// <summary>Advertises the nearest goal that lies at least so far ahead; it shows itself when the one before was reached.</summary>
    private void AimAtNext(ActivityGuideType type, int reached, int least, int ahead, bool isLogin)
    {
        var isShown = GetIsShowByType(type);
        // Below the limit nothing changes, and an advert that is already live stays too.
        if (isShown && reached < least)
        {
            return;
        }
        // Worked out before AddToDic replaces the old goal. With goals 100 and 500 and 100 live,
        // reaching 120 shows 500. Going on to 200 puts 500 in again quietly, since 200 < 500.
        // Without a live goal the comparison with null is false, so a first advert shows itself as
        // well.
        Action? show = !isLogin && isShown && !(reached < m_dic.GetValueOrDefault(type)?.param0) ? () => RefreshActivityGuidedWindow(0) : null;
        if (isShown && m_data[type].Where(row => row.param0 >= reached + ahead).MinBy(row => row.param0) is { } goal)
        {
            AddToDic(type, goal, show);
            return;
        }
        RemoveFromDic(type);
        // No picture has to load here, so the window is brought up to date at once: with the other
        // kinds, or closed when there are none.
        show?.Invoke();
    }
}
