using static Client.GuildOperatorType;
using Title = Client.GuildTitleType;

namespace Client;

/// <summary>Titles and their rights, what officers do to members, and leaving.</summary>
public sealed partial class GuildSys
{

    public static readonly IReadOnlyDictionary<Title, int> m_titleTextMap = new Dictionary<Title, int>
    {
        [Title.Leader] = 100318,
        [Title.ViceLeader] = 100319,
        [Title.Elder] = 100485,
        [Title.Member] = 100320,
        [Title.Flower] = 100806,
        [Title.commander] = (int)EnumText.ET_GuildTZ,
    };

    public SCVoiceCommanderList? m_commanderLs;

    /// <summary>The last member is about to leave.</summary>
    public bool IsDisbond;

    private const int BattleText = 6113108;

    private static readonly Dictionary<Title, GuildOperatorType[]> m_titleOpMap = new()
    {
        [Title.Leader] = [Disband, Kick, SetViceLeader, SetElder, SetMember, Enroll, Approval, Assign],
        [Title.ViceLeader] = [Quit, Kick, SetMember, SetElder, Enroll, Approval, Assign],
        [Title.Elder] = [Quit, Enroll, Approval, Assign],
        [Title.Member] = [Quit],
    };

    private static readonly Dictionary<GuildOperatorType, int> s_opTexts = new()
    {
        [Kick] = 100314,
        [Transfer] = 100353,
        [SetViceLeader] = 100488,
        [SetElder] = 100487,
        [SetFlower] = 100804,
        [SetMember] = 100486,
        [SetCommander] = 2630724,
        [delCommander] = 2630726,
    };

    private readonly List<GuildOperatorType> m_memberOps = [];
    private readonly List<string> m_memberOpsTxts = [];
    private long m_curSelectedMember = -1;

    private static bool IsBattleOn => JingZhouBattleSys.Instance.GetGuildJZMgr()?.IsInActivityTime() == true;

    private static string MinutesOfWaiting => $"{ConstantsData.GetIntValue(EnumConstants.EC_WaitAfterGuild) / 60}";

    public static string GetTitleText(int job) => TextData.GetText(m_titleTextMap.GetValueOrDefault((Title)job, m_titleTextMap[Title.Member]));

    /// <summary>What one title may do to another; null where it has no say.</summary>
    public static GuildOperatorType[]? OperationsOn(Title own, Title other, bool isCommander)
    {
        var post = isCommander ? delCommander : SetCommander;
        return own is < Title.Leader or > Title.Elder || own >= other ? null : (own, other) switch
        {
            (Title.Elder, Title.Member) => [Kick],
            (Title.Elder, _) => [],
            (Title.ViceLeader, Title.Elder) => [Kick, SetFlower, SetMember],
            (Title.ViceLeader, Title.Flower) => [Kick, SetElder, SetMember],
            (Title.ViceLeader, _) => [Kick, SetElder, SetFlower],
            (_, Title.ViceLeader) => [Kick, Transfer, SetElder, SetFlower, SetMember],
            (_, Title.Elder) => [Kick, Transfer, post, SetViceLeader, SetFlower, SetMember],
            (_, Title.Flower) => [Kick, Transfer, post, SetViceLeader, SetElder, SetMember],
            _ => [Kick, Transfer, post, SetViceLeader, SetElder, SetFlower],
        };
    }

    public bool CheckTitleWithOperation(Title title, GuildOperatorType op) => m_titleOpMap.GetValueOrDefault(title)?.Contains(op) == true;

    public bool CheckSelfTitleWithOperation(GuildOperatorType op) => m_data.m_selfInfo is { } own && CheckTitleWithOperation((Title)own.job, op);

    public bool CheclSelfIsLeaderOrViceLeader() => (Title?)m_data.m_selfInfo?.job is Title.Leader or Title.ViceLeader;

    public int GetJobLevel(int job) => GetGonghuiPower(job)?.level ?? 0;

    public int GetGuildJobNum(Title job) => GetMyGuildMemberList().Count(member => member.job == (int)job);

