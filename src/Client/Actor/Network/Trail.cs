namespace Client;

/// <summary>
/// The way of another player as his client tells it, place by place. His figure follows a moment behind, so that late news don't hold it up;
/// it hurries when it has fallen back, and goes straight on for a while when there are no news.
/// </summary>
internal sealed class Trail
{
    /// <summary>How far behind the last news the figure goes, in seconds.</summary>
    private const float Reserve = 0.15f;

    /// <summary>For how long a walker goes on without news.</summary>
    private const float LongestSilence = 2;

    /// <summary>The slowest and the fastest that the figure goes, as a share of its speed.</summary>
    private const float Slowest = 0.8f;
    private const float Fastest = 2.5f;

    /// <summary>Whoever is off by less than his way in this time, in seconds, does not turn back.</summary>
    private const float Overshoot = 0.5f;

    /// <summary>Off by less than this, nothing is corrected.</summary>
    private const float MOVE_SEND_DISTANCE_TOLERANCE = 0.1f;

    /// <summary>Whoever gets on by less than this share of his speed pushes against something.</summary>
    private const float HeldUp = 0.25f;

    /// <summary>Nobody walks so far between two news.</summary>
    private const float Jump = 10;

    private readonly Queue<Vector3> _places = [];
    private Vector3? _told;
    private Vector3 _direction;
    private float _speed;
    private float _pace = 1;
    private double _toldAt;
    private bool _isHeldUp;

    /// <summary>The figure is where it should be and stays there.</summary>
    public bool IsOver => _places.Count == 0 && (_speed == 0 || Silence > LongestSilence);

    /// <summary>Where the player looked to, last.</summary>
    public Vector3 Direction => _direction;

    /// <summary>Seconds since the last news.</summary>
    private float Silence => (float)(Clock.Time - _toldAt);

    /// <summary>Whether the player is somewhere that he can't have walked to since the last news.</summary>
    /// <param name="from">Where the figure is.</param>
    /// <param name="place">Where the player was.</param>
    public bool IsLeftBy(Vector3 from, Vector3 place) => Distance(_told ?? from, place) > Jump && Distance(from, place) > Jump;

    /// <summary>Forgets the way to the place that the player has left.</summary>
    public void Clear() => _places.Clear();

    /// <param name="from">Where the figure is.</param>
    /// <param name="place">Where the player was.</param>
    /// <param name="direction">Where he went to from there.</param>
    /// <param name="speed">Metres a second; 0 when he stood.</param>
    public void Tell(Vector3 from, Vector3 place, Vector3 direction, float speed)
    {
        _isHeldUp = (_speed > 0 || _isHeldUp) && speed > 0 && Silence > Reserve
            && _told is { } before && Distance(before, place) < speed * Silence * HeldUp;
        _told = place;
        _toldAt = Clock.Time;
        _direction = direction;
        _speed = _isHeldUp ? 0 : speed;
        _pace = speed > 0 ? speed : _pace;
        // A figure that is a little ahead of the news waits for them rather than turn back.
        var off = Distance(from, place);
        var isFine = _speed == 0 ? off < MOVE_SEND_DISTANCE_TOLERANCE : off < _pace * Overshoot && Vector3.Dot(place - from, direction) <= 0;
        if (_places.Count > 0 || !isFine)
        {
            _places.Enqueue(place);
        }
    }

    /// <summary>Where the figure is after a time.</summary>
    public Vector3 Follow(Vector3 from, float seconds)
    {
        var behind = (LengthFrom(from) / _pace) - (_speed > 0 && Silence < Reserve ? Reserve : 0);
        var way = _pace * Math.Clamp(1 + behind, Slowest, Fastest) * seconds;
        while (_places.TryPeek(out var next))
        {
            var distance = Distance(from, next);
            if (distance > way)
            {
                return Vector3.Lerp(from, next, way / distance);
            }
            (from, way) = (_places.Dequeue(), way - distance);
        }
        return IsOver ? from : from + (_direction * way);
    }

    /// <summary>The figure can't get on: it continues from the next place, or stands when none is known.</summary>
    public Vector3 Skip(Vector3 from)
    {
        _isHeldUp = _places.Count == 0;
        _speed = _isHeldUp ? 0 : _speed;
        return _places.TryDequeue(out var next) ? next : from;
    }

    private static float Distance(Vector3 from, Vector3 to) => TarvoTools.Get2DDistance(from, to, TarvoTools.AxleType.y);

    private float LengthFrom(Vector3 from)
    {
        var length = 0f;
        foreach (var place in _places)
        {
            length += Distance(from, place);
            from = place;
        }
        return length;
    }
}
