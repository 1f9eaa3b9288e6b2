namespace tarvo_resource;

public partial class TeamCreateID
{
    public TeamCreateID(int instId) : this(instId / 10000, instId % 10000)
    {
    }

    /// <summary>The key as the single number that the server uses.</summary>
    public int InstID => type * 10000 + index;
}
