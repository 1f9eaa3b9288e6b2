namespace Client;

/// <summary>What has changed about the player's team.</summary>
public enum TeamEvent
{
    SomeBodyJoinMyTeam = 0,
    QuiteTeam = 1,
    UpdateTeamInfo = 2,
    UpdateTeamLeader = 3,
    SelfCreateTeam = 4,
    SelfQuitTeam = 5,
    SelfJoinTeam = 6,
    UpdateFollowState = 7,
}
