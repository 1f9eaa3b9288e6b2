/*
 * Opens and closes the wardrobe, keeps its state and routes events and tabs to the code that
 * builds each sheet. InitWindow checks whether the hero may change, stops his other activities,
 * moves the camera and then calls InitWindowDetail, which reloads rows and equipment and shows the
 * sheet for mState. Every change of tab runs InitWindowDetail again, while the choices stay in
 * fields until ResetVar clears them on closing. Whatever takes over the scene has to be matched by
 * GiveBackScene, which runs both on closing and on destruction.
 */
namespace Client;

/// <summary>
/// The wardrobe. Looks are tried on by the hero himself, in the scene: while it is open it has the camera, and nobody else is seen. Trying
/// on tells the server nothing. Each state is a tab.
/// </summary>
public sealed partial class ShizhuangMainWindow : ItemWindow
{
    /// <summary>
    /// The last three states are all costumes and share one step of the tab bar; see
    /// MapStateToStep.
    /// </summary>
    public const int SuitState = 0, WaiguanWeaponState = 1, HaloState = 2, FashionState = 3, WeaponAvatarState = 4, ShenqiAvatarState = 5;

    /// <summary>
    /// None works as an index that finds no row. LanceShield is the number of a weapon series;
    /// WeaponTypes and Sections are the upper ends of loops.
    /// </summary>
    private const int None = -1, WeaponTypes = 5, LanceShield = 5, Sections = 5;
    private const int LanceShieldConstant = 108001, StarsFunction = 63;

    /// <summary>
    /// Set before InitWindowDetail, which chooses the sheet by it.
    /// </summary>
    private int mState;
    private bool m_isLanceShieldJobOpen, m_isWeaponElementOpen;

    /// <summary>The series whose looks or costumes are shown.</summary>
    private int mWeaponType = None;

    /// <summary>What the hero really has.</summary>
    public int mCurSuit = None, mCurWeapon = None, mCurWeaponStar = None, mCurweaponSet = None, mCurWeaponEquipLevel = None, mCurHalo = None;

    protected override bool IsFullCoverage => true;

    private static FashionSys Fashion => FashionSys.Instance;

    /// <summary>
    /// May be null, so callers have to allow for no hero.
    /// </summary>
    private static SceneActor? Hero => GameActorManager.ThisInstance.GetHero();

    /// <summary>
    /// Some maps count as fighting by their type alone, even while m_IsInFight is false.
    /// </summary>
    private static bool IsFighting => PVPSys.Instance.m_IsInFight || MapMgr.Instance.isJingZhouBattle()
        || MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle
            or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_GuildCityBattle;

    private bool ShowsCostumes => mState is FashionState or WeaponAvatarState or ShenqiAvatarState;

    /// <summary>
    /// States 3, 4 and 5 all give step 3, and an unknown state falls back to the suits' step 0.
    /// </summary>
    public static int MapStateToStep(int state) => state switch
    {
        WaiguanWeaponState or HaloState => state,
        FashionState or WeaponAvatarState or ShenqiAvatarState => FashionState,
        _ => SuitState,
    };

    public override void InitWindow(bool open, int state)
    {
        if (!open)
        {
            // The scene goes back first and the choices are cleared last, after the base window
            // has closed.
            GiveBackScene();
            base.InitWindow(false, state);
            ResetVar();
            return;
        }
        // These refusals come before anything is changed, so a refused opening leaves other
        // windows, the AI and team following alone.
        if (IsFighting)
        {
            ShowTips(EnumText.ET_NotInFight);
            return;
        }
        if (MountSys.Instance.IsChengkeState(true) || MarriageSys.Instance.CheckInParade(true))
        {
            return;
        }
        TarvoWindowMgr.Instance!.CloseAllWindowExceptWindow(m_windowName, true);
        // The hero himself is the model, so what would move him is stopped: the AI, his present
        // action and following the team's leader.
        WrapSys.EnableAI(false);
        WrapSys.SetIdle();
        if (TeamSys.Instance is { TeamInfo: not null, IsFollowTeamLeader: true } team)
        {
            team.EnableTeamFollow(false, null);
        }
        base.InitWindow(true, state);
        // Without the camera the new state is not taken and no tab is built.
        if (!MoveMainCamera())
        {
            return;
        }
        mState = state;
        // The costume being worn becomes the choice before the sheets are built; with 0 the choice
        // stays as it was.
        if (Fashion.curWearFashionID != 0)
        {
            (curSelectFashion, curSelectFashionColor, curSelectFashionTime) = Triple(Fashion.GetIndexFromLLL(Fashion.curWearFashionID));
        }
        InitWindowDetail();
        // Needs the list of halos that InitWindowDetail has just loaded.
        ShowCurHalo();
    }

