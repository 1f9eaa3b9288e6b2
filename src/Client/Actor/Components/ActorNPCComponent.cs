namespace Client;

/// <summary>What a creature that is no player does at birth and death, and when it is chosen.</summary>
public partial class ActorNPCComponent : ActorCreatureComponent
{
    private const string ViewRing = "fx_xunluo_jinshiquan";
    private const float SelectedWithin = 10;

    private readonly TimeCount timeCheck = new(false);
    private bool m_isSelected;

    /// <summary>The ring under the one whom the hero is led to.</summary>
    private InstanceObject? m_JiaXiaGuang;

    /// <summary>The ring that shows how far a sentry sees.</summary>
    private InstanceObject? _viewRing;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    protected MonsterData? Monster => GetOwner().attributeComponent.creatureData as MonsterData;

    public override void Initialize()
    {
        GetOwner().RegisterComponentEvent<NPCSelectedEvent>(HandleBeNavDes);
        GetOwner().RegisterComponentEvent<UpdatePatrolMonsterViewEvent>(HandleUpdatePatrolMonsterView);
        GetOwner().ActorDestroyEvent.RegisterHandler(OnActorDestory);
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
        GetOwner().ActorDestroyEvent.UnRegisterHandler(OnActorDestory);
        Deselect();
    }

    public override void InitData(object data1)
    {
        var events = EventSys.Instance;
        if (GetOwner().pointType == PointType.PT_NPC)
        {
            ShowNPCHP();
            events.AddHandler(Event.CloseNPCTalk, ShowNPCHP);
            events.AddHandler(Event.ScenePassDoor, ComeAlong);
        }
        events.AddEvent(Event.OnCreateMonster, GetOwner());
        events.AddHandler(Event.PlayerEnterQiecuo, OnPlayerEnterQiecuo);
        events.AddHandler(Event.PlayerExitQieCuo, OnPlayerExitQiecuo);
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        AddBirthBuffs();
        if (Monster is { } monster)
        {
            if (monster.m_showPatrolView)
            {
                UpdatePatrolMonster(GetOwner(), true);
            }
            AddBirthFx(monster.m_birthEffect);
        }
    }

    /// <summary>The model may serve anybody next.</summary>
    public override void OnActorUnInst(BaseSceneActor actor)
    {
        _viewRing?.Destroy();
        _viewRing = null;
    }

    public override void OnActorInSight(BaseSceneActor actor)
    {
        if (GetOwner().attributeComponent.sceneTableData?.m_sceneNPC?.moveType > 0)
        {
            EventSys.Instance.AddEventNow(Event.PatrolNpcInSight, actor, true);
        }
    }

    public override void Update(float deltaTime)
    {
        if (!m_isSelected || timeCheck.Value > 0)
        {
            return;
        }
        timeCheck.Value = 1;
        if (m_JiaXiaGuang != null && ActorManager.Instance.GetHeroActor() is { attributeComponent.IsNav: false } hero)
        {
            GetOwner().RefreshDistSign(hero.viewComponent.position);
            if (GetOwner().m_DistHeroSq > SelectedWithin * SelectedWithin)
            {
                Deselect();
            }
        }
    }

    public void AddBirthFx(List<BirthEffect> birthEffect)
    {
        foreach (var effect in birthEffect.Where(effect => !string.IsNullOrEmpty(effect.name)))
        {
            SendActorComponentEvent(new AddFxEvent { fxName = effect.name, lifeTime = effect.endTime / 1000f, position = GetOwner().viewComponent.position });
        }
    }

    /// <summary>Shows how far a sentry sees. The first call makes the ring, and shows it in any case.</summary>
    public void UpdatePatrolMonster(SceneActor actor, bool isShowPatrolView)
    {
        if (_viewRing != null)
        {
            _viewRing.m_GameObject?.SetActive(isShowPatrolView);
        }
        else if (actor.gameObject is { } model && (_viewRing = TakeMapElement(ViewRing))?.m_GameObject is { } ring)
        {
            ring.SetParent(model, keepWorld: false);
            (ring.LocalPosition, ring.LocalScale) = (default, new(Monster?.m_visionField ?? 0));
            ring.SetActive(true);
        }
    }

