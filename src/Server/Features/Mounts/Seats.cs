/*
 * Lets a team leader take others along on his mount. Invite makes an offer, which Accept or Reject
 * uses up; Accept turns it into a seat, and Board then brings the passenger into the carrier's
 * room as carried. The carrier's moves and room changes are heard here and passed on to his
 * passengers, while leaving the team, signing out or entering a room on foot ends seats or offers.
 * Both live in two immutable lists that are replaced only through Keep. Residents react to the
 * same pushes by calling the handlers directly.
 */
using System.Collections.Immutable;

namespace Server;

/// <summary>
/// A leader carries his team. A passenger is in his carrier's room and goes where he goes, but others see him only as a part of the carrier.
/// </summary>
internal sealed class Seats(World world) : Feature
{
    /// <summary>Who carries whom, in the order of the seats.</summary>
    private ImmutableList<(Role Carrier, Role Passenger)> _seats = [];

    /// <summary>
    /// Invitations not yet answered. A pair stands here once at most, since Invite removes it
    /// before adding it.
    /// </summary>
    private ImmutableList<(Role Carrier, Role Passenger)> _offers = [];

    private Places Places => world.Get<Places>();

    /// <summary>
    /// Without a match Find gives a default tuple, whose Carrier is null: that is how a role on no
    /// seat is told.
    /// </summary>
    public Role? CarrierOf(Role passenger) => _seats.Find(seat => seat.Passenger == passenger).Carrier;

    /// <summary>Sets all passengers down where the mount stands, and offers nobody a seat any more.</summary>
    public void Empty(Role carrier)
    {
        // PassengersOf returns a new list, so SetDown can replace _seats while this loop runs.
        PassengersOf(carrier).ForEach(SetDown);
        Withdraw(offer => offer.Carrier == carrier);
    }

    public override void Show(Role role, UnitDetailInfo unit) =>
        unit.model.followers.AddRange(PassengersOf(role).Select(passenger => new FollowerViewModelInfo { rid = passenger.Id, model = passenger.Show().model }));

    public override void Leave(Role role)
    {
        Empty(role);
        Free(role);
    }

    private List<Role> PassengersOf(Role carrier) => [.. _seats.Where(seat => seat.Carrier == carrier).Select(seat => seat.Passenger)];

    /// <summary>
    /// Tells the world through its Keep before either list is replaced. The old lists stay as they
    /// were, so a loop over one of them can go on.
    /// </summary>
    private void Keep(ImmutableList<(Role, Role)> seats, ImmutableList<(Role, Role)> offers) => (world.Keep(this)._seats, _offers) = (seats, offers);

    private void Free(Role passenger)
    {
        if (CarrierOf(passenger) is { } carrier)
        {
            // The seat goes first, because Show reads _seats when the carrier is shown anew.
            Keep(_seats.Remove((carrier, passenger)), _offers);
            Places.ShowAnew(carrier);
        }
    }

