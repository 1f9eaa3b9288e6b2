namespace Client;

/// <summary>The groups on the left, and on the right the rated features or the ways of a target.</summary>
public partial class HandleStrengthenWindow
{
    private void InitTargetList(int targetType, bool isResetCamera)
    {
        if (m_targetScollView == null)
        {
            m_targetScollView = new(GetTrans("target_scroll_view")!, GetTrans("target_type")!, m_targetSize, GetTrans("target_index")!, m_indexSize,
                ScrollViewDirection.SVD_Vertical);
            m_targetScollView.InitCall(MenuInitItem, null, null, InitTargetItem, InitTargetSelect, InitTargetUnSelect);
        }
        List<int> counts = [.. Strength.m_countList];
        if (!isOpen && targetType < counts.Count)
        {
            counts[targetType] = 1;
        }
        m_targetScollView.InitList(counts);
        m_targetScollView.ClickIndex(targetType, isResetCamera);
        if (isResetCamera)
        {
            m_targetScollView.m_scrollView.ResetCameraPos();
        }
    }

    private static GoStronger? FirstOf(int group, int target = 0) => Strength.m_list.ElementAtOrDefault(group)?.ElementAtOrDefault(target)?.FirstOrDefault();

    private void MenuInitItem(Node cell, int n)
    {
        if (FirstOf(n) is not { } row)
        {
            return;
        }
        cell.Name = $"menu_{n}";
        var isCurrent = n == m_targetScollView!.MenuIndex;
        SetActive(GetTrans(cell, "symbol"), Strength.m_countList[n] > 1);
        GetTrans(cell, "symbol")?.LocalAngles = new(0, 0, isCurrent && isOpen ? 0 : 90);
        SetActive(GetTrans(cell, "Select"), isCurrent);
        SetActive(GetTrans(cell, "unSelect"), !isCurrent);
        SetLabel(isCurrent ? GetTrans(cell, "label_title") : GetTrans(cell, "label_select"), n == 0 ? TextData.GetText(AllFeaturesText) : row.title);
    }

    private void InitTargetItem(Node cell, int n, int k) => cell.Name = $"item_{k}";

    private void InitTargetSelect(Node cell, int n, int k) => ShowTarget(cell, n, k, m_cur_selectItem != -1);

    private void InitTargetUnSelect(Node cell, int n, int k) => ShowTarget(cell, n, k, false);

    private void ShowTarget(Node cell, int n, int k, bool isChosen)
    {
        SetLabel(GetTrans(cell, "label"), FirstOf(n, k)?.subtitle);
        SetActive(GetTrans(cell, "bg_select"), isChosen);
    }

    private void TabChange(int group)
    {
        var isNew = group != m_cur_menuItem;
        (isOpen, m_cur_menuItem, m_cur_selectItem) = (isNew || !isOpen, group, -1);
        InitTargetList(group, true);
        if (Strength.m_countList.ElementAtOrDefault(group) >= 2)
        {
            m_targetScollView!.m_scrollView.SetLookPosition(new Vector3(0, group * m_targetSize.Y, 0));
        }
        if (isNew)
        {
            // Its first target shows at once: an open group with last group's ways beside it would mislead.
            RefreshWindow();
        }
    }

    private void SelectTarget(int target)
    {
        var isNew = target != m_cur_selectItem;
        m_cur_selectItem = target;
        m_targetScollView!.ItemIndex = target;
        foreach (var cell in m_targetScollView.m_scrollView.GetParentTrans()?.Children ?? [])
        {
            if (cell.Active && cell.Name.StartsWith("item_", StringComparison.Ordinal) && NumberIn(cell) is { } k)
            {
                ShowTarget(cell, m_targetScollView.MenuIndex, k, k == target);
            }
        }
        if (isNew)
        {
            RefreshWindow();
        }
    }

