namespace Server;

/// <summary>The time of the world: that of the machine or the test, plus what developers have moved it by.</summary>
internal sealed class GameClock(TimeProvider source) : TimeProvider
{
    /// <summary>When more than this lies between two looks at the machine's clock, the machine has slept, or its clock was set.</summary>
    private static readonly TimeSpan s_leap = TimeSpan.FromMinutes(1);

    private TimeSpan _seen, _setBack;

    public TimeSpan Shift { get; set; }

    /// <summary>While the past is made up for: the moment at which the present action was due.</summary>
    public DateTimeOffset? Past { get; set; }

    /// <summary>Times are kept as 32 bits of seconds since 1970; the last year of them is for what lies ahead.</summary>
    public static readonly DateTimeOffset End = DateTimeOffset.FromUnixTimeSeconds(int.MaxValue - (366 * Calendar.Day));

    public DateTimeOffset Present => new DateTimeOffset(Running.Ticks, TimeSpan.Zero) + Shift is var time && time < End ? time : End;

    /// <summary>
    /// For what lasts a while in memory: developers don't hurry it. When the machine's clock is set back, this one goes on, or all that waits
    /// would wait for so much longer; when that is set right again, this one is not ahead any more.
    /// </summary>
    public TimeSpan Running
    {
        get
        {
            var now = TimeSpan.FromTicks(source.GetUtcNow().UtcTicks);
            var passed = now - _seen;
            if (passed < TimeSpan.Zero || passed > s_leap)
            {
                _setBack = TimeSpan.FromTicks(Math.Max(0, (_setBack - passed).Ticks));
            }
            _seen = now;
            return now + _setBack;
        }
    }

    public override DateTimeOffset GetUtcNow() => Past ?? Present;
}
