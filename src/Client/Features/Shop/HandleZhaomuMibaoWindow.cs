namespace Client;

/// <summary>The treasure shop: four offers of the server's, for a limited time.</summary>
public sealed class HandleZhaomuMibaoWindow : WindowRoot
{
    private const string Slot = "vipshopItem";
    private const int Slots = 4, m_MaxNum = 999;

    private List<shenmiINfo> m_info = [];
    private shenmiINfo? m_chooseInfo;
    private Node? m_LeftTrans, m_RightTrans, m_DetailTrans, m_BuyTrans, m_CommonTrans;
    private NumberPad _pad = null!;
    private string m_titleStr = "";
    private long m_endTime;
    private int m_buyNum = 1, _shownSecond;

    protected override bool IsFullCoverage => true;

    private long Total => (long)m_buyNum * (m_chooseInfo?.del_num ?? 0);

    private int Owned => PackSys.Instance.GetItemByID(m_chooseInfo?.del_item ?? 0).num;

    protected override void Opened(int state) => InitWindowDetail();

    public void InitWindowDetail()
    {
        _pad.Show(false);
        m_endTime = 0;
        ShowTime();
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MIBAO_INFO, new(), OnOffers);
    }

    public override void Click(Node obj)
    {
        if (TarvoUITools.NumberAfter(obj, Slot) is { } slot)
        {
            Select(slot);
        }
        else if (obj.Name == "buttonBuy")
        {
            Buy();
        }
        else if ((obj.Name == "btn_max" ? Math.Max(m_chooseInfo is { del_num: > 0 } offer ? Math.Min(Owned / offer.del_num, offer.item_num) : 1, 1)
            : _pad.Press(obj.Name, m_buyNum, m_MaxNum)) is { } count)
        {
            m_buyNum = count;
            ShowCount();
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_LeftTrans, m_RightTrans) = (GetTrans("leftPanel"), GetTrans("Optional"));
        (m_DetailTrans, m_BuyTrans, m_CommonTrans) = (GetTrans(m_RightTrans, "DetailInfo"), GetTrans(m_RightTrans, "BuyInfo"),
            GetTrans(m_RightTrans, "commonInfo"));
        _pad = new(GetTrans(m_RightTrans, "Computer"));
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_open && _shownSecond != TimerSys.Instance.GetCurrentDateTime())
        {
            ShowTime();
        }
    }

    private static (string Icon, int Quality, string Name, string Describe)? LookOf(int id) =>
        TableLoader.Instance.Find<ResItem>(id) is { } item ? (item.icon, item.quality, item.name, item.describe)
        : TableLoader.Instance.Find<ResPet>(id) is { } pet ? (pet.head, pet.quality, pet.name, pet.describe)
        : TableLoader.Instance.Find<CardState>(id) is { } general ? (general.icon, general.quality, general.name, general.describ)
        : null;

    private void OnOffers(SCPackage answer)
    {
        if (answer.body?.shenmiMallInfo?.shenmi_info is not [var first, ..] offers)
        {
            return;
        }
        (m_info, m_endTime, m_titleStr) = (offers, first.time_end, first.paramstring);
        Select(1);
        foreach (var (i, offer) in offers.Take(Slots).Index())
        {
            var slot = GetTrans(m_LeftTrans, Slot + (i + 1));
            SetLabel(GetTrans(slot, "labelDiamond"), offer.del_num);
            ShowLook(slot, offer, "labelName");
            SetSprite(GetTrans(slot, "costCoin"), GetResItem(offer.del_item)?.icon);
        }
        ShowTime();
    }

    private void ShowTime()
    {
        const int OverText = 2610036;
        var left = m_endTime - (_shownSecond = TimerSys.Instance.GetCurrentDateTime());
        SetLabel(GetTrans(m_LeftTrans, "labelTime"),
            left > 0 ? $"{m_titleStr}[00ff00]{TarvoTools.GetLeftTimeStr((int)left, false)}" : TextData.GetText(OverText));
        if (left <= 0)
        {
            ShowSlots(0, 0);
        }
    }

    private void ShowSlots(int count, int chosen)
    {
        SetActive(m_RightTrans, count > 0);
        for (var n = 1; n <= Slots; n++)
        {
            SetActive(GetTrans(m_LeftTrans, Slot + n), n <= count);
            SetActive(GetTrans(GetTrans(m_LeftTrans, Slot + n), "selected"), n == chosen);
        }
    }

    private void ShowLook(Node? place, shenmiINfo offer, string nameLabel)
    {
        if (LookOf(offer.item_id) is var (icon, quality, name, _))
        {
            SetSprite(GetTrans(place, "icon"), icon);
            SetQulity(GetTrans(place, "qua"), quality);
            SetLabel(GetTrans(place, nameLabel), name);
        }
    }

    private void Select(int number)
    {
        ShowSlots(m_info.Count, number);
        if (m_info.ElementAtOrDefault(number - 1) is not { } offer || LookOf((m_chooseInfo = offer).item_id) is not { } look)
        {
            return;
        }
        ShowLook(m_DetailTrans, offer, "name");
        var item = GetResItem(offer.item_id);
        InitWinClickShowItem(GetTrans(m_DetailTrans, "icon"), item ?? (object)offer, bDisable: item == null);
        SetLabel(GetTrans(m_DetailTrans, "labelDes"), look.Describe);
        SetScrollViewDirect(GetTrans("des_scrollview"), true);
        m_buyNum = 1;
        ShowCount();
        SetSprite(GetTrans(m_CommonTrans, "costCoin"), GetResItem(offer.del_item)?.icon);
    }

    private void ShowCount()
    {
        var tag = Owned < Total ? "[ff0e0e]" : "[00ff00]";
        string Coloured(long number) => Version.Instance.CheckIsArabic() ? number + tag : tag + number;
        SetLabel(GetTrans(m_BuyTrans, "buyNum"), Coloured(m_buyNum));
        SetLabel(GetTrans(m_CommonTrans, "labelDiamond"), Coloured(Total));
    }

    private void Buy()
    {
        const int LackText = 2610043;
        if (m_buyNum < 1 || Owned < Total)
        {
            ShowTips(m_buyNum < 1 ? (int)EnumText.ET_HowMany : LackText);
        }
        else if (m_chooseInfo is { } offer)
        {
            var count = m_buyNum;
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_MIBAO_BUY, new() { shenmiMall = new() { index = offer.index, buy_num = count } }, _ =>
            {
                offer.item_num -= count;
                ShowCount();
            });
        }
    }
}
