/*
 * Registers the states a player's actor can take and makes idle the default. It all happens before
 * base.Initialize runs, so a further state belongs above that call.
 */
namespace Client;

/// <summary>The states of players.</summary>
public sealed class FightStateMachine : ActorStateMachine
{
    public override void Initialize()
    {
        AddState(new IdleState());
        AddState(new MoveState());
        AddState(new SkillState());
        AddState(new DamageState());
        AddState(new DeadState());
        AddState(new UnControlState());
        AddState(new VictoryState());
        AddState(new ZiplineState());
        AddState(new FailState());
        AddState(new SightseeingState());
        SetDefaultState(ActorStateType.Idle, new IdleEvent());
        base.Initialize();
    }
}
