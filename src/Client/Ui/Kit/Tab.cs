namespace Client;

/// <summary>A tab of a named group. It shows some nodes while it is chosen, and others while another one is.</summary>
[ScriptVisible]
public sealed class Tab : WndBase
{
    private readonly List<Node> mG_ListItemsSelect = [], mG_ListItemUnSelect = [];

    public string mG_StrName { get; private set; } = "";

    public string mG_StrGroup { get; private set; } = "";

    public void SetTab(string name, string group)
    {
        (mG_StrName, mG_StrGroup) = (name, group);
        TabMgr.Instance.AddItemDicTabObj(name, this);
    }

    public void SetItemSelect(Node node) => AddOnce(mG_ListItemsSelect, node);

    public void SetItemUnSelect(Node node) => AddOnce(mG_ListItemUnSelect, node);

    public void ClickTab() => TabMgr.Instance.HandleTabClick(mG_StrName, mG_StrGroup);

    /// <summary>Hears that a tab was clicked.</summary>
    public void OperateTab(string name, string group)
    {
        if (name == mG_StrName || group == mG_StrGroup)
        {
            tabSelect(name == mG_StrName);
            tabUnSelect(name != mG_StrName);
        }
    }

    public void tabSelect(bool show) => mG_ListItemsSelect.ForEach(node => SetActive(node, show));

    public void tabUnSelect(bool show) => mG_ListItemUnSelect.ForEach(node => SetActive(node, show));

    private static void AddOnce(List<Node> nodes, Node node)
    {
        nodes.Remove(node);
        nodes.Add(node);
    }
}
