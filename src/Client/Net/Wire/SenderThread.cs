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
        var frames = new MemoryStream();
        while (TakeAll(frames))
        {
            if (!m_tcpClient.Write(frames.GetBuffer().AsSpan(0, (int)frames.Length)))
            {
                closed("sending failed");
                return;
            }
            frames.SetLength(0);
        }
    }

    /// <summary>Waits for messages and takes all there are: they travel in one piece. False when the attempt has ended.</summary>
    private bool TakeAll(MemoryStream frames)
    {
        lock (queue)
        {
            while (queue.Count == 0 && !IsTerminateFlagSet)
            {
                Monitor.Wait(queue);
            }
            while (!IsTerminateFlagSet && queue.TryDequeue(out var message))
            {
                frames.Write(Frame.Wrap(message));
            }
            return !IsTerminateFlagSet;
        }
    }
}
