namespace Server;

/// <summary>The host of a zone, the sweets that he is given, and those who give most.</summary>
internal sealed class Hosts(World world) : Feature
{
    private const int Candy = 101201, FirstPrice = 941000, MessageLength = 941005, BigGift = 3, Ranked = 20, Begins = 1, Ends = 2;
    private const string Singer = "Xiao Lan";

    [Stored("host")]
    private sealed class Stand
    {
        public long Host;
        public bool IsOnAir;
    }

    [Stored("host-fans")]
    private sealed class Fans
    {
        public Dictionary<long, int> Given = [];
    }

    public static Role? HostOf(Zone zone) => zone.Get<Stand>() is { IsOnAir: true } stand ? zone.FindRole(stand.Host) : null;

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero.Level >= 30)
        {
            role.Give(Candy, hero.Level);
        }
    }

    private static void Switch(Role host, bool isOnAir)
    {
        var stand = host.Zone.Get<Stand>();
        (stand.Host, stand.IsOnAir) = (host.Id, isOnAir);
        SCAnchorMikePush news = new() { type = isOnAir ? Begins : Ends, rid = (int)host.Id, name = host.Name, avatar = host.Show().model.avatar };
        Chat.Push(host.Zone.Listeners, CS_CMD.SC_LOGIC_CMD_ANCHOR_MIKE_PUSH, new() { anchorMikePush = news });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ANCHOR_INFO)]
    private Answer Tell(Role role) =>
        new SCPackageBody
        {
            anchorInfo = HostOf(role.Zone) is { } host ? new() { rid = (int)host.Id, name = host.Name, avatar = host.Show().model.avatar }
            : new() { name = "" }
        };

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_ANCHOR_GET_MIKE)]
    private void Begin(Role role) => Switch((role.Zone.Get<Stand>().Host == role.Id ? role : null).OrRefuse(), true);

    [Answers(CS_CMD.CS_LOGIC_CMD_VOICE_ANCHOR_PUT_MIKE)]
    private void End(Role role) => Switch((HostOf(role.Zone) == role ? role : null).OrRefuse(), false);

    [Answers(CS_CMD.CS_LOGIC_CMD_ANCHOR_GIFT)]
    private void Give(Role role, CSAnchorGiftReq wish)
    {
        Refuse.Unless(wish.id is >= 1 and <= BigGift);
        var (host, price) = (HostOf(role.Zone).OrRefuse(CS_ERRNO.ERRNO_CHAT_NOT_ONLINE), (int)world.Constant(FirstPrice + wish.id));
        var words = wish.id == BigGift ? ChatText.Checked(wish.msg ?? "", (int)world.Constant(MessageLength), world.AreaPort) : "";
        role.Take(Candy, price);
        var given = host.Get<Fans>().Given;
        given[role.Id] = given.GetValueOrDefault(role.Id) + price;
        SCAnchorGiftPush news = new() { gift_id = wish.id, rid = (int)role.Id, name = role.Name, anchor_name = host.Name, msg = words, time = world.Now };
        Chat.Push(role.Zone.Listeners, CS_CMD.SC_LOGIC_CMD_ANCHOR_GIFT_PUSH, new() { anchorGiftPush = news });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ANCHOR_GIFT_RANK)]
    private Answer Rank(Role role, CSAnchorGiftRankList wish)
    {
        SCAnchorGiftRankRes ranks = new();
        foreach (var (id, sweets) in role.Zone.FindRole(wish.anchor).OrRefuse().Get<Fans>().Given.OrderByDescending(fan => fan.Value).Take(Ranked))
        {
            if (role.Zone.FindRole(id) is { } fan)
            {
                ranks.list.Add(new()
                {
                    rank = ranks.list.Count + 1,
                    zid = fan.Zone.Id,
                    rid = (int)id,
                    name = fan.Name,
                    reward = sweets,
                    level = fan.Level,
                    avatar = fan.Show().model.avatar,
                    zname = fan.Zone.Name
                });
            }
        }
        return new SCPackageBody { anchorGiftRankRes = ranks };
    }

    [Hears]
    private static void OnRanked(Ranked deed) =>
        deed.Info.anchor_reward = deed.Kind == RankEnum.TYPE_ANCHOR_GIFT ? deed.Role.Get<Fans>().Given.Values.Sum() : 0;

    /// <summary>Lets one of the residents host until somebody else is named, and some of the others like her.</summary>
    [Hears]
    private void OnResident(ResidentCame deed)
    {
        var role = deed.Role;
        if (role.Name == Singer && role.Zone.Get<Stand>().Host == 0)
        {
            Switch(role, true);
        }
        else if (role.Level % 10 == 0 && HostOf(role.Zone) is { IsResident: true } host && host != role)
        {
            host.Get<Fans>().Given.TryAdd(role.Id, role.Level / 2);
        }
    }

    [Gm("host", "makes a hero the host, or you; \"nobody\" ends the show")]
    private void Name(Role role, string name = "")
    {
        var host = name == "" ? role : name == "nobody" ? HostOf(role.Zone) : role.Zone.FindRole(name);
        Switch(host.OrRefuse(), name != "nobody");
    }
}
