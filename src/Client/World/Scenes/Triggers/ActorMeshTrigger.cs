namespace Client;

/// <summary>Hides a player, and takes the body and the controls of an actor; or gives them back.</summary>
public sealed class ActorMeshTrigger : InstantTrigger
{
    protected override void Act()
    {
        (Target as PlayerActor)?.IsShield = Row.param1 == 1;
        Target?.viewComponent.IsEnableCollider(Row.param2 != 1);
        Target?.m_ActorController?.m_disableInput = Row.param2 == 1;
    }
}
