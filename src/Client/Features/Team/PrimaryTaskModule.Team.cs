namespace Client;

/// <summary>The panel's tab with the team: the player's own, or the mates of a match.</summary>
public sealed partial class PrimaryTaskModule
{
    /// <summary>The rows of a match, whose health is read from the scene, by their heroes.</summary>
    private readonly Dictionary<long, Node> filterUpdateDic = [];

    private TarvoLimitScrollView? m_teamMemberScrollView;

    private static TeamSys Teams => TeamSys.Instance;

    private static bool IsInRandomBattle => CheckIsOnLinefuben() && OnlineFuBenSys.Instance.isRandBattle;

    private static ResTeamCreate? TeamTarget => Teams.TeamInfo is { } team ? Teams.GetTeamCreateByInstID(team.instID) : null;

    /// <summary>Nobody who lives reads 0, and nobody who is hurt 100.</summary>
    public static int PercentOf(float health) =>
        health is > 0.99f and < 1 ? 99 : Math.Clamp((int)MathF.Ceiling((health * 100) - 0.001f), health > 0 ? 1 : 0, 100);

    private static void HandleLeaveOrCreateTeam()
    {
        if (!Teams.HasTeam())
        {
            GameAnalyzeSys.Instance.AddDataPacket(3302204);
            OpenWindow(TarvoWindowEnum.newteam_main_ui_window);
        }
        else if (!MountSys.Instance.IsChengkeState(true) && !MountSys.Instance.InShareMount(true))
        {
            GameAnalyzeSys.Instance.AddDataPacket(3302206);
            HandleTeamMyWindow.QuitTeam();
        }
    }

    private static void HandleClickInviteOrMainTeam()
    {
        GameAnalyzeSys.Instance.AddDataPacket(Teams.HasTeam() ? 3302207 : 3302205);
        if (!Teams.HasTeam())
        {
            Teams.OpenTeamWindow(0);
        }
        else if (Teams.IsTeamFull())
        {
            ShowTips(TeamSys.FullText);
        }
        else
        {
            OpenWindow(TarvoWindowEnum.newteam_invite_ui_window);
        }
    }

    private static void HandleClickGoTeamTask()
    {
        if (TeamTarget is not { } row)
        {
            return;
        }
        if (row.task > 0)
        {
            ClickParentTask(row.task);
        }
        if (row.mapID > 0)
        {
            OnlineFuBenSys.Instance.PreEnterOnlineFuBen(row.mapID, Teams.GetInstIdByMapId(row.mapID), false, null, false);
        }
        if (row.battleID > 0)
        {
            OpenWindow(TarvoWindowEnum.battle_ui_window, 1, row.battleID);
        }
    }

    private void InitTeamRoot()
    {
        const int FoundText = 5179, FindText = 5178, NotInThisEditionText = 6116501;
        var (root, isPreview) = (GetTrans(taskOpenRoot, "teamRoot"), Version.Instance.CheckIsPrePublish());
        var hasGoals = IsInFightWindow && CheckIsOnliefubenState();
        (curTabState, m_curState) = (TabState.TEAM, TeamMode);
        SetActive("zhujiu_rank", false);
        SetActive(GetTrans(root, "taskBtn/selectlabel"), !hasGoals);
        SetActive(GetTrans(root, "taskBtn/targetlabel"), hasGoals);
        SetActive(root, true);
        SetActive(taskRoot, false);
        SetLabel(GetTrans("btn_leave", "unselectlabel"), TextData.GetText(isPreview ? NotInThisEditionText : FoundText));
        SetLabel(GetTrans("btn_invite", "unselectlabel"), TextData.GetText(FindText));
        Array.ForEach([TryGetTrans("label_no_team"), TryGetTrans("member_show_tips"), GetTrans("team_member_item")], node => SetActive(node, false));
        var hasMates = Teams.HasTeam() || CheckIs3v3() || CheckIsOnliefubenState() || OnlineFuBenSys.Instance.isRandBattle;
        SetActive("team_scroll_view", hasMates);
        SetTeamFollowBtnState();
        if (hasMates)
        {
            InitTeamMembers();
            windowRoot?.RegisterPerSecondUpdate(UpdatePerSecond);
        }
        else
        {
            StopTeamRefresh();
        }
        var isAlone = !Teams.HasTeam() && !CheckIsTeamState() && !CheckIsOnliefubenState();
        SetActive("alone", isAlone);
        SetActive("btn_invite", isAlone && !isPreview);
        SetActive("btn_leave", isAlone && !Version.Instance.CheckIsKoreaChannel());
        if (MapMgr.Instance.CheckIsPublicMap())
        {
            SetActive("match", Teams.TeamInfo is { privTeam: false } && !Teams.IsTeamFull());
        }
    }

