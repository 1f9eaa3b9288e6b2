namespace Client;

/// <summary>The panel's tab with the team.</summary>
public sealed partial class PrimaryTaskModule
{
    [Pending]
    private void InitTeamRoot() { }

    /// <summary>Ends the refresh of the list that runs once a second.</summary>
    private void StopTeamRefresh() { }

    private void UpdateFilter() { }

    private void SetTeamFollowBtnState() { }

    private void OnTeamChange(EEventType eventId, object? change, object? unused) => InitCommon();

    private void HandleClickMember(Node row) { }

    private void HandleLeaveOrCreateTeam() { }

    private void HandleClickInviteOrMainTeam() { }

    private void HandleEnableFollowTeamLeader() { }

    private void HandleSendTeamFollowInvite() { }

    private void HandleClickGoTeamTask() { }
}
