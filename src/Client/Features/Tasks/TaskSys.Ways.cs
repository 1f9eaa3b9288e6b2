namespace Client;

/// <summary>Brings the hero to where a task wants him: to another map, on foot, or with a jump.</summary>
public sealed partial class TaskSys
{
    /// <summary>The rank of patron from which jumps are free, and from which tasks jump by themselves.</summary>
    internal const int AlwaysJumpConstant = 990004;

    private const int ShortestJumpConstant = 990002;
    private const int TooNearText = 2670000, NoJumpInFightText = 2670001, FeathersLeftText = 2670003;

    /// <summary>The task that waits for the next map; -1 for none.</summary>
    public int m_needRunTaskId = -1;

    /// <summary>The task whose townsman is walked to in a moment.</summary>
    public Task? waitTask;

    /// <summary>The run itself sends the hero to another map. Any other way there ends it.</summary>
    public bool IsSendingHero { get; private set; }

    public bool openFightLevelWindow;
    private bool currentTaskUseFeiXie;

    /// <summary>The hero jumps to the place of the current task.</summary>
    public bool m_isCurrentTaskUseFeiXie
    {
        get => currentTaskUseFeiXie;
        set => currentTaskUseFeiXie = value;
    }

    /// <summary>The way to the map on which a task's goal lies; -1 for none.</summary>
    public int TaskTranId(TaskStatus? status, out int sceneId)
    {
        var (tables, townsmen) = (TableLoader.Instance, TaskNPCSys.Instance);
        // What is still to be accepted begins at who offers it, wherever it leads afterwards.
        sceneId = status?.m_task is not { } row ? -1 : status.GetIsFinish() ? townsmen.GetNpcSceneIdByID(row.commitNpc)
            : status.m_state == TaskStateType.TST_Unaccept && row is { npcID: > 0, isAuto: 0 } ? townsmen.GetNpcSceneIdByID(row.npcID) : row.completeType switch
            {
                Completion.Dungeon or Completion.Visit or Completion.Parent or Completion.Quiz or Completion.GuildEscort or Completion.SoloEscort =>
                    townsmen.GetNpcSceneIdByID(row.npcID),
                Completion.Talk or Completion.Shopping => townsmen.GetNpcSceneIdByID(row.param_2),
                Completion.Escort or Completion.UseItem => townsmen.GetNpcSceneIdByID(row.commitNpc),
                Completion.Gather => TaskCollectionSys.Instance.GetCollectionSceneId(row.param_2),
                Completion.Kill => RealTimeMonsterSys.GetMonsterSceneIdByID(row.param_1),
                Completion.Hunt => RealTimeMonsterSys.GetMonsterSceneIdByID(row.param_2),
                Completion.Sightseeing => tables.Find<ResSightseeingRoute>(row.param_1)?.zoneType ?? 0,
                Completion.Phase => tables.Find<ResSinglePlot>(row.param_1)?.sceneID ?? -1,
                Completion.TeamDungeon => tables.Find<tarvo_resource.OnlineMap>(row.param_1)?.realMapID ?? -1,
                Completion.Duel => tables.Find<ResBreakStateImage>(row.param_1)?.map ?? -1,
                _ => -1,
            };
        return tables.Find<ResSceneMap>(sceneId)?.sceneTranID is [> 0 and var way, ..] ? way : -1;
    }

    /// <summary>True when the hero has set out for another map; the callback runs as he leaves, or at once when he stays.</summary>
    public bool TransToOtherMap(TaskStatus? status, Action? callback)
    {
        if (status?.m_task is not { } row)
        {
            return false;
        }
        if (!NeedsTransfer(status, out var way, out var toGuild))
        {
            callback?.Invoke();
            return false;
        }
        m_needRunTaskId = row.ID;
        var jumps = currentTaskUseFeiXie;
        Hero?.SendActorComponentEvent(new PlayerTeleportEvent(isDone =>
        {
            if (!isDone)
            {
                Arrive(false);
                return;
            }
            if (toGuild)
            {
                GuildSys.Instance.GoToTerritory(null, Arrive, status.m_dst_gid, status.m_dst_gname, false);
            }
            else
            {
                IsSendingHero = true;
                MapMgr.Instance.GoToMap(way, "", -1, Arrive);
                IsSendingHero = false;
            }
            SetCurrentTask(row);
            callback?.Invoke();
        })
        {
            WaitsForReader = true
        });
        // A journey that this one has broken off took back its own wish only.
        currentTaskUseFeiXie = jumps && Hero?.GetActorComponent<ActorDealForHeroComponent>() is { IsSettingOut: true };
        return true;

        // Who doesn't get there would jump, and pay for it, on a later way.
        void Arrive(bool isThere) => currentTaskUseFeiXie &= isThere;
    }

    public bool CanTransOut() => MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_PVP;