    public Title GetGuildMemberTitle(long rid) => (Title)(GetGuildMember(rid)?.job ?? 0);

    public bool isCommander(long rid) => m_commanderLs?.commander_member_list.Find(member => member.rid == rid) is { commander_type: not 0 };

    public void GetCommanderLs(Action? ac) => Send(CS_CMD.CS_LOGIC_CMD_VOICE_SHOW_COMMANDER_LIST, new(), answer =>
    {
        if (answer.body?.voiceCommanderList is { } list)
        {
            m_commanderLs = list;
            ac?.Invoke();
        }
    }, "fail");

    public void RefreshCommanders() => GetCommanderLs(() =>
    {
        SortMembers();
        ShowMemberList();
        ShowMainPageList();
    });

    public void ChangeMemberTitle(Title title, long rid)
    {
        if (GetGuildMember(rid) is not { } member)
        {
            Log.Error("no this member");
            return;
        }
        TitleChange(rid, title);
        member.job = (int)title;
        if (rid == MyId)
        {
            ChangeOwnJob(member.job);
        }
        SortMembers();
        CheckCanApplyRedPoint();
    }

    /// <summary>Officers know who wants to join; others don't.</summary>
    private void ChangeOwnJob(int job)
    {
        const int DownText = 100364, UpText = 100365;
        if (m_data.m_selfInfo is not { } own || own.job == job)
        {
            return;
        }
        // Who led has handed that on himself.
        if (own.job != (int)Title.Leader && GetJobLevel(job) - GetJobLevel(own.job) is not 0 and var rise)
        {
            BaseUI.ShowTips(rise > 0 ? UpText : DownText);
        }
        own.job = job;
        m_data.m_guildApplicants = null;
        if (CheclSelfIsLeaderOrViceLeader())
        {
            PullGuildApprovals(null);
        }
        CheckCanApplyRedPoint();
    }

    /// <summary>The voice room of a battle knows the titles too.</summary>
    public void TitleChange(long rid, Title title)
    {
        if (VoiceChannel == ChatMessageType.UnitWar && RTVoiceChatSys.Instance.Role_Job is var jobs && jobs.Find(job => job.rid == rid) is { } old)
        {
            jobs.Remove(old);
            jobs.Add(new() { rid = old.rid, commander_type = old.commander_type, job = (int)title });
        }
    }

    public void TransferLeader(long rid)
    {
        if (m_data.m_guildMembers?.FindLast(member => member.job == (int)Title.Leader) is { } leader && leader.rid != rid && GetGuildMember(rid) is { } heir)
        {
            ChangeMemberTitle((Title)heir.job, leader.rid);
            ChangeMemberTitle(Title.Leader, rid);
            ShowMemberList();
            ShowMainPageList();
        }
    }

    public void MemberOperation(long id, Node trans) => ShowGuildMemberOpWindow(trans, id, true);

    public void ShowGuildMemberOpWindow(bool show) => ShowGuildMemberOpWindow(null, 0, show);

    public void ShowGuildMemberOpWindow(Node? trans, long rid, bool show)
    {
        if (!show)
        {
            SetWindow<HandleGuildMemberOpWindow>(TarvoWindowEnum.guild_member_manage_ui_window, false)?.ClearDelegate();
            return;
        }
        if (m_data.m_selfInfo is not { } own || OperationsOn((Title)own.job, GetGuildMemberTitle(rid), isCommander(rid)) is not { } operations
            || SetWindow<HandleGuildMemberOpWindow>(TarvoWindowEnum.guild_member_manage_ui_window, true) is not { } window)
        {
            return;
        }
        m_curSelectedMember = rid;
        m_memberOps.Clear();
        m_memberOpsTxts.Clear();
        Array.ForEach(operations, operation => AddOpWindowOps(s_opTexts[operation], operation));
        window.m_onBtnClicked = OpMember;
        var place = trans != null && window.GetCameraStruct() is { } camera ? TarvoUILayerMgr.GetNodePositionByTrans(trans, camera.m_camera)
            : window.Node.Position;
        window.RefreshView(m_memberOpsTxts, place.X, place.Y, place.Z);
    }

