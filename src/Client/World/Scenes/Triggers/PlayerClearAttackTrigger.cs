namespace Client;

/// <summary>Stops what the hero is doing.</summary>
public sealed class PlayerClearAttackTrigger : InstantTrigger
{
    protected override void Act()
    {
        Hero?.SendActorComponentEvent(ClearAttackEvent.Default with { m_isForceIdle = true });
        Events.AddEventNow(Event.CameraReset);
    }
}
