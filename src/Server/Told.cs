namespace Server;

/// <summary>
/// What a player was told since signing in, numbered. Who comes back after a lost line says what he has heard last, and hears the rest:
/// nothing is missed, and nothing comes twice.
/// </summary>
internal sealed class Told(GameClock clock)
{
    private const int Most = 500;

    private readonly Queue<Push> _kept = [];

    /// <summary>Begins with the time, so that a later server's numbers are higher than any that a client has heard before.</summary>
    private int _last = (int)(clock.Running.Ticks / TimeSpan.TicksPerSecond - DateTimeOffset.UnixEpoch.Ticks / TimeSpan.TicksPerSecond);

    private int _forgotten;

    /// <summary>Who stays away longer may have to sign in anew.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    public sealed record Push(int Number, TimeSpan At, TimeSpan Until, CS_CMD Command, SCPackageBody? Body);

    /// <summary>Gives the number under which it is sent.</summary>
    public int Add(CS_CMD command, SCPackageBody? body, int seconds)
    {
        _kept.Enqueue(new(++_last, clock.Running, seconds == 0 ? TimeSpan.MaxValue : clock.Running + TimeSpan.FromSeconds(seconds), command, body));
        while (_kept.Count > Most || _kept.Peek().At < clock.Running - Patience)
        {
            _forgotten = _kept.Dequeue().Number;
        }
        return _last;
    }

    public List<Push> Since(TimeSpan moment) => [.. _kept.Where(push => push.At >= moment)];

    public void Clear()
    {
        _kept.Clear();
        _forgotten = 0;
    }

    /// <summary>What came after a number; null when some of it is forgotten.</summary>
    /// <param name="heard">One that is too high comes from a server whose clock was ahead: all is new then.</param>
    public List<Push>? After(int heard)
    {
        heard = heard > _last ? _forgotten : heard;
        return heard < _forgotten ? null : [.. _kept.Where(push => push.Number > heard && push.Until > clock.Running)];
    }
}
