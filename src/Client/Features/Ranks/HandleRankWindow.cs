/*
 * Runs the ranking window from opening to closing and turns clicks into new lists. InitWindow
 * takes the list that RankSys left in UITempDataPool, and InitWindowDetail then builds the menu
 * entries before the views that read them. Click works from node names, so the names given to menu
 * buttons and rows are part of the control flow. A menu click changes m_curRankType and calls
 * ShowCurrentList, which fetches through RankSys and redraws if that kind is still current. The
 * handlers share m_curRankType, the two answers rank_rsp and m_allHostData, and
 * selectedRankNumber.
 */
using static tarvo.RankEnum;

namespace Client;

/// <summary>The rankings: their kinds at the left, the list in the middle, and the chosen hero or pet at the right.</summary>
public sealed partial class HandleRankWindow : WindowRoot
{
    /// <summary>
    /// Second argument of InitRankListView: it tells the list of one kind from the list of all
    /// hosts.
    /// </summary>
    private const int NormalList = 1, AllHostsList = -1;
    /// <summary>
    /// Fragments that Click looks for inside a node's name, since those names also carry numbers.
    /// </summary>
    private const string Step = "step", RowMark = "rankItem1", NameLabel = "label_name";

    private static readonly Vector2 m_rankScrollScale = new(472, 61);
    /// <summary>
    /// Static, so it outlives a single window object; each opening sets it anew from the state.
    /// </summary>
    private static RankEnum m_curRankType;

    private SCRankShowInfoRsp? rank_rsp;
    private SCLimitRankShowInfoRsp? m_allHostData;
    private bool m_showAll;
    /// <summary>
    /// Index from 0 of the chosen row, not its rank from 1.
    /// </summary>
    private int selectedRankNumber;
    /// <summary>
    /// The order of this list is the order of the menu; m_rankDic holds the same entries by kind.
    /// </summary>
    private List<RankData> m_randDatas = [];
    private Dictionary<RankEnum, RankData> m_rankDic = [];
    private TarvoLimitScrollView? m_rankScrollView;
    private TarvoScollView? btnScrollView;
    private Node? m_rankScrollItem, btnScrollViewTrans, btnItemTrans, m_characterRootTrans, m_petRootTrans;
    private Vector4 m_originalBounds;

    /// <summary>What of the list was put away when the window closed.</summary>
    private List<Node> _putAway = [];

    private static bool IsOfPets => m_curRankType == TYPE_FIGHT_PER_PET;

    private Panel ListPanel => GetTrans("rankItemScrollView")!.Get<Panel>()!;

    public override void InitWindow(bool open, int state)
    {
        const int TowerState = 9;
        InitCamera(open, true, true, true, -1);
        base.InitWindow(open, state);
        if (!open)
        {
            // Only children that are visible now are noted, so the next opening revives just
            // those. They are added to the list rather than replacing it, because an opening that
            // found no data leaves earlier ones waiting there.
            _putAway.AddRange(ListPanel.Node.Children.Where(child => child.OwnActive));
            _putAway.ForEach(child => child.SetActive(false));
            SetActive(GetTrans(m_characterRootTrans, "PlayerControl"), false);
            return;
        }
        // States 0 and 9 have fixed meanings; any other state is the number of the kind itself, as
        // RankSys passes it.
        m_curRankType = state switch { 0 => TYPE_FIGHT, TowerState => TYPE_CLIMBTOWER, _ => (RankEnum)state };
        // Without a list there is nothing to draw, so the window closes before it touches the
        // put-away nodes or the menu.
        if ((rank_rsp = UITempDataPool.GetData(EnumUITempData.ETD_RankData) as SCRankShowInfoRsp) == null)
        {
            CloseSelf();
            return;
        }
        _putAway.ForEach(child => child.SetActive(true));
        (_putAway, selectedRankNumber) = ([], 0);
        SetActive("PlayerRenderTexture", false);
        InitWindowDetail();
        TryGetTrans("bg_blk")?.GetOrAdd<BlurBackgroundRender>();
        SetNameAndVipInfo();
    }

