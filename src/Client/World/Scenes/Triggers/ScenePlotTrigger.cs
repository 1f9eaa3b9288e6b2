/*
 * Act pauses the level and opens a talk; HandleFinishPlot lifts the pause when that talk ends. The
 * trigger counts as done after Act, but its handler goes on listening. SceneTriggerComponent
 * removes such handlers by type when the scene is left.
 */
using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>Holds the level while a talk is shown.</summary>
public sealed class ScenePlotTrigger : InstantTrigger
{
    /// <summary>Shows a talk.</summary>
    internal static void OpenTalk(int id)
    {
        // Stored before the window opens, so that the id is there when the window needs it.
        UITempDataPool.InsetData(EnumUITempData.ETD_PlotTalkID, id);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.plot_ui_window, RessType.RT_FightWindow, true);
    }

    protected override void Act()
    {
        Events.AddHandler(Event.NPC_TALK_FINISH, HandleFinishPlot);
        Events.AddEventNow(Event.CameraReset);
        Hero?.SendActorComponentEvent(ClearAttackEvent.Default with { m_isForceIdle = true });
        GameState.SetLevelStateType(LevelState.Level_Pause, true);
        Events.AddEventNow(Event.GamePause, true);
        Events.AddEventNow(Event.PlotStart);
        OpenTalk(Row.param1);
    }

    private void HandleFinishPlot(int id)
    {
        if (id != Row.param1)
        {
            return;
        }
        EndExecute();
        Events.RemoveHander(this);
        Events.AddEventNow(Event.GamePause, false);
        // A level state that something else has set during the talk is kept; only the pause gives
        // way to the state before it.
        if (GameState.GetLevelStateType() == LevelState.Level_Pause)
        {
            GameState.SetLevelStateType(GameState.GetLastLevelStateType(), true);
        }
        Events.AddEventNow(Event.SceneTrigger_FinishTalk, id);
    }
}
