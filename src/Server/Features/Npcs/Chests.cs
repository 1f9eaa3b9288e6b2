/*
 * Puts chests into each room that opens, from the table rows placed on its map, and keeps them in
 * the room's Hoard. Open takes a key, rolls the loot and sets BackAt; Step fills the chest again
 * once that time has come. Players learn of chests on entering and through pushes to the room, and
 * name them by Seq.
 */
using tarvo_resource;

namespace Server;

/// <summary>Locked chests in the open. Whoever comes first with the key empties one; a while later it is full again.</summary>
internal sealed class Chests(World world) : Feature
{
    /// <summary>
    /// Rows with this sceneID belong to the map whose ID stands in their taskID.
    /// </summary>
    private const int PlacedHere = -1, RefillSeconds = 120, Reach = 10;

    public override void Opened(Room room) => room.Part<Hoard>().Chests.AddRange(
        world.Tables.All<ResSceneCollection>().Where(row => row.sceneID == PlacedHere && row.taskID == room.Map.ID).Select(row => new Chest(row) { Seq = room.NextUnit() }));

    public override void Step(Room room)
    {
        foreach (var chest in room.Part<Hoard>().Chests)
        {
            // A full chest has a null BackAt, for which this comparison is false. A refilled one
            // gets a new Seq, so a late request with the old number finds nothing.
            if (chest.BackAt <= world.Now)
            {
                (chest.BackAt, chest.Seq) = (null, room.NextUnit());
                room.Push(CS_CMD.SC_AREA_CMD_ITEM_REFRESH_PUSH, new() { itemList = new() { items = { chest.Info } } });
            }
        }
    }

    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        foreach (var chest in deed.Visitor.Room.Part<Hoard>().Chests.Where(chest => chest.BackAt == null))
        {
            (deed.Answer.itemList ??= new()).items.Add(chest.Info);
        }
    }

    [Answers(CS_CMD.CS_AREA_CMD_ITEM_OPEN)]
    private void Open(Role role, CSAreaItemOpen wish)
    {
        var visitor = world.Get<Places>().Require(role);
        var chest = visitor.Room.Part<Hoard>().Chests.Find(chest => chest.Seq == wish.seq && chest.BackAt == null).OrRefuse(CS_ERRNO.ERRNO_ITEM_IS_NOT_EXIST);
        Refuse.If(visitor.DistanceTo(chest.Info.pos) > Reach);
        role.Take(chest.Row.cost_id, 1);
        // Each line is rolled by itself, so several can drop, or none. A rate of 2500 hits one
        // time in four; 10000 hits every time.
        role.Give(world.Tables.Find<RateDrop>(chest.Row.collType).OrRefuse().items
            .Where(line => world.Chance.Next(10000) < line.rate).Select(line => new Lot(line.id, line.num)).ToList());
        visitor.Room.Push(CS_CMD.SC_AREA_CMD_ITEM_DELETE_PUSH, new() { item = new() { seq = chest.Seq, is_timeout = 1 } });
        // Emptied at 1000, it is full at the first step from 1120 on.
        chest.BackAt = world.Now + RefillSeconds;
    }

    private sealed class Hoard
    {
        public List<Chest> Chests { get; } = [];
    }

    private sealed record Chest(ResSceneCollection Row)
    {
        public long Seq { get; set; }

        /// <summary>Null while it is full.</summary>
        public double? BackAt { get; set; }

        /// <summary>
        /// Built anew at each call, so it carries the current Seq. Table positions are turned into
        /// hundredths and cut: 12.5 becomes 1250.
        /// </summary>
        public ItemInfo Info => new()
        {
            seq = Seq,
            item_id = Row.ID.type,
            pos = new() { x = (int)(Row.bornPos[0].x * 100), y = (int)(Row.bornPos[0].y * 100), z = (int)(Row.bornPos[0].z * 100) },
            rotation = new(),
        };
    }
}
