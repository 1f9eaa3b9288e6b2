namespace Client;

/// <summary>
/// Somebody who belongs to the picture of a place and to no table: he works, stands about, or walks his round, and nobody can talk to
/// him. He is there while the camera is near.
/// </summary>
public sealed class Passerby : Component
{
    private const float LookEvery = 0.7f;
    private const string Walking = "walk";

    /// <summary>The name of his model.</summary>
    public string Figure = "";

    /// <summary>The state that he plays, where he does not walk.</summary>
    public string Doing = "idle";

    /// <summary>The points of his round, "x y z, x y z"; he walks through them and begins again.</summary>
    public string Way = "";

    /// <summary>Metres a second.</summary>
    public float Speed = 1.3f;

    /// <summary>Figures are the most that an imitated graphics card has to draw.</summary>
    private static float Reach => Graphics.IsSoftware ? 22 : 60;

    private Vector3[] _points = [];
    private Node? _figure;
    private Animator? _animator;
    private bool _isAsked;
    private float _untilLook;
    private int _next;
    private float _rest;

    protected override void OnEnabled()
    {
        _points = [.. Way.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ReadPoint)];
        // They do not all look up in the same frame.
        _untilLook = Dice.Shared.Fraction * LookEvery;
        if (_points.Length > 0)
        {
            _next = Dice.Shared.Range(0, _points.Length);
            Node.Position = _points[_next];
        }
    }

    protected override void OnFrame()
    {
        _untilLook -= Clock.Delta;
        if (_untilLook <= 0)
        {
            _untilLook = LookEvery;
            Look();
        }
        if (_points.Length > 1 && _figure is { IsDestroyed: false, OwnActive: true })
        {
            Walk();
        }
    }

    private static Vector3 ReadPoint(string text)
    {
        var numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new(Number(0), Number(1), Number(2));

        float Number(int place) => float.Parse(numbers[place], CultureInfo.InvariantCulture);
    }

    private void Look()
    {
        var isNear = Camera.Main is { } camera && Vector3.DistanceSquared(camera.Node.Position, Node.Position) < Reach * Reach;
        if (_figure is { IsDestroyed: false } figure)
        {
            if (figure.OwnActive != isNear)
            {
                figure.SetActive(isNear);
                Play();
            }
        }
        else if (isNear && !_isAsked)
        {
            _isAsked = true;
            ResourceMgr.GetAsyncInstantiateAsset(RessType.RT_MonsterPrefab, Figure, RessStorgeType.RST_Never, model => Arrive(model as Node),
                static _ => false);
        }
    }

    private void Arrive(Node? figure)
    {
        if (figure == null || IsDestroyed)
        {
            figure?.Destroy();
            return;
        }
        _figure = figure;
        figure.SetParent(Node, false);
        (figure.LocalPosition, figure.LocalRotation) = (default, Quaternion.Identity);
        foreach (var collider in figure.GetAllBelow<Collider>(withInactive: true))
        {
            collider.Enabled = false;
        }
        figure.SetActive(true);
        TarvoUITools.InitMonsterAnimator(figure, Figure, PlayerAnimatorType.Simple);
        _animator = figure.Get<Animator>();
        if (_animator != null)
        {
            _animator.Culling = AnimatorCulling.Completely;
        }
        Play();
    }

    private void Play() => _animator?.Play(_points.Length > 1 && _rest <= 0 ? Walking : Doing, Dice.Shared.Fraction);

    private void Walk()
    {
        if (_rest > 0)
        {
            _rest -= Clock.Delta;
            if (_rest <= 0)
            {
                _animator?.FadeSeconds(Walking, 0.2f);
            }
            return;
        }
        var way = _points[_next] - Node.Position;
        var step = Speed * Clock.Delta;
        if (way.LengthSquared() <= step * step)
        {
            _next = (_next + 1) % _points.Length;
            if (Dice.Shared.Range(0, 3) == 0)
            {
                _rest = 2 + (Dice.Shared.Fraction * 4);
                _animator?.FadeSeconds(Doing, 0.3f);
            }
            return;
        }
        Node.Position += way * (step / way.Length());
        var turn = Geometry.Rotation(0, Geometry.Yaw(way), 0);
        Node.Rotation = Quaternion.Slerp(Node.Rotation, turn, Math.Min(1, Clock.Delta * 6));
    }
}
