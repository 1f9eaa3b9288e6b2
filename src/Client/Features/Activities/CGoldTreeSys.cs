/*
 * Holds the money tree's state for its window and works out the gold of a series of shakes. Init
 * loads the price rows, which outlive Reset, and listens for a VIP rise and the daily reset; both
 * clear the request flag and ask the window to refresh. The shakes left and the last multipliers
 * are handed in through the save methods, and getTotalShakeMoney combines them with the rows.
 */
namespace Client;

/// <summary>The money tree: how often it can still be shaken today, and what the last shakes brought.</summary>
[RegisterSystem(typeof(CGoldTreeSys), isInitNeed: false)]
public sealed class CGoldTreeSys : TCoreSystem<CGoldTreeSys>, IInitializeable, IResetable
{
    /// <summary>
    /// The sys number by which the tree's rows are picked out of the shared Buytimes table.
    /// </summary>
    public const int Rows = 2;

    private const int MostAtOnce = 10;

    private List<CGoldBuyTimeData> m_buyTimeList = [];
    private List<int> m_shakeCrit = [];
    private int m_remainTime;
    private bool m_isRequested;

    /// <summary>One shake of the day: its price, and its gold before multipliers.</summary>
    public sealed record CGoldBuyTimeData(BuytimesID m_key, int m_cost, int m_vipNeed, int m_outPutNum, int m_coinNum);

    /// <summary>
    /// Without a row for the level the factor is 1, which leaves the gold as it is.
    /// </summary>
    public static int GetShakeRateByPlayerLevel(int level) => TableLoader.Instance.Find<ResLevelFunctionItem>(level)?.moneytreeparam ?? 1;

    /// <summary>Shuffles the first entries.</summary>
    public static int[]? GetNewIntStr(int[]? array, int length)
    {
        if (array == null || length == 0)
        {
            return null;
        }
        // Swaps within the caller's own array, so length may not exceed its size. Each place from
        // the last down to 1 trades with a random one at or below it, which makes all orders
        // equally likely.
        for (var i = length - 1; i > 0; i--)
        {
            var other = Dice.Shared.Next(i + 1);
            (array[i], array[other]) = (array[other], array[i]);
        }
        return array;
    }

    public void Init()
    {
        ReadStaticData();
        EventSys.Instance.AddHandler(Event.UI_Msg_VipLvUp, OnMoreShakes);
        EventSys.Instance.AddHandler(Event.SysResetEvt5AM, OnMoreShakes);
    }

    public void Reset() => (m_isRequested, m_remainTime, m_shakeCrit) = (false, 0, []);

    public void ReadStaticData() => m_buyTimeList =
        [.. TableLoader.Instance.All<Buytimes>().Where(row => row.ID.sys == Rows)
            .Select(row => new CGoldBuyTimeData(row.ID, row.cost, row.vipneed, row.outputnum, row.coinnum))];

    /// <summary>Shakes beyond the table are like its last.</summary>
    public CGoldBuyTimeData? getGoldBuyTimeSingle(BuytimesID id)
    {
        if (m_buyTimeList.Count == 0)
        {
            Log.Error(" getGoldBuyTimeSingle error");
        }
        // Relies on the rows being in table order, so that the last one is the day's last shake.
        // Null when there are no rows.
        return m_buyTimeList.Find(shake => (shake.m_key.sys, shake.m_key.num) == (id.sys, id.num)) ?? m_buyTimeList.LastOrDefault();
    }

    public void SaveShakeTime(int times) => m_remainTime = times;

    /// <summary>
    /// Has to come before getTotalShakeMoney, which counts back from what is left. With 20 a day
    /// and the first 10 made, 10 are left and the numbers run from 20 + 1 - 10 - 10 = 1 to 10.
    /// </summary>
    public void SubShakeTime(int times) => m_remainTime -= times;

    public int getShakeTime() => m_remainTime;

    public void saveShakeCrit(List<int> crits) => m_shakeCrit = [.. crits];

    public List<int> getShakeCrit() => m_shakeCrit;

    public int getTotalTime() => VipSys.Instance.GetCurrentVip()?.goldentimes ?? 0;

    public void setRequestedFlag(bool isRequested) => m_isRequested = isRequested;

    public bool getRequestedFlag() => m_isRequested;

    /// <summary>
    /// 3 left gives 3, but 25 gives 10, and so does 0.
    /// </summary>
    public int GetYaoqianTimes() => m_remainTime is >= 1 and <= MostAtOnce ? m_remainTime : MostAtOnce;

    /// <summary>What the shakes that were just made have brought.</summary>
    public int getTotalShakeMoney(List<int> crits, int level) => GetShakeRateByPlayerLevel(level) * crits.Select((crit, i) =>
        crit * (getGoldBuyTimeSingle(new() { sys = Rows, num = getTotalTime() + i + 1 - crits.Count - m_remainTime })?.m_outPutNum ?? 0)).Sum();

    private void OnMoreShakes()
    {
        m_isRequested = false;
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshGoldTreeWindow);
    }
}
