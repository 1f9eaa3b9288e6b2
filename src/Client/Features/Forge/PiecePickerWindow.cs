namespace Client;

/// <summary>Lets the player pick one of the pieces that fit another one.</summary>
/// <param name="listName">The node of the list.</param>
/// <param name="cellName">The template of its cells.</param>
/// <param name="buttonName">The button that confirms.</param>
/// <param name="emptyText">What it says when nothing fits.</param>
public abstract class PiecePickerWindow(string listName, string cellName, string buttonName, int emptyText) : WorkshopWindow
{
    private TarvoLimitScrollView? m_ItemLimitScrollView;
    private List<ForgeEquItem> _candidates = [];
    private int m_iChoseDataIndex;

    /// <summary>The piece to be fitted. Without one the list is empty.</summary>
    protected abstract EquipData? Match { get; }

    protected override void Opened(int state)
    {
        initScrollView();
        initWindowDetail();
    }

    protected abstract bool Fits(EquipData candidate, EquipData match);

    /// <summary>Null when the list is empty.</summary>
    protected abstract void OnChosen(ForgeEquItem? entry);

    public override void Click(Node button)
    {
        if (button.Name is "btnExit" or "bg_blk")
        {
            Close();
        }
        else if (NumberIn(button, cellName + "_") is >= 0 and var index && index < _candidates.Count)
        {
            Choose(index, false);
        }
    }

    private void initScrollView() => m_ItemLimitScrollView ??= MakeGrid(GetTrans(listName), LoadItem(cellName), initListItem, 4, 6);

    private void initWindowDetail()
    {
        _candidates = ForgeEquItem.ListOf(piece => Match is { m_tableData: { } row } match && piece.m_bIfPolished && piece.m_tableData!.pos == row.pos
            && Fits(piece, match));
        SetGray(GetTrans(buttonName), _candidates.Count == 0);
        PutOrHide(Node, "txt_hint4", _candidates.Count == 0 ? Text(emptyText) : null);
        Choose(0, true);
    }

    private void Choose(int index, bool fromStart)
    {
        var chosen = _candidates.ElementAtOrDefault(m_iChoseDataIndex = index);
        _candidates.ForEach(entry => entry.m_bIfClicked = entry == chosen);
        m_ItemLimitScrollView?.InitItemCount(_candidates.Count, fromStart);
        m_ItemLimitScrollView?.SelectIndex = m_iChoseDataIndex;
        OnChosen(chosen);
    }

    private void initListItem(Node cell, int index)
    {
        cell.Name = $"{cellName}_{index}";
        Show(cell, "bgSel", _candidates[index].m_bIfClicked);
        DrawPiece(cell, _candidates[index].m_EquipData!);
    }
}
