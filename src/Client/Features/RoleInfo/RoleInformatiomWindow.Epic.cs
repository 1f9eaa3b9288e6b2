/*
 * Shows the hero's epic equipment: a slot for each row of the table, the summed attributes and a
 * tip about the steps reached. InitEpicEquipInfo loads the server's parts into a fresh
 * EpicEquipMgr, which UpdateEpicEquipInfo and the tip then ask. UpdateEpicEquipInfo also counts
 * the active parts in m_unLockNum, so it must run before GetTipsStr.
 */
using System.Text;

namespace Client;

/// <summary>The tab of the epic equipment.</summary>
public partial class RoleInformatiomWindow
{
    private const string Reached = "[0fff06]", Faded = "[a8a8a8]";

    private EpicEquipInfo m_epicInfo = new();
    private EpicEquipMgr m_epicMgr = new();
    private int m_unLockNum;

    private void InitEpicEquipInfo()
    {
        (m_unLockNum, m_epicInfo, m_epicMgr) = (0, new(), new());
        // Parts without a row in the table are dropped, and a hero without epic equipment gives an
        // empty list. The list must be full before the manager gets it.
        m_epicInfo.epicequip_info.AddRange(m_roleDetailinfo.epicEquipInfo?.epicequip_info.Where(part =>
            TableLoader.Instance.Find<ResEpicEquip>(part.part) != null) ?? []);
        m_epicMgr.InitNetData(m_epicInfo);
    }

    private void UpdateEpicEquipInfo()
    {
        ShowPower(m_epicMgr.GetTotalScore());
        // Counted anew on each update, or a second visit to the tab would add the same parts
        // again.
        m_unLockNum = 0;
        foreach (var row in TableLoader.Instance.All<ResEpicEquip>())
        {
            // The loop goes by the table, so a part the hero lacks is null here and its slot shows
            // as locked.
            var (slot, part) = (GetTrans(Center(RoleInformationType.EpicEquip), $"eequip{row.ID}"), m_epicMgr.GetEpicEquipByID(row.ID));
            var isOpen = part?.active == true;
            m_unLockNum += isOpen ? 1 : 0;
            ShowThing(slot, row.icon);
            TarvoUITools.SetQulity(GetTrans(slot, "quality"), row.quality);
            SetActive(GetTrans(slot, "lcok"), !isOpen);
            SetActive(GetTrans(slot, "num"), isOpen);
            SetActive(GetTrans(slot, "label_star"), isOpen);
            SetLabel(GetTrans(slot, "num"), TextData.GetText(EnumText.ET_LevelOf, $"{part?.level}"));
            SetLabel(GetTrans(slot, "label_star"), GetEquipStarText(part?.refine ?? 0));
        }
        // The captions must stand in the order of the summed values. Zip ends with the shorter
        // list, so a value without a caption would vanish silently.
        int[] captions = [2660001, 2660000, 2660002, 2660003, 2660006, 2660004, 2660005, StrengthCaption, ToughnessCaption];
        WriteLines(Right(RoleInformationType.EpicEquip), [.. captions.Zip(m_epicMgr.GetTotalAttr().Values, (caption, value) => (CaptionOf(caption), value))]);
    }

    private void OnBtnResonanceTipsClicked()
    {
        var tip = GetTrans("animation_ui_root", "epic_tip");
        SetActive(tip, true);
        SetLabel(GetTrans(tip, "content"), GetTipsStr());
        TarvoTextScrollView.InitScrollViewContent(GetTrans(tip, "contentBg_small")!, GetTrans(tip, "content")!).RefreshPos();
    }

    /// <summary>Which parts are awake, and which steps their number has reached.</summary>
    private string GetTipsStr()
    {
        const int Steps = 4;
        var text = new StringBuilder(TextData.GetText(EnumText.ET_ActiveParts, m_unLockNum < 1 ? color_red : Reached, $"{m_unLockNum}")).Append('\n');
        foreach (var row in TableLoader.Instance.All<ResEpicEquip>())
        {
            text.Append(m_epicMgr.GetEpicEquipByID(row.ID)?.active == true ? Reached : Faded).Append(row.name).Append('\n');
        }
        text.Append("\n[f8f4cc]");
        for (var step = 0; step < Steps; step++)
        {
            // Step 0 needs 2 parts, step 3 needs 8. With 5 active parts the first two steps are
            // reached (2 and 4), the third (6) is not.
            var status = m_unLockNum >= 2 * (step + 1) ? Reached + TextData.GetText(EnumText.ET_DoneInBrackets)
                : color_red + TextData.GetText(EnumText.ET_NotYetInBrackets);
            // Each step uses two neighbouring texts, the first with the status: step 2 takes
            // ET_TwoParts + 4 and + 5. The enum must keep these eight in a row.
            text.Append(TextData.GetText(EnumText.ET_TwoParts + (2 * step), status)).Append('\n')
                .Append(TextData.GetText(EnumText.ET_TwoParts + (2 * step) + 1)).Append("\n\n");
        }
        return text.ToString();
    }
}
