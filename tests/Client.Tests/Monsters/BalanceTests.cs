using Engine;
using Server;
using tarvo_resource;

namespace Client.Tests;

/// <summary>A hero of a dungeon's level, with plain gear and nothing else, gets through it with hands off the keys.</summary>
public sealed class BalanceTests(ClientFixture client) : TownTests(client)
{
    private const int First = 1010201, Next = 100;

    /// <summary>The first with each weapon, the others with the weapons in turn.</summary>
    public static TheoryData<int, int> Cases =>
        [.. Enumerable.Range(1, 5).Select(series => (First, series)), .. Enumerable.Range(1, 11).Select(i => (First + (i * Next), (i % 5) + 1))];

    [Theory]
    [MemberData(nameof(Cases))]
    public void Auto_fight_clears_a_dungeon(int dungeon, int series)
    {
        var row = TableLoader.Instance.Find<map>(dungeon)!;
        const int SeriesStep = 1000, QualityStep = 20;
        var id = _world.Server.Stage(new("plain", row.reclv), "plain");
        _world.Server.Run(world =>
        {
            var outfit = world.Find(id)!.Get<Outfit>();
            outfit.Worn[Outfit.MainHand].id += (series - 1) * SeriesStep;
            outfit.Series = [series];
            if (dungeon == First)
            {
                // A newcomer has only what he began with.
                outfit.Worn.Keys.Where(slot => slot != Outfit.MainHand).ToList().ForEach(slot => outfit.Worn.Remove(slot));
                outfit.Worn[Outfit.MainHand].id -= QualityStep;
            }
        });
        EnterAgain("plain");
        Until(() => IsInTown && Hero!.m_IsActive && MapMgr.Instance.CanSendMapReq);
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(dungeon, false), null, false);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.GameState && CBaseGameType.m_insceneOver);
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));

        var (start, least) = (Clock.Time, 1f);
        Until(() => (least = Math.Min(least, Hero.attributeComponent.HPRatio)) == 0 || GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Complete, 180);
        Assert.Null(Showing("boss_warning"));
        Assert.InRange(least, 0.01f, 0.99f);
        Assert.InRange(Clock.Time - start, 40, 180);
    }
}
