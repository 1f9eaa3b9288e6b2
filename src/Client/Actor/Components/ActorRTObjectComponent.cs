/*
 * Keeps the row an actor was announced with and ties the model's position to it. InitData stores
 * the row and moves the model to its birth position; until then m_rtObjectData is null and
 * m_IsSinglePlot false. The row outlives a loss of sight, when the model goes back to that same
 * position.
 */
namespace Client;

/// <summary>Links an actor with the row and number under which it was announced.</summary>
public class ActorRTObjectComponent : SceneActorComponent
{
    private bool m_isDeathNow;
    private int m_deadCount;
    private bool m_canClick;

    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public RTObjectMainMgr.RTObjectType m_rtType { get; protected set; }

    public RTMonsterBaseData? m_rtObjectData { get; private set; }

    public MonsterData? m_monsterData => m_rtObjectData?.m_monsterData;

    /// <summary>It belongs to a story, of which the server hears nothing.</summary>
    public bool m_IsSinglePlot => m_rtObjectData?.m_IsSinglePlot == true;

    public bool CanClick => m_canClick;

    public void SetCanClick(bool canClick) => m_canClick = canClick;

    public override void InitData(object data1)
    {
        // Any other parameter, or one without a row, leaves the component as it was.
        if (data1 is CreateMonsterParam { m_RTObjectData: { } data })
        {
            (m_rtObjectData, m_isDeathNow, m_deadCount) = (data, false, 0);
            GetOwner().viewComponent.position = data.m_bornPos;
            GetActorComponent<ActorBuffComponent>()?.ClensingBuffs();
        }
    }

    public override void OnActorOutSight(BaseSceneActor actor)
    {
        if (m_rtObjectData != null)
        {
            GetOwner().viewComponent.position = m_rtObjectData.m_bornPos;
        }
    }

    public virtual void Release()
    {
        GetOwner().viewComponent.SetActive(false);
        ActorManager.Instance.Destroy(GetOwner().m_SerialID, false);
    }

    public virtual void OnClicked() { }

    /// <summary>
    /// The first call sets the flag with count 0, the next three raise the count to 3, and the
    /// fifth clears both, so a sixth starts over.
    /// </summary>
    public virtual void KilledBySelf() => (m_isDeathNow, m_deadCount) = !m_isDeathNow ? (true, 0) : m_deadCount < 3 ? (true, m_deadCount + 1) : (false, 0);
}
