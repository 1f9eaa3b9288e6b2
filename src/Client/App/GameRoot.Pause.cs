/*
 * Handles pausing, long sleep and leaving the game. The exit key leads through CheckExitKey to a
 * platform's own way out or to PauseAndAsk, which pauses a running level and then asks; refusing
 * sends the end of the pause through TellPause. Separately, OnPause silences sound and voice and
 * sets _isPaused, which NoticeSleep needs to tell a long sleep from a slow frame.
 */
namespace Client;

public sealed partial class GameRoot
{
    /// <summary>Seconds of sleep after which the connection is made anew, and after which the player is signed out.</summary>
    private const float ReconnectAfter = 300, SignOutAfter = 1200;

    /// <summary>
    /// Written by OnPause only. While it is false, NoticeSleep ignores even a very long frame.
    /// </summary>
    private bool _isPaused;

    /// <summary>Pauses a running level.</summary>
    public void HandleAppPauseAction(bool isNeedLowFPS)
    {
        // Does nothing outside a fight, in a level already paused or after its end. A missing
        // GameStateMgr counts as no fight.
        if (EventSys.Instance == null || GameStateMgr.Instance?.CheckNowIsInFight() != true
            || GameState.GetLevelStateType() == GameState.ELevelStateType.Level_Pause || GameState.CheckHasGameOver())
        {
            return;
        }
        TellPause(true);
        if (isNeedLowFPS)
        {
            // Slows the game to one frame a second. The way over the exit key passes false, so the
            // question is drawn at the usual rate.
            ms_gameFPS = ms_uiFPS = App.TargetFrameRate = 1;
        }
    }

    /// <summary>Asks whether to leave the game. Anything but "1" is ignored.</summary>
    public void OnExitGame(string strExit)
    {
        if (strExit != "1")
        {
            return;
        }
        if (Version.Instance.GetCurrentSdkPlatform() == 666)
        {
            // On this platform the listeners of RightBtnClick take over, and no question is asked
            // here.
            EventSys.Instance?.AddEventNow(Event.RightBtnClick, null);
        }
        else
        {
            AskToQuit();
        }
    }

    protected override void OnPause(bool paused)
    {
        _isPaused = paused;
        if (paused)
        {
            AudioSys.Instance?.PauseAllSound();
            RTVoiceChatSys.Instance?.PauseVoiceChat();
            // Saved on the way out, so the settings are kept even if the game is never resumed.
            Settings.Save();
            return;
        }
        RvxSDKMgr.Instance?.SendEvent(RvxEventType.BecomeActive);
        AudioSys.Instance?.RecoveryAllSound();
        RTVoiceChatSys.Instance?.ResumeVoiceChat();
    }

    /// <summary>Minimised, the game runs on, and so does its connection. Only a computer that slept has frames of minutes.</summary>
    private void NoticeSleep()
    {
        const int AwayTooLong = 990001002;
        if (!_isPaused)
        {
            return;
        }
        // The longer limit is tested first, as it would also pass the shorter one. 1500 seconds
        // sign the player out; 400 reconnect him in the main city or guild territory and do
        // nothing in a fight.
        if (Clock.RealDelta >= SignOutAfter)
        {
            // The notice is only for someone who has a player; the sign-out follows either way.
            if (CAccMgr.Instance?.HasPlayer == true)
            {
                Trouble.Ask(TextData.GetText(AwayTooLong), ("OK", static () => { }));
            }
            OnSwitchAccount("");
        }
        else if (Clock.RealDelta >= ReconnectAfter && GameStateMgr.Instance?.GetCurStateType() is EGameStateType.MainCityState or EGameStateType.GuildTerritoryState)
        {
            CNetSys.Instance?.ResetAutoConnect();
            MapMgr.Instance?.ReEnterMap(null);
        }
    }

    protected override void OnQuit()
    {
        EventSys.Instance?.AddEventNow(Event.DataEyeApplicationQuit);
        DataEyeSys.Instance?.LoginOut();
        // Comes after the event and the logout, so settings changed by their handlers are saved
        // too.
        Settings.Save();
    }

    /// <summary>
    /// Both events must go out together and with the same value, or their listeners would disagree
    /// about the pause.
    /// </summary>
    private static void TellPause(bool pauses)
    {
        EventSys.Instance?.AddEventNow(Event.GamePause, pauses);
        EventSys.Instance?.AddEventNow(Event.UI_Msg_LevelLimitTimePause, pauses);
    }

    /// <summary>Asks whether to leave the game, and does so.</summary>
    public static void AskToQuit()
    {
        // The window takes its texts and callbacks from static fields, so all of them are set
        // before it is opened, replacing those of an earlier question.
        HandleErrorWindow.m_titleStr = TextData.GetText(EnumText.ET_LeaveGame);
        HandleErrorWindow.m_contentStr = TextData.GetText(8020535);
        HandleErrorWindow.m_okCallBack = static (_, _) =>
        {
            EventSys.Instance?.AddEventNow(Event.DataEyeApplicationQuit);
            QVSDKMgr.Instance.Destory();
            App.Quit();
        };
        // Declining and closing mean the same: the level goes on. The end of the pause is sent
        // even if no level had been paused.
        HandleErrorWindow.m_noCallBack = HandleErrorWindow.m_cancelCallBack = static (_, _) =>
        {
            TellPause(false);
            if (CAccMgr.Instance?.m_isKickedOff == true)
            {
                // The question has taken the place of the one that led out of a game without a server.
                EventSys.Instance?.AddEvent(Event.UI_Msg_LoginOut);
            }
        };
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.error_ui_window, true, 1);
    }

    private static void NoticeInput()
    {
        // In screenshot mode, any key or one of the three mouse buttons brings the full-screen
        // icons back.
        if (m_screenShotMode
            && (Input.AnyKeyDown || Input.WentDown(MouseButton.Left) || Input.WentDown(MouseButton.Right) || Input.WentDown(MouseButton.Middle)))
        {
            EventSys.Instance?.AddEventNow(Event.FullScreenIconVisible, true);
            EventSys.Instance?.AddEventNow(Event.FullScreenIconVisibleForWaiguan, true);
        }
    }

    private void CheckExitKey()
    {
        if (!Input.WentDown(Key.Escape) || EventSys.Instance == null)
        {
            return;
        }
        var version = Version.Instance;
        // The first match wins. The channels with their own exit come first and get the action to
        // run as the event's argument; the rest may ask only once loading is over.
        if (version.CheckIsVellinChannel())
        {
            EventSys.Instance.AddEventNow(Event.RightBtnClick, (Action)QVSDKMgr.Instance.ExitGame);
        }
        else if (version.GetCurrentSdkPlatform() == 666 || version.CheckIsKoreaGoogle() || version.CheckIsKoreaOneStore() || version.CheckIsEuropeAndAmerica())
        {
            EventSys.Instance.AddEventNow(Event.RightBtnClick, (Action)AskToQuit);
        }
        else if (HandleLoadingWindow.m_loadingOver)
        {
            // Where the key is Escape, it leaves what lies on top before it leaves the game.
            if (Version.Device == DevicePlatform.Desktop && RightBtn.Instance is { } back)
            {
                // PauseAndAsk is handed over as the last resort and not called here, so the button
                // can first close what is open.
                back.HandleRightBtn(PauseAndAsk);
            }
            else
            {
                PauseAndAsk();
            }
        }
    }

    private void PauseAndAsk()
    {
        // Pausing comes before the question, so the fight stands still while it is up. Outside a
        // fight this call does nothing and the question appears all the same.
        HandleAppPauseAction(false);
        OnExitGame("1");
    }
}
