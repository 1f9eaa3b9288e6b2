namespace Client;

/// <summary>Costumes and ornaments.</summary>
public static partial class WrapSys
{
    public static ResAvatar? CClothesSys_getClothesItem(int model) => CClothesSys.Instance.getClothesItem(model);

    public static List<List<List<FashionState>>> FashionSys_GetSexFashionLLL() => FashionSys.Instance.m_fashionLLL;

    public static FashionState? FashionSys_GetFashionStateByID(int id) => FashionSys.Instance.GetFashionStateByID(id);

    public static List<string>? FashionSys_GetFashionAttributesByID(int id) => FashionSys.Instance.GetAttributesByID(id);

    public static List<string> FashionSys_GetAllJichuAttributes() => FashionSys.Instance.GetAllJichuAttributes();

    public static List<string> FashionSys_GetAllColorAttributes() => FashionSys.Instance.GetAllColorAttributes();

    public static int FashionSys_GetFashionCombatValue() => FashionSys.Instance.GetFashionCombatValue();

    public static void FashionSys_JihuoFashion(int id) => FashionSys.Instance.JihuoFashion(id, isNeedBuy: false);

    public static void FashionSys_WearFashion(int destId) => FashionSys.Instance.WearFashion(destId);

    public static void FashionSys_DemountFashion() => FashionSys.Instance.DemountFashion(FashionState.FashionType.Avatar, 0);

    public static bool FashionSys_IsOpenShenqiFashion() => FashionSys.Instance.IsOpenShenqiFashion();

    public static long WeaponSys_GetLanceShieldActivityTime() => WeaponSys.CreateInstance().LanceShieldActiveTime;
}
