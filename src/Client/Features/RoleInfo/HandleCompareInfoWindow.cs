namespace Client;

/// <summary>The player's power beside another hero's, block by block. It is opened with an <see cref="OtherRoleInfo"/> that holds the comparison.</summary>
public sealed class HandleCompareInfoWindow : WindowRoot
{
    private const int RowHeight = 50, Top = 242, Formation = 105, Elements = 118;
    private const float ModelScale = 0.8f;

    private readonly Dictionary<Node, MenuNode> m_menuTrans2NodeMap = [];
    private readonly List<MenuNode> m_menuNodeList = [];
    private readonly List<Node> m_subItemTransList = [];
    private OtherRoleInfo? m_otherRoleInfo;
    private TarvoScollView m_scrollView = null!;
    private TableLayout menuTable = null!;
    private Node scrollView = null!, menuItemPre = null!, subItemPre = null!;
    private bool m_isShowMenu;
    private Node? m_currentSelectMenu;

    /// <summary>Green for the stronger, red for the weaker.</summary>
    public static (string Mine, string Other) GetColorForFight(int myFight, int opponentFight) => myFight.CompareTo(opponentFight) switch
    {
        > 0 => (RoleInformatiomWindow.color_green, RoleInformatiomWindow.color_red),
        < 0 => (RoleInformatiomWindow.color_red, RoleInformatiomWindow.color_green),
        _ => ("", ""),
    };

    public static string? GetPhalanxName(int id) => PhalanxSys.Instance.GetPhalanxConfig(id)?.name;

    public static string? GetPhalanxSuitName(int id) => PhalanxSys.Instance.GetPhalanxSuitConfig(id)?.name;

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        InitCamera(open, hasScrollView: true, fullCoverage: false, sysWindow: false, -1);
        base.InitWindow(open, state, animated, parameters);
        OnWindowClose();
        if (open && (m_otherRoleInfo = parameters as OtherRoleInfo) != null)
        {
            Fold();
            (m_isShowMenu, m_currentSelectMenu) = (false, null);
            InitShowDataList();
            InitBasePlayerInfo();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn")
        {
            CloseSelf();
        }
        else if (NumberAfter("MenuItem_", obj) >= 0)
        {
            ClickMenuItem(obj);
        }
    }

    public void OnWindowClose()
    {
        m_otherRoleInfo = null;
        m_menuTrans2NodeMap.Clear();
        m_menuNodeList.Clear();
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (scrollView, menuItemPre, subItemPre) = (GetTrans("scrollView")!, GetTrans("menuItem")!, GetTrans("subItem")!);
        m_scrollView = new(scrollView, menuItemPre, new(700, RowHeight), ScrollViewDirection.SVD_Vertical, 1, InitMenuItem);
        menuTable = m_scrollView.GetParentTrans()!.GetOrAdd<TableLayout>();
    }

    /// <summary>What stands beside one hero's number; nothing if he has nothing of it.</summary>
    private static string Recommend(MenuNode part, List<string> words)
    {
        if (words is [] or ["0"])
        {
            return "";
        }
        var id = int.TryParse(words[0], out var number) ? number : 0;
        string?[] filling = (part.netData.rankviewID, part.netData.subID) switch
        {
            (Formation, 4) => [GetPhalanxName(id)],
            (Formation, 6) => [GetPhalanxSuitName(id)],
            _ => [.. words],
        };
        return filling[0] == null ? "" : TextData.GetText(part.subScoreCfg.data!.subrecommend, filling);
    }

    /// <summary>Lines without a row in the table are left out.</summary>
    private void InitShowDataList()
    {
        var hasElements = ConstantsData.GetValue(EnumConstants.EC_WeaponElements) == 1;
        var lines = (m_otherRoleInfo!.ArenaFightInfo?.constrastinfo ?? []).Where(entry => hasElements || entry.rankviewID != Elements)
            .Select(entry => new MenuNode(entry)).Where(node => node.subScoreCfg.data != null).ToList();
        m_menuNodeList.AddRange(lines.Where(node => node.netData.subID == 0).OrderBy(block => block.subScoreCfg.data!.priority));
        foreach (var part in lines.Where(node => node.netData.subID > 0).OrderBy(part => part.subScoreCfg.data!.subpriority))
        {
            m_menuNodeList.FindAll(block => block.netData.rankviewID == part.netData.rankviewID).ForEach(block => block.AddChild(part));
        }
        m_scrollView.GetScrollView(m_menuNodeList.Count, true);
        m_scrollView.GetParentTrans()!.LocalPosition = new(0, Top, 0);
        menuTable.Reposition();
    }