    private void StopTeamRefresh() => windowRoot?.UnRegisterPerSecondUpdate(UpdatePerSecond);

    private void SetTeamFollowBtnState()
    {
        var hasButtons = Teams.HasTeam() && !CheckIs3v3() && !IsInRandomBattle && !CheckIsShilianFuben();
        SetActive("teampBtnRoot", hasButtons);
        if (!hasButtons)
        {
            return;
        }
        SetActive("ExitTeam", true);
        SetActive("InviTeTeam", true);
        SetActive(m_followBtn, !Teams.IsLeader);
        SetActive(GetTrans(m_followBtn, "follow"), Teams.IsFollowTeamLeader);
        SetActive(GetTrans(m_followBtn, "unfollow"), !Teams.IsFollowTeamLeader);
        SetActive("goActivityBtn", TeamTarget is { } row && (row.task > 0 || row.mapID > 0 || row.battleID > 0) && Teams.IsLeader && !IsInFightWindow);
        SetActive(m_teamFollowBtn, Teams.IsLeader);
        GetTrans("InviTeTeam")?.LocalPosition = new(246, -50, 0);
    }

    private void OnTeamChange()
    {
        InitCommon();
        if (m_curState == TeamMode && !CheckRandBattle() && curTabState == TabState.TEAM)
        {
            InitTeamRoot();
            InitCommon();
        }
    }

    private void InitTeamMembers()
    {
        if (m_teamMemberScrollView == null)
        {
            var root = GetTrans("team_scroll_view")!;
            m_teamMemberScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_teamMemberScrollView.Init(root, GetTrans("team_member_item")!, InitMember, null, null, new(245, 50), new(1, 4),
                LimitScrollViewDirection.SVD_Vertical);
        }
        if (!CheckIs3v3() && !IsInRandomBattle)
        {
            m_teamMemberScrollView.InitItemCount(Math.Min(Teams.TeamInfo?.members.Count ?? 0, Teams.MaxTeamMemeberCount));
            return;
        }
        filterUpdateDic.Clear();
        m_teamMemberScrollView.InitItemCount(CheckIs3v3() ? (int)TeamSys.ZhengBa!.GetLuaDoubleData("GetTeamCount") : Teams.battleMemInfos.Count);
        UpdateFilter();
        windowRoot?.RegisterPerSecondUpdate(UpdateFilter);
    }

    private void InitMember(Node row, int index)
    {
        row.Name = $"member_{index}";
        if (CheckIs3v3() && TeamSys.ZhengBa is { } match)
        {
            var rid = (long)match.GetLuaDoubleData("GetTeamMateRid", index);
            filterUpdateDic[rid] = row;
            ShowMate(row, 0, match.GetLuaStringData("GetTeamMateName", index), (int)match.GetLuaDoubleData("GetTeamMateLevel", index), 100);
        }
        else if (IsInRandomBattle && Teams.battleMemInfos.ElementAtOrDefault(index) is { } mate)
        {
            filterUpdateDic[mate.rid] = row;
            ShowMate(row, mate.rid, mate.name, mate.level, mate.bloodper);
        }
        else if (Teams.TeamInfo?.members.ElementAtOrDefault(index) is { } member)
        {
            ShowMate(row, member.rid, member.name, member.level, member.bloodper, member.rid == Teams.TeamInfo.leader,
                Teams.FollowMembers?.Contains(member.rid) == true, member.status == TeamSys.Away);
        }
    }

