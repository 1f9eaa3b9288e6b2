using tools.MapData;

namespace Client;

/// <summary>
/// Carries out every change of state: leaves the old one, puts the new scene in place of the old scene, then lets the manager enter the
/// new state. What others read about the change under way is shared by the class.
/// </summary>
public sealed class LoadingState : BaseGameState
{
    /// <summary>Seconds after which a step that only waits for others is given up, so that nobody looks at a loading picture for ever.</summary>
    public const float Patience = 10;

    /// <summary>Seconds without any progress after which a scene counts as failed.</summary>
    private const float ScenePatience = 60;

    private static bool m_hasLoadDummy;
    private string m_loadSceneName = "";

    public LoadingState() => m_changeProgress = false;

    /// <summary>How far the change is: 0.5 when it begins, 1 once the old state was left, 0 when it is over.</summary>
    public static float LoadingProgress { get; private set; }

    /// <summary>The new scene is ready.</summary>
    public static bool m_loadSceneComplete { get; set; }

    /// <summary>The map file of the current level or main-city scene.</summary>
    public static ReqMap? m_reqmap { get; set; }

    /// <summary>The scene of the last change that succeeded.</summary>
    public static string m_lastSceneName { get; private set; } = "";

    /// <summary>Some maps want the music to end with the next change.</summary>
    public static bool IsNeedStopBg { get; set; }

    public override EGameStateType GetStateType() => EGameStateType.LoadingState;

    public override void Enter()
    {
        m_loadSceneName = GameStateMgr.Instance.GetCurSceneName();
        EventSys.Instance.AddEventNow(Event.ChangeScene, m_loadSceneName);
        GameRoot.StartMonoCoroutine(LoadSceneDsync());
        IsNeedStopBg = false;
        base.Enter();
    }

    public IEnumerator LoadSceneDsync()
    {
        var manager = GameStateMgr.Instance;
        var target = manager.GetWillStateType();
        LoadingProgress = 0.5f;
        if (target != EGameStateType.LoginState && !HandleLoadingWindow.m_inLoadingDone)
        {
            var patience = Wait.RealSeconds(Patience);
            yield return Wait.Until(() => HandleLoadingWindow.m_inLoadingDone || patience.IsOver);
        }
        if (!GameStateMgr.isLoaded)
        {
            manager.StartLoadSys();
        }
        var isNewScene = m_lastSceneName != m_loadSceneName;
        if (isNewScene && target != EGameStateType.CreateCharacterState && Find(m_lastSceneName) is { } left)
        {
            Scenes.Unload(left);
        }
        manager.LeaveLastState();
        LoadingProgress = 1;
        if (!m_hasLoadDummy || target == EGameStateType.CreateCharacterState)
        {
            // An empty scene, so that there is always one while others come and go. Alone, it takes the place of all others.
            yield return Scenes.Load("Dummy", target == EGameStateType.CreateCharacterState);
            m_hasLoadDummy = true;
        }
        if (isNewScene)
        {
            var load = ResourceManager.Instance.LoadSceneAsync(m_loadSceneName, isSingle: false);
            yield return UntilDoneOrStuck(load);
            if (load.Scene == null)
            {
                LoadingProgress = 0;
                m_lastSceneName = "";
                manager.OnLoadFailed(load.IsDone ? load.Error : $"The scene \"{m_loadSceneName}\" does not get ready.");
                yield return load;
                if (load.Scene is { } late)
                {
                    Scenes.Unload(late);
                }
                yield break;
            }
            Scenes.MakeActive(load.Scene);
        }
        m_loadSceneComplete = true;
        manager.SetLoadSceneCompelete();
        LoadingProgress = 0;
        m_lastSceneName = m_loadSceneName;
    }

    private static Wait UntilDoneOrStuck(SceneLoad load)
    {
        var (progress, waited) = (-1f, 0f);
        return Wait.Until(() =>
        {
            // A machine that slept in between has not waited.
            waited = load.Progress == progress ? waited + Math.Min(Clock.RealDelta, 1) : 0;
            progress = load.Progress;
            return load.IsDone || waited > ScenePatience;
        });
    }

    private static Scene? Find(string name)
    {
        foreach (var scene in Scenes.Loaded)
        {
            if (name.Length > 0 && scene.Name == name)
            {
                return scene;
            }
        }
        return null;
    }
}
