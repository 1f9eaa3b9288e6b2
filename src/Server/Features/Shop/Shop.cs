namespace Server;

/// <summary>Sells the rows of ResMallList, the week card's offers and the treasures. Every price is worked out here.</summary>
internal sealed class Shop(World world) : Feature
{
    /// <summary>Kinds of rows, after the shop's four pages. A limit holds for a day; that of a patron's gift for good.</summary>
    private const int LastPage = 4, PatronGift = 5, Treasure = 6;

    private const int WeekVoucher = 60036, Week = 7, WeekGift = 439301, TreasuresText = 4039005, Cowries = 100073;

    [Stored("shop")]
    private sealed class Account
    {
        /// <summary>Counts by row.</summary>
        public Dictionary<int, long> Today = [];

        public HashSet<int> Gifts = [];
        public int StaminaToday;

        /// <summary>The day after the week card's last.</summary>
        public int WeekEnds;

        public bool HasWeekGift;
        public List<int> WeekOffers = [];
    }

    /// <summary>Comes after stamina, to whose answer it adds.</summary>
    public override int Order => 10;

    public override void Stage(Role role, StagedHero hero) => role.Give(Cowries, hero == StagedHero.Veteran ? 90 : 0);

    public override void NewDay(Role role)
    {
        var account = role.Get<Account>();
        account.Today = [];
        account.StaminaToday = 0;
        account.HasWeekGift = false;
        account.WeekOffers = [];
    }

