namespace Server.Tests;

public sealed class FieldMonsterTests : IDisposable
{
    private const int Town = 112, Fields = 113, Boar = 417201, Deserter = 417246, Marksman = 417255;

    private readonly TestServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_kill_counts_once_and_only_for_a_living_monster_of_the_killers_map()
    {
        Peer first = _server.Join("Lu Bu"), second = _server.Join("Ma Chao"), far = _server.Join("Xu Chu");
        var boar = Enter(first, Fields).Single(monster => monster.id == Boar);
        Enter(second, Fields);
        Enter(far, Town);

        Assert.False(Pays(far, Boar, boar.seq));
        Assert.False(Pays(first, Boar, boar.seq + 1000));
        Assert.False(Pays(first, 7, boar.seq));
        Assert.True(Pays(first, Boar, boar.seq));
        Assert.False(Pays(second, Boar, boar.seq));
        Assert.False(Pays(first, Boar, boar.seq));
        Assert.Equal(first.Id, second.Area.Heard(CS_CMD.SC_AREA_CMD_RTMONSTER_FINISH_PUSH).Single().areaRTmonsterFinishPush!.killer);
        Assert.DoesNotContain(Enter(far, Fields), monster => monster.id == Boar);

        _server.Play(21);
        var next = second.Area.Heard(CS_CMD.SC_AREA_CMD_RTMONSTER_REFRESH_PUSH).Single().RTmonsterList!.info.Single();
        Assert.False(Pays(second, Boar, boar.seq));
        Assert.True(Pays(second, Boar, next.seq));
    }

    /// <summary>They come back for ever, and Auto fells them while the player sleeps.</summary>
    [Theory]
    [InlineData(30, Deserter)]
    [InlineData(40, Deserter)]
    [InlineData(50, Deserter)]
    [InlineData(59, Deserter)]
    [InlineData(100, Marksman)]
    public void A_minute_among_monsters_pays_less_than_a_bounty(int level, int foe)
    {
        const int KillsInMinute = 13, Bounty = 5;
        var hero = _server.Join("Lu Bu");
        hero.Gm($"level {level}");
        var seq = Enter(hero, Fields).Single(monster => monster.id == foe).seq;
        // Who has nothing left to learn gets gold.
        long Earned() => hero.With(role => level < 100 ? role.Get<Hero>().Experience : role.Count(Items.Gold));
        var before = Earned();
        Beat(hero, foe, seq);
        var bounty = TestServer.Tables.Find<ResLevelReward>(new ResLevelRewardID { type = Bounty, level = level })!.item[0].num;
        Assert.InRange(KillsInMinute * (Earned() - before), bounty / 5, bounty * 4 / 5);
    }

    private static List<RTmonster> Enter(Peer player, int map) =>
        player.Area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = map, pos = new() { z = -6000 } } }).RTmonsterList?.info ?? [];

    private static void Beat(Peer player, int id, long seq) =>
        player.Area.Ask(CS_CMD.CS_AREA_CMD_RTMONSTER_FINISH, new() { areaRTmonsterFinishReq = new() { type = 2, id = id, seq = seq } });

    private static bool Pays(Peer player, int id, long seq)
    {
        (long Gold, int Experience) Wealth() => player.With(role => (role.Count(Items.Gold), role.Get<Hero>().Experience));
        var before = Wealth();
        Beat(player, id, seq);
        Assert.Equal(Wealth().Gold > before.Gold, Wealth().Experience > before.Experience);
        return Wealth() != before;
    }
}
