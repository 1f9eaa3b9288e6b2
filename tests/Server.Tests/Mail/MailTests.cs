namespace Server.Tests;

public sealed class MailTests
{
    private const int Parcel = 433002, Ore = 414101;

    [Fact]
    public void A_mailbox_that_overflows_shows_all_its_letters_in_turn()
    {
        const int News = 433003, Letters = 5000;
        using var server = new TestServer();
        var player = server.Join();
        player.With(role => role.World.Get<Mail>().Send(role, Parcel, [], [(Ore, 1)]));
        player.With(role => { for (var i = 0; i < Letters; i++) { role.World.Get<Mail>().Send(role, News, []); } });
        HashSet<long> seen = [];
        while (player.Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp!.mails.FindAll(letter => seen.Add(letter.mail_id)) is { Count: > 0 } news)
        {
            CSMailReadedReq all = new();
            all.mails.AddRange(news.Select(letter => new mailNode { id = letter.mail_id }));
            player.Do(CS_CMD.CS_LOGIC_CMD_MAIL_READED, new() { MailReadedReq = all });
        }
        Assert.InRange(seen.Count, Letters + 1, Letters + 3);
        Assert.Equal(1, player.Count(Ore));
    }

    [Fact]
    public void A_large_parcel_is_split_outlasts_the_server_and_is_taken_once()
    {
        using var server = new TestServer(isOnDisk: true);
        server.Join().With(role => role.World.Get<Mail>().Send(role, Parcel, [], Enumerable.Range(Ore, 7).Select(id => new Lot(id, 2))));
        server.Restart(isKilled: true);
        var player = server.Join();
        var letters = player.Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp!.mails.FindAll(letter => letter.textid == Parcel);
        Assert.Equal([5, 2], letters.Select(letter => letter.rewarditems.Count));

        CSMailReadedReq all = new();
        all.mails.AddRange(letters.Concat(letters).Select(letter => new mailNode { id = letter.mail_id }));
        player.Do(CS_CMD.CS_LOGIC_CMD_MAIL_READED, new() { MailReadedReq = new() { mail_id = letters[0].mail_id } });
        player.Do(CS_CMD.CS_LOGIC_CMD_MAIL_READED, new() { MailReadedReq = all });
        Assert.Equal((2, 2), (player.Count(Ore), player.Count(Ore + 6)));

        server.Skip(TimeSpan.FromDays(4));
        Assert.Equal(CS_ERRNO.ERRNO_MAIL_NO_THIS_MAIL, player.Try(CS_CMD.CS_LOGIC_CMD_MAIL_READED, new() { MailReadedReq = all }));
        Assert.NotEqual(CS_ERRNO.COMMON_SUCCESS, player.Try(CS_CMD.CS_LOGIC_CMD_GM_EXECUTE, new() { gmExecute = new() { cmd = "mail", args = "433001" } }));
    }
}
