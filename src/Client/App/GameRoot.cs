namespace Client;

/// <summary>
/// The root of the running game: makes the start-up systems, asks for the login screen and drives everything frame by frame. It stays
/// for the whole run, so work that must outlive windows and scenes runs on it.
/// </summary>
public sealed partial class GameRoot : Component
{
    /// <summary>Seconds of game time; it stands while the actors are paused.</summary>
    public static float m_gameTime => (float)PlayClock.GameTime;

    /// <summary>Seconds of real time.</summary>
    public static float m_realTime => (float)PlayClock.RealTime;

    /// <summary>Frames a second in levels, and elsewhere.</summary>
    public static int ms_gameFPS = App.TargetFrameRate;
    public static int ms_uiFPS = App.TargetFrameRate;

    /// <summary>The player hid the interface to take a picture.</summary>
    public static bool m_screenShotMode;

    private const float WindowPatience = 10;

    private readonly CLoadThread m_loadThread = new();
    private readonly List<Action> _afterInit = [];
    private Routine? _init;

    public static GameRoot? Instance { get; private set; }

    public static int screen_width => (int)App.ScreenSize.X;

    public static int screen_height => (int)App.ScreenSize.Y;

    /// <summary>How much of the scenery is streamed, 0 to 3.</summary>
    public int IsLoadReleaseScene { get; set; } = 1;

    public int MachineLevel => 3;

    /// <summary>All systems and the scripts are initialised. Stays set over logouts.</summary>
    public bool m_initSysDone { get; private set; }

    public CLoadThread LoadThread => m_loadThread;

    public string DefalutClothesName => IsMale ? "male_xinshoutaozhuang" : "female_xinshoutaozhuang01";

    public int DefalutClothesId => IsMale ? 1101 : 2101;

    private static bool IsMale => CAccMgr.Instance?.Sex == Sex.Male;

    /// <summary>Runs work spread over frames, for code that has no component of its own. Its first step runs at once.</summary>
    public static Routine? StartMonoCoroutine(IEnumerator? routine) =>
        routine == null || Instance is not { IsDestroyed: false } root ? null : root.StartRoutine(routine, routine.GetType().Name);

    public static void StopMonoCoroutine(Routine? routine) => routine?.Stop();

    /// <summary>Fetches a text; "-1" when it can't be had within ten seconds.</summary>
    public static void StartWWW(string url, Action<string> callback) => StartMonoCoroutine(Fetch(url, callback));

    public static void RemoveHandle(object target) => CNetSys.Instance?.RemoveHander(target);

    /// <summary>Initialises the second-phase systems and the scripts behind the loading window, then calls back.</summary>
    public void StartInitNeedSys(Action? callback)
    {
        if (callback != null)
        {
            _afterInit.Add(callback);
        }
        LoadingState.m_loadSceneComplete = false;
        HandleLoadingWindow.Open();
        _init ??= StartRoutine(InitNeedSys());
    }

    public void ResetGameSys()
    {
        _afterInit.Clear();
        SystemManager.Instance.OnReset();
    }

    public string GetChannelName() => Version.Device == DevicePlatform.Ios ? "AppStore"
        : Version.Instance.GetCurrentSdkPlatform() == 1 ? "GooglePlay"
        : Version.Instance.GetCurrentSdkPlatform().ToString();

    public bool CheckIsPre() => Version.Instance.CheckIsPrePublish();

    protected override void OnWake()
    {
        LogUIMgr.Init();
        TableLoader.Instance.UnLoadAllTable();
        Instance = this;
        if (!Constants.RELEASE)
        {
            NetLog.SetNetLogLevel(201);
        }
        var now = Clock.Now;
        Log.Info($"Tarvo GameRoot Awake: {now}");
        Log.Info($"Tarvo GameRoot Awake:{now.ToFileTimeUtc()}");
        InitGameConstants();
        GMWindowWakeupListener.Setup();
    }

    protected override void OnStart()
    {
        Node.KeepAcrossScenes();
        Scenes.Entered += MuteOldScenery;
        ms_gameFPS = ms_uiFPS = Math.Clamp(Settings.GetInt("FrameRate", App.TargetFrameRate), 10, 500);
        App.TargetFrameRate = ms_gameFPS;
        StartRoutine(StartUp());
    }

    protected override void OnFrame()
    {
        PlayClock.RealTime += Clock.RealDelta;
        m_loadThread.TakeOverSystems();
        if (m_loadThread.Failure is { } failure && Trouble.Current == null)
        {
            Trouble.Ask(failure, ("Try again", m_loadThread.Run), ("Quit", App.Quit));
        }
        SystemManager.Instance.OnUpdate();
        NoticeInput();
        CheckExitKey();
        GoOnKey.Check();
        DigitKeys.Check();
    }

    protected override void OnFixedStep() => SystemManager.Instance.OnFixedUpdate();

    protected override void OnLateFrame()
    {
        SystemManager.Instance.OnLateUpdate();
        NoticeSleep();
    }

    protected override void OnDestroyed()
    {
        Scenes.Entered -= MuteOldScenery;
        DaemonSys.Instance.Close();
        SystemManager.Instance.OnRelease();
        ResourceMgr.Clear(true);
        Settings.Save();
    }

    /// <summary>Packages of the first kind brought sounds of their own with each scene.</summary>
    private static void MuteOldScenery(Scene scene)
    {
        if (Version.CompareVersion(Version.Instance.GetPackagetVersion(), "1.8.0") < 0)
        {
            scene.Roots.FirstOrDefault(root => root.Name == "Environment Audio")?.SetActive(false);
        }
    }

    private static IEnumerator Fetch(string url, Action<string> callback)
    {
        var request = WebRequest.Get(url, timeLimit: 10);
        yield return request;
        callback(request.Error.Length == 0 ? request.Text : "-1");
    }

    private IEnumerator StartUp()
    {
        var patience = Wait.RealSeconds(WindowPatience);
        yield return Wait.Until(() => TarvoWindowMgr.Instance?.m_hasInitWinMgrDone == true || patience.IsOver);
        HandleUpdateWindow.AddProgress(0.8f);
        yield return null;
        yield return null;
        SystemManager.Instance.LoadingSystem(true);
        SystemManager.Instance.ModifySystemModuleExecuteOrder();
        SystemManager.Instance.OnInit(true);
        TableLoader.Instance.m_preloadTable = true;
        _ = QualitySys.Instance;
        TarvoSysInfo.Init();
        m_loadThread.Run();
        HandleUpdateWindow.AddProgress(0.1f);
        GameStateMgr.Instance.ChangeStateToLoading(EGameStateType.LoginState);
    }

    private IEnumerator InitNeedSys()
    {
        while (!m_loadThread.CheckLoadSystemDone())
        {
            yield return null;
        }
        yield return Wait.FrameEnd;
        SystemManager.Instance.OnInit(false);
        LuaRootSys.Instance.LuaInit();
        m_initSysDone = true;
        LoginAuthSys.Instance.LoadMainCityData();
        foreach (var callback in _afterInit.ToArray())
        {
            callback();
        }
        _afterInit.Clear();
    }
}
