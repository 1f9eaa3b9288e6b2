namespace Client;

/// <summary>What the buttons of the card do.</summary>
public partial class HandleWatchPeopleWindow
{
    private const int AfterLevelText = 400042;

    private bool IsSelf => Role.m_roleId == CAccMgr.Instance.RID;

    /// <summary>Asks a hero to be a friend, or ends the friendship.</summary>
    public static void ToggleFriend(long rid)
    {
        const int LevelText = 3729, SelfText = 66105;
        var (level, friends) = (LevelFor(EnumFunctionID.FriendSystem), FriendSys.Instance);
        if (CAccMgr.Instance.Level < level)
        {
            ShowTips(LevelText, $"{level}");
        }
        else if (rid == CAccMgr.Instance.RID)
        {
            ShowTips(SelfText);
        }
        else if (friends.IsInFriendList(rid))
        {
            friends.SendDelFriend(rid);
        }
        else
        {
            friends.SendAddFriend(rid);
        }
    }

    /// <summary>Tells the player if he has not.</summary>
    private static bool HasReached(int level)
    {
        const int BeforeLevelText = 400043;
        if (CAccMgr.Instance.Level >= level)
        {
            return true;
        }
        ShowTips(TextData.GetText(BeforeLevelText) + level + TextData.GetText(AfterLevelText));
        return false;
    }

    private static void AddOrRemoveBlackList(long rid)
    {
        const int ReleasedText = 2111, BlockedText = 5168;
        var friends = FriendSys.Instance;
        if (friends.InBlackList(rid))
        {
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_FRIENDS_UNBLACK, new() { friendsUnblack = new() { rid = { rid } } }, _ =>
            {
                ShowTips(ReleasedText);
                friends.RemoveBlackList(rid);
            });
            return;
        }
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_FRIENDS_BLACK, new() { friendsBlack = new() { rid = rid } }, _ =>
        {
            ShowTips(BlockedText);
            friends.DelFriend(rid);
            EventSys.Instance.AddEvent(EEventType.UI_Msg_RefreshFriendList);
        });
    }

    private bool CheckIsOnlineAndShowTips()
    {
        const int AwayText = 2104;
        if (!isOnline)
        {
            ShowTips(AwayText);
        }
        return isOnline;
    }

    private void showRoleInfo() => OtherRoleInfo.View(Role.m_roleId);

    private void sendFlowersToSelectTarget(CRoleInfo friend)
    {
        const int BeforeLevelText = 400041;
        if (LevelFor(EnumFunctionID.SendFlower) is var level && CAccMgr.Instance.Level < level)
        {
            ShowTips(TextData.GetText(BeforeLevelText) + level + TextData.GetText(AfterLevelText));
            return;
        }
        CloseSelf();
        CSendFlowersSys.Instance.ReqActorCharm(friend.m_roleId, charm => OpenWindow(
            TarvoWindowEnum.sendflowers_record_ui_window, 1,
            new FriendInfo { rid = friend.m_roleId, name = friend.m_roleName, vip = friend.m_vipLevel, avatar = friend.m_roleIco, level = friend.m_roleLevel, charm = charm },
            animated: false));
    }

    private void PrivateChatClicked()
    {
        const int SelfText = 5167;
        if (!HasReached(ConstantsData.GetIntValue(WhisperLevel)))
        {
            return;
        }
        if (IsSelf)
        {
            ShowTips(SelfText);
            return;
        }
        var chat = CChatSys.Instance;
        chat.AddPrivateChatRole(Role);
        (ChatMainWindow.m_select_privateBtn_index, ChatMainWindow.m_select_privateChat_roleID) = (chat.GetRoleIndexInList(Role.m_roleId), Role.m_roleId);
        chat.setCurSelectRoleInfoFromOther(Role);
        OpenWindow(TarvoWindowEnum.chat_ui_window, 1);
    }

    private void AddFriendClicked() => ToggleFriend(Role.m_roleId);

    private void OnBalckListClick()
    {
        const int FullText = 66111, SelfText = 5169;
        var friends = FriendSys.Instance;
        if (!HasReached(LevelFor(EnumFunctionID.ChatSystem)))
        {
            return;
        }
        if (!friends.InBlackList(Role.m_roleId) && friends.GetBlackListCount() > friends.GetMaxFriendNum())
        {
            ShowTips(FullText);
        }
        else if (IsSelf)
        {
            ShowTips(SelfText);
        }
        else
        {
            AddOrRemoveBlackList(Role.m_roleId);
        }
    }

    private void OnPvpClicked()
    {
        if (CheckIsOnlineAndShowTips() && !MountSys.Instance.InShareMount(true))
        {
            QiecuoSys.Instance.SendQiecuoInviteTo(Role.m_roleId);
            CloseSelf();
        }
    }

    private void OnCoRideClicked() => MountSys.Instance.HandleInvite(Role.m_roleId);

    private void OnApplyGuildClicked()
    {
        const int AskedText = 1600013, HasGuildText = 2108, NoGuildText = 182126;
        var guilds = GuildSys.Instance;
        if (!CheckIsOnlineAndShowTips())
        {
            return;
        }
        switch (guilds.getGuildInfo() != null, Role.m_guildId)
        {
            case (true, < 1):
                ShowTips(AskedText);
                guilds.InviteJoinGuild(Role.m_roleId, null);
                break;
            case (true, _):
                ShowTips(HasGuildText);
                break;
            case (false, 0):
                ShowTips(NoGuildText);
                break;
            default:
                guilds.ApplyJoinGuild(Role.m_guildId, Role.m_guildName);
                break;
        }
    }

    private void OnInviteTeamClicked()
    {
        const int SameTeamText = 2116, NoTeamText = 2103;
        var teams = TeamSys.Instance;
        if (!CheckIsOnlineAndShowTips())
        {
            return;
        }
        if (teams.HasTeam() && teams.CheckIsTeamMate(Role.m_roleId))
        {
            ShowTips(SameTeamText);
        }
        else if (teams.HasTeam())
        {
            teams.InviteToTeam(new TeamInviteInfo().SetCRoleData(Role), null, null);
        }
        else if (teams.GetTeamId(Role.m_roleId) is > 0 and var team)
        {
            teams.HandleJoinToTeam((int)team, 0, 1, () => OpenWindow(TarvoWindowEnum.newteam_teaminfo_ui_window, 1), null);
        }
        else
        {
            ShowTips(NoTeamText);
            teams.OpenTeamWindow(0);
        }
    }

    private void OnClickMarriage()
    {
        CloseSelf();
        UITempDataPool.InsetData(EnumUITempData.ETD_Marriage_Paper, m_marriage);
        OpenWindow(TarvoWindowEnum.marriage_book_ui_window);
    }
}
