/*
 * Lets a player browse teams by target, join one, be matched with one or found a new one. A target
 * number is its type times TargetsOfType plus its index, both counted from 1; InitWindow splits it
 * into a heading and an item of the menu. From then on the menu's selection holds the chosen
 * target: a click moves it, and Refresh asks for that target's teams and lets InitTeamList draw
 * the answer. The grouped target lists are static and also serve the settings window, so
 * InitTeamCreateData must run before a menu is filled.
 */
namespace Client;

/// <summary>The hall, where a player without a team finds one or founds one. Its state is a target.</summary>
public sealed class HandleTeamMainWindow : TeamWindow
{
    /// <summary>
    /// Shared with the settings window, which shows it when the player is below the lowest level of
    /// his plan.
    /// </summary>
    public const int TooLowText = 1600010;

    private const int OwnAccord = 1;

    /// <summary>How many targets stand under each heading, and which.</summary>
    public static readonly List<int> m_countList = [];
    /// <summary>
    /// Keyed by the heading's position in m_countList, not by the type. The two are filled in step,
    /// so key n holds m_countList[n] IDs.
    /// </summary>
    public static readonly Dictionary<int, List<TeamCreateID>> m_ids = [];

    private readonly Vector2 m_teamRect = new(663, 80), m_targetSize = new(232, 64), m_typetSize = new(232, 60);
    private TarvoLimitScrollView? m_teamScrollView;
    private MenuScrollView? m_targetScollView;

    /// <summary>The type of the target that it was opened with, less one.</summary>
    private int m_targetType;

    /// <summary>
    /// Read from the menu at each use, so InitTargetList must have run first, and it cannot be read
    /// after OnDestroyed.
    /// </summary>
    private int m_targetIndex => TargetOf(m_targetScollView!);

    public static void InitTeamCreateData()
    {
        // Filled lists are kept for good; as long as no target was found, each call tries again.
        if (m_countList.Count > 0)
        {
            return;
        }
        int? type = null;
        foreach (var id in Teams.TeamIDList)
        {
            // A heading begins wherever the type differs from that of the ID before, so IDs of one
            // type have to be adjacent in TeamIDList. Types 1, 1, 2 give the counts 2 and 1, with
            // the IDs under keys 0 and 1.
            if (id.type != type)
            {
                (type, m_ids[m_countList.Count]) = (id.type, []);
                // The key above was taken from the count before this entry is added, so key and
                // position agree.
                m_countList.Add(0);
            }
            m_countList[^1]++;
            m_ids[m_countList.Count - 1].Add(id);
        }
    }

    /// <summary>A menu of all targets in a window that has the nodes for one.</summary>
    public static MenuScrollView MakeTargetMenu(WindowRoot window, Vector2 headingSize, Vector2 itemSize)
    {
        var (heading, item) = (window.GetTrans("target_type")!, window.GetTrans("target_index")!);
        // Both nodes serve only as templates for the menu's rows, so they are switched off
        // themselves.
        heading.OwnActive = item.OwnActive = false;
        MenuScrollView menu = new(window.GetTrans("target_scroll_view")!, heading, headingSize, item, itemSize, ScrollViewDirection.SVD_Vertical);
        // InitMenu has to ask the menu which heading is open, so the handlers are attached once
        // the menu exists.
        menu.InitCall((node, group) => InitMenu(node, group, menu), null, null, InitTargetItem, InitTargetSelect, InitTargetUnSelect);
        return menu;
    }

    /// <summary>The target that is chosen in such a menu.</summary>
    public static int TargetOf(MenuScrollView menu) => RowAt(menu.MenuIndex, menu.ItemIndex) is { } row ? Teams.GetInstIDByTeamCreateID(row.ID) : 0;

    /// <summary>The row of a target, or of the first for one that names none.</summary>
    public static ResTeamCreate? RowOrFirst(int target) => TableLoader.Instance.Find<ResTeamCreate>(
        new TeamCreateID { type = Math.Max(target / TeamSys.TargetsOfType, 1), index = Math.Max(target % TeamSys.TargetsOfType, 1) });

