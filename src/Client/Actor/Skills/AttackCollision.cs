namespace Client;

/// <summary>Watches what a weapon that is shown in a window touches.</summary>
public sealed class AttackCollision : Component
{
    private const int EndsOnGround = 2;

    public int m_disappearType = -1;
    public bool m_isColliderGround;

    public void Init(int type) => (m_disappearType, m_isColliderGround) = (type, false);

    protected override void OnStart() => m_isColliderGround = false;

    protected override void OnContactBegin(Collider other) => OnContactStay(other);

    protected override void OnContactStay(Collider other) =>
        m_isColliderGround |= m_disappearType == EndsOnGround && other.Node.Layer == LayerConstants.Ground;

    /// <summary>A figure's volume is switched off and on, so that its contacts begin anew.</summary>
    protected override void OnContactEnd(Collider other)
    {
        var volume = other.Node.Layer switch
        {
            LayerConstants.Player => other.Node.Get<CapsuleCollider>(),
            LayerConstants.Enemy => other.Node.Get<CapsuleCollider>() ?? (Collider?)other.Node.Get<BoxCollider>(),
            _ => null,
        };
        if (volume != null)
        {
            volume.Enabled = false;
            volume.Enabled = true;
        }
    }
}
