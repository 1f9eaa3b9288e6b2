using LevelState = Client.GameState.ELevelStateType;

namespace Client;

/// <summary>The rules of the tower. Its script decides what follows a fall.</summary>
public sealed class CTowerGameType : CBaseGameType
{
    public override void Enter()
    {
        base.Enter();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
    }

    public override void InSceneOver()
    {
        base.InSceneOver();
        AnnounceTimeLimit();
        GameState.SetLevelStateType(LevelState.Level_Normal, true);
        EventSys.Instance.AddEventNow(Event.UI_Msg_LevelLimitTimePause, false);
    }

    public override void HandlePlayerFall(PlayerActor player)
    {
        if (player.m_IsHero)
        {
            SingleClimbeTowerMap.EndTimeCounter();
            EventSys.Instance.AddEventNow(Event.ClimbeTowerEnd, false);
            base.HandlePlayerFall(player);
        }
    }
}
