namespace Client.Tests;

public sealed class FirstStepsTests(ClientFixture client) : TownTests(client)
{
    private static bool IsShown => TarvoWindowMgr.Instance!.GetWindowRoot(TarvoWindowEnum.primary_ui_window)!.GetTrans("first_steps")!.OwnActive;

    [Fact]
    public void The_card_comes_to_newcomers_and_to_the_one_who_asks_for_it()
    {
        Settings.Set("first_steps", 0);
        LogUIMgr.IsAutoTest = false;
        Enter("adept");
        Assert.False(IsShown);
        Press("allFunction");
        Press("btn_first_steps");
        Gm("map 113");
        Until(() => IsInTown && MapMgr.Instance.CurrentMapID == 113);
        Assert.True(IsShown);
        SignOut();
        Enter("veteran");
        Assert.False(IsShown);
        SignOut();
        Enter("new");
        Assert.True(IsShown);
    }
}
