/*
 * Shows the worn title and the total of all titles, the list of one mode and the details of the
 * chosen title. Opened fills the left side, and clicking the mode's tab in code builds the list
 * through InitTitleScrollView, which ends by drawing the details. The scroll view calls
 * InitTitleItem for its rows, and this also records their time labels. CountDown refreshes those
 * labels and the worn title's time each second, from Opened until Closed. Answers to the base
 * class's requests rebuild the list and the left side.
 */
using CTitleData = Client.CPlayerTitleSys.CTitleData;
using ModeType = Client.CPlayerTitleSys.ModeType;

namespace Client;

/// <summary>Titles on one page: the worn one and the sum of all on the left, those of a mode in the middle, the chosen one on the right.</summary>
public sealed class HandleTitleUIWindow : TitleBrowser
{
    private const string RowName = "title_item_", Red = "[ff4a4a]";
    private const int OpenedPoint = 1404001, DaysText = 188067, CollectedText = 188068, WornForText = 188069;

    /// <summary>The labels that count down, by their place in the list.</summary>
    private readonly Dictionary<int, Node?> titleRemainTimeList = [];
    private ModeType m_selectMode = ModeType.Rank;
    private List<int> m_selectModeTitles = [];
    /// <summary>
    /// Stays -1 until the first list is built; TitleAt then looks up id 0.
    /// </summary>
    private int m_selectIndex = -1;
    private TarvoButtonGroup? m_modeGroup;
    private TarvoLimitScrollView? m_titleScrollView;
    private TarvoScollView? m_attrScrollViewRoot;

    protected override bool IsFullCoverage => true;

    private protected override CTitleData? Selected => TitleAt(m_selectIndex);

    protected override void Opened(int state)
    {
        GameAnalyzeSys.Instance.AddDataPacket(OpenedPoint);
        TryGetTrans("bg_blk")?.GetOrAdd<BlurBackgroundRender>();
        RegisterPerSecondUpdate(CountDown);
        SetActive(SuccessFx, false);
        InitLeftWindow();
        // Acts as a forced click on the tab of the mode chosen last, at first Rank. The list and
        // the details are built by this call.
        HandleClickBtnGroup(GetTrans(CPlayerTitleSys.ModeTab((int)m_selectMode))!, true, true);
        Titles.RefreshCHRedPoint();
    }

    /// <summary>
    /// Pairs with the registration in Opened; without it the countdown would go on for a closed
    /// window.
    /// </summary>
    protected override void Closed(int state) => UnRegisterPerSecondUpdate(CountDown);

    public override void Click(Node obj)
    {
        // The last arm takes the remaining names, so there is an action for each click. The test
        // for modeTab stands before the one for rows.
        Action action = obj.Name switch
        {
            "btn_active" => OnActiveClick,
            "btn_goto" => OnGoToClick,
            "btn_equip" => OnEquipClick,
            "btn_unequip" => OnUnEquipClick,
            "btn_close" => () => InitWindow(false, 0),
            var name when name.Contains("modeTab") => () => HandleClickBtnGroup(obj, false, true),
            _ when NumberAfter(RowName, obj) is >= 0 and var row => () => HandleTitleItemClick(row),
            var name => () => SwitchPack_ShiPing_Title_JueWei(name),
        };
        action();
    }

    public override void SetScrollViewCanDrag(bool canDrag)
    {
        // The two lists are created on first use, so either may still be null here.
        base.SetScrollViewCanDrag(canDrag);
        m_attrScrollViewRoot?.SetCanDrag(canDrag);
        m_titleScrollView?.SetCanDrag(canDrag);
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_modeGroup = new(GetTrans("modeTabRoot"));
        // Modes are numbered from 1. The tab's name is also the name of the node in the red point
        // graph, so ModeTab has to fit both.
        for (var mode = 1; mode <= CPlayerTitleSys.Modes; mode++)
        {
            var (name, first) = (CPlayerTitleSys.ModeTab(mode), Titles.GetTitleByTypeAndIndex((ModeType)mode, 0));
            // A mode without titles has no first one to take the name from and gets an empty
            // label.
            Write(GetTrans(name), "label", first?.m_resData.modeName ?? "");
            RedPointSys.Instance.BindGraphNodeTrans(RedPointSys.MainGraph, name, GetTrans(name, "redPoint"), true);
        }
        EventSys.Instance.AddHandler(Event.Title_Change, OnTitleChange);
    }

    /// <summary>
    /// Count, slash and the total appended by the caller share one colour, green when the condition
    /// is met and red when not.
    /// </summary>
    private protected override string Progress(int done, bool isEnough) => $"({(isEnough ? Green : Red)}{done}{(isEnough ? Green : Red)}/";

    private protected override string ColourOf(ResItem item) => GetqulityColor(item.quality);

