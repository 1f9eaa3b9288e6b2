using tools.MapData;

namespace Client;

/// <summary>
/// Switches between the top-level states of the game. Every change goes through <see cref="LoadingState"/>; a request that comes while
/// one is under way is dropped, except for the way back to the login screen, which is taken next.
/// </summary>
[RegisterSystem(typeof(GameStateMgr), isInitNeed: true)]
public sealed partial class GameStateMgr : TCoreSystem<GameStateMgr>, IInitializeable, IUpdateable
{
    /// <summary>How often a state that can't be entered is tried before the player is asked.</summary>
    private const int MostAttempts = 3;

    private readonly List<BaseGameState> m_gameStateList = [];
    private EGameStateType m_curGameState;
    private EGameStateType m_willGameState;
    private BaseGameState? m_leaveState;
    internal string m_sceneName = "";
    private SceneLoad? m_preloadState;
    private bool m_isLoadSceneCompelete;
    private bool _loginIsNext;
    private int _attempts;

    /// <summary>All states stand.</summary>
    public static bool isLoaded { get; private set; }

    public static BaseGameState CreateGameState<T>()
        where T : BaseGameState, new() =>
        new T();

    /// <summary>A map file, from an update if there is one; null when it is missing or damaged.</summary>
    public static ReqMap? LoadMapFile(string m_configFileName)
    {
        var path = TarvoTools.GetResPath(UpdateType.MapFile, m_configFileName, "");
        if (TarvoTools.ReadFile(path) is not { Length: > 0 } content)
        {
            return null;
        }
        try
        {
            // On these phones the maps that ship with the game are enciphered.
            var isPlain = Version.Device != DevicePlatform.Ios || TarvoTools.IsUseUpdatedMapfile(m_configFileName, "");
            return Wire.Decode<ReqMap>(isPlain ? content : NetCrypte.ForFiles(Constants.CryptoIV_New, Constants.CryptoKey_New).Decrypte(content));
        }
        catch (WireException fault)
        {
            Log.Error($"{path} is damaged: {fault.Message}");
            return null;
        }
    }

    /// <summary>The scene that a map stands in.</summary>
    public static void CheckSplitFile(ReqMap reqMap, out string sceneName) =>
        sceneName = Path.GetFileNameWithoutExtension(reqMap.m_sceneName.Replace('\\', '/'));

    public void Init() => m_gameStateList.Add(New<LoadingState>());

    public void Release() => m_gameStateList.Clear();

    public void Update()
    {
        if (m_isLoadSceneCompelete)
        {
            EnterLoadedState();
        }
        try
        {
            GetState(m_curGameState)?.GameUpdate();
        }
        catch (Exception fault)
        {
            Report(fault);
        }
    }

