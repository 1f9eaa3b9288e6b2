namespace Client;

/// <summary>The hero's costumes.</summary>
[Pending]
[RegisterSystem(typeof(FashionSys), isInitNeed: false)]
public sealed class FashionSys : TCoreSystem<FashionSys>
{
    public int GetFashionCombatValue() => 0;

    public string getCurShowClothesName() =>
        CClothesSys.Instance.getCurSuitModelName(EquipSys.Instance.GetEquipedMinStar(true, null), 0, CAccMgr.Instance.Sex);

    public void JihuoFashion(int avatar, bool showWindow) => BaseUI.ShowNotOpenYet();

    public (int id, long time)? GetFashionStateByID(int id) => null;

    /// <summary>The costume that he wears; 0 for none.</summary>
    public int curWearFashionID => 0;

    public int getCurAvatarID() => curWearFashionID == 0 ? CAccMgr.Instance.Profession : curWearFashionID;

    public string getCurClothesModelName() => getClothesModelName(getCurAvatarID());

    /// <summary>The model of some looks; that of a beginner when there is none.</summary>
    public string getClothesModelName(int avatar) => CClothesSys.Instance.ModelOf(avatar);

    public void InitData(SCPackage answer) { }

    /// <summary>The weapon that he is seen with: a costume, or the one that he holds.</summary>
    public EquipData? getCurShowWeaponEquip() => EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal);

    public EquipData? getWeaponModelData(int avatar) => null;
}
