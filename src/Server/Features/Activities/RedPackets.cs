namespace Server;

/// <summary>
/// Red packets of bound diamonds. A seed is a packet that a deed has earned and that costs nothing to send; one of the player's own making
/// is paid in real diamonds, and what nobody grabs comes back by letter. Residents send some and grab some.
/// </summary>
internal sealed class RedPackets(World world) : Feature
{
    private const int Guild = 1, Everybody = 2, OwnKind = 2, Emptied = 1, GrabsADay = 911508, LongestWishes = 30, RefundLetter = 440001;
    private const int Own = 440001, Milestone = 440002, FirstPurchase = 440003, Neighbourly = 440006, MilestoneLevels = 20;

    /// <summary>Kept under its id.</summary>
    [Stored("red-packet")]
    private sealed class Packet
    {
        public RPRootInfo Whole = new();

        /// <summary>0 when it is for all.</summary>
        public int Guild;

        public bool IsPaid;
    }

    [Stored("red-packets")]
    private sealed class Purse
    {
        public List<RPSeedRoot> Seeds = [];
        public int Grabs, LastGrab;
        public bool HasPurchased;
    }

    [Stored("red-packet-ends")]
    private sealed record RunsOut(int Id);

    public override void Start(Zone zone) => world.Every(TimeSpan.FromMinutes(20), () =>
    {
        if (zone.Online.FindAll(role => role.IsResident) is { Count: > 0 } residents && zone.Online.Exists(role => !role.IsResident))
        {
            SendAsIs(residents[world.Chance.Next(residents.Count)], Neighbourly);
        }
    });

    public override void NewDay(Role role) => role.Get<Purse>().Grabs = 0;

    /// <summary>Gives a hero a packet to send: a row of ResRedPacketList.</summary>
    public void GiveSeed(Role role, int kind)
    {
        RPSeedRoot seed = new() { uidSeed = role.Zone.NextId("seeds"), configID = kind, timeBuild = world.Now, timeout = world.Now + RowOf(kind).timeLimit };
        SeedsOf(role).Add(seed);
        role.Push(CS_CMD.SC_REDPACKET_ADDUPDATESEED, new() { redPacketAddUpdateSeed = new() { content = seed } });
    }

    private static RPRoleInfo CardOf(Role role) => new() { rid = role.Id, name = role.Name, avtar = role.Get<Hero>().Model, level = role.Level };

    private static RPGetRoleInfo? ShareOf(Packet packet, Role role) => packet.Whole.getResult.roleGetList.Find(share => share.roleInfo.rid == role.Id);

    private static SCPackageBody Detail(Role role, Packet? packet) =>
        new()
        {
            redPacketLookDetailRsp = new()
            {
                rpRootInfo = packet?.Whole,
                day_get_count = role.Get<Purse>().Grabs,
                time_last_get = role.Get<Purse>().LastGrab
            }
        };

    private ResRedPacket RowOf(int kind) => world.Tables.Find<ResRedPacket>(kind).OrRefuse(CS_ERRNO.ERRNO_REDPACKET_NOT_HAVE_SEED);

    private List<RPSeedRoot> SeedsOf(Role role)
    {
        role.Get<Purse>().Seeds.RemoveAll(seed => world.Tables.Find<ResRedPacket>(seed.configID) is not { ifDelete: not 1 } && seed.timeout <= world.Now);
        return role.Get<Purse>().Seeds;
    }

    private int GuildOf(Role role)
    {
        GuildAsked question = new(role);
        world.Tell(question);
        return question.Guild;
    }

    private bool Sees(Role role, Packet packet) => packet.Guild == 0 || packet.Guild == GuildOf(role);

    private Packet Find(Role role, int id) =>
        role.Zone.Find<Packet>(id) is { } packet && Sees(role, packet) ? packet : throw new Refusal(CS_ERRNO.ERRNO_REDPACKET_NOT_EXIST_RP);

    private void Push(Zone zone, Packet packet, CS_CMD command, SCPackageBody body) =>
        zone.Listeners.FindAll(role => Sees(role, packet)).ForEach(role => role.Push(command, body));

    [Gm("packet", "sends a red packet of a kind to all, for nothing")]
    private void SendAsIs(Role role, int kind = Neighbourly) =>
        Post(role, RowOf(kind), new() { enPlace = Everybody, money = new() { count = RowOf(kind).defultMoney }, count = RowOf(kind).defultNumber }, false);

    [Gm("seed", "gives a red packet to send")]
    private void GiveByCommand(Role role, int kind = Milestone) => GiveSeed(role, kind);

