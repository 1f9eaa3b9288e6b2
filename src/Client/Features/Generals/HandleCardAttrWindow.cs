/*
 * Fills a scrolling list with a general's description, attributes, elements, exclusive effect and
 * suits, then sizes the window to it. CreateWindow has to run first, since it finds the scroll
 * root and builds the cell templates that Opened gives to the scroll view. Opened looks the
 * general up, hands the sections made by Rows to the view, resets it and calls Fit. The cells are
 * drawn by callbacks kept in those sections, which read the type lists and dictionaries that Rows
 * filled.
 */
namespace Client;

/// <summary>All that makes up a general's attributes. The state is his id.</summary>
public sealed class HandleCardAttrWindow : GeneralWindow
{
    /// <summary>
    /// Each kind is an index into the templates of CreateWindow, so both must keep the same order;
    /// Basics (0) and Elements (4) both use "title".
    /// </summary>
    private const int Basics = 0, Exclusive = 1, Suit = 2, Description = 3, Elements = 4;
    private const int Margins = 196, MostHeight = 620, CentredHeight = 470;

    private readonly Dictionary<int, int> mJichuDic = [], mFiveElementsDic = [];
    private List<int> mJichuTypeList = [], mFiveElementsTypeList = [];
    private List<CScrollConstruct> m_ScrollViewCS = [];
    private CCardSys.CCardState m_cardState;
    private CardState? m_resCardState;
    private Node? m_ScrollViewRoot;
    private TarvoScollView? m_ScrollView;

    protected override void Opened(int state)
    {
        PlayTweensInChildren(GetTrans("cardAttrRoot"), true);
        (m_cardState, m_resCardState) = (Generals.GetCCardState(state), Generals.GetCardStateById(state));
        m_ScrollView ??= new(m_ScrollViewRoot, m_ScrollViewCS, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true, specialScrollType: 1);
        if (m_cardState.m_card is { } card && m_resCardState is { } row)
        {
            SetCardItemIcon(GetTrans("portrait"), "ico_pic", "square_qulity", card);
            CardInitInfo(card, GetTrans("portrait")!);
            // The spread runs Rows to its end, so the dictionaries are complete before the view
            // gets a callback that reads them.
            m_ScrollView.GetScrollView([.. Rows(card, row)]);
            m_ScrollView.ResetScrollView(true);
            Fit(m_ScrollView);
        }
    }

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
        m_ScrollViewRoot = GetTrans("ScrollVoewRoot");
        string[] templates = ["title", "exclusive", "SuiteAttributes", "describ", "title"];
        m_ScrollViewCS = [.. templates.Select(name => new CScrollConstruct(GetTrans("itemRoot", name)!, Vector2.Zero, 1))];
        Show(GetTrans("itemRoot"), "title", false);
    }

    private IEnumerable<CScrollGet> Rows(CCardSys.CCard card, CardState row)
    {
        yield return new(Description, 1, (node, _) => SetLabel(node, row.describ));
        // The dictionaries outlive an opening, so the entries of the former general have to go
        // before they are filled again.
        mJichuDic.Clear();
        mFiveElementsDic.Clear();
        TarvoUITools.CalculateCardAttr(card.m_id, mJichuDic, mFiveElementsDic, 1, false);
        TarvoUITools.CardAttrDic2List(mJichuDic, out mJichuTypeList);
        TarvoUITools.CardAttrDic2List(mFiveElementsDic, out mFiveElementsTypeList);
        if (mJichuTypeList.Count > 0)
        {
            yield return Block(Basics, mJichuTypeList, mJichuDic);
        }
        if (mFiveElementsTypeList.Count > 0)
        {
            yield return Block(Elements, mFiveElementsTypeList, mFiveElementsDic);
        }
        if (row.cardequipbelong > 0)
        {
            yield return new(Exclusive, 1, (node, _) => ShowExclusive(node, card, row.cardequipbelong));
        }
        // Made a list because the callback below picks suits by index later, once for each of the
        // suits.Count cells.
        var suits = card.GetAllActiveSuitAttr().OrderBy(suit => suit.id).ToList();
        if (suits.Count > 0)
        {
            yield return new(Suit, suits.Count, (node, i) => ShowSuit(node, card, suits[i].id, suits[i].num));
        }
    }

    private CScrollGet Block(int kind, List<int> types, Dictionary<int, int> values) =>
        new(kind, 1, (node, i) => TarvoUITools.InitCardAttrItem(node, i, GetTrans("itemRoot", "item"), kind == Basics, types, values, -13, 24));

    private void ShowExclusive(Node node, CCardSys.CCard card, int buffId)
    {
        if (TableLoader.Instance.Find<ResBuff>(buffId) is { } buff)
        {
            // The effect is active only when the weapon he wears belongs to this very general;
            // with no weapon the left side is null and the comparison false.
            var isActive = Generals.GetCardEquip(card.m_id, CardEquipPos.Weapon)?.m_resItem?.belongcardID == card.m_id;
            Write(node, "banner1", ItemColours.Red + TextData.GetText(EnumText.ET_MadeFor, card.m_name));
            Write(node, "labelSuit", (isActive ? ItemColours.Green : "") + buff.remark);
            SetGray(GetTrans(node, "labelSuit"), !isActive, false);
        }
    }

    private void ShowSuit(Node node, CCardSys.CCard card, int suitId, int worn)
    {
        if (TableLoader.Instance.Find<ResCardEquipSuit>(suitId) is { } suit)
        {
            Write(node, "banner1", suit.suitname);
            Write(node, "labelSuit2", CardEquip.GetActiveAttributeStr(card.m_id, suitId, true));
            Write(node, "labelSuit", TextData.GetText(EnumText.ET_SuitCount, $"{worn}", $"{CardEquip.GetGearSuitMaxAttributeCount(suitId)}"));
        }
    }

    private void Fit(TarvoScollView list)
    {
        // Content 300 high gives 496; content 500 high would give 696 and is cut to 620, the rest
        // being reached by scrolling.
        var height = Math.Min((int)list.GetMaxRect().Size.Y + Margins, MostHeight);
        GetTrans(GetTrans("cardAttrRoot", "bg"), "bg1")?.Get<Sprite>()?.Height = height;
        // A height of 620 adds 150 to Y, one of 470 or less adds nothing.
        Node.LocalPosition += new Vector3(0, Math.Max(height - CentredHeight, 0), 0);
        list.SetLookPosition(Vector3.Zero);
    }
}
