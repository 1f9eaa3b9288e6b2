/*
 * Works out the player's rank from the points in his bag and answers what that rank opens. Init
 * picks the edition's ids and hooks up events and red points; from then on a change of points runs
 * UpdateVipExp, which announces a rise. The getters read the bag again each time, while m_vipLv
 * holds the rank as last worked out. Reset clears the player's state.
 */
namespace Client;

/// <summary>The player as a patron: his rank, which the points in his bag decide, what he has bought, and the gifts that wait.</summary>
[RegisterSystem(typeof(VipSys), isInitNeed: false)]
public sealed partial class VipSys : TCoreSystem<VipSys>, IInitializeable, IResetable
{
    /// <summary>A rank opens the stores up to its "shopopen".</summary>
    public const int Shop_EST_Lv1_ID = 101, Shop_EST_Lv2_ID = 102, Shop_EST_Lv3_ID = 103, Shop_EST_Lv4_ID = 104, Shop_EST_Arenal_ID = 105,
        Shop_EST_Expedtion_ID = 106, Shop_EST_Booty_ID = 107, Shop_EST_Flower_ID = 108, Shop_EST_ZhuanpanJifen_ID = 109, Shop_Est_RTPVP_ID = 110,
        Shop_Est_SpecialOff = 111, Shop_Est_RTPVP1V1_ID = 112;

    private readonly List<TarvoWindowEnum> m_VipWindowOpenList = [];
    /// <summary>
    /// The id of the points item stays at -1 until InitVipState looks it up.
    /// </summary>
    private int m_vipExp, m_vipLv, m_maxVipLv, cons_EC_VIPPointID = -1;

    private static Version Edition => Version.Instance;

    private static VIP[] Ranks => TableLoader.Instance.All<VIP>();

    public static VIP? GetVipByLv(int level) => TableLoader.Instance.Find<VIP>(level);

    public static bool HasNext(int level) => GetVipByLv(level + 1) != null;

    /// <summary>
    /// Rank 1 counts as the first, even if the table has a row 0.
    /// </summary>
    public static bool HasPre(int level) => level != 1 && GetVipByLv(level - 1) != null;

    /// <summary>
    /// Climbs one rank at a time while the next one's need is met. With needs of 10 and 50, 40
    /// points give rank 1 and 50 give rank 2. Past the last row the need is null, the comparison is
    /// false and the climb ends; a gap in the ids would end it too.
    /// </summary>
    public static int GetLvByExp(int exp)
    {
        var level = 0;
        while (exp >= GetVipByLv(level + 1)?.pointneed)
        {
            level++;
        }
        return level;
    }

    public static int CheckVipLevelByItemNum(int count) => Array.Find(Ranks, rank => rank.fieldnum == count)?.ID ?? 0;

    /// <summary>What a rank has more of something than no rank.</summary>
    public static int SetChanegeVip(int level, int mark, int vip0Mark) => level < 1 ? mark : mark - vip0Mark;

