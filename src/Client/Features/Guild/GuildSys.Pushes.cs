namespace Client;

/// <summary>What the server tells by itself of the guild and its members.</summary>
public sealed partial class GuildSys
{
    /// <summary>The titles in the order of the list of members.</summary>
    private static readonly int[] s_titleOrder = [1, 2, 6, 3, 5, 4];

    public void AddGuildMember(GuildMember member)
    {
        m_data.m_guildMembers?.Add(member);
        SortMembers();
    }

    public void DelGuildMember(long rid)
    {
        m_data.m_guildMembers?.RemoveAll(member => member.rid == rid);
        if (rid == MyId)
        {
            GameActorManager.ThisInstance.RefreshAllPlayerShieldStatus();
        }
        else
        {
            GameActorManager.ThisInstance.RefreshSinglePlayerShieldStatus(rid);
        }
    }

    public void SyncMemberAttribute(SCGuildAttributePush attr)
    {
        if (GetGuildMember(attr.rid) is not { } member)
        {
            return;
        }
        var value = attr.ivalue;
        _ = (GuildAttribute)attr.key switch
        {
            GuildAttribute.Level => member.level = value,
            GuildAttribute.Fight => member.fight = value,
            GuildAttribute.LogoutTime => member.logout_time = value,
            GuildAttribute.Avatar => member.avatar = value,
            GuildAttribute.Job => member.job = value,
            GuildAttribute.Contribution => member.contribute = value,
            GuildAttribute.Title => member.touxian_id = value,
            GuildAttribute.WantsHelp => member.is_hold_help = value,
            GuildAttribute.Realm => member.break_state_level = value,
            _ => 0,
        };
        if (attr.key == (int)GuildAttribute.Name)
        {
            member.name = attr.svalue;
        }
        else if (attr.key == (int)GuildAttribute.Job && attr.rid == MyId)
        {
            ChangeOwnJob(value);
        }
        SortMembers();
    }

    /// <summary>In place: windows and scripts hold the list.</summary>
    private void SortMembers()
    {
        if (m_data.m_guildMembers is not { } members)
        {
            return;
        }
        GuildMember[] sorted =
        [
            .. members.OrderBy(member => member.logout_time > 0).ThenBy(member => (uint)Array.IndexOf(s_titleOrder, member.job))
                .ThenBy(member => !isCommander(member.rid))
                .ThenByDescending(member => member.contribute).ThenByDescending(member => member.fight),
        ];
        members.Clear();
        members.AddRange(sorted);
    }

