namespace Client;

/// <summary>What an auction's lots have gone for.</summary>
public abstract class SaleRecordWindow(bool isGuilds) : WindowRoot
{
    private TarvoLimitScrollView m_scroll_view_root = null!;
    private List<SCGuildSaleRecord> m_data = [];

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        SetActive("more", false);
        SetActive(GetTrans("background", "label"), isGuilds);
        SetActive(GetTrans("background", "label2"), !isGuilds);
    }

    public void RefreshMemberScrollView(SCPackage msg)
    {
        if (m_open)
        {
            m_data = (isGuilds ? msg.body?.guildSaleReqRecordsAck : msg.body?.crossSaleReqRecordsAck)?.records ?? [];
            m_scroll_view_root.InitItemCount(m_data.Count, true);
            SetActive("empty", m_data.Count == 0);
        }
    }

    public override void Click(Node gb)
    {
        if (gb.Name == "closebtn")
        {
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_scroll_view_root = TarvoLimitScrollView.Column(GetTrans("scroll_view_root")!, GetTrans("item")!, _RefreshMemberItem);
    }

    private void _RefreshMemberItem(Node cell, int i)
    {
        const int DateText = 2610900, BidText = 2610917;
        if (m_data.ElementAtOrDefault(i) is not { } record)
        {
            return;
        }
        var (date, item, activity) = (TimerSys.Instance.GetDateByUtcTime(record.time), GetResItem(record.item_id),
            TableLoader.Instance.Find<ResCampaign>(record.act_id));
        if (item == null || activity == null)
        {
            Log.Error(item == null ? $"item[{record.item_id}] cfg is null!" : $"activity[{record.act_id}] cfg is null!");
        }
        SetLabel(GetTrans(cell, "time"), TextData.GetText(DateText, $"{date.Month}", $"{date.Day}", $"{date.Hour:D02}", $"{date.Minute:D02}"));
        SetLabel(GetTrans(cell, "name"), item?.name);
        SetLabel(GetTrans(cell, "act_name"), activity?.name);
        var outcome = record.price < 1 ? isGuilds ? 2 : 4 : record.price < item?.saleMaxPrice ? 1 : 3;
        for (var n = 1; n <= 4; n++)
        {
            SetActive(GetTrans(cell, $"model{n}"), n == outcome);
        }
        SetLabel(GetTrans(GetTrans(cell, "model1"), "label"), TextData.GetText(BidText));
        SetLabel(GetTrans(GetTrans(cell, outcome == 1 ? "model1" : "model3"), "num"), record.price);
    }
}
