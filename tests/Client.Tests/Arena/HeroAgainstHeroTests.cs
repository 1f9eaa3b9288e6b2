namespace Client.Tests;

public sealed class HeroAgainstHeroTests(ClientFixture client) : TownTests(client)
{
    private static QiecuoSys Duels => QiecuoSys.Instance;

    private static List<PlayerActor> Others => [.. ActorManager.Instance.GetActorByType(0)!.OfType<PlayerActor>().Where(player => !player.m_IsHero)];

    [Fact]
    public void Who_leaves_peace_and_fells_a_stranger_gets_a_bad_name_and_atones()
    {
        Enter("veteran");
        Gm("rovers");
        Assert.True(Hero!.attributeComponent.inSafeArea);
        Go(113, -12, -78);
        Until(() => Others.Count > 0);
        var stranger = Others.MinBy(other => Vector3.Distance(other.viewComponent.position, Hero!.viewComponent.position))!;
        Assert.False(PVPSys.Instance.CheckIsEnemy(stranger));
        GameActorManager.ThisInstance.ShieldAllPlayer(ShieldType.ShieldFriend);
        Assert.True(stranger.IsShield);

        Press("changePvpStateBtn");
        Until(() => stranger.attributeComponent.camp == CampType.RedCamp && !stranger.IsShield);
        Fight(stranger, () => PVPSys.Instance.m_HeroEvilValue > 0);
        Assert.True(PVPSys.Instance.m_IsPVPState);
        Assert.Equal((1, "-2%"), (PVPSys.Instance.GetHeroEvilColor(), PVPSys.Instance.GetDebuffStrByEvil(20, false)));
        Until(() => !PVPSys.Instance.m_IsInFight);

        SignOut();
        EnterAgain("veteran");
        Until(() => Showing("btn_atone") != null);
        Assert.Equal(PvpModel.Free, PVPSys.Instance.HeroPVPState);
        Press("btn_atone");
        Until(() => Showing("clean") != null);
        Assert.Equal(0, PVPSys.Instance.m_HeroEvilValue);
    }

