namespace Client;

/// <summary>Keeps the menu of the charge window: which offers this player has.</summary>
[RegisterSystem(typeof(ChargeSys), isInitNeed: false)]
public sealed class ChargeSys : TCoreSystem<ChargeSys>, IInitializeable
{
    public readonly List<ChargeData> m_chargeDatas = [];

    /// <summary>Not listed: the plans have a menu of their own.</summary>
    public ChargeData m_vipInvest = null!;

    private ChargeData m_charge = null!, m_accumulative = null!, m_weekCard = null!, m_vipCard = null!;

    public void Init() => EventSys.Instance.AddHandler(Event.EnterMainCityAfterLogin, Build);

    public void Release() => EventSys.Instance?.RemoveHander(this);

    public void RefreshChargeDatas()
    {
        const int Cards = 23;
        m_chargeDatas.Clear();
        m_chargeDatas.Add(m_charge);
        if (!Version.Instance.CheckIsPrePublish())
        {
            if (AccumulativeChargeSys.Instance.IsShowActivityEntrance())
            {
                m_chargeDatas.Add(m_accumulative);
            }
            m_chargeDatas.Add(m_weekCard);
            if (CAccMgr.Instance.Level >= TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(Cards)?.ConditionLevel)
            {
                m_chargeDatas.Add(m_vipCard);
            }
        }
        RefreshRedPoint();
        RefreshHeadCorner();
        EventSys.Instance.AddEvent(Event.ChargeDataChange);
    }

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, m_vipCard.treeNodeName);

    public void RefreshHeadCorner()
    {
        const int CardsCorner = 984001;
        (m_vipCard.headCorner, m_vipCard.isBought) = (ConstantsData.GetIntValue(CardsCorner), OfferEntry.GetActivityIsBought(m_vipCard.activityId));
    }

    private static Func<bool> InitRedPointFuncBinding(ChargeData entry)
    {
        RedPointSys.Instance.SetGraphNodeFunc(RedPointSys.MainGraph, entry.treeNodeName, entry.IsRedByScripts);
        return entry.IsRedByScripts;
    }

    private void InitChargeDataMember()
    {
        const TarvoWindowEnum Charge = TarvoWindowEnum.charge_ui_window;
        m_charge = new(TabEnum.Charge, TextData.GetText(2634000), Charge, 0, "", -1);
        m_accumulative = new(TabEnum.Accumulative, TextData.GetText(2634001), Charge, 1, "accumulative", -1);
        m_vipInvest = new(TabEnum.InvestModule, TextData.GetText(2634002), Charge, 2, "vipInvest", -1);
        m_weekCard = new(TabEnum.WeekCard, TextData.GetText(6119000), TarvoWindowEnum.vip_weekcard_ui_window, 0, "WeekCard", -1);
        m_vipCard = new(TabEnum.VipCard, TextData.GetText(2634004), TarvoWindowEnum.vip_card_ui_window, 0, "vipCard", 5001);
    }

    private void Build()
    {
        InitChargeDataMember();
        m_vipCard.Rpfunc = InitRedPointFuncBinding(m_vipCard);
        RefreshChargeDatas();
        EventSys.Instance.AddHandler(Event.ChargeSuccess, RefreshChargeDatas);
        EventSys.Instance.AddHandler(Event.InvestActivityTopRefresh, RefreshChargeDatas);
        EventSys.Instance.AddHandler(Event.PlayerLevelUp, RefreshChargeDatas);
    }
}
