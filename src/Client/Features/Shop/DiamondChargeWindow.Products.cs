/*
 * Fills the page that sells diamond products in the charge window. ChooseProducts has to run
 * first, because it sets the gift kinds, the cell template and DiamondList;
 * initShopDiamondScrollView then draws a cell per product and has InitDiamondData add the details
 * of the two cards. A cell's name carries its index in DiamondList, which the window's click
 * handler uses to pass the product to HandleBuy. ShowHeader draws the patron's rank and progress
 * above the list. Much of what is shown depends on the edition, the channel and whether the
 * edition is in review.
 */
namespace Client;

// The page of products.
public sealed partial class DiamondChargeWindow
{
    private const string Cell = "DiamondItem";
    private const int KingsCardText = 2841;

    private List<CIAPSys.CDiamond> DiamondList = [];

    /// <summary>The kinds of products that are gifts in this edition.</summary>
    private int[] m_specialType = [];

    private Node m_ShopDiamondItem = null!;
    private TarvoScollView? m_ShopDiamondScrollView;
    private int m_TryPayTimes;

    private static bool IsInReview => Edition.CheckIsPrePublish();

    /// <summary>
    /// The first test that holds decides, so their order matters: Veskar wins on any device, then
    /// iOS is told apart from the rest. A partner that meets no earlier test gets 3 and 11 on iOS,
    /// only 3 there during review, and 10 and 4 elsewhere. Off iOS, a Korean channel of neither
    /// store gets an empty list, so no product is picked by its kind.
    /// </summary>
    private static int[] KindsOnSale()
    {
        var isPartner = Edition.CheckIsKelb() || Edition.CheckIsFarrow() || Edition.GetChannel() is 184000 or 194000;
        return Edition.CheckIsVeskar() ? [12]
            : Version.Device == DevicePlatform.Ios
                ? Edition.CheckIsGorm() ? [10, 4]
                : Edition.GetChannel() == 925000 ? [4]
                : Edition.CheckIsRuvexChannel() ? [20]
                : Edition.CheckIsKoreaChannel() ? [27]
                : Edition.CheckIsArabic() ? [4]
                : isPartner && !IsInReview ? [3, 11] : [3]
            : isPartner ? [10, 4]
            : Edition.CheckIsRuvexChannel() ? [21]
            : Edition.CheckIsKoreaChannel() ? Edition.CheckIsKoreaOneStore() ? [29] : Edition.CheckIsKoreaGoogle() ? [28] : []
            : Edition.CheckIsPersia() ? [25]
            : Edition.CheckIsNewAmericaAndroid() ? [100]
            : [4];
    }

    /// <summary>Whether a gift is among what a store's reviewers are shown.</summary>
    private static bool IsForReviewers(CIAPSys.CDiamond gift) =>
        Edition.CheckIsTamskIpa() ? gift.type is not (6 or 7 or 8)
        : Edition.CheckIsPemmard() ? gift is { type: 1 or 2 or 5 } or { type: 6, ID: < 40019 or > 40023 }
        : HasNameInReview(gift) && !(Edition.CheckIsPersia() && gift.ID is >= 100033 and < 100045);

    /// <summary>
    /// Persia accepts IDs 40011 to 40023 and those above 100000, an Arab edition IDs up to 100000,
    /// and other editions any ID. It serves both as the general rule in IsForReviewers and as the
    /// test for writing a gift's name on its button.
    /// </summary>
    private static bool HasNameInReview(CIAPSys.CDiamond gift) =>
        Edition.CheckIsPersia() ? gift.ID is (>= 40011 and <= 40023) or > 100000 : !Edition.CheckIsArab() || gift.ID <= 100000;

    /// <summary>
    /// Relies on m_specialType, which is empty until ChooseProducts has run; before that the answer
    /// is false for any product.
    /// </summary>
    private bool IsSpecial(CIAPSys.CDiamond product) => m_specialType.Contains(product.type);

    private void ChooseProducts()
    {
        // Has to be set before the list is built, because the filter below calls IsSpecial.
        m_specialType = Edition.GetChannel() switch
        {
            666001 or 666004 or 666005 => [30, 31, 40, 41, 42, 43],
            666 or 888 => [42, 47, 52, 59, 64, 71, 76, 81],
            _ => [1, 2, 5, 6, 7, 8],
        };
        static Node? Load(string name) => ResourceMgr.InitAsset(RessType.RT_UIItem, name, RessStorgeType.RST_Never) as Node;
        var hasOwnLook = IsInReview && (Edition.CheckIsIpaReplaseUI() || Edition.GetChannel() is 902000 or 917000 or 918000);
        // During review some editions try a cell of their own, such as DiamondItem_902000, and use
        // the common one if that load yields no Node.
        m_ShopDiamondItem = (hasOwnLook ? Load($"{Cell}_{Edition.GetChannel()}") : null) ?? Load(Cell)!;
        var kinds = KindsOnSale();
        // During review type 3 comes first and type 8 last, with showRank deciding inside each
        // group, so a type 3 product of rank 9 precedes a type 4 product of rank 1. Otherwise the
        // first key is 0 throughout and showRank alone decides.
        DiamondList =
        [
            .. CIAPSys.Instance.GetDiamondLs().Select(row => new CIAPSys.CDiamond(row))
                .Where(product => kinds.Contains(product.type) || (IsInReview && !Edition.CheckIsVeskar() && IsSpecial(product) && IsForReviewers(product)))
                .OrderBy(product => (!IsInReview ? 0 : product.type switch { 3 => -1, 8 => 1, _ => 0 }, product.showRank)),
        ];
    }

