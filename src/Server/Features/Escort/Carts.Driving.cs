/*
 * Moves the escort carts along their routes, point by point, and sends residents out as drivers
 * and raiders. Step drives the carts of one room; Drive follows the driver's presence, and Reach
 * notes the point in the Trip and then goes on, changes maps through Harness, or ends the escort
 * by Arrive. The Trip holds the progress that lasts, while _carts holds only carts now standing in
 * a room. A cart can thus be dropped and harnessed again at its last point, as happens when a
 * driver leaves and comes back.
 */
namespace Server;

/// <summary>The carts on the road, the residents who send theirs, and those who lie in wait.</summary>
internal sealed partial class Carts
{
    /// <summary>
    /// Quality 1 to 4 is added to FirstCart less 1, so quality 3 is monster 438503. FollowDistance
    /// is a key into the table of constants, not a length.
    /// </summary>
    private const int FirstCart = 438501, FollowDistance = 908703;

    /// <summary>In metres a second.</summary>
    private const float Pace = 1.6f;

    /// <summary>In seconds: so much time is made up for at once.</summary>
    private const float LatestStep = 1;

    /// <summary>At each point of the open land.</summary>
    private const double RaidChance = 0.08;

    private static readonly TimeSpan s_farewell = TimeSpan.FromSeconds(4), s_betweenCarts = TimeSpan.FromMinutes(5), s_raid = TimeSpan.FromSeconds(45);

    /// <summary>
    /// Replaced as a whole and never changed in place, so that Step can go on through the array it
    /// began with while Reach dismisses or adds carts.
    /// </summary>
    private Cart[] _carts = [];

    public override void Start(Zone zone) => world.Every(s_betweenCarts, () =>
    {
        // Residents set out only while a player is online in the zone to meet them, and only in
        // the hours of the activity.
        if (world.HasResidents && zone.Online.Exists(role => !role.IsResident) && world.Tables.Find<ResCampaign>(Activity) is { } hours
            && world.Get<Dailies>().IsOpen(hours))
        {
            SendResident(zone);
        }
    });

    /// <summary>Takes away the cart of a driver who leaves. It will stand at its last point when he is back.</summary>
    public override void Leave(Role role)
    {
        // The Trip is left alone, so the hero still counts as out, and OnEntered harnesses a new
        // cart from its Route and Order.
        if (CartOf(role) is { } cart)
        {
            Dismiss(cart);
        }
    }

    public override void Step(Room room)
    {
        foreach (var cart in _carts)
        {
            if (cart.Room == room)
            {
                Drive(cart);
            }
        }
    }

    private static Vector3 PlaceOf(ResRoute point) => new(point.posX, point.posY, point.posZ);

    /// <summary>
    /// A cart in a closed room counts as none, which lets OnEntered put up a new one. Harness drops
    /// the owner's earlier cart, so there is one at most.
    /// </summary>
    private Cart? CartOf(Role role) => Array.Find(_carts, cart => cart.Owner == role && !cart.Room.IsClosed);

    /// <summary>
    /// False for a driver who is in no place or in another room. OnSlain passes 2 to allow twice
    /// the usual distance.
    /// </summary>
    private bool IsBeside(Cart cart, Visitor? driver, float distances = 1) =>
        driver?.Room == cart.Room && driver.DistanceTo(new(cart.Place, 0)) <= world.Constant(FollowDistance) * distances;

