namespace Client;

/// <summary>The skills that a collection of legend weapons teaches. Each line of skills has levels, which ask for so many weapons of a grade.</summary>
[RegisterSystem(typeof(LegendWeaponSkillSys), isInitNeed: false)]
public sealed class LegendWeaponSkillSys : TCoreSystem<LegendWeaponSkillSys>
{
    private const int SkillLevels = 1074;

    /// <summary>The skill that was learnt or raised last.</summary>
    public int CurrentUnlockSkillId;

    private LwSkillTableMgr? _lwSkillTableMgr;

    /// <summary>The skills that are learnt: the very list that <see cref="LegendWeaponSys.LegendWeaponSkillList"/> is.</summary>
    private List<int> _activedSkills = [];

    public LwSkillTableMgr LwSkillTableMgr => _lwSkillTableMgr ??= new();

    /// <summary>The level of each line of skills that the hero has, or else the first.</summary>
    public Dictionary<int, LegendWeaponSkill> SkillList { get; } = [];

    /// <summary>Skills can be raised, not only learnt.</summary>
    public bool IsNewSkill => ConstantsData.CheckFunctionIsOn(SkillLevels);

    public void InitActivedSkillList(List<int> skills)
    {
        _activedSkills = skills;
        SkillList.Clear();
        foreach (var type in LwSkillTableMgr.GetTypeList())
        {
            if (LwSkillTableMgr.GetInfo(type, 1) is { } first)
            {
                SkillList[type] = first;
            }
        }
        foreach (var row in skills.Select(id => LwSkillTableMgr.GetInfo(id)).OfType<LegendWeaponSkill>().Where(row => SkillList.ContainsKey(row.type)))
        {
            SkillList[row.type] = row;
        }
    }

    public bool IsActive(int skillId) => _activedSkills.Contains(skillId);

    public bool CheckSkillCanActiveById(int id) => !IsActive(id) && IsMet(LwSkillTableMgr.GetInfo(id));

    public bool CheckSkillCanUpgradeById(int id) =>
        IsActive(id) && LwSkillTableMgr.GetNextLevelSkill(id) is { } next && LwSkillTableMgr.GetInfo(id)?.level < next.level && IsMet(next);

    public void Active(int skillId)
    {
        if (CheckSkillCanActiveById(skillId))
        {
            CurrentUnlockSkillId = skillId;
            Send(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE_SKILL, new() { legendWeaponActiveSkill = new() { id = skillId } });
        }
    }

    public void Upgrade(int skillId)
    {
        if (CheckSkillCanUpgradeById(skillId))
        {
            CurrentUnlockSkillId = LwSkillTableMgr.GetNextLevelSkillId(skillId);
            Send(CS_CMD.CS_LOGIC_CMD_LEGEND_SKILL_UPGRADE, new() { legendWeaponSkillUpgrade = new() { id = skillId } });
        }
    }

    /// <summary>A skill can be learnt or raised.</summary>
    public bool CheckSkillHasCanActive() =>
        SkillList.Values.Any(row => IsActive(row.ID) ? IsNewSkill && CheckSkillCanUpgradeById(row.ID) : CheckSkillCanActiveById(row.ID));

    /// <summary>How many weapons a skill asks for, and of which grade.</summary>
    internal static (int Weapons, int Grade) NeedOf(LegendWeaponSkill row) => (row.condition[0].Param[0], row.condition[1].Param[0]);

    private static bool IsMet(LegendWeaponSkill? row) =>
        row != null && NeedOf(row) is var (weapons, grade) && LegendWeaponSys.Instance.GetSkillActiveCompelteNum(grade) >= weapons;

    private void Send(CS_CMD command, CSPackageBody body) => LegendWeaponSys.Send(
        command, body,
        _ => LegendWeaponSys.Instance.InitNetData(
            () =>
            {
                EventSys.Instance.AddEventNow(Event.LegendWeaponSkillRefresh);
                EventSys.Instance.AddEventNow(Event.LegendWeaponSkillUnlock);
                HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.LegendWeaponSkill, CurrentUnlockSkillId);
            },
            null),
        LegendWeaponSys.TellError);
}
