/*
 * Runs a hero's escort from the drawn cart to its end. Draw betters the quality, Start checks the
 * rules, takes the deposit and the task, and SetOut picks a route, sets the deadline and has
 * Harness put up the cart. Arrival goes through Arrive; lateness, leaving the guild and a robbery
 * go through Fail; both close in End, which resets the Trip. That stored Trip is the state they
 * share, and its Route tells whether a cart is out.
 */
using Task = tarvo_resource.Task;

namespace Server;

/// <summary>The guild's escort: which cart a hero has drawn, its start, and its three ends: it arrives, it is late, or its driver is slain.</summary>
internal sealed partial class Carts(World world) : Feature
{
    /// <summary>
    /// These are keys that world.Constant looks up at each use, not amounts or item ids.
    /// FirstDeposit is the first of a row: quality 1 to 4 reads 908707 to 908710.
    /// </summary>
    private const int EscortTask = 908720, Token = 908704, Tokens = 908705, FirstDeposit = 908707, RefreshPrice = 908719, FreeRefreshes = 908721;
    private const int RewardKind = 7, Best = 4, Activity = 12, RobbedLetter = 443001, RobberiesADay = 3, EvilOfRobbery = 10;

    [Stored("cart")]
    private sealed class Trip
    {
        public int Quality = 1;

        /// <summary>0 while no cart is out; and the order of the last point that it has reached.</summary>
        public int Route, Order;

        /// <summary>
        /// Tallies of the day, which NewDay sets to 0. Sent goes up when an escort ends, not when
        /// it starts.
        /// </summary>
        public int Refreshed, Sent, Robbed;
    }

    /// <summary>
    /// Holds nothing, since OnLate looks at the Trip to see whether a cart is still out.
    /// </summary>
    [Stored("cart-late")]
    private sealed record Late;

    /// <summary>Comes after the monsters, to whose list the carts are added.</summary>
    public override int Order => 60;

    private Task Row => world.Tables.Find<Task>((int)world.Constant(EscortTask)).OrRefuse(CS_ERRNO.ERRNO_TASK_NO_TASK);

    /// <summary>
    /// Goes by the stored Trip and not by _carts, so it stays true while the driver is away and no
    /// cart stands.
    /// </summary>
    public static bool IsOut(Role role) => role.Get<Trip>().Route != 0;

