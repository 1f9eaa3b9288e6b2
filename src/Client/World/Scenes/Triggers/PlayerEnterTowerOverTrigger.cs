namespace Client;

/// <summary>The hero has arrived on a floor of the tower, and fights by himself.</summary>
public sealed class PlayerEnterTowerOverTrigger : InstantTrigger
{
    protected override void Act()
    {
        Events.AddEventNow(Event.PlayerInSceneOver);
        if (Hero?.GetActorComponent<ActorAIComponent>() != null)
        {
            Log.Info("Ai in climbetower is not null !");
            Hero.SendActorComponentEvent(new ActorAIEvent(true));
        }
    }
}
