namespace Client;

/// <summary>Runs about its target and never attacks.</summary>
public sealed class ImpAIAgent : MonsterAIAgent
{
    public static readonly AITree<ImpAIAgent> Tree = new(1)
    {
        { 1, Stand, null, (HasTarget, 4) },
        { 4, a => a.SetMoveDestination(), Approach, (a => a.GetDistanceToDestination() <= 0.1f, 8), (Bumps, 8) },
        { 8, CountFrames, null, (SecondFrame, 1) },
    };

    private readonly float MoveAroundRadius = ConstantsData.GetValue(901187);
    private Vector3 m_destination;

    public void SetMoveDestination()
    {
        if (m_target != null)
        {
            ChooseMoveStyle(MoveAroundRadius, 360);
            m_destination = m_target.viewComponent.position + m_offsetPoint;
        }
    }

    public override void HandleMoveToPos()
    {
        if (m_target != null)
        {
            SetMoveState(Flat(m_destination - Place));
        }
    }

    public float GetDistanceToDestination() => GetDistance(m_destination, Place);
}
