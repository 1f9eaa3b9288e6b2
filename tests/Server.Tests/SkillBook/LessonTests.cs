namespace Server.Tests;

public sealed class LessonTests
{
    private const int First = 910100, Second = 910200, Patrons = 910800, Peerless = 910900, OfTheStaff = 920100, ManualPage = 420001;

    [Theory]
    [InlineData(4, First, 0)]
    [InlineData(1, First, First)]
    [InlineData(1, OfTheStaff, 0)]
    [InlineData(1, Patrons, 0)]
    [InlineData(1, Peerless, 0)]
    public void Keys_that_cannot_be_are_refused(int plan, int first, int second)
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        Assert.Equal((CS_ERRNO)0, Lay(1, Second, First));
        Assert.NotEqual((CS_ERRNO)0, Lay(plan, first, second));
        Assert.Equal([Second, First, 0, 0], player.With(role => role.Get<Skills>().Keys[0].skillId.ToArray()));

        CS_ERRNO Lay(int way, int one, int two) =>
            player.Try(CS_CMD.CS_LOGIC_CMD_SKILL_KEY_CHANGE,
                new() { SkillKeyChange = new() { type = 1, way = 1, change_way = way, skillId = { one, two, 0, 0 } } });
    }

    [Fact]
    public void Nothing_is_taught_without_its_price()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        player.With(role => role.Take(Items.Gold, role.Count(Items.Gold) - 10));
        var before = State();
        Assert.All(
            [
                player.Try(CS_CMD.CS_LOGIC_CMD_SKILL_LEVUP, new() { LevUpSkillRep = new() { ids = { First }, lev = 0 } }),
                player.Try(CS_CMD.CS_LOGIC_CMD_SKILL_ADV, new() { AdvSkillRep = new() { id = First } }),
                player.Try(CS_CMD.CS_LOGIC_CMD_SKILL_ACTIVE_VIP, new() { skillActiveVip = new() { type = 1, skill_id = Patrons } }),
            ],
            error => Assert.NotEqual((CS_ERRNO)0, error));
        Assert.Equal(before, State());

        (int, long) State() => player.With(role => (role.Get<Skills>().Learnt.Sum(skill => skill.lev + skill.adv), role.Count(ManualPage)));
    }

    [Fact]
    public void A_skill_rises_one_level_each_time_that_it_is_named_but_never_above_the_heros()
    {
        using var server = new TestServer();
        var player = server.Join("Lu Bu", StagedHero.Adept);
        var (level, top) = player.With(role => (role.Get<Skills>().Learnt.Find(skill => skill.id == First)!.lev, role.Level));
        Assert.Equal((CS_ERRNO.ERRNO_LEVEL_LESS, level), Raise(top));
        Assert.Equal((CS_ERRNO.COMMON_SUCCESS, level + 3), Raise(3));

        (CS_ERRNO, int) Raise(int times)
        {
            CSLevupSkillReq wish = new() { lev = 1 };
            wish.ids.AddRange(Enumerable.Repeat(First, times));
            return (player.Try(CS_CMD.CS_LOGIC_CMD_SKILL_LEVUP, new() { LevUpSkillRep = wish }),
                player.With(role => role.Get<Skills>().Learnt.Find(skill => skill.id == First)!.lev));
        }
    }

    [Fact]
    public void Skill_points_of_old_manuals_become_pages_once()
    {
        const int SkillPoint = 110000, PagesAPoint = 10;
        using var server = new TestServer();
        var player = server.Join(hero: StagedHero.Adept);
        player.Gm($"item {SkillPoint} 4");
        var pages = player.Count(ManualPage);
        for (var visit = 0; visit < 2; visit++)
        {
            player = server.Join();
            Assert.Equal((0, pages + (4 * PagesAPoint)), (player.Count(SkillPoint), player.Count(ManualPage)));
        }
    }
}
