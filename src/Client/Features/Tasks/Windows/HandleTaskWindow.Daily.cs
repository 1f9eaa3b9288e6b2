namespace Client;

/// <summary>The activities of the day, and the boxes that their points fill.</summary>
public partial class HandleTaskWindow
{
    private const int pageConstant = 4;
    private const string boxSprite_1 = "icon_common_case01", boxSprite_2 = "icon_common_case02", ActivityPrefix = "item";

    private static readonly string[] s_filters = ["daily_all", "daily_exp", "daily_gold", "daily_others"];

    /// <summary>The filter; -1 before the first.</summary>
    private int m_dailyState;

    /// <summary>The filter that shows first.</summary>
    private int _firstFilter;

    private List<DailyStatus> m_datas = [];
    private TarvoLimitScrollView? m_dailyScrollView;
    private TarvoButtonGroup? m_dailyGroup;
    private int beginActivePoint, maxActivePoint, totalActivePoint, page;

    /// <param name="parameters">The number of a filter, from 1; otherwise all activities show.</param>
    public override void InitParams(object? parameters) =>
        _firstFilter = parameters is int or long ? (int)Math.Clamp(Convert.ToInt64(parameters, null) - 1, 0, s_filters.Length - 1) : 0;

    public void ClickDailyButton(Node? button)
    {
        m_dailyGroup?.ClickButton(button);
        var filter = Array.IndexOf(s_filters, button?.Name);
        if (filter == m_dailyState || GetTrans("activeness_scroll_root") is not { } root)
        {
            return;
        }
        m_dailyState = filter < 0 ? m_dailyState : filter;
        if (m_dailyScrollView == null)
        {
            m_dailyScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_dailyScrollView.Init(root, m_taskGB!, FillActivity, null, null, m_taskScale, new(1, 4), LimitScrollViewDirection.SVD_Vertical);
        }
        // What has its hours may have opened or closed since.
        DailySys.Instance.GetData();
        DailySys.Instance.SortData(m_dailyState);
        m_datas = [.. DailySys.Instance.m_datas.TryGetValue(m_dailyState, out var activities) ? InOrder(activities) : []];
        m_dailyScrollView.ShowCells(m_datas.Count, m_dailyState);
        SetActive(GetTrans("daily_task", "empty"), m_datas.Count == 0);
    }

    public void SetActiveCotent()
    {
        static ActiveReward? Box(int id) => TableLoader.Instance.Find<ActiveReward>(id);
        var (day, root) = (DailySys.Instance, GetTrans("Activeness_Root"));
        page = Math.Min(day.m_hasRecReward.Count, TableLoader.Instance.All<ActiveReward>().Length - 1) / pageConstant;
        beginActivePoint = page > 0 ? Box(page * pageConstant)?.num ?? 0 : 0;
        maxActivePoint = Box((page + 1) * pageConstant)?.num ?? maxActivePoint;
        totalActivePoint = day.GetTotalActivePoint();
        SetLabel(GetTrans(root, "total_value"), totalActivePoint);
        foreach (var (i, box) in (GetTrans(root, "reward")?.Children ?? []).Index())
        {
            var row = Box(PlaceOf(box, i) + (page * pageConstant));
            SetActive(box, row != null);
            if (row == null)
            {
                continue;
            }
            var (isFull, isTaken) = (totalActivePoint >= row.num, day.CheckHasGetReward(row.ID));
            SetSprite(GetTrans(box, "ico"), isFull ? boxSprite_2 : boxSprite_1);
            SetLabel(GetTrans(box, "num"), row.num);
            SetActive(GetTrans(box, "lingqu"), isTaken);
            SetActive(GetTrans(box, "fx_huoyue_tishi"), isFull && !isTaken);
        }
        if (maxActivePoint != beginActivePoint)
        {
            SetSlider(GetTrans(root, "progress"), (float)(totalActivePoint - beginActivePoint) / (maxActivePoint - beginActivePoint));
        }
    }

    private static int PlaceOf(Node box, int index) =>
        box.Name.Split('_') is [_, var number, ..] && int.TryParse(number, out var named) && named > 0 ? named : index + 1;

    private void OpenBox(Node box)
    {
        const int TakenText = 4021538, LockedText = 4021539;
        if (TableLoader.Instance.Find<ActiveReward>(PlaceOf(box, 0) + (page * pageConstant)) is not { } row)
        {
            return;
        }
        if (DailySys.Instance.CheckHasGetReward(row.ID))
        {
            ShowTips(TakenText);
        }
        else if (totalActivePoint < row.num)
        {
            ShowTips(LockedText, $"{row.num}");
        }
        else
        {
            DailySys.Instance.SendReceiveActiveReward(row.ID);
        }
    }

    /// <summary>The filter stays.</summary>
    private void RefreshDaily(bool hasChanged)
    {
        var filter = GetTrans(s_filters[m_dailyState < 0 ? _firstFilter : m_dailyState]);
        m_dailyState = hasChanged ? -1 : m_dailyState;
        ClickDailyButton(filter);
        SetActiveCotent();
    }

    private void OnDailyChanged()
    {
        if (m_open && m_state == DailyView)
        {
            RefreshDaily(true);
        }
    }

    private void FillActivity(Node cell, int index)
    {
        if (m_datas.ElementAtOrDefault(index) is not { m_res: { } row, m_progress: var progress, m_state: var state })
        {
            return;
        }
        cell.Name = ActivityPrefix + row.ID;
        var body = GetTrans(cell, "task_card_1");
        SetActive(body, true);
        SetActive(GetTrans(cell, "task_card_0"), false);
        SetSprite(GetTrans(body, "ico_mission"), row.icon);
        SetQulity(GetTrans(body, "bg"), row.framecolor);
        SetLabel(GetTrans(body, "label_name"), row.name);
        var refusal = DailySys.WhyNotNow(row, state);
        // What is closed for now says its hours in its own words.
        SetLabel(GetTrans(body, "label_task"), state == DailyStateType.DST_NoInTime ? row.taskTitleStr : refusal ?? row.taskTitleStr);
        SetActive(GetTrans(body, "points"), row.activePoint > 0);
        SetLabel(GetTrans(body, "label_active"), row.activePoint > 0 ? $"{row.activePoint}" : "");
        SetActive(GetTrans(body, "btn_goteam"), row.needteam == 1);
        var isDone = row.attentNum >= 1 && progress >= row.attentNum;
        SetActive(GetTrans(body, "btn_goahead"), !isDone);
        SetGray(GetTrans(body, "btn_goahead"), refusal != null, untouchable: false);
        SetActive(GetTrans(body, "complete"), isDone);
        SetActive(GetTrans(body, "bg3"), row.attentNum >= 1);
        SetLabel(GetTrans(body, "label_times"), row.attentTimes.Replace("#STR0#", "").Replace("#STR1#", $"{progress}"));
    }

    private void GoToActivity(Node? card)
    {
        if (card?.Name.StartsWith(ActivityPrefix, StringComparison.Ordinal) == true && int.TryParse(card.Name[ActivityPrefix.Length..], out var id)
            && TableLoader.Instance.Find<ResCampaign>(id) is { } row)
        {
            CloseSelf();
            DailySys.Instance.OnItemClick(row);
        }
    }
}
