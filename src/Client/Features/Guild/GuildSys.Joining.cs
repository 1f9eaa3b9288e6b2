namespace Client;

/// <summary>The ways into a guild: applying, being invited and founding; and the officers' side of them.</summary>
public sealed partial class GuildSys
{
    public const int Alone = 1, WithTeam = 2;

    /// <summary>The guild's windows were opened by another window, which wants to know when the panel closes.</summary>
    public bool isJiaRuBangPai_btn;

    public Action? JiaRuBangPai_CallBack;

    private const int AppliedText = 100339, JoinWaitText = 6248004, FoundedText = 100427;

    private static int m_guildNameLength;

    /// <summary>The founding for which the team swears.</summary>
    private SCGuildCreateInviteResponsePush? _oath;

    /// <summary>0 for a good name, 1 for one with a space or a bad word, 2 for none or too long a one.</summary>
    public static int CheckGuildNameIsEligible(string name) => name.Length == 0 || TarvoTools.GetCharacterCount(name) > m_guildNameLength ? 2
        : name.AsSpan().ContainsAny(" []<>") || CChatSys.Instance.NameHaveBannedWord(name) ? 1 : 0;

    /// <summary>Goes on unless the player has left a guild too lately; then the text tells how long he must wait.</summary>
    public static void AfterWait(int waitText, Action go) => Send(CS_CMD.CS_LOGIC_CMD_GET_ACC, null, answer =>
    {
        var left = (answer.body?.accInfoRsp?.guild_cd_time ?? 0) - TimerSys.Instance.GetCurrentDoubleTime();
        if (left <= 0)
        {
            go();
            return;
        }
        var seconds = (int)left;
        BaseUI.ShowTips(waitText, $"{seconds / 3600}", $"{seconds / 60 % 60}", $"{seconds % 60}");
    });

    public void ApplyJoinGuild(int id)
    {
        const int JoinedText = 100338;
        if (GetGuild(id) is not { } guild)
        {
            Log.Info($"no this guild {id}");
            return;
        }
        AfterWait(JoinWaitText, () => SendJoinGuild(id, answer =>
        {
            ShowGuildTips2Window(false);
            if (answer.body?.guildApplyRsp is { gid: not 0 })
            {
                BaseUI.ShowTips(JoinedText, TextMarkup.Defuse(guild.name));
                OnHaveGuild();
                return;
            }
            BaseUI.ShowTips(AppliedText, TextMarkup.Defuse(guild.name));
            m_guilds?.Find(listed => listed.id == id)?.isapplied = 1;
            m_searchedGuilds?.Find(listed => listed.id == id)?.isapplied = 1;
            GetGuildMainWindow()?.RefreshWindow();
        }));
    }

    public void ApplyJoinGuild(int id, string? name)
    {
        const int AppliedTitle = 100355;
        if (string.IsNullOrEmpty(name))
        {
            Log.Info($"no this guild {id}");
            return;
        }
        SendJoinGuild(id, answer =>
        {
            ShowGuildTips2Window(false);
            if (answer.body?.guildApplyRsp is { gid: 0 })
            {
                ShowGuildTipsWindow(true, TextData.GetText(AppliedTitle), TextData.GetText(AppliedText, name), CloseGuildTips, null, GuildOperatorType.None);
            }
        });
    }

    public void SendJoinGuild(int id, NetMsgCallBack onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, new() { guildApplyReq = new() { gid = id } }, onSend);

    public void OneKeyJoinGuild() => AfterWait(JoinWaitText, () => SendOneKeyJoinGuild(answer =>
    {
        const int NoneTitle = 100357, NoneText = 100334;
        if (answer.body?.guildOneKeyAddRsp is not { gid: > 0 })
        {
            ShowGuildTipsWindow(true, (EnumText)NoneTitle, (EnumText)NoneText, CloseGuildTips, null, GuildOperatorType.None);
        }
    }));

    public void SendOneKeyJoinGuild(NetMsgCallBack onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_ONE_KEY_ADD, new(), onSend);

