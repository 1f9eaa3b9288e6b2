namespace Client.Tests;

public sealed class GuildTests(ClientFixture client) : TownTests(client)
{
    private static GuildSys Guilds => GuildSys.Instance;

    private static bool IsUp(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    private void EnterAsLeader()
    {
        Enter("veteran");
        Until(() => Guilds.getGuildInfo() != null && Guilds.GetMyGuildMemberList().Count > 0);
    }

    private void JoinOpenGuild()
    {
        Enter("adept");
        Gm("residents");
        Settle();
        Gm("guilds 2");
        _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Zone.All<Server.Guild>().ForEach(static guild => guild.Approves = false));
        Guilds.ShowGuildUI(true);
        Press("guild_2/btn_apply");
        Until(() => IsUp(TarvoWindowEnum.guild_menu_ui_window) && Guilds.GetSelfGuildID() == 2);
        Settle();
    }

    [Fact]
    public void A_hero_applies_is_approved_drills_and_leaves()
    {
        Enter("adept");
        Gm("residents");
        Settle();
        Gm("guilds 2");
        Guilds.ShowGuildUI(true);
        Until(() => Showing("guild_2/btn_apply") != null);
        Press("guild_2/btn_apply");
        Until(() => Showing("guild_2/applyTxt") != null);
        Assert.False(HandleErrorWindow.m_isOpen);
        Until(() => IsUp(TarvoWindowEnum.guild_menu_ui_window) && HandleErrorWindow.m_isOpen);
        Press(Key.Escape);

        var mate = Guilds.GetMyGuildMemberList().Find(member => member.name == "Chen Dao")!.rid;
        Guilds.GoToGuildLord(Guilds.GetRandomXiwuArea(), null, 0, "", false);
        Until(() => Guilds.CheckInSelfGuildLord() && MapMgr.Instance.m_ChangeMapEnd && IsUp(TarvoWindowEnum.primary_ui_window));
        Open(TarvoWindowEnum.guild_menu_ui_window, 1);
        Until(() => Showing($"member_{mate}/Martial_icon2") != null);
        Press($"member_{mate}/Martial_icon2");
        HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, (int)EnumFunctionID.SkillSystem);
        Until(() => IsUp(TarvoWindowEnum.guildxiwu_progress_ui_window));
        Settle();
        Assert.False(IsUp(TarvoWindowEnum.tip_unlock_ui_window));
        // What lies above everything can be answered, though no other click counts now.
        HandleErrorWindow.Tell("The line was lost.");
        Settle();
        Press("OKBtn");
        Assert.False(HandleErrorWindow.m_isOpen);
        Until(() => Guilds.m_data.m_xiwuData!.xiwu_list.rid.Contains(mate) && !Guilds.IsInXiwu());
        Assert.False(Hero!.m_ActorController!.m_disableInput);
        Press(Key.Escape);
        Until(() => IsUp(TarvoWindowEnum.tip_unlock_ui_window));
        Press("btn_ok");
        // Where levels are cheered, and lines of the chat fly.
        Assert.True(IsUp(TarvoWindowEnum.msgeverywhere_ui_window));

