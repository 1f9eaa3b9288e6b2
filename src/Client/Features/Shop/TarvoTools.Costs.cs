namespace Client;

public static partial class TarvoTools
{
    /// <summary>Does something that costs diamonds, or offers the player more of them.</summary>
    /// <param name="isDiamond">Real ones; else bound ones, which real ones can make up.</param>
    public static void DiamondIsNeedBuqi(int cost, HandleErrorWindow.CallBack? ok, int state = 0, bool isDiamond = false,
        HandleErrorWindow.CallBack? cancel = null)
    {
        if (isDiamond || PackSys.Instance.GetDiamond() >= cost)
        {
            CheckMoneyIsEnough(isDiamond ? ItemIds.Diamonds : ItemIds.BoundDiamonds, cost, ok);
            return;
        }
        HandleBangzuanBuqiWindow.m_canncelCallBack = cancel;
        OfferToMakeUp(cost, ok, state);
    }

    /// <summary>Does something that costs gold or diamonds, or offers the player more of them; nothing happens for other currencies.</summary>
    /// <returns>True when the player has too little.</returns>
    public static bool CheckMoneyIsEnough(int costId, int cost, HandleErrorWindow.CallBack? cb)
    {
        if (costId is not (ItemIds.Gold or ItemIds.BoundDiamonds or ItemIds.Diamonds))
        {
            return false;
        }
        if (PackSys.Instance.GetSPItemCountByID(costId) >= cost)
        {
            cb?.Invoke(null, null);
            return false;
        }
        switch (costId)
        {
            case ItemIds.Gold:
                WindowRoot.HandleCoinNotEngough(new(cost, null));
                break;
            case ItemIds.Diamonds:
                BaseUI.OpenWindow(TarvoWindowEnum.charge_ui_window);
                break;
            default:
                OfferToMakeUp(cost, cb, 0);
                break;
        }
        return true;
    }

    /// <summary>Calls back if this never happened to the account before, and has the server remember that it now has.</summary>
    public static void CheckIfFirstTimeSeneEvent(int type, string eventName, Action callBack) =>
        CClientStore.Instance.CSClientGet(type, answer =>
        {
            var seen = answer.body?.clientstoreGetRsp?.value ?? "";
            if (!seen.Split(',').Contains(eventName))
            {
                CClientStore.Instance.CSClientSet(type, $"{seen}{eventName},", _ => callBack());
            }
        }, op: new(startBlock: -1));

    private static void OfferToMakeUp(int cost, HandleErrorWindow.CallBack? ok, int state)
    {
        HandleBangzuanBuqiWindow.BangzuanNum = cost;
        HandleBangzuanBuqiWindow.m_okCallBack = ok ?? HandleBangzuanBuqiWindow.m_okCallBack;
        BaseUI.OpenWindow(TarvoWindowEnum.bangzuanbuqi_ui_window, state);
    }
}
