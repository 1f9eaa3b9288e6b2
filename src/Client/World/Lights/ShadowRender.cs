namespace Client;

/// <summary>Draws the hero's shadow, from the angles that the scene gives.</summary>
public sealed class ShadowRender : ShadowPicture
{
    protected override void OnWake() => Begin(1024);

    // Where it stays until there is somebody to follow.
    protected override void OnStart() => Node.Position = new(166.5f, 72.54242f, 162.4f);

    protected override void OnFixedStep() => Node.Rotation = Geometry.Rotation(xRotation, yRotation, 8.0001f);
}
