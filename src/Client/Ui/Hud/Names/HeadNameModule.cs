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
        events.AddHandler(Event.ActorInst, AddOrUpdateNameLabel);
        events.AddHandler(Event.RefreshActorName, RefreshActorName);
        events.AddHandler(Event.Touxian_Change, AddOrUpdateNameLabel);
        events.AddHandler(Event.UI_Msg_TaskItemSet, AddOrUpdateNameLabel);
        events.AddHandler(Event.ActorUnInst, RemoveNameLabel);
        events.AddHandler(Event.PreviewActorInst, RemoveNameLabel);
        events.AddHandler(Event.RefreshActorNameByRID, RefreshById);
        events.AddHandler(Event.UpdatePlayerInSceneLabel, RefreshById);
        events.AddHandler(Event.Title_Change, RefreshHero);
        events.AddHandler(Event.UI_Msg_VipLvUp, RefreshHero);
        events.AddHandler(Event.JingZhouBattle_PlayerTitleChanged, RefreshFighter);
        events.AddHandler(Event.Team_UI_MSG, RefreshTeamMates);
        events.AddHandler(Event.RefreshAllPlayerName, AddPlayers);
        events.AddHandler(Event.UI_Msg_ChangeNPCTaskLabel, RefreshNpc);
        events.AddHandler(Event.BeginEnterDiffrentTypeMap, ChangeMap);
        events.AddHandler(Event.UI_Msg_UpdateCreatureHP, AddOrUpdateCreatureHp);
        events.AddHandler(Event.ActorInShowHpBar, ShowHpOfActor);
        events.AddHandler(Event.ActorOutShowHpBar, HideHpOfActor);
        events.AddHandler(Event.ActorNameShowOrHide, ShowOrHideActor);
        events.AddHandler(Event.CameraLateUpdate, CameraLateUpdate);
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
        // News of an actor may come when he has gone.
        if (actor.gameObject == null
            || GetLabelObject(Template, "name_" + actor.attributeComponent.creatureData.m_name) is not { m_GameObject: { } node } instance)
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

    private void RefreshActorName(SceneActor? actor, bool? isNameShown)
    {
        if (isNameShown is { } show && actor is { attributeComponent.sceneTableData.m_sceneColliection: not null }
            && m_rtActorNameLabels.TryGetValue(actor.m_SerialID, out var record))
        {
            record.m_defalutShowName = show;
        }
        AddOrUpdateNameLabel(actor);
    }

    /// <summary>The hero's, when nobody is named.</summary>
    private void RefreshById(long? serial) => AddOrUpdateNameLabel(
        (serial is { } rid ? ActorManager.Instance.GetActorByID(rid) : ActorManager.Instance.GetHeroActor()) as SceneActor);

    private void RefreshHero() => RefreshById(null);

    private void RefreshFighter(PlayerScoreInfo fighter) => RefreshById(fighter.playerId);

    /// <summary>The flag of the team goes to who has joined it, and from who has left.</summary>
    private void RefreshTeamMates(TeamEvent what)
    {
        if (what is TeamEvent.SelfCreateTeam or TeamEvent.SelfJoinTeam or TeamEvent.SelfQuitTeam or TeamEvent.SomeBodyJoinMyTeam or TeamEvent.QuiteTeam)
        {
            RefreshHero();
            AddPlayers();
        }
    }

    private void RefreshNpc(int number) =>
        AddOrUpdateNameLabel(m_rtNpcMap.GetValueOrDefault(number));

    private void ChangeMap(enPworldMapType _, enPworldMapType map)
    {
        m_showtype = map switch
        {
            enPworldMapType.enPworldMapType_OnlienFuben => ShowType.Players,
            enPworldMapType.enPworldMapType_SingleFuben => ShowType.none,
            _ => ShowType.All,
        };
    }

    private void ShowHpOfActor(SceneActor actor) => HandleHpState(actor, true);

    private void HideHpOfActor(SceneActor actor) => HandleHpState(actor, false);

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

    private void ShowOrHideActor(SceneActor named, bool show)
    {
        if (m_rtActorNameLabels.TryGetValue(named.m_SerialID, out var record))
        {
            record.m_nameTrans?.SetActive(show);
        }
    }
}
