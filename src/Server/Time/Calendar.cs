namespace Server;

/// <summary>
/// Days, weeks and appointments. The server ends with its last client, so most of them fall due while it is off: they are made up for in
/// order, each exactly once, and <see cref="World.Now"/> is the time at which it was due. Times are seconds since 1970.
/// </summary>
public sealed class Calendar
{
    /// <summary>The server's zone, in hours east of Greenwich. A player's own server has the zone of his machine.</summary>
    public static int TimeZone { get; set; } = 8;

    public const int Day = 24 * 3600, Week = 7 * Day;

    /// <summary>A day of the game begins so long after midnight.</summary>
    public const int Dawn = 5 * 3600;

    /// <summary>When nothing can be stored, what is due waits so long for its next try.</summary>
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(10);

    private readonly World _world;
    private readonly GameClock _clock;
    private int _lastDay;

    /// <summary>No appointment is due before.</summary>
    private long _quietUntil;

    private TimeSpan _pausedUntil;

    /// <summary>What the clock that runs on has shown last.</summary>
    private TimeSpan _seen;

    internal Calendar(World world, GameClock clock) => (_world, _clock) = (world, clock);

    [Stored("almanac")]
    private sealed class Almanac
    {
        public int Shift;

        /// <summary>How far the world is ahead of a machine whose clock was set back: whole weeks, so that hours and weekdays hold.</summary>
        public int Ahead;

        public int LastDay;
        public SortedDictionary<int, int> Openings = [];
    }

    [Stored("last-day")]
    private sealed class LastDay
    {
        public int Day;
    }

    /// <summary>The number of the game's day.</summary>
    public int Today => DayOf(_world.Now);

    /// <summary>What a clock on the server's wall shows.</summary>
    public DateTime Local => _clock.GetUtcNow().UtcDateTime.AddHours(TimeZone);

    /// <summary>Seconds since midnight, as the tables give hours.</summary>
    public int TimeOfDay => (_world.Now + (TimeZone * 3600)) % Day;

    /// <summary>1 for Monday to 7 for Sunday, by the wall's clock.</summary>
    public int Weekday => (((int)Local.DayOfWeek + 6) % 7) + 1;

    private Almanac Book => _world.ZoneOf(0).Get<Almanac>();

    public static int DayOf(int time) => (time + (TimeZone * 3600) - Dawn) / Day;

    /// <summary>The number of a day's week. Day 0 was a Thursday.</summary>
    public static int WeekOf(int day) => (day + 3) / 7;

    public static int StartOf(int day) => (day * Day) - (TimeZone * 3600) + Dawn;

    /// <summary>When the wall's clock next shows this time, after now.</summary>
    /// <param name="weekday">1 for Monday to 7 for Sunday; 0 for any day.</param>
    public int Next(int timeOfDay, int weekday = 0)
    {
        var time = _world.Now - TimeOfDay + timeOfDay + (weekday == 0 ? 0 : (weekday - Weekday + 7) % 7 * Day);
        return time > _world.Now ? time : time + (weekday == 0 ? Day : 7 * Day);
    }

    internal int OpeningOf(Zone zone) => Book.Openings.GetValueOrDefault(zone.Id, _world.Now);

    /// <summary>
    /// Reads where the last server has stopped. The world's time goes on from there even if the machine's clock was days ahead then, or is
    /// behind now: otherwise no day would begin, and nothing would fall due, until that date has come.
    /// </summary>
    internal void Start()
    {
        _clock.Shift = TimeSpan.FromSeconds(Book.Shift);
        SetAhead(Book.LastDay - Today is > 1 and var days ? (days + 6) / 7 * Week : 0);
        _lastDay = Book.LastDay = Book.LastDay == 0 ? Today : Book.LastDay;
        _seen = _clock.Running;
    }

    private void SetAhead(int seconds)
    {
        Book.Ahead = seconds;
        _clock.Shift = TimeSpan.FromSeconds(Book.Shift + seconds);
    }

    internal List<Zone> OpenZones() => [.. Book.Openings.Keys.Select(_world.ZoneOf)];

    internal void Open(Zone zone)
    {
        if (Book.Openings.TryAdd(zone.Id, _world.Now))
        {
            _world.LaterEach(feature => feature.Start(zone));
        }
    }

    internal void Advance(int seconds)
    {
        Refuse.If(_clock.Present.AddSeconds(seconds) >= GameClock.End);
        var before = _clock.Shift;
        _clock.Shift = TimeSpan.FromSeconds((Book.Shift += seconds) + Book.Ahead);
        _world.OnUndo(() => _clock.Shift = before);
    }

