using Client.Tests;
using Engine;

[assembly: AssemblyFixture(typeof(ClientFixture))]
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: OnMainThread]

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
        GameStart.Begin();
        // Empty ones: most tests pass the login screen, and few look at it.
        Scenes.Source = new BuiltInScenes(null);
        Until(() => GameStateMgr.Instance?.GetCurStateType() == EGameStateType.LoginState && GameRoot.Instance!.LoadThread.CheckLoadSystemDone());
    }

    public string DataFolder { get; }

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
            GameLoop.Tick(seconds);
        }
    }

    /// <summary>Runs frames until something is so, and fails when that takes too long.</summary>
    public void Until(Func<bool> condition)
    {
        var end = DateTime.UtcNow.AddSeconds(30);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < end, $"It never came to it. {Trouble.Current?.Message}");
            GameLoop.Tick(FrameLength);
            Thread.Yield();
        }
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
