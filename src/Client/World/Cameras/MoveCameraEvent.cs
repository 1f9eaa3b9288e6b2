namespace Client;

/// <summary>Plays the scripted moves of the camera around a node.</summary>
[Pending]
public sealed class MoveCameraEvent : Component
{
    public void Init(Node node)
    {
        if (Node.GetBelow<Camera>() is { } camera)
        {
            camera.Enabled = false;
        }
    }
}
