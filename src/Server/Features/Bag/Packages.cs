/*
 * Keeps gift packages as single copies, each known by its kind and the second it came. Goods
 * arrive and leave through IGoods, and the client is told of each change by a push. A kind with a
 * time limit gets an appointment when it is added, and RunOut removes what is left of it when that
 * falls due. Open picks copies, lets Gifts.Unwrap check them and take the price, and only then
 * drops them and gives the contents.
 */
namespace Server;

/// <summary>Gifts that are no items: the server describes them, and each copy has a time of its own.</summary>
internal sealed class Packages(World world) : Feature, IGoods
{
    private const int WelcomeGift = 414900;

    /// <summary>All copies must fit into one answer.</summary>
    private const int MostCopies = 1000;

    private const int Came = 1;
    private const int Gone = 2;
    private const int ForEver = -1;

    /// <summary>
    /// Compared by value: copies of one kind that came in the same second are equal and can stand
    /// for each other. Open and RunOut rely on this to find a copy again.
    /// </summary>
    private sealed record Copy(int Id, int Time);

    [Stored("packages")]
    private sealed class Owned
    {
        /// <summary>The oldest first.</summary>
        public List<Copy> Copies = [];
    }

    [Stored("package-runs-out")]
    private sealed record RunsOut(Copy Copy);

    /// <summary>
    /// Rows with gift type 0 are no packages; Keeps turns them down, which leaves them to the bag.
    /// </summary>
    private IEnumerable<AwardItem> Kinds => world.Tables.All<AwardItem>().Where(row => row.gifttype != 0);

