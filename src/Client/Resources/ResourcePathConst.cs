/*
 * Gives the folders that asset paths are built from, as compile-time constants hung on one root. A
 * caller joins one of them with a name and extension, so each folder below the root ends in a
 * slash. Being const, the values are copied into the code compiled against them, which must be
 * rebuilt before a changed folder takes effect there.
 */
namespace Client;

/// <summary>Where assets of one kind lie; features put name and extension behind it.</summary>
public static class ResourcePathConst
{
    /// <summary>
    /// The folders below are joined straight onto this, so any separator has to be in it already.
    /// </summary>
    public const string RESOURCE_ROOT_PATH = PathUtils.ResourceRefPath;
    public const string SKILL_ITEM_PATH = RESOURCE_ROOT_PATH + "Prefab/SkillItem/";
    public const string MAPEDIT_POINT_PATH = RESOURCE_ROOT_PATH + "Prefab/MapElement/";
    public const string ENEMY_MONSTER_PATH = RESOURCE_ROOT_PATH + "Prefab/monster/";
    public const string ENEMY_PET_PATH = RESOURCE_ROOT_PATH + "Prefab/Pet/";
    public const string UI_ITEMS_PATH = RESOURCE_ROOT_PATH + "TarvoUI/Item/UIItem/";
    public const string WEAPON_ROOT_PATH = RESOURCE_ROOT_PATH + "Prefab/Weapon/";
    public const string WEAPON_ANIM_PATH = RESOURCE_ROOT_PATH + "Prefab/WeaponController/";
    public const string WING_ROOT_PATH = RESOURCE_ROOT_PATH + "Prefab/wing/";
    public const string ARTIFACT_ROOT_PATH = RESOURCE_ROOT_PATH + "Prefab/artifact/";
    public const string PLAYER_ANIMCONR_PATH = RESOURCE_ROOT_PATH + "Prefab/AnimatorController/";
    public const string MONSTER_ANIMCONR_PATH = RESOURCE_ROOT_PATH + "Prefab/AnimatorController/Monster/";
    public const string MOUNT_ROOT_PATH = RESOURCE_ROOT_PATH + "Prefab/mount/";
    public const string PLAYER_HERO_PATH = RESOURCE_ROOT_PATH + "Prefab/Player/Hero/";
    public const string SKILL_SOUNDS_PATH = RESOURCE_ROOT_PATH + "Prefab/Sounds/Skill/";
    public const string TEXTURE_PATH = RESOURCE_ROOT_PATH + "TarvoUI/Texture/";
}
