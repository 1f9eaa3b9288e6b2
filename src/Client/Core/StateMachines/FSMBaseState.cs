namespace Client;

/// <summary>A state that does nothing by itself.</summary>
public abstract class FSMBaseState<TState, T> : TSingleton<TState>, IFSMBaseState<T>
    where TState : FSMBaseState<TState, T>, new()
{
    public virtual void Enter(T entity) { }

    public virtual void Execute(T entity) { }

    public virtual void Exit(T entity) { }
}
