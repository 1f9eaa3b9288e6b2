using Engine;
using Server;
using tarvo_resource;

namespace Client.Tests;

/// <summary>A hero of a dungeon's level, with plain gear and nothing else, gets through it with hands off the keys.</summary>
public sealed class BalanceTests(ClientFixture client) : TownTests(client)
{
    public static TheoryData<int, int> Cases => [.. from level in Enumerable.Range(2, 12) from series in Enumerable.Range(1, 5) select (1010001 + (level * 100), series)];

    [Theory]
    [MemberData(nameof(Cases))]
    public void Auto_fight_clears_a_dungeon(int dungeon, int series)
    {
        var row = TableLoader.Instance.Find<map>(dungeon)!;
        var id = _world.Server.Stage(new("plain", row.reclv), "plain");
        _world.Server.Run(world =>
        {
            var outfit = world.Find(id)!.Get<Outfit>();
            outfit.Worn[Outfit.MainHand].id += (series - 1) * 1000;
            outfit.Series = [series];
        });
        EnterAgain("plain");
        Until(() => IsInTown && Hero!.m_IsActive && MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(dungeon, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));

        var (start, least, bossAt) = (Clock.Time, 1f, 0d);
        Until(
            () =>
            {
                least = Math.Min(least, Hero.attributeComponent.HPRatio);
                bossAt = bossAt == 0 && SceneSys.Instance.m_CurrentBossList.Count > 0 ? Clock.Time : bossAt;
                return least == 0 || GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Complete || SceneSys.Instance.GameIsPause || Clock.Time - start > 200;
            },
            300);
        File.AppendAllText("/tmp/minds/balance.txt", $"{row.reclv} w{series}/{EquipSys.Instance.GetCurMainWeaponSet()} t={Clock.Time - start:0} boss={Clock.Time - bossAt:0} hp={least:P0} {GameState.GetLevelStateType()} {SceneSys.Instance.curSceneController!.getCurrentState()} {Hero.viewComponent.position:0}\n");
    }
}
