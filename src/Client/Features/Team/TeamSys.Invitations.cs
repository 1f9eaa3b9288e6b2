namespace Client;

/// <summary>Asking others in, and being asked.</summary>
public partial class TeamSys
{
    /// <summary>The constant with the seconds between two invitations of one hero.</summary>
    public const int InviteCoolDown = 250016;

    private const int OnInvitation = 2, OnWorldCall = 3;

    public readonly Dictionary<long, TimeValue> m_InvitedCoolDown = [];
    public readonly TimeValue m_InviteAllCoolDown = new();

    /// <summary>In step with the notices of their type.</summary>
    private readonly List<TeamInviteNotify> m_teamInviteNoticeList = [];

    private readonly TimeCount m_worldInvite = new();
    private int m_teamInviteHandle = (int)TeamInviteHanlder.show;

    public TimeCount InviteWorldTime => m_worldInvite;

    /// <summary>The scripts' system of matches of three against three, if there is one.</summary>
    public static LuaSystemRoot? ZhengBa => LuaRootSys.Instance.GetLuaSystem("ZhengBaSys");

    public static bool IsMatching3v3 => ZhengBa?.GetLuaData("m_IsMatching3v3") is true;

    public void SetTeamInviteHandle(int handler) => m_teamInviteHandle = handler;

    public void SetTeamInviteHandle(TeamInviteHanlder handler) => SetTeamInviteHandle((int)handler);

    public void ResetTeamInviteHandle() => SetTeamInviteHandle(TeamInviteHanlder.show);

    /// <summary>The time until a hero may be invited again.</summary>
    public TimeValue CoolDownOf(long rid) => m_InvitedCoolDown.GetValueOrDefault(rid) ?? new();

    public void UpdateTimeOut()
    {
        foreach (var (rid, _) in m_InvitedCoolDown.Where(entry => entry.Value.Value < 1))
        {
            m_InvitedCoolDown.Remove(rid);
        }
    }

    public void InviteToTeam(TeamInviteInfo inviteInfo, Action? action, Action? failedAction) =>
        WhenNotMatching(() => SendTeamInviteReq(inviteInfo, action, failedAction));

    /// <summary>Who looks for a match is asked whether he gives that up.</summary>
    public void WhenNotMatching(Action then)
    {
        const int StopMatchText = 1600684;
        if (IsMatching3v3)
        {
            HandleErrorWindow.Ask(TextData.GetText(StopMatchText), () => CancelMatch(then));
        }
        else
        {
            then();
        }
    }

