using System.Runtime.CompilerServices;
using Client.Tests;

[assembly: AssemblyFixture(typeof(ClientFixture))]
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: ClientTest]

namespace Client.Tests;

/// <summary>
/// One client without a window for the whole run, as its systems are single instances. It stands at the login screen when the first test
/// begins; a test that changes more than its own things puts them back.
/// </summary>
public sealed class ClientFixture : IDisposable
{
    private const double FrameLength = 1 / 60d;

    public ClientFixture()
    {
        DataFolder = Directory.CreateTempSubdirectory("client-tests").FullName;
        Folders.Set(Path.Combine(Repository(), "build", "content"), DataFolder);
        Clock.Calendar = Time;
        Background.IsAtOnce = true;
        NavMesh.KeepsGrids = true;
        SceneFiles.KeepsFiles = true;
        AssetLibrary.RoomForUnused = 600 << 20;
        Browser.StandIn = Pages.Add;
        Dice.Shared.Seed(1);
        LogUIMgr.IsAutoTest = true;
        Log.Written += Logged.Add;
        GameStart.Begin();
        // Empty ones: most tests pass the login screen, and few look at it.
        Scenes.Source = new BuiltInScenes(null);
        Until(() => GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState && GameRoot.Instance!.LoadThread.CheckLoadSystemDone());
    }

    /// <summary>What moves before the client in each frame: the server, and the lines to it.</summary>
    public event Action? Stepping;

    public string DataFolder { get; }

    public MadeUpTime Time { get; } = new();

    /// <summary>What the browser was asked to show.</summary>
    public List<Uri> Pages { get; } = [];

    /// <summary>Starts the systems that otherwise start when a hero enters the world.</summary>
    public void StartAllSystems()
    {
        if (!GameRoot.Instance!.m_initSysDone)
        {
            GameRoot.Instance.StartInitNeedSys(null);
            Until(() => GameRoot.Instance.m_initSysDone);
            LoadingState.m_loadSceneComplete = true;
            Until(() => HandleLoadingWindow.m_loadingOver);
        }
    }

    /// <summary>Runs frames of the given length in seconds.</summary>
    public void Frames(int count = 1, double seconds = FrameLength)
    {
        for (var i = 0; i < count; i++)
        {
            Time.Now += TimeSpan.FromSeconds(seconds);
            Stepping?.Invoke();
            GameLoop.Tick(seconds);
            Sounds.Update((float)seconds);
        }
    }

    /// <summary>Runs frames until something is so, and fails when that takes more seconds of the game.</summary>
    public void Until(Func<bool> condition, double gameSeconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var left = gameSeconds; !condition(); left -= FrameLength)
        {
            if (left <= 0)
            {
                Assert.Fail($"Not within {gameSeconds} s: {what}\n{Trouble.Current?.Message}\n{string.Join('\n', Logged.Take(LogLevel.Warning).TakeLast(10))}");
            }
            Frames();
        }
    }

    /// <summary>Jumps: calendars and timers of client and server move on, but nobody walks or fights meanwhile.</summary>
    public void Skip(TimeSpan time)
    {
        // What is on its way arrives first, or it would be late.
        Frames(4);
        var running = PlayClock.RealTime;
        Frames(1, time.TotalSeconds);
        // With days in it, it would be too coarse to count frames.
        PlayClock.RealTime = Math.Min(PlayClock.RealTime, running + 600);
        Frames(4);
    }

    private static string Repository()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Tarvo.slnx")))
        {
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the tests run outside the repository");
        }
        return folder;
    }

    public void Dispose()
    {
        Scenes.Find("_GameRoot")?.DestroyNow();
        Directory.Delete(DataFolder, recursive: true);
    }
}
