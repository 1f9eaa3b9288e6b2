using static tarvo.CS_CMD;

namespace Server.Tests;

public sealed class InvitationTests
{
    private static void InviteToGuild(Peer host, Peer guest) => host.Do(CS_LOGIC_CMD_GUILD_INVI_JOIN, new() { guildInviteJoin = new() { rid = (int)guest.Id } });

    private static CS_ERRNO AnswerGuild(Peer host, Peer guest, bool isYes) => guest.Try(CS_LOGIC_CMD_GUILD_BE_INVI_JOIN_ACK,
        new() { guildBeInviteJoinAck = new() { invi_rid = (int)host.Id, gid = host.With(Guilds.IdOf), cond = isYes } });

    private static void InviteToTeam(Peer host, Peer guest) => host.Do(CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = guest.Id } });

    private static int Found(Peer leader, bool isPrivate) => leader.Do(CS_LOGIC_CMD_TEAM_PVE_CREATE,
        new() { teamPVECreate = new() { instID = 10001, maxLv = 100, privTeam = isPrivate } }).teamPVECreate.teamInfo.teamID;

    [Fact]
    public void Each_host_gets_the_answer_to_his_own_invitation()
    {
        using var server = new TestServer();
        var (leader, member, guest) = (server.Join("Cao Cao", StagedHero.Veteran), server.Join("Xun Yu", StagedHero.Adept),
            server.Join("Xu Chu", StagedHero.Adept));
        var guild = leader.With(Guilds.IdOf);
        member.With(role => role.World.Get<Guilds>().Add(role.Zone.Find<Guild>(guild)!, role));
        CS_ERRNO Reply(Peer host, bool isYes) => AnswerGuild(host, guest, isYes);
        Array.ForEach([leader, member], host => InviteToGuild(host, guest));
        server.Skip(TimeSpan.FromDays(1));
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, Reply(member, isYes: false));
        Assert.False(Assert.Single(member.Heard(SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK)).guildInviteJoinAck.cond);
        Assert.Equal((CS_ERRNO.ERROR_GUILD_NO_INVITE, CS_ERRNO.COMMON_SUCCESS), (Reply(member, isYes: true), Reply(leader, isYes: true)));
        Assert.True(Assert.Single(leader.Heard(SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK)).guildInviteJoinAck.cond);
        Assert.Equal(guild, guest.With(Guilds.IdOf));

        var team = Found(leader, isPrivate: true);
        InviteToTeam(leader, member);
        member.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { teamID = team } });
        Array.ForEach([leader, member], host => InviteToTeam(host, guest));
        guest.Do(CS_LOGIC_CMD_TEAM_PVE_INVITE_REQUEST, new() { teamPVEInviteRequest = new() { rid = leader.Id } });
        Assert.Equal((1, 0), (leader.Heard(SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS).Count, member.Heard(SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS).Count));
        guest.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { teamID = team } });
    }

    [Fact]
    public void Who_signs_out_has_said_no_and_who_loses_his_line_for_a_moment_has_not()
    {
        using var server = new TestServer();
        var (host, wife, guest) = (server.Join("Lu Bu", StagedHero.Veteran), server.Join("Diao Chan", StagedHero.Adept), server.Join("Gao Shun", StagedHero.Adept));
        Array.ForEach([host, wife], peer => peer.Enter());
        host.With(role => role.World.Get<Marriages>().Wed(role, role.World.Find(wife.Id)!, 2));
        wife.Do(CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { teamID = Found(host, isPrivate: false) } });
        host.Gm("mount 104");
        host.Do(CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 104 } });

        host.Do(CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = wife.Id } });
        host.Do(CS_LOGIC_CMD_MULTI_QA_GO_MARRY, new() { MQAGoMarryReq = new() });
        InviteToGuild(host, wife);
        InviteToTeam(host, guest);
        Peer[] guests = [wife, guest];
        CS_CMD[] refusals = [CS_LOGIC_CMD_MOUNT_SHARE_REJECT_PUSH, SC_LOGIC_CMD_NOTIFY_STRING, SC_LOGIC_CMD_GUILD_INVI_JOIN_ACK, SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS];
        int[] Refusals() => Array.ConvertAll(refusals, refusal => host.Heard(refusal).Count);

        Array.ForEach(guests, peer => peer.Dispose());
        server.Skip(TimeSpan.FromSeconds(3));
        guests = [new(server.Server, "Diao Chan", isReconnect: true, heard: wife.LastHeard), new(server.Server, "Gao Shun", isReconnect: true, heard: guest.LastHeard)];
        server.Skip(TimeSpan.FromSeconds(20));
        Assert.Equal([0, 0, 0, 0], Refusals());
        Array.ForEach(guests, peer => peer.Dispose());
        server.Skip(TimeSpan.FromSeconds(11));
        Assert.Equal([1, 1, 1, 1], Refusals());

        // Whose line was dead for a minute may still say yes. Who signs in anew isn't asked any more, and can't say no again.
        server.Skip(TimeSpan.FromMinutes(1));
        using Peer back = new(server.Server, "Diao Chan", isReconnect: true, heard: wife.LastHeard);
        Assert.Equal(CS_ERRNO.COMMON_SUCCESS, AnswerGuild(host, back, isYes: true));
        server.Join("Gao Shun").Dispose();
        server.Skip(TimeSpan.FromSeconds(11));
        Assert.Empty(host.Heard(SC_LOGIC_CMD_TEAM_PVE_INVITE_STATUS));
    }
}
