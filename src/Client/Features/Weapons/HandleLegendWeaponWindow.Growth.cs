namespace Client;

/// <summary>How an owned weapon grows: it is fed until its star is full, the star is raised, and after the last star its grade.</summary>
public partial class HandleLegendWeaponWindow
{
    private const int FeedText = 3350060, RaiseText = 3350008, OneKeyText = 3350009, FeedTitleText = 3350003, GradeTitleText = 3350004;

    /// <summary>It feeds by itself, once a second, until the star is raised.</summary>
    private bool _isZidong;

    private Node? GrowthPanel => _panelTransDic.GetValueOrDefault(PanelType.Attr);

    private Node? StarBlock => GetTrans(GrowthPanel, "weapon_shengxing");

    private Node? GradeBlock => GetTrans(GrowthPanel, "weapon_jinjie");

    private LegendWeaponState State => Legends.GetWeaponState(currentLengendWeaponId);

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        if (!_isZidong)
        {
            return;
        }
        if (CheckCanZidong())
        {
            InjectOrUpStar(currentLengendWeaponId);
            return;
        }
        StartZidong(false);
        _goToBuy?.Invoke();
    }

    private static LegendWeaponUpgrade? StepOf(int weaponId) =>
        Legends.GetlegendweaponInfo(weaponId) is { } weapon ? Legends.LwUpgradeTableMgr.GetInfo(weaponId, weapon.grade, weapon.star) : null;

    private static void InjectOrUpStar(int id) => Legends.Upgrade(id);

    private static void UpLv(int id) => Legends.UpLv(id);

    private static bool HasAll(params IEnumerable<(int Item, int Count)> needs)
    {
        if (needs.All(need => Held(need.Item) >= need.Count))
        {
            return true;
        }
        ShowTips(MaterialLacksText);
        return false;
    }

    private void SetUpgradeConditionInfo()
    {
        var (state, step) = (State, StepOf(currentLengendWeaponId));
        var isFed = state is LegendWeaponState.Wait2Inject or LegendWeaponState.Wait2UpStar;
        SetActive(GetTrans(StarBlock, "help"), false);
        SetActive(GetTrans(GradeBlock, "help"), false);
        SetActive("xingneng", isFed);
        SetActive(StarBlock, isFed);
        SetActive(GradeBlock, state == LegendWeaponState.Wait2UpGrade);
        SetActive(GetTrans(GrowthPanel, "max"), state == LegendWeaponState.Max);
        if (step == null)
        {
            return;
        }
        if (isFed)
        {
            ShowStarBlock(step, state == LegendWeaponState.Wait2UpStar);
        }
        else if (state == LegendWeaponState.Wait2UpGrade)
        {
            ShowGradeBlock(step);
        }
    }

    private void ShowStarBlock(LegendWeaponUpgrade step, bool isFull)
    {
        SetLabel(GetTrans(GetTrans(StarBlock, "title"), "label"), TextData.GetText(FeedTitleText));
        var (item, count) = isFull ? (step.upStarItemID, step.upStarItemNum) : (step.costItemID, step.costItemNum);
        if (GetResItem(item) == null)
        {
            return;
        }
        var fed = step.curExp + Legends.GetlegendweaponInfo(currentLengendWeaponId)!.exp - step.exp;
        var (bar, button) = (GetTrans("xingneng"), GetTrans(StarBlock, "btn_shengxing"));
        SetLabel(GetTrans(bar, "num"), isFull ? TextData.GetText(CountText, $"{fed}", $"{step.curExp}") : $"{fed}/{step.curExp}");
        if (step.curExp > 0)
        {
            SetSlider(GetTrans(bar, "progressbar"), (float)fed / step.curExp);
        }
        SetActive(GetTrans(button, "redPoint"), ShowMaterial(GetTrans(StarBlock, "consume_1"), item, count));
        SetActive(GetTrans(GetTrans(StarBlock, "btn_yijian"), "redPoint"), false);
        SetLabel(GetTrans(button, "label"), TextData.GetText(isFull ? RaiseText : FeedText));
    }

    private void ShowGradeBlock(LegendWeaponUpgrade step)
    {
        SetLabel(GetTrans(GetTrans(GradeBlock, "title"), "label"), TextData.GetText(GradeTitleText));
        Array.ForEach(["consume_1", "consume_2", "diamonds"], (string name) => SetActive(GetTrans(GradeBlock, name), false));
        var isEnough = true;
        foreach (var (i, need) in step.upgradeItem.Take(2).Index())
        {
            var slot = GetTrans(GradeBlock, $"consume_{i + 1}");
            SetActive(slot, true);
            if (GetResItem(need.id) == null)
            {
                ShowTips($"no {need.id} in Items Table");
                return;
            }
            isEnough &= ShowMaterial(slot, need.id, need.num);
        }
        SetActive(GetTrans(GetTrans(GradeBlock, "btn_jinjie"), "redPoint"), isEnough);
    }

    private void ClickGrowth(string name)
    {
        switch (name)
        {
            case "btn_shengxing" when State switch
            {
                LegendWeaponState.Wait2UpStar => CheckCanUpStar(0),
                LegendWeaponState.Wait2Inject => CheckCanInject(0),
                _ => false
            }:
                InjectOrUpStar(currentLengendWeaponId);
                break;
            case "btn_jinjie" when CheckCanUpgrade(0):
                UpLv(currentLengendWeaponId);
                break;
            case "btn_shengxing" or "btn_jinjie":
                _goToBuy?.Invoke();
                break;
            case "btn_yijian":
                StartZidong(!_isZidong);
                break;
            case "help" or "tip":
                ShowUpgradeTip(name == "help");
                break;
        }
    }

    // For each: 0 means the chosen weapon.
    private bool CheckCanInject(int weaponId) => StepOf(Chosen(weaponId)) is { } step && HasAll((step.costItemID, step.costItemNum));

    private bool CheckCanUpStar(int weaponId) => StepOf(Chosen(weaponId)) is { } step && HasAll((step.upStarItemID, step.upStarItemNum));

    private bool CheckCanUpgrade(int weaponId) => StepOf(Chosen(weaponId)) is { } step && HasAll(step.upgradeItem.Take(2).Select(need => (need.id, need.num)));

    private int Chosen(int weaponId) => weaponId == 0 ? currentLengendWeaponId : weaponId;

    private void StartZidong(bool start)
    {
        SetLabel(GetTrans(GetTrans(StarBlock, "btn_yijian"), "label"), TextData.GetText(start ? (int)EnumText.ET_CardCancel : OneKeyText));
        _isZidong = start;
    }

    private void StopYijian() => StartZidong(false);

    /// <summary>Not while the last star is still being presented.</summary>
    private bool CheckCanZidong() => !TarvoWindowMgr.Instance!.CheckWindowOpen(TarvoWindowEnum.chibangupinfo_ui_window)
        && State switch { LegendWeaponState.Wait2UpStar => CheckCanUpStar(0), LegendWeaponState.Wait2Inject => CheckCanInject(0), _ => false };

    /// <summary>Tells what the last feed has brought.</summary>
    private void ShowXingnengHit(string text)
    {
        if (text is { Length: > 0 } gain && GetTrans("hint_levelUp") is { } hint)
        {
            hint.SetActive(true);
            SetLabel(hint, gain);
            TarvoUITools.PlayForceAnimation(hint, () => hint.SetActive(false));
        }
    }

    private void ShowUpgradeTip(bool show) => SetActive(GetTrans(GrowthPanel, "tip"), show);
}
