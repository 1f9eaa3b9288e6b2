namespace Client.Tests;

public partial class HitTests
{
    private const int WarCry = 416003, Frozen = 416004, Silenced = 416007, Poisoned = 416010, Stunned = 416014, Doom = 416027;

    [Fact]
    public void Every_buff_of_the_fight_takes_back_what_it_changed()
    {
        var dummy = Stage(Dummies.Middle);
        var before = State();
        foreach (var row in TableLoader.Instance.All<ResBuff>().Where(row => row.ID / 1000 == 416 && row.ID != Doom))
        {
            Data(dummy).m_currentHP = Data(dummy).m_maxHP;
            Give(dummy, row.ID, Hero!);
            Assert.Contains(dummy.GetActorComponent<ActorBuffComponent>()!.GetEffectBuffs(), buff => buff.m_id == row.ID);
            Give(dummy, row.ID, dummy);
            _client.Frames(5, 0.02);
            dummy.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
            Assert.True(before == State(), $"{row.name} leaves {State()}");
        }

        string State() => string.Join(' ', [
            .. Enumerable.Range(0, CreatureAttributeType.TypeStore).Where(type => type != CreatureAttributeType.CurrentHP)
                .Select(type => (object)(Math.Round(Data(dummy).GetDoubleTotal(type), 3) + 0)),
            dummy.attributeComponent.m_isInvincible, dummy.attributeComponent.LargeSuperArmor, dummy.attributeComponent.m_damageState,
            dummy.attributeComponent.m_MaxDamgeLimit, Math.Round(dummy.viewComponent.localScale.X, 3)]);
    }

    [Theory]
    [InlineData(Stunned, Stunned)]
    [InlineData(Frozen, Stunned)]
    [InlineData(Silenced, Stunned)]
    public void Only_the_last_hold_to_end_frees(int first, int second)
    {
        var dummy = Stage(Dummies.Small);
        Give(dummy, first, dummy);
        _client.Frames(75, 0.02);
        Give(dummy, second, Hero!);
        _client.Frames(85, 0.02);
        Assert.Equal((DamageStateType.CGS_Dizziness, ActorStateType.Damage), (dummy.attributeComponent.m_damageState, dummy.StateType));
        Until(() => dummy.StateType == ActorStateType.Idle);
    }

    [Fact]
    public void On_a_shared_map_the_server_gives_buffs_and_the_hero_falls_and_rises_for_one_price()
    {
        Enter("veteran");
        Gm("nopets");
        ShenqiControlSys.Instance.last_fabao_attack_time_stamp = float.MaxValue;
        var (data, attack, shown) = (Data(Hero!), Data(Hero!).m_physicalAttack, 1f);
        Action<long, float> note = (rid, share) => shown = rid == Hero!.m_SerialID ? share : shown;
        EventSys.Instance.AddHandler(Event.UI_Msg_UpdatePlayerHP, note);
        Gm($"buff {WarCry}");
        Gm($"buff {Poisoned}");
        Until(() => data.m_physicalAttack > attack && data.m_currentHP < data.m_maxHP);

        // A click that still waits for the end of his blow is forgotten.
        Hero!.m_ActorController!.CastSkill(SkillKey.NormalAttack, false);
        _client.Frames(2);
        FightInput.Instance.WalkToPixel(new(700, 450));
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead);
        var place = Hero.viewComponent.position;
        Assert.Equal((attack, 0), (data.m_physicalAttack, shown));

        ReviveSys.Instance.MoneyRevive();
        ReviveSys.Instance.MoneyRevive();
        Until(() => Hero!.StateType == ActorStateType.Idle);
        EventSys.Instance.RemoveHandleByEventType(Event.UI_Msg_UpdatePlayerHP, note);
        Settle();
        Assert.Equal((data.m_maxHP, 1, place), (data.m_currentHP, shown, Hero.viewComponent.position));
    }

    [Fact]
    public void An_icon_shows_as_long_as_any_buff_of_its_kind_holds()
    {
        const int Chilled = 416006, Rowdy = 436501;
        var enemies = new[] { Stage(Dummies.Small).m_SerialID, Hero!.m_SerialID };
        Array.ForEach(enemies, enemy => Hero.SendActorComponentEvent(new ActorAddNetBuff(Chilled, enemy)));
        Until(() => IsShown(Chilled), 2);
        Hero.SendActorComponentEvent(new ActorNetRemoveBuffEvent(Chilled, enemies[0]));
        Settle();
        Assert.True(IsShown(Chilled));
        Hero.SendActorComponentEvent(new ActorNetRemoveBuffEvent(Chilled, enemies[1]));
        Until(() => !IsShown(Chilled), 2);

        // A bad name has no end, but it ends with the map.
        Hero.SendActorComponentEvent(new ActorNetBuffExcuteEvent(Rowdy, Hero));
        Until(() => IsShown(Rowdy), 2);
        Hero.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
        Until(() => !IsShown(Rowdy), 2);

        static bool IsShown(int buff) => OpenWindows().SelectMany(window => Below(window.Node))
            .Any(node => node.Get<BuffIcon>()?.Description.StartsWith(TableLoader.Instance.Find<ResBuff>(buff)!.detailTitle, StringComparison.Ordinal) == true);
    }

    /// <summary>Pulling the plug is no way up. A server that has forgotten all is believed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_fallen_hero_outlives_a_lost_line(bool hasServerDied)
    {
        Expect("refuses the login token");
        Enter("veteran");
        Gm("die");
        Until(() => Hero!.StateType == ActorStateType.Dead && TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.lose_ui_window));
        var entries = _world.AreaPlug.Count;
        if (hasServerDied)
        {
            _world.Restart();
        }
        else
        {
            _world.LogicPlug.Pull();
            Until(() => _world.AreaPlug.Count > entries && MapMgr.Instance.CanSendMapReq);
            _client.Frames(60);
            Assert.Equal(ActorStateType.Dead, Hero!.StateType);
            ReviveSys.Instance.ReviveInSafeZone();
        }
        Until(() => Hero!.StateType == ActorStateType.Idle && !TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.lose_ui_window));
        _client.Frames(60);
        var (hero, place) = (Hero!, _world.Server.Run(world => world.Get<Server.Places>().VisitorOf(world.Online[0])!.Position.ToMetres()));
        Assert.Equal(hero.attributeComponent.creatureData.m_maxHP, hero.attributeComponent.creatureData.m_currentHP);
        Assert.InRange((hero.viewComponent.position - place).Length(), 0, 2);
    }

    private static void Give(SceneActor target, int buff, SceneActor source) =>
        target.SendActorComponentEvent(new ActorAddBuffEvent { m_buffId = buff, m_fromActor = source, m_targetActor = target });
}
