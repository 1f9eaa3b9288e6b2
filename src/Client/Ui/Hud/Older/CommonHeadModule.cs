using ShowType = Client.HeadNameModule.ShowType;

namespace Client;

/// <summary>Names over heads as a part of the main screen, for when <see cref="HeadObjectSys.m_OpenSystem"/> is off.</summary>
public sealed class CommonHeadModule : ModuleRoot
{
    private const string Template = "label_crown";
    private const int TaskItemGap = 44, EscortCar = 13, MAX_POOL_CAPACITY = 20, MAX_POOL_LIMIT = 1024;

    private static ShowType m_showtype;

    private readonly Dictionary<SceneActor, FieldActorLabel> m_rtActorNameLabels = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<int, NPCActor> m_rtNpcMap = [];
    private NamedObjectPool m_namedObjectPool = null!;
    private ObjectPool<FieldActorLabel> m_ActorLabelPool = null!;
    private Node? m_nameLabelCam;

    /// <summary>Its labels stand in the scene, so it lies outside the window.</summary>
    public Node m_nameRoot => EngineObject.IsGone(field) ? field = new("nameroot") { Layer = LayerConstants.HeadName } : field!;

    public static void OnChangeMap(enPworldMapType LastType, enPworldMapType NowType) => m_showtype = ShownOn(NowType);

    public void AddOrUpdateNameLabel(SceneActor? actor)
    {
        if (actor == null)
        {
            return;
        }
        if (m_rtActorNameLabels.GetValueOrDefault(actor) is not { m_nameTrans.IsDestroyed: false } record)
        {
            RemoveNameLabel(actor);
            if (m_showtype == ShowType.none || (m_showtype == ShowType.Players && actor is NPCActor)
                || GetLabelObject(RessType.RT_FightUIItem, Template) is not { } label)
            {
                return;
            }
            label.Name = "rtMonster_" + actor.attributeComponent.creatureData.m_name;
            m_rtActorNameLabels[actor] = record = m_ActorLabelPool.Fetch() ?? new();
            record.Init(actor, label);
            label.Children[0].Get<Panel>()!.ShowsThrough = actor.m_IsHero;
            if (actor is NPCActor npc && actor.attributeComponent.sceneTableData is { m_sceneNPC: not null } described)
            {
                m_rtNpcMap.TryAdd(described.Id, npc);
                record.m_title = described.title;
            }
        }
        var facts = actor.attributeComponent;
        (record.m_nameStr, record.m_nameStrNoColor, record.strGuildName) = (facts.GetHeadName(), facts.creatureData.m_name, facts.GetGuildName());
        UpdateRTObjectInfoInField(record, true);
    }

    public void AddHero() => AddOrUpdateNameLabel(ActorManager.Instance.GetHeroActor());

    public void ShowLabelOrNot(SceneActor actor, bool show) => m_rtActorNameLabels.GetValueOrDefault(actor)?.m_nameTrans?.Children[0].SetActive(show);

    public void RemoveNameLabel(SceneActor? actor)
    {
        if (actor == null || !m_rtActorNameLabels.Remove(actor, out var record))
        {
            return;
        }
        var label = record.m_nameTrans!;
        record.Reset();
        m_ActorLabelPool.Store(record);
        if (actor.attributeComponent.sceneTableData is { } described && m_rtNpcMap.GetValueOrDefault(described.Id) == actor)
        {
            m_rtNpcMap.Remove(described.Id);
        }
        if (!label.IsDestroyed && !m_namedObjectPool.PushObject(Template, label))
        {
            label.Destroy();
        }
    }

    public void AddPlayers()
    {
        foreach (var player in ActorManager.Instance.GetActorByType(ActorManager.PlayerType) ?? [])
        {
            AddOrUpdateNameLabel(player.gameObject == null ? null : player as SceneActor);
        }
    }

    /// <summary>The highest row of an actor's label.</summary>
    public Vector3? GetHeadPos(SceneActor actor) => m_rtActorNameLabels.GetValueOrDefault(actor)?.m_nameTrans is { IsDestroyed: false } label
        ? label.FindDeep("root")?.Children.Where(row => row.OwnActive).MaxBy(row => row.Position.Y)?.Position : null;

    public override void Destroy()
    {
        base.Destroy();
        m_rtActorNameLabels.Clear();
        m_rtNpcMap.Clear();
        m_namedObjectPool.Clear();
        m_nameRoot.Destroy();
    }

