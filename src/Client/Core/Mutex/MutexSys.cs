namespace Client;

/// <summary>Lets activities exclude each other. All may start until their rules exist.</summary>
[Pending]
[RegisterSystem(typeof(MutexSys), isInitNeed: false)]
public sealed class MutexSys : TCoreSystem<MutexSys>
{
    public void ResolveSysMutex(MutexFlag flag, Action start) => start();
}
