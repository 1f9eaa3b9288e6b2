using Engine;
using tarvo;

namespace Client.Tests;

/// <summary>What must hold once the hero stands in a town, and when he leaves it.</summary>
public sealed class ArrivalTests(ClientFixture client) : TownTests(client)
{
    private static bool IsOpen(TarvoWindowEnum window) => TarvoWindowMgr.Instance!.CheckWindowOpen(window);

    [Fact]
    public void DeadHeroSetsOutOnHisFeetAndTheCacheIsLeftBehind()
    {
        Arrive();
        Assert.True(DamageState.m_hitAnimation!.Evaluate(0.5f) > 0.9f);
        var cache = ResourceManager.Instance.GetResourceCache()!;
        cache.Add("of the town", new TextAsset("note", []));
        var states = Hero!.ActiveStateMachine!;
        states.SetState(states.GetState(ActorStateType.Dead), null);

        MapMgr.Instance.GoToMap(11301, null);
        Assert.Equal(ActorStateType.Idle, Hero.StateType);
        _client.Until(() => Scenes.Active.Name == "yewai" && Hero != null && HandleLoadingWindow.m_loadingOver);
        Assert.False(cache.Contains("of the town"));
    }

    [Fact]
    public void NotchOfTheWheelIsOneMetre()
    {
        Arrive();
        var before = FollowCamera.m_OriginDistanceToTarget;
        RawInput.Current.Wheel = 1;
        _client.Frames(1);
        RawInput.Current.BeginFrame();
        Assert.Equal(before - 1, FollowCamera.m_OriginDistanceToTarget, 0.01f);
    }

    [Fact]
    public void BackKeyLeavesTheQuestionAboutALostConnectionAlone()
    {
        Arrive();
        var windows = TarvoWindowMgr.Instance!;
        var wantsOut = false;
        windows.SetWindowStatus(TarvoWindowEnum.reconnect_ui_window, true, 1);
        _client.Frames(10, 0.05);
        RightBtn.Instance.HandleRightBtn(() => wantsOut = true);
        Assert.True(IsOpen(TarvoWindowEnum.reconnect_ui_window));
        Assert.False(wantsOut);
        windows.SetWindowStatus(TarvoWindowEnum.reconnect_ui_window, false);
    }

    [Fact]
    public void NamesOfOthersAreNeverTags() =>
        Assert.Equal("(ff0000)Red", new ScenePlayerData(new UnitDetailInfo { model = new() { name = "[ff0000]Red" } }).m_name);

    private void Arrive()
    {
        Enter("Liu Bei", "Xuande");
        _client.Until(() => Hero is { m_IsActive: true, StateType: ActorStateType.Idle } && MapMgr.Instance.CanSendMapReq && HandleLoadingWindow.m_loadingOver);
    }
}
