namespace Engine;

/// <summary>
/// Throws out small pictures that fly, change and fade. The public fields are its recipe and may change at any time; switching the node
/// off and on starts it anew. Sizes and speeds are metres of the world; the node's scale spreads only the places where particles begin.
/// </summary>
public sealed partial class ParticleSystem : Renderer
{
    private const float LongestStep = 0.05f;

    /// <summary>Seconds for which it throws.</summary>
    public float Duration = 2;

    public bool Loop = true;

    /// <summary>Seconds before the first particle.</summary>
    public float Delay;

    /// <summary>Begins as if it had been running for a while.</summary>
    public bool Prewarm;

    /// <summary>Particles a second.</summary>
    public float Rate = 20;

    /// <summary>Particles at once at the beginning, and again with each loop.</summary>
    public int Burst;

    /// <summary>More are never in the air.</summary>
    public int Most = 200;

    /// <summary>Seconds that a particle lives.</summary>
    public float Life = 1;

    public float StartSize = 0.3f;

    public float StartSpeed = 1;

    /// <summary>Degrees.</summary>
    public float StartRotation;

    /// <summary>How much life, size and speed of single particles fall short of these values, 0 to 1.</summary>
    public float Variety = 0.3f;

    /// <summary>Every particle begins at an angle of its own.</summary>
    public bool AnyRotation = true;

    /// <summary>Degrees a second, to either side.</summary>
    public float Spin;

    /// <summary>Share of the earth's pull; negative lets them rise.</summary>
    public float Gravity;

    /// <summary>Share of the speed that is lost in a second.</summary>
    public float Drag;

    /// <summary>Push aside in metres a second, changing from place to place.</summary>
    public float Flutter;

    public ParticleShape Shape;

    /// <summary>Radius of the ball or ring, half the side of the square, mouth of the cone.</summary>
    public float Radius;

    /// <summary>Degrees by which a cone opens.</summary>
    public float Spread = 20;

    public Color StartColor = Color.White;

    public Color EndColor = new(1, 1, 1, 0);

    /// <summary>Share of the life in which a particle appears.</summary>
    public float FadeIn = 0.1f;

    /// <summary>Size at the end of the life, as a multiple of that at the start.</summary>
    public float EndSize = 1;

    public ParticleLook Look;

    /// <summary>How long a streak is for each metre a second.</summary>
    public float Stretch = 0.08f;

    /// <summary>Particles move with the node instead of staying behind.</summary>
    public bool Attached;

    /// <summary>Columns and rows of a picture that shows several; each particle plays them through once.</summary>
    public int Columns = 1;

    public int Rows = 1;

    /// <summary>How fast time runs for it.</summary>
    public float PlaybackSpeed = 1;

    /// <summary>Off: those in the air fly on, no new ones come.</summary>
    public bool Emitting = true;

    /// <summary>Among things at the same place, higher ones lie on top.</summary>
    public int SortingOrder;

    private static readonly List<ParticleSystem> s_active = [];

    /// <summary>Apart from the game's, so that what happens doesn't depend on how much is thrown.</summary>
    private static readonly Dice s_dice = new(1);

    private Particle[] _particles = [];
    private int _count;
    private float _time;
    private float _owed;
    private bool _burstDone;
    private bool _isStopped;
    private Double3 _anchor;
    private Vector3 _lastPlace;
    private bool _isDrawn;
    private Bounds _reach;

    public ParticleSystem()
    {
        CastsShadow = false;
        SharedMaterials = SoftDot.Materials;
    }

    static ParticleSystem()
    {
        GameLoop.At(FrameStage.Animation, UpdateAll, 20);
        GameLoop.Resetting += s_active.Clear;
    }

    private struct Particle
    {
        public Vector3 Place;
        public Vector3 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        public float Spin;
    }

    public bool IsPlaying { get; private set; }

    /// <summary>Something is in the air, or will be.</summary>
    public bool IsAlive => _count > 0 || IsPlaying && Emitting && !_isStopped && (Loop || _time < Delay + Duration);

    public int Count => _count;

    /// <summary>Seconds since it began.</summary>
    public float Time => _time;

    public override Bounds WorldBounds => _reach.IsEmpty ? new(Node.Position, Node.Position) : _reach;

    internal override int Order => SortingOrder;

    internal override Drawing.Surface DrawnAs => Look switch
    {
        ParticleLook.Sprite => Drawing.Surface.Sprites,
        ParticleLook.Streak => Drawing.Surface.Streaks,
        _ => Drawing.Surface.Mesh,
    };

    /// <summary>Plays on after a pause; begins anew after its end.</summary>
    public void Play(bool withChildren = true)
    {
        if (_isStopped || !Loop && _time >= Delay + Duration)
        {
            TurnBack();
        }
        IsPlaying = true;
        ForChildren(withChildren, static child => child.Play(false));
    }

    /// <summary>Stops time for it; <see cref="Play"/> goes on.</summary>
    public void Pause(bool withChildren = true)
    {
        IsPlaying = false;
        ForChildren(withChildren, static child => child.Pause(false));
    }

    /// <summary>Ends it: nothing new comes, and what is in the air goes too when asked.</summary>
    public void Stop(bool withChildren = true, bool clear = false)
    {
        _isStopped = true;
        if (clear)
        {
            Clear();
        }
        ForChildren(withChildren, child => child.Stop(false, clear));
    }

    public void Clear()
    {
        _count = 0;
        _isDrawn = false;
    }

    /// <summary>Sets it to a moment of its course, counted from the beginning.</summary>
    public void Rewind(float time = 0, bool withChildren = true)
    {
        Begin();
        for (var left = time; left > 0; left -= LongestStep)
        {
            Step(Math.Min(left, LongestStep));
        }
        ForChildren(withChildren, child => child.Rewind(time, false));
    }

