using Engine;
using tarvo_resource;

namespace Client.Tests;

/// <summary>The levels that are no dungeons.</summary>
public sealed partial class LevelFlowTests
{
    [Fact]
    public void Every_floor_of_the_tower_is_climbed_in_one_scene()
    {
        Arrive();
        Scene? scene = null;
        foreach (var floor in TableLoader.Instance.All<ResClimbeTower>())
        {
            _isOver = false;
            WrapSys.ClimbeTowerSys_TowerStart(floor.ID);
            Until(() => Level is SceneSinglePlayerComponent && State == new CBaseGameType.state(2, 1) && Monsters.Count > 0);
            Assert.Same(scene ??= Scenes.Active, Scenes.Active);
            Play(() => State.m_batch == 2);
            Assert.Equal([floor.bossId, floor.monster[0].id], Monsters.Select(monster => ((MonsterData)monster.attributeComponent.creatureData).m_ID));
            Play();
            Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.climbetowerjiesuan_ui_window, "climbetowerjiesuan_ui_window"));
            Until(() => MapMgr.Instance.CanSwitchMap());
        }
        GoHome();
    }

    [Fact]
    public void Every_mystery_level_is_played_to_its_end()
    {
        Arrive();
        foreach (var row in TableLoader.Instance.All<ResMystery>())
        {
            Start(MysteryMap.GetEnterMapInfo(row.mystery[0].map * 1000));
            Play();
            GoHome();
        }
    }

    [Fact]
    public void Every_story_phase_brings_each_batch_once_and_gives_the_fields_back()
    {
        Arrive();
        Until(() => MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(11301, null);
        Until(() => Scenes.Active.Name == "yewai" && IsInTown && MapMgr.Instance.CanSendMapReq);
        var scene = Scenes.Active;
        foreach (var phase in TableLoader.Instance.All<ResSinglePlot>())
        {
            HashSet<long> met = [];
            Hero!.viewComponent.position = new(phase.triggerPosX, phase.triggerPosY, phase.triggerPosZ - 3);
            SinglePlotMap.Instance.GoToTrigger(phase.ID, false, 0);
            Until(() => MapMgr.Instance.isSinglePlot());
            Until(() =>
            {
                foreach (var monster in MapMgr.Instance.isSinglePlot() ? Monsters : [])
                {
                    met.Add(monster.m_SerialID);
                    Remove(monster);
                }
                return MapMgr.Instance.IsInMainCity() && MapMgr.Instance.CanSendMapReq;
            });
            Settle();
            Assert.Equal(phase.batch.Sum(batch => TableLoader.Instance.Find<ResRTmonsterGroup>(batch.RTGroupID)!.monsterID.Count), met.Count);
            Assert.Same(scene, Scenes.Active);
            Assert.True(TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.primary_ui_window));
            Assert.False(TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.play_ui_window));
        }
    }

    [Fact]
    public void A_beginner_wins_the_first_dungeon_by_his_own_strength()
    {
        Enter("new");
        Gm("level 5");
        Until(() => CAccMgr.Instance.Level == 5 && MapMgr.Instance.CanSendMapReq);
        Start(SingleFubenMap.GetEnterInfoByID(Outpost, false));
        Until(() => State.m_pass == 2);
        SingleFubenMap.Instance.CheckAutoFight(true);
        Until(GameState.CheckHasGameOver, 300);
        Assert.Equal((GameState.ELevelStateType.Level_Complete, 7), (GameState.GetLevelStateType(), State.m_pass));
    }
}
