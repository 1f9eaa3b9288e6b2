namespace Client;

/// <summary>Takes monsters or the hero out of control, or lets them go on.</summary>
public sealed class MonsterStateTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (Row.param1 is 0 or 1)
        {
            Targets.ForEach(actor => actor.SendStateEvent(Row.param1 == 1 ? UnControlEvent.Default : IdleEvent.Default));
        }
    }
}
