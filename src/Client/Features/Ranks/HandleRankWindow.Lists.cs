using static tarvo.RankEnum;

namespace Client;

/// <summary>The list of one kind, and its rows.</summary>
public sealed partial class HandleRankWindow
{
    private const int LevelText = 400034, AllHostsPrizes = 11;

    private int RowCount => (m_showAll ? m_allHostData?.infos.Count : rank_rsp?.infos.Count) ?? 0;

    /// <param name="state">1 for the kind's own list, -1 for that of all hosts.</param>
    public void InitRankListView(RankEnum rankType, int state)
    {
        const int FirstPacket = 3200001;
        m_showAll = state == AllHostsList;
        if (rankType is >= TYPE_LEVEL and <= TYPE_ACROSS_PVP_1V1)
        {
            GameAnalyzeSys.Instance.AddDataPacket(FirstPacket + ((int)rankType * 1000));
        }
        m_allHostData?.infos.Sort(static (one, other) => one.rank.CompareTo(other.rank));
        rank_rsp?.infos.Sort(static (one, other) => one.rank.CompareTo(other.rank));
        ShowOwnPlace(rankType);
        if (m_rankScrollView == null)
        {
            m_rankScrollView = TarvoLimitScrollView.GetOrAddLimitScr(ListPanel.Node);
            m_rankScrollView.Init(
                ListPanel.Node, m_rankScrollItem!, FillRow, TurnOnSelectRankItemBg, TurnOffSelectRankItemBg, m_rankScrollScale, new(1, 7),
                LimitScrollViewDirection.SVD_Vertical);
        }
        LayOut(rankType);
        SetActive("empty", RowCount == 0);
        m_characterRootTrans?.SetActive(RowCount > 0);
        m_petRootTrans?.SetActive(false);
        if (RowCount == 0)
        {
            selectedPlayerData = new();
            ShowAvatar(null);
        }
        else
        {
            GetTrans("playerModel")?.SetActive(true);
            Select(0, null);
        }
        ShowHeadings(rankType);
        m_rankScrollView.InitItemCount(RowCount, true);
    }

    public void InitRankItem(Node row, RankInfo info, int index)
    {
        var content = Prepare(row, index, info.rid, m_curRankType == TYPE_CHARM ? "charmItem" : IsOfPets ? "petrankItem" : "otherItem");
        content.Find("chakan")?.SetActive(IsOfPets || CheckCanShowChaKan());
        LetClick(content.Find("label_level"), IsOfPets);
        LetClick(content.Find(NameLabel), true);
        SetRankItem(content, info, index);
    }

    public void SetRankItem(Node content, RankInfo info, int index)
    {
        ShowPlace(content, info.rank);
        ShowName(content, Link(IsOfPets ? info.pet_name : info.name),
            !IsOfPets && CPlayerTitleSys.GetResChengHaoByID(info.touxian_id) is { } title
                ? TarvoUITools.GetColorBBCodeByStr(title.color, true) + title.name : "");
        if (m_curRankType == TYPE_CHARM)
        {
            SetLabel(content.Find("label_charm"), info.charm);
            ShowBox(content.Find("rewardbox"), GuildSys.Instance.CharmRankAwards1(info.rank));
            ShowBox(content.Find("rewardbox2"), info.rank == 1 ? GuildSys.Instance.CharmRankAwards2() : []);
            return;
        }
        var (level, value) = ColumnsOf(info);
        SetLabel(content.Find("label_level"), level);
        SetLabel(content.Find("label_value"), $"{value}");
        if (m_curRankType == TYPE_ARENA)
        {
            ShowBox(content.Find("rewardbox"), ArenaSys.Instance.DailyBountyForRank(info.rank));
        }
        else
        {
            SetRewardBox(content, info);
        }
    }

    public void SetRewardBox(Node content, RankInfo info) =>
        ShowBox(content.Find("rewardbox"), GetBattlePrizesForTypeRank(GetPrizeType(), info.rank, info.level));

    public void InitLimitRankItem(Node row, LimitRankInfo info, int index)
    {
        var content = Prepare(row, index, info.rid, "otherItem");
        ShowPlace(content, info.rank);
        content.Find("chakan")?.SetActive(false);
        LetClick(content.Find(NameLabel), false);
        ShowName(content, TextMarkup.Defuse(info.name), "");
        SetLabel(content.Find("label_level"), Version.Instance.CheckIsThailand() ? TextData.GetText(LevelText) + info.level : (info.zname ?? "").Split('-')[0]);
        SetLabel(content.Find("label_value"), $"{info.value}");
        ShowBox(content.Find("rewardbox"), GetBattlePrizesForTypeRank(AllHostsPrizes, info.rank, info.level));
    }

