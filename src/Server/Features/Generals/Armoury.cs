/*
 * Stores a role's gear as a list of pieces and answers the requests to wear, take off, sell and
 * feed them; gear given as goods comes in through IGoods. Wearing is only a mark on the piece, so
 * PutOn and TakeOff move nothing between lists. Sell and Feed destroy pieces through Spend, which
 * refuses worn ones. Feed turns what was destroyed into points and walks the worn piece along its
 * chain of item ids, one id for each star.
 */
namespace Server;

/// <summary>The gear of generals: each piece has a number of its own, and gains stars by being fed others.</summary>
internal sealed class Armoury(World world) : Feature, IGoods
{
    private const int Function = 1055, Room = 1000;

    [Stored("generals-gear")]
    private sealed class Chest
    {
        public List<Piece> Pieces = [];
        /// <summary>
        /// The number given out last. Make increments it before use, so the first piece gets 1 and
        /// 0 stays free for Feed, where a guid of 0 means a fragment.
        /// </summary>
        public long LastGuid;
    }

    private sealed class Piece
    {
        public long Guid;
        /// <summary>
        /// Id is the item row and changes with each star gained; Fed holds the points towards the
        /// next star; Owner is the id of the wearing general, or 0.
        /// </summary>
        public int Id, Fed, Owner;

        public SCCardEquipItem ToItem() => new() { guid = Guid, id = Id, star_step = Fed };
    }

    /// <summary>The items that a general wears.</summary>
    public static IEnumerable<int> WornBy(Role role, int general) => Pieces(role).Where(piece => piece.Owner == general).Select(piece => piece.Id);

    /// <summary>Puts a new piece on the general of a staged hero.</summary>
    public static void Dress(Role role, int general, int item) => Make(role, item).Owner = general;

    public bool Keeps(int id) => world.Tables.Find<ResItem>(id)?.type == (int)ITEM_TYPE.TYPE_CardEquip;

