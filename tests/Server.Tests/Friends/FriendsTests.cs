/*
 * Tests what two players do with each other: friendship and blocking, gifts of flowers, proposals,
 * divorce and the wedding parade. Each test has a fresh server with _he and _she already joined
 * and supplied with money. Most private helpers send one request, and those for gifts, proposals
 * and divorce always speak for _he. With and Count still work on a role whose line has been
 * disposed, so tests can look at a player who is away. Time moves only through Skip and Play,
 * which is how questions run out and pauses come about.
 */
using static tarvo.CS_CMD;
using static tarvo.CS_ERRNO;

namespace Server.Tests;

public sealed class FriendsTests : IDisposable
{
    private const int Petals = 432000, Certificate = 432010, Sweets = 432001;

    private readonly TestServer _server = new();
    private readonly Peer _he, _she;

    public FriendsTests() => (_he, _she) = (Join("Lu Bu"), Join("Diao Chan"));

    public void Dispose() => _server.Dispose();

    [Fact]
    public void Both_sides_change_together_and_a_release_restores_only_a_friendship()
    {
        var pest = Join("Pest");
        // Her line is closed before he invites her, so the invitation has to wait for her until
        // she joins again.
        _she.Dispose();
        // The tuple is evaluated from left to right, so the second invitation meets the first one,
        // which is still open.
        Assert.Equal((COMMON_SUCCESS, ERROR_FRIENDS_INVITED, ERROR_FRIENDS_ADD_SELF), (Invite(_he, _she), Invite(_he, _she), Invite(_he, _he)));
        var she = _server.Join("Diao Chan");
        // His id stands here twice, and the pest has not invited her. The answer must make one
        // friend of him, with one push, and none of the pest.
        she.Do(CS_LOGIC_CMD_FRIENDS_RESPOND, new() { friendsRespond = new() { rids = { _he.Id, _he.Id, pest.Id }, respond = 1 } });
        Assert.Equal([she.Id], FriendsOf(_he));
        Assert.Equal([_he.Id], FriendsOf(she));
        Assert.Single(_he.Heard(CS_LOGIC_CMD_FRIENDS_ADDED));

        Array.ForEach([_he, pest], other => she.Do(CS_LOGIC_CMD_FRIENDS_BLACK, new() { friendsBlack = new() { rid = other.Id } }));
        Assert.Empty(FriendsOf(_he));
        // The error depends on the side: who has been blocked hears Unwanted, and who has blocked
        // hears Blocked.
        Assert.Equal((Friends.Unwanted, Friends.Blocked), (Invite(pest, she), Invite(she, pest)));
        she.Do(CS_LOGIC_CMD_FRIENDS_UNBLACK, new() { friendsUnblack = new() { rid = { _he.Id, pest.Id } } });
        // Both are released, but only he was a friend before, so only he comes back to the list.
        Assert.Equal([_he.Id], FriendsOf(she));

        she.Dispose();
        _server.Play(1);
        // Only the last push counts here, as there may be earlier ones about her coming online.
        Assert.Equal(0, _he.Heard(SC_LOGIC_CMD_FRIENDS_ONLINE_PUSH)[^1].friendsOnlinePush.is_online);
    }

