using System.Buffers.Binary;

namespace Client;

/// <summary>
/// Cuts the bytes of one attempt into frames and these into packs. A message that can't be read is logged and dropped: whoever waits
/// for it asks again. The server's first frame is different: without it the connection has failed.
/// </summary>
public sealed class ReceiverThread(string name, NetTcpClient tcpClient, Func<IPack> newPack, Action<IPack> received, Action<string> closed)
    : NetThread(name, tcpClient)
{
    // Holds the longest frame, however the bytes arrive.
    private readonly byte[] m_recBuf = new byte[NetCrypte.MaxPacketSize];
    private int m_recBufOffset;
    private bool m_isAuthed;

    protected override void Main()
    {
        try
        {
            while (!IsTerminateFlagSet)
            {
                var read = m_tcpClient.Read(m_recBuf, m_recBufOffset, m_recBuf.Length - m_recBufOffset);
                if (read < 0)
                {
                    return;
                }
                if (read == 0)
                {
                    closed("the server has closed the connection");
                    return;
                }
                m_recBufOffset += read;
                ScanPackets();
            }
        }
        catch (Exception fault)
        {
            closed(fault.Message);
        }
    }

    private void ScanPackets()
    {
        var start = 0;
        while (m_recBufOffset - start >= NetCrypte.MinPacketSize && !IsTerminateFlagSet)
        {
            var length = BinaryPrimitives.ReadUInt16BigEndian(m_recBuf.AsSpan(start));
            var end = start + 2 + length;
            if (end > m_recBufOffset)
            {
                break;
            }
            if (m_isAuthed)
            {
                TakeMessage(start + 2, length);
            }
            else
            {
                TakeGreeting(start + 2, length);
            }
            start = end;
        }
        m_recBufOffset -= start;
        Array.Copy(m_recBuf, start, m_recBuf, 0, m_recBufOffset);
    }

    /// <summary>The first frame: an error number, and the first message when more follows.</summary>
    private void TakeGreeting(int offset, int length)
    {
        const int ErrorSize = 2;
        const int LeastWithMessage = 7;
        if (length < ErrorSize)
        {
            throw new WireException("the server's first frame is too short");
        }
        var pack = newPack();
        pack.ErrorID = BinaryPrimitives.ReadInt16BigEndian(m_recBuf.AsSpan(offset));
        if (length >= LeastWithMessage)
        {
            pack.UnPack(m_recBuf, offset + ErrorSize, length - ErrorSize);
        }
        m_isAuthed = true;
        received(pack);
    }

    private void TakeMessage(int offset, int length)
    {
        var pack = newPack();
        try
        {
            pack.UnPack(m_recBuf, offset, length);
        }
        catch (WireException fault)
        {
            Log.Error($"A message of {length} bytes can't be read and was dropped: {fault.Message}");
            return;
        }
        if (pack.HasData)
        {
            received(pack);
        }
    }
}
