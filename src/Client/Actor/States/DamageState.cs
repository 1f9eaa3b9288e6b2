namespace Client;

/// <summary>A hit throws the actor back, or it has lost control.</summary>
[Pending]
public sealed class DamageState : ActorState
{
    /// <summary>How high an actor is thrown, up to its fall and after it.</summary>
    public static KeyCurve? m_hitAnimation, m_hit2Animation;

    public override int GetStateType() => ActorStateType.Damage;
}
