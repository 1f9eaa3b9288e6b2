/*
 * Runs the entry, replay and departure of a single-player level and keeps the level's stage in
 * static fields that can be read without an instance. Enter starts EnterCheck, which follows the
 * scene's loading frame by frame and ends in FinishEntering; QuickEnter gets there at once. The
 * LevelAgain event takes a longer way: loading window, camera reset, LevelAgainLeave, then Enter.
 * Init has to run first, as it sets instance and registers for that event.
 */
namespace Client;

/// <summary>The player is in a single-player level. What happens in the level is shared by the class.</summary>
public sealed class GameState : BaseGameState
{
    public static GameType m_currentGameType = GameType.TYPE_Default;
    public static int m_curBossTotalNum;
    public static int m_curMonsterTotalNum;

    private static ELevelStateType m_currentLevelStateType;
    private static ELevelStateType m_lastLevelStateType;

    public enum ELevelStateType
    {
        Level_InsceneAnim = 0,
        Level_MonsterStandBy = 1,
        Level_Normal = 2,
        Level_PlayerDie = 3,
        Level_Complete = 4,
        Level_PVPLose = 5,
        Level_PlayerResurrect = 6,
        Level_Pause = 7,
        Level_NPCDie = 8,
        Level_TimeOver = 9,
        Level_StropMoving = 10,
        Level_CountDown = 11,
        Level_Wait = 12,
        Level_InWaitArea = 13,
    }

    public enum GameType
    {
        TYPE_Default = 0,
        TYPE_Arena = 1,
        TYPE_Tower = 2,
        TYPE_JingZhou = 3,
        TYPE_SinglePlotTable = 100,
    }

    public static GameState? instance { get; private set; }

    public override EGameStateType GetStateType() => EGameStateType.GameState;

    /// <param name="t">The new stage of the level.</param>
    /// <param name="sendEvent">Tell others, also when it was current already.</param>
    public static void SetLevelStateType(ELevelStateType t, bool sendEvent)
    {
        // Only a real change moves the last stage: after Level_Normal, Level_Pause and Level_Pause
        // again, the last one is still Level_Normal and not Level_Pause.
        if (t != m_currentLevelStateType)
        {
            m_lastLevelStateType = m_currentLevelStateType;
            m_currentLevelStateType = t;
        }
        if (sendEvent)
        {
            EventSys.Instance.AddEvent(Event.SetLevelStateType, t);
        }
    }

    public static ELevelStateType GetLevelStateType() => m_currentLevelStateType;

    public static ELevelStateType GetLastLevelStateType() => m_lastLevelStateType;

    /// <summary>The level was won, lost or left; in an online dungeon always.</summary>
    public static bool CheckHasGameOver() =>
        MapMgr.Instance?.CurrentMapType == enPworldMapType.enPworldMapType_OnlienFuben
        || m_currentLevelStateType is ELevelStateType.Level_PlayerDie or ELevelStateType.Level_Complete or ELevelStateType.Level_NPCDie
            or ELevelStateType.Level_TimeOver or ELevelStateType.Level_InWaitArea;

    public override void Init()
    {
        instance = this;
        EventSys.Instance.AddHandler(Event.LevelAgain, HandleLevelAgain);
    }

    public override void Enter() => GameRoot.StartMonoCoroutine(EnterCheck());

    public override void ReEnter()
    {
        // Not Leave, which would also call SceneSys.LeaveScene, while QuickEnter goes on at once
        // without waiting for a scene.
        LevelAgainLeave();
        QuickEnter();
    }

    public override void Leave()
    {
        base.Leave();
        SceneSys.Instance?.LeaveScene();
        CComboMgr.RemoveOtherCombo();
    }

    public override void LevelAgainLeave()
    {
        base.LevelAgainLeave();
        GameAgainLeave();
    }

    /// <summary>Enters without waiting for the level.</summary>
    public void QuickEnter()
    {
        EventSys.Instance.AddEventNow(Event.EndCreateScene, 5);
        FinishEntering();
    }

    public void GameAgainLeave()
    {
        // The counts belong to one run of the level. The interface's frame rate holds until
        // FinishEntering sets the game's again.
        m_curBossTotalNum = 0;
        m_curMonsterTotalNum = 0;
        App.TargetFrameRate = GameRoot.ms_uiFPS;
    }

    /// <summary>Plays the level again in the same scene.</summary>
    private void HandleLevelAgain(bool isBegun)
    {
        if (!isBegun)
        {
            return;
        }
        ProgressValue = 0;
        HandleLoadingWindow.Open();
        GameRoot.StartMonoCoroutine(LevelAgainCoroutine());
    }

    private IEnumerator LevelAgainCoroutine()
    {
        var patience = Wait.RealSeconds(LoadingState.Patience);
        // Ends when the loading window is done and a main camera exists, or after
        // LoadingState.Patience, 10 real seconds. After a timeout the camera may still be missing,
        // hence the check that follows.
        yield return Wait.Until(() => (HandleLoadingWindow.m_inLoadingDone && Camera.Main != null) || patience.IsOver);
        if (Camera.Main is { } camera)
        {
            camera.Node.LocalPosition = Vector3.Zero;
            camera.Node.LocalRotation = Quaternion.Identity;
            camera.FieldOfView = 60;
        }
        LevelAgainLeave();
        Enter();
    }

    private IEnumerator EnterCheck()
    {
        EventSys.Instance.AddEventNow(Event.EndCreateScene, MapMgr.Instance?.CurrentMapIsOnlion == true ? 3 : 5);
        // Waits only while the controller is a SceneSinglePlayerComponent whose progress isn't
        // exactly 1: at 0.99 another frame passes, but with no controller, or one of another type,
        // the loop ends at once.
        while (SceneSys.Instance?.curSceneController is SceneSinglePlayerComponent { loadingProgress: var progress } && progress != 1)
        {
            ProgressValue = progress;
            yield return null;
            // The state can change during the yielded frame. Going on would then set the game's
            // frame rate and run base.Enter for a level that is no longer current.
            if (GameStateMgr.Instance.GetCurStateType() != EGameStateType.GameState)
            {
                yield break;
            }
        }
        FinishEntering();
    }

    private void FinishEntering()
    {
        ProgressValue = 1;
        App.TargetFrameRate = GameRoot.ms_gameFPS;
        base.Enter();
    }
}
