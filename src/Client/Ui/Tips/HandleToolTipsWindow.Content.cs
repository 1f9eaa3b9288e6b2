/*
 * Fills the tip window from m_item: a heading, one body under totalRoot chosen by the kind of
 * thing shown, a description, and the second card for suit and gems. Fill first runs ShowHead and
 * ShowSecond, then turns the bodies off, and its switch turns the fitting one on again through
 * Body. ShowSecond must come before the switch, because it sets the two flags behind
 * m_isShowSecWindow, which ShowEquipment reads for the score. The methods for generals and gems
 * write the name a second time, over what ShowHead wrote.
 */
namespace Client;

public sealed partial class HandleToolTipsWindow
{
    private void Fill()
    {
        const int CostumeText = 400069, OrnamentText = 400105, OwnSkillText = 181024;
        ShowHead();
        ShowSecond();
        foreach (var body in GetTrans("totalRoot")?.Children ?? [])
        {
            body.SetActive(false);
        }
        Describe("");
        // Both the kind and the type of m_ob must match, and a gem also needs its base data and
        // its item row. A pair that matches no case leaves the heading and the second card without
        // a body.
        switch (m_item.m_itemTips, m_item.m_ob)
        {
            case (TipsEnum.TE_Item, ResItem item):
                ShowItem(item);
                break;
            case (TipsEnum.TE_Equip, EquipData piece):
                ShowEquipment(piece);
                break;
            case (TipsEnum.TE_Card, CCardSys.CCard card):
                ShowGeneral(card);
                break;
            case (TipsEnum.TE_Avatar, Avatar avatar):
                // The product is worked out before the ??, so a missing upgrade row makes the
                // whole factor 1, not 1 times VALUE_RATIO.
                var factor = TableLoader.Instance.Find<ResAvatarUpgradeItem>(avatar.pos_lev)?.score * Constants.VALUE_RATIO ?? 1;
                ShowScore((int)(factor * (TableLoader.Instance.Find<ResAvatar>(avatar.id)?.score ?? 0)), TextData.GetText(CostumeText));
                Describe(GetAvatarDesc(avatar));
                break;
            case (TipsEnum.TE_ShiPing, Weapon ornament):
                ShowScore(ornament.score, TextData.GetText(OrnamentText));
                Describe(GetWeaponDesc(ornament));
                break;
            case (TipsEnum.TE_CardSkill, CardSkill skill):
                SetLabel(GetTrans(Body("petSkillRoot"), "tips"), TextData.GetText(OwnSkillText));
                Describe(skill.describ);
                break;
            case (TipsEnum.TE_FuWen, CFuWenSys.CFuWenData { m_baseData: { } basis, m_itemInfo: { } row } gem):
                ShowGem(gem, basis, row);
                break;
        }
    }

    private void ShowHead()
    {
        ShowName(m_item.m_quility, m_item.m_name, m_item.m_level);
        SetSprite(GetTrans("commonRoot", "icon"), m_item.m_icon);
        // Plain items and gems have an item row, which decides the frame. For other things the row
        // is null: the frame then follows m_quility, and CheckGemIsCanShow takes gem effects off
        // the icon.
        var row = m_item.m_ob as ResItem ?? (m_item.m_ob as CFuWenSys.CFuWenData)?.m_itemInfo;
        if (row != null)
        {
            SetItemQulity(GetTrans("icon_square"), row);
        }
        else
        {
            SetCardQulity(GetTrans("icon_square"), m_item.m_quility);
        }
        CheckGemIsCanShow(GetTrans("IconRoot"), row, row != null, sortOrder: 2);
        SetActive(TryGetTrans("wingRoot"), false);
        // Turned off here for each kind; ShowGeneral turns it on again later, so the heading has
        // to be written first.
        SetActive("qualityPlus", false);
    }

    /// <summary>
    /// The plus is written from 1 up, so a level of 3 adds "+3".
    /// </summary>
    private void ShowName(int quality, string name, int plus) => SetLabel(GetTrans("txt_name"), GetqulityColor(quality) + name + (plus >= 1 ? $"+{plus}" : ""));

