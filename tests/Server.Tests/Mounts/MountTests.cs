using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class MountTests
{
    private const int Horse = 101, Ox = 105, Trial = 107, Fodder = 426010;

    [Fact]
    public void Every_way_of_getting_off_takes_the_speed_back_and_is_seen()
    {
        using var server = new TestServer();
        var (rider, watcher) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Diao Chan"));
        Action[] ways =
        [
            () => rider.Do(CS_LOGIC_CMD_MOUNT_DOWN),
            () => rider.With(role => role.World.Get<Health>().Set(role.World.Get<Places>().Require(role), 0, 0)),
            () => rider.With(role => role.World.Tell(new LevelStarted(role, enPworldMapType.enPworldMapType_SingleFuben, 1))),
        ];
        foreach (var getOff in ways)
        {
            rider.Try(CS_LOGIC_CMD_REVIVE, new() { reviveReq = new() { maptype = 1, revivetype = 1 } });
            rider.Enter();
            rider.Do(CS_LOGIC_CMD_MOUNT_UP, Up(Horse));
            Assert.Equal((1420, Horse), (Speed(rider), watcher.Enter().Single(unit => unit.rid == rider.Id).model.mount.id));
            getOff();
            Assert.Equal((1000, null), (Speed(rider), watcher.Area.Heard(SC_AREA_CMD_UPDATE_MODEL_INFO)[^1].areaUpdateModelInfo.model.mount));
        }
        Assert.Equal(ERRNO_MOUNT_NOT_OWNED, rider.Try(CS_LOGIC_CMD_MOUNT_UP, Up(108)));
        rider.Area.Do(CS_AREA_CMD_QUIT);
        Assert.Equal(ERRNO_MOUNT_ID_UP_ERROR, rider.Try(CS_LOGIC_CMD_MOUNT_UP, Up(Horse)));
    }

    [Fact]
    public void Training_ends_and_a_trial_runs_out_while_the_server_is_off()
    {
        using var server = new TestServer(isOnDisk: true);
        var player = server.Join("Lu Bu", StagedHero.Veteran);
        var fodder = player.Count(Fodder);
        Assert.Equal(ERRNO_MOUNT_ZHULING_NOT_ENOUGH, player.Try(CS_LOGIC_CMD_MOUNT_ADV_START, Train(true)));
        Assert.Equal([COMMON_SUCCESS, COMMON_SUCCESS, COMMON_SUCCESS, ERRNO_MOUNT_ZHULING_OVERMAX],
            Enumerable.Range(0, 4).Select(_ => player.Try(CS_LOGIC_CMD_MOUNT_ADV_START, Train(false))));
        Assert.Equal(fodder - 9, player.Count(Fodder));
        player.Do(CS_LOGIC_CMD_MOUNT_ADV_START, Train(true));
        Assert.NotEqual(COMMON_SUCCESS, player.Try(CS_LOGIC_CMD_MOUNT_ADV_START, Train(true)));
        CSPackageBody lend = new() { mountSummon = new() { mountid = Trial, is_sample = true } };
        Assert.Equal(ERRNO_MOUNT_SAMPLE_NOT_ALLOW, player.Try(CS_LOGIC_CMD_MOUNT_SUMMON, lend));
        player.Gm("trial");
        player.Do(CS_LOGIC_CMD_MOUNT_SUMMON, lend);
        player.Do(CS_LOGIC_CMD_MOUNT_UP, Up(Trial));

        server.Restart(pause: TimeSpan.FromHours(1));
        player = server.Join("Lu Bu");
        var start = player.Do(CS_LOGIC_CMD_INFO_NEW);
        Assert.Equal((0, Trial), (start.mountInfo.mountid, start.mountSampleExpirePush.mount_id));
        Assert.True(start.mountInfo.mounts[0] is { adv: 3, adv_flag: true, adv_time: 0, adv_zhulin: 0 });
        Assert.Equal(ERRNO_MOUNT_NOT_OWNED, player.Try(CS_LOGIC_CMD_MOUNT_UP, Up(Trial)));
        Assert.Equal(ERRNO_MOUNT_SAMPLE_NOT_ALLOW, player.Try(CS_LOGIC_CMD_MOUNT_SUMMON, lend));
    }

    [Fact]
    public void Only_the_team_rides_along_and_is_seen_as_part_of_the_carrier()
    {
        using var server = new TestServer();
        var leader = server.Join("Lu Bu", StagedHero.Veteran);
        var mate = server.Join("Ma", StagedHero.Adept);
        var late = server.Join("Zhao", StagedHero.Adept);
        var stranger = server.Join("Cao");
        Array.ForEach([leader, mate, late, stranger], peer => peer.Enter());
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        Array.ForEach([mate, late], peer => peer.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } }));
        leader.Gm("mount 104");
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, Up(104));
        CS_ERRNO Invite(Peer guest) => leader.Try(CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = guest.Id } });
        CS_ERRNO Accept(Peer guest) => guest.Try(CS_LOGIC_CMD_MOUNT_SHARE_ACCEPT, new() { mountShareAccept = new() { rid = leader.Id } });
        Assert.Equal([COMMON_UNDEFINED, ERRNO_TEAM_INST_NOT_IN_TEAM, COMMON_SUCCESS, COMMON_SUCCESS],
            [Accept(mate), Invite(stranger), Invite(mate), Invite(late)]);
        Assert.Equal([COMMON_SUCCESS, COMMON_UNDEFINED, ERRNO_MOUNT_SHARE_FULL], [Accept(mate), Accept(late), Invite(late)]);
        Assert.Single(late.Heard(CS_LOGIC_CMD_MOUNT_SHARE_QUIT_PUSH));

        mate.Area.Do(CS_AREA_CMD_FOLLOWER_ENTER, new() { areaFollowerEnter = new() { aid = 112, rid = (int)leader.Id } });
        var seen = stranger.Enter();
        Assert.DoesNotContain(seen, unit => unit.rid == mate.Id);
        Assert.Equal(mate.Id, seen.Single(unit => unit.rid == leader.Id).model.followers.Single().rid);

        leader.Area.Do(CS_AREA_CMD_MOVE, new() { areaMove = new() { posNow = new() { x = 700 } } });
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, Up(Ox));
        Assert.Equal(700, mate.Heard(CS_LOGIC_CMD_MOUNT_SHARE_KICKOFF_PUSH).Single().areaEnterNotify.pos.x);
    }

    [Fact]
    public void Nobody_is_asked_for_a_seat_whose_mount_has_gone()
    {
        using var server = new TestServer();
        var (leader, mate) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Ma", StagedHero.Adept));
        mate.Enter();
        var team = leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } }).teamPVECreate.teamInfo.teamID;
        mate.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
        Action[] ways =
        [
            () => leader.Enter(113, 0, -12400),
            () => leader.Do(CS_LOGIC_CMD_MOUNT_DOWN),
            () => leader.With(role => role.World.Tell(new LevelStarted(role, enPworldMapType.enPworldMapType_SingleFuben, 1))),
            () => leader.Do(CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = mate.Id, teamID = team } }),
            () => mate.Do(CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = leader.Id, teamID = team } }),
            leader.Dispose,
        ];
        foreach (var (index, leave) in ways.Index())
        {
            if (index != 4)
            {
                leader.Enter();
                leader.Do(CS_LOGIC_CMD_MOUNT_UP, Up(Ox));
                leader.Do(CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = mate.Id } });
                leader.Enter();
                Assert.Empty(mate.Heard(CS_LOGIC_CMD_MOUNT_SHARE_QUIT_PUSH));
            }
            leave();
            Assert.Equal(index == 4 ? 0 : 1, mate.Heard(CS_LOGIC_CMD_MOUNT_SHARE_QUIT_PUSH).Count);
        }
        mate.Do(CS_LOGIC_CMD_MOUNT_SHARE_REJECT, new() { mountShareReject = new() { rid = leader.Id } });
    }

    [Fact]
    public void A_resident_takes_the_seat_and_comes_along_to_the_fields()
    {
        using var server = new TestServer();
        var leader = server.Join("player", StagedHero.Veteran);
        leader.Gm("residents");
        leader.Enter(x: 400, z: -800);
        var mate = leader.With(role => role.Zone.FindRole("Zhou Cang")!.Id);
        (int Room, bool IsCarried) Whereabouts() =>
            leader.With(role => role.World.Get<Places>().Require(role.World.Find(mate)!) is var there ? (there.Room.Id, there.IsCarried) : default);
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
        leader.Do(CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = mate } });
        server.Play(8);
        leader.Do(CS_LOGIC_CMD_MOUNT_UP, Up(Ox));
        leader.Do(CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = mate } });
        server.Play(3);
        Assert.Equal((112, true), Whereabouts());
        leader.Enter(113, 0, -12400);
        server.Play(3);
        Assert.Equal((113, true), Whereabouts());
        leader.Do(CS_LOGIC_CMD_MOUNT_DOWN);
        server.Play(3);
        Assert.Equal((113, false), Whereabouts());
    }

    private static CSPackageBody Up(int species) => new() { mountUp = new() { mountid = species } };

    private static CSPackageBody Train(bool upgrade) => new() { mountAdvStart = new() { mountid = Horse, upgrade = upgrade } };

    private static long Speed(Peer player) => player.With(role => role.Attributes[Stat.move_speed_mul]);
}