    /// <summary>
    /// Removes only the cart. Whether the escort is over is for the caller to say, through the
    /// Trip.
    /// </summary>
    private void Dismiss(Cart cart)
    {
        world.Keep(this)._carts = Array.FindAll(_carts, other => other != cart);
        cart.Room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_DISAPPEAR, new() { AImonsterDisappear = new() { seq = { cart.Seq } } });
    }

    /// <summary>Puts a hero's cart at the last point that it has reached.</summary>
    private Cart Harness(Role role, Role? untold = null)
    {
        var (trip, guild) = (role.Get<Trip>(), Guilds.Require(role));
        // Trip must have its Route and Order before this call; a point that the table lacks is
        // refused.
        var point = Find(trip.Route, trip.Order).OrRefuse(CS_ERRNO.ERROR_GUILD_ESCORT_ROUTE_LINE_NULL);
        var room = point.isInGuild == 1 ? world.Get<GuildGrounds>().RoomOf(role.Zone, guild.Id) : world.Get<Places>().Shared(role.Zone, point.sceneID);
        Cart cart = new(role, room, room.NextUnit(), FirstCart + trip.Quality - 1,
            new() { rid = role.Id, name = role.Name, gid = guild.Id, guild_name = guild.Name })
        {
            Place = PlaceOf(point),
            Next = Find(trip.Route, trip.Order + 1),
        };
        world.Keep(this)._carts = [.. _carts.Where(other => other.Owner != role), cart];
        // The untold hero is left out because the answer to his entering lists the cart already.
        room.Visitors.FindAll(visitor => visitor.Role != untold).ForEach(visitor =>
            visitor.Role.PushArea(CS_CMD.SC_AREA_CMD_AIMONSTER_REFRESH_PUSH, new() { AImonsterList = new() { info = { Describe(cart) } } }));
        if (role.IsResident)
        {
            // The goal is 1.6 metres to the side of this very cart, well within reach of IsBeside.
            // A new cart on the next map needs new orders, which is why they are given here.
            Orders orders = new() { Goal = _ => cart.Place + new Vector3(1.6f, 0, 0), Picks = Combat.HasGrudge, Sight = 10, Strength = 0.6, RiseAfter = 10 };
            world.Get<Fighters>().Field(role, room, new(cart.Place, 0), orders);
        }
        return cart;
    }

    /// <summary>
    /// Serves both the push for a new cart and the list for a hero who enters. A standing cart has
    /// no move, so a client does not set it rolling.
    /// </summary>
    private AImonster Describe(Cart cart) => new()
    {
        id = cart.Monster,
        seq = cart.Seq,
        p_type = 1,
        owner = cart.Driver,
        max_hp_coef = 1,
        atk_coef = 1,
        AImonsterMove = cart.IsMoving ? MoveOf(cart) : null,
        info = new() { hp = 1, pos = new(cart.Place, 0), rotation = new() { y = 180 }, level = 1, difficult = 1 },
    };

    /// <summary>
    /// Speed is in hundredths, so 1.6 becomes 160, and time is in seconds with fractions. A cart
    /// that halts gets its own place as its path. One that moves must have a Next, which Drive
    /// checks before it sets IsMoving.
    /// </summary>
    private SCAImonsterMove MoveOf(Cart cart) => new()
    {
        seq = cart.Seq,
        posNow = new(cart.Place, 0),
        speed = (int)(Pace * 100),
        time = world.Time.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0,
        path = { new(cart.IsMoving ? PlaceOf(cart.Next!) : cart.Place, 0) },
    };

    /// <summary>Moves a cart on. It waits while its driver is far, or down.</summary>
    private void Drive(Cart cart)
    {
        var (driver, next, now) = (world.Get<Places>().VisitorOf(cart.Owner), cart.Next, world.Clock.Running);
        // After the last point, or when the next one lies on another map, there is no road to roll
        // along, so the point counts as reached at once.
        if (next == null || next.sceneID != cart.Room.Map.ID)
        {
            Reach(cart);
            return;
        }
        // True only when the cart should start or stop, so a move is pushed at the change and not
        // at each step. IsBeside is false without a driver, so Health is not asked about null.
        if ((IsBeside(cart, driver) && !Health.IsDead(driver!)) != cart.IsMoving)
        {
            (cart.IsMoving, cart.DrivenAt) = (!cart.IsMoving, now);
            cart.Room.Push(CS_CMD.SC_AREA_CMD_AIMONSTER_MOVE, new() { AImonsterMove = MoveOf(cart) });
        }
        // Clients reckon by the clock, and the steps of a busy machine are late. An empty room has none.
        var (way, stride) = (PlaceOf(next) - cart.Place, Pace * Math.Min((float)(now - cart.DrivenAt).TotalSeconds, LatestStep));
        // Set while the cart stands too, so that waiting is not made up for later. A step 0.1
        // seconds after the last covers 0.16 metres, one 3 seconds after it only 1.6.
        cart.DrivenAt = now;
        // A way of length 0 fails this test and goes to Reach, so it never comes to Normalize,
        // which would make it NaN.
        if (cart.IsMoving && way.Length() > stride)
        {
            cart.Place += Vector3.Normalize(way) * stride;
        }
        else if (cart.IsMoving)
        {
            Reach(cart);
        }
    }

    /// <summary>
    /// Takes the cart to its next point, or ends the escort if there is none. On the same map the
    /// cart is marked as standing, so that the next Drive starts it again and thereby pushes the
    /// path to the following point.
    /// </summary>
    private void Reach(Cart cart)
    {
        var (role, trip) = (cart.Owner, cart.Owner.Get<Trip>());
        if (cart.Next is not { } point)
        {
            Arrive(role);
            return;
        }
        world.Keep(cart);
        // Must be noted before Harness, which finds the new cart's place by it.
        trip.Order = point.ID.order;
        if (point.sceneID != cart.Room.Map.ID)
        {
            Dismiss(cart);
            // The new cart has another Seq and a fresh IsRaided, and the push below must name the
            // new one.
            cart = Harness(role);
        }
        else
        {
            (cart.Place, cart.Next, cart.IsMoving) = (PlaceOf(point), Find(trip.Route, trip.Order + 1), false);
            // Raids fall on players' carts only, outside the town and guild grounds, and once for
            // each cart object. Over ten such points the chance of one is 1 - 0.92^10, about 57
            // percent.
            if (world.HasResidents && !role.IsResident && cart is { Next: not null, IsRaided: false } && point.sceneID != Townsfolk.Town && point.isInGuild == 0
                && world.Chance.NextDouble() < RaidChance)
            {
                world.Later(() => Raid(role));
            }
        }
        role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_SWITCH_MAP_PUSH, new()
        {
            guildEscortSwitchMapRsp = new() { scene_id = point.sceneID, monster_seq = cart.Seq, order_id = trip.Order },
        });
    }

    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        var (role, room) = (deed.Role, deed.Visitor.Room);
        // The Trip says that the hero is out but no cart stands: he has been away, or its room was
        // closed.
        if (!role.IsResident && CartOf(role) == null && StateOf(role) != null)
        {
            Harness(role, untold: role);
            // The state is read when this runs, so it has the Seq of the new cart.
            world.Later(() => role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_RESET_PUSH, new() { guildEscortResetRsp = new() { escort_state = StateOf(role) } }));
        }
        // Read after Harness, so a cart just put up in this room is listed too.
        foreach (var cart in _carts.Where(cart => cart.Room == room))
        {
            (deed.Answer.AImonsterList ??= new()).info.Add(Describe(cart));
            if (cart.Owner == role)
            {
                deed.Answer.battleEnter.units[0].guild_escort = new() { pos = new(cart.Place, 0), seq = cart.Seq };
            }
        }
    }

    /// <summary>A member of a guild that no player is in.</summary>
    private void SendResident(Zone zone)
    {
        // A guild with nobody online passes as well, since TrueForAll is true for an empty list.
        var guilds = zone.All<Guild>().FindAll(guild => world.Get<Guilds>().OnlineIn(guild).TrueForAll(member => member.IsResident));
        if (guilds.Count > 0 && world.Get<ResidentGuilds>().FreeMembers(zone, guilds[world.Chance.Next(guilds.Count)]).Find(role => !IsOut(role)) is { } driver)
        {
            world.Play(driver, static (_, _) => { }, static _ => false);
            // Drawn before SetOut, because Harness chooses the cart by it. Unlike a player in
            // Start, a resident pays no deposit and takes no task.
            driver.Get<Trip>().Quality = DrawQuality();
            world.Later(() => SetOut(driver, static point => point.isInGuild == 0));
        }
    }

    [Gm("cart", "lets a resident of another guild set out with a cart")]
    private void SendByCommand(Role role) => SendResident(role.Zone);

    [Gm("raid", "lets a resident fall on the hero's cart")]
    private void Raid(Role role)
    {
        // When called later by Reach, the cart may have ended in between, and then the raid is
        // refused.
        var (cart, fighters) = (CartOf(role).OrRefuse(CS_ERRNO.ERROR_GUILD_ESCORT_NO_ESCORTING), world.Get<Fighters>());
        foreach (var raider in fighters.Muster(role.Zone, 1, role.Level))
        {
            // The raider waits at the point ahead if it is on this map, otherwise where the cart
            // is now.
            var ambush = cart.Next is { } next && next.sceneID == cart.Room.Map.ID ? PlaceOf(next) : cart.Place;
            world.Get<Combat>().SetFree(raider, true);
            // He picks nobody but the driver, and him only while there is a cart.
            fighters.Field(raider, cart.Room, new(ambush, 0), new() { Picks = (_, other) => other.Role == role && CartOf(role) != null, Strength = 0.5 });
            world.After(s_raid, () =>
            {
                world.Get<Combat>().SetFree(raider, false);
                // Takes off as much evil as the raider has, so he leaves with 0.
                world.Get<Evil>().Add(raider, -Evil.Of(raider));
                fighters.Release(raider);
            });
        }
        world.Keep(cart).IsRaided = true;
    }

    /// <summary>
    /// A cart as it stands in one room. Its place between two points lives only here, so a new cart
    /// starts from a point again.
    /// </summary>
    private sealed class Cart(Role owner, Room room, long seq, int monster, OwnerInfo driver)
    {
        public Vector3 Place;

        /// <summary>Null at the last point.</summary>
        public ResRoute? Next;

        public bool IsMoving, IsRaided;

        /// <summary>When it was last moved on.</summary>
        public TimeSpan DrivenAt;

        public Role Owner => owner;

        public Room Room => room;

        public long Seq => seq;

        public int Monster => monster;

        public OwnerInfo Driver => driver;
    }
}
