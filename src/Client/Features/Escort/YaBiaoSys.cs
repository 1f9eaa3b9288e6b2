/*
 * Holds the guild escort's state as the server tells it, and turns answers and pushes into tips,
 * the mark at the goal and the hero's following. GetGuildEscortInfo has to be answered first:
 * while GuildEscortInfo is null, refreshes are refused, and the start's answer and the cart's
 * pushes are dropped. BeginYabiao and TaskReset set a cart going and call AutoFollowCar,
 * HandleSwitchMap moves the state to the cart's new map, and GuildEscortFinished and HandleTimeOut
 * end the escort. Setting IsBeging redraws the mark from the current route, so escort_state has to
 * be stored before it.
 */
namespace Client;

/// <summary>Escorts for the guild: the cart's quality, its start, and what becomes of it. The server drives it.</summary>
[RegisterSystem(typeof(YaBiaoSys), isInitNeed: false)]
public sealed partial class YaBiaoSys : TCoreSystem<YaBiaoSys>, IInitializeable, IUpdateable, IResetable
{
    public const int BestQuality = 4, FreeRefresh = 1, PaidRefresh = 2, ClaimBest = 3;

    /// <summary>The escort's kind in the tables of rewards.</summary>
    public const int TaskType = 7;

    private const string Analytics = "帮派劫镖";

    /// <summary>
    /// The mark now in the scene. AddTargetFX creates it and destroys it.
    /// </summary>
    private Node? FXGo;
    /// <summary>
    /// The end of the marked route, kept so that the table is not searched again while the route id
    /// stays the same.
    /// </summary>
    private ResRoute? lastRoute;

    public static int YaBiaoTaskID { get; private set; } = 40000004;

    /// <summary>Null until the server has told it.</summary>
    public SCGuildEscortInfo? GuildEscortInfo { get; private set; }

    /// <summary>Escorts a day.</summary>
    public int TaskCount { get; private set; } = 3;

    /// <summary>The guild's cart is on its way.</summary>
    public bool IsBeging
    {
        get => GuildEscortInfo?.has_escorting == true;
        set
        {
            // Without info nothing is stored, and no mark appears either, as there is no route to
            // look up.
            GuildEscortInfo?.has_escorting = value;
            AddTargetFX(value);
        }
    }

    private static EventSys Events => EventSys.Instance;

    private guildEsortState? State => GuildEscortInfo?.escort_state;

    /// <summary>
    /// The names follow each other in the text table: quality 4 reads text 1600429.
    /// </summary>
    public static string QualityName(int quality) => TextData.GetText(1600425 + quality);

    /// <summary>Tells the player when no better cart is to be had.</summary>
    public static bool RefusesAsBest(int quality)
    {
        if (quality >= BestQuality)
        {
            BaseUI.ShowTips(EnumText.ET_BestAlready);
        }
        return quality >= BestQuality;
    }