    public override void OnWillDestroy()
    {
        // Covers a window that is destroyed without having been closed through InitWindow.
        GiveBackScene();
        base.OnWillDestroy();
    }

    /// <summary>Takes over the scene, and builds the tab of the state.</summary>
    public void InitWindowDetail()
    {
        SetStepTransState(mState);
        TakeOverScene();
        // Replaces the lists of rows, so it has to come before any sheet is filled from them.
        getResWaiguanItems();
        // ChooseOwnWeaponType reads the weapon set that is fetched here.
        getCurActorShuxing();
        // All sheets are hidden first; the branch below then shows its own, so no sheet of the
        // previous tab stays.
        CloseAllRight();
        SetFashionUIElement();
        if (mState is SuitState or HaloState)
        {
            ShowSuitsOrHalos();
        }
        else if (mState == WaiguanWeaponState)
        {
            ShowWeaponLooks();
        }
        else if (ShowsCostumes)
        {
            ShowCostumes();
        }
        // Asked again at each build, so these two tabs follow the current state of the costumes.
        SetActive(rsr_tab_weapon, Fashion.CheckWeaponAvatarAvailable());
        SetActive(rsr_tab_shenqi, Fashion.IsOpenShenqiFashion());
        RefreshFashionRedPoint();
    }

    /// <summary>Chooses the look of a piece of equipment, once the window is open in the same state.</summary>
    public void SetSelectSetActive(int state, int stars, EquipData equipData)
    {
        // Moves only the mark on the tab bar; mState is left alone, which is why the window must
        // already be in this state.
        SetStepTransState(state);
        if (state == WaiguanWeaponState && equipData.m_tableData is { } piece)
        {
            // Fills mAllWeaponItems for the piece's series, in which the slot is searched below;
            // None keeps the details empty until then.
            InitWeaponWinInfo(piece.set, None, None);
            // The piece's first attribute is matched with the look's id. A match at index 3 gives
            // "weapon3"; no match gives -1, which is raised to 0, the first look.
            var name = WeaponSlot + Math.Max(mWeaoponItems.FindIndex(look => look.ID == piece.attr.FirstOrDefault()), 0);
            setWeaponInfo(name, mAllWeaponItems.Find(slot => slot.Name == name));
            SetWeaponJieji(SectionButton + EquipSys.Instance.getCurWeaponStarSection(stars));
        }
        else if (state == SuitState)
        {
            // Takes the last suit whose stars are reached. With suits for 3, 5 and 7 stars in that
            // order, 6 stars give index 1, and 2 stars give -1 and so index 0.
            var name = mRightItemPreName + Math.Max(mXingtaoItems.FindLastIndex(look => look.para2 <= stars), 0);
            HandleXingtaoItem(name, mRightItemTrans.Find(slot => slot.Name == name));
        }
    }

    public void SetStepTransState(int state)
    {
        foreach (var (i, step) in GetTrans("StepTab", "StepAll")!.Children.Index())
        {
            ShowChosen(step, i == MapStateToStep(state));
        }
    }

    /// <summary>
    /// Only marks the first step; neither mState nor the sheet changes.
    /// </summary>
    public void HanldeInitWin() => SetStepTransState(SuitState);

    /// <summary>
    /// Steps are named from 1 and states count from 0, so "step1" is SuitState and "step4" is
    /// FashionState.
    /// </summary>
    public void HandleStepClick(string gbName) => TurnTo((NumberAfter("step", gbName) ?? 0) - 1);

    public void CloseAllRight() => Array.ForEach(["right_xingtao", "right_weapon", "right_chibang", "right_shizhuang"], name => SetActive(name, false));

    public void getCurActorShuxing()
    {
        var equipment = EquipSys.Instance;
        // There may be no main weapon; its id and level then become None.
        var weapon = equipment.GetMainWeapon(WeaponSwapType.Normal);
        (mCurSuit, mCurWeapon, mCurWeaponStar) = (equipment.GetEquipedMinStar(true, null), weapon?.m_equipID.equip_id ?? None,
            equipment.GetEquipedMainWeaponStar());
        (mCurweaponSet, mCurWeaponEquipLevel, mCurHalo) = (equipment.GetMainWeaponSet(), weapon?.m_tableData?.equiplevel ?? None,
            CFuWenSys.Instance.getMinRuneLevel());
    }

