namespace Client;

/// <summary>Kinds of ornaments.</summary>
public enum WeaponType
{
    Weapon_RoleEquip = 1,
    Weapon_RoleWeapon = 2,
    Weapon_Wear = 3,
    Weapon_Wing = 4,
}
