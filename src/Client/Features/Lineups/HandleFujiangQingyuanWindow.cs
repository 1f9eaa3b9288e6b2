/*
 * Shows a list of bonds on one side and the details of the chosen one on the other. A refresh
 * takes the sorted ids, builds the list in three segments (active rows, a title, the other rows),
 * names the rows by index and then selects a bond. Select stores the id, and Chosen turns it into
 * a bond for the drawing methods and for clicks. At the first refresh after opening, a bond handed
 * over through InitParams has precedence; later refreshes keep the selection.
 */
namespace Client;

/// <summary>The open bonds at the left, those that are active first; the chosen one at the right. It may be handed a bond.</summary>
public sealed class HandleFujiangQingyuanWindow : BondWindow
{
    /// <summary>
    /// These heights size the rows and also serve to work out the scroll position, so they have to
    /// match the prefabs.
    /// </summary>
    private const int RowHeight = 92, TitleHeight = 34;

    private TarvoScollView? m_scrollView;
    /// <summary>
    /// The rows in the order of m_sortCardRelationshipIdList, without the title, so that an index
    /// means the same in both.
    /// </summary>
    private List<Node> m_ScTransList = [];
    private int m_CurRelationID, m_paramRelationID;
    /// <summary>
    /// True until the first refresh after opening; it decides whether that refresh picks a bond or
    /// keeps the one selected.
    /// </summary>
    private bool m_isFirstFresh = true;

    /// <summary>
    /// Null when the stored id is not in the present list, as with an empty list, where the id
    /// becomes 0.
    /// </summary>
    private CCardSys.CCardRelationshipItem? Chosen => m_sortCardRelationshipIdList.Contains(m_CurRelationID) ? Generals.getRelationInfo(m_CurRelationID) : null;

    /// <summary>
    /// A parameter that is not an int leaves the earlier id in place; closing the window sets it to
    /// 0.
    /// </summary>
    public override void InitParams(object? parameters) => m_paramRelationID = parameters as int? ?? m_paramRelationID;

