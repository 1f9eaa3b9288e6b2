using System.Buffers.Binary;

namespace ContentBuilder;

/// <summary>
/// Packs long sounds into a fifth of their size ("qoa" files). Each sample is foretold from the four before it, and what is
/// left is stored in three bits, scaled for each slice of 20 samples.
/// </summary>
internal static class Qoa
{
    private const int SliceLength = 20, SlicesPerFrame = 256;

    private static readonly int[] s_scales = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];
    private static readonly float[] s_steps = [0.75f, -0.75f, 2.5f, -2.5f, 4.5f, -4.5f, 7, -7];
    private static readonly byte[] s_codes = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];
    private static readonly int[][] s_values =
        [.. s_scales.Select(scale => s_steps.Select(step => (int)MathF.Round(scale * step, MidpointRounding.AwayFromZero)).ToArray())];

    private sealed class Forecast
    {
        public readonly int[] History = new int[4];
        public readonly int[] Weights = [0, 0, -(1 << 13), 1 << 14];

        public int Next() =>
            ((History[0] * Weights[0]) + (History[1] * Weights[1]) + (History[2] * Weights[2]) + (History[3] * Weights[3])) >> 13;

        public void Learn(int sample, int rest)
        {
            int change = rest >> 4;
            for (int i = 0; i < 4; i++)
            {
                Weights[i] += History[i] < 0 ? -change : change;
            }
            (History[0], History[1], History[2], History[3]) = (History[1], History[2], History[3], sample);
        }

        public void CopyTo(Forecast other)
        {
            History.CopyTo(other.History, 0);
            Weights.CopyTo(other.Weights, 0);
        }
    }

    /// <param name="channels">The samples of each channel, in -1..1, all of one length.</param>
    public static void Write(Stream stream, float[][] channels, int rate)
    {
        int length = channels[0].Length;
        Span<byte> eight = stackalloc byte[8];
        "qoaf"u8.CopyTo(eight);
        BinaryPrimitives.WriteInt32BigEndian(eight[4..], length);
        stream.Write(eight);
        Forecast[] forecasts = [.. channels.Select(_ => new Forecast())];
        Forecast trial = new(), best = new();
        for (int start = 0; start < length; start += SliceLength * SlicesPerFrame)
        {
            int samples = Math.Min(SliceLength * SlicesPerFrame, length - start);
            int slices = (samples + SliceLength - 1) / SliceLength;
            int size = 8 + (channels.Length * (16 + (slices * 8)));
            BinaryPrimitives.WriteUInt64BigEndian(
                eight, ((ulong)channels.Length << 56) | ((ulong)rate << 32) | ((ulong)samples << 16) | (uint)size);
            stream.Write(eight);
            foreach (Forecast forecast in forecasts)
            {
                foreach (int[] state in (int[][])[forecast.History, forecast.Weights])
                {
                    for (int i = 0; i < 4; i++)
                    {
                        BinaryPrimitives.WriteInt16BigEndian(eight[(i * 2)..], (short)state[i]);
                    }
                    stream.Write(eight);
                }
            }
            for (int at = start; at < start + samples; at += SliceLength)
            {
                for (int channel = 0; channel < channels.Length; channel++)
                {
                    ReadOnlySpan<float> slice = channels[channel].AsSpan(at, Math.Min(SliceLength, start + samples - at));
                    BinaryPrimitives.WriteUInt64BigEndian(eight, Pack(slice, forecasts[channel], trial, best));
                    stream.Write(eight);
                }
            }
        }
    }

    /// <summary>Tries every scale and keeps the one that is nearest to the original.</summary>
    private static ulong Pack(ReadOnlySpan<float> slice, Forecast forecast, Forecast trial, Forecast best)
    {
        long least = long.MaxValue;
        ulong result = 0;
        for (int scale = 0; scale < s_scales.Length; scale++)
        {
            forecast.CopyTo(trial);
            int[] values = s_values[scale];
            ulong packed = (ulong)scale;
            long error = 0;
            foreach (float sample in slice)
            {
                int wanted = (int)(Math.Clamp(sample, -1, 1) * short.MaxValue), expected = trial.Next();
                int steps = (int)MathF.Round((wanted - expected) / (float)s_scales[scale], MidpointRounding.AwayFromZero);
                int code = s_codes[Math.Clamp(steps, -8, 8) + 8], value = values[code];
                int got = Math.Clamp(expected + value, short.MinValue, short.MaxValue);
                error += (long)(wanted - got) * (wanted - got);
                if (error >= least)
                {
                    break;
                }
                trial.Learn(got, value);
                packed = (packed << 3) | (uint)code;
            }
            if (error < least)
            {
                least = error;
                result = packed << (3 * (SliceLength - slice.Length));
                trial.CopyTo(best);
            }
        }
        best.CopyTo(forecast);
        return result;
    }
}
