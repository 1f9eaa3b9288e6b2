/*
 * Appends three numbers to the seed list, A1 first.
 */
namespace tarvo;

public partial class RandomSeed
{
    public RandomSeed()
    {
    }

    public RandomSeed(int A1, int A2, int A3) => seed.AddRange([A1, A2, A3]);
}
