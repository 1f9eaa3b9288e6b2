using static tarvo.enPworldMapType;

namespace Client;

/// <summary>The buttons along the bottom. Which of them there are depends on edition and device, and a template need not have all.</summary>
public sealed partial class HandlePortraitSettingWindow
{
    private const int RenameDeed = 101101, TermsText = 8033620, PushText = 7910200, BindText = 7900026, TermsAddress = 7910006;
    private const int FightingText = 5900001, QuitText = 5900002, NoEscapeText = 5900003, ParadeText = 5900005, QuitRaceText = 5900007, EscapedText = 5900008;

    private static Version Edition => Version.Instance;

    private static enPworldMapType MapKind => MapMgr.Instance.CurrentMapType;

    /// <summary>Frees a hero who can't move: out of the level, or to where he would be revived.</summary>
    public void DoEscapeStuck()
    {
        if (CheckCanExcuteEscapeStuck() is not 0 and var refusal)
        {
            ShowTips(refusal);
        }
        else
        {
            ExcuteEscapeStuck();
        }
    }

    /// <summary>The text that says why not; 0 when he may.</summary>
    private static int CheckCanExcuteEscapeStuck() => MapKind switch
    {
        enPworldMapType_MainCity or enPworldMapType_Mine when PVPSys.Instance.m_IsInFight && QiecuoSys.Instance.QiecuoState == 0 => FightingText,
        enPworldMapType_WeaponKingTangle or enPworldMapType_WeaponKingArena or enPworldMapType_PVP => NoEscapeText,
        _ => MarriageSys.Instance.CheckInParade(true) ? ParadeText : 0,
    };

    private static void Contact()
    {
        var (name, role, server) = (CAccMgr.Instance.Name, $"{CAccMgr.Instance.RID}", $"{CNetSys.Instance.getCurZoneNode()?.sid}");
        if (Edition.CheckIsEuropeAndAmerica() || Edition.CheckIsThailand())
        {
            ContactMgr.ShowContactWindow(name, role, server);
        }
        else if (Edition.CheckIsArabic())
        {
            ContactMgr.ShowFAQsContactWindow(name, role, server, $"{VipSys.Instance.GetVipLv()}");
        }
        else if (WebPageWindow.ContactPage.Length > 0)
        {
            OpenWindow(TarvoWindowEnum.wangye_ui_window);
        }
        else
        {
            ShowTips(WebPageWindow.NobodyText);
        }
    }

    private static void OnClickValidateStreamPkg()
    {
        if (!StreammingPackageSys.IsStreammingPackageReady())
        {
            ShowTips(EnumText.ET_PartNotHereYet);
        }
        else if (StreammingPackageFixSys.Instance.IsFixing)
        {
            OpenWindow(TarvoWindowEnum.jiaoyan_ui_window);
        }
        else
        {
            StreammingPackageFixSys.Instance.StartValidateAndFix();
        }
    }

    private static void ShowTerms()
    {
        WrapSys.PopupWindowSys_SetVisitUrl(TextData.GetText(TermsAddress));
        OpenWindow(TarvoWindowEnum.wangye_ui_window, 2);
    }

    private static void BindAccount()
    {
        RvxSDKMgr.Instance.ShowSwitchDialog();
        JavaMgr.ShowBindDialog();
        BindMgr.ShowBindDialog();
    }

    /// <summary>What a button does, and the point that the analytics get.</summary>
    private (int, Action?) ServiceOf(string button) => button switch
    {
        "btn_notice" => (3102101, () => ShowTips(EnumText.ET_NotInHere)),
        "btn_mainPage" => (3102102, () => ShowTips(EnumText.ET_NotInHere)),
        "btn_contact" => (3102103, Contact),
        "btn_exchageLogin" => (3102104, m_onExitClicked),
        "btn_libao" => (0, OpenGiftCode),
        "btn_jiaoyan" => (0, OnClickValidateStreamPkg),
        "bg_blk" or "btn_rename" => (0, () => OpenRenameWindow(RenameDeed)),
        "btn_bindTel" => (0, () => OpenWindow(TarvoWindowEnum.phone_ui_window)),
        "btn_tuolikasi" => (0, DoEscapeStuck),
        "btn_linkaccount" => (0, RvxSDKMgr.Instance.AccountChange),
        "btn_term" => (0, ShowTerms),
        "btn_bindaccount" => (0, BindAccount),
        _ => (0, null),
    };

    private void OpenGiftCode()
    {
        PortraitSys.Instance.ShowPortraitActiveCodeWindow(true);
        Close();
    }

    private void Hide(params string[] buttons) => Array.ForEach(buttons, name => SetActive(TryGetTrans(name), false));

