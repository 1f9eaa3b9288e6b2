using tarvo;
using tarvo_resource;

namespace Protocol;

/// <summary>How strong a pet is. Client and server must come to the same numbers.</summary>
public static class PetStrength
{
    public const int OffsetConstant = 911702, DivisorConstant = 911703, ReviveConstant = 911724;

    /// <summary>What each attribute is of a pet whose rows are missing.</summary>
    private const int Fallback = 1000;

    /// <summary>The constant that says what a point of each attribute adds to the score.</summary>
    public static readonly (string Name, int Constant)[] Weights = [("max_hp", 911708), ("atk", 911709), ("def", 911710), ("magic_def", 911711),
        ("crit", 911712)];

    public static (string Name, int Value)[] Attributes(PetInfo pet, ResPetModel? level, ResPetAwake? awake, float offset, float divisor)
    {
        return
        [
            Reckon("atk", level?.atk, awake?.atk), Reckon("crit", level?.crit, awake?.crit), Reckon("max_hp", level?.max_hp, awake?.max_hp),
            Reckon("def", level?.def, awake?.def), Reckon("magic_def", level?.magic_def, awake?.magic_def),
        ];

        (string, int) Reckon(string name, int? ofLevel, int? thousandths)
        {
            var gift = pet.aptitude.Find(one => one.attributename == name)?.cur ?? 0;
            return (name, (int?)(pet.growth / 100f * ((gift - offset) / divisor * ofLevel) * (thousandths / 1000f)) ?? Fallback);
        }
    }

    /// <param name="row">The kind of pet.</param>
    /// <param name="weighted">Each attribute times its weight.</param>
    /// <param name="inborn">The rows of the skills that it strikes with.</param>
    /// <param name="learnt">The rows of its other skills.</param>
    public static int Score(ResPet row, IEnumerable<float> weighted, IEnumerable<ResSkill?> inborn, IEnumerable<ResPetSkill?> learnt) =>
        row.score + (int)weighted.Aggregate(0f, (sum, part) => sum + part) + inborn.Sum(skill => skill?.score ?? 0) + learnt.Sum(skill => skill?.score ?? 0);
}
