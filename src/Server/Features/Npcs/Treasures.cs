/*
 * Puts chests and ore veins into each room that opens, from the table rows placed on its map, and
 * keeps them in the room's Hoard. Open checks number and reach, takes a key where one is asked,
 * rolls the loot and sets BackAt. Step brings the treasure back when that time has come, with a
 * new Seq and, for a vein, newly drawn ore. Players see what is there on entering and through
 * pushes to the room.
 */
namespace Server;

/// <summary>
/// What lies in the open for whoever comes first: chests that take a key, and veins of ore. A while later a chest is full again, and a vein
/// shows what it holds next.
/// </summary>
internal sealed class Treasures(World world) : Feature
{
    private const int PlacedHere = -1, VeinKind = 2, RefillSeconds = 120, Reach = 10;

    public override void Opened(Room room) => room.Part<Hoard>().Treasures.AddRange(
        world.Tables.All<ResSceneCollection>().Where(row => row.sceneID == PlacedHere && row.taskID == room.Map.ID)
            .Select(row => new Treasure(row) { Seq = room.NextUnit(), Ore = DrawOre(row) }));

    public override void Step(Room room)
    {
        foreach (var treasure in room.Part<Hoard>().Treasures)
        {
            // False while BackAt is null, so what has not been taken keeps its Seq and its ore.
            if (treasure.BackAt <= world.Now)
            {
                (treasure.BackAt, treasure.Seq, treasure.Ore) = (null, room.NextUnit(), DrawOre(treasure.Row));
                room.Push(CS_CMD.SC_AREA_CMD_ITEM_REFRESH_PUSH, new() { itemList = new() { items = { treasure.Info } } });
            }
        }
    }

    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        foreach (var treasure in deed.Visitor.Room.Part<Hoard>().Treasures.Where(treasure => treasure.BackAt == null))
        {
            (deed.Answer.itemList ??= new()).items.Add(treasure.Info);
        }
    }

    [Answers(CS_CMD.CS_AREA_CMD_ITEM_OPEN)]
    private void Open(Role role, CSAreaItemOpen wish)
    {
        var visitor = world.Get<Places>().Require(role);
        var treasure = visitor.Room.Part<Hoard>().Treasures.Find(treasure => treasure.Seq == wish.seq && treasure.BackAt == null)
            .OrRefuse(CS_ERRNO.ERRNO_ITEM_IS_NOT_EXIST);
        Refuse.If(visitor.DistanceTo(treasure.Info.pos) > Reach);
        // A row without a cost_id opens without a key.
        if (treasure.Row.cost_id > 0)
        {
            role.Take(treasure.Row.cost_id, 1);
        }
        // A vein drops from the reward_lib of its ore, anything else from the collType of its row.
        // Each line is rolled by itself against its rate out of 10000, so several can drop, or
        // none.
        role.Give(world.Tables.Find<RateDrop>(treasure.Ore?.reward_lib ?? treasure.Row.collType).OrRefuse().items
            .Where(line => world.Chance.Next(10000) < line.rate).Select(line => new Lot(line.id, line.num)).ToList());
        visitor.Room.Push(CS_CMD.SC_AREA_CMD_ITEM_DELETE_PUSH, new() { item = new() { seq = treasure.Seq, is_timeout = 1 } });
        treasure.BackAt = world.Now + RefillSeconds;
    }

    /// <summary>
    /// Ore is drawn when the vein appears, not when it is opened, so that what Info shows and what
    /// Open gives agree. Other kinds get null, which Info shows as mine 0.
    /// </summary>
    private ResMine? DrawOre(ResSceneCollection row) =>
        row.collectionType == VeinKind ? world.Chance.Pick(world.Tables.All<ResMine>(), ore => (int)ore.rate) : null;

    private sealed class Hoard
    {
        public List<Treasure> Treasures { get; } = [];
    }

    private sealed record Treasure(ResSceneCollection Row)
    {
        public long Seq { get; set; }

        /// <summary>What a vein holds.</summary>
        public ResMine? Ore { get; set; }

        /// <summary>Null while there is something to take.</summary>
        public double? BackAt { get; set; }

        public ItemInfo Info => new()
        {
            seq = Seq,
            item_id = Row.ID.type,
            mine = Ore?.ID ?? 0,
            pos = new(new(Row.bornPos[0].x, Row.bornPos[0].y, Row.bornPos[0].z)),
            rotation = new(),
        };
    }
}
