namespace Client.Tests;

public sealed class TitleTests(ClientFixture client) : TownTests(client)
{
    private const int Wanderer = 428001, Captain = 428002, Guest = 428021, Wedding = 428023;

    private static CPlayerTitleSys Titles => CPlayerTitleSys.Instance;

    [Fact]
    public void A_title_is_won_worn_and_hidden_and_a_rank_climbed()
    {
        Enter("adept");
        Gm("item 100000 5000");
        Open(TarvoWindowEnum.packsack_main_ui_window, 2);
        Press("step3");
        Press("btn_enter");
        Press("titleItem_1");
        Press("btn_activate");
        Press("btn_equip");
        Until(() => Titles.CurEquipID == Captain);
        Assert.Equal([Wanderer, Captain, 428003, 428004], Titles.GetSortedTitleIDList(CPlayerTitleSys.ModeType.Rank));
        Press("btn_hide");
        Until(() => Hero!.attributeComponent.titleId == -1);
        Press("btn_back");
        Press("step6");
        Press("btn_rise");
        Until(() => Showing("touxian_upgrade_ui_window") != null);
        Press(Key.Escape);
        Assert.Equal("Squad Leader", TextOf("next/name"));
        Gm($"item 100000 -{PackSys.Instance.GetMoney()}");
        Press("btn_rise");
        Until(() => TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.exchange_ui_window));

        SignOut();
        EnterAgain("adept");
        Until(() => IsInTown && Titles.CurEquipID != 0);
        Assert.Equal((Captain, true, 1), (Titles.CurEquipID, Titles.m_hideShowTitle, Titles.CurTouxianID));
    }

    [Fact]
    public void A_title_that_has_run_out_comes_off_and_counts_no_longer()
    {
        Enter("new");
        Gm("item 428911");
        Open(TarvoWindowEnum.title_ui_window);
        Press("6_modeTab");
        Assert.Equal(6, Enumerable.Range(0, 30).Count(i => Showing($"title_item_{i}") != null));
        Press("btn_equip");
        Until(() => Titles.CurEquipID == Guest);
        Press(Key.Escape);
        Skip(TimeSpan.FromDays(30));
        Until(() => Titles.m_isOutTime);
        Assert.Equal((0, 0), (Titles.CurEquipID, Titles.GetAllTitleAttr().m_score));
    }

    [Fact]
    public void A_title_that_costs_gold_asks_first()
    {
        const int OpenHand = 428018, Price = 200_000;
        Enter("new");
        Gm($"item 100000 {Price}");
        var gold = PackSys.Instance.GetMoney();
        Open(TarvoWindowEnum.title_ui_window);
        Press("5_modeTab");
        foreach (var (answer, paid) in (ReadOnlySpan<(string, int)>)[("NoBtn", 0), ("YesBtn", Price)])
        {
            Press("btn_active");
            Press(answer);
            Until(() => Titles.GetTitleDataByID(OpenHand)!.m_isGet == paid > 0);
            Assert.Equal(gold - paid, PackSys.Instance.GetMoney());
        }
    }

    [Fact]
    public void Another_players_plate_follows_his_title_and_names_his_own_partner()
    {
        Enter("new");
        var id = _world.Server.Stage(Server.StagedHero.New, "Diao Chan");
        using Peer other = new(_world.Server, "Diao Chan") { Id = id };
        other.Enter(MapMgr.Instance.CurrentMapID, Hero!.viewComponent.srvPosition.x + 200, Hero.viewComponent.srvPosition.z);
        ActorAttributeComponent? Seen() => (ActorManager.Instance.GetActorByID(other.Id) as SceneActor)?.attributeComponent;

        Until(() => Seen() != null);
        other.Gm($"title {Wedding}");
        other.Do(CS_CMD.CS_LOGIC_CMD_TITLE_SET, new() { titleSetReq = new() { id = Wedding } });
        Until(() => Seen()!.titleId == Wedding);
        other.Do(CS_CMD.CS_LOGIC_CMD_TITLE_HIDE, new() { titleHideReq = new() { hide = 1 } });
        Until(() => Seen()!.titleId == -1);

        Open(TarvoWindowEnum.title_enter_ui_window);
        Titles.ShowOrHideChengHaoTitle(Showing("title_root"), Wedding, 0);
        Assert.Equal("True Love", TextOf("title_root/label"));
        CPlayerTitleSys.SetTitle(Showing("title_root"), CPlayerTitleSys.GetResChengHaoByID(Wedding), 153, false, true, -1, "Lu Bu");
        Assert.Equal("True Love Lu Bu", TextOf("title_root/label"));
    }
}
