namespace Client;

public static partial class WrapSys
{
    public static int YiyuanhunLevel => SmeltSys.Instance.YiyuanhunLevel;

    public static int LiangyihunLevel => SmeltSys.Instance.LiangyihunLevel;

    public static int SancaihunLevel => SmeltSys.Instance.SancaihunLevel;

    public static int SixianghunLevel => SmeltSys.Instance.SixianghunLevel;

    public static ResSmeltUpgrade? SmeltSys_GetSmeltUpgradeData(int type, int level) => SmeltSys.Instance.GetSmeltUpgradeData(type, level);

    public static void SmeltSys_ReqLianqi(int lianqiType, Action? cb) => SmeltSys.Instance.ReqLianqi(lianqiType, cb);

    public static bool SmeltSys_CheckLianqiRedPoint(int type, int level) => SmeltSys.Instance.CheckLianqiRedPoint(type, level);

    public static void CheckForgeSysOpenState()
    {
        if (ForgeEquItem.ListOf(_ => true).Count > 0)
        {
            BaseUI.OpenWindow(TarvoWindowEnum.qianghua_ui_window, (int)EnhanceEquipWindow.OpenWndKind.EquipedEnhance);
        }
        else
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_NoticeText, TextData.GetText(61430), null);
        }
    }

    /// <summary>Shows a piece that was identified elsewhere as if the smith had made it.</summary>
    public static void ShowComposeResult(SCEquipGetExAttrRsp euqipInfo, int equipID)
    {
        EquipData piece = new(equipID);
        Polish(piece, euqipInfo);
        ShowMade(piece);
    }

    private static void Polish(EquipData piece, SCEquipGetExAttrRsp found)
    {
        found.attr.ForEach(attribute => piece.SetPolishAttr(attribute.index, attribute.value));
        piece.m_bIfPolished |= found.attr.Count > 0;
        piece.m_equipID.case_id = found.case_id;
    }

    private static void ShowMade(EquipData piece)
    {
        (MakeEquipResultWindow.m_equipData, MakeEquipResultWindow.mJumptype) = (piece, 1);
        BaseUI.OpenWindow(TarvoWindowEnum.dazao_result_ui_window);
    }
}