    private void Post(Role role, ResRedPacket row, RPSendContent wish, bool isPaid)
    {
        var (id, money, words) = (role.Zone.NextId("packets"), wish.money?.count ?? 0, wish.content?.Trim() ?? "");
        var guild = wish.enPlace == Guild ? GuildOf(role) : 0;
        Refuse.Unless(wish.enPlace == Everybody || guild != 0, CS_ERRNO.ERRNO_GUILD_SALE_NO_GUILD);
        Refuse.If(money < row.minMoney || money > row.maxMoney || wish.count < row.minNumber || wish.count > Math.Min(row.maxNumber, money));
        Refuse.If(words.Length > LongestWishes || words.Any(letter => char.IsControl(letter) || letter is '[' or ']') || (wish.bCmd && words == "")
            || world.Get<Chat>().HoldsBannedWord(words));
        role.Take(Items.Diamonds, isPaid ? money : 0);
        RPSendContent content = new()
        {
            uidRP = id,
            enType = row.type,
            configID = row.ID,
            uidSeed = wish.uidSeed,
            enPlace = wish.enPlace,
            money = new() { type = Items.BoundDiamonds, count = money },
            count = wish.count,
            content = words,
            bCmd = wish.bCmd,
        };
        RPRootInfo whole = new()
        {
            uidRP = id,
            enType = row.type,
            configID = row.ID,
            fromSys = wish.enPlace,
            timeBuild = world.Now,
            timeOverdue = world.Now + Calendar.Day,
            sendRootInfo = new() { roleInfo = CardOf(role), senderInfo = LineOf(role), content = content },
            getResult = new() { surplusMoney = money, surplusCount = wish.count },
        };
        role.Zone.Appoint(whole.timeOverdue, new RunsOut(id), id);
        Push(role.Zone, role.Zone.Put(id, new Packet { Whole = whole, Guild = guild, IsPaid = isPaid }), CS_CMD.SC_REDPACKET_NEW,
            new() { redPacketNew = new() { data = whole.sendRootInfo } });
    }

    [Hears]
    private void OnLevel(LevelReached deed)
    {
        if (deed.Level % MilestoneLevels == 0 && deed.Role.IsOnline)
        {
            GiveSeed(deed.Role, Milestone);
        }
    }

    [Hears]
    private void OnPurchase(Charged deed)
    {
        if (!deed.Role.Get<Purse>().HasPurchased)
        {
            deed.Role.Get<Purse>().HasPurchased = true;
            GiveSeed(deed.Role, FirstPurchase);
        }
    }

    /// <summary>Lets a resident reach for a red packet. They leave the last share to a player.</summary>
    [ResidentHears(CS_CMD.SC_REDPACKET_NEW)]
    private void Reach(Role resident, SCPackageBody push)
    {
        var id = push.redPacketNew.data.content.uidRP;
        if ((resident.Id + id) % 4 == 0)
        {
            world.Get<Residents>().Soon(resident, () =>
            {
                if (resident.Zone.Find<Packet>(id)?.Whole.getResult.surplusCount > 1)
                {
                    Grab(resident, new() { rpUid = id });
                }
            });
        }
    }

    [Due]
    private void End(Zone zone, RunsOut what)
    {
        if (zone.Find<Packet>(what.Id) is { IsPaid: true, Whole: { getResult.surplusMoney: > 0 and var left } whole }
            && zone.FindRole(whole.sendRootInfo.roleInfo.rid) is { } sender)
        {
            world.Get<Mail>().Send(sender, RefundLetter, [], [(Items.Diamonds, left)]);
        }
        zone.Remove<Packet>(what.Id);
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        (answer.redPacketSeedAllInfo, answer.redPacketAlreadyGetRPListRsp) =
            (new() { day_get_count = role.Get<Purse>().Grabs, time_last_get = role.Get<Purse>().LastGrab }, new());
        answer.redPacketSeedAllInfo.seedlist.AddRange(SeedsOf(role));
        answer.redPacketAlreadyGetRPListRsp.dataList.AddRange(role.Zone.All<Packet>().Where(packet => ShareOf(packet, role) != null)
            .Select(packet => packet.Whole.sendRootInfo));
    }

    [Answers(CS_CMD.CS_REDPACKET_GETRPLIST)]
    private Answer List(Role role, CSRedPacketGetRPList request)
    {
        SCRedPacketGetRPListRsp answer = new();
        answer.dataList.AddRange(role.Zone.All<Packet>()
            .Where(packet => packet.Whole.fromSys == request.enPlace && packet.Whole.enState != Emptied && Sees(role, packet) && ShareOf(packet, role) == null)
            .Select(packet => packet.Whole.sendRootInfo).TakeLast(100));
        answer.total_count = answer.dataList.Count;
        return new SCPackageBody { redPacketGetRPListRsp = answer };
    }