    /// <summary>Walks to a townsman and talks to him.</summary>
    /// <param name="npcId">The townsman.</param>
    /// <param name="taskId">The task that leads there; -1 for none.</param>
    /// <param name="callback">What to do there; null to talk.</param>
    public void GotoTaskNpc(int npcId, int taskId, Action? callback)
    {
        Log.Info($"GotoTask {taskId} npc {npcId}");
        Events.AddEvent(Event.TaskNavEvent, new Vector2(npcId, taskId), callback);
    }

    public void GotoTaskNpcByCheckFeiXie(int npcId, int taskId, Action? callback, bool isAfterTrans = false) => JumpOrWalk(
        () => CheckUseFeiXieDistanceRight(npcId, isAfterTrans, false), () => UseFeiXieToNpc(npcId, taskId, callback),
        () => GotoTaskNpc(npcId, taskId, callback));

    public void GotoCollectionByCheckFeiXie(int type, bool isAfterTrans) => JumpOrWalk(
        () => CheckUseFeiXieDistanceRight(type, isAfterTrans, true), () => UseFeiXieToCollection(type),
        () => Events.AddEvent(Event.KZT_HANDLE_MOVE_TO_COLLECTION, type, null));

    public void GotoPosByCheckFeiXie(SceneNavRequest request, bool isAfterTrans) => JumpOrWalk(
        () => isAfterTrans || IsWorthAJump(FixNvaDestinationPos(request.desPos, Vector3.UnitZ, request.stopDis)), () => UseFeiXieToSpecificPos(request),
        () => Events.AddEventNow(Event.DORNIK2_PlayerGotoPos, request));