    protected override void CreateModule()
    {
        InitPoolPara();
        var events = EventSys.Instance;
        events.AddHandler(Event.ActorInst, AddOrUpdateNameLabel);
        events.AddHandler(Event.Touxian_Change, AddOrUpdateNameLabel);
        events.AddHandler(Event.UI_Msg_TaskItemSet, AddOrUpdateNameLabel);
        events.AddHandler(Event.ActorUnInst, RemoveNameLabel);
        events.AddHandler(Event.UpdatePlayerInSceneLabel, OnPlayer);
        events.AddHandler(Event.Title_Change, AddHero);
        events.AddHandler(Event.UI_Msg_VipLvUp, AddHero);
        events.AddHandler(Event.UI_Msg_ChangeNPCTaskLabel, OnNpc);
        events.AddHandler(Event.CameraLateUpdate, CameraLateUpdate);
        events.AddHandler(Event.BeginEnterDiffrentTypeMap, ChangeMap);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        if (isOpen)
        {
            AddPlayers();
            m_showtype = MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_UnKnow ? ShowType.none : ShownOn(MapMgr.Instance.CurrentMapType);
            m_nameRoot.SetActive(m_showtype != ShowType.none);
        }
    }

    private static ShowType ShownOn(enPworldMapType map) =>
        map == enPworldMapType.enPworldMapType_SingleFuben ? ShowType.none : map == enPworldMapType.enPworldMapType_OnlienFuben ? ShowType.Players
            : ShowType.All;

    private static string GuildLine(SceneActor actor, string guild)
    {
        return string.IsNullOrEmpty(guild)
            || MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine)
            || (actor is not PlayerActor && actor.attributeComponent.creatureData is not MonsterData { m_type: EscortCar }) ? ""
            : TarvoTools.GetTextMeshNameColor(actor is PlayerActor && guild == GuildSys.Instance.GetGuildName() ? "[1eff00]" : "[00f08d]", $"<{guild}>");
    }

    private static void AddTaskItemsLabel(FieldActorLabel record, Node row)
    {
        record.m_taskItemTrans?.Clear();
        var items = record.m_taskItemTrans != null ? TaskSys.Instance.GetTaskItemData() : [];
        row.SetActive(items.Count > 0);
        foreach (var icon in row.Children)
        {
            var index = items.FindIndex(item => icon.Name == "item" + item.type);
            icon.SetActive(index >= 0);
            if (index >= 0)
            {
                record.m_taskItemTrans![items[index].type] = icon;
                icon.LocalPosition = new(TaskItemGap * (index - ((items.Count - 1) / 2f)), 0, 0);
                LoadUISprite(icon, TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = items[index].type, quality = items[index].quality })?.icon);
            }
        }
    }

    private void InitPoolPara() => (m_namedObjectPool, m_ActorLabelPool) = (new(50), new(MAX_POOL_CAPACITY, MAX_POOL_LIMIT, static () => new()));

    /// <summary>It waits far away until it is placed.</summary>
    private Node? GetLabelObject(RessType ressType, string name)
    {
        var label = m_namedObjectPool.PopObject(name) ?? TarvoUITools.MakeChild(m_nameRoot, ressType, name);
        label?.SetParent(m_nameRoot, false);
        label?.LocalPosition = new(10000);
        return label;
    }

    private void UpdateRTObjectInfoInField(FieldActorLabel record, bool needUpdatePos)
    {
        var (actor, label, facts) = (record.m_SceneActor!, record.m_nameTrans!, record.m_SceneActor!.attributeComponent);
        label.SetActive(true);
        UpdateNameLabelPos(record);
        AddTaskItemsLabel(record, label.FindDeep("information_top")!);
        HeadNameModule.AddTaskStateIcon(actor, label.FindDeep("icon"));
        SetNameTitle(
            label, HeadNameModule.ToLabelColors(record.m_nameStr), -1, GuildLine(actor, record.strGuildName), facts.titleId, facts.touxianId, needUpdatePos,
            actor.m_SerialID, 1, record.m_nameStrNoColor, record.m_title, facts.car_quality);
    }

    /// <summary>Over the head, turned to the camera, and as large as at any other distance.</summary>
    private void UpdateNameLabelPos(FieldActorLabel record)
    {
        if (!EngineObject.IsGone(m_nameLabelCam))
        {
            var (view, label) = (record.m_SceneActor!.viewComponent, record.m_nameTrans!);
            label.Position = view.position + new Vector3(0, view.height, 0);
            HeadObjectSys.Instance.FaceCamera(label, m_nameLabelCam!);
            record.m_particleScaler?.ScaleParticles(label.LocalScale.X);
        }
    }

    private void CameraLateUpdate(Node camera)
    {
        m_nameLabelCam = camera;
        foreach (var (actor, record) in m_rtActorNameLabels)
        {
            if (record.m_nameTrans!.IsDestroyed)
            {
                continue;
            }
            var isShown = actor is { m_IsActive: true, m_IsHide: false };
            ShowLabelOrNot(actor, isShown);
            if (isShown)
            {
                UpdateNameLabelPos(record);
            }
        }
    }

    private void OnPlayer(long? rid) =>
        AddOrUpdateNameLabel((rid is { } other ? ActorManager.Instance.GetActorByID(other) : ActorManager.Instance.GetHeroActor()) as SceneActor);

    private void ChangeMap(enPworldMapType from, enPworldMapType to) => OnChangeMap(from, to);

    private void OnNpc(int npc) => AddOrUpdateNameLabel(m_rtNpcMap.GetValueOrDefault(npc));
}