    private void RefreshWindow()
    {
        CombatValue.CaculateAttackCombatValue();
        var (group, target) = (m_targetScollView!.MenuIndex, Math.Max(0, m_targetScollView.ItemIndex));
        if (m_rightFixScrollView == null)
        {
            m_rightFixScrollView = TarvoLimitScrollView.GetOrAddLimitScr(GetTrans("right_fix_scroll_view")!);
            m_rightFixScrollView.Init(
                GetTrans("right_fix_scroll_view")!, GetTrans("right1")!, (cell, i) => InitRightFixItem(cell, i), null, null, m_itemFixSize, new(3, 2),
                LimitScrollViewDirection.SVD_Vertical);
            m_rightScrollView = TarvoLimitScrollView.GetOrAddLimitScr(GetTrans("right_scroll_view")!);
            m_rightScrollView.Init(
                GetTrans("right_scroll_view")!, GetTrans("right2")!, (cell, i) => InitRightItem(cell, i), null, null, m_itemSize, new(1, 2),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_OpenRightFixItemList = group == 0 ? Strength.GetOpenRightFixItem() : [];
        m_RightItemList = group == 0 ? [] : Strength.GetRightItemList(group, target) ?? [];
        m_rightFixScrollView.InitItemCount(m_OpenRightFixItemList.Count);
        m_rightScrollView!.ShowCells(m_RightItemList.Count, (group, target));
    }

    private void InitRightFixItem(Node cell, int i)
    {
        const int MoreText = 2612326, GoodText = 2612327;
        if (m_OpenRightFixItemList.ElementAtOrDefault(i) is not { } row)
        {
            return;
        }
        cell.Name = $"right_fix_{i}";
        SetActive(GetTrans(cell, "tuijian"), i == 0);
        SetSprite(GetTrans(cell, "ico"), row.icon);
        SetLabel(GetTrans(cell, "title"), row.text);
        SetActive(GetTrans(cell, "redPoint"), Strength.CheckItemRedPoint(row.ID.right));
        SetLabel(GetTrans(cell, "label"), Strength.GetRightFixPingfen(row.ID.right, out var share));
        var (bar, isWeak) = (GetTrans(cell, "progressbar"), share < Strength.m_entry_level / 1000.0);
        SetFillSprite(GetTrans(bar, "progress"), (float)share);
        GetTrans(bar, "progress")?.Get<Widget>()?.Color = isWeak ? new(1, 0, 0) : new(6 / 255f, 1, 0);
        SetLabel(GetTrans(bar, "label"), TextData.GetText(isWeak ? MoreText : GoodText, $"[b]{Math.Min(100, (int)Math.Ceiling(share * 100))}%"));
        SetActive(GetTrans(cell, "fx_bianqiang_jixutisheng"), isWeak);
    }

    private void InitRightItem(Node cell, int i)
    {
        const int WorthText = 2612315, LeftText = 2612316, GoText = 2612317, FromLevelText = 2612306, DoneText = 2612323;
        if (m_RightItemList.ElementAtOrDefault(i) is not { } row)
        {
            return;
        }
        cell.Name = $"right_{i}";
        SetLabel(GetTrans(cell, "title"), row.text);
        SetLabel(GetTrans(cell, "label"), row.describtion);
        SetLabel(GetTrans(cell, "recommend"), TextData.GetText(WorthText));
        SetLabel(GetTrans(cell, "label_star"), string.Concat(Enumerable.Repeat("fs", row.stars)));
        SetSprite(GetTrans(cell, "icon"), row.icon);
        var status = row.times > 0 ? DailySys.Instance.GetDailyStatusById(row.campaignID) : null;
        var left = status == null ? 0 : row.times - status.m_totaltimes;
        SetActive(GetTrans(cell, "cishu"), status != null);
        SetLabel(GetTrans(cell, "cishu"), TextData.GetText(LeftText));
        SetLabel(GetTrans(GetTrans(cell, "cishu"), "label"), Math.Max(0, left));
        var isOpen = CombatValue.m_playerLv >= row.openlevel;
        var canGo = isOpen && (row.times < 1 || left > 0);
        foreach (var (name, shows, text) in ((string, bool, string)[])
            [("btn", canGo, TextData.GetText(GoText)), ("weikaiqi", !isOpen, TextData.GetText(FromLevelText, $"{row.openlevel}")),
                ("yiwancheng", isOpen && !canGo, TextData.GetText(DoneText))])
        {
            SetActive(GetTrans(cell, name), shows);
            SetLabel(GetTrans(GetTrans(cell, name), "viplabel"), text);
        }
    }
}
