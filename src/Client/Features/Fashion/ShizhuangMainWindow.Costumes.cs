namespace Client;

/// <summary>The costumes for body, weapons and artifact: their pages, and which one is chosen.</summary>
public sealed partial class ShizhuangMainWindow
{
    private const string CostumeSlot = "fashion_", ColourButton = "color";

    private readonly List<Node> mFashionIconItems = [];

    /// <summary>Family, colour and length of time, for each kind of costume.</summary>
    private int curSelectFashion = None, curSelectFashionColor = None, curSelectFashionTime = None;
    private int curSelectWeaponAvatar = None, curSelectWeaponAvatarColor = None, curSelectWeaponAvatarTime = None;
    private int curSelectShenqiAvatar = None, curSelectShenqiAvatarColor = None, curSelectShenqiAvatarTime = None;

    private List<List<List<FashionState>>> mFashionStateLLL = [];
    private FashionState? m_curWearFashionState;
    private LookPages? mFashionScroolView;
    private int mFashionWindow;

    /// <summary>When the time that is left was last written.</summary>
    private float interval;
    private Node? rs_root, rs_zdl, rs_zdl_label, rs_open, rsr_weaponCenter, rsr_btn_weapon, rsr_root, rsr_right, rsr_tab_fashion, rsr_tab_weapon,
        rsr_tab_shenqi;
    private Node? rsr_unselect, rsr_unlock_root, rsr_unlock_ranse, rsr_unlock_condition;

    public ref int CurSelectFashion => ref OfKind(ref curSelectFashion, ref curSelectWeaponAvatar, ref curSelectShenqiAvatar);

    public ref int CurSelectFashionColor => ref OfKind(ref curSelectFashionColor, ref curSelectWeaponAvatarColor, ref curSelectShenqiAvatarColor);

    public ref int CurSelectFashionTime => ref OfKind(ref curSelectFashionTime, ref curSelectWeaponAvatarTime, ref curSelectShenqiAvatarTime);

    private List<List<FashionState>>? ChosenFamily => mFashionStateLLL.ElementAtOrDefault(CurSelectFashion);

    private List<FashionState>? ChosenColour => ChosenFamily?.ElementAtOrDefault(CurSelectFashionColor);

    private FashionState? Chosen => ChosenColour?.ElementAtOrDefault(CurSelectFashionTime);

    /// <summary>What a button for a length stands for; null where the costume isn't sold for that long. What is for good comes last.</summary>
    private FashionState? SoldFor(int day) => ChosenColour is not { } lengths ? null
        : day == s_dayButtons.Length - 1 ? lengths.Find(state => state.avatar.timelimit == 0)
        : lengths.ElementAtOrDefault(day) is { avatar.timelimit: > 0 } sold ? sold : null;

    public void SetFashionUIElement()
    {
        if (rs_root != null)
        {
            return;
        }
        rs_root = GetTrans("right_shizhuang");
        rs_zdl = GetTrans(rs_root, "zdl");
        rs_open = GetTrans("list_btn-open_3");
        rsr_root = GetTrans("rightShizhuang");
        rsr_weaponCenter = GetTrans("weaponCenter");
        (rs_zdl_label, rsr_btn_weapon, rsr_right) = (GetTrans(rs_zdl, "label_zdl"), GetTrans(rsr_weaponCenter, "btn_weapon"), GetTrans(rsr_root, "right"));
        (rsr_tab_fashion, rsr_tab_weapon, rsr_tab_shenqi) = (GetTrans("tab_fashion"), GetTrans("tab_weapon"), GetTrans("tab_MagicWeapon"));
        (rsr_unselect, rsr_unlock_root) = (GetTrans(rsr_right, "unselect"), GetTrans(rsr_root, "right_unlock"));
        (rsr_unlock_ranse, rsr_unlock_condition) = (GetTrans(rsr_unlock_root, "ranse"), GetTrans(rsr_unlock_root, "title_condition"));
    }

