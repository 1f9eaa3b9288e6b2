namespace Server;

/// <summary>Proposals, weddings and divorces. A question waits half a minute for its answer; nothing is paid before the yes.</summary>
internal sealed class Marriages(World world) : Feature
{
    /// <summary>What a question is about.</summary>
    public const int Divorce = 0, Proposal = 1;

    private const int Function = 1020, Patience = 30, ForAPrice = 1, ByConsent = 2, DivorcePrice = 432000, Certificate = 432010, LeftLetter = 432002, Male = 1;
    private const CS_ERRNO TooLate = (CS_ERRNO)4032091, CannotPay = (CS_ERRNO)4032092, OtherIsMarried = (CS_ERRNO)4032093;

    [Stored("vow")]
    private sealed class Vow
    {
        /// <summary>The number of the marriage.</summary>
        public int Serial;

        /// <summary>He has not read his certificate yet.</summary>
        public bool IsUntold;

        /// <summary>What the two are being asked, while it is open; the same on both sides.</summary>
        public Question? Question;
    }

    private sealed class Question
    {
        public long From, To;
        public int Type, Carat;
    }

    [Stored("vow-silence")]
    private sealed record Silence;

    /// <summary>Null for one who is not married.</summary>
    public static Marriage? Of(Role role) => role.Get<Vow>().Serial is > 0 and var serial ? role.Zone.Find<Marriage>(serial) : null;

    public static Role? SpouseOf(Role role) =>
        Of(role) is { } marriage ? role.Zone.FindRole(marriage.Groom == role.Id ? marriage.Bride : marriage.Groom) : null;

    /// <summary>The other one of a team of two, which the role must lead.</summary>
    public static Role MateOf(Role role)
    {
        var team = Teams.Of(role).OrRefuse(CS_ERRNO.ERRNO_MARRY_MATE_NOT_TEAM);
        Refuse.Unless(team.Members.Count == 2, CS_ERRNO.ERRNO_MARRY_TEAM_NUMBER_ERROR);
        Refuse.Unless(team.Leader == role.Id, CS_ERRNO.ERRNO_MARRY_TEAM_LEADER_MUST_BE);
        var mate = Friends.Find(role, team.Members.Find(member => member != role.Id));
        Refuse.Unless(mate.IsOnline, CS_ERRNO.ERRNO_MARRY_OTHER_OFFLINE);
        return mate;
    }

    public int LeastLevel => world.Tables.Find<ResOpenNewFunctionAdvance>(Function)?.ConditionLevel ?? 0;

    public ResWedding RowOf(int carat) => world.Tables.Find<ResWedding>(carat).OrRefuse();

    public int SexOf(Role role) => world.Tables.Find<ResAvatar>(role.Get<Hero>().Model)?.sex ?? Male;

    /// <summary>The row of the costume that a hero wears at a wedding.</summary>
    public int ClothesOf(Role role, ResWedding row) =>
        world.Tables.Find<ResItem>(SexOf(role) == Male ? row.groom_avatarID : row.bride_avatarID).OrRefuse().avatarID;

    /// <summary>Marries two, for nothing. They own all that goes with it before they hear of it, for their clients put it on at once.</summary>
    public Marriage Wed(Role suitor, Role other, int carat)
    {
        Refuse.If(Of(suitor) != null || Of(other) != null, CS_ERRNO.ERRNO_MARRY_BIGAMY);
        var (row, serial) = (RowOf(carat), suitor.Zone.NextId("marriages"));
        var (groom, bride) = SexOf(other) == Male && SexOf(suitor) != Male ? (other, suitor) : (suitor, other);
        var marriage = suitor.Zone.Put(serial, new Marriage { Serial = serial, Carat = carat, Time = world.Now, Groom = groom.Id, Bride = bride.Id });
        groom.Get<Vow>().Serial = bride.Get<Vow>().Serial = serial;
        foreach (var (role, spouse) in new[] { (groom, bride), (bride, groom) })
        {
            role.Give([(row.ringID, 1), (Certificate, 1), .. Lot.Of(row.reward)]);
            world.Get<Titles>().Grant(role, row.chenghaoid);
            world.Get<Costumes>().Grant(role, ClothesOf(role, row));
            role.Get<Vow>().IsUntold = !role.IsUnowned;
            Announce(role);
            world.Get<Places>().ShowAnew(role);
            world.Tell(new Married(role, spouse));
        }
        return marriage;
    }

    private void Announce(Role role) => role.Push(CS_CMD.SC_LOGIC_CMD_MARRY_INFO_PUSH, new() { marryInfoRsp = Describe(role) });

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.mate_data = SpouseOf(role) is { } spouse ? CardOf(spouse) : null;

