/*
 * Shows three lists from FashionSys in one scroll view: basic bonuses, dye bonuses and owned
 * costumes. CreateWindow builds the scroll view, and opening the window fetches the lists anew and
 * fills it. The fill callbacks read the list fields, so these are assigned before GetScrollView is
 * called.
 */
namespace Client;

/// <summary>What all costumes and dyes add up to, and which are owned.</summary>
public sealed class HandleFashionSXWindow : ItemWindow
{
    /// <summary>
    /// Copies get their own name so that ShowOwned can remove them and keep the template.
    /// </summary>
    private const string RowTemplate = "shizhuangItem", RowCopy = "shizhuangItem(Clone)";
    private const int Bonuses = 7, Margin = 90, Height = 583;

    private readonly Vector2 m_AttrScale = new(352, 6);
    private TarvoScollView? m_ScrollView;
    private List<string> jichuList = [], ranseList = [], haveList = [];

    protected override void Opened(int state) => InitWindowDetail();

    public override void Click(Node obj)
    {
        if (obj.Name == "windowBG")
        {
            InitWindow(false, 0);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitScrollView();
    }

    private void InitScrollView()
    {
        // The order of the names matters: InitWindowDetail addresses these sections as 0, 1 and 2.
        List<CScrollConstruct> m_ScrollViewCS =
            [.. ((string[])["jichu", "ranse", "shizhuang"]).Select(name => new CScrollConstruct(GetTrans(name)!, m_AttrScale, 1))];
        m_ScrollView = new(GetTrans("ScrollViewRoot"), m_ScrollViewCS, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);
    }

    private void InitWindowDetail()
    {
        var fashion = FashionSys.Instance;
        Write(GetTrans("zdl"), "label_zdl", $"{fashion.GetFashionCombatValue()}");
        (jichuList, ranseList, haveList) = (fashion.GetAllJichuAttributes(), fashion.GetAllColorAttributes(), fashion.GetHaveFashion());
        // A section is a single item holding its whole list, so the count is 1, or 0 for an empty
        // list, which leaves the section out.
        m_ScrollView!.GetScrollView([
            new(0, Math.Min(jichuList.Count, 1), (item, _) => ShowBonuses(item, jichuList)),
            new(1, Math.Min(ranseList.Count, 1), (item, _) => ShowBonuses(item, ranseList)),
            new(2, Math.Min(haveList.Count, 1), (item, _) => ShowOwned(item))]);
        m_ScrollView.ResetScrollView(true);
        SetActive("empty", haveList.Count == 0);
        RetArrow();
    }

    /// <summary>Says that there is more below.</summary>
    private void RetArrow() => SetActive("bg2", m_ScrollView!.GetMaxRect() is { IsEmpty: false } all && (int)all.Size.Y + Margin > Height);

    /// <summary>
    /// The list is flat, with a name at 2i and its value at 2i + 1. Four entries fill senior1 and
    /// senior2 and hide the other five rows; entries past the fourteenth have no row.
    /// </summary>
    private void ShowBonuses(Node item, List<string> pairs)
    {
        for (var i = 0; i < Bonuses; i++)
        {
            var row = GetTrans(item, $"senior{i + 1}");
            SetActive(row, 2 * i < pairs.Count);
            Write(row, "txt1", pairs.ElementAtOrDefault(2 * i) ?? "");
            Write(row, "txt2", pairs.ElementAtOrDefault((2 * i) + 1) ?? "");
        }
    }

    private void ShowOwned(Node item)
    {
        // Rows of an earlier fill would otherwise pile up. ToList takes a snapshot, since
        // destroying rows alters the children being walked.
        item.Children.Where(row => row.Name == RowCopy).ToList().ForEach(row => row.DestroyNow());
        // Two costumes share a row: five entries give three rows, at heights 66, 40 and 14, the
        // last with one name.
        foreach (var (i, pair) in haveList.Chunk(2).Index())
        {
            var row = GetTrans(item, RowTemplate)!.Copy(item);
            row.Name = RowCopy;
            row.OwnActive = true;
            row.LocalPosition = new(-124, 66 - (26 * i), 0);
            row.LocalScale = Vector3.One;
            Write(row, "name", string.Concat(pair));
        }
    }
}
