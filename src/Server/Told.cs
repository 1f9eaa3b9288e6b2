namespace Server;

/// <summary>
/// What a player was told since signing in, pushes and answers, in order. Who comes back after a lost line says what he has heard last, and
/// hears the rest: nothing is missed, nothing comes twice, and no old answer undoes later news.
/// </summary>
internal sealed class Told(GameClock clock)
{
    private const int Most = 500;

    private readonly Queue<Line> _kept = [];

    /// <summary>Begins with the time, so that a later server's numbers are higher than any that a client has heard before.</summary>
    private int _last = (int)(clock.Running.Ticks / TimeSpan.TicksPerSecond - DateTimeOffset.UnixEpoch.Ticks / TimeSpan.TicksPerSecond);

    private int _forgotten;

    /// <summary>Who stays away longer may have to sign in anew.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    public sealed record Line(int Serial, TimeSpan At, TimeSpan Until, Message Message);

    /// <summary>Gives the serial number under which it is sent.</summary>
    /// <param name="seconds">For so long it is worth telling; null for ever.</param>
    public int Add(Message message, int? seconds = null)
    {
        _kept.Enqueue(new(++_last, clock.Running, seconds is { } life ? clock.Running + TimeSpan.FromSeconds(life) : TimeSpan.MaxValue, message));
        while (_kept.Count > Most || _kept.Peek().At < clock.Running - Patience)
        {
            _forgotten = _kept.Dequeue().Serial;
        }
        return _last;
    }

    public List<Message> Since(TimeSpan moment) => [.. _kept.Where(line => line.At >= moment).Select(line => line.Message)];

    public void Clear()
    {
        _kept.Clear();
        _forgotten = 0;
    }

    /// <summary>What came after a number; null when some of it is forgotten.</summary>
    /// <param name="heard">One that is too high comes from a server whose clock was ahead: all is new then.</param>
    public List<Line>? After(int heard)
    {
        heard = heard > _last ? _forgotten : heard;
        return heard < _forgotten ? null : [.. _kept.Where(line => line.Serial > heard && line.Until > clock.Running)];
    }
}