    /// <summary>
    /// SetEdition must come first: the loop leaves out the row with the card's id, and the first
    /// gift is found by it.
    /// </summary>
    public void Init()
    {
        SetEdition();
        foreach (var rank in Ranks.Where(rank => rank.ID != Vip_Card_ID))
        {
            m_maxVipLv = Math.Max(m_maxVipLv, rank.ID);
        }
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, RankDot, CheckRedPoint);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, WeekCardDot, WeekCardRedPoint);
        FFPriceBagId = CIAPSys.GetDiamondInfoByID(Vip_Card_ID)?.gifts_id ?? 0;
        EventSys.Instance.AddHandler(Event.VipPoints_Change, UpdateVipExp);
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, HandleResetEvt5AM);
    }

    /// <summary>
    /// Clears the player's own state and the flags that other windows keep in static fields. What
    /// Init took from the tables, such as the highest rank and the card ids, stays.
    /// </summary>
    public void Reset()
    {
        m_vipExp = 0;
        m_vipLv = 0;
        m_mouthCardLastDate = 0;
        m_monthPickTime = 0;
        m_zhizunPickTime = 0;
        m_weekCardInfo = null;
        HandleBoundPhoneWindow.ForgetWait();
        m_vipBuyBag = [];
        m_monthCardRenew = false;
        IsBoundTel = false;
        BoundTelNum = "";
        DiamondBuySucceedNormal.m_isVipUp = false;
        TypedOldTel = TypedNewTel = "";
        HashPriceBag.Clear();
        m_FirstFlush?.Clear();
        HandleBangzuanBuqiWindow.m_isSkip = false;
    }

    /// <summary>
    /// Looks up the points item once, then sets points and rank together from the bag, so that the
    /// two agree.
    /// </summary>
    public void InitVipState()
    {
        if (cons_EC_VIPPointID < 0)
        {
            cons_EC_VIPPointID = ConstantsData.GetIntValue(EnumConstants.EC_VIPPointsID);
        }
        m_vipLv = GetLvByExp(m_vipExp = PackSys.Instance.GetSPItemCountByID(cons_EC_VIPPointID));
    }

    public int GetVipLv()
    {
        InitVipState();
        return m_vipLv;
    }

    public int GetVipExp()
    {
        InitVipState();
        return m_vipExp;
    }

    public int GetMaxVipLv() => m_maxVipLv;

    public VIP? GetCurrentVip() => GetVipByLv(GetVipLv());

    /// <param name="level">-1 for the player's own.</param>
    public bool CheckOpenLv2Store(int level) => Opens(level == -1 ? m_vipLv : level, Shop_EST_Lv2_ID);

    public bool CheckOpenLv3Store(int level) => Opens(level == -1 ? GetVipLv() : level, Shop_EST_Lv3_ID);

    public bool CheckOpenLv4Store(int level) => Opens(level == -1 ? GetVipLv() : level, Shop_EST_Lv4_ID);

    public bool CheckOpenSpecialOffStore(int level)
    {
        const int FromLevel = 40019;
        // The rank alone isn't enough: the player's own level must also reach the one set in the
        // constants.
        return Opens(level == -1 ? GetVipLv() : level, Shop_Est_SpecialOff) && CAccMgr.Instance.Level >= ConstantsData.GetIntValue(FromLevel);
    }

    public bool CheckCanSweepTen() => GetCurrentVip()?.tentimeslocked == 1;

    public bool CheckCanDiamondSweep(int level) => GetCurrentVip()?.sweeplocked == 1;

    public bool CheckCanAutoRelease() => GetCurrentVip()?.AutoSkillOpen == 1;

    /// <summary>The rank that gives the first skill of patrons, or the second.</summary>
    public int GetVIPSkilllv(bool high) => Array.Find(Ranks, rank => high ? rank.VIPskill > 1 : rank.VIPskill == 1)?.ID ?? 0;

    /// <summary>A higher rank would allow more of an activity.</summary>
    public bool CheckCampaignVipTime(ResCampaign activity)
    {
        // The activity names a column of VIP, which is read by reflection as a field or else as a
        // property. Without a name, or with a value that isn't an int, the count is null, no
        // comparison holds and the answer is false.
        var column = activity.vip_field is { Length: > 0 } name ? typeof(VIP).GetMember(name).FirstOrDefault() : null;
        int? Times(VIP? rank) => rank == null ? null
            : ((column as System.Reflection.FieldInfo)?.GetValue(rank) ?? (column as System.Reflection.PropertyInfo)?.GetValue(rank)) as int?;
        // Must come before the next line, since GetCurrentVip also brings m_vipLv up to date.
        var own = Times(GetCurrentVip());
        return Ranks.Any(rank => rank.ID > m_vipLv && rank.ID <= m_maxVipLv && Times(rank) > own);
    }

    public void WhenOpenAVipWindow(TarvoWindowEnum window) => AddOnce(m_VipWindowOpenList, window);

    public void WhenCloseAVipWindow(TarvoWindowEnum window) => m_VipWindowOpenList.Remove(window);

    /// <summary>
    /// Takes the former rank from oldExp and not from m_vipLv, which a getter may already have
    /// moved to the new points. The change of points is announced in any case; the rest is for a
    /// rise in rank.
    /// </summary>
    public void UpdateVipExp(int oldExp, int newExp)
    {
        const NewPlayerGuideConditionType RankReached = NewPlayerGuideConditionType.VIPLevelUp;
        if (newExp < oldExp)
        {
            Log.Error(" vipexp desc, maybe error pram");
        }
        var (before, events) = (GetLvByExp(oldExp), EventSys.Instance);
        var level = m_vipLv = GetLvByExp(m_vipExp = newExp);
        events.AddEvent(Event.UI_Msg_VipExpChange);
        if (level <= before)
        {
            return;
        }
        // Set before any window opens, as VIPUpUIWindow shows it as the old rank.
        DiamondChargeWindow.m_oldVip = before;
        // Announces the stores that the old rank didn't open and the new one does. The enum's
        // values count from the second store: a rise from shopopen 102 to 104 covers the values 1
        // and 2, if the enum has them.
        foreach (var store in Enum.GetValues<OpenNewFunction>()
            .Where(store => !Opens(before, Shop_EST_Lv2_ID + (int)store) && Opens(level, Shop_EST_Lv2_ID + (int)store)))
        {
            events.AddEventNow(Event.UI_Msg_OpenNewFunction, store);
        }
        events.AddEvent(Event.UI_Msg_VipLvUp);
        events.AddEvent(Event.UI_Msg_initXiWuData);
        events.AddEventNow(Event.DT_VIPLevelUp, level);
        DiamondBuySucceedNormal.m_isVipUp = true;
        // While the recharge window is open the news is held back, and m_isVipUp stays set as a
        // sign that it is still to be told.
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.Rechargesuccess_ui_window) == false)
        {
            TellRankRose();
        }
        RefreshRedPoint();
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(RankReached))
        {
            NewPlayerGuideSys.Instance.Trigger(RankReached, [$"{level}"]);
        }
        events.AddEventNow(Event.UpdatePlayerInSceneLabel, null);
        TaskSys.Instance.SetActivityNeedRequest(true);
    }

    /// <summary>Tells that the rank rose, and shows the gifts if some wait in the bag.</summary>
    internal void TellRankRose()
    {
        // Cleared first, so that the same rise isn't taken as still untold.
        DiamondBuySucceedNormal.m_isVipUp = false;
        BaseUI.OpenWindow(CheckHasVipPriceBag() ? TarvoWindowEnum.charge_vipup_ui_window : TarvoWindowEnum.vip_up_ui_window);
    }

    /// <summary>
    /// A rank without a row opens nothing, as the comparison with null is false.
    /// </summary>
    private static bool Opens(int level, int store) => GetVipByLv(level)?.shopopen >= store;

    /// <summary>
    /// Keeps a list free of duplicates; a null list is left alone, because null is not equal to
    /// false.
    /// </summary>
    private static void AddOnce<T>(List<T>? list, T value)
    {
        if (list?.Contains(value) == false)
        {
            list.Add(value);
        }
    }
}
