namespace Client;

/// <summary>Holy weapons.</summary>
[Pending]
[RegisterSystem(typeof(HolySys), isInitNeed: false)]
public sealed class HolySys : TCoreSystem<HolySys>
{
    public void InitData(SCPackage answer) { }

    public int GetHolyWeaponEquipId() => 0;
}
