namespace Client;

/// <summary>What runs a race.</summary>
[Pending]
public class RideMatchBaseLogicModule
{
    public void CreateSceneEndInit() { }
}
