namespace Server;

/// <summary>Letters and their parcels. Reading a letter and taking its parcel are one step.</summary>
internal sealed class Mail(World world) : Feature
{
    private const int Welcome = 433001, Parcel = 433002, News = 433003;

    /// <summary>What the window can show beside gold and bound diamonds.</summary>
    private const int MostItems = 5;

    [Stored("mailbox")]
    private sealed class Mailbox
    {
        public int LastId;
        public List<MailInfo> Letters = [];
    }

    /// <summary>Sends a letter, also to a player who is away; it is stored with the present action. A large parcel comes in several.</summary>
    /// <param name="arguments">Those of the title, then of the sender, then of the text.</param>
    /// <exception cref="Refusal">There is no such template or item, or the number of arguments is wrong.</exception>
    public void Send(Role role, int template, IEnumerable<object> arguments, IEnumerable<Lot>? lots = null)
    {
        var row = world.Tables.Find<ResEmailItem>(template).OrRefuse(CS_ERRNO.ERRNO_MAIL_NO_THIS_MAIL);
        var (words, goods, box) = (arguments.Select(argument => $"{argument}").ToList(), Lot.Merge(lots ?? []), Open(role));
        Refuse.If(words.Count != (row.title + row.name + row.content).AsSpan().Count("STR"));
        Refuse.Unless(goods.TrueForAll(lot => lot.Count <= int.MaxValue && world.Goods.Any(keeper => keeper.Keeps(lot.Id))), CS_ERRNO.ERRNO_ITEM_NOT_EXIST);
        var money = goods.FindAll(lot => lot.Id is Items.Gold or Items.BoundDiamonds);
        foreach (var (i, parcel) in goods.Except(money).Chunk(MostItems).DefaultIfEmpty([]).Index())
        {
            MailInfo letter = new() { mail_id = ++box.LastId, datesec = world.Now, textid = template };
            letter.str_list.AddRange(words);
            letter.rewarditems.AddRange((i == 0 ? money : []).Concat(parcel).Select(lot => new mailitems { id = lot.Id, num = (int)lot.Count }));
            box.Letters.Add(letter);
            role.Push(CS_CMD.CS_LOGIC_CMD_MAIL_NEW, new() { MailNewMailRsp = new() { new_mailinfo = letter } });
        }
    }

    public override void Create(Role role)
    {
        if (world.Tables.Find<ResEmailItem>(Welcome) != null)
        {
            Send(role, Welcome, [role.Name], [(Items.Gold, 1000), (Items.BoundDiamonds, 50), (100201, 2)]);
        }
    }

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero == StagedHero.Veteran)
        {
            Send(role, News, []);
            Send(role, Parcel, [], [(Items.Gold, 250_000), (Items.BoundDiamonds, 100), (414103, 3), (414111, 1), (414119, 5), (414009, 1), (414314, 2)]);
        }
    }

    /// <summary>The mailbox without what has run out.</summary>
    private Mailbox Open(Role role)
    {
        // Without the table of constants, letters don't run out.
        var (box, now, daysUnread) = (role.Get<Mailbox>(), world.Now, (int)world.Constant(EnumConstants.EC_UnreadDays));
        box.Letters.RemoveAll(letter => world.Tables.Find<ResEmailItem>(letter.textid) is { } row && (letter.isreaded == 1
            ? HasPassed(letter.readtime, row.day)
            : (row.UnreadDay != 0 ? row.UnreadDay : daysUnread) is > 0 and var days && HasPassed(letter.datesec, days)));
        return box;

        bool HasPassed(long since, int days) => now >= since + ((long)days * Calendar.Day);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS)]
    private Answer List(Role role)
    {
        var room = Link.Room;
        SCMailInfoRsp answer = new();
        // The unread ones go first: when there are too many, the others come once these are read.
        answer.mails.AddRange(Link.Fitting(Open(role).Letters.OrderBy(letter => letter.isreaded), ref room).OrderBy(letter => letter.mail_id));
        return new SCPackageBody { MailInfoRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MAIL_READED)]
    private Answer Read(Role role, CSMailReadedReq request)
    {
        var letters = Open(role).Letters.FindAll(letter =>
            request.mail_id != 0 ? letter.mail_id == request.mail_id : request.mails.Exists(named => named.id == letter.mail_id));
        Refuse.If(letters.Count == 0, CS_ERRNO.ERRNO_MAIL_NO_THIS_MAIL);
        var unread = letters.FindAll(letter => letter.isreaded == 0);
        unread.ForEach(letter => (letter.isreaded, letter.readtime) = (1, world.Now));
        role.Give([.. unread.SelectMany(letter => letter.rewarditems).Select(item => new Lot(item.id, item.num))]);
        SCMailReadSuccessRsp answer = new();
        answer.mails.AddRange(letters.Select(letter => letter.mail_id));
        return new SCPackageBody { MailReadSuccessRsp = answer };
    }

    [Gm("mail", "sends a letter: template, item, count, and its arguments with commas between")]
    private void SendByCommand(Role role, int template = Parcel, int item = 0, int count = 1, string arguments = "") =>
        Send(role, template, arguments.Split(',', StringSplitOptions.RemoveEmptyEntries), item == 0 ? [] : [(item, count)]);
}
