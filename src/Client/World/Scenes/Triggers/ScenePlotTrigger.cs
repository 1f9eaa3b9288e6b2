using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Holds the level while a talk is shown.</summary>
public sealed class ScenePlotTrigger : InstantTrigger
{
    /// <summary>Shows a talk.</summary>
    internal static void OpenTalk(int id)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_PlotTalkID, id);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.plot_ui_window, RessType.RT_FightWindow, true);
    }

    protected override void Act()
    {
        Events.AddHandler(EEventType.NPC_TALK_FINISH, HandleFinishPlot);
        Events.AddEventNow(EEventType.CameraReset);
        Hero?.SendActorComponentEvent(ClearAttackEvent.Default with { m_isForceIdle = true });
        GameState.SetLevelStateType(LevelState.Level_Pause, true);
        Events.AddEventNow(EEventType.GamePause, true);
        Events.AddEventNow(EEventType.PlotStart);
        OpenTalk(Row.param1);
    }

    private void HandleFinishPlot(EEventType eventId, object? p1, object? p2)
    {
        if (p1 is not int id || id != Row.param1)
        {
            return;
        }
        EndExecute();
        Events.RemoveHander(this);
        Events.AddEventNow(EEventType.GamePause, false);
        if (GameState.GetLevelStateType() == LevelState.Level_Pause)
        {
            GameState.SetLevelStateType(GameState.GetLastLevelStateType(), true);
        }
        Events.AddEventNow(EEventType.SceneTrigger_FinishTalk, id);
    }
}