    public override void Create(Role role)
    {
        if (Keeps(WelcomeGift))
        {
            role.Give(WelcomeGift, 1);
        }
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            // Only kinds that he lacks, so that staging again does not pile up copies.
            role.Give(Kinds.Where(kind => Count(role, kind.ID) == 0).Select(kind => new Lot(kind.ID, 1)));
        }
    }

    public bool Keeps(int id) => Find(id) != null;

    public long Count(Role role, int id) => role.Get<Owned>().Copies.Count(copy => copy.Id == id);

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var copies = role.Get<Owned>().Copies;
        foreach (var (id, count) in lots)
        {
            // Also keeps the count small enough for the casts to int below.
            Refuse.If(copies.Count + count > MostCopies, CS_ERRNO.ERRNO_TOO_MANY_ITEMS);
            var (kind, copy) = (Find(id)!, new Copy(id, world.Now));
            copies.AddRange(Enumerable.Repeat(copy, (int)count));
            if (kind.timelimit > 0)
            {
                // The key has the kind in its upper half and the time in its lower, so it differs
                // whenever the copies differ. Equal copies need only one appointment, as RunOut
                // drops them all.
                role.Appoint(copy.Time + kind.timelimit, new RunsOut(copy), key: ((long)id << 32) + copy.Time);
            }
            role.Push(CS_CMD.SC_LOGIC_CMD_PACKAGE_INFO_PUSH, new() { packInfoPush = new() { info = Describe(kind) } });
            Push(role, Came, copy, (int)count);
        }
    }

    void IGoods.Remove(Role role, IReadOnlyList<Lot> lots, int source)
    {
        foreach (var (id, count) in lots)
        {
            // New copies are added at the end, so the first ones found are the oldest.
            Drop(role, role.Get<Owned>().Copies.Where(copy => copy.Id == id).Take((int)count));
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PACKAGE_DATA)]
    private Answer List(Role role)
    {
        var answer = new SCpackInfoRsp();
        answer.packs.AddRange(Kinds.Select(Describe));
        answer.mypacks.AddRange(role.Get<Owned>().Copies.Select(copy => Describe(copy, 1)));
        return new SCPackageBody { packInfoRsp = answer };
    }

    /// <summary>Opens the copy that is named; a count above one takes the oldest others too.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_PACKAGE_OPEN)]
    private void Open(Role role, CSpackOpenReq wish)
    {
        var pack = wish.pack.OrRefuse();
        // A count of 0 means one copy; a negative one is refused on the next line.
        var (kind, named, count) = (Find(pack.id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST), new Copy(pack.id, pack.gettime), Math.Max(pack.num, 1));
        Refuse.If(pack.num < 0);
        // Added as long, so that a late time with a long limit cannot overflow.
        Refuse.If(named.Time > 0 && kind.timelimit > 0 && (long)named.Time + kind.timelimit <= world.Now, CS_ERRNO.ERROR_GIFT_BAG_TIMEOUT);
        // False sorts before true, which puts the named copy first, and the sort is stable, so the
        // others stay oldest first. With copies from 10, 20 and 30, naming 30 with a count of 2
        // takes 30 and 10.
        var copies = role.Get<Owned>().Copies.Where(copy => copy.Id == pack.id).OrderBy(copy => copy != named).Take(count).ToList();
        Refuse.Unless(copies.Contains(named), CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        Refuse.If(copies.Count < count, CS_ERRNO.ERRNO_ITEM_LESS);
        // The youngest copy decides, so a slow gift opens only when all the chosen ones are ripe.
        var contents = Gifts.Unwrap(role, kind, kind.gifttype, count, pack.choice, copies.Max(copy => copy.Time));
        // Dropped before the contents are given, as these may be packages too and need the room
        // under MostCopies.
        Drop(role, copies);
        role.Give(contents);
        world.Tell(new GiftOpened(role, kind.ID, count));
    }

    /// <summary>When a slow gift opens; for one that is only looked at, as if it came now.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_BAG_GET_GIFT_TIME)]
    private Answer GetOpeningTime(Role role, CSBagGetGIftTime wish)
    {
        var gift = world.Tables.Find<AwardItem>(wish.id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        // The oldest package counts first, then the bag, which keeps gifts that are items.
        var came = role.Get<Owned>().Copies.Find(copy => copy.Id == wish.id)?.Time ?? Bag.TimeOf(role, wish.id) ?? world.Now;
        return new SCPackageBody { bagGiftTime = new() { time = came + gift.time } };
    }

    /// <summary>
    /// If the copies were opened in the meantime, none matches and nothing happens.
    /// </summary>
    [Due]
    private static void RunOut(Role role, RunsOut what) => Drop(role, role.Get<Owned>().Copies.Where(copy => copy == what.Copy));

    private AwardItem? Find(int id) => world.Tables.Find<AwardItem>(id) is { gifttype: not 0 } kind ? kind : null;

    private static void Drop(Role role, IEnumerable<Copy> copies)
    {
        // The list is copied first, because the callers pass queries over the very list that
        // shrinks here.
        foreach (var copy in copies.ToList())
        {
            role.Get<Owned>().Copies.Remove(copy);
            Push(role, Gone, copy, 1);
        }
    }

    private static void Push(Role role, int change, Copy copy, int count) =>
        role.Push(CS_CMD.SC_LOGIC_CMD_PACKAGE_PUSH, new() { packPush = new() { cmd = change, pack = Describe(copy, count) } });

    private static getPackInfo Describe(Copy copy, int count) => new() { id = copy.Id, gettime = copy.Time, num = count };

    /// <summary>
    /// A kind without a limit is sent with ForEver, and one without a price with a cost of 0.
    /// </summary>
    private static packInfo Describe(AwardItem kind)
    {
        var info = new packInfo
        {
            id = kind.ID,
            gifttype = kind.gifttype,
            icon = kind.ico,
            maintitle = kind.maintitle,
            subtitle = kind.subtitle,
            timeout = kind.timelimit > 0 ? kind.timelimit : ForEver,
            timecd = kind.time,
            cost = new() { id = kind.needitem?.id ?? 0, num = kind.needitem?.num ?? 0 },
        };
        info.item.AddRange(kind.item.Select(line => new BagItem { id = line.id, num = line.num }));
        return info;
    }
}
