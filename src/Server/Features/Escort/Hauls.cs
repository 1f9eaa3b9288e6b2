namespace Server;

/// <summary>The escort that a hero rides alone. His client walks him; here his points are taken in order.</summary>
internal sealed class Hauls(World world) : Feature
{
    private const int EscortTask = 908725, Activity = 438501;

    /// <summary>In metres: the last report of his place may be a little old.</summary>
    private const int Near = 15;

    [Stored("haul")]
    private sealed class Haul
    {
        /// <summary>0 for none; and the order of the last point that he has reached.</summary>
        public int Route, Index;

        public int SpeedAt;
    }

    private int TaskId => (int)world.Constant(EscortTask);

    public static bool IsUnderWay(Role role) => role.Get<Haul>().Route != 0;

    /// <summary>The tables may have changed since he set out.</summary>
    public override void Enter(Role role)
    {
        if (role.Get<Haul>() is { Route: not 0 } haul && (Find(haul.Route, haul.Index + 1) == null || !role.Get<TaskBook>().Open.ContainsKey(TaskId)))
        {
            GiveUp(role);
        }
    }

    public override void Show(Role role, UnitDetailInfo unit) =>
        (unit.model.solo_escort_route_id, unit.model.solo_escort_route_index) = (role.Get<Haul>().Route, role.Get<Haul>().Index);

    /// <summary>False when the offer is not the escort's.</summary>
    public bool SellsSpeed(Role role, long offer)
    {
        if (offer != (int)world.Constant(EnumConstants.PVEEscort_AccBuffId))
        {
            return false;
        }
        var (haul, row) = (role.Get<Haul>(), world.Tables.Find<ResBufferShop>((int)offer).OrRefuse());
        Refuse.Unless(haul.Route != 0, CS_ERRNO.ERROR_GUILD_ESCORT_NO_ESCORTING);
        Refuse.If(world.Now < haul.SpeedAt);
        haul.SpeedAt = world.Now + (int)world.Constant(EnumConstants.PVEEscort_AccCD) - 1;
        role.Take(Lot.Of(row.cost));
        world.Get<Buffs>().Start(world.Get<Places>().Require(role), row.buff, role.Id, 0);
        return true;
    }

    private ResPVERoute? Find(int route, int order) => world.Tables.Find<ResPVERoute>(new ResRouteID { route = route, order = order });

    /// <summary>The model follows the answer: the client ends its walk by that.</summary>
    private void Set(Role role, int route)
    {
        (role.Get<Haul>().Route, role.Get<Haul>().Index) = (route, route == 0 ? 0 : 1);
        world.Later(() => world.Get<Places>().ShowAnew(role));
    }

    private void GiveUp(Role role)
    {
        Set(role, 0);
        world.Get<Tasks>().GiveBack(role, TaskId);
    }

    /// <summary>If the task is then refused, so is this.</summary>
    [Hears]
    private void OnWanted(TaskWanted deed)
    {
        if (deed.Task == TaskId)
        {
            Refuse.If(IsUnderWay(deed.Role) || Carts.IsOut(deed.Role), CS_ERRNO.ERROR_GUILD_ESCORT_ON_ESCORTING);
            var starts = Array.FindAll(world.Tables.All<ResPVERoute>(), point => point.ID.order == 1 && point.level <= deed.Role.Level);
            Refuse.If(starts.Length == 0, CS_ERRNO.ERRNO_TASK_ACCEPT_LEVEL);
            Set(deed.Role, starts[world.Chance.Next(starts.Length)].ID.route);
        }
    }

    /// <summary>A point may be told twice. Nothing is pushed on the way, for a new index would set the client off before its ambush.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SOLO_ESCORT_ROUTE_INDEX)]
    private Answer Reach(Role role, CSSoloEscortRouteIndex report)
    {
        var haul = role.Get<Haul>();
        var point = Find(haul.Route, report.index).OrRefuse(CS_ERRNO.ERROR_GUILD_ESCORT_NO_ESCORTING);
        var visitor = world.Get<Places>().Require(role);
        Refuse.Unless(
            report.index - haul.Index is 0 or 1 && visitor.Room.Map.ID == point.sceneID
                && visitor.DistanceTo(new(new(point.posX, point.posY, point.posZ), 0)) <= Near,
            CS_ERRNO.ERROR_GUILD_ESCORT_ROUTE_LINE_NULL);
        haul.Index = report.index;
        if (Find(haul.Route, haul.Index + 1) == null)
        {
            Deliver(role);
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SOLO_ESCORT_ABORT)]
    private Answer Abort(Role role)
    {
        if (IsUnderWay(role))
        {
            GiveUp(role);
        }
        return Answer.Done;
    }

    [Gm("deliver", "ends the hero's own escort as if he had arrived")]
    private void Deliver(Role role)
    {
        Refuse.Unless(IsUnderWay(role), CS_ERRNO.ERROR_GUILD_ESCORT_NO_ESCORTING);
        Set(role, 0);
        world.Tell(new Achieved(role, Completion.SoloEscort));
        world.Get<Dailies>().Count(role, Activity);
    }
}
