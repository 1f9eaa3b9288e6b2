using tarvo_resource;

namespace Protocol;

/// <summary>
/// What legend weapons give, always in this order: health, attack, defence, magic defence, critical, hit, dodge, toughness, strength. The window shows
/// it, and the server counts it.
/// </summary>
public static class LegendGifts
{
    /// <summary>Constants: what a point of each adds to the power.</summary>
    private static readonly int[] s_weights = [70014, 70015, 70016, 70017, 70018, 70019, 70020, 70029, 70028];

    public static int[] Of(LegendWeaponUpgrade row) =>
        [row.maxHP, row.attack, row.defense, row.magicDefense, row.crit, row.hit, row.dodge, row.toughness, row.strength];

    public static int[] Of(LegendWeaponSuit row) =>
        [row.maxHP, row.attack, row.defense, row.magicDefense, row.crit, row.hit, row.dodge, row.toughness, row.strength];

    /// <summary>The share of each gift that bonds with generals add.</summary>
    public static float[] SharesOf(IEnumerable<LegendWeaponQihe> bonds)
    {
        var shares = new float[s_weights.Length];
        foreach (var row in bonds)
        {
            int[] own = [row.maxHP, row.attack, row.defense, row.magicDefense, row.crit, row.hit, row.dodge, row.toughness, row.strength];
            shares = [.. shares.Zip(own, (sum, share) => sum + (share / 1000f))];
        }
        return shares;
    }

    public static int[] Bonus(int[] gifts, float[] shares) => [.. gifts.Zip(shares, (amount, share) => (int)(share * amount))];

    /// <summary>The power of the bonus. Only the sum is cut off.</summary>
    public static int PowerOf(TableSource tables, int[] gifts, float[] shares) => (int)gifts.Zip(shares, s_weights)
        .Aggregate(0f, (sum, gift) => sum + (gift.Second * gift.First * (tables.Find<Constant>(gift.Third)?.value ?? 0)));
}
