/*
 * Closes the fight window, then goes one of two ways. With real user info the windows are cleared,
 * the fight is wound up and the map opens; without it, a black window is shown and the making of a
 * role begins.
 */
namespace Client;

/// <summary>Leaves the level without a result; after the prologue, for the making of a hero.</summary>
public sealed class NoVictoryFinishTrigger : InstantTrigger
{
    private const int StaysBlack = 2;

    protected override void Act()
    {
        var windows = TarvoWindowMgr.Instance;
        windows?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, false);
        if (CAccMgr.Instance.isRealUserInfo)
        {
            windows?.ClearWindow();
            CFightInfoSys.Instance.HandleTimeForVictoryNow();
            MapMgr.Instance.GoToMap(null, null, false);
            CFightInfoSys.Instance.resetFightType();
            return;
        }
        windows?.InitWindowDic(TarvoWindowEnum.black_ui_window, RessType.RT_FightWindow, RessStorgeType.RST_Always);
        HandleBlackWindow.m_animationLength = Seconds(1);
        // Opened without animation before the actors are cleared, so that the emptying scene lies
        // behind it.
        windows?.SetWindowStatus(TarvoWindowEnum.black_ui_window, RessType.RT_FightWindow, true, StaysBlack, animated: false);
        ActorManager.Instance.ClearAll(true);
        LoginAuthSys.Instance.GotoCreateRole();
    }
}
