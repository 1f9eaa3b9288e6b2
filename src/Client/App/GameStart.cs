using QVLOCAL;

namespace Client;

/// <summary>
/// The first thing that runs, on the node "_GameRoot" of the first scene: settles keys, edition and versions, looks for updates and then
/// attaches the game itself.
/// </summary>
public sealed class GameStart : Component
{
    public const string PACKAGE_VERSION = "2.3.7";

    /// <summary>The language codes, by the number that the setting "Language" gives.</summary>
    private static readonly string[] LanguageCodeLs = ["zh-CN", "zh-TW", "kr", "en", "vn", "th", "ar", "ir"];

    /// <summary>Seconds that the first picture and the window manager may take; the game goes on without them.</summary>
    private const float Patience = 10;

    private bool m_startGame;

    /// <summary>Makes the first scene's root, which starts the game.</summary>
    public static GameStart Begin() => new Node("_GameRoot").Add<GameStart>();

    public void SetupEnv()
    {
        Constants.RELEASE = true;
        GameRoot.SetupDeviceLogger(true);
    }

    public void InitVersion()
    {
        Log.Info("GameStart:InitVersion");
        GameRoot.InitGameConstants();
        Version.Instance.Init();
        Version.Instance.SetPackageVersion(PACKAGE_VERSION);
    }

    public void SetPlat() => Version.Instance.SetPlatformID();

    public void LoadStreamingTexture() => DownloadStreamingTextureSys.Instance.DownloadAllTexture2D(this);

    /// <summary>The update check is over: takes away what served it and starts the game. More calls do nothing.</summary>
    public void OnEndUpdate(bool needRestart)
    {
        Log.Info("update suc");
        ClearAllObjects();
        StartGame();
    }

    public void StartGame()
    {
        if (m_startGame)
        {
            return;
        }
        m_startGame = true;
        SetupEnv();
        InitVersion();
        Node.Add<GameRoot>();
        Node.Add<TarvoWindowMgr>();
        Node.Add<ShowFPS>();
        Node.Add<TestConsole>().Enabled = false;
        SetPlat();
    }

    /// <summary>Destroys all behaviours of the root but this one.</summary>
    public void ClearAllObjects()
    {
        foreach (var component in Node.Components.ToArray())
        {
            if (component is not GameStart)
            {
                component.DestroyNow();
            }
        }
    }

    protected override void OnStart()
    {
        LogUIMgr.Init();
        LoadKeys();
        LayerConstants.Define();
        ComponentTypes.Register(typeof(GameStart).Assembly);
        Scenes.Source = new BuiltInScenes(Scenes.Source ?? new SceneFiles(Path.Combine(Folders.Package, "Scenes")));
        if (UiResources.AtlasByName == null)
        {
            UiResources.UseAtlases(Path.Combine(Folders.Package, "TarvoUI/Altas/Release"));
        }
        StartScreen.Open();
        MemoryWarnReporter.Setup();
        SetupEnv();
        LoadStreamingTexture();
        if (Developer.IsOn)
        {
            TakeSwitches();
        }
        SetPlat();
        InitVersion();
        StartRoutine(UpdateCheck());
    }

    /// <summary>
    /// What a developer tries, by settings: notices and loading pictures that are still being prepared, a screen with a notch, window
    /// scripts that are read anew at each opening, the hero's buffs on the screen, and the edition of another language with its own texts and templates.
    /// </summary>
    private static void TakeSwitches()
    {
        Constants.M_TEST_NOTICE = Settings.GetInt("TestNotice") == 1;
        Constants.DEBUG_LOADING_BG = Settings.GetInt("LoadingTest") == 1;
        Constants.M_EDITOR_RUN_IPHONE_X = Settings.GetInt("IPHONE_X") == 1;
        Constants.IsReloadLuaWindow = Settings.GetInt("IsReloadLuaWindow") == 1;
        Constants.IsShowBuffView = Settings.GetInt("IsShowBuffView") == 1;
        var language = Math.Clamp(Settings.GetInt("Language"), 0, LanguageCodeLs.Length - 1);
        QVLOCALMgr.Instance.SetLanguage(language);
        (TableLoader.LanguageID, TableLoader.LanguageCode) = (language, LanguageCodeLs[language]);
    }

    private static void LoadKeys()
    {
        try
        {
            if (File.Exists(Path.Combine(Folders.Package, CipherKeys.FileName)))
            {
                CipherKeys.Load(Folders.Package);
            }
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            Log.Exception(fault, "reading the keys of the data files");
        }
        GlobalCrypto.InitCry(Constants.CryptoIV, Constants.CryptoKey);
    }

    private IEnumerator UpdateCheck()
    {
        Dn2UpdateSys.m_isUpdating = true;
        TarvoWindowMgr.m_isUpdateSys = true;
        var windows = Node.Add<TarvoWindowMgr>();
        var patience = Wait.RealSeconds(Patience);
        yield return Wait.Until(() => (windows.m_hasInitWinMgrDone && DownloadStreamingTextureSys.Instance.m_hasGamestartBgDownloadDone) || patience.IsOver);
        Dn2UpdateSys.StartUpdate(needRestart =>
        {
            TarvoWindowMgr.m_isUpdateSys = false;
            OnEndUpdate(needRestart);
        });
    }
}
