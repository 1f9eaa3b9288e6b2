namespace Client;

/// <summary>What the main screen shows by itself: stick, experience, clock, the way that the hero walks, and nothing at all for a picture.</summary>
public partial class HandlePrimaryWindow
{
    private const float StickRadius = 85;

    /// <summary>Seconds between two looks at the clock.</summary>
    private const int RefreshSeconds = 30;

    private int m_secondTime;
    private Node? joyStickBgTrans;
    private Node? m_joyFinger;
    private Widget? m_bgSprite;

    private bool showTransportBtn;
    private float m_transportStarttime, m_transportDuration;
    private Routine? m_scheduleUpdater;

    private bool isNavTipsShowing;

    private void PrimaryInitJoyStick()
    {
        if (GetTrans("joystickBtn") is not { } stick)
        {
            return;
        }
        stick.GetOrAdd<JoystickTouch>();
        JoystickTouch.m_cam = m_cameraStruct?.m_camera;
        joyStickBgTrans = GetTrans(stick, "btn_bg");
        m_joyFinger = GetTrans(stick, "joyFingerPoint");
        m_bgSprite = joyStickBgTrans?.Get<Widget>();
        SetActive(joyStickBgTrans, true);
        ShowStick(false, default);
    }

    /// <summary>The knob follows the finger, and the pad steps forward while it is held.</summary>
    private void PrimaryHandleJoyStickAlpha(int type, Vector3 way) => ShowStick(type is 1, way);

    private void ShowStick(bool isHeld, Vector3 offset)
    {
        if (m_bgSprite != null)
        {
            m_bgSprite.Alpha = isHeld ? 1 : 0.5f;
        }
        if (m_joyFinger != null)
        {
            var length = offset.Length();
            m_joyFinger.LocalPosition = length > StickRadius ? offset * (StickRadius / length) : offset;
        }
    }

    /// <summary>Five segments, a fifth of the level each.</summary>
    private void UpdateExpProcess()
    {
        const int Segment = 200;
        long exp = CAccMgr.Instance.Exp, need = CAccMgr.Instance.GetNeedEXPByLv(-1);
        var permille = need == 0 ? 0 : exp * 1000 / need;
        for (var k = 1; k <= 5; k++)
        {
            var segment = GetTrans("progressexp" + k);
            SetActive(segment, k <= (permille / Segment) + 1);
            SetFillSprite(segment, Math.Clamp((permille - ((k - 1) * Segment)) / (float)Segment, 0, 1));
        }
        ShowExpNum(exp, need);
    }

    private void ShowExpNum(long exp, long need)
    {
        var percent = need == 0 ? 0 : (float)exp / need * 100;
        SetLabel(GetTrans("exp_speed"), CAccMgr.Instance.IsAtTop
            ? TextData.GetText(EnumText.ET_LevelTop) : string.Create(CultureInfo.InvariantCulture, $"{exp}/{need} ({percent:F2}%)"));
    }

    /// <summary>Time, and every half minute network and battery.</summary>
    private void UpdateSecondInfo()
    {
        if (Version.Instance.CheckIsOversea() && Version.Instance.CheckIsPrePublish())
        {
            Array.ForEach(["timer_num", "dcbg", "wf"], name => SetActive(name, false));
            return;
        }
        SetLabel(GetTrans("timer_num"), Clock.Now.ToString("HH:mm", CultureInfo.InvariantCulture));
        if (m_secondTime < RefreshSeconds)
        {
            m_secondTime++;
            return;
        }
        m_secondTime = 0;
        SetSprite(GetTrans("wf"), Network.State switch
        {
            Reachability.LocalNetwork => "ico_common_wf",
            Reachability.Carrier => "ico_common_4g",
            _ => "ico_common_2g",
        });
        SetActive(GetTrans("dcbg"), TarvoIAPLib.HasBattery);
        var bars = Math.Min((int)((TarvoIAPLib.GetBatteryLevelPercent() / 25f) + 0.5f), 4);
        for (var k = 1; k <= 4; k++)
        {
            SetActive(GetTrans("dcbg", "line" + k), k <= bars);
        }
    }

    /// <summary>Says where the hero walks to by himself, or whom he follows.</summary>
    private void HandleChangeNavState(bool isNav)
    {
        if (ActorManager.Instance?.GetHeroActor() is not SceneActor hero)
        {
            return;
        }
        var isDriven = hero.GetActorComponent<ActorAIComponent>() is { IsAi: true, EnableAI: true };
        if (isNav && !isDriven)
        {
            ShowZiDoXuLuTrans(true);
        }
        // In a match it is said only while he runs: who has felled whom stands in the same place.
        else if (TeamSys.Instance.IsFollowTeamLeader && !WrapSys.CheckCurrentIsPvP())
        {
            TeamSys.Instance.SetNavTargetToLeader();
            ShowZiDoXuLuTrans(true);
        }
        else
        {
            ShowZiDoXuLuTrans(false);
        }
    }

    private void HandleShowAutoPathSearching(long? roleId, bool show)
    {
        const int Following = 2201002;
        if (show == isNavTipsShowing)
        {
            return;
        }
        if (show && roleId is long rid)
        {
            AddNavTarget(TeamSys.Instance.GetTeamMateNameByRid(rid) ?? "", TextData.GetText(Following));
        }
        ShowZiDoXuLuTrans(show);
    }