    public void InitFashion()
    {
        GetFashionInfos();
        SetActive(rsr_weaponCenter, mState == WeaponAvatarState);
        ShowChosen(rsr_tab_fashion, mState == FashionState);
        ShowChosen(rsr_tab_weapon, mState == WeaponAvatarState);
        ShowChosen(rsr_tab_shenqi, mState == ShenqiAvatarState);
        InitBtnWeapon(rsr_btn_weapon);
        InitFashionScrollView();
        setFashionDragRedPoint(mFashionWindow = 0);
        SetShowFashionRightDown();
    }

    /// <summary>Shows in a row of five buttons which series is chosen.</summary>
    public void InitBtnWeapon(Node? btn_weapon)
    {
        for (var series = 1; series <= WeaponTypes && CShizhuangSys.Instance.getTransChild(btn_weapon, series - 1) is { } button; series++)
        {
            Show(button, "shuxing", m_isWeaponElementOpen);
            ShowChosen(button, series == mWeaponType);
            if (series == LanceShield)
            {
                SetGrayApplyGradient(button, !m_isLanceShieldJobOpen, false, false, false);
                Show(btn_weapon, "label_unlock", !m_isLanceShieldJobOpen);
            }
        }
    }

    public void HandleFashionItem()
    {
        foreach (var (i, icon) in mFashionIconItems.Index())
        {
            Show(icon, "select", i == CurSelectFashion);
        }
        HandleClickColor();
    }

    public void HandleClickColor()
    {
        SetShowFashionRightDown();
        TryOnCostume();
    }

    public void HandleFashionDay(int day)
    {
        if (SoldFor(day) is { } sold)
        {
            CurSelectFashionTime = ChosenColour!.IndexOf(sold);
            SetShowFashionRightDown();
        }
    }

    public void HandleWeaponAvatarTypeSelected(int weaponType)
    {
        mWeaponType = weaponType;
        ForgetWeaponCostume();
        InitFashion();
        TryOnCostume();
    }

    /// <summary>The tip of the dye that the chosen colour takes.</summary>
    public void HandleItem()
    {
        if (mState == FashionState && PackSys.Instance.GetResItem(Chosen?.avatar.costID ?? 0) is { } dye)
        {
            PacksackTipWindow.SetTipsInfo(new WeaponBagItem { m_item = dye }, isTip: true);
            OpenWindow(TarvoWindowEnum.packsack_tips_ui_window, 2);
        }
    }

    public void ClickFashionOverview() => OpenWindow(TarvoWindowEnum.shizhuang_shuxing_ui_window);

    public void CallbackFashionStateChange()
    {
        GetFashionInfos();
        RefreshFashionRedPoint();
        mFashionIconItems.ForEach(SetCurFashionIconItem);
        SetShowFashionRightDown();
    }

    public void RefreshFashionRedPoint()
    {
        Show(GetTrans("step4"), "hint", Fashion.CheckRedPoint());
        Show(rsr_tab_fashion, "hint", Fashion.CheckRedPointCloth());
        Show(rsr_tab_weapon, "hint", Fashion.CheckRedPointWeapon());
        Show(rsr_tab_shenqi, "hint", Fashion.CheckRedPointShenqi());
        RefreshBottomBtnRedPoint();
    }

    protected override void OnLateFrame()
    {
        if (m_open && Hero?.StateType == ActorStateType.Dead)
        {
            InitWindow(false, 0);
        }
        if (m_open && mState == FashionState && GameRoot.m_gameTime - interval >= 1 && Chosen is { } chosen)
        {
            SetFashionNameAndTime(chosen);
            interval = GameRoot.m_gameTime;
        }
    }

    private ref int OfKind(ref int body, ref int weapon, ref int artifact) =>
        ref mState == WeaponAvatarState ? ref weapon : ref mState == ShenqiAvatarState ? ref artifact : ref body;

