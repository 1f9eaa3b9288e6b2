namespace Client;

/// <summary>A state that a thing can be in. What belongs to one thing is kept there: all things share the state.</summary>
public interface IFSMBaseState<T>
{
    void Enter(T entity);

    void Execute(T entity);

    void Exit(T entity);
}
