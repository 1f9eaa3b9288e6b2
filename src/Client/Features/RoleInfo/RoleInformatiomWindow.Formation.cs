namespace Client;

/// <summary>The tab of the formation: who stands where, and what that gives.</summary>
public partial class RoleInformatiomWindow
{
    private const int Places = 17;

    /// <summary>Which of the places a formation of so many uses, in its own order.</summary>
    private readonly Dictionary<int, List<int>> m_phalanxPosCountDic = [];

    private readonly List<PhalanxSys.StateInfo> m_stateList = [];
    private ResPhalanx? m_phalanxData;
    private List<Node?> m_phalanxItemTrans = [];
    private Node? m_phalanxLineTrans, m_phalanxTitleTran, m_phalanxAttrTran, m_phalanxDescribeTran;
    private TarvoScollView? m_scrollViewPhalanx;
    private List<CScrollConstruct>? m_scrollViewPhalanxCC;

    private phalanxSpace? GetPhalanxPosData(int index) => m_roleDetailinfo.phalanxData?.spaces.ElementAtOrDefault(index);

    private void InitPhalanxUI()
    {
        var center = Center(RoleInformationType.Phalanx);
        InitPhalanxPosMap(m_phalanxPosCountDic);
        (m_phalanxItemTrans, m_phalanxLineTrans) = (Numbered(GetTrans(center, "itemRoot")!, "item", Places), GetTrans(center, "lineRoot"));
        (m_phalanxTitleTran, m_phalanxAttrTran) = (GetTrans(center, "title"), Right(RoleInformationType.Phalanx));
        m_phalanxDescribeTran = GetTrans(m_phalanxAttrTran, "des");
    }

    private void InitPhalanxInfo() =>
        m_phalanxData = m_roleDetailinfo.phalanxData is { } formation ? PhalanxSys.Instance.GetPhalanxConfig(formation.level) : null;

    private void UpdatePhalanxInfo()
    {
        const int Formation = 105, NoneText = 4031120;
        ShowPower(GetFightScore(Formation, 4) + GetFightScore(Formation, 5) + GetFightScore(Formation, 6));
        if (m_phalanxData is not { } row || !m_phalanxPosCountDic.TryGetValue(row.place_count, out var layout))
        {
            Log.Info("We can't get selected role's phalanxData");
            Center(RoleInformationType.Phalanx).OwnActive = Right(RoleInformationType.Phalanx).OwnActive = false;
            ShowNothing(NoneText);
            return;
        }
        InitPhalanxScrollView();
        UpdatePhalanxAttr(row);
        UpdatePhalanxPosInfo(layout);
        UpdatePhalanxLine(layout);
        UpdatePhalanxOtherInfo(row);
    }

    private void InitPhalanxScrollView()
    {
        var root = GetTrans(m_phalanxDescribeTran, "scroll_view_root");
        m_scrollViewPhalanxCC ??= [new(GetTrans(m_phalanxDescribeTran, "state")!, new(0, 5), 1)];
        m_scrollViewPhalanx ??= new(root, m_scrollViewPhalanxCC, ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);
        SetActive(root, true);
        SetActive(TryGetTrans(m_phalanxDescribeTran, "phalaxInfoText"), false);
        m_stateList.Clear();
        PhalanxSys.Instance.SetOthersCurState(m_roleDetailinfo.phalanxData, m_stateList);
        m_scrollViewPhalanx.GetScrollView([new CScrollGet(0, m_stateList.Count, (suit, index) =>
        {
            foreach (var (line, text) in PhalanxSys.Instance.GetPhalanxInfoText(m_stateList[index]).Index())
            {
                SetLabel(GetTrans(suit, $"label{line + 1}"), text.TrimEnd('\n'));
            }
        })]);
        m_scrollViewPhalanx.ResetScrollView(true);
    }

    private void UpdatePhalanxAttr(ResPhalanx row) => WriteLines(m_phalanxAttrTran,
        [.. PhalanxSys.Instance.GetCurPhalanxAttr(m_roleDetailinfo.phalanxData).Values.Take(row.attr.Count)
            .Select((value, index) => (CaptionOf(FirstCaption + index), value))]);

    private void UpdatePhalanxPosInfo(List<int> layout)
    {
        foreach (var (index, node) in m_phalanxItemTrans.Index())
        {
            var place = GetPhalanxPosData(layout.IndexOf(index + 1));
            SetActive(node, place != null);
            if (place == null)
            {
                if (layout.Contains(index + 1))
                {
                    Log.Error($"no phalanx pos data {index + 1}");
                }
                continue;
            }
            var (taken, free) = (GetTrans(node, "fujiang"), GetTrans(node, "none"));
            var card = TableLoader.Instance.Find<CardState>(place.card?.id ?? 0) != null ? place.card : null;
            SetActive(taken, card != null);
            SetActive(free, card == null);
            if (card == null)
            {
                SetLabel(GetTrans(free, "label"), "");
                SetLabel(GetTrans(free, "num"), TextData.GetText(EnumText.ET_GeneralLevel, $"{place.level}"));
                continue;
            }
            CCardSys.CCard general = new(card.id, card.star_level, true, card.jiang_type, card.jiang_adv, Math.Max(card.level, 1), 0, 0, null, null, 0, 0);
            var isAwake = general.CheckIsWake();
            SetSprite(GetTrans(taken, "ico"), general.m_icon);
            SetLabel(GetTrans(taken, "num"),
                PhalanxSys.Instance.GetPhalanxPosConfig(place.level) is { } bonus ? FormattableString.Invariant($"+{bonus.addition / 10m}%") : "");
            SetActive(GetTrans(taken, "star"), !isAwake);
            SetActive(GetTrans(taken, "Awaken"), isAwake);
            SetLabel(isAwake ? GetTrans(taken, "Awaken/label") : GetTrans(taken, "star"),
                isAwake ? general.SplitNameWithAwake() : GetCardStar(card.star_level));
        }
    }

    /// <summary>Joins neighbours where both places are taken.</summary>
    private void UpdatePhalanxLine(List<int> layout)
    {
        var name = $"line{layout.Count}";
        var group = m_phalanxLineTrans!.Find(name) ?? DrawLines(new(name, m_phalanxLineTrans) { Layer = m_phalanxLineTrans.Layer }, layout);
        SetChildState(m_phalanxLineTrans, name);
        foreach (var (index, line) in group.Children.Index())
        {
            line.OwnActive = GetPhalanxPosData(index)?.card?.id > 0 && GetPhalanxPosData(index + 1)?.card?.id > 0;
        }
    }

    private Node DrawLines(Node group, List<int> layout)
    {
        var points = layout.ConvertAll(place => m_phalanxItemTrans[place - 1]!.LocalPosition);
        foreach (var (index, (from, to)) in points.Zip(points.Skip(1)).Index())
        {
            var (line, way) = (m_phalanxLineTrans!.Find("line")!.Copy(group), to - from);
            (line.Name, line.LocalPosition, line.LocalAngles) = (index == 0 ? "line" : $"line{index}", (from + to) / 2,
                new(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X))));
            line.Get<Widget>()!.Width = (int)way.Length();
        }
        return group;
    }

    private void UpdatePhalanxOtherInfo(ResPhalanx row)
    {
        SetLabel(GetTrans(m_phalanxTitleTran, "label1"), row.name);
        SetLabel(GetTrans(m_phalanxTitleTran, "num"), m_roleDetailinfo.phalanxData.level);
        SetLabel(GetTrans(m_phalanxTitleTran, "label2"), TextData.GetText(EnumText.ET_Phalanx12));
    }
}
