/*
 * Keeps what the server says the player has bought and works out from it the gifts, red points and
 * buttons to show. InitDiamondChargeInfo takes in the answer, at five in the morning too, and then
 * refreshes what hangs on it. Purchases made in between are added one by one through the small Add
 * and Remove methods. Product ids differ between editions, so SetEdition must run before anything
 * here looks up a card.
 */
namespace Client;

// What the player has bought: products, cards and the ranks' gifts.
public sealed partial class VipSys
{
    public const int Month_Card_IOS_ID = 10003;

    private const string RankDot = "vip", WeekCardDot = "WeekCard";
    private const int WeekCardVoucher = 60036, VouchersForAWeek = 7;

    /// <summary>Kinds of products that are no first purchase.</summary>
    private static int[] First_Charge_Ignore = [1, 2, 5, 6, 7];

    public int m_monthPickTime, m_zhizunPickTime;
    public bool m_monthCardRenew;

    /// <summary>The notice that first purchases count anew.</summary>
    public string m_FirstChargeResetTitle = "", m_FirstChargeResetText = "";

    /// <summary>Rows of the shop.</summary>
    private List<int> m_vipBuyBag = [];

    /// <summary>Null until the server has told.</summary>
    private List<int>? m_FirstFlush;

    private SCZhoukaInfo? m_weekCardInfo;
    private Node? m_mainTransBtn;
    private int m_mouthCardLastDate, m_mainBagId;

    /// <summary>
    /// SetEdition replaces this and the month card's id for the running edition, so read them after
    /// Init and don't store them earlier.
    /// </summary>
    public static int Vip_Card_ID { get; private set; } = 10001;

    public static int Month_Card_ID { get; private set; } = 10002;

    /// <summary>The special products of kinds 1 and 2.</summary>
    public Dictionary<int, int> m_productIDs { get; } = [];

    /// <summary>The ranks whose gifts lie unopened in the bag; 0 stands for that of the first purchase.</summary>
    public List<int> HashPriceBag { get; } = [];

    /// <summary>The gift for the first purchase.</summary>
    public int FFPriceBagId { get; private set; }

    public bool IsBoundTel { get; set; }

    public string BoundTelNum { get; set; } = "";

    /// <summary>The numbers for which a code is on its way.</summary>
    public string TypedOldTel { get; set; } = "";

    public string TypedNewTel { get; set; } = "";

    /// <summary>
    /// Goes from the rank to its row in the mall and from there to the item. The result is 0 when
    /// there is no rank, which is also logged, or no such row.
    /// </summary>
    public int GetVipGiftID(VIP? rank)
    {
        if (rank == null)
        {
            Log.Error("vip is null");
        }
        return rank == null ? 0 : TableLoader.Instance.Find<ResMall>(rank.vipgiftMallID)?.item_id ?? 0;
    }

    /// <summary>The item for an entry of <see cref="HashPriceBag"/>.</summary>
    public int GiftOf(int level) => level == 0 ? FFPriceBagId : GetVipGiftID(GetVipByLv(level));

    public void SetIsBoudTel(SCPackage answer)
    {
        if (answer.body?.collectPhoneInfo is { } phone)
        {
            (IsBoundTel, BoundTelNum) = (phone.is_bind, phone.bind_phone ?? "");
        }
    }

