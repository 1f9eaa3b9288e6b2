namespace Client;

/// <summary>The chosen soul: its attributes, what a try costs, and how likely it is.</summary>
public partial class WingSoul_ui_window
{
    /// <summary>The player chooses the attribute.</summary>
    private bool m_isSpecial;

    /// <summary>From 1 on; 0 for none.</summary>
    private int m_curSelectAttrIndex;

    /// <summary>How much goes into a try, as the player has chosen it for this soul.</summary>
    private int m_useItemNum;
    private (int Series, int Grade) _numberFor;

    private WingSoul? Soul => m_wingSoulDataList?.ElementAtOrDefault(Math.Max(1, Grade) - 1);

    /// <summary>The soul's highest attribute decides the price.</summary>
    private ResWingRune? CostRow => Souls.GetGetWingSoulCfg(Series, Grade, Soul?.attr_level.Append(1).Max() ?? 1);

    private Node? Sparks => GetTrans("btn_qianghua", "fx_qianghua");

    private static int Owned(int item) => PackSys.Instance.GetItemByID(item).num;

    private void SetCostShow()
    {
        if (CostRow is not { } row)
        {
            return;
        }
        var isShort = Owned(row.updateItemId) < row.minCost;
        var number = m_useItemNum > 0 && _numberFor == (Series, Grade) ? m_useItemNum : row.pretermission;
        m_useItemNum = isShort ? 0 : Math.Max(row.minCost, Math.Min(number, Math.Min(row.maxCost, Owned(row.updateItemId))));
        _numberFor = (Series, Grade);
        SetActive(GetTrans("consume", "condition1"), !m_isSpecial);
        SetActive(GetTrans("consume", "condition2"), m_isSpecial);
        SetCostItem(m_isSpecial ? GetTrans("condition2", "icoRoot1") : GetTrans("condition1", "icoRoot"), row.updateItemId, isShort ? row.minCost : 0, true);
        if (m_isSpecial)
        {
            m_curSelectAttrIndex = Math.Max(1, m_curSelectAttrIndex);
            if (row.attrCost.ElementAtOrDefault(m_curSelectAttrIndex - 1) is { } extra)
            {
                SetCostItem(GetTrans("condition2", "icoRoot2"), extra.itemid, extra.itemnum, false);
            }
        }
        ShowCount(row);
        SetAttrbuteDetail();
        SetActive(GetTrans("dingxiang", "gou"), m_isSpecial);
    }

    private void SetCostItem(Node? node, int itemId, int need, bool isOwnedOnly)
    {
        if (node == null || PackSys.Instance.GetResItem(itemId) is not { } item)
        {
            return;
        }
        SetLabel(node.Find("num"), isOwnedOnly ? $"{Owned(itemId)}" : $"{need}/{Owned(itemId)}");
        SetActive(node.Find("plus"), Owned(itemId) < need);
        SetSprite(node.Find("icon"), item.icon);
        SetItemQulity(node.Find("frame"), item);
        InitWinClickShowItem(node, item, false, false, true);
    }

    private void ShowCount(ResWingRune row)
    {
        SetLabel(GetTrans("consume", "buyNum"), m_useItemNum);
        SetSuccessPercentShow(m_useItemNum * (row.rate.FirstOrDefault()?.value ?? 0) / 1000f);
    }

    private void SetSuccessPercentShow(float chance)
    {
        chance = Math.Min(1, chance);
        var panel = GetTrans("right", "attribute");
        SetLabel(panel?.Find("bg2")?.Find("num"), (chance * 100).ToString("G6", CultureInfo.InvariantCulture) + "%");
        if (panel?.Find("bg1")?.Get<Animator>() is { } gauge)
        {
            gauge.Play("yihun", chance);
            gauge.Speed = 0;
        }
    }

