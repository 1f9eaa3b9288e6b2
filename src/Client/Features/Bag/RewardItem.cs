namespace Client;

/// <summary>One reward line: what, and how many.</summary>
public sealed class RewardItem(int id = 0, int num = 0)
{
    public int m_id = id;
    public int m_num = num;
}
