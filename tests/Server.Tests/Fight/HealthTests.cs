/*
 * Follows a hero's health through growth, closed games, dungeons, levels played alone and death.
 * Tests set it directly through Health.Set or by a blow, break the connection or restart the
 * server, and then read the health shown in the reply to the next Enter. A hero's logic connection
 * and his area connection can end separately, and several tests depend on which one is closed.
 * Where a restart is involved, the server keeps its data on disk.
 */
namespace Server.Tests;

public sealed class HealthTests
{
    private const int Diamonds = 100030;

    [Fact]
    public void Whoever_grows_stays_unhurt_in_his_own_eyes()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        hero.Enter();
        hero.Gm("mount 105");
        var health = Assert.Single(Assert.Single(hero.Area.Heard(CS_CMD.SC_AREA_CMD_BLOOD_CHANGE_PUSH)).bloodChangePush.info);
        // The push must already carry the maximum that the mount has raised, not the health he had
        // before.
        Assert.Equal((hero.Id, hero.With(role => role.Attributes[Stat.max_hp])), (health.seq, health.hp));
    }

    [Theory]
    [InlineData(30, true), InlineData(130, false)]
    public void Who_closes_his_game_in_a_fight_comes_back_hurt_for_a_while(int seconds, bool isHurt)
    {
        using var server = new TestServer(isOnDisk: true);
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        hero.Enter(113);
        hero.With(role => role.World.Get<Health>().Set(role.World.Get<Places>().Require(role), 7, 0));
        server.Restart(pause: TimeSpan.FromSeconds(seconds));
        hero = server.Join("Lu Bu");
        var seen = hero.Enter(113)[0].areaInfo.m_currentHP;
        Assert.Equal(isHurt ? 7 : hero.With(role => role.Attributes[Stat.max_hp]), seen);
        // Going to another map and back ends the hurt in either case.
        hero.Enter();
        Assert.Equal(hero.With(role => role.Attributes[Stat.max_hp]), hero.Enter(113)[0].areaInfo.m_currentHP);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(7)]
    public void Who_closes_his_game_in_a_dungeon_is_well_at_home_and_comes_back_to_it_as_he_was(int health)
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        hero.Enter();
        hero.Gm("teamdungeon");
        GoIn(hero.Area);
        SetHealth(health);
        // Closes the whole game, not just the area connection, and twenty seconds pass before he
        // joins again.
        hero.Dispose();
        server.Play(20);
        hero = server.Join("Lu Bu");
        Assert.Equal(hero.With(role => role.Attributes[Stat.max_hp]), hero.Enter()[0].areaInfo.m_currentHP);
        // Wherever he is before he says that he goes back, and whatever befalls him there.
        hero.Enter(113);
        // This 9 belongs to the field outside. It must not overwrite the health kept for the
        // dungeon, which is checked after the reconnection.
        SetHealth(9);
        hero.Area.Dispose();
        using Peer area = new(server.Server, "Lu Bu", isArea: true, isReconnect: true);
        area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 113, pos = new() } });
        Assert.Equal(health, GoIn(area));
        // Who left the dungeon dead must be told so once more on return; with 7 left no death is
        // pushed.
        Assert.Equal(health == 0 ? 1 : 0, area.Heard(CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH).Count);
        // Who leaves it by himself takes nothing of it along.
        area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 112, pos = new() } });
        hero.Gm("teamdungeon");
        Assert.NotEqual(health, GoIn(area));

        void SetHealth(int left) => hero.With(role => role.World.Get<Health>().Set(role.World.Get<Places>().Require(role), left, 0));

        // Takes the place from the last enter notice, so the "teamdungeon" command has to come
        // first. Returns the health shown for the first unit in the reply.
        long GoIn(Peer area) => area.Do(CS_CMD.CS_AREA_CMD_TPWORLD_ENTER, new()
        {
            areaEnter = new() { aid = 418401, pos = hero.Heard(CS_CMD.SC_AREA_CMD_ENTER_NOTIFY)[^1].areaEnterNotify.pos },
        }).battleEnter.units[0].areaInfo.m_currentHP;
    }

    [Fact]
    public void Who_closes_his_game_instead_of_rising_finds_himself_at_the_gate()
    {
        using var server = new TestServer(isOnDisk: true);
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        hero.Enter(113, x: -3500);
        hero.Gm("die");
        server.Restart();
        hero = server.Join("Lu Bu");
        // Read before he enters a map, so it is the place that the server chose for him and not
        // one he sent himself.
        var place = hero.With(role => role.Get<Hero>().Position);
        Assert.Equal(hero.With(role => role.World.Get<Revivals>().GateOf(role.World.Tables.Find<ResSceneMap>(113)!)!.z), place.z);
        Assert.NotEqual(0, hero.Enter(113, place.x, place.z)[0].areaInfo.m_currentHP);
    }

    [Fact]
    public void Who_has_played_a_level_alone_comes_back_unhurt()
    {
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        hero.Enter(113);
        hero.With(role => role.World.Get<Health>().Set(role.World.Get<Places>().Require(role), 7, 0));
        // His client leaves the area server for so long.
        hero.Area.Dispose();
        server.Play(1);
        // Makes sure that the world has let go of his body; otherwise the new connection might
        // just find the hurt one still standing there.
        Assert.Null(hero.With(role => role.World.Get<Places>().VisitorOf(role)));
        using Peer area = new(server.Server, "Lu Bu", isArea: true) { Id = hero.Id };
        var back = area.Do(CS_CMD.CS_AREA_CMD_ENTER, new() { areaEnter = new() { aid = 113, pos = new() } });
        Assert.Equal(hero.With(role => role.Attributes[Stat.max_hp]), back.battleEnter.units[0].areaInfo.m_currentHP);
    }

    [Fact]
    public void Only_the_living_strike_only_those_in_sight_and_a_revival_is_paid_once()
    {
        using var server = new TestServer();
        var (one, other) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Cao Cao", StagedHero.Veteran));
        // Both need this mode, or their blows would be refused for peace and not for death or
        // distance.
        Array.ForEach([one, other], hero => hero.Do(CS_CMD.CS_LOGIC_CMD_WILD_PVP_CHANGE_MODE, new() { wildPvpChangeMode = new() { mode = 1 } }));
        one.Enter(113, x: -3500);
        other.Enter(113, x: 3500);
        // The two stand 7000 apart here; from 100 apart the same blow kills.
        Assert.False(Fells(one, other));
        other.Enter(113, x: -3400);
        var diamonds = other.Count(Diamonds);
        // These are sums since the count above, not single prices: the first revival is free, the
        // second costs 10 and the third 20, which makes 30.
        foreach (var price in (int[])[0, 10, 30])
        {
            Assert.True(Fells(one, other));
            Assert.False(Fells(other, one));
            // The second request finds him alive, is refused and must not be charged; the next
            // line would show it.
            Assert.Equal((default(CS_ERRNO), CS_ERRNO.ERRNO_NOT_DEADED), (Revive(), Revive()));
            Assert.Equal(diamonds - price, other.Count(Diamonds));
        }
        Assert.True(Fells(one, other));
        Revive(way: 0);
        // Way 0 lets him rise elsewhere, whereas the paid way is not checked for place.
        Assert.True(other.With(role => role.World.Get<Places>().Require(role).DistanceTo(new() { x = -3400 })) > 20);

        CS_ERRNO Revive(int way = 1) => other.Try(CS_CMD.CS_LOGIC_CMD_REVIVE, new() { reviveReq = new() { maptype = 1, revivetype = way } });

        // Sends a deadly blow and looks at the target afterwards. The reply is ignored, since a
        // refused blow is an expected outcome here.
        bool Fells(Peer attacker, Peer target)
        {
            AttackItemInfo item = new() { skill = new(), damages = { new() { targetRid = target.Id, hpChanged = int.MaxValue } } };
            attacker.Area.Try(
                CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
                new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = attacker.Id, attackItems = { item } } } } });
            return target.With(role => Health.IsDead(role.World.Get<Places>().Require(role)));
        }
    }
}
