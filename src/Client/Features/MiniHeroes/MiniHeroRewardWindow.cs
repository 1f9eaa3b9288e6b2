namespace Client;

/// <summary>What a mini hero has brought, one gift after the other: the picture first, then the things. A click collects it.</summary>
public sealed class MiniHeroRewardWindow : WindowRoot
{
    private Node? m_NormalRewardTrans, m_specialRewardTrans;
    private long m_curMiniHeroGuid;
    private SCTravelRewards? m_rewards;

    /// <summary>A gift is being collected.</summary>
    private bool m_isSendingMsg;

    /// <summary>The frame of a picture.</summary>
    internal static string GetFramNameByQua(int quality) => "frame" + Grade(quality);

    /// <summary>Two qualities share a look.</summary>
    internal static int Grade(int quality) => quality switch { 10 => 6, >= 1 and <= 8 => ((quality + 1) / 2) + 1, _ => 1 };

    public override void InitParams(object? parameters)
    {
        base.InitParams(parameters);
        if (parameters is int or long)
        {
            m_curMiniHeroGuid = Convert.ToInt64(parameters, null);
        }
    }

    protected override void Opened(int state)
    {
        EventSys.Instance.AddHandler(Event.MiniHeroNoReward, OnNoReward);
        RefreshWindow();
    }

    protected override void Closed(int state)
    {
        m_curMiniHeroGuid = 0;
        EventSys.Instance.RemoveHandleByEventType(Event.MiniHeroNoReward, OnNoReward);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "part2" when CheckHasNormalReward():
                InitNormalParts();
                break;
            case "part1" or "part2" when !m_isSendingMsg && m_rewards != null:
                m_isSendingMsg = true;
                MiniHeroSys.Instance.SendReqForGetRewards(m_curMiniHeroGuid, m_rewards.time, RefreshWindow);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_NormalRewardTrans, m_specialRewardTrans) = (GetTrans("part1"), GetTrans("part2"));
    }

    private static void OnNoReward() =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.MiniHeroRewardWindow, false);

    private void RefreshWindow()
    {
        ResetSwitch();
        if (IsDestroyed || !m_open)
        {
            return;
        }
        if (m_curMiniHeroGuid > 0 && MiniHeroSys.Instance.CheckMiniHeroHasRewards(m_curMiniHeroGuid))
        {
            m_rewards = MiniHeroSys.Instance.m_rewardDic[m_curMiniHeroGuid][0];
            InitWindowDetail();
            return;
        }
        // This one has nothing left: the next one asks anew.
        MiniHeroSys.Instance.CheckHasRewards();
        CloseSelf();
    }

    private void InitWindowDetail()
    {
        if (CheckHasPicReward())
        {
            InitPicParts();
        }
        else if (CheckHasNormalReward())
        {
            InitNormalParts();
        }
    }

    private bool CheckHasPicReward() => m_rewards?.pic > 0;

    private bool CheckHasNormalReward() => m_rewards?.items.Count > 0;

    private void InitPicParts()
    {
        SetActive(m_NormalRewardTrans, false);
        SetActive(m_specialRewardTrans, true);
        InitPictureItem(GetTrans("postcardItem"), m_rewards!.pic);
    }

    private void InitNormalParts()
    {
        SetActive(m_NormalRewardTrans, true);
        SetActive(m_specialRewardTrans, false);
        SetLabel(GetTrans(m_NormalRewardTrans, "title"),
            TextData.GetText(EnumText.ET_BroughtSomething, MiniHeroSys.Instance.GetMiniHeroByGuid(m_curMiniHeroGuid)?.name ?? ""));
        var grid = GetTrans(m_NormalRewardTrans, "gridRoot");
        for (var i = 0; i < grid?.Children.Count; i++)
        {
            var (cell, item) = (GetTrans(grid, $"Item{i + 1}"), m_rewards!.items.ElementAtOrDefault(i));
            SetActive(cell, item != null);
            if (item != null)
            {
                InitNormalItem(cell, item);
            }
        }
        RepositionGrid(grid, true);
    }

    private void InitPictureItem(Node? trans, int id)
    {
        if (TableLoader.Instance.Find<ResPicture>(id) is not { } row)
        {
            return;
        }
        SetSprite(GetTrans(trans, "bg"), row.icon_name);
        SetLabel(GetTrans(trans, "labelName"), GetQualityColorByQuality(row.quality) + row.picture_name);
        SetActive(GetTrans(trans, "new"), MiniHeroSys.Instance.CheckMiniHeroHasPic(m_curMiniHeroGuid, id));
        ShowFrame(GetTrans(trans, "fram"), GetFramNameByQua(row.quality));
    }

    internal static void ShowFrame(Node? frames, string name)
    {
        foreach (var frame in frames?.Children ?? [])
        {
            frame.SetActive(frame.Name == name);
        }
    }

    private void InitNormalItem(Node? trans, CSItem item)
    {
        if (TableLoader.Instance.Find<ResItem>(item.id) is not { } row)
        {
            return;
        }
        SetItemIcon(trans, "icon", "frame", item.id, 1);
        SetLabel(GetTrans(trans, "num"), item.num);
        InitWinClickShowItem(trans, row);
    }

    private void ResetSwitch() => m_isSendingMsg = false;
}