    public int GetPrizeType() =>
        m_curRankType switch
        {
            TYPE_LEVEL => 16,
            TYPE_FIGHT => 17,
            TYPE_CLIMBTOWER => 8,
            TYPE_MYSTERY => 15,
            TYPE_GUOGUANZHANJIANG => 1,
            TYPE_ANCHOR_GIFT => 10,
            _ => 0
        };

    /// <summary>A row of prizes holds down to its rank.</summary>
    /// <param name="level">Of the ranked player.</param>
    public static List<Item> GetBattlePrizesForTypeRank(int type, int rank, int level) =>
    [
        .. from prize in TableLoader.Instance.All<ResBattlePrize>().Where(row => row.ID.type == type && row.ID.rank >= rank)
            .MinBy(row => row.ID.rank)?.prizeitem ?? []
           let row = GetResItem(prize.id)
           where row != null
           select new Item(prize.num + (prize.efficient * level), row),
    ];

    public bool CheckCanShowChaKan() => m_curRankType is >= TYPE_EQUIPMENT_FIGHT and <= TYPE_FUWEN_FIGHT;

    public void TurnOnSelectRankItemBg(Node row, int selected) => Mark(row, true);

    public void TurnOffSelectRankItemBg(Node row, int selected) => Mark(row, false);

    private static void Mark(Node row, bool isSelected) => row.Children.ToList().ForEach(content => content.Find("bg_select")?.SetActive(isSelected));

    private static void LetClick(Node? node, bool canClick) => node?.Get<Collider>()?.Enabled = canClick;

    private static string Link(string? name) => "[u]" + TextMarkup.Defuse(name ?? "") + "[/u]";

    /// <summary>Without a title below it, the name stands in the middle of its row.</summary>
    private static void ShowName(Node content, string name, string title)
    {
        const float AboveTitle = 9;
        var label = content.Find(NameLabel);
        label?.LocalPosition = label.LocalPosition with { Y = title == "" ? 0 : AboveTitle };
        SetLabel(label, name);
        SetLabel(content.Find("label_touxian"), title);
    }

    private static void ShowPlace(Node content, int rank)
    {
        string[] medals = ["bg_champion", "bg_sec", "bg_third"];
        Array.ForEach(medals, medal => content.Find(medal)?.SetActive(medal == medals.ElementAtOrDefault(rank - 1)));
        content.Find("label_num")?.SetActive(rank is < 1 or > 3);
        SetLabel(content.Find("label_num"), $"{rank}");
    }

    private static (string Level, object Value) ColumnsOf(RankInfo info)
    {
        const int FloorText = 400078, LayerText = 3410003;
        static string With(int number, int unit) => number + (Version.Instance.CheckIsVietnam() ? "" : TextData.GetText(unit));
        var level = With(info.level, LevelText);
        return m_curRankType switch
        {
            TYPE_ACROSS_PVP_3V3 or TYPE_ACROSS_PVP_1V1 => (
                LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.GetLuaStringData("GetLevelStr", m_curRankType == TYPE_ACROSS_PVP_3V3 ? 2 : 1, info.point) ?? "",
                info.point),
            TYPE_CLIMBTOWER => (With(info.layer, FloorText), TarvoTools.GetSecToShortStr(info.used_times)),
            TYPE_MYSTERY => (TextData.GetText(LayerText, $"{info.mystery_layer}"), TarvoTools.GetLeftTimeStr(info.mystery_time, false)),
            TYPE_GUOGUANZHANJIANG => ("10", TarvoTools.GetSecToShortStr(info.guoguanzhanjiang)),
            TYPE_QIANRENZHAN => (level, info.qianrenzhan),
            TYPE_EQUIPMENT_FIGHT => (level, info.equipment_fight),
            TYPE_CARD_FIGHT => (level, info.card_fight),
            TYPE_PET_FIGHT => (level, info.pet_fight),
            TYPE_FUWEN_FIGHT => (level, info.fuwen_fight),
            TYPE_WING_FIGHT => (level, info.wing_fight),
            TYPE_TRIAL => (level, info.trial),
            TYPE_ANCHOR_GIFT => (level, info.anchor_reward),
            TYPE_FIGHT_PER_PET => (Link(info.name), info.pet_fight),
            _ => (level, info.fight),
        };
    }