    /// <summary>A copy of a system begins with the mesh of the first.</summary>
    protected override void OnWake() => Mesh = new("particles", [], []);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        s_active.Add(this);
        IsPlaying = true;
        Rewind(Prewarm && Loop ? Life : 0, false);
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
            var system = s_active[i];
            if (system.IsPlaying)
            {
                var left = Clock.Delta * Math.Clamp(system.PlaybackSpeed, 0, 100);
                for (var steps = 0; left > 0 && steps < 20; steps++)
                {
                    system.Step(Math.Min(left, LongestStep));
                    left -= LongestStep;
                }
            }
        }
    }

    private void ForChildren(bool withChildren, Action<ParticleSystem> action)
    {
        if (withChildren)
        {
            foreach (var child in Node.GetAllBelow<ParticleSystem>(true))
            {
                if (!ReferenceEquals(child, this))
                {
                    action(child);
                }
            }
        }
    }

    private void Begin()
    {
        Clear();
        TurnBack();
        _anchor = Node.Origin;
        _lastPlace = default;
        _reach = Bounds.Empty;
    }

    /// <summary>To the beginning of its time; what is in the air flies on.</summary>
    private void TurnBack()
    {
        _time = 0;
        _owed = 0;
        _burstDone = false;
        _isStopped = false;
    }

    private void Step(float seconds)
    {
        _time += seconds;
        Move(seconds);
        var since = _time - Delay;
        var place = Attached ? default : Node.Origin - _anchor;
        if (Emitting && !_isStopped && since >= 0 && (Loop || since - seconds < Duration))
        {
            if (Loop && since >= Duration && Duration > 0)
            {
                _time -= Duration;
                _burstDone = false;
            }
            var wanted = _burstDone ? 0 : Burst;
            _burstDone = true;
            _owed += Rate * seconds;
            wanted += (int)_owed;
            _owed -= (int)_owed;
            for (var i = 0; i < wanted && _count < Most; i++)
            {
                // Along the way that the node went, or a fast one would leave heaps.
                Throw(Vector3.Lerp(_lastPlace, place, (i + 1f) / wanted));
            }
        }
        _lastPlace = place;
        Measure();
        _isDrawn = false;
    }

    private void Move(float seconds)
    {
        Vector3 pull = new(0, -9.81f * Gravity * seconds, 0);
        if (Attached && Gravity != 0)
        {
            pull = Vector3.Transform(pull, Quaternion.Inverse(Node.Rotation));
        }
        var keep = MathF.Max(1 - Drag * seconds, 0);
        for (var i = 0; i < _count;)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = _particles[--_count];
                continue;
            }
            particle.Speed = (particle.Speed + pull) * keep;
            var speed = particle.Speed;
            if (Flutter != 0)
            {
                var phase = particle.Age * 2.3f + particle.Spin + i;
                speed += new Vector3(MathF.Sin(phase), MathF.Cos(phase * 0.7f) * 0.5f, MathF.Sin(phase * 1.3f + 1)) * Flutter;
            }
            particle.Place += speed * seconds;
            particle.Angle += particle.Spin * seconds;
            i++;
        }
    }

    private void Throw(Vector3 from)
    {
        if (_count == _particles.Length)
        {
            Array.Resize(ref _particles, Math.Clamp(_count * 2, 16, Math.Max(Most, 16)));
        }
        (var place, var way) = Aim();
        place *= Node.WorldScale;
        if (!Attached)
        {
            var turn = Node.Rotation;
            place = Vector3.Transform(place, turn);
            way = Vector3.Transform(way, turn);
        }
        _particles[_count++] = new()
        {
            Place = from + place,
            Speed = way * (StartSpeed * Vary()),
            Life = MathF.Max(Life * Vary(), 0.01f),
            Size = StartSize * Vary(),
            Angle = (AnyRotation ? s_dice.Fraction * 360 : StartRotation) * MathF.PI / 180,
            Spin = Spin * (s_dice.Fraction * 2 - 1) * MathF.PI / 180,
        };
    }

    private float Vary() => 1 - Variety * s_dice.Fraction;

    /// <summary>A start and a direction in the node's space.</summary>
    private (Vector3 Place, Vector3 Way) Aim()
    {
        var round = s_dice.Fraction * MathF.Tau;
        Vector3 side = new(MathF.Cos(round), MathF.Sin(round), 0);
        switch (Shape)
        {
            case ParticleShape.Ball:
                float height = s_dice.Fraction * 2 - 1, wide = MathF.Sqrt(MathF.Max(1 - height * height, 0));
                Vector3 way = new(side.X * wide, side.Y * wide, height);
                return (way * (Radius * MathF.Cbrt(s_dice.Fraction)), way);
            case ParticleShape.Ring:
                return (side * Radius, side);
            case ParticleShape.Square:
                return (new Vector3(s_dice.Fraction * 2 - 1, s_dice.Fraction * 2 - 1, 0) * Radius, Vector3.UnitZ);
            default:
                float open = MathF.Sqrt(s_dice.Fraction), angle = Spread * MathF.PI / 180 * open;
                return (side * (Radius * open), side * MathF.Sin(angle) + Vector3.UnitZ * MathF.Cos(angle));
        }
    }

    private void Measure()
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        float size = 0;
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            min = Vector3.Min(min, particle.Place);
            max = Vector3.Max(max, particle.Place);
            size = MathF.Max(size, particle.Size * MathF.Max(1, EndSize) + (Look == ParticleLook.Streak ? particle.Speed.Length() * Stretch : 0));
        }
        _reach = _count == 0 ? Bounds.Empty : new Bounds(min - new Vector3(size), max + new Vector3(size)).Transformed(PlaceFrom(default));
    }
}
