namespace Client;

/// <summary>A general's rune.</summary>
[Pending]
public sealed class CardRune
{
    public int m_ID;
    public int m_level;
    public int m_score;
    public ResItem? m_resItem;
    public List<int> m_list_enum_attribute = [];
    public Dictionary<int, int> m_dic_attribute = [];
}
