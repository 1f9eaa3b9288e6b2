/*
 * Runs the panel of the player's guild: its header, its four tabs, the approval page and the ways
 * into the buildings. Opened builds the lists once and calls ShowTab, which refreshes the header
 * and starts the handler of the tab. SetBtns then records the current list in m_curScrollView, and
 * the refresh methods use that field to decide what to draw, so it must be set before they are
 * called. Click maps node names to actions, many of which are public delegates that the owner has
 * to supply. Guild data is read from Guilds on drawing.
 */
using static Client.GuildScrollViewType;

namespace Client;

/// <summary>The panel of the own guild. Its states are its tabs: 0 the hall, 1 members, 2 activities, 3 buildings.</summary>
public sealed partial class HandleGuildMenuWindow : GuildWindow
{
    /// <summary>
    /// A click whose delegate is null does nothing. For m_onMemberClicked and m_onActivityClicked
    /// this goes further: without them the tab itself does not change.
    /// </summary>
    public Action? m_onAnnounceClicked, m_onEnnounceClicked, m_onDisbandClicked, m_onRankClicked, m_onMainPageClicked, m_onActivityClicked;
    public Action? m_onSetClicked, m_onPublishClicked, m_onRefuseClicked, m_onApprovalClicked, m_onMemberClicked;
    public Action<GuildMenuType>? m_onInfoClicked;
    public Action<bool>? m_onCheckClicked;
    public Action<long>? m_onApprovalItemClicked, m_onRefuseItemClicked;
    public Action<long, Node>? m_onMemberItemClicked;
    public Action<long, Node?, Node?>? m_onHeadClicked;
    /// <summary>
    /// Names the list now in front. SetBtns and OnCheckClicked set it, and the refresh methods
    /// return without drawing when it does not match.
    /// </summary>
    public GuildScrollViewType m_curScrollView;

    private const string m_StrMapZoneItem = "Building";
    private const int Hall = 11, FirstPoint = 1202001;

    /// <summary>
    /// The position in this array is the tab's state and also pairs the button with its page in
    /// s_pages, so the two arrays must keep the same order.
    /// </summary>
    private static readonly string[] m_menuBtns = ["mainPage", "member", "activity", "build"];
    private static readonly string[] s_pages = ["mainPage_window", "member_window", "menu_window", "build_window"];

    /// <summary>
    /// Maps a building's id to the window it opens, the state passed to that window and the number
    /// given to Count.
    /// </summary>
    private static readonly Dictionary<int, (TarvoWindowEnum Window, int State, int Point)> s_buildings = new()
    {
        [Hall] = (TarvoWindowEnum.guildBuild_ui_window, 0, 1205010),
        [Treasury] = (TarvoWindowEnum.guild_donate_ui_window, 1, 1205060),
        [31] = (TarvoWindowEnum.guildBuild_train_ui_window, 31, 1205020),
        [32] = (TarvoWindowEnum.guildBuild_train_ui_window, 32, 1205030),
        [33] = (TarvoWindowEnum.guildBuild_train_ui_window, 33, 1205070),
        [41] = (TarvoWindowEnum.guildBuild_shop_ui_window, 41, 1205050),
        [42] = (TarvoWindowEnum.guildBuild_shop_ui_window, 42, 1205040),
    };

    private TarvoLimitScrollView? _activities, _members, _hallMembers, _log;
    private TarvoScollView? _approvals;
    private List<GuildLog> m_guildLogs = [];
    /// <summary>
    /// isNoticeOrDeclear is true while the notice is chosen and false for the declaration; it also
    /// decides which delegate the edit button calls. boolJump marks a building jump waiting for
    /// Opened.
    /// </summary>
    private bool isNoticeOrDeclear = true, boolJump;
    private int guildBuilding, guilBuildingParam;

    protected override bool HasScrollView => true;

    /// <summary>
    /// An empty row stands in when there are no rights, so callers can read its fields without a
    /// null test.
    /// </summary>
    private static ResGonghuiPower Rights => WrapSys.GuildSys_GetGonghuiPower() ?? new();

    public override void InitParams(object? parameters) => TransParam(parameters);

