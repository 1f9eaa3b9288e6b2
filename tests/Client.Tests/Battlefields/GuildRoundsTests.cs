namespace Client.Tests;

public sealed class GuildRoundsTests(ClientFixture client) : TownTests(client)
{
    private static GuildJingZhouBattleMgr Manager => JingZhouBattleSys.Instance.GetGuildJZMgr()!;

    private static int SceneQuality => QualitySys.Instance.GetQualityLevelByType(QualityType.SceneQuality);

    private static bool IsInYard =>
        MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_JingzhouWaiting, m_ChangeMapEnd: true } && Showing("quitBtn") != null;

    [Fact]
    public void A_guild_plays_five_rounds_and_finds_its_place()
    {
        Enter("veteran");
        Gm("guilds");
        Gm("guildmates");
        QualitySys.Instance.SetAllLevels(QualityLevel.High, false);
        var quality = SceneQuality;
        Open(TarvoWindowEnum.HeroicAssembly_ui_window);
        Press("HeroicList");
        Settle();
        Assert.Null(Showing("gScrollView"));
        Gm("rounds");
        Until(() => Showing("participateBtn") != null || HandleErrorWindow.m_isOpen);
        Press(HandleErrorWindow.m_isOpen ? "YesBtn" : "participateBtn");
        Until(() => IsInYard);
        Assert.Equal((JZState.Applied, 1), (Manager.GetCurrentState(), Manager.GetRealTimeInfo().round));

        for (var round = 1; round <= JingZhouBattleSys.Instance.roundCount; round++)
        {
            // The last one may still be counted.
            for (var tries = 0; tries < 3 && !Gm("rounds").Contains("begins"); tries++)
            {
                _client.Frames(200, 0.05);
            }
            Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_Jingzhou, m_ChangeMapEnd: true });
            Settle();
            Assert.Equal((JZState.Started, 0), (Manager.GetCurrentState(), SceneQuality));
            Assert.Equal(round, _world.Ask(CS_CMD.CS_LOGIC_CMD_GVG_REALTIME_RANK).body!.gvgRealTimeGuildRank!.round);
            if (round == 2 || round == JingZhouBattleSys.Instance.roundCount)
            {
                SignOut();
                EnterAgain("veteran");
                Until(() => Showing("OKBtn") != null && IsInTown, 40);
                _client.Frames(20, 0.1);
                Press("OKBtn");
                Until(() => MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_Jingzhou, m_ChangeMapEnd: true });
                Settle();
            }
            if (round == 3)
            {
                // Nobody tells him the end, as his line is down.
                _world.AreaPlug.FromClient = static _ => null;
                _world.AreaPlug.Pull();
                Gm("rounds");
                _client.Frames(130, 0.05);
                _world.AreaPlug.Repair();
                Until(() => IsInYard && Manager.GetRealTimeInfo().round == round + 1 && Manager.GetRealTimeInfo().startTime > 0, 60);
                continue;
            }
            var honour = PackSys.Instance.GetSPItemCountByID(100055);
            Gm("rounds");
            Until(() => Showing("btn_leave") != null && Manager.GetCurrentState() == JZState.Finished, 40);
            Until(() => PackSys.Instance.GetSPItemCountByID(100055) == honour + Manager.GetBattleResult()!.hornor);
            Assert.Equal(round == JingZhouBattleSys.Instance.roundCount, HandleErrorWindow.m_isOpen);
            Press(HandleErrorWindow.m_isOpen ? "YesBtn" : "btn_leave");
            if (round < JingZhouBattleSys.Instance.roundCount)
            {
                Until(() => IsInYard && Manager.GetRealTimeInfo().round == round + 1 && Manager.GetRealTimeInfo().startTime > 0, 40);
            }
        }
        Until(() => IsInTown && !Manager.IsInGVG(), 60);
        Assert.Equal((quality, false), (SceneQuality, SceneSys.Instance.GameIsPause));
        Skip(TimeSpan.FromMinutes(1));
        SignOut();
        EnterAgain("veteran");
        _client.Frames(60, 0.05);
        Open(TarvoWindowEnum.HeroicAssembly_ui_window);
        Press("HeroicList");
        Until(() => Showing("guild_rank_0") != null);
        Assert.InRange(Manager.danGrade.rank, 1, 14);
    }

    [Fact]
    public void Nobody_is_asked_whether_he_joins_once_the_last_round_has_begun()
    {
        Enter("veteran");
        Gm("guilds");
        Gm("rounds");
        Until(() => HandleErrorWindow.m_isOpen);
        var rounds = JingZhouBattleSys.Instance;
        Skip(TimeSpan.FromSeconds((rounds.roundCount * (rounds.battleTime + rounds.matchTime)) - rounds.battleTime - 30));
        _client.Frames(100, 0.05);
        Assert.True(HandleErrorWindow.m_isOpen);
        Until(() => !HandleErrorWindow.m_isOpen, 60);
        Assert.True(Manager.IsInActivityTime());
    }

    [Fact]
    public void Who_signs_in_anew_may_leave_the_next_round_to_his_guild()
    {
        Enter("veteran");
        Gm("guilds");
        Gm("rounds");
        Until(() => HandleErrorWindow.m_isOpen);
        Press("YesBtn");
        Until(() => IsInYard);
        SignOut();
        EnterAgain("veteran");
        Until(() => Showing("OKBtn") != null && IsInTown, 40);
        Press(Key.Escape);
        Gm("rounds");
        _client.Frames(200, 0.05);
        Assert.True(IsInTown);
    }

    [Fact]
    public void Who_joins_a_team_from_the_yard_finds_it_in_town()
    {
        Enter("veteran");
        Gm("guilds");
        Gm("residents 7");
        Gm("rounds");
        Until(() => HandleErrorWindow.m_isOpen);
        Press("YesBtn");
        Until(() => IsInYard);
        Settle();
        // Nobody fights here yet, and the key may lead out of the game.
        Press(Key.Escape);
        Assert.True(HandleErrorWindow.m_isOpen);
        Press("NoBtn");
        Gm("teaminvite");
        Until(() => Showing("teaminvite_tips_ui_window") != null);
        Press("btn_ok");
        Until(() => IsInTown && TeamSys.Instance.HasTeam());
        Assert.False(Manager.IsInGVG());
    }
}
