/*
 * Lists the titles of one mode beneath its tab and shows the chosen title with its condition,
 * price and buttons. Opened collects the modes that have titles, and ShowMode rebuilds tabs, list
 * and details from a mode and a chosen title. A click on a row moves m_curSelectIndex and redraws
 * the details without rebuilding the list. The base class sends the requests to activate, wear and
 * take off, and their answers come back through ShowMode, since the order of the list may have
 * changed.
 */
using CTitleData = Client.CPlayerTitleSys.CTitleData;
using ModeType = Client.CPlayerTitleSys.ModeType;

namespace Client;

/// <summary>All titles. On the left the list of a mode unfolds under its tab; on the right stands the chosen title.</summary>
public sealed class HandleTitleMainWindow : TitleBrowser
{
    /// <summary>
    /// RowName is written into the row's name by TitleItemShow and read back by Click and
    /// OnScrollItemClick, so the three must agree on it.
    /// </summary>
    private const string RowName = "titleItem_", Short = "[ff0e0e]", Enough = "[05d300]", Gold = "[f6b202]", Pale = "[fff99b]";
    /// <summary>
    /// ColumnRows is the height of the left column in rows of 46. The tabs take one row each and
    /// the unfolded list gets the rest: with 4 modes it has 6 rows, 276 high.
    /// </summary>
    private const int ColumnRows = 10, WearText = 188023, ReadyText = 107007;

    private static readonly Vector2 Const_Left_Rect = new(260, 46);

    /// <summary>The modes that have a tab, in their order.</summary>
    private List<ModeType> _modes = [];
    /// <summary>
    /// Mode, _listed and m_curSelectIndex belong together: the index has a meaning in the list of
    /// this mode alone, so ShowMode sets all three before it draws.
    /// </summary>
    private ModeType m_curShowType;
    private int m_curSelectIndex;
    private Dictionary<int, List<Node>> m_titleScrollItemDic = [];
    private TarvoScollView? m_titleScrollView, m_labelScrollView;

    /// <summary>The chosen title is known by its id, as the system sorts its lists whenever it likes.</summary>
    private List<int> _listed = [];

    /// <summary>
    /// An index outside the list gives id 0 instead of an exception. Callers take a null result as
    /// nothing chosen.
    /// </summary>
    private protected override CTitleData? Selected => Titles.GetTitleDataByID(_listed.ElementAtOrDefault(m_curSelectIndex));

    private int m_showTypeCount => _modes.Count;

    private int OpenTab => _modes.IndexOf(m_curShowType);

    /// <summary>
    /// Serves as the template for the other tabs and as the point from which the tabs and the list
    /// are placed.
    /// </summary>
    private Node FirstTab => GetTrans("tab0")!;

    protected override void Opened(int state)
    {
        SetActive(SuccessFx, false);
        SetActive("main_root", false);
        SetActive("sec_root", true);
        SetActive("hide_select", Titles.m_hideShowTitle);
        // Modes without titles get no tab, as InitTabItem reads the first id of its mode. This
        // must come before ShowMode, whose layout counts the tabs.
        _modes = [.. Titles.GetSortedTitleMap().Where(mode => mode.Value.Count > 0).Select(mode => mode.Key).Order()];
        ShowMode(CheckBestType(), null);
    }

    public override void Click(Node obj)
    {
        // Tabs and rows are known by the number at the end of their names. A name that fits no arm
        // gives null, and the click is ignored.
        Action? action = obj.Name switch
        {
            "btn_hide" => OnHideClicked,
            "btn_back" or "btn_bg" => () => InitWindow(false, 0),
            "btn_activate" => OnActiveClick,
            "btn_equip" => OnEquipClick,
            "btn_unequip" => OnUnEquipClick,
            "btn_get" => OnGetClick,
            _ when NumberAfter("tab", obj) is >= 0 and var tab => () => OnTabClick(_modes.ElementAtOrDefault(tab)),
            _ when NumberAfter(RowName, obj) is >= 0 and var row => () => OnScrollItemClick(row),
            _ => null,
        };
        action?.Invoke();
    }

