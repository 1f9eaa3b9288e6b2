/*
 * Drives the state machine of a PlayerActor that has no model, by sending it state events and
 * reading StateType afterwards. The constructor brings the actor up in order: Init, then its
 * components, then the fight state machine; Dispose goes the other way. Walk sends a move and runs
 * one update of 16 ms, so a test decides exactly how many updates pass. The last test leaves the
 * actor aside and drives an AnimationContext with an animator built by hand.
 */
namespace Client.Tests;

/// <summary>An actor without a model: what it does is decided all the same.</summary>
public sealed class StateTests : IDisposable
{
    private readonly PlayerActor _actor = new();

    public StateTests(ClientFixture client)
    {
        client.Frames(1);
        _actor.Init();
        _actor.InitializeActorComponents();
        _actor.StateMachineComponent.SetActiveStateMachine(typeof(FightStateMachine));
    }

    public void Dispose()
    {
        // The machine is reached through a component, so it is let go before the components are.
        _actor.StateMachineComponent.SetActiveStateMachine(null);
        _actor.UnInitializeActorComponents();
    }

    [Fact]
    public void A_step_lasts_as_long_as_it_is_asked_for()
    {
        Assert.Equal(ActorStateType.Idle, _actor.StateType);
        for (var i = 0; i < 3; i++)
        {
            Walk(Vector3.UnitX, false);
            Assert.Equal(ActorStateType.Move, _actor.StateType);
        }
        Assert.Equal(Vector3.UnitX, _actor.viewComponent.forward, (a, b) => Vector3.Distance(a, b) < 0.01f);
        // No new MoveEvent comes before this update, so the step, sent with m_keepMoving false,
        // ends in Idle.
        _actor.m_IsHero = true;
        Update();
        Assert.Equal(ActorStateType.Idle, _actor.StateType);
    }

    [Fact]
    public void A_way_that_does_not_exist_is_told_and_changes_nothing()
    {
        List<ActorNavResultEvent> told = [];
        // Registered before the event is sent: no update follows, so the answer has to come within
        // SendStateEvent itself.
        _actor.RegisterComponentEvent<ActorNavResultEvent>(told.Add);
        var way = NavEvent.Default;
        way.m_desPos = new(5, 0, 5);

        _actor.SendStateEvent(way);

        Assert.Equal([new ActorNavResultEvent(false, true)], told);
        Assert.Equal(ActorStateType.Idle, _actor.StateType);
    }

    [Fact]
    public void Whoever_is_out_of_control_stays_so_until_he_is_let_go()
    {
        _actor.m_IsHero = true;
        _actor.SendStateEvent(UnControlEvent.Default);
        Walk(Vector3.UnitX, true);
        Assert.Equal(ActorStateType.UnControl, _actor.StateType);
        _actor.GoIdle();
        Assert.Equal(ActorStateType.Idle, _actor.StateType);
    }

    /// <summary>As who rolls away from what he gathers.</summary>
    [Fact]
    public void What_is_broken_off_by_the_next_deed_does_not_break_that_off()
    {
        var gathers = true;
        // The flag is cleared before GoIdle because that call may enter a state and raise this
        // event again. The Idle asked for in here must not replace the Move being entered.
        _actor.StateMachineComponent.m_OnPreEnterStateEvent.RegisterHandler((_, _, _) =>
        {
            if (gathers)
            {
                gathers = false;
                _actor.GoIdle();
            }
        });
        Walk(Vector3.UnitX, true);
        Assert.Equal((false, ActorStateType.Move), (gathers, _actor.StateType));
    }

    [Fact]
    public void Animations_wait_for_their_model()
    {
        AnimationContext animations = new();
        var ended = 0;
        // There is no animator yet, so the context keeps the request and SetAnimator plays it,
        // with its speed of 2.
        animations.PlayAnimator("run", 2);
        Node figure = new("figure");
        var animator = figure.Add<Animator>();
        animator.Controller = new("moves", [State("idle", true), State("run", true), State("greet", false), State("fight2idle", false)]);

        animations.SetAnimator(animator, false, true);
        Assert.Equal(("run", 2f), (animator.Status.Name, animator.Speed));
        Assert.True(animations.PlayAnimator("greet", 1, callback: () => ended++));
        // The animator moves on first, then the context looks at it. The step of 1.1 passes the
        // end of the clip, and the further 0.1 shows that the callback runs only once.
        animator.Evaluate(1.1f);
        animations.Update(1.1f);
        animations.Update(0.1f);
        Assert.Equal(1, ended);
        Assert.True(animations.IsStop(0));
        Assert.False(animations.PlayAnimator("swim", 1));

        animations.PlayFight2Idle(1);
        animator.Evaluate(1.1f);
        animations.Update(1.1f);
        Assert.Equal("idle", animator.Status.Name);

        // Although "run" loops, as a standby it gives way to idle once its time is over.
        animations.playStandby(1, "run");
        animator.Evaluate(1.1f);
        animations.Update(1.1f);
        Assert.Equal("idle", animator.Status.Name);
        figure.DestroyNow();
    }

    private static AnimationState State(string name, bool loop) => new(name, new ClipBuilder(name, 1, loop).Build());

    private void Update() => _actor.StateMachineComponent.Update(0.016f);

    private void Walk(Vector3 way, bool keeps)
    {
        var move = MoveEvent.Default;
        (move.m_MoveDir, move.m_MoveSpeed, move.m_keepMoving) = (way, 5, keeps);
        _actor.SendStateEvent(move);
        Update();
    }
}
