namespace Gallery.Land;

/// <summary>Turns its node to the main camera, so that what is written on it can be read. Near ones do not grow, far ones are left out.</summary>
internal sealed class FaceEye : Component
{
    private const float Scale = 0.011f;
    private const float Usual = 8;
    private const float Reach = 22;

    protected override void OnLateFrame()
    {
        if (Camera.Main is { } camera)
        {
            var distance = camera.WorldToViewport(Node.Position).Z;
            Node.Rotation = camera.Node.Rotation;
            Node.LocalScale = new(distance < Reach ? Scale * Math.Clamp(distance / Usual, 0.1f, 1) : 0);
        }
    }
}
