namespace Client;

/// <summary>Opens the developers' console.</summary>
[Pending]
public sealed class GMWindowWakeupListener : Component
{
    public static void Setup()
    {
        var node = new Node("GMWindowWakeup");
        node.Add<GMWindowWakeupListener>();
        node.KeepAcrossScenes();
    }
}
