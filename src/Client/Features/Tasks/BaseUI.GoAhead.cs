/*
 * Turns a task's completeType into an action: opening a window, starting a dungeon, race or quiz,
 * or sending the hero to a person or place. GoAhead makes the task current and picks the branch;
 * kinds done in the world go on to GoOnItsMap, and kinds without a branch go to OpenFeatureOf.
 * Tasks.TransToOtherMap returns true when the hero has to travel first, and the branch that asked
 * then stops. The meaning of param_1 and param_2 depends on the kind, so each branch reads them in
 * its own way.
 */
namespace Client;

/// <summary>Does what a task wants done, by the way in which it is completed.</summary>
public partial class BaseUI
{
    /// <param name="taskStatus">A task that is under way.</param>
    /// <param name="isTask">It is a real task, not a hint that looks like one.</param>
    /// <param name="manual">The player has clicked it himself.</param>
    public static void GoAhead(TaskStatus taskStatus, bool isTask, bool manual)
    {
        // A status may come without its table row; everything below reads that row, so nothing can
        // be done.
        if (taskStatus.m_task is not { } row)
        {
            Log.Error("task is null!");
            return;
        }
        // Done before the choice, so that the task is current even if its branch only shows a tip.
        MakeCurrent(row);
        AddNavTarget(row.taskName);
        switch (row.completeType)
        {
            case 1 or Completion.Dungeon:
                MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(row.param_1, false), null, false);
                break;
            case 13:
                OpenWindow(TarvoWindowEnum.Friend_ui_window);
                break;
            case 59:
                CheckHasOpen(EnumFunctionID.Pet);
                break;
            // A guarded case that does not match falls through to default: a supply task of kind
            // Realm is looked up in OpenFeatureOf by its number.
            case Completion.Supply when row.type != TaskKind.Realm:
                OpenWindow(TarvoWindowEnum.EquipDescrib_ui_window);
                CFuBenSys.Instance.saveWantItemNum(1);
                break;
            case Completion.Visit:
                Tasks.GotoTaskNpc(row.npcID, row.ID, null);
                break;
            case Completion.Quiz:
                GoToQuiz(taskStatus);
                break;
            case Completion.GuildEscort:
                FollowGuildCart(row);
                break;
            case Completion.Phase:
                // The steps on the map run as a callback, once the mutex has settled conflicts
                // with a single dungeon.
                MutexSys.Instance.ResolveSysMutex(MutexFlag.SingleFuben, () => GoOnItsMap(taskStatus));
                break;
            case Completion.TeamDungeon:
                Tasks.TransToOtherMap(Tasks.GetTaskById(row.ID), () => EnterTeamDungeon(row, manual));
                break;
            case 105:
                OpenScriptWindow(TarvoWindowEnum.pet_select_ui_window, 1);
                break;
            // Once a race has started the guard fails, so clicking the task again does not start a
            // second one.
            case Completion.SingleRace when RideMatchSys.Instance.SingleModuleInstance is { IsGameStart: false } race:
                // Set before the start, so that the race knows its task from the beginning.
                race.curTask = row;
                race.SingleRideMatchStart(RideMatchSys.RideMatchType.SingleSpeed);
                break;
            case Completion.SingleBattle:
                SingleJingZhouBattleSys.Instance.StartSingleJingZhou(row);
                break;
            // Must stand before the plain Challenges case, which would otherwise take floors too
            // and open the wrong window.
            case Completion.Challenges when row.param_1 == ChallengeKind.Floor:
                OpenScriptWindow(TarvoWindowEnum.climbetower_ui_window);
                break;
            case Completion.Challenges:
                // Its pages are numbered like the kinds.
                OpenScriptWindow(TarvoWindowEnum.tips_fuben_ui_window, row.param_1);
                break;
            case Completion.Duel:
                const int DoubleIsHereText = 6220033;
                // On another map the hero travels and the image is called by the callback. False
                // means he is already on the right map, so he gets a tip and walks to the image.
                if (!Tasks.TransToOtherMap(taskStatus, () => LimitBreakSys.Instance.CallImage(row)))
                {
                    ShowTips(DoubleIsHereText);
                    LimitBreakSys.WalkToImage(row);
                }
                break;
            case Completion.Talk or Completion.Gather or Completion.Kill or Completion.Hunt or Completion.Sightseeing or Completion.Shopping
                or Completion.Escort
                or Completion.UseItem or 107:
                GoOnItsMap(taskStatus);
                break;
            default:
                OpenFeatureOf(row.completeType, isTask);
                break;
        }
    }

    /// <summary>Opens the feature in which tasks of that completion are done, if there is one.</summary>
    private protected static void OpenFeatureOf(int completeType, bool isTask)
    {
        // Numbers not listed do nothing, without a tip. 36 opens the charge window only for a real
        // task; a hint with 36 matches no case and is ignored.
        switch (completeType)
        {
            case 3 or 4 or 14:
                OpenWindow(TarvoWindowEnum.CardSys_ui_window);
                break;
            case 19 or 25:
            case 36 when isTask:
                DiamondChargeWindow.OpenDiamondChargeWindow();
                break;
            case 20 or 201:
                OpenWindow(TarvoWindowEnum.Friend_ui_window);
                break;
            case 26:
                GuildSys.Instance.JumpToGuild(GuildMenuType.TreasureTower);
                break;
            case 38:
                OpenWindow(TarvoWindowEnum.charge_ui_window);
                break;
            case 39:
                HandleAddWood();
                break;
            case 41:
                OpenWindow(TarvoWindowEnum.ornament_main_ui_window);
                break;
            case 52:
                GuildSys.Instance.JumpToGuild(GuildMenuType.Shop);
                break;
            case 73:
                CallLuaSystem("newPvpDataSys", "OpenNewPvpMainWindow");
                break;
            case 75:
                EventSys.Instance.AddEventNow(Event.UI_Msg_OpenCheckInWin);
                break;
            case 77:
                CallLuaSystem("newPvp1v1Sys", "OpenLadderMainWindow");
                break;
        }
    }

    private protected static void CallLuaSystem(string system, string function, params object?[] args)
    {
        // A system that Lua has not registered is answered with the "not open yet" notice, so
        // callers need not check for it.
        if (LuaRootSys.Instance.GetLuaSystem(system) is { } found)
        {
            found.CallLuaFunc(function, args);
            return;
        }
        ShowNotOpenYet();
    }

    /// <summary>A hero who is elsewhere travels first; the task is run again when he has arrived.</summary>
    private static void GoOnItsMap(TaskStatus status)
    {
        var row = status.Row;
        // Leaves before any walking, because the targets below are on the task's own map. No
        // callback is passed, as the whole task is run again.
        if (Tasks.TransToOtherMap(status, null))
        {
            return;
        }
        // Binds the task's id, so the cases name just the person and what should follow on
        // arrival.
        void WalkTo(int npcId, Action? then = null) => Tasks.GotoTaskNpcByCheckFeiXie(npcId, row.ID, then);
        switch (row.completeType)
        {
            case Completion.Talk:
                WalkTo(row.param_2);
                break;
            case Completion.Gather:
                Tasks.GotoCollectionByCheckFeiXie(row.param_2, false);
                break;
            case Completion.Kill or Completion.Hunt:
                // The monster's id is in param_1 for Kill but in param_2 for Hunt.
                var den = RealTimeMonsterSys.GetOneMonsterPosByID(row.completeType == Completion.Kill ? row.param_1 : row.param_2);
                Tasks.GotoPosByCheckFeiXie(TaskSys.WayToFight(den), false);
                break;
            case Completion.Sightseeing:
                ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorComponentToStateEvent(new SightseeingEvent { routeId = row.param_1 }));
                break;
            case Completion.Shopping:
                // param_2 is the person to walk to and param_1 the first argument of the shop
                // window, which opens only on arrival.
                WalkTo(row.param_2, () => OpenScriptWindow(TarvoWindowEnum.npc_shopping_ui_window, row.param_1, -1));
                break;
            case Completion.Escort:
                // The escort starts before the hero sets off, so that it goes along with him. On
                // arrival the progress is set straight to completeTimes, and the escort is closed
                // a second later.
                TaskEscortSys.Instance.StartEscort(row);
                WalkTo(row.commitNpc, () =>
                {
                    Tasks.SetTaskProgress(row, row.completeTimes);
                    TimerSys.Instance.AddTimerEventByLeftTime(TaskEscortSys.Instance.CloseEscort, 1);
                });
                break;
            case Completion.UseItem:
                // Three steps in a row: walk to the person, let the commit scene play, then show
                // the item. If AsksAboutTime has put its question, the item is not shown.
                WalkTo(row.commitNpc, () => TaskNPCSys.Instance.ShowAfterTaskCommit(null, null, (_, _) =>
                {
                    if (!AsksAboutTime(status, offersQuickFinish: false))
                    {
                        ShowItemOfTask(row);
                    }
                }));
                break;
            case Completion.Phase:
                EventSys.Instance.AddEventNow(Event.GoToSinglePlotTrigger, row);
                break;
            // Without a person the quiz is requested directly. This has to precede the general
            // case, which would walk to person 0.
            case Completion.CoupleQuiz when row.npcID == 0:
                OnlineQuizzSys.Instance.RequestOnlineQuizz();
                break;
            case Completion.CoupleQuiz:
                WalkTo(row.npcID);
                break;
        }
    }

    private static void StartQuiz() => EventSys.Instance.AddEventNow(Event.InitInfo_Start, "QuizzSys");

    private static void GoToQuiz(TaskStatus status)
    {
        const int PauseConstant = 905006;
        // Removes the quiz's old timer before starting, and marks the window as open so that the
        // next call takes the delayed way.
        static void Open()
        {
            WrapSys.QuizzSys_RemoveTimerEvt();
            StartQuiz();
            WrapSys.QuizzSys_isWindowOpen = true;
        }
        // The quiz reads its task from these shared values, so they are set before travel or
        // start. With hastask above 0 the parent's status is used, while the id remains that of
        // this row.
        var row = status.Row;
        (WrapSys.QuizzSys_taskstatus, WrapSys.QuizzSys_taskID) = (row.hastask > 0 ? Tasks.GetParentTask(row) : status, row.ID);
        if (Tasks.TransToOtherMap(status, null))
        {
            return;
        }
        // With a person the quiz starts on arrival through StartQuiz alone; Open serves the tasks
        // that have none.
        if (row.npcID != 0)
        {
            Tasks.GotoTaskNpcByCheckFeiXie(row.npcID, row.ID, StartQuiz);
        }
        else if (WrapSys.QuizzSys_isWindowOpen)
        {
            // A quiz window is still open, so the next start waits for the time held in the
            // constant.
            TimerSys.Instance.AddTimerEventByLeftTime(Open, ConstantsData.GetValue(PauseConstant));
        }
        else
        {
            Open();
        }
    }

    private static void FollowGuildCart(Task row)
    {
        const int TooLateText = 1600205;
        if (Tasks.CheckTaskTimeOut(YaBiaoSys.YaBiaoTaskID))
        {
            // Names the item tied to the time limit, or leaves the name empty if GetItem finds
            // none.
            ShowTips(TooLateText, PackSys.Instance.GetItem(row.overTimeItem)?.m_resItem.name ?? "");
        }
        else
        {
            YaBiaoSys.Instance.AutoFollowCar();
        }
    }

    private static void ShowItemOfTask(Task row)
    {
        const int ForTask = 5;
        // The item windows would collide with an open menu, so the task is handed over to be run
        // when the menu closes.
        if (HandlePrimaryWindow.IsMenuShown)
        {
            Tasks.RunAfterMenu(row);
            return;
        }
        // param_2 chooses the window. With 1, param_1 is a weapon that must be in the pack at
        // least once; otherwise it is an item looked up in the table, whether the hero owns it or
        // not. When the lookup fails, either way ends at the tip below.
        if (row.param_2 == 1)
        {
            if (PackSys.Instance.GetItemByID(row.param_1) is { num: > 0 } weapon)
            {
                NewWeaponGetUIWindow.SetBagItem(weapon);
                NewWeaponGetUIWindow.SetTaskId(row.ID);
                OpenWindow(TarvoWindowEnum.new_weapon_get_ui_window);
                return;
            }
        }
        else
        {
            // Task id and item are handed to the window through its static setters, so both must
            // be set before it opens.
            PacksackTipWindow.SetLookForTaskId(row.ID);
            if (TableLoader.Instance.Find<ResItem>(row.param_1) is { } item)
            {
                PacksackTipWindow.SetTipsInfo(item, TipsEnum.TE_Item, false, true);
                OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, ForTask, -1);
                return;
            }
        }
        ShowTips(EnumText.ET_LacksItem);
    }

    private static void EnterTeamDungeon(Task row, bool manual)
    {
        // A hero without a team may enter just as a leader may; other members cannot take the team
        // along.
        if (TeamSys.Instance.TeamInfo is not { } team || team.leader == CAccMgr.Instance.RID)
        {
            // A team sets out for the task, or else for its dungeon.
            var target = TeamSys.Instance.GetInstIdByTaskId(row.hastask != 0 ? row.hastask : row.ID) is > 0 and var ofTask ? ofTask
                : TeamSys.Instance.GetInstIdByMapId(row.param_1);
            // The parent task's id goes first if there is one. With hastask 0 and ID 500, instance
            // 500's task lookup is tried, and if that gives 0 the instance is found by the map in
            // param_1.
            OnlineFuBenSys.Instance.PreEnterOnlineFuBen(row.param_1, target, false, null, false);
        }
        else if (manual)
        {
            // Shown only after a click, so that a task run automatically does not keep telling a
            // member that he is not the leader.
            ShowTips(EnumText.ET_LeaderOnly);
        }
    }
}
