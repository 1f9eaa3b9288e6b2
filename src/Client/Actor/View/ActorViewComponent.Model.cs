namespace Client;

/// <summary>The model: how it arrives, how it leaves, and how it is lit.</summary>
public partial class ActorViewComponent
{
    private const int SnapConstant = 903112;
    private const int KeepsScaleModel = 3211;
    private const float AboveGround = 0.1f;

    private static readonly Color[] s_rims = [new(1, 0, 0), new(1, 235 / 255f, 4 / 255f), new(0, 0, 1), Color.White];

    private Vector3 m_boxSize;
    private Quaternion m_originRotation = Quaternion.Identity;
    private CharacterController? m_PlayerCharacterController;
    private NavAgent? m_playerNavAgent;
    private ActorController? m_actorController;
    private Node? m_shadowTrans;
    private Node? m_rendererTrans;
    private int m_layer = -1;
    private int m_DefaultLayer = -1;

    /// <summary>Seen since its model is there.</summary>
    private bool m_isActive;

    public bool IsPause { get; private set; }

    /// <summary>The layer of the figure's root, of its mount and of its shadow.</summary>
    public int layer
    {
        get => m_layer = m_playerTrans?.Layer ?? m_layer;
        set
        {
            m_layer = value;
            m_DefaultLayer = m_DefaultLayer == -1 ? value : m_DefaultLayer;
            SetOwnLayer(m_playerTrans, value);
            SetOwnLayer(m_mountTrans, value);
            SetOwnLayer(m_shadowTrans, value);
        }
    }

    public int rendererLayer
    {
        get => m_rendererTrans?.Layer ?? 0;
        set => SetOwnLayer(m_rendererTrans, value);
    }

    public override void Initialize()
    {
        (m_warFlagNum, m_DefaultLayer) = (0, -1);
        var owner = GetOwner();
        owner.RegisterComponentEvent<ChangeLayerEvent>(HandleChangeLayer);
        owner.RegisterComponentEvent<AddFxEvent>(HandleAddFx);
        owner.RegisterComponentEvent<RemoveFxEvent>(HandleRemoveFx);
        owner.RegisterComponentEvent<ActorDisableEffectEvent>(RemoveEffect);
        owner.RegisterComponentEvent<HitEvent>(HandleHitEvent);
        owner.RegisterComponentEvent<ActorDisappearEvent>(HandleAppearEvent);
        owner.RegisterComponentEvent<ChangeAvatarEvent>(HandleChangeAvatarEvent);
        owner.RegisterComponentEvent<ChangeModelEvent>(HandleChangeModelEvent);
        owner.RegisterComponentEvent<ActorPauseEvent>(HandlePauseEvent);
        owner.RegisterComponentEvent<AttachActorEvent>(HandleAttachEvent);
        owner.RegisterComponentEvent<AttachNullEvent>(HandleAttachNullEvent);
        EventSys.Instance.AddHandler(Event.ChangeShadow, ReloadShadow);
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
        EventSys.Instance.RemoveHander(this);
        m_eventQueue.Clear();
        m_AnimationContext.Clear();
        m_boxSize = default;
        attachView = null;
    }