    private void RegisterPushes()
    {
        (CS_CMD Command, NetMsgCallBack Handler)[] pushes =
        [
            (CS_CMD.CS_LOGIC_CMD_GUILD_MINE_INFO, OnEnterGuild),
            (CS_CMD.CS_LOGIC_CMD_GUILD_ONE_KEY_ADD, OnEnterGuild),
            (CS_CMD.CS_LOGIC_CMD_GUILD_APPLY, OnEnterGuild),
            (CS_CMD.CS_LOGIC_CMD_GUILD_NEWER_PUSH, OnNewMemberJoin),
            (CS_CMD.CS_LOGIC_CMD_GUILD_DISSOLVE_PUSH, OnDisBandGuild),
            (CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANT_FLUSHED, OnRejectAllApplicant),
            (CS_CMD.CS_LOGIC_CMD_GUILD_AUDIT_PUSH, OnAudit),
            (CS_CMD.CS_LOGIC_CMD_GUILD_QUIT_PUSH, OnMemberQuit),
            (CS_CMD.SC_LOGIC_CMD_GUILD_LEADER_QUIT, OnLeaderQuit),
            (CS_CMD.CS_LOGIC_CMD_GUILD_NOTICE_PUSH, OnChangeNotice),
            (CS_CMD.CS_LOGIC_CMD_GUILD_DECLAR_PUSH, OnChangeDeclar),
            (CS_CMD.CS_LOGIC_CMD_GUILD_KICKED_PUSH, OnMemberKicked),
            (CS_CMD.CS_LOGIC_CMD_GUILD_TRANSFER_PUSH, OnTransfer),
            (CS_CMD.CS_LOGIC_CMD_GUILD_ATTRIBUTE_PUSH, OnChangeAttribute),
            (CS_CMD.CS_LOGIC_CMD_GUILD_LEVEL_PUSH, OnChangeGuildLevel),
            (CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANT_PUSH, OnNewApplicant),
            (CS_CMD.CS_LOGIC_CMD_GUILD_APPLICANT_DELETED, OnDelApplicant),
            (CS_CMD.CS_LOGIC_CMD_GUILD_LOG_PUSH, OnNewLog),
            (CS_CMD.CS_LOGIC_CMD_GUILD_RECRUIT_PUSH, OnRecruit),
            (CS_CMD.CS_LOGIC_CMD_GUILD_DICE_LEVEL_CHANGE_PUSH, OnTreasureTowerInfoChanged),
            (CS_CMD.CS_LOGIC_CMD_GUILD_MINE_COLORFULSTONE_PUSH, OnMineColorStoneChanged),
            (CS_CMD.CS_LOGIC_CMD_GUILD_ADD_EXP_VALID_PUSH, OnGuildAddExpValidPush),
            (CS_CMD.CS_LOGIC_CMD_GUILD_RENAME_PUSH, UpdateGuildName),
            (CS_CMD.SC_LOGIC_CMD_GUILD_WILD_WAR_START, OnStartGuildWildWar),
            (CS_CMD.SC_LOGIC_CMD_GUILD_WILD_WAR_FINISH, OnEndGuildWildWar),
            (CS_CMD.CS_LOGIC_CMD_GUILD_WILD_WAR_WARRING_STATES, OnGetMyGuildWildWar),
            (CS_CMD.CS_LOGIC_CMD_GUILD_MONEY_PUSH, OnUpdateMyGuildMoney),
            (CS_CMD.SC_LOGIC_CMD_GUILD_BUILDING_PUSH, OnUpdateMyGuildBuildingData),
            (CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_INVITE_PUSH, OnXiwuInvitePush),
            (CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_READY_PUSH, OnStartGuildXiwu),
            (CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_INTERRUPT_PUSH, OnXiwuInterrupt),
            (CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_REWARD_PUSH, OnXiwuRewardPush),
            (CS_CMD.SC_LOGIC_CMD_GUILD_CREATE_INVITE_RESPONSE_PUSH, GuildCreateInviteResponsePush),
            (CS_CMD.SC_LOGIC_CMD_GUILD_CREATE_RESULT_PUSH, GuildCreateResultPush),
            (CS_CMD.SC_LOGIC_CMD_GUILD_BE_INVI_JOIN, OnBeInvitedToJoinGuild),
            (CS_CMD.SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK, OnInvitedToJoinGuildRep),
            (CS_CMD.CS_LOGIC_CMD_GUILD_KHERO_RANK, InitZhujiuRankData),
            (CS_CMD.SC_LOGIC_CMD_GUILD_KHERO_RANK_PUSH, OnUpDateRankInfo),
        ];
        Array.ForEach(pushes, push => CNetSys.Instance.RegisterMsgHandler(push.Command, push.Handler));
    }

    private void OnEnterGuild(SCPackage msg)
    {
        if (msg is not { head.errno: 0, body: { } body })
        {
            return;
        }
        var (gid, name, info) = body.guildMineInfoRsp is { } mine ? (mine.gid, mine.name, mine.info)
            : body.guildOneKeyAddRsp is { } found ? (found.gid, found.name, found.info)
            : body.guildApplyRsp is { } applied ? (applied.gid, applied.name, applied.info) : (-1, null, null);
        // An application that was only recorded changes nothing, and must not throw away the pages that the player is reading.
        if (gid > 0 || body.guildMineInfoRsp != null)
        {
            OnPushedGuildID(gid, info);
        }
        if (gid > 0)
        {
            ShowEnterGuildTip(name);
            Events.AddEvent(Event.Guild_StatusChange, true);
        }
    }

    private void OnNewMemberJoin(SCPackage msg)
    {
        if (msg.body?.guildNewerPush?.newer is { } newer)
        {
            AddGuildMember(newer);
            CountMembers(1);
        }
    }

    private void OnMemberQuit(SCPackage msg)
    {
        if (msg.body?.guildQuitPush is { } quit)
        {
            DelGuildMember(quit.rid);
            CountMembers(-1);
        }
    }

    private void OnLeaderQuit(SCPackage msg)
    {
        if (msg.body?.guildLeaderQuit is { } quit)
        {
            ChangeMemberTitle(GuildTitleType.Leader, quit.new_leader);
            KeepLeader(GetGuildMember(quit.new_leader));
            DelGuildMember(quit.old_leader);
            CountMembers(-1);
        }
    }

    private void CountMembers(int change)
    {
        if (m_data.m_guildInfo is { } guild)
        {
            guild.member_num += change;
            RefreshGuildManageWindow();
            ShowMainPageList();
            ShowMemberList();
        }
    }

