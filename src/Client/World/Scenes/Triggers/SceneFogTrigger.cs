namespace Client;

/// <summary>Switches the fog until the action is skipped or the scene ends.</summary>
public sealed class SceneFogTrigger : BaseSceneTrigger
{
    public override bool Execute()
    {
        Surroundings.Scene = Surroundings.Scene with { Fog = Row.param2 == 1 };
        return true;
    }

    public override void Update()
    {
        if (Row.param1 <= 0)
        {
            EndExecute();
        }
    }

    public override void EndExecute()
    {
        Surroundings.Scene = Surroundings.Scene with { Fog = Row.param2 == 0 };
        base.EndExecute();
    }
}
