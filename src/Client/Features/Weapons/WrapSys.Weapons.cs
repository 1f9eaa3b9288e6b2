namespace Client;

/// <summary>Legend weapons and their skills.</summary>
public static partial class WrapSys
{
    public static int LegendWeaponSys_CurrentWeaponIndex
    {
        get => LegendWeaponSys.CurrentSelectIndex;
        set => LegendWeaponSys.CurrentSelectIndex = value;
    }

    public static List<string> LegendWeaponSys_GetAttributes(int type, int grade, int star) => LegendWeaponSys.Instance.GetAttributes(type, grade, star);

    public static LegendWeaponUpgrade? LegendWeaponSys_GetUpgradeInfo(int type, int grade, int star) =>
        LegendWeaponSys.Instance.LwUpgradeTableMgr.GetInfo(type, grade, star);

    public static bool LegendWeaponSys_CheckWeaponIsActive(int weaponId) => LegendWeaponSys.Instance.CheckIsActive(weaponId);

    public static tarvo_resource.LegendWeapon? LegendWeaponSys_GetInfoBySortIndex(int index) => LegendWeaponSys.Instance.LwTableMgr.GetInfoBySortIndex(index);

    /// <summary>Announces the skill that was learnt or raised last, as if it were a function of the game.</summary>
    public static ResOpenNewFunctionAdvance FuncOpenNoticeSys_GetLegenWeaponSkillData()
    {
        const int Announced = 2, OfSkills = 10086;
        var skills = LegendWeaponSkillSys.Instance;
        var row = skills.LwSkillTableMgr.GetInfo(skills.CurrentUnlockSkillId)
            ?? throw new InvalidOperationException("No skill of the legend weapons was learnt yet.");
        return new()
        {
            ConditionLevel = 1,
            SmallIcon = row.icon,
            openadvance = Announced,
            Function = row.name + (skills.IsNewSkill ? TextData.GetText(EnumText.ET_LevelInBrackets, $"{row.level}") : ""),
            direction = OfSkills,
            state = row.ID,
        };
    }
}
