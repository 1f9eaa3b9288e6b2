namespace Client;

/// <summary>Puts an effect on monsters or the hero until it is taken off.</summary>
public sealed class ActorPaticeAddTrigger : InstantTrigger
{
    protected override void Act() => Targets.ForEach(actor => actor.SendActorComponentEvent(
        new AddFxEvent { fxName = Row.param3, lifeTime = ActorEffectController.Endless, isControl = true, isFollow = true, keyWord = Row.param3 }));
}