    public long Count(Role role, int id) => Pieces(role).Count(piece => piece.Id == id);

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        // Tested for the whole batch before a piece is made: with 990 pieces in the chest, 10 more
        // fit and 11 are refused.
        Refuse.If(Pieces(role).Count + lots.Sum(lot => lot.Count) > Room, CS_ERRNO.ERRNO_CARD_EQUIP_BAG_FULL);
        SCCardEquipPush push = new();
        // AddRange runs the lazy query once, and Make with it, so a lot of 3 becomes three pieces
        // with a guid each. Walking the query a second time would make more pieces.
        push.items.AddRange(lots.SelectMany(lot => Enumerable.Repeat(lot.Id, (int)lot.Count)).Select(id => Make(role, id).ToItem()));
        role.Push(CS_CMD.SC_LOGIC_CMD_CARD_EQUIP_PUSH, new() { cardEquipPush = push });
    }

    private static List<Piece> Pieces(Role role) => role.Get<Chest>().Pieces;

    private static Piece Find(Role role, long guid, CS_ERRNO error) => Pieces(role).Find(piece => piece.Guid == guid).OrRefuse(error);

    /// <summary>
    /// Neither checks the room nor tells the client: Add does both around it, Dress does neither.
    /// </summary>
    private static Piece Make(Role role, int id)
    {
        Piece piece = new() { Guid = ++role.Get<Chest>().LastGuid, Id = id };
        Pieces(role).Add(piece);
        return piece;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_INFO)]
    private Answer List(Role role)
    {
        SCCardEquipInfo all = new();
        all.items.AddRange(Pieces(role).Select(piece => piece.ToItem()));
        all.equips.AddRange(Pieces(role).Where(piece => piece.Owner != 0)
            .Select(piece => new SCCardEquiped { card_id = piece.Owner, guid = piece.Guid, pos = RowOf(piece).pos }));
        return new SCPackageBody { cardEquipInfo = all };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_PUTON)]
    private Answer PutOn(Role role, CSCardEquipEquipeds wish)
    {
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        // A guid named twice would hand the same piece on from one general to the next within the
        // loop, so the wish is refused before anything changes.
        Refuse.If(wish.items.DistinctBy(named => named.guid).Count() < wish.items.Count, CS_ERRNO.ERRNO_CARD_EQUIP_PUTON_GUID_REPEAT);
        foreach (var named in wish.items)
        {
            var general = Generals.Owned(role, named.card_id, CS_ERRNO.ERRNO_CARD_EQUIP_PUTON_NO_CRAD);
            var piece = Find(role, named.guid, CS_ERRNO.ERRNO_CARD_EQUIP_PUTON_NO_EQUIP);
            // Frees what the general wears in the same slot, which keeps him at one piece per pos.
            // This must precede setting the new Owner, or the search could find the new piece and
            // strip it instead.
            Pieces(role).Find(old => old.Owner == general.Id && RowOf(old).pos == RowOf(piece).pos)?.Owner = 0;
            piece.Owner = general.Id;
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_TAKE_OFF)]
    private static Answer TakeOff(Role role, CSCardEquipEquipeds wish)
    {
        foreach (var named in wish.items)
        {
            var piece = Find(role, named.guid, CS_ERRNO.ERRNO_CARD_EQUIP_PUTON_NO_EQUIP);
            Refuse.If(piece.Owner != named.card_id, CS_ERRNO.ERRNO_CARD_EQUIP_PUTON_NO_EQUIP);
            piece.Owner = 0;
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_SELL)]
    private Answer Sell(Role role, CSCardEquipSell wish)
    {
        // Sum calls Spend for each guid, so the pieces leave the chest while their prices are
        // added up, and the gold is given once.
        role.Give(Items.Gold, wish.guids.Sum(guid =>
            (long)RowOf(Spend(role, guid, CS_ERRNO.ERRNO_CARD_EQUIP_SELL_NO_EQUIP, CS_ERRNO.ERRNO_CARD_EQUIP_SELL_EQUIPED)).price));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_EQUIP_UP_STAR)]
    private Answer Feed(Role role, CSCardEquipUpStar wish)
    {
        var piece = Find(role, wish.guid, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_NO_EQUIP);
        // Only a worn piece can be fed. As Spend refuses worn pieces, it can't be its own food
        // either.
        Refuse.If(piece.Owner == 0, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_NO_EQUIP);
        Refuse.If(Needed(piece) == null, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_MAX_STAR);
        Refuse.If(wish.items.Count == 0, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_NO_ITEM);
        long fed = piece.Fed;
        SCCardEquipDel eaten = new();
        foreach (var food in wish.items)
        {
            if (food.guid != 0)
            {
                // Food counts by the starvalue of its row; points it had been fed itself are not
                // passed on.
                fed += RowOf(Spend(role, food.guid, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_NO_ITEM, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_ITEM_EQUIPED)).starvalue;
                eaten.guids.Add(food.guid);
                continue;
            }
            var scrap = world.Tables.Find<ResItem>(food.id);
            Refuse.If(scrap?.type != (int)ITEM_TYPE.TYPE_CardEquipFragment, CS_ERRNO.ERRNO_CARD_EQUIP_UP_STAR_NO_ITEM);
            role.Take(food.id, food.num);
            fed += (long)scrap.starvalue * food.num;
        }
        // Pays for star after star, reading the need afresh from each new Id: if the needs are 100
        // and then 300, 450 points gain two stars and leave 50.
        while (Needed(piece) is { } needed && fed >= needed)
        {
            (fed, piece.Id) = (fed - needed, RowOf(piece).nextequip);
        }
        // The last star drops the surplus. Below it the loop has left fed smaller than an int, so
        // the cast keeps its value.
        piece.Fed = Needed(piece) == null ? 0 : (int)fed;
        if (eaten.guids.Count > 0)
        {
            role.Push(CS_CMD.SC_LOGIC_CMD_CARD_EQUIP_DEL, new() { cardEquipDel = eaten });
        }
        return new SCPackageBody { cardEquipUpStarAck = new() { item = piece.ToItem() } };
    }

    /// <summary>
    /// Removes an unworn piece and returns it, so that the caller can still read its worth. As it
    /// is gone at once, a guid listed twice is refused as missing the second time.
    /// </summary>
    private static Piece Spend(Role role, long guid, CS_ERRNO missing, CS_ERRNO worn)
    {
        var piece = Find(role, guid, missing);
        Refuse.If(piece.Owner != 0, worn);
        Pieces(role).Remove(piece);
        return piece;
    }

    /// <summary>
    /// An id without a row gives an empty row instead of null, so callers read its fields
    /// unchecked.
    /// </summary>
    private ResItem RowOf(Piece piece) => world.Tables.Find<ResItem>(piece.Id) ?? new();

    /// <summary>What the next star takes; null at the last.</summary>
    private int? Needed(Piece piece) => RowOf(piece) is { nextequip: not 0 } row
        ? world.Tables.Find<ResCardEquipStar>(new ResCardEquipStarID
        {
            equipquality = row.quality,
            equippart = row.pos
        })?.star.ElementAtOrDefault(row.starlevel) ?? 0
        : null;
}
