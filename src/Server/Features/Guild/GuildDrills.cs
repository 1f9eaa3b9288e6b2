namespace Server;

/// <summary>Two members drill on their guild's grounds: one asks, the other agrees, both come and report, and after a while both have learnt.</summary>
internal sealed class GuildDrills(World world) : Feature
{
    private const int LevelGap = 907201, Seconds = 907202, SecondsToAnswer = 907203, DrillActivity = 6, RewardKind = 435001, SecondsToCome = 60, Grace = 10;

    private readonly Dictionary<Role, Drill> _drills = [];

    private enum Phase
    {
        Asked,
        Coming,
        Running,
    }

    [Stored("guild-drills")]
    private sealed class Day
    {
        public List<long> Partners = [];
    }

    public override void NewDay(Role role) => role.Get<Day>().Partners.Clear();

    /// <summary>Who only thinks about it may lose his line for a moment.</summary>
    public override void Leave(Role role) => BreakOff(_drills.GetValueOrDefault(role) is { Phase: not Phase.Asked } drill ? drill : null);

    private int Left(Role role) =>
        (world.Tables.Find<ResGuildActivity>(DrillActivity)?.finishItem.FirstOrDefault()?.times ?? 0) + role.Patron.xiwuTimes - role.Get<Day>().Partners.Count;

    /// <summary>Begins a phase of a drill. It ends in so many seconds, unless the drill has gone on by then.</summary>
    private void Begin(Drill drill, Phase phase, float seconds)
    {
        (drill.Phase, drill.Began) = (phase, world.Now);
        world.After(TimeSpan.FromSeconds(seconds), () =>
        {
            if (drill.Phase == phase && _drills.GetValueOrDefault(drill.Host) == drill)
            {
                End(drill);
            }
        });
    }

