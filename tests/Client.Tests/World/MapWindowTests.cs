using System.Numerics;
using Engine;

namespace Client.Tests;

public sealed class MapWindowTests(ClientFixture client) : TownTests(client)
{
    [Fact]
    public void TheMapSendsTheHeroToWhomHeWantsToSee()
    {
        const int Merchant = 1002;
        Enter("Liu Bei", "Xuande");
        var merchant = SceneSys.Instance.propManager!.GetSceneTableData(Merchant)!.viewComponent.position;
        Assert.Equal(new(merchant.X, merchant.Z, 0), PrimaryMiniMapModule.PointOf(112, merchant));

        var map = TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.map_ui_window, true, animated: false)!;
        var line = map.GetTrans("TabItem" + Merchant, true)!;
        Assert.Equal("Merchant Qian", line.Find("label")!.Get<Label>()!.Text);
        WindowRoot.m_lastClickTime = 0;
        line.Get<ButtonMessage>()!.OnClick();
        Until(() => TarvoWindowMgr.Instance.CheckWindowOpen(TarvoWindowEnum.task_npc_ui_window));
        Assert.False(map.m_open);
        Assert.InRange(Vector3.Distance(Hero!.viewComponent.position, merchant), 0, 4);
    }
}
