/*
 * Follows one player through binding a new phone number, where each code comes by mail and every
 * refusal has its own error. The steps hang on the clock and on each other: Fresh succeeds only
 * when a minute has passed since the last code.
 */
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class PhoneTests
{
    private const string Old = "55500001234", New = "55500009876";

    [Fact]
    public void Only_a_fresh_code_and_the_old_number_bind_a_new_one()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        Assert.Equal(ERROR_COLLECT_PHONE_NUMBER_ERROR, Ask("12a4567890", Old));
        Assert.Equal(ERROR_COLLECT_PHONE_OLD_PHONE_ERROR, Ask(New, New));

        // Works at once, so the two refused requests above have not started the minute of waiting.
        var code = Fresh();
        Assert.Equal(ERROR_COLLECT_PHONE_WAIT_ONE_MINUTE, Ask(New, Old));
        server.Skip(TimeSpan.FromMinutes(10));
        Assert.Equal(ERROR_COLLECT_PHONE_IDENRITY_CODE_TIME_OUT, Bind(code, New));

        code = Fresh();
        // Five wrong tries use the code up, and the right code with another number counts as one.
        // After them even the right pair is answered as timed out.
        Assert.All([Bind("", New), Bind("x", New), Bind("x", New), Bind("x", New), Bind(code, "55500000000")],
            error => Assert.Equal(ERROR_COLLECT_PHONE_IDENTITY_CODE_ERROR, error));
        Assert.Equal(ERROR_COLLECT_PHONE_IDENRITY_CODE_TIME_OUT, Bind(code, New));

        server.Skip(TimeSpan.FromMinutes(1));
        code = Fresh();
        // The first call binds and spends the code, so the same call fails the second time.
        Assert.Equal((COMMON_SUCCESS, ERROR_COLLECT_PHONE_IDENTITY_CODE_ERROR), (Bind(code, New), Bind(code, New)));
        Assert.DoesNotContain(New, server.Dump());

        CS_ERRNO Ask(string number, string old) =>
            player.Try(CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_REQ_CODE, new() { collectPhoneReqCode = new() { phone_number = number, old_phone = old } });

        CS_ERRNO Bind(string digits, string number) =>
            player.Try(CS_CMD.CS_LOGIC_CMD_COLLECT_PHONE_VALIDATE,
                new() { collectPhoneValidate = new() { identity_code = digits, phone_number = number, old_phone = Old } });

        string Fresh()
        {
            Assert.Equal(COMMON_SUCCESS, Ask(New, Old));
            // Pushes keeps the older letters too, so the last one must be taken to get the newest
            // code.
            return player.Pushes.Last(push => push.body?.MailNewMailRsp != null).body!.MailNewMailRsp!.new_mailinfo!.str_list[0];
        }
    }
}
