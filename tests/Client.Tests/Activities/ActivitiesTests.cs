namespace Client.Tests;

public sealed class ActivitiesTests(ClientFixture client) : TownTests(client)
{
    private const int Coin = 100001;

    private static long Coins => PackSys.Instance.GetItemByID(Coin).num;

    [Fact]
    public void The_calendar_leads_to_the_tree_whose_shakes_open_a_box()
    {
        Enter("adept");
        Gm("activity 440001 3");
        Press("sysBtnRoot/daily");
        Until(() => Showing("btn_goahead") != null);
        Assert.True(DailySys.Instance.GetData().Count(status => status.m_state == DailyStateType.DST_CanGoahead) >= 6);
        DailySys.Instance.OnItemClick(DailySys.Instance.GetDailyStatusById(440003)!.m_res);
        Until(() => Showing("btn_once") != null && CGoldTreeSys.Instance.getShakeTime() > 0);
        Settle();
        var gold = PackSys.Instance.GetMoney();
        Press("btn_once");
        Until(() => PackSys.Instance.GetMoney() > gold && DailySys.Instance.ShowDailyBtnRedPoint());

        DailySys.Instance.SendReceiveActiveReward(1);
        Until(() => Showing("doubleBtn") != null);
        Press("doubleBtn");
        Until(() => Coins == 40 && !DailySys.Instance.ShowDailyBtnRedPoint());
    }

    [Fact]
    public void The_seal_grows_and_a_locked_attribute_outlasts_a_roll()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.yuxi_tujian_ui_window);
        Until(() => TextOf("seal_name") != "");
        Press("btn_step");
        Until(() => DailySys.Instance.yuxiInfo!.yuxiInto > 0);
        Press("btn_gift");
        Until(() => DailySys.Instance.yuxiInfo!.rewardRising == 2);
        Press("btn_spirits");
        Until(() => Showing("line2/lock") != null);
        var before = DailySys.Instance.m_jingpoInfo[0].shuxing;
        Press("line2/lock");
        Until(() => before[1].@lock);
        Press("btn_roll");
        Until(() => Showing("btn_keep") != null);
        Press("btn_keep");
        Until(() => DailySys.Instance.m_jingpoInfo[0].shuxing != before);
        Assert.Equivalent(before[1], DailySys.Instance.m_jingpoInfo[0].shuxing[1]);
    }

    [Fact]
    public void A_seed_is_sent_and_grabbed_from_the_banner()
    {
        Enter("adept");
        var diamonds = PackSys.Instance.GetDiamond();
        Gm("seed");
        Open(TarvoWindowEnum.hongbao_special_ui_window);
        Until(() => Showing("btn_give") != null);
        Press("btn_give");
        Until(() => Showing("btn_send") != null);
        Press("btn_send");
        Until(() => Showing("normal_hongbao/btn_bg") != null && Showing("none") != null);
        Press("normal_hongbao/btn_bg");
        Until(() => Showing("mine") != null);
        Assert.Equal($"Your share:\n{PackSys.Instance.GetDiamond() - diamonds} diamonds", TextOf("mine"));
    }

    [Fact]
    public void The_bag_goes_on_after_an_envelope_also_when_it_is_refused()
    {
        Enter("adept");
        Open(TarvoWindowEnum.envelope_ui_window);
        Settle();
        Press("btn_grab");
        Until(() => Showing("frame/cell") != null);
        HongbaoSys.Instance.SendQiangHongbao(HongbaoSys.Instance.DelayDisplayLoad);
        Settle();
        var coins = Coins;
        Gm($"item {Coin} 5");
        Until(() => Coins == coins + 5);
    }
}
