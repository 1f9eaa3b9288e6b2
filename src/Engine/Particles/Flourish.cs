namespace Engine;

/// <summary>Lets the mesh on its node appear, grow, turn, move and fade, once after each activation: a cut of light, a shock wave.</summary>
public sealed class Flourish : Component
{
    /// <summary>Seconds before it appears, and for which it is seen.</summary>
    public float Delay, Seconds = 0.3f;

    /// <summary>Its size as it appears, and as it has faded; 1 in between.</summary>
    public Vector3 From = Vector3.One, To = Vector3.One;

    /// <summary>The share of its time in which it grows, turns and moves.</summary>
    public float Rise = 1;

    /// <summary>The share after which it begins to fade.</summary>
    public float Hold = 0.35f;

    /// <summary>Degrees round the upright; half of them lie before its own direction.</summary>
    public float Spin;

    public Vector3 Way;

    /// <summary>At one pace, instead of fast at first.</summary>
    public bool Even;

    /// <summary>How fast time runs for it.</summary>
    public float Speed = 1;

    public bool IsPaused;

    private float _time;

    public void Restart()
    {
        _time = 0;
        Show();
    }

    protected override void OnEnabled() => Restart();

    protected override void OnFrame()
    {
        _time += IsPaused ? 0 : Clock.Delta * Speed;
        Show();
    }

    private void Show()
    {
        var share = (_time - Delay) / MathF.Max(Seconds, 0.001f);
        if (Node.Get<Renderer>() is not { } renderer || !(renderer.Enabled = share is >= 0 and <= 1))
        {
            return;
        }
        float risen = MathF.Min(share / Rise, 1), faded = share > Hold ? (share - Hold) / (1 - Hold) : 0;
        risen = Even ? risen : 1 - MathF.Pow(1 - risen, 3);
        Node.LocalScale = Vector3.Lerp(From, Vector3.One, risen) * Vector3.Lerp(Vector3.One, To, faded);
        Node.LocalPosition = Way * risen;
        Node.LocalRotation = Geometry.Rotation(0, Spin * (risen - 0.5f), 0);
        renderer.Material?.Color = new(1, 1, 1, 1 - faded);
    }
}