    /// <summary>The couples' activity counts when husband and wife win its dungeon, just the two of them.</summary>
    [Hears]
    private void OnDungeonWon(DungeonWon deed)
    {
        const int Activity = 37;
        if (SpouseOf(deed.Role) is { } spouse && Teams.Of(deed.Role) is { Members.Count: 2 } team && team.Members.Contains(spouse.Id)
            && world.Tables.Find<ResCampaign>(Activity)?.relateMapId == deed.Dungeon)
        {
            world.Get<Dailies>().Count(deed.Role, Activity);
        }
    }

    [Hears]
    private static void Name(SpouseAsked question) => question.Spouse = SpouseOf(question.Role)?.Id ?? 0;

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_DIPL_INFO)]
    private static Answer Introduce(Role role, CSMarryDiplInfoReq question)
    {
        var card = Friends.Describe(Friends.Find(role, question.rid));
        return new SCPackageBody { marryDiplInfoRsp = new() { rid = card.rid, name = card.name, level = card.level, avatar = card.avatar, vip = card.vip } };
    }

    private coupleData CardOf(Role role) => new() { mate_rid = (int)role.Id, name = role.Name, sex = SexOf(role), c_type = Of(role)?.Bride == role.Id ? 2 : 1 };

    private SCMarryInfoRsp? Describe(Role role) => Of(role) is { } marriage
        ? new()
        {
            serial_id = marriage.Serial,
            carat = marriage.Carat,
            marriage_time = marriage.Time,
            is_celebrated = marriage.IsCelebrated,
            data = { CardOf(role), CardOf(SpouseOf(role)!) },
        }
        : null;

    /// <summary>Whom a role may ask to marry.</summary>
    private Role IntendedOf(Role role)
    {
        Refuse.If(Of(role) != null, CS_ERRNO.ERRNO_MARRY_BIGAMY);
        var mate = MateOf(role);
        Refuse.If(Of(mate) != null, OtherIsMarried);
        Refuse.If(Math.Min(role.Level, mate.Level) < LeastLevel, CS_ERRNO.ERRNO_MARRY_LEVEL_LESS);
        Refuse.Unless(Friends.Are(role, mate.Id), CS_ERRNO.ERRNO_MARRY_TEAM_MEMBER_NOT_FRIEND);
        return mate;
    }

    private void Ask(Role role, Role other, int type, int carat)
    {
        Refuse.If(role.Get<Vow>().Question != null || other.Get<Vow>().Question != null, CS_ERRNO.ERRNO_MARRY_WAITTING_FOR_ANSWER);
        Question question = new() { From = role.Id, To = other.Id, Type = type, Carat = carat };
        Array.ForEach([role, other], side => side.Get<Vow>().Question = question);
        Put(question);
    }

    /// <summary>His client gives him the whole half minute.</summary>
    private void Put(Question question)
    {
        var (asker, asked) = (world.Find(question.From)!, world.Find(question.To)!);
        asked.Appoint(world.Now + Patience, new Silence());
        asked.Push(CS_CMD.SC_LOGIC_CMD_MARRY_ASK_NOTIFY,
            new() { marryAskForRsp = new() { name = asker.Name, f_type = question.Type, carat = question.Carat } }, seconds: Patience);
    }

    /// <summary>Who signs in anew has lost what he was asked, and what he was told.</summary>
    [Hears]
    private void OnEntered(RoomEntered deed)
    {
        var vow = deed.Role.Get<Vow>();
        if (deed.IsFirst && vow.Question is { } question && question.To == deed.Role.Id)
        {
            Put(question);
        }
        if (deed.IsFirst && vow is { IsUntold: true, Serial: > 0 })
        {
            Announce(deed.Role);
        }
    }

    /// <summary>Ends an open question, and tells him who asked.</summary>
    private void Close(Question question, bool isYes)
    {
        var (asker, asked) = (world.Find(question.From)!, world.Find(question.To)!);
        asker.Get<Vow>().Question = asked.Get<Vow>().Question = null;
        asked.Cancel<Silence>();
        asker.Push(CS_CMD.SC_LOGIC_CMD_MARRY_ON_FEEDBACK,
            new() { marryOnFeedbackRsp = new() { type = question.Type, decided = isYes ? 1 : 0, mate = CardOf(asked) } });
    }

    /// <summary>Only two who are together can marry.</summary>
    [Hears]
    private void OnLeft(TeamLeft deed)
    {
        if (deed.Role.Get<Vow>().Question is { Type: Proposal } question)
        {
            Close(question, isYes: false);
        }
    }

    /// <summary>Ring and clothes stay.</summary>
    private void Part(Role one, Role other)
    {
        var marriage = Of(one).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT);
        if (one.Get<Vow>().Question is { } open)
        {
            Close(open, isYes: true);
        }
        one.Zone.Remove<Marriage>(marriage.Serial);
        foreach (var (role, former) in new[] { (one, other), (other, one) })
        {
            role.Get<Vow>().Serial = 0;
            role.Take(Certificate, role.Count(Certificate));
            world.Get<Titles>().Revoke(role, RowOf(marriage.Carat).chenghaoid);
            world.Tell(new Divorced(role, former));
            role.Push(CS_CMD.SC_LOGIC_CMD_MARRY_INFO_PUSH, null);
            world.Get<Places>().ShowAnew(role);
        }
    }

    private void PushAnew(Role role) => role.Push(CS_CMD.SC_LOGIC_CMD_MARRY_UPDATE_PUSH, new() { marryInfoRsp = Describe(role) });

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer) => answer.marryInfoRsp = Describe(role);

    /// <summary>Who asks for his own certificate has read it.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_INFO)]
    private Answer LookUp(Role role, CSMarryInfoReq question)
    {
        var certificate = Describe(role.Zone.FindRole(question.rid).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT)).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT);
        if (question.rid == role.Id)
        {
            role.Get<Vow>().IsUntold = false;
        }
        return new SCPackageBody { marryInfoRsp = certificate };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_REGIST)]
    private void Register(Role role) => IntendedOf(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_RING_SELECT)]
    private void Propose(Role role, CSMarryRingSelectReq wish)
    {
        var (row, mate) = (RowOf(wish.carat), IntendedOf(role));
        Refuse.Unless(role.Has([(row.costid, row.costnum)]), Items.Lack(row.costid));
        Ask(role, mate, Proposal, row.ID);
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_FEEDBACK)]
    private void Reply(Role role, CSMarryFeedBackReq reply)
    {
        const int OnlyTheTwoText = 2650026;
        var isYes = reply.decided == 1;
        if (role.Get<Vow>().Question is not { } question || question.To != role.Id || question.Type != reply.type)
        {
            // The client says no by itself when the time is over.
            Refuse.If(isYes, TooLate);
            return;
        }
        var asker = world.Find(question.From)!;
        if (isYes && question.Type == Proposal && !role.IsResident && Teams.Of(asker) is { Members.Count: > 2 })
        {
            // Somebody has joined them. Both learn that, and she is asked again. A resident would say yes again at once.
            Array.ForEach([asker, role], side => side.Push(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING, new() { notifyString = new() { text_id = OnlyTheTwoText } }));
            Put(question);
            return;
        }
        Close(question, isYes);
        if (isYes && question.Type == Divorce)
        {
            Part(asker, role);
        }
        else if (isYes)
        {
            var row = RowOf(question.Carat);
            Refuse.Unless(IntendedOf(asker) == role, CS_ERRNO.ERRNO_MARRY_MATE_NOT_TEAM);
            Refuse.Unless(asker.Has([(row.costid, row.costnum)]), CannotPay);
            asker.Take(row.costid, row.costnum);
            Wed(asker, role, row.ID);
            if (row.hongbaoID > 0)
            {
                world.Get<RedPackets>().GiveSeed(asker, row.hongbaoID);
            }
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_QUERY_DIVORCE_COST)]
    private Answer Quote(Role role, CSMarryQueryDivorceCostReq question)
    {
        var spouse = SpouseOf(role).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT);
        return new SCPackageBody
        {
            marryDivoceCostRsp = new()
            {
                d_type = question.d_type,
                coin = new(Items.Gold, question.d_type == ForAPrice ? (int)world.Constant(DivorcePrice) : 0),
                days_offline = spouse.IsOnline ? 0 : (world.Now - spouse.Get<Hero>().LastSeen) / Calendar.Day,
            },
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_MARRY_DIVORCE)]
    private void Renounce(Role role, CSMarryDivorceReq wish)
    {
        var spouse = SpouseOf(role).OrRefuse(CS_ERRNO.ERRNO_MARRY_NOT);
        Refuse.Unless(wish.d_type is ForAPrice or ByConsent);
        if (wish.d_type == ByConsent)
        {
            Refuse.Unless(spouse.IsOnline, CS_ERRNO.ERRNO_MARRY_OTHER_OFFLINE);
            Ask(role, spouse, Divorce, 0);
            return;
        }
        role.Take(Items.Gold, (int)world.Constant(DivorcePrice));
        Part(role, spouse);
        world.Get<Mail>().Send(spouse, LeftLetter, [role.Name]);
    }

    [Due]
    private void TakeForNo(Role role, Silence _)
    {
        if (role.Get<Vow>().Question is { } question)
        {
            Close(question, isYes: false);
        }
    }

    [Hears]
    private void OnRenamed(Renamed deed)
    {
        if (SpouseOf(deed.Role) is { } spouse)
        {
            Array.ForEach([deed.Role, spouse], PushAnew);
            world.Get<Places>().ShowAnew(spouse);
        }
    }
}
