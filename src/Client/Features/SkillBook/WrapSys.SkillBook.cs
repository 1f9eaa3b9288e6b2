/*
 * Offers the skill book's data and its window as static calls that take plain ids and levels. Most
 * of it passes straight on to PSkillSys; the award texts go through SeriesAward and BuffRemark,
 * which turn a series and level into an award row and a buff id into its remark. A missing row
 * comes out as null where the result allows it.
 */
namespace Client;

/// <summary>The skill book.</summary>
public static partial class WrapSys
{
    public static bool PSkillSys_shouldShowMainCitySkillRedPoint() => PSkillSys.Instance.ShouldShowMainCitySkillRedPoint();

    /// <summary>
    /// True while fewer skills are held than SkillsByRank and the function is switched on.
    /// </summary>
    public static bool PSkillSys_CheckCanVIPSkill() =>
        PSkillSys.Instance.GetCurVIPSkillNum() < NewSkillDetailWindow.SkillsByRank && ConstantsData.CheckFunctionIsOn(EnumFunctionID.VIPSkill);

    public static List<PSkillSys.PSkillTree> GetSkillTrees() => PSkillSys.Instance.m_weaponList;

    public static string? GetWeaponBuffStr(int id, int level) => BuffRemark(SeriesAward(id, level)?.rewardbuff);

    public static string? GetWeaponScore(int id, int level) => SeriesAward(id, level)?.score.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Throws for an unknown series or level, unlike its neighbours, since a number could not tell
    /// "no such level" from a real requirement. Callers must pass a level that exists.
    /// </summary>
    public static int GetWeaponTotalPoints(int id, int level) =>
        SeriesAward(id, level)?.needpoints ?? throw new ArgumentException($"Series {id} has no level {level}.");

    public static int GetWeaponPoints(int weapon) => PSkillSys.Instance.GetCurWeaponSkillsPoints(weapon);

    public static int getWeaponMainLevel(int type, int exp) => PSkillSys.Instance.GetWeaponMainLevel(type, exp);

    public static string? GetMainWeaponBuffStr(int id) => BuffRemark(PSkillSys.GetSkillWeaponSeries(id)?.mainWeaponAward);

    public static string? GetMainWeaponIcon(int id) => PSkillSys.GetSkillWeaponSeries(id)?.weapon_icon;

    public static SkillDetail? GetSkillInfo(int id) => PSkillSys.GetSkillDetailTableData(id);

    public static void OpenSkillWindow(int type)
    {
        // The type is set before the window opens, so that it is there when the window first
        // draws.
        NewSkillDetailWindow.SetWeaponSkillType(type);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.skill_interior_ui_window, true, animated: false);
    }

    private static SkillPointAward? SeriesAward(int series, int level) => PSkillSys.GetSkillWeaponTypePointData(new() { id = series, level = level });

    private static string? BuffRemark(int? buff) => buff is { } id ? TableLoader.Instance.Find<ResBuff>(id)?.remark : null;
}
