namespace Server;

/// <summary>Moves residents. The server knows no ground: they go in straight lines, from spot to spot or where somebody has gone before.</summary>
internal sealed class Walks(World world) : Feature
{
    /// <summary>In metres a second: the usual one, and that of one who has fallen behind.</summary>
    private const float Pace = 4.6f, Haste = 9;

    /// <summary>Who is so many metres behind makes haste; a longer stretch than <see cref="Leap"/> may lead through walls, and is skipped.</summary>
    private const float Behind = 6, Leap = 25;

    /// <summary>A walker moves once in so many steps of its room.</summary>
    private const int Beat = 2;

    private readonly Dictionary<Role, Way> _ways = [];

    public bool IsOnItsWay(Role role) => _ways.ContainsKey(role);

    /// <summary>Walks from spot to spot; one on another map is entered at once.</summary>
    public void Go(Role role, params IEnumerable<Spot> spots) =>
        _ways[role] = new() { Points = [.. spots.Select(spot => (world.Get<Places>().Shared(role.Zone, spot.Map), spot.OnWire.ToMetres()))] };

    /// <summary>Keeps so many metres behind another role, until it is told something else.</summary>
    public void Trail(Role role, Role guide, float gap)
    {
        if (_ways.GetValueOrDefault(role) is not { } way || way.Guide != guide)
        {
            _ways[role] = way = new() { Guide = guide };
            if (world.Get<Places>().VisitorOf(guide) is { } ahead)
            {
                Extend(role, way, ahead);
            }
        }
        way.Gap = gap;
    }

    public void Stop(Role role)
    {
        if (_ways.Remove(role, out var way) && world.Get<Places>().VisitorOf(role) is { } walker)
        {
            Halt(walker, way);
        }
    }

    public override void Step(Room room)
    {
        if (_ways.Count == 0 || room.Steps % Beat != 0)
        {
            return;
        }
        foreach (var walker in room.Visitors)
        {
            if (!walker.IsCarried && _ways.TryGetValue(walker.Role, out var way))
            {
                Advance(walker, way);
            }
        }
    }

    private void Advance(Visitor walker, Way way)
    {
        var (places, here) = (world.Get<Places>(), walker.Position.ToMetres());
        if (way.Points is [var (room, first), ..] && (room != walker.Room || (way.Guide != null && Vector3.Distance(here, first) > Leap)))
        {
            way.Points.RemoveAt(0);
            if (!room.IsClosed)
            {
                places.Enter(walker.Role, room, EntryOf(walker, way, room, first));
            }
            return;
        }
        var left = way.LengthFrom(here, walker.Room) - way.Gap;
        if (left < 0.1f && way.Points.TrueForAll(point => point.Room == walker.Room))
        {
            Halt(walker, way);
            if (way.Guide == null)
            {
                _ways.Remove(walker.Role);
            }
            return;
        }
        var speed = way.Guide != null && left > Behind ? Haste : Pace;
        var (reach, heading) = (speed * Beat * Room.StepTime, Vector3.UnitZ);
        while (reach > 0 && way.Points is [var (next, point), ..] && next == walker.Room)
        {
            var stretch = Vector3.Distance(here, point);
            heading = stretch > 0 ? point - here : heading;
            here = stretch > reach ? Vector3.Lerp(here, point, reach / stretch) : point;
            reach -= stretch;
            if (reach >= 0)
            {
                way.Points.RemoveAt(0);
            }
        }
        way.IsMoving = true;
        places.Move(walker, new(here, (int)((MathF.Atan2(heading.X, heading.Z) + MathF.Tau) % MathF.Tau / MathF.Tau * ushort.MaxValue)), (int)(speed * 100));
    }

    /// <summary>Nobody comes in where his guide stands: at a gate there is room beside him, elsewhere behind him, where he has come from.</summary>
    private Possition EntryOf(Visitor walker, Way way, Room room, Vector3 point)
    {
        // Clients lift whoever stands in the ground, but let nobody down. Right behind the guide he would hide him from his own player.
        const float Elbow = 1, Lower = 1.5f, Aside = 0.5f;
        var places = world.Get<Places>();
        var place = places.FreePlace(walker.Role, room, new(point, walker.Position.dir));
        if (way.Guide == null || places.VisitorOf(way.Guide) is not { } guide || guide.Room != room || guide.DistanceTo(place) >= Elbow)
        {
            return place;
        }
        var (sin, cos) = MathF.SinCos((guide.Position.dir * MathF.Tau / ushort.MaxValue) - Aside);
        Possition behind = new(guide.Position.ToMetres() - new Vector3(sin * way.Gap, Lower, cos * way.Gap), guide.Position.dir);
        return room.Holds(behind) ? behind : place;
    }

    private void Halt(Visitor walker, Way way)
    {
        if (way.IsMoving)
        {
            way.IsMoving = false;
            world.Get<Places>().Move(walker, walker.Position, 0);
        }
    }

    /// <summary>Nobody is followed into an instance: whoever belongs there is sent there.</summary>
    private void Extend(Role role, Way way, Visitor guide)
    {
        if (guide.Room.IsHome || world.Get<Places>().VisitorOf(role)?.Room == guide.Room)
        {
            var point = (guide.Room, guide.Position.ToMetres());
            if (way.Points is not [.., var last] || last != point)
            {
                way.Points.Add(point);
            }
        }
    }

    private void Lead(Visitor guide)
    {
        foreach (var (role, way) in _ways)
        {
            if (way.Guide == guide.Role)
            {
                Extend(role, way, guide);
            }
        }
    }

    [Hears]
    private void OnMoved(Moved deed) => Lead(deed.Visitor);

    [Hears]
    private void OnEntered(RoomEntered deed) => Lead(deed.Visitor);

    private sealed class Way
    {
        public List<(Room Room, Vector3 Place)> Points = [];
        public Role? Guide;
        public float Gap;
        public bool IsMoving;

        /// <summary>How long the way is from here on, as far as it stays in a room.</summary>
        public float LengthFrom(Vector3 here, Room room)
        {
            var length = 0f;
            foreach (var (_, place) in Points.TakeWhile(point => point.Room == room))
            {
                (length, here) = (length + Vector3.Distance(here, place), place);
            }
            return length;
        }
    }
}