    /// <summary>On an iPhone only some editions may offer gift codes.</summary>
    private void ShowGiftButton()
    {
        SetActive("btn_libao", Version.Device != DevicePlatform.Ios || Edition.CheckIsGorm() || Edition.CheckIsArab() || Edition.CheckIsFarrow()
            || Edition.GetChannel() is 179000 or 184000 or 160000 or 137000 or 150000 or 156000 or 181000
            || ((Edition.CheckisKoreaIos() || Edition.CheckIsThailand()) && !Edition.CheckIsPrePublish()));
        if (Version.Device == DevicePlatform.Android && Edition.CheckIsVietnam())
        {
            Hide("btn_contact", "btn_jiaoyan", "btn_libao");
        }
    }

    private void ShowServices()
    {
        SetActive("btn_jiaoyan", Constants.IS_SMALL_PKG);
        if (Edition.CheckIsPrePublish())
        {
            Hide("btn_jiaoyan", "btn_notice", "btn_mainPage", "btn_contact", "btn_wangluojiance", "btn_bindTel", "btn_account", "btn_linkaccount",
                "btn_bindaccount", "btn_switchacount");
        }
        if (Edition.GetChannel() is 115000 or 122000 or 133000 or 135000 or 134000 or 179000 or 180000 or 194000 or 184000 || WrapSys.CheckIsHOSKARDebug()
            || Edition.CheckIsFarrow() || Edition.CheckIsVeskar() || Edition.CheckIsRuvexChannel()
            || (Version.Device != DevicePlatform.Desktop && Edition.CheckIsArabic())
            // Nobody would answer.
            || (WebPageWindow.ContactPage.Length == 0 && !Edition.CheckIsEuropeAndAmerica() && !Edition.CheckIsThailand() && !Edition.CheckIsArabic()))
        {
            Hide("btn_contact");
        }
        SetActive("btn_term", Edition.CheckIsKoreaChannel());
        if (Edition.CheckIsKoreaChannel())
        {
            Write(Node, "btn_term", TextData.GetText(TermsText));
            Write(GetTrans("push"), "label", TextData.GetText(PushText));
            Hide("shock");
        }
        if (Edition.CheckIsPersia())
        {
            SetLabel(TryGetTrans("btn_bindaccount"), TextData.GetText(BindText));
            Hide("btn_commentGame");
        }
        if (Version.Device == DevicePlatform.Android && CNetSys.Instance.GetLoginChannel() is not (null or "" or "10000")
            && (Edition.CheckIsEuropeAndAmerica() || Edition.CheckIsArabic()))
        {
            Hide("btn_bindaccount");
        }
        RepositionGrid(GetTrans("bottomRight_Grid"), true);
    }

    private void ExcuteEscapeStuck()
    {
        switch (MapKind)
        {
            case enPworldMapType_SingleFuben or enPworldMapType_SinglePlot:
                QuitMap();
                break;
            case enPworldMapType_WeaponKingWaiting or enPworldMapType_OnlienFuben or enPworldMapType_GuoGuanZhanJiang or enPworldMapType_Mystery
                or enPworldMapType_HorseRace:
                HandleErrorWindow.Ask(TextData.GetText(MapKind == enPworldMapType_HorseRace ? QuitRaceText : QuitText), QuitMap);
                break;
            case enPworldMapType_Jingzhou:
                MoveTo(JingZhouBattleSys.Instance.GetMyReviveTransmitID());
                break;
            case enPworldMapType_JingzhouWaiting:
                MoveTo(JingZhouBattleSys.Instance.GetWaitTransmitID());
                break;
            case enPworldMapType_GuildCityBattle:
                MoveTo(GuildCityBattleSys.Instance.GetMyReviveTransmitID());
                break;
            case enPworldMapType_MainCity or enPworldMapType_Mine or enPworldMapType_GuildLord:
                if (QiecuoSys.Instance.QiecuoState != 0)
                {
                    QiecuoSys.Instance.SendQiecuoSurrender();
                }
                MoveTo(TableLoader.Instance.Find<ResSceneMap>(MapMgr.Instance.CurrentMapID)?.sceneTranID.FirstOrDefault() ?? 0);
                break;
            default:
                ShowTips(NoEscapeText);
                break;
        }
    }

    private void QuitMap()
    {
        if (MapKind == enPworldMapType_WeaponKingWaiting)
        {
            WeaponKingSys.Instance.ExitWeaponKingMap();
        }
        else if (MapKind == enPworldMapType_HorseRace)
        {
            RideMatchSys.Instance.ExitRideMatch();
        }
        else
        {
            SceneSys.Instance.curSceneController?.GiveupAndQuitFuben();
        }
        ShutWindow(TarvoWindowEnum.set_ui_window);
    }

    private static void MoveTo(int transmitPoint)
    {
        if (transmitPoint > 0)
        {
            MapMgr.Instance.GoToMap(transmitPoint, () =>
            {
                ShowTips(EscapedText);
                ShutWindow(TarvoWindowEnum.set_ui_window);
            });
        }
    }
}