    private void Sell(Role role, ResMall row, long count)
    {
        var account = role.Get<Account>();
        Refuse.If(count is < 1 or > int.MaxValue);
        Refuse.If(role.Level < row.role_level, CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(role.Patron.ID < row.vip_level, CS_ERRNO.ERRNO_VIP_LEVEL_LESS);
        Refuse.If(row.type == PatronGift && (count > 1 || !account.Gifts.Add(row.ID)), CS_ERRNO.ERRNO_DIAMOND_TIMES_MAX);
        Refuse.If(row.limit_num > 0 && (account.Today[row.ID] = account.Today.GetValueOrDefault(row.ID) + count) > row.limit_num,
            CS_ERRNO.ERRNO_DIAMOND_TIMES_MAX);
        role.Take(row.coinid, row.PriceOf(count));
        role.Give(row.item_id, count);
        world.Tell(new Bought(role, row.item_id, count));
    }

    /// <summary>Each purchase of the day is dearer, and patrons may make more of them.</summary>
    private void SellStamina(Role role, long count)
    {
        var purchase = ++role.Get<Account>().StaminaToday;
        Refuse.If(count != 1 || purchase > role.Patron.physicallimit, CS_ERRNO.ERRNO_DIAMOND_TIMES_MAX);
        var price = Buytimes.OfStamina(world.Tables, purchase).OrRefuse();
        role.Take(price.coinid, price.coinnum);
        role.Give(price.outputid, price.outputnum);
        world.Tell(new Bought(role, price.outputid, price.outputnum));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MALL_BUY)]
    private Answer Buy(Role role, CSMallBuyReq request)
    {
        var row = (request.mall_id <= int.MaxValue ? world.Tables.Find<ResMall>((int)request.mall_id) : null).OrRefuse(CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST);
        if (row.item_id == Items.Stamina)
        {
            SellStamina(role, request.item_num);
        }
        else
        {
            Sell(role, row, request.item_num);
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MALL_INFO)]
    private Answer List(Role role)
    {
        SCMallInfoRsp answer = new();
        answer.items.AddRange(world.Tables.All<ResMall>().Where(row => row.type is >= 1 and <= LastPage).Select(row => new MallItem
        {
            mall_id = row.ID,
            type = row.type,
            buy_times = (int)role.Get<Account>().Today.GetValueOrDefault(row.ID),
        }));
        return new SCPackageBody { mallInfoRsp = answer };
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_PWORLD_DATA)]
    private static void TellOfStamina(Role role, SCPackageBody answer) => answer.pworldDataRsp?.power?.times = role.Get<Account>().StaminaToday;

    [AddsTo(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO)]
    private void Tell(Role role, SCPackageBody answer)
    {
        (answer.DiamondUIinfoRsp ??= new()).vip_buy.AddRange(role.Get<Account>().Gifts);
        answer.DiamondUIinfoRsp.zhouka = WeekCardOf(role);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MIBAO_INFO)]
    private Answer ListTreasures(Role role)
    {
        SCShenmiMallInfo answer = new();
        answer.shenmi_info.AddRange(world.Tables.All<ResMall>().Where(row => row.type == Treasure).Select(row => new shenmiINfo
        {
            index = row.ID,
            item_id = row.item_id,
            // How many can still be bought today.
            item_num = row.limit_num > 0 ? (int)(row.limit_num - role.Get<Account>().Today.GetValueOrDefault(row.ID)) : int.MaxValue,
            del_item = row.coinid,
            del_num = (int)row.PriceOf(1),
            time_end = Calendar.StartOf(world.Calendar.Today + 1),
            name = "",
            paramstring = world.Tables.Find<ResText>(TreasuresText)?.text ?? "",
        }));
        return new SCPackageBody { shenmiMallInfo = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MIBAO_BUY)]
    private Answer BuyTreasure(Role role, CSShenmiMall request)
    {
        Sell(role, world.Tables.Find<ResMall>(request.index) is { type: Treasure } row ? row : throw new Refusal(CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST),
            request.buy_num);
        return Answer.Done;
    }

    private SCZhoukaInfo? WeekCardOf(Role role)
    {
        var account = role.Get<Account>();
        var day = Week + 1 - (account.WeekEnds - world.Calendar.Today);
        SCZhoukaInfo card = new()
        {
            active = 1,
            day = day,
            reward_day = day,
            day_rewards = account.HasWeekGift ? 1 : 0,
            timeEnd = Calendar.StartOf(account.WeekEnds)
        };
        card.buys.AddRange(account.WeekOffers);
        return day <= Week ? card : null;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_DIAMOND_ZHOUKA_ACTIVE)]
    private Answer BeginWeek(Role role)
    {
        Refuse.If(WeekCardOf(role) != null, CS_ERRNO.ERRNO_DIAMOND_ZHOUKA_ALREADY_ACTIVE);
        role.Take(WeekVoucher, Week);
        role.Get<Account>().WeekEnds = world.Calendar.Today + Week;
        return new SCPackageBody { zhoukaInfo = WeekCardOf(role) };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_DIAMOND_ZHOUKA_DAY)]
    private Answer GiveWeekGift(Role role)
    {
        Refuse.If(WeekCardOf(role).OrRefuse(CS_ERRNO.ERRNO_DIAMOND_ZHOUKA_NOT_ACTIVED).day_rewards != 0, CS_ERRNO.ERRNO_DIAMOND_ZHOUKA_DAYREWARD_HAS_PICKED);
        role.Get<Account>().HasWeekGift = true;
        role.Give(world.Tables.Find<AwardItem>(WeekGift).OrRefuse().item.Select(line => new Lot(line.id, line.num)));
        return new SCPackageBody { zhoukaInfo = WeekCardOf(role) };
    }

    /// <summary>Each of the day's offers once, at half of what the shop asks.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_DIAMOND_ZHOUKA_BUY)]
    private Answer BuyWeekOffer(Role role, CSDiamondZhoukaBuy request)
    {
        var card = WeekCardOf(role).OrRefuse(CS_ERRNO.ERRNO_DIAMOND_ZHOUKA_NOT_ACTIVED);
        var store = Array.Find(world.Tables.All<ResPrivilegemall>(), row => row.dayid == card.day && row.levelmin <= role.Level && role.Level <= row.levelmax);
        var offer = (store?.mall.ElementAtOrDefault(request.index)).OrRefuse(CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST);
        var row = world.Tables.Find<ResMall>(request.mall_id).OrRefuse(CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST);
        Refuse.If(row.item_id != offer.id || request.num != offer.num, CS_ERRNO.ERRNO_MALL_ITEM_NOT_EXIST);
        Refuse.If(card.buys.Contains(request.index), CS_ERRNO.ERRNO_DIAMOND_ZHOUKA_BUY_LIMIT);
        role.Get<Account>().WeekOffers.Add(request.index);
        role.Take(row.coinid, row.PriceOf(offer.num) / 2);
        role.Give([offer]);
        return Answer.Done;
    }
}
