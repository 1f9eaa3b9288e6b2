namespace Server;

/// <summary>The time of the world: that of the machine or the test, plus what developers have moved it by.</summary>
internal sealed class GameClock(TimeProvider source) : TimeProvider
{
    private TimeSpan _running, _setBack;

    public TimeSpan Shift { get; set; }

    /// <summary>While the past is made up for: the moment at which the present action was due.</summary>
    public DateTimeOffset? Past { get; set; }

    /// <summary>Times are kept as 32 bits of seconds since 1970; the last year of them is for what lies ahead.</summary>
    public static readonly DateTimeOffset End = DateTimeOffset.FromUnixTimeSeconds(int.MaxValue - (366 * Calendar.Day));

    public DateTimeOffset Present => source.GetUtcNow() + Shift is var time && time < End ? time : End;

    /// <summary>For what lasts a while in memory. Moving the clock does not hurry it, and when the machine's own is set back, it goes on.</summary>
    public TimeSpan Running
    {
        get
        {
            var now = TimeSpan.FromTicks(source.GetUtcNow().UtcTicks);
            if (now + _setBack < _running)
            {
                _setBack = _running - now;
            }
            return _running = now + _setBack;
        }
    }

    public override DateTimeOffset GetUtcNow() => Past ?? Present;
}
