using Server;

namespace Client.Tests;

/// <summary>A hero of a dungeon's level, with plain gear and nothing else, gets through it with hands off the keys.</summary>
public sealed class BalanceTests(ClientFixture client) : TownTests(client)
{
    private const int First = 1010201, Next = 100, Altar = 1010801, Overlord = 1011301;

    /// <summary>For the dungeons from level 35 on, weapons whose time or health is far from a star's limit, whatever the dice.</summary>
    private static readonly int[] s_lateWeapons = [3, 5, 2, 5, 1, 4];

    /// <summary>The first with each weapon, the next ones with the weapons in turn.</summary>
    public static TheoryData<int, int> Cases =>
    [
        .. Enumerable.Range(1, 5).Select(series => (First, series)), .. Enumerable.Range(1, 5).Select(i => (First + (i * Next), (i % 5) + 1)),
        .. s_lateWeapons.Select((series, i) => (Altar + (i * Next), series)),
    ];

    /// <summary>From level 35 on he has no more than the story and his levels gave him, and misses a star.</summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void Auto_fight_clears_a_dungeon(int dungeon, int series)
    {
        var (least, seconds, stars) = Clear(dungeon, series, hasGrown: dungeon < Altar);
        Assert.InRange(least, 0.01f, 0.99f);
        Assert.InRange(seconds, 40, 180);
        Assert.InRange(stars, 1, dungeon < Altar ? 3 : 2);
    }

    [Theory]
    [InlineData(Altar)]
    [InlineData(Overlord)]
    public void Who_has_grown_wins_all_stars(int dungeon) => Assert.Equal(3, Clear(dungeon, series: 2, hasGrown: true).Stars);

    [Theory]
    [InlineData(418201, 4)]
    [InlineData(418202, 10)]
    [InlineData(418205, 28)]
    [InlineData(418208, 46)]
    public void Auto_fight_wins_a_phase_of_the_story(int phase, int level)
    {
        _world.Server.Stage(new("plain", level), "plain");
        EnterAgain("plain");
        Until(() => IsInTown && Hero!.m_IsActive && MapMgr.Instance.CanSendMapReq);
        var row = TableLoader.Instance.Find<ResSinglePlot>(phase)!;
        Gm($"map {row.sceneID}");
        Until(() => MapMgr.Instance.CurrentMapID == row.sceneID && IsInTown && MapMgr.Instance.CanSendMapReq);
        Hero!.viewComponent.position = new(row.triggerPosX, row.triggerPosY, row.triggerPosZ - 3);
        SinglePlotMap.Instance.GoToTrigger(phase, false, 0);
        Until(() => IsInPhase);

        var least = 1f;
        while (IsInPhase)
        {
            Hero.SendActorComponentEvent(new ActorAIEvent(true));
            Until(() => (least = Math.Min(least, Hero?.attributeComponent.HPRatio ?? 1)) == 0 || !IsInPhase || Showing("skipBtn") != null || HasFallen(), 90);
            Assert.False(HasFallen());
            Assert.True(least > 0);
            if (Showing("skipBtn") is { } skip)
            {
                Press(skip);
            }
        }

        bool HasFallen() => IsInPhase && SceneSys.Instance.GetEnemys(Hero).Exists(foe => foe.viewComponent.position.Y < row.triggerPosY - 10);
    }

