/*
 * Moves runes between the bag and a general's slots, raises worn runes by a weighted draw and
 * tries the leap, which asks for a high enough resonance. The requests that change runes start at
 * Wearer, which turns away a general who has leapt. Raise and Leap both take their price before
 * they roll, so a miss costs as much as a success.
 */
namespace Server;

/// <summary>The runes of generals, and the leap that they lead to. A leap sets the runes until it is given up.</summary>
internal sealed class GeneralRunes(World world) : Feature
{
    private const int Function = 1062, LeapSource = 151272;
    /// <summary>
    /// The outcomes of raising a rune, sent to the client as mode.
    /// </summary>
    private const int TwoLevels = 1, OneLevel = 2, Missed = 3;
    private const int Leapt = 1, FellShort = 2, FellHard = 3;

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_INFO)]
    private static Answer List(Role role)
    {
        SCCardRuneInfo all = new();
        all.runes.AddRange(Generals.Of(role)
            .SelectMany(general => general.Runes.Select(worn => new SCCradRuneOne { card_id = general.Id, pos = worn.Key, rune_id = worn.Value })));
        return new SCPackageBody { cardRuneInfo = all };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_PUT)]
    private Answer PutOn(Role role, CSCardRunePut wish)
    {
        var general = Wearer(role, wish.card_id);
        foreach (var id in wish.rune_ids)
        {
            var rune = world.Tables.Find<ResItem>(id);
            // An unknown id gives null, which differs from the type and is refused too, so rune is
            // not null below.
            Refuse.If(rune?.type != (int)ITEM_TYPE.TYPE_CardRune, CS_ERRNO.ERRNO_CARD_RUNE_PUT_NOT_RUNE);
            role.Take(id, 1);
            // The old rune goes back to the bag before its slot is overwritten; otherwise it would
            // be lost.
            if (general.Runes.TryGetValue(rune.pos, out var old))
            {
                role.Give(old, 1, Role.ShownByWindow);
            }
            general.Runes[rune.pos] = id;
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_OFF)]
    private Answer TakeOff(Role role, CSCardRuneOff wish)
    {
        var general = Wearer(role, wish.card_id);
        foreach (var slot in wish.slots)
        {
            // An empty slot refuses the wish, since Remove finds nothing to give back.
            Refuse.Unless(general.Runes.Remove(slot, out var rune), CS_ERRNO.ERRNO_CARD_RUNE_UP_NO_RUNE);
            role.Give(rune, 1, Role.ShownByWindow);
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_RUNE_UP)]
    private Answer Raise(Role role, CSCardRuneUp wish)
    {
        var general = Wearer(role, wish.card_id);
        // An empty slot gives id 0, and an id without a row is refused as no rune.
        var rune = world.Tables.Find<ResItem>(general.Runes.GetValueOrDefault(wish.slot)).OrRefuse(CS_ERRNO.ERRNO_CARD_RUNE_UP_NO_RUNE);
        var next = world.Tables.Find<ResItem>(rune.runenextid).OrRefuse(CS_ERRNO.ERRNO_CARD_RUNE_UP_NO_NEXT_ID);
        var step = world.Tables.Find<ResRunemoveup>(new ResRunemoveupID { runelevel = rune.runelevel, costtype = rune.costtype })
            .OrRefuse(CS_ERRNO.ERRNO_CARD_RUNE_UP_NO_NEXT_ID);
        role.Take(Lot.Of(step.cost));
        // If the next rune is the last, the weight for two levels goes to one level instead. With
        // weights of 5, 60 and 35, one level then comes in 65 of 100 draws.
        var mode = Roll((next.runenextid == 0 ? OneLevel : TwoLevels, step.possibility.bigsuccess), (OneLevel, step.possibility.success),
            (Missed, step.possibility.fail));
        var id = general.Runes[wish.slot] = mode switch { TwoLevels => next.runenextid, OneLevel => next.ID, _ => rune.ID };
        return new SCPackageBody { cardRuneUp = new() { card_id = general.Id, rune_id = id, mode = mode } };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_UP_RED)]
    private Answer Leap(Role role, CSCardUpRed wish)
    {
        var general = Generals.Owned(role, wish.card_id, CS_ERRNO.ERRNO_CARD_UP_RED_NO_CARD);
        Refuse.If(general.Leaps > 0, CS_ERRNO.ERRNO_CARD_ADV_OVERMAX);
        // Leaps is 0 here, so the row is that of the first leap, chosen further by the misses so
        // far.
        var row = general.LeapRow(world, 1).OrRefuse();
        // No resonance counts as 0, which is enough only for a condition of 0 or less.
        Refuse.If((general.Resonance(world)?.ID ?? 0) < row.condition, CS_ERRNO.ERRNO_CARD_UP_RED_RUNE_SET_LEVEL_LESS);
        role.Take(Lot.Of(row.cost));
        var result = Roll((Leapt, row.success), (FellShort, row.fail), (FellHard, row.bigfail));
        if (result == Leapt)
        {
            general.Leaps = 1;
        }
        else
        {
            // The row was read before this, so the returns belong to the attempt just paid for. A
            // later success leaves the count standing; GiveUpLeap clears it.
            general.Misses++;
            role.Give(Lot.Of(result == FellShort ? row.failReturns : row.bigFailReturns), LeapSource);
        }
        return new SCPackageBody
        {
            cardUpRed = new()
            {
                card_id = general.Id,
                result = result,
                red_level = general.Leaps,
                up_red_fail_count = general.Misses,
                up_red_suc_count = general.Misses
            },
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_REMOVE_RED)]
    private static Answer GiveUpLeap(Role role, CSCardRemoveRed wish)
    {
        var general = Generals.Owned(role, wish.card_id, CS_ERRNO.ERRNO_CARD_UP_RED_NO_CARD);
        // One who hasn't leapt has nothing to give up, so his misses can't be cleared this way.
        // Otherwise both counts go to 0: the runes stay worn but can be changed again, and the
        // next leap starts from the row without misses.
        Refuse.If(general.Leaps == 0);
        (general.Leaps, general.Misses) = (0, 0);
        return Answer.Done;
    }

    private int Roll(params (int Outcome, int Weight)[] odds) => world.Chance.Pick(odds, each => each.Weight).Outcome;

    private General Wearer(Role role, int id)
    {
        var general = Generals.Owned(role, id, CS_ERRNO.ERRNO_CARD_RUNE_PUT_NO_CARD);
        Refuse.Unless(world.Get<Functions>().IsOpen(role, Function), CS_ERRNO.ERRNO_LEVEL_LESS);
        // Runes are closed to a general who has leapt, and to one whose row is missing or has a
        // runeopen other than 1.
        Refuse.If(general.Leaps > 0 || world.Tables.Find<CardState>(id)?.runeopen != 1, CS_ERRNO.ERRNO_CARD_RUNE_PUT_CARD_CANNOT_PUT);
        return general;
    }
}
