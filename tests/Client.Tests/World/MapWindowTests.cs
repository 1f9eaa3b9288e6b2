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
}
