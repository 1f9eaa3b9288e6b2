namespace Client;

/// <summary>The skill that is worn, and the page on which it is chosen.</summary>
public partial class WingSoul_ui_window
{
    private int m_curSelectSkillId = 1;

    private Node? SkillPage => GetTrans("ChangeSkill");

    /// <summary>Its first level while it has none.</summary>
    private static WingRuneSkill? SkillRow(int series, int skill) =>
        Souls.GetWingSoulSkillCfg(series, skill, Math.Max(1, Souls.GetCurWingSoulSkillLevel(series, skill)));

    /// <summary>The first attribute that a level needs, and how much of it.</summary>
    private static (int Index, int Level) KeyNeed(WingRuneSkill? row) => row?.Needs().Index().FirstOrDefault(need => need.Item != 0) ?? default;

    private bool IsWorn(int skill) => Souls.m_wingSoulSkill is { } worn && (worn.wing_id, worn.skill_id) == (Series, skill);

    private void SetCurEquipSkill()
    {
        var worn = Souls.m_wingSoulSkill is { wing_id: not 0, skill_id: not 0 } skill ? skill : null;
        if ((worn == null ? Souls.GetWingSoulSkillCfg(Series, 1, 1) : SkillRow(worn.wing_id, worn.skill_id)) is { } row)
        {
            var icon = GetTrans("sKillItem1", "ico");
            SetSprite(icon, row.icon);
            SetGray(icon, worn == null);
        }
        SetActive(GetTrans("btn_change", "redPoint"), Souls.CheckWingSoulSkillCanActiveByWingId(Series));
    }

    private void InitWingSoulSkillPage()
    {
        SetActive(SkillPage, true);
        for (var skill = 1; skill <= WingSoulSys.Skills; skill++)
        {
            var (node, state) = (GetTrans(SkillPage, "sKill" + skill), Souls.GetCurWingSoulSkillState(Series, skill));
            SetActive(node?.Find("unlock"), state == WingSoulSkillState.UnlockEnable);
            SetActive(node?.Find("lock"), state == WingSoulSkillState.Locked);
            SetActive(node?.Find("zhuangpei"), IsWorn(skill));
            SetActive(node?.Find("select"), skill == m_curSelectSkillId);
            if (SkillRow(Series, skill) is { } row)
            {
                SetLabel(node?.Find("labelName"), row.skillName);
                SetColor(node?.Find("frame"), HexToColor(GetSkillColor(row.skillQuality).Substring(1, 6)));
                SetSprite(node?.Find("ico"), row.icon);
            }
        }
        ShowChosenSkill();
    }

    private void ShowChosenSkill()
    {
        var (detail, row, state) = (GetTrans(SkillPage, "sKill"), SkillRow(Series, m_curSelectSkillId),
            Souls.GetCurWingSoulSkillState(Series, m_curSelectSkillId));
        var isOpen = state == WingSoulSkillState.Unlocked;
        var next = isOpen && row != null ? Souls.GetWingSoulSkillCfg(Series, m_curSelectSkillId, row.ID.skillLv + 1) : null;
        SetActive(detail?.Find("zhuangpei"), IsWorn(m_curSelectSkillId));
        if (row != null)
        {
            SetLabel(detail?.Find("name"), row.skillName);
            SetLabel(detail?.Find("level"), row.ID.skillLv);
            SetLabel(GetTrans("lab_current", "label"), row.describe);
            SetSprite(detail?.Find("ico"), row.icon);
        }
        SetActive("lab_upgrade", next != null);
        SetActive("lab_next", next != null);
        SetActive("lab_max", isOpen && next == null);
        SetActive("lab_unlock", !isOpen);
        var attribute = CostRow?.attr.ElementAtOrDefault(KeyNeed(row).Index)?.txt ?? "";
        SetLabel(GetTrans("lab_upgrade"), TextData.GetText(EnumText.ET_WING_SOUL_SKILL_ADV_TIPS, attribute, $"{KeyNeed(next).Level}"));
        SetLabel(GetTrans("lab_next", "label"), next?.describe ?? "");
        SetLabel(GetTrans("lab_unlock"), state == WingSoulSkillState.Locked
            ? TextData.GetText(EnumText.ET_WING_SOUL_SKILL_UNLOCK_TIPS, attribute, $"{KeyNeed(row).Level}")
            : TextData.GetText(EnumText.ET_WING_SOUL_SKILL_UNLOCK_TIPS2));
        SetActive("btn_zhuangpei", isOpen);
        SetActive("btn_unlock", !isOpen);
    }

    private void OnClickChangSkillBtn() => HandleClickSkillItem(1);

    private void OnClickCSBg() => SetActive(SkillPage, false);

    private void HandleClickSkillItem(int skill)
    {
        m_curSelectSkillId = skill;
        InitWingSoulSkillPage();
    }

    private void OnClickZhuangPeiBtn()
    {
        if (Series != 0 && m_curSelectSkillId != 0)
        {
            Souls.ReqWingSoulSkill(Series, m_curSelectSkillId);
        }
    }

    private void OnClickUnlockSkillBtn()
    {
        var (series, skill) = (Series, m_curSelectSkillId);
        switch (Souls.GetCurWingSoulSkillState(series, skill))
        {
            case WingSoulSkillState.Locked:
                ShowTips(EnumText.ET_WING_SOUL_SKILL_LOCK_TIPS);
                break;
            case WingSoulSkillState.UnlockEnable:
                Souls.ReqWingSoulSkillActive(series, skill, () =>
                {
                    if (Souls.GetWingSoulSkillCfg(series, skill, 1) is { } row)
                    {
                        ShowTips(EnumText.ET_WING_SOUL_SKILL_UNLOCK_TIPS3, row.skillName);
                    }
                    if (m_open && !IsDestroyed)
                    {
                        RefreshUI();
                    }
                });
                break;
        }
    }

    private void OnSkillChange()
    {
        if (SkillPage is { OwnActive: true })
        {
            InitWingSoulSkillPage();
        }
        SetCurEquipSkill();
    }
}
