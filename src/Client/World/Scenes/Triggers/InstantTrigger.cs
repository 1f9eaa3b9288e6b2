namespace Client;

/// <summary>An action that is over as soon as it is done.</summary>
public abstract class InstantTrigger : BaseSceneTrigger
{
    public sealed override bool Execute()
    {
        Act();
        return false;
    }

    protected abstract void Act();
}
