/*
 * Registers the states of creatures that are not players, with MonsterSkillState for casting and
 * idle as the default, before base.Initialize runs.
 */
namespace Client;

/// <summary>The states of all creatures that are no players.</summary>
public sealed class MonsterFightStateMachine : ActorStateMachine
{
    public override void Initialize()
    {
        AddState(new IdleState());
        AddState(new MoveState());
        AddState(new MonsterSkillState());
        AddState(new DamageState());
        AddState(new DeadState());
        AddState(new AppearState());
        AddState(new UnControlState());
        SetDefaultState(ActorStateType.Idle, new IdleEvent());
        base.Initialize();
    }
}
