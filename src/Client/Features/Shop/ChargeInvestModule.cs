namespace Client;

/// <summary>Shows the patrons' plan or the diamond plan, whichever it is told to by an event.</summary>
public sealed class ChargeInvestModule : ModuleRoot
{
    private const int Vip = (int)InvestType.vip, Diamond = (int)InvestType.diamond, VipRank = 916600, VipPrice = 916601, DiamondPrice = 916700;
    private const string VipRow = "VipItem_", DiamondRow = "diamondItem_";

    private readonly Dictionary<int, TarvoLimitScrollView> scrollViewList = [];
    private Node? m_scrollRoot, m_topModule, m_itemRoot;
    private Invest? curInvest;
    private int curType;

    private static InvestSys Plans => InvestSys.Instance;

    private string Price => $"{ConstantsData.GetValue(curType == Vip ? VipPrice : DiamondPrice)}";

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_buy")
        {
            Buy();
        }
        else if (obj.Name == "lingqu")
        {
            Plans.PickRewardReq(curInvest?.resDict.GetValue(TarvoUITools.NumberAfter(obj.Parent, curType == Vip ? VipRow : DiamondRow) ?? 0).ID);
        }
    }

    protected override void CreateModule()
    {
        (m_scrollRoot, m_topModule, m_itemRoot) = (GetTrans("scrollRoot"), GetTrans("topModule"), GetTrans("itemRoot"));
        EventSys.Instance.AddHandler(Event.InvestActivityScrollRefresh, RefreshModule);
    }

    private static void OfferCharging(int text, int yes)
    {
        HandleErrorWindow.m_yesTextID = yes;
        HandleErrorWindow.Ask(TextData.GetText(text), DiamondChargeWindow.OpenDiamondChargeWindow);
    }

    private void RefreshModule(int? type)
    {
        if (IsDestroyed || !Node.Active)
        {
            return;
        }
        SetActive(m_itemRoot, false);
        if ((curInvest = Plans.GetOpenInvestByType(curType = type ?? curType)) is not { } plan)
        {
            return;
        }
        (int, int) Rank(ResRechargeActivity row) => (Plans.CheckRewardPicked(row.ID) ? 3 : plan.HasReached(row) ? 1 : 2, row.ID.index);
        plan.resDict.SortByValue((a, b) => Rank(a).CompareTo(Rank(b)));
        foreach (var kind in new[] { Vip, Diamond })
        {
            SetActive(GetTrans(m_topModule, $"top{kind}"), kind == curType);
            SetActive(GetTrans(m_scrollRoot, $"scrollView{kind}"), kind == curType);
        }
        if (curType is Vip or Diamond)
        {
            ShowTop(GetTrans(m_topModule, $"top{curType}"), plan);
            ListOf(curType).InitItemCount(plan.Count);
        }
    }

    private void ShowTop(Node? top, Invest plan)
    {
        const int PriceText = 2633004, DayText = 2633010;
        SetActive(GetTrans(top, "btn_buy"), !plan.is_invest);
        SetActive(GetTrans(top, curType == Vip ? "label" : "zuanshi"), plan.is_invest);
        if (curType == Vip)
        {
            SetLabel(GetTrans(GetTrans(top, "btn_buy"), "Label"), TextData.GetText(PriceText, Price));
            SetLabelActive(GetTrans(top, "label1"), plan.is_invest ? TextData.GetText(DayText, $"{plan.keep_day}") : null);
        }
        else
        {
            SetLabel(GetTrans(top, "label1"), "[b]" + Price);
            SetLabel(GetTrans(GetTrans(top, "zuanshi"), "Label_num"), $"x{Plans.GetRestDiamondNum()}");
        }
    }

    private TarvoLimitScrollView ListOf(int type)
    {
        if (!scrollViewList.TryGetValue(type, out var list))
        {
            var root = GetTrans(m_scrollRoot, $"scrollView{type}")!;
            list = scrollViewList[type] = TarvoLimitScrollView.GetOrAddLimitScr(root);
            list.Init(root, GetTrans(m_itemRoot, $"item{type}")!, ShowRow, null, null, new(1, 4), new(1, 4), LimitScrollViewDirection.SVD_Vertical);
        }
        return list;
    }

    private void ShowRow(Node node, int index)
    {
        const int AtOnceText = 2632008, AtLevelText = 2632009;
        if (curInvest is not { } plan || index >= plan.Count || windowRoot == null)
        {
            return;
        }
        var row = plan.resDict.GetValue(index);
        var (isPicked, needs) = (Plans.CheckRewardPicked(row.ID), row.param.FirstOrDefault());
        node.Name = (curType == Vip ? VipRow : DiamondRow) + index;
        SetLabel(GetTrans(node, "label"), row.strparam.FirstOrDefault());
        if (curType == Vip)
        {
            Prizes.Show(windowRoot, GetTrans(node, "award"), row.item);
        }
        else if (row.item is [var prize, ..])
        {
            SetLabel(GetTrans(GetTrans(node, "level"), "lv"), needs == 0 ? TextData.GetText(AtOnceText) : TextData.GetText(AtLevelText, $"{needs}"));
            Prizes.Show(windowRoot, GetTrans(node, "award"), prize);
        }
        SetActive(GetTrans(node, "lingqu"), plan.CanPick(row));
        SetActive(GetTrans(node, "hongdian"), plan.CanPick(row));
        SetActive(GetTrans(node, "weidacheng"), !plan.is_invest || (!isPicked && !plan.HasReached(row)));
        SetActive(GetTrans(node, "yilingqu"), isPicked);
    }

    private void Buy()
    {
        const int PatronsOnlyText = 2633009, BecomeOneText = 2633012, LackText = 2632010, GetSomeText = 2632012, VipQuestion = 2633014,
            DiamondQuestion = 2632013;
        var type = curType;
        if (type == Vip && VipSys.Instance.GetVipLv() < ConstantsData.GetValue(VipRank))
        {
            OfferCharging(PatronsOnlyText, BecomeOneText);
        }
        else if (type == Diamond && PackSys.Instance.GetActDiamond() < ConstantsData.GetValue(DiamondPrice))
        {
            OfferCharging(LackText, GetSomeText);
        }
        else
        {
            HandleErrorWindow.m_yesTextID = HandleErrorWindow.m_noTextID = 0;
            HandleErrorWindow.Ask(TextData.GetText(type == Vip ? VipQuestion : DiamondQuestion, Price), () => Plans.InvestReq(type));
        }
    }
}
