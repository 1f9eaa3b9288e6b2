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
}
