namespace Client;

/// <summary>
/// Takes the player from the login screen into the first map: signs the account in, and hands over to the map of its hero, or to the
/// making of one.
/// </summary>
[RegisterSystem(typeof(LoginAuthSys), isInitNeed: true)]
public sealed class LoginAuthSys : TCoreSystem<LoginAuthSys>, IInitializeable, IResetable
{
    /// <summary>Seconds after which another sign-in may be asked for, though the last one was never answered.</summary>
    private const float SignInPatience = 5;

    public AuthServer asMgr { get; private set; } = new();

    private bool m_isReqestingLogin;
    private bool m_hasInit;
    private bool m_needLoadMaincityData;

    public void Init()
    {
        if (m_hasInit)
        {
            return;
        }
        m_hasInit = true;
        InitServerMgr();
        EventSys.Instance.AddHandler(Event.PlayerLogin, PlayerLogin);
        EventSys.Instance.AddHandler(Event.PlayerLoginFail, () => m_isReqestingLogin = false);
        EventSys.Instance.AddHandler(Event.PlayerLoginToSvrSuc, OnPlayerLoginToSvrSuc);
        EventSys.Instance.AddHandler(Event.OpenCreateCharacterWindow, ShowCreateCharacterWindow);
    }

    public void Reset() { }

    public void InitCharacterMgr() { }

    public void OpenCreateState() { }

    public void ShowCreateCharacterWindow() { }

    /// <summary>A made-up name that may be used.</summary>
    public string GetRandomName(AuthCharacter.RandNameType randType) => AuthCharacter.GetRandChrName(randType);

    /// <summary>0 when a name may be used, 1 when it holds something forbidden, 2 when it is too long.</summary>
    public int CheckChrName(string name) => AuthCharacter.CheckChrName(name);

    /// <summary>Asks for the start data of the main city, once after each way into the game: as soon as all systems are there.</summary>
    public void LoadMainCityData()
    {
        if (m_needLoadMaincityData && GameStateMgr.Instance.GetState(EGameStateType.MainCityState) is MainCityState city)
        {
            city.ResetNetData();
            city.LoadMainCityData();
            m_needLoadMaincityData = false;
        }
    }

    public void LoadScene() => StartGoToMap();

    /// <summary>The fight before the first city, with a hero who is only lent.</summary>
    public void GoToFirstFight()
    {
        if (GameRoot.Instance is { m_initSysDone: false } root)
        {
            root.StartInitNeedSys(StartGoFight);
        }
        else
        {
            StartGoFight();
        }
    }

    /// <summary>Goes to the making of a hero.</summary>
    public void GotoCreateRole()
    {
        NewPlayerGuideSys.Instance?.ResetFuBenGuide();
        TimerSys.Instance.BeginSendHeart();
        Scenes.Find("MainScene")?.SetActive(false);
        Surroundings.Scene = Surroundings.Scene with { Fog = false };
        if (Version.Instance.CheckISBakIpaPre())
        {
            HandleLoadingWindow.Open();
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.create_role_ui_window, true);
            return;
        }
        EventSys.Instance.AddEvent(Event.ChangeGameState, EGameStateType.CreateCharacterState, null);
    }

    private static void StartGoFight()
    {
        const int Prologue = 1010101, NameText = 2610100, MainHand = 9, OtherHand = 10;
        const int OtherWeaponConstant = 909802, MainWeaponConstant = 909803, LevelConstant = 909804;
        CAccMgr.Instance.InitInfo(
            new()
            {
                level = ConstantsData.GetIntValue(LevelConstant),
                name = TextData.GetText(NameText),
                uid = 1,
                rid = 1,
                exp = 1,
                sum_pay = 100000,
                super_vip = true,
                position = new(),
                character = 1002,
                model = ConstantsData.GetIntValue(EnumConstants.EC_PrologueLook),
            },
            true, false);
        GameStateMgr.Instance.m_sceneName = "Chibi_02";
        var skills = PSkillSys.Instance;
        skills.GetUnlockLevel();
        skills.m_weaponList = skills.GenTutorialSkills(3, skills.GenTutorialSkills(2, skills.GenTutorialSkills(1, null)));
        SCEquipInfoRsp weapons = new();
        weapons.equips.Add(new() { id = ConstantsData.GetIntValue(MainWeaponConstant), pos = MainHand });
        weapons.equips.Add(new() { id = ConstantsData.GetIntValue(OtherWeaponConstant), pos = OtherHand });
        EquipSys.Instance.OnReqEquipData(new() { body = new() { equipInfoRsp = weapons } });
        MapMgr.Instance.GoToMap(SingleFubenMap.GetEnterInfoByID(Prologue, false), null, false);
        NewPlayerGuideSys.Instance.InitFuBenGuide();
    }

    private void InitServerMgr()
    {
        asMgr = new();
        asMgr.Init();
    }

    private void PlayerLogin(string userName, string loginType)
    {
        if (m_isReqestingLogin || GameStateMgr.Instance.GetCurStateType() != EGameStateType.LoginState)
        {
            return;
        }
        m_isReqestingLogin = true;
        CNetSys.Instance.NetStateConnect.m_isForceOut = false;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, true, 3);
        CNetSys.Instance.LoginByDebugDir(userName, loginType, OnLogined);
        TimerSys.Instance.AddTimerEventByLeftTime(() => m_isReqestingLogin = false, SignInPatience);
    }

    private void OnLogined(bool connected, ulong uid)
    {
        Log.Info("login suc");
        NetworkInspectionSys.AddContent("login suc");
        m_isReqestingLogin = false;
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
        EventSys.Instance.AddEvent(Event.PlayerLoginSuc);
        if (Version.Instance.CheckIsEuropeAndAmerica())
        {
            EventSys.Instance.AddEvent(Event.OnRefreshSelectServerWindow);
        }
    }

    private void OnPlayerLoginToSvrSuc()
    {
        StartGoToMap();
        ResourceAccessLimitSys.Instance.RequestFlag_HasGetCard();
    }

    private void StartGoToMap()
    {
        m_needLoadMaincityData = true;
        if (GameRoot.Instance?.m_initSysDone == true)
        {
            LoadMainCityData();
        }
        CAccMgr.Instance.SendEnterGame();
        MapMgr.Instance.GoToMap(
            null,
            static () =>
            {
                if (!CAccMgr.Instance.m_isKickedOff)
                {
                    EventSys.Instance.AddEvent(Event.EnterMainCityAfterLogin);
                }
            },
            // He stands there already, whatever the land asks of newcomers by now.
            true);
    }
}
