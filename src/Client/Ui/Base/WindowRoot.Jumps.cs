namespace Client;

// From one window to another. The hero stays where he is.
public partial class WindowRoot
{
    /// <summary>Opens what a task of that kind of completion is done in.</summary>
    public void GoAhead(int index, int param1, int param2, bool isTask)
    {
        // Ids of the world's own ranges name a function.
        const int FirstOwnId = 400000;
        var isInTown = GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState;
        switch (index)
        {
            case 24 when isInTown:
                WrapSys.DiaoYu();
                InitWindow(false, 0);
                break;
            case 32 or 60 or 65 when isInTown:
                InitWindow(false, 0);
                break;
            case 37 when CheckHasOpen(EnumFunctionID.TaskSystem):
                OpenWindow(TarvoWindowEnum.task_ui_window);
                break;
            case Completion.Gather:
                EventSys.Instance.AddEvent(Event.KZT_HANDLE_MOVE_TO_COLLECTION, param2, null);
                break;
            case >= FirstOwnId:
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(index);
                break;
            default:
                OpenFeatureOf(index, isTask);
                break;
        }
    }

    public void AchieveGoTaskAhead(int taskid)
    {
        const int PageInParameter = 905;
        if (TableLoader.Instance.Find<Task>(taskid) is not { } task)
        {
            return;
        }
        if (task.goahead is not (0 or -1))
        {
            OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(task.goahead,
                task.jumpOtherWin + (task.completeType == PageInParameter ? task.param_1 * 100 : 0), 0);
            return;
        }
        GoAhead(task.completeType, task.param_2, task.param_2, true);
        TalkTaskGoAhead(task);
    }

    public override void TalkTaskGoAhead(Task task)
    {
        if (task.completeType is 85 or 62)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.task_ui_window, false);
            TaskSys.Instance.StartWaitGoToNPC(task);
        }
    }

    /// <returns>False, after a tip, when the hero's level is too low for that page.</returns>
    public bool SwitchPlayerItemWindow(PlayerWindowSwitchType type)
    {
        switch (type)
        {
            case PlayerWindowSwitchType.Equip or PlayerWindowSwitchType.Wing:
                InitWindow(false, 1);
                break;
            case PlayerWindowSwitchType.Ornament:
                var opensAt = OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.EquipSystem);
                if (CAccMgr.Instance.Level < opensAt)
                {
                    ShowTips(opensAt + TextData.GetText(EnumText.ET_LevelUnlock));
                    return false;
                }
                InitWindow(false, 1);
                OpenWindow(TarvoWindowEnum.ornament_main_ui_window, 1);
                break;
            case PlayerWindowSwitchType.Title:
                InitWindow(false, 1);
                OpenTitleEnterWindow();
                break;
            case PlayerWindowSwitchType.Pack or PlayerWindowSwitchType.MainAttr:
                if (m_currentWindowEnum != TarvoWindowEnum.packsack_main_ui_window)
                {
                    InitWindow(false, 1);
                }
                OpenWindow(TarvoWindowEnum.packsack_main_ui_window, type == PlayerWindowSwitchType.Pack ? 1 : 2);
                break;
        }
        return true;
    }

    /// <summary>Opens a page of the bag by the name of the tab that was clicked.</summary>
    public bool SwitchPack_ShiPing_Title_JueWei(string? step) => step switch
    {
        "step1" => SwitchPlayerItemWindow(PlayerWindowSwitchType.Pack),
        "step2" => SwitchPlayerItemWindow(PlayerWindowSwitchType.Ornament),
        "step3" => SwitchPlayerItemWindow(PlayerWindowSwitchType.Title),
        "step5" => SwitchPlayerItemWindow(PlayerWindowSwitchType.MainAttr),
        _ => false,
    };

    public void OpenTitleEnterWindow() => CallLuaSystem("newPvpDataSys", "OpenTitleEnterWindow", this);

    /// <summary>Opens the card of a guild mate or a friend; nothing for a stranger.</summary>
    public static void ViewPlayer(Node? trans, Node? camTrans, long rid, string roleName, int roleLevel, int guildId, string guildName)
    {
        CRoleInfo role;
        if (GuildSys.Instance.GetGuildMember(rid) is { } mate)
        {
            role = new(rid, mate.name, mate.level, mate.avatar, 1, mate.vip, mate.break_state_level)
            {
                m_touxianID = mate.touxian_id,
                m_isOnline = mate.logout_time < 1
            };
        }
        else if (FriendSys.Instance.GetFriendByRid(rid) is { } friend)
        {
            role = new(rid, friend.name, friend.level, friend.avatar, 1, friend.vip, friend.break_state_level);
        }
        else
        {
            return;
        }
        (role.m_guildId, role.m_guildName) = (guildId, guildName);
        CChatSys.Instance.setCurSelectRoleInfoFromOther(role);
        UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(trans, role, -1, camTrans));
        OpenWindow(TarvoWindowEnum.watch_people_ui_window);
    }
}
