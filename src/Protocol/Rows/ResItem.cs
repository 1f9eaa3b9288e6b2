using Client;
using Protocol;

namespace tarvo_resource;

public partial class ResItem
{
    /// <summary>The column means the opposite of its name. What has no price would go for nothing.</summary>
    public bool IsForSale => canSale != 1 && price > 0;

    /// <summary>What a piece of equipment sells for: a part of what strengthening it has cost comes back.</summary>
    /// <param name="tables">The costs.</param>
    /// <param name="strength">Its level.</param>
    /// <param name="experience">What it has towards the next one.</param>
    public int PriceAt(TableSource tables, int strength, int experience = 0)
    {
        float share = tables.Find<Constant>((int)EnumConstants.EC_MoneyShare)?.value ?? 0, gold = price;
        for (var level = 0; level <= strength && tables.Find<EquipUpgrade>(level) is { } step; level++)
        {
            var back = step.cost * costc * share;
            gold += level < strength ? back : experience > 0 ? back * experience / (step.exp * costc) : 0;
        }
        return (int)gold;
    }

    /// <summary>The level to which one key strengthens: where the next step begins. So no piece takes all that there is for the others.</summary>
    /// <param name="tables">The steps.</param>
    /// <param name="strength">Its level.</param>
    public int EndOfStep(TableSource tables, int strength)
    {
        var step = tables.Find<EquipUpgrade>(strength)?.step;
        while (strength < maxLevel && tables.Find<EquipUpgrade>(strength)?.step == step)
        {
            strength++;
        }
        return strength;
    }
}
