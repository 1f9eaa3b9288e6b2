namespace Client;

/// <summary>The panel of suits, in place of the bag: what the stars of the armour give, from the hero's own suit upwards.</summary>
public sealed partial class WeaponMainUIWindow
{
    private const int SuitWord = 61434, SuitNeedsText = 61438;
    private const int LooksFunction = 100, SuitPoint = 1406101;

    private static readonly Vector3 s_rolledUp = new(0, 250, 0);

    private int m_SelectedStarLevel, tempSelectedLevel, m_minActiveStarLevel, m_minActiveEquipLevel;
    private Label? m_SelectedLvLabel;
    private bool m_IsStarsDrop;

    /// <summary>The level of equipment that is shown, in whole tens.</summary>
    private int m_SelectedLevel { get => tempSelectedLevel; set => tempSelectedLevel = value / 10 * 10; }

    public int getCurSuitAvatarId(int mStar, Sex sex) => CClothesSys.Instance.getCurSuitAvatarId(mStar, 0, sex);

    private void ChangeToSuit()
    {
        m_minActiveStarLevel = 0;
        RefreshSuitBar();
        OnLevelTabClicked(GetTrans("suitLevelTab1"));
        Write(Node, "label_000000", TextData.GetText(SuitWord));
        SetActive("pack", false);
        SetActive("suit_right", true);
    }

    private void OnClickBackToPack()
    {
        SetActive(TryGetTrans("backToPackBtn"), false);
        SetActive("suitDetailBtn", HeroLevel >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(LooksFunction));
        SetActive("suit_right", false);
        SetActive("pack", true);
    }

    /// <summary>What the hero tries on stays chosen until his own suit is another one.</summary>
    private void RefreshSuitBar()
    {
        var worn = Equipment.GetEquipedMinStar(true, null);
        var first = worn;
        tempSelectedLevel = Equipment.GetEquipedMinLevel(true) / 10 * 10;
        Write(GetTrans("suitDetailBtn"), "label_star", GetEquipStarText(worn));
        while (Equipment.GetSuitBuff(first, tempSelectedLevel).addbuff == 0)
        {
            if (++first > Equipment.MaxStarLevel)
            {
                return;
            }
        }
        m_SelectedStarLevel = first == m_minActiveStarLevel ? m_SelectedStarLevel : first;
        (m_minActiveStarLevel, m_minActiveEquipLevel) = (first, m_SelectedLevel);
        SetActive("suit_Level_Tabs", false);
        foreach (var (i, entry) in (GetTrans("starsList")?.Children ?? []).Index())
        {
            var star = m_minActiveStarLevel + i;
            var hasIcon = Equipment.GetSuitBuff(star, tempSelectedLevel).tipicon == 1;
            entry.SetActive(star <= Equipment.MaxStarLevel);
            Write(entry, "label", $"{star}");
            Show(entry, "suitIcon1", hasIcon && star == worn);
            Show(entry, "suitIcon2", hasIcon && star != worn);
        }
        ChangeSuitDetail(m_SelectedStarLevel, tempSelectedLevel);
        GetTrans("starsListBar")?.LocalPosition = m_IsStarsDrop ? default : s_rolledUp;
    }

    private void ChangeSuitDetail(int star, int level)
    {
        var suit = Equipment.GetSuitBuff(star, level);
        var count = Equipment.GetSelfEquipSuitBuffEquipCount(star, level);
        foreach (var (i, entry) in (GetTrans("starsList")?.Children ?? []).Index())
        {
            Show(entry, "bingo", m_minActiveStarLevel + i == star);
        }
        SetActive("suitTitleIcon", suit.tipicon == 1);
        SetGray(GetTrans("suitTitleIcon"), Equipment.GetEquipedMinStar(true, null) < star || Equipment.GetEquipedMinLevel(true) < level);
        Write(Node, "suitDetailTitle", TextData.GetText(EnumText.ET_StarSuit, $"{star}"));
        Write(Node, "suitAddScore", TextData.GetText(EnumText.ET_PowerPlus) + suit.score);
        Write(Node, "suitDescribeRemark", suit.describeRemark);
        Write(Node, "suitPrefName", string.IsNullOrEmpty(suit.name) ? TextData.GetText(SuitWord) : TextData.GetText(EnumText.ET_SuitOf, suit.name));
        Write(Node, "suitCondition",
            TextData.GetText(SuitNeedsText, $"{suit.number}", $"{star}", count < suit.number ? "[f82b2b]" : "[4be432]", $"{count}", $"{suit.number}"));
    }

