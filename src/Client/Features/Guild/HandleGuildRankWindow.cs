/*
 * Shows two rankings in one window, one of guilds and one of their trial of heroes, chosen by the
 * state it is opened with. The trial requests its data here and draws the answer, while the guild
 * list is announced through SetGuildRankViewInfo and handed in through RefreshRankWindow. Rows are
 * named by guild id or by rank, and clicks and presses read the number back from the parent's
 * name. Clicks can show a guild, report its leader's head to a delegate or start a journey to its
 * territory; holding a reward icon shows the prizes.
 */
namespace Client;

/// <summary>The ranking of guilds (state 0), and that of their trial of heroes (state 1).</summary>
public sealed class HandleGuildRankWindow : GuildWindow
{
    /// <summary>
    /// Closing clears it, so it has to be set again for the next opening; until then a click on a
    /// head does nothing.
    /// </summary>
    public Action<int, Node?, Node?>? m_onHeadClicked;

    private const string GuildRow = "rank_", TrialRow = "rankItem_";

    private TarvoScollView? m_rankScrollView, m_zhujiuScrollView;
    private TarvoButtonGroup? m_buttonGroup;
    private List<SCGuildKHeroRankData> m_ZhujiuRankDatas = [];
    private List<GuildListItem> m_guilds = [];
    /// <summary>
    /// False from opening until the first list has been drawn; its opposite is the last argument of
    /// GetScrollView in RefreshRankScrollView.
    /// </summary>
    private bool m_isRankRefreshed;

    protected override bool HasScrollView => true;

