using System.Diagnostics;
using Engine;
using tarvo;

namespace Client.Tests;

/// <summary>The base of tests that play in the town, with the real scenes and a real server.</summary>
public abstract class TownTests : IDisposable
{
    protected readonly ClientFixture _client;
    protected readonly TestWorld _world;

    private readonly ISceneSource? _scenes = Scenes.Source;

    protected TownTests(ClientFixture client)
    {
        (_client, _world) = (client, new(client));
        Scenes.Source = new BuiltInScenes(new SceneFiles(Path.Combine(Folders.Package, "Scenes")));
    }

    protected static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    public void Dispose()
    {
        SignOut();
        Scenes.Source = _scenes;
        _world.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs frames as long as they really take, since the network has its own pace.</summary>
    protected void Play(Func<bool> condition)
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

    /// <summary>Makes a hero and takes him to the town.</summary>
    protected void Enter(string account, string name, int zone = 1)
    {
        using (Peer maker = new(_world.Server, account, zone))
        {
            maker.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero(name));
        }
        EnterAgain(account, zone);
        Await(EEventType.EnterMainCityAfterLogin);
    }

    /// <summary>Signs in at the login screen and presses the button that leads into the game.</summary>
    protected void EnterAgain(string account, int zone = 1)
    {
        // As the login screen does.
        CNetSys.Instance.NetStateConnect.m_isForceOut = false;
        EventSys.Instance.AddEvent(EEventType.PlayerLogin, account, QVSDKParam.m_strDebug);
        Await(EEventType.PlayerLoginSuc);
        EventSys.Instance.AddEventNow(EEventType.OnSelectServer, zone, 1);
        EventSys.Instance.AddEventNow(EEventType.PlayerLoginToSvr);
    }

    protected void SignOut()
    {
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_LoginOut);
        Play(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
    }

    protected void Await(EEventType type)
    {
        var isTold = false;
        EventSysCallBack tell = (_, _, _) => isTold = true;
        EventSys.Instance.AddHandler(type, tell);
        Play(() => isTold);
        EventSys.Instance.RemoveHandleByEventType(type, tell);
    }
}
