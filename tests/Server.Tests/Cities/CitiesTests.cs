namespace Server.Tests;

public sealed class CitiesTests
{
    private const int Fort = 113, OtherFort = 114, Town = 112, Price = 1000, ResultLetter = 437501, DailyLetter = 437502, LordOfTheCity = 428024;

    private static long FundsOf(Peer hero) => hero.With(role => Guilds.Of(role)!.Funds);

    private static int GuildOf(Peer hero) => hero.With(Guilds.IdOf);

    private static CS_ERRNO Declare(Peer hero, int city) =>
        hero.Try(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR, new() { cityBattleDeclareWar = new() { city_id = city } });

    private static CityInfo Look(Peer hero, int city) =>
        hero.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_CITY_INFO, new() { cityBattleCityDetailReq = new() { city_id = city } }).cityBattleCityDetailRsp;

    private static int LettersOf(Peer hero, int template) =>
        hero.Do(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp.mails.Count(letter => letter.textid == template);

    private static SCPackageBody Enter(Peer hero, int city)
    {
        var answer = hero.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ, new() { cityBattleReq = new() { city_id = city } });
        return hero.Area.Do(CS_CMD.CS_AREA_CMD_CITY_BATTLE_ENTER,
            new() { areaEnter = new() { aid = answer.areaEnterNotify.aid, pos = answer.areaEnterNotify.pos } });
    }

    private static void Strike(Peer hero, long target, long harm)
    {
        AttackItemInfo item = new() { skill = new(), damages = { new DamageInfo { targetRid = target, hpChanged = harm } } };
        hero.Area.Do(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
            new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = hero.Id, attackItems = { item } } } } });
    }

    [Fact]
    public void A_declaration_is_judged_charged_once_and_can_be_taken_back()
    {
        using var server = new TestServer();
        var (leader, member) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xu Chu", StagedHero.Adept));
        Assert.Equal(CS_ERRNO.ERROR_GUILD_HAVE_NO_GUILD, Declare(member, Fort));
        member.With(role => role.World.Get<Guilds>()
            .Add(role.World.Find(leader.Id) is { } chief ? Guilds.Of(chief)! : throw new InvalidOperationException(), role));
        Assert.Equal(CS_ERRNO.ERROR_GUILD_DECLARE_WAR_JOB_IS_LESS, Declare(member, Fort));
        Assert.Equal(CS_ERRNO.ERROR_CITY_DECLARED_WAR_ROUTES_IS_FALSE, Declare(leader, Town));

        var before = FundsOf(leader);
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Declare(leader, Fort));
        Assert.Equal(CS_ERRNO.ERRNO_CITY_BATTLE_CITY_IS_DECLARED, Declare(leader, OtherFort));
        Assert.Equal(before - Price, FundsOf(leader));
        leader.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR_CANCEL);
        Assert.Equal(CS_ERRNO.ERRNO_CITY_BATTLE_CITY_IS_CANCEL_DECLARED, leader.Try(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR_CANCEL));
        Assert.Equal(before, FundsOf(leader));
        leader.With(role => Guilds.Of(role)!.Funds = Price - 1);
        Assert.Equal(CS_ERRNO.ERROR_GUILD_DECLARE_WAR_MONEY_IS_LESS, Declare(leader, Fort));
        Assert.Empty(Look(leader, Fort).attackers);
    }

    [Fact]
    public void The_owner_hears_of_a_war_and_residents_leave_two_places_at_each_city()
    {
        using var server = new TestServer();
        var (owner, friend, other) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Liu Bei", StagedHero.Veteran),
            server.Join("Sun Quan", StagedHero.Veteran));
        owner.Gm("residents");
        owner.Gm("guilds");
        for (var day = 0; day < 5; day++)
        {
            server.Skip(TimeSpan.FromDays(1));
        }
        owner.With(role => Cities.Of(role.Zone, Fort).Holders = [new() { id = Guilds.IdOf(role), name = "Wei" }]);
        Assert.Equal([CS_ERRNO.COMMON_SUCCESS, CS_ERRNO.COMMON_SUCCESS], new[] { friend, other }.Select(hero => Declare(hero, Fort)));
        Assert.Equal([GuildEvent.WarSuffered], LogOf(friend));

        // He hears as well that one has thought better of it, and only of where that ended.
        for (var time = 0; time < 2; time++)
        {
            other.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_DECLARE_WAR_CANCEL);
            Assert.Equal([GuildEvent.CityWarWithdrawn], LogOf(other));
            Declare(other, Fort);
            Assert.Equal([GuildEvent.WarSuffered], LogOf(other));
        }

        IEnumerable<GuildEvent> LogOf(Peer rival)
        {
            var name = rival.With(role => Guilds.Of(role)!.Name);
            return owner.Do(CS_CMD.CS_LOGIC_CMD_GUILD_READ_LOG).guildReadLogRsp.logs.FindAll(line => line.names is [var guild, _] && guild == name)
                .Select(line => (GuildEvent)line.op);
        }
    }

    [Fact]
    public void Who_takes_the_totems_has_the_city_and_everybody_is_paid_once()
    {
        using var server = new TestServer(isOnDisk: true);
        var (red, blue, stranger, green) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Liu Bei", StagedHero.Veteran),
            server.Join("Sun Quan", StagedHero.Veteran), server.Join("Zhang Lu", StagedHero.Veteran));
        Array.ForEach([red, blue, green], hero => Declare(hero, Fort));
        Assert.Equal(CS_ERRNO.ERRNO_CITY_BATTLE_NOT_OPEN, red.Try(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ, new() { cityBattleReq = new() { city_id = Fort } }));
        red.Gm("cities");
        server.Skip(TimeSpan.FromSeconds(4));
        Assert.Equal(CS_ERRNO.ERRNO_CITY_BATTLE_ENTER_FORBIDDEN,
            stranger.Try(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ, new() { cityBattleReq = new() { city_id = Fort } }));
        Assert.Equal(CS_ERRNO.ERRNO_CITY_BATTLE_DECLARE_WAR_FORBIDDEN, Declare(stranger, Fort));
        Assert.Equal([1, 2, 3], new[] { red, blue, green }.Select(hero =>
            hero.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ, new() { cityBattleReq = new() { city_id = Fort } }).CityBattleStartUserInfo.camp));
        var totem = Enter(red, Fort).AImonsterList.info[0].seq;
        Enter(blue, Fort);
        long OwnerOf(int type) => red.Area.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_POINT_CLEARING).CityBattlePointInfo.totem_owner[type].gid;

        // Nobody strikes while the guilds gather.
        Strike(red, totem, int.MaxValue);
        Assert.Equal(0, OwnerOf(0));
        red.Gm("cities");
        server.Play(7);
        Strike(red, totem, int.MaxValue);
        server.Play(4);
        Assert.Equal(GuildOf(red), OwnerOf(0));
        Assert.Equal(GuildOf(red), blue.Area.Heard(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH)[^1].AImonsterList.info[0].owner.gid);
        // Nor in the camps.
        Strike(blue, red.Id, int.MaxValue);
        Array.ForEach([red, blue], hero => hero.Area.Do(CS_CMD.CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = new() { z = 1000 } } }));
        Strike(blue, red.Id, int.MaxValue);
        var status = red.Heard(CS_CMD.SC_LOGIC_CMD_CITY_BATTLE_STATUS_PUSH)[^1].CityBattleStatusPush;
        Assert.True(status.rank[0].gid == GuildOf(red) && status.point == 30 && status.rank[0].guild_score > status.point);

        // Who was thrown out finds his points.
        var point = blue.Do(CS_CMD.CS_LOGIC_CMD_CITY_BATTLE_MAP_REQ, new() { cityBattleReq = new() { city_id = Fort } }).CityBattleStartUserInfo.point;
        Assert.Equal(10, point);
        red.Gm("cities");
        server.Play(5);
        var result = Assert.Single(red.Heard(CS_CMD.SC_LOGIC_CMD_CITY_BATTLE_CLEARING_PANEL)).CityBattleClearingInfo;
        Assert.Equal((GuildOf(red), 0), (result.owner, result.old_city_owner));
        Assert.Equal(GuildOf(red), (int)Look(red, Fort).owner.id);
        Assert.Equal([true, false], new[] { red, blue }.Select(hero => hero.With(role => role.Get<Honours>().Titles.ContainsKey(LordOfTheCity))));
        red.With(role => Guilds.Of(role)!.Name = "Wei");
        Assert.Equal("Wei", Look(red, Fort).owner.name);

        server.Restart(isKilled: true);
        (red, blue) = (server.Join("Cao Cao"), server.Join("Liu Bei"));
        Assert.Equal((1, 1), (LettersOf(red, ResultLetter), LettersOf(blue, ResultLetter)));
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal((1, 0), (LettersOf(red, DailyLetter), LettersOf(blue, DailyLetter)));
    }
}
