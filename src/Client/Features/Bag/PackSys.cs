namespace Client;

/// <summary>Everything that the player owns.</summary>
[Pending]
[RegisterSystem(typeof(PackSys), isInitNeed: false)]
public sealed class PackSys : TCoreSystem<PackSys>, IInitializeable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }

    /// <summary>An item with its owned count; null for none of that id.</summary>
    public Item? GetItem(int id) => TableLoader.Instance.Find<ResItem>(id) is { } row ? new(row, 0) : null;

    public void LoadItem(SCBagDataRsp? bag) { }

    public void UseItem(int id, Action? ac, int num, Action? failAC) => BaseUI.ShowNotOpenYet();
}
