namespace Client.Tests;

public sealed class TerraceTests(ClientFixture client) : TownTests(client)
{
    private const int Terrace = 436702;

    private static bool IsOn(int map) => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.CurrentMapID == map && Hero != null;

    [Fact]
    public void Who_fells_the_boss_of_all_servers_is_everybodys_enemy()
    {
        Enter("veteran");
        Gm("clock 11:00");
        Open(TarvoWindowEnum.shenjiang_ui_window);
        Until(() => TextOf("state").StartsWith("He comes again", StringComparison.Ordinal));
        Press("btn_call");
        Until(() => TextOf("state").StartsWith("Health", StringComparison.Ordinal));
        Press("btn_go");
        Until(() => IsOn(Terrace) && Showing("btn_leave") != null, 30);
        Until(() => ActorManager.Instance.GetActorByType(1)!.OfType<SceneActor>()
            .Any(actor => actor.attributeComponent.creatureData.m_name == "The Sky General"));
        Assert.DoesNotContain(Others(), PVPSys.Instance.CheckIsEnemy);
        Until(() => Others().Count(PVPSys.Instance.CheckIsEnemy) == 1, 240);
        Press("btn_leave");
        Until(() => IsInTown);
    }

    private static IEnumerable<SceneActor> Others() => ActorManager.Instance.GetActorByType(0)!.OfType<SceneActor>().Where(actor => !actor.m_IsHero);
}