    public void InviteJoinGuild(long rid, Action? action) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_INVI_JOIN, new() { guildInviteJoin = new() { rid = (int)rid } }, _ =>
    {
        action?.Invoke();
        BaseUI.ShowTips(EnumText.ET_Asked);
    });

    public void HandleBeInvitedJionGuild(bool agree, int gid, int inviter, string name)
    {
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_BE_INVI_JOIN_ACK, new() { guildBeInviteJoinAck = new() { invi_rid = inviter, gid = gid, cond = agree } }, _ =>
        {
            if (agree)
            {
                PullGuildID(OnPulled);
            }
        });

        // The guest of a plain member has only applied, where an officer must agree.
        void OnPulled(SCPackage own)
        {
            if (own.body?.guildMineInfoRsp?.gid > 0)
            {
                // It would lie over a fight that goes on.
                NeedShowUI = MapMgr.Instance.CheckIsPublicMap();
                ShowEnterGuildTip(name);
            }
            else
            {
                BaseUI.ShowTips(AppliedText, TextMarkup.Defuse(name));
            }
        }
    }

    public void PullGuildApprovals(NetMsgCallBack? onPulled) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANTS, new(), answer =>
    {
        m_data.m_guildApplicants = answer.body?.guildApplicantsRsp?.applicants ?? [];
        Events.AddEvent(Event.Guild_PullGuildApproval);
        CheckCanApplyRedPoint();
        onPulled?.Invoke(answer);
    }, "pull guild approvals failed");

    public void ShowApprovalList(bool isPushed)
    {
        if (m_data.m_guildApplicants?.Count > 0)
        {
            RefreshApprovalList(isPushed);
        }
        else
        {
            PullGuildApprovals(_ => RefreshApprovalList(isPushed));
        }
    }

    public void RefreshApprovalList(bool isPushed)
    {
        if (GetGuildMenuWindow() is { m_open: true, m_curScrollView: GuildScrollViewType.GSVT_Approval } window && m_data.m_selfInfo is { } own)
        {
            window.RefreshApprovalScrollView(m_data.m_guildApplicants, own, isPushed);
        }
    }

    public void ApprovalApply(long rid) => SendApprovalApply(rid, _ => OnDecided(rid));

    public void SendApprovalApply(long rid, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT, new() { guildAcceptReq = new() { rid = rid } }, onSend, "send approval apply failed");

    public void RefuseApply(long rid) => SendRefuseApply(rid, _ => OnDecided(rid));

    public void SendRefuseApply(long rid, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_REJECT, new() { guildRejectReq = new() { rid = rid } }, onSend);

    public void OneKeyApproval() => SendOneKeyApproval(OnAllDecided);

    public void SendOneKeyApproval(NetMsgCallBack onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_ACCEPT_ALL, new(), onSend, "send one key reject failed");

    public void OneKeyReject() => SendOneKeyReject(OnAllDecided);

    public void SendOneKeyReject(NetMsgCallBack onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_REJECT_ALL, new(), onSend, "send one key reject failed");

    public void AddApplicant(GuildApplicant applicant)
    {
        if (m_data.m_guildApplicants is not { } known)
        {
            // He need not be the first.
            PullGuildApprovals(null);
            return;
        }
        known.RemoveAll(other => other.rid == applicant.rid);
        known.Add(applicant);
        CheckCanApplyRedPoint();
    }

    public void DelApplicant(long rid)
    {
        if (m_data.m_guildApplicants == null)
        {
            Log.Info("guild applicant error");
            return;
        }
        m_data.m_guildApplicants.RemoveAll(applicant => applicant.rid == rid);
        CheckCanApplyRedPoint();
    }

    public GuildApplicant? GetGuildApplicantMember(long rid)
    {
        if (m_data.m_guildApplicants == null)
        {
            Log.Info("guild applicant member error");
        }
        return m_data.m_guildApplicants?.Find(applicant => applicant.rid == rid);
    }

    public void ResetGuildApplications()
    {
        m_data.m_guildApplicants?.Clear();
        ShowApprovalList(true);
        CheckCanApplyRedPoint();
    }

    /// <summary>Opens the card of a member or an applicant.</summary>
    public void ShowWatchUI(long rid, Node? anchor, Node? camera)
    {
        if (GetGuildMember(rid) is { } member)
        {
            ShowWatchUI(rid, member.name, member.level, member.avatar, member.vip, anchor, camera);
        }
        else if (GetGuildApplicantMember(rid) is { } applicant)
        {
            ShowWatchUI(rid, applicant.name, applicant.level, applicant.avatar, applicant.vip, anchor, camera);
        }
    }

    public void ShowJiaRuBangPai(Action? callback)
    {
        var level = ConstantsData.GetIntValue(220006);
        if (CAccMgr.Instance.Level < level)
        {
            BaseUI.ShowTips(EnumText.ET_ThatOpensAtLevel, $"{level}");
            return;
        }
        ShowGuildUI(true);
        (isJiaRuBangPai_btn, JiaRuBangPai_CallBack) = (true, callback);
    }

    public bool CheckCombatValue(int value) => CombatSys.Instance.GetNetCombatValue() >= value;

    public bool CheckCreateGuildAloneEnough() => PackSys.Instance.GetDiamond() >= ConstantsData.GetIntValue(EnumConstants.EC_CreateGuildAlone);

    public bool CheckCreateGuildTeamEnough() => PackSys.Instance.GetDiamond() >= ConstantsData.GetIntValue(EnumConstants.EC_CreateGuildTeam);

    public void SendCreateGuild(string name, int mode, NetMsgCallBack? callback) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_CREATE, new() { guildCreateReq = new() { create_mode = mode, name = name } }, answer =>
        {
            if (mode == Alone)
            {
                OnFounded();
            }
            callback?.Invoke(answer);
            Report("创建帮派", "帮派", "创建帮派");
        });

    public void GuildCreateInviteResponse(bool agree, NetMsgCallBack? callback) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_REQ, new() { guildCreateInviteResponseReq = new() { agree = agree } }, callback);

    /// <summary>It is sworn, or not, and doesn't come back.</summary>
    public void CloseOath()
    {
        _oath = null;
        Close(TarvoWindowEnum.xiangying_ui_window);
    }

    private void GuildCreateInviteResponsePush(SCPackage msg)
    {
        if (msg.body?.guildCreateInviteResponsePush is { } push)
        {
            const int Seconds = 907103;
            _oath = push;
            QuestionSys.Instance.Ask(new(TarvoWindowEnum.xiangying_ui_window)
            {
                State = 1,
                Fill = _ => push,
                IsWanted = () => _oath == push,
                Ends = Clock.RealTime + push.time + ConstantsData.GetIntValue(Seconds) - TimerSys.Instance.GetCurrentDoubleTime(),
            });
        }
    }

    private void GuildCreateResultPush(SCPackage msg)
    {
        const int RefusedText = 2510007, FailedText = 2510008;
        if (msg.body?.guildCreateResultPush is not { } result)
        {
            return;
        }
        CloseOath();
        if (result.success)
        {
            OnFounded();
        }
        else
        {
            BaseUI.ShowTips(string.IsNullOrEmpty(result.role_name) ? FailedText : RefusedText, TextMarkup.Defuse(result.role_name ?? ""));
        }
    }

    private void OnFounded()
    {
        NeedShowUI = true;
        BaseUI.ShowTips(FoundedText);
        OnHaveGuild();
    }

    private void OnDecided(long rid)
    {
        DelApplicant(rid);
        RefreshApprovalList(false);
        Events.AddEvent(Event.Guild_ApprovalApply);
    }

    private void OnAllDecided(SCPackage answer)
    {
        ResetGuildApplications();
        if (GetGuildMenuWindow() is not { } window)
        {
            Log.Info(NoPanel);
            return;
        }
        window.RefreshApprovalScrollView(m_data.m_guildApplicants, m_data.m_selfInfo, false);
        Events.AddEvent(Event.Guild_OneKeyReject);
    }

    private void OnBeInvitedToJoinGuild(SCPackage msg)
    {
        const int InvitationText = 2112;
        if (msg.body?.guildBeInviteJoin is { } invitation)
        {
            HandleErrorWindow.Call(
                TextData.GetText(InvitationText, invitation.invi_name, invitation.gname),
                () => Answer(true), () => Answer(false), () => Answer(false), () => GetSelfGuildID() == 0);
        }

        void Answer(bool agree) => HandleBeInvitedJionGuild(agree, invitation.gid, invitation.invi_rid, invitation.gname);
    }

    private void OnInvitedToJoinGuildRep(SCPackage msg)
    {
        const int YesText = 2113, NoText = 2114;
        if (msg.body?.guildInviteJoinAck is { } answer)
        {
            BaseUI.ShowTips(answer.cond ? YesText : NoText, TextMarkup.Defuse(answer.name));
        }
    }

    private void OnNewApplicant(SCPackage msg)
    {
        if (msg.body?.guildApplicantPush?.applicant is { } applicant)
        {
            AddApplicant(applicant);
            ShowApprovalList(true);
            Events.AddEvent(Event.Guild_NewApplicant);
        }
    }

    private void OnDelApplicant(SCPackage msg)
    {
        if (msg.body?.guildApplicantDeleted is { } gone)
        {
            DelApplicant(gone.rid);
            ShowApprovalList(true);
            Events.AddEvent(Event.Guild_DelApplicant);
        }
    }

    private void OnRejectAllApplicant(SCPackage msg) => ResetGuildApplications();

    private void OnAudit(SCPackage msg)
    {
        if (msg.body?.guildAuditPush is { } terms)
        {
            SetGuildRecruitCondition(terms.fight, terms.audit == 0);
        }
    }
}