    /// <summary>
    /// The order matters: the rank is worked out before the red points, which ask for it, and the
    /// gifts are gathered before the main button, which offers the lowest of them. An answer
    /// without this part changes nothing.
    /// </summary>
    public void InitDiamondChargeInfo(SCPackage answer)
    {
        if (answer.body?.DiamondUIinfoRsp is not { } info)
        {
            return;
        }
        // On this channel an id without a product may stand for another: 51000 becomes 50090 and
        // 91000 becomes 90900, provided that the new id has a product. Otherwise the id stays as
        // it came.
        m_FirstFlush = info.f_indexs.ConvertAll(id => Edition.CheckIsRuvexChannel() && CIAPSys.GetDiamondInfoByID(id) == null
            && CIAPSys.GetDiamondInfoByID(id switch { 51000 => 50090, 91000 => 90900, _ => id }) is { } renamed ? renamed.ID : id);
        m_mouthCardLastDate = info.yueka_month;
        m_monthCardRenew = info.yueka_renew > 0;
        m_monthPickTime = info.mon_time;
        m_zhizunPickTime = info.zhizun_time;
        (m_vipBuyBag, m_weekCardInfo) = (info.vip_buy, info.zhouka);
        (m_FirstChargeResetTitle, m_FirstChargeResetText) = (info.fcharge_reset_tip?.title ?? "", info.fcharge_reset_tip?.content ?? "");
        InitVipState();
        RefreshRedPoint();
        // Level 0 is put in front so that the gift for the first purchase is looked for like those
        // of the ranks. A level counts when at least one of its gift is in the bag.
        foreach (var level in Ranks.Select(rank => rank.ID).Prepend(0).Where(level => PackSys.Instance.GetSPItemCountByID(GiftOf(level)) > 0))
        {
            AddVipPriceBag(level);
        }
        RefreshMainVipGiftBtn();
    }

