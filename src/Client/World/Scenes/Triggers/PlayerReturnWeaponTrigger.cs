namespace Client;

/// <summary>Gives the hero his weapons, his body and his controls back.</summary>
public sealed class PlayerReturnWeaponTrigger : InstantTrigger
{
    internal static void Free(SceneActor? hero)
    {
        hero?.GetActorComponent<ActorWeaponControllerComponent>()?.ReturToWeapon();
        hero?.viewComponent.IsEnableCollider(true);
        hero?.m_ActorController?.m_disableInput = false;
    }

    protected override void Act() => Free(Hero);
}
