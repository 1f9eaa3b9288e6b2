/*
 * Plays the tower and the mystery levels row by row from their tables, with the helpers of the
 * rest of the class. Tower floors follow each other without leaving, and the hero goes home after
 * the last; each mystery level ends with its own way home.
 */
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
            // The first floor stores the scene, and the later ones must still be in it.
            Assert.Same(scene ??= Scenes.Active, Scenes.Active);
            Play(() => State.m_batch == 2);
            // The second batch is the boss followed by the floor's first monster, in this order.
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
}
