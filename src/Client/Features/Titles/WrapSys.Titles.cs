namespace Client;

/// <summary>Titles and rank titles.</summary>
public static partial class WrapSys
{
    public static void CPlayerTitleSys_ShowOrHideChengHaoTitle(Node? trans) => CPlayerTitleSys.Instance.ShowOrHideChengHaoTitle(trans);

    public static void CPlayerTitleSys_SetChengHaoTitleByDetailInfo(Node? trans, DetailInfo? info) =>
        CPlayerTitleSys.Instance.SetChengHaoTitleByDetailInfo(trans, info);

    public static int CPlayerTitleSys_GetAttrScore() => CPlayerTitleSys.Instance.GetAllTitleAttr().m_score;

    public static int CPlayerTitleSys_getCurTouxianID() => CPlayerTitleSys.Instance.CurTouxianID;

    public static bool CPlayerTitleSys_hasNextTouxian() => CPlayerTitleSys.Instance.hasNextTouxian();

    public static bool CPlayerTitleSys_CheckTouxianCanActive() => CPlayerTitleSys.Instance.CheckTouxianDataCanActivate();

    public static int CPlayerTitleSys_GetTouxianDataCanactiveNum() => CPlayerTitleSys.Instance.GetTouxianDataCanactiveNum();

    public static ResChengHao? CPlayerTitleSys_getTouxianInfoById(int id) => CPlayerTitleSys.GetResChengHaoByID(id);

    public static void CPlayerTitleSys_SendActiveTouXianNetReq(int callbackseq) => CPlayerTitleSys.Instance.SendActiveTouXianNetReq(callbackseq);

    public static void CPlayerTitleSys_SetTitleColor(Node? trans, string str) => CPlayerTitleSys.SetTitleColor(trans, str);

    public static int CPlayerTitleSys_GetTouxianDegreeNum(int touxianId, int condition) =>
        CPlayerTitleSys.Instance.GetCurDegreeNum(CPlayerTitleSys.Instance.GetTouxianDataByID(touxianId), condition);

    public static List<ResChengHao?> CPlayerTitleSys_GetTouxianList() => CPlayerTitleSys.Instance.GetTouxianList();
}
