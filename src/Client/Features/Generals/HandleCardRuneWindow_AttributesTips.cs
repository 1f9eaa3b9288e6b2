/*
 * Lists what the runes of curCard give, in a section for the basics and one for the elements. Each
 * redraw empties and refills both dictionaries, derives the type lists from them and hands the
 * sections to a scroll view that is built on first use. The cells read those lists and
 * dictionaries through their callbacks.
 */
namespace Client;

/// <summary>What a general's runes add to his attributes.</summary>
public sealed class HandleCardRuneWindow_AttributesTips : RuneTipsWindow
{
    private const int Basics = 0, Elements = 1;

    private readonly Dictionary<int, int> mJichuDic = [], mFiveElementsDic = [];
    private List<int> mJichuTypeList = [], mFiveElementsTypeList = [];
    private List<CScrollConstruct> m_ScrollViewCS = [];
    private TarvoScollView? m_resonanceScrollView;

    public override void InitWindowDetail() => InitAttributesWindow();

    public void InitAttributesWindow()
    {
        var list = m_resonanceScrollView ??= MakeList();
        mJichuDic.Clear();
        mFiveElementsDic.Clear();
        TarvoUITools.CalculateCardAttr(curCard!.m_id, mJichuDic, mFiveElementsDic, 1, true);
        TarvoUITools.CardAttrDic2List(mJichuDic, out mJichuTypeList);
        TarvoUITools.CardAttrDic2List(mFiveElementsDic, out mFiveElementsTypeList);
        List<CScrollGet> sections = [.. Section(Basics, mJichuTypeList, mJichuDic), .. Section(Elements, mFiveElementsTypeList, mFiveElementsDic)];
        list.GetScrollView(sections);
        list.ResetScrollView(true);
        // A kind without entries gives no section at all, so the notice appears only when both are
        // missing.
        SetActive("empty", sections.Count == 0);
    }

    private TarvoScollView MakeList()
    {
        var title = GetTrans("itemRoot", "title")!;
        SetActive(title, false);
        // The kind of a section is an index into this list, so the same title stands here twice,
        // for 0 and for 1.
        m_ScrollViewCS = [new(title, Vector2.Zero, 1), new(title, Vector2.Zero, 1)];
        return new(GetTrans("ScrollViewRoot"), m_ScrollViewCS, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true, specialScrollType: 1);
    }

    private CScrollGet[] Section(int kind, List<int> types, Dictionary<int, int> values) => types.Count == 0 ? []
        : [new(kind, 1, (node, i) => TarvoUITools.InitCardAttrItem(node, i, GetTrans("itemRoot", "item"), kind == Basics, types, values, -35, 30))];
}
