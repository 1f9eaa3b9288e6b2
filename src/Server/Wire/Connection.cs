namespace Server;

/// <summary>One client on one service, whatever carries its frames. It lives on the world's thread.</summary>
/// <param name="reader">Gets the first frame.</param>
internal abstract class Connection(World world, Action<Connection, byte[]> reader)
{
    /// <summary>Gets the next frame.</summary>
    public Action<Connection, byte[]> Reader { get; set; } = reader;

    /// <summary>Called once, in a step of its own.</summary>
    public Action? Ended { get; set; }

    public ulong Account { get; set; }

    public NetCrypte Cipher { get; } = new();

    public bool IsClosed { get; private set; }

    /// <summary>Opens the conversation. Nothing may be sent before.</summary>
    public void Greet(byte[]? firstReply = null) => Send(Frame.Greeting(0, firstReply));

    /// <summary>Sends one frame, and never waits.</summary>
    public void Send(byte[] payload)
    {
        if (!IsClosed)
        {
            Write(Frame.Wrap(payload));
        }
    }

    /// <summary>Ends the connection once everything was sent.</summary>
    public void Close()
    {
        if (!IsClosed)
        {
            IsClosed = true;
            Shut();
            world.Post(() => Ended?.Invoke());
        }
    }

    /// <summary>A frame has come. Safe from any thread.</summary>
    public void Arrive(byte[] payload) => world.Post(() =>
    {
        try
        {
            if (!IsClosed)
            {
                Reader(this, payload);
            }
        }
        catch (Exception fault) when (fault is WireException or IOException)
        {
            world.Log($"a client was cut off: {fault.Message}");
            Close();
        }
        Taken();
    });

    /// <summary>The client has gone. Safe from any thread.</summary>
    public void Lose()
    {
        if (!world.Post(Close))
        {
            Shut();
        }
    }

    /// <summary>A frame that has come is dealt with.</summary>
    protected virtual void Taken() { }

    protected abstract void Write(byte[] frame);

    protected abstract void Shut();
}