    private void End(Drill drill)
    {
        if (drill.Phase != Phase.Running || world.Now < drill.Began + (int)world.Constant(Seconds) - 1)
        {
            BreakOff(drill);
            return;
        }
        foreach (var role in drill.Both)
        {
            var reward =
                Lot.Of(world.Tables.Find<ResLevelReward>(new ResLevelRewardID
                {
                    type = RewardKind,
                    level = role.Level
                })?.item.Select(line => new Item { id = line.id, num = line.num }) ?? []);
            role.Get<Day>().Partners.Add(drill.PartnerOf(role).Id);
            role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_REWARD_PUSH,
                new() { guildXiwu = new() { exp = (int)reward.Find(lot => lot.Id == Items.Experience).Count } });
            role.Give(reward);
            world.Tell(new GuildDrilled(role, drill.PartnerOf(role)));
        }
        Array.ForEach(drill.Both, role => _drills.Remove(role));
    }

    private void BreakOff(Drill? drill)
    {
        foreach (var role in drill?.Both ?? [])
        {
            _drills.Remove(role);
            if (drill!.Phase == Phase.Asked)
            {
                role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH, new() { guildXiwuResponse = new() { rid = drill.PartnerOf(role).Id, reject_id = 1 } });
            }
            else if (drill.Phase == Phase.Coming)
            {
                role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_READY_PUSH, new() { guildXiwuSyncReadyRsp = new() });
            }
            else
            {
                role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_INTERRUPT_PUSH, new() { guildXiwuInterrupt = new() { reason = 1 } });
            }
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_DATA)]
    private Answer Tell(Role role)
    {
        var told = new SCGuildXiwuDataAck { xiwu_times = Math.Max(Left(role), 0), xiwu_list = new() };
        told.xiwu_list.rid.AddRange(role.Get<Day>().Partners);
        return new SCPackageBody { guildXiwuDataAck = told };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_INVITE)]
    private Answer Ask(Role role, CSGuildXiwuInviteReq wish)
    {
        var (guest, places) = (world.Find(Guilds.Require(role).Find(wish.rid).OrRefuse(CS_ERRNO.ERROR_GUILD_NOT_MEMBER).Id)!, world.Get<Places>());
        Refuse.Unless(guest != role && guest.IsOnline && Math.Abs(guest.Level - role.Level) >= world.Constant(LevelGap),
            CS_ERRNO.ERROR_GUILD_XIWU_CANNOT_ACCEPT);
        Refuse.If(Left(role) < 1 || role.Get<Day>().Partners.Contains(guest.Id), CS_ERRNO.ERROR_GUILD_XIWU_NO_TIMES);
        Refuse.If(Left(guest) < 1, CS_ERRNO.ERROR_GUILD_XIWU_BE_INVITED_NO_TIMES);
        Refuse.Unless(world.Get<GuildGrounds>().IsAtHome(role), CS_ERRNO.ERRNO_GUILD_XIWU_AREA_ERROR);
        Refuse.Unless(places.VisitorOf(guest)?.Room is { IsHome: true } or { Map.ID: GuildGrounds.Map }, CS_ERRNO.ERRNO_GUILD_XIWU_BE_INVITED_IN_SOLO_PLOT);
        Refuse.If(_drills.ContainsKey(role) || _drills.ContainsKey(guest), CS_ERRNO.ERRNO_GUILD_XIWU_BE_INVITED_IN_XIWUING);
        var invitation = new SCPackageBody { guildXiwuInvite = new() { rid = role.Id, time = (int)world.Constant(SecondsToAnswer) } };
        guest.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_INVITE_PUSH, invitation, seconds: invitation.guildXiwuInvite.time);
        Begin(_drills[role] = _drills[guest] = new(role, guest), Phase.Asked, invitation.guildXiwuInvite.time + 1);
        return invitation;
    }

    /// <summary>The guest's yes (1) sends both to their places, face to face. Anything else, from either, ends it.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_RESPONSE)]
    private Answer Respond(Role role, CSGuildXiwuResponse answer)
    {
        const int East = ushort.MaxValue / 4;
        var drill = _drills.GetValueOrDefault(role) is { Phase: Phase.Asked } asked ? asked : null;
        if (answer.respond != 1)
        {
            BreakOff(drill);
            return Answer.Done;
        }
        Refuse.Unless(drill?.Guest == role, CS_ERRNO.ERRNO_GUILD_XIWU_BE_INVITED_TIME_LIMIT);
        if (!world.Get<GuildGrounds>().IsAtHome(drill.Host))
        {
            BreakOff(drill);
            return Answer.Done;
        }
        // By now the host has told where he stands.
        var host = world.Get<Places>().Require(drill.Host).Position;
        foreach (var (side, one) in drill.Both.Index())
        {
            var place = new Possition_precise { x = (host.x / 100f) + (side * 2.4f), y = host.y / 100f, z = host.z / 100f, dir = side == 0 ? East : 3 * East };
            one.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_RESPONSE_PUSH, new() { guildXiwuResponse = new() { rid = drill.PartnerOf(one).Id, coordinate = place } });
        }
        Begin(drill, Phase.Coming, SecondsToCome);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_READY)]
    private Answer Report(Role role, CSGuildXiwuSyncReady report)
    {
        if (_drills.GetValueOrDefault(role) is not { Phase: Phase.Coming } drill || !world.Get<GuildGrounds>().IsAtHome(role))
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_READY_PUSH, new() { guildXiwuSyncReadyRsp = new() });
        }
        else if (drill.Ready.Add(role) && drill.Ready.Count == drill.Both.Length)
        {
            Array.ForEach(drill.Both,
                one => one.Push(CS_CMD.SC_LOGIC_CMD_GUILD_XIWU_READY_PUSH, new() { guildXiwuSyncReadyRsp = new() { rid = drill.PartnerOf(one).Id } }));
            Begin(drill, Phase.Running, world.Constant(Seconds) + Grace);
        }
        return Answer.Done;
    }

    /// <summary>Too early, it pays nothing.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU)]
    private Answer Stop(Role role)
    {
        if (_drills.GetValueOrDefault(role) is { } drill)
        {
            End(drill);
        }
        return Answer.Done;
    }

    [Hears]
    private void OnLeftRoom(RoomLeft deed) => BreakOff(_drills.GetValueOrDefault(deed.Role) is { Phase: Phase.Running } drill ? drill : null);

    [Hears]
    private void OnSignedOut(SignedOut deed) => BreakOff(_drills.GetValueOrDefault(deed.Role));

    [Hears]
    private void OnLeftGuild(GuildLeft deed) => BreakOff(_drills.GetValueOrDefault(deed.Role));

    private sealed class Drill(Role host, Role guest)
    {
        public readonly Role Host = host, Guest = guest;
        public readonly HashSet<Role> Ready = [];
        public Phase Phase;
        public int Began;

        public Role[] Both => [Host, Guest];

        public Role PartnerOf(Role role) => role == Host ? Guest : Host;
    }
}
