/*
 * Lets the player put together a hero and asks the server to create him. Sex, look and profession
 * live in m_sex, m_head and m_weapon; each change goes through InitWindowDetail, which brings the
 * table row, name, panels, stage and model into line with them. Opening starts from random
 * choices. CreateAndPlay checks the name and sends the request, and its answer ends in
 * OnNewChrSuc, which takes over the account and announces the login, or in OnNewChrFailed, which
 * leaves the window ready for another try.
 */
namespace Client;

/// <summary>
/// Makes a new hero: sex, looks, a way to fight, and a name. This file holds the choices and the request; the others show the panels, set
/// the stage, and put the hero on it.
/// </summary>
public sealed partial class HandleCreateWindow : WindowRoot
{
    /// <summary>Professions have the numbers of their weapon series; their rows follow this one.</summary>
    private const int RowOffset = 1000;

    private const int LanceShield = 5;
    private const int LanceShieldTip = 1792;
    private const int NotOfferedTip = 2604001;
    private const int Looks = 3;
    private const int FirstSeenStep = 37;
    private const int CreatedStep = 38;
    private const int CreatedPacket = 1001000;
    private const string FirstSeen = "首次进入选角界面";

    private Sex m_sex = Sex.Male;

    /// <summary>The chosen look, from 1.</summary>
    private int m_head = 1;

    /// <summary>The chosen profession, from 1.</summary>
    private int m_weapon = 1;

    private int m_MaxOpenWeapon = 5;
    private ResCharacterCreate? m_lastResCharacterCreate;
    private ResCharacterCreate? m_curResCharacterCreate;
    /// <summary>
    /// The looks of the chosen profession and sex. InitData replaces it, and m_head - 1 is the
    /// index into it.
    /// </summary>
    private List<int> m_avatarList = [];
    private string m_curName = "";
    /// <summary>
    /// The last name that was made up. Comparing it with the input tells whether the player has
    /// typed something of his own.
    /// </summary>
    private string m_lastRdmName = "";
    private TextField? m_input;
    private Node? m_createBtn;
    private Node? m_uncreateableTipsTrans;
    private bool m_isWeaponElementOpen;
    private bool m_isLanceShieldJobOpen;

    protected override void Opened(int state)
    {
        SetMultiTouch(true);
        EventSys.Instance.AddEventNow(Event.DT_EnterCreateRoleScene);
        m_MaxOpenWeapon = TableLoader.Instance.All<ResCharacterCreate>().Length;
        // Only professions unlocked at level 1 or below take part in the draw. A number without a
        // weapon series row drops out, because null does not match the pattern.
        int[] offered = [.. Enumerable.Range(1, m_MaxOpenWeapon).Where(n => TableLoader.Instance.Find<ResWeaponSeries>(n) is { UnlockLevel: <= 1 })];
        m_weapon = offered.Length > 0 ? offered[Dice.Shared.Range(0, offered.Length)] : 1;
        // Draws 1 to 3 before the profession's looks are known; InitData brings it into range, so
        // a 3 becomes 2 when there are only two looks.
        m_head = Dice.Shared.Range(1, Looks + 1);
        m_sex = Dice.Shared.Range(0, 2) == 0 ? Sex.Male : Sex.Female;
        InitWindowDetail(true, false, true);
        TimerSys.Instance.AddTimerEventByLeftTime(RaiseCurtain, 0.2f);
    }

    protected override void Closed(int state)
    {
        SetMultiTouch(false);
        LeaveStage();
    }

    /// <summary>Shows the present choices.</summary>
    /// <param name="isRandomName">Make up a new name.</param>
    /// <param name="isChangeSex">The name that was made up no longer fits.</param>
    /// <param name="isPlayAnimation">The hero shows what he can do.</param>
    public void InitWindowDetail(bool isRandomName, bool isChangeSex, bool isPlayAnimation)
    {
        // Must come first: the name, the panels and the model all read the row, the looks and the
        // corrected m_head that it sets.
        InitData();
        RandomName(isRandomName, isChangeSex);
        InitOtherInfo(isPlayAnimation);
        StartRoutine(AddUICameraToMainCamear(), nameof(AddUICameraToMainCamear));
        StartRoutine(InitPlayerModel(isPlayAnimation), nameof(InitPlayerModel));
        // Choosing again during a show restarts the hero but not the panels, which are already
        // out.
        if (isPlayAnimation && !m_isPlaying)
        {
            m_isPlaying = true;
            SlidePanels(true);
        }
    }

