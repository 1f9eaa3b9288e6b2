namespace Client;

/// <summary>The arrow at the hero's feet: to the next place, or to the next enemy.</summary>
public partial class ActorDealForHeroComponent
{
    private readonly TimeCount m_refreshArrowTargetCount = new(false);

    /// <summary>That to a place, and that to an enemy.</summary>
    private InstanceObject? arrow1, arrow2;
    private Node? m_CurrentArrow;
    private float m_CurrentMinArrowDistance;
    private bool m_ArrowIsActive, m_CantShowArrow;

    public Vector3 m_CurrentArrowDes { get; private set; }

    public PointType m_CurrentDesType { get; private set; }

    /// <summary>The camera steps back while there is one.</summary>
    public SceneActor? ArrowTarget
    {
        get;
        set
        {
            var isOther = (field == null) != (value == null);
            field = value;
            if (isOther)
            {
                ActorBossComponent.KeepDistance();
            }
        }
    }

    public static bool CheckArrowCanShow() => !MapMgr.Instance.IsGuildCityBattle() && !MapMgr.Instance.isJingZhouBattle();

    public void UpdateArrow()
    {
        if (m_CurrentArrow is not { IsDestroyed: false } arrow)
        {
            return;
        }
        arrow.Position = GetOwner().viewComponent.position;
        if (m_CurrentDesType == PointType.PT_Monster)
        {
            if (ArrowTarget is not { StateType: not ActorStateType.Dead, State: > 0 })
            {
                ArrowTarget = m_refreshArrowTargetCount.Value > 0 ? null : SeekTarget();
            }
            m_ArrowIsActive = ArrowTarget != null;
            m_CurrentArrowDes = ArrowTarget?.viewComponent.position ?? m_CurrentArrowDes;
        }
        var way = m_CurrentArrowDes - arrow.Position;
        var isShown = m_ArrowIsActive && !m_CantShowArrow && way.LengthSquared() >= m_CurrentMinArrowDistance;
        arrow.SetActive(isShown);
        if (isShown)
        {
            arrow.Rotation = Geometry.Look(way with { Y = 0 });
        }
        m_ArrowIsActive &= isShown || m_CantShowArrow;
    }

    private SceneActor? SeekTarget()
    {
        m_refreshArrowTargetCount.Value = 1;
        return GetActorComponent<ActorAIComponent>()!.GetCurTarget(ignoreAttackDistance: true);
    }

    private void HandleArrow(ArrowEvent evt)
    {
        ArrowTarget = null;
        PutArrowsAway();
        if (evt.m_DestroyArrow || !CheckArrowCanShow())
        {
            return;
        }
        var isToEnemy = evt.m_CurrentDesType == PointType.PT_Monster;
        (m_ArrowIsActive, m_CurrentDesType, m_refreshArrowTargetCount.Value) = (true, evt.m_CurrentDesType, 0);
        m_CurrentArrowDes = isToEnemy ? default : evt.m_DesPos + new Vector3(0, 0.1f, 0);
        m_CurrentMinArrowDistance = ConstantsData.GetValue(isToEnemy ? EnumConstants.Arrow_MinMonsterArrowDistance : EnumConstants.Arrow_MinDoorArrowDistance);
        m_CurrentArrow = (isToEnemy ? arrow2 = ActorNPCComponent.TakeMapElement("arrow2") : arrow1 = ActorNPCComponent.TakeMapElement("arrow1"))?.m_GameObject;
        m_CurrentArrow?.SetParent(null);
        m_CurrentArrow?.SetActive(false);
        GetOwner().m_ActorController?.RegisterLateUpdate(UpdateArrow);
    }

    private void PutArrowsAway()
    {
        if ((arrow1 ?? arrow2) is { } arrow)
        {
            GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(arrow);
        }
        arrow1 = null;
        arrow2 = null;
        m_CurrentArrow = null;
        m_CurrentArrowDes = default;
        m_ArrowIsActive = false;
        GetOwner().m_ActorController?.UnRegisterLateUpdate(UpdateArrow);
    }

    private void ForbidArrow() => m_CantShowArrow = true;

    private void AllowArrowAgain() => m_CantShowArrow = false;
}