    public override void InitData(object data1)
    {
        if (data1 is CreatePlayerParam player)
        {
            localScale = GetOwner().ImageFlag ? player.m_Scale : localScale;
            if (!GetOwner().m_IsHero || !MapMgr.Instance.IsSceneKept)
            {
                Stand(m_lastGround = GetOwner().m_IsHero ? Unburied(player.m_Position) : player.m_Position, player.m_Rotation);
            }
        }
        else if (data1 is CreateMonsterParam monster)
        {
            Stand(m_lastGround = monster.m_Position, monster.m_Rotation);
            localScale = monster.m_Scale;
            m_boxSize = monster.m_boxSize == default ? m_boxSize : monster.m_boxSize;
        }
        (IsPause, MoveWithoutCharactorController, m_isActive) = (false, false, false);
        var snap = ConstantsData.GetValue(SnapConstant);
        m_forceSetPosDistance = snap * snap;
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (GetOwner().gameObject is not { } model)
        {
            return;
        }
        m_playerTrans = model;
        if (GetOwner().m_IsHero)
        {
            FollowPlayerOffset.target = model;
        }
        if (m_parent is { IsDestroyed: false })
        {
            model.SetParent(m_parent);
        }
        (model.Position, model.Rotation, model.LocalScale) = (m_position, m_rotation, m_scale);
        if (m_boxSize != default && model.Get<BoxCollider>() is { } box)
        {
            box.Size = m_boxSize;
        }
        m_shadowTrans = Part(model, "plane");
        SetOwnLayer(m_shadowTrans, model.Layer);
        ReloadShadow();
        m_isActive = false;
        m_AnimationContext.SetAnimator(model.Get<Animator>(), actor is PlayerActor, true);
        m_PlayerCharacterController = model.Get<CharacterController>();
        if (m_PlayerCharacterController != null)
        {
            m_PlayerCharacterController.Enabled = true;
        }
        RiseFromGround();

        // Whoever had the model before may have been held while he walked.
        m_playerNavAgent = model.Get<NavAgent>();
        m_playerNavAgent?.IsStopped = IsPause;
        m_rendererTrans = m_currentTrans!.Find("MeshRenderer");
        m_actorController = m_currentTrans.Get<ActorController>();
        m_actorController?.ResetHeight();
        RefreshHalo();
        AddFxEvent[] waiting = [.. m_eventQueue.Where(fx => !IsOver(fx)).Select(fx => fx.Wish)];
        m_eventQueue.Clear();
        Array.ForEach(waiting, CreateFx);
        if (m_layer == -1)
        {
            m_DefaultLayer = layer;
        }
        else
        {
            layer = m_layer;
        }
        ApplyMonsterRim();
    }

    public override void OnActorUnInst(BaseSceneActor actor)
    {
        (m_position, m_rotation) = (position, rotation);
        if (GetOwner().m_IsHero)
        {
            FollowPlayerOffset.target = null;
        }
        TakeEffectsOff();
        if (m_playerTrans != null)
        {
            m_shadowTrans?.SetParent(m_playerTrans, false);
        }
        m_actorController?.ResetHeight();
        m_AnimationContext.ResetAnimator();
        m_AnimationContext.SetAnimator(null, actor is PlayerActor, false);
        m_playerTrans = null;
        m_PlayerCharacterController = null;
        m_playerNavAgent = null;
        m_actorController = null;
        m_shadowTrans = null;
        m_rendererTrans = null;
        m_isActive = false;
        m_DeltaPosition = default;
        m_scale = actor is NPCActor { m_lastID: KeepsScaleModel } ? m_scale : Vector3.One;
    }

    public override void OnActorInSight(BaseSceneActor actor)
    {
        m_mountTrans?.SetActive(true);
        RiseFromGround();
        if (!m_isActive)
        {
            m_AnimationContext.ResumeBeforeAnimation();
        }
        m_isActive = true;
        if (actor is PlayerActor player && ConstantsData.GetIntValue(EnumConstants.BF_IsActiveMeshOnActorInSight) == 1)
        {
            ShowRenderers(m_currentTrans, player.m_IsHero || !player.IsShield);
        }
    }

    public override void OnActorOutSight(BaseSceneActor actor)
    {
        m_mountTrans?.SetActive(false);
        if (GetOwner().attributeComponent.sceneTableData?.m_sceneNPC != null)
        {
            rotation = m_originRotation;
        }
        m_isActive = false;
    }

    /// <summary>Shows the figure's shadow, and the figure to the light that draws true ones.</summary>
    public void ShowShadow()
    {
        if (m_shadowTrans != null)
        {
            m_shadowTrans.Position = position + new Vector3(0, AboveGround, 0);
            ReloadShadow();
        }
        ShowWeaponShadow(rendererLayer = GetOwner() switch
        {
            { m_IsHero: true } => LayerConstants.SafeArea,
            NPCActor => LayerConstants.Enemy,
            _ => LayerConstants.Player,
        });
    }

