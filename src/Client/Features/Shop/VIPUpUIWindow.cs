/*
 * Shows the old rank beside the new one. VipSys.UpdateVipExp leaves the old rank in
 * DiamondChargeWindow before this opens, while the new one is read afresh from VipSys. The detail
 * button also closes the recharge window before it opens the page of ranks.
 */
namespace Client;

/// <summary>Tells a patron that his rank has risen.</summary>
public sealed class VIPUpUIWindow : WindowRoot
{
    protected override void Opened(int state)
    {
        SetLabel(GetTrans("before", "label2"), TextData.GetText(EnumText.ET_VipLv, $"{DiamondChargeWindow.m_oldVip}"));
        SetLabel(GetTrans("after", "label2"), TextData.GetText(EnumText.ET_VipLv, $"{VipSys.Instance.GetVipLv()}"));
        SetActive("fx_shengji_zhugong", true);
        DiamondBuySucceedNormal.m_isVipUp = false;
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "Btn" or "btn_vipDetail")
        {
            CloseSelf();
        }
        if (obj.Name == "btn_vipDetail")
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.Rechargesuccess_ui_window, false);
            OpenWindow(TarvoWindowEnum.vip_ui_window);
        }
    }
}
