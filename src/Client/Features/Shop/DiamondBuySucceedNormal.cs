namespace Client;

/// <summary>What a purchase has brought. The states 10000 to 10099 are results of a plan: the tens say which, the ones are its stage.</summary>
public sealed class DiamondBuySucceedNormal : WindowRoot
{
    /// <summary>The rank of the patron rose with it: that is shown next.</summary>
    public static bool m_isVipUp;

    private static CIAPSys.CDiamond? m_product;
    private static bool m_everBuy;

    private int m_currentState;

    private bool IsNumbered => m_currentState is >= 10000 and <= 10099;

    public static void InitWithProductId(int id, bool bEverBuy, int diamondNum) => (m_product, m_everBuy) = (CIAPSys.Instance.GetDiamondByID(id), bEverBuy);

    public void ReturnChargeWindow()
    {
        CloseSelf();
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.charge_ui_window) == true)
        {
            DiamondChargeWindow.OpenDiamondChargeWindow();
        }
    }

    protected override void Opened(int state)
    {
        const int StageText = 6000010, DiamondsText = 2895, CardText = 2894, BringsText = 1963;
        m_currentState = state;
        var (isPack, tellsAll) = (!IsNumbered && m_product?.type is 3 or 4, !Version.Instance.CheckIsPrePublish());
        var line = IsNumbered ? TextData.GetText(state % 100 / 10 == 1 ? StageText : StageText + 1, $"{state % 10}")
            : TextData.GetText(BringsText, m_product?.name ?? "");
        SetLabel(GetTrans("banner"), TextData.GetText(IsNumbered ? (int)EnumText.ET_PlanIsYours : isPack ? DiamondsText : CardText));
        SetLabelActive(GetTrans("reward3"), tellsAll && !isPack ? line : null);
        ShowCount("reward", tellsAll && isPack, m_product?.diamond);
        ShowCount("score", tellsAll && isPack, m_product?.diamond);
        ShowCount("reward2", tellsAll && isPack && !m_everBuy && m_product?.fRewardnum >= 1, m_product?.fRewardnum);
        VipSys.Instance.WhenOpenAVipWindow(m_currentWindowEnum);
    }

    protected override void Closed(int state) => VipSys.Instance.WhenCloseAVipWindow(m_currentWindowEnum);

    public override void Click(Node obj)
    {
        if (obj.Name != "btn")
        {
            return;
        }
        CloseSelf();
        if (m_isVipUp && !IsNumbered)
        {
            m_isVipUp = false;
            VipSys.Instance.TellRankRose();
        }
    }

    private void ShowCount(string line, bool isShown, int? count)
    {
        SetActive(line, isShown);
        SetLabel(GetTrans(line, "label"), count ?? 0);
    }
}
