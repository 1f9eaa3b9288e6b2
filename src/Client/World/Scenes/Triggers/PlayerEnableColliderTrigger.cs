namespace Client;

/// <summary>Gives an actor a body that others meet, or takes it.</summary>
public sealed class PlayerEnableColliderTrigger : InstantTrigger
{
    protected override void Act() => Target?.viewComponent.IsEnableCollider(Row.param1 == 1);
}
