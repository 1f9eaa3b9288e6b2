namespace Client.Tests;

public sealed class CastingTests(ClientFixture client) : TownTests(client)
{
    private const int Blade = 1, Staff = 2, Twins = 3, Bow = 4, Shield = 5;

    private readonly List<PlayAttackEvent> _casts = [];
    private readonly List<long> _struck = [];

    private static ActorPlayerComponent Cooldowns => Hero!.GetActorComponent<ActorPlayerComponent>()!;

    private static Rage Rage => ((PlayerData)Hero!.attributeComponent.creatureData).m_rage;

    private IEnumerable<int> Cast => _casts.Select(cast => cast.m_CurrentCombo.m_id);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Every_skill_plays_to_its_end_and_lands_its_hits_at_any_frame_rate(int series)
    {
        Arm(series);
        var (place, turn) = (Hero!.viewComponent.position, Hero.viewComponent.rotation);
        foreach (var row in TableLoader.Instance.All<SkillDetail>().Where(row => row.NeedWeapon == series && row.stage == 0))
        {
            var hits = ((double[])[1 / 60.0, 1 / 20.0]).Select(frame =>
            {
                (Hero.viewComponent.position, Hero.viewComponent.rotation) = (place, turn);
                Hero.SendActorComponentEvent(new ActorRemoveBuffEvent(ActorRemoveBuffEvent.ClearAllBuffFlag));
                // It is too large to be thrown out of reach.
                var dummy = Stage(Dummies.Giant, 3.2f);
                _struck.Clear();
                Start(CComboMgr.GetComboBySkillLs(null, series, TableLoader.Instance.Find<ResSkill>(row.ID)!.key)!);
                _client.Frames((int)(3.8 / frame), frame);
                Assert.True(Hero.StateType == ActorStateType.Idle, $"{row.Name} goes on");
                ActorManager.Instance.Destroy(dummy.m_SerialID, false);
                return _struck.Count;
            }).ToArray();
            Assert.True(hits[0] == hits[1] && hits[0] > 0 == row.BaseDamage > 0, $"{row.Name} hits {hits[0]} and {hits[1]} times");
            Assert.Equal((0, 1f), (CFXHandle.m_attackFxCount, Clock.TimeScale));
        }
    }

    [Fact]
    public void The_attack_key_chains_four_blows_and_a_skill_cuts_in()
    {
        Arm(Blade);
        Stage(Dummies.Giant, 3);
        while (_casts.Count < 5)
        {
            Tap(Key.J);
        }
        Assert.Equal([910000, 910010, 910020, 910030, 910000], Cast);
        Tap(Key.K);
        Assert.Equal(910100, Cast.Last());
        Tap(Key.Space);
        Assert.Equal(911000, Cast.Last());
    }

    [Fact]
    public void A_held_key_strikes_on_but_no_key_acts_behind_a_page()
    {
        Arm(Blade);
        RawInput.Current.Set(Key.J, true);
        _client.Frames();
        RawInput.Current.BeginFrame();
        Until(() => _casts.Count == 4, 5);
        Open(TarvoWindowEnum.packsack_main_ui_window, 2);
        Until(() => Hero!.StateType == ActorStateType.Idle, 5);
        RawInput.Current.Set(Key.J, false);
        var (place, casts) = (Hero!.viewComponent.position, _casts.Count);
        Array.ForEach([Key.W, Key.J, Key.K, Key.Space], Press);
        Assert.Equal((place, casts), (Hero.viewComponent.position, _casts.Count));
    }

    [Fact]
    public void More_frames_bring_no_more_blows()
    {
        Arm(Blade);
        Stage(Dummies.Giant, 3);
        var blows = ((int[])[20, 144]).Select(rate =>
        {
            RawInput.Current.Set(Key.J, true);
            _client.Frames();
            RawInput.Current.BeginFrame();
            _casts.Clear();
            _client.Frames(100 * rate, 1.0 / rate);
            Press(Key.J);
            Until(() => Hero!.StateType == ActorStateType.Idle);
            return _casts.Count;
        }).ToArray();
        Assert.InRange(blows[1] / (float)blows[0], 0.97f, 1.03f);
    }

    [Fact]
    public void From_afar_the_attack_rushes_up_to_the_enemy_and_stops_there()
    {
        Arm(Blade);
        var dummy = Stage(Dummies.Large, 5);
        Tap(Key.J);
        Until(() => Hero!.StateType == ActorStateType.Idle);
        Assert.Equal([910050], Cast);
        Assert.Equal([dummy.m_SerialID], _struck);
        Assert.InRange(Vector3.Dot(dummy.viewComponent.position - Hero!.viewComponent.position, Hero.viewComponent.forward), 0.5f, 2.2f);
    }

