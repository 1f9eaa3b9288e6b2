/*
 * Fills the sheet that suits and halos share, and puts the chosen look on the hero.
 * ShowSuitsOrHalos finds the nodes, then mState decides which rows go to InitRightScrollView; it
 * keeps them in shared fields that the page callbacks read while they name and fill the slots. A
 * click brings such a name back, and the number in it is the row's index, which goes through
 * ShowChoice to SetTzAndHaloLabel. getResWaiguanItems has to fill the lists of rows first, and
 * SetRightUIElement has to run before anything is shown.
 */
namespace Client;

/// <summary>The looks that stars on the armour earn, and the halos that gems earn. Both tabs share one sheet.</summary>
public sealed partial class ShizhuangMainWindow
{
    /// <summary>
    /// Slots are named with these and the row's index, so "xingtao3" is the fourth suit and "halo0"
    /// the first halo.
    /// </summary>
    private const string SuitSlot = "xingtao", HaloSlot = "halo";
    private const int SuitRow = 1, HaloRow = 2;
    private const int PiecesText = 2612200, SuitsText = 2612209, HalosText = 2612211;

    /// <summary>
    /// The slots of the list in view, collected as they are filled, so that ShowChoice can move the
    /// mark among them.
    /// </summary>
    private readonly List<Node> mRightItemTrans = [];
    /// <summary>
    /// mRightTabItems is one of the two other lists itself, not a copy: clearing either empties
    /// both.
    /// </summary>
    private List<ResWaiguan> mXingtaoItems = [], mHaloItems = [], mRightTabItems = [];
    private LookPages? mRightScrollView;
    private string mRightItemPreName = "";
    /// <summary>
    /// Both choices outlive a change of tab and are dropped in ResetVar; None means that nothing is
    /// chosen.
    /// </summary>
    private int mRightItemIndex = None, mCurSelectHalo = None, curRightTab;
    private Node? m_right_xingtao, m_rightXingtao, m_right, m_right_dowm, m_right_labelActivited, m_right_btnActivited, m_right_up_headline, m_right_middle_bg;
    private Node? m_right_down_headline, m_right_down_label1, m_right_down_label2, m_right_down_label3, m_right_down_label4, m_right_down_num, m_right_unselect;

    public static int getTabNum(int count, int radix) => LookPages.PagesFor(count, radix);

    /// <summary>The title that goes with a suit; -1 without such a suit.</summary>
    public static int ReadEquipSuit(int star) => TableLoader.Instance.Find<ResEquipSuitBuff>(star)?.titleID ?? None;

    public static string ReadChenghaoName(int titleID) => CPlayerTitleSys.GetResChengHaoByID(titleID)?.name ?? "";

    public int getXingtaoItemsNum() => mXingtaoItems.Count;

    public int getHaloItemsNum() => mHaloItems.Count;

    public void SetRightUIElement()
    {
        // The nodes are looked up once; later calls keep them and the scroll view that was built
        // on them.
        if (m_right_xingtao != null)
        {
            return;
        }
        (m_right_xingtao, m_rightXingtao) = (GetTrans("right_xingtao"), GetTrans("rightXingtao"));
        // Parents come before children here, since each later lookup starts from a node found
        // above it.
        m_right = GetTrans(m_rightXingtao, "right");
        (m_right_dowm, m_right_middle_bg, m_right_unselect) = (GetTrans(m_right, "right_down"), GetTrans(m_right, "centerbg"), GetTrans(m_right, "unselect"));
        (m_right_labelActivited, m_right_btnActivited) = (GetTrans(m_right_dowm, "label_activided"), GetTrans(m_right_dowm, "btn"));
        (m_right_up_headline, m_right_down_headline) = (GetTrans(GetTrans(m_right, "checked_equip"), "label"),
            GetTrans(GetTrans(m_right_dowm, "equip_3"), "label"));
        var lines = GetTrans(m_right_dowm, "label");
        (m_right_down_label1, m_right_down_label2, m_right_down_label3) = (GetTrans(lines, "label1"), GetTrans(lines, "label2"), GetTrans(lines, "label3"));
        m_right_down_label4 = GetTrans(m_right_dowm, "label_1");
        m_right_down_num = GetTrans(m_right_down_label4, "label2");
        mRightScrollView = new(GetTrans(m_right, "scrollViewRoot")!, GetTrans(m_right, "list")!, GetTrans(m_right, "icon")!, HandleDragend);
    }

