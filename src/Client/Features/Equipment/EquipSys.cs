namespace Client;

/// <summary>The hero's equipment.</summary>
[Pending]
[RegisterSystem(typeof(EquipSys), isInitNeed: false)]
public sealed class EquipSys : TCoreSystem<EquipSys>, IInitializeable, IResetable
{
    public void Init() { }

    public void Release() { }

    public void Reset() { }
}
