/*
 * Checks the commands of a game master as a player types them: what they change, how a refusal is
 * worded, and which accounts find a staged hero waiting. Peer.Gm fails the test on any error, so
 * the refusals go through Ask, which also gives the text.
 */
namespace Server.Tests;

public sealed class GmTests
{
    [Fact]
    public void Commands_are_listed_and_obeyed()
    {
        using var server = new TestServer();
        var player = server.Join();
        Assert.Contains("item <id> [count]: ", player.Gm("help"));
        player.Gm("LEVEL  30");
        player.Gm("item 100202 7");
        // A negative count takes away: 7 - 2 leaves the 5 checked below. The command before shows
        // that capitals and double spaces do no harm.
        player.Gm("item 100202 -2");
        player.Gm("map 113 1.5 -2");
        Assert.Equal("It is Thursday, 2027-01-07 04:30:00.", player.Gm("clock 4:30"));
        Assert.Equal((30, 5), (player.Heard(CS_CMD.CS_LOGIC_CMD_ROLE_LEVEL_CHANGE)[^1].roleLevelChange.level, player.Count(100202)));
        var order = player.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)[0].areaEnterNotify;
        // The command takes whole units and the order holds hundredths, so 1.5 becomes 150 and -2
        // becomes -200.
        Assert.Equal((113, 150, -200), (order.aid, order.pos.x, order.pos.z));
    }

    [Theory]
    [InlineData(false, "level", "30", "--developer")]
    [InlineData(true, "fly", "", "no command \"fly\"")]
    [InlineData(true, "level", "high", "level <level>")]
    [InlineData(true, "level", "3 4", "level <level>")]
    [InlineData(true, "level", "", "level <level>")]
    public void Refusal_says_why(bool isDeveloper, string command, string words, string why)
    {
        using var server = new TestServer(change: options => options with { IsDeveloper = isDeveloper });
        // The refusal has a body beside its error. A number that cannot be read, a word too many
        // and a word too few all bring the usage line.
        var answer = server.Join().Ask(CS_CMD.CS_LOGIC_CMD_GM_EXECUTE, new() { gmExecute = new() { cmd = command, args = words } });
        Assert.NotEqual(0, answer.head!.errno);
        Assert.Contains(why, answer.body!.gmExecute.text);
    }

    [Theory]
    [InlineData(true, "veteran", 60)]
    [InlineData(true, "adept", 30)]
    [InlineData(true, "adept-2", 30)]
    [InlineData(true, "Lu Bu", 0)]
    [InlineData(false, "veteran", 0)]
    public void Staged_heroes_wait_under_their_names(bool stagesHeroes, string account, int level)
    {
        using var server = new TestServer(change: options => options with { StagesHeroes = stagesHeroes });
        // The account is entered and left once, so the level is read at a second sign-in. A suffix
        // as in "adept-2" still gives the adept; 0 means that no hero was staged.
        new Peer(server.Server, account).Dispose();
        Assert.Equal(level, new Peer(server.Server, account).Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body!.accInfoRsp.level);
    }
}
