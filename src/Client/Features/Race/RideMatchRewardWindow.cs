namespace Client;

/// <summary>What each rank of a race earns.</summary>
public sealed class RideMatchRewardWindow : RideMatchPrizeWindow
{
    private const int LastSingleRank = 10;

    private List<ResBattlePrize> m_rankRewards = [];

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true);
        base.InitWindow(open, state);
        if (open)
        {
            m_rankRewards = RideMatchSys.Instance.RankRewards;
            ShowRows("rankItemScrollView", m_rankRewards.Count);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "closebtn")
        {
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        FindRow("rank_Item");
    }

    protected override void InitRankItem(Node row, int index)
    {
        var rank = m_rankRewards[index].ID.rank;
        var isSingle = rank is > -LastSingleRank and <= LastSingleRank || index == 0;
        SetLabel(GetTrans(row, "rank_num"), TextData.GetText(EnumText.ET_PlaceOf, isSingle ? $"{rank}" : $"{m_rankRewards[index - 1].ID.rank + 1}~{rank}"));
        ShowPrize(row, m_rankRewards[index]);
    }
}
