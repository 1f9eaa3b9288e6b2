namespace Server;

/// <summary>The wedding parade. One that is paused is forgotten, and may begin anew; each point's gift is thrown once.</summary>
internal sealed class Parades : Feature
{
    private const int Map = 4, Lost = 0, Started = 1, Ended = 2, Paused = 3, Found = 4;

    /// <summary>How many seconds may pass between two points of a parade.</summary>
    private const int Patience = 60;

    /// <summary>In metres: how close a resident rides behind the groom, and how near he wants the bride before he goes on.</summary>
    private const float Gap = 2, Near = 10;

    private readonly List<Parade> _running = [];
    private readonly World _world;

    public Parades(World world)
    {
        _world = world;
        world.Every(TimeSpan.FromSeconds(1), () => _running.ForEach(parade => world.Later(() => LookAfter(parade))));
    }

    private ResWeddingRoute[] Route => _world.Tables.All<ResWeddingRoute>();

    public bool Has(Role role) => Of(role) != null;

    private static SCPackageBody News(int status, Possition? place = null) => new() { marryCelebPush = new() { status = status, mate_pos = place } };

    private Parade? Of(Role role) => _running.Find(parade => parade.Groom == role || parade.Bride == role);

    private Visitor? VisitorOf(Role role) => _world.Get<Places>().VisitorOf(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_CELEB)]
    private Answer Celebrate(Role role, CSMarryCelebReq wish)
    {
        var parade = Of(role);
        switch (wish.status)
        {
            case Started:
                Begin(role);
                return Answer.Done;
            case Ended:
                Refuse.Unless(parade?.Groom == role && parade.Points == Route.Length);
                Stop(parade, Ended);
                return Answer.Done;
            case Lost when parade != null:
                return News(Found, VisitorOf(parade.Groom == role ? parade.Bride : parade.Groom)?.Position);
            default:
                Stop(parade, Paused);
                return News(Marriages.Of(role)?.IsCelebrated == true ? Ended : Paused);
        }
    }

    private void Begin(Role role)
    {
        var marriage = Marriages.Of(role).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT);
        var (row, spouse) = (_world.Get<Marriages>().RowOf(marriage.Carat), Marriages.MateOf(role));
        Refuse.Unless(spouse == Marriages.SpouseOf(role), CS_ERRNO.ERRNO_MARRY_MATE_NOT_TEAM);
        Refuse.If(marriage.IsCelebrated, CS_ERRNO.ERRNO_MARRY_HAVE_CELB);
        Refuse.If(row.if_parade == 0 || Has(role));
        Refuse.Unless(VisitorOf(role)?.Room.Map.ID == Map && VisitorOf(spouse)?.Room.Map.ID == Map, CS_ERRNO.ERRNO_MARRY_CELB_NEAR_MOONMAN);
        var (groom, bride) = marriage.Groom == role.Id ? (role, spouse) : (spouse, role);
        foreach (var (rider, mount) in new[] { (groom, row.groom_car), (bride, row.bride_car) })
        {
            rider.Push(CS_CMD.SC_LOGIC_CMD_MARRY_CELEB_PUSH, News(Started));
            if (rider.IsResident)
            {
                rider.Ask(CS_CMD.CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = mount } });
                _world.Get<Walks>().Stop(rider);
            }
        }
        _world.Keep(_running).Add(new(groom, bride) { Moved = _world.Now });
    }

    /// <summary>The horses are only lent: also one who has signed out gives his back.</summary>
    private void Stop(Parade? parade, int status)
    {
        if (parade == null || !_world.Keep(_running).Remove(parade))
        {
            return;
        }
        Marriages.Of(parade.Groom)?.IsCelebrated = status == Ended;
        foreach (var rider in new[] { parade.Groom, parade.Bride })
        {
            rider.Push(CS_CMD.SC_LOGIC_CMD_MARRY_CELEB_PUSH, News(status));
            _world.Get<Walks>().Stop(rider);
            _world.Get<Mounts>().Dismount(rider);
        }
    }

    /// <summary>The groom sets out for the next point, and throws its gift to all who see him.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_GIFT_DROP)]
    private void SetOut(Role role, CSAreaMarriageGiftDrop drop)
    {
        var parade = Of(role).OrRefuse();
        var (point, gifts) = (Route.ElementAtOrDefault(parade.Points).OrRefuse(), Marriages.Of(role)!.Gifts);
        Refuse.Unless(parade.Groom == role && point.ID == drop.gift_id);
        if (!gifts.Contains(point.ID))
        {
            gifts.Add(point.ID);
            foreach (var guest in _world.Get<Places>().Require(role).InSight.Select(visitor => visitor.Role).Union([role, parade.Bride]))
            {
                guest.Give(point.giftid, 1);
            }
        }
        (_world.Keep(parade).Points, parade.Moved) = (parade.Points + 1, _world.Now);
    }

    /// <summary>Looks after a parade, and does for a resident what a client would.</summary>
    private void LookAfter(Parade parade)
    {
        var (walks, groom, bride) = (_world.Get<Walks>(), VisitorOf(parade.Groom), VisitorOf(parade.Bride));
        if (groom == null || bride == null || _world.Now >= parade.Moved + Patience)
        {
            Stop(parade, Paused);
        }
        else if (parade.Bride.IsResident)
        {
            walks.Trail(parade.Bride, parade.Groom, Gap);
        }
        else if (parade.Groom.IsResident && !walks.IsOnItsWay(parade.Groom) && groom.DistanceTo(bride.Position) <= Near)
        {
            if (Route.ElementAtOrDefault(parade.Points) is { } point)
            {
                SetOut(parade.Groom, new() { gift_id = point.ID });
                walks.Go(parade.Groom, new Spot(Map, point.pos.x, point.pos.z));
            }
            else
            {
                Stop(parade, Ended);
            }
        }
    }

    [Hears]
    private void OnGone(RoomLeft deed) => Stop(Of(deed.Role), Paused);

    [Hears]
    private void OnApart(TeamLeft deed) => Stop(Of(deed.Role), Paused);

    [Hears]
    private void OnDivorced(Divorced deed) => Stop(Of(deed.Role), Paused);

    private sealed class Parade(Role groom, Role bride)
    {
        public Role Groom => groom;

        public Role Bride => bride;

        /// <summary>For how many points the groom has set out, and when for the last.</summary>
        public int Points { get; set; }

        public int Moved { get; set; }
    }
}
