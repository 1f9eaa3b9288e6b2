namespace Client;

/// <summary>The weapons that the hero has and how far they have grown.</summary>
[Pending]
[RegisterSystem(typeof(WeaponSys), isInitNeed: false)]
public sealed class WeaponSys : TCoreSystem<WeaponSys>
{
    public List<Weapon?> GetCurrentWeapons(WeaponType type) => [];

    public long LanceShieldActiveTime => 0;

    public bool CheckEquipCanBetter() => false;

    public void InitData(SCPackage answer) { }

    /// <summary>The plainest model of the hero's series of weapons.</summary>
    public string GetDefaultLeftWeapon() => "";

    public string GetDefaultRightWeapon() => "";
}
