namespace Client;

/// <summary>Legend weapons.</summary>
[Pending]
[RegisterSystem(typeof(LegendWeaponSys), isInitNeed: false)]
public sealed class LegendWeaponSys : TCoreSystem<LegendWeaponSys>
{
    public void SetMogrifyState(bool isOn, float startTime, float endTime) { }

    /// <summary>Puts their buffs on the hero.</summary>
    public void AddBuff() { }

    public LwTableMgr LwTableMgr { get; } = new();

    public LwUpgradeTableMgr LwUpgradeTableMgr { get; } = new();

    public LwSuitTableMgr LwSuitTableMgr { get; } = new();
}
