namespace Client;

/// <summary>Knows every <see cref="Tab"/> by its name.</summary>
public sealed class TabMgr
{
    private readonly Dictionary<string, Tab> mG_DicTabObj = [];

    public static TabMgr Instance { get; } = new();

    public static TabMgr GetInstance() => Instance;

    /// <summary>A name belongs to the first tab that has it, for as long as that lives.</summary>
    public void AddItemDicTabObj(string name, Tab tab)
    {
        if (mG_DicTabObj.GetValueOrDefault(name) is not { IsDestroyed: false })
        {
            mG_DicTabObj[name] = tab;
        }
    }

    public void HandleTabClick(string name, string group)
    {
        foreach (var tab in mG_DicTabObj.Values)
        {
            tab.OperateTab(name, group);
        }
    }
}
