namespace Client;

/// <summary>Equipment melted down.</summary>
[Pending]
[RegisterSystem(typeof(SmeltSys), isInitNeed: false)]
public sealed class SmeltSys : TCoreSystem<SmeltSys>
{
    public void InitData(SCPackage answer) { }

    public bool CheckEquipCanSmelt(WeaponBagItem entry) => false;
}
