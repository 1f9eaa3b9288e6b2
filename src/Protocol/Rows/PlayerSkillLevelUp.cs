using Protocol;
using tarvo;

namespace tarvo_resource;

public partial class PlayerSkillLevelUp
{
    /// <summary>
    /// Raises skills for as long as the hero's level and the gold last, always the one whose next level is the cheapest, and gives the price. The first
    /// level is taken in any case.
    /// </summary>
    /// <param name="top">No skill is raised above it.</param>
    public static long RaiseAll(TableSource tables, List<SkillInfo> skills, int heroLevel, long gold, int top = int.MaxValue)
    {
        long price = 0;
        while (skills.Where(MayRise).MinBy(PriceOf) is { } cheapest && (price == 0 || price + PriceOf(cheapest) <= gold))
        {
            price += PriceOf(cheapest);
            cheapest.lev++;
        }
        return price;

        bool MayRise(SkillInfo skill) => skill.lev < top && heroLevel >= StepOf(tables, skill, skill.lev + 1)?.level;

        int PriceOf(SkillInfo skill) => StepOf(tables, skill, skill.lev)?.costMoney ?? 0;
    }

    /// <summary>What a level of a skill asks: the hero's level to reach it, and the price to leave it.</summary>
    public static PlayerSkillLvUpInfo? StepOf(TableSource tables, SkillInfo skill, int level) =>
        tables.Find<PlayerSkillLevelUp>(level)?.skill.ElementAtOrDefault(tables.Find<SkillDetail>(skill.id)?.order ?? -1);
}
