namespace Client;

/// <summary>What several legend weapons give together. It grows with the sum of their grades.</summary>
public sealed class LwSuitTableMgr
{
    /// <summary>The suits by the number of weapons, from the lowest grade.</summary>
    private readonly Dictionary<int, List<LegendWeaponSuit>> suitDic = TableLoader.Instance.All<LegendWeaponSuit>()
        .GroupBy(row => row.suitNum).ToDictionary(suits => suits.Key, suits => suits.OrderBy(row => row.suitGrade).ToList());

    /// <summary>The best that the sum of their grades reaches.</summary>
    public LegendWeaponSuit? GetInfo(int suitNum, int totalGrade) => suitDic.GetValueOrDefault(suitNum)?.FindLast(row => row.suitGrade <= totalGrade);

    public LegendWeaponSuit? GetNextLevelInfo(int suitNum, int totalGrade) => suitDic.GetValueOrDefault(suitNum)?.Find(row => row.suitGrade > totalGrade);
}
