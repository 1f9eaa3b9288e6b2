namespace ContentBuilder;

/// <summary>The echoes of a room: four looped delays side by side, then two that smear them.</summary>
internal static class Reverb
{
    private static readonly int[] s_loops = [1116, 1277, 1422, 1617], s_smears = [225, 556];

    /// <param name="seconds">After how long the echoes are gone.</param>
    /// <param name="spread">Lengthens the delays a little, so that two ears hear different echoes.</param>
    public static float[] Run(float[] dry, float seconds, int spread)
    {
        var wet = new float[dry.Length];
        foreach (var delay in s_loops)
        {
            var ring = new float[delay + spread];
            float back = MathF.Pow(0.001f, ring.Length / (seconds * Sample.Rate)), dull = 0;
            for (int i = 0, at = 0; i < dry.Length; i++)
            {
                var heard = ring[at];
                dull += 0.55f * (heard - dull);
                ring[at] = dry[i] + (dull * back);
                wet[i] += heard * 0.25f;
                at = at + 1 == ring.Length ? 0 : at + 1;
            }
        }
        foreach (var delay in s_smears)
        {
            var ring = new float[delay + spread];
            for (int i = 0, at = 0; i < wet.Length; i++)
            {
                float heard = ring[at], value = wet[i] + (heard * 0.5f);
                ring[at] = value;
                wet[i] = heard - (value * 0.5f);
                at = at + 1 == ring.Length ? 0 : at + 1;
            }
        }
        return wet;
    }
}