    public static void InitMenu(Node node, int group, MenuScrollView menu)
    {
        // TabChange, here and in the settings window, reads the group back from this name, so the
        // prefix must stay the same in all of them.
        node.Name = $"menu_{group}";
        if (RowAt(group, 0) is not { } row)
        {
            return;
        }
        var (isOpen, count) = (group == menu.MenuIndex, m_ids[group].Count);
        ShowKind(node, isHeading: true);
        // An open heading with several targets turns its symbol to 0. One with a single target
        // keeps it at 90 and lights up its select node instead.
        TarvoUITools.GetTrans(node, "symbol")?.LocalAngles = new(0, 0, isOpen && count > 1 ? 0 : 90);
        TarvoUITools.SetActive(TarvoUITools.GetTrans(node, "select"), isOpen && count == 1);
        SetLabel(TarvoUITools.GetTrans(node, "targetType_name"), row.typename);
    }

    public static void InitTargetItem(Node node, int group, int index)
    {
        // Holds only the place under the heading. The heading itself is the menu's MenuIndex, so
        // SelectTarget applies the number to the open one.
        node.Name = $"item_{index}";
        if (RowAt(group, index) is { } row)
        {
            ShowKind(node, isHeading: false);
            TarvoUITools.SetLabel(TarvoUITools.GetTrans(node, "label_title"), row.name);
            TarvoUITools.SetLabel(TarvoUITools.GetTrans(node, "label_select"), row.name);
        }
    }

    public static void InitTargetSelect(Node node, int group, int index) => ShowChosen(node, true);

    public static void InitTargetUnSelect(Node node, int group, int index) => ShowChosen(node, false);

