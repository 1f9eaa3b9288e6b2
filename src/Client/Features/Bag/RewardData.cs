namespace Client;

/// <summary>Reward lines under a title.</summary>
[ScriptVisible]
public sealed class RewardData(string tittle, List<RewardItem> item_list)
{
    public string m_tittle = tittle;
    public List<RewardItem> m_itemList = item_list;
}
