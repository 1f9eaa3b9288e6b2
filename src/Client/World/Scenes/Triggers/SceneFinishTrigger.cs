namespace Client;

/// <summary>Ends the level: won, or lost for the cause that the row names.</summary>
public sealed class SceneFinishTrigger : InstantTrigger
{
    protected override void Act() => Events.AddEvent(Event.SceneFinish, Row.param1);
}
