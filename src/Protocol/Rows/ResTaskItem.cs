namespace tarvo_resource;

public partial class ResTaskItem
{
    /// <summary>What this quality or step pays of the amounts for the hero's level.</summary>
    public IEnumerable<(int Id, int Count)> RewardsOf(ResLevelReward? amounts) =>
        amounts == null ? [] : amounts.item.Zip(reward, (item, factor) => (item.id, (int)(item.num * factor)));
}
