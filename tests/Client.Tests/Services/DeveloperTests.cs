namespace Client.Tests;

public sealed class DeveloperTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void Players_find_no_door()
    {
        Enter("new");
        Press(Key.F12);
        Assert.Equal((null, null, false), (Showing("GM"), Showing("console_ui_window"), GMWindowWakeupListener.GMWindowWakeup));
    }

    [Fact]
    public void Buttons_and_typed_lines_reach_the_server()
    {
        Developer.IsOn = true;
        Enter("adept");
        Press("GM");
        Press("btn_day");
        Assert.True(_world.Server.Run(world => world.Now) > MadeUpTime.Start.AddDays(1).ToUnixTimeSeconds());
        Press(Key.Escape);

        Press(Key.F12);
        foreach (var (line, answer) in ((string, string)[])[("help map", "sends the hero"), ("nonsense 1", "help"), ("cli", "invalid client gm cmd")])
        {
            RawInput.Current.Type(line);
            Press(Key.Enter);
            Assert.Contains(answer, TextOf("console_ui_window/bg/text").Split($"> {line}\n")[1]);
        }
        Press(Key.F12);
        Until(() => Showing("console_ui_window") == null);
    }

    [Fact]
    public void A_week_passes_for_client_and_server_alike()
    {
        Enter("veteran");
        var mornings = 0;
        Action count = () => mornings++;
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, count);
        for (var day = 1; day <= 7; day++)
        {
            Skip(TimeSpan.FromDays(1));
            Until(() => mornings == day);
            // The next morning is planned a second later.
            _client.Frames(2, 1);
        }
        EventSys.Instance.RemoveHandleByEventType(Event.SysResetEvt5AM, count);
        Assert.Equal(MadeUpTime.Start.AddDays(7).Date, TimerSys.Instance.GetCurrentDate().Date);
        Assert.InRange(TimerSys.Instance.GetCurrentDateTime() - _world.Server.Run(world => world.Now), -1, 1);
        Assert.True(IsInTown && CNetSys.Instance.CheckConnected() && MapNetSys.Instance.CheckIsConnected());
    }
}
