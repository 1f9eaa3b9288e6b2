using CityBattleState = Client.GuildCityBattleSys.CityBattleState;

namespace Client.Tests;

public sealed class CitiesTests(ClientFixture client) : TownTests(client)
{
    private const int Fort = 113;

    private static GuildCityBattleSys Cities => GuildCityBattleSys.Instance;

    private static GuildCityBattleSys.ActivityTimeMgr Times => Cities.GetActivityTimeMgr()!;

    private static int SceneQuality => QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality);

    [Fact]
    public void The_week_has_its_phases()
    {
        Enter("veteran");
        ResCampaign friday = new() { ifOpen = "0000100", time = { new ActTime { startTime = 72000, endTime = 79200 } } };
        var (prepare, battle) = (ConstantsData.GetIntValue(EnumConstants.CityBattle_PrepareTime),
            ConstantsData.GetIntValue(EnumConstants.CityBattle_BattleTime));
        var finish = ConstantsData.GetIntValue(EnumConstants.CityBattle_FinishTime);
        Times.InitAcitivityTimeMgr(friday);
        (int Day, int Time, CityBattleState Phase, int Left)[] cases =
        [
            (5, 72000, CityBattleState.Prepare, prepare),
            (5, 72000 + prepare, CityBattleState.Battle, battle),
            (5, 72000 + prepare + battle, CityBattleState.Rest, finish),
            (5, 72000 + prepare + battle + finish, CityBattleState.Rest, 0),
            (5, 79200, CityBattleState.Declare, (7 * 86400) + 72000 - 79200),
            (6, 36000, CityBattleState.Declare, (6 * 86400) + 72000 - 36000),
            (4, 72300, CityBattleState.Declare, 86400 - 300),
            (7, 72300, CityBattleState.Declare, (5 * 86400) - 300),
        ];
        foreach (var (day, time, phase, left) in cases)
        {
            TurnClockTo(day, time);
            Assert.Equal((phase, left), (Cities.GetCurrentState(), Times.GetTimeTowardsNextState()));
            Assert.InRange(Times.GetPerfectInProcess(), 0, 1);
            Assert.Equal([5, 5], Times.GetCampaignFrame());
        }
        Times.InitAcitivityTimeMgr(new() { ifOpen = "0010101", time = { friday.time[0] } });
        TurnClockTo(3, 79200);
        Assert.Equal([3, 5], Times.GetCampaignFrame());
        TurnClockTo(1, 0);
        Assert.Equal([7, 3], Times.GetCampaignFrame());
        ClientConsole.Run("cli cb e");
        Assert.Equal(CityBattleState.Prepare, Cities.GetCurrentState());
    }

    [Fact]
    public void A_guild_declares_war_takes_a_totem_and_owns_the_city()
    {
        Enter("veteran");
        Gm("guilds");
        Gm("guildmates");
        QualitySys.Instance.SetAllLevels(QualityLevel.High, false);
        var quality = SceneQuality;
        Open(TarvoWindowEnum.map_world_ui_window);
        Press("btn_citybattle");
        Until(() => Showing("city6/btn_declare") != null);
        Press("city6/btn_declare");
        Until(() => Showing("OkBtn") != null);
        Press("OkBtn");
        Until(() => Cities.m_DeclaredCityId == Fort && Showing("city6/btn_withdraw") != null);
        Press(Key.Escape);

        Gm("open_city_battle_fight");
        Until(() => HandleErrorWindow.m_isOpen && Cities.GetCurrentState() == CityBattleState.Prepare);
        Press("YesBtn");
        Until(() => Showing("city6/btn_enter") != null);
        Press("city6/btn_enter");
        Until(() => MapMgr.Instance.IsGuildCityBattle() && MapMgr.Instance.m_ChangeMapEnd && Showing("totem1") != null);
        Assert.Equal((0, 3), (SceneQuality, Cities.GetBattleInfoMgr()!.GetTotemList().Count));
        // They are seen from everywhere.
        Until(() => Cities.GetBattleInfoMgr()!.GetTotemList().TrueForAll(totem => ActorManager.Instance.GetActorByID(totem.totemSeq)?.mIsInSight == true));

        // Who leaves may come back.
        Press("closebtn");
        Press("OkBtn");
        Until(() => IsInTown && Showing("city6/btn_enter") != null && MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap(), 40);
        Press("city6/btn_enter");
        Until(() => MapMgr.Instance.IsGuildCityBattle() && MapMgr.Instance.m_ChangeMapEnd && Showing("totem1") != null);

        Gm("cities");
        Until(() => Cities.GetCurrentState() == CityBattleState.Battle);
        Settle();
        var own = GuildSys.Instance.GetSelfGuildID();
        var isFirst = false;
        EventSys.Instance.AddHandler(Event.CityBattle_ScoreRefresh,
            status => isFirst = status is SCCityBattleStatusPush { rank: [{ gid: var best }, ..] } && best == own);
        // The points are for whoever strikes the last blow: without a pause between his, that is the hero, and not a mate who comes later.
        bool HasWon() => isFirst && Cities.GetBattleInfoMgr() is { } battle && battle.GetMyInfo().myScore > 0 && battle.GetTotemList().Exists(totem => totem.guildId == own);
        for (var blow = 0; blow < 600 && !HasWon(); blow++)
        {
            if (Cities.GetBattleInfoMgr()!.GetTotemList().Find(totem => totem.guildId != own) is { } totem
                && ActorManager.Instance.GetActorByID(totem.totemSeq) is SceneActor target)
            {
                Hero!.viewComponent.position = target.viewComponent.position - (Hero.viewComponent.forward * 2);
            }
            Press(Key.J);
        }
        Assert.True(HasWon());

        // Another city's end is none of his business.
        Cities.HandleShowResultWindow(new() { body = new() { CityBattleClearingInfo = new() { city_id = 112, owner_name = "", rid_ranking = new() } } });
        Assert.Null(Showing("btn_next"));

        Gm("close_city_battle_fight");
        Until(() => Showing("btn_next") != null);
        Assert.True(Cities.m_result!.isWin);
        Press("btn_next");
        Until(() => Showing("btn_leave") != null);
        Press("btn_leave");
        Until(() => IsInTown && Showing("city6/owner") != null, 40);
        Until(() => Cities.m_OwnedCitys!.Contains(Fort));
        ActorManager.Instance.GetPolicy(GameActorManager.NPCType, out var sight, out _, out _);
        Assert.Equal((quality, false, 25), (SceneQuality, SceneSys.Instance.GameIsPause, sight));
    }

    [Fact]
    public void A_battle_that_the_server_has_lost_leads_home()
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
        Gm("cities");
        Until(() => HandleErrorWindow.m_isOpen && Cities.GetCurrentState() == CityBattleState.Prepare);
        Press("YesBtn");
        Press("btn_enter");
        Until(() => MapMgr.Instance.IsGuildCityBattle() && IsInBattle());
        Expect("refuses the login token");
        _world.Restart();
        Until(() => MapMgr.Instance.IsInMainCity() && IsInTown, 90);
        Assert.False(SceneSys.Instance.GameIsPause);

        static bool IsInBattle() => MapMgr.Instance.m_ChangeMapEnd && HandleLoadingWindow.m_loadingOver && Hero != null;
    }

    [Fact]
    public void From_the_cave_one_can_go_back()
    {
        Enter("veteran");
        Until(() => MapMgr.Instance.CanSendMapReq && MapMgr.Instance.CanSwitchMap());
        Gm("cave");
        Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_DongkuWaiting, m_ChangeMapEnd: true } && Showing("btn_leave") != null);
        Press("btn_leave");
        Until(() => IsInTown);
    }

    private static void TurnClockTo(int weekday, int time)
    {
        // 4 January 2027 is a Monday.
        var date = new DateTime(2027, 1, 4 + weekday - 1, 0, 0, 0, DateTimeKind.Utc).AddSeconds(time);
        TimerSys.Instance.UpdateCurrentDataTime(new DateTimeOffset(date).ToUnixTimeMilliseconds() - (TimerSys.Instance.UtcNeedSeconds() * 1000L), false);
    }
}
