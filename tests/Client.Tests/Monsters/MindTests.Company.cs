/*
 * Tests actors that act on somebody's behalf or are built like heroes: followers, companions,
 * rivals, summons, war flags and a creature's own skill book. Most tests enter a dungeon, stage
 * dummies near the hero, and then run frames until distance, state or health shows the behaviour.
 * Join creates the allies for the first two tests. Singletons and event handlers outlive a test,
 * so the tests that change them put them back.
 */
namespace Client.Tests;

/// <summary>Those who belong to somebody, and those who are made like heroes.</summary>
public partial class MindTests
{
    /// <summary>
    /// These go into m_aiType and choose the behaviour; Pet also makes Join add pet data.
    /// </summary>
    private const int Fighter = 1, General = 5, Pet = 22, Escort = 24;

    [Theory]
    [InlineData(General, true)]
    [InlineData(Pet, true)]
    [InlineData(Escort, false)]
    public void A_follower_keeps_up_and_fights_if_that_is_its_kind(int aiType, bool fights)
    {
        EnterDungeon();
        var follower = Join(417140, aiType, Hero);
        // Join places the follower 9 away, so coming within 6 proves that it walked.
        Until(() => Vector3.Distance(follower.viewComponent.position, HeroPlace) < 6 && follower.StateType == ActorStateType.Idle, 5);

        var hasStruck = false;
        var foe = Dummies.Stage(Dummies.Large, 2.5f)!;
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        // One frame in the skill state is enough and ends the loop. For the escort all 100 frames
        // must pass without one, which is what its expected false rests on.
        for (var frame = 0; frame < 100 && !hasStruck; frame++)
        {
            _client.Frames(1, 0.05);
            hasStruck = follower.StateType == ActorStateType.Skill;
        }
        Assert.Equal(fights, hasStruck);

        // A follower must let go of a foe that no longer exists, not only of one that it has
        // beaten.
        ActorManager.Instance.Destroy(foe.m_SerialID, true);
        Until(() => follower.GetActorComponent<ActorAIComponent>()!.GetCurTarget() == null, 1);
    }

    /// <summary>Both take the same way to the same foe, and there stood in each other until he fell.</summary>
    [Theory]
    [InlineData(417140, General)]
    [InlineData(418050, Fighter)]
    public void Who_fights_beside_the_hero_does_not_hide_him(int id, int aiType)
    {
        const int Frames = 1200;
        EnterDungeon();
        var (friend, foe) = (Join(id, aiType, aiType == General ? Hero : null), Dummies.Stage(Dummies.Large, 8)!.attributeComponent.creatureData);
        // Starting in the hero's very place is the hardest case: the friend has to move out of him
        // by itself.
        friend.viewComponent.position = HeroPlace;
        var (hidden, blows) = (0, 0);
        // The delegate is kept in a variable so that the same one can be unregistered after the
        // loop.
        Action<PlayAttackEvent> note = _ => blows++;
        friend.RegisterComponentEvent(note);
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        for (var frame = 0; frame < Frames; frame++)
        {
            _client.Frames();
            // Refilled each frame, the foe outlasts the whole measurement, and both keep fighting
            // at the same spot.
            foe.m_currentHP = foe.m_maxHP;
            hidden += friend.viewComponent.GetDistanceToView(Hero.viewComponent, 0) < friend.viewComponent.radius ? 1 : 0;
        }
        friend.UnRegisterComponentEvent(note);
        // Without this check a friend who merely stayed away from the fight would pass the next
        // one. That one allows fewer than 300 of the 1200 frames in which the distance between the
        // two is below the friend's radius.
        Assert.True(blows >= 6, $"He strikes {blows} times.");
        Assert.True(hidden < Frames / 4, $"He stands in the hero in {hidden} of {Frames} pictures.");
    }

    [Theory]
    [InlineData(typeof(BreakImageAIAgent), "BreakImageAIState")]
    [InlineData(typeof(SJingZhouRobotAIAgent), "SJingZhouRobotAIState")]
    [InlineData(typeof(VNPVPPlayerAIAgent), "VNPVPPlayerAIState")]
    public void One_who_is_made_like_a_hero_comes_and_strikes(Type kind, string tree)
    {
        EnterDungeon();
        var row = TableLoader.Instance.Find<ResJingZhouRobot>(1001)!;
        ScenePlayerData data = new(row, SceneSys.Instance.GetSerailID(-1)) { m_pos = HeroPlace + new Vector3(0, 0, 7), m_IsCreateModelAtFirst = true };
        LimitBreakSys.Instance.ImageRid = data.m_ID;
        var rival = GameActorManager.ThisInstance.OnCreatePlayer(data)!;
        Until(() => rival.m_IsActive);
        // In the other camp he counts the hero as a foe.
        rival.attributeComponent.camp = CampType.RedCamp;
        // The test drives this agent in place of the one that he has.
        var agent = (BaseActorAIAgent)Activator.CreateInstance(kind)!;
        agent.BaseInit(rival.actorAIComponent, tree);
        rival.actorAIComponent.SetAIEnable(true);
        rival.m_animatorReady = false;
        agent.OnStartAI();
        // The battle began a second before midnight.
        SingleJingZhouBattleSys.Instance.m_startTime = (24 * 60 * 60) - 1;
        // Both values live in singletons, so they are reset even when the wait fails; otherwise
        // later tests would meet this battle's start time and rival.
        try
        {
            // The condition does the work as well: each time Until asks, the agent thinks once,
            // and the wait ends with the hero's first loss of health.
            Until(() =>
            {
                agent.BaseUpdate();
                return Hero!.attributeComponent.HPRatio < 1;
            });
        }
        finally
        {
            (SingleJingZhouBattleSys.Instance.m_startTime, LimitBreakSys.Instance.ImageRid) = (0, 0);
        }
    }

