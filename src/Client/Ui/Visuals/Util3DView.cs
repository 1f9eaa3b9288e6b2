namespace Client;

/// <summary>Shows a model in a window.</summary>
[Pending]
public sealed class Util3DView : Component
{
    public void InitUtil3DView(Util3DInfo info) { }
}