    protected override void CreateWindow()
    {
        // The base class adds the handler that redraws the chosen title when the bag changes.
        base.CreateWindow();
        SetActive("item_root", false);
        foreach (var (parent, name, text) in (ReadOnlySpan<(string, string, int)>)[
            ("main_root", "attr_title", 188011), ("frame", "window_title", 188007), ("frame", "txt_cur_title_title", 188010),
            ("frame", "txt_hide_title", 188008),
            ("frame", "txt_own_total_num", 188009), ("right_common_root", "condition", 188019), ("need_item", "title", 188028),
            ("right_common_root", "txt_score_title", 188053), ("btn_activate", "label", 188021), ("btn_equip", "btn_title", WearText),
            ("btn_get", "label", 188027)])
        {
            Write(GetTrans(parent), name, TextData.GetText(text));
        }
        Write(GetTrans("txt_own_num"), "title", Gold + TextData.GetText(188025));
    }

    /// <summary>
    /// The count takes the colour of the state, and the gold set before the slash also colours the
    /// total that the caller appends. For 3 of 5 this returns "([ff0e0e]3[f6b202]/".
    /// </summary>
    private protected override string Progress(int done, bool isEnough) => $"({(isEnough ? Enough : Short)}{done}{Gold}/";

    /// <summary>
    /// The two roots exclude each other: actived_root serves a title that is owned or ready to be
    /// taken, unactive_root one that is neither.
    /// </summary>
    private protected override void InitBottom(CTitleData record)
    {
        var canActivate = Titles.CheckTitleDataCanActivate(record);
        SetActive("actived_root", record.m_isGet || canActivate);
        SetActive("unactive_root", !record.m_isGet && !canActivate);
        InitUnactiveRoot(record);
        InitActivedRoot(record, canActivate);
    }

    private protected override void InitNeedItem(CTitleData record)
    {
        var cell = GetTrans(Details, "need_item");
        SetActive(cell, PriceOf(record) != null);
        // PriceOf gives null for an owned title or one that uses up no item, so the cell is hidden
        // above and its old contents do not matter.
        if (PriceOf(record) is var (row, held, needed))
        {
            SetSprite(GetTrans(cell, "ico"), row.icon1);
            InitClickToolShowItem(GetTrans(cell, "ico"), row);
            SetItemQulity(GetTrans(cell, "quality"), row);
            Write(cell, "name", Pale + row.name);
            Write(cell, "num", CPlayerTitleSys.AddColorNOFlag(held, needed, held < needed ? Short : Enough, Pale));
        }
    }

    private protected override void ActivateSuccessCallBack(int id)
    {
        // Chooses the title again by id, because its place in the sorted list may have moved.
        ShowMode(m_curShowType, id);
        // Switching the effect off and on again makes it start anew if it was still active from an
        // earlier title.
        SetActive(SuccessFx, false);
        SetActive(SuccessFx, true);
    }

    private protected override void EquipSuccessCallBack(int id) => ShowMode(m_curShowType, id);

    /// <summary>
    /// Takes the first mode with a red point in the order of the map, and Rank when there is none.
    /// </summary>
    private static ModeType CheckBestType() => Titles.GetSortedTitleMap().Keys.FirstOrDefault(Titles.CheckTitleRedPointByType, ModeType.Rank);

    /// <summary>Builds everything anew, with a title chosen or else the first.</summary>
    private void ShowMode(ModeType mode, int? chosen)
    {
        (m_curShowType, _listed) = (mode, [.. Titles.GetSortedTitleIDList(mode)]);
        // IndexOf gives -1 for an absent id, and Max turns that into the first row. In a list of
        // 7, 3, 9 a chosen 9 gives index 2, and null gives 0.
        m_curSelectIndex = Math.Max(_listed.IndexOf(chosen ?? 0), 0);
        Write(GetTrans("txt_own_total_num"), "label", Titles.GetTotalActiveNumStr());
        InitTab();
        InitTitleScrollView();
        InitLabelScrollView();
        ShowSelected();
    }

