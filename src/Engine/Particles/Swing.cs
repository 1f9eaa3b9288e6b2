namespace Engine;

/// <summary>Turns its node from one direction to another, once after each activation: with a trail on it, the light behind a blade.</summary>
public sealed class Swing : Component
{
    /// <summary>Pitch, yaw and roll at the beginning.</summary>
    public Vector3 From;

    /// <summary>Pitch, yaw and roll at the end; more than 360 degrees go round several times.</summary>
    public Vector3 To;

    public float Delay;

    public float Seconds = 0.2f;

    private float _time;

    protected override void OnEnabled()
    {
        _time = 0;
        Node.LocalAngles = From;
    }

    protected override void OnFrame()
    {
        _time += Clock.Delta;
        var share = Math.Clamp((_time - Delay) / MathF.Max(Seconds, 0.001f), 0, 1);
        Node.LocalRotation = Geometry.Rotation(From + ((To - From) * (share * (2 - share))));
    }
}
