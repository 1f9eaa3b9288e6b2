namespace Client;

/// <summary>A hit throws the actor back, or it has lost control.</summary>
[Pending]
public sealed class DamageState : ActorState
{
    public override int GetStateType() => ActorStateType.Damage;
}
