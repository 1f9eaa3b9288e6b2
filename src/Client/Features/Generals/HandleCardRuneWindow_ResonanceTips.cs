namespace Client;

/// <summary>All resonances, three in a row, with the one that a general has.</summary>
public sealed class HandleCardRuneWindow_ResonanceTips : RuneTipsWindow
{
    private const int PerRow = 3, TitleText = 6114025;

    private List<ResResonance> resResonanceList = [];
    private TarvoLimitScrollView? m_resonanceScrollView;

    private int Length => (resResonanceList.Count + PerRow - 1) / PerRow;

    public override void InitWindowDetail()
    {
        resResonanceList = Generals.GetListResResonance();
        if (m_resonanceScrollView == null)
        {
            var (list, row) = (GetTrans("ResonanceTips", "ScrollView")!, GetTrans("ResonanceTips", "item")!);
            m_resonanceScrollView = TarvoLimitScrollView.GetOrAddLimitScr(list);
            m_resonanceScrollView.Init(list, row, ShowRow, null, null, Vector2.Zero, new(1, 4), LimitScrollViewDirection.SVD_Vertical);
            SetActive(row, false);
        }
        m_resonanceScrollView.InitItemCount(Length, true);
        m_resonanceScrollView.StartIndex = Math.Max(0, Math.Min(Length - 2, (curCard!.card_rune_resonance_level - 1) / PerRow));
    }

    private void ShowRow(Node row, int index)
    {
        row.Name = $"Resonance_{index}";
        Show(row, "ico", index + 1 != Length);
        SetSprite(GetTrans(row, "ico"), resResonanceList[PerRow * index].resonanceicon);
        for (var i = 0; i < PerRow; i++)
        {
            var (node, entry) = (GetTrans(row, $"attr{i + 1}"), resResonanceList.ElementAtOrDefault((PerRow * index) + i));
            SetActive(node, entry != null);
            if (entry != null)
            {
                Write(node, "title", TextData.GetText(TitleText, $"{entry.ID}", $"{entry.Param.num}", $"{entry.Param.id}"));
                ShowProperties(node, entry.Attributes.Select(each => (each.id, each.num)), ItemColours.Green);
                Show(node, "icon", entry.ID == curCard!.card_rune_resonance_level);
                SetGray(node, entry.ID != curCard.card_rune_resonance_level, false);
            }
        }
    }
}