    /// <summary>Names a row, and gives the one of its three forms that it shows.</summary>
    private Node Prepare(Node row, int index, long rid, string form)
    {
        row.Name = $"{index}_{rid}_{RowMark}";
        row.SetActive(true);
        Array.ForEach(["otherItem", "charmItem", "petrankItem"], name => row.Find(name)?.SetActive(name == form));
        Mark(row, index == selectedRankNumber);
        row.Find(form)!.Find("ico")?.SetActive(false);
        return row.Find(form)!;
    }

    private void FillRow(Node row, int index)
    {
        if (m_showAll)
        {
            InitLimitRankItem(row, m_allHostData!.infos[index], index);
        }
        else
        {
            InitRankItem(row, rank_rsp!.infos[index], index);
        }
    }

    private void ShowBox(Node? box, List<Item> items)
    {
        box?.SetActive(items.Count > 0);
        if (items.Count > 0)
        {
            InitAwardShowItem(box, items, true);
        }
    }

    private void ShowOwnPlace(RankEnum rankType)
    {
        const int MineText = 1228;
        var place = (m_showAll ? m_allHostData?.my_rank : rank_rsp?.my_rank) ?? 0;
        var pet = rankType == TYPE_FIGHT_PER_PET ? rank_rsp?.infos.ElementAtOrDefault(place - 1)?.pet_name : null;
        SetLabel(GetTrans("my_rank_num"),
            place == 0 ? TextData.GetText(EnumText.ET_RankWindowRankDontRank) : pet == null ? $"{place}" : $"{TextMarkup.Defuse(pet)} {place}");
        SetLabel(GetTrans("label_mine"), TextData.GetText(MineText) + ":");
    }

    /// <summary>The lists of hosts make room for their two toggles.</summary>
    private void LayOut(RankEnum rankType)
    {
        var hasToggles = rankType == TYPE_ANCHOR_GIFT;
        GetTrans("btn_all")?.SetActive(hasToggles);
        GetTrans("btn_cur")?.SetActive(hasToggles);
        ChooseToggle(false);
        GetTrans("rankItemRoot", "normal")?.SetActive(rankType != TYPE_FIGHT_PER_PET);
        GetTrans("rankItemRoot", "pet_special")?.SetActive(rankType == TYPE_FIGHT_PER_PET);
        GetTrans("rankItemRoot")?.LocalPosition = new(125, hasToggles ? -210 : -164.1f, 0);
        GetTrans("myRankNode")?.LocalPosition = new(-36, hasToggles ? -40 : -90, 0);
        var bounds = m_originalBounds + (hasToggles ? new Vector4(0, 25, 0, -50) : default);
        (ListPanel.ClipCenter, ListPanel.ClipSize) = (new(bounds.X, bounds.Y), new(bounds.Z, bounds.W));
    }

    private void ShowHeadings(RankEnum rankType)
    {
        const int Level = 1251, Points = 182158;
        Write("ranklabelName", 1227);
        Array.ForEach(["ranklabelgrade", "ranklabelAward"], label => GetTrans(label)?.SetActive(rankType == TYPE_CHARM));
        Array.ForEach(["ranklabelLv", "ranklabelCombat"], label => GetTrans(label)?.SetActive(rankType != TYPE_CHARM));
        if (rankType == TYPE_FIGHT_PER_PET)
        {
            Write("ranklabelName1", 1261);
            Write("ranklabelLv1", 1262);
            Write("ranklabelCombat1", 1252);
        }
        else if (rankType is not (TYPE_CHARM or TYPE_TOTAL_PAY))
        {
            var (left, right) = rankType switch
            {
                TYPE_ACROSS_PVP_3V3 or TYPE_ACROSS_PVP_1V1 => (182157, Points),
                TYPE_CLIMBTOWER => (1246, 1247),
                TYPE_MYSTERY => (3410024, 3410025),
                TYPE_GUOGUANZHANJIANG => (1242, 1243),
                TYPE_QIANRENZHAN => (1207, 1244),
                TYPE_ANCHOR_GIFT => (m_showAll ? 2626032 : Level, Points),
                TYPE_TRIAL => (Level, 6253013),
                _ => (Level, 400031),
            };
            Write("ranklabelLv", left);
            Write("ranklabelCombat", right);
        }
    }
}
