using static Client.TarvoWindowEnum;

namespace Client.Tests;

public sealed class FriendTests(ClientFixture client) : TownTests(client)
{
    private static FriendSys Friends => FriendSys.Instance;

    private static CSendFlowersSys Flowers => CSendFlowersSys.Instance;

    [Fact]
    public void A_hero_is_found_befriended_and_given_flowers_and_it_is_kept()
    {
        Enter("adept");
        Gm("residents 4");
        Gm($"item {ItemIds.BoundDiamonds} 500");
        Gm("friends 0 1 1");
        Until(() => Friends.GetfriendNum() == 1 && RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, FriendSys.Dot));
        Open(Friend_ui_window);
        Press("FriendApply");
        Press("FriendAddItem0/accept");
        Until(() => Friends.GetFriendList().Count == 1 && !RedPointSys.Instance.CheckRedPoint(RedPointSys.MainGraph, FriendSys.Dot));
        Press(Key.Escape);
        Press("BlackList");
        Press("FriendAddItem0/remove");
        Until(() => TextOf("BlackListNum") == "0" && Friends.GetFriendList().Count == 1);
        Press(Key.Escape);
        Press("AddFriend");
        Until(() => Showing("FriendAddItem2") != null);
        Showing("input_cmd")!.Get<TextField>()!.Value = "hua m";
        Press("SearchBtn");
        Until(() => Showing("FriendAddItem1") == null);
        Press("FriendAddItem0/add");
        Press(Key.Escape);
        Until(() => TextOf("FriendNum") == "2/30");

        Press($"FriendItem{Friends.GetFriendList().FindIndex(friend => friend.name == "Hua Man")}/flower");
        Press("btn_choose2");
        Press("confirm_btn");
        Until(() => Showing("btn_hasSend") != null && TextOf("remain_time").EndsWith("4/5"));
        Until(() => TextOf("charm_num") == "10");
        Press("btn_checkReward");
        Until(() => Showing("rank_label") != null && TextOf("rank_label") is "1" or "2");
        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && Friends.GetFriendList().Count == 2 && Flowers.getMyCharm() == 10 && Flowers.getRemainTimes() == 4);
        Open(sendflowers_record_ui_window);
        Until(() => TextOf("remain_time").EndsWith("4/5"));
        Skip(TimeSpan.FromDays(1));
        Until(() => TextOf("remain_time").EndsWith("5/5"));
    }

    [Fact]
    public void Ninety_nine_roses_that_came_while_the_player_was_away_rain_once_when_he_meets_his_friends()
    {
        Enter("adept");
        Gm("residents 4");
        Gm("bouquets");
        ComeBack();
        Until(() => Showing("fx_flowers_03") != null);
        Until(() => Showing("fx_flowers_03") == null);
        Press(Key.Escape);
        Open(Friend_ui_window);
        _client.Frames(20, 0.05);
        Assert.Null(Showing("fx_flowers_03"));
        ComeBack();
        _client.Frames(20, 0.05);
        Assert.Null(Showing("fx_flowers_03"));

        void ComeBack()
        {
            SignOut();
            EnterAgain("adept");
            Until(() => IsInTown);
            Open(Friend_ui_window);
        }
    }

    [Fact]
    public void Flowers_are_listed_by_size_and_age_and_names_stay_names_in_a_script()
    {
        Enter("new");
        SCSendflowersDataRsp data = new() { used_times = 7 };
        data.recv_flowers.AddRange(new[] { (3, 40, 1), (1, 10, 0), (3, 5, 0), (3, 20, 0), (2, 30, 0) }
            .Select(gift => new FlowerRecvInfo { flower_id = gift.Item1, time = gift.Item2, rebase = gift.Item3 }));
        Flowers.SaveNetFlowersData(data);
        Assert.Equal([20, 5, 30, 10, 40], Flowers.getSortFlowerItemList().Select(gift => gift.time));
        Assert.Equal((0, 15, 100), (Flowers.getRemainTimes(), Flowers.getFlowerPrizeRankIdByIndex(11), Flowers.getFlowerPrizeRankIdByIndex(200)));

        Friends.AddFriend(new() { rid = 7, name = "a'\\\n1" });
        Assert.Contains(@"name = 'a\'\\\0101',", Friends.GetFriendListLua());
    }
}
