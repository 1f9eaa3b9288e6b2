/*
 * Forwards contacts to the prop that SceneProp.Place has set, and drops them while none is set; a
 * lasting contact repeats HandleColliderEnter.
 */
namespace Client;

/// <summary>Tells a prop what touches its model.</summary>
public sealed class ScenePropTrigger : Component
{
    public SceneProp? m_scenProp;

    protected override void OnContactBegin(Collider other) => m_scenProp?.HandleColliderEnter(other, Node);

    protected override void OnContactStay(Collider other) => m_scenProp?.HandleColliderEnter(other, Node);

    protected override void OnContactEnd(Collider other) => m_scenProp?.HandleColliderExit(other, Node);
}
