namespace Gallery.Land;

/// <summary>Runs by W, A, S and D, to where the ground is clicked, or to where code sends him; fights and greets on the spot.</summary>
internal sealed class Warrior : Component
{
    private const float Speed = 5.2f;
    private const float Weight = 20;

    public ParticleSystem? Dust;

    /// <summary>Hears what he says when the ground was clicked.</summary>
    public Action<string>? Answered { get; set; }

    private Animator _animator = null!;
    private NavAgent _agent = null!;
    private CharacterController _body = null!;
    private string _act = "";

    /// <summary>Plays a state to its end; he stands still meanwhile.</summary>
    public void Act(string state)
    {
        if (_animator.Play(state))
        {
            _act = state;
            _agent.ClearPath();
        }
    }

    /// <summary>Sends him somewhere, or as near as he can get. Answers how far the way leads.</summary>
    public PathStatus Go(Vector3 place)
    {
        _agent.Enabled = true;
        _agent.SetDestination(place);
        return _agent.PathStatus;
    }

    protected override void OnWake()
    {
        _animator = Node.GetOrAdd<Animator>();
        _body = Node.GetOrAdd<CharacterController>();
        _agent = Node.GetOrAdd<NavAgent>();
        _agent.Speed = Speed;
        _agent.TurnSpeed = 720;
    }

    protected override void OnEnabled() => EventCamera.Clicked += GoWhereClicked;

    protected override void OnDisabled() => EventCamera.Clicked -= GoWhereClicked;

    protected override void OnFrame()
    {
        if (_act.Length > 0 && _animator.Status is { Time: < 1 } status && status.Is(_act))
        {
            _body.Move(new(0, -Weight * Clock.Delta, 0));
            return;
        }
        _act = "";
        var way = KeyWay();
        if (way != Vector3.Zero)
        {
            _agent.ClearPath();
            Node.Rotation = Geometry.RotateTowards(Node.Rotation, Geometry.Look(way), 720 * Clock.Delta);
        }
        _body.Move((way * (Speed * Clock.Delta)) with { Y = -Weight * Clock.Delta });
        var runs = way != Vector3.Zero || _agent.HasPath;
        var state = runs ? "run" : "idle";
        if (!_animator.Status.Is(state))
        {
            _animator.FadeSeconds(state, 0.15f);
        }
        if (Dust is not null)
        {
            Dust.Emitting = runs;
        }
    }

    private void GoWhereClicked(Node node)
    {
        if (EventCamera.CurrentTouch?.Camera?.Kind == EventCameraKind.World && node != Node)
        {
            Answered?.Invoke(Go(EventCamera.LastHitPoint) switch
            {
                PathStatus.Complete => "On my way",
                PathStatus.Partial => "As near as I can get",
                _ => "No way leads there",
            });
        }
    }

    /// <summary>Where the keys point, seen from the camera.</summary>
    private static Vector3 KeyWay()
    {
        float x = (Input.IsHeld(Key.D) ? 1 : 0) - (Input.IsHeld(Key.A) ? 1 : 0), y = (Input.IsHeld(Key.W) ? 1 : 0) - (Input.IsHeld(Key.S) ? 1 : 0);
        if ((x == 0 && y == 0) || Camera.Main is not { } camera)
        {
            return Vector3.Zero;
        }
        var way = Vector3.TransformNormal(new(x, 0, -y), camera.CameraToWorld);
        return Vector3.Normalize(way with { Y = 0 });
    }
}
