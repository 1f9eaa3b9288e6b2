namespace Client;

/// <summary>What each button does, and how the sheets slide out of the way.</summary>
public sealed partial class ShizhuangMainWindow
{
    private const string SeriesButton = "btn_weapon_";
    private const int NotOpenText = 2622508, SmithFunction = 64;

    private SideList SuitList => new(m_rightXingtao, m_right, GetTrans("list_btn-open"));

    private SideList WeaponList => new(m_rightWeapon, GetTrans("right_weapon", "right_list"), GetTrans("list_btn-open_2"));

    private SideList CostumeList => new(rsr_root, rsr_right, rs_open);

    public override void Click(Node obj)
    {
        if (!(HandleNumbered(obj) || HandleFrame(obj.Name) || (ShowsCostumes && HandleCostumeButton(obj.Name))))
        {
            _ = Array.Exists([mRightScrollView, mWeaponScrollView, mFashionScroolView], pages => pages?.TurnTo(obj) == true);
        }
    }

    private bool HandleNumbered(Node obj)
    {
        var (name, parent) = (obj.Name, obj.Parent!);
        if (name.Contains(SuitSlot))
        {
            HandleXingtaoItem(name, obj);
        }
        else if (name.Contains(HaloSlot))
        {
            HandleHaloItem(name, obj);
        }
        else if (name.Contains(SeriesButton) && NumberAfter(SeriesButton, name) is { } series)
        {
            ChooseSeries(series);
        }
        else if (name.Contains("cloth") && parent.Name.Contains(WeaponSlot))
        {
            setWeaponInfo(parent.Name, parent);
        }
        else if (name.Contains("cloth") && parent.Name.Contains(CostumeSlot) && NumberAfter(CostumeSlot, parent.Name) is { } family)
        {
            (CurSelectFashion, CurSelectFashionColor, CurSelectFashionTime) = (family, 0, 0);
            HandleFashionItem();
        }
        else if (name.Contains(ColourButton) && NumberAfter(ColourButton, name) is { } colour)
        {
            (CurSelectFashionColor, CurSelectFashionTime) = (colour - 1, 0);
            HandleClickColor();
        }
        else if (name.Contains("step"))
        {
            SetActive(m_weapon_tip, false);
            HandleStepClick(name);
        }
        else if (name.Contains(SectionButton))
        {
            SetWeaponJieji(name);
        }
        else
        {
            return false;
        }
        return true;
    }

    private bool HandleFrame(string name)
    {
        Action? action = name switch
        {
            "return" => () => InitWindow(false, 0),
            "btn_left_1" or "btn_ret" => () => ScreenShotEnable(name == "btn_left_1"),
            "btn" => GoEarnLook,
            "btn2" => () => OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(SmithFunction),
            "list_btn-close" => SuitList.Collapse,
            "list_btn-close_2" => WeaponList.Collapse,
            "list_btn-close_3" => CostumeList.Collapse,
            "list_btn-open" => () => SuitList.Expand(true),
            "list_btn-open_2" => () => WeaponList.Expand(true),
            "list_btn-open_3" => () => CostumeList.Expand(true),
            "tab_fashion" => () => TurnTo(FashionState),
            "tab_weapon" => () => TurnIfOpen(WeaponAvatarState, Fashion.CheckWeaponAvatarAvailable()),
            "tab_MagicWeapon" => () => TurnIfOpen(ShenqiAvatarState, Fashion.IsOpenShenqiFashion()),
            "tipBTn" or "pingbiCamera" => () => SetActive(m_weapon_tip, name == "tipBTn"),
            _ => null,
        };
        action?.Invoke();
        return action != null;
    }

    private bool HandleCostumeButton(string name)
    {
        Action? action = name switch
        {
            _ when Array.IndexOf(s_dayButtons, name) is >= 0 and var day => () => HandleFashionDay(day),
            "btn_overview" => ClickFashionOverview,
            "item" => HandleItem,
            "btn_ranse" => RanseFashion,
            "btn_jihuo" or "btn_jihuo1" => JihuoFashion,
            "btn_demount" => DemountFashion,
            "btn_wear" => WearFashion,
            "btn_huoqu" => HuoquFashion,
            _ => null,
        };
        action?.Invoke();
        return action != null;
    }

    private void TurnIfOpen(int state, bool isOpen)
    {
        if (isOpen)
        {
            TurnTo(state);
        }
        else
        {
            ShowTips(NotOpenText);
        }
    }

    private void ChooseSeries(int series)
    {
        if (series == LanceShield && !m_isLanceShieldJobOpen)
        {
            ShowTips(EnumText.ET_NotTaughtYet);
        }
        else if (mState == WeaponAvatarState)
        {
            HandleWeaponAvatarTypeSelected(series);
        }
        else if (mState == WaiguanWeaponState)
        {
            InitWeaponWinInfo(series, mWeaponRamk, mCurWeaponSelectStar);
        }
    }

    /// <summary>The wardrobe lets go of the scene once another window has opened.</summary>
    private void GoEarnLook()
    {
        var functions = OpenFunctionAdvanceSys.Instance;
        if (mState == HaloState ? functions.TryOpenWindowForFunctionId((int)EnumFunctionID.BaoShi)
            : mState == SuitState && (TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.qianghua_ui_window)
                || functions.TryOpenWindowForFunctionId(StarsFunction)))
        {
            InitWindow(false, 0);
        }
    }

    /// <summary>A sheet at the right edge.</summary>
    /// <param name="Slide">Its tweens take it out of the picture.</param>
    /// <param name="Content">What is hidden then.</param>
    /// <param name="Handle">The button that brings it back.</param>
    private sealed record SideList(Node? Slide, Node? Content, Node? Handle)
    {
        public void Collapse() => PlayTweenCallBack(Slide, () => Show(false));

        public void Expand(bool isPlayed)
        {
            Show(true);
            PlayTweenCallBack(Slide, null, isForward: false, isPlayed);
        }

        private void Show(bool shows)
        {
            Content?.SetActive(shows);
            Handle?.SetActive(!shows);
        }
    }
}
