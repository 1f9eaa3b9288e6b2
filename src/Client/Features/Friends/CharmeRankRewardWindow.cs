namespace Client;

/// <summary>What the player's rank in charm earns, and what the next would. It grows out of the button that it is given.</summary>
public sealed class CharmeRankRewardWindow : WindowRoot
{
    private const int LastRank = 100, LastBracket = 15;

    /// <summary>From the middle of the button's window: each window has a place of its own in the scene.</summary>
    private Vector3? pos;

    private static CSendFlowersSys Flowers => CSendFlowersSys.Instance;

    public override void InitParams(object? parameters) =>
        pos = parameters is Node button ? button.Position - button.GetAbove<WindowRoot>()?.Node.Position : pos;

    protected override void Opened(int state) => setCommonPara();

    public override void Click(Node gb)
    {
        if (gb.Name is "bg" or "okBtn")
        {
            CloseSelf();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshRecvSendFlowersMsg, setCommonPara);
    }

    private static string NoteOf(int bracket, string prefix, bool isExtra)
    {
        const int ExtraText = 400704, BeforeText = 400263, AfterText = 400264;
        var bounds = Flowers.getFlowerListIds();
        var (first, last) = (bounds.ElementAtOrDefault(bracket - 1) + 1, bounds[bracket]);
        return isExtra ? TextData.GetText(ExtraText)
            : $"{prefix}({TextData.GetText(BeforeText)}{(first < last ? $"{first}-" : "")}{last}{TextData.GetText(AfterText)})";
    }

    private void setCommonPara()
    {
        const int UnrankedText = 400261, NextText = 400702, PresentText = 400703;
        var (rank, bounds) = (Flowers.getCurRank(), Flowers.getFlowerListIds());
        var (isRanked, next) = (rank is >= 1 and <= LastRank, "[e4f1ff]" + TextData.GetText(NextText));
        Array.ForEach(["charmtitle", "charmValue", "present_reward"], part => SetActive(part, isRanked));
        SetActive("noaward", !isRanked);
        SetLabel(GetTrans("charmValue"), Flowers.getMyCharm());
        SetLabel(GetTrans("rank_label"), rank == 0 ? TextData.GetText(UnrankedText) : $"{rank}");
        if (isRanked && Flowers.getFlowerPrizeNumByIndex(rank) is >= 0 and var bracket)
        {
            InitPrizeItem(GetTrans("present_reward"), bracket, $"[fabb25]{TextData.GetText(PresentText)}[e4f1ff]", false);
            InitPrizeItem(GetTrans("want_reward"), Math.Max(bracket - 1, 0), next, bounds[bracket] == 1);
        }
        else if (bounds.Count > 0)
        {
            InitPrizeItem(GetTrans("want_reward"), Math.Min(LastBracket, bounds.Count - 1), next, false);
        }
        if (pos is { } origin)
        {
            GetTrans("PopOrigin")?.Position = Node.Position + origin;
        }
    }

    /// <param name="isExtra">The first has no next bracket, and is shown what comes on top.</param>
    private void InitPrizeItem(Node? block, int bracket, string prefix, bool isExtra)
    {
        var row = TableLoader.Instance.Find<ResBattlePrize>(Flowers.getBattlePrizeIds()[bracket])!;
        var items = isExtra ? row.guildprizeitem.ConvertAll(item => (item.id, item.num)) : row.prizeitem.ConvertAll(item => (item.id, item.num));
        SetLabel(GetTrans(block, "note"), NoteOf(bracket, prefix, isExtra));
        foreach (var group in GetTrans(block, "ItemRoot")!.Children)
        {
            group.SetActive(group.Name == $"num{items.Count}");
        }
        foreach (var (index, (id, count)) in items.Take(isExtra ? 1 : items.Count).Index())
        {
            var slot = GetTrans(GetTrans(block, $"num{items.Count}"), $"item{index + 1}");
            SetSprite(GetTrans(slot, "ico"), GetResItem(id)?.icon);
            SetLabel(GetTrans(slot, "num"), count);
        }
    }
}
