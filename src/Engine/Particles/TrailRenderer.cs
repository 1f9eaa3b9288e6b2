namespace Engine;

/// <summary>Leaves a fading band where its node went: behind a blade, a wing or a shot.</summary>
public sealed class TrailRenderer : Renderer
{
    private const int Most = 128;

    /// <summary>A blade that goes further in a frame has been put elsewhere.</summary>
    private const float LongestSwing = 3;

    /// <summary>Metres that are drawn straight, and how many such pieces there are at most from one place to the next.</summary>
    private const float Bend = 0.2f;
    private const int MostBends = 8;

    /// <summary>Seconds until a place of the trail has faded.</summary>
    public float Time = 0.4f;

    public float StartWidth = 0.3f;
    public float EndWidth;
    public Color StartColor = Color.White;
    public Color EndColor = new(1, 1, 1, 0);

    /// <summary>Metres between the places that it remembers.</summary>
    public float Step = 0.08f;

    /// <summary>Off: what is there fades, nothing is added.</summary>
    public bool Emitting = true;

    /// <summary>Metres a second below which it leaves nothing: a blade that is only carried.</summary>
    public float LeastSpeed;

    private static readonly List<TrailRenderer> s_active = [];

    private readonly (Vector3 Place, double Born)[] _places = new (Vector3, double)[Most];
    private int _first;
    private int _count;
    private Double3 _anchor;
    private Bounds _reach;
    private Vector3 _last;

    static TrailRenderer()
    {
        GameLoop.At(FrameStage.Animation, UpdateAll, 21);
        GameLoop.Resetting += s_active.Clear;
    }

    public TrailRenderer()
    {
        CastsShadow = false;
        SharedMaterials = [new("Tarvo/Glow")];
    }

    public int Count => _count;

    public override Bounds WorldBounds => _reach.Transformed(Matrix4x4.CreateTranslation((Vector3)_anchor));

    internal override Drawing.Surface DrawnAs => Drawing.Surface.Streaks;

    internal override Matrix4x4 PlaceFrom(Double3 eye) => Matrix4x4.CreateTranslation(_anchor - eye);

    /// <summary>Forgets the way so far, for a node that jumped or is used again.</summary>
    public void Clear()
    {
        _count = 0;
        (_anchor, _last) = (Node.Origin, default);
        _reach = Bounds.Empty;
    }

    internal override void Prepare()
    {
        var mesh = Mesh!;
        var points = 0;
        Ribbon.MakeRoom(mesh, _count * MostBends);
        for (var i = 0; i < _count; i++)
        {
            (var from, var born) = At(i);
            (var to, var bornBefore) = At(Math.Min(i + 1, _count - 1));
            // A curve through the places: else a quick swing at few frames a second is a heap of planks.
            Vector3 leave = (to - At(Math.Max(i - 1, 0)).Place) / 2, arrive = (At(Math.Min(i + 2, _count - 1)).Place - from) / 2;
            var bends = i == _count - 1 ? 1 : Math.Clamp((int)MathF.Ceiling(Vector3.Distance(from, to) / Bend), 1, MostBends);
            for (var bend = 0; bend < bends; bend++)
            {
                float t = bend / (float)bends, u = 1 - t;
                var place = (from * (1 + (2 * t)) * u * u) + (to * t * t * (3 - (2 * t))) + (leave * t * u * u) - (arrive * t * t * u);
                var along = ((from - to) * 6 * t * u) - (leave * u * (1 - (3 * t))) - (arrive * t * ((3 * t) - 2));
                // Its end has faded, however young: a short trail has no blunt tail.
                float old = (float)(Clock.Time - born + ((born - bornBefore) * t)) / Math.Max(Time, 0.001f),
                    part = Math.Min(MathF.Max(old, (i + t) / Math.Max(_count - 1, 1)), 1);
                Ribbon.Write(mesh, points++, place, along, Geometry.Lerp(StartWidth, EndWidth, part), part, Color.Lerp(StartColor, EndColor, part));
            }
        }
        Ribbon.Finish(mesh, points);
    }

    /// <summary>A copy begins with the mesh of the first.</summary>
    protected override void OnWake() => Mesh = new("trail", [], []);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        s_active.Add(this);
        Clear();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        s_active.Remove(this);
        _count = 0;
    }

    private static void UpdateAll()
    {
        for (var i = s_active.Count - 1; i >= 0; i--)
        {
            s_active[i].Follow();
        }
    }

    /// <summary>The newest place first; it moves with the node until it is a step away from the one before.</summary>
    private void Follow()
    {
        while (_count > 0 && Clock.Time - At(_count - 1).Born > Time)
        {
            _count--;
        }
        var place = Node.Origin - _anchor;
        var way = Vector3.Distance(place, _last);
        if (Emitting && (LeastSpeed == 0 || (way > LeastSpeed * Clock.Delta && way < LongestSwing)))
        {
            if (_count == 0 && LeastSpeed > 0)
            {
                (_places[_first], _count) = ((_last, Clock.Time - Clock.Delta), 1);
            }
            if (_count < 2 || Vector3.DistanceSquared(At(1).Place, place) > Step * Step)
            {
                _first = (_first + Most - 1) % Most;
                _count = Math.Min(_count + 1, Most);
            }
            _places[_first] = (place, Clock.Time);
        }
        _last = place;
        _reach = Bounds.Empty;
        for (var i = 0; i < _count; i++)
        {
            _reach = _reach.With(At(i).Place);
        }
        if (_count > 0)
        {
            _reach = new(_reach.Min - new Vector3(StartWidth), _reach.Max + new Vector3(StartWidth));
        }
    }

    private (Vector3 Place, double Born) At(int number) => _places[(_first + number) % Most];
}
