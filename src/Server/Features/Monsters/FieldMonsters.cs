namespace Server;

/// <summary>Knows which monsters of an open map are alive. Each client moves its own copies; the first to report a kill has it.</summary>
internal sealed class FieldMonsters(World world) : Feature
{
    private const double RespawnSeconds = 20;
    private const int MostLevelsAhead = 5;

    /// <summary>How many common monsters one of each quality is worth.</summary>
    private static readonly double[] s_worth = [0, 1, 1.5, 4, 6, 15];

    public override void Opened(Room room) => room.Part<Field>().Homes.AddRange(
        world.Tables.All<ResRTMonster>().Where(row => row.zoneType == room.Map.ID && row.isSinglePlot == 0)
            .Select(row => new Home(row) { Seq = room.NextUnit() }));

    public override void Step(Room room)
    {
        foreach (var home in room.Part<Field>().Homes)
        {
            if (home.BackAt <= world.Now)
            {
                (home.BackAt, home.Seq) = (null, room.NextUnit());
                room.Push(CS_CMD.SC_AREA_CMD_RTMONSTER_REFRESH_PUSH, new() { RTmonsterList = List([home]) });
            }
        }
    }

    private static SCAreaRTmonsterList List(IEnumerable<Home> homes)
    {
        SCAreaRTmonsterList list = new();
        list.info.AddRange(homes.Select(home => new RTmonster { type = home.Row.ID.type, id = home.Row.ID.id, seq = home.Seq }));
        return list;
    }

    /// <summary>
    /// A monster far above the hero pays as one a little above him does. Above level 20 they fall faster than levels grow: whoever stands among them for
    /// hours must not come further than by errands. Who has nothing left to learn gets no experience, or it would turn into gold.
    /// </summary>
    private List<Lot> Spoils(Role role, ResRTMonster row)
    {
        var level = Math.Clamp(row.level + (row.leveltype == 0 ? 0 : role.Level), 1, Math.Min(role.Level + MostLevelsAhead, world.Get<Levels>().Top));
        var worth = s_worth[Math.Clamp(world.Tables.Find<ResMonster>(row.monsterID)?.quality ?? 0, 0, s_worth.Length - 1)];
        var needed = role.Level == world.Get<Levels>().Top ? 0 : world.Tables.Find<tarvo_resource.Role>(level)?.exp ?? 0;
        var killsForLevel = Math.Max(30 + (4 * level), (20 * level) - 290);
        return
        [
            new(Items.Experience, (long)Math.Ceiling(worth * needed / killsForLevel)),
            new(Items.Gold, (long)(worth * (4 + level))),
            .. row.drop.Where(drop => world.Chance.Next(Attributes.Whole) < drop.type).Select(drop => new Lot(drop.id, drop.num)),
        ];
    }

    [Hears]
    private void OnEntered(RoomEntered deed) => deed.Answer.RTmonsterList = List(deed.Visitor.Room.Part<Field>().Homes.Where(home => home.BackAt == null));

    [Answers(CS_CMD.CS_AREA_CMD_RTMONSTER_FINISH)]
    private void Finish(Role role, CSAreaRTmonsterFinishReq kill)
    {
        var room = world.Get<Places>().VisitorOf(role)?.Room;
        if (room?.Part<Field>().Homes
            .Find(home => home.BackAt == null && (home.Row.ID.type, home.Row.ID.id, home.Seq) == (kill.type, kill.id, kill.seq)) is not { } home)
        {
            return;
        }
        world.Tell(new Killed(role, home.Row.monsterID));
        role.Give(Spoils(role, home.Row));
        SCPackageBody news = new() { areaRTmonsterFinishPush = new() { type = kill.type, id = kill.id, killer = role.Id, killer_seq = role.Id } };
        room.Visitors.FindAll(other => other.Role != role).ForEach(other => other.Role.PushArea(CS_CMD.SC_AREA_CMD_RTMONSTER_FINISH_PUSH, news));
        home.BackAt = world.Now + RespawnSeconds;
    }

    private sealed class Field
    {
        public List<Home> Homes { get; } = [];
    }

    private sealed record Home(ResRTMonster Row)
    {
        public long Seq { get; set; }

        /// <summary>Null while it lives.</summary>
        public double? BackAt { get; set; }
    }
}
