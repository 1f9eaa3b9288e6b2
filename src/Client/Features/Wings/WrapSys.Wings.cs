namespace Client;

public static partial class WrapSys
{
    private static WingSys Wings => WingSys.Instance;

    public static List<int> WingSys_GetWingSeriesList() => Wings.m_wingType_list;

    public static Wing? WingSys_GetWingByType(int type) => Wings.GetWingByType(type);

    public static int WingSys_GetHeroWingID() => Wings.curWearWingID;

    public static void WingSys_JihuoWing(int seriesID) => Wings.JihuoWing(seriesID);

    public static void WingSys_DemountWing() => Wings.DemountWing();

    public static void WingSys_WearWing(int typeID, int grade) => Wings.WearWing(typeID, grade);

    public static ResWing? WingSys_GetResWingByKeyID(int keyID) => Wings.GetResWingByKeyID(keyID);

    public static ResWingUpgrade? WingSys_GetResWingUpgradeByKeyID(int keyID) => Wings.GetResWingUpgradeByKeyID(keyID);

    public static List<string> WingSys_GetAttributes(int keyID) => Wings.GetAttributes(keyID);

    public static bool WingSys_GetIsZidongbuqi() => Wings.isZidongBuqi;

    public static bool WingSys_GetIsContinueEnhance() => Wings.isContinueEnhance;

    public static void WingSys_SetIsContinueEnhance(bool isContinueEnhance) => Wings.isContinueEnhance = isContinueEnhance;

    public static void WingSys_SetIsZidongbuqi(bool isZidongBuqi) => Wings.isZidongBuqi = isZidongBuqi;

    public static int WingSys_GetEnterUISelectIndex() => Wings.GetEnterUISelectIndex();

    public static void WingSys_StrengthenWing(int typeID) => Wings.StrengthenWing(typeID);

    public static bool WingSys_IsPerfectByWingID(int wingID) => Wings.IsPerfectByWingID(wingID);

    public static int WingSys_GetNextWingIDByCurWingID(int wingID) => Wings.GetNextWingIDByCurWingID(wingID);

    public static string WingSys_GetWingNameByWingID(int wingID, bool isHaveGrade) => Wings.GetWingNameByWingID(wingID, isHaveGrade);

    /// <summary>Fills a meter by shifting its texture upwards.</summary>
    public static void WingSys_SetTextureXingyunZhi(Node? trans, string textureName, float value) =>
        trans?.Get<Renderer>()?.Material?.SetTexturePlace(textureName, new(0, value), Vector2.One);

    public static int WingSys_GetJihuoGreaterWingID() => Wings.JihuoGreaterWingID;
}
