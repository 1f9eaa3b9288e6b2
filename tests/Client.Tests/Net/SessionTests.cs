using System.Runtime.CompilerServices;

namespace Client.Tests;

/// <summary>What happens to a session that players, networks and servers treat badly.</summary>
public sealed class SessionTests(ClientFixture client) : TownTests(client)
{
    /// <summary>Whether to try again.</summary>
    private const string Question = "reconnect_ui_window";

    private static CNetSys Net => CNetSys.Instance;

    private static bool IsOnline => Net.CheckConnected() && !Net.IsRetry() && MapNetSys.Instance.CheckIsConnected() && MapNetSys.Instance.m_canSendMsg;

    [Fact]
    public void Hero_in_town_outlives_all_losses()
    {
        Logged.Expect("refuses the login token");
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);
        _world.LogicPlug.Pull();
        AssertMeeting();
        _world.AreaPlug.Pull();
        AssertMeeting();
        _world.LogicPlug.FromServer = _ => null;
        _world.LogicPlug.Pull();
        Until(() => Showing(Question) != null);
        _world.LogicPlug.Repair();
        GameLoop.SendPause(true);
        _client.Frames(1, 400);
        GameLoop.SendPause(false);
        AssertMeeting();
        Until(() => Showing(Question) == null);
        _world.Restart();
        AssertMeeting();
    }

    /// <summary>A minimised window runs on; a computer that sleeps does not.</summary>
    [Fact]
    public void Only_who_let_the_computer_sleep_for_long_has_to_sign_in_again_and_reads_why()
    {
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);
        GameLoop.SendPause(true);
        _client.Frames(1500, 1);
        GameLoop.SendPause(false);
        _client.Frames(10);
        Assert.True(IsInTown);
        AssertMeeting();
        GameLoop.SendPause(true);
        _client.Frames(1, 1500);
        GameLoop.SendPause(false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
        Assert.Contains("sign in again", Trouble.Current?.Message);
        Trouble.Current!.Choose(0);
    }

    [Fact]
    public void Server_that_starts_anew_before_the_last_attempt_is_met_without_a_question()
    {
        Logged.Expect("refuses the login token");
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);
        var lines = _world.AreaPlug.Count;
        _world.LogicPlug.FromServer = _world.AreaPlug.FromServer = static _ => null;
        _world.LogicPlug.Pull();
        _world.AreaPlug.Pull();
        Until(() => _world.AreaPlug.Count == lines + 2);
        _world.LogicPlug.Repair();
        _world.AreaPlug.Repair();
        _world.Restart();
        _client.Frames(2);
        Until(() => IsOnline || Showing(Question) != null);
        Assert.Null(Showing(Question));
        AssertMeeting();
    }

    [Theory]
    [InlineData(EGameStateType.LoginState)]
    [InlineData(EGameStateType.LoadingState)]
    public void Loss_on_the_way_ends_in_town(EGameStateType state)
    {
        Enter("Liu Bei", "Xuande");
        SignOut();
        EnterAgain("Liu Bei");
        Until(() => CAccMgr.Instance.HasPlayer && GameStateMgr.Instance.GetCurStateType() == state);
        _world.LogicPlug.Pull();
        _world.AreaPlug.Pull();
        AssertMeeting();
    }

    [Theory]
    [InlineData("signs in")]
    [InlineData("leaves a dungeon")]
    [InlineData("stands in town")]
    public void Line_to_the_place_that_is_back_first_waits_for_the_other(string hero)
    {
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);
        var lines = _world.AreaPlug.Count;
        if (hero == "signs in")
        {
            SignOut();
            EnterAgain("Liu Bei");
            Until(() => _world.AreaPlug.Count > lines);
        }
        else if (hero == "leaves a dungeon")
        {
            Gm("level 5");
            Settle();
            MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(1010201, false), null, false);
            Until(() => MapMgr.Instance is { m_ChangeMapEnd: true, CurrentMapIsOnlion: false } && Hero != null && HandleLoadingWindow.m_loadingOver);
            _client.Frames(20, 0.05);
            WrapSys.QuitFuben();
            _client.Frames(1, 0.02);
        }
        HandleErrTipsWindow.m_contentStr = "";
        _world.LogicPlug.FromClient = static _ => null;
        _world.LogicPlug.Pull();
        _client.Frames(20, 0.05);
        if (hero == "stands in town")
        {
            _world.AreaPlug.Pull();
        }
        _client.Frames(20, 0.05);
        _world.LogicPlug.Repair();
        AssertMeeting();
        Assert.Equal("", HandleErrTipsWindow.m_contentStr);
    }

    /// <summary>Left on the list, it would keep the next one open although its own line is back.</summary>
    [Fact]
    public void Question_of_a_lost_line_ends_with_signing_out()
    {
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);
        _world.AreaPlug.FromServer = _ => null;
        _world.AreaPlug.Pull();
        Until(() => Showing(Question) != null);
        EventSys.Instance.AddEvent(Event.UI_Msg_LoginOut);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
        Settle();
        Assert.Equal((null, 0), (Showing(Question), HandleNetTimeOutWindow.m_okCallBack.Count));
    }

    [Fact]
    public void Start_data_that_never_come_are_asked_for_again()
    {
        Logged.Expect("Nothing goes on behind the loading picture");
        Enter("Liu Bei", "Xuande");
        SignOut();
        EnterAgain("Liu Bei");
        NetMsgCallBack refuse = answer => answer.head!.errno = (int)CS_ERRNO.ERRNO_ROLE_NOT_EXIST;
        Net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_INFO_NEW, refuse);
        Until(() => Trouble.Current != null, 120);
        Net.NetStateConnect.RemoveMsgHandle(CS_CMD.CS_LOGIC_CMD_INFO_NEW, refuse);
        Assert.False(IsInTown);
        Trouble.Current!.Choose(0);
        Until(() => IsInTown);
        Assert.Null(Trouble.Current);
    }

    [Fact]
    public void Account_plays_in_one_place_only()
    {
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);

        // While this player's line is down somebody else signs in. Coming back must not drive him out.
        _world.LogicPlug.FromClient = _ => null;
        _world.LogicPlug.Pull();
        using Peer elsewhere = new(_world.Server, "Liu Bei");
        _world.LogicPlug.Repair();
        Until(() => CAccMgr.Instance.m_isKickedOff);
        Assert.Equal("Xuande", elsewhere.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body!.accInfoRsp.name);
        ((HandleErrorWindow)TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.error_ui_window)!).HandleOK();
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);

        EnterAgain("Liu Bei");
        Until(() => IsInTown);
        Assert.NotNull(elsewhere.Receive().body!.kickoff);
    }

    [Fact]
    public void Next_hero_finds_nothing_of_the_last()
    {
        Enter("Liu Bei", "Xuande");
        Until(() => IsInTown);
        var first = CAccMgr.Instance.RID;
        var ground = FindGround();
        GuildLordMap.Instance.NowGuildID = 7;
        SignOut();
        Enter("Zhang Fei", "Yide", zone: 2);
        Until(() => IsInTown);
        Assert.Equal(("Yide", 2), (CAccMgr.Instance.Name, Net.m_stClientData.zid));
        Assert.Equal("Yide", ((PlayerActor)Hero!).attributeComponent.creatureData.m_name);
        Assert.Null(ActorManager.Instance.GetActorByID(first));
        Assert.Equal(0, GuildLordMap.Instance.NowGuildID);
        GC.Collect();
        Assert.False(ground.IsAlive);
        SignOut();
        EnterAgain("Liu Bei");
        Until(() => IsInTown);
        Assert.Equal("Xuande", CAccMgr.Instance.Name);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference FindGround() => new(Scenes.Active.Roots.SelectMany(root => root.GetAllBelow<MeshRenderer>()).First().Node);

    /// <summary>Waits until the hero is online in town, and sees somebody who comes there and is seen by him.</summary>
    private void AssertMeeting()
    {
        // A loss is noticed in the next frames.
        _client.Frames(2);
        Until(() => IsInTown && IsOnline);
        using Peer visitor = new(_world.Server, "Zhao Yun");
        var account = visitor.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body!.accInfoRsp;
        if (account.rid == 0)
        {
            account = visitor.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Zilong")).body!.accInfoRsp;
        }
        using Peer there = new(_world.Server, "Zhao Yun", isArea: true);
        var units = there.Ask(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = MapMgr.PlaceOf(Hero) } }).body!.battleEnter.units;
        Until(() => ActorManager.Instance.GetActorByID(account.rid) is PlayerActor);
        there.Ask(CS_CMD.CS_AREA_CMD_QUIT);
        units.AddRange(there.Pushes.SelectMany(push => push.body?.battleEnterPush?.units ?? []));
        Assert.Contains("Xuande", units.Select(unit => unit.model.name));
        Until(() => ActorManager.Instance.GetActorByID(account.rid) == null);
    }
}
