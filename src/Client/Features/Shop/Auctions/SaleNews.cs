namespace Client;

/// <summary>The red points of an auction, and the notices for a player who was outbid.</summary>
/// <param name="dots">Its tab in each of the two windows.</param>
internal sealed class SaleNews(NoticeType type, TarvoWindowEnum window, string[] dots, Action open)
{
    private bool _firstQuery = true, _isOn;

    /// <summary>Tells one sale from the next, also from that of another guild.</summary>
    private int _sale;

    /// <summary>There are lots that the player hasn't looked at.</summary>
    public bool FirstShowRedPoint => _isOn && HideRedpointSystem.Instance.CheckShowRedpoint(HideRedpointSysType.ST_SYSROOT, (window, _sale));

    private bool IsOpen => TarvoWindowMgr.Instance?.CheckWindowOpen(window) == true;

    public void Listen(CS_CMD start, CS_CMD end, CS_CMD outbid, Func<SCPackageBody, SCGuildSaleFailedNotice?> notice)
    {
        const int AcceptText = 2610921, RejectText = 2610920;
        Array.ForEach(dots, dot => RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, dot, () => FirstShowRedPoint));
        CNetSys.Instance.RegisterMsgHandler(start, _ =>
        {
            (_isOn, _sale) = (true, _sale + 1);
            NoticeSys.Instance.ClearNoticeByType(type);
        });
        CNetSys.Instance.RegisterMsgHandler(end, _ => _isOn = false);
        CNetSys.Instance.RegisterMsgHandler(outbid, push => OnOutbid(push.body == null ? null : notice(push.body)));
        NoticeSys.Instance.RegisterCBByType(type, _OnNoticeOK, null, null, true, TextData.GetText(AcceptText), TextData.GetText(RejectText));
    }

    public void Reset() => (_firstQuery, _isOn, _sale) = (true, false, _sale + 1);

    public void HaveSeen() => HideRedpointSystem.Instance.OpenNodeName(HideRedpointSysType.ST_SYSROOT, (window, _sale));

    public void OnListed(int lots)
    {
        if (_firstQuery && lots > 0)
        {
            (_firstQuery, _isOn) = (false, true);
        }
    }

    private void OnOutbid(SCGuildSaleFailedNotice? notice)
    {
        const int OutbidText = 2610910, TitleText = 2610924;
        if (notice == null || WindowRoot.GetResItem(notice.item_id) is not { } item)
        {
            return;
        }
        NoticeSys.Instance.AddNoticeItemByType(
            type, TextData.GetText(TitleText), TimerSys.Instance.GetCurrentDate().ToString("HH:mm", System.Globalization.CultureInfo.InvariantCulture),
            TextData.GetText(notice.sell_out ? OutbidText + 1 : OutbidText, item.name, $"{notice.new_price}", $"{notice.price}"));
        if (IsOpen)
        {
            BaseUI.OpenWindow(TarvoWindowEnum.notice_ui_window);
        }
    }

    private void _OnNoticeOK(int index)
    {
        if (!IsOpen)
        {
            open();
        }
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.notice_ui_window, false);
    }
}
