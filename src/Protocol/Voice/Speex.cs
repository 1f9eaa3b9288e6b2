using System.Runtime.InteropServices;

namespace Protocol;

/// <summary>The narrowband codec in which voices travel: 8000 samples a second, bare frames one after the other. Each call stands alone.</summary>
public static class Speex
{
    public const int Rate = 8000, FrameSize = 160;

    private const string Library = "libspeex.so.1";
    private const int Narrowband = 0, SetEnhancement = 0;

    /// <summary>Room for the library's record of a bit stream.</summary>
    private const int BitsSize = 128;

    public static bool IsAvailable { get; } = NativeLibrary.TryLoad(Library, out _);

    /// <summary>Whole frames only. The result is shorter than there are samples.</summary>
    public static byte[] Encode(ReadOnlySpan<short> samples)
    {
        var (state, bits) = (speex_encoder_init(speex_lib_get_mode(Narrowband)), NewBits(samples.Length));
        var frame = new short[FrameSize];
        for (var at = 0; at + FrameSize <= samples.Length; at += FrameSize)
        {
            samples.Slice(at, FrameSize).CopyTo(frame);
            _ = speex_encode_int(state, frame, bits);
        }
        var bytes = new byte[samples.Length];
        var length = speex_bits_write(bits, bytes, bytes.Length);
        speex_encoder_destroy(state);
        Free(bits);
        return bytes[..length];
    }

    /// <summary>Stops at the end of the stream, at damage, or when so many samples are there.</summary>
    public static short[] Decode(byte[] data, int length, int mostSamples)
    {
        var (state, bits, on) = (speex_decoder_init(speex_lib_get_mode(Narrowband)), NewBits(data.Length), 1);
        _ = speex_decoder_ctl(state, SetEnhancement, ref on);
        speex_bits_read_from(bits, data, Math.Clamp(length, 0, data.Length));
        List<short> samples = [];
        for (var frame = new short[FrameSize]; samples.Count + FrameSize <= mostSamples && speex_decode_int(state, bits, frame) == 0
            && speex_bits_remaining(bits) >= 0;)
        {
            samples.AddRange(frame);
        }
        speex_decoder_destroy(state);
        Free(bits);
        return [.. samples];
    }

    /// <summary>Makes a buffer with room for its bytes from the start: the library complains aloud whenever it has to grow.</summary>
    private static nint NewBits(int bytes)
    {
        var bits = Marshal.AllocHGlobal(BitsSize + bytes + FrameSize);
        speex_bits_init_buffer(bits, bits + BitsSize, bytes + FrameSize);
        return bits;
    }

    private static void Free(nint bits)
    {
        speex_bits_destroy(bits);
        Marshal.FreeHGlobal(bits);
    }

    [DllImport(Library)]
    private static extern nint speex_lib_get_mode(int mode);

    [DllImport(Library)]
    private static extern nint speex_encoder_init(nint mode);

    [DllImport(Library)]
    private static extern void speex_encoder_destroy(nint state);

    [DllImport(Library)]
    private static extern int speex_encode_int(nint state, short[] frame, nint bits);

    [DllImport(Library)]
    private static extern nint speex_decoder_init(nint mode);

    [DllImport(Library)]
    private static extern void speex_decoder_destroy(nint state);

    [DllImport(Library)]
    private static extern int speex_decoder_ctl(nint state, int request, ref int value);

    [DllImport(Library)]
    private static extern int speex_decode_int(nint state, nint bits, [Out] short[] frame);

    [DllImport(Library)]
    private static extern void speex_bits_init_buffer(nint bits, nint buffer, int size);

    [DllImport(Library)]
    private static extern void speex_bits_destroy(nint bits);

    [DllImport(Library)]
    private static extern void speex_bits_read_from(nint bits, byte[] bytes, int length);

    [DllImport(Library)]
    private static extern int speex_bits_write(nint bits, [Out] byte[] bytes, int most);

    [DllImport(Library)]
    private static extern int speex_bits_remaining(nint bits);
}
