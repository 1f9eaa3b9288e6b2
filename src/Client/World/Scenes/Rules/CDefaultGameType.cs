namespace Client;

/// <summary>The rules of a dungeon.</summary>
public sealed class CDefaultGameType : CBaseGameType
{
    public override void InSceneOver()
    {
        base.InSceneOver();
        AnnounceTimeLimit();
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, true);
        EventSys.Instance.AddEventNow(Event.UI_Msg_LevelLimitTimePause, false);
    }

    public override void HandlePlayerFall(PlayerActor player) => LoseIfHero(player);
}
