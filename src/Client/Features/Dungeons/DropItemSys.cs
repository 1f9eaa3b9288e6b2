namespace Client;

/// <summary>The loot of a level.</summary>
[Pending]
[RegisterSystem(typeof(DropItemSys), isInitNeed: false)]
public sealed class DropItemSys : TCoreSystem<DropItemSys>
{
    public void InitDataFromServer(SCPackage msg, DropItemInitMode mode) { }

    public void DropItemSysStart() { }

    public void DropItemSysEnd() { }
}