    [Answers(CS_CMD.CS_REDPACKET_SEND)]
    private Answer Send(Role role, CSRedPacketSend request)
    {
        var wish = request.data.OrRefuse();
        var seed = wish.enType == OwnKind ? null : SeedsOf(role).Find(seed => seed.uidSeed == wish.uidSeed).OrRefuse(CS_ERRNO.ERRNO_REDPACKET_NOT_HAVE_SEED);
        var row = RowOf(seed?.configID ?? Own);
        Refuse.If(role.Level < row.level, CS_ERRNO.ERRNO_LEVEL_LESS);
        Post(role, row, wish, isPaid: seed == null);
        if (seed != null)
        {
            SeedsOf(role).Remove(seed);
            role.Push(CS_CMD.SC_REDPACKET_REMOVESEED, new() { redPacketRemoveSeed = new() { uidSeed = seed.uidSeed } });
        }
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_REDPACKET_LOOK)]
    private Answer Look(Role role, CSRedPacketLook request) => Detail(role, Find(role, request.rpUid));

    [Answers(CS_CMD.CS_REDPACKET_GET)]
    private Answer Grab(Role role, CSRedPacketGet request)
    {
        var (packet, purse) = (Find(role, request.rpUid), role.Get<Purse>());
        var (whole, result) = (packet.Whole, packet.Whole.getResult);
        Refuse.If(ShareOf(packet, role) != null, CS_ERRNO.ERRNO_REDPACKET_ALREADY_GET);
        if (result.surplusCount == 0 || purse.Grabs >= world.Constant(GrabsADay))
        {
            return new(result.surplusCount == 0 ? CS_ERRNO.ERRNO_REDPACKET_GETEND : CS_ERRNO.ERRNO_REDPACKET_DAY_GET_COUNT_MAX, Detail(role, packet));
        }

        // Up to twice the mean, and enough must be left for one each.
        var most = Math.Min(2 * result.surplusMoney / result.surplusCount, result.surplusMoney - result.surplusCount + 1);
        var share = result.surplusCount == 1 ? result.surplusMoney : 1 + world.Chance.Next(most);
        result.roleGetList.Add(new() { roleInfo = CardOf(role), money = new() { type = Items.BoundDiamonds, count = share }, timeGet = world.Now });
        result.surplusMoney = result.surplusMoney - share;
        result.surplusCount = result.surplusCount - 1;
        purse.Grabs = purse.Grabs + 1;
        purse.LastGrab = world.Now;
        role.Give(Items.BoundDiamonds, share);
        world.Tell(new PacketGrabbed(role));
        if (whole.sendRootInfo.content.bCmd)
        {
            Push(role.Zone, packet, CS_CMD.SC_REDPACKET_CHATGETCMD,
                new() { redPacketGetCmd = new() { sendRootInfo = whole.sendRootInfo, senderInfo = LineOf(role, whole.sendRootInfo.content.content) } });
        }
        if (result.surplusCount == 0)
        {
            whole.enState = whole.sendRootInfo.content.enState = Emptied;
            (result.timeGetTime, result.goodLuckInfo) = (world.Now - whole.timeBuild, result.roleGetList.MaxBy(taken => taken.money.count));
            Push(role.Zone, packet, CS_CMD.SC_REDPACKET_GOODLUCK,
                new()
                {
                    redPacketGoodLuck = new()
                    {
                        sendRootInfo = whole.sendRootInfo,
                        goodLuckInfo = result.goodLuckInfo,
                        timeGetTime = result.timeGetTime
                    }
                });
        }
        return Detail(role, packet);
    }

    [Answers(CS_CMD.CS_REDPACKET_SENDGETMSG)]
    private Answer Thank(Role role, CSRedPacketSendGetMsg request)
    {
        var packet = Find(role, request.rpUid);
        var share = ShareOf(packet, role).OrRefuse();
        Refuse.If(share.bThank || request.msgID is not (230 or 231 or 232 or 339));
        share.bThank = true;
        role.Zone.FindRole(packet.Whole.sendRootInfo.roleInfo.rid)?.Push(
            CS_CMD.SC_REDPACKET_CHATTHANK,
            new() { redPacketChatThank = new() { sendRootInfo = packet.Whole.sendRootInfo, senderInfo = LineOf(role), chatID = request.msgID } });
        return Answer.Done;
    }

    private ChatMessage LineOf(Role role, string words = "") => world.Get<Chat>().LineOf(role, words);
}