    [Theory]
    [InlineData(0.05, 0.4f)]
    [InlineData(2, 1)]
    public void A_charge_is_as_strong_as_it_was_held_and_then_cools_down(double held, float strength)
    {
        Arm(Blade);
        Hero!.m_ActorController!.CastSkill("2", false);
        _client.Frames((int)(held * 60), 1 / 60.0);
        Hero.m_ActorController.CastSkill("2", true);
        Until(() => Hero.StateType == ActorStateType.Idle);
        Assert.Equal((910220, true, strength), (Cast.Last(), _casts[^1].m_isChargeSkill, _casts[^1].m_chargePercent));
        Assert.False(Cooldowns.CheckSkillCD("2"));
        Until(() => Cooldowns.CheckSkillCD("2"), 10);
    }

    [Theory]
    [InlineData(9100000, 3.5f, 0, true)]
    [InlineData(9100000, 3.8f, 0, false)]
    [InlineData(9100000, 0.4f, 2, true)]
    [InlineData(9100000, -0.1f, 2, false)]
    [InlineData(9100200, 4, 1.3f, true)]
    [InlineData(9100200, 2, 1.5f, false)]
    [InlineData(9100200, -0.2f, 0, false)]
    [InlineData(9104000, -3, 0, true)]
    [InlineData(9104000, -3.3f, 0, false)]
    public void Sectors_rectangles_and_circles_reach_to_the_edge_of_a_body(int damage, float ahead, float right, bool isHit)
    {
        Arm(Blade);
        Stage(Dummies.Small, ahead, right);
        Hero!.SendActorComponentEvent(new QueueEffectEvent(new CAttackedInfo(damage, [0, 50], 0, 1, 0, 0, 0, 0)));
        Settle();
        Assert.Equal(isHit ? 1 : 0, _struck.Count);
    }

    [Fact]
    public void Rage_grows_within_its_limits_and_not_before_its_level()
    {
        Enter("new");
        MonsterData monster = new(Dummies.Small, 1);
        Rage.DealRage(monster, 1, 1);
        Assert.Equal(0, Rage.GetValue());
        Gm("level 8");
        Rage.DealRage(monster, 1, 1);
        Rage.DealRage(monster, monster.m_maxHP, 2);
        Assert.Equal(4 + 60, Rage.GetValue());
        Rage.SetBuffConstantValue(0.5f, false);
        var hero = Hero!.attributeComponent.creatureData;
        Rage.DealRage(hero, hero.m_maxHP, 1);
        Assert.Equal(64 + 750, Rage.GetValue());
        Rage.DealRage(hero, hero.m_maxHP, 1);
        Assert.Equal(1000, Rage.GetValue());
    }

    [Fact]
    public void The_weapons_change_in_two_halves_and_signing_out_ends_slow_motion()
    {
        Arm(Blade);
        List<bool> halves = [];
        Hero!.RegisterComponentEvent<ActorBattleChangeWeaponEvent>(change => halves.Add(change.IsStart));
        Start(CComboMgr.GetComboBySkillLs(null, Blade, SkillKey.ChangeWeapon1)!);
        Until(() => Hero.StateType == ActorStateType.Idle, 1);
        Assert.Equal([true, false], halves);
        Assert.Equal(Bow, EquipSys.Instance.GetCurMainWeaponSet());
        EquipSys.Instance.ReqSwapWeapon_noWaitSvr(WeaponSwapType.Normal, null, 1);
        Settle();

        Start(CComboMgr.GetComboBySkillLs(null, Blade, SkillKey.Skill02)!);
        Until(() => Clock.TimeScale < 1, 2);
        SignOut();
        Assert.Equal((1, 0), (Clock.TimeScale, CFXHandle.m_attackFxCount));
    }

    [Fact]
    public void The_bow_stores_three_volleys_also_once_it_is_advanced()
    {
        Arm(Bow);
        PSkillSys.Instance.GetSkillByWeaponAndBtnKey(PSkillSys.Instance.m_weaponList, Bow, "1")!.m_adv = 1;
        Cooldowns.RefreshSkill(default);
        for (var i = 0; i < 4; i++)
        {
            Tap(Key.K);
            Until(() => Hero!.StateType == ActorStateType.Idle);
        }
        Assert.Equal(3, _casts.Count);
        Until(() => Cooldowns.m_coolDownSkillDic["1"] is { m_state: SkillCDState.Full, m_leftEnergy: 3 }, 18);
    }

