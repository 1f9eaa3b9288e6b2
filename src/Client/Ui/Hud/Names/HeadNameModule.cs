namespace Client;

/// <summary>
/// Keeps a label over the head of every actor whose model is there. What it says is written when something changes (HeadNameModule.Content.cs);
/// in each frame labels only follow their actors and the camera (HeadNameModule.Placing.cs).
/// </summary>
public sealed partial class HeadNameModule : ISystemModule
{
    private const int MAX_POOL_CAPACITY = 20;
    private const int MAX_POOL_LIMIT = 1024;
    private const string Template = "superText_name";

    /// <summary>Who shows his name, for labels that are made from now on.</summary>
    private static ShowType m_showtype = ShowType.All;

    private readonly Dictionary<long, FieldActorHeadName> m_rtActorNameLabels = [];
    private readonly Dictionary<int, NPCActor> m_rtNpcMap = [];
    private ObjectPool<FieldActorHeadName> m_ActorLabelPool = NewPool();
    private HeadObjectSys? m_parentInstance;
    private bool m_hasPrewarmed;

    public enum ShowType
    {
        All = 0,

        /// <summary>Players and pets.</summary>
        Players = 1,

        none = 2,
    }

    public override void Init()
    {
        ReadSettings();
        HearOfOthers();
        var events = EventSys.Instance;
        events.AddHandler(EEventType.ActorInst, RefreshActor);
        events.AddHandler(EEventType.RefreshActorName, RefreshActor);
        events.AddHandler(EEventType.Touxian_Change, RefreshActor);
        events.AddHandler(EEventType.UI_Msg_TaskItemSet, RefreshActor);
        events.AddHandler(EEventType.ActorUnInst, RemoveActor);
        events.AddHandler(EEventType.PreviewActorInst, RemoveActor);
        events.AddHandler(EEventType.RefreshActorNameByRID, RefreshById);
        events.AddHandler(EEventType.UpdatePlayerInSceneLabel, RefreshById);
        events.AddHandler(EEventType.Title_Change, RefreshById);
        events.AddHandler(EEventType.UI_Msg_VipLvUp, RefreshById);
        events.AddHandler(EEventType.JingZhouBattle_PlayerTitleChanged, RefreshFighter);
        events.AddHandler(EEventType.Team_UI_MSG, RefreshTeamMates);
        events.AddHandler(EEventType.RefreshAllPlayerName, RefreshPlayers);
        events.AddHandler(EEventType.UI_Msg_ChangeNPCTaskLabel, RefreshNpc);
        events.AddHandler(EEventType.BeginEnterDiffrentTypeMap, ChangeMap);
        events.AddHandler(EEventType.UI_Msg_UpdateCreatureHP, UpdateHp);
        events.AddHandler(EEventType.ActorInShowHpBar, ShowHpOfActor);
        events.AddHandler(EEventType.ActorOutShowHpBar, HideHpOfActor);
        events.AddHandler(EEventType.ActorNameShowOrHide, ShowOrHideActor);
        events.AddHandler(EEventType.CameraLateUpdate, CameraLateUpdate);
    }

    public override void SetParent(object? instance) => m_parentInstance = instance as HeadObjectSys;

    public override void Reset() => Clear();

    public override void Release()
    {
        Clear();
        EventSys.Instance.RemoveHander(this);
    }

    /// <summary>Makes the actor's label, or writes it anew.</summary>
    public void AddOrUpdateNameLabel(SceneActor? actor)
    {
        if (actor == null || actor.m_IsPreview)
        {
            return;
        }
        if (!m_rtActorNameLabels.TryGetValue(actor.m_SerialID, out var record) && (record = NewLabel(actor)) == null)
        {
            return;
        }
        record.sceneActor = actor;
        record.m_nameStr = actor.attributeComponent.GetHeadName();
        record.m_nameStrNoColor = actor.attributeComponent.creatureData.m_name;
        record.strGuildName = actor.attributeComponent.GetGuildColorName();
        record.strPartnerName = actor.attributeComponent.GetPartnerName();
        record.m_hpRootTrans?.SetActive(true);
        record.m_nameTrans!.SetActive(true);
        SetHP(record);
        SetName(record);
        AddTaskStateIcon(actor, record.Mark);
        SetSpecialIcon(actor, record);
    }

    public void RemoveNameLabel(SceneActor? actor)
    {
        if (actor == null || !m_rtActorNameLabels.Remove(actor.m_SerialID, out var record))
        {
            return;
        }
        record.Dispose();
        m_ActorLabelPool.Store(record);
        if (actor is NPCActor && actor.attributeComponent.sceneTableData is { } described && m_rtNpcMap.GetValueOrDefault(described.Id) == actor)
        {
            m_rtNpcMap.Remove(described.Id);
        }
    }

    /// <summary>The current map decides who shows his name.</summary>
    public void SetShowType()
    {
        AddPlayers();
        m_showtype = MapMgr.Instance.CurrentMapType switch
        {
            enPworldMapType.enPworldMapType_UnKnow or enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_SinglePlot =>
                ShowType.none,
            enPworldMapType.enPworldMapType_OnlienFuben => ShowType.Players,
            _ => ShowType.All,
        };
    }

