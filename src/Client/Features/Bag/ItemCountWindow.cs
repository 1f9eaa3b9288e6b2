/*
 * Lets the player pick a count of an owned item and hands the item to a subclass on confirmation.
 * The opener must put the id into UITempDataPool under HandOver before opening. Every button that
 * alters the count goes through RefreshChooseNum, which limits and redraws it; Confirm then reads
 * the result from m_chooseNum.
 */
namespace Client;

/// <summary>Asks with how many of an owned item something is to be done. It begins with all.</summary>
public abstract class ItemCountWindow : ItemWindow
{
    private ResItem? _item;

    private protected int m_chooseNum { get; private set; }

    /// <summary>Under which the opener leaves the item's id.</summary>
    private protected abstract EnumUITempData HandOver { get; }

    private int Owned => Bag.GetSPItemCountByID(_item?.ID ?? 0);

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        _item = UITempDataPool.GetData(HandOver) is int id ? Bag.GetResItem(id) : null;
        if (_item == null)
        {
            // The nested call returns early because open is false, so nothing is drawn without an
            // item.
            InitWindow(false, 0);
            return;
        }
        var info = GetTrans("shuliang");
        ShowItem(info, "ico", "frame", _item);
        Write(info, "labelName", _item.ColouredName);
        RefreshChooseNum(Owned);
    }

    protected override bool MayClick(Node obj) => obj.Name is "btn_plus" or "btn_reduce" || base.MayClick(obj);

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_plus":
                // Added as long, so that a count of int.MaxValue can't wrap round.
                RefreshChooseNum(m_chooseNum + 1L);
                break;
            case "btn_reduce":
                RefreshChooseNum(m_chooseNum - 1);
                break;
            case "btn_min":
                RefreshChooseNum(1);
                break;
            case "btn_max":
                RefreshChooseNum(Owned);
                break;
            // Owned is read afresh, because the bag may have shrunk since the count was chosen.
            case "buttonOk" when m_open && _item != null && m_chooseNum > 0 && m_chooseNum <= Owned:
                Confirm(_item);
                InitWindow(false, 0);
                break;
            case "buttonClose" or "bg_blk1" or "bt_background":
                InitWindow(false, 0);
                break;
        }
    }

    private protected abstract void Confirm(ResItem item);

    private protected virtual void ShowCount(ResItem item) => Write(GetTrans("shuliang"), "ItemNum", $"{m_chooseNum}/{Owned}");

    private void RefreshChooseNum(long wanted)
    {
        // The owned number outranks the minimum of 1: owning 5, a wish for 9 gives 5 and for 0
        // gives 1; owning none gives 0, which buttonOk refuses.
        m_chooseNum = (int)Math.Min(Math.Max(wanted, 1), Owned);
        if (_item != null)
        {
            ShowCount(_item);
        }
    }
}
