/*
 * Plays the mini heroes through their windows, from adoption, feeding and travel to postcards,
 * messages and divorce, and checks the helper functions behind those windows on hand-made data.
 * Most steps press a control and then wait until both the shared MiniHeroSys and the window have
 * followed. Game time is skipped where a journey or a gift needs it.
 */
namespace Client.Tests;

public sealed class MiniHeroTests(ClientFixture client) : TaskPlayer(client)
{
    private const int Dragon = 430901, RiceBall = 430921;

    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    [Fact]
    public void An_errand_leads_to_the_first_one_who_is_fed_travels_and_brings_gifts()
    {
        const int FullHouse = 502600, Lunch = 502601;
        Enter("adept");
        Play(() => FullHouse, () => Showing("btn_adopt") != null);
        Press("btn_adopt");
        Until(() => Minis.CheckHasType(Dragon) && TextOf("hero_name").Contains("Small Dragon"));
        Press("btn_name");
        Until(() => Showing("btn_ok") != null);
        Showing("input")!.Get<TextField>()!.Value = "Bao";
        Press("btn_ok");
        Until(() => Minis.GetMiniHeroList()[0].name == "Bao" && TextOf("hero_name").Contains("Bao"));

        // The task list is used next, so the mini hero's window is left first.
        Press(Key.Escape);
        Press($"taskitem{Lunch}");
        Until(() => RedPointSys.Instance.CheckRedPoint(1, "younghero"));
        Press("bag");
        Until(() => Showing("bagItem_0") != null);
        Press("bagItem_0");
        Press("buttonTipPutOn");
        // Feeding counts once the item lies in its place and the errand is finished; only then is
        // time skipped for the departure.
        Until(() => Showing("Prop1/item") != null && Tasks.GetTask(Lunch)?.GetIsFinish() == true);
        Skip(TimeSpan.FromSeconds(75));
        Until(() => Minis.GetMiniHeroList()[0].m_state!.is_out);
        SignOut();
        // Signing out has to empty the client's list, or the next sign-in would begin with stale
        // mini heroes.
        Assert.Empty(Minis.GetMiniHeroList());

        EnterAgain("adept");
        Until(() => IsInTown);
        Skip(TimeSpan.FromMinutes(5));
        Until(() => Minis.m_rewardDic.Count == 1);
        BaseUI.OpenWindow(TarvoWindowEnum.MiniHeroMain_ui_window);
        Press("OKBtn");
        Until(() => Showing("part1") != null || Showing("part2") != null);
        // The window may stand at either part. From the second, one more press comes before the
        // press on the first, which takes the gift and empties m_rewardDic.
        if (Showing("part2") != null)
        {
            Press("part2");
        }
        Press("part1");
        Until(() => Minis.m_rewardDic.Count == 0 && Showing("part1") == null);
    }

    [Fact]
    public void A_bundle_keeps_its_places_and_a_library_that_holds_itself_ends()
    {
        Enter("veteran");
        SCTravelCardInfo card = new() { items = { new() { id = 430926 }, new() { id = 1 }, new() { id = RiceBall, distance = 50 }, new() { id = 430927 } } };
        // Places are fixed and do not follow the order of the card: the rice ball, third there,
        // comes first, two places without an item hold 0, and the unknown id 1 is dropped.
        Assert.Equal([RiceBall, 0, 0, 430926, 430927], Minis.GenerateMiniHeroEquipList(card).Select(piece => piece.equipItemID));
        Assert.Equal([430901, 430902, 430903, 430904], Minis.GetPicListByLibID(430951));
        card.affinitys.Add(new() { rid = CAccMgr.Instance.RID });
        card.pics.Add(new() { id = 430901, level = 1 });
        MiniHeroSys.MiniHeroData mini = new(card);
        // The second picture joins the card only after the mini hero was built from it, so
        // TakePictures finds one known picture and one new one.
        card.pics.Add(new() { id = 430902, level = 1 });
        mini.TakePictures(card);
        Assert.Equal([false, true], mini.pictureList.Select(picture => picture.isNew));
        // The text is the level and the thousandths of the way to the next one. 25 of the first 50
        // points give 0_500; 70 is 20 points into a step of 80, hence 1_250. At level 10 the rest
        // stays 0, however many points there are.
        Assert.Equal(["0_0", "0_500", "1_0", "1_250", "10_0"], new[] { 0, 25, 50, 70, 100000 }.Select(MiniHeroMainWindow.GetAffinityLevelPercentStr));
        // Qualities 1 to 8 share frames in pairs, 10 has frame 6, and 0, 9 and 11 fall back to
        // frame 1.
        Assert.Equal(["1", "2", "2", "3", "3", "4", "4", "5", "5", "1", "6", "1"],
            Enumerable.Range(0, 12).Select(MiniHeroPictureOverViewWindow.GetFramNameByQua).Select(name => name["frame".Length..]));
        // Attribute 45 is shown as a percentage kept in tenths, so 125 reads 12.5%, while
        // attribute 12 shows the same number plainly.
        Assert.Equal(("12.5%", "125"), (MiniHeroPictureOverViewWindow.GetAttrValueByType(45, 125), MiniHeroPictureOverViewWindow.GetAttrValueByType(12, 125)));
    }

    [Fact]
    public void A_postcard_is_new_until_its_city_has_been_looked_at()
    {
        Enter("veteran");
        var mini = Minis.GetMiniHeroList()[0];
        var city = mini.pictureList[0].belongCities;
        // Marking all pictures as new makes the test independent of what was looked at before.
        mini.pictureList.ForEach(static picture => picture.isNew = true);
        Open(TarvoWindowEnum.MiniHeroPictureOverView_ui_window);
        Press($"postcard_{city}");
        Assert.NotNull(Showing("MiniHeroPic_0/new"));
        Press("MiniHeroPic_1");
        Assert.Null(Showing("MiniHeroPic_0/new"));
        // Names count places within the tab, so MiniHeroPic_0 now stands for an item whose mark is
        // still on.
        Press("1_subTab");
        Assert.NotNull(Showing("MiniHeroPic_0/new"));
        Press("MiniHeroPic_0");
        Assert.Null(Showing("MiniHeroPic_0/new"));
        Press("backToMap");
        Press($"postcard_{city}");
        Assert.Null(Showing("MiniHeroPic_0/new"));
    }

    [Fact]
    public void A_couple_shares_them_writes_to_each_other_and_reads_who_would_stay_with_whom()
    {
        Enter("veteran");
        Gm("residents 5");
        Gm("marry 2");
        Until(() => Minis.GetMiniHeroList() is [{ partner: not null }, ..]);
        // A waiting reward would bring up the gifts when the window opens, as in the errand test,
        // and the guestbook is wanted here.
        Minis.m_rewardDic.Clear();
        Open(TarvoWindowEnum.MiniHeroMain_ui_window);
        Press("Guestbook");
        Press("msg_input");
        Press("quickChat_1");
        Press("btn_send");
        // The spouse answers.
        Until(() => Minis.GetMiniHeroList()[0].GetUnreadMessageNum() == 1);
        // Switching the view is what marks the answer as read, so the count must fall from 1 to 0.
        Press("button_rankSwitch");
        Until(() => Minis.GetMiniHeroList()[0].GetUnreadMessageNum() == 0);

        Open(TarvoWindowEnum.MiniHeroDivorce_ui_window, 1);
        Press("agreement");
        Assert.Contains("Small Dragon、Little Swan", TextOf("label_Model"));
    }
}
