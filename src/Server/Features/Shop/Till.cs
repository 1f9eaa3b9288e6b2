namespace Server;

/// <summary>The make-believe till, and the two cards that pay each day. No money changes hands: an order is paid when the player says so.</summary>
internal sealed class Till(World world) : Feature
{
    private const int KingsCard = 10001, MonthCard = 10002, MonthDays = 30, RenewedBelowDays = 4, OrdersKept = 20;

    [Stored("purchases")]
    private sealed class Purchases
    {
        /// <summary>The latest ones, by number.</summary>
        public OrderedDictionary<int, Slip> Orders = [];

        /// <summary>The products whose first purchase is made.</summary>
        public HashSet<int> Bought = [];

        public bool HasFirstGift;

        /// <summary>The day after the month card's last.</summary>
        public int MonthEnds;

        /// <summary>When each card last paid.</summary>
        public Dictionary<int, int> Picked = [];
    }

    private sealed class Slip
    {
        public int Product;
        public bool IsPaid;
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            Deliver(role, Product(MonthCard));
            Deliver(role, Array.Find(world.Tables.All<DiamondInfo>(), product => !IsCard(product))!);
        }
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.model!.vip = role.Patron.ID;

    /// <summary>Writes an order, or delivers one: once, however often it is paid.</summary>
    public login.SCLoginOrderRsp Serve(login.CSLoginOrderReq request, bool isPaid)
    {
        var role = world.Find(request.rid).OrRefuse();
        Refuse.If(role.Info.Account != request.uid);
        var (orders, number) = (role.Get<Purchases>().Orders, isPaid ? request.order_id : role.Zone.NextId("orders"));
        if (!isPaid)
        {
            Allow(role, request.product);
            orders[number] = new() { Product = request.product };
            orders.Remove(orders.Count > OrdersKept ? orders.GetAt(0).Key : 0);
        }
        var order = orders.GetValueOrDefault(number).OrRefuse();
        if (isPaid && !order.IsPaid)
        {
            order.IsPaid = true;
            Deliver(role, Allow(role, order.Product));
        }
        return new() { order_id = number, pay_money = Product(order.Product).RMB * 100 };
    }

    private static bool IsCard(DiamondInfo product) => product.ID is KingsCard or MonthCard;

    /// <summary>One window sells the cards as 0 and 1.</summary>
    private DiamondInfo Product(int id) =>
        world.Tables.Find<DiamondInfo>(id switch { 0 => KingsCard, 1 => MonthCard, _ => id }).OrRefuse(CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST);

    private int MonthLeft(Role role) => Math.Max(role.Get<Purchases>().MonthEnds - world.Calendar.Today, 0);

    /// <summary>A new rank is seen.</summary>
    [Hears]
    private void OnPoints(Gained deed)
    {
        if (deed.Id == deed.Role.PatronPoints)
        {
            world.Get<Places>().ShowAnew(deed.Role);
        }
    }

    private DiamondInfo Allow(Role role, int id)
    {
        var product = Product(id);
        Refuse.If(product.ID == KingsCard && role.Get<Purchases>().Bought.Contains(KingsCard), CS_ERRNO.ERRNO_DIAMOND_ALREADY_HAVE_ZHIZUNKA);
        Refuse.If(product.ID == MonthCard && MonthLeft(role) >= RenewedBelowDays, CS_ERRNO.ERRNO_DIAMOND_ALREADY_HAVE_YUEKA);
        return product;
    }

    private void Deliver(Role role, DiamondInfo product)
    {
        var purchases = role.Get<Purchases>();
        var bonus = purchases.Bought.Add(product.ID) ? product.fRewardnum : product.norRewardnum;

        // The client must know of the purchase before it sees the rank rise, or it shows the two in the wrong order.
        role.Push(CS_CMD.CS_LOGIC_CMD_DIAMOND_NOTIFY, new() { NotifyDiamondRsp = new() { productid = product.ID, diamond_num = product.diamond } });
        role.Give([(Items.Diamonds, product.diamond), (Items.BoundDiamonds, bonus), (role.PatronPoints, product.diamond)]);
        if (product.ID == MonthCard)
        {
            purchases.MonthEnds = world.Calendar.Today + MonthLeft(role) + MonthDays;
        }
        else if (!IsCard(product) && !purchases.HasFirstGift)
        {
            purchases.HasFirstGift = true;
            role.Give(Product(KingsCard).gifts_id, 1);
        }
        world.Tell(new Charged(role, product.ID, product.diamond));
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO)]
    private void Tell(Role role, SCPackageBody answer)
    {
        var (purchases, info) = (role.Get<Purchases>(), answer.DiamondUIinfoRsp ??= new());
        info.f_indexs.AddRange(purchases.Bought);
        (info.yueka_month, info.mon_time, info.zhizun_time) = (MonthLeft(role), purchases.Picked.GetValueOrDefault(MonthCard),
            purchases.Picked.GetValueOrDefault(KingsCard));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_PLAYER_CAN_BUY)]
    private Answer MayBuy(Role role, CSPlayerCanBuyReq request) => MayBuyAgain(role, new() { id = request.id });

    [Answers(CS_CMD.CS_LOGIC_CMD_DIAMOND_REPEATE)]
    private Answer MayBuyAgain(Role role, CSDiamondRepeatedReq request)
    {
        Allow(role, request.id);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_DIAMOND_GET)]
    private Answer PayDay(Role role, CSDiamondGetReq request)
    {
        var (card, purchases) = (Product(request.id), role.Get<Purchases>());
        Refuse.Unless(card.ID == MonthCard ? MonthLeft(role) > 0 : card.ID == KingsCard && purchases.Bought.Contains(KingsCard),
            CS_ERRNO.ERRNO_DIAMOND_NO_CARD);
        Refuse.If(purchases.Picked.TryGetValue(card.ID, out var last) && Calendar.DayOf(last) == world.Calendar.Today, CS_ERRNO.ERRNO_DIAMOND_HAVE_GET);
        purchases.Picked[card.ID] = world.Now;
        role.Give(Items.BoundDiamonds, card.perDayGive);
        return Answer.Done;
    }

    /// <summary>A coupon lets the next purchase of its product count as the first.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_DIAMOND_FCHARGE_RESET_COUPON)]
    private Answer UseCoupon(Role role, CSDiamondFchargeResetCoupon request)
    {
        var purchases = role.Get<Purchases>();
        var coupon = world.Tables.Find<ResItem>(request.item_id).OrRefuse(CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        Refuse.Unless(
            coupon is { type: (int)ITEM_TYPE.TYPE_FirstChargeResetTicket, attr: [var id, ..] } && !IsCard(Product(id))
                && purchases.Bought.Remove(id),
            CS_ERRNO.ERRNO_ITEM_COND_UNMATCH);

        // The client promises the first gift to whoever has bought nothing but cards.
        purchases.HasFirstGift &= purchases.Bought.Any(static bought => bought is not (KingsCard or MonthCard));
        role.Take(coupon.ID, 1);
        return Answer.Done;
    }

    [Gm("buy_diamond", "delivers a product as if it were paid for")]
    private void BuyByCommand(Role role, int product) => Deliver(role, Allow(role, product));
}
