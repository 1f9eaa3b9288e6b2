/*
 * Ties two scroll lists together. Opened asks CMoneyNotEnoughSys for the groups if the player's
 * level has changed, builds the buttons on the left and calls Choose, which marks one button and
 * fills the list on the right. An entry's position is written into its node name, and Click reads
 * it back through IndexOf to find the group or the way that was meant. Both scroll views come from
 * CreateWindow, so that has to run before Opened.
 */
namespace Client;

/// <summary>Where to get each resource: the resources on the left, the ways to the chosen one on the right.</summary>
public sealed class HandleResourceGuideWindow : WindowRoot
{
    /// <summary>
    /// These serve both as the names of the item assets and as the endings of the entries' node
    /// names, so Click can tell a group button by its name.
    /// </summary>
    private const string GroupName = "resource_btn", WayName = "strongItem";

    private static readonly Vector2 m_btnGroupScrollScale = new(202, 74), m_itemScrollScale = new(760, 96);

    private TarvoScollView m_btnGroupScrollview = null!;
    private TarvoScollView m_itemScrollView = null!;
    private Dictionary<int, List<Currencyguide>> sys_dic = [];
    private List<Currencyguide> item_info = [];
    private List<Node> _groups = [];
    /// <summary>
    /// A key of sys_dic, whose keys must run from 0 to Count - 1 because the buttons are matched to
    /// it by position. Opened chooses it again, so a kept window comes back with the same group.
    /// </summary>
    private int m_selectedIndex;

    /// <summary>The level that the groups were chosen for.</summary>
    private int m_level;

    protected override bool IsFullCoverage => true;

    public void CloseWindow() => CloseSelf();

    protected override void Opened(int state)
    {
        const DataEyeEvent_click Opened = (DataEyeEvent_click)3305201;
        DataEyeSys.Instance.onEventClick(Opened);
        // The groups are loaded again only when the level differs from the one they were chosen
        // for; otherwise the earlier dictionary is used.
        if (m_level != CAccMgr.Instance.Level)
        {
            (m_level, sys_dic) = (CAccMgr.Instance.Level, CMoneyNotEnoughSys.Instance.GetResourceDic());
        }
        _groups = m_btnGroupScrollview.GetScrollView(sys_dic.Count, true);
        foreach (var (i, button) in _groups.Index())
        {
            button.Name = $"{i}_{GroupName}";
            SetSprite(GetTrans(button, "icon"), sys_dic[i][0].icon);
            SetLabel(GetTrans(button, "name"), sys_dic[i][0].title);
        }
        Choose(m_selectedIndex);
    }

    public override void Click(Node obj)
    {
        const DataEyeEvent_click Closed = (DataEyeEvent_click)3305202, WentAhead = (DataEyeEvent_click)3305203;
        switch (obj.Name)
        {
            case "btn_close":
                DataEyeSys.Instance.onEventClick(Closed);
                CloseWindow();
                break;
            case "zhanli":
                CloseSelf(animated: false);
                CMoneyNotEnoughSys.Instance.SetStrongWindowState(1);
                OpenWindow(TarvoWindowEnum.newzdl_ui_window, 1);
                break;
            case "btn_goahead":
                DataEyeSys.Instance.onEventClick(WentAhead);
                // The clicked node is the button inside an entry. The index stands in the name of
                // its parent, as Choose wrote it.
                var way = item_info[IndexOf(obj.Parent!)];
                OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(way.openLevelID, way.jumpOtherWin);
                break;
            // The name is tested first, so IndexOf parses only names that hold the group's ending.
            // A click on the group already chosen does nothing.
            case var name when name.Contains(GroupName) && IndexOf(obj) != m_selectedIndex:
                Choose(IndexOf(obj));
                break;
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_btnGroupScrollview = new(GetTrans("left", "BtnScrollView"), Template(GroupName), m_btnGroupScrollScale, ScrollViewDirection.SVD_Vertical);
        m_itemScrollView = new(GetTrans("right", "ItemScrollView"), Template(WayName), m_itemScrollScale, ScrollViewDirection.SVD_Vertical);
    }

    private static Node Template(string name) => (Node)ResourceMgr.InitAsset(RessType.RT_UIItem, name, RessStorgeType.RST_Never)!;

    /// <summary>
    /// Reads the part before the first underscore: "2_resource_btn" gives 2, although the ending
    /// has an underscore too. A name that doesn't start with a number makes int.Parse throw.
    /// </summary>
    private static int IndexOf(Node entry) => int.Parse(entry.Name.Split('_')[0]);

    private void Choose(int group)
    {
        m_selectedIndex = group;
        foreach (var (i, button) in _groups.Index())
        {
            SetActive(GetTrans(button, "selected"), i == group);
            SetActive(GetTrans(button, "unSelected"), i != group);
        }
        // A group without an entry in the dictionary gives an empty list, so the right side is
        // laid out with no ways instead of failing.
        item_info = sys_dic.GetValueOrDefault(group) ?? [];
        foreach (var (i, entry) in m_itemScrollView.GetScrollView(item_info.Count, true).Index())
        {
            var way = item_info[i];
            // An openLevelID of 0 means that no level is asked for. With opensAt 30, a player of
            // level 29 gets the grey button and the tip, and one of level 30 gets neither.
            var opensAt = way.openLevelID == 0 ? 0 : OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(way.openLevelID);
            entry.Name = $"{i}_{WayName}";
            SetSprite(GetTrans(entry, "ico"), way.itemicon);
            SetLabel(GetTrans(entry, "title"), way.text);
            SetLabel(GetTrans(entry, "describe"), way.describe);
            SetGray(GetTrans(entry, "btn_goahead"), m_level < opensAt);
            SetLabelActive(GetTrans(entry, "tips"), m_level < opensAt ? TextData.GetText(EnumText.ET_FromLevelOf, $"{opensAt}") : null);
        }
    }
}
