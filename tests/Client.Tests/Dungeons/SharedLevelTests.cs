namespace Client.Tests;

/// <summary>Levels that the server runs. The hero's blows are reported as his client would report them.</summary>
public sealed class SharedLevelTests(ClientFixture client) : TownTests(client)
{
    [Theory]
    [InlineData(418401, "btn_leave")]
    [InlineData(418405, "sureBtn")]
    public void The_waves_come_at_the_hero_and_their_end_pays(int dungeon, string button)
    {
        Enter("veteran");
        var gold = PackSys.Instance.GetMoney();
        Gm($"teamdungeon {dungeon}");
        Until(() => MapMgr.Instance.isOnlineleFuben() && Hero != null);
        Until(() => SceneSys.Instance.GetEnemys(Hero!).Count > 0);
        Until(() => SceneSys.Instance.GetEnemys(Hero!).Exists(monster => System.Numerics.Vector3.Distance(monster.viewComponent.position, Hero!.viewComponent.position) < 3));
        Until(() => StrikeAll() && Showing("victory/" + button) != null | Showing("winPanel/" + button) != null, 200);
        Settle();
        Press(button);
        Until(() => IsInTown, 60);
        Assert.Equal(gold + (dungeon == 418401 ? 3000 : 9000), PackSys.Instance.GetMoney());
    }

    private static bool StrikeAll()
    {
        foreach (var monster in SceneSys.Instance.GetEnemys(Hero))
        {
            Hero!.m_ActorCommandComponent.SendCommand(new SendDamageEvent { m_AttackerActor = Hero, m_AttackedActor = monster, m_DamageValue = 50000 });
        }
        return true;
    }
}
