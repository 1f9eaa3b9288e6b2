namespace Client;

/// <summary>Puts a player on a mount and takes him off again. While he rides, his view moves the mount.</summary>
public sealed partial class ActorMountComponent : SceneActorComponent
{
    public const string SingleRiderRootName = "P_mount01", MultiRiderRootPrefix = "P_mount_";

    private const string Prefabs = ResourcePathConst.RESOURCE_ROOT_PATH + "Prefab/";
    private const string RideEffect = "fx_shangxiazuoqi", LeapEffect = "fx_wujiang_zhibian_scene";

    private InstanceObject? m_curMountPrefab;
    private ActorController? m_MountController;
    private AnimationController? m_riderController;
    private readonly AnimationContext m_mountAnimContext = new();
    private ShaderController? m_MountShader;
    private readonly List<MountRider> m_mountRiders = [];
    private int m_loadingProcess;

    /// <summary>The model that is waited for. Any other that arrives is thrown away.</summary>
    private RideMountData? m_wanted;

    public override UpdateType m_UpdateType => UpdateType.Visiable;

    /// <summary>The mount that is ridden, or on its way.</summary>
    public ResMount? m_curMountInfo { get; private set; }

    public bool IsRide => GetOwner().viewComponent.RideMount;

    public ResMount? CurMountInfo => m_curMountInfo;

    public ActorController? MountController => m_MountController;

    public AnimationContext MountAnimContext => m_mountAnimContext;

    public bool IsLoadingResources => m_loadingProcess > 0;

    private static InstancePool<InstanceObject> Pool => GameActorManager.ThisInstance.OtherInstancePool;

    private Node? Model => m_curMountPrefab?.m_GameObject is { IsDestroyed: false } model ? model : null;

    private static bool IsLoneRace => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_SingleHorseRace;

    public void LoadingProcessStart() => m_loadingProcess++;

    public void LoadingProcessEnd() => m_loadingProcess--;

    public override void Initialize()
    {
        StopListening();
        var owner = GetOwner();
        ResgisterChangeMountEvent();
        owner.RegisterComponentEvent<ActorAIEvent>(HandleAIEvent);
        owner.RegisterComponentEvent<HitEvent>(HandleHitEvent);
        owner.RegisterComponentEvent<ActorDisappearEvent>(HandleAppearEvent);
        owner.StateMachineComponent.m_OnPreEnterStateEvent.RegisterHandler(OnPreEnterState);
        EventSys.Instance.AddHandler(Event.MountRideFinished, HandleRideFinished);
    }

    public override void UnInitialize()
    {
        StopListening();
        ClearResources();
    }

    public void ResgisterChangeMountEvent() => GetOwner().RegisterComponentEvent<ChangeMountEvent>(HandleChangeMount);

    public override void InitData(object data1)
    {
        if (data1 is CreatePlayerParam { m_sceneData: { } player } && GetOwner() is { m_IsHero: true, gameObject: not null })
        {
            RideMount(player.m_mount, false, m_mountRiders.Count > 1 || player.m_followers.Count > 0);
        }
    }

