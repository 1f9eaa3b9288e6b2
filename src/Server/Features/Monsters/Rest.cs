namespace Server;

/// <summary>In town and fields, wounds heal once nobody strikes any more, and a new level heals them all.</summary>
internal sealed class Rest(World world) : Feature
{
    private const double CalmSeconds = 5, SharePerSecond = 0.06;

    public override void Step(Room room)
    {
        if (!room.IsHome)
        {
            return;
        }
        foreach (var visitor in room.Visitors)
        {
            var pulse = visitor.Part<Pulse>();
            if (!Health.IsDead(visitor) && (pulse.IsRenewed || (room.Time >= pulse.HealsAt && Health.Of(visitor) < Health.Whole(visitor))))
            {
                world.Get<Health>().Set(visitor, Health.Of(visitor) + (long)Math.Ceiling(Health.Whole(visitor) * (pulse.IsRenewed ? 1 : SharePerSecond)),
                    visitor.Role.Id);
                visitor.PushToAll(
                    CS_CMD.SC_AREA_CMD_BLOOD_CHANGE_PUSH,
                    new() { bloodChangePush = new() { info = { new() { seq = visitor.Role.Id, hp = (int)Health.Of(visitor) } } } });
                pulse.HealsAt = Math.Max(pulse.HealsAt, room.Time + 1);
            }
            pulse.IsRenewed = false;
        }
    }

    [Hears]
    private static void OnWounded(Wounded deed) => deed.Visitor.Part<Pulse>().HealsAt = deed.Visitor.Room.Time + CalmSeconds;

    [Hears]
    private void OnLevel(LevelReached deed) => world.Get<Places>().VisitorOf(deed.Role)?.Part<Pulse>().IsRenewed = true;

    private sealed class Pulse
    {
        public double HealsAt;
        public bool IsRenewed;
    }
}
