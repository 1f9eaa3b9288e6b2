namespace Server;

/// <summary>Residents as company: they accept friends, return flowers and say yes. One says no, and two have each other.</summary>
internal sealed class ResidentFriends(World world) : Feature
{
    private const string Husband = "Chen Dao", Wife = "Wang Yi";
    private const int Grandest = 3;

    /// <summary>How long a resident waits with its own flowers: until the rain of the player's is over.</summary>
    private static readonly TimeSpan s_thanks = TimeSpan.FromSeconds(7);

    /// <summary>A staged hero is there before the residents are.</summary>
    [Stored("introductions")]
    private sealed class Introductions
    {
        public bool AreDue;
    }

    private Residents Residents => world.Get<Residents>();

    private Marriages Marriages => world.Get<Marriages>();

    public override void Stage(Role role, StagedHero hero) => role.Get<Introductions>().AreDue = hero == StagedHero.Veteran && !role.IsUnowned;

    /// <summary>Introduces residents to a staged hero, without pushes: the client is about to ask for all of it.</summary>
    public override void Enter(Role role)
    {
        if (!role.Get<Introductions>().AreDue || Strangers(role) is not [var asker, .. var others])
        {
            return;
        }
        role.Get<Introductions>().AreDue = false;
        role.Get<Circle>().Invitors.Add(asker.Id);
        foreach (var friend in others.TakeLast(5))
        {
            role.Get<Circle>().Friends.Add(friend.Id);
            friend.Get<Circle>().Friends.Add(role.Id);
        }
        FillVase(role);
    }

    private bool Agrees(Role resident) => Residents.Of(resident) is { Refuses: false };

    /// <summary>The residents with whom the hero has nothing to do yet, the youngest first.</summary>
    private List<Role> Strangers(Role role) => Residents.In(role.Zone).FindAll(resident =>
        Agrees(resident) && !Friends.Are(role, resident.Id) && !Friends.Blocks(role, resident.Id) && !role.Get<Circle>().Invitors.Contains(resident.Id));

    /// <summary>One who is free, and a friend from now on; of the other sex, if there is one.</summary>
    private Role Sweetheart(Role role)
    {
        var resident = Residents.In(role.Zone).Where(other => Agrees(other) && other.Level >= Marriages.LeastLevel && Marriages.Of(other) == null)
            .OrderBy(other => Marriages.SexOf(other) == Marriages.SexOf(role)).FirstOrDefault().OrRefuse();
        world.Get<Friends>().Join(role, resident);
        return resident;
    }

    private void Dress(Role resident, int carat)
    {
        var row = Marriages.RowOf(carat);
        resident.Ask(CS_CMD.CS_LOGIC_CMD_TITLE_SET, new() { titleSetReq = new() { id = row.chenghaoid } });
        resident.Ask(CS_CMD.CS_LOGIC_CMD_AVATAR_SET, new() { avatarSetReq = new() { avatar = Marriages.ClothesOf(resident, row), type = 1 } });
    }

    [Hears]
    private void OnCame(ResidentCame deed)
    {
        if (deed.Role.Name == Husband && Marriages.Of(deed.Role) == null && deed.Role.Zone.FindRole(Wife) is { } wife && Marriages.Of(wife) == null)
        {
            world.Get<Friends>().Join(deed.Role, wife);
            Marriages.Wed(deed.Role, wife, Grandest).IsCelebrated = true;
        }
    }

    [ResidentHears(CS_CMD.CS_LOGIC_CMD_FRIENDS_INVITE)]
    private void OnInvited(Role resident, SCPackageBody push) => Residents.Soon(resident, () =>
        resident.Ask(CS_CMD.CS_LOGIC_CMD_FRIENDS_RESPOND,
            new() { friendsRespond = new() { rids = { push.friendsInvite.rid }, respond = Agrees(resident) ? 1 : 0 } }));

