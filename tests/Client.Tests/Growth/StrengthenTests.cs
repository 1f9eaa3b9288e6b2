namespace Client.Tests;

public sealed class StrengthenTests(ClientFixture client) : TownTests(client)
{
    private static StrengthenSys Strength => StrengthenSys.Instance;

    [Fact]
    public void The_features_are_rated_and_lead_to_their_windows()
    {
        Enter("adept");
        Open(TarvoWindowEnum.strengthen_ui_window);
        Assert.Equal("Level 30 to 39", TextOf("lv"));
        Assert.Equal(("Level 90 to 99", "Level 100"), (Strength.QuJian(99), Strength.QuJian(100)));
        Assert.Equal(5, Strength.GetOpenRightFixItem().Count(row => Strength.GetRightFixPingfen(row.ID.right, out var share) != "" && share > 0));
        var first = Strength.GetOpenRightFixItem()[0];
        Assert.Equal(first.text, TextOf("right_fix_0/title"));
        Press("right_fix_0/right1btn");
        Until(() =>
            TarvoWindowMgr.Instance!.GetCurWindowRoot()?.m_currentWindowEnum.ToString() == TableLoader.Instance.Find<tarvo_resource.ResOpenNewFunctionAdvance>(first.openfunctionadvandedID)!.window);
        Press("back_btn");
        Press("menu_1");
        Press("item_1");
        Assert.Equal("Strengthen it", TextOf("right_0/title"));
        Press("right_0/btn");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.qianghua_ui_window));
    }

    [Fact]
    public void It_begins_with_something_that_can_be_done()
    {
        Enter("new");
        foreach (var level in (int[])[2, 8, 15, 35, 60])
        {
            Gm($"level {level}");
            Until(() => CAccMgr.Instance.Level == level);
            Settle();
            Open(TarvoWindowEnum.strengthen_ui_window);
            Assert.True(Strength.CheckItemRedPoint(Strength.GetOpenRightFixItem()[0].ID.right), $"At level {level}: {TextOf("right_fix_0/title")}");
            Press("back_btn");
        }
    }

    [Fact]
    public void A_way_that_leads_back_to_an_open_page_brings_it_to_the_front()
    {
        Enter("adept");
        Open(TarvoWindowEnum.packsack_main_ui_window);
        Open(TarvoWindowEnum.strengthen_ui_window);
        Assert.True(OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId((int)EnumFunctionID.EquipSystem));
        Settle();
        Assert.Equal(TarvoWindowEnum.packsack_main_ui_window, TarvoWindowMgr.Instance!.GetCurWindowRoot()?.m_currentWindowEnum);
        Press(Key.Escape);
        Assert.Equal(TarvoWindowEnum.strengthen_ui_window, TarvoWindowMgr.Instance.GetCurWindowRoot()?.m_currentWindowEnum);
    }

    [Fact]
    public void A_grade_is_paid_by_a_click()
    {
        Enter("adept");
        Open(TarvoWindowEnum.strengthen_ui_window);
        Until(() => Strength.m_grade_list is [1, ..]);
        Settle();
        var gold = PackSys.Instance.GetMoney();
        Press("reward_1");
        Until(() => Strength.m_grade_list is [2, ..] && PackSys.Instance.GetMoney() > gold);
        Until(() => Showing("grade_1/normal/hook") != null);
    }

    [Theory]
    [InlineData(0, 0, "Weak", 0)]
    [InlineData(399, 1000, "Weak", 0.399)]
    [InlineData(400, 1000, "Fair", 0.4)]
    [InlineData(1000, 1000, "Very good", 1)]
    [InlineData(1300, 1000, "Outstanding", 1.3)]
    public void A_score_is_rated_by_its_share_of_the_reference(int score, int reference, string word, double share)
    {
        Assert.Equal(word, Strength.RightFixPingfen(score, reference, out var percent));
        Assert.Equal(share, percent);
    }
}
