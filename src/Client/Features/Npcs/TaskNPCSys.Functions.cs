namespace Client;

/// <summary>What townspeople can do for the player.</summary>
public partial class TaskNPCSys
{
    /// <summary>The sign of a function's window; others have none.</summary>
    public static string IconForNPCFunc(ResNPCFunc function) => (NpcFuncType)function.type == NpcFuncType.Feature
        ? TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(function.param1)?.SmallIcon ?? "" : "";

    public void ExecuteNpcFunc(ResNPCFunc function, SceneActor npc)
    {
        const int GuildServiceText = 8031830;
        switch ((NpcFuncType)function.type)
        {
            case NpcFuncType.Feature when function.name == TextData.GetText(GuildServiceText):
                CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_GET_ACC, null, answer => OpenAfterGuildPause(answer, function));
                break;
            case NpcFuncType.Feature:
                OpenFeature(function);
                break;
            case NpcFuncType.Travel:
                MapMgr.Instance.GoToMap(function.param1, LookAhead);
                break;
            case NpcFuncType.ContestBoss:
                MutexSys.Instance.ResolveSysMutex(MutexFlag.FengYao, () => Contest(npc.m_SerialID));
                break;
            case NpcFuncType.SignUpWeaponKing:
                OnClickJoinWeaponKing(function);
                break;
            case NpcFuncType.LeaveBattle:
                MapMgr.Instance.GoToMap(function.param1, JingZhouBattleSys.Instance.StopAIwhileTeleport());
                EventSys.Instance.AddEventNow(Event.JingZhouBattle_Exit_SafeZone);
                break;
            case NpcFuncType.Propose:
                EndTalk(true);
                MarriageSys.Instance.RequestMarry();
                break;
            case NpcFuncType.WeddingParade:
                EndTalk(true);
                MarriageSys.Instance.RequestWeddingParade();
                break;
            case NpcFuncType.Divorce:
                EndTalk(true);
                MarriageSys.Instance.RequestDivorce(function.param1, null);
                break;
        }
    }

    /// <summary>Asks whether to enter the contest of a kind of weapon, or to go and fetch one of that kind.</summary>
    public static void OnClickJoinWeaponKing(ResNPCFunc function)
    {
        const int WeaponTexts = 1600515, NotNowText = 1600528, ChangeText = 1600529, EnterText = 1600530;
        const int GivenText = -100;
        if (ActorManager.Instance.GetHeroActor()?.GetActorComponent<ActorWeaponControllerComponent>()?.CurWeapon?.m_tableData is not { } weapon)
        {
            return;
        }
        var (held, wanted) = ((int)weapon.set, function.param1);
        HandleErrorWindow.m_contentID = GivenText;
        if (held == wanted)
        {
            HandleErrorWindow.m_contentStr = TextData.GetText(EnterText, TextData.GetText(EnumText.ET_NotAtThisHour + wanted));
            HandleErrorWindow.m_okCallBack = (_, _) => MutexSys.Instance.ResolveSysMutex(
                MutexFlag.OnlineFuben, () => EventSys.Instance.AddEventNow(Event.WeaponKing_SwitchState, WeaponKingEvent.SignUpStart, wanted));
            HandleErrorWindow.OpenInTurn(1);
            return;
        }
        HandleErrorWindow.m_contentStr = TextData.GetText(
            WeaponTexts, TextData.GetText(WeaponTexts + held), TextData.GetText(WeaponTexts + wanted), TextData.GetText(EnumText.ET_NotAtThisHour + wanted));
        (HandleErrorWindow.m_okStr, HandleErrorWindow.m_cancelStr) = (TextData.GetText(ChangeText), TextData.GetText(NotNowText));
        HandleErrorWindow.m_okCallBack = static (_, _) => BaseUI.OpenWindow(TarvoWindowEnum.packsack_main_ui_window, 2);
        HandleErrorWindow.OpenInTurn(12);
    }

    /// <summary>The contest has taken the hero: on to where its fighters wait.</summary>
    public static void SignUp(SCPackage answer)
    {
        if (answer.body?.signUpInfo is not { } info)
        {
            return;
        }
        LuaRootSys.Instance.GetLuaSystem("WeaponKingSys")?.CallLuaFunc("SetSignUpInfp", info);
        if (TableLoader.Instance.Find<ResSceneMap>(info.area_id)?.sceneTranID is [var first, ..] && TableLoader.Instance.Find<Restran>(first) is { } gate)
        {
            EnterMapInfo entry = new(enPworldMapType.enPworldMapType_WeaponKingWaiting, info.area_id)
            {
                ip = info.ip,
                port = info.port,
                pos = new(new(gate.posX, gate.posY, gate.posZ)),
            };
            MapMgr.Instance.GoToMap(entry, null, false);
        }
    }

    private static void OpenAfterGuildPause(SCPackage answer, ResNPCFunc function)
    {
        if (answer.body?.accInfoRsp is not { } account)
        {
            return;
        }
        var left = account.guild_cd_time - TimerSys.Instance.GetCurrentDoubleTime();
        if (left <= 0)
        {
            Instance.OpenFeature(function);
            return;
        }
        var seconds = (int)left;
        BaseUI.ShowTips((int)EnumText.ET_Guild8003, $"{seconds / 3600}", $"{seconds / 60 % 60}", $"{seconds % 60}");
    }

    /// <summary>Claims a boss who roams about.</summary>
    private static void Contest(long boss)
    {
        MapNetSys.Instance.SendMsgToPVPSrv(
            CS_CMD.CS_AREA_CMD_AIMONSTER_SNATCH_ASCRIPTION, new() { AImonsterSnatchAscription = new() { seq = boss } },
            static _ =>
            {
                DataEyeSys.Instance.SendCustomEvent("参与将星降临");
                DataEyeSys.Instance.SendTarvoEventData("将星降临", "参与将星降临");
            },
            refusal =>
            {
                if (refusal.head?.errno == (int)CS_ERRNO.ERRNO_MONSTER_NO_EXIST)
                {
                    ActorManager.Instance.Destroy(boss, true);
                }
            });
        EndTalk(true);
    }

    private void OpenFeature(ResNPCFunc function)
    {
        const int ForeignGroundText = 2510028;
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildLord
            && GuildLordMap.Instance.NowGuildID != GuildSys.Instance.GetSelfGuildID())
        {
            BaseUI.ShowTips(ForeignGroundText);
        }
        else if (OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(function.param1, function.param2))
        {
            CloseTaskNPCWindow();
        }
    }

    /// <summary>Whoever runs through a gate runs on; with the camera as it was he would often run straight back.</summary>
    private static void LookAhead()
    {
        if (FollowCamera.m_VisualType != VisualType.DefaultVisual && ActorManager.Instance.GetHeroActor() is { } hero)
        {
            FollowCamera.m_OriginEulerAngles = FollowCamera.m_OriginEulerAngles with { Y = hero.viewComponent.EulerAngle.Y };
            EventSys.Instance.AddEventNow(Event.ResetMainCamera, false);
        }
    }
}