    /// <summary>Makes all states; the first change does so.</summary>
    public void StartLoadSys()
    {
        EventSys.Instance.AddHandler(Event.ChangeGameState, HandleEvent);
        EventSys.Instance.AddHandler(Event.UI_Msg_LoginOut, HandleLoginOut);
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, () => PhysicalPower.Instance.Request());
        m_gameStateList.Clear();
        m_gameStateList.AddRange([New<LoginState>(), New<LoadingState>(), New<GameState>(), New<MainCityState>(), New<CreateCharacterState>()]);
        isLoaded = true;
    }

    public void ChangeStateToLoading(EGameStateType state) => ChangeState(state, "");

    public void ChangeStateFromLoading()
    {
        m_curGameState = m_willGameState;
        GetState(m_curGameState)?.Enter();
    }

    public void SetLoadSceneCompelete() => m_isLoadSceneCompelete = true;

    public bool GetIsLoadSceneComplete() => m_isLoadSceneCompelete;

    public BaseGameState? GetState(EGameStateType type)
    {
        foreach (var state in m_gameStateList)
        {
            if (state.GetStateType() == type)
            {
                return state;
            }
        }
        return null;
    }

    public EGameStateType GetCurStateType() => m_curGameState;

    public EGameStateType GetWillStateType() => m_willGameState;

    public string GetCurSceneName() => m_sceneName;

    public bool CheckNowIsInFight() => m_curGameState == EGameStateType.GameState;

    /// <summary>A level that still goes on can do without the server.</summary>
    public bool CheckNeedNet() =>
        m_curGameState != EGameStateType.GameState || GameState.CheckHasGameOver() || GameState.m_currentGameType == GameState.GameType.TYPE_Tower;

    /// <summary>The scene of a state; empty, and a line in the log, when there is none. For a level or the main city the map becomes the current one.</summary>
    public string GetSceneNameByState(EGameStateType willType, string? curSceneName)
    {
        if (!FindScene(willType, string.IsNullOrEmpty(curSceneName) ? m_sceneName : curSceneName, out var sceneName, out var map))
        {
            return "";
        }
        if (willType is EGameStateType.GameState or EGameStateType.MainCityState)
        {
            LoadingState.m_reqmap = map;
        }
        return sceneName;
    }

    public bool CheckIsSameScene(string mapfileName)
    {
        if (mapfileName.Length == 0 || LoadMapFile(mapfileName) is not { } map)
        {
            return false;
        }
        CheckSplitFile(map, out var sceneName);
        return sceneName == m_sceneName;
    }

    public void ReEnterCurState() => GetState(m_curGameState)?.ReEnter();

    public void LeaveCurState() => GetState(m_curGameState)?.Leave();

    public void LeaveLastState()
    {
        var left = m_leaveState;
        m_leaveState = null;
        try
        {
            left?.Leave();
        }
        catch (Exception fault)
        {
            Report(fault);
        }
    }

    /// <summary>Goes to the making of a role without loading anything.</summary>
    public void EnterCreateRoleState()
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, false);
        GetState(EGameStateType.CreateCharacterState)?.Enter();
    }

    public void ResetGameStates()
    {
        foreach (var state in m_gameStateList)
        {
            state.BaseReset();
        }
    }

    /// <summary>Loads a scene beside the others ahead of time. It takes the place of one that was loaded so and never used.</summary>
    public void PreLoadScene(string sceneName)
    {
        if (m_preloadState?.Scene is { } unused)
        {
            Scenes.Unload(unused);
        }
        m_preloadState = ResourceManager.Instance.LoadSceneAsync(sceneName, isSingle: false);
    }

    /// <summary>Goes to a scene that was loaded ahead, or loads it now.</summary>
    public bool ActiveLoadedScene(string sceneName)
    {
        if (m_preloadState is { Scene: { } ready } && ready.Name == sceneName)
        {
            m_preloadState = null;
            var left = Scenes.Active;
            Scenes.MakeActive(ready);
            Scenes.Unload(left);
        }
        else
        {
            ResourceManager.Instance.LoadSceneAsync(sceneName);
        }
        return true;
    }

    /// <summary>The scene can't be had: the player learns why and gets back to the login screen.</summary>
    internal void OnLoadFailed(string reason)
    {
        var failed = m_willGameState;
        // Who was not let in elsewhere still stands in a state that must be left on the way back.
        m_leaveState = m_curGameState == EGameStateType.LoadingState ? null : GetState(m_curGameState);
        m_curGameState = EGameStateType.StateNone;
        if (failed == EGameStateType.LoginState && !CAccMgr.Instance.HasPlayer)
        {
            Trouble.Ask(reason, ("Try again", () => ChangeStateToLoading(EGameStateType.LoginState)), ("Quit", App.Quit));
        }
        else
        {
            Trouble.Ask(reason, ("Back to login", LogOut), ("Quit", App.Quit));
        }
    }

    /// <summary>Tells the server, as far as it wants to know, and in any case the log.</summary>
    private static void Report(Exception fault)
    {
        if (!NetLog.CheckCanSendLog(CNetLogLevel.LogException))
        {
            Log.Exception(fault);
        }
        NetLog.LogException(fault);
    }

    private static BaseGameState New<T>()
        where T : BaseGameState, new()
    {
        var state = CreateGameState<T>();
        state.Init();
        return state;
    }

    private static bool FindScene(EGameStateType state, string mapFile, out string sceneName, out ReqMap? map)
    {
        map = null;
        sceneName = "";
        switch (state)
        {
            case EGameStateType.LoginState:
                sceneName = "Login";
                return true;
            case EGameStateType.CreateCharacterState:
                sceneName = "Greate";
                return true;
            case EGameStateType.GuildTerritoryState:
                sceneName = "SceneShuiLianDong";
                return true;
            case EGameStateType.GameState or EGameStateType.MainCityState:
                map = LoadMapFile(mapFile);
                if (map != null)
                {
                    CheckSplitFile(map, out sceneName);
                }
                return map != null;
            default:
                Log.Error($"[no handle GameStateType]{state}");
                return false;
        }
    }

    private void HandleEvent(EGameStateType state, string? mapFileName)
    {
        ChangeState(state, mapFileName ?? "");
    }

    /// <summary>Begins a change. Nothing has changed yet when the map turns out to be missing.</summary>
    private void ChangeState(EGameStateType state, string mapFile)
    {
        if (m_curGameState == EGameStateType.LoadingState)
        {
            return;
        }
        if (!FindScene(state, mapFile.Length > 0 ? mapFile : m_sceneName, out var sceneName, out var map))
        {
            Log.Error($"There is no map \"{mapFile}\" for {state}.");
            const string Reason = "This map can't be loaded.";
            if (m_curGameState is EGameStateType.MainCityState or EGameStateType.GameState && HandleLoadingWindow.m_loadingOver)
            {
                BaseUI.ShowTips(Reason);
            }
            else
            {
                // There is no other map to go on in.
                m_willGameState = state;
                OnLoadFailed(Reason);
            }
            return;
        }
        if (map != null)
        {
            LoadingState.m_reqmap = map;
        }
        m_leaveState = GetState(m_curGameState) ?? m_leaveState;
        m_willGameState = state;
        m_sceneName = sceneName;
        LoadingState.m_loadSceneComplete = false;
        m_curGameState = EGameStateType.LoadingState;
        if (state != EGameStateType.LoginState || CNetSys.Instance?.NetStateConnect?.m_isForceOut == true)
        {
            HandleLoadingWindow.Open();
        }
        GetState(EGameStateType.LoadingState)!.Enter();
    }

    private void EnterLoadedState()
    {
        if (_loginIsNext)
        {
            _loginIsNext = false;
            if (m_willGameState != EGameStateType.LoginState)
            {
                m_isLoadSceneCompelete = false;
                m_curGameState = EGameStateType.StateNone;
                ChangeStateToLoading(EGameStateType.LoginState);
                return;
            }
        }
        try
        {
            ChangeStateFromLoading();
            m_isLoadSceneCompelete = false;
            _attempts = 0;
        }
        catch (Exception fault)
        {
            Report(fault);
            if (++_attempts >= MostAttempts)
            {
                m_isLoadSceneCompelete = false;
                _attempts = 0;
                OnLoadFailed("This part of the game can't be started.");
            }
        }
    }
}
