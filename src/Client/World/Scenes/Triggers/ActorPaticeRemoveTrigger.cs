namespace Client;

/// <summary>Takes an effect off monsters or the hero.</summary>
public sealed class ActorPaticeRemoveTrigger : InstantTrigger
{
    protected override void Act() => Targets.ForEach(actor => actor.SendActorComponentEvent(new RemoveFxEvent(Row.param3)));
}
