/*
 * Offers the device's store and, in the Thai edition, further ways to pay, with a tab for each and
 * a grid of products. CreateWindow decides which ways exist, while CIAPSys remembers the chosen
 * one. Fill draws both lists for that choice, and runs again after a tab click or a successful
 * charge. A clicked node's position in LeftScrow or MiddleScrow is the index into PaywayList or
 * DiamondList, so nodes and data must be refilled together.
 */
namespace Client;

/// <summary>The Thai edition's ways to pay, each with products of its own.</summary>
public sealed class Otherpay : WindowRoot
{
    private const string Product = "DiamondItem1", Tab = "tab_item";

    /// <summary>A way's caption, and the constants of its two switches (0: always on), its bonus mark and its doubled first purchase.</summary>
    private static readonly (PayWay Way, int Caption, int SwitchA, int SwitchB, int Bonus, int Doubles)[] s_ways =
    [
        (PayWay.trueMoney, 79010009, 3000805, 3000822, 3000809, 3000809),
        (PayWay.Call12, 79010010, 3000806, 3000823, 3000810, 3000810),
        (PayWay.BlueCoins, 79010020, 3000815, 3000832, 3000816, 3000816),
        (PayWay.duandai, 79010011, 3000807, 3000824, 3000811, 3000811),
        (PayWay.QR, 79010012, 3000808, 3000825, 3000812, 3000812),
        (PayWay.razerWallet, 7920008, 0, 3000834, 3000835, 3000836),
        (PayWay.razerPin, 7920005, 0, 3000837, 3000838, 3000839),
        (PayWay.razer12Call, 7920006, 0, 3000840, 3000841, 3000842),
        (PayWay.razerTruemoney, 7920007, 0, 3000843, 3000844, 3000845),
        (PayWay.razerSms, 7920009, 0, 3000846, 3000847, 3000848),
    ];

    private static readonly Vector2 s_cell = new(200, 120);

    private readonly List<OtherPayWay> PaywayList = [];
    private List<CIAPSys.CDiamond> DiamondList = [];
    private List<Node> LeftScrow = [], MiddleScrow = [];
    private TarvoScollView _tabs = null!, _products = null!;

    /// <summary>
    /// The two flags drive different marks: isdiscount the bonus on the tab, candouble the first
    /// purchase mark on products.
    /// </summary>
    private sealed record OtherPayWay(PayWay paykey, string payname, bool isdiscount, bool candouble);

    private static PayWay Chosen => CIAPSys.Instance.GetOtherPay();