    [Fact]
    public void Lightning_jumps_to_each_enemy_once()
    {
        Arm(Staff);
        long[] all = [.. Enumerable.Range(0, 5).Select(i => Stage(Dummies.Large, 4 + i, (i % 2 * 3) - 1.5f).m_SerialID)];
        Tap(Key.K);
        _client.Frames(120, 1 / 60.0);
        Assert.Equal(all.Order(), _struck.Order());
    }

    /// <summary>They hurt by what their effects touch, and those come after the seal's blow.</summary>
    [Theory]
    [InlineData(Blade, 910800)]
    [InlineData(Bow, 940200)]
    [InlineData(Shield, 950600)]
    public void The_seal_strikes_and_takes_nothing_from_what_its_owner_does(int series, int skill)
    {
        Arm(series);
        var (enemy, other) = (Stage(Dummies.Giant, 3.2f), Stage(Dummies.Large, 3.2f, 12));
        Start(CComboMgr.GetComboBySkillLs(null, series, TableLoader.Instance.Find<ResSkill>(skill)!.key)!);
        _client.Frames(12, 1 / 60.0);
        Assert.True(ShenqiControlSys.Instance.PlayFabaoAttack(Hero, other));
        var logic = Hero!.GetActorComponent<ActorFightLogicComponent>()!;
        Assert.Equal((skill, true), (logic.CurSkill!.m_id, logic.GetSkillSuperArmor()));
        Until(() => _struck.Contains(other.m_SerialID) && _struck.Contains(enemy.m_SerialID), 4);
    }

    [Fact]
    public void The_shadow_step_ends_behind_the_enemy()
    {
        Arm(Twins);
        var dummy = Stage(Dummies.Large, 6).viewComponent;
        Tap(Key.L);
        Until(() => _struck.Count > 0, 2);
        Assert.Equal(!PositionMoveHandle.CanMoveToTargetPos(dummy.position - dummy.forward),
            Vector3.Dot(Hero!.viewComponent.position - dummy.position, dummy.forward) < 0);
    }