    [Fact]
    public void Five_gifts_a_day_are_rewarded_a_refused_one_costs_nothing_and_charm_is_paid_by_the_week()
    {
        Assert.Equal((ERROR_SENDFLOWERS_SEND_OWN, COMMON_SUCCESS), (Give(_he, 1), Give(_she, 1)));
        // Taken after the first gift, so that the next two lines measure the refused gift and the
        // one of kind 3 alone.
        var diamonds = _he.Count(Items.BoundDiamonds);
        Assert.Equal((ERROR_SENDFLOWERS_SENDEDTODAY, diamonds), (Give(_she, 2), _he.Count(Items.BoundDiamonds)));
        Assert.Equal((COMMON_SUCCESS, diamonds - 99, 1L), (Give(_she, 3), _he.Count(Items.BoundDiamonds), _he.Count(Petals)));
        Assert.All(Enumerable.Range(1, 5), i => Assert.Equal(COMMON_SUCCESS, Give(Join($"Guest{i}"), 1)));
        // He had 1 before the five guests, each of whom was given flowers. Without the daily limit
        // there would be 6.
        Assert.Equal(5, _he.Count(Petals));
        Assert.True(_she.Do(CS_LOGIC_CMD_SENDFLOWERS_DATA).sendflowersDataRsp is
        {
            // Two gifts are listed, of kinds 1 and 3; the refused one has left no trace.
            curcharm_value: 121, cur_rank: 1, recv_flowers.Count: 2,
            receive_new99: false
        });

        _server.Skip(TimeSpan.FromDays(7));
        // The letter names her rank, the 1 that cur_rank showed before. This 432001 is the number
        // of a text and has nothing to do with Sweets.
        Assert.Equal(["1"], Assert.Single(_she.Do(CS_LOGIC_CMD_MAIL_INFOS).MailInfoRsp.mails, letter => letter.textid == 432001).str_list);
        // Kind 2 was refused on the day of the first gift and passes now.
        Assert.Equal(COMMON_SUCCESS, Give(_she, 2));

        // Ninety-nine are still to rain when they come while she is away.
        _she.Dispose();
        Assert.Equal(COMMON_SUCCESS, Give(_she, 3));
        Assert.True(_server.Join("Diao Chan").Do(CS_LOGIC_CMD_SENDFLOWERS_DATA).sendflowersDataRsp.receive_new99);
    }

    [Fact]
    public void Only_a_yes_is_paid_and_nobody_is_married_twice_or_on_one_side()
    {
        TeamUp();
        Assert.Equal(ERRNO_MARRY_TEAM_MEMBER_NOT_FRIEND, Propose());
        _he.With(role => role.World.Get<Friends>().Join(role, role.World.Find(_she.Id)!));
        var diamonds = _he.Count(Items.BoundDiamonds);
        Assert.Equal((COMMON_SUCCESS, ERRNO_MARRY_WAITTING_FOR_ANSWER), (Propose(), Propose()));
        // He cannot answer his own question.
        Assert.NotEqual(COMMON_SUCCESS, SayYes(_he, Marriages.Proposal));
        // One second more than the half minute for which a question stays open. He then hears a
        // no, and her late yes finds nothing to answer.
        _server.Skip(TimeSpan.FromSeconds(31));
        Assert.Equal(0, Assert.Single(_he.Heard(SC_LOGIC_CMD_MARRY_ON_FEEDBACK)).marryOnFeedbackRsp.decided);
        Assert.NotEqual(COMMON_SUCCESS, SayYes(_she, Marriages.Proposal));
        Assert.Equal(diamonds, _he.Count(Items.BoundDiamonds));

        // Again the order counts: the last proposal is refused because the yes before it has
        // already married them.
        Assert.Equal((COMMON_SUCCESS, COMMON_SUCCESS, ERRNO_MARRY_BIGAMY), (Propose(), SayYes(_she, Marriages.Proposal), Propose()));
        // The 520 diamonds are paid only now; the proposal that ran out cost nothing.
        Assert.Equal((diamonds - 520, 1L, (int)_he.Id),
            (_he.Count(Items.BoundDiamonds), _she.Count(Certificate), _she.With(role => role.Show().model.mate_data.mate_rid)));

        _she.Dispose();
        _server.Play(1);
        // Kind 2 needs the other one online and is refused while she is away. Kind 1 does without
        // her, and still finds the marriage because the refusal left it alone.
        Assert.Equal((ERRNO_MARRY_OTHER_OFFLINE, COMMON_SUCCESS), (Divorce(2), Divorce(1)));
        Assert.All([_he.Id, _she.Id], rid => Assert.Equal(ERRNO_MARRY_NOT, _he.Try(CS_LOGIC_CMD_MARRY_INFO, new() { marryInfoReq = new() { rid = rid } })));
        // Her certificate is taken although she is offline.
        Assert.Equal(0, _she.Count(Certificate));
    }

