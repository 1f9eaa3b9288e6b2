/*
 * Puts somebody else near the hero and checks what the client makes of him. Usually the hero
 * enters, the server stages a second player, and a Peer with that player's id enters the same map
 * close by. The Peer's commands go to the server, and their effect is read from the actor that the
 * client's ActorManager keeps under the same id. That takes a number of frames, so the tests wait
 * with Until before they look. Some tests push a message from the server or hand it to SyncSys
 * directly, where its timing or content matters.
 */
namespace Client.Tests;

public sealed class StrangerTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void What_is_known_of_another_player_follows_him()
    {
        const int RenameCard = 100150;
        Enter("adept");
        var id = _world.Server.Stage(Server.StagedHero.New, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 200, Hero.viewComponent.srvPosition.z);
        // Looks the actor up anew at each call, and gives null until the client has made him.
        SceneActor? Friend() => ActorManager.Instance.GetActorByID(friend.Id) as SceneActor;
        Until(() => Friend() != null);

        friend.Gm("level 35");
        // The rename is asked for with isItem, so the card has to be his before the request goes
        // out.
        friend.Gm($"item {RenameCard} 1");
        friend.Do(CS_CMD.CS_LOGIC_CMD_RENAME, new() { RenameReq = new() { name = "Moon", isItem = true } });
        // The name is kept both by the actor and by his scene data, and both have to follow.
        Until(() => Friend()!.attributeComponent.level == 35 && Friend()!.name == "Moon" && Friend()!.attributeComponent.scenePlayerData!.m_name == "Moon");
    }

    [Fact]
    public void The_light_of_his_gems_shines_round_him_until_he_takes_them_out()
    {
        Enter("veteran");
        Assert.NotNull(HaloOf(Hero!));
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 200, Hero.viewComponent.srvPosition.z);
        // The actor can be known before his model is there, so the wait asks for an active one
        // first.
        Until(() => ActorManager.Instance.GetActorByID(id) is { m_IsActive: true } actor && HaloOf(actor) != null);

        // The gems of a slot count only while a piece is worn there.
        friend.Do(CS_CMD.CS_LOGIC_CMD_EQUIP_DOWN, new() { equipDownReq = new() { pos = 1 } });
        // The friend takes his piece off by a raw request and the hero by the client's own system.
        // The wait ends only when both lights are out.
        EquipSys.Instance.ReqTakeOffEquip((EquipPos)1, null);
        Until(() => HaloOf(ActorManager.Instance.GetActorByID(id)!) == null && HaloOf(Hero!) == null);
        // The latest push names the piece that came back from slot 1, with the case id that is
        // needed to put it on again.
        var piece = friend.Heard(CS_CMD.SC_LOGIC_CMD_EQUIP_GET_PUSH)[^1].equipGetPush.cases[0];
        friend.Do(CS_CMD.CS_LOGIC_CMD_EQUIP_CLOTH, new() { equipEquipsReq = new() { id = new() { equip_id = piece.id, case_id = piece.case_id }, pos = 1 } });
        Until(() => HaloOf(ActorManager.Instance.GetActorByID(id)!) != null);

        // It goes with him, on foot and on his mount.
        friend.Gm("mount 101");
        friend.Do(CS_CMD.CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 101 } });
        Until(() => ((SceneActor)ActorManager.Instance.GetActorByID(id)!).viewComponent.RideMount);
        ActorManager.Instance.DestroyOnlyModel(ActorManager.Instance.GetActorByID(id)!);
        // The light would be left among the roots of the scene if it were detached from the model
        // and not cleared away with it.
        Assert.DoesNotContain(Scenes.Active.Roots, static node => node.Active && node.Name.Contains("fx_halo"));
        friend.Do(CS_CMD.CS_LOGIC_CMD_MOUNT_DOWN);
        // Dropping the model left him without one, so this waits for the new model and for the
        // light on it.
        Until(() => ActorManager.Instance.GetActorByID(id) is { m_IsActive: true } actor && HaloOf(actor) != null);

        // The piece stays on this time, so the light can go out only because the gems are gone.
        friend.Do(CS_CMD.CS_LOGIC_CMD_FUWEN_EQUIP_DOWN, new() { fuwenEquipDownReq = new() { pos = 1, is_all = 1 } });
        Until(() => HaloOf(ActorManager.Instance.GetActorByID(id)!) == null);

        // Counts only an active direct child of the model. It needs a model to look at, so after
        // one was dropped the wait checks m_IsActive first.
        static Node? HaloOf(BaseSceneActor actor) => actor.gameObject!.Children.FirstOrDefault(part => part.Active && part.Name.Contains("fx_halo"));
    }

    [Fact]
    public void Who_leaves_the_sight_as_a_blow_holds_him_moves_when_he_is_back()
    {
        Enter("adept");
        var id = _world.Server.Stage(Server.StagedHero.New, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 200, Hero.viewComponent.srvPosition.z);
        Until(() => ActorManager.Instance.GetActorByID(friend.Id) is { m_IsActive: true });
        var actor = (SceneActor)ActorManager.Instance.GetActorByID(friend.Id)!;
        var animation = actor.viewComponent.m_AnimationContext;
        // The pause stands for the hold of a blow. Idle is asked for while he is out of sight, and
        // when he is back the animator has to run at speed 1 instead of staying held.
        animation.PauseAnimation();
        actor.NotifyOutSight();
        animation.PlayPlayerIdle(1);
        actor.NotifyInSight();
        Assert.Equal(1, animation.GetAnimatorSpeed());

        // Nor is the blow held for good when he needs another model meanwhile.
        animation.PauseAnimation();
        // Kept here because the actor gives the model up in the next call, and the check below is
        // about the old one.
        var model = actor.gameObject!;
        ActorManager.Instance.DestroyOnlyModel(actor);
        // Whoever gets it in this frame adds what makes it clickable, and keeps that.
        Assert.Null(model.Get<ButtonMessage>());
        // This resume arrives while the actor is without the old model; the speed of 1 has to hold
        // for the one he gets next.
        animation.ResumeAnimation();
        Until(() => actor.m_IsActive);
        Assert.Equal(1, animation.GetAnimatorSpeed());
    }

    [Fact]
    public void The_hero_stays_where_he_is_when_somebody_else_falls_out_of_the_world()
    {
        Enter("adept");
        var id = _world.Server.Stage(Server.StagedHero.New, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 200, Hero.viewComponent.srvPosition.z);
        Until(() => ActorManager.Instance.GetActorByID(id) is { m_IsActive: true });
        Settle();
        // The hero's place is taken from the server before the fall, since a position wrongly
        // reported for him would show up there.
        var (view, before) = (((SceneActor)ActorManager.Instance.GetActorByID(id)!).viewComponent, HeroOnServer());
        view.position -= 100 * Vector3.UnitY;
        // The fall was 100 deep, so a height above -50 tells that he was brought back up. Settling
        // afterwards gives a wrong report time to reach the server before the comparison.
        Until(() => view.position.Y > -50);
        Settle();
        Assert.Equal(before, HeroOnServer());

        Vector3 HeroOnServer() => _world.Server.Run(world => world.Get<Server.Places>().VisitorOf(world.Find(CAccMgr.Instance.RID)!)!.Position.ToMetres());
    }

    [Fact]
    public void Two_who_stand_side_by_side_see_each_others_names()
    {
        Enter("adept");
        var id = _world.Server.Stage(Server.StagedHero.New, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 60, Hero.viewComponent.srvPosition.z);
        // Finds the first label that contains the name and climbs to the panel around it, whose
        // alpha decides how visible the name is. Gives null while there is no such label.
        static Panel? NameOf(string who) =>
            HeadObjectSys.Instance.m_nameRoot.GetAllBelow<Label>().Find(label => label.Text.Contains(who))?.Node.GetAbove<Panel>();
        Until(() => NameOf("Sun") != null);
        // 40 frames of 0.05 are two seconds, time for a change of alpha to run its course.
        _client.Frames(40, 0.05);
        Assert.Equal((1, 1), (NameOf("Sun")!.Alpha, NameOf(Hero.name)!.Alpha));
    }

    [Fact]
    public void What_walks_unseen_has_gone_on_when_the_hero_comes_near()
    {
        const int Cart = 438501, Seq = 990001;
        const float Speed = 4, SecondsBefore = 5, Seconds = 10;
        Enter("adept");
        // The cart walks towards smaller z at 4 per second and is said to have set out 5 seconds
        // ago. Starting 20 ahead in z, it is about level with the hero by now, 30 to his side. Its
        // way of 80 takes 20 seconds, so it does not arrive while the test watches.
        var start = Hero!.viewComponent.position + new Vector3(30, 0, Speed * SecondsBefore);
        SCAImonsterMove walk = new()
        {
            seq = Seq,
            posNow = new(start, 0),
            speed = (int)(Speed * 100),
            time = (_client.Time.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0) - SecondsBefore,
            path = { new(start - new Vector3(0, 0, 80), 0) },
        };
        Announce(walk);
        // So far away it has a model, which is switched off.
        Until(() => ActorManager.Instance.GetActorByID(Seq) is { gameObject: { Active: false } });
        var view = ((SceneActor)ActorManager.Instance.GetActorByID(Seq)!).viewComponent;
        _client.Frames((int)(Seconds / 0.05f), 0.05);
        // It has to be 4 × (5 + 10) = 60 along its way although nobody saw it. The 8 on top allow
        // for the time spent waiting for the actor.
        Assert.InRange(start.Z - view.position.Z, Speed * (SecondsBefore + Seconds), Speed * (SecondsBefore + Seconds + 2));

        // A body makes no steps for the time before.
        var (place, frames) = (view.position, 0);
        // The cart comes into sight here, and the condition below counts the frames until its
        // model is switched on. From then on it may cover only what those frames allow: with one
        // frame counted, at most 4 × 5 × 0.05 = 1. A jump to make up for lost time would exceed
        // that.
        Hero.viewComponent.position = place + new Vector3(8, 0, 0);
        Until(() => ++frames > 0 && ActorManager.Instance.GetActorByID(Seq)!.m_IsActive);
        _client.Frames(3, 0.05);
        Assert.InRange(place.Z - view.position.Z, 0.1f, Speed * (frames + 4) * 0.05f);

        // The line was lost, and it has turned round meanwhile.
        place = view.position;
        Announce(new()
        {
            seq = Seq,
            posNow = new(place, 0),
            speed = walk.speed,
            time = _client.Time.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0,
            path = { new(start, 0) },
        });
        // The new way leads back towards the start and begins now, so one second has to bring it
        // between 2 and 4.8 towards larger z.
        _client.Frames(20, 0.05);
        Assert.InRange(view.position.Z - place.Z, Speed / 2, Speed * 1.2f);

        // Pushes the walk to the hero alone. With the same seq the second call concerns the cart
        // that is already there, and its position is taken from the walk so that the two agree.
        void Announce(SCAImonsterMove way)
        {
            AImonster cart = new()
            {
                id = Cart,
                seq = Seq,
                p_type = 1,
                max_hp_coef = 1,
                AImonsterMove = way,
                info = new() { hp = 1, pos = way.posNow, rotation = new(), level = 1, difficult = 1 },
            };
            _world.Server.Run(world => world.Find(CAccMgr.Instance.RID)!.PushArea(
                CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH, new() { AImonsterList = new() { info = { cart } } }));
        }
    }

    [Fact]
    public void TheFallenLiesThoughWordOfHisLastBlowComesLate()
    {
        Enter("adept");
        var id = _world.Server.Stage(Server.StagedHero.Adept, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 200, Hero.viewComponent.srvPosition.z);
        Until(() => ActorManager.Instance.GetActorByID(id) is { m_IsActive: true });
        var actor = (SceneActor)ActorManager.Instance.GetActorByID(id)!;
        // Looked up from the hero's own skills, which serve for the friend because both are staged
        // as adepts.
        var step = CComboMgr.GetComboByWeaponAndKey(Hero.attributeComponent.creatureData.m_skill_tree_list, 1, SkillKey.NormalAttack, 0, CComboMgr.Self, false)!;
        // Goes straight to SyncSys, so the test alone decides whether word of the blow comes
        // before or after word of the death.
        void Strike() => SyncSys.Instance.OnPlayerState(new()
        {
            rid = id,
            stateId = ActorStateType.Skill,
            skill = new() { comboId = step.m_id, skillId = step.m_comboIndex, skillLevel = step.m_level },
            damage = new(),
        });

        Strike();
        Assert.Equal(ActorStateType.Skill, actor.StateType);
        // It is as strong as his own client reckons it.
        var blows = ((CCombo[])[step, ((SkillState)actor.ActiveState!).CurrentCombo!]).Select(cast => cast.m_skill!.m_attckedInfoList[0]);
        Assert.Single(blows.Select(blow => (blow.m_stepLevel, blow.m_attInfo.m_damageCoef)).Distinct());
        Until(() => actor.StateType == ActorStateType.Idle);

        // A new weapon forgets who waits for the end of the blow.
        Strike();
        actor.viewComponent.m_AnimationContext.ResumeBeforeAnimation();
        Until(() => actor.StateType == ActorStateType.Idle);

        Strike();
        // Death arrives in the middle of a blow and has to end it. The strike after it is the late
        // one and must not bring him back to his feet.
        SyncSys.Instance.OnActorDead(new() { diePush = new() { list = { new() { seq = id } } } });
        Assert.Equal(ActorStateType.Dead, actor.StateType);
        Strike();
        Assert.Equal(ActorStateType.Dead, actor.StateType);
        // The new model has to take over the state Dead instead of starting in Idle.
        ActorManager.Instance.DestroyOnlyModel(actor);
        Until(() => actor.m_IsActive);
        Assert.Equal(ActorStateType.Dead, actor.StateType);
    }

    /// <summary>Also where a unit of the interface is no whole number of pixels.</summary>
    [Theory]
    [InlineData(1366, 768)]
    [InlineData(1600, 900)]
    [InlineData(1920, 1080)]
    public void The_name_of_who_stands_beside_the_hero_comes_to_rest_above_his(int width, int height)
    {
        // The screen size is shared by the whole client, so it is put back in the finally block
        // even when a check fails.
        var before = App.ScreenSize;
        App.Resize(width, height);
        try
        {
            Enter("veteran");
            using Peer other = new(_world.Server, "other");
            var id = other.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Yide")).body!.accInfoRsp.rid;
            var place = Hero!.viewComponent.srvPosition;
            other.Enter(112, place.x + 30, place.z);
            Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { m_IsActive: true, viewComponent.LoadState: ActorLoadState.Ready });
            // The names get 300 frames to come to rest; only the 60 after them are measured.
            _client.Frames(300);
            var (name, own) = (NameOf("Yide"), NameOf(CAccMgr.Instance.Name));
            List<float> heights = [];
            for (var i = 0; i < 60; i++)
            {
                _client.Frames();
                // Only the difference is kept, so a movement that both names share does not count
                // as unrest.
                heights.Add(name.Position.Y - own.Position.Y);
            }
            // A pixel is more than a centimetre there.
            Assert.True(heights.Min() > 0.1f, $"{heights.Min()}");
            Assert.InRange(heights.Max() - heights.Min(), 0, 0.002f);
        }
        finally
        {
            App.Resize((int)before.X, (int)before.Y);
        }
    }

    /// <summary>
    /// Single throws unless exactly one label fits, hence the narrow conditions: an active label on
    /// a node called "name", two levels below a "plate". Labels with an apostrophe right after the
    /// hero's name belong to something else and are left out.
    /// </summary>
    private static Node NameOf(string hero) => Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(node => node.GetAllBelow<Label>(withInactive: false))
        .Single(label => label.Node.Name == "name" && label.Text?.Contains(hero) == true && !label.Text.Contains($"{hero}'") && label.Node.Parent?.Parent?.Name == "plate").Node;
}
