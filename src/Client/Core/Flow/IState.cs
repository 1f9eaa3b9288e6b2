namespace Client;

/// <summary>An object that may be attached to a state and follows it.</summary>
public interface IState
{
    void Enter();

    void Execute();

    void Exit();
}
