/*
 * Merges reward lines so that each id appears once with its summed count, and keeps currencies
 * apart from other items. The Translate methods turn a source into pairs of id and count and pass
 * them to Rebuild, which empties both dictionaries and sorts each pair by its ResItem row. Add
 * does the summing, and Lines reads the result back for display.
 */
namespace Client;

/// <summary>Rewards summed by id: currencies, and all else, each in the order in which they first came.</summary>
public sealed class CombinedItemList
{
    private const int Currency = 6, FemaleLooks = 1000;

    public readonly OrderedDictionary<int, RateDropItem> currencyList = [], rateDropItemList = [];

    /// <summary>All of them, currencies first.</summary>
    public IEnumerable<(RateDropItem Line, bool IsCurrency)> Lines =>
        currencyList.Values.Select(line => (line, true)).Concat(rateDropItemList.Values.Select(line => (line, false)));

    public void AddCurrency(int id, int num) => Add(currencyList, id, num);

    public void AddItem(int id, int num) => Add(rateDropItemList, id, num);

    public void ForeachCurrency(Action<int, RateDropItem>? action) => Each(currencyList, action);

    public void ForeachItem(Action<int, RateDropItem>? action) => Each(rateDropItemList, action);

    /// <summary>Currencies don't count.</summary>
    public bool IsItemListsEmpty() => rateDropItemList.Count == 0;

    public int ItemListsCount() => rateDropItemList.Count;

    public int CurrencyListCount() => currencyList.Count;

    public void Clear()
    {
        currencyList.Clear();
        rateDropItemList.Clear();
    }

    public void TranslateFromRateDropItem(List<RateDropItem> lines) => Rebuild(lines.Select(line => (line.id, line.num)), static _ => false);

    public void TranslateFromRewardList(List<Reward> lines) => Rebuild(lines.Select(line => (line.id, line.num)), static _ => false);

    /// <summary>Keeps generals and looks too.</summary>
    public void TranslateFromRewardData(RewardData? data) => Rebuild(
        data?.m_itemList.Select(line => (line.m_id, line.m_num)) ?? [], static id => TableLoader.Instance.Find<CardState>(id) != null || LookOf(id) != null);

    /// <summary>
    /// For a female player the row is looked up 1000 higher, so id 12 finds row 1012; otherwise id
    /// 12 is used as it is.
    /// </summary>
    internal static ResAvatar? LookOf(int id) => TableLoader.Instance.Find<ResAvatar>(id + (CAccMgr.Instance.Sex == Sex.Female ? FemaleLooks : 0));

    /// <summary>
    /// Counts of zero or less are skipped. TryAdd fails for an id already present, so 3 and then 4
    /// of one id become a single line of 7 in its first position.
    /// </summary>
    private static void Add(OrderedDictionary<int, RateDropItem> lines, int id, int num)
    {
        if (num > 0 && !lines.TryAdd(id, new() { id = id, num = num }))
        {
            lines[id].num += num;
        }
    }

    private static void Each(OrderedDictionary<int, RateDropItem> lines, Action<int, RateDropItem>? action)
    {
        foreach (var (id, line) in lines)
        {
            action?.Invoke(id, line);
        }
    }

    /// <summary>
    /// Ids without a ResItem row are dropped unless the predicate keeps them, and then they land
    /// among the items. The lines are enumerated after Clear, so they must not be a query over this
    /// object's own dictionaries.
    /// </summary>
    private void Rebuild(IEnumerable<(int Id, int Count)> lines, Func<int, bool> isKeptWithoutItem)
    {
        Clear();
        foreach (var (id, count) in lines)
        {
            var row = TableLoader.Instance.Find<ResItem>(id);
            if (row != null || isKeptWithoutItem(id))
            {
                Add((int?)row?.type == Currency ? currencyList : rateDropItemList, id, count);
            }
        }
    }
}
