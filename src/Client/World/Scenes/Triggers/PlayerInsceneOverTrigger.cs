namespace Client;

/// <summary>Ends the hero's entrance, and moves the level on.</summary>
public sealed class PlayerInsceneOverTrigger : InstantTrigger
{
    protected override void Act()
    {
        Events.AddEventNow(Event.PlayerInSceneOver);
        SceneSys.Instance.NextState();
    }
}
