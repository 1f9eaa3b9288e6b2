namespace Engine;

/// <summary>Turns the whole down for a moment where it would be louder than can be played, which would cut it off flat.</summary>
internal sealed class Limiter
{
    private const float Loudest = 0.89f;

    /// <summary>The share of the way back to full loudness for each moment: a third of it is left after a tenth of a second.</summary>
    private const float Recovery = 0.0002f;

    private float _gain = 1;

    /// <param name="samples">Left and right for each moment.</param>
    public void Run(Span<float> samples)
    {
        for (var i = 0; i + 1 < samples.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(samples[i]), MathF.Abs(samples[i + 1]));
            _gain = MathF.Min(_gain + ((1 - _gain) * Recovery), Loudest / MathF.Max(peak, Loudest));
            samples[i] *= _gain;
            samples[i + 1] *= _gain;
        }
    }
}
