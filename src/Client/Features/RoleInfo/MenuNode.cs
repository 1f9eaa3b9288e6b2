namespace Client;

/// <summary>A line of a comparison, with those that unfold below it.</summary>
public sealed class MenuNode(ConstrastInfo entry)
{
    private readonly List<MenuNode> MenuNodeList = [];

    public ConstrastInfo netData => entry;

    public SubScoreCfg subScoreCfg { get; } = new(entry.rankviewID, entry.subID);

    public void AddChild(MenuNode node) => MenuNodeList.Add(node);

    public void RemoveChild(MenuNode node) => MenuNodeList.Remove(node);

    public List<MenuNode> getChildNodeList() => MenuNodeList;
}
