namespace Client.Tests;

public sealed class MapWindowTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void The_map_sends_the_hero_to_whom_he_wants_to_see()
    {
        const int Granny = 430901;
        Enter("Liu Bei", "Xuande");
        var granny = SceneSys.Instance.propManager!.GetSceneTableData(Granny)!.viewComponent.position;
        Assert.Equal(new(granny.X, granny.Z, 0), PrimaryMiniMapModule.PointOf(112, granny));

        var map = TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.map_ui_window, true, animated: false)!;
        var line = map.GetTrans("TabItem" + Granny, true)!;
        Assert.Equal("Granny Bao", line.Find("label")!.Get<Label>()!.Text);
        WindowRoot.m_lastClickTime = 0;
        line.Get<ButtonMessage>()!.OnClick();
        Until(() => TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.task_npc_ui_window));
        Assert.False(map.m_open);
        Assert.InRange(Vector3.Distance(Hero!.viewComponent.position, granny), 0, 4);
    }

    [Fact]
    public void A_team_mate_is_in_one_place_on_the_map()
    {
        Enter("adept");
        Gm("residents 1");
        Gm("team 1");
        var mate = TeamSys.Instance.TeamInfo!.members.Find(member => member.rid != CAccMgr.Instance.RID)!.rid;
        Open(TarvoWindowEnum.map_ui_window);
        // One mark as a player in sight, one as a member of the team. He comes over, and stands still.
        float Apart() => Below(Showing("map_ui_window/animation_ui_root/land/map")!).Where(node => node.Name.EndsWith($"_{mate}"))
            .Select(mark => mark.LocalPosition).ToArray() is [var one, var other] ? Vector3.Distance(one, other) : float.NaN;
        for (var i = 0; i < 100; i++)
        {
            _client.Frames(5, 0.02);
            Assert.InRange(Apart(), 0, 5);
        }
        Assert.Equal(0, Apart());
    }
}
