namespace Client;

/// <summary>Writes the messages of one attempt, in order. When a write fails the connection has ended.</summary>
public sealed class SenderThread(string name, NetTcpClient tcpClient, Queue<byte[]> queue, Action<string> closed) : NetThread(name, tcpClient)
{
    private readonly MemoryStream _frames = new();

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
        while (TakeAll())
        {
            if (!m_tcpClient.Write(_frames.GetBuffer().AsSpan(0, (int)_frames.Length)))
            {
                closed("sending failed");
                return;
            }
            _frames.SetLength(0);
        }
    }

    /// <summary>Waits for messages and takes all there are: they travel in one piece. False when the attempt has ended.</summary>
    private bool TakeAll()
    {
        lock (queue)
        {
            while (queue.Count == 0 && !IsTerminateFlagSet)
            {
                if (m_tcpClient.IsPolled)
                {
                    return false;
                }
                Monitor.Wait(queue);
            }
            while (!IsTerminateFlagSet && queue.TryDequeue(out var message))
            {
                _frames.Write(Frame.Wrap(message));
            }
            return !IsTerminateFlagSet;
        }
    }
}