    protected override void Opened(int state)
    {
        (m_selfOpenState, isNoticeOrDeclear) = (state, true);
        Count(FirstPoint + (state * 1000));
        // Without a guild there is nothing to draw, so the window closes before lists are built or
        // data is requested.
        if (Guilds.getGuildInfo() == null)
        {
            ShowTips(EnumText.ET_NeedsGuild);
            CloseSelf(false);
            return;
        }
        Guilds.GetCommanderLs(null);
        Guilds.RefreshGuildInfo();
        // The lists are made on the first opening and kept. They must exist before ShowTab,
        // because the tab handlers fill them through null-tolerant calls that would otherwise do
        // nothing.
        _activities ??= MakeList("menu_scroll_view_root", "guildActivityItemR", RefreshMenuItem);
        _members ??= MakeList("member_scroll_view_root", "guildMemberItem2", RefreshMemberItem);
        _hallMembers ??= MakeList("mainPage_scroll_view_root", "guildMemberItem1", RefreshMemberItem);
        _log ??= MakeList("log_scroll_view_root", "guildLogItem1", RefreshLogItem);
        _approvals ??= MakeScroll("approval_scroll_view_root", 410, Template("guildApprovalItem1"));
        if (TarvoWindowMgr.Instance?.m_isRecovering == true)
        {
            Guilds.OnOpenedGuildMenuWindow();
        }
        Guilds.SetMenuUIWinow(true);
        ShowTab(state);
        if (boolJump)
        {
            // Cleared before the jump, so one parameter leads to one jump and a later opening
            // stays on its tab.
            boolJump = false;
            JumpBuildingItem(guildBuilding, guilBuildingParam);
        }
    }

    public override void HandleClickBtnClose()
    {
        // Read before the base method closes the window. Below, flag and callback are reset before
        // the callback runs, so a callback that opens this panel again does not find itself still
        // registered.
        var (guilds, back) = (Guilds, Guilds.JiaRuBangPai_CallBack);
        // The number is one above that of Opened for the same tab: state 2 counts 1204001 on
        // opening and 1204002 on closing.
        Count(FirstPoint + 1 + (m_selfOpenState * 1000));
        base.HandleClickBtnClose();
        if (guilds.isJiaRuBangPai_btn)
        {
            (guilds.isJiaRuBangPai_btn, guilds.JiaRuBangPai_CallBack) = (false, null);
            back?.Invoke();
        }
    }

    /// <summary>
    /// Afterwards the matching clicks do nothing, except that the hall tab still opens, since
    /// OnLogClicked calls its delegate last and tolerates null.
    /// </summary>
    public void ClearDelegate()
    {
        m_onAnnounceClicked = null;
        m_onInfoClicked = null;
        m_onMainPageClicked = null;
        m_onRankClicked = null;
        m_onDisbandClicked = null;
    }

    /// <summary>Draws the tab that is shown.</summary>
    public void RefreshWindow()
    {
        if (Guilds.getGuildInfo() == null || Guilds.getGuildMineInfo() == null)
        {
            Log.Info("HandleGuildMenuWindow.RefreshWindow guildInfo is NUll");
            return;
        }
        RefreshMenuMainWindow();
        // This call draws in the hall and the next one in the other lists, so at most one of them
        // has an effect; the building tab is touched by neither.
        RefreshMainPageScrollView(false);
        RefreshMenuScrollView();
    }

