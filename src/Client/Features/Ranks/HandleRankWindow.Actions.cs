namespace Client;

/// <summary>What can be done with a hero or a pet of the list.</summary>
public sealed partial class HandleRankWindow
{
    private long SelectedId => selectedPlayerData.base_data?.rid ?? 0;

    private bool IsSelf => SelectedId == CAccMgr.Instance.RID;

    public void selectPetDetail(Node label)
    {
        if (LineOf(label) is { } line)
        {
            OpenWindow(TarvoWindowEnum.chongwu_details_ui_window, 1, line, animated: false);
        }
    }

    /// <summary>Opens the card of the hero in whose row a label stands.</summary>
    public void GetCurCheckedRankRoleInfo(Node label)
    {
        if (LineOf(label) is not { } line || selectedPlayerData.data is not { } detail)
        {
            return;
        }
        var role = RoleOf(line, detail.online);
        AskFor(line.rid, player =>
        {
            (role.m_guildName, role.m_guildId, role.m_limitBreakLevel) = (player.basicInfo.guildName ?? "", player.basicInfo.guildID,
                player.basicInfo.break_state_level);
            role.m_isReturnPlayer = TimerSys.Instance.GetCurrentDateTime() < player.basicInfo.goback_end_time;
            line.touxian_id = player.detailInfo?.touxianInfo?.id ?? 0;
            OpenCard(label, role);
        });
    }

    /// <summary>Opens the card of a hero with nothing but what the list says.</summary>
    public void PopMenuWith(Node label)
    {
        if (LineOf(label) is { } line)
        {
            OpenCard(label, RoleOf(line, line.is_online));
        }
    }

    public void showRoleInfo(long roleId, int tabId) => OtherRoleInfo.View(roleId, tabId);

    public void HandleAddFriend()
    {
        if (LevelOf(EnumFunctionID.FriendSystem) is var level && CAccMgr.Instance.Level < level)
        {
            ShowTips(EnumText.ET_FriendsFromLevel, $"{level}");
        }
        else if (IsAnother((int)EnumText.ET_OwnBestFriend))
        {
            FriendSys.Instance.SendAddFriend(SelectedId);
        }
    }

    public void HandleBtnChat()
    {
        if (!HasReached(EnumFunctionID.ChatSystem, (int)EnumText.ET_FromLevelPrefix) || rank_rsp?.infos.ElementAtOrDefault(selectedRankNumber) is not { } line)
        {
            return;
        }
        if (line.rid == CAccMgr.Instance.RID)
        {
            ShowTips(EnumText.ET_ThatIsYou);
            return;
        }
        var (chat, role) = (CChatSys.Instance, RoleOf(line, line.is_online));
        chat.AddPrivateChatRole(role);
        (ChatMainWindow.m_select_privateBtn_index, ChatMainWindow.m_select_privateChat_roleID) = (chat.GetRoleIndexInList(line.rid), line.rid);
        chat.setCurSelectRoleInfoFromOther(role);
        OpenWindow(TarvoWindowEnum.chat_ui_window, 1);
    }

    public void HandleBtnSendFlower()
    {
        const int OtherTooYoungText = 400040, SelfText = 67002;
        if (!HasReached(EnumFunctionID.SendFlower, (int)EnumText.ET_FlowersFromLevel))
        {
            return;
        }
        if (selectedPlayerData.base_data?.level < LevelOf(EnumFunctionID.SendFlower))
        {
            ShowTips(TextData.GetText(OtherTooYoungText));
        }
        else if (IsAnother(SelfText))
        {
            sendSaveSenfFlowerWindowInfoReq();
        }
    }

    public void sendSaveSenfFlowerWindowInfoReq()
    {
        if (selectedPlayerData.base_data == null)
        {
            return;
        }
        var flowers = CSendFlowersSys.Instance;
        SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_OPP_RECEIVE, new() { sendflowersOppreceiveReq = new() { rid = SelectedId } },
            reply =>
            {
                if (reply.body?.sendflowersOppreceiveRsp is { } vase)
                {
                    flowers.setRetAvatarId(vase.avatar);
                    flowers.setCharmValue(vase.curcharm_value);
                    flowers.setSendName(vase.name);
                    flowers.setSenderLevel(vase.level);
                    flowers.setShowDataList(vase.info);
                }
            },
            flowers.setNetErr);
    }

    public void HandleBtnBlock()
    {
        var friends = FriendSys.Instance;
        if (!HasReached(EnumFunctionID.ChatSystem, (int)EnumText.ET_FromLevelPrefix))
        {
            return;
        }
        if (friends.GetBlackListCount() > friends.GetMaxFriendNum())
        {
            ShowTips(EnumText.ET_FriendsFull);
        }
        else if (friends.InBlackList(SelectedId))
        {
            ShowTips(EnumText.ET_Blocked);
        }
        else if (IsAnother((int)EnumText.ET_ThatIsYourself))
        {
            AddBlackList(SelectedId);
        }
    }

    public void AddBlackList(long rid) => SendNetRequest(CS_CMD.CS_LOGIC_CMD_FRIENDS_BLACK, new() { friendsBlack = new() { rid = rid } }, null);

    public void HandleBtnWatch() { }

    public void HandleBtnChallange() { }

    public override void ShowHelpInfoWindow() { }

    private static int LevelOf(EnumFunctionID function) => OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(function);

    private static CRoleInfo RoleOf(RankInfo line, bool isOnline) =>
        new(line.rid, line.name, line.level, line.avatar, 1, line.vip, line.zid, isOnline, false, 0) { m_rankInfo = line };

    private static void OpenCard(Node label, CRoleInfo role)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(label, role, -1, null));
        OpenWindow(TarvoWindowEnum.watch_people_ui_window, 1);
    }

    /// <summary>Tells the player if he has not.</summary>
    private static bool HasReached(EnumFunctionID function, int firstWords)
    {
        if (CAccMgr.Instance.Level < LevelOf(function))
        {
            ShowTips(TextData.GetText(firstWords) + LevelOf(function) + TextData.GetText(EnumText.ET_Dot));
        }
        return CAccMgr.Instance.Level >= LevelOf(function);
    }

    /// <summary>Somebody is chosen, and it is not the player; if it is, he is told.</summary>
    private bool IsAnother(int selfText)
    {
        if (IsSelf)
        {
            ShowTips(selfText);
        }
        return !IsSelf && SelectedId != 0;
    }

    private RankInfo? LineOf(Node label) => NumberIn(label.Parent?.Parent, 0) is { } index ? rank_rsp?.infos.ElementAtOrDefault((int)index) : null;

    /// <summary>Chooses the row first, unless its hero is known already.</summary>
    private void ShowCardOf(Node label)
    {
        if (NumberIn(label.Parent?.Parent, 0) is not { } index)
        {
            return;
        }
        if (index == selectedRankNumber && selectedPlayerData.data != null)
        {
            GetCurCheckedRankRoleInfo(label);
        }
        else
        {
            if (IsOfPets && index != selectedRankNumber)
            {
                SelectPetModel((int)index);
            }
            SelectDefaultPlayer((int)index, label, IsOfPets, () => GetCurCheckedRankRoleInfo(label));
        }
    }
}