    protected override void Opened(int state)
    {
        SetActive("rank_window", state != 1);
        SetActive("zhujiu_rank_window", state == 1);
        m_buttonGroup!.ClickButton(GetTrans("country"));
        if (state == 1)
        {
            InitZhujiuScrollView();
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_GUILD_KHERO_RANK, new(), answer =>
            {
                // An answer without data becomes an empty list, so the window shows its empty note
                // and the rows of an earlier answer go.
                m_ZhujiuRankDatas = answer.body?.guildKHeroRankAck?.rank_datas ?? [];
                RefreshZhujiuScrollView();
            });
            return;
        }
        InitRankScrollView();
        // Reset before SetGuildRankViewInfo, so that the first list handed in afterwards counts as
        // the first of this opening.
        m_isRankRefreshed = false;
        Guilds.SetGuildRankViewInfo(1);
        SetActive("step2", Guilds.CheckHasJoinGuild());
    }

    protected override void Closed(int state) => ClearDelegate();

    public void ClearDelegate() => m_onHeadClicked = null;

    public void RefreshRankWindow(List<GuildListItem> guilds) => RefreshRankScrollView(guilds);

    /// <summary>
    /// Members of a guild return to the guild panel; others just leave the window.
    /// </summary>
    public override void HandleClickBtnClose()
    {
        CloseSelf();
        if (Guilds.CheckHasJoinGuild())
        {
            Guilds.ShowGuildMenuWindow(true);
        }
    }

    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        const int Slots = 3;
        if (pressObj.Node is not { Name: "reward_icon" } icon || GetTrans("rewardTips") is not { } tips)
        {
            return;
        }
        // The rank comes from the row's name, so rankItem_2 asks for the prizes of rank 2. Without
        // a prize row the list is empty.
        var prizes = PrizeOf(NumberAfter(TrialRow, icon.Parent))?.prizeitem ?? [];
        tips.SetActive(true);
        tips.Position = icon.Position;
        // The offset is added after the tips have been moved onto the icon; in the other order the
        // move would overwrite it.
        tips.LocalPosition += new Vector3(-160, -60, 0);
        for (var i = 0; i < Slots; i++)
        {
            // Slots are named from item1 on while prizes count from 0. A slot beyond the last
            // prize looks up id 0 and is hidden if that gives no item.
            var (slot, item) = (GetTrans(tips, $"item{i + 1}"), GetResItem(prizes.ElementAtOrDefault(i)?.id ?? 0));
            SetActive(slot, item != null);
            if (item != null)
            {
                SetSprite(GetTrans(slot, "ico"), item.icon);
                Write(slot, "label2", item.name);
                Write(slot, "label3", prizes[i].num);
            }
        }
    }

    public override void HandleWidgetRelease(PressRecord pressObj) => SetActive("rewardTips", false);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        // Opened and the tab clicks use the group without a null test and rely on it being made
        // here.
        m_buttonGroup = new(GetTrans("menu"));
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "bg_blk":
                HandleClickBtnClose();
                break;
            case "country" or "server":
                onClickTabBtnGroup(obj);
                break;
            default:
                OnItemClicked(obj);
                break;
        }
    }

    /// <summary>
    /// Gives the first prize row of the challenge type for this rank, or null. The row's icon and
    /// the tips both ask here, so they agree on which ranks have prizes.
    /// </summary>
    private static ResBattlePrize? PrizeOf(int rank) =>
        Tables.All<ResBattlePrize>().FirstOrDefault(row => row.ID.type == GuildSys.ChallengePrizes && row.ID.rank == rank);

    private void InitRankScrollView() => m_rankScrollView ??= MakeScroll("rank_scroll_view_root", Template("guildRankItem"));

    private void InitZhujiuScrollView() => m_zhujiuScrollView ??= MakeScroll("zhujiu_scroll_view_root", GetTrans("zhujiu_membership")!);

    /// <summary>
    /// The view is 2 for the server button and 1 for country, the same 1 that Opened starts with.
    /// </summary>
    private void onClickTabBtnGroup(Node button)
    {
        Guilds.SetGuildRankViewInfo(button.Name == "server" ? 2 : 1);
        m_buttonGroup!.ClickButton(button);
    }

    private void RefreshRankScrollView(List<GuildListItem> guilds)
    {
        // The copy serves the row callbacks and also OnItemClicked, which searches it for the
        // clicked guild.
        m_guilds = [.. guilds];
        m_rankScrollView?.GetScrollView([new(0, m_guilds.Count, (row, i) => RefreshRankItem(row, i, m_guilds[i]))], !m_isRankRefreshed);
        m_isRankRefreshed = true;
        Show(GetTrans("rank_window"), "empty", m_guilds.Count == 0);
    }

    private void RefreshZhujiuScrollView()
    {
        m_zhujiuScrollView?.GetScrollView([new(0, m_ZhujiuRankDatas.Count, RefreshZhujiuItem)], true);
        Show(GetTrans("zhujiu_rank_window"), "empty", m_ZhujiuRankDatas.Count == 0);
    }

    private void RefreshRankItem(Node row, int index, GuildListItem guild)
    {
        // Named before the level is looked up, so a row without a level entry can still be
        // clicked, though its texts are not rewritten.
        row.Name = GuildRow + guild.id;
        if (LevelRow(guild.level) is not { } level)
        {
            return;
        }
        Write(row, "rank", index + 1);
        Write(row, "name", TextMarkup.Defuse(guild.name));
        ShowVip(GetTrans(row, "VIPRoot"), guild.leader_vip);
        SetSprite(GetTrans(row, "head"), GetHeadByAvatar(guild.leader_avatar, false));
        Write(row, "heroname", TextMarkup.Defuse(guild.leader_name));
        Write(row, "lv", guild.level);
        Write(row, "num", $"{guild.member_num}/{level.memberNum}");
        Write(row, "num_zdl", GetShowNumberLong(guild.fight, ShortFrom));
        WriteRank(row, "heroname", guild.leader_touxian_id);
    }

    private void RefreshZhujiuItem(Node row, int index)
    {
        const int FirstModeText = 189335, Medals = 3;
        var (entry, rank) = (m_ZhujiuRankDatas[index], index + 1);
        row.Name = TrialRow + rank;
        Write(row, "number_label", rank);
        // Ranks 1 to 3 show a medal and ranks from 4 on a number. Math.Min holds the hidden icon's
        // sprite at ico_ranking_3 for the latter.
        Show(row, "number_label", rank > Medals);
        Show(row, "number_icon", rank <= Medals);
        SetSprite(GetTrans(row, "number_icon"), $"ico_ranking_{Math.Min(rank, Medals)}");
        Write(row, "guild_label", entry.gname);
        Write(row, "leader_label", TextMarkup.Defuse(entry.leader_name));
        // Mode 1 takes text 189335, and any other mode the one after it, 189336.
        Write(row, "level_label",
            TextData.GetText(EnumText.ET_StageOf, $"{entry.level}") + TextData.GetText(entry.mode == 1 ? FirstModeText : FirstModeText + 1));
        // Minutes and seconds with two digits: 125 becomes 02:05. Hours are not split off, so 3725
        // becomes 62:05.
        Write(row, "time_label", $"{entry.time / 60:00}:{entry.time % 60:00}");
        Show(row, "reward_icon", PrizeOf(rank) != null);
    }

    private void OnItemClicked(Node obj)
    {
        const int InDungeonText = 524;
        // A node whose parent leads to no listed guild is ignored here, which also covers clicks
        // elsewhere in the window.
        if (m_guilds.Find(guild => guild.id == NumberAfter(GuildRow, obj.Parent)) is not { } guild)
        {
            return;
        }
        switch (obj.Name)
        {
            case "btn_view":
                Guilds.ViewGuild(guild.id);
                break;
            case "ico":
                m_onHeadClicked?.Invoke(guild.id, obj, GetCameraStruct()?.m_trans);
                break;
            // The cases for btn_enter are tried from top to bottom, so a player sees the first
            // obstacle alone, and the last case is reached when none applies.
            case "btn_enter" when !Guilds.IsEligible():
                ShowTips(GuildSys.NotOpenText, $"{OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.GongHuiSystem)}");
                break;
            case "btn_enter" when MapMgr.Instance.isJingZhouBattle():
                ShowTips(EnumText.ET_NotInThisBattle);
                break;
            case "btn_enter" when MapMgr.Instance.isOnlineleFuben():
                ShowTips(InDungeonText);
                break;
            case "btn_enter":
                TaskSys.Instance.SetCurrentTask(null);
                Guilds.GoToGuildLord(null, null, guild.id, guild.name, false);
                TarvoWindowMgr.Instance?.ReturnToMainCity();
                break;
        }
    }
}
