namespace Client;

/// <summary>What the buttons of the card do.</summary>
public partial class HandleWatchPeopleWindow
{
    private bool IsSelf => Role.m_roleId == CAccMgr.Instance.RID;

    /// <summary>Asks a hero to be a friend, or ends the friendship.</summary>
    public static void ToggleFriend(long rid)
    {
        var (level, friends) = (LevelFor(EnumFunctionID.FriendSystem), FriendSys.Instance);
        if (CAccMgr.Instance.Level < level)
        {
            ShowTips(EnumText.ET_FriendsFromLevel, $"{level}");
        }
        else if (rid == CAccMgr.Instance.RID)
        {
            ShowTips(EnumText.ET_OwnBestFriend);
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
        if (CAccMgr.Instance.Level >= level)
        {
            return true;
        }
        ShowTips(TextData.GetText(EnumText.ET_FromLevelPrefix) + level + TextData.GetText(EnumText.ET_Dot));
        return false;
    }

    private static void AddOrRemoveBlackList(long rid)
    {
        const int ReleasedText = 2111;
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
            ShowTips(EnumText.ET_Blocked);
            friends.DelFriend(rid);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFriendList);
        });
    }

    private bool CheckIsOnlineAndShowTips()
    {
        if (!isOnline)
        {
            ShowTips(EnumText.ET_AwayNow);
        }
        return isOnline;
    }

    private void showRoleInfo() => OtherRoleInfo.View(Role.m_roleId);

    private void sendFlowersToSelectTarget(CRoleInfo friend)
    {
        if (LevelFor(EnumFunctionID.SendFlower) is var level && CAccMgr.Instance.Level < level)
        {
            ShowTips(TextData.GetText(EnumText.ET_FlowersFromLevel) + level + TextData.GetText(EnumText.ET_Dot));
            return;
        }
        CloseSelf();
        CSendFlowersSys.Instance.ReqActorCharm(friend.m_roleId, charm => OpenWindow(
            TarvoWindowEnum.sendflowers_record_ui_window, 1,
            new FriendInfo
            {
                rid = friend.m_roleId,
                name = friend.m_roleName,
                vip = friend.m_vipLevel,
                avatar = friend.m_roleIco,
                level = friend.m_roleLevel,
                charm = charm
            },
            animated: false));
    }

    private void PrivateChatClicked()
    {
        if (!HasReached(ConstantsData.GetIntValue(WhisperLevel)))
        {
            return;
        }
        if (IsSelf)
        {
            ShowTips(EnumText.ET_ThatIsYou);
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
        var friends = FriendSys.Instance;
        if (!HasReached(LevelFor(EnumFunctionID.ChatSystem)))
        {
            return;
        }
        if (!friends.InBlackList(Role.m_roleId) && friends.GetBlackListCount() > friends.GetMaxFriendNum())
        {
            ShowTips(EnumText.ET_FriendsFull);
        }
        else if (IsSelf)
        {
            ShowTips(EnumText.ET_ThatIsYourself);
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
        const int HasGuildText = 2108, NoGuildText = 182126;
        var guilds = GuildSys.Instance;
        if (!CheckIsOnlineAndShowTips())
        {
            return;
        }
        switch (guilds.getGuildInfo() != null, Role.m_guildId)
        {
            case (true, < 1):
                ShowTips(EnumText.ET_Asked);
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
