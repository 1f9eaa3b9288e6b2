namespace Engine;

/// <summary>Keeps a thing moving for ever: round and round, to and fro, or up and down.</summary>
public sealed class Sway : Component
{
    /// <summary>Degrees a second round each axis.</summary>
    public Vector3 Round;

    /// <summary>Degrees to either side.</summary>
    public Vector3 Aside;

    /// <summary>Metres up and down.</summary>
    public float Lift;

    /// <summary>The seconds for one way there and back.</summary>
    public float Seconds = 4;

    private Quaternion _rest;
    private Vector3 _place;
    private float _phase;

    protected override void OnWake()
    {
        (_rest, _place) = (Node.LocalRotation, Node.LocalPosition);
        // Neighbours do not move alike.
        _phase = (_place.X * 0.7f) + (_place.Z * 1.3f);
    }

    protected override void OnFrame()
    {
        var time = Clock.Time;
        var wave = MathF.Sin((float)(time % Seconds / Seconds * Math.Tau) + _phase);
        Vector3 turned = new(Turned(Round.X, time), Turned(Round.Y, time), Turned(Round.Z, time));
        Node.LocalRotation = _rest * Geometry.Rotation(turned + (Aside * wave));
        if (Lift != 0)
        {
            Node.LocalPosition = _place + new Vector3(0, Lift * wave, 0);
        }
    }

    private static float Turned(float speed, double time) => (float)(speed * time % 360);
}
