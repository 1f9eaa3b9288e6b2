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
            room.Part<Contest>().AreEnemies = (one, other) => other.Role != role && one.Role.Id % 2 != other.Role.Id % 2;
            foreach (var soldier in soldiers)
            {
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
        Assert.All(falls, fall => Assert.NotEqual(fall.seq % 2, fall.killer_seq % 2));
        Assert.NotEmpty(watcher.Area.Heard(CS_CMD.SC_COMMON_REVIVE_PUSH));

        watcher.With(role => role.World.Get<Places>().Close(room));
        Assert.DoesNotContain(soldiers, soldier => soldier.IsOnline);
        Assert.Equal(soldiers, watcher.With(role => role.World.Get<Fighters>().Muster(role.Zone, 40, 30)));
    }
}
