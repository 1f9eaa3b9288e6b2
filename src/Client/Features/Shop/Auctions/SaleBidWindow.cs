namespace Client;

/// <summary>Puts a bid together, in steps of a twentieth of the starting price. At the highest price the lot is bought at once.</summary>
public abstract class SaleBidWindow : WindowRoot
{
    private SaleLot? m_item;
    private int m_offerPrice;

    /// <summary>The next offer above or below, and whether one more step down would still beat the present price.</summary>
    public static (int Offer, bool CanReduce) Step(int min, int max, int price, int offer, bool isAdd)
    {
        int At(int step) => (int)(((20L + step) * min + 10) / 20);
        offer = Math.Max(offer < 1 ? min : offer, price);
        var step = -1;
        while (isAdd ? At(step + 1) <= offer : At(step + 1) < offer)
        {
            step++;
        }
        var (next, below) = isAdd ? (Math.Min(At(step + 1), max), At(step)) : (Math.Max(At(step), min), At(step - 1));
        return !isAdd && next <= price ? (offer, false) : (next, below > price && below >= min);
    }

    /// <param name="isBuy">Offers only to buy it at once.</param>
    public void OnShow(SaleLot lot, bool isBuy = false)
    {
        m_item = lot;
        SetActive("btn_reduce", !isBuy);
        SetActive("btn_plus", !isBuy);
        if (lot.Item is not { } item)
        {
            // The logs know both windows by this name.
            Log.Error($"JinpaiTipsUIWindow item[{lot.ItemId}] cfg is null");
            return;
        }
        var icon = GetTrans("shuliang", "item");
        SetItemQulity(GetTrans(icon, "quality"), item);
        SetSprite(GetTrans(icon, "ico2"), item.icon);
        SetLabel(GetTrans(icon, "name"), item.name);
        InitWinClickShowItem(icon, item);
        _SetPrice(item, isBuy ? item.saleMaxPrice : Math.Max(item.saleMinPrice, lot.Price), false);
        if (!isBuy && lot.Price >= item.saleMinPrice)
        {
            _ResetPrice(true);
        }
    }

    public override void Click(Node gb)
    {
        switch (gb.Name)
        {
            case "btncancel" or "buttonClose":
                CloseSelf();
                break;
            case "btn_reduce" or "btn_plus":
                _ResetPrice(gb.Name == "btn_plus");
                break;
            case "btnOk" when m_offerPrice > 0:
                Offer(m_offerPrice, null);
                break;
            case "btnone" when m_item?.Item is { saleMaxPrice: > 0 } item:
                Offer(item.saleMaxPrice, () => CloseSelf(animated: false));
                break;
            case "btnone":
                Log.Error($"{GetType().Name} item[{m_item?.ItemId}] cfg is null or saleMaxPrice <= 0");
                break;
        }
    }

    private void _ResetPrice(bool isAdd)
    {
        if (m_item?.Item is not { saleMinPrice: >= 1 } item || item.saleMinPrice > item.saleMaxPrice)
        {
            Log.Error($"{GetType().Name} item[{m_item?.ItemId}] cfg is null");
            return;
        }
        var (offer, canReduce) = Step(item.saleMinPrice, item.saleMaxPrice, m_item.Price, m_offerPrice, isAdd);
        _SetPrice(item, offer, canReduce);
    }

    private void _SetPrice(ResItem item, int offer, bool canReduce)
    {
        SetLabel(GetTrans("shuliang", "ItemNum"), m_offerPrice = offer);
        SetGray(GetTrans("shuliang", "btn_reduce"), !canReduce);
        SetGray(GetTrans("shuliang", "btn_plus"), offer >= item.saleMaxPrice);
        SetActive("btnone", offer >= item.saleMaxPrice);
        SetActive("btnOk", offer < item.saleMaxPrice);
    }

    private void Offer(int price, Action? beforeCharging)
    {
        if (PackSys.Instance.GetActDiamond() < price)
        {
            Mall.OfferDiamonds(beforeCharging);
            return;
        }
        m_item?.Offer(price);
        CloseSelf();
    }
}
