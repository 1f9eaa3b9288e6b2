namespace tarvo_resource;

public partial class WingRuneSkill
{
    /// <summary>The levels that each attribute must have, over all souls of the series.</summary>
    public int[] Needs() => [needLv1, needLv2, needLv3, needLv4, needLv5];

    public bool IsReachedBy(IEnumerable<int> levels) => Needs().Zip(levels).All(pair => pair.Second >= pair.First);
}
