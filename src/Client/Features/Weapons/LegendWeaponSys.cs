namespace Client;

/// <summary>Legend weapons.</summary>
[Pending]
[RegisterSystem(typeof(LegendWeaponSys), isInitNeed: false)]
public sealed class LegendWeaponSys : TCoreSystem<LegendWeaponSys>
{
    /// <summary>Puts their buffs on the hero.</summary>
    public void AddBuff() { }
}