    /// <summary>Its last blow also stuns, whom the one before has thrown up.</summary>
    [Fact]
    public void Who_survives_the_great_skill_comes_down_with_its_end()
    {
        const int FirstDungeon = 1010201;
        Enter("veteran");
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(FirstDungeon, false), null, false);
        Until(() => MapMgr.Instance.isSingleFuben() && MapMgr.Instance.m_ChangeMapEnd);
        Take(Shield);
        var dummy = Stage(Dummies.Small, 3);
        dummy.attributeComponent.creatureData.m_maxHP = dummy.attributeComponent.creatureData.m_currentHP = long.MaxValue / 2;
        Rage.SetValue(1000);
        Hero!.m_ActorController!.CastSkill(SkillKey.Peerless, false);
        Until(() => Hero.attributeComponent.IsInPeerless, 3);
        Until(() => !Hero.attributeComponent.IsInPeerless, 5);
        Assert.Equal((DamageStateType.CGS_Dizziness, 0), (dummy.attributeComponent.m_damageState, dummy.m_ActorController!.height));
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(1.2)]
    [InlineData(2.4)]
    [InlineData(5)]
    public void Whenever_the_peerless_skill_ends_all_is_as_before(double seconds)
    {
        Arm(Blade);
        Cast();
        Assert.Equal(ActorStateType.Idle, Hero!.StateType);
        Rage.SetValue(1000);
        Cast();
        _client.Frames((int)(seconds * 60), 1 / 60.0);
        Assert.Equal(seconds is > 1 and < 3, Hero.attributeComponent.IsInPeerless && !Surroundings.Scene.Fog);
        Hero.SendActorComponentEvent(new ClearAttackEvent(true, -1));
        // Another player's skill ends his camera too.
        EventSys.Instance.AddEventNow(Event.CullingCameraEnd);
        Settle();
        var hero = Hero.attributeComponent;
        Assert.Equal((0, false, false, true, 1), (Rage.GetValue(), hero.IsInPeerless, hero.LargeSuperArmor, Surroundings.Scene.Fog, Clock.TimeScale));
        Assert.True(FollowCamera.m_Camera!.Enabled && Hero.viewComponent.m_AnimationContext.GetAnimatorSpeed() > 0);
        hero.LargeSuperArmor = true;
        Assert.True(hero.LargeSuperArmor);

        // In town no key leads to it.
        void Cast()
        {
            Hero!.m_ActorController!.CastSkill(SkillKey.Peerless, false);
            _client.Frames(2);
        }
    }

    [Fact]
    public void Skills_come_with_the_level_and_grow_at_once()
    {
        Enter("new");
        Assert.Null(Combo("2"));
        Gm("level 3");
        Assert.Equal(1, Combo("2")?.m_level);
        Assert.Null(Combo("3"));
        SignOut();
        EnterAgain("new");
        Until(() => IsInTown && Combo("2") != null);

        var book = PSkillSys.Instance;
        book.GetSkillInfoById(Combo("1")!.m_skillID)!.lev = 3;
        CComboMgr.RefreshData(book.m_weaponList);
        Assert.Equal(3, Combo("1")!.m_skill!.m_stepLevel);

        static CCombo? Combo(string key) => CComboMgr.GetComboByWeaponAndKey(
            PSkillSys.Instance.m_weaponList, EquipSys.Instance.GetCurMainWeaponSet(), key, 0, CComboMgr.Self, false);
    }

    [Fact]
    public void Casts_travel_both_ways_and_unknown_ones_are_ignored()
    {
        Arm(Blade);
        using Peer other = new(_world.Server, "other");
        var id = other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide")).body!.accInfoRsp.rid;
        var place = Hero!.viewComponent.srvPosition;
        other.Enter(112, place.x + 200, place.z);
        Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true, viewComponent.LoadState: ActorLoadState.Ready });
        var guest = (PlayerActor)ActorManager.Instance.GetActorByID(id)!;

        Tap(Key.K);
        Settle();
        Assert.Contains(other.Area.Pushes, push => push.body?.viewActStateRsp?.skill?.comboId == 910100);

        Tell(12345);
        Assert.Equal(ActorStateType.Idle, guest.StateType);
        Tell(430811);
        Assert.Equal(ActorStateType.Idle, guest.StateType);
        Tell(910300);
        Assert.Equal(910300, (guest.ActiveState as SkillState)?.CurrentCombo?.m_skillID);
        // His seal strikes meanwhile, and his blow goes on.
        Assert.Single(Effects());
        Tell(430811);
        Assert.Single(Effects());
        Until(() => guest.StateType == ActorStateType.Idle, 7);

        IEnumerable<ActorEffectController> Effects() => guest.gameObject!.GetAllBelow<ActorEffectController>().Where(effect => effect.SkillSeq > 0);

        void Tell(int combo)
        {
            var at = guest.viewComponent.position;
            CSActivityViewActState state = new()
            {
                stateId = ActorStateType.Skill,
                skill = new() { comboId = combo, skillId = 1, skillLevel = 1, isClearEffect = true },
                damage = new() { posX = at.X, posY = at.Y, posZ = at.Z },
            };
            other.Area.Ask(CS_CMD.CS_LOGIC_CMD_ACT_STATE, new() { viewActStateReq = state });
            Settle();
        }
    }

    private void Arm(int series)
    {
        Enter("veteran");
        Gm("nopets");
        Take(series);
    }

    private void Take(int series)
    {
        ShenqiControlSys.Instance.last_fabao_attack_time_stamp = float.MaxValue;
        Hero!.SendActorComponentEvent(new ActorChangeWeaponEvent(new() { weapon = 890000 + (series * 1000) }));
        PSkillSys.Instance.RefreshData(PSkillSys.Instance.m_weaponList, null, series);
        Hero.RegisterComponentEvent<PlayAttackEvent>(_casts.Add);
        Settle();
    }

    private NPCActor Stage(int id, float ahead, float right = 0)
    {
        var dummy = Dummies.Stage(id, ahead, right)!;
        dummy.RegisterComponentEvent<HitEvent>(Note);
        dummy.ActorDestroyEvent.RegisterHandler(() => dummy.UnRegisterComponentEvent<HitEvent>(Note));
        Until(() => dummy.m_IsActive && dummy.m_animatorReady);
        return dummy;

        void Note(HitEvent hit) => _struck.Add(dummy.m_SerialID);
    }

    private static void Start(CCombo combo)
    {
        Rage.SetValue(1000);
        Cooldowns._RefreshSkill(default);
        (SkillEvent.Default.m_Combo, SkillEvent.Default.IsRelease) = (combo, false);
        Hero!.SendStateEvent(SkillEvent.Default);
    }

    private void Tap(Key key)
    {
        foreach (var isHeld in (bool[])[true, false])
        {
            RawInput.Current.Set(key, isHeld);
            _client.Frames(1, 0.02);
            RawInput.Current.BeginFrame();
        }
    }
}
