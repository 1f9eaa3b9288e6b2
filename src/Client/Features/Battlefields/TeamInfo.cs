namespace Client;

/// <summary>The scores of both sides of a battle.</summary>
[ScriptVisible]
public sealed class TeamInfo
{
    public int scoreTeam1;
    public int scoreTeam2;
}
