/*
 * Sorts the table's looks into lists and runs the weapon tab, where a look and a section of stars
 * are chosen together. ShowWeaponLooks leads to InitWeaponWinInfo, which picks the series' list,
 * fills the pages and shows the current choice. Clicks on a slot or a section button change one
 * half of the choice and reuse the other, and both end in ShowWeaponLook, which writes the details
 * and calls refreshWeapon. The lists must be loaded before a series is picked, because
 * mWeaoponItems only points at one of them.
 */
namespace Client;

/// <summary>The looks of weapons, series by series, and how stars change them.</summary>
public sealed partial class ShizhuangMainWindow
{
    /// <summary>
    /// The number behind "weapon" is an index from 0, the one behind "jiejibtn" a section from 1.
    /// </summary>
    private const string WeaponSlot = "weapon", SectionButton = "jiejibtn";
    private const int AttackText = 2612201, HitText = 2612202;

    private readonly List<Node> mAllWeaponItems = [];
    private List<ResWaiguan> mDadaoItems = [], mFazhangItems = [], mShuangdaoItems = [], mGongjianItems = [], mQiangdunItems = [], mWeaoponItems = [];
    private LookPages? mWeaponScrollView;
    /// <summary>
    /// True until the tab is first shown after a reset; only then is the hero's own series looked
    /// up.
    /// </summary>
    private bool isFirstOpenWeapon = true;

    /// <summary>The chosen look and section of stars.</summary>
    private int mWeaponRamk = None, mCurWeaponSelectStar = Sections;
    /// <summary>
    /// The page in view, not the series; that is mWeaponType.
    /// </summary>
    private int mCurWeaponTab;
    private Node? m_rightWeapon, m_weapon, m_weapon_down, m_weapon_down_hedline, m_weapon_down_label1, m_weapon_down_label2, m_weapon_jieji, m_weapon_jiejiBtns;
    private Node? m_weapon_centerBgWeapon, m_btn_weapon, m_weapon_unselect, m_weapon_tip;

    /// <summary>
    /// Whole division drops the remainder: level 45 gives 4, and level 9 gives 0.
    /// </summary>
    public static int getWeaoponRank(int mEquipLevel) => mEquipLevel / 10;

    /// <summary>Sorts the table's looks into their lists, by their ids.</summary>
    public void getResWaiguanItems()
    {
        // Both ends of the range count, and rows with isvisible 0 are left out. Rows keep the
        // table's order, on which the slot numbers rest.
        static List<ResWaiguan> Rows(int first, int last) =>
            [.. TableLoader.Instance.All<ResWaiguan>().Where(row => row.isvisible != 0 && row.ID >= first && row.ID <= last)];

        // The old lists are emptied before new ones replace them, so mRightTabItems and
        // mWeaoponItems, which may still point at an old one, hold nothing stale until a tab sets
        // them again.
        ClearLookLists();
        (mXingtaoItems, mHaloItems) = (Rows(101, 199), Rows(201, 299));
        // Each series owns ten ids: 610 to 619 here, then 620 to 629, and so on. A look with an id
        // outside these ranges is not listed.
        mDadaoItems = Rows(610, 619);
        mFazhangItems = Rows(620, 629);
        mShuangdaoItems = Rows(630, 639);
        mGongjianItems = Rows(640, 649);
        mQiangdunItems = Rows(650, 659);
    }

    public void SetRightWeaponUIElement()
    {
        // Looked up once, like the nodes of the suits' sheet.
        if (m_rightWeapon != null)
        {
            return;
        }
        (m_rightWeapon, m_weapon) = (GetTrans("rightWeapon"), GetTrans("right_weapon"));
        var list = GetTrans(m_weapon, "right_list");
        (m_weapon_down, m_weapon_jieji, m_weapon_jiejiBtns) = (GetTrans(list, "right_weapon_down"), GetTrans(list, "right_jieji"), GetTrans(list, "jiejiBtns"));
        var lines = GetTrans(m_weapon_down, "label");
        (m_weapon_down_hedline, m_weapon_down_label1, m_weapon_down_label2) = (GetTrans(GetTrans(list, "40"), "label"), GetTrans(lines, "label1"),
            GetTrans(lines, "label2"));
        (m_weapon_centerBgWeapon, m_btn_weapon) = (GetTrans(list, "centerBGWeapon"), GetTrans(m_weapon, "btn_weapon"));
        (m_weapon_unselect, m_weapon_tip) = (GetTrans(list, "unselect"), GetTrans(list, "tip"));
        mWeaponScrollView = new(GetTrans(list, "scrollViewRoot")!, GetTrans(list, "weapon_all")!, GetTrans(list, "icon")!, HandleWeaponDragend);
    }

