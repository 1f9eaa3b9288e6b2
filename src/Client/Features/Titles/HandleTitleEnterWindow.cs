/*
 * Shows the worn title, the hero's figure and what all titles give together, and opens the list of
 * titles. CreateWindow caches the nodes and adds the event handlers; Opened then fills the page
 * through InitWindowDetail. When titles change while the page is open, OnChange redraws the power
 * and the right side from CPlayerTitleSys, as the page keeps no title data of its own.
 */
namespace Client;

/// <summary>The titles' page of the hero's window: the title that he wears, what all of them give, and the way to the list.</summary>
public sealed class HandleTitleEnterWindow : ItemWindow
{
    private const int EnterText = 188002, OpenedPoint = 1404001, ClosedPoint = 1404002;

    private Node? m_showTitleRootTrans, m_scoreTrans, m_attrPrefabTrans, m_attr1PrefabTrans;
    private TarvoScollView? m_totalAttrScrollView;

    protected override bool IsFullCoverage => true;

    private static CPlayerTitleSys Titles => CPlayerTitleSys.Instance;

    /// <summary>The attributes in pairs. What else the worn title does has a template, but gets no row.</summary>
    public static List<CScrollGet> GetCSList() =>
    [
        TitleLines.InPairs(1, TitleLines.HealthFirst(TitleLines.Total(out var rest)), BaseAttrItemShow),
        new(0, 0, (row, _) => BuffAttrItemShow(row, TarvoUITools.GetBuffAttributeShowStr(rest, true))),
    ];

    /// <summary>
    /// The first text goes to the node attr_right and the second to attr_left.
    /// HandleTitleMainWindow draws its attribute rows with this method too, so a change here shows
    /// in both windows.
    /// </summary>
    public static void BaseAttrItemShow(Node row, string left, string right)
    {
        BuffAttrItemShow(row, left);
        TitleLines.Show(row, "attr_left", "title1", right);
    }

    public static void BuffAttrItemShow(Node row, string line) => TitleLines.Show(row, "attr_right", "title1", line);

    protected override void Opened(int state)
    {
        GameAnalyzeSys.Instance.AddDataPacket(OpenedPoint);
        TryGetTrans("bg_blk")?.GetOrAdd<BlurBackgroundRender>();
        InitWindowDetail();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_enter" or "title_root":
                OpenWindow(TarvoWindowEnum.title_main_ui_window);
                break;
            case "btn_close":
                GameAnalyzeSys.Instance.AddDataPacket(ClosedPoint);
                InitWindow(false, 0);
                break;
            // btn_attr matches no case and does nothing; names not handled above are passed on to
            // the switch between pages.
            case not "btn_attr":
                SwitchPack_ShiPing_Title_JueWei(obj.Name);
                break;
        }
    }

    public void InitWindowDetail()
    {
        InitLeftWindow();
        InitRightWindow();
        refreshExp();
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetActive("item_root", false);
        (m_attrPrefabTrans, m_attr1PrefabTrans) = (GetTrans("item_root", "attrContentItem"), GetTrans("item_root", "attrContentItem1"));
        (m_scoreTrans, m_showTitleRootTrans) = (GetTrans("zdl_root", "value"), GetTrans("title_root"));
        Write(GetTrans("btn_enter"), "label", TextData.GetText(EnterText));
        EventSys.Instance.AddHandler(Event.Title_Change, OnChange);
        EventSys.Instance.AddHandler(Event.UI_Msg_TitleActive, OnChange);
    }

    /// <summary>
    /// The handlers are added in CreateWindow, so an event can come while the page is closed. It is
    /// dropped then, and Opened draws everything afresh later.
    /// </summary>
    private void OnChange()
    {
        if (m_open)
        {
            ShowPower();
            InitRightWindow();
        }
    }

    private void InitLeftWindow()
    {
        ShowPeopleAndWing(FashionSys.Instance.getCurShowClothesName());
        ShowPower();
    }

    private void ShowPower() => SetFightLable(m_scoreTrans, Titles.GetAllTitleAttr().m_score);

    private void InitRightWindow()
    {
        var worn = Titles.GetCurEquipTitle()?.m_resData;
        // The out-of-time flag is passed on when no title is worn; with one worn it is false.
        CPlayerTitleSys.SetTitle(m_showTitleRootTrans, worn, CPlayerTitleSys.UsualSize, worn == null && Titles.m_isOutTime, true, CPlayerTitleSys.Bare);
        InitBtnRedPoint();
        InitMainAtrrScrollView();
    }

    private void refreshExp() => ShowExperience(GetTrans("slider"));

    private void InitBtnRedPoint() => Show(GetTrans("btn_enter"), "redPoint", Titles.CheckAllTitleRedPoint());

    private void InitMainAtrrScrollView()
    {
        // Created once and reused by later redraws. The order of the templates matters: the first
        // number of a CScrollGet is an index into it, so the pairs of GetCSList, with 1, use
        // attrContentItem1.
        m_totalAttrScrollView ??= new(
            GetTrans("scroll_view_root"), [new(m_attrPrefabTrans!, new(311, 0), 1), new(m_attr1PrefabTrans!, new(372.7f, 32), 1)],
            ScrollViewDirection.SVD_Vertical);
        m_totalAttrScrollView.m_noClickWhileDrag = false;
        // GetScrollView fills the list and returns the rows by template, so this line does the
        // drawing as well as deciding whether the empty notice shows.
        SetActive("empty", m_totalAttrScrollView.GetScrollView(GetCSList()).Count == 0);
        m_totalAttrScrollView.ResetScrollView(true);
    }
}
