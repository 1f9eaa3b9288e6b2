using tarvo;
using tarvo_resource;
using ShowType = Client.HeadNameModule.ShowType;

namespace Client;

/// <summary>Names over heads as a part of the main screen, for when <see cref="HeadObjectSys.m_OpenSystem"/> is off.</summary>
public sealed class CommonHeadModule : ModuleRoot
{
    private const string Template = "label_crown";
    private const int TaskItemGap = 44, EscortCar = 13;

    private static ShowType m_showtype;

    private readonly Dictionary<SceneActor, Node> m_rtActorNameLabels = [];
    private readonly Dictionary<int, NPCActor> m_rtNpcMap = [];
    private readonly NamedObjectPool m_namedObjectPool = new(50);

    /// <summary>Its labels stand in the scene, so it lies outside the window.</summary>
    public Node m_nameRoot => EngineObject.IsGone(field) ? field = new("nameroot") { Layer = LayerConstants.HeadName } : field!;

    public void AddOrUpdateNameLabel(SceneActor? actor)
    {
        if (actor == null)
        {
            return;
        }
        if (!m_rtActorNameLabels.TryGetValue(actor, out var label) || label.IsDestroyed)
        {
            if (m_showtype == ShowType.none || (m_showtype == ShowType.Players && actor is NPCActor)
                || (label = m_namedObjectPool.PopObject(Template) ?? TarvoUITools.MakeChild(m_nameRoot, RessType.RT_FightUIItem, Template)) == null)
            {
                return;
            }
            label.Name = "rtMonster_" + actor.attributeComponent.creatureData.m_name;
            label.SetParent(m_nameRoot, false);
            label.LocalPosition = new(10000);
            m_rtActorNameLabels[actor] = label;
            if (actor is NPCActor npc && actor.attributeComponent.sceneTableData is { m_sceneNPC: not null } described)
            {
                m_rtNpcMap.TryAdd(described.Id, npc);
            }
        }
        UpdateRTObjectInfoInField(actor, label);
    }

    public void RemoveNameLabel(SceneActor? actor)
    {
        if (actor == null || !m_rtActorNameLabels.Remove(actor, out var label))
        {
            return;
        }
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
    public Vector3? GetHeadPos(SceneActor actor) => m_rtActorNameLabels.GetValueOrDefault(actor) is { IsDestroyed: false } label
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
        foreach (var id in (ReadOnlySpan<EEventType>)
        [
            EEventType.ActorInst, EEventType.ActorUnInst, EEventType.UpdatePlayerInSceneLabel, EEventType.CameraLateUpdate, EEventType.UI_Msg_VipLvUp,
            EEventType.Title_Change, EEventType.UI_Msg_ChangeNPCTaskLabel, EEventType.Touxian_Change, EEventType.UI_Msg_TaskItemSet,
            EEventType.BeginEnterDiffrentTypeMap,
        ])
        {
            EventSys.Instance.AddHandler(id, OnEvent);
        }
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
        map == enPworldMapType.enPworldMapType_SingleFuben ? ShowType.none : map == enPworldMapType.enPworldMapType_OnlienFuben ? ShowType.Players : ShowType.All;

    private static string GuildLine(SceneActor actor)
    {
        var guild = actor.attributeComponent.GetGuildName();
        return string.IsNullOrEmpty(guild) || MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine)
            || (actor is not PlayerActor && actor.attributeComponent.creatureData is not MonsterData { m_type: EscortCar }) ? ""
            : TarvoTools.GetTextMeshNameColor(actor is PlayerActor && guild == GuildSys.Instance.GetGuildName() ? "[1eff00]" : "[00f08d]", $"<{guild}>");
    }

    private static void AddTaskItemsLabel(SceneActor actor, Node row)
    {
        var items = actor.m_IsHero ? TaskSys.Instance.GetTaskItemData() : [];
        row.SetActive(items.Count > 0);
        foreach (var icon in row.Children)
        {
            var index = items.FindIndex(item => icon.Name == "item" + item.type);
            icon.SetActive(index >= 0);
            if (index >= 0)
            {
                icon.LocalPosition = new(TaskItemGap * (index - ((items.Count - 1) / 2f)), 0, 0);
                LoadUISprite(icon, TableLoader.Instance.Find<ResTaskItem>(new TaskItemID { type = items[index].type, quality = items[index].quality })?.icon);
            }
        }
    }

    private void UpdateRTObjectInfoInField(SceneActor actor, Node label)
    {
        var facts = actor.attributeComponent;
        label.SetActive(true);
        AddTaskItemsLabel(actor, label.FindDeep("information_top")!);
        HeadNameModule.AddTaskStateIcon(actor, label.FindDeep("icon"));
        SetNameTitle(
            label, HeadNameModule.ToLabelColors(facts.GetHeadName()), -1, GuildLine(actor), facts.titleId, facts.touxianId, true, actor.m_SerialID, 1,
            facts.creatureData.m_name, facts.sceneTableData?.title, facts.car_quality);
    }

    private void CameraLateUpdate(Node camera)
    {
        foreach (var (actor, label) in m_rtActorNameLabels)
        {
            if (label.IsDestroyed)
            {
                continue;
            }
            label.Children[0].SetActive(actor is { m_IsActive: true, m_IsHide: false });
            if (label.Children[0].OwnActive)
            {
                label.Position = actor.viewComponent.position + new Vector3(0, actor.viewComponent.height, 0);
                HeadObjectSys.Instance.FaceCamera(label, camera);
            }
        }
    }

    private void OnEvent(EEventType id, object? p1, object? p2)
    {
        switch (id)
        {
            case EEventType.ActorUnInst:
                RemoveNameLabel(p1 as SceneActor);
                break;
            case EEventType.CameraLateUpdate when p1 is Node camera:
                CameraLateUpdate(camera);
                break;
            case EEventType.BeginEnterDiffrentTypeMap when p2 is enPworldMapType map:
                m_showtype = ShownOn(map);
                break;
            case EEventType.UI_Msg_ChangeNPCTaskLabel when p1 is int npc:
                AddOrUpdateNameLabel(m_rtNpcMap.GetValueOrDefault(npc));
                break;
            case EEventType.UpdatePlayerInSceneLabel or EEventType.Title_Change or EEventType.UI_Msg_VipLvUp:
                AddOrUpdateNameLabel((p1 is long rid ? ActorManager.Instance.GetActorByID(rid) : ActorManager.Instance.GetHeroActor()) as SceneActor);
                break;
            case EEventType.ActorInst or EEventType.Touxian_Change or EEventType.UI_Msg_TaskItemSet:
                AddOrUpdateNameLabel(p1 as SceneActor);
                break;
        }
    }
}
