/*
 * Writes sound as a file header followed by frames of up to 5120 samples a channel. Write puts the
 * state of each channel's Forecast at the head of a frame, then lets Pack turn 20 samples at a
 * time into eight bytes. Pack carries the Forecast on from slice to slice, so the slices of a
 * channel must be packed in order. The Forecast learns from the samples a reader will get back,
 * not from the true ones, which keeps both sides in step.
 */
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
    /// <summary>
    /// The place in this list is the three-bit code: even codes add, odd ones subtract.
    /// </summary>
    private static readonly float[] s_steps = [0.75f, -0.75f, 2.5f, -2.5f, 4.5f, -4.5f, 7, -7];
    private static readonly byte[] s_codes = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];
    /// <summary>
    /// What each code adds at each scale. Scale 21 gives 16, -16, 53, -53, 95, -95, 147, -147;
    /// rounding away from zero keeps the pairs symmetric (52.5 becomes 53).
    /// </summary>
    private static readonly int[][] s_values =
        [.. s_scales.Select(scale => s_steps.Select(step => (int)MathF.Round(scale * step, MidpointRounding.AwayFromZero)).ToArray())];

    /// <summary>The last four samples and how much each says about the next.</summary>
    private struct Forecast
    {
        public int H0, H1, H2, H3, W0, W1, W2, W3, Scale;

        /// <summary>
        /// These weights stand for 2 * H3 - H2 after the shift by 13, a straight line through the
        /// last two samples: 100, 110 foretells 120.
        /// </summary>
        public static Forecast Start => new() { W2 = -(1 << 13), W3 = 1 << 14 };

        public readonly int Next() => ((H0 * W0) + (H1 * W1) + (H2 * W2) + (H3 * W3)) >> 13;

        public void Learn(int sample, int rest)
        {
            // Each weight moves by a sixteenth of the rest, in the direction that would have
            // brought the forecast closer. This has to happen before the history shifts, as it
            // needs the samples the forecast was made from.
            var change = rest >> 4;
            W0 += H0 < 0 ? -change : change;
            W1 += H1 < 0 ? -change : change;
            W2 += H2 < 0 ? -change : change;
            W3 += H3 < 0 ? -change : change;
            H0 = H1;
            H1 = H2;
            H2 = H3;
            H3 = sample;
        }
    }

    /// <param name="channels">The samples of each channel, in -1..1, all of one length.</param>
    public static void Write(Stream stream, float[][] channels, int rate)
    {
        var length = channels[0].Length;
        Span<byte> eight = stackalloc byte[8];
        "qoaf"u8.CopyTo(eight);
        BinaryPrimitives.WriteInt32BigEndian(eight[4..], length);
        stream.Write(eight);
        Forecast[] forecasts = [.. channels.Select(_ => Forecast.Start)];
        for (var start = 0; start < length; start += SliceLength * SlicesPerFrame)
        {
            var samples = Math.Min(SliceLength * SlicesPerFrame, length - start);
            var slices = (samples + SliceLength - 1) / SliceLength;
            // The frame's bytes: 8 for its header, then 16 of state and 8 a slice for each
            // channel. A full stereo frame has 8 + 2 * (16 + 256 * 8) = 4136.
            var size = 8 + (channels.Length * (16 + (slices * 8)));
            BinaryPrimitives.WriteUInt64BigEndian(
                eight, ((ulong)channels.Length << 56) | ((ulong)rate << 32) | ((ulong)samples << 16) | (uint)size);
            stream.Write(eight);
            foreach (var forecast in forecasts)
            {
                // The state is written before Pack changes it, so that a reader can start at any
                // frame.
                foreach (var state in (int[][])[[forecast.H0, forecast.H1, forecast.H2, forecast.H3], [forecast.W0, forecast.W1, forecast.W2, forecast.W3]])
                {
                    for (var i = 0; i < 4; i++)
                    {
                        BinaryPrimitives.WriteInt16BigEndian(eight[(i * 2)..], (short)state[i]);
                    }
                    stream.Write(eight);
                }
            }
            for (var at = start; at < start + samples; at += SliceLength)
            {
                // Slices of the channels take turns: first of the left, first of the right, second
                // of the left and so on.
                for (var channel = 0; channel < channels.Length; channel++)
                {
                    ReadOnlySpan<float> slice = channels[channel].AsSpan(at, Math.Min(SliceLength, start + samples - at));
                    BinaryPrimitives.WriteUInt64BigEndian(eight, Pack(slice, ref forecasts[channel]));
                    stream.Write(eight);
                }
            }
        }
    }

    /// <summary>Tries every scale, beginning with the last one used, and keeps the one that is nearest to the original.</summary>
    private static ulong Pack(ReadOnlySpan<float> slice, ref Forecast forecast)
    {
        Span<int> wanted = stackalloc int[SliceLength];
        for (var i = 0; i < slice.Length; i++)
        {
            wanted[i] = (int)(Math.Clamp(slice[i], -1, 1) * short.MaxValue);
        }
        var least = long.MaxValue;
        ulong result = 0;
        var best = forecast;
        for (var turn = 0; turn < s_scales.Length; turn++)
        {
            var scale = (forecast.Scale + turn) % s_scales.Length;
            var trial = forecast;
            trial.Scale = scale;
            var values = s_values[scale];
            var inverse = 1f / s_scales[scale];
            var packed = (ulong)scale;
            long error = 0;
            // A scale is given up once its error reaches the least so far. Its half-filled bits
            // are not used, since the test below then fails too.
            for (var i = 0; i < slice.Length && error < least; i++)
            {
                var expected = trial.Next();
                var steps = (wanted[i] - expected) * inverse;
                int code = s_codes[(int)(Math.Clamp(steps, -8, 8) + (steps < 0 ? 7.5f : 8.5f))], value = values[code];
                var got = Math.Clamp(expected + value, short.MinValue, short.MaxValue);
                error += (long)(wanted[i] - got) * (wanted[i] - got);
                trial.Learn(got, value);
                packed = (packed << 3) | (uint)code;
            }
            if (error < least)
            {
                least = error;
                // A short last slice is moved up so that the scale stays in the top four bits;
                // with 5 samples the shift is 45.
                result = packed << (3 * (SliceLength - slice.Length));
                best = trial;
            }
        }
        forecast = best;
        return result;
    }
}
