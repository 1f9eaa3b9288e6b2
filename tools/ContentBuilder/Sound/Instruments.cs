/*
 * Makes the sound of a single note by arithmetic. Play picks a recipe by the instrument's name,
 * and the recipe fills a Sample or asks Sample for tones and noise. The filters and gains chained
 * after that change the same object in place and return it, so their order matters. Breathe gives
 * the blown and bowed sounds their rise and fall. Nothing is kept between calls and chance comes
 * only from the seed, so equal arguments give equal sound.
 */
namespace ContentBuilder;

/// <summary>What plays the notes of a score: each makes one note of a pitch in hertz and a length in seconds.</summary>
internal static class Instruments
{
    /// <summary>
    /// The time added for flute, fiddle and horn equals the fall they hand to Breathe, so their
    /// fade begins where the written note ends. Bell, drum, block and gong ignore the length and
    /// ring for a fixed time.
    /// </summary>
    public static Sample Play(string instrument, float pitch, float seconds, int seed) => instrument switch
    {
        "zither" => Plucked(pitch, MathF.Max(seconds, 1) + 1.8f, 0.55f, 0.9965f, seed),
        "lute" => Plucked(pitch, seconds + 0.5f, 0.85f, 0.988f, seed),
        "flute" => Flute(pitch, seconds + 0.12f, seed),
        "fiddle" => Fiddle(pitch, seconds + 0.15f),
        "horn" => Horn(pitch, seconds + 0.2f),
        "bell" => Sample.Metal(3.2f, 1.3f, (pitch, 0.5f), (pitch * 2.76f, 0.22f), (pitch * 5.4f, 0.08f)),
        "drum" => Drum(pitch, seed),
        "block" => Sample.Tone(pitch * 4, pitch * 3.6f, 0.12f, 0.02f, 0.001f, 0.4f, 0.2f).Gain(0.5f),
        "gong" => Gong(pitch, seed),
        _ => throw new InvalidDataException($"there is no instrument '{instrument}'"),
    };

    /// <summary>A string: a burst of noise that runs round a loop as long as one swing and loses its sharpness there.</summary>
    private static Sample Plucked(float pitch, float seconds, float bright, float keep, int seed)
    {
        var note = Sample.Silence(seconds);
        // One trip round the loop must last Rate / pitch samples, and averaging two neighbours
        // below already delays by half a sample. For 440 Hz that leaves 72.23: whole is 72, part
        // 0.23 and the ring has 73 places.
        var length = (Sample.Rate / pitch) - 0.5f;
        var whole = (int)length;
        float part = length - whole, last = 0, before = 0;
        var ring = new float[whole + 1];
        var dice = new Random(seed);
        for (var i = 0; i < ring.Length; i++)
        {
            last += bright * (((dice.NextSingle() * 2) - 1) - last);
            ring[i] = last;
        }
        // Low strings swing longer.
        var loss = MathF.Pow(keep, pitch / 300);
        for (int i = 0, at = 0; i < note.Data.Length; i++)
        {
            var next = at + 1 == ring.Length ? 0 : at + 1;
            // The place at hand is whole + 1 samples old and the next one whole samples, so this
            // mix reads a delay of whole + part. Without it the pitch would jump to the nearest
            // whole length.
            var value = (ring[at] * part) + (ring[next] * (1 - part));
            note.Data[i] = value;
            ring[at] = loss * 0.5f * (value + before);
            before = value;
            at = next;
        }
        return note.Shape(0.001f, 0).HighPass(60).Gain(0.75f);
    }

    private static Sample Flute(float pitch, float seconds, int seed)
    {
        var note = Sample.Silence(seconds);
        double phase = 0;
        for (var i = 0; i < note.Data.Length; i++)
        {
            var t = i / (float)Sample.Rate;
            var sway = Math.Clamp((t - 0.25f) * 2, 0, 1) * 0.006f * MathF.Sin(MathF.Tau * 5.1f * t);
            var scoop = 1 - (0.025f * MathF.Exp(-t / 0.04f));
            // The phase is summed up step by step, because a changing pitch multiplied by the time
            // would make the wave jump.
            phase += Math.Tau * pitch * scoop * (1 + sway) / Sample.Rate;
            // The sway of 0.6 percent in pitch also moves the loudness by up to 15 percent (0.006
            // * 25).
            note.Data[i] = (float)(Math.Sin(phase) + (0.32 * Math.Sin(2 * phase)) + (0.14 * Math.Sin(3 * phase)) + (0.04 * Math.Sin(4 * phase)))
                * (1 + (sway * 25));
        }
        return Breathe(note.With(Sample.Noise(seconds, 0, 0.02f, seed).Band(pitch * 2, pitch * 2, 4), 0, 0.035f), 0.07f, 0.12f).Gain(0.42f);
    }

    private static Sample Fiddle(float pitch, float seconds)
    {
        var note = Sample.Silence(seconds);
        double phase = 0;
        for (var i = 0; i < note.Data.Length; i++)
        {
            var t = i / (float)Sample.Rate;
            var sway = Math.Clamp((t - 0.15f) * 3, 0, 1) * 0.008f * MathF.Sin(MathF.Tau * 5.6f * t);
            phase += Math.Tau * pitch * (1 + sway - (0.03f * MathF.Exp(-t / 0.05f))) / Sample.Rate;
            double value = 0;
            for (var k = 1; k <= 9; k++)
            {
                // Strengths fall as 1/k, and the third and fourth harmonics are raised to give the
                // tone its colour.
                value += Math.Sin(phase * k) / k * (k is 3 or 4 ? 1.3 : 0.8);
            }
            note.Data[i] = (float)value;
        }
        return Breathe(note.LowPass(3200), 0.09f, 0.15f).Gain(0.3f);
    }

    private static Sample Horn(float pitch, float seconds) =>
        Breathe(Sample.Tone(pitch * 0.985f, pitch, seconds, 0, 0.05f, 0.8f, 0.6f, 0.4f, 0.25f, 0.12f).LowPass(1400), 0.09f, 0.2f).Gain(0.4f);

    private static Sample Drum(float pitch, int seed) =>
        Sample.Tone(pitch * 1.7f, pitch * 0.9f, 0.7f, 0.16f, 0.002f, 0.25f)
            .With(Sample.Noise(0.12f, 0.02f, 0.001f, seed).LowPass(1800), 0, 0.6f).Gain(0.8f);

    private static Sample Gong(float pitch, int seed) =>
        Sample.Metal(5, 2.2f, (pitch, 0.5f), (pitch * 1.47f, 0.35f), (pitch * 2.09f, 0.3f), (pitch * 2.56f, 0.25f), (pitch * 3.39f, 0.2f),
            (pitch * 4.1f, 0.15f))
            .With(Sample.Noise(2, 0.5f, 0.08f, seed).Band(1500, 900, 1.2f), 0, 0.08f).Gain(0.6f);

    private static Sample Breathe(Sample note, float rise, float fall)
    {
        var seconds = note.Seconds;
        return note.Follow(share =>
        {
            var t = share * seconds;
            // Rise and fall are multiplied, so a note too short for both just stays quieter. The
            // last factor swells from 0.85 to 1 in the middle and back.
            return MathF.Min(1, t / rise) * Math.Clamp((seconds - t) / fall, 0, 1) * (0.85f + (0.15f * MathF.Sin(MathF.PI * share)));
        });
    }
}
