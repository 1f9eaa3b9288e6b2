namespace Client;

/// <summary>
/// Walks the hero to a place for whoever asks. One walk is under way at a time; its end is told once, and waits while a window is open that
/// the player is busy with.
/// </summary>
public sealed class SceneNavComponent : ISceneComponent
{
    private const int ExaminationTask = 3006001;
    private const float UsualDistance = 0.5f;
    private const float TalkDistance = 2;

    private ScenePropComponent? m_propComponent;
    private SceneNavRequest m_currentRequest;
    private Action? m_delayedNavFinishCallback;

    public bool isUpdate => false;

    /// <summary>Why the hero walks, if he does.</summary>
    public SceneNavType CurrentType => m_currentRequest.type;

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    public void Init()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.DORNIK2_PlayerGotoPos, HostGoToPos);
        events.AddHandler(Event.ActorNavEvent, HandleNavToNpc);
        events.AddHandler(Event.TaskNavEvent, HandleMove);
        events.AddHandler(Event.KZT_HANDLE_MOVE_TO_COLLECTION, HandleMoveToCollection);
        events.AddHandler(Event.HANDLE_MOVE_TO_COLLECTION, HandleCollection);
        events.AddHandler(Event.KZT_LOOK_AT_NPC, LookAtNPC);
        events.AddHandler(Event.KZT_CHECK_NAV_SUCCESSFUL, HandleNPCNavSuccessful);
        events.AddHandler(Event.UI_Msg_CloseWindow, HandleWindowClose);
        events.AddHandler(Event.BeginEnterMap, ForgetArrival);
        events.AddHandler(Event.ChangeTarget, HandleChangeTarget);
    }

    public void PreEnter() { }

    public void QuickEnter() => Enter();

    public void Enter() => m_propComponent = SceneSys.Instance.GetComponents<ScenePropComponent>();

    public void Update() { }

    public void Leave() => NavEndWithResult(false);

    /// <summary>Whether something else leads the hero now, so that he may not be sent on a walk of this kind. The player is told.</summary>
    public static bool IsRefused(SceneNavType type)
    {
        var isEscort = type != SceneNavType.PVEEscort && PVEEscortSys.Instance.IsPVEEScortting;
        if (isEscort || (type != SceneNavType.WeddingParade && MarriageSys.Instance.CheckInParade(false)))
        {
            BaseUI.ShowTips(isEscort ? EnumText.ET_InEscort : EnumText.ET_InOwnParade);
            return true;
        }
        return false;
    }

    /// <summary>A place beside someone: the nearer side, or where the hero stands when that is near enough.</summary>
    public Vector3 NearestLeftOrRightPos(SceneActor target)
    {
        if (Hero is not { } hero)
        {
            return default;
        }
        var aside = 1.5f + Dice.Shared.Fraction;
        var (own, place) = (hero.viewComponent.position, target.viewComponent.position);
        var front = place + (2 * target.viewComponent.forward);
        var right = target.viewComponent.right * aside;
        if (OnGround(own, place) < MathF.Sqrt((aside * aside) + 4))
        {
            return own;
        }
        var nearer = OnGround(own, front - right) < OnGround(own, front + right) ? front - right : front + right;
        return OnGround(own, nearer) < 1 ? own : nearer;
    }

    /// <summary>Where the hero walks to who wants to talk to someone. Each of a team has a place of his own, so that no two stand in each other.</summary>
    public static Vector3 PlaceBefore(SceneActor npc)
    {
        const int Places = 5;
        const float Elbow = 0.8f;
        var number = TeamSys.Instance.m_MyTeamIndex is >= 0 and var index ? index : (int)(CAccMgr.Instance.RID % Places);
        return npc.viewComponent.position + (npc.viewComponent.right * ((number + 1) / 2 * (number % 2 == 0 ? -Elbow : Elbow)));
    }

    /// <summary>What kept the hero from hunting where he has arrived makes way for a fight. A talk still waits for it.</summary>
    public void BeginHunt()
    {
        if (m_currentRequest is { WaitsForReader: true, Host: null })
        {
            FinishUnlessHeldUp();
        }
    }

    private static float OnGround(Vector3 one, Vector3 other) => TarvoTools.Get2DDistance(one, other, TarvoTools.AxleType.y);

    private static float RadiusOf(SceneActor actor) => actor.m_ActorController?.radius ?? 0;

    private void HostGoToPos(SceneNavRequest wish)
    {
        HandleNavRequest(wish);
    }

    private void HandleNavRequest(SceneNavRequest request)
    {
        if (Hero is not { } hero || IsRefused(request.type))
        {
            request.navCallback?.Invoke(false);
            return;
        }
        if (request.type != SceneNavType.FollowLeader && TeamSys.Instance.IsFollowTeamLeader)
        {
            TeamSys.Instance.EnableTeamFollow(false, () => HandleNavRequest(request), () => request.navCallback?.Invoke(false));
            return;
        }
        var before = m_currentRequest;
        m_currentRequest.Reset();
        if (request.type == SceneNavType.Manual)
        {
            hero.SendActorComponentEvent(new ActorAIEvent(false));
            hero.SendStateEvent(IdleEvent.Default);
        }
        (m_currentRequest, m_delayedNavFinishCallback) = (request, null);
        before.navCallback?.Invoke(false);
        var walk = NavEvent.Default;
        (walk.m_desPos, walk.m_stopDis, walk.m_navType) = (request.desPos, request.stopDis, request.type);
        hero.SendStateEvent(walk);
        if (!hero.attributeComponent.IsNav && m_delayedNavFinishCallback == null)
        {
            // He reels, or casts. Whoever is there already has been answered.
            NavEndWithResult(false);
        }
    }

    /// <summary>The hero's own mind walks him too; the ends of those walks concern nobody here.</summary>
    private void HandleNPCNavSuccessful(bool result, SceneNavType? type)
    {
        if (type != null && type != m_currentRequest.type)
        {
            return;
        }
        var isUnstoppable = m_currentRequest.type is SceneNavType.PVEEscort or SceneNavType.WeddingParade or SceneNavType.ImperialExamination;
        if (isUnstoppable || !IsHeldUp(result))
        {
            NavEndWithResult(result);
        }
        else
        {
            var place = Hero?.viewComponent.position ?? default;
            m_delayedNavFinishCallback = () => NavEndWithResult(result && Hero is { } hero && OnGround(hero.viewComponent.position, place) < UsualDistance);
        }
    }

    /// <summary>Nobody who reads is surprised by a talk or a fight.</summary>
    private bool IsHeldUp(bool isThere) => TarvoWindowMgr.Instance is { } windows
        && (windows.HasInteractionBlockWindow() || (isThere && m_currentRequest.WaitsForReader && windows.KeepsFromTalking()));

    private void NavEndWithResult(bool result)
    {
        // The callback may ask for the next walk, which must not be forgotten.
        var callback = m_currentRequest.navCallback;
        m_currentRequest.Reset();
        m_delayedNavFinishCallback = null;
        callback?.Invoke(result);
    }

    private void ForgetArrival()
    {
        if (m_delayedNavFinishCallback != null)
        {
            NavEndWithResult(false);
        }
    }

    private void HandleWindowClose(TarvoWindowEnum window)
    {
        if (m_delayedNavFinishCallback == null || TarvoWindowMgr.Instance?.IsInteractionBlockWindow(window) != true)
        {
            return;
        }
        if (m_currentRequest.WaitsForReader)
        {
            // One page may give way to the next.
            TimerSys.Instance.AddFrameEvtByLeftFrame(FinishUnlessHeldUp, 2);
            return;
        }
        FinishUnlessHeldUp();
    }

    private void FinishUnlessHeldUp()
    {
        if (m_delayedNavFinishCallback is { } finish && !IsHeldUp(true))
        {
            m_delayedNavFinishCallback = null;
            finish();
        }
    }

    private void HandleNavToNpc(SceneActor target, Action<bool> hasArrived)
    {
        HandleNavRequest(new(target.viewComponent.position, hasArrived, UsualDistance, SceneNavType.Manual));
    }

    /// <summary>Walks to an NPC, whom the hero talks to on arrival.</summary>
    private void HandleMove(Vector2 ids, Action? arrived)
    {
        const int NotHereText = 4021540;
        var (npcId, taskId) = ((int)ids.X, (int)ids.Y);
        if (Hero is not { } hero)
        {
            return;
        }
        if (m_propComponent?.GetSceneTableData(npcId) is not { } npc)
        {
            if (TableLoader.Instance.Find<ResNPC>(npcId) is { } absent)
            {
                BaseUI.ShowTips(NotHereText, absent.name);
            }
            return;
        }
        var isExamination = taskId > 0 && TaskSys.Instance.GetTaskById(taskId) is { m_task.hastask: ExaminationTask };
        var kind = isExamination ? SceneNavType.ImperialExamination : SceneNavType.Manual;
        HandleNavRequest(new(PlaceBefore(npc), OnArrived, RadiusOf(hero) + TalkDistance + RadiusOf(npc), kind)
        {
            Host = npc,
            // A battle has windows of its own, which stay.
            WaitsForReader = MapMgr.Instance.CheckIsPublicMap()
        });

        void OnArrived(bool isThere) => ArriveAtNpc(isThere, npc, npcId, taskId, arrived);
    }

    private void ArriveAtNpc(bool isThere, SceneActor npc, int npcId, int taskId, Action? action)
    {
        if (!isThere)
        {
            // Unless another click has sent the hero to him again.
            if (m_currentRequest.Host != npc)
            {
                npc.SendActorComponentEvent(new NPCSelectedEvent(false));
            }
            return;
        }
        BaseUI.AddNavTarget("", "");
        if (TableLoader.Instance.Find<ResNPC>(npcId) is { } row && Hero is { } hero)
        {
            if (row.spin == 0)
            {
                npc.viewComponent.LookAt(hero.viewComponent.position, ConstantsData.GetValue(EnumConstants.NPCTurnSpeed));
            }
            TaskNPCSys.Instance.PlayNPCAudio(npcId);
        }
        void Talk() => TaskNPCSys.Instance.HandleNPCNavSuccess(npcId, Math.Max(taskId, 0));
        if (TaskNPCSys.Instance.CheckCanNpcShowing(taskId))
        {
            NpcShowingUIWindow.CallBack = Talk;
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.npc_showing_ui_window, true, npcId);
            return;
        }
        (action ?? Talk)();
    }

    /// <summary>Walks to one of the free places where something of a kind can be gathered.</summary>
    private void HandleMoveToCollection(int kind, Action<bool>? hasArrived)
    {
        var free = TableLoader.Instance.All<ResSceneCollection>()
            .Where(row => row.ID.type == kind && !TaskCollectionSys.Instance.IsCollectionLocked(row.ID)).ToArray();
        if (free.Length == 0)
        {
            hasArrived?.Invoke(false);
            return;
        }
        var item = free[Dice.Shared.Next(free.Length)];
        var callback = hasArrived ?? (isThere =>
        {
            if (isThere && item.autoCollect == 1)
            {
                TaskCollectionSys.Instance.GoToCollection(item.ID);
            }
            else if (isThere)
            {
                TaskCollectionSys.Instance.EnableCollectionTrigger(item.ID);
            }
        });
        var reach = item.bornPos.Count > 2 ? item.bornPos[2].x * (item.autoCollect == 1 ? 1 : 0.5f) : UsualDistance;
        HandleNavRequest(new(Vector3Util.Vector3(item.bornPos[0]), callback, reach, SceneNavType.Manual));
    }

    private void HandleCollection(SceneCollectionID id, Action<bool>? hasArrived)
    {
        const int NotByClick = 2;
        if (TableLoader.Instance.Find<ResSceneCollection>(id) is not { } item || item.clickState == NotByClick)
        {
            return;
        }
        var callback = hasArrived ?? (isThere =>
        {
            if (isThere && item.autoCollect == 1)
            {
                TaskCollectionSys.Instance.GoToCollection(id);
            }
        });
        var reach = item.bornPos.Count > 2 ? item.bornPos[2].x : UsualDistance;
        HandleNavRequest(new(TaskCollectionSys.Instance.GetCollectionPosByID(id), callback, reach, SceneNavType.Manual));
    }

    private void LookAtNPC(SceneActor npc)
    {
        Hero?.viewComponent.LookAt(npc.viewComponent.position);
    }

    private static void HandleChangeTarget(int way)
    {
        if (way is 1 or 2)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.chat_ui_window, false);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.plot_ui_window, RessType.RT_FightWindow, true);
        }
    }
}