    public void RefreshBottomBtnRedPoint()
    {
        // Series and their buttons count from 1, so the last number is included.
        for (var series = 1; series <= WeaponTypes; series++)
        {
            Show(GetTrans(rsr_btn_weapon, SeriesButton + series), "redpoint", Fashion.CheckRedPointWeaponSet(series));
        }
    }

    /// <summary>A routine that leads on to the smith.</summary>
    public System.Collections.IEnumerator OpenWindowDelay()
    {
        // Gives control back once, so the other window is opened only when the routine is resumed.
        yield return null;
        OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(StarsFunction);
    }

    public void ResetVar()
    {
        ClearLookLists();
        (isFirstOpenWeapon, mCurWeaponSelectStar) = (true, Sections);
        // mWeaponType must be None again, or ChooseOwnWeaponType would keep the old series at the
        // next opening.
        mRightItemIndex = mCurSelectHalo = mWeaponType = mWeaponRamk = None;
        curSelectFashion = curSelectFashionColor = curSelectFashionTime = None;
        curSelectShenqiAvatar = curSelectShenqiAvatarColor = curSelectShenqiAvatarTime = None;
        ForgetWeaponCostume();
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CameraControllForWaiguanModuleType, "camerabind");

    protected override void CreateWindow()
    {
        has_scale = false;
        base.CreateWindow();
        // Either a pre-publish version or the value 1 opens it; ChooseOwnWeaponType looks at the
        // value alone.
        m_isLanceShieldJobOpen = Version.Instance.CheckIsPrePublish() || ConstantsData.GetIntValue(LanceShieldConstant) == 1;
        m_isWeaponElementOpen = ConstantsData.GetValue(EnumConstants.EC_WeaponElements) == 1;
        var events = EventSys.Instance;
        // The handlers are added at creation and not at opening, so each has to check for itself
        // that the window is open.
        events.AddHandler(Event.FullScreenIconVisibleForWaiguan, isShown => IfOpen(() => ShowAround(isShown)));
        events.AddHandler(Event.ActorInSight, actor => IfOpen(() => HideCart(actor)));
        events.AddHandler(Event.EnterSinglePlot, Leave);
        events.AddHandler(Event.CloseNPCTalk, Leave);
        events.AddHandler(Event.UI_Msg_CloseWindow, OnFashion);
        events.AddHandler(Event.FashionStateChange, OnFashion);
        events.AddHandler(Event.UI_Msg_OnSuitActived, () => IfOpen(OnSuitActived));
    }

    /// <summary>
    /// Gives null for a null name, one no longer than the prefix, or a tail that is no number.
    /// "halo12" after "halo" gives 12. The prefix is cut off by length and not compared, so callers
    /// must pass names of the right kind.
    /// </summary>
    private static int? NumberAfter(string start, string? name) =>
        name?.Length > start.Length && int.TryParse(name.AsSpan(start.Length), out var number) ? number : null;

    /// <summary>
    /// Takes the last three entries, in order, as look, colour and time; a shorter array would
    /// throw.
    /// </summary>
    private static (int, int, int) Triple(int[] place) => (place[^3], place[^2], place[^1]);

    private static void HideCart(SceneActor actor)
    {
        if (actor is NPCActor npc)
        {
            GameActorManager.ThisInstance.SheildCarOfPlayer(npc);
        }
    }

    private void ShowAround(bool isShown)
    {
        if (isShown)
        {
            HUDRetIconVisible(true);
        }
        else
        {
            ScreenShotEnable(true);
        }
    }

    /// <summary>
    /// Goes through InitWindow, so the scene is given back and the choices are reset as with any
    /// closing.
    /// </summary>
    private void Leave() => IfOpen(() => InitWindow(false, 0));

    private void OnFashion()
    {
        // Suits, weapon looks and halos do not depend on costumes, so their tabs ignore the event.
        if (m_open && ShowsCostumes)
        {
            CallbackFashionStateChange();
        }
    }

    private void TurnTo(int state)
    {
        mState = state;
        InitWindowDetail();
    }

    private void ShowChosen(Node? choice, bool isChosen)
    {
        Show(choice, "select", isChosen);
        Show(choice, "unselect", !isChosen);
    }

    private void ChooseOwnWeaponType()
    {
        // A series that was already chosen is kept.
        if (mWeaponType == None)
        {
            // A hero with set 5 sees series 1 while the constant is not 1; any other set is taken
            // as it is, so 3 gives 3.
            mWeaponType = mCurweaponSet == LanceShield && ConstantsData.GetIntValue(LanceShieldConstant) != 1 ? 1 : mCurweaponSet;
        }
    }
}
