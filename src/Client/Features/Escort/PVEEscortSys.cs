/*
 * Drives the solo escort from the route id and point index in the hero's scene data, where id 0
 * means no escort. PerformSoloEscort is the hub: it picks the point after the last one reached,
 * and GoTo changes map or rides there. Arrival is reported to the server, and on its answer
 * OnReached stores the index and starts an ambush or calls the hub again. State changes,
 * reconnects and pushes also lead to the hub, so a broken ride resumes from the stored progress.
 * GoTo locks the hero's input for the ride, and SetFree gives it back.
 */
namespace Client;

/// <summary>Escorts that one player runs alone: the hero rides a load from point to point by himself, and may be ambushed.</summary>
[RegisterSystem(typeof(PVEEscortSys), isInitNeed: false)]
public sealed class PVEEscortSys : TCoreSystem<PVEEscortSys>, IInitializeable, IUpdateable, IResetable
{
    private const string SpeedUpKey = ActorPlayerComponent.EscortKey;

    /// <summary>
    /// Keyed by route id and filled by LoadEscortRoutes. An id in the progress that is missing here
    /// leaves the hero with nothing but the button to give up.
    /// </summary>
    private readonly Dictionary<int, PVEEscortRoute> m_pveEscortRoutes = [];

    /// <summary>The time until the hero may hurry again. An ambush takes him away, and makes him anew.</summary>
    private readonly TimeCount _untilNextHurry = new(isRealTime: false);
    /// <summary>
    /// Set by the first GoTo of a ride and cleared by SetFree or Reset. It can outlast the
    /// progress: when the id is already 0 but this is still true, PerformSoloEscort knows that a
    /// ride has just ended.
    /// </summary>
    private bool m_escortOnRun;
    private MutexRule? m_mutexRule;

    public static float Skill_CD => ConstantsData.GetValue(EnumConstants.PVEEscort_AccCD);

    public static int Skill_BuffId => ConstantsData.GetIntValue(EnumConstants.PVEEscort_AccBuffId);

    private static string GiveUpQuestion => TextData.GetText(2611007);

    /// <summary>
    /// A mine counts as escorting, so other actions stay blocked there, but PerformSoloEscort takes
    /// no step on it because IsOnWalkMap leaves it out.
    /// </summary>
    public bool IsPVEEScortting => !IsPVEEscortDone() && (IsOnWalkMap || MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_Mine);

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private static ScenePlayerData? Progress => Hero?.attributeComponent?.scenePlayerData;

    private static bool IsOnWalkMap => MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_GuildLord;

    private static EventSys Events => EventSys.Instance;

