/*
 * Passes a collider's contacts on to the controller given to Init, and drops them before that. The
 * first touch and a lasting touch take the same path, so HandleAttack can be called many times for
 * one target.
 */
namespace Client;

/// <summary>Sits on each collider of a flying effect, and tells the effect whom it touches.</summary>
public sealed class EffectCollider : Component
{
    private ActorEffectController? m_attackItemCtrl;

    public int m_disappearType { get; private set; }

    public void Init(int disappear, ActorEffectController effectController)
    {
        (m_disappearType, m_attackItemCtrl) = (disappear, effectController);
        // Both ends are read from the node's local position now, so it must be in place before
        // Init.
        if (Node.GetBelow<TweenPosition>() is { } tremble)
        {
            (tremble.From, tremble.To, tremble.Style) = (Node.LocalPosition, Node.LocalPosition + new Vector3(0, 0.01f, 0), TweenStyle.Loop);
        }
    }

    protected override void OnContactBegin(Collider other) => OnContactStay(other);

    protected override void OnContactStay(Collider other)
    {
        if (m_attackItemCtrl != null)
        {
            m_attackItemCtrl.HandleAttack(Node, other.Node);
        }
    }
}
