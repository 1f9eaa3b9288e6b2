namespace Client;

/// <summary>What creatures say in bubbles over their heads.</summary>
[Pending]
[RegisterSystem(typeof(PlotBubbleSys), isInitNeed: false)]
public sealed class PlotBubbleSys : TCoreSystem<PlotBubbleSys>
{
    public void AddBubble(int id, SceneActor? speaker) { }
}