    [Fact]
    public void A_boss_at_its_cap_sends_the_oldest_summon_away_and_takes_the_rest_along()
    {
        EnterDungeon();
        var boss = Dummies.Stage(Dummies.Large, 8)!;
        var step = new CSkill(417061, 0, 1).m_callEnemyList.Single();
        // Stages a summon and hands it to the boss by event, which is what makes it his. It
        // returns the serial id, not the actor, since actors are used again after they are
        // destroyed.
        long Call()
        {
            var summon = Dummies.Stage(Dummies.Small, 5)!;
            boss.SendActorComponentEvent(new CallMonsterEvent { m_callActor = summon, m_callEnemy = step });
            Settle();
            return summon.m_SerialID;
        }
        static bool Lives(long id) => ActorManager.Instance.GetActorByID(id) != null;

        // The first is gone by then, and its actor is free for another.
        var first = Call();
        ActorManager.Instance.Destroy(first, true);
        // The stranger may get the actor that the first summon had. A boss who remembered actors
        // and not ids would send it away with his own.
        var stranger = Dummies.Stage(Dummies.Small, 3)!.m_SerialID;
        long[] summons = [Call(), Call(), Call()];
        // Two summons may live at once: the third call removes the oldest of the three, and the
        // stranger, who was never called, stays.
        Assert.Equal([true, false, true, true], summons.Prepend(stranger).Select(Lives));
        ActorManager.Instance.Destroy(boss.m_SerialID, true);
        Settle();
        Assert.Equal([true, false, false, false], summons.Prepend(stranger).Select(Lives));
    }

    [Fact]
    public void Two_war_flags_mark_their_owner_until_he_has_left_both()
    {
        const int Flag = 417152;
        GoHunting();
        List<string> news = [];
        Action enter = () => news.Add("enters"), leave = () => news.Add("leaves");
        EventSys.Instance.AddHandler(Event.UI_Msg_EnterWarFlagRange, enter);
        EventSys.Instance.AddHandler(Event.UI_Msg_LeaveWarFlagRange, leave);
        var start = HeroPlace;
        foreach (var ahead in (int[])[2, 8])
        {
            Dummies.Stage(Flag, ahead)!.attributeComponent.m_createMonsterData!.m_OwnerInfo = new() { rid = CAccMgr.Instance.RID };
        }
        // The flags stand at 2 and 8. From 0 both are in reach; from 15 the nearer is 7 away and
        // the other 13, so one counts; from 22 even the nearer is 14 away.
        foreach (var (ahead, flags) in ((int, int)[])[(0, 2), (15, 1), (22, 0)])
        {
            Hero!.viewComponent.position = start + new Vector3(0, 0, ahead);
            Until(() => Hero.viewComponent.warFlagNum == flags, 3);
        }
        EventSys.Instance.RemoveHandleByEventType(Event.UI_Msg_EnterWarFlagRange, enter);
        EventSys.Instance.RemoveHandleByEventType(Event.UI_Msg_LeaveWarFlagRange, leave);
        // Only the first flag entered and the last one left are announced, so the step from two
        // flags to one adds no news.
        Assert.Equal(["enters", "leaves"], news);
    }

    [Fact]
    public void A_creature_has_a_skill_book_of_its_own()
    {
        const int Blade = 1;
        Enter("new");
        // The lowest id for the blade's first key is the skill that the book is given; the others
        // of that weapon stay unlearnt.
        var lowest = TableLoader.Instance.All<ResCombo>().Where(row => row.NeedWeapon == Blade && row.Key == "1").Min(row => row.SkillID);
        var book = new Node("creature").Add<MonsterComboSkill>();
        book.Init([new SkillInfo { id = lowest, lev = 4 }], null);
        // A skill that was not handed to Init can still be looked up by its key, but at level 0.
        Assert.Equal((4, 0), (book.m_skillMgr.GetSkillLvById(lowest), book.m_skillMgr.GetSkillByWeaponAndKey(Blade, "2")!.m_level));
        Assert.Equal(lowest, book.m_comboMgr.GetComboByWeaponAndKey(Blade, "1", 2)!.m_skillID);

        SCLevupSkillRsp reply = new();
        reply.info.Add(new() { id = lowest, lev = 5 });
        book.m_skillMgr.SkillLevelUp(reply);
        // Reading the skill that has just risen also clears it, so the second call gives 0.
        Assert.Equal([5, lowest, 0], [book.m_skillMgr.GetSkillById(lowest)!.m_level, book.m_skillMgr.GetJustLvlUpedSkillId(),
            book.m_skillMgr.GetJustLvlUpedSkillId()]);
        // The time grows only while frames run, which shows that the book is updated as a
        // component of its node.
        Until(() => book.m_skillMgr.m_addPointTime > 0);
        book.Node.Destroy();
    }

    /// <summary>Makes one of the hero's own side, a little off.</summary>
    private static NPCActor Join(int id, int aiType, SceneActor? leader)
    {
        // The ally is of level 60 and takes the hero's camp, so the two do not fight each other.
        // The leader may be null for one who fights on his own.
        MonsterData data = new(id, 60) { m_aiType = aiType };
        return GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_monsterData = data,
            m_PrefabID = (uint)data.m_ID,
            m_SerialID = SceneSys.Instance.GetSerailID(data.m_ID),
            m_Position = HeroPlace + new Vector3(-9, 0, 0),
            m_campType = Hero!.attributeComponent.camp,
            m_pointType = PointType.PT_CardCreature,
            m_parent = leader,
            m_petData = aiType == Pet ? new(new tarvo.PetInfo(), CAccMgr.Instance.RID, "") : null,
        })!;
    }
}