    /// <summary>Loads the label before the first actor needs it.</summary>
    public void PreWarmNameLabel()
    {
        if (!m_hasPrewarmed)
        {
            m_hasPrewarmed = true;
            GameActorManager.ThisInstance.OtherInstancePool.PreWarmInstance(
                ResourceMgr.GetRessTypePath(RessType.RT_FightUIItem, Template), MAX_POOL_CAPACITY, false);
        }
    }

    private static ObjectPool<FieldActorHeadName> NewPool() => new(MAX_POOL_CAPACITY, MAX_POOL_LIMIT, static () => new());

    private FieldActorHeadName? NewLabel(SceneActor actor)
    {
        if (GetLabelObject(Template, "name_" + actor.attributeComponent.creatureData.m_name) is not { m_GameObject: { } node } instance)
        {
            return null;
        }
        if (m_ActorLabelPool.Fetch() is not { } record)
        {
            instance.Destroy();
            return null;
        }
        record.m_instanceObj = instance;
        record.Init(actor, node, m_showtype);
        if (actor is NPCActor npc && actor.attributeComponent.sceneTableData is { } described && m_rtNpcMap.TryAdd(described.Id, npc))
        {
            record.m_title = described.title;
        }
        m_rtActorNameLabels.Add(actor.m_SerialID, record);
        return record;
    }

    private void AddPlayers()
    {
        foreach (var actor in ActorManager.Instance.GetActorByType(ActorManager.PlayerType) ?? [])
        {
            if (actor.gameObject != null)
            {
                AddOrUpdateNameLabel(actor as SceneActor);
            }
        }
    }

    private void Clear()
    {
        foreach (var record in m_rtActorNameLabels.Values)
        {
            record.Dispose();
        }
        m_rtActorNameLabels.Clear();
        m_rtNpcMap.Clear();
        m_ActorLabelPool = NewPool();
    }

    private void RefreshActor(EEventType id, object? actor, object? isNameShown)
    {
        if (id == EEventType.RefreshActorName && isNameShown is bool show
            && actor is SceneActor { attributeComponent.sceneTableData.m_sceneColliection: not null } point
            && m_rtActorNameLabels.TryGetValue(point.m_SerialID, out var record))
        {
            record.m_defalutShowName = show;
        }
        AddOrUpdateNameLabel(actor as SceneActor);
    }

    private void RemoveActor(EEventType id, object? actor, object? unused) => RemoveNameLabel(actor as SceneActor);

    /// <summary>The hero's, when nobody is named.</summary>
    private void RefreshById(EEventType id, object? serial, object? unused) => AddOrUpdateNameLabel(
        (long.TryParse(serial?.ToString(), out var rid) ? ActorManager.Instance.GetActorByID(rid) : ActorManager.Instance.GetHeroActor()) as SceneActor);

    private void RefreshFighter(EEventType id, object? score, object? unused) => RefreshById(id, (score as PlayerScoreInfo)?.playerId, null);

    /// <summary>The flag of the team goes to who has joined it, and from who has left.</summary>
    private void RefreshTeamMates(EEventType id, object? what, object? unused)
    {
        if (what is TeamEvent.SelfCreateTeam or TeamEvent.SelfJoinTeam or TeamEvent.SelfQuitTeam or TeamEvent.SomeBodyJoinMyTeam or TeamEvent.QuiteTeam)
        {
            RefreshById(id, null, null);
            AddPlayers();
        }
    }

    private void RefreshPlayers(EEventType id, object? unused, object? unused2) => AddPlayers();

    private void RefreshNpc(EEventType id, object? npc, object? unused) =>
        AddOrUpdateNameLabel(npc is int number ? m_rtNpcMap.GetValueOrDefault(number) : null);

    private void ChangeMap(EEventType id, object? last, object? now)
    {
        if (now is enPworldMapType map)
        {
            m_showtype = map switch
            {
                enPworldMapType.enPworldMapType_OnlienFuben => ShowType.Players,
                enPworldMapType.enPworldMapType_SingleFuben => ShowType.none,
                _ => ShowType.All,
            };
        }
    }

    private void UpdateHp(EEventType id, object? actor, object? isAlive) => AddOrUpdateCreatureHp(actor as SceneActor, isAlive is true);

    private void ShowHpOfActor(EEventType id, object? actor, object? unused) => HandleHpState(actor as SceneActor, true);

    private void HideHpOfActor(EEventType id, object? actor, object? unused) => HandleHpState(actor as SceneActor, false);

    private void HandleHpState(SceneActor? actor, bool show)
    {
        if (actor != null && m_rtActorNameLabels.TryGetValue(actor.m_SerialID, out var record))
        {
            record.m_hpRootTrans?.SetActive(show);
            if (show)
            {
                SetHP(record);
            }
        }
    }

    private void ShowOrHideActor(EEventType id, object? actor, object? show)
    {
        if (actor is SceneActor named && m_rtActorNameLabels.TryGetValue(named.m_SerialID, out var record))
        {
            record.m_nameTrans?.SetActive(show is true);
        }
    }
}
