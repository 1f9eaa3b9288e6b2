namespace Client;

/// <summary>The buttons that belong to no module.</summary>
public partial class HandlePrimaryWindow
{
    private const int OutOfTerritory = 10000, FirstGiftText = 991061;

    /// <summary>Buttons that just open a window, and the state it opens with.</summary>
    private static readonly Dictionary<string, (TarvoWindowEnum Window, int State)> s_openers = new()
    {
        ["Inventory_Btn"] = (TarvoWindowEnum.packsack_main_ui_window, 2),
        ["VIPBtn"] = (TarvoWindowEnum.vip_ui_window, 0),
        ["ico_charge"] = (TarvoWindowEnum.charge_ui_window, 0),
        ["ico_seven"] = (TarvoWindowEnum.shopping_ui_window, 0),
        ["ico_activity"] = (TarvoWindowEnum.task_ui_window, 1),
        ["ico_zhengba"] = (TarvoWindowEnum.zhengba_ui_window, 0),
        ["btn_tequan"] = (TarvoWindowEnum.tequan_ui_window, 0),
    };

    /// <summary>What their use is counted as.</summary>
    private static readonly Dictionary<string, int> s_reports = new()
    {
        ["Inventory_Btn"] = 3303004,
        ["backBG"] = 3303004,
        ["mount_Btn"] = 3303003,
        ["btn_Left"] = 1202102,
        ["btn_ret"] = 1501201,
    };

    private bool showSpeedBtn;
    private string m_speedUpSkillKey = "";
    private SkillCDState? m_speedUpCDState;

    public override void Click(Node obj)
    {
        base.Click(obj);
        if (!Answer(obj))
        {
            return;
        }
        if (MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
            && !(obj.Name == "allFunction" && TaskSys.Instance.WaitForMenu()))
        {
            // Whoever presses buttons wants to decide for himself. A look into the menu decides nothing yet.
            TaskSys.Instance.ClearAutoTaskState();
        }
    }

