/*
 * Shows the attributes of the hero's artifact in a scroll list of up to three sections, with the
 * total score beside it. Each opening takes the artifact and its attributes afresh, builds the
 * list if there is none yet, and then has the sections filled through the callbacks in m_csGet.
 * These callbacks read m_data, so InitData has to run before the list is refreshed.
 */
namespace Client;

/// <summary>All that the hero's artifact gives him: basics, finer points and elements.</summary>
public sealed class FaoBaoOverViewTipsWindow : WindowRoot
{
    private const int ElementsFunction = 1056, ListDepth = 100;

    /// <summary>The attributes of each section, in the order of its lines.</summary>
    private static readonly int[] s_basics = [1, 2, 3, 4, 5, 6, 7, 14, 15, 16], s_finer = [8, 9, 10, 11, 12, 13, 17, 18],
        s_elements = [.. Enumerable.Range(19, 15)];

    private List<CScrollConstruct> m_ScrollViewCC = [];
    private TarvoScollView? m_ScrollView;
    private Node? m_ScrollViewRoot;
    private Fabao? m_fabao;
    /// <summary>
    /// The artifact's own dictionary, not a copy: reading m_attr_dic again on the same record
    /// clears and refills it.
    /// </summary>
    private Dictionary<int, int>? m_data;
    private List<CScrollGet> m_csGet = [];

    protected override void Opened(int state) => InitWindowDetail();

    public override void Click(Node obj)
    {
        if (obj.Name == "closeBtn")
        {
            InitWindow(false, 0);
        }
    }

    private void InitWindowDetail()
    {
        InitData();
        // If the scroll root is missing, m_ScrollView stays null, so building is tried again at
        // the next opening; the score is shown all the same.
        if (m_ScrollView == null)
        {
            InitScrollView();
        }
        m_ScrollView?.GetScrollView(m_csGet, false);
        m_ScrollView?.ResetScrollView(true);
        RefreshFightScore();
    }

    private void InitData()
    {
        m_fabao = ShenqiControlSys.Instance.m_fabao;
        m_data = m_fabao?.m_attr_dic;
    }

    /// <summary>Whether there are elements is settled here, at the first opening.</summary>
    private void InitScrollView()
    {
        (string Name, float Height)[] sections = [("jichu", 240), ("Gaoji", 240), ("wuxin", 340)];
        m_ScrollViewCC = [.. sections.Select(section => new CScrollConstruct(GetTrans("Items", section.Name)!, new(444, section.Height), 1))];
        m_ScrollViewRoot = GetTrans("ScrollViewRoot");
        if (m_ScrollViewRoot != null)
        {
            m_ScrollView = new(m_ScrollViewRoot, m_ScrollViewCC, ScrollViewDirection.SVD_Vertical, null, false, 0, ListDepth) { m_noClickWhileDrag = true };
        }
        // The first number picks the section by its place in m_ScrollViewCC, so both lists must
        // keep the same order.
        m_csGet = [new(0, 1, (item, _) => InitJiChuAttr(item)), new(1, 1, (item, _) => InitGaoJiAttr(item))];
        if (ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1 && OpenFunctionAdvanceSys.Instance.CheckConditionFitById(ElementsFunction))
        {
            m_csGet.Add(new(2, 1, (item, _) => InitWeaponElementsAttr(item)));
        }
    }

    private void InitJiChuAttr(Node item) => Fill(item, "ico", s_basics, amount => $"{amount}");

    /// <summary>
    /// These amounts are tenths of a percent, and the whole-number division drops the rest: 125 is
    /// shown as 12%.
    /// </summary>
    private void InitGaoJiAttr(Node item) => Fill(item, "senior", s_finer, amount => $"{amount / 10}%");

    private void InitWeaponElementsAttr(Node item) => Fill(item, "element", s_elements, amount => $"{amount}");

    private void Fill(Node item, string line, int[] attributes, Func<int, string> write)
    {
        // Line names count from 1 by place in the array, not by attribute id: id 17 is seventh
        // among the finer points and goes to senior7. An attribute the artifact lacks shows 0;
        // without data no label is touched.
        foreach (var (i, id) in m_data == null ? [] : attributes.Index())
        {
            var node = GetTrans(item, $"{line}{i + 1}");
            SetLabel(GetTrans(node, "txt1"), TableLoader.Instance.Find<ResFabaoxilianshuxing>(id)?.name + ":");
            SetLabel(GetTrans(node, "txt2"), write(m_data!.GetValueOrDefault(id)));
        }
    }

    private void RefreshFightScore() => SetLabel(GetTrans("zdl", "num"), m_fabao?.m_score ?? 0);
}
