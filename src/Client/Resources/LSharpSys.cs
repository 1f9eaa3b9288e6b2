namespace Client;

/// <summary>The host of hot fixes, which starts last. The game loads no code from elsewhere, so it has none to run.</summary>
[RegisterSystem(typeof(LSharpSys), isInitNeed: true)]
public sealed class LSharpSys : TCoreSystem<LSharpSys>, IInitializeable
{
    public override int GetExecuteOrder(SystemModuleType type) => base.GetExecuteOrder(type) + (type == SystemModuleType.Initializeable ? 1 : 0);

    public void Init() { }
}
