/*
 * Lets computer-led soldiers fight in an opened instance of map 113 and judges them by the pushes
 * that a joined hero hears. Soldiers come from Muster and are fielded into the room with a place
 * and orders, while the room's Contest part decides who may strike whom. The hero must be sent to
 * the room and then enter it before he hears anything of the fight.
 */
using System.Numerics;

namespace Server.Tests;

public sealed class FighterTests
{
    [Fact]
    public void Two_sides_seek_each_other_fall_and_rise_and_leave_with_their_room()
    {
        using var server = new TestServer();
        var watcher = server.Join("Lu Bu", StagedHero.Adept);
        var (room, soldiers) = watcher.With(role =>
        {
            var (fighters, room) = (role.World.Get<Fighters>(), role.World.Get<Places>().OpenInstance(role.Zone, 113));
            var soldiers = fighters.Muster(role.Zone, 40, 30);
            // Odd ids fight even ones. The watcher is ruled out as a target, so he can look on
            // without being hunted.
            room.Part<Contest>().AreEnemies = (one, other) => other.Role != role && one.Role.Id % 2 != other.Role.Id % 2;
            foreach (var soldier in soldiers)
            {
                // The id spreads the soldiers over x 0 to 19 and picks the side: 47 stands at x 7,
                // z -30, and 48 at x 8, z 30. Their common goal at the origin makes the two lines
                // meet.
                Possition camp = new(new Vector3(soldier.Id % 20, 0, soldier.Id % 2 == 0 ? 30 : -30), 0);
                fighters.Field(soldier, room, camp, new() { Goal = _ => Vector3.Zero, RiseAfter = 3, RiseAt = camp });
            }
            role.World.Get<Places>().Send(role, room, new());
            return (room, soldiers);
        });
        watcher.Enter(room.Id);
        server.Play(60);

        var falls = watcher.Area.Heard(CS_CMD.SC_AREA_CMD_OBJECT_DIE_PUSH).ConvertAll(push => push.diePush.list[0]);
        Assert.True(falls.Count > 10);
        // Whoever falls was felled by the other side; equal parity would mean a blow against a
        // comrade.
        Assert.All(falls, fall => Assert.NotEqual(fall.seq % 2, fall.killer_seq % 2));
        Assert.NotEmpty(watcher.Area.Heard(CS_CMD.SC_COMMON_REVIVE_PUSH));

        watcher.With(role => role.World.Get<Places>().Close(room));
        Assert.DoesNotContain(soldiers, soldier => soldier.IsOnline);
        // Closing the room must free the soldiers, so that the same call musters the very same
        // ones again.
        Assert.Equal(soldiers, watcher.With(role => role.World.Get<Fighters>().Muster(role.Zone, 40, 30)));
    }

    [Fact]
    public void What_guards_a_hero_guards_him_from_soldiers_too()
    {
        const int IronWall = 416015, Silenced = 416007;
        using var server = new TestServer();
        var hero = server.Join("Lu Bu", StagedHero.Adept);
        var (room, soldier) = hero.With(role =>
        {
            var (fighters, room) = (role.World.Get<Fighters>(), role.World.Get<Places>().OpenInstance(role.Zone, 113));
            var soldier = fighters.Muster(role.Zone, 1, 30)[0];
            (room.Part<Contest>().AreEnemies, room.Part<Contest>().IsBloodless) = ((_, _) => true, true);
            fighters.Field(soldier, room, new(new Vector3(2, 0, 0), 0), new());
            role.World.Get<Places>().Send(role, room, new());
            return (room, soldier);
        });
        hero.Enter(room.Id);

        // Adding zero changes no stat, so this round gives the measure for the guarded ones.
        var bare = Blows(0, 0);
        Assert.True(bare.Count(blow => blow > 0) > bare.Count * 0.8);
        // Guards are compared with the bare round by wide margins, because blows vary: dodge by
        // the number that hurt, the other two by the hardest blow.
        Assert.True(Blows(Stat.dodge, 1_000_000).Count(blow => blow > 0) < bare.Count * 0.3);
        Assert.InRange(Blows(Stat.toughness, 1_000_000).Max(), 1, bare.Max() * 0.2);
        Assert.InRange(Blows(Stat.alldmg_def_mul, 900).Max(), 1, bare.Max() * 0.2);

        hero.With(role => role.World.Get<Health>().Refill(role.World.Get<Places>().Require(role)));
        hero.Gm($"buff {IronWall}");
        var shielded = Blows(0, 0, 5);
        // The first blow must be swallowed whole, and the sum must stay below what as many average
        // bare blows would take.
        Assert.True(shielded.Count > 2 && shielded[0] == 0 && shielded.Sum() < shielded.Count * bare.Average());

        // So does the silence that his skills bring; one blow may be on its way.
        hero.With(role => role.World.Get<Buffs>().Start(role.World.Get<Places>().VisitorOf(soldier)!, Silenced, role.Id, 0));
        Assert.Empty(Blows(0, 0, 2).Skip(1));

        // Plays one round with a guard added and returns the harm of this soldier's blows. The
        // guard is taken off again and old pushes are cleared beforehand, so no round colours the
        // next.
        List<long> Blows(Stat guard, int amount, int seconds = 40)
        {
            hero.With(role => role.Attributes.Add(guard, amount));
            hero.Area.Pushes.Clear();
            server.Play(seconds);
            hero.With(role => role.Attributes.Add(guard, -amount));
            return [.. from push in hero.Area.Heard(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE_PUSH)
                       from attack in push.areaNormalAttackDamagePush.attackInfo where attack.attackerID == soldier.Id
                       from item in attack.attackItems from blow in item.damages select blow.hpChanged];
        }
    }
}
