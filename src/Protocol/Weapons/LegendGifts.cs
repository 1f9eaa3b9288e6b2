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

    /// <summary>What bonds with generals add to a weapon's gifts.</summary>
    public static int[] Bonus(int[] gifts, IEnumerable<LegendWeaponQihe> bonds)
    {
        var shares = new int[gifts.Length];
        foreach (var row in bonds)
        {
            int[] own = [row.maxHP, row.attack, row.defense, row.magicDefense, row.crit, row.hit, row.dodge, row.toughness, row.strength];
            shares = [.. shares.Zip(own, (sum, share) => sum + share)];
        }
        return [.. gifts.Zip(shares, (amount, share) => (int)((long)amount * share / 1000))];
    }

    public static int PowerOf(TableSource tables, int[] bonus) => (int)bonus.Zip(s_weights, (amount, weight) => amount * (tables.Find<Constant>(weight)?.value ?? 0)).Sum();
}