    public void Init()
    {
        const int TipGap = 908717, MostTips = 908718, EscortTask = 908720, FollowDistance = 908703;
        (diffShowTipTime, totalTipShowTime) = (ConstantsData.GetValue(TipGap), ConstantsData.GetIntValue(MostTips));
        (YaBiaoTaskID, m_maxFollowDis) = (ConstantsData.GetIntValue(EscortTask), ConstantsData.GetValue(FollowDistance));
        // A missing task row keeps the default of 3.
        TaskCount = TableLoader.Instance.Find<tarvo_resource.Task>(YaBiaoTaskID)?.finishTims ?? TaskCount;
        Events.AddHandler(Event.TaskTimeOut, HandleTimeOut);
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_SWITCH_MAP_PUSH, HandleSwitchMap);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_FINISH_PUSH, GuildEscortFinished);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_RESET_PUSH, TaskReset);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_GRAB_PUSH, GuildEscortGrab);
        Events.AddHandler(Event.UI_Msg_EnterStatusInfo, SelfEnter);
        Events.AddHandler(Event.UpdateOtherPlayerInfo, HandleOtherPlayerTitle);
        // The mark is placed on the goal's own map alone, so it has to be tried again after each
        // change of state.
        Events.AddHandler(Event.ChangeStateFinish, () => AddTargetFX(IsBeging));
        InitMutexRule();
    }

    public void Reset()
    {
        AddTargetFX(false);
        GuildEscortInfo = null;
        // A follow step still waiting in the timer ends by itself, because Follow finds no State.
        IsFllowing = false;
        m_carActor = null;
        m_carPos = default;
        nowTipShowTime = 0;
    }

    /// <summary>No escort is left for today.</summary>
    public bool CheckTaskComp() => TaskCount - (GuildEscortInfo?.escorted_times ?? 0) < 1;

    public void AuToGetTask() => BaseUI.ClickParentTask(YaBiaoTaskID);

    /// <summary>-1 while no cart is out.</summary>
    public int GetMyCarQuality() => IsBeging && State is { } state ? state.car_quality : -1;

    /// <summary>Names the place that the cart goes to. Before it sets out nobody knows.</summary>
    public string GetTaskTitle(string title)
    {
        const int GoalText = 4038517;
        // Without a state FindPoint gives null, and one placeholder fills in for both the map and
        // the person.
        return FindPoint(1) is { } point ? TextData.GetText(title, point.mapName, point.npcName)
            : TextData.GetText(title, TextData.GetText(GoalText), TextData.GetText(GoalText));
    }

    public List<tarvo_resource.Item> GetCarReward(int quality) =>
        [.. (TaskSys.FindTaskItem(TaskType, quality)?.RewardsOf(TaskSys.FindLevelReward(TaskType)) ?? []).Select(line => new tarvo_resource.Item { id = line.Id, num = line.Count })];

    public void ShowYaBiaoMainWindow()
    {
        if (GuildSys.Instance.getGuildInfo() == null)
        {
            BaseUI.ShowTips(EnumText.ET_NeedsGuild);
            return;
        }
        // Opened from the callback, so that the window draws the fresh info. If the answer lacks
        // its body, the window stays shut.
        GetGuildEscortInfo(static () => BaseUI.OpenWindow(TarvoWindowEnum.yabiao_main_ui_window));
    }

    public void GetGuildEscortInfo(Action? callback) => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_INFO, new(), answer =>
    {
        if (answer.body?.guildEscortInfoRsp is not { } info)
        {
            return;
        }
        GuildEscortInfo = info;
        if (info.escort_state is { } state)
        {
            // The windows read the quality from the info, so the running cart's quality is copied
            // there.
            info.car_quality = state.car_quality;
            InitSceneCarData();
            // A state means that a cart was sent out, but one whose task has timed out no longer
            // counts as on its way.
            IsBeging = !TaskSys.Instance.CheckTaskTimeOut(YaBiaoTaskID);
        }
        callback?.Invoke();
    });

    /// <summary>Asks for another cart.</summary>
    /// <param name="hit_type"><see cref="FreeRefresh"/>, <see cref="PaidRefresh"/> or <see cref="ClaimBest"/>.</param>
    /// <param name="callback">Runs after the answer.</param>
    public void GuildEscortCarHit(int hit_type, Action? callback)
    {
        const int SameText = 1600433, OtherText = 1600407;
        // The info is checked again in the answer, because Reset may have cleared it in the
        // meantime.
        if (GuildEscortInfo is not { } before || RefusesAsBest(before.car_quality))
        {
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_CAR_HIT, new() { guildEscortCarHitReq = new() { hit_type = hit_type } }, answer =>
        {
            if (answer.body?.guildEscortCarHitRsp is not { } hit || GuildEscortInfo is not { } info)
            {
                return;
            }
            // The free count is lowered here, since the answer is read for the quality alone: 2
            // becomes 1 after a free refresh and stays 2 after the other kinds.
            info.free_times -= hit_type == FreeRefresh ? 1 : 0;
            Report(hit_type switch { FreeRefresh => "帮派押镖免费刷新", PaidRefresh => "帮派押镖付费刷新", _ => "帮派押镖金镖令领取锦标车" });
            if (hit.car_quality == info.car_quality)
            {
                BaseUI.ShowTips(SameText);
            }
            else
            {
                info.car_quality = hit.car_quality;
                BaseUI.ShowTips(OtherText, QualityName(hit.car_quality));
            }
            // Comes last, so that a window redrawn by it shows the new quality and count.
            callback?.Invoke();
        });
    }

    /// <summary>
    /// The callback runs after GuildEscortStart has stored the new escort_state, so the mark is set
    /// for the right route. The old cart position is cleared, and GetMyCarPos then falls back on
    /// the route's point until the cart is found.
    /// </summary>
    public void BeginYabiao() => GuildEscortStart(() =>
    {
        (IsBeging, m_carPos) = (true, default);
        InitSceneCarData();
        AutoFollowCar();
        Report($"帮派押镖开启{QualityName(GuildEscortInfo!.car_quality)}押镖");
    });

    public void GuildEscortStart(Action? callback)
    {
        CSGuildEscortStart wish = new() { task_id = YaBiaoTaskID, car_quality = GuildEscortInfo?.car_quality ?? 0 };
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START, new() { guildEscortStartReq = wish }, answer =>
        {
            if (answer.body?.guildEscortStartRsp is { } start && GuildEscortInfo is { } info)
            {
                (info.has_escorting, info.escort_state) = (true, start.escort_state);
                // Run after the state is stored, because BeginYabiao reads it at once.
                callback?.Invoke();
                Events.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
            }
        });
    }

    /// <summary>
    /// Sends the text as an event of its own and again as a value under the Analytics name; a
    /// separate value replaces it in the second.
    /// </summary>
    private static void Report(string what, string? value = null)
    {
        DataEyeSys.Instance.SendCustomEvent(what);
        DataEyeSys.Instance.SendTarvoEventData(Analytics, value ?? what);
    }

    private static void GoBackForMore()
    {
        const int Carter = 9904;
        TaskSys.Instance.SetCurrentTask(null);
        TarvoWindowMgr.Instance?.ReturnToMainCity();
        BaseUI.OpenWindow(TarvoWindowEnum.primary_ui_window);
        MapMgr.Instance.GoToNpc(Carter);
        if (TableLoader.Instance.Find<ResNPC>(Carter) is { } carter)
        {
            BaseUI.AddNavTarget(carter.name);
        }
    }

    private static Vector3 PlaceOf(ResRoute point) => new(point.posX, point.posY, point.posZ);

    private ResRoute? FindPoint(int order) =>
        State is { } state ? TableLoader.Instance.Find<ResRoute>(new ResRouteID { route = state.route_id, order = order }) : null;

    /// <summary>
    /// The highest order on the route is its end. Without a State no row matches null, and the
    /// result is null.
    /// </summary>
    private ResRoute? GetLastRoute() => TableLoader.Instance.All<ResRoute>().Where(point => point.ID.route == State?.route_id).MaxBy(point => point.ID.order);

    private void InitSceneCarData()
    {
        // Dropping the actor is enough, as GetMyCarPos looks it up again.
        m_carActor = null;
        if (IsBeging && State != null)
        {
            Events.AddEvent(Event.UI_Msg_UpdateMainWinTask, null, null);
            Events.AddEvent(Event.Title_Change);
        }
    }

    /// <summary>Marks where the cart is bound for, if that is on this map; or takes the mark away.</summary>
    private void AddTargetFX(bool isAdd)
    {
        // The old mark goes first, so repeated calls leave at most one in the scene.
        FXGo?.Destroy();
        FXGo = null;
        // Three cases: removal forgets the route, an unchanged route id keeps the row, and a new
        // id searches the table. With a row of route 3 and a state on route 5, the end of route 5
        // is looked up.
        lastRoute = !isAdd ? null : lastRoute != null && lastRoute.ID.route == State?.route_id ? lastRoute : GetLastRoute();
        if (lastRoute != null && lastRoute.sceneID == MapMgr.Instance.CurrentMapID)
        {
            FXGo = (ResourceMgr.InitAsset(RessType.RT_MapElement, "fx_jiaoxiaguang", RessStorgeType.RST_Never) as Node)?.Copy();
            FXGo?.Position = PlaceOf(lastRoute);
            FXGo?.Name = "BiaoCheTargetFX";
        }
    }

    private void GuildEscortFinished(SCPackage push)
    {
        if (push.body?.guildEscortFinishedRsp is not { } finish || GuildEscortInfo is not { } info)
        {
            return;
        }
        (info.escorted_times, IsBeging, m_carPos) = (finish.escorted_times, false, default);
        Events.AddEvent(Event.Title_Change);
        // Needs IsBeging to be false and the new count stored, since IsOver tests both and would
        // otherwise call the offer off.
        OfferAnother();
    }

    /// <summary>The news may reach a driver just before his fall. He is asked, and sets out, when he stands.</summary>
    private void OfferAnother()
    {
        const int TitleText = 1600400;
        // Remembered so that the offer lapses if another hero is playing when it comes due.
        var hero = CAccMgr.Instance.RID;
        TimerSys.Instance.AddTimerEventByLeftTime(() => OnceHeStands(Ask), 1);

        // Tested again before the question and before the way back, as the state can change while
        // the player waits. With 3 escorts a day and 3 done, 3 - 3 < 1 ends the offer.
        bool IsOver() => hero != CAccMgr.Instance.RID || IsBeging || CheckTaskComp();

        void OnceHeStands(Action act) => MapMgr.Instance.WhenFree(act, IsOver, walks: true);

        void Ask() => HandleErrorWindow.Call(
            TextData.GetText(EnumText.ET_AnotherCart), () => OnceHeStands(GoBackForMore), isWanted: () => !IsOver(), title: TextData.GetText(TitleText));
    }

    private void HandleSwitchMap(SCPackage push)
    {
        if (push.body?.guildEscortSwitchMapRsp is not { } news || State is not { } state)
        {
            return;
        }
        // Taken over even when the map stays the same, because the cart's fallback position and
        // the way to its map are looked up by this order.
        state.order_id = news.order_id;
        if (news.scene_id == state.scene_id)
        {
            return;
        }
        (state.scene_id, state.monster_seq, m_carPos) = (news.scene_id, news.monster_seq, default);
        if (m_carActor != null)
        {
            // The cart has left this map, so its actor here would stand for nothing and its number
            // would not fit the new map.
            ActorManager.Instance.Destroy(m_carActor.m_SerialID, true);
            m_carActor = null;
        }
    }

    private void TaskReset(SCPackage push)
    {
        if (push.body?.guildEscortResetRsp is not { } reset || GuildEscortInfo is not { } info)
        {
            return;
        }
        // The state first: it is the new route whose end is marked.
        info.escort_state = reset.escort_state;
        (IsBeging, m_carPos) = (true, default);
        InitSceneCarData();
        // Replaces any follow step still waiting, so two pushes in a row do not start two chains.
        AutoFollowCar();
        Events.AddEvent(Event.Title_Change);
    }

    private void GuildEscortGrab(SCPackage push)
    {
        const int NoLootText = 1600432, RobbedText = 1600402, RobbedWithEvilText = 1600430;
        if (push.body?.guildEscortGrabRsp is not { } grab || GuildEscortInfo is not { } info)
        {
            return;
        }
        info.grabed_times = grab.grabed_times;
        if (grab.had_grabed)
        {
            BaseUI.ShowTips(NoLootText);
        }
        else if (ActorManager.Instance.GetHeroActor() is { } hero)
        {
            // Worked out before the stored value is overwritten: 120 now and 100 before gives 20.
            // A gain below 1 uses the text without evil.
            var gain = grab.evil - PVPSys.Instance.m_HeroEvilValue;
            BaseUI.ShowTips(gain < 1 ? RobbedText : RobbedWithEvilText, $"{gain}");
            PVPSys.Instance.m_HeroEvilValue = grab.evil;
            if (hero.attributeComponent.creatureData is PlayerData data)
            {
                (data.m_PvpEvilValue, data.m_PvpEvilID) = (grab.evil, PVPSys.Instance.GetHeroEvilID());
            }
            Report("帮派劫镖成功", "劫镖成功");
        }
    }

    private void HandleTimeOut(int task, bool isOver)
    {
        const int LateText = 1600431;
        // The event covers other tasks too, and those must not end the escort.
        if (task != YaBiaoTaskID)
        {
            return;
        }
        IsBeging = false;
        Events.AddEvent(Event.Title_Change);
        if (isOver || !TaskSys.Instance.IsTaskInTime(YaBiaoTaskID))
        {
            BaseUI.ShowTips(LateText);
        }
    }

    private void HandleOtherPlayerTitle(SceneActor who, SCAreaUpdateModelInfo update)
    {
        // A cart that has timed out counts as quality 0, so a model with quality 3 and car_timeout
        // differs from a shown 3 and the label is redrawn. Equal values are skipped, and so is the
        // hero himself.
        if (who is { m_IsHero: false } actor && update is { model: { } model }
            && (model.car_timeout ? 0 : model.car_quality) != actor.attributeComponent.car_quality)
        {
            actor.attributeComponent.scenePlayerData?.SetViewModelInfo(model);
            Events.AddEvent(Event.UpdatePlayerInSceneLabel, actor.m_SerialID);
        }
    }
}