    private void ForgetWeaponCostume() => curSelectWeaponAvatar = curSelectWeaponAvatarColor = curSelectWeaponAvatarTime = None;

    private void ShowCostumes()
    {
        SetActive(rs_root, true);
        CostumeList.Expand(false);
        ChooseOwnWeaponType();
        ForgetWeaponCostume();
        InitFashion();
        if (mState != FashionState)
        {
            TryOnCostume();
        }
    }

    private void TryOnCostume()
    {
        if (ChosenColour is [var first, ..])
        {
            ChangPlayerClothes(first.m_avatarID);
        }
    }

    private void GetFashionInfos()
    {
        (mFashionStateLLL, m_curWearFashionState) = mState switch
        {
            ShenqiAvatarState => (Fashion.m_shenqiLLL, Fashion.GetCurShenqiState()),
            WeaponAvatarState => (Fashion.m_weaponDLLL.GetValueOrDefault(mWeaponType) ?? [], Fashion.GetCurWeaponState(mWeaponType)),
            _ => (Fashion.m_fashionLLL, Fashion.GetCurFashionState()),
        };
        if (mState != FashionState && CurSelectFashion == None)
        {
            (CurSelectFashion, CurSelectFashionColor, CurSelectFashionTime) = Triple(
                mState == WeaponAvatarState ? Fashion.GetCurWearWeaponIndexForSet(mWeaponType) : Fashion.GetShenqiIndexFromLLL(Fashion.curWearShenqiFashionID));
        }
    }

    private void InitFashionScrollView()
    {
        var preview = GetTrans(rsr_root, "preview");
        mFashionScroolView ??= new(GetTrans(preview, "scrollViewRoot")!, GetTrans(preview, "list")!, GetTrans(preview, "icon")!, HandleFashionDragend);
        mFashionIconItems.Clear();
        mFashionScroolView.Show(LookPages.PagesFor(mFashionStateLLL.Count), "list", SetFashionUIList);
    }

    private void SetFashionUIList(Node trans, int index) => LookPages.Fill(GetTrans(trans, "equip_all")!, index, mFashionStateLLL.Count, SetFashionIconItem);

    private void SetFashionIconItem(Node trans, int index)
    {
        trans.Name = CostumeSlot + index;
        SetCurFashionIconItem(trans);
        mFashionIconItems.Add(trans);
    }

    private void SetCurFashionIconItem(Node trans)
    {
        var index = NumberAfter(CostumeSlot, trans.Name) ?? None;
        if (mFashionStateLLL.ElementAtOrDefault(index) is not [var undyed, ..])
        {
            return;
        }
        var costume = undyed[^1];
        costume.RefreshLockType(false);
        LoadUISprite(GetTrans(trans, "cloth"), costume.icon);
        SetGray(GetTrans(trans, "cloth"), !costume.IsUnlock, false);
        SetQulity(GetTrans(trans, "quality"), costume.avatar.quality);
        Show(trans, "ico_lock", !costume.IsUnlock);
        Show(trans, "select", index == CurSelectFashion);
        var (isReady, isWorn) = (undyed.Exists(state => state.IsUnlockEnable),
            costume.IsUnlock && m_curWearFashionState?.avatar.oriclothID == costume.avatar.oriclothID);
        Show(trans, "hint", isReady);
        Show(trans, "fx_bianqiang_meiri", isReady);
        Show(trans, "num", isWorn);
        Show(trans, "num_bg", isWorn);
    }

    private Node? getFashionTabCenterTrans() => mFashionScroolView!.PageAtOffset;

    private void HandleFashionDragend() => setFashionDragRedPoint(mFashionWindow = mFashionScroolView!.CenterOn(getFashionTabCenterTrans()));

    private void setFashionDragRedPoint(int curTab) => mFashionScroolView!.ShowDots(curTab);
}
