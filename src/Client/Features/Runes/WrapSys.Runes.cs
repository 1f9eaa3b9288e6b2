/*
 * Offers the gem and constellation systems as static methods that pass their arguments on to the
 * shared instance and return its result. XingZuoSys_SetTextureXingyunZhi differs: it moves a
 * texture on a renderer and touches neither system. Nothing is stored here, so conditions such as
 * loading the constellations before reading them come from the systems themselves.
 */
namespace Client;

public static partial class WrapSys
{
    public static bool CFuWenSys_CheckRedPointTotal() => CFuWenSys.Instance.CheckRedPointTotal();

    public static List<string> CFuWenSys_GetAttListByResFuWenShuXing(ResFuWenShuXing line) => CFuWenSys.Instance.GetAttListByResFuWenShuXing(line);

    /// <summary>
    /// Hands out the system's own list and not a copy: a caller that changes it changes the system,
    /// and a reset empties it.
    /// </summary>
    public static List<int> XingZuoSys_GetWingSeriesList() => XingZuoSys.Instance.GetWingSeriesList();

    public static Constellation? XingZuoSys_GetWingByType(int type) => XingZuoSys.Instance.GetWingByType(type);

    /// <summary>
    /// Only sends the request. The record changes when the answer comes, so reading it straight
    /// after this call still gives the old state.
    /// </summary>
    public static void XingZuoSys_JihuoWing(int seriesID) => XingZuoSys.Instance.JihuoWing(seriesID);

    public static ResConstellation? XingZuoSys_GetResWingByKeyID(int keyID) => XingZuoSys.Instance.GetResWingByKeyID(keyID);

    public static ResConstellationUpgrade? XingZuoSys_GetResWingUpgradeByKeyID(int keyID) => XingZuoSys.Instance.GetResWingUpgradeByKeyID(keyID);

    public static List<NormaleAttriStruct> XingZuoSys_GetAttributes(int keyID) => XingZuoSys.Instance.GetAttributes(keyID);

    public static List<string> XingZuoSys_GetAttributeNames(int keyID) => XingZuoSys.Instance.GetAttributeNames(keyID);

    public static bool XingZuoSys_GetIsZidongbuqi() => XingZuoSys.Instance.isZidongBuqi;

    public static bool XingZuoSys_GetIsContinueEnhance() => XingZuoSys.Instance.isContinueEnhance;

    public static void XingZuoSys_SetIsContinueEnhance(bool isContinueEnhance) => XingZuoSys.Instance.isContinueEnhance = isContinueEnhance;

    /// <summary>
    /// Takes effect with the next StrengthenWing, which puts the option into its request.
    /// </summary>
    public static void XingZuoSys_SetIsZidongbuqi(bool isZidongBuqi) => XingZuoSys.Instance.isZidongBuqi = isZidongBuqi;

    public static int XingZuoSys_GetEnterUISelectIndex() => XingZuoSys.Instance.GetEnterUISelectIndex();

    public static void XingZuoSys_StrengthenWing(int typeID) => XingZuoSys.Instance.StrengthenWing(typeID);

    public static bool XingZuoSys_IsPerfectByWingID(int wingID) => XingZuoSys.Instance.IsPerfectByWingID(wingID);

    public static int XingZuoSys_GetNextWingIDByCurWingID(int wingID) => XingZuoSys.Instance.GetNextWingIDByCurWingID(wingID);

    public static string XingZuoSys_GetWingNameByWingID(int wingID, bool isHaveGrade) => XingZuoSys.Instance.GetWingNameByWingID(wingID, isHaveGrade);

    /// <summary>Fills a meter of luck by shifting its picture upwards.</summary>
    public static void XingZuoSys_SetTextureXingyunZhi(Node? trans, string textureName, float value) =>
        trans?.Get<Renderer>()?.Material?.SetTexturePlace(textureName, new(0, value), Vector2.One);

    /// <summary>
    /// Is 0 after loading, because InitData raises MaxGrade without setting this key; it changes
    /// when a new highest grade is reached.
    /// </summary>
    public static int XingZuoSys_GetJihuoGreaterWingID() => XingZuoSys.Instance.JihuoGreaterWingID;
}
