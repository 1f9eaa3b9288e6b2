using System.Buffers.Binary;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>A recorded sound: the bytes of a wav, ogg, mp3, flac or qoa file, or samples made by the program.</summary>
public sealed class SoundClip : EngineObject
{
    private const int HeaderSize = 44;

    /// <param name="name">How messages call it.</param>
    /// <param name="extension">The file's kind, such as ".wav".</param>
    /// <param name="data">The whole file.</param>
    public SoundClip(string name, string extension, byte[] data)
    {
        Name = name;
        Extension = extension.ToLowerInvariant();
        Data = data;
        Length = MeasureWav(data) ?? MeasureQoa(data) ?? MeasureByDecoding();
        if (Length <= 0)
        {
            Log.Warning($"The sound \"{name}\" is damaged or of an unknown kind: it stays silent.");
        }
    }

    /// <summary>Makes a clip from samples in -1..1, channel after channel for each moment.</summary>
    public SoundClip(string name, ReadOnlySpan<float> samples, int channels, int rate)
        : this(name, ".wav", EncodeWav(samples, channels, rate))
    {
    }

    public string Name { get; }

    /// <summary>Seconds at normal pitch; 0 when the file can't be played.</summary>
    public float Length { get; }

    internal string Extension { get; }

    internal byte[] Data { get; }

    /// <summary>Long sounds are decoded while they play instead of being kept whole.</summary>
    internal bool IsLong => Length > 12;

    public static byte[] EncodeWav(ReadOnlySpan<float> samples, int channels, int rate)
    {
        var file = new byte[HeaderSize + samples.Length * 2];
        Span<byte> to = file;
        "RIFF"u8.CopyTo(to);
        BinaryPrimitives.WriteInt32LittleEndian(to[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(to[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(to[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(to[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(to[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(to[24..], rate);
        BinaryPrimitives.WriteInt32LittleEndian(to[28..], rate * channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(to[32..], (short)(channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(to[34..], 16);
        "data"u8.CopyTo(to[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(to[40..], samples.Length * 2);
        for (var i = 0; i < samples.Length; i++)
        {
            BinaryPrimitives.WriteInt16LittleEndian(to[(HeaderSize + i * 2)..], (short)(Math.Clamp(samples[i], -1, 1) * short.MaxValue));
        }
        return file;
    }

    /// <summary>The sound in one channel at a rate; nothing when it can't be played.</summary>
    public unsafe float[] Samples(int rate)
    {
        if (Length <= 0)
        {
            return [];
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        var wave = DecodeWave();
        Raylib.WaveFormat(&wave, rate, 32, 1);
        var samples = new ReadOnlySpan<float>(wave.Data, (int)wave.SampleCount).ToArray();
        Raylib.UnloadWave(wave);
        return samples;
    }

    private static float? MeasureWav(ReadOnlySpan<byte> data)
    {
        if (data.Length < 12 || !data.StartsWith("RIFF"u8))
        {
            return null;
        }
        var bytesPerSecond = 0;
        for (var at = 12; at + 8 <= data.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(data[(at + 4)..]);
            var kind = data.Slice(at, 4);
            if (size < 0 || at + 8L + size > data.Length && !kind.SequenceEqual("data"u8))
            {
                return null;
            }
            if (kind.SequenceEqual("fmt "u8) && size >= 16)
            {
                bytesPerSecond = BinaryPrimitives.ReadInt32LittleEndian(data[(at + 16)..]);
            }
            else if (kind.SequenceEqual("data"u8))
            {
                return bytesPerSecond > 0 ? Math.Min(size, data.Length - at - 8) / (float)bytesPerSecond : null;
            }
            at += 8 + size + (size & 1);
        }
        return null;
    }

    private static float? MeasureQoa(ReadOnlySpan<byte> data)
    {
        if (data.Length < 16 || !data.StartsWith("qoaf"u8))
        {
            return null;
        }
        // The first frame begins with its channels in one byte and its rate in three.
        uint samples = BinaryPrimitives.ReadUInt32BigEndian(data[4..]), rate = BinaryPrimitives.ReadUInt32BigEndian(data[8..]) & 0xffffff;
        return samples > 0 && rate > 0 ? samples / (float)rate : null;
    }

    private unsafe float MeasureByDecoding()
    {
        if (Data.Length == 0)
        {
            return 0;
        }
        var wave = DecodeWave();
        var length = wave.SampleRate > 0 ? wave.SampleCount / (float)wave.SampleRate : 0;
        Raylib.UnloadWave(wave);
        return length;
    }

    internal unsafe Wave DecodeWave()
    {
        Span<byte> extension = stackalloc byte[16];
        extension.Clear();
        Encoding.ASCII.TryGetBytes(Extension, extension[..15], out _);
        fixed (byte* kind = extension, data = Data)
        {
            return Raylib.LoadWaveFromMemory((sbyte*)kind, data, Data.Length);
        }
    }
}