    [Theory]
    [InlineData("veteran", 35)]
    [InlineData("adept", 60)]
    public void A_duel_is_fought_to_its_end_and_the_town_comes_back(string hero, int level)
    {
        var rival = Invite(hero, level);
        // Who wants to see nobody still sees his rival.
        GameActorManager.ThisInstance.ShieldAllPlayer(ShieldType.ShieldAll);
        Assert.True(rival.IsShield);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Fighting);
        Assert.True(PVPSys.Instance.CheckIsEnemy(rival));
        Until(() => Showing("timer") != null && TextOf("timer/label").Contains("01:5"));
        Assert.All(Others, other => Assert.Equal(other != rival, other.IsShield));
        Assert.Contains(OpenWindows(), window => window.m_currentWindowEnum == TarvoWindowEnum.play_ui_window);
        if (hero == "veteran")
        {
            Fight(rival, () => Duels.QiecuoState == TarvoQiecuoState.End);
            _client.Frames(30, 0.05);
            Assert.Equal(("You have won the duel!", true), (TextOf("valueLabel"), Showing("footLabel") != null));
        }
        Until(() => Duels.QiecuoState == TarvoQiecuoState.End, 100);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Out);
        Assert.True(rival.IsShield);
        GameActorManager.ThisInstance.ShieldAllPlayer(default);
        AssertTownIsBack();
    }

    [Fact]
    public void The_better_weapon_is_felt_but_decides_nothing()
    {
        const int Slash = 9100000, SkillLevel = 45, Sabre = 891000, Twins = 893000, Bow = 894000, FirstWithElements = 30;
        var rival = Invite("veteran", 60);
        var striker = Hero!.attributeComponent;
        striker.scenePlayerData!.m_weapon = Sabre;
        CAttackedInfo blow = new(Slash, [0, 0], 0, SkillLevel, 0, 0, 0, Slash / 10) { m_attacker = striker };
        var plain = Harm(FirstWithElements, Bow);
        Assert.InRange(Harm(FirstWithElements, Twins) / plain, 1.04, 1.2);
        Assert.InRange(Harm(FirstWithElements - 1, Bow) / plain, 0.96, 1.03);

        double Harm(int level, int other)
        {
            (striker.creatureData.m_level, rival.attributeComponent.scenePlayerData!.m_weapon) = (level, other);
            return Enumerable.Range(0, 3000).Average(_ => Math.Max(0, DamageCalculate.CalculateDamageValue(blow, rival.GetActorComponent<ActorAttackedComponent>(), out var _)));
        }
    }

    [Fact]
    public void A_duel_that_ends_before_its_first_blow_hides_nobody()
    {
        var rival = Invite("adept", 35);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Preparing);
        Settle();
        ActorManager.Instance.Destroy(rival.m_SerialID, true);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Out);
        AssertTownIsBack();
    }

    [Fact]
    public void An_accept_that_fails_ends_the_wait()
    {
        var rival = Invite("adept", 35, sends: false);
        Duels.WaitResponseFrom(rival);
        Duels.SendQiecuoAccept(rival.m_SerialID, 0);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Out, 2);
    }

    [Fact]
    public void A_page_that_closes_beside_an_open_invitation_brings_the_town_back()
    {
        var rival = Invite("adept", 35, sends: false);
        Assert.NotNull(Showing("taskOpenRoot"));
        Open(TarvoWindowEnum.Friend_ui_window);
        Duels.WaitResponseFrom(rival);
        Press(Key.Escape);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Out);
        AssertTownIsBack();
        Assert.NotNull(Showing("taskOpenRoot"));
    }

    [Fact]
    public void Who_loses_his_line_in_a_duel_reads_why_it_is_over()
    {
        Invite("veteran", 35);
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Fighting);
        _world.AreaPlug.Pull();
        Until(() => HandleErrTipsWindow.m_contentStr == "Your line broke, and the duel ended without you.");
        Until(() => Duels.QiecuoState == TarvoQiecuoState.Out);
        AssertTownIsBack();
    }

    private void AssertTownIsBack()
    {
        Settle();
        Assert.True(IsInTown);
        Assert.DoesNotContain(Others, other => other.IsShield || PVPSys.Instance.CheckIsEnemy(other));
        Assert.Contains(OpenWindows(), window => window.m_currentWindowEnum == TarvoWindowEnum.primary_ui_window);
        Assert.Equal((false, 0, ActorStateType.Idle), (Hero!.m_ActorController!.m_disableInput, Hero.attributeComponent.MinHP, Hero.StateType));
    }

    private PlayerActor Invite(string hero, int level, bool sends = true)
    {
        Enter(hero);
        Gm("rovers");
        Go(112, 64, -67);
        Until(() => Hero!.attributeComponent.InQiecuoArea && Others.Count(other => other.attributeComponent.InQiecuoArea) == 3);
        var rival = Others.MinBy(other => Math.Abs(other.attributeComponent.level - level))!;
        if (sends)
        {
            Duels.SendQiecuoInviteTo(rival.m_SerialID);
        }
        return rival;
    }

    private void Go(int map, int x, int z)
    {
        Until(() => MapMgr.Instance.CanSendMapReq);
        Gm($"map {map} {x} {z}");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == map && Math.Abs(Hero!.viewComponent.position.X - x) < 1);
        Settle();
    }

    private void Fight(SceneActor rival, Func<bool> isOver)
    {
        for (var blow = 0; blow < 100 && !isOver(); blow++)
        {
            Hero!.viewComponent.position = rival.viewComponent.position - (Hero.viewComponent.forward * 1.5f);
            Press(Key.J);
            Settle();
        }
        Assert.True(isOver());
    }
}