    /// <param name="type">Counted from 0.</param>
    public int GetTabIndexByType(int type) => m_ids.FirstOrDefault(group => group.Value is [var first, ..] && first.type == type + 1).Key;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: true, fullCoverage: true, sysWindow: false, -1);
        // State 0 names no target and becomes type 1, index 1. The divisions below yield both
        // parts counted from 0: if TargetsOfType were 100, state 203 would give type 1 and index
        // 2.
        state = state == 0 ? TeamSys.TargetsOfType + 1 : state;
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        Count(2800001);
        BlurBehind();
        m_targetType = (state / TeamSys.TargetsOfType) - 1;
        var index = (state % TeamSys.TargetsOfType) - 1;
        // The menu has to exist and stand on the target before Refresh reads m_targetIndex from
        // it.
        InitTargetList(m_targetType, true, index, false);
        // A list that is already there is drawn at once, otherwise the details wait for the
        // answer. In both cases Refresh then asks for the list of the chosen target.
        if (Teams.TeamList != null)
        {
            InitWindowDetail(index);
        }
        else
        {
            Teams.HandleRefreshRoomList(state, () => InitWindowDetail(index));
        }
        Refresh();
    }

    public override void Click(Node obj)
    {
        // A button whose check refuses falls to the default case, where its name fits neither
        // prefix and nothing happens.
        switch (obj.Name)
        {
            case "btn_create" when MapTeamOptionRule.Instance.CheckTeamCreate(null):
                Count(2800002);
                CreateTeam(m_targetIndex);
                break;
            case "btn_autoJoint" when MapTeamOptionRule.Instance.CheckTeamMatch(null):
                Count(2802200);
                AutoJoint();
                break;
            case "btn_refresh":
                Count(2802300);
                Refresh();
                break;
            case "btn_join" when MapTeamOptionRule.Instance.CheckTeamJoin(null):
                Count(2801101);
                // While isDongkuWait holds, the player is asked first, and the row is looked up
                // only when he has agreed.
                if (MapMgr.Instance.isDongkuWait())
                {
                    HandleErrorWindow.Ask(TextData.GetText(EnumText.ET_LeaveCaveForTeam), () => JointTeam(obj));
                }
                else
                {
                    JointTeam(obj);
                }
                break;
            case "btn_close":
                Count(2800002);
                break;
            default:
                TabChange(obj);
                SelectTarget(obj);
                break;
        }
    }

    /// <summary>
    /// Forgets the views, so that InitTargetList and InitTeamList build new ones instead of using
    /// some whose nodes are destroyed.
    /// </summary>
    protected override void OnDestroyed()
    {
        (m_teamScrollView, m_targetScollView) = (null, null);
        base.OnDestroyed();
    }

    /// <summary>
    /// A heading that is not in m_ids gives null, which leaves a node undrawn and makes TargetOf
    /// return 0.
    /// </summary>
    private static ResTeamCreate? RowAt(int group, int index) =>
        m_ids.GetValueOrDefault(group)?.ElementAtOrDefault(index) is { } id ? TableLoader.Instance.Find<ResTeamCreate>(id) : null;

    /// <summary>For templates that hold both looks.</summary>
    private static void ShowKind(Node node, bool isHeading)
    {
        TarvoUITools.SetActive(node.Find("target_type"), isHeading);
        TarvoUITools.SetActive(node.Find("target_index"), !isHeading);
    }

    /// <summary>
    /// The node named unSelect is on for the chosen item, and the plain title for the others.
    /// </summary>
    private static void ShowChosen(Node node, bool isChosen)
    {
        TarvoUITools.SetActive(TarvoUITools.GetTrans(node, "unSelect"), isChosen);
        TarvoUITools.SetActive(TarvoUITools.GetTrans(node, "label_title"), !isChosen);
    }

    private void InitTargetList(int targetType, bool isResetCamera, int index1, bool isSwitchTab)
    {
        m_targetScollView ??= MakeTargetMenu(this, m_targetSize, m_typetSize);
        InitTeamCreateData();
        m_targetScollView.InitList(m_countList);
        // ClickIndex wants a heading's number. A clicked tab already is one, while a type has to
        // be looked up, as types may have gaps: with types 1 and 3, type 2 counted from 0 is
        // heading 1. An unknown type ends at heading 0.
        m_targetScollView.ClickIndex(isSwitchTab ? targetType : GetTabIndexByType(targetType), isResetCamera);
        m_targetScollView.ItemIndex = index1;
    }

    private void InitWindowDetail(int index)
    {
        // This is also the callback of a list request, and the window may have been closed before
        // the answer.
        if (m_open)
        {
            InitTargetList(m_targetType, true, index, false);
            InitTeamList();
            InitOtherInfo();
        }
    }

    private void InitTeamList()
    {
        if (!m_open)
        {
            return;
        }
        if (m_teamScrollView == null)
        {
            var root = GetTrans("team_scroll_view")!;
            m_teamScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_teamScrollView.Init(root, GetTrans("item_root", "share_item")!, InitTeamItem, null, null, m_teamRect, new(1, 5),
                LimitScrollViewDirection.SVD_Vertical);
        }
        // A list that has not come yet counts as no teams.
        var count = Teams.TeamList?.list.Count ?? 0;
        m_teamScrollView.ShowCells(count, m_targetIndex);
        SetActive("txt_no_team", count == 0);
    }

    private void InitTeamItem(Node row, int index)
    {
        const int LevelsText = 1600022;
        // JointTeam finds the team by this number. It is set before the check, so a row that stays
        // undrawn still has its own index.
        row.Name = $"{index}";
        if (Teams.TeamList?.list.ElementAtOrDefault(index) is not { leader: { } leader } team)
        {
            return;
        }
        SetSprite(GetTrans(row, "ico"), GetHeadByAvatar(leader.avatar, false));
        SetLabel(GetTrans(row, "label_level"), leader.level);
        SetLabel(GetTrans(row, "label_title"), TextMarkup.Defuse(leader.name));
        // Here label_zdl shows the name of the team's target, and dongtai below shows its range of
        // levels.
        SetLabel(GetTrans(row, "label_zdl"), Teams.GetTargetName(team.instID));
        SetLabel(GetTrans(row, "label_member_num"), $"{team.memberNum}/{Teams.MaxTeamMemeberCount}");
        SetLabel(GetTrans(row, "dongtai"), TextData.GetText(LevelsText, $"{team.minLv}", $"{team.maxLv}"));
        SetActive(TryGetTrans(row, "kuafu"), false);
    }

    private void InitOtherInfo()
    {
        SetLabel(GetTrans("target_name"), TextData.GetText(TargetText, Teams.GetTargetName(m_targetIndex)));
        SetActive(TryGetTrans("right", "dongtai4"), false);
        SetActive(TryGetTrans("right", "dongtai5"), false);
    }

    private void Refresh()
    {
        if (m_open)
        {
            // The target's name changes at once; the rows stay as they are until the answer calls
            // InitTeamList.
            InitOtherInfo();
            Teams.HandleRefreshRoomList(m_targetIndex, InitTeamList);
        }
    }

    private void CreateTeam(int target)
    {
        if (Teams.HasTeam())
        {
            ShowTips(TeamSys.HasTeamText);
        }
        else if (RowOrFirst(target) is { } row)
        {
            // The target's level is both the player's hurdle and the new team's lowest level. With
            // level 30, a player of level 29 gets only the tip.
            if (CAccMgr.Instance.Level < row.level)
            {
                ShowLevelTips(TooLowText, row.level);
                return;
            }
            Teams.HandleCreateTeam(new() { minLv = row.level, maxLv = ConstantsData.GetIntValue(EnumConstants.EC_RoleMaxLv), instID = target }, () =>
            {
                CloseSelf();
                Teams.OpenTeamWindow(target);
            });
        }
    }

    private void AutoJoint()
    {
        const int LevelText = 5192, FoundOneText = 10000004;
        // The answer may come, and be replied to, when this window is gone.
        var target = m_targetIndex;
        // A target without a row has no level to check and goes straight to the request.
        if (Teams.GetTeamCreateByInstID(target) is { level: var needed } && CAccMgr.Instance.Level < needed)
        {
            ShowLevelTips(LevelText, needed);
            return;
        }
        // The 0 stands where JointTeam sends a team's ID, so this request names a target but no
        // team.
        Teams.HandleJoinToTeam(0, target, OwnAccord, ShowTeam, () => HandleErrorWindow.Ask(TextData.GetText(FoundOneText), () => CreateTeam(target)));
    }

    private void JointTeam(Node button)
    {
        const int MatchingText = 1600680;
        // The button's parent is the row, and its whole name is the index, hence the empty prefix.
        // An index past the end of the present list does nothing.
        if (NumberAfter("", button.Parent) is not (>= 0 and var index) || Teams.TeamList?.list.ElementAtOrDefault(index) is not { } team)
        {
            return;
        }
        if (TeamSys.IsMatching3v3)
        {
            ShowTips(MatchingText);
            return;
        }
        Teams.HandleJoinToTeam(team.teamID, m_targetIndex, OwnAccord, ShowTeam, Refresh);
    }

    private void ShowTeam()
    {
        CloseSelf();
        OpenWindow(TarvoWindowEnum.newteam_teaminfo_ui_window, 1);
    }

    private void TabChange(Node clicked)
    {
        if (NumberAfter("menu_", clicked) is >= 0 and var group)
        {
            // The number from the name is already a heading, which the last argument tells. The
            // choice starts at its first target.
            InitTargetList(group, false, 0, true);
            Refresh();
        }
    }

    private void SelectTarget(Node clicked)
    {
        if (NumberAfter("item_", clicked) is >= 0 and var index)
        {
            m_targetScollView!.ItemIndex = index;
            Refresh();
        }
    }
}
