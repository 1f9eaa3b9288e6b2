namespace Server;

/// <summary>Duels on a duelling ground. Nobody falls: who would, who yields or goes away, and who is worse off when the time is up has lost.</summary>
internal sealed class Duels(World world) : Feature
{
    private const int Decided = 1;

    private Places Places => world.Get<Places>();

    public override void Step(Room room)
    {
        foreach (var duel in In(room).ToArray())
        {
            if (room.Time >= duel.Begins + world.Constant(EnumConstants.Qiecuo_TimeLimit))
            {
                End(duel, Share(duel.Host) < Share(duel.Guest) ? duel.Host : duel.Guest);
            }
            else if (room.Time >= duel.Begins)
            {
                (Combat.RivalOf(duel.Host), Combat.RivalOf(duel.Guest)) = (duel.Guest, duel.Host);
            }
        }

        static double Share(Visitor visitor) => (double)Health.Of(visitor) / Health.Whole(visitor);
    }

    private static List<Duel> In(Room room) => room.Part<Ground>().Duels;

    private static Duel? Of(Visitor? visitor) => visitor == null ? null : In(visitor.Room).Find(duel => duel.Host == visitor || duel.Guest == visitor);

    private static Visitor? Near(Visitor visitor, long id) => visitor.Seen.Find(other => other.Role.Id == id);

    private void Check(Visitor asker, Visitor other)
    {
        Refuse.Unless(Combat.IsIn(asker, Combat.DuelArea) && Combat.IsIn(other, Combat.DuelArea), CS_ERRNO.ERRNO_AREA_QIECUO_NOT_IN_AREA);
        Refuse.If(asker.Role.Level < world.Constant(EnumConstants.Qiecuo_OpenLevel), CS_ERRNO.ERRNO_AREA_QIECUO_LEVEL_LESS);
        Refuse.If(other.Role.Level < world.Constant(EnumConstants.Qiecuo_OpenLevel), CS_ERRNO.ERRNO_AREA_QIECUO_OPPONENT_LEVEL_LESS);
        Refuse.If(HasMates(asker), CS_ERRNO.ERRNO_AREA_QIECUO_IN_TEAM);
        Refuse.If(HasMates(other), CS_ERRNO.ERRNO_AREA_QIECUO_OPPONENT_IN_TEAM);
        Refuse.If((Of(asker) ?? Of(other)) != null, CS_ERRNO.ERRNO_AREA_QIECUO_ROLE_IN_QIECUO);
        Refuse.If(Health.IsDead(asker) || Health.IsDead(other) || asker.IsCarried || other.IsCarried, CS_ERRNO.ERRNO_AREA_QIECUO_ROLE_IS_BUSY);
    }

    private static bool HasMates(Visitor visitor) => Teams.Of(visitor.Role)?.Members.Count > 1;

    /// <summary>Who has asked him, while he can still answer.</summary>
    private Visitor? AskerOf(Visitor visitor) =>
        visitor.Part<Asked>() is var asked && world.Now <= asked.At + (int)world.Constant(EnumConstants.Qiecuo_WaitTime) ? asked.By : null;

    [Answers(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION)]
    private void Invite(Role role, CSQiecuoInvitation wish)
    {
        var host = Places.Require(role);
        var guest = Near(host, wish.rid).OrRefuse(CS_ERRNO.ERRNO_AREA_QIECUO_NOT_IN_AREA);
        Check(host, guest);
        Refuse.If(AskerOf(guest) is { } asker && asker != host, CS_ERRNO.ERRNO_AREA_QIECUO_ROLE_IS_BUSY);
        if (AskerOf(host) == guest)
        {
            // Who asks has said yes. After the answer, on which his client begins to wait.
            world.Later(() => Begin(guest, host));
            return;
        }
        var asked = guest.Part<Asked>();
        (asked.By, asked.At) = (host, world.Now);
        guest.Role.PushArea(CS_CMD.SC_AREA_CMD_QIECUO_INVITATION_PUSH, new() { qiecuoInvitation = new() { rid = role.Id, name = role.Name, time = asked.At } });
        if (guest.Role.IsResident)
        {
            world.Get<Residents>().Soon(guest.Role, () => guest.Role.Ask(
                world.Get<Fighters>().IsBusy(guest.Role) ? CS_CMD.CS_AREA_CMD_QIECUO_ACCEPT : CS_CMD.CS_AREA_CMD_QIECUO_REJECT,
                new() { qiecuoAccept = new() { rid = role.Id, time = asked.At }, qiecuoReject = new() { rid = role.Id } }));
        }
    }