    private void OnLevelTabClicked(Node? tab)
    {
        var old = m_SelectedLvLabel ?? GetTrans("suitLevelTab1")?.GetBelow<Label>(withInactive: true);
        if (tab?.GetBelow<Label>(withInactive: true) is not { } label || old == null || label == old)
        {
            return;
        }
        GetTrans("suitLevelSelected")?.LocalPosition = tab.LocalPosition;
        old.Gradient = true;
        old.GradientTop = GetColor(245, 226, 200);
        old.GradientBottom = GetColor(211, 159, 98);
        old.Effect = TextEffect.Shadow;
        (label.Gradient, label.Effect, label.EffectColor) = (false, TextEffect.Outline, GetColor(134, 54, 14));
        (m_SelectedLvLabel, m_SelectedLevel) = (label, m_minActiveEquipLevel + (10 * tab.Parent!.Children.TakeWhile(other => other != tab).Count()));
        ChangeSuitDetail(m_SelectedStarLevel, m_SelectedLevel);
        RefreshPlayerModel();
    }

    private void HandleClickSuitDetailBtn()
    {
        if (PVPSys.Instance.m_IsInFight)
        {
            ShowTips(EnumText.ET_NotInFight);
        }
        else if (MountSys.Instance.IsChengkeState(true))
        {
            ShowTips(EnumText.ET_Passenger);
        }
        else if (!MarriageSys.Instance.CheckInParade(true))
        {
            WrapSys.EnableAI(false);
            GameAnalyzeSys.Instance.AddDataPacket(SuitPoint);
            if (m_selfOpenState != AttributesState)
            {
                InitWindow(false, m_selfOpenState);
            }
            else
            {
                // The wardrobe shows it again when it closes.
                SetActive(TryGetTrans("bg_blk_blur"), false);
            }
            OpenWindow(TarvoWindowEnum.appearance_ui_window);
        }
    }

    private void OnSuitDropClicked()
    {
        m_IsStarsDrop = !m_IsStarsDrop;
        GetTrans("suitDropDownBtn")?.LocalAngles = new(0, 0, m_IsStarsDrop ? 180 : 0);
        SetActive("starsListBar", true);
        SetActive("BGCollider", true);
        StopRoutine(nameof(SlideStars));
        StartRoutine(SlideStars(), nameof(SlideStars));
    }

    private System.Collections.IEnumerator SlideStars()
    {
        const int Steps = 10;
        for (var step = 0; step <= Steps; step++)
        {
            GetTrans("starsListBar")?.LocalPosition = s_rolledUp * (m_IsStarsDrop ? Steps - step : step) / Steps;
            yield return Wait.Seconds(0.015f);
        }
        SetActive("starsListBar", m_IsStarsDrop);
        SetActive("BGCollider", m_IsStarsDrop);
    }

    /// <summary>A line of the list of stars; any other click closes that list.</summary>
    private void HandleSuitClick(Node obj)
    {
        if (obj.Parent?.Name == "suit_Level_Tabs")
        {
            OnLevelTabClicked(obj);
        }
        else if (obj.Parent?.Name == "starsList")
        {
            GameAnalyzeSys.Instance.AddDataPacket(SuitPoint);
            m_SelectedStarLevel = m_minActiveStarLevel + obj.Parent.Children.TakeWhile(entry => entry != obj).Count();
            ChangeSuitDetail(m_SelectedStarLevel, tempSelectedLevel);
            RefreshPlayerModel();
        }
        if (m_IsStarsDrop && obj.Name != "suitDropBtn")
        {
            OnSuitDropClicked();
        }
    }
}