    private void ShowHeader()
    {
        const int TopText = 2846, InquiryText = 104;
        SetTapState();
        SetActive("tmp", false);
        var (level, points, lacking) = (Patron.GetVipLv(), Patron.GetVipExp(), $"{CIAPSys.GetOffNum()}");
        var next = VipSys.GetVipByLv(level + 1);
        // The top rank has no next one, so the goal is then taken from the current rank, or is 0
        // if that is missing too.
        var goal = (next ?? Patron.GetCurrentVip())?.pointneed ?? 0;
        SetActive("ico_pricebag", !Patron.IsEverFlush() && !IsInReview);
        SetLabel(GetTrans("label_sign"),
            next == null ? "[19d42b]" + TextData.GetText(TopText) : TextData.GetText(EnumText.ET_DiamondMoreCharge, lacking, $"{next.ID}"));
        // A goal of 0 gives a full bar instead of a division by zero. The cast keeps the fraction:
        // 150 of 600 points gives 0.25.
        SetSlider(GetTrans("progressRoot"), goal == 0 ? 1 : (float)points / goal);
        SetLabel(GetTrans("label_progress"), $"{points}/{goal}");
        SetLabel(GetTrans("label_grade"), $"V{level}");
        SetLabelActive(GetTrans("label_vipPrice"), next == null ? null : TextData.GetText(EnumText.ET_VipLvDesc, lacking, $"{next.ID}"));
        SetActive("label_vipPrice3", next != null);
        SetActive(GetTrans("top", "dia"), next != null);
        if (CIAPSys.IsKRM)
        {
            SetLabel(GetTrans("btn_inquiry"), TextData.GetText(InquiryText));
        }
        ShowInquiry();
        // The buttons are first set from the amount known now; ShowInquiry is also handed over as
        // the callback so that they can be set again.
        CIAPSys.Instance.CheckHasLeftMoney(ShowInquiry);
        // Selects the king's card again, so a choice of the monthly card lasts only until the
        // header is next redrawn.
        ShowCard(true);
    }

    private void ShowInquiry()
    {
        SetActive("btn_inquiry", CIAPSys.Instance.GetLeftMoney() > 0);
        SetActive("btn_inquiry1", CIAPSys.Instance.GetLeftMoney() > 0);
    }

    private void ShowCard(bool isKings)
    {
        const string Supreme = "icon_common_The supreme", Monthly = "icon_common_On the card";
        const int MonthCard = 10002;
        SetActive(GetTrans("KingCard", "select"), isKings);
        SetActive(GetTrans("MonthCard", "select"), !isKings);
        SetLabel(GetTrans("cardMainText"), TextData.GetText(isKings ? KingsCardText : (int)EnumText.ET_YueKaDesc));
        SetLabel(GetTrans("moneyText"), CIAPSys.Instance.GetDiamondByID(isKings ? VipSys.Vip_Card_ID : MonthCard)?.GetShowRMB());
        // The chosen card's picture goes to card1 and the other's to card2, so the pictures swap
        // with the choice.
        SetSprite(GetTrans("card1"), isKings ? Supreme : Monthly);
        SetSprite(GetTrans("card2"), isKings ? Monthly : Supreme);
    }

    private void ShowResetNotice()
    {
        var notice = GetTrans(m_chongzhi, "tips");
        SetActive(notice, Patron.m_FirstChargeResetText != "" && Patron.m_FirstChargeResetTitle != "");
        // Tests the node itself, so a missing notice and a hidden one both skip the texts and the
        // animation.
        if (notice?.OwnActive == true)
        {
            SetLabel(GetTrans(notice, "time1"), Patron.m_FirstChargeResetText);
            SetLabel(GetTrans(notice, "time"), Patron.m_FirstChargeResetTitle);
            PlayForceAnimation(notice, null);
        }
    }