    public void SendTeamInviteReq(TeamInviteInfo inviteInfo, Action? action, Action? failedAction)
    {
        const int AskedText = 400328;
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = inviteInfo.rid } }, _ =>
        {
            CoolDown();
            BaseUI.ShowTips(AskedText);
            action?.Invoke();
        }, () =>
        {
            CoolDown();
            failedAction?.Invoke();
        });

        void CoolDown() => (m_InvitedCoolDown[inviteInfo.rid] = inviteInfo.m_time).Value = ConstantsData.GetIntValue(InviteCoolDown);
    }

    /// <summary>A private team is opened first.</summary>
    public void HandleInviteMemeberInWorld(Action? successAction, Action? faileAction) =>
        HandleSettingPrivateTeam(false, () => SendInviteMemberInWorldReq(successAction, faileAction), faileAction);

    public void SendInviteMemberInWorldReq(Action? successAction, Action? faileAction) =>
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_WORLD, new() { teamPVEInviteWorld = new() { teamID = m_myTeamId } }, _ =>
        {
            const int Seconds = 250015;
            m_worldInvite.Value = ConstantsData.GetIntValue(Seconds);
            successAction?.Invoke();
        }, faileAction);

    /// <summary>Only needed for a no: a yes is the joining itself.</summary>
    public void HandleBeInvited(bool agree, long roleId) =>
        Send(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE_REQUEST, new() { teamPVEInviteRequest = new() { rid = roleId, flag = agree } }, null);

    public void JoinToTeam(TeamInviteNotify data) =>
        HandleJoinToTeam(data.teamInfo.teamID, data.teamInfo.instID, OnInvitation, () => BaseUI.OpenWindow(TarvoWindowEnum.newteam_teaminfo_ui_window), null);

    public void CanCelZhengBaMatchAndJoinTeam(TeamInviteNotify data) => CancelMatch(() => JoinToTeam(data));

    /// <summary>Teams are joined in town, so a guild's fighter goes there first.</summary>
    public void ExitJingZhouAndJoinTeam(TeamInviteNotify data)
    {
        if (JingZhouBattleSys.Instance.GetGuildJZMgr() is { } rounds && rounds.GetCurrentState() == JZState.Applied)
        {
            rounds.RequestQuit(() => JoinToTeam(data));
            return;
        }
        JingZhouBattleSys.Instance.RequestQuit(null);
        JoinToTeam(data);
    }

    /// <param name="ac">What a yes does, if it is more than joining.</param>
    public void ShowTeamInvite(TeamInviteNotify data, TeamInviteHanlder handler, Action<TeamInviteNotify>? ac)
    {
        if (data.opMember is not { } host)
        {
            return;
        }
        Question question = new(TarvoWindowEnum.teaminvite_tips_ui_window, answer =>
        {
            if (answer == true)
            {
                Accept(data, ac ?? JoinToTeam);
            }
            else if (answer == null && !HasTeam() && m_teamInviteHandle != (int)handler)
            {
                // What the hero does now leaves another way to ask him.
                Take(data);
            }
            else
            {
                HandleBeInvited(false, host.rid);
            }
        })
        {
            Text = $"{host.rid}",
            Ends = data.Ends,
            IsSmall = true,
            IsWanted = () => !HasTeam() && m_teamInviteHandle == (int)handler,
        };
        question.Fill = left => new TeamInvitePrompt(
            host.name, GetTargetName(data.teamInfo.instID), () => QuestionSys.Instance.End(question, true), () => QuestionSys.Instance.End(question, false),
            left);
        QuestionSys.Instance.Ask(question);
    }

    public void AddInviteToNotice(TeamInviteNotify data)
    {
        const int TitleText = 5189, InvitesText = 5123;
        if (data.opMember is { } host)
        {
            m_teamInviteNoticeList.Add(data);
            NoticeSys.Instance.AddNoticeItemByType(
                NoticeType.TeamInvite, TextData.GetText(TitleText), TarvoTools.GetTimeStrHourMin(TimerSys.Instance.GetCurrentHMSTime()),
                TextData.GetText(InvitesText, TextMarkup.Defuse(host.name), GetTargetName(data.teamInfo.instID)));
        }
    }

    public void AcceptInviteFromNotice(int index)
    {
        if (TakeNotice(index) is not { } data)
        {
            return;
        }
        if (HasTeam() || CanMakeTeam())
        {
            Accept(data, JoinToTeam);
        }
        else
        {
            // It waits until he is where teams are made.
            AddInviteToNotice(data);
        }
    }

    public void RejectInviteFromNotice(int index)
    {
        if (TakeNotice(index)?.opMember is { } host)
        {
            HandleBeInvited(false, host.rid);
        }
    }

    public void ClearInviteNotice()
    {
        while (m_teamInviteNoticeList.Count > 0)
        {
            RejectInviteFromNotice(0);
        }
    }

    private static void CancelMatch(Action then) => ZhengBa?.CallLuaFunc("CancelMatchReq", then);

    private TeamInviteNotify? TakeNotice(int index)
    {
        var data = m_teamInviteNoticeList.ElementAtOrDefault(index);
        m_teamInviteNoticeList.Remove(data!);
        return data;
    }

    private void Accept(TeamInviteNotify data, Action<TeamInviteNotify> join)
    {
        if (HasTeam())
        {
            BaseUI.ShowTips(HasTeamText);
        }
        else if (!MountSys.Instance.InShareMount(true))
        {
            join(data);
        }
    }

    private void SetTeamInviteHandleByMapType(enPworldMapType _, enPworldMapType kind) => SetTeamInviteHandle(kind switch
    {
        enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_Jingzhou
            or enPworldMapType.enPworldMapType_QianRenZhan => TeamInviteHanlder.noshow,
        enPworldMapType.enPworldMapType_JingzhouWaiting => TeamInviteHanlder.exitJingZhouWait,
        (>= enPworldMapType.enPworldMapType_SingleFuben and <= enPworldMapType.enPworldMapType_SingleJingZhou)
            or enPworldMapType.enPworldMapType_Mystery or enPworldMapType.enPworldMapType_GuildCityBattle
            or enPworldMapType.enPworldMapType_DongkuWaiting or enPworldMapType.enPworldMapType_AcrossBoss => TeamInviteHanlder.showInNotice,
        _ => TeamInviteHanlder.show,
    });

    private void RecvFriendsInvite(SCPackage msg)
    {
        if (!HasTeam() && msg.body?.teamPVEInviteNotify is { teamInfo: not null } push)
        {
            Take(new(push));
        }
    }

    private void Take(TeamInviteNotify data)
    {
        var handler = (TeamInviteHanlder)m_teamInviteHandle;
        switch (handler)
        {
            case TeamInviteHanlder.showInNotice:
                AddInviteToNotice(data);
                break;
            case TeamInviteHanlder.show or TeamInviteHanlder.exitSaima:
                ShowTeamInvite(data, handler, null);
                break;
            case TeamInviteHanlder.cancelMatch:
                ShowTeamInvite(data, handler, CanCelZhengBaMatchAndJoinTeam);
                break;
            case TeamInviteHanlder.exitJingZhouWait:
                ShowTeamInvite(data, handler, ExitJingZhouAndJoinTeam);
                break;
            case TeamInviteHanlder.noshow when data.opMember is { } host:
                // He waits for an answer, and the hero has no moment for him.
                HandleBeInvited(false, host.rid);
                break;
        }
    }

    private void RecvWorldInive(SCPackage msg)
    {
        const int Question = 1600009;
        if (msg.body?.teamPVEInviteWorldNotify is not { teamInfo: { } team } push || team.members.Find(member => member.rid == push.op_rid) is not { } host)
        {
            return;
        }
        var target = GetTargetName(team.instID) ?? "";
        CChatSys.Instance.AddWorldOtherSysMsgItem(
            SystemMsgType.SystemMsg_TeamFight, () => HandleErrorWindow.Ask(TextData.GetText(Question, TextMarkup.Defuse(host.name), target), Join),
            [target, $"{host.rid}", host.name, $"{host.level}", $"{host.vip}", $"{team.minLv}", $"{team.maxLv}", $"{team.instID}", $"{host.touxian}"]);

        void Join()
        {
            if (!CanMakeTeam() || team.leader == CAccMgr.Instance.RID)
            {
                return;
            }
            if (HasTeam())
            {
                BaseUI.ShowTips(HasTeamText);
                return;
            }
            HandleJoinToTeam(team.teamID, team.instID, OnWorldCall, () => OpenTeamWindow(team.instID), null);
        }
    }

    private void OnInviteBeResponse(SCPackage msg)
    {
        const int DeclinesText = 2117;
        if (msg.body?.teamPVEInviteStatus is { invite_flag: false } status)
        {
            BaseUI.ShowTips(DeclinesText, status.invite_name);
        }
    }

    /// <summary>An invitation that waits for its answer.</summary>
    public sealed class TeamInviteNotify(SCTeamPVEInviteNotify push)
    {
        private const int Seconds = 902031;

        public readonly double Ends = Clock.RealTime + ConstantsData.GetIntValue(Seconds);

        public readonly TeamPVETeamInfo teamInfo = push.teamInfo;

        /// <summary>Who invites.</summary>
        public readonly TeamPVEMember? opMember = push.teamInfo.members.Find(member => member.rid == push.op_rid);
    }
}
