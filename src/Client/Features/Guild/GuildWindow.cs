namespace Client;

/// <summary>What the guild's windows have in common.</summary>
public abstract class GuildWindow : WindowRoot
{
    protected const int TopLevelText = 68018, NoDeclarationText = 100809, ShortFrom = 100000, Treasury = 21;

    protected static GuildSys Guilds => GuildSys.Instance;

    protected static TableLoader Tables => TableLoader.Instance;

    protected static ResGonghuiBuildingLvl? TreasuryRow => Guilds.GetGuildBuildLvTable(WrapSys.GuildSys_GetMyGuildBuildData(Treasury).level);

    protected virtual bool HasScrollView => false;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, HasScrollView);
        base.InitWindow(open, state);
    }

    /// <summary>The id in the name of a row; null for any other node.</summary>
    protected static long? IdAfter(string prefix, Node? row) =>
        row != null && row.Name.StartsWith(prefix, StringComparison.Ordinal) && long.TryParse(row.Name.AsSpan(prefix.Length), out var id) ? id : null;

    /// <summary>The row of a guild's level, whose lack is a fault of the tables.</summary>
    protected static ResGuild? LevelRow(int level)
    {
        var row = Tables.Find<ResGuild>(level);
        if (row == null)
        {
            Log.Error("guild lv error");
        }
        return row;
    }

    protected static bool IsTopLevel(int level) => level == Tables.All<ResGuild>().Count();

    protected static string RankName(int id) => CPlayerTitleSys.GetResChengHaoByID(id) is { } title ? GetChengHaoQualityColor(title.degree) + title.name : "";

    /// <summary>Writes a player's rank below his name. Without one, the name stands in the middle of its row.</summary>
    protected void WriteRank(Node row, string name, int id, string rankName = "title_name")
    {
        const float AboveRank = 10;
        if (TryGetTrans(row, rankName) is not { } line || GetTrans(row, name) is not { } label)
        {
            return;
        }
        var rank = RankName(id);
        SetLabel(line, rank);
        label.LocalPosition = label.LocalPosition with { Y = rank.Length > 0 ? AboveRank : 0 };
    }

    /// <summary>What players wrote may hold no colours.</summary>
    protected static string Written(string? text, int otherwise) =>
        string.IsNullOrWhiteSpace(text) ? TextData.GetText(otherwise)
            : TextMarkup.Defuse(string.Join(' ', text.Split((char[])['\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries)));

    protected static void Count(int point) => GameAnalyzeSys.Instance.AddDataPacket(point);

    /// <summary>Writes the label of that name in a row that may lack it.</summary>
    protected void Write(Node? row, string name, object? text) => SetLabelActive(TryGetTrans(row, name), $"{text}");

    protected void Show(Node? row, string name, bool isShown) => SetActive(TryGetTrans(row, name), isShown);

    /// <summary>A row that lists make copies of.</summary>
    protected Node Template(string item) => TarvoUITools.MakeChild(GetTrans("item_root")!, RessType.RT_UIItem, item)!;

    protected TarvoLimitScrollView MakeList(string root, string item, InitItemCall fill) =>
        TarvoLimitScrollView.Column(GetTrans(root)!, Template(item), fill);

    protected TarvoScollView MakeScroll(string root, params Node[] rows) => MakeScroll(root, 100, rows);

    /// <param name="depth">Above the panel that the list lies on.</param>
    protected TarvoScollView MakeScroll(string root, int depth, params Node[] rows) => new(
        GetTrans(root), [.. rows.Select(row => new CScrollConstruct(row, new(row.Get<BoxCollider>()!.Size.X, row.Get<BoxCollider>()!.Size.Y), 1))],
        ScrollViewDirection.SVD_Vertical,
        panelDepth: depth);

    protected void ShowVip(Node? badge, int level)
    {
        SetActive(badge, level > 0);
        if (level > 0)
        {
            SetVipTrans(badge, level);
        }
    }
}
