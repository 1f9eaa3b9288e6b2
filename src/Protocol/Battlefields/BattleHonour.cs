namespace Protocol;

/// <summary>The honour that a battle for Jing Province earns, which the client shows and the server pays.</summary>
public static class BattleHonour
{
    /// <summary>Constants: the best rank's part and the last one's, the most that a score counts, and how it counts.</summary>
    public const int Top = 911845, Bottom = 911846, Cap = 911847, Exponent = 911848;

    /// <summary>Points that the winners get on top of their score.</summary>
    public const int ForVictory = 200;

    /// <param name="prize">What the fighter's level is worth.</param>
    /// <param name="rank">From 1.</param>
    /// <param name="count">The fighters.</param>
    /// <param name="bonus">The share that his patronage adds.</param>
    public static int Reckon(float prize, int rank, int count, int score, float bonus, float top, float bottom, float cap, float exponent)
    {
        if (count < 2)
        {
            return 0;
        }
        var place = top - ((float)(rank - 1) / (count - 1) * (top - bottom));
        return (int)((prize * ((place + Math.Min(cap, Math.Pow(score, exponent))) * (1 + bonus))) + 0.5);
    }
}
