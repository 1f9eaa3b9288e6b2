namespace Client;

/// <summary>Moves the level on to its next state, or its next pass.</summary>
public sealed class SceneNextStateTrigger : InstantTrigger
{
    protected override void Act()
    {
        if (Row.param1 == 1)
        {
            SceneSys.Instance.NextPass();
        }
        else
        {
            SceneSys.Instance.NextState();
        }
    }
}