    internal void Appoint(Owner owner, int time, object what, long key)
    {
        var kind = StateFormat.NameOf(what.GetType());
        _world.Features.KeeperOf(kind);
        _world.Store.WriteAppointment(new(owner.Number, kind, key, Math.Max(time, _world.Now), StateFormat.Write(what)));
        _quietUntil = Math.Min(_quietUntil, time);
    }

    /// <summary>Begins the day of a role that was just made.</summary>
    internal void Begin(Role role)
    {
        role.Get<LastDay>().Day = Today;
        Array.ForEach(_world.Features.All, feature => feature.NewDay(role));
        Array.ForEach(_world.Features.All, feature => feature.NewWeek(role));
    }

    /// <summary>Begins the role's day and week, unless they have begun. True when a day began.</summary>
    internal bool Wake(Role role)
    {
        var hasBegun = false;
        return Turn(
            () => role.Get<LastDay>().Day, () => (hasBegun, role.Get<LastDay>().Day) = (true, Today), feature => feature.NewDay(role),
            feature => feature.NewWeek(role)) && hasBegun;
    }

    /// <summary>The player's client reads the counts of the day anew.</summary>
    internal static void Tell(Role role) => role.Push(CS_CMD.SC_LOGIC_CMD_CLEAR_END_PUSH, null);

    /// <summary>Does all that is due.</summary>
    internal void CatchUp()
    {
        var (jump, isAhead) = (_clock.Running - _seen, _clock.Shift > TimeSpan.Zero);
        _seen = _clock.Running;
        if (isAhead && jump.TotalSeconds > Week)
        {
            // A clock that was behind is set right.
            _world.Try("the clock", () => SetAhead(Math.Max(0, Book.Ahead - ((int)(jump.TotalSeconds / Week) * Week))));
        }
        var now = _clock.Present.ToUnixTimeSeconds();
        while (Math.Min(_quietUntil, StartOf(_lastDay + 1)) <= now && _clock.Running >= _pausedUntil)
        {
            var next = _world.Store.NextAppointment();
            _quietUntil = next?.Due ?? long.MaxValue;
            var dawn = StartOf(_lastDay + 1);
            if (Math.Min(_quietUntil, dawn) > now)
            {
                return;
            }
            _clock.Past = DateTimeOffset.FromUnixTimeSeconds(Math.Min(_quietUntil, dawn));
            var isDone = dawn <= _quietUntil ? BeginDay() : Keep(next!);
            _world.DoWhatFollows();
            _clock.Past = null;
            if (!isDone)
            {
                _pausedUntil = _clock.Running + s_pause;
            }
        }
    }

    private bool BeginDay()
    {
        if (!Turn(
            () => Book.LastDay, () => Book.LastDay = Today,
            feature => OpenZones().ForEach(feature.NewDay), feature => OpenZones().ForEach(feature.NewWeek)))
        {
            return false;
        }
        _lastDay = Today;
        _world.Online.ForEach(role =>
        {
            Wake(role);
            Tell(role);
        });
        return true;
    }

    /// <summary>Begins a day in one action. A feature that fails is left out of the next try, so that the others get their day.</summary>
    private bool Turn(Func<int> lastDay, Action note, Action<Feature> newDay, Action<Feature> newWeek)
    {
        var features = _world.Features.All.ToList();
        Feature? busy = null;
        while (!_world.Try("a new day", Begin))
        {
            if (busy == null || !features.Remove(busy))
            {
                return false;
            }
        }
        return true;

        void Begin()
        {
            busy = null;
            var before = lastDay();
            if (before >= Today)
            {
                return;
            }
            note();
            features.ForEach(feature => newDay(busy = feature));
            if (WeekOf(before) < WeekOf(Today))
            {
                features.ForEach(feature => newWeek(busy = feature));
            }
            busy = null;
        }
    }

    private bool Keep(Appointment due)
    {
        var owner = _world.Find(due.Owner) ?? (Owner)_world.ZoneOf((int)due.Owner);
        var error = _world.Do($"the appointment \"{due.Kind}\" of {owner}", () =>
        {
            _world.Store.RemoveAppointment(due.Owner, due.Kind, due.Key);
            var (type, keep) = _world.Features.KeeperOf(due.Kind);
            keep(owner, StateFormat.Read(due.Data, type));
        });
        return error == CS_ERRNO.COMMON_SUCCESS || (error != CS_ERRNO.ERRNO_CANT_SAVE && _world.Try("putting an appointment aside", () =>
        {
            _world.Store.RemoveAppointment(due.Owner, due.Kind, due.Key);
            _world.Store.PutAside(owner, due.Kind, due.Key, due.Data, _world.Now);
        }));
    }
}
