namespace Client;

/// <summary>Which models and animations belong to a weapon.</summary>
public partial class ActorWeaponControllerComponent
{
    private const string DefaultModel = "dadao_02_05";
    private const string DefaultAnimations = "male_dadao";

    /// <param name="actor">Who holds it.</param>
    /// <param name="weapon">The piece.</param>
    /// <param name="section">How far its looks have grown: 1 to 5.</param>
    public static WeaponModelInfo ParseWeaponData(SceneActor? actor, EquipData? weapon, int section)
    {
        if (weapon?.m_tableData is not { } item)
        {
            return new("", DefaultModel, DefaultAnimations, "", Vector3.One);
        }
        var left = item.model.ElementAtOrDefault(0) == 1 ? getWeaponPrefab(weapon, section, false) : "";
        var right = item.model.ElementAtOrDefault(1) == 1 ? getWeaponPrefab(weapon, section, true) : "";
        var isMale = actor?.attributeComponent.sex == Sex.Male;
        var animations = (isMale ? "male_" : "female_") + KindOf(left.Length == 0 ? right : left);
        var scale = item.femaleModelScale;
        return new(
            left, right, animations, item.hasWeaponController == 1 ? "wc_" + animations : "",
            !isMale && scale is { X: not 0, Y: not 0, Z: not 0 } ? scale.ToVector3() * 0.001f : Vector3.One);
    }

    /// <summary>The model for a hand.</summary>
    public static string getWeaponPrefab(EquipData weapon, int section, bool isRight) => weapon.m_tableData is { } item
        ? ResourceAccessLimitSys.Instance.GetAccessableWeaponName((isRight ? item.fx_r : item.fx).ElementAtOrDefault(section - 1) ?? "", item.set,
            isRight) ?? ""
        : "";

    /// <summary>The animations of a figure with a weapon; null when that hand holds none.</summary>
    public static string? GetAnimatorName(EquipData? weapon, int section, bool isRightHand) =>
        weapon?.m_tableData == null ? DefaultAnimations
        : getWeaponPrefab(weapon, section, isRightHand) is { Length: > 0 } model ? (CAccMgr.Instance.Sex == Sex.Male ? "male_" : "female_") + KindOf(model)
        : null;

    public static string? GetAnimatorPathForPreload(EquipData? weapon, int section, bool isRightHand) =>
        WeaponGameInstance.GetAnimatorControllerPathFromName(GetAnimatorName(weapon, section, isRightHand));

    /// <summary>0 stands for the hero's own.</summary>
    public static EquipData? GetMainWeaponById(int id) => id == 0 ? EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal) : new(id);

    /// <summary>Null for a hero who has none.</summary>
    public static EquipData? GetSecWeaponById(int id) => id != 0 ? new(id)
        : EquipSys.Instance.GetSecondaryWeapon(WeaponSwapType.Normal) is { } own && EquipSys.CheckEquipAvailable(own) ? own : null;

    /// <summary>Gives a creature the skills that come with its weapons.</summary>
    public static void InitSkillList(
        CreatureData data, EquipData? mainWeapon, EquipData? secWeapon, List<SkillInfo>? mainSkills, List<SkillInfo>? secSkills)
    {
        data.m_skill_tree_list = [];
        if (mainWeapon?.m_tableData is { } main && mainSkills != null)
        {
            PSkillSys.Instance.InitSkillWithSkillList(data.m_skill_tree_list, mainSkills, main.set);
        }
        if (secWeapon?.m_tableData is { } second && secSkills != null)
        {
            PSkillSys.Instance.InitSkillWithSkillList(data.m_skill_tree_list, secSkills, second.set);
        }
    }

    private static string KindOf(string model) => model.Split('_')[0];
}
