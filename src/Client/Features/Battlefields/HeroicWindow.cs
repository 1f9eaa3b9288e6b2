/*
 * Gives the windows of the guild battles their shared drawing helpers and their access to the
 * battle's managers. Reward rows are first turned into pairs of id and count by GoodsOf or
 * DropsOf, and ShowRewards or ShowBox then puts these on the screen. The rank helpers work on a
 * row node that the window hands in, and ShowUnranked builds on ShowRank. No state is kept here,
 * so the methods can be called again for a reused row.
 */
namespace Client;

/// <summary>What the windows of the battles between guilds have in common: grades to choose, ranks and rewards.</summary>
public abstract class HeroicWindow : WindowRoot
{
    protected const int OfGuilds = 0, OfFighters = 1, NoRankText = 6113092, NothingText = 6113091, NoneYetText = 6113098;

    private const int Slots = 4, Medals = 3;

    /// <summary>
    /// Looked up anew at each use and not cached. The exclamation mark checks nothing at run time,
    /// so the manager has to exist before a window uses it.
    /// </summary>
    protected static GuildJingZhouBattleMgr Manager => JingZhouBattleSys.Instance.GetGuildJZMgr()!;

    protected static JingZhouBattleSys Battles => JingZhouBattleSys.Instance;

    protected override bool IsFullCoverage => true;

    /// <summary>The grade of a tab; null for any other node.</summary>
    protected static int? GradeOf(Node tab) => tab.Name.Contains("country") && tab.Name[0] is >= '0' and <= '9' and var digit ? digit - '0' : null;

    /// <summary>What a drop row holds at most.</summary>
    protected static List<(int Id, int Count)> DropsOf(ResGuildJZReward? row) =>
        row != null && TableLoader.Instance.Find<RateDrop>(row.personalreward_lib) is { } drops ? drops.items.ConvertAll(item => (item.id, item.num)) : [];

    /// <summary>
    /// A missing reward row gives an empty list, so callers can pass the result of a lookup
    /// straight on.
    /// </summary>
    protected static List<(int Id, int Count)> GoodsOf(ResGuildJZReward? row) => row?.groupreward.ConvertAll(item => (item.id, item.num)) ?? [];

    /// <summary>
    /// The parameter other names the child for the unselected state, because the layouts spell it
    /// differently.
    /// </summary>
    protected void InitSelectFx(Node? node, bool selected, string other = "unSelect")
    {
        SetActive(GetTrans(node, "select"), selected);
        SetActive(GetTrans(node, other), !selected);
    }

    protected void MarkGrade(Node? root, int grade)
    {
        for (var i = 1; i <= Battles.gradeCount; i++)
        {
            InitSelectFx(GetTrans(root, $"{i}_country"), i == grade);
        }
    }

    /// <summary>A medal for the first three, a number for the others.</summary>
    protected void ShowRank(Node? row, int rank)
    {
        // Rank 2 lights the second medal alone, rank 4 none but the number. Rank 0 shows neither,
        // which ShowUnranked relies on.
        for (var i = 1; i <= Medals; i++)
        {
            SetActive(GetTrans(row, $"ico_rank{i}"), i == rank);
        }
        SetActive(GetTrans(row, "label_rank"), rank > Medals);
        SetLabel(GetTrans(row, "label_rank"), $"{rank}");
    }

    protected void ShowUnranked(Node? row)
    {
        ShowRank(row, 0);
        // Has to follow ShowRank, which hides the label for rank 0 and writes "0" into it.
        SetActive(GetTrans(row, "label_rank"), true);
        SetLabel(GetTrans(row, "label_rank"), TextData.GetText(NoRankText));
    }

    protected void ShowRewards(Node? area, List<(int Id, int Count)> goods)
    {
        for (var i = 0; i < Slots; i++)
        {
            var slot = GetTrans(area, $"reward{i + 1}");
            // Two goods leave slots 3 and 4 hidden, and goods beyond the fourth are not shown. An
            // id without an item hides its slot and leaves a gap.
            var isShown = i < goods.Count && GetResItem(goods[i].Id) != null;
            SetActive(slot, isShown);
            if (isShown)
            {
                SetItemIcon(slot, "rewardIcon", "quality", goods[i].Id);
                SetLabel(GetTrans(slot, "num"), WrapLargeNumber(goods[i].Count));
                InitClickToolShowItem(slot, GetResItem(goods[i].Id));
            }
        }
    }

    protected void ShowBox(Node? row, List<(int Id, int Count)> goods, int title)
    {
        List<Item> items = [];
        foreach (var (id, count) in goods)
        {
            if (GetResItem(id) is { } item)
            {
                items.Add(new(count, item));
            }
        }
        // Counts the items that were found, not the goods handed in: a box whose ids are all
        // unknown stays hidden.
        SetActive(GetTrans(row, "ico_box"), items.Count > 0);
        InitAwardShowItem(GetTrans(row, "ico_box"), items, title);
    }

    protected TarvoLimitScrollView MakeList(Node place, Node template, Vector2 cell, int rows, InitItemCall fill)
    {
        var list = TarvoLimitScrollView.GetOrAddLimitScr(place);
        // One column with the given number of rows in sight. The list is still empty afterwards;
        // the caller sets the item count.
        list.Init(place, template, fill, null, null, cell, new(1, rows), LimitScrollViewDirection.SVD_Vertical);
        return list;
    }
}