        Guilds.DisbandOrQuitGuild();
        Settle();
        Press("confirm2Btn");
        Until(() => !Guilds.CheckHasJoinGuild() && !MapMgr.Instance.IsInGuildLord() && MapMgr.Instance.m_ChangeMapEnd && IsInTown);
    }

    [Fact]
    public void Who_says_yes_to_a_leader_is_in_and_may_greet_his_guild()
    {
        Enter("adept");
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        using Peer leader = new(_world.Server, "Lu Bu") { Id = id };
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_INVI_JOIN, new() { guildInviteJoin = new() { rid = (int)CAccMgr.Instance.RID } });
        Until(() => HandleErrorWindow.m_isOpen);
        Press("YesBtn");
        Until(() => IsUp(TarvoWindowEnum.guild_menu_ui_window) && HandleErrorWindow.m_isOpen);
        Press("NoBtn");

        // He is asked for a drill as he sets out, and answers where he arrives.
        var grounds = leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_MAP_REQ, new() { guildAddrReq = new() }).areaEnterNotify;
        leader.Area.Do(CS_CMD.CS_AREA_CMD_GUILD_TERRITORY_ENTER, new() { areaEnter = new() { aid = grounds.pword_id, pos = grounds.pos } });
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_INVITE, new() { guildXiwuInviteReq = new() { rid = CAccMgr.Instance.RID } });
        Until(() => IsUp(TarvoWindowEnum.guild_xiwu_confirm_ui_window));
        Gm("map 113");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 113 && IsUp(TarvoWindowEnum.guild_xiwu_confirm_ui_window));
        _world.LogicPlug.Pull();
        _client.Frames(100, 0.05);
        Assert.Empty(leader.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH));
        Press("btn_no");
        Until(() => leader.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH).Count == 1);
        _client.Frames(20, 0.05);
        Assert.False(IsUp(TarvoWindowEnum.guild_xiwu_confirm_ui_window));

        // In a dungeon nobody asks him, and nobody waits for his answer.
        leader.Do(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_INVITE, new() { guildXiwuInviteReq = new() { rid = CAccMgr.Instance.RID } });
        Until(() => IsUp(TarvoWindowEnum.guild_xiwu_confirm_ui_window));
        Settle();
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        Until(() => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.isSingleFuben() && HandleLoadingWindow.m_loadingOver);
        Until(() => leader.Heard(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH).Count == 1, 2);
        Assert.False(IsUp(TarvoWindowEnum.guild_xiwu_confirm_ui_window));
    }

    [Fact]
    public void Who_joins_an_open_guild_may_greet_it()
    {
        JoinOpenGuild();
        Press("YesBtn");
        Until(() => CChatSys.Instance.GetChatDataList(ChatMessageType.Guild, 999, false).Exists(static line => line.m_content == "Hello, everybody!"));
    }

    [Fact]
    public void Who_is_sent_away_is_no_longer_asked_to_greet()
    {
        JoinOpenGuild();
        Until(() => HandleErrorWindow.m_isOpen);
        _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Push(
            CS_CMD.CS_LOGIC_CMD_GUILD_KICKED_PUSH, new() { guildKickedPush = new() { rid = CAccMgr.Instance.RID } }));
        Until(() => Guilds.GetSelfGuildID() == 0);
        Until(() => !HandleErrorWindow.m_isOpen, 2);
    }

    [Fact]
    public void Who_is_sent_away_on_the_grounds_is_led_to_town()
    {
        JoinOpenGuild();
        Press("NoBtn");
        Guilds.GoToGuildLord(Guilds.GetRandomXiwuArea(), null, 0, "", false);
        Until(() => Guilds.CheckInSelfGuildLord() && MapMgr.Instance.m_ChangeMapEnd && IsUp(TarvoWindowEnum.primary_ui_window));
        _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.Push(
            CS_CMD.CS_LOGIC_CMD_GUILD_KICKED_PUSH, new() { guildKickedPush = new() { rid = CAccMgr.Instance.RID } }));
        Until(() => !MapMgr.Instance.IsInGuildLord());
        // What he could read before is hidden by the way.
        HandleErrTipsWindow.m_contentStr = "";
        Until(() => IsInTown && HandleErrTipsWindow.m_contentStr.EndsWith("has sent you away.", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_sent_away_in_a_dungeon_comes_back_to_town_and_hears_of_it_once(bool isShared)
    {
        JoinOpenGuild();
        Press("NoBtn");
        Guilds.GoToGuildLord(Guilds.GetRandomXiwuArea(), null, 0, "", false);
        Until(() => Guilds.CheckInSelfGuildLord() && MapMgr.Instance.m_ChangeMapEnd && IsUp(TarvoWindowEnum.primary_ui_window));
        if (isShared)
        {
            Gm("teamdungeon 418405");
        }
        else
        {
            MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
        }
        Until(() => !MapMgr.Instance.CheckIsPublicMap() && MapMgr.Instance.CanSendMapReq && HandleLoadingWindow.m_loadingOver);
        _world.Server.Run(world => world.Find(Server.Guilds.Require(world.Find(CAccMgr.Instance.RID)!).Leader.Id)!.Ask(
            CS_CMD.CS_LOGIC_CMD_GUILD_KICK_MEMBER, new() { guildKickMemberReq = new() { rid = CAccMgr.Instance.RID } }));
        Until(() => HandleErrTipsWindow.m_contentStr.EndsWith("has sent you away.", StringComparison.Ordinal));
        WrapSys.QuitFuben();
        Until(() => MapMgr.Instance.IsInMainCity() && IsInTown, 60);
        Assert.EndsWith("has sent you away.", HandleErrTipsWindow.m_contentStr, StringComparison.Ordinal);
    }

    [Fact]
    public void A_chore_leads_to_the_shop_that_has_the_thing_and_the_server_takes_the_price_shown()
    {
        const int Chore = 3020036, Flour = 414122, MedalShop = 41, Medals = 100130;
        EnterAsLeader();
        _world.Server.Run(world =>
        {
            var role = world.Find(CAccMgr.Instance.RID)!;
            Server.Guilds.Require(role).Buildings[MedalShop] = 4;
            role.Take(Flour, role.Count(Flour));
            role.Give(Medals, 100);
            world.Get<Server.Tasks>().Begin(role, TableLoader.Instance.Find<tarvo_resource.Task>(Chore)!);
        });
        Open(TarvoWindowEnum.guild_task_ui_window, 1);
        Press(RowOf("Flour for the kitchen").Find("btn_do")!);
        Until(() => IsUp(TarvoWindowEnum.guildBuild_shop_ui_window));
        Settle();
        var (medals, offer) = (PackSys.Instance.GetSPItemCountByID(Medals), RowOf(TableLoader.Instance.Find<ResItem>(Flour)!.name));
        Assert.Equal("0", offer.Name);
        Press(offer.Find("btn_buy")!);
        Until(() => PackSys.Instance.GetItemByID(Flour).num == 1);
        Assert.EndsWith($"]{medals - PackSys.Instance.GetSPItemCountByID(Medals)}", offer.Find("price/num")!.Get<Label>()!.Text);
    }

    private static Node RowOf(string name) =>
        OpenWindows().SelectMany(window => Below(window.Node)).First(node => node.Get<Label>()?.Text == name).Parent!;

    [Fact]
    public void The_list_leads_to_the_clerk_who_founds_a_guild_of_one()
    {
        Enter("adept");
        Open(TarvoWindowEnum.guild_main_ui_window);
        Press("createBtn");
        Until(() => IsUp(TarvoWindowEnum.task_npc_ui_window) || IsUp(TarvoWindowEnum.guild_create_ui_window), 90);
        Open(TarvoWindowEnum.guild_create_ui_window);
        Showing("input")!.Get<TextField>()!.Value = "Lone";
        Press("mode_1");
        Press("btn_create");
        Until(() => IsUp(TarvoWindowEnum.xiangying_ui_window));
        Settle();
        Press("mode_1/btn_create");
        Until(() => IsUp(TarvoWindowEnum.guild_menu_ui_window) && Guilds.GetGuildName() == "Lone");
    }

    [Fact]
    public void A_team_founds_a_guild_whose_notice_is_kept()
    {
        Enter("adept");
        Gm("residents");
        Gm("item 100030 500");
        Settle();
        Gm("guildteam");
        Until(() => TeamSys.Instance.TeamInfo?.members.Count == 5);
        Settle();
        Open(TarvoWindowEnum.guild_create_ui_window);
        Showing("input")!.Get<TextField>()!.Value = "Sworn";
        Press("btn_create");
        Until(() => IsUp(TarvoWindowEnum.guild_menu_ui_window) && Guilds.GetMyGuildMemberList().Count == 5);
        Settle();
        Press("edit");
        Settle();
        Showing("input")!.Get<TextField>()!.Value = "Meet at dawn";
        Press("confirmBtn");
        Until(() => TextOf("announce/notice") == "Meet at dawn");
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && Guilds.getGuildInfo()?.notice == "Meet at dawn" && Guilds.CheckIsLeader());
    }

    [Fact]
    public void The_leader_promotes_gives_throws_and_trains()
    {
        EnterAsLeader();
        Gm("guildmates 5");
        Until(() => Guilds.GetMyGuildMemberList().Count == 5);
        Assert.Equal([1, 2, 3, 5, 4], Guilds.GetMyGuildMemberList().Select(member => member.job));
        var mate = Guilds.GetMyGuildMemberList()[^1].rid;
        Open(TarvoWindowEnum.guild_menu_ui_window, 1);
        Press($"member_{mate}/btn_pass_NOGRAY");
        Settle();
        Press("btn4/btn");
        Settle();
        Press("confirm2Btn");
        Until(() => Guilds.GetGuildMemberTitle(mate) == GuildTitleType.Elder);
        Assert.EndsWith(" is now Elder.", HandleErrTipsWindow.m_contentStr);

        var funds = Guilds.getGuildInfo()!.money;
        Open(TarvoWindowEnum.guild_donate_ui_window, 1);
        var promised = TextOf("donate_1/addmoney/num");
        Press("donate_1/donateBtn");
        Until(() => Guilds.getGuildInfo() is { donate_times: 1 } guild && guild.money > funds);
        Assert.Equal(promised, $"+{Guilds.getGuildInfo()!.money - funds}");

        Open(TarvoWindowEnum.guild_treasuretower_ui_window);
        Press("rollBtn");
        Until(() => Guilds.TreasureLeftTime == 4 && Guilds.canClick);
        var grid = Guilds.m_data.m_diceData!.currGrid;
        Assert.NotNull(Showing($"item{grid}/checkico"));

        Open(TarvoWindowEnum.guildBuild_train_ui_window, 31);
        Press("1/btn_train");
        Until(() => Guilds.GetGuildBuildTrainData(1)!.level == 4);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Guilds.m_data.m_diceData?.currGrid == grid && Guilds.GetGuildBuildTrainData(1)?.level == 4);
    }

    [Fact]
    public void Who_comes_at_a_call_is_seen_and_accepted()
    {
        EnterAsLeader();
        Gm("residents");
        Gm("guilds 1");
        Settle();
        Guilds.SendRecruit(static _ => { });
        Until(() => Guilds.m_data.m_guildApplicants?.Count == 3);
        Open(TarvoWindowEnum.guild_menu_ui_window, 1);
        Press("checkBtn");
        var row = Showing($"approval_{Guilds.m_data.m_guildApplicants![0].rid}")!;
        Assert.True(row.GetAbove<Panel>()!.Depth > Showing("check_window")!.Get<Panel>()!.Depth);
        Press("allOK");
        // At least one of them is about the town.
        Until(() => Guilds.GetMyGuildMemberList().Count(member => member.logout_time == 0) > 1);
    }

    [Fact]
    public void A_chore_is_gathered_on_the_grounds_and_handed_in()
    {
        EnterAsLeader();
        // Above the province's level he learns less.
        Gm("level 45");
        var gathering = TaskSys.Instance.GetGuildTasks().Find(task => task.Row.completeType == 80)!;
        WrapSys.GoToCollect(gathering.Row.ID);
        Until(() => Guilds.CheckInSelfGuildLord() && IsUp(TarvoWindowEnum.guild_task_ui_window), 90);
        Settle();
        var before = CAccMgr.Instance.Exp;
        Press("0/btn_do");
        Until(() => TextOf("done").Contains("1/8"));
        Assert.Equal($"Each pays {CAccMgr.Instance.Exp - before} experience.", TextOf("pay"));
    }

    [Fact]
    public void Names_cannot_run_as_scripts()
    {
        EnterAsLeader();
        Guilds.GetMyGuildMemberList()[0].name = "a'\\";
        Assert.Contains(@"name = 'a\039\092',", Guilds.GetMyGuildMemberListLua());
    }
}
