namespace Server;

// Residents fill the field, and ride the ways of the client's robots.
internal sealed partial class Races
{
    /// <summary>Metres a second of the slowest and the fastest. A player makes 7.2, and about 8.5 when he misses no speed-up.</summary>
    private const float Slowest = 6.5f, Quickest = 7.9f;

    /// <summary>In how many steps of the room the riders whom the server plays move once.</summary>
    private const int Beat = 2;

    private static Vector2 Metres(Possition place) => new Vector2(place.x, place.z) / 100;

    /// <summary>One a second, as late as they can come: players go first.</summary>
    private void Gather(Heat heat)
    {
        if (heat.Room.Steps % (int)Math.Round(1 / Room.StepTime) != 0)
        {
            return;
        }
        TellRiders(heat);
        if (Field - heat.Riders.Count >= Math.Max(heat.SignEnd - world.Now - 2, 1) && heat.Riders is [var first, ..]
            && world.Get<Fighters>().Muster(heat.Room.Zone, 1, first.Role.Level) is [var resident])
        {
            var (ways, number) = (world.Tables.All<ResSaimaRobotWay>(), heat.Riders.Count);
            var lap = ways[number % ways.Length].pos.Select(point => new Vector2(point.X, point.Z));
            Heat.Rider rider = new(resident)
            {
                Way = new(Enumerable.Repeat(lap, Rules(AmongPlayers).circleNum).SelectMany(points => points)),
                Pace = float.Lerp(Quickest, Slowest, (number - heat.Room.Chance.NextSingle()) / (Field - 1)),
            };
            Add(heat, rider);
            world.Play(resident, static (_, _) => { }, static _ => false);
            world.Later(() => Saddle(heat, rider));
        }
    }

    private void Saddle(Heat heat, Heat.Rider rider)
    {
        var own = rider.Role.Get<Stable>().Mounts;
        Places.Enter(rider.Role, heat.Room, PlaceOf(heat, rider));
        rider.Role.Ask(CS_CMD.CS_LOGIC_CMD_MOUNT_UP,
            new()
            {
                mountUp = new()
                {
                    mountid = own.Count > 0 ? own[heat.Room.Chance.Next(Math.Min(own.Count, 2))].id
                : Constant((int)EnumConstants.EC_LentHorse)
                }
            });
    }

    private void RideOn(Heat heat)
    {
        if (heat.Room.Steps % Beat != 0)
        {
            return;
        }
        foreach (var rider in heat.Riders.FindAll(rider => rider.Way.Count > 0))
        {
            if (Places.VisitorOf(rider.Role) is { } body)
            {
                RideOn(heat, rider, body);
            }
        }
    }

    private void RideOn(Heat heat, Heat.Rider rider, Visitor body)
    {
        var (here, reach, heading) = (Metres(body.Position), rider.Pace * Beat * Room.StepTime, Vector2.UnitY);
        var from = here;
        while (reach > 0 && rider.Way.TryPeek(out var point))
        {
            var stretch = Vector2.Distance(here, point);
            heading = stretch > 0 ? point - here : heading;
            here = stretch > reach ? Vector2.Lerp(here, point, reach / stretch) : rider.Way.Dequeue();
            reach -= stretch;
        }
        Places.Move(body, PlaceAt(here, float.RadiansToDegrees(MathF.Atan2(heading.X, heading.Y))), rider.Way.Count > 0 ? (int)(rider.Pace * 100) : 0);
        if (!heat.IsOver && !heat.HasFinished(rider) && heat.Course.Passes(rider.Passed, from, Metres(body.Position)))
        {
            Pass(heat, rider);
        }
    }
}
