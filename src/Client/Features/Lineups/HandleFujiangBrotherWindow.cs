/*
 * Lists the bonds in a scroll view and sums up at the side what they give together. Refresh writes
 * the totals and then the list: TakeBonds fills m_sortCardRelationshipIdList, its count goes to
 * the scroll view, and that calls itemShow for the rows. Buttons inside a row lead back to their
 * bond through the row, whose name carries the index. The filter flag starts as true whenever the
 * window is initialised and is flipped by hide_btn.
 */
namespace Client;

/// <summary>All bonds in one list, each with its own button, and what they give together.</summary>
public sealed class HandleFujiangBrotherWindow : BondWindow
{
    private TarvoLimitScrollView? m_scrollView;

    /// <summary>Bonds that are not open yet are left out.</summary>
    private bool m_isShowAll = true;

    public override void InitWindow(bool open, int state)
    {
        // The filter is reset before the base class initialises, so that a refresh from there
        // would already use it.
        m_isShowAll = true;
        base.InitWindow(open, state);
    }

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        base.SetScrollViewCanDrag(canDrag);
        m_scrollView?.SetCanDrag(canDrag);
    }

    protected override void Refresh(bool anew)
    {
        showCommonPara();
        refreshScrollView(anew);
    }

    protected override void ClickBond(Node button)
    {
        // The row is the grandparent of the button, so moving btn_active within the prefab breaks
        // this lookup.
        if (button.Name == "btn_active" && button.Parent?.Parent is { } row && BondOf(row) is { } bond)
        {
            sendStartFightReq(bond, GetTrans(row, "star_root"));
        }
        else if (button.Name == "hide_btn" && !m_isShowStarUpAnimal)
        {
            m_isShowAll = !m_isShowAll;
            refreshScrollView(true);
        }
    }

    private void showCommonPara()
    {
        // The ratios are fetched once and handed on, so values and percentages come from the same
        // figures.
        var ratios = Generals.getCurAllRelationAddRatioValue();
        var values = Generals.getCurAllRelationAddAttrValue(ratios);
        Write(GetTrans("txt_left_title_name"), "txt_num", $"{Generals.getActivedCardRelationNum()}/{Generals.getCardRelationshipList().Count}");
        SetFightLable(GetTrans("txt_power"), Generals.getAllRelationAddPower());
        for (var index = 0; index < BasicAttributes; index++)
        {
            // The first two attributes trade places on screen: kind 0 goes to attr_1, kind 1 to
            // attr_0, and from 2 on the numbers agree.
            var (kind, slot) = ((CardRelationProperty)index, index < 2 ? 1 - index : index);
            var (line, parts) = (GetTrans($"attr_{slot}"), AttributeParts(slot, 0));
            Write(line, "txt_attr_root", parts[0]);
            SetSprite(GetTrans(line, "icon"), parts[2]);
            // Ratios are in thousandths, so 125 reads as 12.5%. A kind without an entry shows 0,
            // and the invariant culture keeps the decimal point.
            Write(line, "txt_ratio_root", FormattableString.Invariant($"[4be432] +{values.GetValueOrDefault(kind)} ({ratios.GetValueOrDefault(kind) / 10f}%)"));
        }
    }

    private void refreshScrollView(bool anew)
    {
        // The bonds must be taken before the count is read. The scroll view is made at the first
        // refresh and kept; later calls merely give it the new count.
        TakeBonds(m_isShowAll);
        Show(GetTrans("hide_btn"), "bingo", m_isShowAll);
        m_scrollView ??= TarvoLimitScrollView.Column(GetTrans("scroll_view_root")!, GetTrans("item_root", "bro_item")!, itemShow);
        m_scrollView.InitItemCount(m_sortCardRelationshipIdList.Count, anew);
    }

    private void itemShow(Node row, int index)
    {
        const int OpensText = 4113;
        // The name is set before BondOf is asked, and a click on the row's button later relies on
        // it too.
        row.Name = Row + index;
        var bond = BondOf(row)!;
        var isOpen = CAccMgr.Instance.Level >= bond.m_openLevel;
        // A bond at its top is tested first, then an active one; the rest get the activation text.
        var caption = TextData.GetText(IsAtTop(bond) ? (int)EnumText.ET_Won : IsActive(bond) ? NextText : (int)EnumText.ET_S_ACTIVE);
        Write(row, "txt_relation_name", (isOpen ? "" : "[a8a8a8]") + bond.m_name);
        Write(row, "txt_group_name", isOpen ? Generals.getRelationCardNameString(bond.m_ID) : "[f82b2b]" + TextData.GetText(OpensText, $"{bond.m_openLevel}"));
        Write(row, "star_root", StarsOf(bond));
        SetLabelActive(GetTrans(row, "txt_cur_level"),
            isOpen ? $"{SuitColour}{caption} {Generals.getRelationAddInfoByLevel(bond.m_ID, NextStar(bond), true)}" : null);
        showCard(row, bond, isOpen);
        showBtnActive(row, bond, isOpen);
        SetRelationUpgradeDes(row, bond);
    }

    private void showCard(Node row, CCardSys.CCardRelationshipItem bond, bool isOpen)
    {
        for (var i = 0; i < MostMembers; i++)
        {
            // Past the end of the member list the id is 0; a slot for which no card is found is
            // hidden.
            var (slot, member) = (GetTrans(row, $"hero_{i}"), Generals.GetCardStateById(bond.m_cardIdList.ElementAtOrDefault(i)));
            SetActive(slot, member != null);
            if (member != null)
            {
                // While the bond is closed nobody counts as owned, so its slots stay grey, with
                // frame 0 and no stars, even if the player has the general.
                var owned = isOpen ? Generals.GetEnableCardByID(member.ID) : null;
                ShowChosen(slot, isOpen, "ico_head", "ico_unknow");
                SetSprite(GetTrans(slot, "ico_head"), member.icon);
                SetGray(GetTrans(slot, "ico_head"), owned == null);
                SetCardQulity(GetTrans(slot, "ico_frame"), owned == null ? 0 : member.quality);
                Write(slot, "star_level", GetCardStar(owned?.m_starLevel ?? 0));
            }
        }
    }

    private void showBtnActive(Node row, CCardSys.CCardRelationshipItem bond, bool isOpen)
    {
        const int ActivateText = 4112, RaiseText = 4114, NextStarText = 4111;
        // Growing means open, active and below the top; this alone brings up the note and the line
        // about the next star.
        var (button, isGrowing) = (GetTrans(row, "btn_active"), isOpen && IsActive(bond) && !IsAtTop(bond));
        Show(row, "bg_note", isGrowing);
        SetLabelActive(GetTrans(row, "txt_next_level"),
            isGrowing ? "[a1a1a1]" + TextData.GetText(NextStarText) + Generals.getRelationAddInfoByLevel(bond.m_ID, NextStar(bond), true) : null);
        // The button stays visible for an open bond below its top, and turns grey when
        // CheckRedPoint says that nothing can be done yet.
        SetActive(button, isOpen && !IsAtTop(bond));
        SetLabel(button, TextData.GetText(IsActive(bond) ? RaiseText : ActivateText));
        SetGray(button, !CheckRedPoint(bond));
        Show(row, "redPoint", isOpen && CheckRedPoint(bond));
        Show(row, "ico_mark", IsAtTop(bond));
    }

    private void SetRelationUpgradeDes(Node row, CCardSys.CCardRelationshipItem bond)
    {
        const int NeedsAllText = 4121, NumberWords = 171044;
        // Both branches draw on the same run of number texts. An active bond at star 2 asks for
        // 171044 + 2 + 1 = 171047, and an inactive one with three members also gets 171047.
        Write(row, "txt_group_des", IsAtTop(bond) ? ""
            : IsActive(bond) ? TextData.GetText(NeedsStarsText, TextData.GetText(NumberWords + bond.m_starLevel + 1))
            : TextData.GetText(NeedsAllText, TextData.GetText(NumberWords + bond.m_cardIdList.Count)));
    }
}
