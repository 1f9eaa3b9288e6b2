namespace Server;

/// <summary>Counts all items and money that no other feature keeps.</summary>
internal sealed partial class Bag(World world) : Feature, IGoods
{
    private const int FirstGold = 2000;

    [Stored("bag")]
    private sealed class Contents
    {
        public OrderedDictionary<int, int> Counts = [];

        /// <summary>When each entry last grew.</summary>
        public Dictionary<int, int> Times = [];

        /// <summary>The entries that have changed since the client got the whole list.</summary>
        public HashSet<int> Changed = [];

        public BagItem Entry(int id, int source = 0) =>
            new() { id = id, num = Counts.GetValueOrDefault(id), gettime = Times.GetValueOrDefault(id), source = source };
    }

    /// <summary>Comes after all features that keep goods of their own.</summary>
    public override int Order => 100;

    public override void Create(Role role)
    {
        // A server without tables knows no gold.
        if (Keeps(Items.Gold))
        {
            role.Give(Items.Gold, FirstGold);
        }
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.New)
        {
            return;
        }
        var isVeteran = hero == StagedHero.Veteran;
        var wealth = isVeteran ? 10 : 1;
        role.Give([(Items.Gold, 500_000 * wealth), (Items.BoundDiamonds, 2000 * wealth), (Items.Diamonds, 1000 * wealth)]);
        role.Give(world.Tables.All<ResItem>().Where(item => IsOurs(item) && item.equiplevel <= hero.Level && (isVeteran || item.quality <= 4))
            .Select(item => new Lot(item.ID, item.quality <= 4 ? 25 : 5)));
    }

    /// <summary>When the entry last grew; null when there is none.</summary>
    public static int? TimeOf(Role role, int id) => role.Get<Contents>().Times.TryGetValue(id, out var time) ? time : null;

    public bool Keeps(int id) => world.Tables.Find<ResItem>(id) != null;

    public long Count(Role role, int id) => role.Get<Contents>().Counts.GetValueOrDefault(id);

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var bag = role.Get<Contents>();
        foreach (var (id, count) in lots)
        {
            (bag.Counts[id], bag.Times[id]) = (bag.Counts.GetValueOrDefault(id) + (int)count, world.Now);
            bag.Changed.Add(id);
        }
        Announce(role, lots.Select(lot => bag.Entry(lot.Id, source)), lots, source);
    }

    void IGoods.Remove(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var bag = role.Get<Contents>();
        foreach (var (id, count) in lots)
        {
            bag.Changed.Add(id);
            if ((bag.Counts[id] -= (int)count) == 0)
            {
                bag.Counts.Remove(id);
                bag.Times.Remove(id);
            }
        }
        Announce(role, lots.Select(lot => bag.Entry(lot.Id, source)), [], source);
    }

    /// <summary>Sends the bag's push, by which the client also learns of some goods that are kept elsewhere.</summary>
    /// <param name="totals">How many there are now.</param>
    /// <param name="gains">What rises over the screen.</param>
    public static void Announce(Role role, IEnumerable<BagItem> totals, IEnumerable<Lot> gains, int source)
    {
        var push = new SCBagChangePush();
        push.items.AddRange(totals);
        push.change_items.AddRange(gains.Select(lot => new BagItem { id = lot.Id, num = (int)lot.Count, source = source }));
        role.Push(CS_CMD.CS_LOGIC_CMD_BAG_CHANGE_PUSH, new() { bagChangePush = push });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ)]
    private static Answer List(Role role)
    {
        var bag = role.Get<Contents>();
        bag.Changed.Clear();
        var answer = new SCBagDataRsp();
        // The client ignores an empty list, and would keep what it had.
        answer.items.AddRange(bag.Counts.Keys.DefaultIfEmpty(Items.Gold).Select(id => bag.Entry(id)));
        return new SCPackageBody { bagDataRsp = answer };
    }

    /// <summary>Pushes may have been lost with the connection. Totals can be told again; gains are not.</summary>
    [Hears]
    private static void TellAgain(Reconnected deed)
    {
        if (deed.Role.Get<Contents>() is { Changed.Count: > 0 } bag)
        {
            Announce(deed.Role, bag.Changed.Select(id => bag.Entry(id)), [], 0);
        }
    }

    /// <summary>The goods that belong to no other feature.</summary>
    private static bool IsOurs(ResItem item) => item.ID is (>= 414000 and < 415000) or 20001 or 100201 or 100202 or 100211 or 101412;

    [Gm("item", "gives items, money or anything else that has an id; a count below 0 takes")]
    private static void GiveByCommand(Role role, int id, int count = 1)
    {
        role.Give(id, Math.Max(count, 0));
        role.Take(id, Math.Max(-(long)count, 0));
    }
}
