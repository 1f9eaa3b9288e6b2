/*
 * Answers the client's requests about a hero's equipment: listing it, wearing and taking off,
 * identifying, selling, trading hands and learning a series of weapons. The handlers work on the
 * role's Outfit, where a spare is either a count in Plain or a piece of its own in Cases.
 * TakeSpare and PutAway move pieces between the bag and the worn slots. A handler that changes
 * what is worn then calls Dressed or ShowWeapons, so that others see it. A request that breaks a
 * rule ends in Refuse, mostly with an error code for the client.
 */
namespace Server;

internal sealed partial class Equipment
{
    /// <summary>
    /// Cases count up from 1 and worn pieces have case 0, so -1 is free to mean a piece from a
    /// plain stack.
    /// </summary>
    private const int PlainCase = -1, SecondWeaponFunction = (int)EnumFunctionID.SecondWeapon;
    /// <summary>
    /// Values of opponent_source in Swap, which also lets 2 through, a contest without a name here.
    /// </summary>
    private const int Normal = 0, InBattle = 1, ArenaDefence = 3;

    /// <summary>The first page of cases comes with it, so that a usual bag is whole at once.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_DATA)]
    private static Answer List(Role role)
    {
        var outfit = role.Get<Outfit>();
        // The best suit so far goes out here, not the present one, which may have fewer stars.
        var info = new SCEquipInfoRsp { suit_id = outfit.BestSuit };
        foreach (var (slot, piece) in outfit.Worn)
        {
            info.equips.Add(new() { id = piece.id, pos = slot, strength_level = piece.strength_level, star = piece.star, soul_eater = piece.soul_eater });
            info.equips[^1].strength_fail_times = piece.strength_fail_times;
            info.equips[^1].extraAttr.AddRange(piece.extraAttr);
        }
        info.items.AddRange(outfit.Plain.Select(stack => new OriginEquip { id = stack.Key, num = stack.Value }));
        // The same cut as page 0 of Page. Only cases are paged; the plain stacks above go out
        // whole.
        info.unequips.AddRange(outfit.Cases.Take(PageSize));
        info.active_weapon.AddRange(outfit.Series);
        info.swaps.AddRange(outfit.Swaps);
        return new SCPackageBody { equipInfoRsp = info };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_PAGE)]
    private static Answer Page(Role role, CSEquipPage wish)
    {
        var pages = role.Get<Outfit>().Cases.Chunk(PageSize).ToList();
        // page_count is the index of the last page: 450 cases make chunks of 200, 200 and 50, so
        // it is 2. An empty bag gives 0, as a single page does.
        var page = new SCEquipPage { page = wish.page, page_count = Math.Max(pages.Count - 1, 0) };
        // A page outside the range, also a negative one, is answered with no pieces.
        page.unequips.AddRange(pages.ElementAtOrDefault(wish.page) ?? []);
        return new SCPackageBody { equipPage = page };
    }

    /// <summary>Takes a piece out of the bag without a word to the client.</summary>
    private static UEquip TakeSpare(Outfit outfit, int id, int caseId)
    {
        if (caseId == PlainCase)
        {
            // A stack holds no piece objects, so one is made here, without attributes and still
            // marked -1. The caller must give it its real case.
            TakePlain(outfit, id, 1);
            return new() { id = id, case_id = PlainCase };
        }
        // Id and case must both match. Once removed, the piece is in no list, and the caller has
        // to put it somewhere or let it go.
        var piece = outfit.Cases.Find(piece => piece.id == id && piece.case_id == caseId).OrRefuse(CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);
        outfit.Cases.Remove(piece);
        return piece;
    }

    /// <summary>Puts a piece into the bag, in a new case.</summary>
    private static void PutAway(Role role, UEquip piece)
    {
        var outfit = role.Get<Outfit>();
        // Raised before use, so the first case is 1, and the number of a piece that has gone is
        // not given out again.
        piece.case_id = ++outfit.LastCase;
        outfit.Cases.Add(piece);
        role.Push(CS_CMD.SC_LOGIC_CMD_EQUIP_GET_PUSH, new() { equipGetPush = new() { cases = { piece } } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_CLOTH)]
    private Answer Wear(Role role, CSEquipEquipsReq wish)
    {
        var (outfit, key) = (role.Get<Outfit>(), wish.id.OrRefuse());
        var piece = TakeSpare(outfit, key.equip_id, key.case_id);
        var row = world.Tables.Find<ResItem>(piece.id).OrRefuse();
        Refuse.If(role.Level < row.equiplevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        // A main-hand weapon, slot 9 in its row, may also go to slot 10. Apart from that the slot
        // must be the row's own.
        Refuse.Unless(wish.pos == row.pos || (wish.pos == Outfit.SecondHand && row.pos == Outfit.MainHand), CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        if (row.pos == Outfit.MainHand)
        {
            // 9 + 10 less the wished slot is the other hand: 10 for 9, and 9 for 10.
            var other = outfit.Worn.GetValueOrDefault(Outfit.MainHand + Outfit.SecondHand - wish.pos);
            Refuse.If(wish.pos == Outfit.SecondHand && !world.Get<Functions>().IsOpen(role, SecondWeaponFunction), CS_ERRNO.ERRNO_LEVEL_LESS);
            // The weapon's series must be learnt, and the other hand must not hold a weapon of the
            // same series.
            Refuse.If(!outfit.Series.Contains(row.set) || world.Tables.Find<ResItem>(other?.id ?? 0)?.set == row.set, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        }
        // The piece that was in the slot goes back with a new case of its own, even if it once
        // came from a plain stack.
        if (outfit.Worn.Remove(wish.pos, out var old))
        {
            PutAway(role, old);
        }
        (piece.case_id, outfit.Worn[wish.pos]) = (0, piece);
        if (row.pos == Outfit.MainHand)
        {
            ShowWeapons(role);
        }
        // Told after the slot is filled, so that a listener who reads the outfit finds the piece
        // there.
        world.Tell(new PieceWorn(role, piece.id, wish.pos));
        return Dressed(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_DOWN)]
    private Answer TakeOff(Role role, CSEquipDownReq wish)
    {
        var outfit = role.Get<Outfit>();
        // The main hand can be given another weapon but not emptied; Swap reads it by its key and
        // relies on that.
        Refuse.If(wish.pos == Outfit.MainHand, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        Refuse.Unless(outfit.Worn.Remove(wish.pos, out var piece), CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);
        PutAway(role, piece);
        if (wish.pos == Outfit.SecondHand)
        {
            // These contests are entered with the second weapon, which is now gone.
            outfit.Swaps.Clear();
            ShowWeapons(role);
        }
        return Dressed(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_GET_EXATTR)]
    private Answer Identify(Role role, CSEquipGetExAttrReq wish)
    {
        var outfit = role.Get<Outfit>();
        // Case 0 asks for a worn piece, the first with that id. Any other case takes the spare out
        // of the bag for a moment.
        var piece = wish.case_id == 0
            ? outfit.Worn.Values.FirstOrDefault(worn => worn.id == wish.equip_id).OrRefuse(CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS)
            : TakeSpare(outfit, wish.equip_id, wish.case_id);
        if (wish.case_id != 0)
        {
            // A plain piece gets a new case, for its attributes will set it apart from its stack;
            // a cased one keeps its number. No push is needed, as the answer names the case.
            piece.case_id = wish.case_id == PlainCase ? ++outfit.LastCase : wish.case_id;
            outfit.Cases.Add(piece);
        }
        // A piece that is already identified is not rolled again: the answer repeats what it has.
        if (!piece.has_exattr)
        {
            // Polish wants a roll with both ends included, and Next leaves out its upper one,
            // hence the + 1.
            Polish(piece, (least, most) => world.Chance.Next(least, most + 1));
        }
        var found = new SCEquipGetExAttrRsp { case_id = piece.case_id };
        found.attr.AddRange(piece.extraAttr);
        return new SCPackageBody { equipGetExAttrRsp = found };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_SELL)]
    private Answer Sell(Role role, CSEquipSellReq sale)
    {
        var (outfit, gone) = (role.Get<Outfit>(), new SCEquipDelPush());
        sale.items.ForEach(item => TakePlain(outfit, item.id, item.num));
        // Case -1 would make TakeSpare draw from a plain stack, and 0 belongs to worn pieces.
        // Plain pieces are sold through items instead.
        Refuse.If(sale.cases.Exists(key => key.case_id <= 0), CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);
        gone.items.AddRange(sale.items);
        // A case named twice is refused the second time, as its piece is gone by then. The pieces
        // themselves are collected, because their strength sets the price below.
        gone.cases.AddRange(sale.cases.Select(key => TakeSpare(outfit, key.equip_id, key.case_id)));
        role.Push(CS_CMD.SC_LOGIC_CMD_EQUIP_DEL_PUSH, new() { equipDelPush = gone });
        // Plain pieces are priced at strength 0, times a number that TakePlain has held to at
        // least 1.
        role.Give(Items.Gold, gone.items.Sum(item => PriceOf(item.id, 0) * item.num) + gone.cases.Sum(piece => PriceOf(piece.id, piece.strength_level)));
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_SWAP_WEAPON)]
    private Answer Swap(Role role, CSEquipWeaponSwapReq wish)
    {
        var outfit = role.Get<Outfit>();
        Refuse.Unless(wish.opponent_source is >= Normal and <= ArenaDefence);
        Refuse.Unless(outfit.Worn.TryGetValue(Outfit.SecondHand, out var second), CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);
        if (wish.opponent_source == Normal)
        {
            (outfit.Worn[Outfit.SecondHand], outfit.Worn[Outfit.MainHand]) = (outfit.Worn[Outfit.MainHand], second);
            ShowWeapons(role, wish.swap_type == 1 ? 1 : 2);
        }
        else if (wish.opponent_source != InBattle && !outfit.Swaps.Remove(wish.opponent_source))
        {
            // Reached when Remove found nothing, so a repeated request flips the entry: the first
            // with 3 adds it, the next takes it out. InBattle changes nothing and is merely
            // answered.
            outfit.Swaps.Add(wish.opponent_source);
        }
        return Answer.Done;
    }

    /// <summary>The series' first weapon comes with it, identified: in the bag an arrow and a dot show that it can be put on.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_EQUIP_ACTIVE)]
    private Answer Learn(Role role, CSEquipWeaponActiveReq wish)
    {
        var (outfit, series) = (role.Get<Outfit>(), world.Tables.Find<ResWeaponSeries>(wish.weapon_type).OrRefuse());
        Refuse.If(outfit.Series.Contains(series.ID), CS_ERRNO.ERRNO_CMD_REPEATED);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, SecondWeaponFunction) && role.Level >= series.UnlockLevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        // The price depends on how many series are known, so it is reckoned before this one is
        // added. Null means that there is nothing to pay.
        if (series.PriceFor(world.Tables, outfit.Series.Count, role.Count) is var (id, count))
        {
            role.Take(id, count);
        }
        outfit.Series.Add(series.ID);
        PutAway(role, Make(series.weapongift));
        world.Tell(new SeriesLearnt(role, series.ID));
        return Answer.Done;
    }

    /// <summary>
    /// An id without a row is refused, not priced at 0.
    /// </summary>
    private long PriceOf(int id, int strength) => world.Tables.Find<ResItem>(id).OrRefuse().PriceAt(world.Tables, strength);
}