    /// <summary>Sets a passenger down. His client enters the map anew, on its own feet.</summary>
    private void SetDown(Role passenger)
    {
        Free(passenger);
        var (visitor, hero) = (Places.VisitorOf(passenger), passenger.Get<Hero>());
        // A passenger who is in no room is invited to the shared room of his hero's map, at the
        // hero's stored position.
        var order = Places.Invite(passenger, visitor?.Room ?? Places.Shared(passenger.Zone, hero.Map), visitor?.Position ?? hero.Position);
        passenger.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_KICKOFF_PUSH, new() { areaEnterNotify = order }, isForNow: true);
    }

    /// <summary>
    /// One place is the carrier's own: with Num 3 there is room while 0 or 1 passengers sit, and
    /// none at 2. On foot the comparison is with null, which is false.
    /// </summary>
    private bool HasSeat(Role carrier) => PassengersOf(carrier).Count < world.Get<Mounts>().Ridden(carrier)?.Num - 1;

    /// <summary>
    /// Run at the invitation and again at the acceptance, because team, seats and rooms can change
    /// in between.
    /// </summary>
    private void CheckSeat(Role carrier, Role passenger)
    {
        Refuse.Unless(Teams.LedBy(carrier).Members.Contains(passenger.Id) && passenger != carrier, CS_ERRNO.ERRNO_TEAM_INST_NOT_IN_TEAM);
        Refuse.Unless(HasSeat(carrier) && CarrierOf(passenger) == null, CS_ERRNO.ERRNO_MOUNT_SHARE_FULL);
        // Both must be in the same home room, and the passenger alive.
        Refuse.Unless(
            Places.VisitorOf(passenger) is { Room: { IsHome: true } room } there && room == Places.VisitorOf(carrier)?.Room && !Health.IsDead(there),
            CS_ERRNO.ERRNO_MOUNT_ID_UP_ERROR);
    }

    /// <summary>Nobody is asked for a seat that he can't take any more.</summary>
    private void Withdraw(Predicate<(Role Carrier, Role Passenger)> isOver)
    {
        // FindAll settles which offers are over before the first is removed, so isOver never sees
        // a half-cleared list.
        foreach (var (carrier, guest) in _offers.FindAll(isOver))
        {
            guest.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_QUIT_PUSH, new() { mountShareQuitPush = new() { rid = carrier.Id } });
            Keep(_seats, _offers.Remove((carrier, guest)));
        }
    }

    /// <summary>The offer of this carrier, which is then used up.</summary>
    private Role TakeOffer(Role passenger, long from)
    {
        var carrier = _offers.Find(offer => offer.Passenger == passenger && offer.Carrier.Id == from).Carrier.OrRefuse();
        Keep(_seats, _offers.Remove((carrier, passenger)));
        return carrier;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE)]
    private void Invite(Role role, CSMountShareInvite wish)
    {
        var guest = role.Zone.FindRole(wish.rid).OrRefuse();
        CheckSeat(role, guest);
        // A repeated invitation moves to the end of the list and does not stand there twice.
        Keep(_seats, _offers.Remove((role, guest)).Add((role, guest)));
        guest.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE_PUSH, new() { mountShareInvitePush = new() { rid = role.Id, name = role.Name } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_ACCEPT)]
    private void Accept(Role role, CSMountShareAccept wish)
    {
        var carrier = TakeOffer(role, wish.rid);
        CheckSeat(carrier, role);
        world.Get<Mounts>().Dismount(role);
        Keep(_seats.Add((carrier, role)), _offers);
        // Comes after the new seat is added, so that HasSeat counts it. With Num 2 the first to
        // accept fills the mount, and the carrier's other offers are withdrawn.
        Withdraw(offer => offer.Carrier == carrier && !HasSeat(carrier));
        carrier.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_ACCEPT_PUSH, new());
        Places.ShowAnew(carrier);
    }

    /// <summary>The offer may just have been withdrawn.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_REJECT)]
    private void Reject(Role role, CSMountShareReject wish)
    {
        // Asked first because TakeOffer refuses when there is no such offer.
        if (_offers.Exists(offer => offer.Passenger == role && offer.Carrier.Id == wish.rid))
        {
            TellRefusal(TakeOffer(role, wish.rid), role);
        }
    }

    private static void TellRefusal(Role carrier, Role guest) =>
        carrier.Push(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_REJECT_PUSH, new() { mountShareRejectPush = new() { rid = guest.Id } });

    /// <summary>
    /// Only gives the seat up; unlike Kick, it sends no order to enter the map.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_QUIT)]
    private void Quit(Role role) => Free(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_KICKOFF)]
    private void Kick(Role role, CSMountShareKickoff wish) => SetDown(PassengersOf(role).Find(passenger => passenger.Id == wish.rid).OrRefuse());

    /// <summary>Who has lost his seat meanwhile comes in where he was, and is told to get off.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_FOLLOWER_ENTER)]
    private Answer Board(Role role, CSAreaFollowerEnter wish)
    {
        // The room asked for must be the one where the carrier is now; he may have gone on since
        // the jump was pushed.
        if (CarrierOf(role) is { } carrier && Places.VisitorOf(carrier) is { } mount && mount.Room.Id == wish.aid)
        {
            // isCarried keeps the seat: OnRoom frees whoever enters without it.
            return Places.Enter(role, mount.Room, mount.Position, isCarried: true);
        }
        var answer = Places.Enter(role, new CSAreaEnter { aid = wish.aid, pos = Places.VisitorOf(role)?.Position ?? role.Get<Hero>().Position });
        world.Later(() => SetDown(role));
        return answer;
    }

    [Hears]
    private void OnMoved(Moved deed)
    {
        if (_seats.IsEmpty)
        {
            return;
        }
        foreach (var passenger in PassengersOf(deed.Role).Select(Places.VisitorOf))
        {
            // A passenger who has not boarded yet, or is still in another room, is left where he
            // is until Board brings him in.
            if (passenger is { IsCarried: true } && passenger.Room == deed.Visitor.Room)
            {
                Places.Move(passenger, deed.Visitor.Position, 0);
            }
        }
    }

    [Hears]
    private void OnRoom(RoomEntered deed)
    {
        var (role, room) = (deed.Role, deed.Visitor.Room);
        if (!deed.Visitor.IsCarried)
        {
            Free(role);
        }
        // Passengers ride in home rooms only. Empty also clears the seats, so the loop below finds
        // nobody to call along.
        if (!room.IsHome)
        {
            Empty(role);
        }
        // Looks only at offers that this role made. When a guest walks off, his offer stays, and
        // CheckSeat refuses it on acceptance.
        Withdraw(offer => offer.Carrier == role && Places.VisitorOf(offer.Passenger)?.Room != room);
        foreach (var passenger in PassengersOf(role).Where(passenger => Places.VisitorOf(passenger)?.Room != room))
        {
            passenger.Push(CS_CMD.CS_LOGIC_CMD_AREA_FOLLOWER_JUMP_PUSH,
                new() { areaFollowerJumpPush = new() { rid = role.Id, scene_id = room.Id, pos = deed.Visitor.Position } }, isForNow: true);
        }
    }

    [Hears]
    private void OnSignedOut(SignedOut deed)
    {
        // Each inviter hears of a refusal, as if the guest had declined.
        foreach (var (carrier, _) in _offers.Where(offer => offer.Passenger == deed.Role))
        {
            TellRefusal(carrier, deed.Role);
        }
        Keep(_seats, _offers.RemoveAll(offer => offer.Passenger == deed.Role));
    }

    /// <summary>
    /// Another member now leads, so offers by the rest of that team lapse. Seats are not touched
    /// here.
    /// </summary>
    [Hears]
    private void OnLead(LeadTaken deed) => Withdraw(offer => offer.Carrier != deed.Role && deed.Team.Members.Contains(offer.Carrier.Id));

    [Hears]
    private void OnTeamLeft(TeamLeft deed)
    {
        Empty(deed.Role);
        // Asked first because SetDown would push an order to enter the map even to someone who has
        // no seat.
        if (CarrierOf(deed.Role) != null)
        {
            SetDown(deed.Role);
        }
    }

    [ResidentHears(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE_PUSH)]
    private void ClimbUp(Role resident, SCPackageBody offer)
    {
        var carrier = offer.mountShareInvitePush.rid;
        // Must come before Board, which looks for the carrier in the seats. CheckSeat has made
        // sure that both are in one room, so the resident's own room is the right one to board in.
        Accept(resident, new() { rid = carrier });
        Board(resident, new() { aid = Places.Require(resident).Room.Id });
    }

    [ResidentHears(CS_CMD.CS_LOGIC_CMD_AREA_FOLLOWER_JUMP_PUSH)]
    private void ComeAlong(Role resident, SCPackageBody jump) => Board(resident, new() { aid = (int)jump.areaFollowerJumpPush.scene_id });

    [ResidentHears(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_KICKOFF_PUSH)]
    private void ClimbDown(Role resident, SCPackageBody order) =>
        Places.Enter(resident, new CSAreaEnter { aid = order.areaEnterNotify.aid, pos = order.areaEnterNotify.pos });
}
