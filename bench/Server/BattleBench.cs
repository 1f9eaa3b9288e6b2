/*
 * Measures the server's work for a battle without a client. Setup stages a hero, musters forty
 * soldiers and opens the battle; Step then moves the hand-driven clock on by 100 ms and lets the
 * server catch up. Setup uses the same Step to warm the battle up, so measurement begins in the
 * midst of the fighting.
 */
using BenchmarkDotNet.Attributes;
using Protocol;
using Server;
using tarvo;

namespace Bench;

/// <summary>A tenth of a second of a battle of Jing: forty soldiers march, seek, strike, fall and rise. Should stay below 2 ms.</summary>
[MemoryDiagnoser]
public class BattleBench
{
    private readonly Clock _clock = new();
    private GameServer _server = null!;
    private Battle _battle = null!;

    [GlobalSetup]
    public void Setup()
    {
        _server = new(new()
        {
            Tables = new TableFolder(Path.GetFullPath(Path.Combine("build", "content"))),
            Time = _clock,
            IsStepped = true,
            IsDeveloper = true
        });
        var id = _server.Stage(StagedHero.Veteran, "Lu Bu");
        _server.Run(world =>
        {
            var soldiers = world.Get<Fighters>().Muster(world.Find(id)!.Zone, 40, 60);
            // Sides alternate by index, which puts twenty soldiers on side 1 and twenty on side 2.
            _battle = world.Get<Battles>().Open(world.Find(id)!.Zone, 310, 0, 1, 1_000_000, soldiers.Select((soldier, index) => (soldier, 1 + (index % 2))));
        });
        // 300 steps of 100 ms are 30 s of battle.
        for (var i = 0; i < 300; i++)
        {
            Step();
        }
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        Console.WriteLine($"{_battle.Fighters.Sum(fighter => fighter.Kills)} kills in {_battle.Room.Time:0} s");
        _server.Dispose();
    }

    [Benchmark]
    public void Step()
    {
        _clock.Now += TimeSpan.FromMilliseconds(100);
        _server.Step();
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2027, 1, 6, 4, 0, 0, TimeSpan.Zero);

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
