/*
 * Keeps a hero's gems in a Casket: Counts for the bag, Inlaid for those in holes. As IGoods it
 * counts, adds and removes the ids that Keeps accepts, and pushes each change to the client.
 * Inlay, TakeOut and Raise change the holes and then show the hero anew. Compose works out and
 * takes the price for both ways of composing, and leaves it to its caller to hand over the new
 * gem. Sum and HaloOf count just the gems in slots where a piece is worn.
 */
namespace Server;

/// <summary>Keeps the gem bag and the holes of the slots. Holes belong to the slot, and their gems count while a piece is worn there.</summary>
internal sealed class Gems(World world) : Feature, IGoods
{
    private const int Function = (int)EnumFunctionID.BaoShi, Block = 109, FirstGem = 710001, Kinds = 5, MostLines = 5, FirstHalo = 201, LastHalo = 299;

    /// <summary>The source of a gem that comes out of a hole, which is no reward.</summary>
    private const int FromHole = 2;

    [Stored("gems")]
    private sealed class Casket
    {
        /// <summary>
        /// The bag, by gem id. Change removes an id when its count gets to 0.
        /// </summary>
        public Dictionary<int, int> Counts = [];
        /// <summary>
        /// Here index holds the gem's type, not the number of its hole, so holes must be compared
        /// through HoleOf.
        /// </summary>
        public List<fuwenPosInfo> Inlaid = [];

        public fuwenPosInfo? In(int slot, int type) => Inlaid.Find(gem => gem.pos == slot && HoleOf(gem.index) == HoleOf(type));
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.New || !Keeps(FirstGem))
        {
            return;
        }
        var isVeteran = hero == StagedHero.Veteran;
        // A veteran gets 7, 5 and 3 of each kind at levels 0, 1 and 2; the other staged heroes get
        // 7 of each at level 0.
        role.Give(from kind in Enumerable.Range(0, Kinds)
                  from level in Enumerable.Range(0, isVeteran ? 3 : 1)
                  select new Lot(IdOf(kind, level), 7 - (2 * level)), FromHole);
        foreach (var slot in isVeteran ? (int[])[Outfit.MainHand, 1, 4] : [])
        {
            // The level rises with the kind: kind 0 goes in at level 1, kind 1 at level 2. The
            // index is the kind counted from 1.
            role.Get<Casket>().Inlaid.AddRange(Enumerable.Range(0, slot == Outfit.MainHand ? 3 : 4)
                .Select(kind => new fuwenPosInfo { pos = slot, index = kind + 1, fuwen_id = IdOf(kind, kind + 1) }));
        }

        static int IdOf(int kind, int level) => FirstGem + kind + (GemRecipes.LevelStep * level);
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.fuwen_suit = HaloOf(role)?.ID ?? 0;

    public override void Sum(Role role, Attributes sum)
    {
        var worn = role.Get<Outfit>().Worn;
        // Worn lets through only gems whose slot is a key of this dictionary, so the lookup by pos
        // finds a piece.
        foreach (var (gem, piece) in Worn(role).Select(gem => (gem.fuwen_id, worn[gem.pos])))
        {
            var lines = Enumerable.Range(1, MostLines).Select(line => world.Tables.Find<ResFuWenShuXing>(new FuWenShuXingID { id = gem, state = line }))
                .OfType<ResFuWenShuXing>().ToList();
            var quality = world.Tables.Find<ResItem>(piece.id)?.quality ?? 0;
            // Each line has a condition of its own, tested against the piece in the slot, so the
            // same gem can give more or less in another piece.
            lines.FindAll(line => GemRecipes.IsMet(line.conditiontype, line.conditionvalue, quality, piece.star, piece.strength_level))
                .ForEach(line => Add(sum, line));
            // The fight comes from the first line found, whether or not its condition is met.
            sum.AddFight(Block, lines.FirstOrDefault()?.score ?? 0);
        }
        if (HaloOf(role) is { } halo)
        {
            // The halo adds to the fight but to no stat.
            sum.AddFight(Block, halo.score);
        }
    }

    public bool Keeps(int id) => world.Tables.Find<ResItem>(id) is { type: (int)ITEM_TYPE.TYPE_FuWen or (int)ITEM_TYPE.TYPE_FuWenFragment };

