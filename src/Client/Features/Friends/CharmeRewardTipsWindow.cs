namespace Client;

/// <summary>The prizes of one rank, which is its state. Set <see cref="tipsType"/> first.</summary>
public sealed class CharmeRewardTipsWindow : WindowRoot
{
    private const int Slots = 4, TeamFights = 1, Duels = 3;

    public static TipsType tipsType;

    private int m_state;
    private Node? m_itemRoot;

    public enum TipsType
    {
        NONE,
        RANK_CHARM,
        RANK_ESCORT,
        RANK_RTPVP,
        RANK_RTPVP1v1,
        RANK_CHARM_PRIVATE,
    }

    protected override void Opened(int state)
    {
        m_state = state;
        InitWindowDetail();
    }

    public override void Click(Node gb)
    {
        if (gb.Name is "bg_blk" or "okBtn")
        {
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_itemRoot = GetTrans("1ItemRoot");
    }

    private static List<(int Id, int Count)>? GetRTPVPPriceItem(int type, int rank) =>
        TableLoader.Instance.All<ResBattlePrize>().FirstOrDefault(row => row.ID.type == type && row.ID.rank >= rank)?.prizeitem
            .ConvertAll(item => (item.id, item.num + (item.efficient * CAccMgr.Instance.Level)));

    private static List<(int Id, int Count)>? CharmPrizes(int bound, bool isGuilds) => TableLoader.Instance.Find<ResFlowersPrize>(bound) is { } row
        ? (isGuilds ? row.guildprizeitem : row.prizeitem).ConvertAll(item => (item.id, item.num)) : null;

    private void InitWindowDetail()
    {
        const int ShortFrom = 100000;
        var (title, note, items) = tipsType switch
        {
            TipsType.RANK_CHARM => (1230, 1231, CharmPrizes(m_state, true)),
            TipsType.RANK_RTPVP => (182107, 182118, GetRTPVPPriceItem(TeamFights, m_state)),
            TipsType.RANK_RTPVP1v1 => (187093, 182118, GetRTPVPPriceItem(Duels, m_state)),
            TipsType.RANK_CHARM_PRIVATE => (3736, 3737, CharmPrizes(CSendFlowersSys.Instance.getFlowerPrizeRankIdByIndex(m_state), false)),
            _ => (0, 0, null),
        };
        SetActive(m_itemRoot, items != null);
        if (items == null)
        {
            return;
        }
        SetLabel(GetTrans(m_itemRoot, "title"), TextData.GetText(title));
        SetLabel(GetTrans(m_itemRoot, "note"), TextData.GetText(note));
        for (var i = 0; i < Slots; i++)
        {
            var (slot, item) = (GetTrans(m_itemRoot, $"item{i + 1}"), i < items.Count ? GetResItem(items[i].Id) : null);
            SetActive(slot, item != null);
            if (item != null)
            {
                SetSprite(GetTrans(slot, "ico"), item.icon);
                SetLabel(GetTrans(slot, "num"), $"{item.name} X{GetShowNumber(items[i].Count, ShortFrom)}");
                InitToolShowItem(GetTrans(slot, "ico"), item);
            }
        }
    }
}
