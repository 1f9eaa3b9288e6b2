/*
 * Fills three slots with the general's fighting skills and three with those he gives the hero.
 * InitSkillModule stores the general and the tip node and then calls InitSkill, which can be
 * called again later to refresh the same general. Both kinds of skill end in ShowSlot, which draws
 * the slot and attaches a click handler; that handler opens the tip and fills it through
 * ShowSkillTips. Slot and tip share ShowLook, so a change there shows in both.
 */
namespace Client;

/// <summary>What a general fights with and what he gives the hero; a click on a skill explains it.</summary>
public sealed class CardSkillModule : ModuleRoot
{
    /// <summary>
    /// Fighting skills pass NoLevel, which hides the level line; a real level of 0 would still be
    /// shown.
    /// </summary>
    private const int Slots = 3, NoLevel = -1;

    private readonly List<int> m_ActiveSkill = [];
    /// <summary>
    /// x is the skill, y the step that opens it, and z is 1 for an awakening. With y 3 and z 0,
    /// LockText puts text 1127 into text 172041; with z 1 it joins texts 181039, 181023 and 4213.
    /// </summary>
    private readonly List<Vector3i> m_unopenSkill = [];
    private CCardSys.CCard? m_currentCard;
    private Node? toolTips_ui_window;

    /// <summary>Says with which star, or which awakening, a skill opens.</summary>
    public static string LockText(int step, bool isAwakening) => isAwakening
        ? TextData.GetText(181039) + TextData.GetText(181020 + step) + TextData.GetText(4213)
        : TextData.GetText(172041, TextData.GetText(1124 + step));

    public void InitSkillModule(CCardSys.CCard? currentCard, Node? toolsWindow)
    {
        m_windowRoot ??= TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.card_tips_ui_window);
        // Without a general or a tip node nothing is replaced, and the module keeps showing what
        // it had.
        if (currentCard != null && (toolsWindow ?? GetTrans("ToolTips_ui_window")) is { } tip)
        {
            (m_currentCard, toolTips_ui_window) = (currentCard, tip);
            InitSkill();
        }
    }

    public void InitSkill()
    {
        // There is nothing to draw until InitSkillModule has stored a general.
        if (m_currentCard is not { } card)
        {
            return;
        }
        // The lists are reused for each general, so they are emptied before he fills them.
        m_ActiveSkill.Clear();
        m_unopenSkill.Clear();
        card.GetOpenSkill(m_ActiveSkill);
        card.GetUnOpenSkill(m_unopenSkill);
        var blows = TableLoader.Instance.Find<ResMonster>(card.m_monsterID)?.skill ?? [];
        for (var i = 0; i < Slots; i++)
        {
            // A general with fewer than three blows, or without a monster row, yields id 0 here; a
            // slot whose id has no row is hidden.
            InitSkill(GetTrans("initiative", $"skill{i + 1}"), blows.ElementAtOrDefault(i), true);
            var slot = GetTrans("passive", $"skill{i + 1}");
            // Open skills come first and the locked ones fill up the remaining slots. With one
            // open skill, slot index 1 takes locked entry 0 and index 2 takes entry 1.
            if (i < m_ActiveSkill.Count)
            {
                InitUnActiveSkill(slot, m_ActiveSkill[i], true, "", 0);
                continue;
            }
            var locked = m_unopenSkill.ElementAtOrDefault(i - m_ActiveSkill.Count);
            // Past the last locked skill the vector is all zeros; the test on x keeps such a slot
            // from getting a lock text.
            InitUnActiveSkill(slot, locked.x, false, locked.x == 0 ? "" : LockText(locked.y, locked.z == 1), locked.y);
        }
    }

    /// <summary>A skill that he fights with.</summary>
    public void InitSkill(Node? trans, int id, bool isOpen)
    {
        var row = TableLoader.Instance.Find<ResSkill>(id);
        SetActive(trans, row != null);
        if (row != null)
        {
            ShowSlot(trans, row.Name, row.Describe, "", row.SkillIcon, isOpen, row.quality, NoLevel);
        }
    }

    /// <summary>A skill that he gives the hero.</summary>
    public void InitUnActiveSkill(Node? trans, int id, bool isOpen, string lockContent, int nextLevel)
    {
        var row = CCardSys.Instance.GetResCardSkill(id);
        SetActive(trans, row != null);
        if (row != null)
        {
            ShowSlot(trans, row.name, row.describ, lockContent, row.icon, isOpen, row.quality, row.level);
        }
    }

    /// <param name="level">-1 for none.</param>
    public void ShowSkillTips(string name, string content, string lockInfo, string icon, bool isOpen, int quality, int level)
    {
        // Works on the node stored by InitSkillModule and only writes to it; making it visible is
        // left to the caller.
        var tip = toolTips_ui_window;
        ShowLook(tip, icon, isOpen, quality, level);
        SetLabel(GetTrans(tip, "skilllname"), GetQualityColorByQuality(quality) + name);
        SetLabel(GetTrans(tip, "DescItem"), content);
        SetActive(GetTrans(tip, "lockType"), !isOpen);
        SetLabel(GetTrans(tip, "lockType"), lockInfo);
    }

    public override void Click(Node obj)
    {
        // The window gets the click first, whatever was hit; only then does a click on the mask
        // close the tip.
        m_windowRoot?.Click(obj);
        if (obj.Name == "maskBG")
        {
            SetActive(toolTips_ui_window, false);
        }
    }

    private void ShowSlot(Node? slot, string name, string content, string lockText, string icon, bool isOpen, int quality, int level)
    {
        ShowLook(slot, icon, isOpen, quality, level);
        SetLabel(GetTrans(slot, "lock"), lockText);
        // A locked slot hides its name, and ShowLook shows the lock label in its place. The name
        // is written all the same.
        SetActive(GetTrans(slot, "name"), isOpen);
        SetLabel(GetTrans(slot, "name"), GetQualityColorByQuality(quality) + name);
        // This has to follow the writing of the name, since the printed height depends on the
        // text. The level goes right below it: a title at Y -10 that is 40 high puts the level at
        // -50.
        if (GetTrans(slot, "name")?.Get<Label>() is { } title)
        {
            // It may take two lines.
            GetTrans(slot, "level")?.LocalPosition = new(0, title.Node.LocalPosition.Y - title.PrintedSize.Y, 0);
        }
        Settouched(slot);
        // Assigned and not added, so refilling a slot replaces the handler of the skill shown
        // before. The handler holds on to the values of this call, and the tip matches the slot
        // even after the lists have been refilled.
        Listener.Of(slot!).Click = clicked =>
        {
            if (CheckBtnCanClickBase(clicked))
            {
                SetActive(toolTips_ui_window, true);
                ShowSkillTips(name, content, lockText, icon, isOpen, quality, level);
            }
        };
    }

    /// <summary>What a slot and the tip share.</summary>
    private void ShowLook(Node? root, string icon, bool isOpen, int quality, int level)
    {
        SetSprite(GetTrans(root, "icon"), icon);
        SetGray(GetTrans(root, "icon"), !isOpen, false);
        SetCircleQulity(GetTrans(root, "quality"), quality);
        SetActive(GetTrans(root, "lock"), !isOpen);
        SetActive(GetTrans(root, "level"), isOpen && level != NoLevel);
        // The label is emptied when there is no level, because the tip node is shared and would
        // otherwise keep the level of the skill shown before.
        SetLabel(GetTrans(root, "level"),
            level == NoLevel ? "" : GetQualityColorByQuality(quality) + TextData.GetText(EnumText.ET_GeneralLevel, $"{level}"));
    }
}
