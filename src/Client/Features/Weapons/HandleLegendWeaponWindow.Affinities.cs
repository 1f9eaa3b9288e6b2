namespace Client;

/// <summary>The affinities between a weapon and generals: each is woken once, and rises with the weapon's grade and the general's stars.</summary>
public partial class HandleLegendWeaponWindow
{
    private const int WakeText = 3350019, RaiseTitleText = 3350010, RaiseAffinityText = 3350020, MaxText = 3350016;
    private const int NowText = 3350022, NextText = 3350023;

    /// <summary>The cells of each weapon's list, by their place.</summary>
    private readonly Dictionary<int, Dictionary<int, Node>> _qiheItemTransDic = [];

    private TarvoLimitScrollView? _qiheScrollView;

    /// <summary>The chosen type, from 1, and the row that the weapon has of it. 0 for none.</summary>
    private int _currentQiheId, _currentQiheType;

    private Node? AffinityPanel => _panelTransDic.GetValueOrDefault(PanelType.Qihe);

    private Dictionary<int, Node> Cells =>
        _qiheItemTransDic.TryGetValue(currentLengendWeaponId, out var cells) ? cells : _qiheItemTransDic[currentLengendWeaponId] = [];

    private void SetWeaponQIheInfo(int weaponId)
    {
        if (_qiheScrollView == null && GetTrans(AffinityPanel, "skillScrollViewRoot") is { } root && GetTrans(AffinityPanel, "FitSkills") is { } cell)
        {
            cell.GetOrAdd<ButtonMessage>();
            _qiheScrollView = TarvoLimitScrollView.Column(root, cell, InitQiheItem);
            cell.SetActive(false);
        }
        Cells.Clear();
        _qiheScrollView?.ShowCells(Legends.LwQiheTableMgr.GetQiheDic(weaponId)?.Count ?? 0, weaponId);
    }

    private void InitQiheItem(Node item, int index)
    {
        var (weapon, type) = (currentLengendWeaponId, index + 1);
        var id = Legends.GetQiheId(weapon, type);
        item.Name = $"{id}_{type}{AffinityName}";
        if (Legends.LwQiheTableMgr.GetInfo(id) is not { } row)
        {
            return;
        }
        var shown = Legends.IsQiheActive(weapon, type) ? "label2" : Legends.CheckQiheCondition(id) ? "label3" : "label1";
        Array.ForEach(["label1", "label2", "label3"], (string name) => SetActive(GetTrans(item, name), name == shown));
        SetLabel(GetTrans(item, "labelName"), row.name + TextData.GetText(EnumText.ET_LevelInBrackets, $"{row.level}"));
        if (row.card.Count > 0 && CCardSys.Instance.GetCCardState(row.card[0]).m_card is { } general)
        {
            SetCardItemIcon(GetTrans(item, "sKillItem"), "ico", "square", general);
        }
        SetActive(GetTrans(item, "redPoint"), Legends.CheckLegendWeaponHasCanFit(weapon, index) || Legends.CheckLegendWeaponHasCanLevelUp(weapon, index));
        SetActive(GetTrans(item, "select"), type == _currentQiheType);
        Cells[index] = item;
    }

    private void SelectQiheItem(int index)
    {
        if (Cells.GetValueOrDefault(index) is { } item)
        {
            SelectQiheItem(item);
        }
    }

    private void SelectQiheItem(Node item)
    {
        (_currentQiheId, _currentQiheType) = (GetQiheIdFromTrans(item), GetQiheTypeFromTrans(item));
        foreach (var each in Cells.Values)
        {
            SetActive(GetTrans(each, "select"), each == item);
        }
    }

    private static int GetQiheIdFromTrans(Node item) => NumberAt(item, 0);

    private static int GetQiheTypeFromTrans(Node item) => NumberAt(item, 1);

    private void SetQiheCondition()
    {
        switch (Legends.GetQiheState(currentLengendWeaponId, _currentQiheType))
        {
            case QiheState.Active:
                SetQiheActiveConditon();
                break;
            case QiheState.Upgrade:
                SetQiheUpgradeConditon();
                break;
            default:
                SetQiheMaxCondtion();
                break;
        }
    }

    private void SetQiheActiveConditon() => ShowConditions(_currentQiheId, WakeText, WakeText);

    /// <summary>The next level has the next id.</summary>
    private void SetQiheUpgradeConditon() => ShowConditions(_currentQiheId + 1, RaiseTitleText, RaiseAffinityText);

    private void SetQiheMaxCondtion()
    {
        SetLabel(GetTrans(GetTrans(AffinityPanel, "title"), "label"), TextData.GetText(MaxText));
        ShowConditionNodes(false);
    }

    private void ShowConditionNodes(bool isShown) =>
        Array.ForEach(["btn_qihejihuo", "condition1", "condition2", "complete1", "complete2"],
            (string name) => SetActive(GetTrans(AffinityPanel, name), isShown));

    private void ShowConditions(int target, int title, int button)
    {
        if (Legends.LwQiheTableMgr.GetInfo(target) is not { } row)
        {
            return;
        }
        ShowConditionNodes(true);
        SetLabel(GetTrans(GetTrans(AffinityPanel, "title"), "label"), TextData.GetText(title));
        SetLabel(GetTrans(AffinityPanel, "condition1"), row.description1);
        SetLabel(GetTrans(AffinityPanel, "condition2"), row.description2);
        SetLabel(GetTrans(GetTrans(AffinityPanel, "btn_qihejihuo"), "label_Select"), TextData.GetText(button));
        Legends.CheckQiheCondition(target, out var weapon, out var general);
        var hasGrade = Show("complete1", weapon);
        var hasGeneral = Show("complete2", general);
        SetActive(GetTrans(GetTrans(AffinityPanel, "btn_qihejihuo"), "redPoint"), hasGrade && hasGeneral);

        bool Show(string name, string progress)
        {
            var isMet = progress.Split('/') is [var have, var need] && int.Parse(have) >= int.Parse(need);
            SetLabel(GetTrans(AffinityPanel, name), Tint(isMet, $"({progress})"));
            return isMet;
        }
    }

    private void SetQiheAttr()
    {
        var (board, rows) = (GetTrans(AffinityPanel, "SkillPanel"), Legends.LwQiheTableMgr);
        var state = Legends.GetQiheState(currentLengendWeaponId, _currentQiheType);
        var hasNext = state == QiheState.Upgrade;
        // Before it is woken it gives nothing, and its own row comes next.
        SetLabel(GetTrans(board, "labelDes1"), TextData.GetText(state == QiheState.Active ? NextText : NowText) + rows.GetInfo(_currentQiheId)?.qiheDescription);
        SetActive(GetTrans(board, "title2"), hasNext);
        SetActive(GetTrans(board, "labelDes2"), hasNext);
        if (hasNext)
        {
            SetLabel(GetTrans(board, "labelDes2"), TextData.GetText(NextText) + rows.GetInfo(_currentQiheId + 1)?.qiheDescription);
        }
    }

    private void ActivateAffinity()
    {
        if (Legends.GetQiheState(currentLengendWeaponId, _currentQiheType) is var state and not QiheState.Max)
        {
            Legends.QiheActivate(_currentQiheId + (state == QiheState.Active ? 0 : 1));
        }
    }
}