    public void AddOpWindowOps(int textID, GuildOperatorType opType)
    {
        m_memberOps.Add(opType);
        m_memberOpsTxts.Add(TextData.GetText(textID));
    }

    public void OpMember(int index)
    {
        Close(TarvoWindowEnum.guild_member_manage_ui_window);
        OpMember(m_curSelectedMember, m_memberOps[index]);
    }

    /// <summary>Asks whether the player means it, and then the server.</summary>
    public void OpMember(long rid, GuildOperatorType type)
    {
        const int KickText = 100315, AppointText = 100316, TransferText = 100317, TransferredText = 100366, KickedText = 100367, TakenText = 100489,
            AppointedText = 100333, RelieveText = 2630768;
        if (GetGuildMember(rid) is not { name: var name })
        {
            Log.Error($"no this member {rid}");
            return;
        }
        switch (type)
        {
            case Kick when IsBattleOn:
                BaseUI.ShowTips(BattleText);
                break;
            case Kick:
                Confirm(TextData.GetText(KickText, name), () => SendKickOut(rid, _ =>
                {
                    DelGuildMember(rid);
                    Redraw();
                    BaseUI.ShowTips(KickedText, name);
                }));
                break;
            case Transfer:
                Confirm(TextData.GetText(TransferText, GetTitleText((int)Title.Leader), name), () => SendTransfer(rid, _ =>
                {
                    BaseUI.ShowTips(TransferredText);
                    Redraw();
                }));
                break;
            case SetViceLeader:
                Appoint(Title.ViceLeader, 1);
                break;
            case SetElder:
                Appoint(Title.Elder, GetGuildInfoTable()?.generalNum ?? 0);
                break;
            case SetFlower:
                Appoint(Title.Flower, 1);
                break;
            case SetMember:
                Appoint(Title.Member, int.MaxValue);
                break;
            case SetCommander:
                Confirm(TextData.GetText(AppointText, name, TextData.GetText(EnumText.ET_GuildTZ)), () => ChangePost(1));
                break;
            case delCommander:
                Confirm(TextData.GetText(RelieveText, name), () => ChangePost(2));
                break;
        }

        void Confirm(string question, Action yes) =>
            ShowGuildTipsWindow(true, TextData.GetText(s_opTexts[type]), question, yes, CloseGuildTips, type == Transfer ? Transfer : None);

        void Redraw()
        {
            ShowMemberList();
            ShowMainPageList();
            CloseGuildTips();
        }

        void Appoint(Title title, int seats)
        {
            if (GetGuildJobNum(title) >= seats)
            {
                HandleErrorWindow.Tell(TextData.GetText(TakenText));
                return;
            }
            Confirm(TextData.GetText(AppointText, name, GetTitleText((int)title)), () => SendPromot(rid, title, _ =>
            {
                ChangeMemberTitle(title, rid);
                BaseUI.ShowTips(AppointedText, name, GetTitleText((int)title));
                Redraw();
            }));
        }

        void ChangePost(int change) => Send(
            CS_CMD.CS_LOGIC_CMD_VOICE_COMMANDER_POSITION_CHANGE,
            new() { voiceCommanderPositionChange = new() { change_type = change, new_commander_type = 1, rid = rid } },
            _ => GetCommanderLs(() =>
            {
                SortMembers();
                Redraw();
            }));
    }

    public void SendTransfer(long rid, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_TRANSFER, new() { guildTransferReq = new() { rid = rid } }, onSend, "send transfer failed");

    public void SendPromot(long rid, Title job, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_PROMOT, new() { guildPromoteReq = new() { rid = rid, job = (int)job } }, onSend, "send promot failed");

    public void SendKickOut(long rid, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_KICK_MEMBER, new() { guildKickMemberReq = new() { rid = rid } }, onSend, "send kickout failed");

