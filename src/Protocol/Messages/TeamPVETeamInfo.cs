namespace tarvo;

public partial class TeamPVETeamInfo
{
    /// <summary>The team target as a key of the team target table.</summary>
    public tarvo_resource.TeamCreateID TeamCreateID => new(instID);
}
