namespace Client;

/// <summary>A way to a server that needs neither socket nor thread: nothing here waits.</summary>
public interface ILine
{
    void Write(ReadOnlySpan<byte> bytes);

    /// <summary>How many bytes have arrived; 0 when the line has ended, -1 when there are none yet.</summary>
    int Read(Span<byte> buffer);

    void Close();
}