    public void InitData()
    {
        var rows = TableLoader.Instance.All<ResCharacterCreate>();
        m_MaxOpenWeapon = rows.Length;
        // Profession 3 is row 1003. If that is missing, the first row is taken, and with an empty
        // table the row is null and there are no looks.
        var row = TableLoader.Instance.Find<ResCharacterCreate>(RowOffset + m_weapon) ?? rows.FirstOrDefault();
        if (!ReferenceEquals(row, m_curResCharacterCreate))
        {
            (m_lastResCharacterCreate, m_curResCharacterCreate) = (m_curResCharacterCreate, row);
        }
        m_avatarList = (m_sex == Sex.Female ? row?.femaleAvatarId : row?.maleAvatarId) ?? [];
        // A profession may come with fewer looks than the last one.
        m_head = Math.Clamp(m_head, 1, Math.Max(1, m_avatarList.Count));
    }

    /// <summary>Makes up a name, unless the player has typed one.</summary>
    public void RandomName(bool isForce, bool isChangeSex)
    {
        var typed = m_input?.Value ?? "";
        // Nothing typed and nothing made up so far: there is no name to keep or replace.
        if (!isForce && typed.Length == 0 && m_lastRdmName.Length == 0)
        {
            return;
        }
        // A typed name survives every change. Only a made-up one that was left unaltered is
        // replaced when the sex changes. An input that was emptied after a made-up name gets a new
        // one.
        if (!isForce && typed.Length > 0 && !(isChangeSex && typed == m_lastRdmName))
        {
            m_curName = typed;
            return;
        }
        m_curName = m_lastRdmName = LoginAuthSys.Instance.GetRandomName(
            m_sex == Sex.Female ? AuthCharacter.RandNameType.PlayerFemale : AuthCharacter.RandNameType.PlayerMale);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name.Trim())
        {
            case "male":
                ChooseSex(Sex.Male);
                break;
            case "female":
                ChooseSex(Sex.Female);
                break;
            case "start_game":
                CreateAndPlay();
                break;
            case "dice_ui_root":
                RandomName(true, false);
                InitOtherInfo(false);
                break;
            case "details_btn":
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.shuxingxiangke_ui_window, true);
                break;
            // Takes names such as head2. SetHead may get a number beyond the looks on offer, which
            // InitData then limits.
            case var name when NumberAfter(name, "head") is { } head:
                SetHead(head);
                break;
            case var name when NumberAfter(name, "weapon") is { } weapon:
                // The tip does not stop the choice; the profession is selected right after it.
                if (weapon == LanceShield)
                {
                    ShowTips(LanceShieldTip);
                }
                SelectWeapon(weapon);
                break;
        }
    }

    public void SetHead(int headIndex)
    {
        m_head = headIndex;
        var frame = GetTrans(GetTrans("head" + headIndex), "select");
        // The effects go on the frame of the clicked button. The flash is switched on again for
        // each click and hidden after one second, while the other effect stays.
        LoadFx("fx_chuangjianjueseanniu", frame);
        var flash = LoadFx("fx_chuangjianjueseanniu_shan", frame);
        SetActive(flash, true);
        TimerSys.Instance.AddTimerEventByLeftTime(() => SetActive(flash, false), 1);
        // No show for a new look: the model changes while the panels stay and the text is
        // refreshed at once.
        InitWindowDetail(false, false, false);
    }

    /// <summary>Chooses a weapon. The same one again shows its skill once more.</summary>
    public void SelectWeapon(int weapon)
    {
        // m_MaxOpenWeapon is the number of rows in the table, so a button without a row is refused
        // before any choice changes.
        if (weapon > m_MaxOpenWeapon)
        {
            ShowTips(NotOfferedTip);
            return;
        }
        m_weapon = weapon;
        InitWindowDetail(false, false, true);
    }

    /// <summary>Has the server make the hero.</summary>
    public void CreateAndPlay()
    {
        // The button is hidden for a profession that cannot be created, but the input field's
        // submit and RaiseCurtain also lead here, so the test is needed.
        if (m_curResCharacterCreate is not { createable: not 0 } row || m_avatarList.Count == 0)
        {
            return;
        }
        var text = m_input?.Value ?? "";
        var tested = TarvoTools.GetTestedName(text);
        var result = LoginAuthSys.Instance.CheckChrName(tested);
        // The name is checked before anything is sent. An empty name or result 2 is a matter of
        // length, result 1 an illegal name, and 0 passes; after a refusal the input has the focus
        // again.
        if (tested.Length == 0 || result == 2)
        {
            ShowTips((int)EnumText.ET_CHRNAMELENGTHLIMITE);
            m_input?.Focus();
            return;
        }
        if (result != 0)
        {
            ShowTips(result == 1 ? (int)EnumText.ET_CHRNAMEILLEGAL : 0);
            m_input?.Focus();
            return;
        }
        SetActive(TryGetTrans("weapon" + m_weapon, "Particle System (3)"), false);
        RvxSDKMgr.Instance?.SendEvent(RvxEventType.RoleCreate);
        // Stays up until one of the two answers below closes it.
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, RessType.RT_CommonWindow, true, 1);
        // The look is sent as its avatar id, not as its position: with m_head 2 it is the second
        // entry of the list.
        SendNetRequestSpecial(
            CS_CMD.CS_LOGIC_CMD_NEW_USER,
            new() { newUserReq = new() { model = m_avatarList[m_head - 1], nickName = text.Trim(), character = row.ID } },
            OnNewChrSuc, OnNewChrFailed);
    }

    public void OnNewChrSuc(SCPackage package)
    {
        // An answer without account data is treated like a refusal, so the waiting window closes
        // there too.
        if (package.body?.accInfoRsp is not { } account)
        {
            OnNewChrFailed(package);
            return;
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
        var (report, sex, weapon) = (DataEyeSys.Instance, m_sex.ToString(), m_curResCharacterCreate?.name ?? "");
        report.SendTarvoEventData(DataEyeSys.Newcomer, "成功创建角色对比测试");
        // Read before the new account is taken in, and used at the end to report a first hero
        // separately.
        var isFirst = CNetSys.Instance.GetRoleCount() == 0;
        CAccMgr.Instance.InitInfo(account, false, true);
        (MapMgr.Instance.m_PreMapID, MapMgr.Instance.m_PrePossition) = (account.area_id, account.position);
        // Done before the events below, since those announce the hero and his place should be
        // settled by then.
        if (Version.Instance.CheckISBakIpaPre())
        {
            ScatterNewcomers(account.position);
        }
        EventSys.Instance.AddEventNow(Event.LoginReportEvt, DataEyeSys.EnumLoginEvt.ELE_CreateCharactor);
        EventSys.Instance.AddEventNow(Event.CreateCharacterSuc);
        EventSys.Instance.AddEventNow(Event.DT_CreateRoleSuccess);
        // The same event that follows the login of an existing hero, so entering the game
        // continues alike for both.
        EventSys.Instance.AddEventNow(Event.PlayerLoginToSvrSuc);
        ServerUserDataMgr.Instance.SendToUData(ServerUserDataMgr.ServerDataType.UserIsRegetered, "true");
        CAccMgr.Instance.SendCreateRole();
        GameAnalyzeSys.Instance.AddDataPacket(CreatedPacket);
        report.SendCustomEvent("初始性别" + sex);
        report.SendCustomEvent("初始武器" + weapon);
        report.SendCustomEvent("成功创建角色");
        report.SendTarvoEventData("初始性别", sex);
        report.SendTarvoEventData("初始武器", weapon);
        report.SendTarvoEventData(DataEyeSys.Newcomer, "成功创建角色");
        VellinEventData.SendOnlyOneTimeEventStepToServer(CreatedStep);
        if (isFirst)
        {
            RvxSDKMgr.Instance?.SendEvent(RvxEventType.RoleCreateFirstSuc);
        }
        RvxSDKMgr.Instance?.SendEvent(RvxEventType.RoleCreateSuc);
    }

    /// <summary>All choices stay, and the network says what is wrong.</summary>
    public void OnNewChrFailed(SCPackage package)
    {
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wait_ui_window, false);
        m_input?.Focus();
    }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        RegisterModule(ModuleType.CameraControllModuleType, "creame_Btn");
        // The camera's end-of-animation event is what brings the panels back after a show.
        EventSys.Instance.AddHandler(Event.NewRole_CameraAnimationFinish, PlayBackAnimtion);
        DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(FirstSeen);
        DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, FirstSeen);
        VellinEventData.SendOnlyOneTimeEventStepToServer(FirstSeenStep);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_isWeaponElementOpen = ConstantsData.GetValue(901402) == 1;
        // Open in a pre-publish edition whatever the constant says. It only selects the text shown
        // for a profession that cannot be created.
        m_isLanceShieldJobOpen = Version.Instance.CheckIsPrePublish() || ConstantsData.GetIntValue(108001) == 1;
        (m_createBtn, m_uncreateableTipsTrans) = (GetTrans("start_game"), GetTrans("uncreateableTips"));
        m_input = GetTrans("nameinput")?.GetBelow<TextField>(withInactive: true);
        if (m_input != null)
        {
            // Letters are filtered while typing, submitting equals pressing start, and each change
            // is copied to the name label.
            m_input.Accepts = IsNameLetter;
            m_input.Submitted = CreateAndPlay;
            m_input.Changed = () => SetLabel(GetTrans("rolename"), TextMarkup.Defuse(m_input.Value));
        }
    }

    /// <summary>An edition without a choice of heroes has several places where they begin. The last one is only for a table of one row.</summary>
    private static void ScatterNewcomers(Possition position)
    {
        var places = TableLoader.Instance.All<ResIPABakBornPos>();
        if (places.Length > 0)
        {
            // The upper bound is exclusive: four rows draw from 0 to 2, and a single row draws 0.
            var place = places[Dice.Shared.Range(0, Math.Max(1, places.Length - 1))];
            (position.x, position.y, position.z) = (place.bornPosx, place.bornPosy, place.bornPosz);
        }
    }

    /// <summary>
    /// Tabs and line breaks are refused in all editions, and a space is accepted only in the Arabic
    /// one.
    /// </summary>
    private static bool IsNameLetter(char letter) => letter is not ('\t' or '\n') && (letter != ' ' || Version.Instance.CheckIsArabic());

    /// <summary>
    /// The number must fill the whole rest of the name: head2 gives 2, while head, head-1 and
    /// head2x give null, as does a number too large for an int. Other nodes that merely begin with
    /// the mark are thus ignored.
    /// </summary>
    private static int? NumberAfter(string name, string mark) =>
        name.StartsWith(mark, StringComparison.Ordinal)
            && int.TryParse(name.AsSpan(mark.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number : null;

    private void ChooseSex(Sex sex)
    {
        // Pressing the present sex again does nothing, unlike a weapon, which repeats its show.
        if (sex != m_sex)
        {
            m_sex = sex;
            InitWindowDetail(false, true, true);
        }
    }

    private void RaiseCurtain()
    {
        if (TarvoWindowMgr.Instance is { } windows && windows.InitWindowDic(TarvoWindowEnum.black_ui_window, RessType.RT_FightWindow, RessStorgeType.RST_Never))
        {
            // Set before the window is told to close, so that this closing uses it.
            HandleBlackWindow.m_animationLength = 0.3f;
            windows.SetWindowStatus(TarvoWindowEnum.black_ui_window, false);
        }
        // The draw on opening does not pass through Click, so the tip for this profession has to
        // be given here.
        if (m_weapon == LanceShield)
        {
            ShowTips(LanceShieldTip);
        }
        // This edition offers no choice: the hero is requested at once with the drawn values, and
        // the name is the made-up one that InitOtherInfo put into the input.
        if (Version.Instance.CheckISBakIpaPre())
        {
            CreateAndPlay();
        }
    }
}