    public void InitXingtaoWindow()
    {
        InitRightScrollView(SuitSlot, mXingtaoItems);
        // Shows the earlier choice again, with None as the empty sheet. The clothes are not
        // changed here; that takes a click or OnSuitActived.
        setCurSelectXingtao(mRightItemIndex);
    }

    public void InitHaloWindow()
    {
        InitRightScrollView(HaloSlot, mHaloItems);
        setCurSelectHalo(mCurSelectHalo);
    }

    public void HandleXingtaoItem(string gbName, Node? trans)
    {
        if (trans != null && gbName.Length > SuitSlot.Length)
        {
            // The index is stored before TryOnSuit, which reads it from the field. A tail that is
            // no number counts as the first suit.
            setCurSelectXingtao(mRightItemIndex = NumberAfter(SuitSlot, gbName) ?? 0);
            TryOnSuit();
        }
    }

    public void HandleHaloItem(string gbName, Node? trans)
    {
        // AddHaloFx indexes the list directly, so a number past its end has to stop here.
        if (trans != null && NumberAfter(HaloSlot, gbName) is { } index && index < mHaloItems.Count)
        {
            setCurSelectHalo(mCurSelectHalo = index);
            AddHaloFx(index);
        }
    }

    public void OnSuitActived()
    {
        // ShowChoice reads the rows of the tab in view; in another tab the suit's index would
        // point into the wrong list.
        if (mState == SuitState)
        {
            setCurSelectXingtao(mRightItemIndex);
        }
        TryOnSuit();
    }

    /// <summary>Puts the best halo that he has earned on the hero.</summary>
    public void ShowCurHalo()
    {
        // A halo is earned when at least para1 gems reach level para2; of those, the highest para2
        // wins. With (4 gems, level 3) and (4 gems, level 5), five gems of level 3 or more but
        // only two of level 5 give the first. When none is earned, MaxBy yields null and no effect
        // is added.
        if (mHaloItems.Where(halo => CFuWenSys.Instance.CheckLevelAchieveNum(halo.para2) >= halo.para1).MaxBy(halo => halo.para2) is { } best)
        {
            AddHaloFx(mHaloItems.IndexOf(best));
        }
    }

    /// <summary>
    /// The label and the button take turns: exactly one of them is asked to show.
    /// </summary>
    public void SetActivitedState(bool state)
    {
        SetActive(m_right_labelActivited, state);
        SetActive(m_right_btnActivited, !state);
    }

    private void ShowSuitsOrHalos()
    {
        SetRightUIElement();
        SetActive(m_right_xingtao, true);
        SuitList.Expand(false);
        (mState == SuitState ? InitXingtaoWindow : (Action)InitHaloWindow)();
    }

    private void TryOnSuit()
    {
        // Reads the suits' own list, so it works from any tab. None or an index past the end finds
        // no suit, and the hero keeps his clothes.
        if (mXingtaoItems.ElementAtOrDefault(mRightItemIndex) is { } suit)
        {
            ChangPlayerClothes(getCurSuitAvatarId(suit.para2, CAccMgr.Instance.Sex));
        }
    }

    /// <summary>
    /// The index is part of the effect's key, so different halos get different keys. Without a hero
    /// nothing is sent.
    /// </summary>
    private void AddHaloFx(int index) => Hero?.SendActorComponentEvent(new AddFxEvent
    {
        fxName = mHaloItems[index].effect,
        lifeTime = -1,
        isControl = true,
        isFollow = true,
        keyWord = HaloKey + index,
        initCB = _ => RemoveHalos(),
    });