    /// <summary>
    /// The event goes out after the new data is stored, so that the week card's window redraws from
    /// today's state.
    /// </summary>
    public void HandleResetEvt5AM() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO, null, answer =>
    {
        InitDiamondChargeInfo(answer);
        EventSys.Instance.AddEvent(Event.RefreshWeekCardWindow);
    });

    /// <summary>
    /// Does nothing while the list is null, as AddOnce passes over a missing list; the server's
    /// answer then brings the whole list.
    /// </summary>
    public void AddFirstFlush(int id) => AddOnce(m_FirstFlush, id);

    public void ResetFirstCharge(int id) => m_FirstFlush?.Remove(id);

    /// <summary>The player has made his first purchase; true too while that is not known.</summary>
    public bool IsEverFlush() =>
        m_FirstFlush?.Exists(id => CIAPSys.GetDiamondInfoByID(id) is { } product && !First_Charge_Ignore.Contains(product.type)) ?? true;

    /// <summary>In Korea a card bought in one store counts in all three.</summary>
    public bool CheckProductEverBuy(int id) => m_FirstFlush != null && (m_FirstFlush.Contains(id) || (Edition.CheckIsKoreaChannel()
        && (id is 61041 or 71041 or 81041 ? 61041 : KoreanCardOf(id)) is { } first && InKoreanStores(first).Any(m_FirstFlush.Contains)));

    /// <summary>
    /// Finds under which of the three stores' ids a card was bought. For the card 70002 the
    /// candidates are 60002, 70002 and 80002; the first one bought is returned, or 80002 when none
    /// was. Other products and other editions get their own id back.
    /// </summary>
    public int GetProductEverBuyKorea(int id) => m_FirstFlush != null && Edition.CheckIsKoreaChannel() && KoreanCardOf(id) is { } first
        ? InKoreanStores(first).FirstOrDefault(m_FirstFlush.Contains, InKoreanStores(first)[^1])
        : id;

    /// <summary>The days that the month card still runs.</summary>
    public int GetYueKaState() => m_mouthCardLastDate;

    public void AddVipPriceBag(int vipLv) => AddOnce(HashPriceBag, vipLv);

    public void RemoveVipPriceBag(int vipLv) => HashPriceBag.Remove(vipLv);

    public bool CheckHasVipPriceBag() => HashPriceBag.Count > 0;

    public bool CheckHasTargetPriceBag(int level) => HashPriceBag.Contains(level);

    /// <summary>The rank's gift is still for sale.</summary>
    public bool CheckHasTargetPriceBagNew(int level) => GetVipByLv(level) is not { } rank || !m_vipBuyBag.Contains(rank.vipgiftMallID);

    public void AddBuyBag(int mallId) => AddOnce(m_vipBuyBag, mallId);

    /// <summary>
    /// The player must have reached the level, and the point must not have been hidden by
    /// HideRedpointAfterClick. It uses the rank as last worked out and doesn't read the bag again.
    /// </summary>
    public bool CheckShowRedpoint(int level) =>
        m_vipLv != 0 && m_vipLv >= level && HideRedpointSystem.Instance.CheckShowRedpoint(HideRedpointSysType.ST_VIP, level);

    public void HideRedpointAfterClick(int level) => HideRedpointSystem.Instance.OpenNodeName(HideRedpointSysType.ST_VIP, level);

    /// <summary>A gift is for sale that the player hasn't looked at.</summary>
    public bool CheckRedPoint() => Enumerable.Range(1, m_vipLv).Any(level => CheckHasTargetPriceBagNew(level) && CheckShowRedpoint(level));

    /// <summary>
    /// Without a card, the point shows once seven vouchers are there to pay for one. With a card,
    /// it shows while the day's reward is untaken or fewer things are bought than the store offers.
    /// If no store row fits the day and the player's level, the comparison with null is false and
    /// the store adds no point.
    /// </summary>
    public bool WeekCardRedPoint() => m_weekCardInfo == null
        ? PackSys.Instance.GetSPItemCountByID(WeekCardVoucher) >= VouchersForAWeek
        : m_weekCardInfo.day_rewards == 0 || m_weekCardInfo.buys.Count < GetWeekCardMallInfo()?.mall.Count;

    public void RefreshRedPoint()
    {
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, RankDot);
        RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, WeekCardDot);
    }

    /// <summary>
    /// Keeps the main screen's node, so that later changes to the gifts can redraw it without being
    /// handed it again.
    /// </summary>
    public void HandlePriceBagBtnTransform(Node? trans)
    {
        m_mainTransBtn = trans;
        RefreshMainVipGiftBtn();
    }

    /// <summary>The main screen offers the lowest gift that is unopened, or shows what a first purchase would bring.</summary>
    public void RefreshMainVipGiftBtn()
    {
        // The main screen may not have given its node yet, or may have been destroyed since; there
        // is nothing to draw on in either case.
        if (m_mainTransBtn is not { IsDestroyed: false } group)
        {
            return;
        }
        m_mainBagId = 0;
        group.SetActive((CheckHasVipPriceBag() || !IsEverFlush()) && !Edition.CheckIsPrePublish());
        if (group.OwnActive)
        {
            // Min has something to work on here: after a first purchase the group is active just
            // when HashPriceBag has an entry. Before a first purchase, level 0 wins over any
            // rank's gift.
            var level = IsEverFlush() ? HashPriceBag.Min() : 0;
            if (WindowRoot.GetResItem(GiftOf(level)) == null || TableLoader.Instance.Find<AwardItem>(GiftOf(level)) is not { } gift)
            {
                return;
            }
            var (first, ranked) = (TarvoUITools.GetTrans(group, "firstFlushGiftBtn"), TarvoUITools.GetTrans(group, "vipLvGiftBtn"));
            TarvoUITools.SetActive(first, level == 0);
            TarvoUITools.SetActive(ranked, level != 0);
            BaseUI.SetSprite(level == 0 ? first : ranked, gift.ico);
            // Spells the rank in sprite codes, one for each digit: 12 becomes "svs1s2".
            BaseUI.SetLabel(TarvoUITools.GetTrans(ranked, "label_pricebag_num"), "sv" + string.Concat($"{level}".Select(digit => $"s{digit}")));
            m_mainBagId = gift.ID;
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_SysBtnAdaptPosition);
    }

    /// <summary>
    /// Opens the gift that RefreshMainVipGiftBtn last put on the button. Before the first purchase
    /// a click does nothing here.
    /// </summary>
    public void HandleMainVipGiftBtnClick()
    {
        if (IsEverFlush() && WindowRoot.GetResItem(m_mainBagId) is { } gift)
        {
            HandlePriceBagWindow.InitData(gift, null, true, 0, false);
            BaseUI.OpenWindow(TarvoWindowEnum.pricebag_ui_window);
        }
    }

    public SCZhoukaInfo? GetWeekCardInfo() => m_weekCardInfo;

    /// <summary>What the week card's store has today.</summary>
    public ResPrivilegemall? GetWeekCardMallInfo() => Array.Find(
        TableLoader.Instance.All<ResPrivilegemall>(),
        row => row.dayid == m_weekCardInfo?.day && row.levelmin <= CAccMgr.Instance.Level && CAccMgr.Instance.Level <= row.levelmax);

    public bool CheckWeekMallBuy(int index) => m_weekCardInfo?.buys.Contains(index) == true;

    public void ActiveWeekCard(int callback) => AskWeekCard(CS_CMD.CS_LOGIC_CMD_DIAMOND_ZHOUKA_ACTIVE, callback);

    public void PickWeekCardReward(int callback) => AskWeekCard(CS_CMD.CS_LOGIC_CMD_DIAMOND_ZHOUKA_DAY, callback);

    /// <summary>
    /// The answer's content isn't read: the bought place is noted here by its index, not by its
    /// mall id, because CheckWeekMallBuy and the red point go by the index.
    /// </summary>
    public void BuyWeekCardMall(int mallId, int num, int index, int callback) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_DIAMOND_ZHOUKA_BUY, new() { zhoukaBuy = new() { mall_id = mallId, num = num, index = index } },
        _ =>
        {
            m_weekCardInfo?.buys.Add(index);
            RefreshRedPoint();
            LuaRootSys.Instance.CallBack(callback);
        });

    /// <summary>
    /// The same product lies 10000 apart from store to store: 60001 gives 60001, 70001 and 80001.
    /// </summary>
    private static int[] InKoreanStores(int first) => [first, first + 10000, first + 20000];

    /// <summary>
    /// Turns this edition's card into the first store's id, from which InKoreanStores counts up;
    /// null for anything that is neither card.
    /// </summary>
    private static int? KoreanCardOf(int id) => id == Vip_Card_ID ? 60002 : id == Month_Card_ID ? 60001 : null;

    /// <summary>
    /// The answer carries the card's whole state, which replaces the old one before the red points
    /// and the Lua callback look at it. Without that part the callback isn't called.
    /// </summary>
    private void AskWeekCard(CS_CMD command, int callback) => CNetSys.Instance.SendNetMsg(command, new(), answer =>
    {
        if (answer.body?.zhoukaInfo is { } card)
        {
            m_weekCardInfo = card;
            RefreshRedPoint();
            LuaRootSys.Instance.CallBack(callback);
        }
    });

    /// <summary>
    /// Picks ids and the kinds that are no first purchase by channel. Init calls this first,
    /// because the highest rank and the first gift are both found with the help of Vip_Card_ID.
    /// </summary>
    private void SetEdition()
    {
        // Kinds 30 to 35 and 40 to 51; the second argument of Range is a count, not an end.
        int[] korean = [.. Enumerable.Range(30, 6), .. Enumerable.Range(40, 12)];
        (Vip_Card_ID, Month_Card_ID, m_productIDs[1], m_productIDs[2], First_Charge_Ignore) = Edition.GetChannel() switch
        {
            666001 => (70002, 70001, 71041, 71017, korean),
            666004 => (60002, 60001, 61041, 61017, korean),
            666005 => (80002, 80001, 81041, 81017, korean),
            666 or 888 => (77010, 76010, 92000, 90900, [42, 59, 64, 76, 81]),
            888203 => (100013, 100014, 100051, 100052, [1, 2, 6, 7, 8]),
            _ => (10001, 10002, 40001, 50001, new[] { 1, 2, 5, 6, 7 }),
        };
        // Must come after the switch, whose list it replaces: here kind 7 does count as a first
        // purchase.
        if (Edition.CheckIsArab())
        {
            First_Charge_Ignore = [1, 2, 5, 6];
        }
    }
}
