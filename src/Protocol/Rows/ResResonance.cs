using Protocol;

namespace tarvo_resource;

public partial class ResResonance
{
    /// <summary>The highest for which enough of a general's runes are high enough.</summary>
    public static ResResonance? Of(TableSource tables, IReadOnlyCollection<int> runeLevels) => tables.All<ResResonance>()
        .Where(row => runeLevels.Count(level => level >= row.Param.id) >= Math.Max(row.Param.num, 1)).MaxBy(row => row.ID);
}
