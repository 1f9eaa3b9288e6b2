namespace Client;

/// <summary>Reports to the analytics service.</summary>
[Pending]
[RegisterSystem(typeof(DataEyeSys), isInitNeed: true)]
public sealed class DataEyeSys : TCoreSystem<DataEyeSys>, IInitializeable, IResetable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void LoginOut() { }
}
