namespace Client;

/// <summary>Hangs wings on a player's back, and lets them beat as he moves.</summary>
public sealed class ActorWingComponent : SceneActorComponent
{
    public bool m_isActive = true;

    private InstanceObject? m_instanceObject;
    private int m_cur_wing;
    private bool m_is_hide;
    private string m_node = WingSys.WING_NODE;
    private Animator? m_animator;
    private string? m_aniName;

    public override UpdateType m_UpdateType => UpdateType.Visiable;

    public Node? CurWingTrans => m_instanceObject?.m_GameObject is { IsDestroyed: false } wing ? wing : null;

    private static InstancePool<InstanceObject> Pool => GameActorManager.ThisInstance.OtherInstancePool;

    public override void Initialize()
    {
        GetOwner().RegisterComponentEvent<ActorChangeWingEvent>(HandleChangeWingEvent);
        GetOwner().RegisterComponentEvent<ActorHideWingEvent>(HandleHideWingEvent);
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
    }

    public override void InitData(object data1) => m_node = WingSys.WING_NODE;

    public override void OnActorInst(BaseSceneActor actor) => ChangeWingData(
        WingSys.Instance is not { } wings ? 0
        : actor.m_SerialID == CAccMgr.Instance.RID ? wings.curWearWingID
        : wings.showAllWing.GetValueOrDefault(actor.m_SerialID) is { isShow: true } shown ? shown.wingKey : 0);

    public override void OnActorUnInst(BaseSceneActor actor) => ChangeWingData(0);

    public override void Update(float deltaTime)
    {
        if (m_animator != null && GetOwner().GetWingAniName() is { } state && state != m_aniName)
        {
            m_animator.Play(m_aniName = state);
        }
    }

    /// <param name="wingID">0 for none.</param>
    public void ChangeWingData(int wingID)
    {
        if (wingID == m_cur_wing)
        {
            return;
        }
        m_cur_wing = wingID;
        if (wingID == 0)
        {
            Release();
        }
        else if (GetOwner().viewComponent?.m_playerTrans != null && WingSys.Instance.GetResWingByKeyID(wingID) is { } row)
        {
            Pool.CreateInstance(PathOf(row), InitWingModel, InitWingModel, wingID, false, null);
        }
    }

    public void HideWing() => CurWingTrans?.SetActive(!m_is_hide);

    public void HandleChangeWingEvent(ActorChangeWingEvent evt) => ChangeWingData(evt.m_wingID);

    public void HandleHideWingEvent(ActorHideWingEvent evt)
    {
        m_is_hide = evt.isHide;
        HideWing();
    }

    /// <summary>Wings that come after the choice has changed are thrown away.</summary>
    public void InitWingModel(InstanceObject? instanceObject, string? error, string resourcePath, object? param)
    {
        if (instanceObject == null || (int)param! != m_cur_wing)
        {
            Pool.DestroyInstance(instanceObject);
            return;
        }
        Release();
        m_instanceObject = instanceObject;
        HideWing();
        CurWingTrans?.Layer = LayerConstants.SafeArea;
        SetWingModel(GetOwner().viewComponent, m_cur_wing);
    }

    public void SetWingModel(ActorViewComponent? avc, int wingID)
    {
        if (avc?.m_playerTrans?.FindDeep(m_node) is { } bone && CurWingTrans is { } wing && WingSys.Instance.GetResWingByKeyID(wingID) is { } row)
        {
            Place(wing, bone, row, GetOwner().attributeComponent.sex);
            (m_animator, m_aniName) = (wing.Get<Animator>(), null);
        }
    }

    internal static string PathOf(ResWing row) => QualitySys.Instance.ModifyResourcePathByQualitySet(
        QualityType.PlayerQuality, $"{ResourcePathConst.RESOURCE_ROOT_PATH}Prefab/wing/{row.Model}.prefab", true, true);

    internal static void Place(Node wing, Node bone, ResWing row, Sex sex)
    {
        wing.SetParent(bone, keepWorld: false);
        wing.SetLocal(new(row.OffX, row.OffY, row.OffZ), Geometry.Rotation(new Vector3(row.PosX, row.PosY, row.PosZ)),
            new(sex == Sex.Female ? row.FemaleScale : row.maleScale));
    }

    private void Release()
    {
        Pool.DestroyInstance(m_instanceObject);
        (m_instanceObject, m_animator) = (null, null);
    }
}