    private void initShopDiamondScrollView()
    {
        // Made once, with the template that ChooseProducts loaded; later calls reuse the view and
        // refill its cells.
        m_ShopDiamondScrollView ??=
            new(GetTrans("scroll"), m_ShopDiamondItem, new(200, 120), ScrollViewDirection.SVD_Vertical, 3) { m_noClickWhileDrag = true };
        foreach (var (i, cell) in m_ShopDiamondScrollView.GetScrollView(DiamondList.Count, true).Index())
        {
            var (product, bonus) = (DiamondList[i], CIAPSys.Instance.GetChargeRwd(DiamondList[i].RMB));
            var isReviewed = IsInReview && IsSpecial(product);
            // The click handler reads the index back from this name: DiamondItem4 leads to
            // DiamondList[4].
            cell.Name = Cell + i;
            // A gift under review that has no name to show leaves the button's label untouched.
            if (!isReviewed || HasNameInReview(product))
            {
                SetLabel(GetTrans(cell, "btn_buy"), isReviewed ? product.name : TextData.GetText(EnumText.ET_DiamondBuy, product.GetShowRMB()));
            }
            // The colour tag changes once no bonus is left: 0 of 3 is written with [f82b2b], 2 of
            // 3 with [00ff00].
            SetLabelActive(GetTrans(cell, "reward"),
                bonus == null ? null : $"{(bonus.leftTime < 1 ? "[f82b2b]" : "[00ff00]")}{bonus.leftTime}/{bonus.totalTime}");
            SetActive(GetTrans(cell, "ico_diamond1"), true);
            InitDiamondData(cell, product);
            // Outside review the monthly card gets no amount here, whether its ID is 0 or 1. A
            // gift under review shows a figure worked out from its price: an RMB of 30 gives 300,
            // or 60 in the Ruvex channel.
            if (IsInReview || !(product.ID == 0 || (product.ID == 1 && CIAPSys.Product1IsYueka())))
            {
                SetLabel(GetTrans(GetTrans(cell, "ico_diamond1"), "Label"),
                    isReviewed ? product.RMB * (Edition.CheckIsRuvexChannel() ? 2 : 10) : product.diamond);
            }
        }
        m_ShopDiamondScrollView.SetCanDrag(true);
    }

    private void InitDiamondData(Node cell, CIAPSys.CDiamond product)
    {
        const string Gift = "ico_common_gift1";
        const int ForGoodText = 2845, RenewedBelowDays = 4;
        // The monthly card has ID 1 when Product1IsYueka holds and ID 0 otherwise, so the two IDs
        // can't be treated as fixed.
        var (isMonthly, isKings) = (product.ID == (CIAPSys.Product1IsYueka() ? 1 : 0), product.ID == VipSys.Vip_Card_ID);
        var (wasBought, s_mouthCardLastDate, buy) = (Patron.CheckProductEverBuy(product.ID), Patron.GetYueKaState(), GetTrans(cell, "btn_buy"));
        void Say(string label, string? text) => SetLabelActive(GetTrans(cell, label), text);
        void SayBonus(int bonus) => Say("label_pricebaglit", bonus == 0 ? null : TextData.GetText(EnumText.ET_DiamondBuyFree, $"{bonus}"));

        // Cards, products bought before and the Thai edition get no first-purchase mark. A gift
        // needs a first reward other than 0, while a plain product is marked even at 0.
        var isFirst = !isMonthly && !isKings && !wasBought && (product.fRewardnum != 0 || !IsSpecial(product)) && !Edition.CheckIsThailand();
        Say("shouchong", isFirst ? $"[b]{product.fRewardnum}" : null);
        if (!isMonthly)
        {
            LoadUISprite(GetTrans(cell, "ico_case"), isKings || IsSpecial(product) ? Gift : product.icon);
        }
        // Comes before the card branches, so that neither the days left nor the purchase state of
        // a card is written during review.
        if ((isMonthly || isKings) && IsInReview)
        {
            SayBonus(0);
            SetLabel(GetTrans(cell, "ico_diamond1"), isMonthly ? 300 : 680);
        }
        else if (isMonthly)
        {
            SayBonus(product.norRewardnum);
            Say("desc1", s_mouthCardLastDate < 1 ? TextData.GetText(EnumText.ET_YueKaDesc) : null);
            Say("desc", s_mouthCardLastDate < 1 ? null : TextData.GetText(EnumText.ET_YueKaLeftDays, $"{s_mouthCardLastDate}"));
            // With 4 or more days left the button is grey; with 3 it can be used to renew, and
            // below 1 the description replaces the days.
            SetGray(buy, s_mouthCardLastDate >= RenewedBelowDays);
        }
        else if (isKings)
        {
            SayBonus(product.fRewardnum);
            Say("desc", TextData.GetText(KingsCardText));
            Say("desc1", wasBought ? TextData.GetText(ForGoodText) : null);
            SetActive(buy, !wasBought);
        }
    }

    private void HandleBuy(CIAPSys.CDiamond product)
    {
        // Counts presses in a row made while a payment is running: the first gives 1, the next 2,
        // and a press with none running sets it back to 0.
        m_TryPayTimes = CIAPSys.Instance.m_isPaying ? m_TryPayTimes + 1 : 0;
        if (m_TryPayTimes > 0)
        {
            Log.Info("last order not done yet, please try again later! " + m_TryPayTimes);
        }
        // Taken before the order starts, so that CheckVipLevelUp can later compare the rank with
        // it.
        m_oldVip = Patron.GetVipLv();
        if (CIAPSys.CheckneedOther())
        {
            OpenWindow(TarvoWindowEnum.partycharge_ui_window, 1);
        }
        else
        {
            CIAPSys.Instance.ConfirmToBuy(product.ID, 0);
        }
    }
}
