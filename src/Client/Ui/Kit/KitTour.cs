/*
 * Lists the windows of a tour, with the states to show and an Open action that brings each one up
 * with sample content. The windows read their content from shared managers, so the actions for
 * tips and notices fill those first and open the window last. Announce works the other way round
 * and raises its events once the window is open. ShowSample shows a window by name under luaWindow
 * and fills its nodes directly, with a board in state 0 and a name plate in state 1.
 */
namespace Client;

internal sealed class KitTour : Tour
{
    private const int Sword = EquipSys.FirstWeapon;
    private const string Sample = "sample_ui_window";

    /// <summary>
    /// The array and its actions are built anew at each read, so nothing is kept in them between
    /// reads.
    /// </summary>
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.help_ui_window) { Open = _ =>
            BaseUI.ShowHelp(new() { helpTitle = "The gate", helpText = string.Join("\n\n", Enumerable.Repeat(Example, 6)) }) },
        new(TarvoWindowEnum.ToolTips_ui_window)
        {
            States = [0, 1],
            Open = state =>
            {
                // The tip manager must hold the item and its kind before the window opens. State 0
                // shows a resource item and state 1 a piece of equipment, and the kind passed
                // along has to match.
                CItemTipMgr.Instance.setToolTipsItem(
                    null, state == 0 ? WindowRoot.GetResItem(ItemIds.Stamina) : new EquipData(Sword, 0, 3, 7),
                    state == 0 ? TipsEnum.TE_Item : TipsEnum.TE_Equip);
                CItemTipMgr.Instance.SetWeaponFuWenInfo(new([new(ItemIds.Diamonds, 1, 0, 0, EquipPos.MainWeapon)], "Attack +12", 40));
                BaseUI.OpenWindow(TarvoWindowEnum.ToolTips_ui_window, state);
            },
        },
        new(TarvoWindowEnum.msgeverywhere_ui_window) { States = [0, 3], ClosesItself = true, Open = Announce },
        new(TarvoWindowEnum.notice_ui_window) { States = [0, 1], Open = ShowNotices },
        new(Sample) { States = [0, 1], Open = ShowSample },
    ];

    private static void ShowSample(int state)
    {
        // Windows under luaWindow share one enum value, so the name has to go along both here and
        // in the lookup that follows.
        TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.luaWindow, true, state, Sample);
        var window = TarvoWindowMgr.Instance.GetWindowRoot(TarvoWindowEnum.luaWindow, Sample)!;
        var (board, stand) = (window.GetTrans("hexagon_board")!, window.GetTrans("stand")!);
        board.SetActive(state == 0);
        stand.SetActive(state == 1);
        if (state == 1)
        {
            // A plate left by an earlier visit is used again, so repeated visits don't stack
            // plates on the stand.
            var plate = stand.Find("label_crown") ?? TarvoUITools.MakeChild(stand, RessType.RT_FightUIItem, "label_crown")!;
            window.SetNameTitle(plate, "Zhao Yun", 3, "Peach Garden", 0, 0, true, title: "Tiger General");
        }
        else if (board.Get<TarvoHexagonGridView>() == null)
        {
            // Reached only while the board has no grid component. ShowBoard adds one, so the board
            // is built once and later visits just show it.
            ShowBoard(window, board);
        }
    }

    private static void ShowBoard(WindowRoot window, Node board)
    {
        const int Rows = 9, Columns = 11;
        Vector2 along = new(100, 0), down = new(50, -86.6f);
        // Centres the cells around the origin. Eleven columns have ten gaps, and the half more
        // allows for the sideways 50 of a row step: 10.5 * 100 = 1050 wide and 8 * 86.6 = 692.8
        // high, so the first cell lies at (-525, 346.4).
        var first = -((along * (Columns - 0.5f)) + new Vector2(0, down.Y * (Rows - 1))) / 2;
        var grid = board.Add<TarvoHexagonGridView>();
        // Rows and columns count from 0 in both callbacks and are shown from 1, so the first cell
        // reads "1-1". A click floats the same text over the window.
        grid.Init(
            board.FindDeep("scroll")!, board.FindDeep("cells")!, board.FindDeep("hexagon")!, along, down, Rows, Columns, first,
            (cell, row, col) => cell.GetBelow<Label>(withInactive: true)!.Text = $"{row + 1}-{col + 1}",
            (_, row, col) => window.ShowAttLabelFly(window.Node, [$"{row + 1}-{col + 1}"]));
        grid.ContentOffset = new(60, -60);
        grid.ReloadGrid();
    }

    private static void Announce(int state)
    {
        // The window is opened first, then the line joins the chat list, and the events come last,
        // so the list already holds the line when they are raised.
        BaseUI.OpenWindow(TarvoWindowEnum.msgeverywhere_ui_window, state);
        CChatSys.CSystemChatInoItem line = new() { m_type = 2, m_gmMsg = new() { msg = "The gate closes at dusk. Be in by then!" } };
        CChatSys.Instance.getSystemChatInfoList().Add(line);
        EventSys.Instance.AddEventNow(Event.UI_Msg_SyncInfoList, line);
        EventSys.Instance.AddEventNow(Event.UI_Msg_SystemBroadNewMsg, 10);
    }

    private static void ShowNotices(int state)
    {
        // Clearing first keeps notices from piling up over repeated visits, and leaves state 1
        // with no notices of this type.
        NoticeSys.Instance.ClearNoticeByType(NoticeType.Retrieve);
        if (state == 0)
        {
            NoticeSys.Instance.AddNoticeItemByType(NoticeType.Retrieve, "The night watch", "18:40", Example);
            NoticeSys.Instance.AddNoticeItemByType(NoticeType.Retrieve, "A team", "18:52", "Zhao Yun invites you to Bandit Cave.");
        }
        BaseUI.OpenWindow(TarvoWindowEnum.notice_ui_window, state);
    }
}
