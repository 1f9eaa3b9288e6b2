/*
 * Counts a float as zero up to 0.00001 either side, inclusive.
 */
namespace Client;

public static class FloatUtil
{
    public static bool Equals0(float f) => MathF.Abs(f) <= 0.00001f;
}
