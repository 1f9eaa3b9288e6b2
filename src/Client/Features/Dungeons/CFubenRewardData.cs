namespace Client;

/// <summary>What a tip of rewards is handed.</summary>
public sealed record CFubenRewardData(Node? m_touchTrans, List<RewardItem> m_itemList, string m_title, Node? m_dragCameraTrans)
{
    public CFubenRewardData(Node? touched, int id, int num, string title, Node? dragCamera) : this(touched, [new(id, num, 0, false)], title, dragCamera) { }
}
