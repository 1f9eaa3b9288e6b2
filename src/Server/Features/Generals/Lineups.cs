namespace Server;

/// <summary>Who fights where. The generals of the lineup in use add their power and a share of their attributes to the hero's.</summary>
internal sealed class Lineups(World world) : Feature
{
    /// <summary>The line of the comparison of powers.</summary>
    public const int FightBlock = 106;

    private const int First = (int)CardType.ECTT_Team1, Last = (int)CardType.ECTT_Team3, Slots = 3;

    [Stored("lineups")]
    private sealed class Teams
    {
        public Dictionary<int, List<int>> Members = [];
        public int InUse = First;

        /// <summary>The generals who defend each territory.</summary>
        public Dictionary<int, List<int>> Defenders = [];
    }

    public static List<int> InUse(Role role) => role.Get<Teams>() is var teams ? teams.Members.GetValueOrDefault(teams.InUse) ?? [] : [];

    public static SCCardData_one_Rsp Describe(Role role)
    {
        var teams = role.Get<Teams>();
        SCCardData_one_Rsp all = new() { use_tid = teams.InUse };
        for (var id = 1; id <= (int)CardType.ECTT_MyStery; id++)
        {
            CardTeam_one team = new() { team_id = id };
            team.members.AddRange(teams.Members.GetValueOrDefault(id) ?? []);
            all.teams.Add(team);
        }
        return all;
    }

    /// <summary>Puts as many of them into the lineup in use as it has room for.</summary>
    public void Fill(Role role, IEnumerable<int> generals) => role.Get<Teams>().Members[role.Get<Teams>().InUse] = [.. generals.Take(OpenSlots(role))];

    public override void Sum(Role role, Attributes sum)
    {
        foreach (var general in InUse(role).Select(id => Generals.Find(role, id)).OfType<General>())
        {
            new Prowess(world, general, Armoury.WornBy(role, general.Id)).AddTo(sum);
        }
    }

    [Hears]
    private static void Tell(Viewed deed) => deed.Detail.team.AddRange(InUse(deed.Role));

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_CHANGETEAMMEMBER)]
    private Answer Change(Role role, CSCardChangeTeamMember wish)
    {
        Refuse.Unless(wish.tid is >= 1 and <= (int)CardType.ECTT_MyStery);
        role.Get<Teams>().Members[wish.tid] = Checked(role, wish.cids);
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_CHANGE_TEAM)]
    private static Answer Use(Role role, CSCardChangeTeamReq wish)
    {
        Refuse.Unless(wish.tid is >= First and <= Last);
        role.Get<Teams>().InUse = wish.tid;
        return Answer.Done;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_CARD_SLG_SET_DEFEND)]
    private Answer Defend(Role role, CSCardSlgSetDefend wish)
    {
        var (parties, party) = (role.Get<Teams>().Defenders, Checked(role, wish.cards));
        parties.Remove(wish.area_id);
        Refuse.If(parties.Values.Any(other => other.Intersect(party).Any()), CS_ERRNO.ERRNO_CARD_SET_DEFEND_CRAD_IN_DEFEND);
        if (party.Count > 0)
        {
            parties[wish.area_id] = party;
        }
        return Answer.Done;
    }

    private int OpenSlots(Role role) => Enumerable.Range((int)EnumConstants.EC_CardOpenTeamCount1Lv, Slots).Count(id => world.Constant(id) <= role.Level);

    private List<int> Checked(Role role, List<int> members)
    {
        Refuse.If(members.Count > OpenSlots(role), CS_ERRNO.ERRNO_CARD_TEAM_FLOAT);
        Refuse.If(members.Distinct().Count() < members.Count, CS_ERRNO.ERRNO_CARD_IN_TEAM);
        return members.ConvertAll(id => Generals.Owned(role, id).Id);
    }
}
