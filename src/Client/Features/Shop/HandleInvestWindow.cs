namespace Client;

/// <summary>The plans, with their menu; the state is the plan's type.</summary>
public sealed class HandleInvestWindow : WindowRoot
{
    private Node? m_InvestModule;
    private InvestType m_curShowTab;
    private int m_clickType;

    protected override bool IsFullCoverage => true;

    protected override void Opened(int state)
    {
        SetActive("weikaiqi", !CSvrConfigSys.Instance.m_canPay);
        if (!CSvrConfigSys.Instance.m_canPay)
        {
            return;
        }
        SetScrollViewCanDrag(true);
        if ((InvestType)state is InvestType.vip or InvestType.diamond or InvestType.pvp_invest or InvestType.pve_invest)
        {
            m_clickType = state;
            HideRedpointSystem.Instance.OpenNodeName(HideRedpointSysType.ST_INVEST, (InvestType)state);
        }
        SwitchTab((InvestType)state, true);
    }

    public void SwitchTab(InvestType tab, bool isOpenWindow)
    {
        if (tab != m_curShowTab || isOpenWindow)
        {
            m_curShowTab = tab;
            SetActive(m_InvestModule, false);
            SetActive(m_InvestModule, true);
            EventSys.Instance.AddEventNow(Event.InvestActivityScrollRefresh, m_clickType);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "btn_checkout" or "btn_checkout1")
        {
            CloseSelf(animated: false);
            OpenWindow(TarvoWindowEnum.vip_ui_window);
        }
        else if (obj.Name == "step_invest")
        {
            m_clickType = (int)InvestType.vip;
            SwitchTab(InvestType.vip, false);
        }
    }

    protected override void PreCreateWindow()
    {
        RegisterModule(ModuleType.InvestScrollModule, "offers");
        RegisterModule(ModuleType.ChargeInvestModule, "InvestModule");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_InvestModule = GetTrans("InvestModule");
        SetActive("btn_checkout1", !Version.Instance.CheckIsPrePublish());
    }
}