    private protected override void InitNeedItem(CTitleData record)
    {
        var cell = GetTrans(Details, "need_item");
        SetActive(cell, PriceOf(record) != null);
        if (PriceOf(record) is var (row, held, needed))
        {
            SetSprite(GetTrans(cell, "ico"), row.icon1);
            SetItemQulity(GetTrans(cell, "quality"), row);
            InitWinClickShowItem(cell, row, isGetUI: true);
            Show(cell, "plus", held < needed);
            // Name and amounts share one label, each in its own colour. With 2 held of 5 needed
            // the end reads 2/5 in red, and the plus sign is shown.
            Write(cell, "name", $"{GetQualityColorByQuality(row.quality)}{row.name}  {(held < needed ? Red : Green)}{held}/{needed}");
        }
    }

    /// <summary>
    /// An owned title offers putting on or taking off. One not owned offers activating when it is
    /// ready, else the way to get it, provided that skip names one.
    /// </summary>
    private protected override void InitBottom(CTitleData record)
    {
        var canActivate = Titles.CheckTitleDataCanActivate(record);
        SetActive("btn_active", canActivate);
        SetActive("btn_equip", record is { m_isGet: true, m_isEquip: false });
        SetActive("btn_unequip", record is { m_isGet: true, m_isEquip: true });
        SetActive("btn_goto", !record.m_isGet && !canActivate && record.m_resData.skip > 0);
    }

    private protected override void ActivateSuccessCallBack(int id)
    {
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        // Does the same redraw as putting a title on: activating also changes the order of the
        // list and the totals on the left.
        EquipSuccessCallBack(id);
        Titles.RefreshCHRedPoint();
        // The effect has to go off before it goes on, or one that is still active would not start
        // again.
        SetActive(SuccessFx, false);
        SetActive(SuccessFx, true);
        var report = CPlayerTitleSys.Activated + CPlayerTitleSys.GetResChengHaoByID(id)?.name;
        DataEyeSys.Instance.SendCustomEvent(report);
        DataEyeSys.Instance.SendTarvoEventData("称号", report);
    }

    private protected override void EquipSuccessCallBack(int id)
    {
        // Chooses by id, as the title may have moved to another place in the sorted list.
        InitTitleScrollView(true, id);
        InitLeftWindow();
    }

    /// <summary>Wedding titles of other couples are not listed.</summary>
    private static bool IsListed(int id) => !Titles.IsWeddingTitle(id) || MarriageSys.Instance.GetCurMarriage()?.titleID == id;

    /// <summary>
    /// Whole days, with the rest cut off: two and a half days read as 2. Callers come here from one
    /// full day upwards, so 0 does not appear.
    /// </summary>
    private static string Days(int seconds) => TextData.GetText((seconds / CTitleData.Day) + TextData.GetText(DaysText), []);

    private static List<CScrollGet> GetCSList() => [TitleLines.InPairs(0, TitleLines.AttackFirst(TitleLines.Total(out _)), TotalAttrItemShow)];

    private static void TotalAttrItemShow(Node row, string left, string right)
    {
        TitleLines.Show(row, "attr_left", "title1", left);
        TitleLines.Show(row, "attr_right", "title1", right);
    }

    /// <summary>
    /// Here the first text goes to attr_right, while TotalAttrItemShow puts its first into
    /// attr_left.
    /// </summary>
    private static void SingleAttrItemShow(Node row, string first, string second)
    {
        TitleLines.Show(row, "attr_right", "num", first);
        TitleLines.Show(row, "attr_left", "num", second);
    }

    private CTitleData? TitleAt(int index) => Titles.GetTitleDataByID(m_selectModeTitles.ElementAtOrDefault(index));

    /// <summary>
    /// Redraws the left side; the list and the details are left to the answers of the requests.
    /// </summary>
    private void OnTitleChange() => IfOpen(InitLeftWindow);

    private void InitLeftWindow()
    {
        var worn = Titles.GetCurEquipTitle();
        ShowWornTime();
        // The notice and title_root take turns: a null text hides the notice while a title is
        // worn.
        WriteOrHide(Node, "notitle", worn == null ? TextData.GetText(CPlayerTitleSys.NoTitleText) : null);
        SetActive("title_root", worn != null);
        if (worn != null)
        {
            Draw(GetTrans("title_root"), worn, true, 1);
        }
        SetFightLable(GetTrans("zdl_root", "value"), Titles.GetAllTitleAttr().m_score);
        Write(Node, "shouji", TextData.GetText(CollectedText) + Titles.GetTotalActiveNumStr());
        InitTotalAtrrScrollView();
    }

    private void InitTotalAtrrScrollView()
    {
        m_attrScrollViewRoot ??= new(GetTrans("attr_scroll_view"), [new(GetTrans("attrContentItem_total")!, new(276, 34), 1)],
            ScrollViewDirection.SVD_Vertical);
        m_attrScrollViewRoot.m_noClickWhileDrag = false;
        m_attrScrollViewRoot.GetScrollView(GetCSList(), true);
    }

    private void HandleClickBtnGroup(Node tab, bool force, bool reposition)
    {
        // The tab's name must begin with the mode's number, followed by an underscore or nothing.
        // If it does not, or if ClickButton returns false, mode and list stay as they are.
        if (int.TryParse(tab.Name.Split('_')[0], out var mode) && m_modeGroup!.ClickButton(tab, force))
        {
            m_selectMode = (ModeType)mode;
            InitTitleScrollView(reposition, 0);
        }
    }