    public void InitWindowDetail()
    {
        // Has to come first: DelayShowWindow looks up the title in m_rankDic, and SetUIElement
        // counts m_randDatas.
        InitCatBtnGroup();
        DelayShowWindow();
        InitCameralayer();
        SetUIElement();
    }

    public void InitCatBtnGroup()
    {
        const int MysterySwitch = 1053, TrialSwitch = 1201;
        // Each entry gives the text of the title, the text of the button and the kind. A new
        // server's race has a single entry, for the kind it was opened with.
        m_randDatas = RankSys.Instance.ShowNewZoneRank ? [GetNewZoneTabRankData(m_curRankType)] :
        [
            new(1211, 1251, TYPE_LEVEL), new(1204, 1252, TYPE_FIGHT), new(1210, 1253, TYPE_ARENA), new(1238, 1254, TYPE_ACROSS_PVP_3V3),
            new(1239, 1255, TYPE_ACROSS_PVP_1V1), new(1240, 1256, TYPE_CHARM), new(1241, 1257, TYPE_GUOGUANZHANJIANG), new(1244, 1258, TYPE_QIANRENZHAN),
            new(1245, 1259, TYPE_CLIMBTOWER), new(1263, 1263, TYPE_FIGHT_PER_PET), new(2630527, 1270, TYPE_MYSTERY), new(6253012, 6253012, TYPE_TRIAL),
        ];
        // The pattern covers both kinds, so each of them stays only while its own switch is on.
        // The single entry of a new server's race is exempt.
        m_randDatas.RemoveAll(entry => !RankSys.Instance.ShowNewZoneRank && entry.rankEnum is TYPE_MYSTERY or TYPE_TRIAL
            && !ConstantsData.CheckFunctionIsOn(entry.rankEnum == TYPE_MYSTERY ? MysterySwitch : TrialSwitch));
        // A kind may stand in the menu only once, as a duplicate key would throw here.
        m_rankDic = m_randDatas.ToDictionary(entry => entry.rankEnum);
    }

    /// <summary>A kind that has no title of its own takes the window's.</summary>
    public RankData GetNewZoneTabRankData(RankEnum kind)
    {
        var text = kind switch
        {
            TYPE_LEVEL => 2630501,
            TYPE_FIGHT => 2630506,
            TYPE_TOTAL_PAY => 2630503,
            TYPE_EQUIPMENT_FIGHT => 2630502,
            TYPE_PET_FIGHT => 2630504,
            TYPE_FUWEN_FIGHT => 2630505,
            TYPE_WING_FIGHT => 2630521,
            TYPE_CARD_FIGHT => 2630525,
            TYPE_TRIAL => 6253012,
            TYPE_ANCHOR_GIFT => 4036600,
            _ => 1201,
        };
        // One text serves as both the title and the button.
        return new(text, text, kind);
    }

    public void DelayShowWindow()
    {
        InitRankListView(m_curRankType, NormalList);
        // A kind can be opened without being in the menu; TYPE_WING_FIGHT, for one, then gets its
        // title from text 2630521.
        SetLabel(GetTrans("sec_label1"), (m_rankDic.GetValueOrDefault(m_curRankType) ?? GetNewZoneTabRankData(m_curRankType)).name);
        SetActive(GetTrans(m_characterRootTrans, "icons"), true);
        Array.ForEach(["btnAddFriend", "btnWatch", "btnChallange", "btnChat", "btnSendFlower"], button => SetActive(button, false));
    }

    /// <summary>Sets the cameras up that a template may bring.</summary>
    public void InitCameralayer()
    {
        // The background camera draws only the layer of this window: layer 5 gives the mask 32.
        TryGetTrans(TryGetTrans("background_ui_root"), "bgCamera")?.Get<Camera>()?.LayerMask = 1 << Node.Layer;
        TryGetTrans("heroCamera")?.Get<Camera>()?.Clear = CameraClear.Depth;
    }