    private void ShowZiDoXuLuTrans(bool isNav)
    {
        const int OnTheWay = 2201001;
        isNavTipsShowing = isNav;
        var tip = GetTrans("zidongxunlu");
        var target = UITempDataPool.GetData(EnumUITempData.ETD_Nav_Target) as string;
        // A click on the ground leads nowhere that has a name.
        SetActive(tip, isNav && !string.IsNullOrEmpty(target));
        if (isNav)
        {
            var title = UITempDataPool.GetData(EnumUITempData.ETD_Nav_Title) as string;
            // The hero may set out while a talk still hides the main screen.
            SetLabel(GetTrans(tip, "label"), target);
            SetLabel(GetTrans(tip, "title"), string.IsNullOrEmpty(title) ? TextData.GetText(OnTheWay) : title);
        }
    }

    /// <summary>The chat's window lies over the strip that shows the last lines, and over the experience.</summary>
    private void HandleChangeChatState(bool isChatting)
    {
        const float ClosingSeconds = 0.125f;
        if (isChatting)
        {
            Show("chat_root", false);
            SetActive("progressexpRoot", false);
            return;
        }
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                // The first fight brings its controls one by one.
                if (IsDestroyed || NewPlayerGuideSys.Instance.isInNewPlayerGuide
                    || TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.chat_ui_window) == true)
                {
                    return;
                }
                SetActive("progressexpRoot", true);
                Show("chat_root", true);
                if (IsTown)
                {
                    Show("Inventory_Btn", true);
                }
                ShowVoiceChannel();
            },
            ClosingSeconds);
    }

    private void ShowVoiceChannel()
    {
        const int Channel = 62053;
        SetActive(GetTrans("chat_root", "channel"), OpenFunctionAdvanceSys.Instance.isComeInToSysByLevel(EnumFunctionID.RealVoice));
        if (RTVoiceChatSys.Instance.GetCurrentChannel() is { } channel)
        {
            SetLabel(GetTrans(GetTrans("btn_radio"), "label"),
                channel.ChannelName + (channel.ChatType == ChatMessageType.Silent ? "" : TextData.GetText(Channel)));
        }
    }

    /// <summary>Hides everything, so that nothing stands before a beautiful picture; a touch brings the way back.</summary>
    private void ScreenShotEnable(bool enable)
    {
        GameRoot.m_screenShotMode = enable;
        SetActive("FightUIRoot", !enable);
        SetFightStat(enable);
        ShowMapWindow(!enable);
        if (!enable)
        {
            InitFightRoot(false);
        }
        else
        {
            const int HowToReturn = 991033;
            ShowTips(HowToReturn);
        }
        HUDRetIconVisible(false);
    }

    /// <summary>Some maps have a screen of their own.</summary>
    private static void ShowMapWindow(bool show)
    {
        var map = MapMgr.Instance.CurrentMapType;
        if (IsRace(map))
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_ChangePhotoMode, !show);
        }
        TarvoWindowEnum? window = map switch
        {
            enPworldMapType.enPworldMapType_JingzhouWaiting => TarvoWindowEnum.HeroicAssembly_wait_ui_window,
            enPworldMapType.enPworldMapType_Jingzhou => TarvoWindowEnum.jingzhou_play_ui_window,
            enPworldMapType.enPworldMapType_WeaponKingWaiting => TarvoWindowEnum.weaponking_waiting_ui_window,
            enPworldMapType.enPworldMapType_WeaponKingTangle => TarvoWindowEnum.weaponking_melee_ui_window,
            enPworldMapType.enPworldMapType_WeaponKingArena => TarvoWindowEnum.weaponking_duel_ui_window,
            enPworldMapType.enPworldMapType_GuildCityBattle => TarvoWindowEnum.citybattle_play_ui_window,
            _ => null,
        };
        if (window is { } own)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(own, show);
        }
    }

    private void HandleFullScreenIcon(bool visible)
    {
        if (!m_open)
        {
            // A page has pictures of its own.
            return;
        }
        HUDRetIconVisible(visible);
        if (!visible)
        {
            ScreenShotEnable(true);
        }
    }

    /// <summary>The way back out of the picture mode shows for some seconds after each touch.</summary>
    private void HUDRetIconVisible(bool visible)
    {
        const float Seconds = 3;
        CancelCalls(nameof(SetIconVisible));
        SetActive("btn_ret", visible);
        if (visible)
        {
            CallLater(nameof(SetIconVisible), Seconds);
        }
    }

    private void SetIconVisible() => SetActive("btn_ret", false);

    /// <summary>How far the hero is with something that takes its time.</summary>
    private void HandleDisplayActionSchedule(bool show, float? duration)
    {
        m_scheduleUpdater?.Stop();
        (showTransportBtn, m_transportDuration, m_transportStarttime) = (show, duration ?? 0, GameRoot.m_gameTime);
        SetSlider(GetTrans("actionSchedule"), 0);
        SetActive("actionSchedule", showTransportBtn);
        if (showTransportBtn)
        {
            RunSchedule();
        }
    }

    private void RunSchedule()
    {
        if (Node.Active)
        {
            m_scheduleUpdater?.Stop();
            m_scheduleUpdater = StartRoutine(UpdateScheduleSlider());
        }
    }

    private System.Collections.IEnumerator UpdateScheduleSlider()
    {
        var bar = GetTrans("actionSchedule");
        for (var share = 0f; share < 1;)
        {
            share = m_transportDuration > 0 ? Math.Min((GameRoot.m_gameTime - m_transportStarttime) / m_transportDuration, 1) : 1;
            SetSlider(bar, share);
            yield return null;
        }
    }
}
