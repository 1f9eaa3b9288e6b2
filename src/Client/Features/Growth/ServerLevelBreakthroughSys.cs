/*
 * Answers each question about the server's level with a fixed value, false or 0, and ignores the
 * answers and seconds handed in; it keeps no state, and a request runs its callback before it
 * returns, so callers go on without waiting.
 */
namespace Client;

/// <summary>The level that the whole server has reached, and what heroes above it exchange.</summary>
[Pending]
[RegisterSystem(typeof(ServerLevelBreakthroughSys), isInitNeed: false)]
public sealed class ServerLevelBreakthroughSys : TCoreSystem<ServerLevelBreakthroughSys>
{
    public void InitExchangeTimesData(SCPackage answer) { }

    public bool IsReachServerLevelShowCondition() => false;

    public void InitServelLevelData(SCPackage answer) { }

    public void ReqServelLevelInfo(Action? callback) => callback?.Invoke();

    public bool m_isBreakthrough => false;

    public int m_serverLevel => 0;

    public int GetBreakthroughLastTime() => 0;

    public void AddBreakthroughPassTime(int seconds) { }

    public bool IsShowRedPoint() => false;
}