    /// <returns>False when the click has no effect at all.</returns>
    private bool Answer(Node button)
    {
        if (s_reports.TryGetValue(button.Name, out var packet) && !(button.Name == "backBG" && !OpensBag))
        {
            GameAnalyzeSys.Instance.AddDataPacket(packet);
        }
        if (s_openers.TryGetValue(button.Name, out var opener))
        {
            Open(opener.Window, opener.State);
            return true;
        }
        switch (button.Name)
        {
            case "allFunction":
                HandleFightSysSwitch();
                break;
            case "ico_jingcai":
                ActivityGuideSys.Instance.RefreshActivityGuidedWindow(1);
                break;
            case "top2":
                ScreenShotEnable(true);
                break;
            case "btn_ret":
                ScreenShotEnable(false);
                break;
            case "btn_known":
                GetTrans("first_steps")?.Get<FirstSteps>()?.End();
                break;
            case "backBG" when OpensBag:
                Open(TarvoWindowEnum.packsack_main_ui_window);
                break;
            case "firstFlushGiftBtn" when !VipSys.Instance.IsEverFlush():
                ShowTips(FirstGiftText);
                DiamondChargeWindow.OpenDiamondChargeWindow();
                break;
            case "firstFlushGiftBtn" or "vipLvGiftBtn":
                VipSys.Instance.HandleMainVipGiftBtnClick();
                break;
            case "VIPRoot" when MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP || MapMgr.Instance.isMystery():
                return false;
            case "VIPRoot":
                Open(TarvoWindowEnum.vip_ui_window);
                break;
            case "btn_Left":
                LeaveTerritory();
                break;
            case "mount_Btn":
                HandleClickMountBtn();
                break;
            case "speedup":
                HandleSightseeingSpeedUp();
                break;
            case "bt_pause" when GameActorManager.ThisInstance.GetHeroActor() != null:
                PVEEscortSys.Instance.PausePVEEscort();
                break;
            case "btn_yaoqing":
                TeamSys.Instance.CreatXunBaoTeam(() => Open(TarvoWindowEnum.newteam_invite_ui_window));
                break;
            case "btn_jinru":
                LuaRootSys.Instance.GetLuaSystem("XunBaoSys")?.CallLuaFunc("EnterOnlineMapReq");
                break;
            case "btn_tuichu":
                HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_LeaveCaveForTeam), () => MapMgr.Instance.GoToMap(OutOfTerritory, null));
                break;
            case "btn_climbtower_left":
                PauseTower();
                break;
            case "btn_bbs":
                QVSDK_CustomerService(1);
                break;
            case "btn_member":
                QVSDK_CustomerService(2);
                break;
            case var name when name.StartsWith("mount_", StringComparison.Ordinal):
                ClickMountMenu(button, name["mount_".Length..]);
                break;
        }
        return true;
    }

    public void QVSDK_CustomerService(int app) => QVSDKMgr.Instance.CustomerService(app);

    /// <summary>The portrait opens the bag, but not in the middle of a fight.</summary>
    private bool OpensBag => IsTown && !MapMgr.Instance.isJingZhouBattle();

    private static void Open(TarvoWindowEnum window, int state = 0) => TarvoWindowMgr.Instance?.SetWindowStatus(window, true, state);

    private static void LeaveTerritory()
    {
        const int Territory = 4;
        if (MapMgr.Instance.m_PreMapID == Territory)
        {
            // The server knows a better place.
            MapMgr.Instance.GoToMap(null, null, false);
        }
        else
        {
            MapMgr.Instance.GoToMap(OutOfTerritory, null);
        }
    }

    private static void PauseTower()
    {
        const int AskToLeave = 3;
        if (MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_SingleClimbeTower
            || LuaRootSys.Instance.GetLuaSystem("ClimbeTowerSys")?.GetLuaData("m_isInPeerless") is true
            || TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.climbetowertimecounter_ui_window) == true)
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.GamePause, true);
        Open(TarvoWindowEnum.climbetower_tips_ui_window, AskToLeave);
    }

    /// <summary>Mounts or dismounts; who carries others decides first what becomes of them.</summary>
    private void HandleClickMountBtn()
    {
        if (IsTown && !MayRide && !MountSys.Instance.IsChengkeState(false))
        {
            ShowTips(EnumText.ET_ThatOpensAtLevel, $"{OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(MountFunction)}");
            return;
        }
        if (MarriageSys.Instance.CheckInParade(false) || !MountSys.Instance.CanClickMountBtn())
        {
            return;
        }
        if (CoRiders.Count > 0)
        {
            SetActive("mount_show_tips", true);
        }
        else
        {
            MountSys.Instance.SwitchRideState();
        }
    }

    private static List<ScenePlayerData> CoRiders =>
        (ActorManager.Instance?.GetHeroActor() as SceneActor)?.attributeComponent.scenePlayerData?.m_followers ?? [];

    /// <summary>Lists who rides with the hero. The menu itself opens with the mount's button.</summary>
    private void UpdateMountMenu()
    {
        const int SetDown = 2400111, Lines = 4, LineHeight = 38, FullHeight = 240;
        var riders = CoRiders;
        var menu = GetTrans("mount_show_tips");
        if (riders.Count == 0)
        {
            SetActive(menu, false);
            return;
        }
        for (var line = 1; line <= Lines; line++)
        {
            var isThere = line <= riders.Count;
            var node = GetTrans(menu, "mount_leave" + line);
            SetLabel(node, isThere ? TextData.GetText(SetDown, riders[line - 1].m_name) : "");
            SetActive(node, isThere);
        }
        if (GetTrans(menu, "bg")?.Get<Widget>() is { } back)
        {
            back.Size = back.Size with { Y = FullHeight - (LineHeight * (Lines - riders.Count)) };
        }
    }

    private void ClickMountMenu(Node button, string what)
    {
        const string Leave = "leave";
        if (what is "mask" or "allquit")
        {
            if (what == "allquit")
            {
                MountSys.Instance.SwitchRideState();
            }
            SetActive(button.Parent, false);
        }
        else if (what.StartsWith(Leave, StringComparison.Ordinal)
            && int.TryParse(what.AsSpan(Leave.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var line))
        {
            MountSys.Instance.KickoffCoRiderByIndex(line - 1);
        }
    }

    private static void HandleSightseeingSpeedUp()
    {
        if (GameActorManager.ThisInstance.GetHeroActor() is not SceneActor hero)
        {
            return;
        }
        if (hero.StateType == ActorStateType.Sightseeing)
        {
            hero.SendActorComponentEvent(default(SightseeingAccelerateEvent));
            return;
        }
        PVEEscortSys.Instance.AddSpeedUpBuff();
        if (hero.StateType == ActorStateType.Idle)
        {
            PVEEscortSys.Instance.PerformSoloEscort(hero, true);
        }
    }

    private void InitSpeedUpBtn()
    {
        SetActive(GetTrans("bt_speed", "Cover"), false);
        SetGray(GetTrans("bt_speed", "speedup"), false);
    }

    /// <summary>A ride through the land begins or ends: it can be sped up, but not fought on.</summary>
    private void HandleShowSpeedUpBtn(bool show, string? skillKey)
    {
        NoteSpeedUp(show, skillKey ?? "");
        ShowSpeedUpBtn(showSpeedBtn);
    }

    private void NoteSpeedUp(bool show, string skillKey)
    {
        (showSpeedBtn, m_speedUpSkillKey) = (show, skillKey);
        // Only an escort can be given up.
        SetActive("bt_pause", skillKey == ActorPlayerComponent.EscortKey);
    }

    private void ShowSpeedUpBtn(bool show)
    {
        SetActive("bt_speed", show);
        SetPVEEScrotState(show);
    }

    private void SetPVEEScrotState(bool isPVEEScrot)
    {
        Show("bt_right", !isPVEEScrot);
        if (m_selfOpenState == MenuShown)
        {
            Show("xitongwanfa", !isPVEEScrot);
        }
        SetActive(GetTrans("btngroup1"), isPVEEScrot, false);
    }

    /// <summary>The button for more speed is grey while that lasts, and then rests.</summary>
    private void UpdateSpeedUpCD()
    {
        if (!showSpeedBtn || (ActorManager.Instance?.GetHeroActor() as SceneActor)?.GetActorComponent<ActorPlayerComponent>()
            ?.m_coolDownSkillDic.GetValueOrDefault(m_speedUpSkillKey) is not { m_state: not SkillCDState.Full } entry)
        {
            return;
        }
        var cover = GetTrans("bt_speed", "Cover");
        if (entry.m_state != m_speedUpCDState)
        {
            SetActive(cover, entry.m_state == SkillCDState.CoolDown);
            SetGray(GetTrans("bt_speed", "speedup"), entry.m_state != SkillCDState.Ready);
        }
        if (entry.m_event.coolDownComplete)
        {
            TarvoTools.AddFx(ReadyEffect, 0.55f, GetTrans("bt_speed"), default);
        }
        if (entry.m_state == SkillCDState.CoolDown)
        {
            SetLabel(cover, (int)Math.Ceiling(entry.m_totalTime));
            cover?.Get<Sprite>()?.FillAmount = (float)(entry.m_totalTime / entry.m_leftTime);
        }
        m_speedUpCDState = entry.m_state;
    }
}