    /// <param name="isHidePlane">Only the dark spot on the ground, or else only the true shadow.</param>
    public void HideShadow(bool isHidePlane)
    {
        if (isHidePlane)
        {
            m_shadowTrans?.SetActive(false);
        }
        else
        {
            ShowWeaponShadow(rendererLayer = LayerConstants.Fx);
        }
    }

    public void ShowWeaponShadow(int targetLayer)
    {
        var weapons = GetActorComponent<ActorWeaponControllerComponent>();
        SetOwnLayer(weapons?.CurWeaponLeftTrans, targetLayer);
        SetOwnLayer(weapons?.CurWeaponRightTrans, targetLayer);
    }

    /// <summary>The dark spot under the feet stands in where the light draws no true shadows.</summary>
    public void ReloadShadow()
    {
        var mode = QualitySys.Instance.GetShadowCondition();
        m_shadowTrans?.SetActive(mode == ShadowCondition.PlaneShadow
            || (mode == ShadowCondition.RealTimeShadow && (!GetOwner().m_IsHero || QualitySys.Instance.m_forceShadowLow)));
    }

    /// <summary>Lights the edges of monsters that stand out.</summary>
    public void ApplyMonsterRim()
    {
        if (GetOwner().attributeComponent.creatureData is MonsterData monster)
        {
            ApplyRimColor(monster.m_specialmaterial);
        }
    }

    /// <param name="specialMaterial">Red, yellow, blue, white from 1 on; none below.</param>
    public void ApplyRimColor(int specialMaterial)
    {
        const float Scale = 3, Power = 3;
        foreach (var material in m_rendererTrans?.Get<SkinnedRenderer>() is { } skin
            && (specialMaterial > 0 || skin.Material?.HasKeyword("_RIMLIGHT_ON") == true) ? skin.Materials : [])
        {
            material.SetKeyword("_RIMLIGHT_ON", specialMaterial > 0);
            if (specialMaterial > 0)
            {
                material.SetFloat("_RimLightScale", Scale);
                material.SetFloat("_RimLightPower", Power);
                material.SetColor("_RimLightColor", s_rims[Math.Min(specialMaterial, s_rims.Length) - 1]);
            }
        }
    }

    private static void SetOwnLayer(Node? node, int layer)
    {
        if (node != null)
        {
            node.Layer = layer;
        }
    }

    private static Node? Part(Node? of, string name) => TarvoUITools.TryGetTrans(of, name) is { } part && part != of ? part : null;

    /// <summary>The server knows no heights: a place that it has made up may lie inside a hill.</summary>
    public static Vector3 Unburied(Vector3 place)
    {
        const float Step = 0.2f;
        var near = TarvoTools.GetRayCastGroundPositionForHero(place);
        return (near != Vector3.Zero ? near : TarvoTools.FindGround(place)) is { } ground && ground.Y > place.Y + Step ? ground : place;
    }

    private void Stand(Vector3 place, Vector3 angles)
    {
        (position, EulerAngle) = (place, angles);
        m_originRotation = rotation;
        SetActorStand();
    }

    private void HandleChangeLayer(ChangeLayerEvent evt) => layer = evt.isDefaultLayer ? m_DefaultLayer : evt.wantedLayer;

    private void HandleAppearEvent(ActorDisappearEvent evt)
    {
        ShowRenderers(m_currentTrans, !evt.isDisappear);
        ReloadShadow();
    }

    private static void ShowRenderers(Node? model, bool isShown)
    {
        foreach (var renderer in model?.GetAllBelow<Renderer>(withInactive: true) ?? [])
        {
            renderer.Enabled = isShown;
        }
    }

    private void HandlePauseEvent(ActorPauseEvent evt)
    {
        IsPause = evt.m_isPause;
        if (IsPause)
        {
            m_AnimationContext.PauseAnimation();
        }
        else
        {
            m_AnimationContext.ResumeAnimation();
        }
        navAgent?.IsStopped = IsPause;
    }
}
