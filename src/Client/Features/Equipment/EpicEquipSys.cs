namespace Client;

/// <summary>Legendary pieces of equipment.</summary>
[Pending]
[RegisterSystem(typeof(EpicEquipSys), isInitNeed: false)]
public sealed class EpicEquipSys : TCoreSystem<EpicEquipSys>
{
    public void InitNetData(SCPackage answer) { }
}