    public void GetNextLeader(NetMsgCallBack onSend) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE, new(), onSend, "disband guild error");

    public void SendDissolveGuild(long rid, NetMsgCallBack onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE_ACK, new() { guildDissolveAck = new() { rid = rid } }, onSend, "disband guild error");

    /// <summary>To be out already is as good as leaving.</summary>
    public void SendQuitGuild(NetMsgCallBack onSend) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_QUIT, new(), onSend, true, refusal =>
    {
        if (refusal?.head == null)
        {
            Log.Info("send quit guild failed");
        }
        else if (refusal.head.errno == (int)CS_ERRNO.ERROR_GUILD_HAVE_NO_GUILD)
        {
            onSend(refusal);
        }
    });

    public void DisbandOrQuitGuild()
    {
        const int QuitTitle = 100311, HeirText = 100312, QuitText = 100313, LastText = 6248000, LastTitle = 6248001;
        IsDisbond = false;
        if (IsBattleOn)
        {
            BaseUI.ShowTips(BattleText);
        }
        else if (m_data.m_selfInfo == null)
        {
            return;
        }
        else if (!CheckSelfTitleWithOperation(Disband))
        {
            Confirm(QuitTitle, TextData.GetText(QuitText), () => SendQuitGuild(OnDisbandOrQuitGuild));
        }
        else if (GetMyGuildMemberList().Count == 1)
        {
            IsDisbond = true;
            Confirm(LastTitle, TextData.GetText(LastText, MinutesOfWaiting), () => SendDissolveGuild(-1, OnLeaderLeft));
        }
        else
        {
            GetNextLeader(answer =>
            {
                if (answer.body?.guildDissolve is { } heir)
                {
                    Confirm((int)EnumText.ET_Guild308, TextData.GetText(HeirText, TextMarkup.Defuse(heir.name), MinutesOfWaiting),
                        () => SendDissolveGuild(heir.rid, OnLeaderLeft));
                }
            });
        }

        void Confirm(int title, string question, Action leave) => ShowGuildTipsWindow(true, TextData.GetText(title), question, () =>
        {
            leave();
            if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.GuildTerritoryState)
            {
                TarvoWindowMgr.Instance?.ClearOpenedWindowList();
            }
        }, CloseGuildTips, None);

        void OnLeaderLeft(SCPackage answer)
        {
            Report("帮主退出帮派", "帮派", "帮主退出帮派");
            OnDisbandOrQuitGuild(answer);
        }
    }

    public void OnDisbandOrQuitGuild(SCPackage msg)
    {
        const int DisbandedText = 6248002;
        ResetGuildData();
        TarvoWindowMgr.Instance?.ReturnToMainCity();
        if (MapMgr.Instance.IsInGuildLord())
        {
            LeaveGrounds();
        }
        else
        {
            GameActorManager.ThisInstance.RefreshAllPlayerShieldStatus();
        }
        RefreshRedPoint(0);
        ForgetGuildTasks();
        if (IsDisbond)
        {
            IsDisbond = false;
            BaseUI.ShowTips(DisbandedText, MinutesOfWaiting);
            return;
        }
        ShowMainGuildWindow(true, true);
        if (VoiceChannel is ChatMessageType.Guild or ChatMessageType.UnitWar)
        {
            RTVoiceChatSys.Instance.EnterChannel(ChatMessageType.Silent);
        }
    }

    private static void LeaveGrounds()
    {
        const int OldTown = 4, WayOut = 10000;
        var maps = MapMgr.Instance;
        if (maps.m_PreMapID == OldTown)
        {
            maps.GoToMap(null, null, false);
        }
        else
        {
            maps.GoToMap(WayOut, null);
        }
    }

    /// <summary>Without the guild, its tasks are gone too.</summary>
    private static void ForgetGuildTasks() => Send(CS_CMD.CS_LOGIC_CMD_TASK_INFO, null, TaskSys.Instance.InitTask);

    public ResGonghuiPower? GetGonghuiPower(int m_iGuildJob) => Tables.Find<ResGonghuiPower>(m_iGuildJob);

    private static ChatMessageType? VoiceChannel => RTVoiceChatSys.Instance.GetCurrentChannel()?.ChatType;
}