    public void RefreshMenuMainWindow()
    {
        const int QuitText = 100310, FirstFunds = 907101;
        if (Guilds.getGuildInfo() is not { } guild || Guilds.getGuildMineInfo() is not { } own)
        {
            return;
        }
        var (left, title) = (GetTrans("left"), (GuildTitleType)own.job);
        RefreshGuildName(guild.name);
        Write(GetTrans(left, "grade"), "label0", guild.level);
        // The remaining figures need the level's row, so without it just the name and the level
        // are updated.
        if (LevelRow(guild.level) is not { } level)
        {
            return;
        }
        var isTop = IsTopLevel(guild.level);
        // The cap on funds is a base value from the constants plus what the treasury's row adds.
        var mostFunds = ConstantsData.GetIntValue(FirstFunds) + TreasuryRow?.addMaxFund;
        // The cast keeps the fraction: 50 of 200 gives 0.25, where whole numbers would give 0. At
        // the top level the bar is simply full.
        SetSlider(GetTrans(left, "progress_slider"), isTop ? 1 : guild.exp / (float)level.exp);
        Show(left, "progressbar", isTop || guild.exp > 0);
        Figure("exp", isTop ? TextData.GetText(TopLevelText) : $"{guild.exp}/{level.exp}");
        Figure("presidend", guild.leader_name);
        Figure("zdl", GetShowNumberLong(guild.fight, ShortFrom));
        Figure("rank", guild.rank);
        Figure("member", $"{guild.member_num}/{level.memberNum}");
        Figure("money", $"{guild.money}/{mostFunds}");
        RefreshText();
        // Editing is hidden from plain members, while renaming stays visible but grey for those
        // who are not the leader.
        SetActive("edit", title != GuildTitleType.Member);
        SetGray(GetTrans("rename"), title != GuildTitleType.Leader);
        // One button serves two deeds, and its label follows the right to disband: those who have
        // it see the disband text, others the quit text.
        Write(GetTrans("exit"), "label",
            TextData.GetText(Guilds.CheckTitleWithOperation(title, GuildOperatorType.Disband) ? (int)EnumText.ET_Guild308 : QuitText));
        SetActive("checkBtn", Rights.acceptMember == 1);
        Show(GetTrans("checkBtn"), "redPoint", Guilds.CheckApplyRedPoint());
        SetActive("setBtn", Rights.recruit == 1);
        SetActive("publishBtn", Rights.setNotice == 1);

        void Figure(string name, object text) => Write(GetTrans(left, name), "label", text);
    }

    public void RefreshGuildName(string name) => Write(GetTrans("left", "name"), "label", name);

    public void RefreshAnnounce(string? notice) => ShowText(Written(notice, GuildSys.NoNoticeText));

    public void RefreshEnounce(string? declaration) => ShowText(Written(declaration, NoDeclarationText));

    public void RefreshMainPageScrollView(bool isPushed)
    {
        if (m_curScrollView == GSVT_Log)
        {
            _hallMembers?.InitItemCount(Guilds.GetMyGuildMemberList().Count);
        }
    }

    /// <summary>
    /// On the member and approval lists this updates just the red point of the check button. The
    /// activity rows carry red points of their own and are therefore redrawn.
    /// </summary>
    public void RefreshMenuScrollView()
    {
        if (m_curScrollView is GSVT_Member or GSVT_Approval)
        {
            Show(GetTrans("checkBtn"), "redPoint", Guilds.CheckApplyRedPoint());
        }
        else if (m_curScrollView == GSVT_Activity)
        {
            _activities?.InitItemCount(m_datas.Count);
        }
    }

    public void RefreshLogWindow()
    {
        // The log can arrive after the window was closed or another tab chosen, and is then
        // ignored.
        if (m_open && m_curScrollView == GSVT_Log)
        {
            // Copies the log and counts the copy in one step, so the indexes given to
            // RefreshLogItem fit m_guildLogs even if the source changes.
            _log?.InitItemCount((m_guildLogs = [.. Guilds.m_data.m_guildLogs ?? []]).Count);
        }
    }

    protected override void PreCreateWindow()
    {
        base.PreCreateWindow();
        RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        var events = EventSys.Instance;
        // The drawing handlers go through IfOpen; ShowMembers does not, because it opens the
        // window itself.
        events.AddHandler(Event.UI_Msg_handleRedPointOfGongHui, () => IfOpen(RefreshMenuScrollView));
        events.AddHandler(Event.Guild_RefreshBuildings, () => IfOpen(initGuildBuildItem));
        events.AddHandler(Event.Guild_RenameGuild, name => IfOpen(() => RefreshGuildName(name ?? Guilds.GetGuildName())));
        events.AddHandler(Event.UI_Msg_OpenGuildMemberWindow, ShowMembers);
        // An order of 0 or less keeps an activity out of the list, and Hongbao is also left out in
        // a pre-publish version.
        m_datas = [.. Tables.All<ResGuildActivity>()
            .Where(row => row.order > 0 && !(row.ID == (int)GuildMenuType.Hongbao && Version.Instance.CheckIsPrePublish())).OrderBy(row => row.order)];
    }

