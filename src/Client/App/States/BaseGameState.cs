namespace Client;

/// <summary>One top-level state of the game. <see cref="GameStateMgr"/> owns one object of each.</summary>
public abstract class BaseGameState
{
    /// <summary>Entering sets the progress to 1, which ends the loading picture.</summary>
    protected bool m_changeProgress = true;

    /// <summary>How far the current state has been entered, from 0 to 1.</summary>
    public static float ProgressValue { get; protected set; }

    public virtual void Init() { }

    /// <summary>The player signed out.</summary>
    public virtual void Reset() { }

    public virtual void Enter()
    {
        if (m_changeProgress)
        {
            ProgressValue = 1;
        }
        ShowFPS.m_openLowFPSCheck = true;
        EventSys.Instance.AddEvent(Event.EnterStateFinish, GetStateType());
        const NewPlayerGuideConditionType EnterScene = NewPlayerGuideConditionType.EnterScene;
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(EnterScene) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(EnterScene, [((int)GetStateType()).ToString()]);
        }
    }

    public virtual void ReEnter() { }

    public virtual void Leave()
    {
        LevelAgainLeave();
        AssetLibrary.UnloadUnused();
        Clock.TimeScale = 1;
        ProgressValue = 0;
    }

    /// <summary>What ends when a level is played again in the same scene.</summary>
    public virtual void LevelAgainLeave()
    {
        TarvoWindowMgr.Instance?.ClearWindow();
        HeadObjectSys.Instance?.ModuleReset();
        SceneActorShowCtrlSys.Instance?.Reset();
        ResourceMgr.Clear(false);
        ResourceManager.Instance.GetResourceCache()?.Clear();
        ProgressValue = 0;
    }

    public virtual void GameUpdate() { }

    public virtual EGameStateType GetStateType() => EGameStateType.StateNone;

    public void BaseReset() => Reset();

    public string GetName() => GetType().Name;
}