    private void SetAttrbuteDetail()
    {
        var levels = Soul is { if_activate: true } soul ? soul.attr_level : null;
        m_curSelectAttrIndex = levels == null ? 0 : m_curSelectAttrIndex;
        for (var i = 0; i < (levels?.Count ?? WingSoulSys.Attributes); i++)
        {
            if ((levels == null ? CostRow : Souls.GetGetWingSoulCfg(Series, Grade, levels[i]))?.attr.ElementAtOrDefault(i) is not { } attribute
                || GetTrans("attribute", "skill" + (i + 1)) is not { } node)
            {
                return;
            }
            var isChosen = m_isSpecial && m_curSelectAttrIndex == i + 1;
            SetLabel(node.Find("num"), $"+{levels?[i] ?? 0}");
            SetSprite(node.Find("icom")?.Find("icon"), attribute.icon);
            SetSprite(node.Find("select")?.Find("icon"), attribute.icon);
            SetLabel(node.Find("label"), attribute.txt);
            SetActive(node.Find("gou"), isChosen);
            SetActive(node.Find("select"), isChosen);
        }
    }

    private void HandleClickAttrItem(int index)
    {
        if (!m_isSpecial)
        {
            ShowTips(EnumText.ET_WING_SOUL_SELECT_TIPS);
            return;
        }
        m_curSelectAttrIndex = index;
        SetCostShow();
    }

    private void OnClickDingxiangBtn()
    {
        m_isSpecial = !m_isSpecial;
        SetCostShow();
    }

    private void OnClickReduceBtn()
    {
        if (m_useItemNum < 1 || CostRow is not { } row)
        {
            return;
        }
        if (m_useItemNum <= row.minCost)
        {
            ShowTips(EnumText.ET_WING_SOUL_MIN_ITEM_NUM_TIPS);
            return;
        }
        m_useItemNum--;
        ShowCount(row);
    }

    private void OnClickPlusBtn()
    {
        if (m_useItemNum < 1 || CostRow is not { } row)
        {
            return;
        }
        if (m_useItemNum >= row.maxCost || m_useItemNum >= Owned(row.updateItemId))
        {
            ShowTips(m_useItemNum >= row.maxCost ? EnumText.ET_WING_SOUL_MAX_ITEM_NUM_TIPS : EnumText.ET_WING_SOUL_MAX_ITEM_NUM_HAVE_TIPS);
            return;
        }
        RaiseCount(row, m_useItemNum + 1);
    }

    private void OnClickMaxNumBtn()
    {
        if (CostRow is not { } row)
        {
            return;
        }
        if (m_useItemNum >= row.maxCost)
        {
            ShowTips(EnumText.ET_WING_SOUL_MAX_ITEM_NUM_HAVE_TIPS);
            return;
        }
        RaiseCount(row, Math.Min(row.maxCost, Owned(row.updateItemId)));
    }

    private void RaiseCount(ResWingRune row, int count)
    {
        m_useItemNum = count;
        SetActive(Sparks, false);
        SetActive(Sparks, true);
        ShowCount(row);
    }

    private void OnClickStrengthBtn()
    {
        if (m_wingList.Count == 0)
        {
            return;
        }
        EnumText? refusal = m_wingSoulDataList is not { Count: > 0 } ? EnumText.ET_WING_SOUL_STRENGTH__TIPS
            : m_useItemNum == 0 ? EnumText.ET_WING_SOUL_NOT_ENOUGH_TIPS2
            : m_isSpecial && m_curSelectAttrIndex == 0 ? EnumText.ET_WING_SOUL_NOT_ENOUGH_TIPS
            : Grade < 1 || Soul is not { } soul || Souls.GetWingSoulState(Series, Grade) != WingSoulSys.WingSoulState.Unlocked
            ? EnumText.ET_WING_SOUL_STRENGTH__TIPS
            : m_isSpecial && soul.attr_level.ElementAtOrDefault(m_curSelectAttrIndex - 1) >= WingSoulSys.TopLevel ? EnumText.ET_WING_SOUL_ATTR_MAX_TIPS
            : !m_isSpecial && soul.attr_level.TrueForAll(level => level >= WingSoulSys.TopLevel) ? EnumText.ET_WING_SOUL_ATTR_MAX_TIPS1 : null;
        if (refusal is { } text)
        {
            ShowTips(text);
        }
        else
        {
            Souls.ReqStrengthenWingSoul(Series, Grade, m_useItemNum, m_isSpecial, m_curSelectAttrIndex);
        }
    }
}
