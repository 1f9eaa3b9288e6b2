namespace Client;

/// <summary>Lets an artifact float after its owner.</summary>
[Pending]
public sealed class ShenqiFollowComponent : Component
{
    public SceneActor? m_defender_actor { get; set; }

    /// <summary>Turns it to a place, on the level.</summary>
    public void SetFollowerForward(Vector3 targetPosition) { }

    /// <summary>Its state machine goes to the attack.</summary>
    public void ChangeToAttackState() { }
}