    /// <summary>
    /// Chooses an action and a counting number by the node's name. A number of 0 is not counted,
    /// and a null action does nothing, yet its number still counts: a Martial_icon2 click refused
    /// by the access check is such a case. The tab buttons also store their index, so that closing
    /// counts the tab last chosen.
    /// </summary>
    public override void Click(Node obj)
    {
        const int RenameDeed = 101102;
        (var act, var point) = obj.Name switch
        {
            "mainPage" or "member" or "activity" or "build" => (() => ShowTab(m_selfOpenState = Array.IndexOf(m_menuBtns, obj.Name)), 0),
            "icon_rank" => (OnRankClicked, 1202200),
            "exit" => (m_onDisbandClicked, 1203500),
            "edit" => (isNoticeOrDeclear ? m_onAnnounceClicked : m_onEnnounceClicked, 0),
            "rename" => (static () => OpenRenameWindow(RenameDeed), 0),
            "setBtn" => (m_onSetClicked, 1203200),
            "publishBtn" => (m_onPublishClicked, 1203300),
            "refuseBtn" => (m_onRefuseClicked, 0),
            "allOK" => (m_onApprovalClicked, 0),
            "checkBtn" => (OnCheckClicked, 1203400),
            "btnExit" => (OnMemberClicked, 0),
            "icon_go" => (GoToTerritory, 1202101),
            "bg" or "closebtn" => (HandleClickBtnClose, 0),
            "upgradeBtn" => (static () => OpenWindow(TarvoWindowEnum.guildBuild_ui_window), 1205100),
            "Martial_icon" => (() => AskToDrill(obj), 1203103),
            "Martial_icon2" => (ResourceAccessLimitSys.Instance.CheckGeneralAccessAndTipIfNot(false) ? () => AskToDrill(obj) : null, 1203102),
            "SelTabLev" or "SelTabLev2" => (() => RefreshText(obj.Name == "SelTabLev"), 0),
            _ => ((Action?)(() => OnItemClicked(obj)), 0),
        };
        if (point != 0)
        {
            Count(point);
        }
        act?.Invoke();
        // Runs after the action for whatever node was clicked; a name that leads to no entry in
        // s_buildings has no effect.
        onBuildItemClicked(obj);
    }

    /// <summary>
    /// The place is tested first, then access and parade. The current task is dropped once these
    /// have passed, so a refused journey leaves it alone.
    /// </summary>
    private static void GoToTerritory()
    {
        if (!GuildSys.IsOnFreeGround())
        {
            ShowTips(EnumText.ET_NotFromThisPlace);
        }
        else if (ResourceAccessLimitSys.Instance.CheckAccessableAndTipIfNot() && !MarriageSys.Instance.CheckInParade(true))
        {
            TaskSys.Instance.SetCurrentTask(null);
            Guilds.GoToGuildLord(null, null, 0, "", false);
        }
    }

    private static void JumpBuildingItem(int building, int? parameter)
    {
        if (s_buildings.TryGetValue(building, out var way))
        {
            Count(way.Point);
            // The parameter is passed on to shop windows alone; the others open with null.
            OpenWindow(way.Window, way.State, way.Window == TarvoWindowEnum.guildBuild_shop_ui_window ? parameter : null);
        }
    }

    private static bool onBuildItemClicked(Node node)
    {
        var building = NumberAfter(m_StrMapZoneItem, node);
        JumpBuildingItem(building, null);
        return building >= 0;
    }

    /// <summary>
    /// The last two digits name the building, and the whole number is kept as the parameter: 1241
    /// leads to building 41 with 1241. Anything but an int is ignored and leaves no jump.
    /// </summary>
    private void TransParam(object? parameters)
    {
        if (parameters is int jump)
        {
            (guilBuildingParam, guildBuilding, boolJump) = (jump, jump % 100, true);
        }
    }

    private void ShowTab(int state)
    {
        RefreshMenuMainWindow();
        Action? show = state switch { 0 => OnLogClicked, 1 => OnMemberClicked, 2 => OnActivityClicked, 3 => OnBuildClicked, _ => null };
        show?.Invoke();
    }