    /// <summary>Jumps in front of a townsman.</summary>
    public void UseFeiXieToNpc(int npcId, int taskId, Action? callback)
    {
        const float TalkDistance = 2;
        if (TaskNPCSys.Instance.GetNpcSceneActorByID(npcId) is not { viewComponent: { } view } npc || Hero is not { viewComponent: not null } hero)
        {
            return;
        }
        var distance = (hero.m_ActorController?.radius ?? 0) + TalkDistance + (npc.m_ActorController?.radius ?? 0);
        GoToPosByFeiXie(new(FixNvaDestinationPos(SceneNavComponent.PlaceBefore(npc), view.forward, distance), Arrive, distance, SceneNavType.Manual));

        void Arrive(bool isThere)
        {
            var townsmen = TaskNPCSys.Instance;
            if (!isThere)
            {
                return;
            }
            if (TableLoader.Instance.Find<ResNPC>(npcId) is { } row)
            {
                if (row.spin == 0 && townsmen.GetNpcSceneActorByID(npcId)?.viewComponent is { } other && Hero?.viewComponent is { } own)
                {
                    other.LookAt(own.position, ConstantsData.GetValue(EnumConstants.NPCTurnSpeed));
                    own.LookAt(other.position, ConstantsData.GetValue(EnumConstants.NPCTurnSpeed));
                }
                townsmen.PlayNPCAudio(npcId);
            }
            void Talk() => townsmen.HandleNPCNavSuccess(npcId, Math.Max(taskId, 0));
            if (townsmen.CheckCanNpcShowing(taskId))
            {
                NpcShowingUIWindow.CallBack = Talk;
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.npc_showing_ui_window, true, npcId);
                return;
            }
            (callback ?? Talk)();
        }
    }

    public void UseFeiXieToCollection(int type)
    {
        if (GetTaskCollection(type) is not { bornPos: [var place, ..] } point)
        {
            return;
        }
        GoToPosByFeiXie(new(Vector3Util.Vector3(place), Arrive, 0.5f, SceneNavType.Manual));

        void Arrive(bool isThere)
        {
            if (isThere && point.autoCollect == 1)
            {
                TaskCollectionSys.Instance.GoToCollection(point.ID);
            }
            else if (isThere)
            {
                TaskCollectionSys.Instance.EnableCollectionTrigger(point.ID);
            }
        }
    }

    /// <summary>One of the free points of a kind, by chance.</summary>
    public ResSceneCollection? GetTaskCollection(int type) =>
        Array.FindAll(TableLoader.Instance.All<ResSceneCollection>(), row => row.ID.type == type && !TaskCollectionSys.Instance.IsCollectionLocked(row.ID))
            is { Length: > 0 } free ? free[Dice.Shared.Next(free.Length)] : null;

    /// <summary>Jumps to a place of the current map.</summary>
    public void UseFeiXieToSpecificPos(SceneNavRequest request) => GoToPosByFeiXie(request);

    public void GoToPosByFeiXie(SceneNavRequest request)
    {
        if (SceneNavComponent.IsRefused(request.type))
        {
            request.navCallback?.Invoke(false);
            return;
        }
        if (request.type != SceneNavType.FollowLeader && TeamSys.Instance is { TeamInfo: not null, IsFollowTeamLeader: true } team)
        {
            team.EnableTeamFollow(false, () => GoToPosByFeiXie(request), () => request.navCallback?.Invoke(false));
            return;
        }
        if (request.type == SceneNavType.Manual)
        {
            Hero?.SendActorComponentEvent(new ActorAIEvent(false));
            Hero?.SendStateEvent(IdleEvent.Default);
        }
        MapMgr.Instance.GoToMap(MapMgr.Instance.CurrentMapID, request.desPos, default, Land, MutexFlag.None, GuildLordMap.Instance.NowGuildID);

        void Land()
        {
            request.navCallback?.Invoke(true);
            currentTaskUseFeiXie = false;
        }
    }

    public Vector3 FixNvaDestinationPos(Vector3 position, Vector3 direction, float distance) =>
        direction == default ? position : position + (Vector3.Normalize(direction) * distance);

    /// <summary>A place is far enough to jump to it.</summary>
    public bool CheckFeiXieDistanceRight(Vector3 target, Vector3 from)
    {
        if (Vector3.Distance(target, from) > ConstantsData.GetValue(ShortestJumpConstant))
        {
            return true;
        }
        if (currentTask == null || !JumpsByItself(currentTask))
        {
            BaseUI.ShowTips(TooNearText);
        }
        currentTaskUseFeiXie = false;
        return false;
    }

    /// <summary>A townsman or a kind of gathering point is far enough to jump there.</summary>
    public bool CheckUseFeiXieDistanceRight(int id, bool isAfterTrans, bool isCollection) => isAfterTrans || (isCollection
        ? GetTaskCollection(id) is { bornPos: [var place, ..] } && IsWorthAJump(Vector3Util.Vector3(place))
        : TaskNPCSys.Instance.GetNpcSceneActorByID(id)?.viewComponent is { } npc && IsWorthAJump(npc.position));

    public bool CheckCanUseFeiXie()
    {
        if (PVPSys.Instance.m_IsPVPState)
        {
            BaseUI.ShowTips(NoJumpInFightText);
        }
        return !PVPSys.Instance.m_IsPVPState;
    }

    /// <summary>Walks to the townsman of a task once the window has closed.</summary>
    public void StartWaitGoToNPC(Task task)
    {
        waitTask = task;
        GameRoot.StartMonoCoroutine(Walk());

        IEnumerator Walk()
        {
            yield return Wait.Seconds(0.8f);
            if (waitTask is { } latest)
            {
                GotoTaskNpc(GetTask(latest.ID)?.GetIsFinish() == true ? latest.commitNpc : latest.npcID, latest.ID, null);
            }
        }
    }

    /// <summary>Opens what is behind the building of a task.</summary>
    public void GoToSys(Task task)
    {
        if (CheckIDComplete(task.ID))
        {
            BaseUI.OpenWindow(TarvoWindowEnum.task_ui_window);
            return;
        }
        openFightLevelWindow = true;
        Events.AddEventNow(Event.SceneObjectClicked, SceneObjectType.Building, (long)task.buID);
    }

    /// <summary>A walk at whose end the hero begins to fight by himself.</summary>
    internal static SceneNavRequest WayToFight(Vector3 place) => new(
        place, isThere =>
        {
            if (isThere)
            {
                SwitchAi(Hero, true);
            }
        }, 1.5f, SceneNavType.Manual)
    {
        WaitsForReader = true
    };

    /// <summary>High patrons jump without being asked.</summary>
    internal static bool JumpsByItself(Task task) => task.tasktype == 0 && VipSys.Instance.GetVipLv() >= ConstantsData.GetIntValue(AlwaysJumpConstant);

    /// <summary>The goal lies on another map, or in the land of another guild than the one where the hero is.</summary>
    internal bool NeedsTransfer(TaskStatus status, out int way, out bool toGuild)
    {
        way = TaskTranId(status, out var sceneId);
        if (status.Row.otherGuild is 1 or 3)
        {
            status.m_dst_gid = GuildSys.Instance.GetSelfGuildID();
        }
        var isElsewhere = sceneId != MapMgr.Instance.CurrentMapID;
        toGuild = status.m_dst_gid > 0 && (isElsewhere || status.m_dst_gid != GuildLordMap.Instance.NowGuildID);
        return toGuild || (way > 0 && isElsewhere);
    }

    private bool IsWorthAJump(Vector3 target) => Hero?.viewComponent is { } hero && CheckFeiXieDistanceRight(target, hero.position);

    private void JumpOrWalk(Func<bool> isWorthIt, Action jump, Action walk)
    {
        if (currentTaskUseFeiXie && !CheckCanUseFeiXie())
        {
            currentTaskUseFeiXie = false;
            return;
        }
        if (!currentTaskUseFeiXie || !isWorthIt())
        {
            walk();
        }
        else if (VipSys.Instance.GetVipLv() >= ConstantsData.GetIntValue(EnumConstants.EC_FreeJumps))
        {
            jump();
        }
        else
        {
            PackSys.Instance.UseItem(XIAOFEIXIE_ID, Jump, 1, () => currentTaskUseFeiXie = false);
        }

        void Jump()
        {
            BaseUI.ShowTips(FeathersLeftText, $"{PackSys.Instance.GetItemByID(XIAOFEIXIE_ID).num}");
            jump();
        }
    }
}