    /// <summary>
    /// Turns the body on and returns it, so a caller can fill it in the same expression.
    /// </summary>
    private Node? Body(string name)
    {
        SetActive(name, true);
        return GetTrans(name);
    }

    private void ShowScore(int score, string kind, string body = "equipRoot", string color = "[48b4f2]")
    {
        SetLabel(GetTrans(Body(body), "zdl"), score);
        SetActive(TryGetTrans(GetTrans(body), "cardStar1"), false);
        SetLabel(GetTrans(body, "labelType"), color + TextData.GetText(EnumText.ET_Kind) + kind);
    }

    /// <summary>
    /// Turns off both awakening rows as well, so ShowEquipment must call this before it shows them.
    /// A text of no length is passed on as null.
    /// </summary>
    private void Describe(string text)
    {
        SetActive("AwakeItem", false);
        SetActive("AwakeBuffItem", false);
        SetLabelActive(GetTrans("DescItem"), text.Length > 0 ? text : null);
    }

    private void ShowItem(ResItem item)
    {
        const int GemText = 1625, StaminaText = 400103;
        switch ((ITEM_TYPE)item.type)
        {
            case ITEM_TYPE.TYPE_Gems:
                ShowScore(item.score, TextData.GetText(GemText));
                Describe(GetGemDesc(item));
                break;
            case ITEM_TYPE.TYPE_Weapon:
                // An item row that is a weapon is wrapped in new equipment data, so that it gets
                // the same body as a real piece.
                ShowEquipment(new(item.ID));
                break;
            case var type:
                var body = Body("itemRoot");
                // GetItemType supplies the kind when GetItemTypeText gives null or a text of no
                // length.
                SetLabel(GetTrans(body, "labelType"),
                    TextData.GetText(EnumText.ET_Kind) + (GetItemTypeText(type) is { Length: > 0 } kind ? kind : GetItemType(item.type)));
                // Stamina is recognised by its name, which must equal text 400103, and its amount
                // comes from PhysicalPower. Other items show the count in the pack, or 0 when the
                // pack has none.
                SetItemOwnLable(
                    GetTrans(body, "num"), item.name == TextData.GetText(StaminaText) ? PhysicalPower.Instance.getPhysical()
                        : PackSys.Instance.GetItem(item.ID)?.m_own ?? 0);
                Describe(GetItemDesc(item));
                break;
        }
    }

    private void ShowEquipment(EquipData piece)
    {
        if (piece.m_tableData is not { } row)
        {
            return;
        }
        // The score of the set gems counts only while the second card is shown, and a negative one
        // counts as 0.
        var gemScore = m_isShowSecWindow ? Math.Max(m_item.m_fuwenItemInfo?.m_score ?? 0, 0) : 0;
        ShowScore(piece.m_score + gemScore, GetEquipTypeText((EquipPos)row.pos, (EquipWeaponType)row.set));
        Describe(GetEuipDataDesc(piece));
        if (piece.m_awake < 1)
        {
            return;
        }
        // The first buff of the awakening row is passed over: of buffs 11, 12 and 13, the remarks
        // of 12 and 13 are listed. A missing row gives no buffs, and a missing buff adds no line.
        var buffs = TableLoader.Instance.Find<EquipAwake>(new EquipAwakeID { awakeID = row.awakeID, star = piece.m_awake })?.buff.Skip(1) ?? [];
        var text = string.Concat(buffs.Select(id => TableLoader.Instance.Find<ResBuff>(id) is { } buff ? buff.remark + "\n" : ""))
            + (row.describe.Length > 0 ? "\n[ffffff]" + row.describe : "");
        var stars = GetTrans(Body("AwakeItem"), "label_star");
        SetLabel(stars, GetEquipStarText(piece.m_awake));
        SetLabelActive(GetTrans("AwakeBuffItem"), text.Length > 0 ? text : null);
        // The rows are stacked downwards by measured height, so the texts must be set before this.
        // With a description 80 high the stars stand at -90; if they are 24 high, the buffs stand
        // at -119.
        var below = -GetWidgetVec(GetTrans("DescItem")).Y - Gap;
        GetTrans("AwakeItem")?.LocalPosition = new(0, below, 0);
        GetTrans("AwakeBuffItem")?.LocalPosition = new(0, below - GetWidgetVec(stars).Y - 5, 0);
    }

