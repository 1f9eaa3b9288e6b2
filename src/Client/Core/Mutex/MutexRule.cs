namespace Client;

/// <summary>How one activity stands to the others.</summary>
/// <param name="conflict">Whether it is running, and excludes what wants to start.</param>
/// <param name="exit">Leaves it, and then tells once whether that worked.</param>
/// <param name="hintText">The refusal, or the question.</param>
public sealed class MutexRule(MutexBehaviour behaviour, Func<MutexFlag, bool> conflict, Action<Action<bool>>? exit, string hintText)
{
    public MutexBehaviour m_mutexBehaviour = behaviour;
    public Func<MutexFlag, bool> m_conflict = conflict;
    public Action<Action<bool>>? m_exit = exit;
    public string m_hintText = hintText;
}