    public override void NewDay(Role role) => (role.Get<Trip>().Refreshed, role.Get<Trip>().Sent, role.Get<Trip>().Robbed) = (0, 0, 0);

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            role.Give((int)world.Constant(Token), 2);
        }
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.car_quality = IsOut(role) ? role.Get<Trip>().Quality : 0;

    private ResRoute? Find(int route, int order) => world.Tables.Find<ResRoute>(new ResRouteID { route = route, order = order });

    private ResTaskItem GradeOf(int quality) => world.Tables.Find<ResTaskItem>(new TaskItemID { type = RewardKind, quality = quality }).OrRefuse();

    /// <summary>
    /// Null when the Trip points at no row of the table. monster_seq is 0 while the hero is out but
    /// his cart is not put up.
    /// </summary>
    private guildEsortState? StateOf(Role role) => role.Get<Trip>() is var trip && Find(trip.Route, trip.Order) is { } point
        ? new()
        {
            task_id = Row.ID,
            car_quality = trip.Quality,
            route_id = trip.Route,
            order_id = trip.Order,
            scene_id = point.sceneID,
            monster_seq = CartOf(role)?.Seq ?? 0
        }
        : null;

    /// <summary>
    /// Items and factors are paired by position, and the longer list's rest is dropped. The cast
    /// cuts off fractions: 25 items at factor 1 give 12. A level without a reward row gives
    /// nothing.
    /// </summary>
    private List<Lot> HalfOf(int quality, Role role) =>
    [
        .. (world.Tables.Find<ResLevelReward>(new ResLevelRewardID { type = RewardKind, level = role.Level })?.item ?? [])
            .Zip(GradeOf(quality).reward, (item, factor) => new Lot(item.id, (long)(item.num * factor / 2))),
    ];

    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_INFO)]
    private Answer Tell(Role role)
    {
        var trip = role.Get<Trip>();
        return new SCPackageBody
        {
            guildEscortInfoRsp = new()
            {
                free_times = Math.Max(0, (int)world.Constant(FreeRefreshes) - trip.Refreshed),
                escorted_times = trip.Sent,
                grabed_times = trip.Robbed,
                car_quality = trip.Quality,
                has_escorting = IsOut(role),
                escort_state = StateOf(role),
            },
        };
    }

    /// <summary>A cart is never exchanged for a worse one.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_CAR_HIT)]
    private Answer Draw(Role role, CSGuildEscortCarHit wish)
    {
        const int Free = 1, Paid = 2, ByToken = 3;
        var trip = role.Get<Trip>();
        Guilds.Require(role);
        Refuse.If(IsOut(role), CS_ERRNO.ERROR_GUILD_ESCORT_ON_ESCORTING);
        // With the best cart there is nothing left to draw, so the hero is refused before he pays.
        Refuse.Unless(trip.Quality < Best && wish.hit_type is Free or Paid or ByToken);
        if (wish.hit_type == Free)
        {
            // Compares the count before it is raised: with 3 free draws, 0, 1 and 2 pass and 3 is
            // refused.
            Refuse.If(trip.Refreshed++ >= world.Constant(FreeRefreshes), CS_ERRNO.ERROR_GUILD_ESCORT_NO_FREE_TIMES);
        }
        else
        {
            // Both the thing paid with and its amount hang on hit_type: bound diamonds at
            // RefreshPrice, or the token at Tokens.
            role.Take(wish.hit_type == Paid ? Items.BoundDiamonds : (int)world.Constant(Token),
                (long)world.Constant(wish.hit_type == Paid ? RefreshPrice : Tokens));
        }
        // A token gives quality 4 for sure. A draw of 2 while the hero has 3 leaves him 3, and the
        // price is spent all the same.
        trip.Quality = Math.Max(trip.Quality, wish.hit_type == ByToken ? Best : DrawQuality());
        return new SCPackageBody { guildEscortCarHitRsp = new() { car_quality = trip.Quality } };
    }

    /// <summary>
    /// Draws among the four grades by the rate in their rows; a grade without a row is refused in
    /// GradeOf.
    /// </summary>
    private int DrawQuality() => world.Chance.Pick(Enumerable.Range(1, Best).Select(GradeOf).ToArray(), grade => grade.rate).ID.quality;

    /// <summary>The quality that the client names is not heeded.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_GUILD_ESCORT_START)]
    private Answer Start(Role role, CSGuildEscortStart wish)
    {
        var (trip, row) = (role.Get<Trip>(), Row);
        Guilds.Require(role);
        Refuse.Unless(wish.task_id == row.ID, CS_ERRNO.ERRNO_TASK_NO_TASK);
        Refuse.If(IsOut(role) || Hauls.IsUnderWay(role), CS_ERRNO.ERROR_GUILD_ESCORT_ON_ESCORTING);
        // Failed escorts count towards this limit too, as End raises Sent for them as well.
        Refuse.If(trip.Sent >= row.finishTims, CS_ERRNO.ERRNO_TASK_ACCEPT_DAY_COUNT_OVER);
        Refuse.Unless(world.Get<Dailies>().IsOpen(world.Tables.Find<ResCampaign>(Activity).OrRefuse()), CS_ERRNO.ERRNO_TASK_ACCEPT_NOT_IN_TIME);
        // The deposit grows with the drawn cart: quality 3 reads constant 908709.
        role.Take(Items.Gold, (long)world.Constant(FirstDeposit + trip.Quality - 1));
        world.Get<Tasks>().Take(role, row);
        role.Get<TaskBook>().Qualities[row.param_1] = trip.Quality;
        // A player's cart may take any route, also one through guild grounds.
        SetOut(role, static _ => true);
        return new SCPackageBody { guildEscortStartRsp = new() { escort_state = StateOf(role) } };
    }

    private void SetOut(Role role, Func<ResRoute, bool> mayPass)
    {
        // A route stays only if all of its points pass, so one point on guild grounds rules it out
        // for a resident.
        var routes = world.Tables.All<ResRoute>().GroupBy(point => point.ID.route).Where(route => route.All(mayPass)).ToList();
        // Also keeps the remainder below from dividing by 0. Id and Sent make the routes take
        // turns: with 3 routes, hero 1001 gets index 2, and after one escort index 0.
        Refuse.If(routes.Count == 0, CS_ERRNO.ERROR_GUILD_ESCORT_ROUTE_LINE_NULL);
        (role.Get<Trip>().Route, role.Get<Trip>().Order) = (routes[(int)((role.Id + role.Get<Trip>().Sent) % routes.Count)].Key, 1);
        // Just before the task would be late, for such a task could be begun anew without a cart.
        role.Appoint(world.Now + Row.overTime - 1, new Late());
        // Needs the Route and Order set above. ShowAnew comes last, when the looks carry the
        // cart's quality.
        Harness(role);
        world.Get<Places>().ShowAnew(role);
    }

    private void Arrive(Role role)
    {
        // Only an arrival is told and counted for the activity; Fail does neither.
        world.Tell(new Achieved(role, Completion.GuildEscort, Row.param_1));
        world.Get<Dailies>().Count(role, Activity);
        End(role);
    }

    /// <summary>The client gives the task back to its townsman by this push.</summary>
    private void Fail(Role role)
    {
        role.Push(CS_CMD.CS_LOGIC_CMD_TASK_TIMEOUT_PUSH, new() { taskTimeoutRsp = new() { task_id = Row.ID, is_over = true } });
        world.Get<Tasks>().GiveBack(role, Row.ID);
        End(role);
    }

    /// <summary>
    /// Closes an escort, whether it arrived or failed, and counts it as sent in both cases.
    /// </summary>
    private void End(Role role)
    {
        var trip = role.Get<Trip>();
        // Cleared before ShowAnew, since Show takes the cart from the hero's looks only when the
        // Route is 0.
        trip.Route = 0;
        trip.Order = 0;
        trip.Quality = 1;
        trip.Sent = trip.Sent + 1;
        // There may be none, as when the driver is away; the Trip is closed all the same.
        if (CartOf(role) is { } cart)
        {
            Dismiss(cart);
        }
        role.Push(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_FINISH_PUSH, new() { guildEscortFinishedRsp = new() { escorted_times = trip.Sent } });
        world.Get<Places>().ShowAnew(role);
        if (role.IsResident)
        {
            // A resident stays four seconds longer beside the place where his cart was.
            world.After(s_farewell, () => world.Get<Fighters>().Release(role));
        }
    }

    [Due]
    private void OnLate(Role role, Late late)
    {
        // The escort may have ended before its deadline, and then there is nothing to fail.
        if (IsOut(role))
        {
            Fail(role);
        }
    }

    /// <summary>The task comes only with a cart.</summary>
    [Hears]
    private void OnWanted(TaskWanted deed) => Refuse.If(deed.Task == (int)world.Constant(EscortTask), CS_ERRNO.ERROR_GUILD_ESCORT_NO_DEFEND_DART);

    /// <summary>
    /// Leaving the guild ends the escort just as lateness does; a member without a cart is let be
    /// by the same check.
    /// </summary>
    [Hears]
    private void OnLeftGuild(GuildLeft deed) => OnLate(deed.Role, new());

    /// <summary>Who slays a driver beside his cart has half of its worth, a few times a day; the other half stays the driver's.</summary>
    [Hears]
    private void OnSlain(HeroSlain deed)
    {
        var (robber, driver) = (deed.Killer.Role, deed.Victim.Role);
        // While they fight, the cart rolls on until its driver is too far.
        if (CartOf(driver) is not { } cart || !IsBeside(cart, deed.Victim, distances: 2))
        {
            return;
        }
        // The quality must be read now, because Fail at the end sets it back to 1. The tally is
        // kept in the robber's own Trip.
        var (tally, quality, evil) = (robber.Get<Trip>(), driver.Get<Trip>().Quality, world.Get<Evil>());
        // After three robberies in a day a player gains nothing more. Residents are never sated.
        var isSated = tally.Robbed >= RobberiesADay && !robber.IsResident;
        tally.Robbed += isSated ? 0 : 1;
        // Evil is added only below, so the push names the sum to come: a robber with 20 is told
        // 30.
        robber.Push(CS_CMD.SC_LOGIC_CMD_GUILD_ESCORT_GRAB_PUSH, new()
        {
            guildEscortGrabRsp = new() { grabed_times = tally.Robbed, evil = Evil.Of(robber) + (isSated ? 0 : EvilOfRobbery), had_grabed = isSated },
        });
        if (isSated)
        {
            // A sated robber leaves the escort unharmed: the cart stays and the driver has not
            // failed.
            return;
        }
        evil.Add(robber, EvilOfRobbery);
        foreach (var (role, what, other) in new[] { (robber, GuildEvent.CartRobbed, driver), (driver, GuildEvent.CartLost, robber) })
        {
            // The quality is that of the driver's cart for both, but the reward row goes by each
            // one's own level, so the halves may differ. Residents get nothing.
            var half = role.IsResident ? [] : HalfOf(quality, role);
            // The driver's half comes by letter, which also names the robber; the robber gets his
            // at once.
            if (role == driver && !role.IsResident)
            {
                world.Get<Mail>().Send(role, RobbedLetter, [other.Name], half);
            }
            else
            {
                role.Give(half);
            }
            if (Guilds.Of(role) is { } guild)
            {
                world.Get<Guilds>().Log(role.Zone, guild, what, role.Name, other.Name);
            }
        }
        // Comes last, when both halves have been reckoned and handed out.
        Fail(driver);
    }
}
