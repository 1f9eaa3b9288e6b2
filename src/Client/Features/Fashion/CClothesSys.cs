namespace Client;

/// <summary>What a hero wears without a costume: the looks that his equipment gives.</summary>
[RegisterSystem(typeof(CClothesSys), isInitNeed: false)]
public sealed class CClothesSys : TCoreSystem<CClothesSys>
{
    public ResAvatar? getClothesItem(int model) => TableLoader.Instance.Find<ResAvatar>(model);

    public int GetAvatarProfession(int model) => getClothesItem(model)?.profession ?? 1;

    /// <summary>The looks that belong to the lowest star of the equipment.</summary>
    [Pending]
    public int getCurSuitAvatarId(int mStar, int mLevel, Sex sex) => CAccMgr.Instance.Profession;
}
