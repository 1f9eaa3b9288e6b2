namespace Client;

/// <summary>Legendary pieces of equipment.</summary>
[Pending]
[RegisterSystem(typeof(EpicEquipSys), isInitNeed: false)]
public sealed class EpicEquipSys : TCoreSystem<EpicEquipSys>
{
    public void RefreshRedPoint() { }

    public void InitNetData(SCPackage answer) { }

    public bool CheckCanActivedByMaterial(int materialID) => false;

    public bool CheckIsActivedByMaterial(int materialID) => false;

    public bool CheckIsEpicMaterial(WeaponBagItem entry) => false;
}