    /// <summary>
    /// Shows the page paired with key and hides the other three. It also closes the approval page,
    /// which lies outside the tabs, so changing tabs always leaves it.
    /// </summary>
    private void SetBtns(string key, GuildScrollViewType list)
    {
        m_curScrollView = list;
        foreach (var (tab, page) in m_menuBtns.Zip(s_pages))
        {
            SetActive(page, tab == key);
        }
        SetActive("information", list == GSVT_Log);
        SetActive("announce", list == GSVT_Log);
        SetActive("check_window", false);
    }

    private void OnLogClicked()
    {
        // Must come before ViewLog, because RefreshLogWindow draws nothing until the current list
        // is GSVT_Log.
        SetBtns("mainPage", GSVT_Log);
        ViewLog();
        m_onMainPageClicked?.Invoke();
    }

    private void OnMemberClicked()
    {
        if (m_onMemberClicked != null)
        {
            Guilds.PullGuildMembers(null);
            SetBtns("member", GSVT_Member);
            m_onMemberClicked();
        }
    }

    private void OnActivityClicked()
    {
        if (m_onActivityClicked != null)
        {
            SetBtns("activity", GSVT_Activity);
            m_onActivityClicked();
        }
    }

    private void OnBuildClicked()
    {
        SetBtns("build", GSVT_Build);
        initGuildBuildItem();
        SetActive("upgradeBtn", Rights.upBuilding == 1);
    }

    /// <summary>
    /// The delegate is held in a local before closing, so the call still works if closing clears
    /// the field.
    /// </summary>
    private void OnRankClicked()
    {
        if (m_onRankClicked is { } show)
        {
            CloseSelf();
            show();
        }
    }

    private void RefreshText(bool? isNotice = null)
    {
        // Assigns and tests in one step. Null keeps the present choice, which lets the header
        // refresh without switching from declaration to notice.
        if (isNoticeOrDeclear = isNotice ?? isNoticeOrDeclear)
        {
            RefreshAnnounce(Guilds.getGuildInfo()?.notice);
        }
        else
        {
            RefreshEnounce(Guilds.getGuildInfo()?.declar);
        }
    }

    private void ShowText(string text)
    {
        SetLabelActive(GetTrans("notice"), text);
        SetSelectState();
    }

    private void SetSelectState()
    {
        ShowChosen(GetTrans("SelTabLev"), isNoticeOrDeclear);
        ShowChosen(GetTrans("SelTabLev2"), !isNoticeOrDeclear);
    }

    /// <summary>
    /// Draws the entries already known and asks for more if the log is not complete. The answer
    /// looks the window up again instead of using this instance, and finds nothing to do if there
    /// is none.
    /// </summary>
    private void ViewLog()
    {
        RefreshLogWindow();
        if (!Guilds.HasWholeLog)
        {
            Guilds.PullGuildLog(_ => Guilds.GetGuildMenuWindow()?.RefreshLogWindow());
        }
    }

    private void RefreshLogItem(Node row, int index)
    {
        row.Name = $"log_{index}";
        Write(row, "content", GuildSys.GetLogLine(m_guildLogs[index]));
        Write(row, "time", HandleGuildLogWindow.TimeText(m_guildLogs[index].time, false));
        Show(row, "bg", index % 2 == 0);
    }

    /// <summary>
    /// Finds a building's node by its id, fills it and renames it to the prefix plus the id. The
    /// new name is what onBuildItemClicked reads: Building41 leads to building 41.
    /// </summary>
    private void initGuildBuildItem()
    {
        foreach (var row in Guilds.GetGuildBuildList())
        {
            if (TryGetTrans($"guildBuild{row.ID}") is { } node)
            {
                SetActive(node, true);
                Write(node, "label", row.name);
                // The hall's level is the level of the guild; the other buildings have their own
                // data.
                Write(node, "lv", $"Lv.{(row.ID == Hall ? Guilds.GetMyGuildLevel() : WrapSys.GuildSys_GetMyGuildBuildData(row.ID).level)}");
                Write(node, "use", row.description);
                node.Name = m_StrMapZoneItem + row.ID;
            }
        }
    }

    private void ShowMembers() => OpenWindow(TarvoWindowEnum.guild_menu_ui_window, 1);
}
