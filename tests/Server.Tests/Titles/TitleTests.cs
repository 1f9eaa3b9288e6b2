/*
 * Plays titles through a player's own requests, from the claim to what bystanders see. Each test
 * builds its own world and signs players in with Join. One compares the error codes of claiming
 * and wearing; the other buys a title that lasts for days and moves the clock past its end.
 */
namespace Server.Tests;

public sealed class TitleTests
{
    private const int Captain = 428002, FamedHero = 428003, BaneOfBandits = 428019, Champion = 428022, Token = 428910;

    [Theory]
    [InlineData(Captain, (CS_ERRNO)0)]
    [InlineData(FamedHero, CS_ERRNO.ERRNO_TITLE_ACTIVE_CONDITION_FAILED)]
    [InlineData(BaneOfBandits, CS_ERRNO.ERRNO_TITLE_ACTIVE_CONDITION_FAILED)]
    [InlineData(Champion, CS_ERRNO.ERRNO_TITLE_ACTIVE_CONDITION_FAILED)]
    [InlineData(1, CS_ERRNO.COMMON_UNDEFINED)]
    public void Only_what_is_earned_is_given_and_worn(int id, CS_ERRNO error)
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        Assert.Equal(error, player.Try(CS_CMD.CS_LOGIC_CMD_TITLE_ACTIVE, new() { titleActiveReq = new() { id = id } }));
        // Wearing must succeed exactly when the claim just before it did, so a refused claim must
        // leave nothing to wear.
        Assert.Equal(error == 0, player.Try(CS_CMD.CS_LOGIC_CMD_TITLE_SET, new() { titleSetReq = new() { id = id } }) == 0);
        Assert.NotEqual(default, player.Try(CS_CMD.CS_LOGIC_CMD_TOUXIAN_ACTIVE, new() { touxianActiveReq = new() { id = 2 } }));
    }

    [Fact]
    public void Those_in_sight_see_a_title_come_and_run_out()
    {
        using var server = new TestServer();
        var (player, other) = (server.Join(), server.Join("Diao Chan"));
        player.Enter();
        other.Enter();
        server.Play(1);
        // Taken before the title, as the base for both the gain of 18 and the return to it
        // afterwards. Of 6 tokens one is left, so the title costs 5.
        var plain = player.With(role => role.Attributes.Fight);
        player.Gm($"item {Token} 6");
        player.Do(CS_CMD.CS_LOGIC_CMD_TITLE_ACTIVE, new() { titleActiveReq = new() { id = BaneOfBandits } });
        player.Do(CS_CMD.CS_LOGIC_CMD_TITLE_SET, new() { titleSetReq = new() { id = BaneOfBandits } });
        Assert.Equal((1, plain + 18), (player.Count(Token), player.With(role => role.Attributes.Fight)));

        server.Skip(TimeSpan.FromDays(7));
        // Covers the whole time since both entered: exactly two updates, one as the title is put
        // on and one with 0 as it runs out.
        Assert.Equal([BaneOfBandits, 0], other.Area.Heard(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO).Select(push => push.areaUpdateModelInfo.model.title));
        Assert.True(player.Do(CS_CMD.CS_LOGIC_CMD_TITLE_DATA).titleInfoRsp is { actived: [], current: 0, timeout: 1 });
        Assert.Equal(plain, player.With(role => role.Attributes.Fight));
    }
}
