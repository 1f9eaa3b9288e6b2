/*
 * Sends the player's team requests and writes the answers into m_teamInfo, then announces them and
 * calls the caller back. Most go through Send, whose failures end in Fail and so in
 * HandleNetError, which marks the record as doubtful and asks for the team again; InitData then
 * replaces it. Creating passes through the mutex rules first, and leaving has a fallback of its
 * own. Callbacks run later than the call that set them up, so the team may have changed or gone by
 * then, and they look at m_teamInfo again.
 */
namespace Client;

/// <summary>What the player asks of the server. Whatever fails has the team fetched anew.</summary>
public partial class TeamSys
{
    private const int NoAnswerText = 5136;

    /// <summary>The team's own window, or the hall for a player who has none.</summary>
    public void OpenTeamWindow(int instId)
    {
        if (HasNetError)
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA, null, answer =>
            {
                InitData(answer, true);
                HasNetError = false;
            });
        }
        // Doesn't wait for the answer above: the window is chosen by the record as it stands now,
        // and InitData announces any correction afterwards.
        TarvoWindowMgr.Instance?.SetWindowStatus(HasTeam() ? TarvoWindowEnum.newteam_teaminfo_ui_window : TarvoWindowEnum.newteam_main_ui_window, true, instId);
    }

    public void HandleCreateTeam(CSTeamPVECreate createInfo, Action? action)
    {
        if (HasTeam())
        {
            BaseUI.ShowTips(HasTeamText);
            return;
        }
        // The request is handed over as a callback, so it goes out only when MutexSys runs it.
        MutexSys.Instance.ResolveSysMutex(MutexFlag.Teaming, () => SendCreateTeamReq(createInfo, action));
    }

    public void SendCreateTeamReq(CSTeamPVECreate createInfo, Action? action) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = createInfo }, answer =>
        {
            const int FoundedText = 400311;
            if (answer.body?.teamPVECreate?.teamInfo is not { } team)
            {
                BaseUI.ShowTips(NoAnswerText);
                return;
            }
            // Queued with AddEvent because the record is set only below. Tell would reach the
            // listeners while the player still has no team.
            TellSoon(TeamEvent.SelfCreateTeam);
            BaseUI.ShowTips(FoundedText);
            (m_teamInfo, team.leader) = (team, CAccMgr.Instance.RID);
            action?.Invoke();
        });

    /// <summary>Calls back once the player has a team, at once if he has any.</summary>
    public void CreateTeamByTeamID(TeamCreateID id, bool priv, Action? cb)
    {
        // Any team will do, even one with another target than id.
        if (HasTeam())
        {
            cb?.Invoke();
        }
        else if (TableLoader.Instance.Find<ResTeamCreate>(id) is { } row)
        {
            // An id without a row ends up in neither branch, so cb isn't called. For type 10 and
            // index 1 the target sent is 10 * 10000 + 1 = 100001.
            var top = ConstantsData.GetIntValue(EnumConstants.EC_RoleMaxLv);
            HandleCreateTeam(new() { instID = GetInstIDByTeamCreateID(id), minLv = row.level, maxLv = top, privTeam = priv }, cb);
        }
    }

    /// <summary>Calls back once the player has a team for the treasure hunt, at once if he has any.</summary>
    public void CreatXunBaoTeam(Action? cb) => CreateTeamByTeamID(new() { type = 10, index = 1 }, false, cb);

    /// <param name="teamId">0 for any team of the target.</param>
    /// <param name="joinType">1 of the player's own accord, 2 on an invitation, 3 on a call to the world.</param>
    public void HandleJoinToTeam(int teamId, int targetId, int joinType, Action? action, Action? failedAction)
    {
        const int JoinedText = 1600044;
        // A refusal here or by CanMakeTeam only shows a tip; neither callback runs.
        if (PVEEscortSys.Instance.IsPVEEScortting)
        {
            BaseUI.ShowTips(EnumText.ET_InEscort);
        }
        else if (CanMakeTeam())
        {
            CSTeamPVEJoin wish = new() { teamID = teamId, joinType = joinType, instID = targetId };
            // The caller's failedAction runs before the team is fetched again, whereas Send runs
            // it after that request has been started.
            WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = wish }, OnJoined, () => Fail(before: failedAction));
        }

        void OnJoined(SCPackage answer)
        {
            if (answer.body?.teamPVEJoin is not { } joined)
            {
                BaseUI.ShowTips(NoAnswerText);
                return;
            }
            TellSoon(TeamEvent.SelfJoinTeam);
            m_teamInfo = joined.teamInfo;
            SortedTeamMembers();
            // The answer may name the player himself as leader, and then there is nobody he has
            // joined.
            if (!IsLeader)
            {
                BaseUI.ShowTips(JoinedText);
            }
            EnableTeamFollow(true, null);
            GameActorManager.ThisInstance.RefreshAllPlayerShieldStatus();
            action?.Invoke();
            PVPSys.Instance.RefreshPVPCamp();
        }
    }

    /// <summary>The member leaves the record by the push that tells of it.</summary>
    public void HandleKickMember(long rid, Action? action, Action? failedAction) =>
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_KICKOFF, new() { teamPVEKickoff = new() { rid = rid, teamID = m_myTeamId } }, _ =>
        {
            const int KickedText = 5130;
            Tell(TeamEvent.UpdateTeamInfo);
            BaseUI.ShowTips(KickedText);
            action?.Invoke();
        }, failedAction);

    public void HandleRefreshRoomList(int targetId, Action? action) =>
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_LIST, new() { teamPVEList = new() { instID = targetId } }, answer =>
        {
            m_teamList = answer.body?.teamPVEList;
            // Smallest teams first: for 4 and 2 members the difference is 2, so the team of 2 goes
            // ahead. Without a list in the answer m_teamList becomes null, and action still runs.
            m_teamList?.list.Sort((one, other) => one.memberNum - other.memberNum);
            action?.Invoke();
        });

    /// <summary>Who has no team, or has lost it meanwhile, goes on all the same: he wants to be without one.</summary>
    public void HandleQuiteTeam1(Action? successAction, Action? failedAction)
    {
        if (!HasTeam())
        {
            successAction?.Invoke();
            return;
        }
        // Doesn't use Send, since a failure here is judged by the team fetched afterwards: none
        // left counts as success, one still there as failure. If that fetch fails too,
        // failedAction runs.
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT, new() { teamPVEQuit = new() { teamID = m_myTeamId } }, _ =>
        {
            // Comes before the event, so listeners find no team. A quit push that arrives later
            // finds none either and returns at once.
            ForgetTeam();
            Tell(TeamEvent.SelfQuitTeam);
            successAction?.Invoke();
        }, () => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA, null, answer =>
        {
            InitData(answer, true);
            (HasTeam() ? failedAction : successAction)?.Invoke();
        }, failedAction == null ? null : failedAction.Invoke));
    }

    /// <summary>Leaves the team for something that can't be done in one, and tells whether that worked.</summary>
    public void ExitTeam(Action<bool> callback)
    {
        if (!HasTeam())
        {
            callback(true);
            return;
        }
        // InitMutexRule registers this method as the way out of a team. The result comes by
        // callback because leaving waits for the server.
        HandleQuiteTeam1(() =>
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.newteam_teaminfo_ui_window, false);
            callback(true);
        }, () => callback(false));
    }

    /// <summary>A new target opens a closed team, unless the same request says something about that.</summary>
    public void HandleTeamSetting(CSTeamPVEUpdate teamSetting, Action? action, Action? failedAction)
    {
        const int ChangedText = 77019;
        CSTeamPVEUpdate sent = new() { instID = teamSetting.instID, maxLv = teamSetting.maxLv, minLv = teamSetting.minLv, teamID = m_myTeamId };
        // With a new target, a closed team asked to stay closed is sent as open, while an open
        // team asked to close is sent as closed. With the same target the wish is sent as it is.
        sent.privTeam = teamSetting.privTeam && (teamSetting.instID == m_teamInfo?.instID || teamSetting.privTeam != m_teamInfo?.privTeam);
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_UPDATE, new() { teamPVEUpdate = sent }, _ =>
        {
            // The team may be gone when the answer comes. The values are taken from sent, as its
            // privTeam can differ from the one asked for.
            if (m_teamInfo is { } team)
            {
                team.privTeam = sent.privTeam;
                team.minLv = sent.minLv;
                team.maxLv = sent.maxLv;
                team.instID = sent.instID;
            }
            Tell(TeamEvent.UpdateTeamInfo);
            BaseUI.ShowTips(ChangedText);
            action?.Invoke();
        }, failedAction);
    }

    /// <summary>Does nothing without a team.</summary>
    public void HandleSettingPrivateTeam(bool isPrivate, Action? cb, Action? fcb)
    {
        if (m_teamInfo is not { } team)
        {
            return;
        }
        // The shortcut serves callers who wait for cb. Without one the request is sent even if
        // nothing changes, as with both answers in SetTeamMatchState.
        if (isPrivate == team.privTeam && cb != null)
        {
            cb();
            return;
        }
        HandleTeamSetting(new() { instID = team.instID, maxLv = team.maxLv, minLv = team.minLv, privTeam = isPrivate }, cb, fcb);
    }

    public void HandleSetTeamLeader(long rid, Action? action) =>
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = rid, teamID = m_myTeamId } }, _ =>
        {
            const int HandedOverText = 77022;
            // Does nothing if the team is gone by now. Otherwise IsLeader turns false once another
            // leads, and the sort moves him to the front.
            m_teamInfo?.leader = rid;
            SortedTeamMembers();
            Tell(TeamEvent.UpdateTeamInfo);
            action?.Invoke();
            BaseUI.ShowTips(HandedOverText);
        });

    public void HandleNetError()
    {
        const int GoneText = 77028;
        // Stays set after the answer below; OpenTeamWindow clears it after a fetch of its own.
        // Init also registers this method for a successful reconnect.
        HasNetError = true;
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA, null, answer =>
        {
            // Must be read before InitData replaces the record, or the loss of the team would go
            // unnoticed.
            var hadTeam = HasTeam();
            InitData(answer, true);
            if (hadTeam && !HasTeam())
            {
                BaseUI.ShowTips(GoneText);
            }
        });
    }

    public void HandlePlayerLevelUp()
    {
        if (TeamMemberForId(CAccMgr.Instance.RID) is { } own)
        {
            // Updates the player's own entry without waiting for a push.
            own.level = CAccMgr.Instance.Level;
            Tell(TeamEvent.UpdateTeamInfo);
        }
    }

    /// <summary>Asks the leader whether strangers may join, once he has answered those who wait for him. Silence is a no.</summary>
    public void SetTeamMatchState(int contentID)
    {
        // Seconds is a key into ConstantsData, not a duration.
        const int OpenText = 1600030, CloseText = 1600033, Seconds = 902030;
        // The wait also ends when the player stops leading, so Ask has to check that again.
        TimerSys.Instance.AddWaitUntilEvent(Ask, () => !IsLeader || !QuestionSys.Instance.IsCalling);

        void Ask()
        {
            if (!IsLeader)
            {
                return;
            }
            (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = (OpenText, CloseText);
            HandleErrorWindow.Call(
                TextData.GetText(contentID, GetTargetName(m_teamInfo?.instID ?? 0) ?? ""),
                () => HandleSettingPrivateTeam(false, null, null),
                () => HandleSettingPrivateTeam(true, null, null),
                isWanted: () => IsLeader,
                seconds: ConstantsData.GetIntValue(Seconds));
        }
    }

    private void Send(CS_CMD command, CSPackageBody body, NetMsgCallBack? answered, Action? failed = null) =>
        CNetSys.Instance.SendNetMsg(command, body, answered, () => Fail(after: failed));

    private void Fail(Action? before = null, Action? after = null)
    {
        before?.Invoke();
        // Only starts the fetch, so after doesn't wait for the new record.
        HandleNetError();
        after?.Invoke();
    }

    private void ForgetTeam()
    {
        (m_teamInfo, m_followMembers) = (null, null);
        // Runs with the record already cleared, as does the refresh, so both see a player without
        // a team. Callers announce the loss themselves.
        EndFollowing();
        RefreshEverybody();
    }

    /// <summary>Team mates are no foes, and are never hidden.</summary>
    private static void RefreshEverybody()
    {
        PVPSys.Instance.RefreshPVPCamp();
        GameActorManager.ThisInstance.RefreshAllPlayerShieldStatus();
    }
}
