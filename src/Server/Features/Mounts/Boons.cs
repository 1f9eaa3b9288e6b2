namespace Server;

/// <summary>What the skills of mounts and wings give: buffs that always hold, each raising one of the seven basic attributes by thousandths.</summary>
internal static class Boons
{
    public static void AddBoons(this Attributes sum, TableSource tables, IEnumerable<int> buffs)
    {
        foreach (var buff in buffs.Select(tables.Find<ResBuff>).OfType<ResBuff>())
        {
            sum.Raise(Stat.max_hp + buff.effectid, (long)buff.effectmiscValue[1]);
        }
    }

    /// <param name="sum">The role's attributes.</param>
    /// <param name="factor">How much of each counts.</param>
    /// <param name="amounts">Health, attack, defence, magic defence, hit, dodge and critical.</param>
    public static void AddBasics(this Attributes sum, float factor, params ReadOnlySpan<int> amounts)
    {
        for (var i = 0; i < amounts.Length; i++)
        {
            sum.Add(Stat.max_hp + i, (long)(amounts[i] * factor));
        }
    }
}