    public void SetUIElement()
    {
        // Built on the first opening and kept; later openings only give it the new count, and
        // InitMenuItem fills each button.
        btnScrollView ??= new(btnScrollViewTrans, btnItemTrans!, new(182, 64), ScrollViewDirection.SVD_Vertical, 1, InitMenuItem);
        DescribePets();
        btnScrollView.GetScrollView(m_randDatas.Count);
        btnScrollView.SetLookPosition(GetLookPostion());
    }

    /// <summary>
    /// The mystery entry stands near the end of the full menu, so the view starts 134 further
    /// along; other kinds start at the origin.
    /// </summary>
    public Vector3 GetLookPostion() => m_curRankType == TYPE_MYSTERY ? new(0, 134, 0) : default;

    public void InitMenuItem(Node item, int keyindex, int index)
    {
        // Click reads this number back: index 0 becomes step1, and HandleBtnGroupClick subtracts
        // the 1 again.
        item.Name = Step + (index + 1);
        SetLabel(GetTrans(item, "lab_name"), m_randDatas[index].menu);
        SetActive(GetTrans(item, "select"), m_randDatas[index].rankEnum == m_curRankType);
    }

    /// <param name="selectedIndex">From 1 on.</param>
    public void RefreshRankMenuSelected(int selectedIndex)
    {
        for (var number = 1; number <= m_randDatas.Count; number++)
        {
            // Buttons are found by name, and one that is not there is passed over.
            btnScrollViewTrans?.FindDeep(Step + number)?.Find("select")?.SetActive(number == selectedIndex);
        }
    }

    /// <param name="btnIndex">From 1 on.</param>
    public void HandleBtnGroupClick(int btnIndex)
    {
        // A number outside the menu, such as 0, yields null and the click does nothing.
        if (m_randDatas.ElementAtOrDefault(btnIndex - 1) is { } entry)
        {
            // Set before the calls below, since DescribePets and ShowCurrentList both go by the
            // current kind.
            m_curRankType = entry.rankEnum;
            DescribePets();
            SetLabel(GetTrans("sec_label1"), entry.name);
            RefreshRankMenuSelected(btnIndex);
            ShowCurrentList();
        }
    }

