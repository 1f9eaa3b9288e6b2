namespace Client;

/// <summary>What the windows of a team share.</summary>
public abstract class TeamWindow : WindowRoot
{
    protected const int TargetText = 5181;

    protected static TeamSys Teams => TeamSys.Instance;

    protected static void Count(int packet) => GameAnalyzeSys.Instance.AddDataPacket(packet);

    /// <summary>Lets the leader call the whole world, unless he has just done so.</summary>
    protected static void AskToRecruit(Action recruit)
    {
        const int TooSoonText = 5147, Question = 1600011;
        if (Teams.IsTeamMemberCount(Teams.MaxTeamMemeberCount))
        {
            ShowTips(TeamSys.FullText);
        }
        else if (Teams.InviteWorldTime.Value is > 0 and var left)
        {
            ShowTips(TooSoonText, $"{(int)left}");
        }
        else if (Teams.TeamInfo is { } team)
        {
            HandleErrorWindow.Ask(TextData.GetText(Question, Teams.GetTargetName(team.instID)), recruit);
        }
    }

    /// <summary>Without a team the window says so, and closes in a moment.</summary>
    protected TeamPVETeamInfo? TeamOrClose()
    {
        const int NoTeamText = 5120;
        if (!Teams.HasTeam())
        {
            ShowTips(NoTeamText);
            TimerSys.Instance.AddTimerEventByLeftTime(() => CloseSelf(), 0.1f);
        }
        return Teams.TeamInfo;
    }

    protected void BlurBehind() => TryGetTrans("bg_blk")?.GetOrAdd<BlurBackgroundRender>().m_windowRoot = this;
}
