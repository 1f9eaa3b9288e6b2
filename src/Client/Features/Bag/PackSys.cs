namespace Client;

/// <summary>Everything that the player owns.</summary>
[Pending]
[RegisterSystem(typeof(PackSys), isInitNeed: false)]
public sealed class PackSys : TCoreSystem<PackSys>, IInitializeable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    public void LoadItem(SCBagDataRsp? bag) { }
}
