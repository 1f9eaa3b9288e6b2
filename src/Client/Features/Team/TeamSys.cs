namespace Client;

/// <summary>The player's team.</summary>
[Pending]
[RegisterSystem(typeof(TeamSys), isInitNeed: false)]
public sealed class TeamSys : TCoreSystem<TeamSys>
{
    /// <summary>The hero runs after the leader.</summary>
    public bool IsFollowTeamLeader => false;

    public void EnableTeamFollow(bool enable, Action? callback) => callback?.Invoke();

    /// <summary>Names the leader as the one whom the hero runs after.</summary>
    public void SetNavTargetToLeader() { }

    public string GetTeamMateNameByRid(long rid) => "";

    /// <summary>Calls back once the player has a team for the treasure hunt.</summary>
    public void CreatXunBaoTeam(Action callback) { }

    public bool m_IsTeamState => false;

    public bool CheckIsTeamMate(long rid) => false;

    public void InitData(SCPackage answer, bool isReconnect) { }

    [Pending]
    public void OpenTeamWindow(int target) => BaseUI.ShowNotOpenYet();

    public bool IsLeader => false;

    public void HandleQuiteTeam1(Action onSuccess, Action onFailure) => onSuccess();

    public TeamPVETeamInfo? TeamInfo => null;

    /// <summary>The map that the team is bound for.</summary>
    public int MapID => MapMgr.Instance.CurrentMapID;

    public void CreateTeamByTeamID(TeamCreateID target, Action created) => BaseUI.ShowNotOpenYet();

    public bool IsTeamMember(long rid) => false;

    public bool IsTeamMemberCount(int count) => false;

    public int GetInstIdByDirectMapId(int directMapId) => 0;
}
