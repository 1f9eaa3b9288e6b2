namespace Client;

/// <summary>A kind of item, and how many of it the player owned when the record was made.</summary>
[ScriptVisible]
public sealed class Item(int own, ResItem resItem)
{
    public ResItem m_resItem = resItem;
    public int m_own = own;
}