    private void OnMemberKicked(SCPackage msg)
    {
        if (msg.body?.guildKickedPush is not { } kicked)
        {
            return;
        }
        DelGuildMember(kicked.rid);
        CountMembers(-1);
        if (kicked.rid == MyId && m_data.m_guildInfo is { name: var name })
        {
            const int SentAwayText = 4035539;
            LoseGuild();
            LeaveIfOpen(TarvoWindowEnum.guild_menu_ui_window);
            ForgetGuildTasks();
            // On the way to the town he would miss it.
            MapMgr.Instance.WhenFree(() => BaseUI.ShowTips(SentAwayText, name));
        }
    }

    /// <summary>Nobody stays on the grounds of a guild that was his, nor comes back to them from a battle.</summary>
    private void LoseGuild()
    {
        var (grounds, lost) = (GuildLordMap.Instance, m_data.m_guildID);
        ResetGuildData();
        MapMgr.Instance.WhenFree(
            () =>
            {
                if (MapMgr.Instance.IsInGuildLord())
                {
                    LeaveGrounds();
                }
                else
                {
                    grounds.NowGuildID = 0;
                }
            },
            () => grounds.NowGuildID != lost || m_data.m_guildID == lost);
    }

    private void OnDisBandGuild(SCPackage msg)
    {
        LoseGuild();
        LeaveIfOpen(TarvoWindowEnum.guild_menu_ui_window);
        LeaveIfOpen(TarvoWindowEnum.guild_rank_ui_window);
    }

    private static void LeaveIfOpen(TarvoWindowEnum window)
    {
        if (IsOpen(window))
        {
            TarvoWindowMgr.Instance?.ReturnToMainCity();
        }
    }

    private void OnTransfer(SCPackage msg)
    {
        var rid = msg.body?.guildTransferPush?.rid ?? 0;
        TransferLeader(rid);
        if (GetGuildMember(rid) is not { } leader)
        {
            Log.Error($"no this member {rid}");
            return;
        }
        KeepLeader(leader);
        if (rid == MyId)
        {
            ChangeOwnJob((int)GuildTitleType.Leader);
        }
        ShowMemberList();
        RefreshGuildManageWindow();
        Events.AddEvent(Event.Guild_Transfer);
        CheckCanApplyRedPoint();
    }

    private void KeepLeader(GuildMember? leader)
    {
        if (leader != null && m_data.m_guildInfo is { } guild)
        {
            guild.leader = leader.rid;
            guild.leader_avatar = leader.avatar;
            guild.leader_level = leader.level;
            guild.leader_name = leader.name;
        }
    }

    private void OnChangeAttribute(SCPackage msg)
    {
        if (msg.body?.guildAttributePush is { } attr)
        {
            SyncMemberAttribute(attr);
            ShowMemberList();
            ShowMainPageList();
            Events.AddEventNow(Event.RefreshAskHelpWindow, msg.body.guildHelpTaskListRsp, -1);
        }
    }

    private void OnChangeGuildLevel(SCPackage msg)
    {
        if (m_data.m_guildInfo is not { } guild || msg.body?.guildLevelPush is not { } push)
        {
            return;
        }
        (guild.level, guild.exp, guild.week_exp) = (push.level, push.exp, push.week_exp);
        RefreshGuildManageWindow();
        Events.AddEvent(Event.Guild_ChangeGuildLevel);
        // A board that is told in the middle of a throw would put the marker at its goal, and the throw would be walked twice.
        if (canClick)
        {
            PullOpenTower();
        }
    }

    private void OnUpdateMyGuildMoney(SCPackage msg)
    {
        const int GuildFunds = 100101;
        if (m_data.m_guildInfo is not { } guild || msg.body?.guildMoneyPush is not { } push)
        {
            return;
        }
        if (push.rid == MyId && ActorManager.Instance.GetHeroActor() != null)
        {
            TaskSys.Instance.ShowGettedRewardItems([new BagItem { id = GuildFunds, num = push.money - push.old_money }], true);
        }
        guild.money = push.money;
        RefreshGuildManageWindow();
    }

    private void UpdateGuildName(SCPackage msg)
    {
        if (m_data.m_guildInfo is { } guild && msg.body?.guildRenamePushRsp is { } push)
        {
            Events.AddEvent(Event.Guild_RenameGuild, guild.name = push.newname);
            Events.AddEvent(Event.UpdatePlayerInSceneLabel, null);
        }
    }

    private void OnGuildAddExpValidPush(SCPackage msg)
    {
        if (msg.body?.guildAddexpvalidPushRsp?.valid is { } valid)
        {
            KeepQuota(valid);
            Events.AddEvent(Event.Guild_CanGainExpMemberChanged);
        }
    }
}