    [Fact]
    public void A_yes_counts_also_while_the_line_of_who_has_asked_is_down()
    {
        TeamUp();
        _he.With(role => role.World.Get<Friends>().Join(role, role.World.Find(_she.Id)!));
        Propose();
        _he.Dispose();
        Assert.Equal(COMMON_SUCCESS, SayYes(_she, Marriages.Proposal));
        using Peer back = new(_server.Server, "Lu Bu", isReconnect: true, heard: _he.LastHeard) { Id = _he.Id };
        Assert.Equal((int)_she.Id, back.With(role => role.Show().model.mate_data.mate_rid));
        Assert.Equal(1, Assert.Single(back.Heard(SC_LOGIC_CMD_MARRY_ON_FEEDBACK)).marryOnFeedbackRsp.decided);

        // A question that is over is not asked of who comes back.
        var heard = _she.LastHeard;
        // Her count of pushes was taken before this request. The line opened below with that old
        // count would get the question again, were it not over by then.
        Assert.Equal(COMMON_SUCCESS, back.Try(CS_LOGIC_CMD_MARRY_DIVORCE, new() { marryDivorceReq = new() { d_type = 2 } }));
        _server.Skip(TimeSpan.FromSeconds(31));
        using Peer she = new(_server.Server, "Diao Chan", isReconnect: true, heard: heard);
        Assert.Empty(she.Heard(SC_LOGIC_CMD_MARRY_ASK_NOTIFY));
    }

    [Fact]
    public void A_proposal_ends_with_the_team_and_may_be_made_again()
    {
        TeamUp();
        _he.With(role => role.World.Get<Friends>().Join(role, role.World.Find(_she.Id)!));
        Propose();
        _he.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        Assert.Equal(0, Assert.Single(_he.Heard(SC_LOGIC_CMD_MARRY_ON_FEEDBACK)).marryOnFeedbackRsp.decided);
        // She has to leave as well before the two can be paired anew.
        _she.Do(CS_LOGIC_CMD_TEAM_PVE_QUIT);
        TeamUp();
        Assert.Equal((COMMON_SUCCESS, COMMON_SUCCESS), (Propose(), SayYes(_she, Marriages.Proposal)));
    }

    [Fact]
    public void A_yes_before_a_third_in_the_team_is_asked_for_again_when_he_has_gone()
    {
        TeamUp();
        _he.With(role => role.World.Get<Friends>().Join(role, role.World.Find(_she.Id)!));
        Propose();
        var third = Join("Third");
        // The third is put straight into the list of members, without any request to the team.
        _he.With(role => Teams.Of(role)!.Members.Add(third.Id));
        SayYes(_she, Marriages.Proposal);
        // Her yes settles nothing while there are three: each of the two gets a notice, and she is
        // asked a second time, the first having come with the proposal.
        Assert.Equal((1, 1, 2), (_he.Heard(SC_LOGIC_CMD_NOTIFY_STRING).Count(), _she.Heard(SC_LOGIC_CMD_NOTIFY_STRING).Count(),
            _she.Heard(SC_LOGIC_CMD_MARRY_ASK_NOTIFY).Count()));
        _he.With(role => Teams.Of(role)!.Members.Remove(third.Id));
        SayYes(_she, Marriages.Proposal);
        // Single also proves that he was not told of a refusal in between.
        Assert.Equal(1, Assert.Single(_he.Heard(SC_LOGIC_CMD_MARRY_ON_FEEDBACK)).marryOnFeedbackRsp.decided);
    }

    [Fact]
    public void Who_signs_in_anew_is_asked_again_and_has_the_whole_half_minute()
    {
        TeamUp();
        _he.With(role => role.World.Get<Friends>().Join(role, role.World.Find(_she.Id)!));
        Propose();
        _she.Dispose();
        _server.Skip(TimeSpan.FromSeconds(20));
        var she = _server.Join("Diao Chan");
        she.Enter();
        Assert.Equal("LuBu", Assert.Single(she.Heard(SC_LOGIC_CMD_MARRY_ASK_NOTIFY)).marryAskForRsp.name);
        // 40 seconds have now passed since the proposal but only 20 since she was asked again. Her
        // yes counts, so the half minute has begun anew.
        _server.Skip(TimeSpan.FromSeconds(20));
        Assert.Equal(COMMON_SUCCESS, SayYes(she, Marriages.Proposal));
    }