    public void HandleHostLoveAll() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_LIMIT_RANK_SHOWINFO, RankSys.FirstPageOf(1), reply =>
    {
        // The answer counts only while the window is open and still on the anchor list; otherwise
        // it would overwrite the list of another kind.
        if (reply.body?.limitRankShowInfoRsp is { } hosts && m_open && m_curRankType == TYPE_ANCHOR_GIFT)
        {
            HandleHostAllRank(hosts);
            ChooseToggle(true);
        }
    });

    public void HandleHostAllRank(SCLimitRankShowInfoRsp data)
    {
        // Kept because SelectDefaultPlayer later reads the clicked row from it when all hosts are
        // shown.
        m_allHostData = data;
        InitRankListView(TYPE_ANCHOR_GIFT, AllHostsList);
    }

    public override void Click(Node obj)
    {
        const int ClosedPacket = 3200002;
        // Buttons inside a row sit two levels below it, and the row's name holds the role id.
        var row = obj.Parent?.Parent;
        // A name containing one of the fragments is reduced to that fragment, so step3 is handled
        // as step; other names must match a case in full.
        switch (Array.Find([Step, RowMark, NameLabel], obj.Name.Contains) ?? obj.Name)
        {
            case Step when int.TryParse(obj.Name[Step.Length..], out var number):
                HandleBtnGroupClick(number);
                break;
            // In a row named like 4_10023_rankItem1 the index is 4. The row already chosen is
            // skipped, which saves a request and a redraw.
            case RowMark when NumberIn(obj, 0) is { } index && index != selectedRankNumber:
                Select((int)index, obj);
                break;
            case "backBtn":
                CloseSelf();
                break;
            case "btn_close":
                // The kind is folded into the number: kind 5 gives 3205002.
                GameAnalyzeSys.Instance.AddDataPacket(((int)m_curRankType * 1000) + ClosedPacket);
                CloseSelf();
                break;
            case "btn_cur":
                ShowCurrentList();
                break;
            case "btn_all":
                HandleHostLoveAll();
                break;
            // Has to stand before the plain case for the same label, which would otherwise take
            // the clicks on pets as well.
            case NameLabel when IsOfPets:
                selectPetDetail(obj);
                break;
            case NameLabel:
            case "label_level" when IsOfPets:
                ShowCardOf(obj);
                break;
            case "chakan" when NumberIn(row, 1) is { } rid:
                showRoleInfo(rid, (int)m_curRankType);
                break;
            case "btnAddFriend":
                HandleAddFriend();
                break;
            case "btnChat":
                HandleBtnChat();
                break;
            case "btnSendFlower":
                HandleBtnSendFlower();
                break;
            case "btnBlock":
                HandleBtnBlock();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_rankScrollItem, m_characterRootTrans, m_petRootTrans) = (GetTrans("item_root", "rank_item"), GetTrans("characterRoot"), GetTrans("card3dview"));
        (btnScrollViewTrans, btnItemTrans) = (GetTrans("btnScrollView"), GetTrans("btn_Item"));
        // The list's clip area as designed: centre x and y, then width and height.
        m_originalBounds = new(ListPanel.ClipCenter, ListPanel.ClipSize.X, ListPanel.ClipSize.Y);
        Write("tittle_text", 1201);
        Write("ranklabelNum", 1205);
        Write("ranklabelName", 1206);
        Write("ranklabelCombat", 1208);
    }

    /// <summary>A row's name holds its index (0) and its role (1).</summary>
    private static long? NumberIn(Node? row, int which) => long.TryParse(row?.Name.Split('_').ElementAtOrDefault(which), out var number) ? number : null;

    private void Write(string label, int textId) => SetLabel(GetTrans(label), TextData.GetText(textId));

    private void DescribePets()
    {
        SetActive("pet_describe", IsOfPets);
        Write("pet_describe", 1264);
    }

    /// <summary>An answer that comes after the player has turned to another kind is dropped.</summary>
    private void ShowCurrentList()
    {
        // Remembered for the callback, because m_curRankType may have changed by the time the
        // answer is there.
        var kind = m_curRankType;
        RankSys.Instance.ReqRankData(kind, () =>
        {
            if (m_open && kind == m_curRankType)
            {
                // ReqRankData stores the answer before it calls back, so the list is ready to be
                // read here.
                rank_rsp = RankSys.Instance.GetDataByType(kind);
                InitRankListView(kind, NormalList);
                ChooseToggle(false);
            }
        });
    }

    private void ChooseToggle(bool isAll)
    {
        foreach (var (toggle, isOn, text) in (ReadOnlySpan<(string, bool, int)>)[("btn_all", isAll, 2626027), ("btn_cur", !isAll, 2626026)])
        {
            foreach (var face in (ReadOnlySpan<string>)["select", "unSelect"])
            {
                SetLabel(GetTrans(GetTrans(toggle, face), "label"), TextData.GetText(text));
                // A toggle has two faces and shows one: when it is on, select is visible and
                // unSelect hidden, and the reverse when it is off.
                GetTrans(toggle, face)?.SetActive(isOn == (face == "select"));
            }
        }
    }

    /// <summary>An entry of the menu, from the texts of its title and its button.</summary>
    public sealed class RankData(int nameId, int menuId, RankEnum kind)
    {
        public readonly string name = TextData.GetText(nameId), menu = TextData.GetText(menuId);
        public readonly RankEnum rankEnum = kind;
    }
}
