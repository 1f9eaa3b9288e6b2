namespace Client.Tests;

public sealed class TerraceTests(ClientFixture client) : TownTests(client)
{
    private const int Terrace = 436702;

    private static bool IsOn(int map) => MapMgr.Instance is { m_ChangeMapEnd: true } maps && maps.CurrentMapID == map && Hero != null;

    [Fact]
    public void Who_fells_the_boss_of_all_servers_is_everybodys_enemy_until_he_falls_himself()
    {
        Enter("veteran");
        Gm("clock 11:00");
        // Real diamonds make up for those that he lacks.
        Gm($"item {ItemIds.BoundDiamonds} {-PackSys.Instance.GetDiamond()}");
        Open(TarvoWindowEnum.shenjiang_ui_window);
        Until(() => TextOf("state").StartsWith("He comes again", StringComparison.Ordinal));
        Press("btn_call");
        Press("btn_ok");
        Until(() => TextOf("state").StartsWith("Health", StringComparison.Ordinal));
        Press("btn_go");
        Until(() => IsOn(Terrace) && Showing("btn_leave") != null, 30);
        SceneActor? boss = null;
        Until(() => (boss = ActorManager.Instance.GetActorByType(1)!.OfType<SceneActor>()
            .FirstOrDefault(actor => actor.attributeComponent.creatureData.m_name == "The Sky General")) != null);
        Until(() => Others().Count() == 7);
        Assert.DoesNotContain(Others(), IsFoe);

        Strike(Hero!, boss!, int.MaxValue);
        Until(() => Others().All(IsFoe), 2);
        Until(() => Hunted() == "name_" + Hero!.name, 2);

        Strike(boss!, Hero!, Hero!.attributeComponent.creatureData.m_currentHP - 1);
        Until(() => Others().Count(IsFoe) == 1 && Hunted() == "name_" + Others().Single(IsFoe).name);
        var name = Others().Single(IsFoe).attributeComponent.creatureData.m_name;
        bool IsNamed() => TextOf("about").StartsWith($"Fell {name}!", StringComparison.Ordinal);
        Until(IsNamed, 2);
        // Whoever runs away is soon out of sight.
        Stand(100_00);
        Until(() => !Others().Any());
        _client.Frames(20, 0.05);
        Assert.True(IsNamed());
        Stand(-24_00);
        Until(() => Others().Any(IsFoe));
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.lose_ui_window));
        Until(() => !Others().Any(IsFoe) && Hunted() == null, 60);
        // Nobody need pay any more to get up.
        Until(() => Hero.StateType != ActorStateType.Dead && !TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.lose_ui_window), 2);
        Press("btn_leave");
        Until(() => IsInTown);
    }

    [Fact]
    public void Who_does_not_want_to_go_back_is_asked_once()
    {
        Enter("veteran");
        Gm("terrace");
        Until(() => IsOn(Terrace), 30);
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown && Showing("NoBtn") != null);
        Press("NoBtn");
        SignOut();
        EnterAgain("veteran");
        Until(() => IsInTown);
        _client.Frames(100, 0.05);
        Assert.Null(Showing("NoBtn"));
    }

    /// <summary>Where the server sees the hero.</summary>
    private void Stand(int z) => _world.Server.Run(world =>
    {
        var places = world.Get<Server.Places>();
        places.Move(places.VisitorOf(world.Find(CAccMgr.Instance.RID)!)!, new() { z = z }, 0);
    });

    private static IEnumerable<SceneActor> Others() => ActorManager.Instance.GetActorByType(0)!.OfType<SceneActor>().Where(actor => !actor.m_IsHero);

    private static bool IsFoe(SceneActor other) => other.attributeComponent.camp == CampType.RedCamp;

    /// <summary>The name under the arrow.</summary>
    private static string? Hunted() => HeadObjectSys.Instance.m_nameRoot.Children
        .SingleOrDefault(label => label.OwnActive && label.FindDeep("fx_jiantou_player") is { OwnActive: true })?.Name;

    private static void Strike(SceneActor attacker, SceneActor victim, long harm)
    {
        AttackItemInfo blow = new() { skill = new() { id = 1, step = 1 }, damages = { new DamageInfo { targetRid = victim.m_SerialID, hpChanged = harm } } };
        MapNetSys.Instance.SendMsgToPVPSrv(
            CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
            new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = attacker.m_SerialID, attackItems = { blow } } } } });
    }
}
