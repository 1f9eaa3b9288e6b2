namespace Client;

/// <summary>Hides or shows the hero's weapons.</summary>
public sealed class PlayerHideWeaponTrigger : InstantTrigger
{
    protected override void Act() => Hero?.SendActorComponentEvent(new ActorHideWeaponEvent(Row.param1 == 0));
}
