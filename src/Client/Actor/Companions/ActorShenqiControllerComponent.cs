namespace Client;

/// <summary>The artifact that floats beside a player. It stands on its own in the world and follows him.</summary>
public sealed class ActorShenqiControllerComponent : SceneActorComponent
{
    private InstanceObject? m_instanceObject;

    /// <summary>The last request to hide it. It holds for the next artifact too.</summary>
    private bool mIsHide;

    /// <summary>What the model belongs to that is held, or on its way.</summary>
    private ShenqiShowState? mShenqiShowState;

    public override UpdateType m_UpdateType => UpdateType.Visiable;

    public ShenqiFollowComponent? m_shenqiFollowComponent { get; set; }

    private static InstancePool<InstanceObject> Pool => GameActorManager.ThisInstance.OtherInstancePool;

    public static bool IsEqualShenqiPerfab(ShenqiShowState? a, ShenqiShowState? b) =>
        a == null || b == null ? a == b
        : a.isShow == b.isShow && ((a.shenqiFashionID != 0 && a.shenqiFashionID == b.shenqiFashionID) || a.GetPrefabName() == b.GetPrefabName());

    public static string GetShenqiModelStr(string prefabName) => $"{ResourcePathConst.RESOURCE_ROOT_PATH}Prefab/artifact/{prefabName}.prefab";

    public override void Initialize()
    {
        if (GetOwner() is PlayerActor { NameObjectStatus: true })
        {
            return;
        }
        GetOwner().RegisterComponentEvent<ActorChangeShenqiEvent>(HandleChangeShenqiEvent);
        GetOwner().RegisterComponentEvent<ActorHideShenqiEvent>(HandleHideShenqiEvent);
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        var artifacts = ShenqiControlSys.Instance;
        if (artifacts == null || (actor.m_SerialID == CAccMgr.Instance.RID && CAccMgr.Instance.Level < artifacts.openShowShenqiLevel))
        {
            return;
        }
        Choose(actor.m_SerialID != CAccMgr.Instance.RID ? artifacts.ShowAllShenqi.GetValueOrDefault(actor.m_SerialID)
            : artifacts.GetHeroFabaoData() is { grade: not 0, star: not 0 } ? artifacts.GetHeroShenqiShowState() : null);
    }

    public override void OnActorUnInst(BaseSceneActor actor) => ChangeShenqiData(false);

    public override void OnActorDestory(BaseSceneActor actor) => ChangeShenqiData(false);

    public Node? GetShenqiTrans() => m_instanceObject?.m_GameObject is { IsDestroyed: false } model ? model : null;

    public void HandleChangeShenqiEvent(ActorChangeShenqiEvent evt) =>
        Choose(evt.shenqiShowState is { } state && (state.shenqiFashionID != 0 || state.shenqi is { grade: not 0, star: not 0 }) ? state : null);

    public void HandleHideShenqiEvent(ActorHideShenqiEvent evt) => HideShenqi(evt.isHide);

    public void HideShenqi(bool isHide)
    {
        mIsHide = isHide;
        GetShenqiTrans()?.SetActive(!isHide);
    }

    /// <summary>Fetches the model anew, or takes it away for good.</summary>
    public void ChangeShenqiData(bool isShown)
    {
        if (isShown)
        {
            ShowShenqi();
            return;
        }
        DestroyObj();
        mShenqiShowState = null;
    }

    public void ShowShenqi()
    {
        DestroyObj();
        if (mShenqiShowState is not { } state || GetOwner().viewComponent?.m_playerTrans == null || state.GetPrefabName() is not { Length: > 0 } model)
        {
            return;
        }
        var path = GetShenqiModelStr(model);
        var variant = QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, path, true, true);
        Pool.CreateInstance(ResourceManager.Instance.ContaintsResources(variant) ? variant : path, InitShenqiModel, InitShenqiModel, state, false, null);
    }

    public void DestroyObj()
    {
        m_shenqiFollowComponent?.OnDestroy();
        m_shenqiFollowComponent = null;
        Pool.DestroyInstance(m_instanceObject);
        m_instanceObject = null;
    }

    /// <summary>A model that comes after the choice has changed is given back.</summary>
    public void InitShenqiModel(InstanceObject? instanceObject, string? error, string resourcePath, object? param)
    {
        if (instanceObject == null || param != mShenqiShowState)
        {
            Pool.DestroyInstance(instanceObject);
            return;
        }
        DestroyObj();
        m_instanceObject = instanceObject;
        GetShenqiTrans()?.Layer = LayerConstants.SafeArea;
        SetShenqiModel(GetOwner().viewComponent, mShenqiShowState);
    }

    public void SetShenqiModel(ActorViewComponent? avc, ShenqiShowState? shenqiState)
    {
        if (avc == null || shenqiState == null || GetShenqiTrans() is not { } model)
        {
            return;
        }
        model.SetParent(null);
        model.KeepAcrossScenes();
        if (shenqiState.GetResShenqi() is not { } row)
        {
            return;
        }
        model.LocalScale = row.scale.ToVector3();
        var artifacts = ShenqiControlSys.Instance;
        m_shenqiFollowComponent = ShenqiFollowComponent.AddFollowComponent(
            model, null, row.baseFollowSpeed, row.speedBonus, row.followSpeedAcceleration, row.Zspeed, row.offset.ToVector3(), row.maxIdleDistance,
            row.minFollowDistance, row.maxFollowDistance, artifacts.m_fromIdleToFollow, artifacts.m_fromFollowToIdle, row.notEqualSpeed, GetOwner());
        HideShenqi(mIsHide);
    }

    private void Choose(ShenqiShowState? state)
    {
        if (state is not { isShow: true })
        {
            ChangeShenqiData(false);
        }
        else if (!IsEqualShenqiPerfab(state, mShenqiShowState))
        {
            mShenqiShowState = state;
            ShowShenqi();
        }
    }
}
