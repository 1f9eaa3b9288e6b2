/*
 * Drives the shared TimerSys with frames of chosen length, so that due times are reached by
 * arithmetic and not by waiting. Small callbacks count or write letters, and the assertions
 * between frames show when they ran. Tests that move the server clock, its zone or the computer's
 * clock set them back at the end, as later tests use the same ones.
 */
namespace Client.Tests;

public sealed class TimerSysTests(ClientFixture client)
{
    private readonly TimerSys _timers = TimerSys.Instance;
    private int _calls;

    [Fact]
    public void Timers_fire_in_order_and_on_time()
    {
        var order = "";
        _timers.AddTimerEventByLeftTime(() => order += "a", 1);
        _timers.AddTimerEventByLeftTime(() => order += "b", 0);
        _timers.AddTimerEventByLeftTime(() => order += "c", 1);
        _timers.AddFrameEvtByLeftFrame(() => order += "f", 2);
        Assert.Equal("", order);
        // The three frames end at 0.4, 0.8 and 1.2 seconds. "b" has no delay but still waits for a
        // frame, "f" comes with the second frame, and "a" and "c" share a due time and keep the
        // order in which they were added.
        client.Frames(1, 0.4);
        Assert.Equal("b", order);
        client.Frames(1, 0.4);
        Assert.Equal("bf", order);
        client.Frames(1, 0.4);
        Assert.Equal("bfac", order);
    }

    [Fact]
    public void Repeating_timers_catch_up_one_call_a_frame()
    {
        var id = _timers.AddRepeatTimerEvent(Count, 1, -1, false);
        // Calls are due at 1, 2 and 3 seconds, yet one long frame makes a single call; the short
        // frames after it make the two still owed.
        client.Frames(1, 3.5);
        Assert.Equal(1, _calls);
        client.Frames(5, 0.001);
        Assert.Equal(3, _calls);
        _timers.RemoveTimerEvt(id);
        client.Frames(1, 5);
        Assert.Equal(3, _calls);
    }

    [Theory]
    [InlineData(3, true, 1, 3)]
    [InlineData(1, true, 1, 1)]
    [InlineData(0, false, 0, 0)]
    [InlineData(2, false, 0, 2)]
    public void Repeat_counts_include_the_call_made_at_once(int times, bool atOnce, int before, int after)
    {
        var id = _timers.AddRepeatTimerEvent(Count, 2, times, atOnce);
        Assert.Equal(before, _calls);
        // The id is 0 when no call is left to wait for, as with a single call made at once or a
        // count of zero.
        Assert.Equal(before == after, id == 0);
        client.Frames(6, 2);
        Assert.Equal(after, _calls);
    }

    [Fact]
    public void Failing_timer_ends_alone()
    {
        Logged.Expect("meant to fail");
        _timers.AddRepeatTimerEvent(
            () =>
            {
                _calls++;
                throw new InvalidOperationException("meant to fail");
            },
            1, -1, false);
        var others = 0;
        _timers.AddTimerEventByLeftTime(() => others++, 1);
        client.Frames(3, 1);
        // The timer would repeat without end, but throwing ends it after one call. The other
        // timer, due in the same frame, still runs.
        Assert.Equal((1, 1), (_calls, others));
    }

    [Fact]
    public void Names_replace_earlier_timers()
    {
        TimerInvokeMgr.Instance.Invoke(() => _calls += 100, 1, "name");
        TimerInvokeMgr.Instance.Invoke(Count, 1, "name");
        TimerInvokeMgr.Instance.InvokeRepeating(Count, 1, "");
        client.Frames(2, 1);
        // One call comes from the second "name" timer and two from the repeating one; had the
        // first "name" timer stayed, it would have added 100.
        Assert.Equal(3, _calls);
        TimerInvokeMgr.Instance.CancelInvoke();
        client.Frames(2, 1);
        Assert.Equal(3, _calls);
    }

    [Fact]
    public void Server_clock_follows_its_own_zone()
    {
        var zone = _timers.UTCZone;
        _timers.UTCZone = 8;
        var sixInTheMorning = new DateTimeOffset(2030, 5, 5, 6, 0, 0, TimeSpan.FromHours(8));
        _timers.UpdateCurrentDataTime(sixInTheMorning.ToUnixTimeMilliseconds(), false);
        Assert.Equal("06:00:00", _timers.GetCurrentTimeStr());
        Assert.Equal(0, _timers.GetCurrentWeekOfDay());
        // At six, today's 5:00 has gone: false gives tomorrow's, 23 hours on, and true gives
        // today's, an hour back.
        Assert.Equal(sixInTheMorning.AddHours(23).ToUnixTimeSeconds(), _timers.GetUtcTime(false, 5, 0, 0));
        Assert.Equal(sixInTheMorning.AddHours(-1).ToUnixTimeSeconds(), _timers.GetUtcTime(true, 5, 0, 0));
        _timers.UTCZone = zone;
        _timers.UpdateCurrentDataTime(client.Time.Now.ToUnixTimeMilliseconds(), true);
        _timers.Reset();
    }

    [Fact]
    public void Countdowns_never_go_below_zero()
    {
        var count = new TimeCount { Value = 10 };
        client.Frames(1, 4);
        Assert.Equal(6, count.Value, 3);
        client.Frames(1, 8);
        Assert.Equal(0, count.Value);

        var value = new TimeValue { Value = 3725 };
        Assert.Equal(("01:02:05", "02:05"), (value.ToString(), value.ToShortString()));
        client.Time.Now -= TimeSpan.FromDays(1);
        Assert.Equal(3725, value.Value);
        // The value runs down with the frames and not with the computer's clock, so the day taken
        // off above changes nothing.
        client.Frames(1, 5);
        Assert.Equal(3720, value.Value);
        client.Time.Now += TimeSpan.FromDays(1);
    }

    [Fact]
    public void Countdown_to_a_time_of_the_server_follows_its_clock()
    {
        var count = new TimeCount { IsServerTime = true, Value = 10 };
        // Moving the server clock on by 6000 milliseconds takes 6 of the 10 seconds.
        _timers.UpdateCurrentDataTime(_timers.GetCurrentDateMTimes() + 6000, false);
        Assert.Equal(4, count.Value, 1);
        _timers.UpdateCurrentDataTime(client.Time.Now.ToUnixTimeMilliseconds(), true);
        _timers.Reset();
    }

    private void Count() => _calls++;
}
