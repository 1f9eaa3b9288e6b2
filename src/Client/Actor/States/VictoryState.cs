namespace Client;

/// <summary>The actor has won. The level hears of it once, and again when he does something else.</summary>
public sealed class VictoryState : ActorState
{
    private bool m_isFinish;

    public override int GetStateType() => ActorStateType.Victory;

    public override void Create() =>
        StateEnterTransit(ActorStateType.Idle | ActorStateType.Move | ActorStateType.Skill | ActorStateType.Damage, static (_, _) => true);

    public override void EnterState(ActorState? preState, IStateEvent? evt) => m_isFinish = true;

    public override bool IsStateEnded()
    {
        if (m_isFinish)
        {
            m_isFinish = false;
            EventSys.Instance.AddEvent(Event.PlayerVictoryFinish);
        }
        return false;
    }

    public override void LeaveState(ActorState? nextState) => EventSys.Instance.AddEvent(Event.PlayerVictoryFinish);
}