    public override void Update(float deltaTime) => m_mountAnimContext.Update(deltaTime);

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (GetOwner().attributeComponent is { IsRideMount: true } attributes && m_curMountPrefab == null)
        {
            RideMount(attributes.Mount, false, false);
        }
    }

    /// <summary>The description keeps the mount, so that the next model rides again.</summary>
    public override void OnActorUnInst(BaseSceneActor actor)
    {
        if (m_curMountInfo == null)
        {
            return;
        }
        if (Model is { } model)
        {
            actor.gameObject?.SetParent(model.Parent);
        }
        LeaveMount();
        ClearResources();
    }

    /// <param name="mount">None to dismount.</param>
    /// <param name="playFx">With a cloud of dust.</param>
    /// <param name="updateFollowers">The passengers have changed.</param>
    public void RideMount(viewModelMount? mount, bool playFx, bool updateFollowers)
    {
        if (GetOwner().NameObjectStatus && !IsLoneRace)
        {
            return;
        }
        if (mount != null)
        {
            RideOnMount(mount, playFx, updateFollowers);
            SendActorComponentEvent(default(ClearBuffEffectEvent));
        }
        else if (IsRide)
        {
            Dismount(playFx);
        }
        else
        {
            (m_wanted, m_curMountInfo, GetOwner().attributeComponent.Mount) = (null, null, null);
        }
    }

    public void RideOnMount(viewModelMount mount, bool playFx, bool updateFollowers)
    {
        var owner = GetOwner();
        if (MountSys.Instance.GetMountForId_Level(mount.id, mount.adv) is not { } row
            || !MountSys.CanRideMountInMap(MapMgr.Instance.CurrentMapType) || owner.StateType == ActorStateType.Dead)
        {
            return;
        }
        owner.attributeComponent.Mount = mount;
        if (Model != null && row == m_curMountInfo)
        {
            if (updateFollowers && IsRide)
            {
                SetRideAnimController();
            }
            return;
        }
        m_curMountInfo = row;
        m_wanted = new(row, playFx, owner.attributeComponent.sex == Sex.Male ? row.SceneScale : row.FemaleSceneScale);
        LoadingProcessStart();
        Pool.CreateInstance(
            Variant(PathOf(row)), InitMountModel, InitMountModel, m_wanted, owner.m_SerialID == MountSys.Instance.SharedMountOwnerId,
            _CreateInstanceFailCallBack);
    }

    public void ClearResources()
    {
        ReleaseModel();
        (m_riderController, m_wanted) = (null, null);
    }

    public void AddRideFx() => SendActorComponentEvent(new AddFxEvent { fxName = RideEffect, lifeTime = 2, isFollow = true });

    public void HideWeapon(bool hide) => SendActorComponentEvent(new ActorHideWeaponEvent(hide && !GetOwner().IsShield));

    /// <summary>The mount of a general who has made his leap shines.</summary>
    public static void SetCardMountLeapFx(PlayerActor actor)
    {
        if (actor.viewComponent.m_currentTrans is not { } mount)
        {
            return;
        }
        var shines = actor.attributeComponent.Mount?.red_level > 0;
        if (mount.Find(LeapEffect) is { } shown)
        {
            shown.SetActive(shines);
        }
        else if (shines && ResourceMgr.GetInstantiateAsset(RessType.RT_SkillItem, LeapEffect, RessStorgeType.RST_Never) is Node effect)
        {
            effect.SetActive(true);
            effect.Name = LeapEffect;
            effect.SetParent(mount, false);
            effect.SetLocal(default, Quaternion.Identity, Vector3.One);
        }
    }

    private static string PathOf(ResMount row) => $"{Prefabs}{(row.ID.Species > ResMount.LastBeast ? "monster" : "mount")}/{row.Model}.prefab";

    private static string Variant(string path) => QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, path, true, true);

    private void _CreateInstanceFailCallBack(string? error, string resourcePath, object? param) =>
        Pool.CreateInstance(PathOf(((RideMountData)param!).m_MountInfo), InitMountModel, InitMountModel, param, false, null);

    private void InitMountModel(InstanceObject? instance, string? error, string path, object? param)
    {
        LoadingProcessEnd();
        if (instance is not { m_GameObject: { } model, m_eState: InstanceObject.State.Instantiated })
        {
            return;
        }
        var owner = GetOwner();
        if (!ReferenceEquals(param, m_wanted) || m_wanted is not { } wish || owner.State != BaseSceneActor.LifeState.Instantiated)
        {
            Pool.DestroyInstance(instance);
            return;
        }
        var before = m_curMountPrefab;
        m_MountController?.DetachActor();
        (m_curMountPrefab, m_wanted) = (instance, null);
        model.Name = $"{wish.m_MountInfo.Name}_{owner.name}_{owner.m_SerialID}";
        model.LocalScale = new(wish.scale);
        m_MountController = model.Get(owner.ControllerType) as ActorController ?? (ActorController)model.Add(owner.ControllerType);
        m_MountController.AttachActor(owner);
        model.Tag = "Player";
        m_mountAnimContext.SetAnimator(model.Get<Animator>(), owner is PlayerActor, true);
        m_MountShader = model.GetBelow<SkinnedRenderer>()?.Node.GetOrAdd<ShaderController>();
        var findsWays = owner.m_IsHero || IsLoneRace;
        if ((findsWays ? model.GetOrAdd<NavAgent>() : model.Get<NavAgent>()) is { } agent)
        {
            (agent.Radius, agent.Enabled) = (1, false);
        }
        model.FindDeep("MeshRenderer")?.Layer = owner.m_IsHero ? LayerConstants.SafeArea : findsWays ? LayerConstants.Enemy : LayerConstants.Player;
        model.GetOrAdd<ButtonMessage>().ScalesWhenPressed = false;
        if (wish.playFx)
        {
            AddRideFx();
        }
        SetRideAnimController();
        Pool.DestroyInstance(before);
        SceneActorShowCtrlSys.Instance.CheckEnableCarryFXEffect(owner, model);
        ShowRenderers(!owner.IsShield);
        model.FindDeep("piaodai")?.SetActive(true);
    }

    private void Dismount(bool playFx)
    {
        var owner = GetOwner();
        LeaveMount();
        owner.attributeComponent.Mount = null;
        ReleaseModel();
        GetActorComponent<ActorWeaponControllerComponent>()?.curWeapon?.AttachPlayerAim();
        SendActorComponentEvent(new ActorComponentToStateEvent(RideMountStateEvent.Default));
        SendActorComponentEvent(default(ClearBuffEffectEvent));
        if (playFx)
        {
            AddRideFx();
        }
        HideWeapon(false);
    }

    private void LeaveMount()
    {
        GetOwner().viewComponent.GetOffMount();
        (m_curMountInfo, m_wanted) = (null, null);
        EmptySeats();
        GetOwner().attributeComponent.creatureData.SetValue(CreatureAttributeType.MoveSpeedAdd, CreatureAttributeValueType.MountAdd, 0);
    }

    private void ReleaseModel()
    {
        m_MountController?.DetachActor();
        m_mountAnimContext.Clear();
        Pool.DestroyInstance(m_curMountPrefab);
        (m_MountController, m_curMountPrefab, m_MountShader) = (null, null, null);
    }

    private void StopListening()
    {
        var owner = GetOwner();
        owner.RemoveHander(this);
        owner.StateMachineComponent.m_OnPreEnterStateEvent.UnRegisterHandler(OnPreEnterState);
        EventSys.Instance?.RemoveHandleByEventType(Event.MountRideFinished, HandleRideFinished);
    }

    private void HandleChangeMount(ChangeMountEvent evt)
    {
        if (GetOwner().NameObjectStatus)
        {
            GetOwner().attributeComponent.Mount = evt.newMount;
        }
        else
        {
            RideMount(evt.newMount, evt.playFx, evt.updateFollower);
        }
    }

    private void HandleRideFinished(SceneActor rider)
    {
        if (ReferenceEquals(rider, GetOwner()))
        {
            SetCardMountLeapFx((PlayerActor)rider);
        }
    }

    private void HandleAIEvent(ActorAIEvent evt) => DismountHero(evt.enableAI);

    private void OnPreEnterState(ActorState next, ActorState? before, IStateEvent? evt) => DismountHero(next.GetStateType() == ActorStateType.Skill);

    private void DismountHero(bool isDue)
    {
        if (isDue && GetOwner().m_IsHero && m_curMountInfo != null)
        {
            MountSys.Instance.ChangeRideState(false, true, null);
        }
    }

    private void HandleHitEvent(HitEvent evt)
    {
        if (!evt.isHitOrHited && Model != null && SceneActorShowCtrlSys.Instance.CheckEnableFXPlayType(GetOwner(), FXPlayType.HitWhiteEffect))
        {
            m_MountShader?.HitLightOn();
        }
    }

    private void HandleAppearEvent(ActorDisappearEvent evt) => ShowRenderers(!evt.isDisappear);

    private void ShowRenderers(bool isShown) => Model?.GetAllBelow<Renderer>(withInactive: true).ForEach(renderer => renderer.Enabled = isShown);
}
