namespace Client;

// Money that was paid and not spent, and products whose prices add up to it exactly.
public sealed partial class CIAPSys
{
    private const int LargestGroup = 4;

    /// <summary>Counts by product.</summary>
    private readonly Dictionary<int, int> m_bestGroup = [];

    private int m_leftMoney;

    /// <summary>A product and its price.</summary>
    public readonly record struct IDAndNum(int id, int num);

    /// <summary>The least common multiple.</summary>
    public static int GetMinRate(int num1, int num2) =>
        Math.Min(num1, num2) == 0 ? 0 : num1 / (int)System.Numerics.BigInteger.GreatestCommonDivisor(num1, num2) * num2;

    /// <param name="diamonds">By rising price.</param>
    /// <param name="outNumList">Gets the products with their counts.</param>
    public static bool MathSelect(int leftMoney, List<IDAndNum> diamonds, List<IDAndNum> outNumList)
    {
        if (diamonds.Count == 0 || !CanCost(diamonds, leftMoney, diamonds.Count - 1, outNumList))
        {
            return false;
        }
        outNumList.ForEach(chosen => Log.Info($"id:{chosen.id} RMB:{diamonds.Find(product => product.id == chosen.id).num} num:{chosen.num}"));
        return true;
    }

    /// <summary>Pays a sum with as many of the dearest packs as still leave an exact rest.</summary>
    public static bool CanCost(List<IDAndNum> diamonds, int leftMoney, int index, List<IDAndNum> outNumList)
    {
        var (id, price) = diamonds[index];
        for (var count = price > 0 ? leftMoney / price : 0; count >= 0; count--)
        {
            if (count * price == leftMoney || (index > 0 && CanCost(diamonds, leftMoney - (count * price), index - 1, outNumList)))
            {
                outNumList.Add(new(id, count));
                return true;
            }
        }
        return false;
    }

    /// <param name="diamonds">By falling price.</param>
    /// <param name="outList">Gets a count for each of them, and a 0.</param>
    public static bool DPSelect(int leftMoney, List<IDAndNum> diamonds, List<int> outList)
    {
        outList.AddRange(new int[diamonds.Count + 1]);
        SortedSet<int> open = [leftMoney];
        Dictionary<int, int> reachedBy = new() { [leftMoney] = None };
        while (open.Count > 0)
        {
            var amount = open.Max;
            open.Remove(amount);
            for (var i = diamonds.Count - 1; i >= 0 && amount - diamonds[i].num is >= 0 and var rest; i--)
            {
                if (rest == 0)
                {
                    for (; i != None; rest += diamonds[i].num, i = reachedBy[rest])
                    {
                        outList[i]++;
                    }
                    return true;
                }
                if (reachedBy.TryAdd(rest, i))
                {
                    open.Add(rest);
                }
            }
        }
        return false;
    }

    public Dictionary<int, int> GetBestGroup() => m_bestGroup;

    public int GetLeftMoney() => m_leftMoney;

    public void HandleCheckRsp(SCDiamondCheckRsp data)
    {
        m_leftMoney = data.pay_coin / 10;
        AutoSelect();
    }

    /// <summary>The fewest products, four at most.</summary>
    public bool AutoSelect() => m_leftMoney > 0 && Enumerable.Range(1, LargestGroup).Any(AutoSelectGroup);

    public bool AutoSelectGroup(int buyProductNum)
    {
        var products = m_diamondInfoLs.Count;
        var tries = (int)MathF.Pow(products, buyProductNum);
        for (var i = 0; i < tries; i++)
        {
            m_bestGroup.Clear();
            for (int place = 0, worth = tries / products; place < buyProductNum; place++, worth /= products)
            {
                var id = m_diamondInfoLs[i / worth % products].ID;
                m_bestGroup[id] = m_bestGroup.GetValueOrDefault(id) + 1;
            }
            if (CheckCanBuy(m_bestGroup))
            {
                return true;
            }
        }
        return false;
    }

    public bool MathAutoSelect()
    {
        List<IDAndNum> counts = [];
        m_bestGroup.Clear();
        var isFound = MathSelect(m_leftMoney, [.. m_diamondInfoLs.Select(row => new IDAndNum(row.ID, row.RMB)).OrderBy(product => product.num)], counts);
        counts.ForEach(chosen => m_bestGroup[chosen.id] = chosen.num);
        return isFound;
    }

    public bool DPAutoSelect()
    {
        m_bestGroup.Clear();
        return false;
    }

    public bool CheckCanBuy(Dictionary<int, int> selectDic) => selectDic.Sum(chosen => m_IDToMoney.GetValueOrDefault(chosen.Key) * chosen.Value) == m_leftMoney;

    public bool CheckCanBuy(out int totalMoney, out int totalDiamond, out int rewardDiamond, Dictionary<int, int> selectDic)
    {
        (totalMoney, totalDiamond, rewardDiamond) = (0, 0, 0);
        foreach (var (id, count) in selectDic)
        {
            if (GetDiamondInfoByID(id) is { } product)
            {
                var firsts = count >= 2 && !m_hasBoughtIDLs.Contains(id) ? 1 : 0;
                var bonus = (firsts * product.fRewardnum) + ((count - firsts) * product.norRewardnum);
                (totalMoney, totalDiamond, rewardDiamond) = (totalMoney + (count * product.RMB), totalDiamond + (count * product.diamond) + bonus,
                    rewardDiamond + bonus);
            }
        }
        return totalMoney == m_leftMoney;
    }
}
