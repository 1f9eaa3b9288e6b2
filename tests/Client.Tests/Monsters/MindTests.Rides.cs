namespace Client.Tests;

/// <summary>What carries the hero or holds him.</summary>
public partial class MindTests
{
    private const int Gorge = 1010301, Route = 417001;

    [Fact]
    public void A_guided_ride_can_be_spurred_but_not_left()
    {
        GoHunting();
        Hero!.SendStateEvent(new SightseeingEvent { routeId = Route + 1 });
        Assert.Equal(ActorStateType.Idle, Hero.StateType);
        MountSys.Instance.ChangeRideState(true, false, null);
        Until(() => MountSys.Instance.IsRide);
        Hero.SendStateEvent(new SightseeingEvent { routeId = Route });
        Settle();
        Hero.SendStateEvent(new MoveEvent { m_MoveDir = Vector3.UnitX });
        Until(() => ((PlayerActor)Hero).mountComponent is { IsRide: true }, 2);
        var pace = Pace();
        Press("bt_speed/speedup");
        Assert.InRange(Pace() / pace, 1.6f, 2);

        Until(() => Hero.StateType == ActorStateType.Idle);
        Assert.InRange(Vector3.Distance(HeroPlace, new(34, HeroPlace.Y, 4)), 0, 1);
        Until(() => Showing("bt_speed") == null, 1);
        Until(() => !MountSys.Instance.IsRide, 1);

        float Pace()
        {
            var from = HeroPlace;
            Settle();
            return Vector3.Distance(from, HeroPlace);
        }
    }

    [Fact]
    public void A_click_on_the_ground_waits_for_the_end_of_a_ride()
    {
        GoHunting();
        Hero!.SendStateEvent(new SightseeingEvent { routeId = Route });
        Settle();
        FightInput.Instance.WalkToPixel(new(640, 500));
        Settle();
        Assert.Equal(ActorStateType.Sightseeing, Hero.StateType);
        Until(() => Hero.StateType == ActorStateType.Move);
        Assert.InRange(Vector3.Distance(HeroPlace, new(34, HeroPlace.Y, 4)), 0, 2);
    }

    [Fact]
    public void Whoever_falls_as_he_sets_out_on_a_ride_lies_at_its_end()
    {
        GoHunting();
        Hero!.SendStateEvent(new SightseeingEvent { routeId = Route });
        Settle();
        Hero.attributeComponent.creatureData.m_currentHP = 0;
        Hero.SendStateEvent(new DeadEvent());
        Assert.Equal(ActorStateType.Sightseeing, Hero.StateType);
        Until(() => Hero.StateType == ActorStateType.Dead);
        Assert.InRange(Vector3.Distance(HeroPlace, new(34, HeroPlace.Y, 4)), 0, 1);
    }

    [Fact]
    public void Who_comes_near_a_guided_ride_sees_the_rider_ride()
    {
        GoHunting();
        var id = _world.Server.Stage(Server.StagedHero.Adept, "Sun");
        using Peer friend = new(_world.Server, "Sun") { Id = id };
        friend.Enter(Fields, 0, 11200);
        friend.Area.Do(CS_CMD.CS_LOGIC_CMD_ACT_STATE,
            new() { viewActStateReq = new() { stateId = ActorStateType.Sightseeing, zipline = new() { pass = 1, batch = 1 } } });
        Settle();
        Assert.Null(ActorManager.Instance.GetActorByID(id));
        friend.Area.Do(CS_CMD.CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = new() { x = 200, z = -11200 } } });
        Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { StateType: ActorStateType.Sightseeing, mountComponent.IsRide: true });
        friend.Area.Do(CS_CMD.CS_LOGIC_CMD_ACT_STATE, new() { viewActStateReq = new() { stateId = ActorStateType.Idle } });
        Until(() => ActorManager.Instance.GetActorByID(id) is PlayerActor { StateType: ActorStateType.Idle, mountComponent.IsRide: false }, 2);
    }

    [Fact]
    public void A_hero_who_is_killed_on_the_rope_dies_at_its_end()
    {
        EnterDungeon(Gorge);
        Assert.True(FightInput.Instance.CheckCanCastSkill(SkillKey.Peerless));
        Hero!.SendActorComponentEvent(new ActorAIEvent(true));
        Until(() => Hero.ActiveState is ZiplineState { innerState: ZiplineState.State.Zipping });
        Hero.attributeComponent.creatureData.m_currentHP = 0;
        Hero.SendStateEvent(new DeadEvent());
        Assert.Equal(ActorStateType.Zipline, Hero.StateType);
        Until(() => Hero.StateType != ActorStateType.Zipline);
        Assert.Equal(ActorStateType.Dead, Hero.StateType);
        Assert.InRange(HeroPlace.Z, -43, -36);
    }

    [Fact]
    public void The_grip_of_the_last_ride_holds_nobody()
    {
        Enter("veteran");
        Node grip = new("grip");
        Hero!.viewComponent.AddHandleWood(grip);
        grip.SetParent(null);
        grip.Position = new(100, 0, 0);
        var rope = HeroPlace + new Vector3(0, 5, 0);
        Hero.viewComponent.SetZiplinePos(rope);
        Assert.InRange(Vector3.Distance(HeroPlace, rope), 1, 3);
        grip.Destroy();
    }

    [Fact]
    public void The_loser_of_a_duel_kneels_until_he_is_told_to_stand()
    {
        Enter("veteran");
        Hero!.SendStateEvent(FailEvent.Default);
        Hero.SendStateEvent(new MoveEvent { m_MoveDir = Vector3.UnitX });
        _client.Frames(100, 0.05);
        Assert.Equal(ActorStateType.Fail, Hero.StateType);
        Hero.SendStateEvent(IdleEvent.Default);
        Assert.Equal(ActorStateType.Idle, Hero.StateType);
    }

    [Fact]
    public void Far_travel_waits_for_its_cast_and_a_step_breaks_that()
    {
        Enter("veteran");
        List<bool> ends = [];
        Hero!.SendActorComponentEvent(new PlayerTeleportEvent(ends.Add));
        Until(() => Hero.StateType == ActorStateType.Skill, 1);
        Until(() =>
        {
            Hero.m_ActorController!.Move(Vector3.UnitX);
            return ends.Count == 1;
        });
        Settle();
        Hero.SendActorComponentEvent(new PlayerTeleportEvent(ends.Add));
        Until(() => ends.Count == 2, 5);
        Assert.Equal([false, true], ends);
    }
}