    private void InitRightScrollView(string slotName, List<ResWaiguan> rows)
    {
        (mRightItemPreName, mRightTabItems, curRightTab) = (slotName, rows, 0);
        // Has to be emptied before the pages are filled, because filling adds the new slots; old
        // ones left here would still be marked by ShowChoice.
        mRightItemTrans.Clear();
        mRightScrollView!.Show(getTabNum(rows.Count, LookPages.PerPage), "list", setRightTabTransInfo);
        setDragRedPoint(curRightTab);
    }

    /// <summary>
    /// LookPages hands over the page and its index; Fill turns these into slots and row indices,
    /// bounded by the number of rows.
    /// </summary>
    private void setRightTabTransInfo(Node page, int index) =>
        LookPages.Fill(GetTrans(page, "equip_all")!, index, mRightTabItems.Count, (slot, i) => setRightTabItemInfo(mRightTabItems[i], slot, i));

    private void setRightTabItemInfo(ResWaiguan row, Node slot, int index)
    {
        // This name is the only link from a slot back to its row: clicks are parsed from it, and
        // ShowChoice compares it.
        slot.Name = mRightItemPreName + index;
        LoadUISprite(GetTrans(slot, "cloth"), row.icon);
        // Only suits carry a star text; halos pass null.
        WriteOrHide(slot, "label_star", mState == SuitState ? GetEquipStarText(row.para2) : null);
        mRightItemTrans.Add(slot);
    }

    private Node? getRightTabCenterTrans() => mRightScrollView!.NearestTo(m_right_middle_bg);

    /// <summary>
    /// The slot nearest the middle decides the page; CenterOn returns that page's index, which is
    /// kept and shown in the dots.
    /// </summary>
    private void HandleDragend() => setDragRedPoint(curRightTab = mRightScrollView!.CenterOn(getRightTabCenterTrans()));

    private void setDragRedPoint(int current) => mRightScrollView!.ShowDots(current);

    private void setCurSelectXingtao(int index) => ShowChoice(SuitsText, index, SuitRow);

    private void setCurSelectHalo(int index) => ShowChoice(HalosText, index, HaloRow);

    private void ShowChoice(int title, int index, int kind)
    {
        // None and indices past the end give null, which swaps the details for the "unselect"
        // node. The mark then fits no slot, as slots are numbered from 0.
        var row = mRightTabItems.ElementAtOrDefault(index);
        SetLabel(m_right_up_headline, TextData.GetText(title));
        SetActive(m_right_dowm, row != null);
        SetActive(m_right_unselect, row == null);
        mRightItemTrans.ForEach(slot => Show(slot, "select", slot.Name == mRightItemPreName + index));
        if (row != null)
        {
            SetTzAndHaloLabel(row, kind);
        }
    }

    private void SetTzAndHaloLabel(ResWaiguan row, int index)
    {
        // The parameter index is SuitRow or HaloRow, not a position in the list. It decides
        // whether pieces of equipment or gems are counted against para2.
        var count = index == SuitRow ? EquipSys.Instance.GetSelfEquipSuitBuffEquipCount(row.para2, 0) : CFuWenSys.Instance.CheckLevelAchieveNum(row.para2);
        // With para1 = 6, a count of 4 gives the Unmet colour and the button, while 6 gives Met
        // and the label. This test and the one for SetActivitedState must stay opposites, or
        // colour and button would disagree.
        var colour = count < row.para1 ? Client.FashionState.Unmet : Client.FashionState.Met;
        SetLabel(m_right_down_headline, row.desItem);
        SetLabel(m_right_down_label1, TextData.GetText(EnumText.ET_PowerOf, $"{row.score}"));
        SetLabel(m_right_down_label2, row.describeRemark);
        SetLabel(m_right_down_label3, row.name);
        SetLabel(m_right_down_label4, colour + TextData.GetText(index == SuitRow ? PiecesText : (int)EnumText.ET_GemsOfLevel, $"{row.para1}", $"{row.para2}")
            + TextData.GetText(EnumText.ET_CountOfNeeded, colour, $"{count}", $"{row.para1}"));
        SetActive(m_right_down_num, false);
        SetActivitedState(count >= row.para1);
    }
}
