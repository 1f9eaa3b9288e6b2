namespace Client;

/// <summary>The player's mounts.</summary>
[Pending]
[RegisterSystem(typeof(MountSys), isInitNeed: false)]
public sealed class MountSys : TCoreSystem<MountSys>
{
    public int GetMountsCombat() => 0;

    /// <summary>Whose mount the hero rides on; 0 for nobody's.</summary>
    public long SharedMountOwnerId => 0;

    public void InitData(SCPackage answer) { }

    public ResMount? GetMountForId_Level(int id, int level) => null;

    /// <summary>The general whose shape the hero has taken.</summary>
    public int TransformationID => 0;

    public void RideTransformation(int mountId) => BaseUI.ShowNotOpenYet();

    /// <summary>The hero sits on one.</summary>
    public bool IsRide => false;

    public bool CheckHasOwnMounts() => false;

    /// <summary>Whether the mount's button may be used here and now.</summary>
    public bool CanClickMountBtn() => false;

    /// <summary>Mounts or dismounts.</summary>
    public bool IsChengkeState(bool showTips) => false;

    public void SwitchRideState() { }

    /// <summary>Sets down somebody who rides with the hero.</summary>
    public void KickoffCoRiderByIndex(int index) { }

    /// <summary>Mounts are allowed on this kind of map.</summary>
    public static bool CanRideMountInMap() => false;

    public void ChangeRideState(bool ride, bool playFx, Action? callBack) { }

    /// <summary>Others ride with the hero.</summary>
    public bool InShareMount(bool showtips) => false;

    /// <summary>The hero has turned into his mount.</summary>
    public bool IsTransform => false;

    public MountEquipState? GetResMountEquipState(int id) => TableLoader.Instance.Find<MountEquipState>(id);

    public void MountEquipSet(int equipId, Action? func) => BaseUI.ShowNotOpenYet();

    public void ReqComposeMountEquip(int targetId, Action? func) => BaseUI.ShowNotOpenYet();
}