    /// <summary>The hero knows his own health better than the server does.</summary>
    private void ShowMate(Node row, long rid, string name, int level, int percent, bool leads = false, bool follows = false, bool isAway = false)
    {
        SetActive(GetTrans(row, "team_leader_flag"), leads);
        SetActive(GetTrans(row, "team_follow"), follows);
        // The rows of a match are filled while the picture is still covered.
        SetLabel(GetTrans(row, "label_name"), name);
        SetLabel(GetTrans(row, "label_level"), TextData.GetText(EnumText.ET_LevelWord) + level);
        var own = ActorManager.Instance.GetActorByID(rid) is SceneActor { m_IsHero: true } hero ? hero.attributeComponent.HPRatio : (float?)null;
        ShowHealth(row, own ?? percent / 100f, own is { } ratio ? (int)MathF.Ceiling(ratio * 100) : percent);
        SetGray(row, isAway, untouchable: false);
        if (isAway)
        {
            const int AwayText = 4034012;
            SetLabel(GetTrans(row, "num"), TextData.GetText(AwayText));
        }
    }

    private void ShowHealth(Node row, float fill, int percent)
    {
        SetFillSprite(GetTrans(row, "progressexp"), fill);
        SetLabel(GetTrans(row, "num"), $"{Math.Clamp(percent, 0, 100)}%");
    }

    /// <summary>A mate who is out of sight keeps what his row said last.</summary>
    private void UpdateFilter()
    {
        foreach (var (rid, row) in filterUpdateDic)
        {
            if (ActorManager.Instance.GetActorByID(rid) is SceneActor { attributeComponent.creatureData: { m_maxHP: > 0 } body })
            {
                var health = (float)Math.Max(body.m_currentHP, 0) / body.m_maxHP;
                ShowHealth(row, health, PercentOf(health));
            }
        }
    }

    private void UpdatePerSecond()
    {
        if (MapType != enPworldMapType.enPworldMapType_PVP && Teams.TeamInfo is { } team && !(CheckIsOnliefubenState() && OnlineFuBenSys.Instance.isRandBattle))
        {
            m_teamMemberScrollView?.InitItemCount(team.members.Count);
        }
    }

    private void HandleClickMember(Node row)
    {
        var index = NumberAfter("member_", row);
        if (!CheckIs3v3() && !CheckIsOnliefubenState() && Teams.TeamInfo?.members.ElementAtOrDefault(index) is { } member && member.rid != CAccMgr.Instance.RID)
        {
            HandleTeamMemberTipsWindow.InitAndShowMemberTips(index, row, null, m_teamMemberScrollView);
        }
    }

    private void HandleEnableFollowTeamLeader()
    {
        void Toggle() => Teams.EnableTeamFollow(!Teams.IsFollowTeamLeader, SetTeamFollowBtnState);
        if (IsWaitingForCave)
        {
            HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_LeaveCaveForTeam), Toggle);
        }
        else
        {
            Toggle();
        }
    }

    private void HandleSendTeamFollowInvite()
    {
        const int TooSoonText = 2119, CalledText = 1600023;
        if (Teams.InviteFollowTime.Value is > 0 and var left)
        {
            ShowTips(TooSoonText, $"{(int)left}");
        }
        else
        {
            Teams.SendTeamFollowInvite();
            Teams.InviteFollowTime.Value = TeamSys.TeamFollowInviteCD;
            ShowTips(CalledText);
        }
        SetTeamFollowBtnState();
    }
}
