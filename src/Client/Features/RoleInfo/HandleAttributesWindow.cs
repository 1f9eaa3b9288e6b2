namespace Client;

/// <summary>All that the player's gems give. It is opened with their <see cref="AttributeSet"/>.</summary>
public sealed class HandleAttributesWindow : WindowRoot
{
    private const string ValueColour = "[f8f4cc]";

    private readonly Vector2 m_AttrScale = new(352, 6);
    private TarvoScollView? m_ScrollView;
    private Node? m_ScrollViewRoot;
    private List<CScrollConstruct> m_ScrollViewCS = [];
    private AttributeSet? attributeSet;

    /// <summary>Name and value of each basic attribute; name, value and limit of each rate; a line for each halo.</summary>
    private List<string> jichuList = [], gaojiList = [], ranseList = [];

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        InitCamera(open, hasScrollView: false);
        base.InitWindow(open, state, animated, parameters);
        if (!open)
        {
            return;
        }
        PlayTweensInChildren(Node, true);
        attributeSet = parameters == null ? attributeSet : parameters as AttributeSet;
        SetLabel(GetTrans("zdl", "label_zdl"), CFuWenSys.Instance.GetEquipGemTotalScore());
        RefreshScrollView();
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "windowBG" or "btn")
        {
            CloseSelf();
        }
        if (obj.Name == "btn")
        {
            ShowHalos();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitScrollView();
    }

    private static void ShowHalos()
    {
        const int Halos = 2;
        if (PVPSys.Instance.m_IsInFight)
        {
            ShowTips(EnumText.ET_NotInFight);
        }
        else if (!MarriageSys.Instance.CheckInParade(true))
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.packsack_main_ui_window, false);
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.rune_main_ui_window, false);
            OpenWindow(TarvoWindowEnum.appearance_ui_window, Halos);
        }
    }

    private void InitScrollView()
    {
        m_ScrollViewRoot = GetTrans("ScrollViewRoot");
        m_ScrollViewCS = [.. ((string[])["jichu", "gaoji", "ranse"]).Select(name => new CScrollConstruct(GetTrans(name)!, m_AttrScale, 1))];
        m_ScrollView = new(m_ScrollViewRoot, m_ScrollViewCS, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true) { m_hasShowd = false };
    }

    private void RefreshScrollView()
    {
        const int NoneText = 4028105;
        var (gems, set) = (CFuWenSys.Instance, attributeSet ?? new());
        (jichuList, gaojiList, ranseList) = (gems.AttributeSetToList(set), gems.AttributeSetToList2(set), PackSys.Instance.GetHaloAttList());
        if (gaojiList.Count == 0)
        {
            gaojiList = [TextData.GetText(NoneText), "", "0"];
        }
        m_ScrollView!.GetScrollView([Section(0, jichuList, 2, 7), Section(1, gaojiList, 3, 10), Section(2, ranseList, 1, 8)]);
        m_ScrollView.ResetScrollView(true);
        SetActive("bg2", m_ScrollView.GetMaxRect().Size.Y > m_ScrollView.GetRootBoxSize().Y);
    }

    /// <param name="columns">So many of the words make a line.</param>
    private CScrollGet Section(int kind, List<string> words, int columns, int mostLines) => new(kind, Math.Min(words.Count, 1), (section, _) =>
        LineSheet.Fill(section, "senior", 1, Math.Min(words.Count / columns, mostLines), (line, index) =>
        {
            const int LimitText = 185093;
            var own = words.GetRange(index * columns, columns);
            SetLabel(GetTrans(line, "txt1"), own[0]);
            SetLabel(GetTrans(line, "txt2"), columns > 1 ? ValueColour + own[1] : "");
            SetLabel(GetTrans(line, "txt3"), columns < 3 || own[2] == "0" ? "   " : TextData.GetText(LimitText, own[2]));
        }));
}
