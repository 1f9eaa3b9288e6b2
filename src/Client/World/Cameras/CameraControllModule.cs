namespace Client;

/// <summary>Drags turn the camera, two fingers push and pull it, and a button changes who decides about the view.</summary>
[Pending]
public sealed class CameraControllModule : ModuleRoot
{
    public void Init(Camera? cam) { }
}