    /// <param name="chosen">The title to choose, if the list has it; else the first.</param>
    private void InitTitleScrollView(bool reposition, int chosen)
    {
        // The old labels must go first, because drawing the new rows fills the dictionary again.
        titleRemainTimeList.Clear();
        // FindAll makes a list of this window's own, so a later sort in the system does not shift
        // the places used here.
        m_selectModeTitles = Titles.GetSortedTitleIDList(m_selectMode).FindAll(IsListed);
        // Must be set before InitItemCount, as InitTitleItem compares each row with it to show the
        // selection mark. A chosen 0 or an id that is not listed ends at the first row.
        m_selectIndex = Math.Max(m_selectModeTitles.IndexOf(chosen), 0);
        if (m_titleScrollView == null)
        {
            m_titleScrollView = TarvoLimitScrollView.GetOrAddLimitScr(Node);
            m_titleScrollView.Init(GetTrans("title_scroll_view")!, GetTrans("title_item")!, InitTitleItem, null, null, default, new(2, 3),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_titleScrollView.InitItemCount(m_selectModeTitles.Count, reposition);
        m_titleScrollView.FocusIndex = m_selectIndex;
        ShowSelected();
    }

    private void InitTitleItem(Node row, int index)
    {
        // The name carries the place in the list, which Click reads back.
        row.Name = RowName + index;
        if (TitleAt(index) is not { } title)
        {
            return;
        }
        var canActivate = Titles.CheckTitleDataCanActivate(title);
        Draw(GetTrans(row, "titleName"), title, true, 0);
        Show(row, "select", index == m_selectIndex);
        Show(row, "equiped", title.m_isEquip);
        Array.ForEach(["active", "redPoint", "fx_kejihuo_chenghao"], name => Show(row, name, canActivate));
        // Not owned splits in two: a title ready to be taken gets the three marks above, one that
        // is not gets nohave. The backgrounds follow ownership alone.
        Show(row, "nohave", !canActivate && !title.m_isGet);
        Show(row, "bg", !title.m_isGet);
        Show(row, "bg2", title.m_isGet);
        if (canActivate)
        {
            AddParticleMask(row);
        }
        // The label is recorded even when no time is left; CountDown looks at Remaining itself.
        UpdateTitleRemainTime(title.Remaining, titleRemainTimeList[index] = GetTrans(row, "time"));
        // The pattern fits a list of exactly two lines; with another number both cells stay blank.
        var lines = TitleLines.AttackFirst(title.m_attr) is [var first, var second] ? (first, second) : ("", "");
        SingleAttrItemShow(row, lines.Item1, lines.Item2);
    }

    private void HandleTitleItemClick(int index)
    {
        if (index != m_selectIndex)
        {
            Show(m_titleScrollView!.GetItem(m_selectIndex), "select", false);
            // The index changes inside this call, so the line above still means the old row and
            // this one the new. The other rows need no redraw.
            Show(m_titleScrollView.GetItem(m_selectIndex = index), "select", true);
            ShowSelected();
        }
    }

    private void UpdateTitleRemainTime(int remaining, Node? label)
    {
        // Hides the label of a title without a time. Below one day it shows a clock in green, from
        // one day on the number of days.
        SetActive(label, remaining > 0);
        SetLabel(label, remaining < CTitleData.Day ? Green + TarvoTools.SecTo_xx_xx_xx(remaining) : Days(remaining));
    }

    /// <summary>
    /// No worn title and no time left both give null, which hides the label. Exactly one day
    /// already counts as days and reads 1.
    /// </summary>
    private void ShowWornTime() => WriteOrHide(Node, "equipTitleTime", Titles.GetCurEquipTitle()?.Remaining switch
    {
        null or 0 => null,
        < CTitleData.Day and var left => Green + TarvoTools.GetLeftTimeStr(left, false),
        { } left => $"{TextData.GetText(WornForText)} {Days(left)}",
    });

    private void CountDown()
    {
        ShowWornTime();
        foreach (var (index, label) in titleRemainTimeList)
        {
            // Entries remain after their rows have left the visible range, so places outside it
            // are skipped. The scroll view exists here, as entries are made by its own row
            // callback.
            if (index >= m_titleScrollView!.curStartIndex && index <= m_titleScrollView.curEndIndex && TitleAt(index) is { Remaining: > 0 and var left })
            {
                UpdateTitleRemainTime(left, label);
            }
        }
    }

    private void OnGoToClick()
    {
        // Covers both cases without a way to go: no title chosen, and a skip of 0.
        if (Selected?.m_resData.skip is not (> 0 and var function))
        {
            return;
        }
        // The var pattern just names the level. If the function needs level 40 and the hero has
        // 35, the tip shows 40 and nothing is opened.
        if (OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function) is var level && WrapSys.CAccMgr_Level < level)
        {
            ShowTips(EnumText.ET_MainCityFunctionNotOpen, $"{level}");
        }
        else
        {
            OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(function);
        }
    }
}