    public long Count(Role role, int id) => role.Get<Casket>().Counts.GetValueOrDefault(id);

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var push = new SCfuwenAddPush { source = source };
        push.items.AddRange(Change(role, lots, 1));
        role.Push(CS_CMD.SC_LOGIC_CMD_FUWEN_ADD, new() { fuwenAddPush = push });
    }

    void IGoods.Remove(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var push = new SCfuwenDelPush();
        push.items.AddRange(Change(role, lots, -1));
        role.Push(CS_CMD.SC_LOGIC_CMD_FUWEN_DEL, new() { fuwenDelPush = push });
    }

    private static List<fuwenPosInfo> Worn(Role role) => role.Get<Casket>().Inlaid.FindAll(gem => role.Get<Outfit>().Worn.ContainsKey(gem.pos));

    /// <summary>
    /// Types from SpecialType up share one hole, while each lower type has its own.
    /// </summary>
    private static int HoleOf(int type) => Math.Min(type, GemRecipes.SpecialType);

    /// <summary>
    /// Adds the lots with sign 1 and takes them away with -1. The stock is not tested here, so
    /// whoever removes must know that enough is there. The returned items carry the amounts of the
    /// lots, without the sign.
    /// </summary>
    private static List<BagItem> Change(Role role, IReadOnlyList<Lot> lots, int sign)
    {
        var counts = role.Get<Casket>().Counts;
        foreach (var (id, count) in lots)
        {
            if ((counts[id] = counts.GetValueOrDefault(id) + (sign * (int)count)) == 0)
            {
                counts.Remove(id);
            }
        }
        return [.. lots.Select(lot => new BagItem { id = lot.Id, num = (int)lot.Count })];
    }

    private static void Add(Attributes sum, ResFuWenShuXing line)
    {
        sum.AddBasics(line.Basics());
        (Stat, int)[] others =
        [
            (Stat.crit_rate, line.CritPerc), (Stat.hit_rate, line.HitPerc), (Stat.dodge_rate, line.DodgePerc), (Stat.critdmg, line.CritDamage),
            (Stat.alldmg_add_mul, line.EnDmg), (Stat.alldmg_def_mul, line.WkDmg), (Stat.strength, line.pvpAttack), (Stat.toughness, line.pvpDef),
            (Stat.attack_speed_mul, line.speed), (Stat.move_speed_mul, line.move),
        ];
        foreach (var (stat, amount) in others)
        {
            sum.Add(stat, amount);
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var casket = role.Get<Casket>();
        answer.fuwenInfoRsp = new();
        answer.fuwenInfoRsp.equipInfo.AddRange(casket.Inlaid);
        answer.fuwenInfoRsp.items.AddRange(casket.Counts.Select(stack => new BagItem { id = stack.Key, num = stack.Value }));
    }

    [Hears]
    private static void Tell(Viewed deed) => deed.Detail.fuwenInfo.AddRange(deed.Role.Get<Casket>().Inlaid);

    [Answers(CS_CMD.CS_LOGIC_CMD_FUWEN_EQUIP_DOWN)]
    private void TakeOut(Role role, CSfuwenEquipDownReq wish)
    {
        var casket = role.Get<Casket>();
        // Emptying a whole slot that has no gems is no error, but a single gem must be there.
        var gems = wish.is_all == 1 ? casket.Inlaid.FindAll(gem => gem.pos == wish.pos)
            : [casket.In(wish.pos, wish.index).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST)];
        casket.Inlaid.RemoveAll(gems.Contains);
        role.Give(gems.Select(gem => new Lot(gem.fuwen_id, 1)), FromHole);
        world.Get<Places>().ShowAnew(role);
    }

    /// <summary>What was in the hole goes back to the bag.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_FUWEN_EQUIP_UP)]
    private void Inlay(Role role, CSfuwenEquipUpReq wish)
    {
        var casket = role.Get<Casket>();
        Refuse.If(wish.equipUp.Count == 0);
        foreach (var inlay in wish.equipUp)
        {
            var row = GemRow(inlay.fuwen_id);
            // The table has a row for a slot and a hole; without one, this slot can't take such a
            // gem.
            var hole = world.Tables.Find<ResFuWenOpen>(new FuWenOpenID { sort = inlay.pos, state = HoleOf(row.set) })
                .OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
            Refuse.If(HoleOf(inlay.index) != HoleOf(row.set), CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
            Refuse.Unless(role.Get<Outfit>().Worn.ContainsKey(inlay.pos), CS_ERRNO.ERRNO_EQUIP_NOT_EXISTS);
            // The level of the gem itself is needed in every case. The hole opens by level or, for
            // a special gem, by Patron; without a Patron the comparison with null is false, and
            // only the level can open it.
            Refuse.Unless(
                world.Get<Functions>().IsOpen(role, Function) && role.Level >= row.equiplevel
                    && (role.Level >= hole.openlevel || (row.set >= GemRecipes.SpecialType && role.Patron?.ID >= hole.openvip)),
                CS_ERRNO.ERRNO_LEVEL_LESS);
            // The new gem is taken before the old one comes back, so the old one can't pay for
            // itself when both have the same id.
            role.Take(row.ID, 1);
            if (casket.In(inlay.pos, row.set) is { } old && casket.Inlaid.Remove(old))
            {
                role.Give(old.fuwen_id, 1, FromHole);
            }
            // The old gem has left the list by now, which keeps one gem to a hole, as In returns
            // just the first match. The type comes from the table, since the request only had to
            // name the same hole.
            casket.Inlaid.Add(new() { pos = inlay.pos, index = row.set, fuwen_id = row.ID });
            world.Tell(new GemInlaid(role, row.ID, inlay.pos));
        }
        world.Get<Places>().ShowAnew(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FUWEN_COMPOSE_EQUIP)]
    private void Raise(Role role, CSFuwenComposeEquipReq wish)
    {
        var gem = role.Get<Casket>().In(wish.pos, wish.index).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        // A gem in a hole rises one level at a time.
        Refuse.If(wish.compose != gem.fuwen_id + GemRecipes.LevelStep, CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);
        Refuse.If(role.Level < GemRow(wish.compose).equiplevel, CS_ERRNO.ERRNO_LEVEL_LESS);
        Compose(role, wish.compose, isInlaid: true, wish.use_diamond, isAll: false);
        // This gem was itself one of the materials, so it changes in place and nothing goes to the
        // bag.
        gem.fuwen_id = wish.compose;
        world.Get<Places>().ShowAnew(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FUWEN_COMPOSE_UNEQUIP)]
    private void ComposeInBag(Role role, CSFuwenComposeUnequipReq wish) =>
        role.Give(wish.compose, Compose(role, wish.compose, isInlaid: false, wish.use_diamond, wish.all));

    /// <summary>Takes what one gem costs, or as many as can be made, and gives their number. Lesser gems are composed on the way.</summary>
    private int Compose(Role role, int id, bool isInlaid, bool useDiamond, bool isAll)
    {
        var recipes = new GemRecipes(world.Tables, gem => (int)Count(role, gem));
        var material = recipes.RecipeOf(id).OrRefuse(CS_ERRNO.ERRNO_ITEM_COND_UNMATCH).cost[0];
        var (lesser, own, most) = (GemRow(material.id), isInlaid ? 1 : 0, recipes.Most(material.id));
        // With isAll, as many as the material allows, but at least one, so that a shortage still
        // reaches the check below. With 3 to a gem and 7 to be had, count is 2.
        var count = isAll ? Math.Max(most / material.num, 1) : 1;
        // The gem in the hole pays for one. With 3 to a gem and 1 to be had besides, needed is 2
        // and missing is 1, which diamonds may cover unless the material is a special gem.
        var needed = (count * material.num) - own;
        var missing = Math.Max(needed - most, 0);
        Refuse.If(missing > 0 && !(useDiamond && lesser.set < GemRecipes.SpecialType), CS_ERRNO.ERRNO_ITEM_LESS);
        List<Lot> price = [(Items.Gold, recipes.Plan(id, count, isInlaid, useDiamond).Gold), (Items.BoundDiamonds, (long)(missing * lesser.value))];
        // Walks down the recipes: takes what the bag has of this gem and asks the next lower one
        // for the rest. Of 2 wanted with 1 in the bag and 3 to a gem, it takes 1 and goes on with
        // 3 of the gem below. Nothing left, or no recipe, ends it. The missing ones are left out
        // from the start, as diamonds pay for them.
        for (Lot rest = (lesser.ID, needed - missing); rest.Count > 0;)
        {
            price.Add(rest with { Count = Math.Min(rest.Count, Count(role, rest.Id)) });
            rest = recipes.RecipeOf(rest.Id) is { cost: [var below, ..] } ? (Lot)below * (rest.Count - price[^1].Count) : default;
        }
        role.Take(price);
        world.Tell(new GemsComposed(role, id, count));
        return count;
    }

    /// <summary>The light that he has earned by the level of his gems.</summary>
    private ResWaiguan? HaloOf(Role role)
    {
        int[] levels = [.. Worn(role).Select(gem => world.Tables.Find<ResItem>(gem.fuwen_id)?.gemlevel ?? 0)];
        // A row needs para1 gems of at least level para2. For 4 gems of level 3, the levels 3, 3,
        // 5 and 2 are one short. Of the rows that are met, the highest para2 wins; with none the
        // result is null.
        return world.Tables.All<ResWaiguan>().Where(row => row is { isvisible: not 0, ID: >= FirstHalo and <= LastHalo }
            && levels.Count(level => level >= row.para2) >= row.para1).MaxBy(row => row.para2);
    }

    /// <summary>
    /// Fragments lie in the same bag but are refused here, for only TYPE_FuWen passes.
    /// </summary>
    private ResItem GemRow(int id) =>
        world.Tables.Find<ResItem>(id) is { type: (int)ITEM_TYPE.TYPE_FuWen } row ? row : throw new Refusal(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
}