    [Answers(CS_CMD.CS_AREA_CMD_QIECUO_ACCEPT)]
    private void Accept(Role role, CSQiecuoInvitationAccept wish)
    {
        var guest = Places.Require(role);
        var host = Near(guest, wish.rid).OrRefuse(CS_ERRNO.ERRNO_AREA_QIECUO_TIMEOUT);
        Refuse.Unless(AskerOf(guest) == host && guest.Part<Asked>().At == wish.time, CS_ERRNO.ERRNO_AREA_QIECUO_TIMEOUT);
        Check(guest, host);
        Begin(host, guest);
    }

    private void Begin(Visitor host, Visitor guest)
    {
        var delay = (int)world.Constant(EnumConstants.Qiecuo_StartDelay);
        foreach (var (one, other) in (ReadOnlySpan<(Visitor, Visitor)>)[(host, guest), (guest, host)])
        {
            world.Get<Health>().Refill(one);
            one.Role.PushArea(CS_CMD.SC_AREA_CMD_QIECUO_START_PUSH, new() { qiecuoStart = new() { opponent_rid = other.Role.Id, delay_time = delay } });
        }
        guest.Part<Asked>().By = null;
        // Clients count from the first second on.
        In(guest.Room).Add(new(host, guest, guest.Room.Time + delay + 1));
    }

    [Answers(CS_CMD.CS_AREA_CMD_QIECUO_REJECT)]
    private void Reject(Role role, CSQiecuoInvitationReject wish)
    {
        if (Places.VisitorOf(role) is { } guest && AskerOf(guest)?.Role.Id == wish.rid)
        {
            SayNo(guest);
        }
    }

    private void SayNo(Visitor guest)
    {
        AskerOf(guest)?.Role.PushArea(CS_CMD.SC_AREA_CMD_QIECUO_REJECT_NOTIFY, new());
        guest.Part<Asked>().By = null;
    }

    [Answers(CS_CMD.CS_AREA_CMD_QIECUO_SURRENDER)]
    private void Yield(Role role) => End(Of(Places.VisitorOf(role)).OrRefuse(), Places.Require(role));

    [Answers(CS_CMD.CS_AREA_CMD_QIECUO_STATUS)]
    private Answer Tell(Role role) => new SCPackageBody { qiecuoStatus = new() { is_fight = Of(Places.VisitorOf(role)) != null } };

    private void End(Duel duel, Visitor loser)
    {
        var winner = duel.Host == loser ? duel.Guest : duel.Host;
        In(loser.Room).Remove(duel);
        foreach (var one in (ReadOnlySpan<Visitor>)[winner, loser])
        {
            Combat.RivalOf(one) = null;
            one.Role.PushArea(CS_CMD.SC_AREA_CMD_QIECUO_FINISH_PUSH,
                new() { qiecuoFinish = new() { win_rid = winner.Role.Id, lose_rid = loser.Role.Id, res_type = Decided } });
            if (!Health.IsDead(one))
            {
                world.Get<Health>().Refill(one);
            }
        }
    }

    /// <summary>Ends a duel after its last blow has been shown.</summary>
    [Hears]
    private void OnOutfought(Outfought deed) => world.Later(() => Lose(deed.Visitor));

    [Hears]
    private void OnLeft(RoomLeft deed)
    {
        SayNo(deed.Visitor);
        Lose(deed.Visitor);
    }

    private void Lose(Visitor visitor)
    {
        if (Of(visitor) is { } duel)
        {
            End(duel, visitor);
        }
    }

    /// <param name="Begins">In the room's time.</param>
    private sealed record Duel(Visitor Host, Visitor Guest, double Begins);

    private sealed class Ground
    {
        public readonly List<Duel> Duels = [];
    }

    private sealed class Asked
    {
        public Visitor? By;
        public int At;
    }
}