    private void InitMenuItem(Node trans, int keyIndex, int index)
    {
        var block = m_menuTrans2NodeMap[trans] = m_menuNodeList[index];
        var hasParts = block.getChildNodeList().Count > 0;
        (trans.Name, trans.SiblingIndex) = ($"MenuItem_{index}", index);
        SetLabel(trans, block.subScoreCfg.data!.text);
        SetActive(trans.Find("result"), block.netData.fight > block.netData.opponentfight);
        SetLabel(trans.Find("me"), block.netData.fight);
        SetLabel(trans.Find("he"), block.netData.opponentfight);
        SetMenuUnfold(trans, false);
        SetActive(trans.Find("ico"), hasParts);
    }

    private void SetMenuUnfold(Node? trans, bool isUnfold) => trans?.Find("ico")?.LocalAngles = new(0, 0, isUnfold ? 180 : 0);

    private void Fold()
    {
        m_subItemTransList.ForEach(row => row.OwnActive = false);
        SetMenuUnfold(m_currentSelectMenu, false);
    }

    private void ClickMenuItem(Node menuItem)
    {
        if (m_menuTrans2NodeMap.GetValueOrDefault(menuItem)?.getChildNodeList() is not [_, ..] parts)
        {
            return;
        }
        Fold();
        if (m_isShowMenu = menuItem != m_currentSelectMenu || !m_isShowMenu)
        {
            SetMenuUnfold(m_currentSelectMenu = menuItem, true);
            foreach (var (index, part) in parts.Index())
            {
                if (index == m_subItemTransList.Count)
                {
                    m_subItemTransList.Add(subItemPre.Copy(subItemPre.Parent));
                }
                var row = m_subItemTransList[index];
                row.SetParent(menuItem.Find("content"), false);
                (row.LocalPosition, row.LocalScale, row.OwnActive) = (new(0, -RowHeight * (index + 1), 0), Vector3.One, true);
                m_scrollView.SetDragCamera(row);
                InitSubItem(row, index, part);
            }
        }
        menuTable.Reposition();
        m_scrollView.GetScrollView()!.Press(false);
    }

    private void InitSubItem(Node mTrans, int index, MenuNode node)
    {
        var (mine, other) = GetColorForFight(node.netData.fight, node.netData.opponentfight);
        mTrans.Name = $"SubItem_{index}";
        SetLabel(mTrans, node.subScoreCfg.data!.subtext);
        SetLabel(GetTrans(mTrans, "me"), mine + node.netData.fight);
        SetLabel(GetTrans(mTrans, "he"), other + node.netData.opponentfight);
        SetLabel(GetTrans(mTrans, "label_l"), Recommend(node, node.netData.my_params));
        SetLabel(GetTrans(mTrans, "label_r"), Recommend(node, node.netData.opponent_params));
    }

    private void InitBasePlayerInfo()
    {
        if (m_otherRoleInfo is not { } other)
        {
            Log.Error("-------------->OtherRoleInfo param is null!!!");
            return;
        }
        var (own, his) = (CombatSys.Instance.GetNetCombatValue(), other.ArenaFightInfo?.fight ?? 0);
        SetActive(GetTrans("comparison1", "result"), his < own);
        SetActive(GetTrans("comparison1", "result1"), own < his);
        RrefreshMyPlayerInfo(own);
        RefreshOtherPlayerInfo(other, his);
    }

    private void ShowHero(string side, string name, int level, int power)
    {
        SetLabel(GetTrans($"name_{side}"), name);
        SetLabel(GetTrans($"name_{side}", "lv"), $"Lv.{level}");
        SetLabel(GetTrans("comparison1", side), power);
    }

    private void RrefreshMyPlayerInfo(int power)
    {
        var equipment = EquipSys.Instance;
        ShowHero("me", CAccMgr.Instance.Name, CAccMgr.Instance.Level, power);
        InitPlayerAndWingModel(
            -1, -1, -1, GetTrans("myPlayerroot", "myPlayerControl"), RessStorgeType.RST_Never, equipment.GetSelfEquipSuitBuffItem(null), false, 0, ModelScale,
            equipment.GetEquipedMainWeaponStar(), PackSys.Instance.GetCurHaloName());
    }

    private void RefreshOtherPlayerInfo(OtherRoleInfo other, int power)
    {
        ScenePlayerData looks = other.ArenaUserInfo is { } user ? new(user) : new();
        ShowHero("he", other.BasicInfo?.name ?? "", other.BasicInfo?.level ?? 0, power);
        InitPlayerAndWingModel(
            looks, GetTrans("othersPlayerroot", "othersPlayerControl"), RessStorgeType.RST_Never, EquipSys.Instance.GetSuitBuff(looks.m_minstar, 0), false,
            1, ModelScale,
            RankSys.Instance.getHaloEffect(other.DetailInfo?.fuwenInfo));
    }
}
