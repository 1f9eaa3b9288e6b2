namespace tarvo_resource;

public partial class ResMountWakeUp
{
    /// <summary>How much a mount counts that has awakened so often, and has gone so many steps towards the next time.</summary>
    /// <param name="rowOf">The mount's row for an awakening.</param>
    /// <param name="level">Its awakenings.</param>
    /// <param name="steps">Its steps since the last.</param>
    public static float FactorOf(Func<int, ResMountWakeUp?> rowOf, int level, int steps)
    {
        var factor = 1f;
        for (var i = 0; i <= Math.Min(level, ResMount.TopAwakening); i++)
        {
            if (rowOf(i + 1) is { } row)
            {
                factor += (i < level ? (row.zhulingPropertyRatio * row.wakeNum) + row.wakePropertyRatio : row.zhulingPropertyRatio * steps) / 1000;
            }
        }
        return factor;
    }
}
