/*
 * Answers the player's wishes about items in the bag by taking and giving lots through the role.
 * Each wish is checked against the item tables first, mostly by RowOf, which also refuses counts
 * below 1. Use and Open take the item with TakeForUse, then tell the other features with a deed.
 * For Use, those features may have to supply the effect themselves.
 */
namespace Server;

/// <summary>What the player does with items: use, open, compose, take apart and sell.</summary>
internal sealed partial class Bag
{
    /// <summary>How many bags are opened at once, at the most.</summary>
    private const int MostDraws = 100_000;

    /// <summary>Makes items by their recipe.</summary>
    public void Compose(Role role, int id, int count)
    {
        var recipe = world.Tables.Find<Compose>(id).OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        // A recipe without costs would make items for nothing.
        Refuse.If(count < 1 || recipe.cost.Count == 0);
        role.Take(recipe.cost.Select(line => new Lot(line.id, line.num) * count));
        role.Give(id, count);
        world.Tell(new Composed(role, id, count));
    }

    /// <summary>A count wins over the wish for all; without either it is one.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_COMPOSE)]
    private void Compose(Role role, CSBagComposeReq wish)
    {
        // Costs of zero are left out, as the next line divides by them.
        var lines = world.Tables.Find<Compose>(wish.id)?.cost.Where(line => line.num > 0) ?? [];
        // The scarcest material decides: with 10 and 5 in the bag and costs of 3 and 2, it is the
        // lesser of 3 and 2. Without any lines it is 0, which the wish for all raises to 1.
        var most = lines.Select(line => (int)(role.Count(line.id) / line.num)).DefaultIfEmpty().Min();
        Compose(role, wish.id, wish.num != 0 ? wish.num : wish.is_all ? Math.Max(most, 1) : 1);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_USE_ITEM)]
    private void Use(Role role, CSBagUseItemReq wish)
    {
        // Letters of Remorse beyond those that help stay in the bag.
        var isLetter = Evil.IsLetter(RowOf(wish.id, wish.num));
        var count = isLetter ? Math.Min(wish.num, Math.Max(Evil.LettersFor(role), 1)) : wish.num;
        var item = TakeForUse(role, wish.id, count);
        var isProvision = !isLetter && (ITEM_TYPE)item.type is ITEM_TYPE.TYPE_Use or ITEM_TYPE.TYPE_EvilChange;
        // Provisions and items for use count as effective from the start; for others a listener
        // must set HasEffect while the deed is told, so it is checked only afterwards.
        var deed = new ItemUsed(role, item, count) { HasEffect = isProvision || item.type == (int)ITEM_TYPE.TYPE_ForUse };
        if (isProvision)
        {
            role.Give(PairsOf(item).Select(pair => new Lot(pair[0], pair[1]) * wish.num));
        }
        world.Tell(deed);
        Refuse.Unless(deed.HasEffect, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_GIFT_USE)]
    private Answer Open(Role role, CSBagGiftUseReq wish)
    {
        // Read before the item is taken, because the bag forgets the time together with the last
        // one.
        var came = TimeOf(role, wish.id);
        var item = TakeForUse(role, wish.id, wish.num);
        // A box for levels holds pairs of level and drop row, and the last pair within the hero's
        // level wins. This needs rising levels: with (1, 501), (30, 502) and (60, 503), level 45
        // draws from 502.
        var contents = (ITEM_TYPE)item.type switch
        {
            ITEM_TYPE.TYPE_RandomBag => Draw(role, item.attr.FirstOrDefault(), wish.num),
            ITEM_TYPE.TYPE_AdaptLevelBox => Draw(role, PairsOf(item).LastOrDefault(pair => pair[0] <= role.Level)?[1] ?? 0, wish.num),
            _ => Gifts.Unwrap(
                role, world.Tables.Find<AwardItem>(item.ID).OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH), item.type, wish.num, wish.weapon, came ?? 0),
        };
        role.Give(contents);
        world.Tell(new GiftOpened(role, item.ID, wish.num));
        var answer = new SCBagGiftUseRsp();
        answer.items.AddRange(Lot.Merge(contents).Select(lot => lot.ToItem()));
        return new SCPackageBody { bagGiftUseRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_DECOMPOSE_ITEM)]
    private void TakeApart(Role role, CSBagDecomposeItemReq wish)
    {
        var item = RowOf(wish.id, wish.num);
        Refuse.If(item.deequip.Count == 0, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        role.Take(item.ID, wish.num);
        role.Give(item.deequip.Select(line => new Lot(line.id, line.num) * wish.num));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_BATCH_SELL_REQ)]
    private void Sell(Role role, CSBagBatchSellReq wish)
    {
        Refuse.If(wish.items.Count == 0);
        var sold = wish.items.ConvertAll(entry => (Item: RowOf(entry.id, entry.num), Count: entry.num));
        // One line that cannot be sold refuses the whole sale, before anything is taken.
        Refuse.If(sold.Exists(line => !line.Item.IsForSale || IsMoney(line.Item)), CS_ERRNO.ERRNO_NOT_FOR_SALE);
        role.Take(sold.Select(line => new Lot(line.Item.ID, line.Count)));
        role.Give(sold.Select(line => new Lot(Items.Gold, line.Item.price) * line.Count));
    }

    private static bool IsMoney(ResItem item) => item.type == (int)ITEM_TYPE.TYPE_Money;

    /// <summary>
    /// A number left over at the end is dropped: 5, 2, 7 gives only the pair (5, 2).
    /// </summary>
    private static IEnumerable<int[]> PairsOf(ResItem item) => item.attr.Chunk(2).Where(pair => pair.Length == 2);

    private ResItem RowOf(long id, int count)
    {
        Refuse.If(count < 1);
        // An id too large for an int must not wrap round to another item: 4294967297 would become
        // 1.
        return (id == (int)id ? world.Tables.Find<ResItem>((int)id) : null).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
    }

    private ResItem TakeForUse(Role role, long id, int count)
    {
        var item = RowOf(id, count);
        Refuse.If(role.Level < item.equiplevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        role.Take(item.ID, count);
        return item;
    }

    private List<Lot> Draw(Role role, int row, int times)
    {
        // Checked before the draw, whose work and list grow with the count.
        Refuse.If(times > MostDraws, CS_ERRNO.ERRNO_TOO_MANY_ITEMS);
        var drops = world.Tables.Find<ValueDrop>(row).OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        var drawn = world.Chance.Draw(drops, times);
        world.Get<Finds>().Announce(role, Finds.Drawn, drops, drawn);
        return drawn;
    }
}
