using System.Diagnostics;
using Engine;
using tarvo;

namespace Client.Tests;

public sealed class CityTests : IDisposable
{
    private readonly ClientFixture _client;
    private readonly TestWorld _world;

    public CityTests(ClientFixture client) => (_client, _world) = (client, new(client));

    private static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    public void Dispose()
    {
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_LoginOut);
        Play(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
        _world.Dispose();
    }

    [Fact]
    public void HeroEntersTheTownAndMeetsItsPeople()
    {
        Enter("Liu Bei", "Xuande");
        Assert.Equal((112, enPworldMapType.enPworldMapType_MainCity), (MapMgr.Instance.CurrentMapID, MapMgr.Instance.CurrentMapType));
        Assert.Equal("zhucheng", Scenes.Active.Name);
        Assert.NotNull(SceneSys.Instance.propManager!.GetSceneTableData(1002));
    }

    /// <summary>Runs frames as long as they really take, since the network has its own pace.</summary>
    private void Play(Func<bool> condition)
    {
        var clock = Stopwatch.StartNew();
        var last = 0d;
        while (!condition())
        {
            var now = clock.Elapsed.TotalSeconds;
            Assert.True(now < 30, $"It never came to it. {Trouble.Current?.Message}");
            _client.Frames(1, now - last);
            last = now;
            Thread.Sleep(1);
        }
    }

    private void Enter(string account, string name)
    {
        using (Peer maker = new(_world.Server, account))
        {
            maker.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero(name));
        }
        var isThere = false;
        EventSysCallBack arrived = (_, _, _) => isThere = true;
        EventSys.Instance.AddHandler(EEventType.EnterMainCityAfterLogin, arrived);
        EventSys.Instance.AddEventNow(EEventType.PlayerLogin, account, QVSDKParam.m_strDebug);
        Play(() => LoginAuthSys.Instance.asMgr.Chosen != null);
        EventSys.Instance.AddEventNow(EEventType.PlayerLoginToSvr);
        Play(() => isThere && Hero != null);
        EventSys.Instance.RemoveHandleByEventType(EEventType.EnterMainCityAfterLogin, arrived);
    }
}