    protected override void Closed(int state) => (m_paramRelationID, m_isFirstFresh) = (0, true);

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_scrollView?.SetCanDrag(canDrag);
    }

    protected override void Refresh(bool anew) => NewRefreshScrollView(anew);

    protected override void ClickBond(Node button)
    {
        const int Recruiting = 106, LacksItem = 10;
        // The member follows from the number in the parent's name. A button elsewhere gives index
        // -1, which is outside the list, and so id 0; the same holds when no bond is chosen.
        var member = Chosen?.m_cardIdList.ElementAtOrDefault(TarvoUITools.NumberAfter(button.Parent, "hero") ?? -1) ?? 0;
        switch (button.Name)
        {
            case "btn_gather":
                ShowItemTips(Generals.GetCardStateById(member)?.itermid ?? 0, 1, LacksItem);
                break;
            case "btn_summon":
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId((int)EnumFunctionID.Fujiang1System, member);
                CloseSelf();
                break;
            case "btn_all":
                OpenWindow(TarvoWindowEnum.sworn_brothers_ui_window);
                break;
            case "btn_recruit":
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(Recruiting);
                break;
            case "btn_active" or "btn_starup" when Chosen is { } bond:
                sendStartFightReq(bond, GetTrans("card", "star_root"));
                break;
            // Whatever was not matched above may be a row of the list. Choosing another one waits
            // until the star-up animation is over.
            case var _ when BondOf(button) is { } bond && !m_isShowStarUpAnimal:
                Select(bond.m_ID);
                break;
        }
    }

    /// <summary>A title stands between the active bonds and the others.</summary>
    private void NewRefreshScrollView(bool anew)
    {
        TakeBonds(true);
        var (ids, root) = (m_sortCardRelationshipIdList, GetTrans("scroll_view_root"));
        // Counting stops at the first inactive bond, so this relies on the active ones standing
        // first in the sorted list.
        var active = ids.TakeWhile(id => IsActive(Generals.getRelationInfo(id))).Count();
        CScrollConstruct line = new(GetTrans("item_root", "bro_item")!, new(278, RowHeight), 1);
        m_scrollView ??= new(root, [line, new(GetTrans("item_root", "title_item")!, new(278, TitleHeight), 1), line], ScrollViewDirection.SVD_Vertical);
        // Five bonds with two active give the counts 2, 1 and 3. When no inactive bond follows,
        // the title's count is 0.
        var made = m_scrollView.GetScrollView([new(0, active), new(1, active < ids.Count ? 1 : 0), new(2, ids.Count - active)], anew);
        // The segment of the title is left out; otherwise the rows below it would be matched with
        // the wrong ids.
        m_ScTransList = [.. made.GetValueOrDefault(0, []), .. made.GetValueOrDefault(2, [])];
        foreach (var (index, row) in m_ScTransList.Index())
        {
            row.Name = Row + index;
            ShowItemInfo(row, Generals.getRelationInfo(ids[index]));
        }
        // With no bonds this selects 0, and the window shows its nothing area.
        Select(!m_isFirstFresh ? m_CurRelationID : ids.Contains(m_paramRelationID) ? m_paramRelationID : ids.FirstOrDefault());
        m_isFirstFresh = false;
        var view = m_scrollView.GetRootBoxSize().Y;
        // The jump is limited to the end of the list and left out while the row lies well within
        // the view. With ten bonds and a view of 460, index 6 gives the smaller of 552 and 494, so
        // 494 / 460 pages. Index 3 gives no jump, as 5 * 92 does not exceed 460. An id that is not
        // listed has index -1 and fails the first test.
        if (anew && Math.Min(ids.IndexOf(m_CurRelationID) * RowHeight, (ids.Count * RowHeight) + TitleHeight - view) is > 0 and var above
            && (ids.IndexOf(m_CurRelationID) + 2) * RowHeight > view)
        {
            m_scrollView.JumpPage(above / view);
        }
    }

    private void ShowItemInfo(Node row, CCardSys.CCardRelationshipItem bond)
    {
        Write(row, "title", bond.m_name);
        Write(row, "star_root", StarsOf(bond));
        Show(row, "redPoint", CheckRedPoint(bond));
        for (var i = 0; i < MostMembers; i++)
        {
            var (slot, member) = (GetTrans(GetTrans(row, "heroroot"), $"hero{i}"), Generals.GetCardStateById(bond.m_cardIdList.ElementAtOrDefault(i)));
            SetActive(slot, member != null);
            if (member != null)
            {
                var owned = Generals.GetEnableCardByID(member.ID);
                SetSprite(GetTrans(slot, "ico"), member.icon);
                SetCardQulity(GetTrans(slot, "quality"), member.quality);
                // A general at the highest star shows no stars here, and one who is not owned
                // shows those he starts with.
                Write(slot, "star_level", owned?.m_starLevel == CCardSys.MaxStarNum ? "" : GetCardStar(owned?.m_starLevel ?? member.initStarLevel));
                SetGray(slot, owned == null, false);
            }
        }
    }

    private void Select(int id)
    {
        // The id is stored first because Chosen reads it in the lines below.
        m_CurRelationID = id;
        m_ScTransList.ForEach(row => Show(row, "select", BondOf(row)?.m_ID == id));
        SetActive("detail", Chosen != null);
        SetActive("nothing", Chosen == null);
        if (Chosen is { } bond)
        {
            RefreshCardPerform(bond);
            SetCommonInfo(bond);
        }
    }

    private void RefreshCardPerform(CCardSys.CCardRelationshipItem bond)
    {
        const int SlotWidth = 122;
        var count = bond.m_cardIdList.Count;
        // Two or three members stand 147 apart, four 142, and other counts 122.
        var step = SlotWidth + count switch { 2 or 3 => 25, 4 => 20, _ => 0 };
        for (var i = 0; i < MostMembers; i++)
        {
            var slot = GetTrans("card_Grid", $"hero{i}")!;
            slot.SetActive(i < count);
            // Centres the row around 0: three members stand at -147, 0 and 147, two at -73.5 and
            // 73.5.
            slot.LocalPosition = new((i - ((count - 1) / 2f)) * step, 0, 0);
            if (i < count)
            {
                SetCardShow(slot, Generals.GetCardStateById(bond.m_cardIdList[i])!);
            }
        }
    }

    private void SetCardShow(Node slot, CardState member)
    {
        var isOwned = Generals.CheckCardHasOwnedByID(member.ID);
        var have = Owned(member.itermid);
        var need = Generals.GetCardSummonNeed(member.ID);
        var bar = GetTrans(slot, "progress");
        SetSprite(GetTrans(slot, "ico"), member.picture);
        SetGray(GetTrans(slot, "ico"), !isOwned);
        Write(slot, "name", (isOwned ? "[FFE680FF]" : "[f9f8ec]") + member.name);
        SetActive(bar, !isOwned);
        // The comparison also covers a need of 0, so no division by zero takes place. The label
        // below is capped the same way: 80 of 50 reads 50/50.
        SetSlider(bar, have >= need ? 1 : (float)have / need);
        Write(bar, "label", $"{(have >= need ? "[4be432]" : "[f82b2b]")}{Math.Min(have, need)}/{need}");
        Show(slot, "btn_summon", !isOwned && have >= need);
        Show(slot, "btn_gather", !isOwned && have < need);
    }

    private void SetCommonInfo(CCardSys.CCardRelationshipItem bond)
    {
        const string Grey = "[a8a8a8]";
        var isActive = IsActive(bond);
        var star = NextStar(bond);
        var canRise = CheckRedPoint(bond);
        var area = GetTrans("attribute");
        // Stars count from 1 and the list from 0. Past its end the id is 0, and without a buff row
        // the second text is hidden.
        var (isGrowing, buff) = (isActive && !IsAtTop(bond),
            TableLoader.Instance.Find<ResBuff>(bond.m_levelBuffRatioList.ElementAtOrDefault(star - 1))?.remark);
        Write(GetTrans("card", "title"), "label", bond.m_name);
        Write(GetTrans("card"), "star_root", StarsOf(bond));
        // An active bond shows what its present star gives, an inactive one what its next star
        // would. The ratio in brackets is read while the bond can still grow, since beyond the top
        // there is no entry for it.
        Write(area, "text", Generals.getRelationAddInfoByLevel(bond.m_ID, isActive ? bond.m_starLevel : star, isActive)
            + (isGrowing ? $" {Grey}({TextData.GetText(NextText)}: {bond.m_levelRatioList[star - 1] / 10}%)" : ""));
        Show(area, "label2", buff is { Length: > 0 });
        SetLabelActive(GetTrans(area, "text2"), buff is { Length: > 0 } ? (isActive ? "" : Grey) + buff : null);
        // An inactive bond shows either the activation button or, unless this is a pre-publish
        // version, the one for recruiting. An active bond below its top shows the star-up button,
        // grey and with a tip while the stars do not suffice.
        SetActive("btn_active", !isActive && canRise);
        SetActive("btn_recruit", !isActive && !canRise && !Version.Instance.CheckIsPrePublish());
        SetActive("btn_starup", isGrowing);
        SetGray(GetTrans("btn_starup"), !canRise, false);
        SetActive("starUpTips", isGrowing && !canRise);
        Write(GetTrans("starUpTips"), "label1", TextData.GetText(NeedsStarsText, $"{star}"));
    }
}
