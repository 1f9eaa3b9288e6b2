/*
 * Shifts the computer's clock by hours after the hero has entered and checks that the game's clock
 * keeps to the server's.
 */
namespace Client.Tests;

public sealed class ServerClockTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void Setting_the_computers_clock_back_and_right_again_moves_the_game_by_nothing()
    {
        Enter("adept");
        var begin = _world.Server.Run(world => world.Now);
        // The shifts add up to zero: the clock is off by -1, 0, -30, -25 and 0 hours in turn.
        foreach (var hours in (int[])[-1, 1, -30, 5, 25])
        {
            _client.Time.Now += TimeSpan.FromHours(hours);
            _client.Frames(10);
            var now = _world.Server.Run(world => world.Now);
            Assert.InRange(TimerSys.Instance.GetCurrentDateTime() - now, -1, 1);
            Assert.InRange(now - begin, 0, 10);
        }
    }
}
