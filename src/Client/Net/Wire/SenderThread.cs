using System.Buffers.Binary;

namespace Client;

/// <summary>Writes the messages of one attempt, in order. When a write fails the connection has ended.</summary>
public sealed class SenderThread(string name, NetTcpClient tcpClient, Queue<byte[]> queue, Action<string> closed) : NetThread(name, tcpClient)
{
    public override void SetTerminateFlag()
    {
        base.SetTerminateFlag();
        lock (queue)
        {
            Monitor.PulseAll(queue);
        }
    }

    protected override void Main()
    {
        while (Next() is { } message)
        {
            // In one write, so that it travels in one piece.
            var frame = new byte[2 + message.Length];
            BinaryPrimitives.WriteUInt16BigEndian(frame, (ushort)message.Length);
            message.CopyTo(frame, 2);
            if (!m_tcpClient.Write(frame))
            {
                closed("sending failed");
                return;
            }
        }
    }

    private byte[]? Next()
    {
        lock (queue)
        {
            while (!IsTerminateFlagSet)
            {
                if (queue.TryDequeue(out var message))
                {
                    return message;
                }
                Monitor.Wait(queue);
            }
            return null;
        }
    }
}