    public void UpdatePatrolState() => UpdatePatrolMonster(GetOwner(), Monster?.m_showPatrolView == true);

    public void SetSelectedFxStatus(bool isShow) => m_JiaXiaGuang?.m_GameObject?.SetActive(isShow);

    internal static InstanceObject? TakeMapElement(string name) =>
        GameActorManager.ThisInstance.OtherInstancePool.CreateInstance($"{ResourcePathConst.MAPEDIT_POINT_PATH}{name}.prefab", null, null, true);

    /// <summary>The server gives them to those that it knows.</summary>
    protected void AddBirthBuffs()
    {
        var owner = GetOwner();
        foreach (var id in owner.attributeComponent.isSupportNetWork ? [] : Monster?.m_birthBuffId ?? [])
        {
            SendActorComponentEvent(new ActorAddBuffEvent { m_fromActor = owner, m_targetActor = owner, m_buffId = id, m_causeType = BuffCauseType.Other });
        }
    }

    private void HandleBeNavDes(NPCSelectedEvent evt)
    {
        var owner = GetOwner();
        if (!evt.m_Selected)
        {
            Deselect();
            return;
        }
        if (TaskNPCSys.Instance.m_SelectedNPC is { } other && other != owner)
        {
            other.SendActorComponentEvent(new NPCSelectedEvent(false));
        }
        if (m_isSelected)
        {
            return;
        }
        (m_isSelected, timeCheck.Value, TaskNPCSys.Instance.m_SelectedNPC) = (true, 1, owner);
        GameActorManager.ThisInstance.OtherInstancePool.CreateInstance($"{ResourcePathConst.MAPEDIT_POINT_PATH}fx_jiaoxiaguang.prefab", OnBeNaved, null, false);
    }

    /// <summary>A ring that comes too late goes back.</summary>
    private void OnBeNaved(InstanceObject? instance, string? error, string path, object? param, bool isReuse)
    {
        if (!m_isSelected || m_JiaXiaGuang != null || instance?.m_GameObject is not { } ring
            || GetOwner() is not { gameObject: { } model, viewComponent: { radius: > 0 } view })
        {
            instance?.Destroy();
            return;
        }
        m_JiaXiaGuang = instance;
        ring.SetParent(null);
        (ring.Position, ring.Rotation, ring.LocalScale) = (view.position + new Vector3(0, 0.1f, 0), view.rotation, new(view.radius));
        ring.SetLayer(model.Layer, true);
        ring.SetActive(true);
    }

    private void Deselect()
    {
        if (m_JiaXiaGuang != null)
        {
            GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(m_JiaXiaGuang);
        }
        (m_isSelected, m_JiaXiaGuang) = (false, null);
    }

    private void HandleUpdatePatrolMonsterView(UpdatePatrolMonsterViewEvent evt) => UpdatePatrolMonster(GetOwner(), evt.m_showView);

    private void ShowNPCHP() => EventSys.Instance.AddEvent(Event.UI_Msg_ShowNPCHP, GetOwner(), true);

    /// <summary>An ally who stayed behind a closed door would draw all monsters to where the hero can't go.</summary>
    private void ComeAlong()
    {
        if (GetOwner().IsAuthorizedActor && ActorManager.Instance.GetHeroActor()?.viewComponent is { } hero)
        {
            GetOwner().viewComponent.position = hero.position + hero.forward + (hero.right * 1.5f);
            AddBirthFx(Monster?.m_birthEffect ?? []);
        }
    }

    private void OnPlayerEnterQiecuo() => SetSelectedFxStatus(false);

    private void OnPlayerExitQiecuo() => SetSelectedFxStatus(true);

    private void OnActorDestory()
    {
        var events = EventSys.Instance;
        if (GetOwner().pointType == PointType.PT_NPC)
        {
            events.AddEvent(Event.UI_Msg_ShowNPCHP, GetOwner(), false);
            events.RemoveHandleByEventType(Event.CloseNPCTalk, ShowNPCHP);
            events.RemoveHandleByEventType(Event.ScenePassDoor, ComeAlong);
        }
        events.RemoveHandleByEventType(Event.PlayerEnterQiecuo, OnPlayerEnterQiecuo);
        events.RemoveHandleByEventType(Event.PlayerExitQieCuo, OnPlayerExitQiecuo);
    }
}
