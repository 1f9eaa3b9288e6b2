/*
 * Quality steps in rising order, which comparisons rely on; Num counts them.
 */
namespace Client;

public enum QualityLevel
{
    Low,
    Medium,
    High,
    Perfect,
    Num,
}