    /// <summary>The first, one in the middle and the last of each kind, with a hero of the level that they are meant for.</summary>
    [Theory]
    [InlineData("floor", 1)]
    [InlineData("floor", 15)]
    [InlineData("floor", 30)]
    [InlineData("gate", 1)]
    [InlineData("gate", 5)]
    [InlineData("gate", 10)]
    [InlineData("layer", 1)]
    [InlineData("layer", 5)]
    [InlineData("team", 418401)]
    [InlineData("team", 418403)]
    [InlineData("team", 418404)]
    public void Auto_fight_wins_a_challenge(string kind, int id)
    {
        var tables = TableLoader.Instance;
        var level = kind switch
        {
            "floor" => (int)tables.Find<ResClimbeTower>(id)!.monsterLevel,
            "gate" => (int)tables.Find<GuoGuanZhanJiang>(id)!.monsterLevel,
            "layer" => (int)tables.Find<ResMystery>(id)!.monsterlevel,
            _ => tables.Find<tarvo_resource.OnlineMap>(id)!.maplevel,
        };
        _world.Server.Stage(new("plain", Math.Min(level, 60)), "plain");
        EnterAgain("plain");
        Until(() => IsInTown && Hero!.m_IsActive && MapMgr.Instance.CanSendMapReq);
        Gm(kind == "team" ? $"teamdungeon {id}" : $"challenges {id - 1}");
        Action? start = kind switch
        {
            "floor" => () => WrapSys.ClimbeTowerSys_TowerStart(id),
            "gate" => () => WrapSys.GotoGuoGuanMap(id),
            "layer" => () => WrapSys.GotoMysteryMap(tables.Find<ResMystery>(id)!.mystery[0].map * 1000),
            _ => null,
        };
        start?.Invoke();
        Until(() => !MapMgr.Instance.IsInMainCity() && HandleLoadingWindow.m_loadingOver && Hero != null && (CBaseGameType.m_insceneOver || kind == "team"));
        Settle();
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));

        var least = 1f;
        static bool IsOver() => GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Complete
            || OpenWindows().Any(window => window.Node.Name is "win_fuben_ui_window" or "lianzhan_jiesuan_ui_window" or "lose_ui_window");
        Until(() => (least = Math.Min(least, Hero.attributeComponent.HPRatio)) == 0 || IsOver(), 620);
        Assert.Null(Showing("ButtonGroup"));
        Assert.InRange(least, 0.01f, 1);
    }

    /// <summary>
    /// His shadow knows the skills that he knows, so who has grown in nothing else has it hardest; with a blade, as the two strike each other from nearby.
    /// </summary>
    [Fact]
    public void Auto_fight_beats_the_last_shadow()
    {
        const int Shadow = 1003;
        var (tables, realms) = (TableLoader.Instance, LimitBreakSys.Instance);
        var row = tables.Find<ResBreakStateImage>(Shadow)!;
        var duel = tables.All<tarvo_resource.Task>().Single(task => task.completeType == Completion.Duel && task.param_1 == Shadow);
        Enter(row.level, series: 1, hasGrown: false, (world, role) =>
        {
            role.Get<Skills>().Learnt.ForEach(skill => skill.lev = row.level);
            world.Get<Tasks>().Begin(role, duel);
        });
        Gm("realm 2");
        Gm($"map {row.map}");
        Until(() => MapMgr.Instance.CurrentMapID == row.map && IsInTown && Hero!.m_IsActive && MapMgr.Instance.CanSendMapReq);
        LimitBreakSys.WalkToImage(duel);
        Until(() => Showing("btn_challenge") != null, 60);
        Press("btn_challenge");
        var least = 1f;
        Until(() => (least = Math.Min(least, Hero!.attributeComponent.HPRatio)) == 0 || realms.GetCurrentImageTask() == null, 120);
        Assert.InRange(least, 0.1f, 0.99f);
    }

    /// <summary>Takes a hero to the town who fights with one series of weapons.</summary>
    /// <param name="level">His level, and that of his weapon.</param>
    /// <param name="hasGrown">All else is of his level, too; otherwise he has no more than the story and his levels gave him.</param>
    private void Enter(int level, int series, bool hasGrown, Action<World, Server.Role>? change = null)
    {
        const int SeriesStep = 1000, BandStep = 100, LevelsInBand = 10, StoryEnds = 30;
        var id = _world.Server.Stage(new("plain", hasGrown ? level : StoryEnds), "plain");
        _world.Server.Run(world =>
        {
            var role = world.Find(id)!;
            var outfit = role.Get<Outfit>();
            outfit.Worn[Outfit.MainHand].id += (series - 1) * SeriesStep;
            outfit.Series = [series];
            if (!hasGrown)
            {
                outfit.Worn[Outfit.MainHand].id += (level - StoryEnds) / LevelsInBand * BandStep;
                world.Get<Levels>().Set(role, level);
                role.Get<Skills>().Learnt.ForEach(skill => skill.lev = 1);
                Generals.Of(role).ToList().ForEach(general => (general.Level, general.Star) = (1, 1));
            }
            change?.Invoke(world, role);
        });
        EnterAgain("plain");
        Until(() => IsInTown && Hero!.m_IsActive && MapMgr.Instance.CanSendMapReq);
    }

    /// <summary>Lets a hero of the dungeon's level fight his way through it by himself.</summary>
    private (float Least, double Seconds, int Stars) Clear(int dungeon, int series, bool hasGrown)
    {
        const int QualityStep = 20, SecondRealm = 45;
        var level = TableLoader.Instance.Find<map>(dungeon)!.reclv;
        Enter(level, series, hasGrown, (_, role) =>
        {
            if (dungeon == First)
            {
                // A newcomer has only what he began with.
                var worn = role.Get<Outfit>().Worn;
                worn.Keys.Where(slot => slot != Outfit.MainHand).ToList().ForEach(slot => worn.Remove(slot));
                worn[Outfit.MainHand].id -= QualityStep;
            }
        });
        if (dungeon >= Altar)
        {
            Gm($"realm {(level < SecondRealm ? 1 : 2)}");
        }
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(dungeon, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));

        var (start, least) = (Clock.Time, 1f);
        Until(() => (least = Math.Min(least, Hero.attributeComponent.HPRatio)) == 0
            || GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Complete, 180);
        Assert.Null(Showing("boss_warning"));
        var seconds = Clock.Time - start;
        Assert.NotEqual(0, least);
        tarvo.SCPworldFinishRsp? result = null;
        Until(() => (result = CFightInfoSys.Instance.getCurFightAccountInfo()?.body?.pworldFinishRsp) != null);
        return (least, seconds, result!.starCond.Sum(star => star.curr));
    }

    private static bool IsInPhase => MapMgr.Instance.CurrentMapType == tarvo.enPworldMapType.enPworldMapType_SinglePlot;
}
