namespace tarvo;

public partial class BagItem
{
    /// <summary>The item came into the bag since the player last looked. Known to the client only.</summary>
    public bool m_isNew;
}
