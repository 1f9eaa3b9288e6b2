namespace Protocol;

/// <summary>The frame of the small files that the client keeps for itself: a marker of four bytes before and behind the content.</summary>
public static class HeadUtil
{
    private const int MarkerSize = 4;

    public static ReadOnlySpan<byte> head => [0x11, 0x11, 0x11, 0x11];

    /// <summary>The content with its markers. Nothing happens without a stream.</summary>
    public static void WriteDatas(byte[]? datas, Stream? sw)
    {
        if (sw != null)
        {
            sw.Write(head);
            sw.Write(datas ?? []);
            sw.Write(head);
        }
    }

    /// <summary>Copies what is left of the source between the markers.</summary>
    public static void WriteStream(Stream? source, Stream? sw)
    {
        if (source != null && sw != null)
        {
            sw.Write(head);
            source.CopyTo(sw);
            sw.Write(head);
        }
    }

    /// <summary>Whether both markers are in place, and where the content stands.</summary>
    public static bool IsContains(byte[] datas, out int offset, out int length)
    {
        (offset, length) = (0, 0);
        if (datas.Length < 2 * MarkerSize || !datas.AsSpan().StartsWith(head) || !datas.AsSpan().EndsWith(head))
        {
            return false;
        }
        (offset, length) = (MarkerSize, datas.Length - 2 * MarkerSize);
        return true;
    }
}
