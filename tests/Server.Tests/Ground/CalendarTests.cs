/*
 * Checks that appointments, days and weeks begin in order and only once, whether the clock runs
 * on, jumps or goes back, and whether the server is up or down. Each test starts a Trial server on
 * a Wednesday at 12:00 and moves its clock by Skip, Play or the pause of a Restart. Reminders and
 * new days leave lines in the Trial.Notes of the zone and of the role, and the tests compare
 * these. After a Restart a player has to Join again before its notes are read.
 */
namespace Server.Tests;

public sealed class CalendarTests
{
    [Theory]
    [InlineData("runs")]
    [InlineData("is killed")]
    [InlineData("is told to")]
    public void All_falls_due_in_order_and_once_while_the_server(string how)
    {
        using var server = Trial.Start(isOnDisk: true);
        var player = server.Join();
        player.With(role =>
        {
            var (zone, now) = (role.Zone, role.World.Now);
            // The farthest date is appointed first, so the order expected below can only come from
            // the due times. Next takes seconds of the day, here 20:00, and weekday 6 is Saturday.
            zone.Appoint(role.World.Calendar.Next(20 * 3600, weekday: 6), new Trial.Reminder("battle"), key: 1);
            zone.Appoint(now + 10, new Trial.Reminder("replaced"), key: 2);
            // An appointment of the same kind under the same key takes the place of the earlier
            // one, so "replaced" must not show up in the notes although it would be due first.
            zone.Appoint(now + 3600, new Trial.Reminder("first"), key: 2);
            zone.Appoint(now + 20, new Trial.Reminder("cancelled"), key: 3);
            zone.Cancel<Trial.Reminder>(3);
            // Leaves a fault instead of a note, and must not keep the later appointments from
            // falling due.
            zone.Appoint(now + 30, new Trial.Reminder("fail"), key: 4);
        });
        switch (how)
        {
            case "runs":
                player.Dispose();
                server.Skip(TimeSpan.FromDays(5));
                break;
            case "is killed":
                // All dates lie in the five days without a server, so the next start has to catch
                // up on them.
                server.Restart(isKilled: true, TimeSpan.FromDays(5));
                break;
            default:
                Assert.Equal("It is Monday, 2027-01-11 12:00:00.", player.Gm("clock 5d"));
                break;
        }
        // A kill without a pause: what has already rung must be known from the disk, or it would
        // be noted a second time.
        server.Restart(isKilled: true);
        player = server.Join();
        Assert.Equal(
            ["first Wed 13:00", "its heir Wed 13:01", "day Thu 05:00", "day Fri 05:00", "day Sat 05:00", "battle Sat 20:00", "day Sun 05:00", "day Mon 05:00",
                "week Mon 05:00"],
            player.With(role => role.Zone.Get<Trial.Notes>().Lines));
        // Who was away begins one day; who stayed, each.
        Assert.Equal(
            how == "is told to"
                ? ["day Thu 05:00", "day Fri 05:00", "day Sat 05:00", "day Sun 05:00", "day Mon 05:00", "week Mon 05:00"]
                : ["day Mon 12:00", "week Mon 12:00"],
            player.With(role => role.Get<Trial.Notes>().Lines[2..]));
        Assert.Contains("trial-reminder", Assert.Single(server.Faults));
        server.Faults.Clear();
    }

    /// <summary>First it is a year ahead, then right, then a year behind, then set right while the server runs.</summary>
    [Fact]
    public void Clock_that_was_wrong_once_stops_nothing()
    {
        using var server = Trial.Start(isOnDisk: true);
        server.Join();
        server.Restart(pause: TimeSpan.FromDays(364));
        server.Join();
        var last = server.Now;
        // 364 days are 52 whole weeks, so a turn changes neither weekday nor time of day. The
        // skips within a round add up to zero (1 - 1 - 8 + 8), so each turn starts from the same
        // hour.
        foreach (var turn in (int[])[-364, -364, 364])
        {
            if (turn > 0)
            {
                server.Skip(TimeSpan.FromDays(turn));
            }
            else
            {
                server.Restart(pause: TimeSpan.FromDays(turn));
            }
            // While the clock jumps by 364 days, the server's time may lose one day at most and
            // gain eight at most.
            Assert.InRange(server.Now - last, -Calendar.Day, 8 * Calendar.Day);
            Assert.Equal((3, 12 * 3600), server.Server.Run(world => (world.Calendar.Weekday, world.Calendar.TimeOfDay)));
            var player = server.Join();
            player.With(role => role.Appoint(role.World.Now + 60, new Trial.Reminder("soon")));
            var days = player.With(role => role.Get<Trial.Notes>().Lines.Count);
            server.Skip(TimeSpan.FromDays(1));
            Assert.True(player.With(role => role.Get<Trial.Notes>().Lines.Count) > days);
            server.Skip(TimeSpan.FromDays(-1));
            last = server.Now;
            server.Skip(TimeSpan.FromDays(-8));
            server.Skip(TimeSpan.FromDays(8));
            Assert.Equal(last, server.Now);
        }
    }

    [Fact]
    public void Clock_that_is_set_back_while_the_server_runs_holds_nothing_up()
    {
        using var server = Trial.Start();
        var (turns, player, begin) = (0, server.Join(), server.Now);
        server.Server.Run(world => world.Every(TimeSpan.FromSeconds(1), () => turns++));
        // Due at second 3, after the jump back: it would come an hour late if it waited for the
        // clock to catch up.
        player.With(role => role.Appoint(role.World.Now + 3, new Trial.Reminder("soon")));
        server.Play(2);
        server.Skip(TimeSpan.FromHours(-1));
        server.Play(2);
        Assert.Contains(player.With(role => role.Get<Trial.Notes>().Lines), line => line.StartsWith("soon"));
        server.Skip(TimeSpan.FromHours(1));
        server.Play(2);
        // Two seconds were played three times. Neither jump counts as time passed, so timer and
        // world both stand at 6.
        Assert.Equal((6, 6), (turns, server.Server.Run(world => world.Now) - begin));
    }

    [Fact]
    public void Clock_that_goes_back_begins_no_day_twice()
    {
        using var server = Trial.Start(isOnDisk: true);
        server.Join();
        server.Skip(TimeSpan.FromDays(1));
        server.Restart(pause: TimeSpan.FromDays(-1));
        var player = server.Join();
        server.Skip(TimeSpan.FromDays(1));
        // Thursday 05:00 was passed twice, but the zone has one line for it, and the role has one
        // besides the two from its first day.
        Assert.Equal((1, 3), player.With(role => (role.Zone.Get<Trial.Notes>().Lines.Count, role.Get<Trial.Notes>().Lines.Count)));
    }
}
