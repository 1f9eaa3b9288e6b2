namespace Client;

/// <summary>What all wings give together, and the skill of those that are worn.</summary>
public sealed class HandleWingSXWindow : WindowRoot
{
    private const int Rows = 14;

    private TarvoScollView? m_ScrollView;
    private Node? m_ScrollViewRoot;
    private List<CScrollConstruct> m_ScrollViewCS = [];
    private readonly Vector2 m_AttrScale = new(352, 6);

    /// <summary>Names and values in turn.</summary>
    private List<string> jichuList = [];

    protected override void Opened(int state) => InitWindowDetail();

    public override void Click(Node obj)
    {
        if (obj.Name == "windowBG")
        {
            InitWindow(false, 0);
        }
    }

    public void InitWindowDetail()
    {
        SetLabel(GetTrans("zdl", "label_zdl"), WingSys.Instance.GetWingCombatValue());
        RefreshScrollView();
        InitSkill();
        SetActive("empty", jichuList.Count == 0);
    }

    public void InitScrollView()
    {
        m_ScrollViewRoot = GetTrans("ScrollViewRoot");
        m_ScrollViewCS = [new(GetTrans("jichu")!, m_AttrScale, 1)];
        m_ScrollView ??= new(m_ScrollViewRoot, m_ScrollViewCS, ScrollViewDirection.SVD_Vertical, null, true, 1, 100) { m_hasShowd = false };
    }

    public void RefreshScrollView()
    {
        jichuList = WingSys.Instance.GetAllJichuAttributes();
        m_ScrollView!.GetScrollView(jichuList.Count > 0 ? [new(0, 1, initEquBasicAttr)] : new List<CScrollGet>());
        m_ScrollView.ResetScrollView(true);
    }

    /// <summary>The skill is that of the grade which the series has reached, whichever look is worn.</summary>
    public void InitSkill()
    {
        const int GradeText = 2400150, Top = 156, HalfLine = 13;
        var block = GetTrans("skill");
        if (WingSys.Instance.GetWingByType(WingSys.Instance.curWearWingID / 10000)?.m_resWingUpgrade is not { } row
            || TableLoader.Instance.Find<CardSkill>(row.skillID) is not { } skill)
        {
            SetActive(block, false);
            return;
        }
        SetActive(block, true);
        block?.LocalPosition = new(block.LocalPosition.X, Top - (HalfLine * jichuList.Count), 0);
        SetLabel(GetTrans(block, "name"), GetQualityColor(skill.quality) + skill.name);
        SetLabel(GetTrans(block, "level"), TextData.GetText(GradeText) + row.ID.grade);
        SetSprite(GetTrans(block, "ico"), skill.icon);
        SetQulity(GetTrans(block, "square"), skill.quality);
        SetLabel(GetTrans(block, "text"), skill.describ);
    }

    /// <summary>Shows the arrow when the list is longer than its place.</summary>
    public void RetArrow() => SetActive("bg2", (int)m_ScrollView!.GetCurrLineMaxRect().Size.Y + 90 > 583);

    public void initAttrItem(Node mTransMain, int index, List<string> list)
    {
        var row = mTransMain.Find("senior" + ((index / 2) + 1));
        SetActive(row, index < list.Count);
        if (index < list.Count)
        {
            SetLabel(row?.Find("txt1"), list[index]);
            SetLabel(row?.Find("txt2"), list[index + 1]);
        }
    }

    public void initEquBasicAttr(Node mTrans, int iTransIndex)
    {
        for (var row = 0; row < Rows; row++)
        {
            initAttrItem(mTrans, row * 2, jichuList);
        }
    }

    protected override void CreateWindow() => InitScrollView();
}
