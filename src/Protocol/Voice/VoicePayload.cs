using System.IO.Compression;

namespace Protocol;

/// <summary>The bytes of a voice message: a byte for each sample, which begin with the coded frames, in one gzip stream.</summary>
public static class VoicePayload
{
    public const int MostSeconds = 10, MostSamples = MostSeconds * Speex.Rate;

    public static byte[] Pad(ReadOnlySpan<short> samples, out int length)
    {
        var frames = Speex.Encode(samples);
        length = frames.Length;
        Array.Resize(ref frames, samples.Length);
        return frames;
    }

    public static byte[] Compress(byte[] bytes)
    {
        using MemoryStream packed = new();
        using (GZipStream zip = new(packed, CompressionLevel.Fastest))
        {
            zip.Write(bytes);
        }
        return packed.ToArray();
    }

    /// <summary>No more than the longest message has, and nothing of a damaged one.</summary>
    public static byte[] Decompress(byte[] payload)
    {
        try
        {
            using GZipStream zip = new(new MemoryStream(payload), CompressionMode.Decompress);
            var bytes = new byte[MostSamples];
            return bytes[..zip.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false)];
        }
        catch (InvalidDataException)
        {
            return [];
        }
    }
}
