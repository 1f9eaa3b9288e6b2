namespace Client;

internal sealed class KitTour : Tour
{
    private const int Sword = EquipSys.FirstWeapon;

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.help_ui_window) { Open = _ => BaseUI.ShowHelp(new() { helpTitle = "The gate", helpText = string.Join("\n\n", Enumerable.Repeat(Example, 6)) }) },
        new(TarvoWindowEnum.ToolTips_ui_window)
        {
            States = [0, 1],
            Open = state =>
            {
                CItemTipMgr.Instance.setToolTipsItem(
                    null, state == 0 ? WindowRoot.GetResItem(ItemIds.Stamina) : new EquipData(Sword, 0, 3, 7), state == 0 ? TipsEnum.TE_Item : TipsEnum.TE_Equip);
                CItemTipMgr.Instance.SetWeaponFuWenInfo(new([new(ItemIds.Diamonds, 1, 0, 0, EquipPos.MainWeapon)], "Attack +12", 40));
                BaseUI.OpenWindow(TarvoWindowEnum.ToolTips_ui_window, state);
            },
        },
        new(TarvoWindowEnum.msgeverywhere_ui_window) { States = [0, 3], ClosesItself = true, Open = Announce },
        new(TarvoWindowEnum.notice_ui_window) { States = [0, 1], Open = ShowNotices },
    ];

    private static void Announce(int state)
    {
        BaseUI.OpenWindow(TarvoWindowEnum.msgeverywhere_ui_window, state);
        CChatSys.CSystemChatInoItem line = new() { m_type = 2, m_gmMsg = new() { msg = "The gate closes at dusk. Be in by then!" } };
        CChatSys.Instance.getSystemChatInfoList().Add(line);
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_SyncInfoList, line);
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_SystemBroadNewMsg, 10);
    }

    private static void ShowNotices(int state)
    {
        NoticeSys.Instance.ClearNoticeByType(NoticeType.Retrieve);
        if (state == 0)
        {
            NoticeSys.Instance.AddNoticeItemByType(NoticeType.Retrieve, "The night watch", "18:40", Example);
            NoticeSys.Instance.AddNoticeItemByType(NoticeType.Retrieve, "A team", "18:52", "Zhao Yun invites you to Bandit Cave.");
        }
        BaseUI.OpenWindow(TarvoWindowEnum.notice_ui_window, state);
    }
}
