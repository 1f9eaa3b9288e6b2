using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Walks its node along paths of the <see cref="NavMesh"/>, through the character controller if there is one beside it. It begins
/// switched off; who wants it to walk switches it on first. Agents do not avoid each other.
/// </summary>
public sealed class NavAgent : Component
{
    /// <summary>Metres a second that the agent presses its body down, so that it follows the ground.</summary>
    private const float Weight = 20;

    /// <summary>After how many seconds without headway it looks for another path.</summary>
    private const float Patience = 1;

    /// <summary>A body that was held up is there when it is this near.</summary>
    private const float Near = 0.05f;

    private static readonly List<NavAgent> s_running = [];

    /// <summary>Metres a second.</summary>
    public float Speed = 3.5f;

    /// <summary>Metres a second, each second.</summary>
    public float Acceleration = 1000;

    /// <summary>Degrees a second; 0 leaves the node's rotation alone.</summary>
    public float TurnSpeed = 3600;

    /// <summary>How much room it wants on both sides.</summary>
    public float Radius = NavMesh.DefaultRadius;

    /// <summary>How far before the end of its way it stops.</summary>
    public float StoppingDistance;

    private readonly List<Vector3> _corners = [];
    private int _next;
    private float _pace;
    private float _stuck;

    static NavAgent()
    {
        GameLoop.At(FrameStage.Animation, StepAll, 5);
        GameLoop.Resetting += s_running.Clear;
    }

    public NavAgent() => Enabled = false;

    /// <summary>Whether it stands where one can walk. Never true while it is switched off.</summary>
    public bool IsOnMesh => IsRunning && (NavMesh.Current?.Ready()?.Nearest(Node.Position, MathF.Min(Radius, 0.4f)) ?? -1) >= 0;

    /// <summary>Whether it still has some way to go.</summary>
    public bool HasPath => _next < _corners.Count;

    public PathStatus PathStatus { get; private set; } = PathStatus.Invalid;

    /// <summary>The corners of the path that are still ahead.</summary>
    public ReadOnlySpan<Vector3> Corners => CollectionsMarshal.AsSpan(_corners)[Math.Min(_next, _corners.Count)..];

    public Vector3 Destination { get; private set; }

    /// <summary>Metres left along the path; 0 without one.</summary>
    public float RemainingDistance
    {
        get
        {
            float sum = 0;
            var at = IsDestroyed ? default : Node.Position;
            foreach (var corner in Corners)
            {
                sum += Flat(corner - at);
                at = corner;
            }
            return sum;
        }
    }

    /// <summary>Holds it where it is, with its path; false lets it go on.</summary>
    [field: Stored]
    public bool IsStopped { get; set; }

    /// <summary>
    /// Sends it somewhere. False, and it stands still, when it is switched off or the place or itself lies off the mesh. A place that
    /// cannot be reached gives a partial path.
    /// </summary>
    public bool SetDestination(Vector3 place)
    {
        Destination = place;
        _stuck = 0;
        PathStatus = IsRunning ? NavMesh.FindPath(Node.Position, place, _corners, Radius) : PathStatus.Invalid;
        if (PathStatus == PathStatus.Invalid)
        {
            ClearPath();
            return false;
        }
        _next = 1;
        return true;
    }

    /// <summary>Forgets its way and stands still.</summary>
    public void ClearPath()
    {
        _corners.Clear();
        _next = 0;
        _pace = 0;
    }

    protected override void OnEnabled() => s_running.Add(this);

    protected override void OnDisabled()
    {
        s_running.Remove(this);
        ClearPath();
        PathStatus = PathStatus.Invalid;
    }

    private static void StepAll()
    {
        for (var i = 0; i < s_running.Count; i++)
        {
            s_running[i].Step(Clock.Delta);
        }
    }

    private static float Flat(Vector3 way) => MathF.Sqrt((way.X * way.X) + (way.Z * way.Z));

    private void Step(float seconds)
    {
        if (!HasPath || IsStopped || seconds <= 0)
        {
            _pace = IsStopped ? 0 : _pace;
            return;
        }
        var left = RemainingDistance - StoppingDistance;
        _pace = MathF.Min(_pace + (Acceleration * seconds), Speed);
        var step = MathF.Min(_pace * seconds, left);
        Vector3 start = Node.Position, at = start;
        while (step > 0 && HasPath)
        {
            var way = _corners[_next] - at;
            var length = Flat(way);
            if (length > step)
            {
                at += way * (step / length);
                step = 0;
            }
            else
            {
                at = _corners[_next++];
                step -= length;
            }
        }
        var move = at - start;
        if (Flat(move) > 1e-5f && TurnSpeed > 0)
        {
            Node.Rotation = Geometry.RotateTowards(Node.Rotation, Geometry.Look(move with { Y = 0 }), TurnSpeed * seconds);
        }
        if (Node.Get<CharacterController>() is { IsRunning: true } body)
        {
            body.Move(move with { Y = -Weight * seconds });
            if (!HasPath && Flat(Node.Position - at) > Near)
            {
                _next--;
            }
            WatchHeadway(Flat(Node.Position - start), Flat(move), seconds);
        }
        else
        {
            Node.Position = at;
        }
        if (left <= 1e-3f || !HasPath)
        {
            ClearPath();
        }
    }

    /// <summary>Whatever holds the body up was not there when the path was made; another look may find a way round it.</summary>
    private void WatchHeadway(float walked, float wanted, float seconds)
    {
        _stuck = walked < wanted * 0.3f ? _stuck + seconds : 0;
        if (_stuck > Patience && HasPath)
        {
            if (RemainingDistance < Radius)
            {
                ClearPath();
            }
            else
            {
                SetDestination(Destination);
            }
        }
    }
}