    /// <summary>Once a day for each, and in kind.</summary>
    [ResidentHears(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_RECEIVE_PUSH)]
    private void OnFlowers(Role resident, SCPackageBody push) => world.After(s_thanks, () =>
    {
        var gift = push.sendflowersReceivePushRsp;
        if (Agrees(resident) && !Flowers.HasGivenToday(resident, gift.rid) && world.Tables.Find<ResSendFlower>(gift.flower_id) is { } row)
        {
            resident.Give(row.costid, row.costnum);
            resident.Ask(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_SEND, new() { sendflowersSendReq = new() { flower_id = row.ID, sender_rid = gift.rid } });
        }
    });

    [ResidentHears(CS_CMD.SC_LOGIC_CMD_MARRY_ASK_NOTIFY)]
    private void OnAsked(Role resident, SCPackageBody push) => Residents.Soon(resident, () =>
        resident.Ask(CS_CMD.CS_LOGIC_CMD_MARRY_FEEDBACK,
            new() { marryFeedBackReq = new() { type = push.marryAskForRsp.f_type, decided = Agrees(resident) ? 1 : 0 } }));

    /// <summary>Dresses a resident for its wedding. After a divorce it puts its old clothes on again.</summary>
    [ResidentHears(CS_CMD.SC_LOGIC_CMD_MARRY_INFO_PUSH)]
    private void OnAnnounced(Role resident, SCPackageBody push)
    {
        if (push.marryInfoRsp is { } marriage)
        {
            Dress(resident, marriage.carat);
        }
        else
        {
            resident.Ask(CS_CMD.CS_LOGIC_CMD_AVATAR_SET, new() { avatarSetReq = new() { type = 1 } });
        }
    }

    [Gm("friends", "makes so many residents the hero's friends, lets so many ask for it, and puts so many on his black list")]
    private void Gather(Role role, int friends = 0, int asking = 1, int blocked = 0)
    {
        var circle = role.Get<Circle>();
        Strangers(role).TakeLast(friends - circle.Friends.Count).ToList().ForEach(resident => world.Get<Friends>().Join(role, resident));
        foreach (var resident in Strangers(role).Take(asking - circle.Invitors.Count))
        {
            resident.Ask(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADD, new() { friendsAdd = new() { rid = role.Id } });
        }
        foreach (var resident in Strangers(role).Take(blocked - circle.Black.Count))
        {
            role.Ask(CS_CMD.CS_LOGIC_CMD_FRIENDS_BLACK, new() { friendsBlack = new() { rid = resident.Id } });
        }
    }

    [Gm("bouquets", "notes a bunch of each kind from residents, as if they had come while the player was away")]
    private void FillVase(Role role)
    {
        foreach (var (giver, row) in Residents.In(role.Zone).Where(Agrees).Reverse().Zip(world.Tables.All<ResSendFlower>()))
        {
            world.Get<Flowers>().Receive(role, giver, row.ID);
        }
    }

    [Gm("propose", "lets a resident take the hero into a team and propose a wedding of that grade")]
    private void Propose(Role role, int carat = Grandest)
    {
        var (resident, row) = (Sweetheart(role), Marriages.RowOf(carat));
        world.Get<ResidentTeams>().Pair(resident, role);
        resident.Give(row.costid, row.costnum);
        resident.Ask(CS_CMD.CS_LOGIC_CMD_MARRY_RING_SELECT, new() { marryRingSelectReq = new() { carat = carat } });
    }

    [Gm("marry", "marries the hero to a resident, who joins him in a team")]
    private void Marry(Role role, int carat = Grandest)
    {
        var resident = Sweetheart(role);
        world.Get<ResidentTeams>().Pair(role, resident);
        Marriages.Wed(role, resident, carat);
    }

    [Gm("divorce", "lets the resident whom the hero has married ask to part")]
    private void AskToPart(Role role)
    {
        var spouse = Marriages.SpouseOf(role).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT);
        Refuse.Unless(spouse.IsResident);
        spouse.Ask(CS_CMD.CS_LOGIC_CMD_MARRY_DIVORCE, new() { marryDivorceReq = new() { d_type = 2 } });
    }
}
