namespace Client;

// Where the player is sent when he can't pay.
public partial class WindowRoot
{
    public static void HandleCoinNotEngough() => OpenWindow(TarvoWindowEnum.money_notenough_ui_window, ItemIds.Gold);

    public static void HandleCoinNotEngough(ExchangeWinParam mExchangeWinParam) => OpenWindow(TarvoWindowEnum.exchange_ui_window, 0, mExchangeWinParam);

    /// <summary>For scripts, which know their callback by a number.</summary>
    public static void HandleCoinNotEngough(int num, int funcSeq) =>
        HandleCoinNotEngough(new(num, () => LuaRootSys.Instance.CallClientFunc(funcSeq)));

    /// <summary>Does something that costs gold: at once, or when the player has bought what he lacks.</summary>
    public static void CoinNeedExchange(int cost, Action? ac)
    {
        if (PackSys.Instance.GetMoney() < cost)
        {
            HandleCoinNotEngough(new(cost, () => ac?.Invoke()));
            return;
        }
        ac?.Invoke();
    }

    /// <summary>Does what spends gold: at once, or after a question when that is much, and more than half of what the player has.</summary>
    /// <param name="gold">The most that it takes.</param>
    /// <param name="spend">Does it.</param>
    /// <param name="question">One of its own, where luck decides what it takes.</param>
    /// <param name="less">What the question offers in place of that.</param>
    public static void SpendGold(long gold, Action spend, string? question = null, Action? less = null)
    {
        const int MostText = 4010012, Much = 10_000;
        var owned = PackSys.Instance.GetMoney();
        if (gold > Math.Max(owned / 2, Much))
        {
            HandleErrorWindow.Ask(question ?? TextData.GetText(MostText, $"{gold}", $"{owned}"), less ?? spend);
        }
        else
        {
            spend();
        }
    }

    public static void HandleDiamondNotEngough()
    {
        ShowTips(EnumText.ET_NotEnoughDiamonds);
        OpenWindow(TarvoWindowEnum.charge_ui_window);
    }

    public static void HandleArenaCoinNotEnough() => TellLack(EnumConstants.EC_ArenaCoinID);

    public static void HandleExceptionCoinNotEnough() => TellLack(EnumConstants.EC_ExpeditionCoinID);

    public static void HandleGuildMedalNotEnough() => TellLack(EnumConstants.EC_GuildMedalID);

    public static void HandleZhuanpanJifenNotEnough() => TellLack(EnumConstants.EC_ZhuanpanJifen);

    public static void HandleRTPvpRongYuNotEnough() => TellLack(EnumConstants.EC_RTPvpServer);

    public static void HandleRTPvp1V1LadderNotEnough() => TellLack(EnumConstants.EC_RTPvp1V1Server);

    public static void HandlePetalNotEnough()
    {
        const int PetalsText = 400044;
        TellLack(TextData.GetText(PetalsText));
    }

    /// <summary>The way to more of any currency.</summary>
    public static void ShowResGuideWindow(int id, int costGoldCoins = 0)
    {
        switch (id)
        {
            case ItemIds.Diamonds:
                HandleDiamondNotEngough();
                break;
            case ItemIds.Gold:
                HandleCoinNotEngough(new(costGoldCoins, null));
                break;
            default:
                OpenWindow(TarvoWindowEnum.money_notenough_ui_window, id);
                break;
        }
    }

    private static void TellLack(EnumConstants currency) =>
        TellLack(TableLoader.Instance.Find<ResItem>(ConstantsData.GetIntValue(currency))?.name ?? GetItemTypeText(ITEM_TYPE.TYPE_Money));

    private static void TellLack(string currency) => HandleErrorWindow.Tell(TextData.GetText(EnumText.ET_StoreCanNotBuyCurrency, currency));
}
