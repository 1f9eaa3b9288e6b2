namespace Server;

/// <summary>Flowers bring the receiver charm and the giver a reward; the ranks of charm are paid each week.</summary>
internal sealed class Flowers(World world) : Feature
{
    private const int NinetyNine = 3, RewardedGifts = 110003, MostRecords = 30, CharmPrizes = 6, Function = (int)EnumFunctionID.SendFlower;

    [Stored("flowers")]
    private sealed class Vase
    {
        public int Charm;

        /// <summary>The oldest first.</summary>
        public List<FlowerRecvInfo> Received = [];

        /// <summary>The player has not looked yet.</summary>
        public bool HasNew, HasNewNinetyNine;

        public List<long> GivenToday = [];
        public int RewardedToday, FreeToday;
    }

    public static int CharmOf(Role role) => role.Get<Vase>().Charm;

    /// <summary>All who have charm, the first first. Of two equals, he leads who got there first.</summary>
    public static List<Role> Ranking(Zone zone) =>
        [.. zone.Roles.Where(role => CharmOf(role) > 0).OrderByDescending(CharmOf).ThenBy(role => role.Get<Vase>().Received.LastOrDefault()?.time)];

    public static bool HasGivenToday(Role role, long receiver) => role.Get<Vase>().GivenToday.Contains(receiver);

    /// <summary>Notes a bunch, without a word to the player.</summary>
    public FlowerRecvInfo Receive(Role role, Role giver, int kind)
    {
        var vase = role.Get<Vase>();
        FlowerRecvInfo record = new() { rid = giver.Id, name = giver.Name, flower_id = kind, time = world.Now, avatar = giver.Show().model.avatar };
        vase.Received = [.. vase.Received.Append(record).TakeLast(MostRecords)];
        vase.Charm = (int)Math.Min((long)vase.Charm + RowOf(kind).CharmValue, int.MaxValue);
        (vase.HasNew, vase.HasNewNinetyNine) = (true, vase.HasNewNinetyNine || kind == NinetyNine);
        return record;
    }

    public override void NewDay(Role role)
    {
        var vase = role.Get<Vase>();
        (vase.GivenToday, vase.RewardedToday, vase.FreeToday) = ([], 0, 0);
    }

    public override void NewWeek(Zone zone)
    {
        var brackets = Array.FindAll(world.Tables.All<ResBattlePrize>(), row => row.ID.type == CharmPrizes);
        foreach (var (index, role) in Ranking(zone).Index())
        {
            if (Array.Find(brackets, row => row.ID.rank > index) is { } prize)
            {
                world.Get<Mail>().Send(role, prize.mailID, [index + 1],
                    [.. prize.prizeitem.Select(item => new Lot(item.id, item.num)), .. Lot.Of(prize.guildprizeitem)]);
            }
        }
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var vase = role.Get<Vase>();
        var data = answer.sendflowersDataRsp = new()
        {
            used_times = vase.RewardedToday,
            free_flower_times = vase.FreeToday,
            newComming = vase.HasNew,
            receive_new99 = vase.HasNewNinetyNine,
            curcharm_value = vase.Charm,
            cur_rank = vase.Charm > 0 ? Ranking(role.Zone).IndexOf(role) + 1 : 0,
        };
        data.recv_flowers.AddRange(vase.Received);
        data.curday_sendlist.AddRange(vase.GivenToday);
    }

    /// <summary>The friends' window asks for its list as it opens, and ninety-nine new roses rain over it.</summary>
    [AddsTo(CS_CMD.CS_LOGIC_CMD_FRIENDS_INFO)]
    private static void OnRain(Role role, SCPackageBody answer) => role.Get<Vase>().HasNewNinetyNine = false;

    [Answers(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_DATA)]
    private static Answer Get(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_GET_CHARM)]
    private static Answer GetCharm(Role role, CSSendflowersGetCharmReq question) =>
        new SCPackageBody { sendflowersGetCharmRsp = new() { rid = question.rid, charm = CharmOf(Friends.Find(role, question.rid)) } };

    /// <summary>The window asks this when it opens, so the player has seen his own flowers too.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_OPP_RECEIVE)]
    private static Answer View(Role role, CSSendflowersOppreceiveReq question)
    {
        var other = Friends.Find(role, question.rid);
        SCSendflowersOppreceiveRsp answer = new()
        {
            name = other.Name,
            level = other.Level,
            avatar = other.Show().model.avatar,
            curcharm_value = CharmOf(other)
        };
        answer.info.AddRange(other.Get<Vase>().Received
            .Select(gift => new OppFlowerRecvInfo { rid = gift.rid, name = gift.name, flower_id = gift.flower_id, time = gift.time }));
        role.Get<Vase>().HasNew = role.Get<Vase>().HasNewNinetyNine = false;
        return new SCPackageBody { sendflowersOppreceiveRsp = answer };
    }

    private ResSendFlower RowOf(int kind) => world.Tables.Find<ResSendFlower>(kind).OrRefuse();

    /// <summary>The request calls the receiver its sender.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_SEND)]
    private void Give(Role role, CSSendflowersSendReq wish)
    {
        var (row, receiver, vase) = (RowOf(wish.flower_id), Friends.Find(role, wish.sender_rid), role.Get<Vase>());
        var (level, isFirst) = (world.Tables.Find<ResOpenNewFunctionAdvance>(Function)?.ConditionLevel, !HasGivenToday(role, receiver.Id));
        Refuse.If(receiver == role, CS_ERRNO.ERROR_SENDFLOWERS_SEND_OWN);
        Refuse.If(role.Level < level);
        Refuse.If(receiver.Level < level, CS_ERRNO.ERROR_SENDFLOWERS_OPP_LEVEL_LESS);
        Refuse.Unless(isFirst || row.ID == NinetyNine, CS_ERRNO.ERROR_SENDFLOWERS_SENDEDTODAY);
        Friends.RequireWelcome(role, receiver);
        if (role.Patron.flowertype == row.ID && vase.FreeToday == 0)
        {
            vase.FreeToday++;
        }
        else
        {
            role.Take(row.costid, row.costnum);
        }
        if (isFirst)
        {
            vase.GivenToday.Add(receiver.Id);
        }
        if (isFirst && vase.RewardedToday < world.Constant(RewardedGifts))
        {
            vase.RewardedToday++;
            role.Give(row.item.Select(item => new Lot(item.id, item.num)));
        }
        vase.Received.FindAll(gift => gift.rid == receiver.Id).ForEach(gift => gift.rebase = 1);
        var record = Receive(receiver, role, row.ID);
        if (receiver.IsOnline && row.ID == NinetyNine)
        {
            // They rain at once.
            receiver.Get<Vase>().HasNewNinetyNine = false;
        }
        receiver.Push(
            CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_RECEIVE_PUSH,
            new() { sendflowersReceivePushRsp = new() { rid = role.Id, name = role.Name, flower_id = row.ID, avatar = record.avatar } });
        world.Tell(new FlowersGiven(role, receiver, row.ID));
    }
}
