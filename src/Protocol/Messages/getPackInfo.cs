namespace tarvo;

public partial class getPackInfo
{
    /// <summary>The player has not looked at it yet. Never sent.</summary>
    public bool m_isNew;
}