    private void InitTab()
    {
        foreach (var (index, mode) in _modes.Index())
        {
            // Tabs made by an earlier call are found by name and reused, so copies do not pile up
            // with each change of mode.
            var tab = FirstTab.Parent!.Find($"tab{index}") ?? FirstTab.Copy(FirstTab.Parent);
            // Tabs up to the open one stay at the top and the later ones move to the bottom,
            // leaving room between. With 4 modes and tab 1 open, tabs 0 and 1 take rows 0 and 1,
            // tabs 2 and 3 take rows 8 and 9, and the list fills rows 2 to 7.
            var row = index <= OpenTab ? index : index + ColumnRows - m_showTypeCount;
            (tab.Name, tab.LocalPosition) = ($"tab{index}", FirstTab.LocalPosition - new Vector3(0, row * Const_Left_Rect.Y, 0));
            InitTabItem(tab, mode);
        }
    }

    private void InitTabItem(Node tab, ModeType mode)
    {
        var ids = Titles.GetTitleIDLIst((int)mode);
        var (name, isOpen) = (Titles.GetTitleDataByID(ids[0])?.m_resData.modeName, mode == m_curShowType);
        // Both looks get the text, so opening or closing a tab is just a matter of which one is
        // shown.
        foreach (var (look, shows) in (ReadOnlySpan<(string, bool)>)[("select", isOpen), ("unSelect", !isOpen)])
        {
            Write(GetTrans(tab, look), "tablabel", name);
            Show(tab, look, shows);
        }
        GetTrans(tab, "symbol")?.LocalAngles = new(0, 0, isOpen ? 0 : 90);
        Write(GetTrans(tab, "content_1"), "label", name);
        Write(GetTrans(tab, "content_1"), "label1", $"{Green}{Titles.GetActiveNum(ids)}[f6f5ff]/{ids.Count}");
        Show(tab, "redPoint", Titles.CheckTitleRedPointByType(mode));
    }

    private void InitTitleScrollView()
    {
        var (root, gap) = (GetTrans("title_scroll_view_root")!, Const_Left_Rect.Y * (ColumnRows - m_showTypeCount));
        if (m_titleScrollView == null)
        {
            root.GetOrAdd<BoxCollider>().Size = new(270, gap, 0);
            m_titleScrollView =
                new(root, [new(GetTrans("item_root", "titleItem")!, Const_Left_Rect, 1)], ScrollViewDirection.SVD_Vertical) { m_noClickWhileDrag = false };
        }
        // Puts the middle of the list halfway down the gap. With 4 modes and tab 1 open that is
        // (46 + 276) / 2 + 46 = 207 below tab 0, the centre of rows 2 to 7.
        root.Parent!.LocalPosition = FirstTab.LocalPosition - new Vector3(0, ((Const_Left_Rect.Y + gap) / 2) + (Const_Left_Rect.Y * OpenTab), 0);
        Write(GetTrans("txt_own_num"), "label", Titles.GetSingleActiveNumStr(_listed));
        // The rows come back under template index 0, where OnScrollItemClick looks them up to move
        // the selection mark.
        m_titleScrollItemDic = m_titleScrollView.GetScrollView([new(0, _listed.Count, (row, i) => TitleItemShow(row, i, _listed[i]))], true);
    }

