namespace Client.Tests;

public sealed class SettingsTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void Switches_work_at_once_in_both_directions_and_are_stored()
    {
        Enter("new");
        PortraitSys.Instance.ShowPortraitSettingWindow(true);
        static (bool, int) Stored() => (AudioSys.Instance.IsMusicMute, Settings.GetInt("key_MusicMute"));
        Press("musicBtn");
        Assert.Equal((true, 1), Stored());
        Press("musicBtn");
        Assert.Equal((false, 0), Stored());

        var people = QualitySys.Instance.CurPeopleShowNumLevel;
        Press("gears");
        Assert.Equal(0, Settings.GetInt("ScreenShowNumLevel", -1));
        Press(people == 0 ? "gears" : $"gears{people + 1}");
    }

    [Fact]
    public void A_code_is_redeemed_and_a_name_is_sent_as_it_was_typed()
    {
        Enter("new");
        PortraitSys.Instance.ShowPortraitSettingWindow(true);
        Press("btn_libao");
        Settle();
        Showing("input")!.Get<TextField>()!.Value = "silkroad";
        Press("btn_ok");
        Until(() => PackSys.Instance.GetItemByID(428900).num == 3 && HandleErrorWindow.m_isOpen);
        Press("OKBtn");
        Press("buttonClose");

        var diamonds = PackSys.Instance.GetDiamond();
        PortraitSys.Instance.ChangeName();
        Settle();
        Assert.NotEmpty(Showing("input_name")!.Get<TextField>()!.Value);
        Showing("input_name")!.Get<TextField>()!.Value = "ZhaoYun";
        Press("surebtn1");
        Press("YesBtn");
        Until(() => CAccMgr.Instance.Name == "ZhaoYun");
        Assert.Equal(diamonds - 100, PackSys.Instance.GetDiamond());
    }

    [Fact]
    public void A_hero_who_is_stuck_is_put_back()
    {
        Enter("new");
        Hero!.viewComponent.position += new System.Numerics.Vector3(6, 0, 6);
        var stuck = Hero.viewComponent.position;
        PortraitSys.Instance.ShowPortraitSettingWindow(true);
        Press("btn_tuolikasi");
        Until(() => IsInTown && Showing("set_ui_window") == null);
        Assert.True(System.Numerics.Vector3.Distance(stuck, Hero!.viewComponent.position) > 2);
    }
}
