namespace Client;

/// <summary>Plays the scripted moves of the camera around a node.</summary>
[Pending]
public sealed class MoveCameraEvent : Component
{
    public void Init(Node node) { }
}
