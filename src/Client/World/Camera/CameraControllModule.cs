namespace Client;

/// <summary>The part of a window on which fingers turn the camera and pinch it nearer.</summary>
[Pending]
public sealed class CameraControllModule : ModuleRoot
{
    /// <summary>The camera that the fingers move.</summary>
    public Camera? Bound { get; private set; }

    public void Init(Camera camera) => Bound = camera;
}
