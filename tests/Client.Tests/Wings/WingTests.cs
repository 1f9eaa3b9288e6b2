namespace Client.Tests;

public sealed class WingTests(ClientFixture client) : TownTests(client)
{
    private static WingSys Wings => WingSys.Instance;

    [Fact]
    public void Wings_are_unlocked_worn_and_raised()
    {
        Enter("veteran");
        Until(() => WingsOf(Hero) != null);
        Gm("item 427102 10");
        Open(TarvoWindowEnum.chibang_ui_window);
        Press("btn_unlock");
        Until(() => Showing("btn_done") != null);
        Press("wingshow_ui_window/btn_wear");
        Until(() => Wings.curWearWingID == 20101 && Showing("btn_done") == null);
        Press("btn_go_on");
        Press("btn_raise");
        Until(() => Wings.GetWingByType(2)!.m_star == 2);
        var feathers = PackSys.Instance.GetSPItemCountByID(427010);

        SignOut();
        EnterAgain("veteran");
        Until(() => WingsOf(Hero) != null);
        Assert.Equal((20102, feathers), (Wings.curWearWingID, PackSys.Instance.GetSPItemCountByID(427010)));
        Open(TarvoWindowEnum.chibang_ui_window);
        Press("btn_off");
        Until(() => WingsOf(Hero) == null && Wings.JihuoGreaterWingID == 10302);
    }

    [Fact]
    public void A_soul_grows_and_its_skill_is_worn()
    {
        Enter("veteran");
        Open(TarvoWindowEnum.WingSoul_ui_window);
        Press("tap3");
        Until(() => WingSoulSys.Instance.GetActiveWingSoulData(1).Count == 2);
        Settle();
        Assert.Equal(0.585f, Showing("gauge")!.LocalScale.X, 0.01f);
        Press("dingxiangBtn");
        Press("skill3");
        Press("btn_max");
        Assert.Equal("100%", TextOf("bg2/num"));
        Press("btn_qianghua");
        Until(() => Showing("Btn") != null);
        Press("Btn");
        Assert.True(WingSoulSys.Instance.GetWingSoulDataByIdType(1)![2].attr_level is [0, 0, > 0, 0, 0]);
        Until(() => Showing("Btn") == null);

        Press("btn_detail");
        Assert.Equal("First soul", TextOf("attributeTip/scorr_root/scorr"));
        Press("attrCloseBg");
        Press("btn_change");
        Press("btn_unlock");
        Until(() => Showing("btn_zhuangpei") != null);
        Press("btn_zhuangpei");
        Until(() => WingSoulSys.Instance.m_wingSoulSkill is { wing_id: 1, skill_id: 1 });
        Press("sKill2");
        Assert.Equal("Opens with Attack at level 5", TextOf("lab_unlock"));
    }

    [Fact]
    public void A_player_in_sight_is_seen_to_change_his_wings_and_his_mount()
    {
        Enter("new");
        var id = _world.Server.Stage(Server.StagedHero.Veteran, "Lu Bu");
        using Peer other = new(_world.Server, "Lu Bu") { Id = id };
        var at = Hero!.viewComponent.srvPosition;
        other.Enter(MapMgr.Instance.CurrentMapID, at.x + 200, at.z);
        PlayerActor? Figure() => ActorManager.Instance.GetActorByID(other.Id) as PlayerActor;
        Until(() => WingsOf(Figure()) != null);
        var before = WingsOf(Figure());
        other.Do(CS_CMD.CS_LOGIC_CMD_WEAR_WING_ID, new() { wareWingId = new() { ware_id = 1, ware_grade = 1 } });
        other.Do(CS_CMD.CS_LOGIC_CMD_MOUNT_UP, new() { mountUp = new() { mountid = 103 } });
        Until(() => WingsOf(Figure()) is { } now && now != before && Figure()!.mountComponent.IsRide);
        other.Do(CS_CMD.CS_LOGIC_CMD_WEAR_WING_ID, new() { wareWingId = new() });
        other.Do(CS_CMD.CS_LOGIC_CMD_MOUNT_DOWN);
        Until(() => WingsOf(Figure()) == null && !Figure()!.mountComponent.IsRide);
    }

    private static Node? WingsOf(SceneActor? actor) => actor?.GetActorComponent<ActorWingComponent>()?.CurWingTrans;
}