    [Fact]
    public void A_parade_pauses_when_it_stalls_or_a_spouse_leaves_and_throws_each_gift_once()
    {
        TeamUp();
        void Win() => _he.With(role => role.World.Tell(new DungeonWon(role, 418401)));
        // This win comes before the wedding and must not count for daily 37; the same win after it
        // does.
        Win();
        _he.With(role => role.World.Get<Marriages>().Wed(role, role.World.Find(_she.Id)!, 2));
        Assert.Equal(0, _he.With(role => Dailies.TimesOf(role, 37)));
        Win();
        Assert.Equal(1, _he.With(role => Dailies.TimesOf(role, 37)));
        // The rides and the end of the parade are reported by the groom, who is looked up here
        // because either of the two may be it.
        var groom = _he.With(role => Marriages.Of(role)!.Groom) == _he.Id ? _he : _she;
        CS_ERRNO Tell(Peer peer, int status) => peer.Try(CS_LOGIC_CMD_MARRY_CELEB, new() { marryCelebReq = new() { status = status } });
        void Ride(int points) => Assert.All(Enumerable.Range(1, points),
            id => groom.Area.Do(CS_AREA_CMD_GIFT_DROP, new() { areaMarriageGiftDrop = new() { gift_id = id } }));
        Assert.Equal(ERRNO_MARRY_CELB_NEAR_MOONMAN, Tell(_he, 1));
        Array.ForEach([_he, _she], spouse => spouse.Enter(4));

        Tell(_he, 1);
        Ride(2);
        // Two points of the way are not enough, so the groom cannot end the parade yet.
        Assert.NotEqual(COMMON_SUCCESS, Tell(groom, 2));
        // Nothing is reported for long enough that the parade pauses, and it has to be started
        // again.
        _server.Play(62);
        Tell(_he, 1);
        _she.Enter(112);
        _she.Enter(4);
        Tell(_he, 1);
        // Ids 1 and 2 are reported for the second time here and must not be thrown again.
        Ride(8);
        Assert.Equal((COMMON_SUCCESS, ERRNO_MARRY_HAVE_CELB), (Tell(groom, 2), Tell(_he, 1)));
        // Status 1 is a start, 3 a pause and 2 the end: one pause for the stall, one for her trip
        // to area 112.
        Assert.Equal([1, 3, 1, 3, 1, 2], _she.Heard(SC_LOGIC_CMD_MARRY_CELEB_PUSH).Select(push => push.marryCelebPush.status));
        Assert.Equal(7, _she.Count(Sweets));
    }

    private static CS_ERRNO Invite(Peer from, Peer to) => from.Try(CS_LOGIC_CMD_FRIENDS_ADD, new() { friendsAdd = new() { rid = to.Id } });

    private static IEnumerable<long> FriendsOf(Peer peer) => peer.Do(CS_LOGIC_CMD_FRIENDS_INFO).friendsInfo.friends.Select(friend => friend.rid);

    private static CS_ERRNO SayYes(Peer peer, int type) =>
        peer.Try(CS_LOGIC_CMD_MARRY_FEEDBACK, new() { marryFeedBackReq = new() { type = type, decided = 1 } });

    private Peer Join(string name)
    {
        var peer = _server.Join(name, StagedHero.Adept);
        peer.With(role => role.Give([(Items.Gold, 100_000), (Items.BoundDiamonds, 1000)]));
        return peer;
    }

    /// <summary>
    /// The field sender_rid carries the id of the one who receives the flowers; the giver is known
    /// from the line.
    /// </summary>
    private CS_ERRNO Give(Peer to, int kind) =>
        _he.Try(CS_LOGIC_CMD_SENDFLOWERS_SEND, new() { sendflowersSendReq = new() { flower_id = kind, sender_rid = to.Id } });

    private CS_ERRNO Propose() => _he.Try(CS_LOGIC_CMD_MARRY_RING_SELECT, new() { marryRingSelectReq = new() { carat = 3 } });

    private CS_ERRNO Divorce(int kind) => _he.Try(CS_LOGIC_CMD_MARRY_DIVORCE, new() { marryDivorceReq = new() { d_type = kind } });

    /// <summary>
    /// Pairs them directly in the world, with no invitation or consent.
    /// </summary>
    private void TeamUp() => _he.With(role => role.World.Get<ResidentTeams>().Pair(role, role.World.Find(_she.Id)!));
}