    private void ShowGeneral(CCardSys.CCard card)
    {
        // The Y part of the result is the plus within the quality. It goes behind the name and
        // picks the frame, so 2 gives "+2" and frame_common_plus2.
        var plus = (int)GetQualityByAdvLevel(card.m_advLevel).Y;
        ShowName(card.m_advLevel, card.m_name, plus);
        if (plus > 0)
        {
            SetSprite(Body("qualityPlus"), $"frame_common_plus{plus}");
        }
        SetLabel(GetTrans(Body("cardRoot"), "zdl"), card.m_combatValue);
        SetLabel(GetTrans("cardRoot", "cardStar"), GetCardStar(card.m_starLevel));
        Describe(GetCardDesc(card));
    }

    private void ShowGem(CFuWenSys.CFuWenData gem, CFuWenSys.CFuWenBase basis, ResItem row)
    {
        var title = $"[{TextData.GetText(EnumText.ET_Attributes)}]";
        // A summary that came with the tip is used as it is; without one, text and score are
        // worked out for this gem alone.
        var summary = m_item.m_fuwenItemInfo
            ?? new([gem], $"[ffe1ad]\n{title}\n{CFuWenSys.GetBaseAttrText(gem, gem.m_pos, null, basis.m_level, false)}",
                gem.CalculateBaseScoreByPos(gem.m_pos, null));
        ShowName(row.quality, row.name, basis.m_level);
        ShowScore(summary.m_score, CFuWenSys.GetFuWenTypeText(basis.m_attrType), "fuwenRoot", "");
        Describe(summary.m_showStr);
        SetLabel(GetTrans("FuWenTaoZhuangItem", "fuwen_title"), "[ffe1ad]" + title);
    }

    private void ShowSecond()
    {
        const int SuitText = 400068, GemSlots = 4;
        var suit = TableLoader.Instance.Find<ResEquipSuitBuff>(m_item.m_epSuitBuffID);
        // Gems count only for equipment whose summary has both a list and a text, so a tip for a
        // single gem does not open the second card by its own summary.
        var gems = m_item is { m_itemTips: TipsEnum.TE_Equip, m_fuwenItemInfo: { m_fuwenList.Count: > 0, m_showStr.Length: > 0 } summary } ? summary : null;
        (m_isShowBuffText, m_isShowFuWenText) = (suit != null && TableLoader.Instance.Find<ResBuff>(suit.addbuff) != null, gems != null);
        SetActive("root_sec", m_isShowSecWindow);
        SetActive("FuWenTaoZhuangRoot", m_isShowFuWenText);
        // The flag is true only when a suit row was found, which is why suit can be read here
        // without a test.
        SetLabelActive(GetTrans("txt_EquipTaoZhuangItem"), m_isShowBuffText ? $"\n{TextData.GetText(SuitText)}\n[05d300]{suit!.describeRemark}\n" : null);
        SetLabelActive(GetTrans("txt_FuwenTaoZhuang"), gems?.m_showStr);
        for (var i = 0; i < GemSlots; i++)
        {
            // Slots are named from rune1. With two gems, rune3 and rune4 get null and are turned
            // off.
            var (slot, gem) = (GetTrans($"rune{i + 1}"), gems?.m_fuwenList.ElementAtOrDefault(i));
            SetActive(slot, gem != null);
            if (gem?.m_itemInfo is { } row)
            {
                SetSprite(GetTrans(slot, "icon"), row.icon);
                SetQulity(GetTrans(slot, "frame2"), row.quality);
            }
        }
    }
}
