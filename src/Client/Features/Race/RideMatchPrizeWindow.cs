/*
 * Shares the ranking list and the prize cells between windows that differ in what a row says. A
 * subclass calls FindRow first, then ShowRows with a count; the scroll view is given NameAndFill,
 * which names a row by its index and passes it to InitRankItem.
 */
namespace Client;

/// <summary>A window that lists ranks of a race with their prizes.</summary>
public abstract class RideMatchPrizeWindow : WindowRoot
{
    protected const string RowName = "rank_item";

    private const int Cells = 3, RowsInSight = 7;

    private readonly Vector2 m_rankScrollScale = new(472, 61);
    private Node? m_rankItemTrans;
    private TarvoLimitScrollView? m_rankScrollView;

    protected void FindRow(string template)
    {
        m_rankItemTrans = GetTrans("rankItemRoot", template);
        SetActive("rankItemRoot", false);
    }

    protected void ShowRows(string list, int count)
    {
        // Built at the first call only; later ones reuse it and just set the count.
        if (m_rankScrollView == null)
        {
            m_rankScrollView = TarvoLimitScrollView.GetOrAddLimitScr(GetTrans(list)!);
            m_rankScrollView.Init(GetTrans(list)!, m_rankItemTrans!, NameAndFill, null, null, m_rankScrollScale, new(1, RowsInSight),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_rankScrollView.InitItemCount(count, true);
    }

    protected abstract void InitRankItem(Node row, int index);

    protected void ShowPrize(Node? root, ResBattlePrize? prize)
    {
        for (var i = 0; i < Cells; i++)
        {
            // Cells are named from item1 to item3, while the prize list starts at 0. A null prize
            // or a shorter list hides the cells left over.
            var (cell, lot) = (GetTrans(root, $"item{i + 1}"), prize?.prizeitem.ElementAtOrDefault(i));
            SetActive(cell, lot != null);
            if (lot != null)
            {
                var item = GetResItem(lot.id);
                SetItemIcon(cell, "ico", "frame", lot.id);
                SetLabel(GetTrans(cell, "num"), WrapLargeNumber(lot.num));
                InitToolShowItem(cell, item, item == null, null, m_rankScrollView);
            }
        }
    }

    private void NameAndFill(Node row, int index)
    {
        // The name carries the index, which lets a click on a row find its entry.
        row.Name = RowName + index;
        InitRankItem(row, index);
    }
}