    private static bool needOther => Version.Instance.CheckIsThailand() && !Version.Instance.CheckIsPrePublish();

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Serves both directions: it ends the listening on a close, and keeps a repeated opening
        // from adding a second handler.
        EventSys.Instance.RemoveHandleByEventType(Event.ChargeSuccess, Fill);
        if (!open)
        {
            VipSys.Instance.WhenCloseAVipWindow(m_currentWindowEnum);
            return;
        }
        VipSys.Instance.WhenOpenAVipWindow(m_currentWindowEnum);
        if (CSvrConfigSys.Instance.m_canPay)
        {
            Fill();
            EventSys.Instance.AddHandler(Event.ChargeSuccess, Fill);
        }
    }

    public override void Click(Node obj)
    {
        const int SentText = 79010019;
        // The button sits inside its product's cell, so the parent is looked up. A node that is in
        // neither list gives -1 in both tests, and the click does nothing.
        if (obj.Name == "btn_buy" && MiddleScrow.IndexOf(obj.Parent!) is >= 0 and var product)
        {
            CIAPSys.Instance.AnotherPay(DiamondList[product].ID);
            // The notice depends on its text being in the table; the payment has already been
            // started by then.
            if (TableLoader.Instance.Find<ResText>(SentText) != null)
            {
                ShowTips(SentText);
            }
        }
        else if (LeftScrow.IndexOf(obj) is >= 0 and var tab)
        {
            CIAPSys.Instance.SetOtherPay(PaywayList[tab].paykey);
            Fill();
        }
    }

    protected override void CreateWindow()
    {
        const int UsesSwitchesB = 3000817;
        base.CreateWindow();
        _tabs = new(GetTrans("StepTab", "tab_scrollview"), GetTrans("StepTab", Tab)!, s_cell, ScrollViewDirection.SVD_Horizontal);
        _products = new(GetTrans("background_ui_root3"), GetTrans(Product)!, s_cell, ScrollViewDirection.SVD_Vertical, 3);
        var (store, caption, bonus) = CIAPSys.IsAndroid ? (PayWay.googlePlayer, 79010008, 3000814) : (PayWay.appstore, 79010007, 3000813);
        // Fill reads the chosen way from CIAPSys, so the store is set here as the first choice,
        // matching the first tab.
        CIAPSys.Instance.SetOtherPay(store);
        PaywayList.Add(new(store, TextData.GetText(caption), ConstantsData.GetValue(bonus) > 0, false));
        var isIos = Version.Device == DevicePlatform.Ios;
        // Outside the Thai edition, or before publication, the store stays the only tab. The
        // comparison relies on the order of PayWay: iOS drops razerWallet and whatever has a
        // higher value.
        foreach (var way in s_ways.Where(way => needOther && !(isIos && way.Way >= PayWay.razerWallet)))
        {
            // iOS goes by the first switch; other devices go by the second if the constant is 1.
            // For razerWallet the first is 0, so it shows without a test, while the second needs
            // 3000834 to be non-zero.
            var onOff = !isIos && ConstantsData.GetValue(UsesSwitchesB) == 1 ? way.SwitchB : way.SwitchA;
            if (onOff == 0 || ConstantsData.GetIntValue(onOff) != 0)
            {
                PaywayList.Add(new(way.Way, TextData.GetText(way.Caption), ConstantsData.GetIntValue(way.Bonus) >= 1,
                    ConstantsData.GetIntValue(way.Doubles) >= 1));
            }
        }
    }

    /// <summary>
    /// Gives the product type that a way sells, to be matched with the rows in Fill. duandai and QR
    /// share type 12, and a way without an arm of its own, such as razerSms, falls to 18.
    /// </summary>
    private static int KindOf(PayWay way) => way switch
    {
        PayWay.appstore => 3,
        PayWay.googlePlayer => 4,
        PayWay.trueMoney => 10,
        PayWay.Call12 => 11,
        PayWay.duandai or PayWay.QR => 12,
        PayWay.BlueCoins => 13,
        PayWay.razerPin => 14,
        PayWay.razer12Call => 15,
        PayWay.razerTruemoney => 16,
        PayWay.razerWallet => 17,
        _ => 18,
    };

    private void Fill()
    {
        const int CardHintText = 7920011, PriceText = 2630305, DiamondsText = 2861;
        var top = GetTrans("animation_ui_root_tmp");
        SetActive("chongzhi", false);
        SetActive(GetTrans(top, "beforeBtns"), false);
        // The hint goes to trueMoney, Call12 and the ways from razerWallet upwards, again by the
        // order of PayWay. The others pass null for the text.
        SetLabelActive(GetTrans(top, "label"),
            Chosen is PayWay.trueMoney or PayWay.Call12 or >= PayWay.razerWallet ? TableLoader.Instance.Find<ResText>(CardHintText)?.text : null);
        // Kept for Click, which finds the tab's way by its position here.
        LeftScrow = _tabs.GetScrollView(PaywayList.Count, true);
        foreach (var (tab, way) in LeftScrow.Zip(PaywayList))
        {
            tab.Name = $"{Tab}_{way.paykey}";
            SetLabel(GetTrans(tab, "btn_title"), way.payname);
            SetLabel(GetTrans(tab, "un_btn_title"), way.payname);
            SetActive(GetTrans(tab, "bonus"), way.isdiscount);
            ShowChosen(tab, way.paykey == Chosen);
        }
        // Filtered anew on each call, since the choice may have changed: with QR chosen, the rows
        // of type 12 remain.
        DiamondList = [.. CIAPSys.Instance.GetDiamondLs().Where(row => row.type == KindOf(Chosen)).Select(row => new CIAPSys.CDiamond(row))];
        MiddleScrow = _products.GetScrollView(DiamondList.Count, true);
        foreach (var (cell, product) in MiddleScrow.Zip(DiamondList))
        {
            cell.Name = $"{Product}_{product.name}";
            SetLabel(GetTrans(cell, "label"), TextData.GetText(PriceText, $"{product.RMB}"));
            SetLabel(GetTrans(cell, "Label"), TextData.GetText(DiamondsText) + product.diamond);
            SetSprite(GetTrans(cell, "ico_case"), product.icon);
            // Three things must hold: the product has a first purchase reward, it was never
            // bought, and the chosen way doubles. The store is listed with candouble false, so its
            // products never wear the mark.
            SetActive(GetTrans(cell, "shouchong"),
                product.fRewardnum > 0 && !VipSys.Instance.CheckProductEverBuy(product.ID) && PaywayList.Exists(way => way.paykey == Chosen && way.candouble));
            SetLabel(GetTrans(cell, "Txt"), product.diamond);
        }
    }
}
