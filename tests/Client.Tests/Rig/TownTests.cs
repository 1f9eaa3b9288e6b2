using System.Runtime.CompilerServices;
using Server;

namespace Client.Tests;

/// <summary>The base of tests that play in the town, with the real scenes and a real server.</summary>
public abstract class TownTests : IDisposable
{
    protected readonly ClientFixture _client;
    protected TestWorld _world;

    private readonly ISceneSource? _scenes = Scenes.Source;

    protected TownTests(ClientFixture client)
    {
        (_client, _world) = (client, new(client));
        Scenes.Source = new BuiltInScenes(new SceneFiles(Path.Combine(Folders.Package, "Scenes")));
    }

    protected static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    protected static bool IsInTown =>
        Hero != null && HandleLoadingWindow.m_loadingOver && GameStateMgr.Instance.GetCurStateType() == EGameStateType.MainCityState;

    /// <summary>A question has only just come up, and can't be answered yet.</summary>
    private static bool IsAskedAfresh =>
        Array.Exists(OpenWindows(), static window => QuestionSys.Instance.Shown(window.m_currentWindowEnum) is { IsFresh: true });

    public virtual void Dispose()
    {
        // To the next test, a key that went down here would still do so.
        RawInput.Current = new();
        try
        {
            SignOut();
            Assert.False(TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.choujiang_ui_window), "The wheel lies over the login screen.");
        }
        finally
        {
            Scenes.Source = _scenes;
            _world.Dispose();
            GC.SuppressFinalize(this);
        }
        Logged.Check();
    }

    /// <inheritdoc cref="Logged.Expect"/>
    protected static void Expect(params string[] pieces) => Logged.Expect(pieces);

    /// <summary>The open windows, the topmost first.</summary>
    protected static WindowRoot[] OpenWindows() =>
        [.. TarvoWindowMgr.Instance!.GetOpenedWindowLs().Where(window => window.m_open).OrderByDescending(window => window.m_cameraStruct?.m_depth)];

    /// <summary>A node that shows in an open window, by its name or the end of its path: "row_1/btn_buy".</summary>
    protected static Node? Showing(string path) => AllShowing(path).FirstOrDefault();

    /// <summary>What the label on or below such a node says.</summary>
    protected static string TextOf(string path) =>
        AllShowing(path).Select(node => node.GetBelow<Label>()).FirstOrDefault(label => label != null)?.Text
        ?? throw new InvalidOperationException($"No text shows at {path}.");

    /// <summary>The node and all below it that are switched on.</summary>
    protected static IEnumerable<Node> Below(Node node) => node.OwnActive ? node.Children.SelectMany(Below).Prepend(node) : [];

    protected static string PathOf(Node node) => node.Parent is { } parent && node.Get<WindowRoot>() == null ? $"{PathOf(parent)}/{node.Name}" : node.Name;

    /// <inheritdoc cref="ClientFixture.Until"/>
    protected void Until(Func<bool> condition, double gameSeconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        try
        {
            _client.Until(condition, gameSeconds, what);
        }
        catch (Xunit.Sdk.FailException failure)
        {
            Assert.Fail($"{failure.Message.TrimEnd()}\nHero: {Hero?.ActiveState?.GetType().Name} at {Hero?.viewComponent.position} with {Hero?.attributeComponent.HPRatio:P0}"
                + $" on map {MapMgr.Instance?.CurrentMapID}. Last tip: {HandleErrTipsWindow.m_contentStr}\nOpen: {string.Join(", ", OpenWindows().Select(window => window.m_windowName))}");
        }
    }

    /// <inheritdoc cref="ClientFixture.Skip"/>
    protected void Skip(TimeSpan time) => _client.Skip(time);

    /// <summary>Lets tweens end and answers come.</summary>
    protected void Settle() => _client.Frames(10, 0.05);

    /// <summary>Sends a GM command, like "level 30", and gives the answer. It fails when the server refuses.</summary>
    protected string Gm(string line)
    {
        (bool IsDone, string Text)? answer = null;
        GmCommands.Send(line, (isDone, text) => answer = (isDone, text));
        Until(() => answer != null);
        Assert.True(answer!.Value.IsDone, $"{line}: {answer.Value.Text}");
        _client.Frames(2);
        return answer.Value.Text;
    }

    /// <summary>Opens a window as the tour does.</summary>
    protected WindowRoot Open(TarvoWindowEnum window, int state = 0) => Open(window.ToString(), state);

    protected WindowRoot Open(string window, int state = 0)
    {
        var stop = Tour.Find(window, state) ?? throw new InvalidOperationException($"No window is called {window}.");
        stop.Show(state);
        Until(() => stop.Shown != null, 5);
        Settle();
        return stop.Shown!;
    }

    /// <summary>Waits until the button shows, and clicks it.</summary>
    protected void Press(string path)
    {
        Until(() => Showing(path) != null && !IsAskedAfresh, 5, $"{path} shows");
        Press(Showing(path)!);
    }

    protected void Press(Node button)
    {
        Until(() => !IsAskedAfresh);
        var targets = button.Components.OfType<IPointerTarget>().ToList();
        targets.ForEach(target => target.OnPress(true));
        targets.ForEach(target => target.OnPress(false));
        EventCamera.Click(button);
        Settle();
    }

    protected void Press(Key key)
    {
        Until(() => !IsAskedAfresh);
        foreach (var isHeld in (bool[])[true, false])
        {
            RawInput.Current.Set(key, isHeld);
            _client.Frames();
            RawInput.Current.BeginFrame();
        }
        Settle();
    }

    /// <summary>Takes a fresh staged hero to the town: "new", "adept" or "veteran". That is also the name of his account.</summary>
    protected void Enter(string hero)
    {
        _world.Server.Stage(StagedHero.Find(hero)!, hero);
        EnterAgain(hero);
        Until(() => IsInTown && Hero!.m_IsActive && Hero.StateType == ActorStateType.Idle);
    }

    /// <summary>Makes a hero and takes him to the town.</summary>
    protected void Enter(string account, string name, int zone = Zones.Newest)
    {
        using (Peer maker = new(_world.Server, account, zone))
        {
            maker.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero(name));
        }
        EnterAgain(account, zone);
        Await(Event.EnterMainCityAfterLogin);
    }

    /// <summary>Signs in at the login screen and presses the button that leads into the game.</summary>
    protected void EnterAgain(string account, int zone = Zones.Newest)
    {
        EventSys.Instance.AddEvent(Event.PlayerLogin, account, QVSDKParam.m_strDebug);
        Await(Event.PlayerLoginSuc);
        EventSys.Instance.AddEventNow(Event.OnSelectServer, zone, CNetSys.Instance.GetServerPageID(zone));
        EventSys.Instance.AddEventNow(Event.PlayerLoginToSvr);
    }

    protected void SignOut()
    {
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
    }

    protected void Await(EEventType type)
    {
        var isTold = false;
        Action tell = () => isTold = true;
        EventSys.Instance.AddHandler(type, tell);
        Until(() => isTold);
        EventSys.Instance.RemoveHandleByEventType(type, tell);
    }

    private static IEnumerable<Node> AllShowing(string path) => OpenWindows().SelectMany(window => Below(window.Node))
        .Where(node => node.Name == path || (path.Contains('/') && ("/" + PathOf(node)).EndsWith("/" + path, StringComparison.Ordinal)));
}
