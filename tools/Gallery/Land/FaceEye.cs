using Engine;

namespace Gallery.Land;

/// <summary>Turns its node to the main camera, so that what is written on it can be read.</summary>
internal sealed class FaceEye : Component
{
    protected override void OnLateFrame()
    {
        if (Camera.Main is { } camera)
        {
            Node.Rotation = camera.Node.Rotation;
        }
    }
}