    private void TitleItemShow(Node row, int index, int id)
    {
        row.Name = RowName + index;
        if (Titles.GetTitleDataByID(id) is not { } title)
        {
            return;
        }
        var canActivate = Titles.CheckTitleDataCanActivate(title);
        Draw(GetTrans(row, "ico_title"), title, false, CPlayerTitleSys.Bare);
        Show(row, "select", index == m_curSelectIndex);
        Show(row, "txt_equiped", title.m_isEquip);
        SetActive(TryGetTrans(row, "label_cur"), title.m_isEquip);
        Show(row, "fx_kejihuo_chenghao", canActivate);
        SetActive(TryGetTrans(row, "sprite"), false);
        // Worn comes before owned, and owned before ready to be taken; a title that is none of
        // these passes null, which hides the label.
        WriteOrHide(row, "equip", canActivate || title.m_isGet
            ? TextData.GetText(title.m_isEquip ? WearText : title.m_isGet ? (int)EnumText.ET_Won : ReadyText) : null);
    }

    private void InitLabelScrollView()
    {
        if (Selected is not { } title)
        {
            return;
        }
        // The row callback holds the title of this call, so each new choice has to fill the view
        // again. Index 1 is the card with the title itself, index 0 a pair of attributes.
        m_labelScrollView ??= new(
            GetTrans("label_scroll_view_root"),
            [new(GetTrans("item_root", "attrItem")!, new(421, 32), 1), new(GetTrans("item_root", "showTitleItem")!, new(421, 180), 1)],
            ScrollViewDirection.SVD_Vertical);
        m_labelScrollView.m_noClickWhileDrag = false;
        m_labelScrollView.GetScrollView([
            new(1, 1, (row, _) =>
            {
                Draw(GetTrans(row, "ico_title"), title, true, CPlayerTitleSys.Bare);
                Write(row, "txt_score", $"{title.m_attr.m_score}");
                Show(row, "txt_equiped", title.m_isEquip);
            }),
            TitleLines.InPairs(0, TitleLines.HealthFirst(title.m_attr), HandleTitleEnterWindow.BaseAttrItemShow)], true);
    }

    private void InitUnactiveRoot(CTitleData record) => Show(GetTrans("unactive_root"), "btn_get", record.m_resData.skip > 0);

    /// <summary>
    /// A title that can be activated does not offer wearing yet; after that, the choice between
    /// putting on and taking off follows m_isEquip.
    /// </summary>
    private void InitActivedRoot(CTitleData record, bool canActivate)
    {
        var root = GetTrans("actived_root");
        Show(root, "btn_activate", canActivate);
        Show(root, "btn_equip", !canActivate && !record.m_isEquip);
        Show(root, "btn_unequip", record.m_isEquip);
    }

    private void OnTabClick(ModeType mode)
    {
        // A click on the open tab changes nothing, so the chosen row is kept.
        if (mode != m_curShowType && mode != ModeType.None)
        {
            ShowMode(mode, null);
        }
    }

    private void OnScrollItemClick(int index)
    {
        if (index == m_curSelectIndex)
        {
            return;
        }
        m_curSelectIndex = index;
        // Compares names and redraws no row, so the list is not refilled for a mere change of
        // choice.
        m_titleScrollItemDic.GetValueOrDefault(0)?.ForEach(row => Show(row, "select", row.Name == RowName + index));
        InitLabelScrollView();
        ShowSelected();
    }

    private void OnGetClick()
    {
        if (Selected?.m_resData.skip is > 0 and var way)
        {
            GoAhead(way, 0, 0, false);
        }
    }

    private void OnHideClicked()
    {
        // The new state is fixed when the request is sent, but stored when the answer comes. Until
        // then the mark and the system keep the old one.
        var hides = !Titles.m_hideShowTitle;
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_TITLE_HIDE, new() { titleHideReq = new() { hide = hides ? 1 : 0 } }, _ =>
        {
            Titles.m_hideShowTitle = hides;
            // The window may have been closed before the answer. The flag and the event still go
            // through, so that listeners elsewhere learn of the change.
            IfOpen(() => SetActive("hide_select", hides));
            EventSys.Instance.AddEvent(Event.Title_Change);
        });
    }
}
