/*
 * Holds the level while the player decides whether to go on. Opened picks the texts, sets the
 * level to Level_Pause and, in the thousand-kill mode, lists the loot so far. Closed calls Resume,
 * which brings back the former level state and tells the clocks to run. The exit button and three
 * system events share ExitGame, which gives the level up and then closes the window.
 */
namespace Client;

/// <summary>A rest in a level: go on, or give it up.</summary>
public sealed class HandlePauseWindow : WindowRoot
{
    private const int AcrossBossText = 3390042, BattlefieldText = 2610782, EscortText = 1600443, Slots = 10;

    /// <summary>
    /// True from the first Opened until Resume, so the pause is set once and released once even if
    /// either is called again.
    /// </summary>
    private bool _holdsLevel;

    protected override void Opened(int state)
    {
        var maps = MapMgr.Instance;
        // The first match wins: the boss text hides the battlefield text, and both hide the escort
        // text.
        var text = maps.isAcrossBoss() ? AcrossBossText : maps.isSingleJingZhouBattle() ? BattlefieldText
            : !PVEEscortSys.Instance.IsPVEEscortDone() ? EscortText : (int)EnumText.ET_Pause;
        SetLabel(GetTrans("describe"), "[f8f4cc]" + TextData.GetText(text));
        if (!_holdsLevel)
        {
            _holdsLevel = true;
            GameState.SetLevelStateType(GameState.ELevelStateType.Level_Pause, true);
        }
        const int PaidText = 4018530, NotPaidText = 4018504, WordText = 4018556;
        var mode = OnlineFuBenSys.Instance.CurrentMode;
        var isCounting = mode == OnlineFuBenSys.ThousandKills;
        SetActive("drop_root", false);
        SetActive("advice", true);
        SetLabel(GetTrans("advice"),
            TextData.GetText(isCounting || mode == OnlineFuBenSys.Trial ? PaidText : maps.isSingleJingZhouBattle() ? WordText : NotPaidText));
        // Gold and experience don't count as goods, so a level that dropped nothing else keeps the
        // advice on screen.
        if (isCounting && Loot.Goods(DropItemSys.Instance.GetRewards()).Count > 0)
        {
            ShowLianZhanDrop();
            SaveDropData(DropItemSys.Instance.GetRewards());
        }
    }

    protected override void Closed(int state) => Resume();

    public override void InitDic()
    {
        base.InitDic();
        // These events end the level exactly as the exit button does.
        foreach (var end in (ReadOnlySpan<EEventType>)[Event.UI_Msg_ExitGame, Event.TimeUnlegalEvt, Event.AttUnlegalEvt])
        {
            EventSys.Instance.AddHandler(end, ExitGame);
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "ExitButton":
                ExitGame();
                break;
            case "btn_settings":
                PortraitSys.Instance.ShowPortraitSettingWindow(true);
                break;
            case "closeBtn" or "ContinueButton":
                CloseSelf();
                break;
            default:
                break;
        }
    }

    public void ShowLianZhanDrop()
    {
        SetActive("advice", false);
        SetActive("drop_root", true);
    }

    /// <summary>Shows the best of what has dropped.</summary>
    public void SaveDropData(IEnumerable<CSItem> drops)
    {
        // Goods come best first, so with more than ten kinds the lowest qualities are left out.
        // Slots past the end get id 0 and number 0, which overwrites what an earlier opening
        // showed.
        var items = Loot.Goods(drops);
        for (var i = 0; i < Slots; i++)
        {
            ShowCell(GetTrans("drop" + (i + 1)), items.ElementAtOrDefault(i)?.id ?? 0, items.ElementAtOrDefault(i)?.num ?? 0);
        }
    }

    private void Resume()
    {
        var wasHeld = _holdsLevel;
        // Cleared before the events go out, so a handler that closes the window again finds
        // nothing to release.
        _holdsLevel = false;
        // What has happened to the level meanwhile stands.
        if (wasHeld && GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Pause)
        {
            // Reached only if the level is still paused. Had it ended in the meantime, going back
            // to the last state would undo that. The second event also clears the pause flag in
            // LevelClock.
            GameState.SetLevelStateType(GameState.GetLastLevelStateType(), true);
            EventSys.Instance.AddEventNow(Event.GamePause, false);
            EventSys.Instance.AddEventNow(Event.UI_Msg_LevelLimitTimePause, false);
        }
    }

    private void ExitGame()
    {
        if (MapMgr.Instance.isSingleJingZhouBattle())
        {
            SingleJingZhouBattleSys.Instance.ClickToExit();
        }
        SceneSys.Instance.curSceneController?.GiveupAndQuitFuben();
        // Closing comes last: Resume then sees the state that giving up has left and doesn't
        // overwrite one that is no longer Level_Pause.
        CloseSelf();
    }
}
