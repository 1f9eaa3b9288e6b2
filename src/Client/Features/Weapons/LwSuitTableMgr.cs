using tarvo_resource;

namespace Client;

/// <summary>What several legend weapons give together.</summary>
public sealed class LwSuitTableMgr
{
    /// <summary>The best suit of so many weapons that the sum of their grades reaches.</summary>
    public LegendWeaponSuit? GetInfo(int count, int totalGrade) =>
        Array.FindLast(TableLoader.Instance.All<LegendWeaponSuit>(), suit => suit.suitNum == count && suit.suitGrade <= totalGrade);
}
