namespace ContentBuilder;

/// <summary>A mono sound being made: tones and noises that are filtered, shaped and laid over each other.</summary>
internal sealed class Sample(float[] data)
{
    public const int Rate = 32000;

    public float[] Data { get; private set; } = data;

    public float Seconds => Data.Length / (float)Rate;

    public static Sample Silence(float seconds) => new(new float[(int)(seconds * Rate)]);

    /// <summary>
    /// A tone that glides from one pitch to another. <paramref name="overtones"/> are the strengths of the second and
    /// higher harmonics; it fades out with <paramref name="decay"/> (seconds to a third), 0 for a steady tone.
    /// </summary>
    public static Sample Tone(float from, float to, float seconds, float decay, float attack = 0.003f, params float[] overtones)
    {
        var tone = Silence(seconds);
        double phase = 0;
        for (var i = 0; i < tone.Data.Length; i++)
        {
            float t = i / (float)Rate, share = t / seconds;
            phase += Math.Tau * from * Math.Pow(to / from, share) / Rate;
            var value = Math.Sin(phase);
            for (var k = 0; k < overtones.Length; k++)
            {
                value += overtones[k] * Math.Sin(phase * (k + 2));
            }
            tone.Data[i] = (float)value;
        }
        return tone.Shape(attack, decay);
    }

    public static Sample Noise(float seconds, float decay, float attack = 0.002f, int seed = 1)
    {
        var noise = Silence(seconds);
        var dice = new Random(seed);
        for (var i = 0; i < noise.Data.Length; i++)
        {
            noise.Data[i] = (dice.NextSingle() * 2) - 1;
        }
        return noise.Shape(attack, decay);
    }

    /// <summary>Partials that are no harmonics, as metal has them: pairs of frequency and strength. High ones fade sooner.</summary>
    public static Sample Metal(float seconds, float decay, params (float Frequency, float Strength)[] partials)
    {
        var metal = Silence(seconds);
        foreach ((var frequency, var strength) in partials)
        {
            var fade = decay / MathF.Sqrt(frequency / partials[0].Frequency);
            for (var i = 0; i < metal.Data.Length; i++)
            {
                var t = i / (float)Rate;
                metal.Data[i] += strength * MathF.Sin(MathF.Tau * frequency * t) * MathF.Exp(-t / fade);
            }
        }
        return metal.Shape(0.001f, 0);
    }

    /// <summary>Fades in, then out exponentially; the very end is always faded, so that nothing clicks.</summary>
    public Sample Shape(float attack, float decay)
    {
        int rise = Math.Max(1, (int)(attack * Rate)), fall = Math.Min(Data.Length, Rate / 100);
        for (var i = 0; i < Data.Length; i++)
        {
            var gain = Math.Min(1, i / (float)rise);
            if (decay > 0 && i > rise)
            {
                gain *= MathF.Exp(-(i - rise) / (decay * Rate));
            }
            Data[i] *= gain * Math.Min(1, (Data.Length - i) / (float)fall);
        }
        return this;
    }

    /// <summary>Lets pass what lies round a frequency, which may glide; a higher sharpness makes it narrower.</summary>
    public Sample Band(float from, float to, float sharpness)
    {
        float low = 0, band = 0;
        for (var i = 0; i < Data.Length; i++)
        {
            var frequency = from * MathF.Pow(to / from, i / (float)Data.Length);
            var f = 2 * MathF.Sin(MathF.PI * Math.Min(frequency, Rate / 6.5f) / Rate);
            low += f * band;
            var high = Data[i] - low - (band / sharpness);
            band += f * high;
            Data[i] = band;
        }
        return this;
    }

    public Sample LowPass(float frequency)
    {
        float share = 1 - MathF.Exp(-MathF.Tau * frequency / Rate), first = 0, second = 0;
        for (var i = 0; i < Data.Length; i++)
        {
            first += share * (Data[i] - first);
            second += share * (first - second);
            Data[i] = second;
        }
        return this;
    }

    public Sample HighPass(float frequency)
    {
        float share = 1 - MathF.Exp(-MathF.Tau * frequency / Rate), low = 0;
        for (var i = 0; i < Data.Length; i++)
        {
            low += share * (Data[i] - low);
            Data[i] -= low;
        }
        return this;
    }

    public Sample Gain(float gain)
    {
        for (var i = 0; i < Data.Length; i++)
        {
            Data[i] *= gain;
        }
        return this;
    }

    /// <summary>Makes the loudness follow a curve over the sound's time, given as a function of 0..1.</summary>
    public Sample Follow(Func<float, float> curve)
    {
        for (var i = 0; i < Data.Length; i++)
        {
            Data[i] *= curve(i / (float)Data.Length);
        }
        return this;
    }

    /// <summary>Lays another sound over this one; it grows if need be.</summary>
    public Sample With(Sample other, float at = 0, float gain = 1)
    {
        var start = (int)(at * Rate);
        if (Data.Length < start + other.Data.Length)
        {
            var longer = new float[start + other.Data.Length];
            Data.CopyTo(longer, 0);
            Data = longer;
        }
        for (var i = 0; i < other.Data.Length; i++)
        {
            Data[start + i] += other.Data[i] * gain;
        }
        return this;
    }

    /// <summary>The sound in a room: echoes that grow denser and duller.</summary>
    public Sample Room(float amount, float seconds = 0.7f)
    {
        Sample tail = new(new float[Data.Length + (int)(seconds * Rate)]);
        Data.CopyTo(tail.Data, 0);
        var dry = tail.Data;
        var wet = Reverb.Run(dry, seconds, 0);
        for (var i = 0; i < dry.Length; i++)
        {
            dry[i] += wet[i] * amount;
        }
        return tail.Shape(0.0005f, 0);
    }

    /// <summary>Lays the end over the beginning, so that the sound can be repeated without a seam.</summary>
    public Sample Looped(float overlap)
    {
        int length = (int)(overlap * Rate), rest = Data.Length - length;
        var result = Data[..rest];
        for (var i = 0; i < length; i++)
        {
            var share = i / (float)length;
            result[i] = (result[i] * MathF.Sqrt(share)) + (Data[rest + i] * MathF.Sqrt(1 - share));
        }
        return new(result);
    }

    /// <summary>Brings the loudest moment to a level.</summary>
    public Sample Level(float peak)
    {
        var loudest = Data.Length == 0 ? 0 : Data.Max(MathF.Abs);
        return loudest > 0 ? Gain(peak / loudest) : this;
    }
}