    public void InitWeaponWinInfo(int weaponType, int mWeaponRank, int mWeaponStar)
    {
        mWeaponType = weaponType;
        ForgetWeaponCostume();
        // Must precede the scroll view, which takes its number of pages and its rows from the list
        // picked here.
        getWeaponItemsByType(weaponType);
        InitBtnWeapon(m_btn_weapon);
        InitWeaponScrollView();
        setWeaponDragRedPoint(mCurWeaponTab = 0);
        // Rank and star are shown but not stored. With None for the rank the details are hidden
        // and refreshWeapon is not called.
        ShowWeaponLook(mWeaponRank, mWeaponStar);
    }

    public void setWeaponInfo(string gbName, Node? trans)
    {
        // A name without a number keeps the look chosen before.
        mWeaponRamk = NumberAfter(WeaponSlot, gbName) ?? mWeaponRamk;
        mAllWeaponItems.ForEach(slot => Show(slot, "select", slot == trans));
        ShowWeaponLook(mWeaponRamk, mCurWeaponSelectStar);
    }

    /// <summary>
    /// "jiejibtn3" chooses section 3 for the same look; a name without a number leaves the section
    /// as it was.
    /// </summary>
    public void SetWeaponJieji(string gbName) => ShowWeaponLook(mWeaponRamk, mCurWeaponSelectStar = NumberAfter(SectionButton, gbName) ?? mCurWeaponSelectStar);

    private void ClearLookLists()
    {
        // Empties the lists in place, so whatever points at one of them, such as mWeaoponItems,
        // becomes empty too.
        Array.ForEach([mXingtaoItems, mHaloItems, mRightTabItems, mDadaoItems, mFazhangItems, mShuangdaoItems, mGongjianItems, mQiangdunItems],
            rows => rows.Clear());
        mRightItemTrans.Clear();
        mAllWeaponItems.Clear();
    }

    private void ShowWeaponLooks()
    {
        SetRightWeaponUIElement();
        SetActive(m_weapon, true);
        WeaponList.Expand(false);
        // Later visits keep the series that was last shown, until ResetVar sets the flag again.
        if (isFirstOpenWeapon)
        {
            isFirstOpenWeapon = false;
            ChooseOwnWeaponType();
        }
        InitWeaponWinInfo(mWeaponType, mWeaponRamk, mCurWeaponSelectStar);
    }

    /// <summary>
    /// Series count from 1; None or an unknown one gets an empty list, and so the empty sheet.
    /// </summary>
    private void getWeaponItemsByType(int type) =>
        mWeaoponItems = type switch { 1 => mDadaoItems, 2 => mFazhangItems, 3 => mShuangdaoItems, 4 => mGongjianItems, 5 => mQiangdunItems, _ => [] };

    private void InitWeaponScrollView()
    {
        // setWeaponItemInfo adds the slots again while the pages are filled.
        mAllWeaponItems.Clear();
        mWeaponScrollView!.Show(LookPages.PagesFor(mWeaoponItems.Count), "weapon_all", setWeaponTabInfo);
    }

    private void setWeaponTabInfo(Node trans, int index) =>
        LookPages.Fill(trans, index, mWeaoponItems.Count, (slot, i) => setWeaponItemInfo(mWeaoponItems[i], slot, i));

    private void setWeaponItemInfo(ResWaiguan res, Node trans, int index)
    {
        trans.Name = WeaponSlot + index;
        mAllWeaponItems.Add(trans);
        Show(trans, "num", false);
        Show(trans, "num_bg", false);
        // Restores the mark after a rebuild, since the choice lives in mWeaponRamk and not in the
        // slot.
        Show(trans, "select", index == mWeaponRamk);
        LoadUISprite(GetTrans(trans, "cloth"), res.icon);
    }

    private Node? getWeaponTabCenterTrans() => mWeaponScrollView!.NearestTo(m_weapon_centerBgWeapon);

    private void HandleWeaponDragend() => setWeaponDragRedPoint(mCurWeaponTab = mWeaponScrollView!.CenterOn(getWeaponTabCenterTrans()));

    private void setWeaponDragRedPoint(int current) => mWeaponScrollView!.ShowDots(current);

    /// <summary>Without such a look the hero keeps what he holds.</summary>
    private void ShowWeaponLook(int index, int section)
    {
        // A look chosen in a longer series may lie past the end of this one; that gives null, just
        // as None does.
        var look = mWeaoponItems.ElementAtOrDefault(index);
        SetActive(m_weapon_down, look != null);
        SetActive(m_weapon_jieji, look != null);
        SetActive(m_weapon_unselect, look == null);
        if (look == null)
        {
            return;
        }
        for (var i = 0; i < Sections; i++)
        {
            // Children count from 0 and sections from 1, so section 3 marks child 2; None marks no
            // button.
            Show(CShizhuangSys.Instance.getTransChild(m_weapon_jiejiBtns, i), "select", section == i + 1);
        }
        SetLabel(m_weapon_down_hedline, look.desItem);
        SetLabel(m_weapon_down_label1, TextData.GetText(HitText, $"{look.minHit}", $"{look.maxHit}"));
        SetLabel(m_weapon_down_label2, TextData.GetText(AttackText, $"{look.minAtc}", $"{look.maxAtc}"));
        refreshWeapon(look.weaponID, section);
    }
}