    public void Init()
    {
        LoadEscortRoutes();
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO, OnPlayerPVEEscortStateChange);
        // An ambush is fought on a single-plot map, and GoTo had locked the input for the ride.
        Events.AddHandler(Event.EnterSinglePlot, static () => Hero?.m_ActorController?.m_disableInput = false);
        Events.AddHandler(Event.ChangeStateFinish, () =>
        {
            if (Hero is { } hero && (m_escortOnRun || !IsPVEEscortDone()))
            {
                if (_untilNextHurry.Value > 0)
                {
                    // Hands the rest of the cooldown to the new actor: with 12 seconds left it
                    // gets 12, not the full Skill_CD.
                    hero.GetActorComponent<ActorPlayerComponent>()?.HandleAttack(SpeedUpKey, (float)_untilNextHurry.Value, 0, 0, 0);
                }
                // If the actor is replaced before the timer fires, PerformSoloEscort sees that it
                // is no longer the current hero and returns.
                TimerSys.Instance.AddTimerEventByLeftTime(() => PerformSoloEscort(hero, true), 1);
            }
        });
        Events.AddHandler(Event.NetReconnectSuccess, OnReconnected);
        Events.AddHandler(Event.MapNetReconnectSuccess, OnReconnected);
        if (m_mutexRule == null)
        {
            MutexSys.Instance.RegisterMutexRule(m_mutexRule = new(MutexBehaviour.Block, MutexDetect, null, TextData.GetText(EnumText.ET_InEscort)));
        }
    }

    public void Update() { }

    /// <summary>
    /// The progress is not touched here, as it lives in the hero's scene data, and the loaded
    /// routes stay.
    /// </summary>
    public void Reset() => (m_escortOnRun, _untilNextHurry.Value) = (false, 0);

    /// <summary>
    /// Also true without a hero or his data, because the pattern fails on null.
    /// </summary>
    public bool IsPVEEscortDone() => Progress is not { m_soloEscortRouteId: > 0 };

    /// <summary>
    /// Requests that carry the PVEEscort flag pass, or the escort would block its own map changes
    /// in GoTo and OnReached.
    /// </summary>
    public bool MutexDetect(MutexFlag flag) => !flag.HasFlag(MutexFlag.PVEEscort) && IsPVEEScortting;

    /// <summary>
    /// Without an escort, or when no row of the route has the stored index as its order, the title
    /// comes back unchanged.
    /// </summary>
    public string GetTaskTitle(string title) => Progress is { m_soloEscortRouteId: > 0 } data
        && TableLoader.Instance.Find<ResPVERoute>(new ResRouteID { route = data.m_soloEscortRouteId, order = data.m_soloEscortRouteIndex }) is { } point
        ? TextData.GetText(title, point.mapName, point.npcName) : title;

    /// <summary>Runs on to the next point of the way, or ends the escort. While the player thinks about giving up, the load stands.</summary>
    public void PerformSoloEscort(SceneActor? hero, bool reportIndex)
    {
        // Returning here changes nothing, so the same call can be made again later. The check
        // against Hero drops delayed calls that still hold a replaced actor.
        if (!IsOnWalkMap || HandleErrorWindow.IsAsked(GiveUpQuestion) || hero != Hero || hero?.attributeComponent?.scenePlayerData is not { } data)
        {
            return;
        }
        if (data.m_soloEscortRouteId > 0 && m_pveEscortRoutes.TryGetValue(data.m_soloEscortRouteId, out var route))
        {
            // The index is the order last reached, and the list starts at 0, so index 0 gives the
            // point of order 1 and index 2 that of order 3. On a route of 5 points, index 5 gives
            // null: the way is done.
            if (route.nodes.ElementAtOrDefault(data.m_soloEscortRouteIndex) is { } next)
            {
                GoTo(hero, next, reportIndex);
                return;
            }
            (data.m_soloEscortRouteId, data.m_soloEscortRouteIndex) = (0, 0);
        }
        if (data.m_soloEscortRouteId != 0)
        {
            // Nobody knows this route: all that is left is the button that gives it up.
            Events.AddEvent(Event.UI_Msg_ShowSpeedUpBtn, true, SpeedUpKey);
            return;
        }
        // Guarded by the local mark, so that a hero who was not riding is not asked about another
        // escort.
        if (m_escortOnRun)
        {
            Events.AddEvent(Event.UI_Msg_ShowSpeedUpBtn, false, null);
            OfferAnother();
        }
        SetFree(hero);
    }

    public void AddSpeedUpBuff()
    {
        if (Hero?.GetActorComponent<ActorPlayerComponent>() is { } player && player.CheckSkillCD(SpeedUpKey))
        {
            CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_BUY_BUFFER_REQ, new() { buyBuffInfo = new() { shop_id = Skill_BuffId, seqs = { CAccMgr.Instance.RID } } },
                _ =>
                {
                    // The cooldown starts with the answer, not with the click. It is kept here as
                    // well as on the actor, because this copy outlives a change of actor.
                    _untilNextHurry.Value = Skill_CD;
                    player.HandleAttack(SpeedUpKey, Skill_CD, 0, 0, 0);
                });
        }
    }

    /// <summary>Asks whether to give up.</summary>
    public void PausePVEEscort()
    {
        const int TitleText = 2611008;
        // Halts the hero first, since an open question stops new steps but not a walk already
        // begun.
        Hero?.SendActorComponentEvent(new ActorComponentToStateEvent(IdleEvent.Default));
        void GoOn() => PerformSoloEscort(Hero, true);
        // Cancelling must restart the ride as well, because PerformSoloEscort refuses steps while
        // the question is open.
        HandleErrorWindow.m_cancelCallBack = (_, _) => GoOn();
        HandleErrorWindow.Ask(GiveUpQuestion, Abort, GoOn, TextData.GetText(TitleText));
    }

    /// <summary>Reports the last point as reached.</summary>
    public void FinishCurrentEscortRightNow()
    {
        if (IsPVEEScortting && m_pveEscortRoutes.TryGetValue(Progress!.m_soloEscortRouteId, out var route))
        {
            // On a route of 5 points this sends index 5. No callback is given, so the local
            // progress changes when the server pushes the new state.
            Report(route.nodes[^1], null);
        }
    }

    private void OnReconnected() => PerformSoloEscort(Hero, true);

    private static void Report(ResPVERoute point, NetMsgCallBack? then) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SOLO_ESCORT_ROUTE_INDEX, new() { soloEscortRouteIndex = new() { index = point.ID.order } }, then);

    private static void OfferAnother()
    {
        const int EscortTask = 908725, QuestionText = 2611004;
        var task = ConstantsData.GetIntValue(EscortTask);
        // The + 1 adds one to the commits on record: with a limit of 3, one commit still brings
        // the offer (2 < 3) and two do not (3 < 3). An unknown task compares with null, which is
        // false.
        if (TaskSys.Instance.GetTaskCommitTimes(task) + 1 < TaskSys.Instance.GetResTaskById(task)?.finishTims)
        {
            TimerSys.Instance.AddTimerEventByLeftTime(
                () => HandleErrorWindow.Call(
                    TextData.GetText(QuestionText),
                    () => MapMgr.Instance.WhenFree(() => BaseUI.ClickParentTask(task), static () => !Instance.IsPVEEscortDone(), walks: true),
                    isWanted: Instance.IsPVEEscortDone, title: TextData.GetText(EnumText.ET_OneMoment)),
                1);
        }
    }

    private void LoadEscortRoutes()
    {
        m_pveEscortRoutes.Clear();
        foreach (var points in TableLoader.Instance.All<ResPVERoute>().GroupBy(point => point.ID.route))
        {
            // Sorting is needed because PerformSoloEscort uses the order reached as the index of
            // the next point.
            m_pveEscortRoutes[points.Key] = new() { level = points.Last().level, nodes = [.. points.OrderBy(point => point.ID.order)] };
        }
    }

    private void GoTo(SceneActor hero, ResPVERoute point, bool reportIndex)
    {
        const int StartText = 1600439, GoalText = 2611003, OwnGuild = -1;
        // Repeated for each point, because a change of map may have brought a new actor with a
        // controller of its own.
        hero.m_ActorController?.m_disableInput = true;
        if (!m_escortOnRun)
        {
            // Or the task would ask for a walk of its own on each map, and be refused aloud.
            TaskSys.Instance.SetAutoTaskState(false);
            BaseUI.ShowTips(StartText, point.npcName);
            Events.AddEvent(Event.UI_Msg_ShowSpeedUpBtn, true, SpeedUpKey);
            m_escortOnRun = true;
        }
        Vector3 place = new(point.posX, point.posY, point.posZ);
        // The index has not moved, so when the state change on the new map calls
        // PerformSoloEscort, it picks this same point and rides to it.
        if (point.sceneID != MapMgr.Instance.CurrentMapID)
        {
            MapMgr.Instance.WhenFree(
                () => MapMgr.Instance.GoToMap(point.sceneID, place, default, null, MutexFlag.PVEEscort, OwnGuild),
                () => IsPVEEscortDone() || point.sceneID == MapMgr.Instance.CurrentMapID);
            return;
        }
        // The walk starts in the callback, so that the hero is on the cargo mount before he sets
        // off.
        MountSys.Instance.RideOnCargoMount(() =>
        {
            BaseUI.AddNavTarget(TextData.GetText(GoalText, point.mapName, point.npcName));
            Events.AddEvent(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(place, Arrive, 0.1f, SceneNavType.PVEEscort));
        });

        void Arrive(bool isThere)
        {
            // A walk that was cut short reports nothing and leaves the index as it was, so the
            // next call heads for the same point.
            if (isThere && reportIndex)
            {
                Report(point, _ => OnReached(hero, point));
            }
        }
    }

    private void OnReached(SceneActor hero, ResPVERoute point)
    {
        // Stored before going on, or PerformSoloEscort would choose this point again. It also
        // keeps a later push of the same index from counting as news.
        hero.attributeComponent.scenePlayerData?.m_soloEscortRouteIndex = point.ID.order;
        // With a fightRate of 30, a roll of 29 brings the ambush and a roll of 30 does not; a rate
        // of 0 rules it out.
        if (point.fightRate > 0 && Dice.Shared.Next(100) < point.fightRate)
        {
            MapMgr.Instance.WhenFree(() =>
                MapMgr.Instance.GoToMap(new(enPworldMapType.enPworldMapType_SinglePlot, point.singlePlotID) { intentFlag = MutexFlag.PVEEscort }, null, false));
        }
        else
        {
            PerformSoloEscort(hero, true);
        }
    }

    private void Abort()
    {
        // An escort on an unknown route can be given up too: it has not been started locally, but
        // its id is above 0.
        if (Hero is not { } hero || Progress is not { } data || (!m_escortOnRun && IsPVEEscortDone()))
        {
            return;
        }
        // The progress and the lock stay until the answer comes, so an unanswered request leaves
        // the escort as it was.
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_SOLO_ESCORT_ABORT, new(), _ =>
        {
            (data.m_soloEscortRouteId, data.m_soloEscortRouteIndex) = (0, 0);
            Events.AddEvent(Event.UI_Msg_ShowSpeedUpBtn, false, null);
            SetFree(hero);
            hero.SendActorComponentEvent(new ActorComponentToStateEvent(IdleEvent.Default));
            TaskSys.Instance.RefreshTaskInfo();
        });
    }

    private void SetFree(SceneActor hero)
    {
        m_escortOnRun = false;
        if (!GuildSys.Instance.IsInXiwu())
        {
            hero.m_ActorController?.m_disableInput = false;
        }
        // Takes the hero off the cargo mount but leaves him on any other.
        if (hero.attributeComponent.Mount?.id == ConstantsData.GetIntValue(EnumConstants.YaBiao_SoloEscortCargoMountId))
        {
            MountSys.Instance.ChangeRideState(false, true, null);
        }
    }

    private void OnPlayerPVEEscortStateChange(SCPackage push)
    {
        if (push.body?.areaUpdateModelInfo is { model: { } model } update)
        {
            HandlePossibleStateChange(update.rid, model.solo_escort_route_id, model.solo_escort_route_index);
        }
    }

    private void HandlePossibleStateChange(long rid, int routeId, int routeIndex)
    {
        if (ActorManager.Instance.GetActorByID(rid) is not SceneActor { attributeComponent.scenePlayerData: { } data } actor)
        {
            return;
        }
        // Others hear the same push, and may have stored the model already.
        var isNews = routeIndex != data.m_soloEscortRouteIndex || (routeId > 0) != m_escortOnRun;
        // The id alone could miss a start: if route 7 is stored already but the ride has not
        // begun, isNews is still true through m_escortOnRun.
        if (routeId != data.m_soloEscortRouteId || (isNews && actor.m_IsHero))
        {
            Events.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
        }
        (data.m_soloEscortRouteId, data.m_soloEscortRouteIndex) = (routeId, routeIndex);
        // Called after the progress is stored, since PerformSoloEscort reads it from there. For
        // other players, storing is all that happens.
        if (isNews && actor.m_IsHero)
        {
            PerformSoloEscort(actor, true);
        }
    }
}
