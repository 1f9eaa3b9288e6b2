namespace Client;

/// <summary>The weapons in an actor's hands.</summary>
[Pending]
public sealed class ActorWeaponControllerComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.Visiable;

    public bool IsShowWeapon { get; set; }

    /// <summary>The weapon in use.</summary>
    public EquipData? CurWeapon => null;

    public EquipData? SecWeapon => null;

    public static EquipData GetMainWeaponById(int id) => new(id);

    public static EquipData GetSecWeaponById(int id) => new(id);

    public static void InitSkillList(
        CreatureData data, EquipData? mainWeapon, EquipData? secWeapon, List<SkillInfo> mainSkills, List<SkillInfo> secSkills) { }
}
